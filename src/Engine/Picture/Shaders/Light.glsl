// Light on chunky plastic. Colours are stored as they are seen; light is added up where twice the light is twice the number.
uniform sampler2DShadow _ShadowMap;
uniform int _IsShadowed;

vec3 toLight(vec3 seen) { return seen * seen; }

// A surface in the sun shows about its own colour; brighter light levels off, so that colours stay strong up to their highlights.
vec3 toSeen(vec3 light) {
    float most = max(light.r, max(light.g, light.b));
    float square = most * most;
    return sqrt(max(light, vec3(0.0)) * inversesqrt(sqrt(1.0 + square * square)));
}

// 1 in full sun, less in shadow; the border is soft.
float sunshine(vec3 n) {
    if (_IsShadowed == 0 || _Shadow.x <= 0.0) return 1.0;
    float facing = clamp(dot(n, _SunDirection.xyz), 0.05, 1.0);
    vec3 p = (_ShadowView * vec4(v_world + n * _Shadow.z, 1.0)).xyz;
    // Samples beside a slope lie deeper than the slope itself.
    p.z -= _Shadow.w * min(sqrt(1.0 - facing * facing) / facing, 4.0);
    if (any(lessThan(p, vec3(0.0))) || any(greaterThan(p, vec3(1.0)))) return 1.0;
    float s = _Shadow.y;
    float lit = texture(_ShadowMap, p);
    if (s <= 0.0) return 1.0 - _Shadow.x * (1.0 - lit);
    lit += texture(_ShadowMap, p + vec3(s, 0.35 * s, 0.0)) + texture(_ShadowMap, p + vec3(-0.35 * s, s, 0.0));
    lit += texture(_ShadowMap, p + vec3(-s, -0.35 * s, 0.0)) + texture(_ShadowMap, p + vec3(0.35 * s, -s, 0.0));
    return 1.0 - _Shadow.x * (1.0 - lit * 0.2);
}

vec3 ambient(vec3 n) {
    vec3 light = mix(_AmbientSide.rgb, n.y > 0.0 ? _AmbientUp.rgb : _AmbientDown.rgb, abs(n.y));
    return toLight(light);
}

// A highlight of a light from infinitely far away; the direction is the one in which it shines.
vec3 highlight(vec3 n, vec3 toEye, vec4 direction, vec3 tint, float intensity, float gloss) {
    if (intensity <= 0.0) return vec3(0.0);
    vec3 toSource = -direction.xyz;
    float facing = max(dot(n, normalize(toSource + toEye + 1e-5)), 0.0);
    return toLight(tint) * intensity * pow(facing, gloss) * step(0.0, dot(n, toSource));
}

// The colour that the eye sees of a surface; shine is 0 for felt and 1 for polished plastic.
vec3 lit(vec3 surface, float shine, float gloss, float rim) {
    vec3 n = normalize(v_normal);
    vec3 toEye = _CameraPosition.w > 0.0 ? normalize(_CameraPosition.xyz - v_world) : -_CameraForward.xyz;
    if (!gl_FrontFacing) n = -n;
    float toSun = dot(n, _SunDirection.xyz);
    float sun = toSun > -0.35 ? sunshine(n) : 1.0;
    // Light wraps a little around edges, as it does in soft plastic.
    vec3 sunColor = toLight(_SunColor.rgb) * _SunColor.a;
    vec3 light = ambient(n) + sunColor * (max(toSun * 0.75 + 0.25, 0.0) * sun);
    vec3 seen = toLight(surface) * light;
    float facing = max(dot(n, normalize(_SunDirection.xyz + toEye + 1e-5)), 0.0);
    vec3 shining = sunColor * (pow(facing, gloss) * step(0.0, toSun) * sun);
    shining += highlight(n, toEye, _SpecularLight2, _SpecularLight2Color.rgb, _SpecularLight2Intensity, gloss * 0.5);
    shining += highlight(n, toEye, _SpecularLight3, _SpecularLight3Color.rgb, _SpecularLight3Intensity, gloss * 0.5);
    float edge = 1.0 - max(dot(n, toEye), 0.0);
    vec3 glow = toLight(_AmbientUp.rgb) * (edge * edge * edge * rim * (0.6 + 0.4 * n.y));
    return toSeen(seen + glow) + sqrt(shining * shine) * 0.3;
}
