// Values of the camera that draws now, and those that all shaders share.
layout(std140) uniform CameraBlock {
    mat4 _ViewProjection;
    mat4 _ShadowView;        // from the world into the sun's shadow picture
    vec4 _CameraPosition;    // w is 0 for an orthographic camera
    vec4 _CameraRight;
    vec4 _CameraUp;
    vec4 _CameraForward;
    vec4 _TargetSize;        // width, height and one divided by each
    vec4 _Time;              // seconds of game time, of real time, the frame's step
    vec4 _SunDirection;      // towards the sun
    vec4 _SunColor;
    vec4 _Shadow;            // strength, softness in the shadow picture, steps along the normal and towards the sun
    vec4 _AmbientUp;
    vec4 _AmbientSide;
    vec4 _AmbientDown;
    vec4 _FogColor;
    vec4 _Fog;               // start, one divided by its length; 0 for none
};

layout(std140) uniform GlobalBlock {
    vec4 _globals[256];
};
