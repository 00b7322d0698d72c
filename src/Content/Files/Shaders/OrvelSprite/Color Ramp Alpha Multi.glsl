// Glowing pictures in one colour of a ramp, which can be stronger than it is. Without a place on the ramp, the green of the sprite tells one.
flat
texture _RampTex white
float _ColorRampValue 0
float _Alpha 1
float _ColorBoost 1

--- pixel
vec4 pixel() {
    vec4 tint = (_ColorRampValue > 0.0 ? v_color : v_color.rrra) * _Color;
    vec3 glow = texture(_RampTex, vec2(_ColorRampValue > 0.0 ? _ColorRampValue : v_color.g, 0.5)).rgb * _ColorBoost;
    return texture(_MainTex, v_uv) * vec4(tint.rgb * glow, 1.0) * tint.a * _Alpha;
}
