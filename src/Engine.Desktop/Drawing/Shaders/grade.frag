in vec2 uv;

uniform sampler2D picture;
uniform sampler2D bloom;
uniform float bloomStrength;
uniform float exposure;
uniform float vignette;
uniform float saturation;
uniform vec3 shadowTint;
uniform vec3 lightTint;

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

// keeps colours true up to 0.8 and rolls only the highlights off
vec3 soften(vec3 c)
{
    const float start = 0.76;
    float low = min(c.r, min(c.g, c.b));
    float offset = low < 0.08 ? low - 6.25 * low * low : 0.04;
    c -= offset;
    float peak = max(c.r, max(c.g, c.b));
    if (peak < start) return c;
    const float d = 1.0 - start;
    float rolled = 1.0 - d * d / (peak + d - start);
    c *= rolled / peak;
    return mix(c, vec3(rolled), 1.0 - 1.0 / (0.08 * (peak - rolled) + 1.0));
}

void main()
{
#ifdef FAR_BLUR
    vec3 c = sharpOrSoft();
#else
    vec3 c = texture(picture, uv).rgb;
#endif
    c += texture(bloom, uv).rgb * bloomStrength;
    vec2 away = uv - vec2(0.5, 0.5);
    c *= exposure * (1.0 - vignette * smoothstep(0.12, 0.62, dot(away, away) * 1.6));
    c = soften(c);
    c = pow(max(c, 0.0), vec3(1.0 / 2.2));
    float grey = dot(c, vec3(0.299, 0.587, 0.114));
    c = mix(vec3(grey), c, saturation);
    c *= mix(shadowTint, lightTint, smoothstep(0.05, 0.75, grey));
    c = mix(c, c * c * (3.0 - 2.0 * c), 0.18);
    // a grain finer than the eye keeps the sky from banding
    float noise = fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
#ifdef ALONE
    grey = texture(picture, uv).a;
#endif
    result = vec4(c + (noise - 0.5) / 255.0, grey);
}
