// Shows a texture as it is; for copies.
depth off
cull off
texture _MainTex white

--- pixel
vec4 pixel() {
    return texture(_MainTex, v_uv);
}
