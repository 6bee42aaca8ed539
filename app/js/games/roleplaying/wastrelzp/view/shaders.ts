/**
 * Builds the GLSL ES 3.00 sources of the view from string pieces that the entries paste together.
 * The head comes first in every program, because #version may have nothing before it, not even an
 * empty line. The vertex programs place corners through uVP and hand world place, normal, texture
 * place, colour and material numbers to the fragment programs. A lit surface then goes through a
 * fixed chain: plain darkens the texture colour, lit multiplies it by sun, sky and lamps, air
 * fades it towards the fog by distance, and shown maps the sum to screen values last. Lighting a
 * colour after shown would give wrong sums.
 */
const head = `#version 300 es
precision highp float;
precision highp int;
precision highp sampler2DArray;
precision highp sampler2DShadow;
`;

/** What every lit program is told of the hour, the weather and the lamps. */
const env = `
uniform vec3 uEye;
uniform vec3 uSunDir;
uniform vec3 uSunCol;
uniform vec3 uAmbSky;
uniform vec3 uAmbGround;
uniform vec3 uFogCol;
uniform vec4 uFog;      // thickness, haze towards the ground, wetness, night
uniform float uTime;
uniform mat4 uShadowVP;
uniform vec4 uShadowP;  // strength, softness, reach, bias
uniform sampler2DShadow uShadow;
uniform vec4 uPoints[8];
uniform vec3 uPointCol[8];
uniform int uPointN;
uniform vec4 uTorch;    // place of the wrist lamp, and its strength
uniform vec3 uTorchDir;

float hash(vec2 p) { p = fract(p * vec2(0.1031, 0.1137)); p += dot(p, p.yx + 33.33); return fract((p.x + p.y) * p.x * 7.31); }
float noise(vec2 p) {
  vec2 i = floor(p), f = fract(p);
  f = f * f * (3.0 - 2.0 * f);
  return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + vec2(1, 1)), f.x), f.y);
}
float fbm(vec2 p) { return noise(p) * 0.55 + noise(p * 2.1 + 7.0) * 0.28 + noise(p * 4.3 + 3.0) * 0.17; }

float sunlight(vec3 world, vec3 n) {
  if (uShadowP.x <= 0.0) return 1.0;
  vec4 at = uShadowVP * vec4(world + n * 0.06, 1.0);
  vec3 p = at.xyz * 0.5 + 0.5;
  if (any(lessThan(p, vec3(0.002))) || any(greaterThan(p, vec3(0.998)))) return 1.0;
  p.z -= uShadowP.w;
  float s = uShadowP.y, sum = 0.0;
  sum += texture(uShadow, vec3(p.xy + vec2(-s, -s * 0.4), p.z));
  sum += texture(uShadow, vec3(p.xy + vec2(s * 0.4, -s), p.z));
  sum += texture(uShadow, vec3(p.xy + vec2(s, s * 0.4), p.z));
  sum += texture(uShadow, vec3(p.xy + vec2(-s * 0.4, s), p.z));
  vec2 edge = smoothstep(vec2(0.5), vec2(0.42), abs(p.xy - 0.5));
  return mix(1.0, sum * 0.25, uShadowP.x * edge.x * edge.y);
}
vec3 lamps(vec3 world, vec3 n, float through) {
  vec3 sum = vec3(0.0);
  for (int i = 0; i < 8; i++) {
    if (i >= uPointN) break;
    vec3 d = uPoints[i].xyz - world;
    float r = length(d), k = clamp(1.0 - r / uPoints[i].w, 0.0, 1.0);
    sum += uPointCol[i] * k * k * (max(dot(n, d / max(r, 0.01)), 0.0) * (1.0 - through) + through);
  }
  if (uTorch.w > 0.0) {
    vec3 d = world - uTorch.xyz;
    float r = length(d);
    float beam = smoothstep(0.80, 0.97, dot(d / max(r, 0.01), uTorchDir));
    sum += vec3(1.0, 0.86, 0.62) * uTorch.w * beam / (1.0 + r * r * 0.012) * (0.3 + 0.7 * max(dot(n, -d / max(r, 0.01)), 0.0));
  }
  return sum;
}
vec3 lit(vec3 colour, vec3 world, vec3 n, float through) {
  float sun = max(dot(n, uSunDir), 0.0) * (1.0 - through) + through * 0.62;
  vec3 light = uSunCol * sun * sunlight(world, n);
  light += mix(uAmbGround, uAmbSky, n.y * 0.5 + 0.5);
  return colour * (light + lamps(world, n, through));
}
vec3 air(vec3 colour, vec3 world) {
  float d = length(world - uEye);
  float low = exp(-max(world.y, 0.0) * 0.02) * uFog.y;
  float k = 1.0 - exp(-d * (uFog.x + low * 0.0006));
  vec3 towards = (world - uEye) / max(d, 0.01);
  vec3 glow = uSunCol * 0.2 * pow(max(dot(towards, uSunDir), 0.0), 8.0) * (1.0 - uFog.w);
  return mix(colour, uFogCol + glow, clamp(k, 0.0, 1.0));
}
vec3 shown(vec3 c) {
  // Old film: colours are a little tired, shadows a little warm.
  float grey = dot(c, vec3(0.3, 0.55, 0.15));
  c = mix(vec3(grey) * vec3(1.05, 1.0, 0.92), c, 0.74);
  c = c * (2.51 * c + 0.06) / (c * (2.43 * c + 0.62) + 0.16);
  return pow(clamp(c, 0.0, 1.0), vec3(0.4545));
}
vec3 plain(vec3 c) { return c * c * (0.6 + 0.4 * c); }
`;

