in vec2 uv;
in vec4 tint;

uniform sampler2D picture;
uniform sampler2D mask;
uniform vec3 maskAcross, maskDown;  // from pixels to the mask's picture

uniform float time;

#ifdef HOLES
uniform vec2 screen;
uniform vec4 _v0, _v1;  // two holes in shares of the screen: middle, half size
uniform vec4 _v2;       // how square each is, how sharp its edge

float around(vec4 hole, float square, float sharp)
{
    vec2 away = abs(gl_FragCoord.xy / screen - hole.xy) / max(hole.zw, vec2(0.0001));
    float power = 2.0 * max(square, 0.5);
    float reach = pow(pow(away.x, power) + pow(away.y, power), 1.0 / power);
    return clamp((reach - 1.0) * max(sharp, 0.01) * 8.0, 0.0, 1.0);
}
#endif

#ifdef FILL
uniform vec4 _UVTransform;          // from the page to the picture alone
uniform vec4 _Fill, _GreyOverride;  // how far up it is lit; whether that part is only half awake
#endif

out vec4 result;

void main()
{
#ifdef PLAIN
    result = tint;
#else
    // parts that are squeezed along one side stay as sharp as the other side allows, or their neighbours on the page show through
    vec2 size = vec2(textureSize(picture, 0));
    float shrunk = min(length(dFdx(uv) * size), length(dFdy(uv) * size));
    result = textureLod(picture, uv, log2(max(shrunk, 1.0))) * tint;
#endif

#ifdef GREY
    // as the pieces are greyed when they are drawn: a little darker, a little blue
    float light = dot(result.rgb, vec3(0.3, 0.5, 0.2));
    result.rgb = light * vec3(0.80, 0.84, 0.92) + vec3(12.0, 16.0, 26.0) / 255.0 * result.a;
#endif

#ifdef ASLEEP
    float moonlight = dot(result.rgb, vec3(0.3, 0.5, 0.2));
    result.rgb = mix(vec3(moonlight), result.rgb, 0.4) * vec3(0.46, 0.56, 0.82) + vec3(6.0, 10.0, 24.0) / 255.0 * result.a;
#endif

#ifdef FILL
    float height = 1.0 - (uv.y - _UVTransform.w) * _UVTransform.y;
    float calm = dot(result.rgb, vec3(0.3, 0.5, 0.2));
    result.rgb = mix(result.rgb, vec3(calm), 0.45 * _GreyOverride.x);
    result.rgb *= height > _Fill.x ? 0.42 : 1.0;
#endif

#ifdef HOLES
    result *= around(_v0, _v2.x, _v2.z) * around(_v1, _v2.y, _v2.w);
#endif

#ifdef PULSE
    result.rgb += result.rgb * 0.18 * (0.5 + 0.5 * sin(time * 5.0));
#endif

#ifdef SHINE
    // a bright band goes over it every three seconds
    float band = fract(time / 3.0) * 3.0 - (gl_FragCoord.x + gl_FragCoord.y * 0.5) / 900.0;
    result.rgb += result.a * 0.45 * smoothstep(0.08, 0.0, abs(fract(band) - 0.5));
#endif

#ifdef MASKED
    vec3 pixel = vec3(gl_FragCoord.xy, 1.0);
    result *= texture(mask, vec2(dot(pixel, maskAcross), dot(pixel, maskDown))).a;
#endif
}
