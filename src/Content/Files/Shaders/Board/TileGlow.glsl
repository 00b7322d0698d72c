// The light of a tile that lightning has struck. It is drawn among the solids, so that all tiles go in one call.
queue 2400
blend add
depth read
texture _MainTex white
texture _BloomMask white
color _BloomIntensity 0 0 0 1
color _Color 1 1 1 1
// A supercharged tile wears a star.
float _Spark 0

--- vertex
// Without bloom the game gives a pale tint in place of a glow. A dark tile has no size, and costs no pixels.
void vertex() {
    color.rgb = _BloomIntensity.rgb + (_Color.rgb - min(_Color.r, min(_Color.g, _Color.b))) * 2.0;
    if (color.r + color.g + color.b < 0.004) world = vec3(0.0);
}

--- pixel
vec4 pixel() {
    vec3 light = v_color.rgb * texture(_MainTex, v_uv).rgb * texture(_BloomMask, v_uv).r;
    vec2 arms = pow(abs(v_uv - 0.5) / 0.34, vec2(0.6));
    float star = arms.x + arms.y;
    return vec4(mix(light, vec3(1.0, 0.7, 0.0), _Spark * clamp((1.0 - star) / max(fwidth(star), 0.001), 0.0, 1.0)), 0.0);
}
