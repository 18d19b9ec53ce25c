in vec2 uv;

uniform sampler2D picture;
uniform float saturation;
uniform float brightness;

out vec4 result;

void main()
{
    // interface pictures begin with their upper row
    vec3 colour = texture(picture, vec2(uv.x, 1.0 - uv.y)).rgb;
    float grey = dot(colour, vec3(0.299, 0.587, 0.114));
    result = vec4(mix(vec3(grey), colour, saturation) * brightness, 1.0);
}
