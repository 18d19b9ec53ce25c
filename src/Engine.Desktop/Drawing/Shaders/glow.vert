layout(location = 0) in vec3 position;
layout(location = 1) in vec4 sheet;      // u, v in -1..1, kind
layout(location = 2) in vec4 colourGlow;

uniform mat4 viewProjection;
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
    gl_Position = viewProjection * (place * vec4(position, 1.0));
}
