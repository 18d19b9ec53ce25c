in vec2 uv;
in float thick;

uniform sampler2D picture;    // red: towards the moon, green: towards the horizon, alpha: cover

out vec4 result;

const vec3 dark = vec3(0.05, 0.085, 0.17), moonlit = vec3(0.42, 0.47, 0.56), warm = vec3(0.34, 0.16, 0.10);

void main()
{
    vec4 c = texture(picture, uv);
    vec3 light = dark + moonlit * c.r + warm * c.g;
#ifdef LOW
    light = pow(light, vec3(1.0 / 2.2));
#endif
    result = vec4(light, c.a * thick);
}
