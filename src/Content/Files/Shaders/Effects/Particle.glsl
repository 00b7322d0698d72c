// Particles with a picture out of an atlas.
flat
vector _Area 0 0 1 1

--- pixel
vec4 pixel() {
    return texture(_MainTex, _Area.xy + v_uv * _Area.zw) * vec4(v_color.rgb * v_color.a, v_color.a);
}
