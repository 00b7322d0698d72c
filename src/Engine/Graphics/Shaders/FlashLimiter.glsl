// The passes of the flash limiter: 0 shrinks the picture, 1 calculates for each part of it how much light it shows, 2 dims the picture, 3 makes its
// saturated red paler. A part's pixel holds its light, the factor for its colours, and how much paler its red is.
depth off
cull off
blend multiply 2
texture _MainTex black
texture _LastParts black
texture _Picture black
floats _Rises 144
floats _Paler 144

--- pixel
vec3 toLight(vec3 seen) { return seen * seen; }

vec4 pixel() {
#if PASS == 0
    // Four places in each pixel are enough, and more would take longer.
    vec2 size = _TargetSize.zw * 0.25;
    vec3 below = texture(_MainTex, v_uv - size).rgb + texture(_MainTex, v_uv + vec2(size.x, -size.y)).rgb;
    return vec4((below + texture(_MainTex, v_uv + vec2(-size.x, size.y)).rgb + texture(_MainTex, v_uv + size).rgb) * 0.25, 1.0);
#elif PASS == 1
    ivec2 count = ivec2(_TargetSize.xy), size = textureSize(_MainTex, 0) / count, part = ivec2(v_uv * _TargetSize.xy);
    vec3 sum = vec3(0.0);
    for (int y = 0; y < size.y; y++)
        for (int x = 0; x < size.x; x++) sum += toLight(texelFetch(_MainTex, part * size + ivec2(x, y), 0).rgb);
    float light = dot(sum, vec3(0.2126, 0.7152, 0.0722)) / float(size.x * size.y);
    vec4 last = texture(_LastParts, v_uv); // not texelFetch: at first, a texture of a single pixel stands in
    int number = part.y * count.x + part.x;
    float shown = min(light, last.r + _Rises[number]);
    // A black part keeps the factor 1, since its neighbours blend with it.
    return vec4(shown, sqrt((shown + 1e-4) / (light + 1e-4)), clamp(last.b + _Paler[number], 0.0, 1.0), 1.0);
#elif PASS == 2
    return vec4(vec3(texture(_MainTex, v_uv).g), 1.0);
#else
    vec4 image = texture(_Picture, v_uv);
    vec3 light = toLight(image.rgb);
    // Red counts as saturated while green and blue together have less than a quarter of its light. toLight isn't exact, so they get a third.
    float lack = max(light.r * 0.34 - light.g - light.b, 0.0) * texture(_MainTex, v_uv).b;
    return vec4(sqrt(light + vec3(0.0, lack, lack) * 0.5), image.a);
#endif
}
