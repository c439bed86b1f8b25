in vec2 place;

out vec4 result;

uniform sampler2D source;
uniform vec2 way;       // to the next pixel
uniform vec2 heights;   // of the lowest and highest depth; 0, 0 when the source has heights already

// The height of things, 1 for 1.5 metres and more.
float height(vec2 at)
{
    float value = texture(source, at).r;
    return heights.y == 0.0 ? value : clamp(mix(heights.y, heights.x, value) / 1.5, 0.0, 1.0);
}

void main()
{
    float sum = 0.0, weights = 0.0;
    for (int i = -5; i <= 5; i++)
    {
        float weight = exp(-float(i * i) / 9.0);
        sum += height(place + way * float(i)) * weight;
        weights += weight;
    }
    result = vec4(sum / weights);
}
