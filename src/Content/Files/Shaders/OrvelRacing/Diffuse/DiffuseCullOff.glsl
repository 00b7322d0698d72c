// Flags, leaves and other thin things that are seen from both sides. The overlay tints them.
light
cull off
color _Color 1 1 1 1
texture _MainTex white
color _OverlayColor 1 1 1 1
float _OverlayOn 0
tag Effect Solid

--- pixel
vec4 pixel() {
    vec4 surface = v_color * _Color * texture(_MainTex, v_uv);
    surface.rgb = mix(surface.rgb, _OverlayColor.rgb, _OverlayOn * _OverlayColor.a);
    return hazed(vec4(lit(surface.rgb, 0.3, 18.0, 0.4), 1.0));
}
