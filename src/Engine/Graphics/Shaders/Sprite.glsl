// Flat pictures with see-through parts; their textures are multiplied by their alpha. A window in the world can cut them off.
flat
float _PositionTop 1e9
float _PositionBottom -1e9
float _PositionLeft -1e9
float _PositionRight 1e9

--- pixel
vec4 pixel() {
    if (v_world.y > _PositionTop || v_world.y < _PositionBottom || v_world.x < _PositionLeft || v_world.x > _PositionRight) discard;
    vec4 tint = v_color * _Color;
    return texture(_MainTex, v_uv) * vec4(tint.rgb * tint.a, tint.a);
}
