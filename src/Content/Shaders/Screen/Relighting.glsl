// How to change the colours that MovingSupersampling.glsl has collected, so that they fit a picture with another light, for each block of 8 x 8 of
// its pixels. Alpha: by how much to multiply them. Red, green and blue: what to add then.
uniform sampler2D Collected;   // with its upper row first
uniform sampler2D LastSamples; // where to find them. See LastSamples.glsl
uniform vec4 _Offset;          // of this picture, in its pixels

vec4 picture(vec2 uv) {
    vec2 size = vec2(textureSize(_MainTex, 0)), corner = floor(gl_FragCoord.xy) * 8.0, aside = 0.5 / size;
    // The block moves as its middle does.
    vec2 middle = min(corner + 4.0, size - 1.0);
    vec2 toLast = texelFetch(LastSamples, ivec2(middle), 0).xy - _Offset.xy / size;
    vec3 sum = vec3(0), sumBefore = vec3(0);
    float squares = 0.0, products = 0.0;
    for (int i = 0; i < 16; i++) {
        // Between four pixels, it reads their average. Some belong to the blocks around, so that neighbours differ less.
        vec2 at = (corner + vec2(i % 4, i / 4) * 3.0 - 1.0) / size;
        vec3 now = textureLod(_MainTex, at, 0.0).rgb;
        vec2 last = at + toLast;
        last.y = 1.0 - last.y;
        vec3 before = 0.5 * (textureLod(Collected, last - aside, 0.0).rgb + textureLod(Collected, last + aside, 0.0).rgb);
        sum += now / 16.0;
        sumBefore += before / 16.0;
        squares += dot(before, before) / 16.0;
        products += dot(now, before) / 16.0;
    }
    // A flash lights what is in the shade less, so the contrast changes too. Where there is none, all colours are multiplied alike.
    float ratio = dot(sum, vec3(1)) / max(dot(sumBefore, vec3(1)), 0.01);
    float contrast = (products - dot(sum, sumBefore) + 0.002 * ratio) / (squares - dot(sumBefore, sumBefore) + 0.002);
    return vec4(sum - sumBefore * contrast, contrast);
}
