uniform sampler2D shown;      // all that stands still
uniform sampler2D byKey;      // what of it is key light, as far as nothing is in the way
uniform sampler2D depth;
uniform sampler2D stillMap;   // the shadows that are in the picture already
uniform mat4 toLight;         // from the picture to the shadow map

#include keylight.glsl

out vec4 result;

vec3 unfolded(vec2 direction)
{
    vec3 n = vec3(direction, abs(direction.x) + abs(direction.y) - 1.0);
    if (n.z > 0.0) n.xy = (1.0 - abs(n.yx)) * vec2(n.x < 0.0 ? -1.0 : 1.0, n.y < 0.0 ? -1.0 : 1.0);
    return normalize(n);
}

void main()
{
    ivec2 at = ivec2(gl_FragCoord.xy);
    vec4 lit = texelFetch(shown, at, 0), key = texelFetch(byKey, at, 0);
    vec4 s = toLight * vec4(vec3(gl_FragCoord.xy / vec2(textureSize(shown, 0)), texelFetch(depth, at, 0).r) * 2.0 - 1.0, 1.0);
    vec3 seen = s.xyz / s.w + mat3(shadowView) * unfolded(vec2(lit.a, key.a)) * shadowLift;
    float taken = amongFour(visibleOn(stillMap, seen)) - amongFour(visibleOn(shadowMap, seen));
    result = vec4(lit.rgb - key.rgb * taken, lit.a);
}
