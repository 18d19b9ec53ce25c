layout(location = 0) in vec3 position;
layout(location = 3) in vec4 lightJoint;

uniform mat4 viewProjection;
#ifdef JOINTS
uniform vec4 joints[72];
#elif defined(CROWD)
layout(location = 4) in mat4 place;
#else
uniform mat4 place;
#endif

void main()
{
#ifdef JOINTS
    int row = int(lightJoint.w + 0.5) * 3;
    vec4 p = vec4(position, 1.0);
    gl_Position = viewProjection * vec4(dot(joints[row], p), dot(joints[row + 1], p), dot(joints[row + 2], p), 1.0);
#else
    gl_Position = viewProjection * (place * vec4(position, 1.0));
#endif
}
