// The streak that a car leaves. A corkscrew winds it all around the lens, where it would flash, so it fades there while the car drives. What lies
// below the lens, as on most roads, stays.
include Parts/CarSight
queue 3000
blend alpha
cull off
depth read
color _TintColor 1 1 1 1
tag Effect Glow

--- vertex
void vertex() {
    float below = clamp((_CameraPosition.y - world.y) * 5.0 - 1.75, 0.0, 1.0);
    color.a *= 1.0 - clamp(rush() * 1.5 - 0.3, 0.0, 1.0) * (1.0 - below);
}

--- pixel
vec4 pixel() {
    vec4 tint = v_color * _TintColor;
    return vec4(tint.rgb, 0.75) * tint.a;
}
