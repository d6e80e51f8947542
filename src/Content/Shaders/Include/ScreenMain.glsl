void main() { result = picture(uv); }
