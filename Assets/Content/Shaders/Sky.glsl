// Draws the active sky. The normal is the direction in which the eye looks.
uniform sampler2D _SkyCUBE;     // six faces in a row: north, east, south, west, up, down
uniform sampler2D _SkyTex;
uniform vec4 _SkyTexST;         // scale and offset of the image
uniform vec4 _SkyParams;        // where the haze starts and ends, from 0 straight up to 1 at the horizon
uniform vec4 _SkyTexParams;     // the share of the image that one pixel covers
uniform vec4 _SKY_CUBEMAP;
uniform vec4 _SKY_IMAGE;

vec3 cube(vec3 way)
{
    vec3 size = abs(way);
    float face;
    vec2 at;
    if (size.y >= size.x && size.y >= size.z) { face = way.y > 0.0 ? 4.0 : 5.0; at = way.xz / size.y; }
    else if (size.z >= size.x) { face = way.z > 0.0 ? 0.0 : 2.0; at = vec2(way.x / way.z, -way.y / size.z); }
    else { face = way.x > 0.0 ? 1.0 : 3.0; at = vec2(-way.z / way.x, -way.y / size.x); }
    // Staying half a texel inside keeps the next face from bleeding in.
    float edge = 0.5 / float(textureSize(_SkyCUBE, 0).y);
    at = clamp(at * 0.5 + 0.5, edge, 1.0 - edge);
    return textureLod(_SkyCUBE, vec2((face + at.x) / 6.0, at.y), 0.0).rgb;
}

vec3 image()
{
    // The picture may be drawn smaller than the window, and the image's top edge stays at the top of the screen.
    vec2 share = gl_FragCoord.xy / hazeRange.zw;
    share.y *= hazeRange.w / hazeRange.z * _SkyTexParams.y / _SkyTexParams.x;
    vec2 at = share * _SkyTexST.xy + _SkyTexST.zw;
    return textureLod(_SkyTex, vec2(at.x, clamp(at.y, 0.002, 0.998)), 0.0).rgb;
}

vec4 shade(vec4 color, vec3 place, vec3 normal)
{
    vec3 sky = _SKY_CUBEMAP.x > 0.5 ? cube(normal) : _SKY_IMAGE.x > 0.5 ? image() : haze.rgb;
    return vec4(mix(sky, haze.rgb, smoothstep(_SkyParams.x, _SkyParams.y, 1.0 - normal.y)), 1.0);
}
