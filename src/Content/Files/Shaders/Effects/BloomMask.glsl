// Only what shines by itself, for the bloom; all other solids hide it in black.
include Parts/GridMap
include Parts/CarSight
color _Color 1 1 1 1
color _BloomIntensity 0 0 0 0
float _Glow 0
float _WhiteShape 0
versions Solid Road

--- vertex
void vertex() {
#ifdef VERSION_Solid
    leanFromLens();
#endif
}

--- pixel
vec4 pixel() {
    vec3 glow = _Color.rgb * _Glow * _Glow;
#ifdef VERSION_Road
    glow += _BloomIntensity.rgb * 0.6;
#ifdef GRID_TEXTURE_MAP_ON
    glow *= tileState().g;
#endif
#endif
    // White has light enough with half of it. On a toy it would even so lose its shape.
    return vec4(v_color.rgb * glow * (1.0 - mix(0.55, 1.0, _WhiteShape) * min(v_color.r, min(v_color.g, v_color.b))), 1.0);
}
