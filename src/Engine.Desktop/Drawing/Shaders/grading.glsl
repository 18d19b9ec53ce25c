// from light to what the eye is shown

uniform float exposure;
uniform float vignette;
uniform float saturation;
uniform vec3 shadowTint;
uniform vec3 lightTint;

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

// the same for large plain surfaces, which are seldom bright: it takes half as long
vec3 gradedPlain(vec3 light, vec2 uv)
{
    vec2 away = uv - vec2(0.5, 0.5);
    vec3 c = light * exposure * (1.0 - vignette * smoothstep(0.12, 0.62, dot(away, away) * 1.6));
    c /= max(1.0, max(c.r, max(c.g, c.b)));
    c = sqrt(max(c, 0.0));
    c *= 1.12 - 0.12 * c;
    float grey = dot(c, vec3(0.299, 0.587, 0.114));
    c = mix(vec3(grey), c, saturation) * mix(shadowTint, lightTint, clamp(1.4 * grey - 0.07, 0.0, 1.0));
    return mix(c, c * c * (3.0 - 2.0 * c), 0.18);
}

vec3 graded(vec3 light, vec2 uv)
{
    vec2 away = uv - vec2(0.5, 0.5);
    vec3 c = soften(light * exposure * (1.0 - vignette * smoothstep(0.12, 0.62, dot(away, away) * 1.6)));
    c = pow(max(c, 0.0), vec3(1.0 / 2.2));
    float grey = dot(c, vec3(0.299, 0.587, 0.114));
    c = mix(vec3(grey), c, saturation);
    c *= mix(shadowTint, lightTint, smoothstep(0.05, 0.75, grey));
    return mix(c, c * c * (3.0 - 2.0 * c), 0.18);
}
