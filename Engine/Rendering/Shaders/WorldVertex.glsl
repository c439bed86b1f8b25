// STILL: merged surfaces, already in the world. INSTANCED: each instance has its own place. SKINNED: bones move it.
// SCREEN: it lies on the picture itself, from -1 to 1.
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normal;
layout(location = 2) in vec4 color;
layout(location = 3) in vec2 texturePlace;

#ifdef INSTANCED
layout(location = 6) in vec4 rowX;
layout(location = 7) in vec4 rowY;
layout(location = 8) in vec4 rowZ;
layout(location = 9) in vec4 tint;
layout(location = 10) in vec4 flash;
#endif

#ifdef SKINNED
layout(location = 4) in uvec4 bones;
layout(location = 5) in vec4 weights;
layout(std140) uniform Bones { vec4 boneRows[3 * MAX_BONES]; };
uniform vec4 tint;
uniform vec4 flash;
#endif

#ifdef STILL
const vec4 tint = vec4(1.0), flash = vec4(0.0);
#endif

#ifndef DEPTH
out vec3 worldPlace;
out vec3 worldNormal;
out vec4 surfaceColor;
out vec2 surfacePlace;
flat out vec4 surfaceFlash;
#endif

// All programs must find the same depth for the same surface.
invariant gl_Position;

void main()
{
    vec4 place = vec4(position, 1.0);
    vec3 facing = normal.xyz;

#ifdef SKINNED
    vec4 rowX = vec4(0.0), rowY = vec4(0.0), rowZ = vec4(0.0);
    for (int i = 0; i < 4; i++)
    {
        int at = int(bones[i]) * 3;
        rowX += boneRows[at] * weights[i];
        rowY += boneRows[at + 1] * weights[i];
        rowZ += boneRows[at + 2] * weights[i];
    }
#endif

#ifndef STILL
    place = vec4(dot(rowX, place), dot(rowY, place), dot(rowZ, place), 1.0);
    // Divided by the squared scale, so that a squeezed surface still faces the right way.
    vec3 scale = rowX.xyz * rowX.xyz + rowY.xyz * rowY.xyz + rowZ.xyz * rowZ.xyz;
    facing /= max(scale, vec3(1e-8));
    facing = vec3(dot(rowX.xyz, facing), dot(rowY.xyz, facing), dot(rowZ.xyz, facing));
#endif

#ifdef SCREEN
    // Upside down like all that goes into a target, and as far away as can be. The normal is the way the eye looks.
    gl_Position = vec4(position.x, -position.y, 1.0, 1.0);
    place = inverse(viewProjection) * gl_Position;
    place /= place.w;
    facing = place.xyz - eye.xyz;
#else
    gl_Position = viewProjection * place;
#endif
#ifndef DEPTH
    worldPlace = place.xyz;
    worldNormal = facing;
    surfaceColor = color * tint;
    surfacePlace = texturePlace;
    surfaceFlash = flash;
#endif
}
