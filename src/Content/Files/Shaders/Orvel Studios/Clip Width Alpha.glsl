// Pictures in a window over a list: seen only between two places from left to right.
flat
float _PositionRight 1e9
float _PositionLeft -1e9

--- pixel
vec4 pixel() {
    vec4 tint = v_color * _Color;
    if (v_world.x > _PositionRight || v_world.x < _PositionLeft) discard;
    return texture(_MainTex, v_uv) * vec4(tint.rgb * tint.a, tint.a);
}
