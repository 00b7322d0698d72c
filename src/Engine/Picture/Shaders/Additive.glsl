// Sparks and glows: light added to what is behind.
queue 3000
blend add
cull off
depth read
color _Color 1 1 1 1
color _TintColor 1 1 1 1
texture _MainTex white
tag Effect Glow

--- pixel
vec4 pixel() {
    vec4 tint = v_color * _Color * _TintColor;
    return vec4((texture(_MainTex, v_uv).rgb * tint.rgb) * tint.a, 0.0);
}
