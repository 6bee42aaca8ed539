/** Light comes from the viewer's left, whichever way he looks: so things can keep their pictures. */
const SUN = [-0.52, 0.72, 0.46] as const;

/**
 * Turns a model for one of its pictures and projects it without perspective, seen from 30 degrees
 * above the ground. Models have z up, so z becomes p.y here; the 45 degree turn then gives right
 * and near. Depth falls toward the viewer, and picture y grows downward, hence the minus on
 * height. With uFlat set, a point slides along the ground by its height and is laid flat: height 2
 * goes 1.054 right and 0.85 away. castVertex uses the same factors, so things and houses throw
 * shadows the same way.
 */
export const bakeVertex = `
layout(location=0) in vec3 aPos; layout(location=1) in vec3 aNormal; layout(location=2) in vec4 aColour; layout(location=3) in vec2 aUV;
uniform vec4 uTurn; // side x, side z, front x, front z
uniform vec4 uPlace; // pixels for a unit, left, top, half of the page
uniform float uFlat;
out vec3 vNormal; out vec4 vColour; out vec2 vUV; out float vDepth;
const float S = 0.70710678;
void main() {
  vec3 p = vec3(aPos.x * uTurn.x + aPos.y * uTurn.z, aPos.z, aPos.x * uTurn.y + aPos.y * uTurn.w);
  vec3 n = vec3(aNormal.x * uTurn.x + aNormal.y * uTurn.z, aNormal.z, aNormal.x * uTurn.y + aNormal.y * uTurn.w);
  vec2 ground = vec2((p.x - p.z) * S, (p.x + p.z) * S); // right, near
  float high = p.y;
  if (uFlat > 0.5) { ground += vec2(0.62, -0.5) * high * 0.85; high = 0.0; }
  vDepth = -ground.y * 0.8660254 - high * 0.5;
  vec2 at = vec2(ground.x, ground.y * 0.5 - high * 0.8660254) * uPlace.x - uPlace.yz;
  gl_Position = vec4(at / uPlace.w - 1.0, vDepth / 16.0, 1.0);
  vNormal = vec3((n.x - n.z) * S, n.y, (n.x + n.z) * S);
  vColour = aColour; vUV = aUV;
}`;
/**
 * Writes two pictures at once, colour and data. A normal facing away from the viewer is flipped,
 * so thin sheets are lit from both sides. The alpha of a vertex colour says how far a spot ignores
 * shading; it is also stored in blue, to resist the light of the room later. Depth from -12 to 12
 * is split over red and green for precision: 3 becomes 0.625 * 255 = 159.375, stored as 159 and
 * 0.375. Alpha 1 in the data marks a pixel that has depth.
 */
export const bakeFragment = `
in vec3 vNormal; in vec4 vColour; in vec2 vUV; in float vDepth;
uniform sampler2D uAtlas; uniform float uFlat;
layout(location=0) out vec4 oColour; layout(location=1) out vec4 oData;
void main() {
  vec4 cell = texture(uAtlas, vUV);
  if (cell.a < 0.35) discard;
  vec3 n = normalize(vNormal);
  if (n.z * 0.866 + n.y * 0.5 < 0.0) n = -n;
  float lit = max(dot(n, vec3(${SUN.join(',')})), 0.0);
  float form = 0.56 + 0.52 * lit + 0.08 * n.y;
  vec3 base = cell.rgb * vColour.rgb;
  vec3 cool = vec3(0.94, 0.97, 1.06);
  oColour = uFlat > 0.5 ? vec4(1.0) : vec4(mix(base * form * mix(cool, vec3(1.04, 1.01, 0.95), lit), base, vColour.a), 1.0);
  float d = clamp(vDepth / 24.0 + 0.5, 0.0, 0.9999) * 255.0;
  oData = vec4(floor(d) / 255.0, fract(d), vColour.a, 1.0);
}`;

/**
 * Places a stored picture so that its anchor falls on the projected point. iRect is left, top,
 * width and height on the page; iInfo is layer, anchor x, anchor y and room. For a picture of 40
 * by 60 with its anchor at 20, 50, the last corner lands 20 pixels right and 10 below at ratio 1.
 * The shift is added without regard to at.w, which suits a projection without perspective. All
 * corners carry the depth of the anchor.
 */
