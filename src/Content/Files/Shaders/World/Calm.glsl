// Roads, ground and buildings. Their light is found at the corners of triangles, which leaves shine and cost to the toys.
light
float _Glow 0
keywords SHADOWS_OFF

--- vertex
// The same sums as in Light.glsl; uv.x tells the pixels how much of the light a shadow takes away.
void vertex() {
    vec3 n = normalize(normal);
    vec3 ambient = mix(_AmbientSide.rgb, n.y > 0.0 ? _AmbientUp.rgb : _AmbientDown.rgb, abs(n.y));
    vec3 sun = _SunColor.rgb * _SunColor.rgb * (_SunColor.a * max(dot(n, _SunDirection.xyz) * 0.85 + 0.15, 0.0));
    ambient *= ambient;
    vec3 light = color.rgb * color.rgb * (ambient + sun);
    float most = max(max(light.r, light.g), max(light.b, 1e-4));
    color.rgb = mix(sqrt(light * ((1.0 - exp(-1.7 * most)) / most)), color.rgb, _Glow);
    uv.x = (1.0 - sqrt(ambient.g / (ambient.g + sun.g))) * (1.0 - _Glow);
}

--- pixel
vec4 pixel() {
#ifdef SHADOWS_OFF
    return vec4(v_color.rgb, 1.0);
#else
    return vec4(v_color.rgb * (1.0 - v_uv.x * (1.0 - sunshine(normalize(v_normal)))), 1.0);
#endif
}
