/**
 * Turns vertices with light already in them into lit, fogged pixels. The vertex stage sums the
 * baked light, the model's own light and its share of the pulse, and hands on the place in the
 * world. The fragment stage adds torch and flash, multiplies by picture and paint, softens what is
 * too bright and mixes in the fog by distance.
 */
export const vertexSource = `#version 300 es
precision highp float;
in vec3 position;
in vec3 colour;
in vec4 light;
in vec3 picture;
uniform mat4 camera;
uniform mat4 model;
uniform vec4 own;
uniform vec3 pulse;
uniform float dim;
out vec3 place;
out vec3 paint;
out vec3 lit;
out vec3 spot;
void main() {
  vec4 world = model * vec4(position, 1.0);
  place = world.xyz;
  paint = colour;
  spot = picture;
  // What shines by itself has a share below 0.
  lit = light.a < 0.0 ? vec3(1.15) : (light.rgb + own.rgb) * dim + pulse * (light.a + own.a);
  gl_Position = camera * world;
}`;

/**
 * The normal comes from how `place` changes between neighbouring pixels, so meshes need none; its
 * sign is unreliable, hence abs. Brightness is bent from 0.68 on: a top of 1.68 becomes 0.68 + 1 /
 * 3.4, about 0.97.
 */
export const fragmentSource = `#version 300 es
precision highp float;
precision highp sampler2DArray;
in vec3 place;
in vec3 paint;
in vec3 lit;
in vec3 spot;
uniform sampler2DArray pictures;
uniform vec3 eye;
uniform vec3 ahead;
uniform float torch;
uniform vec4 flash;
uniform vec4 fog;
uniform float gain;
uniform float alpha;
out vec4 shown;
void main() {
  vec3 way = place - eye;
  float far = length(way);
  vec3 light = lit;
  if (torch + flash.a > 0.0) {
    vec3 n = normalize(cross(dFdx(place), dFdy(place)));
    vec3 to = way / max(far, 0.001);
    float cone = dot(to, ahead);
    float beam = smoothstep(0.83, 0.965, cone) * 0.85 + smoothstep(0.6, 0.95, cone) * 0.2;
    light += vec3(1.12, 1.05, 0.9) * (torch * beam * (0.35 + 0.65 * abs(dot(n, to))) * 1.5 * min(1.0, 0.4 + far * 0.3) / (1.0 + far * far * 0.022));
    vec3 from = place - flash.xyz;
    float near = dot(from, from);
    light += vec3(1.2, 0.75, 0.35) * (flash.a * (0.4 + 0.6 * abs(dot(n, from)) * inversesqrt(max(near, 0.01))) / (1.0 + near * 0.35));
  }
  vec3 colour = texture(pictures, spot).rgb * paint * light * gain;
  // Strong light bends towards white and never gets there.
  float top = max(max(colour.r, colour.g), colour.b);
  float over = max(top - 0.68, 0.0);
  colour *= (min(top, 0.68) + over / (1.0 + over * 2.4)) / max(top, 0.001);
  shown = vec4(mix(fog.rgb, colour, exp(-far * fog.a)), alpha);
}`;