export const spriteVertex = `
layout(location=0) in vec2 aCorner; layout(location=1) in vec3 iPos; layout(location=2) in vec4 iRect; layout(location=3) in vec4 iInfo;
uniform mat4 uM; uniform vec2 uSize; uniform float uRatio;
out vec3 vUV; flat out int vRoom; out float vBase;
void main() {
  vec4 at = uM * vec4(iPos, 1.0);
  vec2 shift = (aCorner * iRect.zw - iInfo.yz) * uRatio;
  at.xy += vec2(shift.x, -shift.y) * 2.0 / uSize;
  vUV = vec3(iRect.xy + aCorner * iRect.zw, iInfo.x);
  vRoom = int(iInfo.w + 0.5);
  vBase = at.z;
  gl_Position = at;
}`;
/**
 * Gives a flat picture its shape back: each pixel's stored depth is unpacked, 159 and 0.375 giving
 * 3 again, and added to that of the anchor, so a table can stand partly behind a wall. The data is
 * fetched unfiltered, because averaging the two halves of a packed number would give a wrong
 * depth. Colour is divided by alpha to undo the weakening at soft edges. The room's light is
 * blended toward white by the blue channel, so glowing parts stay bright at night.
 */
export const spriteFragment = `
in vec3 vUV; flat in int vRoom; in float vBase;
uniform sampler2DArray uColour; uniform sampler2DArray uData; uniform vec3 uRooms[40]; uniform float uRange;
out vec4 oColour;
void main() {
  vec2 size = vec2(textureSize(uColour, 0).xy);
  vec4 colour = texture(uColour, vec3(vUV.xy / size, vUV.z));
  if (colour.a < 0.5) discard;
  vec4 data = texelFetch(uData, ivec3(ivec2(vUV.xy), int(vUV.z)), 0);
  // At its edge a soft picture reaches over pixels that have no depth: the next one lends its own.
  for (int i = 0; i < 4 && data.a < 0.5; i++) data = texelFetch(uData, ivec3(ivec2(vUV.xy) + ivec2((i & 1) * 2 - 1, (i & 2) - 1) * ivec2(i < 2 ? 1 : 0, i < 2 ? 0 : 1), int(vUV.z)), 0);
  if (data.a < 0.5) discard;
  float d = ((data.r * 255.0 + data.g) / 255.0 - 0.5) * 24.0;
  gl_FragDepth = clamp((vBase + d / uRange) * 0.5 + 0.5, 0.0, 1.0);
  vec3 light = uRooms[vRoom];
  oColour = vec4(colour.rgb / colour.a * mix(light, vec3(1.0), data.b), 1.0);
}`;
/** The same pictures as shadows on the ground: red outdoors, green in rooms. */
export const shadeFragment = `
in vec3 vUV; flat in int vRoom; in float vBase;
uniform sampler2DArray uColour;
out vec4 oColour;
void main() {
  vec2 size = vec2(textureSize(uColour, 0).xy);
  float a = texture(uColour, vec3(vUV.xy / size, vUV.z)).a;
  if (a < 0.4) discard;
  oColour = vRoom > 0 ? vec4(0.0, a, 0.0, 1.0) : vec4(a, 0.0, 0.0, 1.0);
}`;

/**
 * The locations must match the four attributes set up in Render.houseMesh. The normal is turned
 * into the viewer's frame, right, up and near, in which SUN is given; with the viewer along z,
 * uView = (0, 1), it stays as it is.
 */
export const houseVertex = `
layout(location=0) in vec3 aPos; layout(location=1) in vec2 aUV; layout(location=2) in vec3 aNormal; layout(location=3) in vec4 aInfo; // shade, style, room, flags
uniform mat4 uM; uniform vec4 uView; // toward the viewer x, z
out vec2 vUV; out vec3 vNormal; out vec4 vInfo; out vec3 vPos;
void main() {
  vUV = aUV; vInfo = aInfo; vPos = aPos;
  vNormal = vec3(aNormal.x * uView.y - aNormal.z * uView.x, aNormal.y, aNormal.x * uView.x + aNormal.z * uView.y);
  gl_Position = uM * vec4(aPos, 1.0);
}`;
/**
 * Reads two texels from the style table: the colour, then the layer and scale. A scale byte of 15
 * times 25.5 / 255 gives 1.5, the length over which the pattern repeats. Room light and the green
 * shadows, which fall on upward faces only, apply inside the viewed house; everything else takes
 * light 0, outdoors. Flag 4 replaces the surface by glass. Whether a pane is lit comes from its
 * position, so it does not flicker between frames; about 62 percent glow at night, and none in the
 * viewed house. Flag 1 darkens whatever came before.
 */
