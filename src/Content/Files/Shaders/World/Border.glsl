// The line of light around the board, in the colour that the stadium gives it. It covers by the alpha of its vertices; their red is its white heat.
queue 2500
blend alpha
depth read
color _BloomIntensity 1 1 1 1

--- pixel
vec4 pixel() {
    return vec4(mix(_BloomIntensity.rgb, vec3(1.0), v_color.r), 1.0) * v_color.a;
}
