// For what can get between a race camera and its car. Its edges fade pixel by pixel.
// w tells how many tiles before the lens toys begin to fade; it is 0 outside races.
global vector _CarInSight

--- pixel
float grain() { return fract(52.9829189 * fract(dot(floor(gl_FragCoord.xy), vec2(0.06711056, 0.00583715)))); }

// A cone that opens from the car towards the camera, and never reaches the road under the car.
bool hidesCar() {
    vec3 way = _CameraPosition.xyz - _CarInSight.xyz, here = v_world - _CarInSight.xyz;
    float ahead = dot(here, normalize(way)), reach = 0.12 + 0.3 * ahead;
    float inside = (1.0 - length(here - normalize(way) * ahead) / reach) * 5.0;
    return _CarInSight.w > 0.0 && ahead > 0.35 && ahead < length(way) && inside > grain();
}

// What stands right before the lens would fill the picture; what lies on the road stays.
bool crowdsLens() {
    bool lies = v_normal.y > 0.85 && v_world.y < _CameraPosition.y - 0.66;
    return !lies && gl_FragCoord.w * _CarInSight.w * _CameraPosition.w > 1.0 + 0.35 * grain();
}
