// SOURCES is what a draw call takes its colours from: 0 plain colours, 1 a texture too, 2 two of them and letters, 4 four and
// letters. Devices that draw without a graphics processor pay for every source, taken or not.

uniform sampler2D first;
uniform sampler2D second;
uniform sampler2D third;
uniform sampler2D fourth;
uniform sampler2D letters;

in vec2 at;
in vec4 tint;
in vec3 glow;
flat in uint source;
flat in vec3 shape;  // mip level, or texels below a pixel; growth and softness of a letter

out vec4 painted;

const float kReach = 12.0;

float Letter() {
    float inside = (textureLod(letters, at, 0.0).r * 2.0 - 1.0) * kReach + shape.y;
    return shape.z > 0.0 ? smoothstep(-shape.z, shape.z, inside) : clamp(inside / shape.x + 0.5, 0.0, 1.0);
}

void main() {
    vec4 texel = vec4(1.0);
#if SOURCES > 0
    if (source == 1u) texel = textureLod(first, at, shape.x);
#endif
#if SOURCES > 1
    else if (source == 2u) texel = textureLod(second, at, shape.x);
    else if (source == 5u) texel = vec4(Letter());
#endif
#if SOURCES > 2
    else if (source == 3u) texel = textureLod(third, at, shape.x);
    else if (source == 4u) texel = textureLod(fourth, at, shape.x);
#endif
    painted = texel * tint;
    painted.rgb += glow * painted.a;
}