/**
 * The locations are a contract with the code that sets up the vertex buffers: trees add 5 and 6,
 * skinned figures add 7, so a new attribute here must avoid those. aMat is an integer vector and
 * needs an integer attribute pointer. Its x picks both texture array and layer in WORLD_FS: below
 * 64 uMats, 64 to 79 uFac, 80 to 95 uLeaf, from 96 on uFace, each counted from its own start. So
 * 70 reads layer 6 of uFac and 83 reads layer 3 of uLeaf. A value equal to uGlow is caught before
 * these ranges and skips the lighting.
 */
const corner = `
layout(location = 0) in vec3 aPos;
layout(location = 1) in vec3 aNrm;
layout(location = 2) in vec2 aUv;
layout(location = 3) in vec4 aCol;
layout(location = 4) in uvec4 aMat;
`;
/**
 * Names and types must match the inputs of the fragment program that is linked with these. vMat is
 * flat because integers cannot be interpolated, so a triangle takes the numbers of one of its
 * corners, and its three corners should agree on them. vNrm grows shorter between corners that
 * look different ways, which is why the fragment programs normalise it again. WORLD_FS multiplies
 * vCol by 1.9921875, which is 255 / 128: a byte of 128, read as 128 / 255, comes out as exactly 1
 * and leaves the texture as it is, while higher bytes brighten it.
 */
const outOf = `
out vec3 vWorld;
out vec3 vNrm;
out vec2 vUv;
out vec4 vCol;
flat out uvec4 vMat;
`;
/**
 * Copies the three values that need no transform; it must stand inside main of a program that has
 * both corner and outOf, since it uses the names of both. TREE_VS writes these lines out itself,
 * because it also varies the colour of each tree by 0.86 + 0.28 * aTurn.z: 0.5 there keeps the
 * colour, 0 darkens it to 0.86 and 1 brightens it to 1.14.
 */
const same = 'vUv = aUv; vCol = aCol; vMat = aMat;';

/**
 * The 96 vectors hold three rows for each bone, so a rig may have at most 32 bones; bone 5 reads
 * entries 15 to 17. Pose.write fills them row by row, while GLSL builds matrices column by column,
 * hence the reordering in boneOf. In aBone, x and y are the two bones and z is the share of the
 * second in 255ths: a z of 51 mixes 0.8 of the first with 0.2 of the second. The matrices already
 * take the resting place of the bone away, so aPos stays in the space of the resting figure.
 */
const bones = `
layout(location = 7) in uvec4 aBone;
uniform vec4 uBones[96];
mat4x3 boneOf(uint i) {
  vec4 a = uBones[i * 3u], b = uBones[i * 3u + 1u], c = uBones[i * 3u + 2u];
  return mat4x3(a.x, b.x, c.x, a.y, b.y, c.y, a.z, b.z, c.z, a.w, b.w, c.w);
}
mat4x3 skin() {
  float w = float(aBone.z) / 255.0;
  return boneOf(aBone.x) * (1.0 - w) + boneOf(aBone.y) * w;
}
`;

