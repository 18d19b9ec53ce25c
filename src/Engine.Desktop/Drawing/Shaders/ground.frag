in vec3 world;
in vec3 normal;
in vec3 colour;
in vec3 light;
in vec2 onSheet;

uniform vec3 toKey;
uniform vec3 keyColour;
uniform sampler2D picture;    // way, shade, lanterns, how far inland
uniform sampler2D detail;
uniform vec3 fogNear;
uniform vec3 fogFar;
uniform vec2 fog;

#ifdef LOW
in vec3 onPicture;
in float cloudy;
#include grading.glsl
#else
#include keylight.glsl
#endif
#include clouds.glsl
#include kept.glsl

const vec3 sand = vec3(0.42, 0.34, 0.24), dirt = vec3(0.135, 0.088, 0.062), lamp = vec3(1.0, 0.56, 0.22);
#ifdef TURF
const vec3 path = vec3(0.62, 0.47, 0.34);     // seen from nearer, and everybody has to find it
const float lampPower = 2.9;
#else
const vec3 path = vec3(0.36, 0.27, 0.185);
const float lampPower = 5.0;
#endif

// how far it is to the next furrow between two hexes
float furrow(vec2 at)
{
    const vec2 pair = vec2(6.0, 3.4641016);
    vec2 even = mod(at - vec2(2.0, 0.0) + pair * 0.5, pair) - pair * 0.5;
    vec2 odd = mod(at - vec2(5.0, 1.7320508) + pair * 0.5, pair) - pair * 0.5;
    vec2 away = abs(dot(even, even) < dot(odd, odd) ? even : odd);
    return 1.7320508 - max(away.y, dot(away, vec2(0.8660254, 0.5)));
}

// what the eye sees where so much light falls; lamplight takes the green out of the grass
vec3 shown(vec3 paint, vec3 fall, float lamps)
{
    vec3 lit = paint * fall + mix(paint, vec3(dot(paint, vec3(0.4, 0.45, 0.15))) * 1.25, 0.55) * lamp * lamps * lampPower;

    if (world.z > fog.x)
    {
        float haze = 1.0 - exp((fog.x - world.z) * fog.y);
        lit = mix(lit, mix(fogNear, fogFar, smoothstep(0.0, 1.0, haze)), haze);
    }
    return lit;
}

void main()
{
    vec4 land = texture(picture, onSheet);
    vec2 broad = texture(detail, world.xz * 0.021).rg, fine = texture(detail, vec2(world.x * 0.58 + world.z * 0.07, world.z * 0.21)).rg;
    float blot = broad.g - 0.5, grain = fine.g - 0.5;

    vec3 paint = colour * (0.84 + 0.32 * broad.r) * (1.0 + 0.42 * blot + 0.24 * grain + 0.13 * smoothstep(0.06, 0.26, grain));
    paint *= 0.25 + 1.5 * land.g;
#ifndef TURF
    float wide = max(0.09, 1.1 * fwidth(world.x));
    paint *= 1.0 - 0.24 * smoothstep(wide, 0.0, furrow(world.xz)) * min(1.0, 0.13 / wide);
#endif

    // where it is steep the earth shows, in the layers that water left
    float inland = (land.a - 0.5) * 8.0 + blot * 0.5;
    float seam = 0.8 + 0.35 * smoothstep(0.2, 0.9, sin(world.y * 17.0 + blot * 5.0));
    float bare = smoothstep(0.12, -0.12, inland);
    vec3 shore = mix(dirt * seam * 1.5, sand * (0.85 + 0.5 * blot), smoothstep(0.62, 0.86, normal.y));
    paint = mix(paint, shore, bare);
    paint *= mix(1.0, 0.55, smoothstep(-0.42, -0.58, world.y));    // wet

    float way = smoothstep(0.44, 0.56, land.r + blot * 0.16);
    paint = mix(paint, paint * 0.7, smoothstep(0.3, 0.5, land.r + blot * 0.2) * (1.0 - way));
    paint = mix(paint, path * (0.8 + 0.7 * blot + 0.3 * grain), way * 0.92 * (1.0 - bare));

    vec3 n = normalize(normal);
    float facing = max(dot(n, toKey), 0.0);
#ifdef LOW
    vec3 lit = shown(paint, light * (0.55 + 0.45 * cloudy) + keyColour * (facing * cloudy), land.b);
    result = vec4(gradedPlain(lit, onPicture.xy / onPicture.z * 0.5 + 0.5), 1.0);
#else
    float shade = underClouds(world.xz, detail), visible = amongFour(keyVisible(world + n * shadowLift));
    vec3 around = light * (0.55 + 0.45 * shade), key = keyColour * (facing * shade);
#ifdef KEPT
    keep(shown(paint, around + key * visible, land.b), shown(paint, around + key, land.b) - shown(paint, around, land.b), n);
#else
    result = vec4(shown(paint, around + key * visible, land.b), 1.0);
#endif
#endif
}
