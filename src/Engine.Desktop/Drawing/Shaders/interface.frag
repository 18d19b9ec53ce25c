in vec2 uv;
in vec4 tint;

uniform sampler2D picture;
uniform sampler2D mask;
uniform vec4 maskArea;   // on the screen: x, y, width, height
uniform vec4 maskPiece;  // of the mask's picture

out vec4 result;

void main()
{
    result = texture(picture, uv) * tint;

#ifdef GREY
    // as the pieces are greyed when they are drawn: a little darker, a little blue
    float light = dot(result.rgb, vec3(0.3, 0.5, 0.2));
    result.rgb = light * vec3(0.80, 0.84, 0.92) + vec3(12.0, 16.0, 26.0) / 255.0 * result.a;
#endif

#ifdef MASKED
    vec2 inMask = (gl_FragCoord.xy - maskArea.xy) / maskArea.zw;
    result *= texture(mask, maskPiece.xy + vec2(inMask.x, 1.0 - inMask.y) * maskPiece.zw).a;
#endif
}