export const houseFragment = `
in vec2 vUV; in vec3 vNormal; in vec4 vInfo; in vec3 vPos;
uniform sampler2D uStyle; uniform sampler2DArray uPattern; uniform sampler2D uMask; uniform vec2 uSize;
uniform vec3 uRooms[40]; uniform float uNight; uniform float uActive;
out vec4 oColour;
float hash(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }
void main() {
  int row = int(vInfo.y + 0.5);
  vec4 tint = texelFetch(uStyle, ivec2(0, row), 0);
  vec4 more = texelFetch(uStyle, ivec2(1, row), 0); // pattern, size, kind
  vec4 cell = texture(uPattern, vec3(vUV / (more.g * 25.5), floor(more.r * 255.0 + 0.5)));
  vec3 base = tint.rgb * cell.rgb;
  vec3 n = normalize(vNormal);
  int flags = int(vInfo.w + 0.5);
  float lit = max(dot(n, vec3(${SUN.join(',')})), 0.0);
  int room = int(vInfo.z + 0.5);
  bool isIn = room > 0 && uActive > 0.5;
  vec3 light = isIn ? uRooms[room] * (0.7 + 0.16 * n.y + 0.2 * lit) : uRooms[0] * (0.6 + 0.5 * lit + 0.05 * n.y);
  vec4 mask = texture(uMask, gl_FragCoord.xy / uSize);
  if (isIn && n.y > 0.5) light *= 1.0 - 0.34 * mask.g;
  vec3 colour = base * light * vInfo.x;
  if ((flags & 4) != 0) { // Glass: the sky by day, a lamp by night.
    vec2 pane = floor(vPos.xz * 0.5) + floor(vPos.y / 2.6);
    float on = step(hash(pane), 0.62) * uNight * (1.0 - uActive); // Whoever looks out sees the night.
    float gleam = smoothstep(0.35, 0.5, fract(vUV.x * 0.45 + vUV.y * 0.6)) * 0.16;
    colour = mix(vec3(0.34, 0.46, 0.55) * uRooms[0] + gleam * uRooms[0], vec3(1.0, 0.82, 0.5) * (0.86 + 0.14 * hash(pane + 3.0)), on);
  }
  if ((flags & 1) != 0) colour *= 0.62;
  oColour = vec4(colour, 1.0);
}`;
/**
 * Presses a house flat onto the ground, 0.02 above it, along the direction of the light. uView
 * points toward the viewer, so right is found by a quarter turn. A corner 2 high moves 1.7 * 0.62
 * = 1.054 to the right and 0.85 away. Parts below the ground count as height 0, or their shadow
 * would fall the opposite way. Keep the factors equal to those in bakeVertex.
 */
export const castVertex = `
layout(location=0) in vec3 aPos; layout(location=3) in vec4 aInfo;
uniform mat4 uM; uniform vec4 uView;
void main() {
  float high = max(aPos.y, 0.0) * 0.85;
  vec2 right = vec2(uView.y, -uView.x);
  vec2 at = aPos.xz + (right * 0.62 - uView.xy * 0.5) * high;
  gl_Position = uM * vec4(at.x, 0.02, at.y, 1.0);
}`;
/**
 * Full red is the strongest outdoor shadow; under the MAX blending of the mask nothing drawn later
 * can weaken it.
 */
export const castFragment = `out vec4 oColour; void main() { oColour = vec4(1.0, 0.0, 0.0, 1.0); }`;

/**
 * Ground deeper than -0.28 is drawn at that level, which gives a flat surface there. The true
 * position is still passed on, and the fragment shader takes the slope from it, so a dip keeps its
 * shading although it is drawn level.
 */
