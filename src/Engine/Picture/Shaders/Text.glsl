// Letters: the texture's alpha is their shape, the vertices bring their colours. A band of the world's height can cut them off.
queue 3000
blend alpha
cull off
depth read
color _Color 1 1 1 1
texture _MainTex white
float _PositionTop 1e9
float _PositionBottom -1e9

--- pixel
vec4 pixel() {
    if (v_world.y > _PositionTop || v_world.y < _PositionBottom) discard;
    vec4 tint = v_color * _Color;
    return vec4(tint.rgb, 1.0) * (texture(_MainTex, v_uv).a * tint.a);
}
