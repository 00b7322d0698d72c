// A picture that is seen only where a second one is opaque.
flat
texture _SrcTex white

--- pixel
vec4 pixel() {
    vec4 tint = v_color * _Color;
    return texture(_MainTex, v_uv) * vec4(tint.rgb, 1.0) * (tint.a * texture(_SrcTex, v_uv).a);
}
