// An invisible lid over an open shaft. It writes only depth, so the road and the ground, which are drawn later, don't cover what is below.
queue 1999
mask none

--- pixel
vec4 pixel() { return vec4(0.0); }
