// Only what shines by itself, for the bloom; all other solids hide it in black.
include Parts/GridMap
color _Color 1 1 1 1
color _BloomIntensity 0 0 0 1
float _Glow 0
versions Solid Road

--- pixel
vec4 pixel() {
    vec3 glow = _Color.rgb * _Glow * _Glow;
#ifdef VERSION_Road
    glow += _BloomIntensity.rgb * 0.6;
#ifdef GRID_TEXTURE_MAP_ON
    glow *= step(0.6, tileState().g);
#endif
#endif
    // White has light enough without it.
    return vec4(v_color.rgb * glow * (1.0 - 0.55 * min(v_color.r, min(v_color.g, v_color.b))), 1.0);
}
