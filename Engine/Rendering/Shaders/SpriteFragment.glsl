in vec2 place;

out vec4 result;

uniform sampler2D art;
uniform vec4 tint;
uniform bool plain;     // its colours are not multiplied by their alpha yet

void main()
{
    vec4 texel = texture(art, place);
    if (plain) texel.rgb *= texel.a;
    result = texel * vec4(tint.rgb, 1.0) * tint.a;
}
