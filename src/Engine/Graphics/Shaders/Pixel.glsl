// What every pixel stage starts with.
in vec3 v_world;
in vec3 v_normal;
in vec2 v_uv;
in vec4 v_color;
in vec3 v_local;

out vec4 _result;

// Haze hides what is far; the colour is multiplied by its alpha already.
vec4 hazed(vec4 seen) {
    if (_Fog.y <= 0.0) return seen;
    float far = clamp((dot(v_world - _CameraPosition.xyz, _CameraForward.xyz) - _Fog.x) * _Fog.y, 0.0, 1.0);
    return vec4(mix(seen.rgb, _FogColor.rgb * seen.a, far), seen.a);
}
