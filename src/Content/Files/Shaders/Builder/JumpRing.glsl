// The ring at an end of a jump's arc.
flat

--- pixel
vec4 pixel() {
    float off = abs(length(v_uv - 0.5) - 0.38);
    return vec4(_Color.rgb, 1.0) * ((1.0 - smoothstep(0.07, 0.1, off)) * _Color.a);
}
