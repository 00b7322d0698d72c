// The stadium's floor: a pool of light in the middle, night towards the stands, soft lines between the tiles.
light
color _Inside 0.18 0.26 0.66 1
color _Outside 0.075 0.095 0.27 1
vector _Reach 0.095 0.13 0 0
float _Lines 0.16

--- pixel
vec4 pixel() {
    float far = min(length(v_world.xz * _Reach.xy), 1.0);
    vec2 tile = abs(fract(v_world.xz + 0.5) - 0.5);
    float line = smoothstep(0.05, 0.02, min(tile.x, tile.y)) * (1.0 - far);
    vec3 seen = mix(_Inside.rgb, _Outside.rgb, far * far * (3.0 - 2.0 * far)) * (1.0 + line * _Lines);
    return hazed(vec4(seen * mix(0.45, 1.0, sunshine(vec3(0.0, 1.0, 0.0))), 1.0));
}