/**
 * WORLD_FS takes the slopes of vUv before it branches and passes them to textureGrad, since fract
 * jumps at cell edges and would pick a wrong mip level there. DEPTH_LEAF_FS drops leaf texels
 * below the same 0.42 as WORLD_FS, so shadows keep the shape of the drawn leaves; change both
 * together. TERRAIN_VS and WATER_FS clamp their height lookups, so the map's border repeats
 * outwards. SKY_VS needs no buffers: corner numbers 0, 1 and 2 give (-1,-1), (3,-1) and (-1,3),
 * one triangle that covers the screen at the farthest depth.
 */
export const GLSL = {
  WORLD_VS: `${head}${corner}${outOf}
uniform mat4 uVP;
uniform mat4 uModel;
void main() {
  vec4 world = uModel * vec4(aPos, 1.0);
  vWorld = world.xyz;
  vNrm = mat3(uModel) * aNrm;
  ${same}
  gl_Position = uVP * world;
}`,
  SKIN_VS: `${head}${corner}${outOf}${bones}
uniform mat4 uVP;
uniform mat4 uModel;
void main() {
  mat4x3 m = skin();
  vec4 world = uModel * vec4(m * vec4(aPos, 1.0), 1.0);
  vWorld = world.xyz;
  vNrm = mat3(uModel) * (mat3(m) * aNrm);
  ${same}
  gl_Position = uVP * world;
}`,
  TREE_VS: `${head}${corner}${outOf}
layout(location = 5) in vec4 aPlace;
layout(location = 6) in vec4 aTurn;
uniform mat4 uVP;
uniform vec4 uWind;
void main() {
  vec2 t = aTurn.xy;
  vec3 p = aPos * aPlace.w;
  p.xz = vec2(p.x * t.x - p.z * t.y, p.x * t.y + p.z * t.x);
  float bend = uWind.x * aPos.y * aPos.y * 0.0035;
  p.x += bend * (0.7 + sin(uWind.y * 1.3 + aTurn.w) * 0.6);
  p.z += bend * 0.5 * sin(uWind.y * 1.7 + aTurn.w * 2.0);
  if (aMat.x >= 80u) p += 0.05 * uWind.x * sin(uWind.y * 5.0 + aPos.yzx * 3.0 + aTurn.w);
  vec3 world = p + aPlace.xyz;
  vWorld = world;
  vNrm = vec3(aNrm.x * t.x - aNrm.z * t.y, aNrm.y, aNrm.x * t.y + aNrm.z * t.x);
  vUv = aUv;
  vCol = vec4(aCol.rgb * (0.86 + 0.28 * aTurn.z), aCol.a);
  vMat = aMat;
  gl_Position = uVP * vec4(world, 1.0);
}`,
  WORLD_FS: `${head}${env}
in vec3 vWorld;
in vec3 vNrm;
in vec2 vUv;
in vec4 vCol;
flat in uvec4 vMat;
uniform sampler2DArray uMats;
uniform sampler2DArray uFac;
uniform sampler2DArray uLeaf;
uniform sampler2DArray uFace;
uniform uint uGlow;
out vec4 colour;
// What stands behind the panes of rooms: clouds, a row of houses, trees and a path before them.
vec3 outside(vec3 n, vec3 sky) {
  vec3 d = normalize(vWorld - uEye), across = vec3(n.z, 0.0, -n.x);
  float into = max(dot(d, -n), 0.06), town = float(vMat.z) / 255.0, dark = float(vMat.y) - 1.0;
  float start = dot(n, vec3(37.0, 0.0, 91.0)) + town * 900.0;
  float cloud = fbm(vec2(dot(d, across) / into * 3.0 + start, d.y / into * 9.0));
  vec3 c = mix(sky * 1.2, sky * vec3(0.42, 0.66, 1.0), clamp(d.y / into * 4.0, 0.0, 1.0));
  c = mix(c, sky * 1.35, 0.7 * smoothstep(0.45, 0.75, cloud));
  float far = 44.0 / into, soft = far * 0.0016;
  vec2 p = vec2(dot(vWorld + d * far, across) + start, vWorld.y + d.y * far);
  float house = floor(p.x / 14.0), x = p.x - house * 14.0, kind = hash(vec2(house, 3.0));
  float roof = 2.6 + town * (2.0 + 7.0 * kind) + (1.0 - step(0.3, town)) * max(2.4 - abs(x - 7.0) * 0.45, -9.0);
  vec2 room = vec2(x / 2.8, p.y / 2.7), q = abs(fract(room) - vec2(0.5, 0.55));
  float pane = step(q.x, 0.22) * step(q.y, 0.26) * step(p.y, roof - 0.5);
  roof += step(abs(x - 4.0 - 5.0 * kind), 0.45) * 0.9;
  vec3 wall = mix(vec3(0.62, 0.52, 0.4), vec3(0.46, 0.44, 0.42), kind) * sky;
  vec3 lamp = vec3(0.5, 0.27, 0.07) * step(1.0 - 0.2 * dark, hash(floor(room) + house * 7.0));
  c = mix(c, mix(wall, wall * 0.4 + lamp, pane), smoothstep(soft, -soft, p.y - roof));
  vec2 ground = vWorld.xz - d.xz * vWorld.y / min(d.y, -0.001);
  float away = dot(vWorld.xz - ground, n.xz), path = smoothstep(10.8, 11.2, away) * smoothstep(15.3, 14.7, away);
  vec3 grass = mix(vec3(0.3, 0.36, 0.15), vec3(0.4, 0.36, 0.22), noise(ground * 0.5)) * (0.75 + 0.4 * noise(ground * 3.0));
  c = mix(c, mix(grass, vec3(0.44, 0.42, 0.39), path) * sky * max(dark, 1.0), smoothstep(soft, -soft, p.y));
  far = 20.0 / into;
  soft = far * 0.003;
  p = vec2(dot(vWorld + d * far, across) + start, vWorld.y + d.y * far);
  float leaves = noise(vec2(p.x * 1.7, 5.0)) + 0.4 * noise(vec2(p.x * 6.0, 9.0));
  float crown = 9.0 * noise(vec2(p.x * 0.28, 1.0)) - 4.4 + leaves;
  vec3 leaf = vec3(0.2, 0.28, 0.09) * sky * (0.45 + 0.9 * fbm(p * 2.6));
  return mix(c, leaf, smoothstep(soft, -soft, p.y - crown) * smoothstep(-soft, soft, p.y));
}
void main() {
  vec2 dx = dFdx(vUv), dy = dFdy(vUv);
  vec3 n = normalize(vNrm);
  if (!gl_FrontFacing && vMat.x >= 80u && vMat.x < 96u) n = -n;
  vec3 tint = vCol.rgb * 1.9921875;
  vec4 c;
  vec3 own = vec3(0.0);
  float through = 0.0;
  if (vMat.x == uGlow) {
    vec3 shine = plain(vCol.rgb) * (1.1 + 0.9 * uFog.w);
    if (vMat.y > 0u) shine = outside(n, shine);
    colour = vec4(shown(air(shine, vWorld)), 1.0);
    return;
  } else if (vMat.x < 64u) {
    c = textureGrad(uMats, vec3(vUv, float(vMat.x)), dx, dy);
    c.rgb *= tint;
  } else if (vMat.x < 80u) {
    vec2 cell = floor(vUv), q = fract(vUv);
    float seed = float(vMat.y), chance = hash(cell * 1.7 + seed * 3.1);
    float damage = float(vMat.z) / 255.0;
    float v = chance < damage ? 3.0 : floor(hash(cell.yx * 2.3 + seed) * 2.99);
    vec2 at = (vec2(mod(v, 2.0), floor(v * 0.5)) + clamp(vec2(q.x, 1.0 - q.y), 0.004, 0.996)) * 0.5;
    c = textureGrad(uFac, vec3(at, float(vMat.x) - 64.0), dx * 0.5, dy * 0.5);
    float glass = step(c.a, 0.75);
    c.rgb *= mix(tint, vec3(1.0), glass);
    vec3 seen = reflect(normalize(vWorld - uEye), n);
    float mirror = glass * (0.06 + 0.5 * pow(1.0 - max(dot(n, normalize(uEye - vWorld)), 0.0), 3.0));
    own += uFogCol * mirror * (0.5 + 0.5 * seen.y) + uSunCol * mirror * pow(max(dot(seen, uSunDir), 0.0), 60.0) * 3.0;
    float lamp = step(0.8, hash(cell * 5.1 + seed * 1.3)) * glass * uFog.w;
    own += lamp * mix(vec3(1.2, 0.74, 0.3), vec3(0.5, 0.8, 0.9), step(0.9, hash(cell + 9.0 + seed))) * (0.5 + c.g);
  } else if (vMat.x < 96u) {
    c = textureGrad(uLeaf, vec3(vUv, float(vMat.x) - 80.0), dx, dy);
    if (c.a < 0.42) discard;
    c.rgb *= tint;
    through = 0.5;
  } else {
    c = textureGrad(uFace, vec3(vUv, float(vMat.x) - 96.0), dx, dy);
    if (c.a < 0.3) discard;
    c.rgb *= tint;
  }
  vec3 base = plain(c.rgb);
  base *= 1.0 - 0.4 * uFog.z * step(0.6, n.y);
  vec3 sum = lit(base, vWorld, n, through) + own;
  colour = vec4(shown(air(sum, vWorld)), 1.0);
}`,
  DEPTH_FS: `${head}
in vec3 vWorld; in vec3 vNrm; in vec2 vUv; in vec4 vCol; flat in uvec4 vMat;
out vec4 colour;
void main() { colour = vec4(1.0); }`,
  DEPTH_LEAF_FS: `${head}
in vec3 vWorld; in vec3 vNrm; in vec2 vUv; in vec4 vCol; flat in uvec4 vMat;
uniform sampler2DArray uLeaf;
out vec4 colour;
void main() {
  if (vMat.x >= 80u && texture(uLeaf, vec3(vUv, float(vMat.x) - 80.0)).a < 0.42) discard;
  colour = vec4(1.0);
}`,
  TERRAIN_VS: `${head}
layout(location = 0) in vec3 aPos;
layout(location = 5) in vec4 aPlace;
uniform mat4 uVP;
uniform sampler2D uHeight;
uniform vec4 uMap;
uniform ivec2 uHSize;
out vec3 vWorld; out vec3 vNrm; out vec2 vUv; out vec4 vCol; flat out uvec4 vMat;
float high(ivec2 at) { return texelFetch(uHeight, clamp(at, ivec2(0), uHSize - 1), 0).r; }
void main() {
  vec2 xz = aPlace.xy + aPos.xz * aPlace.z;
  ivec2 at = ivec2(round((xz - uMap.xy) / uMap.z));
  float h = high(at);
  vNrm = normalize(vec3(high(at - ivec2(1, 0)) - high(at + ivec2(1, 0)), 2.0 * uMap.z, high(at - ivec2(0, 1)) - high(at + ivec2(0, 1))));
  vWorld = vec3(xz.x, h - aPos.y * aPlace.z * 0.06, xz.y);
  vUv = (xz - uMap.xy) / (uMap.z * vec2(uHSize - 1));
  vCol = vec4(1.0);
  vMat = uvec4(0u);
  gl_Position = uVP * vec4(vWorld, 1.0);
}`,
  TERRAIN_FS: `${head}${env}
in vec3 vWorld; in vec3 vNrm; in vec2 vUv; in vec4 vCol; flat in uvec4 vMat;
uniform sampler2DArray uGround;
uniform sampler2D uSplat0;
uniform sampler2D uSplat1;
uniform sampler2D uTint;
out vec4 colour;
void main() {
  vec2 wobble = (vec2(noise(vWorld.xz * 0.16), noise(vWorld.zx * 0.16 + 9.0)) - 0.5) * 0.0042;
  vec4 a = texture(uSplat0, vUv + wobble), b = texture(uSplat1, vUv + wobble);
  vec2 uv = vWorld.xz * 0.21, wide = vWorld.zx * 0.047;
  vec2 dx = dFdx(uv), dy = dFdy(uv);
  float w[8] = float[8](a.x, a.y, a.z, a.w, b.x, b.y, b.z, b.w);
  vec3 sum = vec3(0.0);
  float all = 0.0;
  for (int i = 0; i < 8; i++) {
    if (w[i] < 0.03) continue;
    vec3 near = textureGrad(uGround, vec3(uv, float(i)), dx, dy).rgb;
    vec3 far = textureGrad(uGround, vec3(wide, float(i)), dx * 0.22, dy * 0.22).rgb;
    float k = w[i] * (0.35 + near.g);
    sum += mix(near, far, 0.42) * k;
    all += k;
  }
  vec3 c = plain(sum / max(all, 0.001)) * texture(uTint, vUv).rgb * 1.9921875;
  c *= (0.56 + 0.36 * noise(vWorld.xz * 0.035)) * (0.8 + 0.34 * noise(vWorld.xz * 0.45));
  vec3 n = normalize(vNrm);
  c = mix(c, c * 0.5, uFog.z * 0.6);
  float wet = smoothstep(0.7, -0.2, vWorld.y);
  c *= 1.0 - 0.45 * wet;
  colour = vec4(shown(air(lit(c, vWorld, n, 0.0), vWorld)), 1.0);
}`,
  SKY_VS: `${head}
uniform mat4 uInvVP;
out vec3 vDir;
void main() {
  vec2 p = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2) * 2.0 - 1.0;
  vec4 far = uInvVP * vec4(p, 1.0, 1.0), near = uInvVP * vec4(p, -1.0, 1.0);
  vDir = far.xyz / far.w - near.xyz / near.w;
  gl_Position = vec4(p, 1.0, 1.0);
}`,
  SKY_FS: `${head}${env}
in vec3 vDir;
uniform vec4 uSky;  // cloud, dark, day, wind
uniform vec3 uMoonDir;
out vec4 colour;
void main() {
  vec3 d = normalize(vDir);
  float up = max(d.y, 0.0);
  vec3 zenith = mix(vec3(0.007, 0.012, 0.03), vec3(0.115, 0.25, 0.52), uSky.z);
  zenith = mix(zenith, vec3(0.3) * (0.15 + uSky.z * 0.8), uSky.y + uSky.x * 0.22);
  vec3 c = mix(uFogCol, zenith, pow(up, 0.48));
  float sun = max(dot(d, uSunDir), 0.0);
  float clear = 1.0 - uSky.x * 0.75;
  c += uSunCol * (pow(sun, 900.0) * 8.0 * clear + pow(sun, 40.0) * 0.22 + pow(sun, 5.0) * 0.07) * (1.0 - uFog.w);
  float night = uFog.w;
  if (night > 0.05 && d.y > 0.0) {
    vec2 s = d.xz / (0.4 + d.y) * 190.0;
    float star = step(0.9965, hash(floor(s))) * smoothstep(0.5, 0.1, length(fract(s) - 0.5));
    c += star * night * clear * (0.5 + 0.5 * sin(uTime * 2.0 + hash(floor(s)) * 60.0)) * 0.9;
    float moon = dot(d, uMoonDir);
    c += vec3(0.85, 0.9, 1.0) * (smoothstep(0.9993, 0.99945, moon) * 1.3 + pow(max(moon, 0.0), 160.0) * 0.08) * night * clear;
  }
  if (d.y > 0.015) {
    vec2 p = d.xz / (d.y + 0.11) * 1.5 + uTime * 0.004 * (0.4 + uSky.w);
    float body = fbm(p) * 0.72 + fbm(p * 2.7 + 4.0) * 0.28;
    float cover = smoothstep(0.72 - uSky.x * 0.5, 0.94 - uSky.x * 0.34, body);
    float thick = smoothstep(0.5, 1.0, fbm(p + uSunDir.xz * 0.14));
    vec3 bright = (uSunCol * 0.5 + uAmbSky * 1.5) * (1.05 - 0.5 * thick) * (1.0 - 0.5 * uSky.y);
    c = mix(c, bright, cover * smoothstep(0.015, 0.2, d.y) * 0.92);
  }
  colour = vec4(shown(c), 1.0);
}`,
  WATER_VS: `${head}
layout(location = 0) in vec3 aPos;
uniform mat4 uVP;
uniform float uLevel;
out vec3 vWorld;
void main() {
  vWorld = vec3(aPos.x, uLevel, aPos.z);
  gl_Position = uVP * vec4(vWorld, 1.0);
}`,
  WATER_FS: `${head}${env}
in vec3 vWorld;
uniform sampler2D uHeight;
uniform vec4 uMap;
uniform ivec2 uHSize;
uniform float uLevel;
uniform vec3 uWaterDeep;
uniform vec3 uWaterShallow;
uniform vec4 uSky;
out vec4 colour;
float high(ivec2 at) { return texelFetch(uHeight, clamp(at, ivec2(0), uHSize - 1), 0).r; }
void main() {
  vec2 f = (vWorld.xz - uMap.xy) / uMap.z;
  ivec2 i = ivec2(floor(f));
  vec2 t = f - vec2(i);
  float bed = mix(mix(high(i), high(i + ivec2(1, 0)), t.x), mix(high(i + ivec2(0, 1)), high(i + ivec2(1, 1)), t.x), t.y);
  float deep = uLevel - bed;
  if (deep < 0.0) discard;
  vec2 p = vWorld.xz;
  float far = length(vWorld - uEye);
  float calm = 1.0 / (1.0 + far * 0.012);
  vec2 flow = vec2(-0.25, 0.5) * uTime;
  float e = 0.35, h0 = fbm(p * 0.22 + flow * 0.3) + fbm(p * 0.9 + flow) * 0.35;
  float hx = fbm((p + vec2(e, 0)) * 0.22 + flow * 0.3) + fbm((p + vec2(e, 0)) * 0.9 + flow) * 0.35;
  float hz = fbm((p + vec2(0, e)) * 0.22 + flow * 0.3) + fbm((p + vec2(0, e)) * 0.9 + flow) * 0.35;
  vec3 n = normalize(vec3((h0 - hx) * (0.7 + uSky.w) * calm, 1.0, (h0 - hz) * (0.7 + uSky.w) * calm));
  vec3 look = normalize(vWorld - uEye);
  float fresnel = 0.04 + 0.96 * pow(1.0 - max(dot(-look, n), 0.0), 4.0);
  vec3 r = reflect(look, n);
  vec3 sky = mix(uFogCol, mix(vec3(0.01, 0.014, 0.03), vec3(0.13, 0.26, 0.5), uSky.z), pow(max(r.y, 0.0), 0.6));
  vec3 body = mix(uWaterShallow, uWaterDeep, clamp(deep * 0.4, 0.0, 1.0)) * (uAmbSky + uSunCol * max(uSunDir.y, 0.0) * 0.6);
  vec3 c = mix(body, sky, fresnel * 0.85);
  c += uSunCol * pow(max(dot(r, uSunDir), 0.0), 180.0) * 2.4;
  float foam = smoothstep(0.5, 0.0, deep) * (0.35 + 0.65 * noise(p * 1.4 + flow));
  c = mix(c, (uAmbSky + uSunCol * 0.6) * 0.8, foam * 0.5);
  colour = vec4(shown(air(c, vWorld)), clamp(0.35 + deep * 0.5 + fresnel * 0.5, 0.0, 0.97));
}`,
  SPRITE_VS: `${head}
layout(location = 0) in vec3 aPos;
layout(location = 1) in vec2 aUv;
layout(location = 3) in vec4 aCol;
layout(location = 4) in float aKind;
uniform mat4 uVP;
out vec2 vUv; out vec4 vCol; out float vKind; out vec3 vWorld;
void main() { vUv = aUv; vCol = aCol; vKind = aKind; vWorld = aPos; gl_Position = uVP * vec4(aPos, 1.0); }`,
  SPRITE_FS: `${head}${env}
in vec2 vUv; in vec4 vCol; in float vKind; in vec3 vWorld;
out vec4 colour;
void main() {
  vec2 p = vUv * 2.0 - 1.0;
  float r = length(p), a;
  if (vKind < 0.5) a = smoothstep(1.0, 0.1, r) * (0.6 + 0.4 * noise(vUv * 5.0 + vCol.rg * 9.0));
  else if (vKind < 1.5) a = pow(max(1.0 - r, 0.0), 1.6);
  else if (vKind < 2.5) a = pow(max(1.0 - abs(p.y), 0.0), 2.0);
  else a = step(r, 0.8);
  vec3 c = vCol.rgb;
  if (vKind < 0.5 || vKind > 2.5) c *= uAmbSky + uSunCol * 0.55 + 0.05;
  colour = vec4(shown(air(c, vWorld)), a * vCol.a);
}`,
} as const;
