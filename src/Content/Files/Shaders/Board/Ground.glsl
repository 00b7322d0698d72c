// A painted tile, a little dimmed so that the road stays the brightest thing.
// Its texture points count the cells of a sheet; a liquid drifts round within its block of four, whose rim is left out.
include Parts/Ground
include Parts/Finish
queue 2015
texture _MainTex white
vector _Sheet 0 1 1 -1
keywords LIQUID
tag Effect Solid

--- vertex
flat out vec2 v_paleAndTray;
flat out vec3 v_bloom;

void vertex() {
    // The block is found here: at a smoothed edge, a pixel may lie just outside of it.
    color.rg = floor(uv * 0.5) * 2.0;
    lieOnBoard();
    v_paleAndTray = vec2(_GrayScaleOn * 0.6, _TrayOn);
    v_bloom = _BloomIntensity.rgb * 0.55;
}

--- pixel
flat in vec2 v_paleAndTray;
flat in vec3 v_bloom;

vec4 pixel() {
#ifdef LIQUID
    vec2 drift = _Time.x * vec2(0.07, 0.03) + 0.035 * vec2(swing(v_uv.y * 3.14159 + _Time.x * 1.3), swing(v_uv.x * 3.14159 + _Time.x * 1.3));
    vec2 cell = v_color.rg + (1.0 + fract((v_uv + drift) * 0.5) * 16.0) / 9.0;
    vec3 seen = textureGrad(_MainTex, _Sheet.xy + cell * _Sheet.zw, dFdx(v_uv) * _Sheet.zw, dFdy(v_uv) * _Sheet.zw).rgb;
#else
    vec3 seen = texture(_MainTex, _Sheet.xy + v_uv * _Sheet.zw).rgb;
#endif
    seen = mix(seen, dot(seen, vec3(0.27, 0.45, 0.13)) * vec3(0.9, 0.75, 1.9), v_paleAndTray.x);
    return vec4(mix(onGround(seen * 0.86), seen, v_paleAndTray.y) + v_bloom, 1.0);
}
