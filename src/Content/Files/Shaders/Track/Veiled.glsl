// Toys that get in the race camera's way. What is nearer than its car, in the middle of its picture, is seen through.
include OrvelRacing/Diffuse/DiffuseCullOff
queue 2600
blend alpha
tag Effect Solid

--- pixel
vec4 pixel() {
    vec3 way = v_world - _CameraPosition.xyz;
    float depth = dot(way, _CameraForward.xyz);
    float aside = abs(dot(way, _CameraRight.xyz)) / depth;
    float veil = (1.0 - smoothstep(1.6, 1.8, depth)) * (1.0 - smoothstep(0.24, 0.42, aside));
    // Right before the lens of a race all of it fades, evenly and without a grain.
    float near = smoothstep(0.45, 1.15, depth + (1.0 - min(_CarInSight.w, 1.0)) * 9.0);
    return toy() * ((1.0 - 0.72 * veil) * near);
}
