in vec2 uv;

uniform sampler2D picture;
uniform sampler2D bloom;
uniform float bloomStrength;

#include grading.glsl

#ifdef FAR_BLUR
uniform sampler2D depth;
uniform vec4 focus;           // near, far, first blurred distance, distance of full blur
uniform vec2 blur;            // largest radius in texture units

float distanceAt(vec2 at)
{
    float z = texture(depth, at).r;
    return z > 0.99999 ? focus.z : 2.0 * focus.x * focus.y / (focus.y + focus.x - (z * 2.0 - 1.0) * (focus.y - focus.x));
}

// what lies behind the stage melts a little: the eye takes the stage for a model
vec3 sharpOrSoft()
{
    vec3 sum = texture(picture, uv).rgb;
    float soft = smoothstep(focus.z, focus.w, distanceAt(uv));
    if (soft < 0.02) return sum;
    float weight = 1.0;
    for (int i = 1; i < 22; i++)
    {
        float r = sqrt(float(i) / 22.0), a = float(i) * 2.39996;
        vec2 at = uv + vec2(cos(a), sin(a)) * r * soft * blur;
        float w = distanceAt(at) >= focus.z ? 1.0 : 0.0;
        sum += min(texture(picture, at).rgb, vec3(4.0)) * w;
        weight += w;
    }
    return sum / weight;
}
#endif

out vec4 result;

void main()
{
#ifdef FAR_BLUR
    vec3 c = sharpOrSoft();
#else
    vec3 c = texelFetch(picture, ivec2(gl_FragCoord.xy), 0).rgb;
#endif
    c += texture(bloom, uv).rgb * bloomStrength;
    c = graded(c, uv);
    // a grain finer than the eye keeps the sky from banding
    float noise = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
    result = vec4(c + (noise - 0.5) / 255.0, texelFetch(picture, ivec2(gl_FragCoord.xy), 0).a);
}
