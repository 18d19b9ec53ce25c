// What stands still is kept together with what shadows of figures can take away from it, and with the direction of its surface.

#ifdef KEPT
layout(location = 0) out vec4 result;
layout(location = 1) out vec4 byKey;

// each of the two pictures has room for half of a direction
vec2 folded(vec3 n)
{
    n /= abs(n.x) + abs(n.y) + abs(n.z);
    return n.z <= 0.0 ? n.xy : (1.0 - abs(n.yx)) * vec2(n.x < 0.0 ? -1.0 : 1.0, n.y < 0.0 ? -1.0 : 1.0);
}

void keep(vec3 lit, vec3 keyLight, vec3 n)
{
    vec2 direction = folded(n);
    result = vec4(lit, direction.x);
    byKey = vec4(keyLight, direction.y);
}
#else
out vec4 result;
#endif
