// Copies a picture into the window and blends each edge along its own direction, which takes the steps out of it.
in vec2 place;

out vec4 result;

uniform sampler2D source;
uniform vec2 pixel;

vec3 colorAt(vec2 at) { return textureLod(source, at, 0.0).rgb; }

void main()
{
    const vec3 BRIGHTNESS = vec3(0.3, 0.59, 0.11);
    vec2 at = vec2(place.x, 1.0 - place.y);
    vec3 own = colorAt(at);
    // Each of these lies between four pixels.
    vec4 around = BRIGHTNESS * mat4x3(colorAt(at + vec2(-0.5, -0.5) * pixel), colorAt(at + vec2(0.5, -0.5) * pixel),
        colorAt(at + vec2(-0.5, 0.5) * pixel), colorAt(at + vec2(0.5, 0.5) * pixel));
    vec2 along = vec2(around.z + around.w - around.x - around.y, around.x + around.z - around.y - around.w);
    float contrast = length(along);
    // The flatter an edge lies, the longer are its steps.
    vec2 reach = along / max(contrast, 1e-4) * pixel * clamp(0.35 * contrast / (min(abs(along.x), abs(along.y)) + 1e-4), 0.6, 1.4);
    vec3 blended = (colorAt(at - reach) + colorAt(at + reach)) * 0.375 + own * 0.25;
    result = vec4(mix(own, blended, smoothstep(0.02, 0.08, contrast)), 1.0);
}
