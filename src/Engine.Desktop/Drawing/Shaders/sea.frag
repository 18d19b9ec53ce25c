in vec3 world;
in vec3 normal;
in vec3 colour;
in vec3 light;
in vec2 onSheet;

uniform vec3 eye;
uniform sampler2D picture;    // way, shade, lanterns, how far inland
uniform sampler2D detail;
uniform vec3 fogNear;
uniform vec3 fogFar;
uniform vec2 fog;

#ifdef LOW
in vec3 onPicture;
#include grading.glsl
#endif
#include clouds.glsl
#include kept.glsl

const vec3 deep = vec3(0.020, 0.062, 0.125), middle = vec3(0.030, 0.130, 0.200), shallow = vec3(0.090, 0.330, 0.320),
    foam = vec3(0.60, 0.70, 0.74);

void main()
{
    vec4 land = texture(picture, onSheet);
    float away = (0.5 - land.a) * 8.0;
    vec2 drift = vec2(time * 0.010, time * 0.006);
    float swell = texture(detail, world.xz * 0.022 + drift).r - 0.5;
    float chop = texture(detail, world.xz * vec2(0.09, 0.17) - drift * 1.7).g - 0.5;

    float depth = away + swell * 1.3;
    vec3 water = mix(shallow, middle, smoothstep(0.5, 2.1, depth));
    water = mix(water, deep, smoothstep(1.7, 3.9, depth));

    // the sky lies on the water, the flatter the look the more of it
    vec3 look = normalize(eye - world);
    float mirror = pow(1.0 - clamp(look.y, 0.0, 1.0), 2.6);
    water += vec3(0.26, 0.25, 0.34) * mirror * (1.0 + 1.6 * chop) + vec3(0.05, 0.08, 0.11) * (swell + chop);

    // swell runs in long lines towards the shore, and breaks there
    float breath = 0.12 * sin(time * 0.9 + swell * 12.0);
    float line = sin(away * 3.9 + time * 0.7 + swell * 7.0 + chop * 3.0);
    water += vec3(0.10, 0.17, 0.19) * smoothstep(0.72, 1.0, line) * smoothstep(3.7, 1.2, away);
    float edge = away - 0.58 - breath + chop * 0.6;
    float surf = max(smoothstep(0.20, 0.02, abs(edge + 0.05)) * (0.65 + 1.3 * chop + swell), smoothstep(-0.02, -0.2, edge) * 0.75);

    // the moonlight on the water lies where the look is reflected towards the moon
    float ripple = texture(detail, world.xz * vec2(0.21, 0.55) + drift * 2.6).g - 0.5;
    vec3 slope = normalize(vec3(ripple * 0.34, 1.0, ripple * 0.22 + chop * 0.08));
    float road = max(dot(reflect(-look, slope), normalize(vec3(-0.16, 0.80, 0.56))), 0.0);
    float glitter = smoothstep(0.22, 0.34, ripple + swell * 0.3);
    water += vec3(0.50, 0.58, 0.70) * (0.20 * pow(road, 120.0) + 0.04 * pow(road, 14.0) + 0.32 * glitter);

    float shade = underClouds(world.xz, detail);
    water = mix(water, foam * 0.62, clamp(surf, 0.0, 1.0) * 0.8) * (0.65 + 0.35 * shade);
    water += vec3(1.0, 0.52, 0.2) * land.b * (0.3 + 2.4 * max(chop + 0.05, 0.0));

    if (world.z > fog.x)
    {
        float haze = 1.0 - exp((fog.x - world.z) * fog.y);
        water = mix(water, mix(fogNear, fogFar, smoothstep(0.0, 1.0, haze)), haze);
    }
#ifdef LOW
    water = gradedPlain(water, onPicture.xy / onPicture.z * 0.5 + 0.5);
#endif
#ifdef KEPT
    keep(water, vec3(0.0), normal);
#else
    result = vec4(water, 1.0);
#endif
}
