in vec3 shown;
in vec2 mottle;

uniform sampler2D detail;
uniform float alpha;

out vec4 result;

void main()
{
    result = vec4(shown * (0.9 + 0.2 * texture(detail, mottle).r), alpha);
}
