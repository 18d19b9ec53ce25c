layout(location = 0) in vec3 position;
layout(location = 2) in vec4 paint;
layout(location = 3) in vec4 sheet;      // u, v, nothing, opacity

uniform mat4 viewProjection;
uniform mat4 place;

out vec2 uv;
out vec4 colour;

void main()
{
    uv = sheet.xy;
    colour = vec4(paint.rgb * paint.rgb, sheet.w);
    gl_Position = viewProjection * (place * vec4(position, 1.0));
}
