in vec2 uv;
in vec4 colour;

uniform sampler2D picture;
uniform float alpha;
uniform float brilliance;
uniform float glows;

out vec4 result;

void main()
{
    // pictures of the interface are multiplied by their opacity
    vec4 painted = texture(picture, uv);
    float opacity = painted.a * colour.a * alpha;
    vec3 light = pow(painted.rgb / max(painted.a, 0.001), vec3(2.2)) * colour.rgb * (1.0 + brilliance);
#ifdef LOW
    // what only adds light to a picture that is graded already adds as much as it is
    light = glows > 0.5 ? light * 0.8 : pow(light, vec3(1.0 / 2.2));
#endif
    result = vec4(light * opacity, opacity);
}
