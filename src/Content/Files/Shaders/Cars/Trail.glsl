// The streak that a car leaves on the road. It fades next to the lens of a car that drives: a corkscrew winds it all around the picture.
include Parts/CarSight
queue 3000
blend alpha
cull off
depth read
tag Effect Glow

--- vertex
void vertex() { color.a *= 1.0 - clamp(rush() * 1.5 - 0.3, 0.0, 1.0); }

--- pixel
vec4 pixel() { return vec4(v_color.rgb, 0.75) * v_color.a; }
