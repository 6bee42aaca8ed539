// What the programs of the flight share: the light of the hour, the haze, the shadows of clouds, and the ground.
import { WORLD } from './world.ts';

/**
 * Both stages are built on this text. `soft` blends the `speck` values of four whole-number
 * corners into smooth noise from 0 to 1. `haze` takes its colour from `skyAt` along a way bent to
 * just above the horizon, so far land runs into the very sky behind it. With `golden` at 0, a
 * place 5200 units off is 1 − 1/e, about 63%, haze. `skyAt` compares its `way` with `sun` by a dot
 * product, so both must have length one.
 */
const common = `#version 300 es
precision highp float;
precision highp sampler2D;
uniform vec3 eye;
uniform vec3 sun;
uniform vec3 sunColour;
uniform vec3 skyTop;
uniform vec3 skyLow;
uniform vec3 ambient;
uniform float time;
uniform float golden;
float speck(vec2 p) { p = fract(p * vec2(123.34, 456.21)); p += dot(p, p + 45.32); return fract(p.x * p.y); }
float soft(vec2 p) {
  vec2 i = floor(p), f = fract(p);
  f = f * f * (3.0 - 2.0 * f);
  return mix(mix(speck(i), speck(i + vec2(1, 0)), f.x), mix(speck(i + vec2(0, 1)), speck(i + vec2(1, 1)), f.x), f.y);
}
vec3 skyAt(vec3 way) {
  float up = max(way.y, 0.0);
  vec3 colour = mix(skyLow, skyTop, 1.0 - exp(-up * 3.2));
  float near = max(dot(way, sun), 0.0);
  colour += sunColour * (0.16 * pow(near, 6.0) + 0.22 * pow(near, 60.0)) * (0.6 + golden);
  return colour;
}
vec3 haze(vec3 colour, vec3 place) {
  vec3 way = place - eye;
  float far = length(way);
  float share = 1.0 - exp(-pow(far / mix(5200.0, 4300.0, golden), 1.6));
  vec3 flat_ = normalize(vec3(way.x, max(way.y, 0.0) * 0.3 + 0.02 * far, way.z));
  return mix(colour, skyAt(flat_), share);
}
`;
/**
 * Follows the ray from a place towards the sun up to height 480 and reads the cloud map there,
 * with the eye at its centre. From height 80 with `sun` x and y both 0.5, the reading slides 400
 * units in x. The floor of 0.2 keeps a low sun from sending it endlessly far. The outer 8% fades
 * to full light, so the end of the map draws no line. The result runs from 0.48 to 1. It needs
 * `sun` and `eye` from `common`.
 */
const shadow = `
uniform sampler2D shadowMap;
uniform float shadowHalf;
float shadeOf(vec3 place) {
  vec2 at = (place.xz + sun.xz / max(sun.y, 0.2) * (480.0 - place.y) - eye.xz) / (2.0 * shadowHalf) + 0.5;
  vec2 edge = smoothstep(vec2(0.0), vec2(0.08), at) * smoothstep(vec2(0.0), vec2(0.08), 1.0 - at);
  return 1.0 - 0.52 * min(1.0, texture(shadowMap, at).r) * edge.x * edge.y;
}
`;
/**
 * Land and blades both call these two, so a blade has the colour of the soil at its root, and the
 * brighter waves on the land pass where the blades lean. Change them here, not in one program, or
 * the grass comes loose from its ground. `gust` stays within 0 and 1.
 */
const grassColour = `
vec3 meadow(vec2 at) {
  float broad = soft(at / 190.0) * 0.6 + soft(at / 61.0) * 0.4;
  float fine = soft(at / 17.0);
  vec3 colour = mix(vec3(0.23, 0.38, 0.13), vec3(0.47, 0.57, 0.23), broad);
  colour = mix(colour, vec3(0.63, 0.62, 0.32), smoothstep(0.62, 0.9, broad) * 0.55);
  return colour * (0.86 + 0.28 * fine);
}
float gust(vec2 at) {
  float wave = soft(at / 46.0 + vec2(time * 0.55, time * 0.18)) * 0.65 + soft(at / 15.0 + vec2(time * 1.1, 0.0)) * 0.35;
  return wave;
}
`;
/**
 * Gives the height on the flat triangle under a point, each cell being cut from `h00` to `h11`; a
 * plain four-corner blend would differ from that inside the cell. With `h00` 0, `h10` 4, `h11` 8
 * and `t` (0.75, 0.25) the answer is 3 + 1 = 4. The clamp stops just short of the last sample, so
 * that `i + 1` still lies in the map. `toFixed` keeps a decimal point in the numbers, since GLSL
 * ES does not add a whole number to a float.
 */
