layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normalGloss;
layout(location = 2) in vec4 colourGlow;
layout(location = 3) in vec4 lightJoint;

uniform mat4 viewProjection;
uniform vec4 tint;            // multiplies the paint
uniform vec4 livery;          // what is painted teal gets this colour instead, as far as the last value says
uniform int sparks;
uniform vec4 sparkAt[4];      // place and reach
uniform vec3 sparkColour[4];

#ifdef LOW
uniform vec3 toKey;
uniform vec3 keyColour;
uniform vec3 rimColour;
uniform vec3 eye;
uniform vec3 fogNear;
uniform vec3 fogFar;
uniform vec2 fog;
uniform vec4 emission;

#include grading.glsl

out vec3 shown;
out vec2 mottle;
vec3 world, local, normal, colour, light;
vec2 surface;
#else
out vec3 world;
out vec3 local;
out vec3 normal;
out vec3 colour;
out vec3 light;
out vec2 surface;             // gloss, glow
#endif

#ifdef JOINTS
uniform vec4 joints[72];      // three rows a joint
uniform vec3 sides[6];        // light from -x +x -y +y -z +z

vec3 fromSides(vec3 n)
{
    vec3 s = n * n;
    return s.x * (n.x > 0.0 ? sides[1] : sides[0]) + s.y * (n.y > 0.0 ? sides[3] : sides[2]) + s.z * (n.z > 0.0 ? sides[5] : sides[4]);
}
#elif defined(CROWD)
layout(location = 4) in mat4 place;
#else
uniform mat4 place;
#endif

void main()
{
    local = position;
    vec3 paint = colourGlow.rgb * colourGlow.rgb;
    float worn = livery.a * clamp((min(paint.g, paint.b) - 2.0 * paint.r) * 8.0, 0.0, 1.0);
    colour = mix(paint, livery.rgb * (paint.g + paint.b), worn) * tint.rgb;
    surface = vec2(max(normalGloss.w, 0.0), colourGlow.a * 15.94);
#ifdef JOINTS
    int row = int(lightJoint.w + 0.5) * 3;
    vec4 p = vec4(position, 1.0);
    world = vec3(dot(joints[row], p), dot(joints[row + 1], p), dot(joints[row + 2], p));
    normal = normalize(vec3(dot(joints[row].xyz, normalGloss.xyz), dot(joints[row + 1].xyz, normalGloss.xyz), dot(joints[row + 2].xyz, normalGloss.xyz)));
    light = fromSides(normal) * lightJoint.r;
#else
    world = (place * vec4(position, 1.0)).xyz;
    normal = mat3(place) * normalGloss.xyz;
    light = lightJoint.rgb;
#endif
    for (int i = 0; i < sparks; i++)
    {
        vec3 to = sparkAt[i].xyz - world;
#ifdef JOINTS
        to.z += 5.0;          // from behind, so that it draws their edges and leaves the faces
#endif
        float d2 = dot(to, to);
        float fade = max(0.0, 1.0 - d2 / max(0.001, sparkAt[i].w * sparkAt[i].w));
        light += sparkColour[i] * (fade * fade * max(0.15, dot(normal, to * inversesqrt(d2 + 0.01))) / (d2 + 3.0));
    }
    gl_Position = viewProjection * vec4(world, 1.0);

#ifdef LOW
    // all light is worked out here, and only spread over the triangles
    vec3 n = normalize(normal);
#ifdef JOINTS
    float key = max(dot(n, toKey), 0.0);
#else
    // how much of the key light reaches what stands still was baked
    float key = max(dot(n, toKey), 0.0) * lightJoint.w;
#endif
    vec3 fall = light + keyColour * key;
    vec3 lit = colour * fall * (1.0 + 0.5 * surface.x) + colour * surface.y;
#ifdef JOINTS
    float rim = pow(1.0 - max(dot(n, normalize(eye - world)), 0.0), 2.6);
    lit += rimColour * rim * (0.4 + 0.6 * n.y) * (0.3 + colour);
#endif
    lit = mix(lit, emission.rgb, emission.a * (0.04 + 0.96 * smoothstep(0.5, 0.95, 1.0 - max(dot(n, normalize(eye - world)), 0.0))));
    float haze = 1.0 - exp(min(0.0, (fog.x - world.z) * fog.y));
    lit = mix(lit, mix(fogNear, fogFar, smoothstep(0.0, 1.0, haze)), haze);
    shown = graded(lit, gl_Position.xy / gl_Position.w * 0.5 + 0.5);
    vec3 side = abs(n);
    mottle = (side.z > 0.6 ? world.xy : side.y > 0.6 ? world.xz : world.zy) * 0.11;
#endif
}