export const groundVertex = `
layout(location=0) in vec3 aPos;
uniform mat4 uM;
out vec3 vPos;
void main() { vPos = aPos; gl_Position = uM * vec4(aPos.x, max(aPos.y, -0.28), aPos.z, 1.0); }`;
/** Each tile has a paint; what is grown or washed runs into its neighbours, what is built does not. */
export const groundFragment = `
in vec3 vPos;
uniform sampler2D uPaint; uniform sampler2D uMask; uniform vec2 uSize; uniform vec3 uRooms[40]; uniform float uTime; uniform vec3 uSky; uniform float uDetail;
out vec4 oColour;
float hash(vec2 p) { vec3 q = fract(vec3(p.xyx) * 0.1031); q += dot(q, q.yzx + 33.33); return fract((q.x + q.y) * q.z); }
float noise(vec2 p) { vec2 i = floor(p), f = fract(p); f = f * f * (3.0 - 2.0 * f);
  return mix(mix(hash(i), hash(i + vec2(1, 0)), f.x), mix(hash(i + vec2(0, 1)), hash(i + vec2(1, 1)), f.x), f.y); }
vec4 paintAt(vec2 p) { return texelFetch(uPaint, ivec2(clamp(p, vec2(0.0), vec2(383.0))), 0); }
bool isSoft(int k) { return k < 6 || k == 11 || k == 10; }
void main() {
  vec2 p = vPos.xz;
  vec4 own = paintAt(p);
  int kind = int(own.r * 255.0 + 0.5);
  if (isSoft(kind)) {
    vec2 jitter = vec2(noise(p * 2.3), noise(p * 2.3 + 40.0)) - 0.5 + (vec2(hash(floor(p * 9.0)), hash(floor(p * 9.0) + 7.0)) - 0.5) * 0.35;
    vec4 near = paintAt(p + jitter * 1.1);
    int other = int(near.r * 255.0 + 0.5);
    if (isSoft(other)) kind = other;
  }
  float fine = mix(0.5, hash(floor(p * 14.0)), uDetail);
  float mid = noise(p * 1.7);
  float wide = noise(p * 0.16);
  vec3 c;
  float glint = 0.0;
  if (kind == 0) c = mix(vec3(0.36, 0.52, 0.24), vec3(0.45, 0.6, 0.29), mid * 0.6 + wide * 0.5) * (0.93 + 0.13 * fine);
  else if (kind == 1) c = mix(vec3(0.55, 0.62, 0.3), vec3(0.66, 0.67, 0.36), mid) * (0.92 + 0.14 * fine) + step(0.985, fine) * vec3(0.3, 0.14, 0.1);
  else if (kind == 2) c = mix(vec3(0.26, 0.39, 0.2), vec3(0.34, 0.42, 0.22), mid) * (0.88 + 0.2 * fine);
  else if (kind == 3) c = mix(vec3(0.86, 0.77, 0.55), vec3(0.93, 0.85, 0.64), mid) * (0.96 + 0.06 * fine);
  else if (kind == 4) c = mix(vec3(0.5, 0.5, 0.48), vec3(0.64, 0.62, 0.58), noise(p * 3.1)) * (0.9 + 0.14 * fine);
  else if (kind == 5) {
    // How far the shore is, without steps from tile to tile.
    vec2 q = p - 0.5, f = fract(q);
    float away = mix(mix(paintAt(q).b, paintAt(q + vec2(1, 0)).b, f.x), mix(paintAt(q + vec2(0, 1)).b, paintAt(q + 1.0).b, f.x), f.y);
    vec3 deep = mix(vec3(0.31, 0.62, 0.64), vec3(0.13, 0.38, 0.52), away);
    float wave = sin(p.x * 1.3 + uTime * 0.7 + 2.0 * noise(p * 0.5 + uTime * 0.08)) * sin(p.y * 1.1 - uTime * 0.5 + 2.0 * noise(p * 0.6));
    glint = smoothstep(0.72, 0.98, wave * 0.5 + 0.5 * noise(p * 2.0 + vec2(uTime * 0.4, -uTime * 0.3)) + 0.25) * 0.22;
    float foam = smoothstep(0.1, 0.0, away) * (0.5 + 0.5 * sin(uTime * 0.9 + noise(p) * 6.0)) * 0.35;
    c = mix(deep, uSky, 0.12) + foam;
  } else if (kind == 6) {
    c = vec3(0.33, 0.34, 0.37) * (0.94 + 0.1 * fine) * (0.95 + 0.08 * wide);
    int mark = int(own.g * 255.0 + 0.5);
    int way = mark & 3;
    float across = fract(way == 1 ? p.y : p.x);
    float along = way == 1 ? p.x : p.y;
    int lane = mark >> 2;
    if (way != 3 && lane == 1 && across > 0.94) c = mix(c, vec3(0.93), step(fract(along * 0.35), 0.55));
    if (way != 3 && lane == 2 && across < 0.06) c = mix(c, vec3(0.93), step(fract(along * 0.35), 0.55));
    if (own.a < 0.6 && way != 3) c = mix(c, vec3(0.92), step(0.5, fract((way == 1 ? p.y : p.x) * 0.999 + 0.25)) * 0.85);
  } else if (kind == 7) {
    vec2 slab = abs(fract(p * vec2(1.0)) - 0.5);
    c = vec3(0.74, 0.72, 0.67) * (0.95 + 0.07 * hash(floor(p))) * (0.97 + 0.04 * fine);
    c *= 1.0 - 0.14 * uDetail * step(0.47, max(slab.x, slab.y));
  } else if (kind == 8) {
    vec2 q = p * 1.4; vec2 slab = abs(fract(q + vec2(0.0, 0.5 * mod(floor(q.x), 2.0))) - 0.5);
    c = mix(vec3(0.8, 0.7, 0.57), vec3(0.73, 0.62, 0.52), hash(floor(q + vec2(0.0, 0.5 * mod(floor(q.x), 2.0)))));
    c *= 1.0 - 0.16 * uDetail * step(0.46, max(slab.x, slab.y));
  } else if (kind == 9) c = mix(vec3(0.72, 0.62, 0.46), vec3(0.8, 0.71, 0.55), mid) * (0.92 + 0.12 * fine);
  else if (kind == 10) c = vec3(0.42, 0.31, 0.21) * (0.85 + 0.25 * fine);
  else if (kind == 11) c = mix(vec3(0.42, 0.6, 0.28), vec3(0.47, 0.65, 0.32), step(0.5, fract(p.x * 0.25)) * 0.7 + 0.3 * mid) * (0.95 + 0.09 * fine);
  else c = vec3(0.62, 0.47, 0.31) * (0.86 + 0.2 * step(0.08, fract(p.x * 2.0)));
  vec4 mask = texture(uMask, gl_FragCoord.xy / uSize);
  vec3 n = normalize(cross(dFdx(vPos), dFdy(vPos)));
  n *= sign(n.y);
  float slope = kind == 5 ? 1.0 : 0.62 + 0.42 * n.y + 0.35 * (n.x * -0.3 + n.z * -0.2);
  vec3 light = uRooms[0] * slope * (1.0 - 0.42 * mask.r * (kind == 5 ? 0.4 : 1.0));
  oColour = vec4(c * light + glint * uRooms[0], 1.0);
}`;

