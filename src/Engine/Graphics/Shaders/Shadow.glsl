// Writes only how far things are from the sun.
mask none
cull off

--- pixel
vec4 pixel() {
    return vec4(0.0);
}
