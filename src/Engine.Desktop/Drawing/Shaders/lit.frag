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
uniform sampler2D detail;
uniform vec3 fogNear;
uniform vec3 fogFar;
uniform vec2 fog;             // where it starts, how fast it thickens
uniform vec4 emission;        // a colour laid over the surface, and how much of it
uniform float alpha;

#include kept.glsl
#include keylight.glsl
#ifdef CLOUDS
#include clouds.glsl
#endif

vec3 n, toEye, paint;

// what the eye sees where so much light falls
vec3 shown(vec3 fall)
{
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
    // edges catch it, faces stay
    float edge = 1.0 - max(dot(n, toEye), 0.0);
    lit = mix(lit, emission.rgb * (0.5 + 1.1 * dot(lit, vec3(0.4, 0.5, 0.3))), emission.a * (0.04 + 0.96 * smoothstep(0.5, 0.95, edge)));

    if (world.z > fog.x)
    {
        float haze = 1.0 - exp((fog.x - world.z) * fog.y);
        lit = mix(lit, mix(fogNear, fogFar, smoothstep(0.0, 1.0, haze)), haze);
    }
    return lit;
}

void main()
{
    n = normalize(normal);
    toEye = normalize(eye - world);

    vec3 side = abs(n);
#ifdef JOINTS
    vec3 at = local * 2.2;
    const float mottling = 0.2;
#else
    vec3 at = world;
    const float mottling = 0.4;
#endif
    vec2 uv = side.z > 0.6 ? at.xy : side.y > 0.6 ? at.xz : at.zy;
    paint = colour * (1.0 - mottling * 0.5 + mottling * texture(detail, uv * 0.11).r);

    float facing = max(dot(n, toKey), 0.0);
#ifdef CLOUDS
    float shade = underClouds(world.xz, detail);
#else
    const float shade = 1.0;
#endif
    float visible = amongFour(facing > 0.0 ? keyVisible(world + n * shadowLift) : 1.0);
    vec3 around = light * (0.5 + 0.5 * shade), key = keyColour * (facing * shade);
#ifdef KEPT
    keep(shown(around + key * visible), shown(around + key) - shown(around), n);
#else
    result = vec4(shown(around + key * visible), alpha);
#endif
}
