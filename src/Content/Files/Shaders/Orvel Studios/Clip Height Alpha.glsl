// Pictures in a window over a list: seen only between two heights of the world.
flat
float _PositionTop 1e9
float _PositionBottom -1e9

--- pixel
vec4 pixel() {
    vec4 tint = v_color * _Color;
    if (v_world.y > _PositionTop || v_world.y < _PositionBottom) discard;
    return texture(_MainTex, v_uv) * vec4(tint.rgb * tint.a, tint.a);
}
