// A triangle that covers the whole image.
out vec2 uv;

void main() {
    uv = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2);
    gl_Position = vec4(uv * 2.0 - 1.0, 1, 1);
#ifdef UPSIDE_DOWN // the first row of the result is the upper one
    uv.y = 1.0 - uv.y;
#endif
}
