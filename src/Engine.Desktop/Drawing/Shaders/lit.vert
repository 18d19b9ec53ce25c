layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normalGloss;
layout(location = 2) in vec4 colourGlow;
layout(location = 3) in vec4 lightJoint;

uniform mat4 viewProjection;
uniform float time;
uniform int sparks;
uniform vec4 sparkAt[4];      // place and reach
uniform vec3 sparkColour[4];

out vec3 world;
out vec3 local;
out vec3 normal;
out vec3 colour;
out vec3 light;
out vec2 surface;             // gloss, glow

#ifdef JOINTS
uniform vec4 joints[72];      // three rows a joint
uniform vec3 sides[6];        // light from -x +x -y +y -z +z

vec3 fromSides(vec3 n)
{
    vec3 s = n * n;
    return s.x * (n.x > 0.0 ? sides[1] : sides[0]) + s.y * (n.y > 0.0 ? sides[3] : sides[2]) + s.z * (n.z > 0.0 ? sides[5] : sides[4]);
}
#else
uniform mat4 place;
#endif

void main()
{
    local = position;
    colour = colourGlow.rgb * colourGlow.rgb;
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
    // every lamp breathes a little, neighbours not in step
    light = lightJoint.rgb * (1.0 + 0.03 * sin(time * 7.0 + floor(world.x / 16.0) * 2.1 + floor(world.y / 20.0) * 1.3));
#endif
    for (int i = 0; i < sparks; i++)
    {
        vec3 to = sparkAt[i].xyz - world;
        float d2 = dot(to, to);
        float fade = max(0.0, 1.0 - d2 / max(0.001, sparkAt[i].w * sparkAt[i].w));
        light += sparkColour[i] * (fade * fade * max(0.15, dot(normal, to * inversesqrt(d2 + 0.01))) / (d2 + 3.0));
    }
    gl_Position = viewProjection * vec4(world, 1.0);
}
