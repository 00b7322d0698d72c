// A soft glow around a card.
queue 3000
blend add
cull off
depth read
color _BloomIntensity 0 0 0 1

--- pixel
vec4 pixel() {
    float light = 1.0 - smoothstep(0.0, 0.3, length(max(abs(v_uv - 0.5) - 0.2, 0.0)));
    return vec4(_BloomIntensity.rgb * light * light, 0.0);
}
