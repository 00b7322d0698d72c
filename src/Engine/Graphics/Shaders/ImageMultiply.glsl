// A whole image under a colour; at ratio 0 it is the image itself.
depth off
cull off
texture _MainTex white
color _Color 1 1 1 1
float _MultiplyRatio 1

--- pixel
vec4 pixel() {
    vec4 seen = texture(_MainTex, v_uv);
    return vec4(seen.rgb * mix(vec3(1.0), _Color.rgb, _MultiplyRatio), seen.a);
}
