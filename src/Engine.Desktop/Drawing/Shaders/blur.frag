in vec2 uv;

uniform sampler2D picture;
uniform vec2 offset;

out vec4 result;

void main()
{
    vec3 sum = texture(picture, uv).rgb * 0.29;
    sum += (texture(picture, uv + offset).rgb + texture(picture, uv - offset).rgb) * 0.235;
    sum += (texture(picture, uv + 2.0 * offset).rgb + texture(picture, uv - 2.0 * offset).rgb) * 0.12;
    result = vec4(sum, 1.0);
}
