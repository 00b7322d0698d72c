// The light of a tile that lightning has struck. It is drawn among the solids, so that all tiles go in one call.
queue 2400
blend add
depth read
texture _MainTex white
texture _BloomMask white
color _BloomIntensity 0 0 0 1
color _Color 1 1 1 1

--- vertex
// Without bloom the game gives a pale tint in place of a glow. A dark tile has no size, and costs no pixels.
void vertex() {
    color.rgb = _BloomIntensity.rgb + (_Color.rgb - min(_Color.r, min(_Color.g, _Color.b))) * 2.0;
    if (color.r + color.g + color.b < 0.004) world = vec3(0.0);
}

--- pixel
vec4 pixel() {
    return vec4(v_color.rgb * texture(_MainTex, v_uv).rgb * texture(_BloomMask, v_uv).r, 0.0);
}
