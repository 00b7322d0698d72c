// Only what shines by itself, for the bloom; all other solids hide it in black.
include Parts/GridMap
color _Color 1 1 1 1
color _BloomIntensity 0 0 0 1
float _Glow 0
versions Solid Road

--- pixel
vec4 pixel() {
    float glow = _Glow;
#if defined(VERSION_Road) && defined(GRID_TEXTURE_MAP_ON)
    glow *= step(0.6, tileState().g);
#endif
    return vec4(v_color.rgb * (_Color.rgb * glow * glow + _BloomIntensity.rgb * 0.6), 1.0);
}