const ground = `
uniform sampler2D heightMap;
float heightAt(vec2 at) {
  vec2 f = (at + ${WORLD.hmHalf.toFixed(1)}) / ${WORLD.hmStep.toFixed(1)};
  f = clamp(f, vec2(0.0), vec2(${(WORLD.hmN - 1.001).toFixed(3)}));
  ivec2 i = ivec2(floor(f));
  vec2 t = fract(f);
  float h00 = texelFetch(heightMap, i, 0).r, h10 = texelFetch(heightMap, i + ivec2(1, 0), 0).r;
  float h01 = texelFetch(heightMap, i + ivec2(0, 1), 0).r, h11 = texelFetch(heightMap, i + ivec2(1, 1), 0).r;
  return t.x > t.y ? h00 + (h10 - h00) * t.x + (h11 - h10) * t.y : h00 + (h11 - h01) * t.x + (h01 - h00) * t.y;
}
`;
/**
 * GLSL takes the version line only at the very start. `vertex` writes its own there, so the one
 * inside `common` has to go. The match is exact, line end included: change that line in `common`
 * and this must change too.
 */
const strip = (source: string): string => source.replace('#version 300 es\n', '');
/** The vertex shader gets the same words, so that both know the hour. */
const vertex = (source: string): string => `#version 300 es\nuniform mat4 viewProj;\n${strip(common)}${source}`;
/**
 * `common` goes first because it carries the version line and the float precision, for which a
 * fragment shader has no default. A source given here must not bring either again.
 */
const fragment = (source: string): string => `${common}${source}`;

/**
 * `corner` is already a place on the screen, from −1 to 1, so `viewProj` is not used. `right` and
 * `up` must be as long as half the view is wide and high at the distance of `forward`. `way` is
 * left unnormalised because only then does it blend straight across the triangle. The depth sits
 * just before the far end, 1.0, behind nearly everything.
 */
export const skyVertex = vertex(`
in vec2 corner;
uniform vec3 right; uniform vec3 up; uniform vec3 forward;
out vec3 way;
void main() { way = forward + right * corner.x + up * corner.y; gl_Position = vec4(corner, 0.99999, 1.0); }`);
/**
 * The disc of the sun is full within about 1.1 degrees of `sun` and gone beyond about 1.7. The
 * veil is noise on a flat layer overhead: dividing by height crowds it together towards the
 * horizon, and the floor of 0.05 keeps the divisor above zero for ways that look down. It is faded
 * in only above the horizon.
 */
export const skyFragment = fragment(`
in vec3 way; out vec4 colour;
void main() {
  vec3 w = normalize(way);
  vec3 sky = skyAt(w);
  float near = dot(w, sun);
  sky += sunColour * smoothstep(0.99955, 0.9998, near) * 3.0;
  float veil = soft(w.xz / max(w.y + 0.12, 0.05) * vec2(1.3, 3.6) + time * 0.004) * soft(w.xz / max(w.y + 0.12, 0.05) * 5.0);
  sky = mix(sky, mix(vec3(1.0), sunColour, 0.4), veil * 0.3 * smoothstep(0.02, 0.3, w.y));
  colour = vec4(sky, 1.0);
}`);

/**
 * The corners are already in world coordinates. `more` packs three things for the fragment stage:
 * the x and z of the normal, and the signed distance from the middle of the road.
 */
export const landVertex = vertex(`
in vec3 place; in vec3 more;
out vec3 at; out vec3 known;
void main() { at = place; known = more; gl_Position = viewProj * vec4(place, 1.0); }`);
/**
 * The y of the normal is worked out from x and z, so land can only face upwards; the floor of 0.05
 * keeps the root real. Layers go on in order: meadow, cliff, flowers, wind, road, so gravel covers
 * flowers and does not ripple. Across a true road `known.z` changes by about one per unit of
 * ground. A jump from 40 to −40 over 10 units gives 8, above 2.5, and the gravel is dropped. Near
 * the middle, where `line` is small, the gravel fades and grass shows between the tracks.
 */
