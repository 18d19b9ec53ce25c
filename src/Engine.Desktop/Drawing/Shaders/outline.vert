layout(location = 0) in vec3 position;
layout(location = 1) in vec4 normalGloss;
layout(location = 3) in vec4 lightJoint;

uniform mat4 viewProjection;
uniform vec4 joints[72];      // three rows a joint
uniform vec4 outline;         // its colour, and how thick it is just now

flat out vec3 shown;

#ifdef LOW
#include grading.glsl
#endif

void main()
{
    int row = int(lightJoint.w + 0.5) * 3;
    vec4 p = vec4(position, 1.0);
    vec3 n = normalGloss.xyz;
    vec3 world = vec3(dot(joints[row], p), dot(joints[row + 1], p), dot(joints[row + 2], p));
    world += normalize(vec3(dot(joints[row].xyz, n), dot(joints[row + 1].xyz, n), dot(joints[row + 2].xyz, n))) * outline.a;
    gl_Position = viewProjection * vec4(world, 1.0);
#ifdef LOW
    shown = gradedPlain(outline.rgb, gl_Position.xy / gl_Position.w * 0.5 + 0.5);
#else
    shown = outline.rgb;
#endif
}
