in vec2 uv;
in vec4 colour;

uniform sampler2D picture;
uniform float alpha;
uniform float brilliance;

out vec4 result;

void main()
{
    // pictures of the interface are multiplied by their opacity
    vec4 painted = texture(picture, uv);
    float opacity = painted.a * colour.a * alpha;
    vec3 light = pow(painted.rgb / max(painted.a, 0.001), vec3(2.2)) * colour.rgb * (1.0 + brilliance);
#ifdef LOW
    light = pow(light, vec3(1.0 / 2.2));
#endif
    result = vec4(light * opacity, opacity);
}
