in vec2 uv;
in vec4 tint;

uniform sampler2D picture;
uniform sampler2D mask;
uniform vec3 maskAcross, maskDown;  // from pixels to the mask's picture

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

#ifdef MASKED
    vec3 pixel = vec3(gl_FragCoord.xy, 1.0);
    result *= texture(mask, vec2(dot(pixel, maskAcross), dot(pixel, maskDown))).a;
#endif
}