/**
 * Bone, scale, turn and place are applied in that order. A vertex follows a single bone, whose
 * number from 0 to 12 travels in the alpha of its colour and is not opacity. Models have y to the
 * front and z up: with uFace = (0, 1) a point 1 ahead of the body ends 1 further along z. The
 * normal skips the scale, as the fragment shader brings it back to length 1. It is then turned to
 * the viewer as in houseVertex.
 */
export const dollVertex = `
layout(location=0) in vec3 aPos; layout(location=1) in vec3 aNormal; layout(location=2) in vec4 aColour; layout(location=3) in vec2 aUV;
uniform mat4 uM; uniform mat4 uBones[13]; uniform vec4 uPlace; uniform vec4 uFace; uniform vec4 uView; // x, y, z, scale; front x, z
out vec3 vNormal; out vec3 vColour; out vec2 vUV;
void main() {
  mat4 bone = uBones[int(aColour.a + 0.5)];
  vec3 p = (bone * vec4(aPos, 1.0)).xyz * uPlace.w;
  vec3 n = mat3(bone) * aNormal;
  vec2 side = vec2(-uFace.y, uFace.x);
  vec3 at = vec3(uPlace.x + p.x * side.x + p.y * uFace.x, uPlace.y + p.z, uPlace.z + p.x * side.y + p.y * uFace.y);
  vec3 wn = vec3(n.x * side.x + n.y * uFace.x, n.z, n.x * side.y + n.y * uFace.y);
  vNormal = vec3(wn.x * uView.y - wn.z * uView.x, wn.y, wn.x * uView.x + wn.z * uView.y);
  vColour = aColour.rgb; vUV = aUV;
  gl_Position = uM * vec4(at, 1.0);
}`;
/**
 * The flip waits until a normal points clearly away, below -0.2, so that rounded limbs do not
 * change their shading abruptly along the outline. One light serves for the whole figure.
 */
export const dollFragment = `
in vec3 vNormal; in vec3 vColour; in vec2 vUV;
uniform sampler2D uAtlas; uniform vec3 uLight;
out vec4 oColour;
void main() {
  vec4 cell = texture(uAtlas, vUV);
  vec3 n = normalize(vNormal);
  if (n.z * 0.866 + n.y * 0.5 < -0.2) n = -n;
  float lit = max(dot(n, vec3(${SUN.join(',')})), 0.0);
  oColour = vec4(cell.rgb * vColour * uLight * (0.62 + 0.48 * lit + 0.06 * n.y), 1.0);
}`;

