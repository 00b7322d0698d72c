// The light that lightning leaves in the tiles. It is drawn among the solids, so that all tiles go in one call.
queue 2400
blend add
depth read
texture _MainTex white
texture _BloomMask black
color _BloomIntensity 0 0 0 1

--- vertex
// A dark tile has no size, and costs no pixels.
void vertex() {
    if (_BloomIntensity.r + _BloomIntensity.g + _BloomIntensity.b < 0.004) world = vec3(0.0);
}

--- pixel
vec4 pixel() {
    return vec4(_BloomIntensity.rgb * texture(_MainTex, v_uv).rgb * texture(_BloomMask, v_uv).r, 0.0);
}
