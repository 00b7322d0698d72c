// Cars: glossy plastic that can flash in another colour.
light
color _Color 1 1 1 1
texture _MainTex white
color _ColorLerp 1 1 1 1
float _ColorLerpRatio 0
tag Effect Solid

--- pixel
vec4 pixel() {
    vec4 surface = v_color * _Color * texture(_MainTex, v_uv);
    surface.rgb = mix(surface.rgb, _ColorLerp.rgb, _ColorLerpRatio);
    return hazed(vec4(lit(surface.rgb, 0.9, 40.0, 1.4), 1.0));
}
