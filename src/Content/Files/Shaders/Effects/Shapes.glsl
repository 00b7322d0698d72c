// Solids in plain white, for their outline.
depth off
versions Solid Road

--- pixel
vec4 pixel() {
    return vec4(1.0);
}
