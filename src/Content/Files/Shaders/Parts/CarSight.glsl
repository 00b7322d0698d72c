// For what can get between a race camera and its car: a cone that opens from the car towards the camera, and never reaches the road under the car.
global vector _CarInSight

--- pixel
bool hidesCar() {
    vec3 way = _CameraPosition.xyz - _CarInSight.xyz, here = v_world - _CarInSight.xyz;
    float ahead = dot(here, normalize(way)), reach = 0.12 + 0.3 * ahead;
    float inside = (1.0 - length(here - normalize(way) * ahead) / reach) * 5.0;
    // The edge of the cone fades pixel by pixel.
    float grain = fract(52.9829189 * fract(dot(floor(gl_FragCoord.xy), vec2(0.06711056, 0.00583715))));
    return _CarInSight.w > 0.0 && ahead > 0.35 && ahead < length(way) && inside > grain;
}
