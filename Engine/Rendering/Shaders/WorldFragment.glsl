in vec3 worldPlace;
in vec3 worldNormal;
in vec4 surfaceColor;
in vec2 surfacePlace;
flat in vec4 surfaceFlash;

out vec4 result;

uniform sampler2DShadow shadowMap;
uniform sampler2D groundShade;
uniform sampler2D _MainTex;

// What faces the sky in full sunlight shows the colour that it was painted with.
const float EXPOSURE = 0.6;

float tap(vec3 at, vec2 offset) { return texture(shadowMap, vec3(at.xy + offset, at.z)); }

// 1 in full sunlight, 0 in shadow, soft in between.
float sunlight(vec3 place, vec3 normal, float facing)
{
    float texel = sunDirection.w;
    if (texel == 0.0) return 1.0;
    // Moved off the surface by what one texel may cover of it, so that it can't shade itself.
    vec3 off = place + normal * (texel * (1.5 + 2.0 * sqrt(1.0 - facing * facing)));
    vec3 at = (toShadow * vec4(off, 1.0)).xyz;
    vec2 away = abs(at.xy - 0.5);
    if (max(away.x, away.y) > 0.495) return 1.0;
    vec2 unit = vec2(SHADOW_STEP);
    float corners = tap(at, vec2(-1.5, -0.5) * unit) + tap(at, vec2(0.5, -1.5) * unit)
        + tap(at, vec2(1.5, 0.5) * unit) + tap(at, vec2(-0.5, 1.5) * unit);
#if SHADOW_TAPS == 4
    return corners * 0.25;
#else
    // Nearly all places are fully in or out of the sun; only the rim needs more.
    if (corners == 0.0 || corners == 4.0) return corners * 0.25;
    float sum = corners + tap(at, vec2(0.0));
    sum += tap(at, vec2(-0.7, -1.9) * unit) + tap(at, vec2(1.9, -0.7) * unit) + tap(at, vec2(0.7, 1.9) * unit) + tap(at, vec2(-1.9, 0.7) * unit);
    sum += tap(at, vec2(-0.8, -0.2) * unit) + tap(at, vec2(0.2, -0.8) * unit) + tap(at, vec2(0.8, 0.2) * unit) + tap(at, vec2(-0.2, 0.8) * unit);
    return sum / 13.0;
#endif
}

vec3 lamps(vec3 place, vec3 normal)
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 4; i++)
    {
        if (lampPlace[i].w == 0.0) break;
        vec3 way = lampPlace[i].xyz - place;
        float distance = length(way);
        way /= max(distance, 1e-4);
        float fade = clamp(1.0 - distance / lampPlace[i].w, 0.0, 1.0);
        float edge = lampColor[i].w;
        float cone = edge < -0.99 ? 1.0 : smoothstep(edge, mix(edge, 1.0, 0.3), dot(-way, lampDirection[i].xyz));
        sum += lampColor[i].rgb * (fade * fade * cone * max(dot(normal, way), 0.0));
    }
    return sum;
}

vec3 lit(vec3 color, vec3 place, vec3 normal)
{
    float facing = dot(normal, sunDirection.xyz);
    vec3 light = mix(skyBelow.rgb, skyAbove.rgb, normal.y * 0.5 + 0.5);
#ifdef GROUND_SHADE
    float above = texture(groundShade, (place.xz - shadePlace.xy) * shadePlace.z).r - place.y / 1.5;
    light *= 1.0 - 0.5 * clamp(above, 0.0, 1.0);
#endif
    // The root keeps walls bright that the sun only grazes.
    if (facing > 0.0) light += sunColor.rgb * (sqrt(facing) * sunlight(place, normal, facing));
    return color * ((light + lamps(place, normal)) * EXPOSURE);
}

vec3 hazy(vec3 color, vec3 place)
{
    float distance = length(place - eye.xyz);
    return mix(color, haze.rgb, haze.w * smoothstep(hazeRange.x, hazeRange.y, distance));
}

#ifdef CUSTOM
SHADE
#else
vec4 shade(vec4 color, vec3 place, vec3 normal)
{
#ifdef TEXTURED
    color *= texture(_MainTex, surfacePlace);
#endif
#ifdef UNLIT
    return color;
#else
    vec3 seen = lit(color.rgb, place, normal);
#ifndef TRANSPARENT
    seen = mix(color.rgb, seen, color.a);   // what isn't opaque glows instead
    color.a = 1.0;
#endif
    return vec4(seen, color.a);
#endif
}
#endif

#ifdef SILHOUETTE
uniform vec4 silhouette;

void main() { result = silhouette; }
#else
void main()
{
    vec3 normal = normalize(worldNormal);
#ifdef TWO_SIDED
    if (!gl_FrontFacing) normal = -normal;
#endif
    result = shade(surfaceColor, worldPlace, normal);
    result.rgb = mix(hazy(result.rgb, worldPlace), surfaceFlash.rgb, surfaceFlash.a);
}
#endif
