// What all programs of the world share while one camera draws; FrameUniforms.cs has the same fields in the same order.
layout(std140) uniform Frame
{
    mat4 viewProjection;
    mat4 toShadow;          // from the world into the shadow map, 0 to 1
    vec4 eye;               // where the camera is; w: seconds since the start
    vec4 forward;           // where it looks; w: 0 when it has no perspective
    vec4 sunDirection;      // towards the sun; w: side of one shadow texel in metres, 0 without shadows
    vec4 sunColor;
    vec4 skyAbove;
    vec4 skyBelow;
    vec4 haze;              // w: how thick it can get
    vec4 hazeRange;         // where it begins and ends; pixels of the picture, across and down
    vec4 shadePlace;        // the corner of the ground shade, and one over its side
    vec4 lampPlace[4];      // w: range, 0 for none
    vec4 lampColor[4];      // w: cosine where a spot light ends, -1 for all around
    vec4 lampDirection[4];
};
