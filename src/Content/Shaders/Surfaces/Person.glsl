// Clothes, hair and skin of people. The vertex alpha selects the material (see Stuff). Uv is in millimetres: on cloth the
// distance from its edges, on hair the position across and along the strands.
#define UNLIT
#define IS_CREATURE
#include PersonLight

uniform sampler2D _Diffuse; // the skin tones; the offset selects one
uniform vec4 _DiffuseArea = vec4(1, 1, 0.36, 0.5);

void surface(inout Surface s) {
    float stuff = floor(vertexColor.a * 8.0 + 0.5);
    float metal = float(stuff == 1.0), mail = float(stuff == 2.0), hair = float(stuff == 3.0), skin = float(stuff == 4.0 || stuff == 5.0);
    vec3 p = localPosition, normal = s.normal, toEye = normalize(CameraPosition.xyz - worldPosition);
    vec3 color = s.color * (stuff == 5.0 ? textureLod(_Diffuse, _DiffuseArea.zw, 0.0).rgb : vec3(1));

    vec4 stroke = grain(mix(p * vec3(34.0, 13.0, 34.0), vec3(uv.x * 0.22, uv.y * 0.012, 3.0), hair));
    color *= 1.0 + (stroke.g - 0.5) * mix(0.11 + 0.16 * hair, 0.02, skin);
    // Clothes are slightly desaturated, so that the face has the strongest colours.
    color = mix(color, vec3(dot(color, vec3(0.33))), 0.13 * (1.0 - skin));
    float edge = min(uv.x, uv.y), pixel = max(fwidth(edge), 0.3), hemmed = (1.0 - hair) * (1.0 - skin) * (1.0 - smoothstep(3.0, 9.0, pixel));
    color *= 1.0 + hemmed * (0.1 * (1.0 - smoothstep(9.0, 9.0 + pixel, edge)) - 0.5 * clamp((1.6 - edge) / pixel + 0.5, 0.0, 1.0));
    // The rings of chain mail. They fade to their mean in the distance, to avoid flickering.
    float row = p.y * 80.0;
    float rings = 1.0 - smoothstep(0.25, 0.55, length(fract(vec2((p.x + p.z * sign(normal.x * normal.z) * -1.0) * 62.0 + floor(row) * 0.5, row)) - vec2(0.5, 0.6)));
    color *= 1.0 + mail * (rings - 0.6) * 0.5 * (1.0 - smoothstep(0.3, 0.8, fwidth(row)));
    color *= mix(0.86, 1.0, max(smoothstep(0.5, 1.42, p.y), skin));

    float facing = dot(normal, -SunDirection.xyz) + (stroke.r - 0.5) * mix(0.2, 0.03, max(skin, metal));
    float shadow = sunOnPerson(normal, 0.012 + 0.03 * skin + 0.012 * hair);
    vec3 light = personLight(normal, toEye, facing, shadow, skin);
    vec3 albedo = toLight(color);
    float band = 1.0 - smoothstep(0.05, 0.11, abs(normal.y - 0.48 + (stroke.b - 0.5) * 0.45));
    vec3 shaded = (albedo + hair * band * (albedo * 0.4 + 0.014)) * light;
    // Metal reflects a bright sky and a dark ground, and the sun as a sharp highlight.
    float mirrored = reflect(-toEye, normal).y;
    shaded *= 1.0 + metal * (0.42 * smoothstep(-0.12, 0.1, mirrored) - 0.42 + 0.25 * (1.0 - smoothstep(-0.8, -0.5, mirrored)));
    shaded += (metal + 0.3 * mail * rings) * smoothstep(0.95, 0.965, dot(normal, normalize(toEye - SunDirection.xyz))) * shadow * SunColor.rgb * color * 0.45;
    finishPerson(s, stuff == 6.0 ? toLight(s.color) * 1.3 : shaded, stroke.a);
}
