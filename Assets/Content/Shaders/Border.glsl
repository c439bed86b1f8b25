// A coloured strip with white dashes that march along its middle.
vec4 shade(vec4 color, vec3 place, vec3 normal)
{
    float across = abs(surfacePlace.x - 0.5) * 2.0;
    float along = abs(fract(surfacePlace.y - eye.w * 0.6) - 0.5) * 2.0;
    float dash = (1.0 - smoothstep(0.2, 0.36, across)) * smoothstep(0.42, 0.52, along);
    return vec4(mix(color.rgb, vec3(1.0), dash), color.a * (1.0 - smoothstep(0.85, 1.0, across)));
}
