// Flat pictures in their own colours, tinted.
queue 3000
blend alpha
cull off
depth read
color _Color 1 1 1 1
texture _MainTex white

--- pixel
vec4 pixel() {
    vec4 tint = v_color * _Color;
    return texture(_MainTex, v_uv) * vec4(tint.rgb * tint.a, tint.a);
}
