// Roads. The deck, whose corners have no alpha, gets its marks here, so that they stay smooth at any distance: uv runs across it and along it.
light
global texture _GroundLight black
global vector _GroundReach

--- vertex
void vertex() {
    vec3 n = normalize(normal);
    float facing = 1.0 - max(dot(n, normalize(_CameraPosition.xyz - world)), 0.0);
    float sun = dot(n, _SunDirection.xyz) * 0.5 + 0.5;
    // Seen at a slant, the deck mirrors the lights of the stadium.
    color.rgb = color.rgb * mix(0.62, 1.05, sun) + vec3(0.1, 0.13, 0.15) * (facing * facing * facing * (1.0 - color.a));
}

--- pixel
float within(float distance, float pixel) { return clamp(distance / pixel + 0.5, 0.0, 1.0); }

vec4 pixel() {
    vec2 pixel = fwidth(v_uv) + 1e-5;
    float across = abs(v_uv.x - 0.5), along = abs(fract(v_uv.y) - 0.5), deck = 1.0 - v_color.a;
    float dash = within(0.02 - across, pixel.x) * min(0.04 / pixel.x, 1.0) * mix(within(0.24 - along, pixel.y), 0.5, min(pixel.y * 2.0, 1.0));
    float plate = (within(abs(fract(v_uv.y * 0.5 + 0.25) - 0.5) - 0.25, pixel.y * 0.5) - 0.5) * max(1.0 - pixel.y * 2.0, 0.0);
    float glow = clamp((across - 0.27) * 7.5, 0.0, 1.0);
    vec3 seen = mix(v_color.rgb * (1.0 + plate * 0.08 * deck), vec3(1.0, 0.96, 0.88), dash * deck);
    float shade = texture(_GroundLight, v_world.xz * _GroundReach.xy + 0.5).r * clamp((0.6 - v_world.y) * 10.0, 0.0, 1.0);
    seen *= (1.0 - shade * 0.45) * mix(0.5, 1.0, sunshine(normalize(v_normal)));
    return vec4(seen + vec3(0.02, 0.3, 0.3) * (glow * glow * deck), 1.0);
}
