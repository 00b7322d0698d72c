// The picture of a toy that was won, which can glow white.
flat
color _BloomIntensity 0 0 0 1

--- pixel
vec4 pixel() {
    vec4 seen = texture(_MainTex, v_uv);
    return vec4(mix(seen.rgb, vec3(seen.a), _BloomIntensity.rgb * 0.7), seen.a) * _Color.a;
}
