// What every pixel stage starts with.
in vec3 v_world;
in vec3 v_normal;
in vec2 v_uv;
in vec4 v_color;
in vec3 v_local;

out vec4 _result;

// A sine for pixels: a thousandth wrong at most, and a processor works it out in a third of the time.
float swing(float x) {
    float way = fract(x * 0.15915494) * 2.0 - 1.0, arc = 4.0 * way * (abs(way) - 1.0);
    return arc * (0.775 + 0.225 * abs(arc));
}

// The angle of a point about the origin, which itself has none: there a graphics card may answer anything.
float turnOf(vec2 at) { return atan(at.y, at.x == 0.0 ? 1e-6 : at.x); }

// Haze hides what is far; the colour is multiplied by its alpha already.
vec4 hazed(vec4 seen) {
    if (_Fog.y <= 0.0) return seen;
    float far = clamp((dot(v_world - _CameraPosition.xyz, _CameraForward.xyz) - _Fog.x) * _Fog.y, 0.0, 1.0);
    return vec4(mix(seen.rgb, _FogColor.rgb * seen.a, far), seen.a);
}
