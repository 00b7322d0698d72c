// A painted tile. Its texture points count the cells of a sheet; a liquid drifts round within its block of four.
queue 2015
texture _MainTex white
vector _Sheet 0 1 1 -1
keywords LIQUID
tag Effect Solid

--- pixel
vec4 pixel() {
    vec2 cell = v_uv;
#ifdef LIQUID
    vec2 drift = _Time.x * vec2(0.07, 0.03) + 0.035 * sin(v_world.zx * 3.1 + _Time.x * 1.3);
    cell = floor(cell * 0.5) * 2.0 + 0.012 + fract((cell + drift) * 0.5) * 1.976;
#endif
    vec3 seen = textureGrad(_MainTex, _Sheet.xy + cell * _Sheet.zw, dFdx(v_uv) * _Sheet.zw, dFdy(v_uv) * _Sheet.zw).rgb;
    return vec4(seen, 1.0);
}
