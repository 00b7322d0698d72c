// The stadium's floor and the ground on it: a pool of light in the middle, night towards the stands, soft lines between the tiles.
light
color _Inside 0.18 0.26 0.66 1
color _Outside 0.075 0.095 0.27 1
vector _Reach 0.095 0.13 0 0
float _Lines 0.16
keywords SHADOWS_OFF

--- pixel
vec4 pixel() {
    vec2 way = v_world.xz * _Reach.xy;
    float far = min(dot(way, way), 1.0);
    vec2 tile = abs(fract(v_world.xz + 0.5) - 0.5);
    float line = clamp(2.0 - min(tile.x, tile.y) * 40.0, 0.0, 1.0) * (1.0 - far);
    vec3 seen = mix(_Inside.rgb, _Outside.rgb, far) * (1.0 + line * _Lines);
#ifndef SHADOWS_OFF
    seen *= mix(0.45, 1.0, sunshine(vec3(0.0, 1.0, 0.0)));
#endif
    // Sides of tiles are darker than their tops.
    return vec4(seen * v_color.rgb * (0.5 + 0.5 * v_normal.y), 1.0);
}