export const landFragment = fragment(`${shadow}${grassColour}
in vec3 at; in vec3 known; out vec4 colour;
void main() {
  vec3 n = normalize(vec3(known.x, sqrt(max(0.05, 1.0 - known.x * known.x - known.y * known.y)), known.y));
  float far = length(at - eye);
  vec3 ground = meadow(at.xz);
  float cliff = smoothstep(0.76, 0.56, n.y);
  float layers = soft(vec2(at.y * 0.55 + soft(at.xz / 14.0) * 4.0, dot(at.xz, vec2(0.013, 0.017))));
  ground = mix(ground, vec3(0.56, 0.49, 0.34) * (0.62 + 0.7 * layers), cliff * 0.8);
  float flowers = smoothstep(0.70, 0.78, soft(at.xz / 34.0 + 9.0)) * smoothstep(0.72, 0.86, speck(floor(at.xz * 2.2))) * (1.0 - cliff);
  // Close by each is round.
  flowers *= mix(1.0, smoothstep(0.46, 0.3, length(fract(at.xz * 2.2) - 0.5)), smoothstep(130.0, 40.0, far));
  ground = mix(ground, mix(vec3(0.95, 0.86, 0.3), vec3(0.94), step(0.5, soft(at.xz / 90.0))), flowers * 0.7 * smoothstep(420.0, 60.0, far));
  ground *= 0.86 + 0.30 * gust(at.xz) * smoothstep(1500.0, 200.0, far);
  float line = abs(known.z) + (soft(at.xz / 5.0) - 0.5) * 1.6;
  // Where the two sides of the road meet far from it, they change at a leap: that is no road.
  vec2 leap = vec2(abs(dFdx(known.z)) / max(length(dFdx(at.xz)), 0.0001), abs(dFdy(known.z)) / max(length(dFdy(at.xz)), 0.0001));
  float gravel = smoothstep(5.4, 3.9, line) * step(max(leap.x, leap.y), 2.5);
  vec3 stones = vec3(0.66, 0.57, 0.43) * (0.82 + 0.3 * soft(at.xz * 1.1)) * (1.0 - 0.16 * smoothstep(0.8, 0.2, abs(line - 2.2)));
  ground = mix(ground, stones, gravel * smoothstep(0.4, 1.3, line + 0.5));
  float light = max(dot(n, sun) * 0.82 + 0.18, 0.0) * shadeOf(at);
  vec3 lit = ground * (ambient * (0.62 + 0.38 * n.y) + sunColour * light * 1.25);
  colour = vec4(haze(lit, at), 1.0);
}`);

/** No vertex brings numbers of its own: a blade is known by its place in the list, a patch by two numbers. */
export const grassVertex = vertex(`${ground}${shadow}${grassColour}
in vec2 patch_;
uniform float side; uniform float tall; uniform float wide; uniform float reach; uniform vec3 body;
out vec3 at; out vec3 tint; out float rise;
void main() {
  int blade = gl_VertexID / 7, corner = gl_VertexID % 7;
  vec2 seed = patch_ * 0.137 + vec2(float(blade) * 0.731, float(blade) * 0.377);
  vec2 root = patch_ + vec2(speck(seed), speck(seed + 3.7)) * side;
  float level = corner < 2 ? 0.0 : corner < 4 ? 0.4 : corner < 6 ? 0.75 : 1.0;
  float edge = corner == 6 ? 0.0 : (corner % 2 == 0 ? -1.0 : 1.0);
  float turn = speck(seed + 1.3) * 6.283;
  float high = tall * (0.55 + 0.75 * speck(seed + 5.1)) * smoothstep(reach, reach * 0.72, length(root - eye.xz));
  vec2 face = vec2(cos(turn), sin(turn));
  float wind = gust(root);
  vec2 lean = vec2(0.85, 0.35) * (wind - 0.2) * 0.9 + face.yx * 0.22;
  vec2 away = root - body.xz;
  float near = smoothstep(15.0, 1.0, length(vec3(away, (body.y - heightAt(root)) * 0.9)));
  lean += normalize(away + 0.001) * near * 1.5;
  vec3 place = vec3(root.x, heightAt(root) - 0.06, root.y);
  place.xz += face * edge * wide * (1.0 - level * 0.85) + lean * level * level * high;
  place.y += high * level * (1.0 - 0.28 * min(1.4, length(lean)) * level);
  at = place; rise = level;
  vec3 tip = meadow(root) * (0.9 + 0.5 * speck(seed + 8.0));
  tint = tip * shadeOf(place);
  gl_Position = viewProj * vec4(place, 1.0);
}`);
/**
 * `tint` already holds the cloud shadow from the vertex stage, so applying `shadeOf` here would
 * darken twice. Blades have no normal: the light depends on height along the blade, and `through`
 * lets the tips shine when one looks towards the sun.
 */
