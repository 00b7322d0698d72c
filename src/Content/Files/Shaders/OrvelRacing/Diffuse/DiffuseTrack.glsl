// Track pieces. The overlay tints them, as on a tray.
light
color _Color 1 1 1 1
texture _MainTex white
color _OverlayColor 1 1 1 1
float _OverlayOn 0
tag Effect Solid

--- pixel
vec4 pixel() {
    vec4 surface = v_color * _Color * texture(_MainTex, v_uv);
    surface.rgb = mix(surface.rgb, _OverlayColor.rgb, _OverlayOn * _OverlayColor.a);
    return hazed(vec4(lit(surface.rgb, 0.4, 24.0, 0.6), 1.0));
}
