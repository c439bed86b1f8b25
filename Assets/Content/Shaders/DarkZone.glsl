// Darkens everything but a pool of light on the ground in the middle of the view, where the player stands.
const float LIT_RADIUS = 3.5;
const float DARK_RADIUS = 10.0;
const float CHEST_HEIGHT = 1.0;

vec2 onGround(vec3 way) { return eye.xz + way.xz * (eye.y - CHEST_HEIGHT) / max(-way.y, 0.02); }

vec4 shade(vec4 color, vec3 place, vec3 normal)
{
    float away = distance(onGround(normal), onGround(forward.xyz));
    return vec4(color.rgb, color.a * mix(0.06, 1.0, smoothstep(LIT_RADIUS, DARK_RADIUS, away)));
}
