// SOURCES is the number of textures that a draw call can use: 0, 1, 2 or 4. With 2 or 4 it can also draw letters.
// Without a graphics processor, every source takes time for each pixel, even if the pixel does not use it.

uniform sampler2D first;
uniform sampler2D second;
uniform sampler2D third;
uniform sampler2D fourth;
uniform sampler2D letters;

in vec2 at;
in vec4 tint;
in vec3 glow;
flat in uint source;
flat in vec3 shape;  // mip level, or texels per pixel for letters; growth and softness of a letter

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
