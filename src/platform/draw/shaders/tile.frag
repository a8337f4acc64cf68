uniform sampler2D first;   // _MainTex
uniform sampler2D second;  // _NormalMap

in vec2 at;
in vec2 normalAt;
in vec4 tint;
flat in vec3 lamp;
flat in vec2 level;

out vec4 painted;

const vec3 kShade = vec3(0.459, 0.361, 0.278);

void main() {
    vec4 texel = textureLod(first, at, level.x);
    vec3 normal = textureLod(second, normalAt, level.y).xyz * 2.0 - 1.0;
    // Flat parts keep the colour of the texture. Slopes towards the lamp are lighter, slopes away from it darker.
    float slope = dot(normalize(normal), lamp) / lamp.z - 1.0;
    vec3 lit = slope > 0.0 ? mix(texel.rgb, vec3(texel.a), min(0.55 * slope, 1.0))
                           : texel.rgb * mix(vec3(1.0), kShade, min(-0.73 * slope, 1.0));
    painted = vec4(lit, texel.a) * tint;
}
