// The stadium's floor and the ground on it: pools of coloured light, night towards the stands, tiles whose edges catch the light, a painted line round all.
light
color _Inside 0.16 0.25 0.68 1
color _Outside 0.085 0.11 0.34 1
vector _Reach 0.078 0.1 0 0
float _Edge 0.2
keywords SHADOWS_OFF

--- vertex
void vertex() {
    float pool = smoothstep(0.15, 0.85, 0.5 + 0.5 * sin(world.x * 0.62 + 0.6) * cos(world.z * 0.7 + 0.4));
    color.rgb *= mix(vec3(0.65, 1.4, 1.22), vec3(2.1, 0.8, 1.2), pool);
}

--- pixel
vec4 pixel() {
    vec2 way = v_world.xz * _Reach.xy;
    float far = min(dot(way, way), 1.0);
    vec2 side = fract(v_world.xz + 0.5) - 0.5;
    vec2 edge = clamp(1.0 - abs(side) * 26.0, 0.0, 1.0) * sign(side);
    vec3 seen = mix(_Inside.rgb, _Outside.rgb, far) * (1.0 + (edge.x + edge.y) * _Edge);
#ifndef SHADOWS_OFF
    seen *= mix(0.45, 1.0, sunshine(vec3(0.0, 1.0, 0.0)));
#endif
    // Sides of tiles are darker than their tops.
    seen *= v_color.rgb * (0.5 + 0.5 * v_normal.y);
    float line = clamp((0.012 - abs(far - 0.8)) * 300.0, 0.0, 1.0);
    return vec4(mix(seen, vec3(0.24, 0.62, 1.0), line * 0.7), 1.0);
}
