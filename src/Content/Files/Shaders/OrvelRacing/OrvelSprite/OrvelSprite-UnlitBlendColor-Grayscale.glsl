// Flat pictures in the one violet of dusk: what is locked.
flat

--- pixel
vec4 pixel() {
    vec4 tint = v_color * _Color;
    vec4 seen = texture(_MainTex, v_uv) * vec4(tint.rgb * tint.a, tint.a);
    return vec4(dot(seen.rgb, vec3(0.3, 0.59, 0.11)) * vec3(0.6, 0.47, 1.05), seen.a);
}
