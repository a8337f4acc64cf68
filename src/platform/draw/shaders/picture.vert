// Draws images, letters and plain colours of all canvases and cameras in one draw call: places are already in clip
// space, and the values of materials are part of the vertices.

layout(location = 0) in vec2 place;
layout(location = 1) in vec2 uv;      // of a texture from its lower left; of a letter in texels from the upper left
layout(location = 2) in float detail;
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 added;
layout(location = 5) in uvec4 paint;  // source, growth and softness of a letter in eighths of a texel

uniform sampler2D letters;

out vec2 at;
out vec4 tint;
out vec3 glow;
flat out uint source;
flat out vec3 shape;

void main() {
    gl_Position = vec4(place, 0.0, 1.0);
    at = vec2(uv.x, 1.0 - uv.y);
#if SOURCES > 1
    if (paint.x == 5u) at = uv / vec2(textureSize(letters, 0));
#endif
    tint = vec4(color.rgb * color.a, color.a);
    glow = added.rgb;
    source = paint.x;
    shape = vec3(detail, vec2(paint.yz) / 8.0);
}
