// Heights of the ground from a mask: red is a road, green a forest, blue a building. The alpha contains the height.
uniform sampler2D _height_tile;
uniform float _roadInfluence = 1;
uniform float _forestInfluence = 0.25;
uniform float _buildingInfluence = 0.6;

vec4 picture(vec2 uv) {
    vec3 mask = smoothstep(0.45, 0.55, texture(_MainTex, uv).rgb);
    float ground = texture(_height_tile, uv * 2.0).r * 0.3;
    float height = mix(ground, 0.04, mask.r * _roadInfluence) + mask.g * _forestInfluence + mask.b * _buildingInfluence;
    return vec4(vec3(height), height);
}
