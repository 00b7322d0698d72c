// A crowd in one mesh. The colour's alpha is each person's own moment, uv.x how much of a hop the vertex takes part in.
cull off
float _Hop 0.14
float _Beat 2.1
float _Wave 0.35

--- vertex
void vertex() {
    float moment = color.a * 6.2832;
    float beat = abs(sin(_Time.x * _Beat * (0.8 + 0.4 * fract(color.a * 7.3)) * 1.5708 + moment));
    // Now and then a wave goes round the stands.
    float round = atan(world.x, world.z) - _Time.x * _Wave * 6.2832;
    float wave = pow(max(cos(round * 0.5), 0.0), 24.0);
    world.y += (beat * beat * _Hop * fract(color.a * 3.7 + 0.3) + wave * _Hop * 2.2) * uv.x;
}

--- pixel
vec4 pixel() { return hazed(vec4(v_color.rgb, 1.0)); }
