// Things that are seen from both sides and take their colour from a place of a ramp.
light
cull off
color _Color 1 1 1 1
texture _MainTex white
texture _RampTex white
float _ColorRampValue 0
tag Effect Solid

--- pixel
vec4 pixel() {
    vec4 surface = v_color * _Color * texture(_MainTex, v_uv);
    surface.rgb *= texture(_RampTex, vec2(_ColorRampValue, 0.5)).rgb;
    return hazed(vec4(lit(surface.rgb, 0.4, 24.0, 0.6), 1.0));
}
