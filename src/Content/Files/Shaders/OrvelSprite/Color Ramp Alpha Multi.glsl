// Glowing pictures in one colour of a ramp, which can be stronger than it is.
flat
texture _RampTex white
float _ColorRampValue 0
float _Alpha 1
float _ColorBoost 1

--- pixel
vec4 pixel() {
    vec4 tint = v_color * _Color;
    vec3 glow = texture(_RampTex, vec2(_ColorRampValue, 0.5)).rgb * _ColorBoost;
    return texture(_MainTex, v_uv) * vec4(tint.rgb * glow, 1.0) * tint.a * _Alpha;
}