export const grassFragment = fragment(`
in vec3 at; in vec3 tint; in float rise; out vec4 colour;
void main() {
  float through = pow(max(dot(normalize(at - eye), sun), 0.0), 3.0) * rise;
  vec3 lit = tint * (ambient * 0.9 + sunColour * (0.82 + 0.3 * rise + through * 1.1)) * (0.86 + 0.2 * rise);
  colour = vec4(haze(lit, at), 1.0);
}`);

/**
 * The order matters: scale, beat and sway in the thing's own axes, tilt by `way.y` about x, turn
 * by `way.x` about y, and last the move to `spot.xyz`. Turned by a quarter, a nose at −z points to
 * −x. The normal takes the two turns only; an even scale does not change it, and the beat is left
 * out. `spot.x` shifts the sway, so that trees apart in x do not move as one.
 */
export const thingVertex = vertex(`
in vec3 place; in vec3 normal; in vec3 paint;
in vec4 spot; in vec4 way;
out vec3 at; out vec3 n; out vec3 tint;
void main() {
  float c = cos(way.x), s = sin(way.x), pc = cos(way.y), ps = sin(way.y);
  vec3 p = place * spot.w;
  // Wings: what lies far out beats, and trees sway at their tips.
  p.y += way.z * abs(place.x) * spot.w;
  p.x += way.w * max(place.y, 0.0) * sin(time * 1.3 + spot.x) * 0.02 * spot.w;
  p = vec3(p.x, p.y * pc - p.z * ps, p.y * ps + p.z * pc);
  vec3 m = vec3(normal.x, normal.y * pc - normal.z * ps, normal.y * ps + normal.z * pc);
  at = vec3(p.x * c + p.z * s, p.y, -p.x * s + p.z * c) + spot.xyz;
  n = vec3(m.x * c + m.z * s, m.y, -m.x * s + m.z * c);
  tint = paint;
  gl_Position = viewProj * vec4(at, 1.0);
}`);
/**
 * Leaves are known by their paint alone: green over 1.4 times red and 1.8 times blue. Any new
 * paint that green gets lumps and holes too. `glow` adds paint outside sun and shadow, before the
 * haze.
 */
export const thingFragment = fragment(`${shadow}
in vec3 at; in vec3 n; in vec3 tint; out vec4 colour;
uniform float glow;
void main() {
  vec3 m = normalize(n);
  vec3 paint = tint;
  if (tint.g > tint.r * 1.4 && tint.g > tint.b * 1.8) {
    // Leaves: lumps of light and shade, and a border that one can see through.
    float lumps = soft(at.xz * 1.3 + at.y * vec2(0.9, -1.1)) * 0.6 + soft(at.xy * 3.1 + at.z * vec2(1.7, 2.3)) * 0.4;
    float rim = abs(dot(m, normalize(eye - at)));
    if (rim < 0.42 && lumps > 0.3 + rim * 0.9) discard;
    m = normalize(m + (vec3(lumps, soft(at.zy * 2.7), soft(at.xz * 2.9)) - 0.5) * 1.1);
    paint *= 0.62 + 0.8 * lumps;
  }
  float light = max(dot(m, sun) * 0.62 + 0.38, 0.0) * shadeOf(at);
  vec3 lit = paint * (ambient * (0.7 + 0.3 * m.y) + sunColour * light) + paint * glow;
  colour = vec4(haze(lit, at), 1.0);
}`);

/**
 * Each puff is a square turned to the view, reaching 1.25 times its radius `puff.w`. `near` thins
 * it as the eye comes close: a puff of radius 100 begins to fade at 240 units and is thinnest from
 * 50 inwards.
 */
export const cloudVertex = vertex(`
in vec2 corner; in vec4 puff; in vec2 look;
uniform vec3 right; uniform vec3 up;
out vec2 c; out vec2 tone; out vec3 at; out float near; out float r;
void main() {
  r = puff.w;
  at = puff.xyz + (right * corner.x + up * corner.y) * puff.w * 1.25;
  c = corner; tone = look;
  near = smoothstep(0.5, 2.4, length(puff.xyz - eye) / puff.w);
  gl_Position = viewProj * vec4(at, 1.0);
}`);
/**
 * The flat square is lit as half a ball bulging towards the eye; `max` guards the root in the
 * corners, where `far` passes 1. `tone.x` lifts the light and `tone.y` scales the opacity. Thin
 * edges glow when seen against the sun. The colour is not multiplied by its alpha, so blending has
 * to do that.
 */
