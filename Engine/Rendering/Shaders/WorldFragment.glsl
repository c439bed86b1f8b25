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

// Weights and places of samples that, with the card's own blending of neighbours, make one smooth bell over
// SHADOW_WIDTH texels along a side. "s" is where the point lies within its texel.
#if SHADOW_WIDTH == 3
const int TAPS = 2;
void bell(vec2 s, out vec2 weight[TAPS], out vec2 offset[TAPS])
{
    weight = vec2[](3.0 - 2.0 * s, 1.0 + 2.0 * s);
    offset = vec2[]((2.0 - s) / weight[0] - 1.0, s / weight[1] + 1.0);
}
#elif SHADOW_WIDTH == 5
const int TAPS = 3;
void bell(vec2 s, out vec2 weight[TAPS], out vec2 offset[TAPS])
{
    weight = vec2[](4.0 - 3.0 * s, vec2(7.0), 1.0 + 3.0 * s);
    offset = vec2[]((3.0 - 2.0 * s) / weight[0] - 2.0, (3.0 + s) / 7.0, s / weight[2] + 2.0);
}
#else
const int TAPS = 4;
void bell(vec2 s, out vec2 weight[TAPS], out vec2 offset[TAPS])
{
    weight = vec2[](6.0 - 5.0 * s, 28.0 - 11.0 * s, 17.0 + 11.0 * s, 1.0 + 5.0 * s);
    offset = vec2[]((5.0 - 4.0 * s) / weight[0] - 3.0, (16.0 - 4.0 * s) / weight[1] - 1.0, (5.0 + 7.0 * s) / weight[2] + 1.0, s / weight[3] + 3.0);
}
#endif

// 1 in full sunlight, 0 in shadow, soft in between.
float sunlight(vec3 place, vec3 normal, float facing)
{
    float texel = sunDirection.w;
    if (texel == 0.0) return 1.0;
    // Moved off the surface by what the bell may cover of it, so that it can't shade itself.
    vec3 off = place + normal * (texel * (0.5 + (0.6 * float(SHADOW_WIDTH) + 0.6) * sqrt(max(1.0 - facing * facing, 0.0))));
    vec3 at = (toShadow * vec4(off, 1.0)).xyz;
    vec2 away = abs(at.xy - 0.5);
    if (max(away.x, away.y) > 0.495) return 1.0;
    vec2 spot = at.xy * float(SHADOW_SIZE) + 0.5;
    vec2 middle = floor(spot) - 0.5;
    vec2 weight[TAPS], offset[TAPS];
    bell(fract(spot), weight, offset);
    float sum = 0.0, weights = 0.0;
    for (int y = 0; y < TAPS; y++)
    {
        for (int x = 0; x < TAPS; x++)
        {
            float share = weight[x].x * weight[y].y;
            sum += share * textureLod(shadowMap, vec3((middle + vec2(offset[x].x, offset[y].y)) / float(SHADOW_SIZE), at.z), 0.0);
            weights += share;
        }
    }
    return sum / weights;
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
    vec2 onShade = (place.xz - shadePlace.xy) * shadePlace.z;
    vec2 fromMiddle = abs(onShade - 0.5);
    float above = texture(groundShade, onShade).r - max(place.y, 0.0) / 1.5;
    light *= 1.0 - 0.4 * clamp(above, 0.0, 1.0) * (1.0 - smoothstep(0.45, 0.5, max(fromMiddle.x, fromMiddle.y)));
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
#ifndef SCREEN
    result.rgb = mix(hazy(result.rgb, worldPlace), surfaceFlash.rgb, surfaceFlash.a);
#endif
}
#endif
