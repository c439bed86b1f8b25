layout(location = 0) in vec2 corner;

out vec2 place;

uniform mat4 toPicture;
uniform vec4 part;      // of the texture: left, bottom, right, top

void main()
{
    place = mix(part.xy, part.zw, corner * 0.5 + 0.5);
    gl_Position = toPicture * vec4(corner, 0.0, 1.0);
}
