in vec3 world;
in vec3 local;
in vec3 normal;
in vec3 colour;
in vec3 light;
in vec2 surface;

uniform vec3 eye;
uniform vec3 toKey;
uniform vec3 keyColour;
uniform vec3 rimColour;
uniform mat4 shadowView;
uniform float shadowSoft;     // radius of the soft edge, in shadow-map texture units
uniform float shadowBias;
uniform sampler2D shadowMap;
uniform sampler2D detail;
uniform vec3 fogNear;
uniform vec3 fogFar;
uniform vec2 fog;             // where it starts, how fast it thickens
uniform vec4 emission;        // a colour laid over the surface, and how much of it
uniform float alpha;

out vec4 result;

const vec2 disc[16] = vec2[16](
    vec2(-0.94, -0.40), vec2(0.95, -0.77), vec2(-0.09, -0.93), vec2(0.34, 0.29), vec2(-0.92, 0.46), vec2(-0.82, -0.88), vec2(-0.38, 0.28), vec2(0.97, 0.76),
    vec2(0.44, -0.98), vec2(0.54, -0.47), vec2(-0.26, -0.42), vec2(0.79, 0.19), vec2(-0.24, 1.00), vec2(-0.81, 0.91), vec2(0.20, 0.79), vec2(0.14, -0.14));

float keyVisible(vec3 n)
{
    vec3 s = (shadowView * vec4(world + n * 0.25, 1.0)).xyz * 0.5 + 0.5;
    if (s.x < 0.0 || s.x > 1.0 || s.y < 0.0 || s.y > 1.0) return 1.0;
    float turn = 6.283 * fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    mat2 spin = mat2(cos(turn), sin(turn), -sin(turn), cos(turn)) * shadowSoft;
    float seen = 0.0;
    for (int i = 0; i < TAPS; i++)
        seen += step(s.z - shadowBias, textureLod(shadowMap, s.xy + spin * disc[i], 0.0).r);
    return seen / float(TAPS);
}

void main()
{
    vec3 n = normalize(normal);
    vec3 toEye = normalize(eye - world);

    vec3 side = abs(n);
#ifdef JOINTS
    vec3 at = local * 2.2;
    const float mottling = 0.2;
#else
    vec3 at = world;
    const float mottling = 0.4;
#endif
    vec2 uv = side.z > 0.6 ? at.xy : side.y > 0.6 ? at.xz : at.zy;
    vec3 paint = colour * (1.0 - mottling * 0.5 + mottling * texture(detail, uv * 0.11).r);

    float facing = max(dot(n, toKey), 0.0);
    vec3 fall = light + keyColour * (facing > 0.0 ? facing * keyVisible(n) : 0.0);
    vec3 lit = paint * fall;

    float gloss = surface.x;
    if (gloss > 0.01)
    {
        vec3 bounce = reflect(-toEye, n);
        float above = pow(max(dot(bounce, normalize(vec3(-0.25, 0.8, -0.55))), 0.0), 10.0);
        float beside = pow(max(dot(bounce, normalize(vec3(0.7, 0.25, -0.65))), 0.0), 6.0);
        lit = lit * (1.0 - 0.45 * gloss) + gloss * fall * mix(vec3(0.35), paint * 1.6, 0.85) * (2.6 * above + 0.9 * beside + 0.12);
    }

#ifdef JOINTS
    float rim = pow(1.0 - max(dot(n, toEye), 0.0), 2.6);
    lit += rimColour * rim * (0.4 + 0.6 * n.y) * (0.3 + paint);
#endif
    lit += colour * surface.y;
    lit = mix(lit, emission.rgb * (0.25 + 1.1 * dot(lit, vec3(0.4, 0.5, 0.3))), emission.a);   // shades stay

    if (world.z > fog.x)
    {
        float haze = 1.0 - exp((fog.x - world.z) * fog.y);
        lit = mix(lit, mix(fogNear, fogFar, smoothstep(0.0, 1.0, haze)), haze);
    }
    result = vec4(lit, alpha);
}
