// Light that rises out of a lift's pit, in the colour of its car.
queue 3000
blend add
cull off
depth read
color _BloomIntensity 0 0 0 0

--- pixel
vec4 pixel() {
    return vec4(_BloomIntensity.rgb * (_BloomIntensity.a * v_color.a * v_color.a * 2.5), 0.0);
}
