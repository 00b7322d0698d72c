// Plain shapes in the colours of their corners, seen from both sides and never in a haze.
cull off

--- pixel
vec4 pixel() {
    return vec4(v_color.rgb, 1.0);
}