/**
 * iWalker holds the position and, last, a number that picks the clothes. Three cosines a third of
 * a turn apart make colours between 0.35 and 0.69: 0 gives about 0.69, 0.44, 0.44, a dull red.
 * vHigh is taken before the stretch, so the bands in walkerFragment are in model heights; 0.72
 * there is drawn at 0.864.
 */
export const walkerVertex = `
layout(location=0) in vec3 aPos; layout(location=1) in vec3 aDirection; layout(location=2) in vec4 iWalker;
uniform mat4 uM; uniform vec4 uView;
out float vLit; out vec3 vTone; out float vHigh;
void main() {
  vec3 n = normalize(aDirection); vHigh = aPos.y;
  vec2 turned = vec2(n.x * uView.y - n.z * uView.x, n.x * uView.x + n.z * uView.y);
  vLit = max(dot(vec3(turned.x, n.y, turned.y), vec3(${SUN.join(',')})), 0.0);
  float t = iWalker.w;
  vTone = 0.52 + 0.17 * cos(6.283 * (t + vec3(0.0, 0.33, 0.67)));
  gl_Position = uM * vec4(aPos * vec3(1.35, 1.2, 1.35) + iWalker.xyz, 1.0);
}`;
/**
 * Height alone decides what a spot is, so the model needs no texture. Trousers reuse the shirt's
 * tone with red and blue swapped and darkened, and hair takes its brightness from the green part.
 */
export const walkerFragment = `
in float vLit; in vec3 vTone; in float vHigh; uniform vec3 uSky; out vec4 oColour;
void main() {
  // Trousers, a shirt, a face, and hair.
  vec3 tone = vHigh < 0.72 ? vTone.bgr * 0.45 : vHigh < 1.38 ? vTone : vHigh < 1.62 ? vec3(0.86, 0.66, 0.52) : vec3(0.42, 0.28, 0.17) * (0.2 + 1.5 * vTone.g);
  oColour = vec4(tone * uSky * (0.65 + 0.5 * vLit), 1.0); }`;

/**
 * The sign of the radius tells where the shadow falls: -0.4 makes a square 0.8 wide in a room, 0.4
 * the same outdoors. It lies 0.02 above the given height.
 */
export const blobVertex = `
layout(location=0) in vec2 aCorner; layout(location=1) in vec4 iBlob; // x, y, z, radius; negative in rooms
uniform mat4 uM; out vec2 vAt; out float vIn;
void main() {
  vAt = aCorner * 2.0 - 1.0; vIn = step(iBlob.w, 0.0);
  float r = abs(iBlob.w);
  gl_Position = uM * vec4(iBlob.x + vAt.x * r, iBlob.y + 0.02, iBlob.z + vAt.y * r, 1.0);
}`;
/**
 * Uses the mask's two channels as shadeFragment does, green for rooms and red for outdoors, and
 * drops pixels too faint to matter.
 */
export const blobFragment = `
in vec2 vAt; in float vIn; out vec4 oColour;
void main() { float a = smoothstep(1.0, 0.35, length(vAt)); if (a < 0.02) discard; oColour = vIn > 0.5 ? vec4(0.0, a, 0.0, 1.0) : vec4(a, 0.0, 0.0, 1.0); }`;

/**
 * Turns the marker about its upright axis, then scales it, then moves it to the centre. In this
 * order it spins in place. The fourth number of a vertex is its brightness.
 */
export const markVertex = `
layout(location=0) in vec4 aPos;
uniform mat4 uM; uniform vec3 uCenter; uniform float uMark; uniform float uSpin;
out float vShade;
void main() {
  float c = cos(uSpin), s = sin(uSpin);
  vec3 p = vec3(aPos.x * c - aPos.z * s, aPos.y, aPos.x * s + aPos.z * c) * uMark;
  vShade = aPos.w;
  gl_Position = uM * vec4(uCenter + p, 1.0);
}`;
/**
 * No light of sun or room enters here, so the marker looks the same by day and night.
 */
export const markFragment = `in float vShade; uniform vec3 uColor; out vec4 oColour; void main() { oColour = vec4(uColor * vShade, 1.0); }`;
