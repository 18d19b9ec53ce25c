in vec3 uvKind;
in vec3 colour;

uniform vec4 sheet;          // where the water has come to
uniform sampler2D detail;
uniform float alpha;

out vec4 result;

// threads of light on running water; what lies below is drawn before
void main()
{
    vec2 at = uvKind.xy * vec2(0.30, 0.16) + sheet.zw;
    float thread = 0.6 * texture(detail, at).g + 0.4 * texture(detail, at * vec2(2.3, 1.6)).r;
    float edge = 1.0 - uvKind.x * uvKind.x * uvKind.x * uvKind.x;
    result = vec4(colour * smoothstep(0.46, 0.74, thread) * edge * alpha, 0.0);
}
