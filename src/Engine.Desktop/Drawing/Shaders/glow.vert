layout(location = 0) in vec3 position;
layout(location = 1) in vec4 sheet;      // u, v in -1..1, kind
layout(location = 2) in vec4 colourGlow;

uniform mat4 viewProjection;
uniform float time;
#ifdef CROWD
layout(location = 4) in mat4 place;
#else
uniform mat4 place;
#endif

out vec3 uvKind;
out vec3 colour;

void main()
{
    uvKind = sheet.xyz;
    colour = colourGlow.rgb * colourGlow.rgb * colourGlow.a * 15.94;
    vec4 world = place * vec4(position, 1.0);
    // every lamp breathes a little, neighbours not in step
    if (sheet.z < -0.5) colour *= 1.0 + 0.08 * sin(time * 7.0 + floor(world.x / 16.0) * 2.1 + floor(world.y / 20.0) * 1.3);
    gl_Position = viewProjection * world;
}