export const cloudFragment = fragment(`
in vec2 c; in vec2 tone; in vec3 at; in float near; in float r; out vec4 colour;
uniform vec3 right; uniform vec3 up; uniform vec3 forward;
void main() {
  float far = length(c);
  float rough = soft(at.xy / r * 5.0 + at.z * 0.02) * 0.6 + soft(at.zy / r * 11.0) * 0.4;
  float body = smoothstep(1.0, 0.35, far + (rough - 0.5) * 0.55);
  if (body < 0.01) discard;
  vec3 n = normalize(right * c.x + up * c.y - forward * sqrt(max(0.0, 1.0 - far * far)));
  float light = clamp(dot(n, sun) * 0.42 + 0.36 + tone.x * 0.5, 0.0, 1.0);
  vec3 shade = mix(ambient * 0.95 + vec3(0.02, 0.03, 0.07), vec3(0.62, 0.42, 0.46), golden * 0.7);
  vec3 lit = mix(shade, mix(vec3(1.0), sunColour, 0.35 + 0.5 * golden) * 1.08, light);
  lit += sunColour * pow(max(dot(normalize(at - eye), sun), 0.0), 12.0) * (1.0 - body) * 0.9;
  colour = vec4(haze(lit, at), body * tone.y * mix(0.35, 0.92, near));
}`);

/**
 * Draws the puffs straight from above, without their height or the slant of the sun, since
 * `shadeOf` does the slanting when it reads. The two agree only if `middle` is `eye.xz` and
 * `shadowHalf` is the same in both. A puff 300 from the middle with a half of 1000 lands at 0.3,
 * which is 0.65 in the texture.
 */
export const shadowVertex = `#version 300 es
precision highp float;
in vec2 corner; in vec4 puff; in vec2 look;
uniform vec2 middle; uniform float shadowHalf;
out vec2 c; out float strength;
void main() {
  c = corner; strength = look.y;
  gl_Position = vec4((puff.xz + corner * puff.w * 1.1 - middle) / shadowHalf, 0.0, 1.0);
}`;
/**
 * One puff of strength 1 writes at most 0.42, and `shadeOf` takes 0.52 of that, so alone it dims
 * the sun by about 22%.
 */
export const shadowFragment = `#version 300 es
precision highp float;
in vec2 c; in float strength; out vec4 colour;
void main() { colour = vec4(vec3(smoothstep(1.0, 0.2, length(c)) * 0.42 * strength), 1.0); }`;

/** Seeds in the air around, and what rises in a thermal. */
export const moteVertex = vertex(`
in vec4 chance;
uniform vec4 column; uniform float dots;
out float bright;
void main() {
  vec3 place;
  if (column.w > 0.0) {
    float turn = chance.x * 6.283 + time * (0.5 + chance.z);
    float out_ = column.w * (0.15 + 0.85 * sqrt(chance.y));
    place = vec3(column.x + cos(turn) * out_, column.y + fract(chance.z + time * 0.03 * (0.6 + chance.w)) * 340.0, column.z + sin(turn) * out_);
  } else {
    vec3 drift = vec3(time * 3.0, sin(time + chance.w * 9.0) * 2.0, time * 1.3);
    place = eye + (fract(chance.xyz + (drift - eye) / 70.0) - 0.5) * 70.0;
  }
  float far = length(place - eye);
  bright = smoothstep(column.w > 0.0 ? 700.0 : 34.0, 4.0, far);
  gl_Position = viewProj * vec4(place, 1.0);
  gl_PointSize = clamp(dots / far, 1.0, 6.0);
}`);
/**
 * Rounds the square point: the distance is 1 at the middle of each side, where the alpha reaches
 * zero. No haze is needed, as `bright` has faded the dot with distance already.
 */
export const moteFragment = fragment(`
in float bright; out vec4 colour;
void main() {
  float far = length(gl_PointCoord - 0.5) * 2.0;
  colour = vec4(mix(vec3(1.0), sunColour, 0.6), smoothstep(1.0, 0.2, far) * bright * 0.75);
}`);
