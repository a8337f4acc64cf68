layout(location = 0) in vec2 place;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec2 normalUv;
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 light;  // direction in the tile's own space; z points at the viewer
layout(location = 5) in uvec4 mips;  // mip levels of both textures, in 32nds

out vec2 at;
out vec2 normalAt;
out vec4 tint;
flat out vec3 lamp;
flat out vec2 level;

void main() {
    gl_Position = vec4(place, 0.0, 1.0);
    at = vec2(uv.x, 1.0 - uv.y);
    normalAt = vec2(normalUv.x, 1.0 - normalUv.y);
    tint = vec4(color.rgb * color.a, color.a);
    lamp = light.xyz;
    level = vec2(mips.xy) / 32.0;
}
