in vec3 uvKind;
in vec3 colour;

uniform float alpha;

#ifdef LOW
const float shownAs = 1.3;    // what little light adds to a picture that is graded already
#else
const float shownAs = 1.0;
#endif

out vec4 result;

void main()
{
    vec2 p = uvKind.xy;
    float r = length(p);
    float shape;
    if (uvKind.z < -0.5) shape = pow(max(0.0, 1.0 - r), 2.2);                                      // halo
    else if (uvKind.z < 0.25) shape = (1.0 - p.x * p.x) * (1.0 - p.x * p.x) * (0.5 - 0.5 * p.y);   // beam, strongest at v = -1
    else if (uvKind.z < 0.75) shape = smoothstep(1.0, 0.0, abs(p.x)) * smoothstep(1.0, -1.0, p.y); // streak
    else shape = smoothstep(1.0, 0.0, r);                                                          // soft spot
#ifdef SHADE
    result = vec4(vec3(1.0) - colour * shape * alpha * shownAs, 1.0);
#else
    result = vec4(colour * shape * alpha * shownAs, 0.0); // light covers nothing
#endif
}
