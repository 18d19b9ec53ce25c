// how much of the key light arrives at a place, with soft shadows

uniform mat4 shadowView;
uniform float shadowSoft;     // radius of the soft edge, in shadow-map texture units
uniform float shadowBias;
uniform float shadowLift;     // how far in front of a surface to look, so that it doesn't shade itself
uniform sampler2D shadowMap;

const vec2 disc[16] = vec2[16](
    vec2(-0.94, -0.40), vec2(0.95, -0.77), vec2(-0.09, -0.93), vec2(0.34, 0.29),
    vec2(-0.92, 0.46), vec2(-0.82, -0.88), vec2(-0.38, 0.28), vec2(0.97, 0.76),
    vec2(0.44, -0.98), vec2(0.54, -0.47), vec2(-0.26, -0.42), vec2(0.79, 0.19),
    vec2(-0.24, 1.00), vec2(-0.81, 0.91), vec2(0.20, 0.79), vec2(0.14, -0.14));

// Four neighbouring pixels look in directions a quarter turn apart and share what they found: the soft edge would be grainy otherwise.
float amongFour(float seen)
{
    vec2 odd = mod(floor(gl_FragCoord.xy), 2.0);
    seen += dFdx(seen) * (0.5 - odd.x);
    return seen + dFdy(seen) * (0.5 - odd.y);
}

// as the light sees it
float visibleOn(sampler2D map, vec3 at)
{
    vec3 s = at * 0.5 + 0.5;
    if (s.x < 0.0 || s.x > 1.0 || s.y < 0.0 || s.y > 1.0) return 1.0;
    vec2 four = floor(gl_FragCoord.xy * 0.5), odd = mod(floor(gl_FragCoord.xy), 2.0);
    float turn = 6.283 * (fract(52.9829189 * fract(dot(four, vec2(0.06711056, 0.00583715)))) + 0.25 * odd.x + 0.5 * odd.y);
    mat2 spin = mat2(cos(turn), sin(turn), -sin(turn), cos(turn)) * shadowSoft;
    float seen = 0.0;
    for (int i = 0; i < TAPS; i++)
        seen += step(s.z - shadowBias, textureLod(map, s.xy + spin * disc[i], 0.0).r);
    return seen / float(TAPS);
}

float keyVisible(vec3 at) { return visibleOn(shadowMap, (shadowView * vec4(at, 1.0)).xyz); }
