layout(location = 0) in vec3 position;
layout(location = 1) in vec4 sheet;      // u, v in -1..1, row of the cloud sheet
layout(location = 2) in vec4 colourGlow;

uniform mat4 viewProjection;
uniform mat4 place;

out vec2 uv;
out float thick;

void main()
{
    uv = vec2(sheet.x * 0.5 + 0.5, (0.5 - sheet.y * 0.5 + floor(sheet.z * 4.0 + 0.5)) * 0.25);
    thick = colourGlow.a * 15.94;
    gl_Position = viewProjection * (place * vec4(position, 1.0));
}
