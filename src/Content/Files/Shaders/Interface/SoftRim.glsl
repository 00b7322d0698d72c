// A picture whose rim fades, so that what a toy throws about isn't cut there. A window in the world can end it on the right.
flat
float _PositionRight 1e9

--- pixel
vec4 pixel() {
    vec2 rim = smoothstep(vec2(0.0), vec2(0.05), min(v_uv, 1.0 - v_uv));
    vec4 tint = v_color * _Color;
    return texture(_MainTex, v_uv) * vec4(tint.rgb, 1.0) * (v_world.x > _PositionRight ? 0.0 : tint.a * rim.x * rim.y);
}
