// which part of the shadow map a tile of the picture shows

uniform sampler2D depth;
uniform mat4 toLight;

layout(location = 0) out vec4 least;
layout(location = 1) out vec4 most;

void main()
{
    ivec2 first = ivec2(gl_FragCoord.xy) * TILE, size = textureSize(depth, 0), end = min(first + TILE, size);
    vec3 from = vec3(9.0), to = vec3(-9.0);
    for (int y = first.y; y < end.y; y += 2)
        for (int x = first.x; x < end.x; x += 2)
        {
            float z = texelFetch(depth, ivec2(x, y), 0).r;
            if (z == 1.0) continue;
            vec4 s = toLight * vec4(vec3((vec2(x, y) + 0.5) / vec2(size), z) * 2.0 - 1.0, 1.0);
            from = min(from, s.xyz / s.w);
            to = max(to, s.xyz / s.w);
        }
    least = vec4(from, 1.0);
    most = vec4(to, 1.0);
}
