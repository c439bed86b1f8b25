// Takes most of the colour out of a surface, as if it lay in mist.
const vec3 MIST = vec3(0.66, 0.7, 0.82);

vec4 shade(vec4 color, vec3 place, vec3 normal)
{
    vec3 seen = lit(color.rgb, place, normal);
    float grey = dot(seen, vec3(0.3, 0.55, 0.15));
    return vec4(mix(seen, MIST * (0.25 + grey * 1.05), 0.72), 1.0);
}
