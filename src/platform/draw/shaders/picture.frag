#version 300 es
precision highp float;

uniform sampler2D first;
uniform sampler2D second;
uniform sampler2D glyphs;

in vec2 at;
in vec4 tint;
in vec3 glow;
flat in uint source;
flat in vec2 shape;

out vec4 painted;

// Slightly sharper than the device would choose: pictures are drawn near their own size.
const float kBias = -0.5;
const float kReach = 12.0;

float Letter() {
    vec2 across = dFdx(at);
    vec2 down = dFdy(at);
    // Texels below one pixel, whatever the letter's size and turn: its edge is as wide as a pixel.
    float edge = sqrt(0.5 * (dot(across, across) + dot(down, down)));
    float inside = (texture(glyphs, at / vec2(textureSize(glyphs, 0))).r * 2.0 - 1.0) * kReach + shape.x;
    if (shape.y > 0.0) return smoothstep(-shape.y, shape.y, inside);
    return clamp(inside / edge + 0.5, 0.0, 1.0);
}

void main() {
    vec4 texel = vec4(1.0);
    if (source == 1u) texel = texture(first, at, kBias);
    else if (source == 2u) texel = texture(second, at, kBias);
    else if (source == 3u) texel = vec4(Letter());
    painted = texel * tint;
    painted.rgb += glow * painted.a;
}
