// Shows its colours as they are.
color _Color 1 1 1 1
texture _MainTex white
tag Effect Solid

--- pixel
vec4 pixel() {
    return hazed(vec4((v_color * _Color * texture(_MainTex, v_uv)).rgb, 1.0));
}
