/**
 * Two pairs of shaders paint a voxel world and the sky behind it. The world pair works out light
 * and distance at each vertex, then cuts, tints, fogs and dithers each pixel. Light levels from 0
 * to 15 go through `curve`, which keeps the middle dark: 7.5 gives about 0.3 and 15 gives 1. A
 * carried light loses 1.1 levels per block. The sky pair gets a ray for each corner of the screen
 * and finds the colour from its direction alone.
 */
export const worldVertex = `#version 300 es
in vec3 aPos;
in vec2 aUV;
in float aSky;
in float aBlk;
in float aShade;
uniform mat4 camera;
uniform vec3 eye;
uniform float time;
uniform float waves;
out vec2 uv;
out vec3 light;
out float away;
uniform float day;
uniform vec3 sun;
uniform float carried;
float curve(float level) { float share = level / 15.0; return share / (2.3 - 1.3 * share); }
void main() {
  vec3 place = aPos;
  if (waves > 0.0) place.y += (sin(place.x * 0.9 + time * 1.3) + sin(place.z * 1.1 + time)) * 0.025 - 0.02;
  vec3 here = place - eye; // Far from the middle of the world, small numbers stay exact.
  gl_Position = camera * vec4(here, 1.0);
  uv = aUV;
  away = length(here);
  vec3 sky = mix(vec3(0.26, 0.31, 0.5), sun, day) * curve(aSky);
  float flicker = 0.97 + 0.03 * sin(time * 7.0 + aPos.x + aPos.z);
  // A light in the hand shines as far as it goes, on whoever carries it.
  vec3 lamp = vec3(1.22, 0.98, 0.68) * curve(max(aBlk, carried - away * 1.1)) * flicker;
  vec3 shown = max(sky, lamp) + min(sky, lamp) * 0.35 + 0.035;
  // Whoever waits for the morning in a hole still sees its walls; what is farther off wants a torch.
  light = max(shown, vec3(0.55, 0.55, 0.65) * (1.0 - away / 6.0)) * aShade;
}`;

/**
 * `cut` has two tasks: texels with less alpha are dropped, and above 0.4 what remains becomes
 * fully opaque apart from `alpha`. A negative cut drops nothing. Dithering leaves 32 steps per
 * channel and hides the bands with a pattern of 4 by 4 pixels: 0.5 lies at 15.5 steps, so half of
 * the pixels round to 15 and half to 16. Fog is mixed in before that, so it is dithered too.
 */
export const worldFragment = `#version 300 es
precision highp float;
uniform sampler2D atlas;
uniform vec3 fog;
uniform vec2 fogRange;
uniform float cut;
uniform float dither;
uniform vec3 tint;
uniform float alpha;
in vec2 uv;
in vec3 light;
in float away;
out vec4 colour;
float bayer(vec2 p) {
  ivec2 q = ivec2(p) & 3;
  int index = q.x + q.y * 4;
  int table[16] = int[16](0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5);
  return (float(table[index]) + 0.5) / 16.0 - 0.5;
}
void main() {
  vec4 texel = texture(atlas, uv);
  if (texel.a < cut) discard;
  vec3 shown = texel.rgb * min(light, vec3(1.25)) * tint;
  float mist = smoothstep(fogRange.x, fogRange.y, away);
  shown = mix(shown, fog, mist);
  if (dither > 0.0) shown = floor(shown * 31.0 + bayer(gl_FragCoord.xy) + 0.5) / 31.0;
  colour = vec4(shown, (cut > 0.4 ? 1.0 : texel.a) * alpha);
}`;

/**
 * The corners are already screen positions, so no matrix is needed, and 0.999 puts the sky almost
 * at the far end. Between corners the ray changes its length, which is why the fragment shader
 * normalizes it.
 */
export const skyVertex = `#version 300 es
in vec2 corner;
in vec3 ray;
out vec3 way;
void main() {
  way = ray;
  gl_Position = vec4(corner, 0.999, 1.0);
}`;

/** Colours of the height, the glow where the sun stands, a square sun, a square moon, and stars. */
export const skyFragment = `#version 300 es
precision highp float;
in vec3 way;
uniform vec3 low;
uniform vec3 high;
uniform vec3 glow;
uniform float dusk;
uniform float night;
uniform vec3 sunWay;
uniform float depth;
out vec4 colour;
float speck(vec3 p) { return fract(sin(dot(floor(p), vec3(127.1, 311.7, 74.7))) * 43758.5453); }
float square(vec3 d, vec3 to, float size) {
  vec3 side = normalize(cross(to, vec3(0.0, 0.0, 1.0)));
  vec3 up = cross(side, to);
  float ahead = dot(d, to);
  return ahead > 0.0 ? step(max(abs(dot(d, side)), abs(dot(d, up))) / ahead, size) : 0.0;
}
void main() {
  vec3 d = normalize(way);
  vec3 shown = mix(low, high, smoothstep(0.0, 0.55, d.y));
  float near = max(0.0, dot(normalize(vec3(d.x, d.y * 1.8, d.z)), normalize(vec3(sunWay.x, max(sunWay.y, -0.05), sunWay.z))));
  shown = mix(shown, glow, dusk * pow(near, 3.0) * 0.85 * smoothstep(0.75, -0.05, d.y));
  vec3 turned = vec3(d.x * sunWay.y - d.y * sunWay.x, d.x * sunWay.x + d.y * sunWay.y, d.z);
  float star = step(0.9945, speck(turned * 120.0)) * night * smoothstep(0.02, 0.25, d.y);
  shown += star * (0.25 + 0.75 * pow(speck(turned * 120.0 + 3.0), 3.0)) * depth;
  float rim = smoothstep(-0.12, 0.02, d.y) * depth;
  shown = mix(shown, vec3(1.0, 0.97, 0.82), square(d, sunWay, 0.062) * rim);
  float moon = square(d, -sunWay, 0.055);
  float spots = step(0.62, speck(vec3(dot(d, vec3(0.0, 0.0, 1.0)) * 60.0, dot(d, vec3(sunWay.y, -sunWay.x, 0.0)) * 60.0, 1.0)));
  shown = mix(shown, vec3(0.86, 0.88, 0.94) - spots * 0.14, moon * rim * max(night, 0.25));
  colour = vec4(shown, 1.0);
}`;
