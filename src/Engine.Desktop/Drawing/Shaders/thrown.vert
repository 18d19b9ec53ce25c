uniform sampler2D shown;
uniform sampler2D least;      // what each tile shows of the shadow map
uniform sampler2D most;
uniform int boxes;            // around what moves and all that it can darken
uniform vec3 low[MOST];
uniform vec3 high[MOST];

const float room = 0.002;     // for what was rounded

void main()
{
    int number = gl_VertexID / 6, corner = gl_VertexID % 6, columns = textureSize(least, 0).x;
    ivec2 tile = ivec2(number % columns, number / columns);
    vec3 from = texelFetch(least, tile, 0).xyz - room, to = texelFetch(most, tile, 0).xyz + room;
    bool isTouched = false;
    for (int i = 0; i < boxes; i++) isTouched = isTouched || all(lessThanEqual(from, high[i])) && all(greaterThanEqual(to, low[i]));
    // two triangles, or nothing
    vec2 at = vec2(tile + ivec2(corner == 1 || corner == 2 || corner == 4, corner == 2 || corner == 4 || corner == 5)) * float(TILE);
    gl_Position = vec4(isTouched ? at / vec2(textureSize(shown, 0)) * 2.0 - 1.0 : vec2(2.0), 0.0, 1.0);
}
