// A lit tile: a rounded frame that breathes, in a soft glow. Its square is 1.4 tiles wide.
flat
color _BloomIntensity 0.2 0.7 1 1
float _MinTransparency 0.25
float _MaxTransparency 0.5

--- pixel
vec4 pixel() {
    float rim = length(max(abs(v_uv - 0.5) * 1.4 - 0.28, 0.0)) - 0.14;
    float soft = fwidth(rim);
    float inside = smoothstep(soft, -soft, rim);
    float frame = inside * smoothstep(-0.06 - soft, -0.06 + soft, rim);
    float fill = inside * mix(_MinTransparency, _MaxTransparency, 0.5 + 0.5 * sin(_Time.x * 5.0));
    float glow = (1.0 - inside) * pow(max(1.0 - rim / 0.28, 0.0), 2.0) * 0.5;
    vec3 face = mix(_BloomIntensity.rgb, _Color.rgb, 0.35) * fill + _BloomIntensity.rgb * glow;
    return mix(vec4(face, fill), vec4(_Color.rgb, 1.0), frame) * _Color.a;
}
