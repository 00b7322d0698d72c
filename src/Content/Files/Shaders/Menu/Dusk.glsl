// Dims all that is solid, and nothing of the flat things that are drawn after it.
flat
queue 2950
depth off

--- pixel
vec4 pixel() { return vec4(_Color.rgb * _Color.a, _Color.a); }
