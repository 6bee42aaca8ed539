/*
 * Builds the GLSL sources for the whole picture as strings put together from shared pieces: a
 * head, optional defines, common uniforms and functions, then the stage's own code. Material
 * numbers from MAT are written into the text, so a batch and the branches that read it must use
 * the same numbering. Solid surfaces go one way: fetch a colour, square it, multiply by light, let
 * hazed mix in the air, and let shown apply exposure and take roots. The full-screen passes work
 * on such finished pictures, and mirrored squares what it reads before mixing it with light.
 */
import { MAT } from '../scene/batch.ts';

/**
 * The version line has to be the very first text of a shader, so it follows the backtick directly
 * and each source starts with this piece; defines may only come after it. Array and shadow
 * samplers have no default precision in GLSL ES 3.00, nor have floats in a fragment shader, and
 * would not compile without these lines. uVP and uEye are declared in both stages of some
 * programs, and the common precision keeps the two declarations alike, which linking requires.
 */
const head = `#version 300 es
precision highp float;
precision highp int;
precision highp sampler2DArray;
precision highp sampler2DShadow;
`;

/** Light and air, the same for everything that stands in the city. Colours are squared: their roots are shown. */
export const air = `
uniform vec3 uEye, uSunDir, uSunCol, uAmbUp, uAmbDown, uZenith, uHorizon, uGlow, uLampCol;
uniform vec4 uFog; // Density, how fast it thins with height, night, time.
uniform vec4 uWet; // Wetness, rain, mirror is there, exposure.
uniform vec4 uCityRect;
uniform sampler2D uCity, uNoise, uMirror;
uniform mat4 uVP, uShadowVP;
uniform sampler2DShadow uShadow;
uniform vec4 uShadowBias; // On, bias, texel, far.
uniform vec4 uSpots[4], uSpotDirs[4], uLamps[8];
uniform int uSpotCount, uLampCount;

/** Pictures are squared, which would make their colours too loud. */
vec3 calm(vec3 c) {
  c *= c;
  return mix(vec3(dot(c, vec3(0.3, 0.55, 0.15))), c, 0.74);
}
vec3 sky(vec3 d) {
  float up = max(d.y, 0.0);
  vec3 c = mix(uHorizon, uZenith, pow(up, 0.45));
  float s = max(dot(d, uSunDir), 0.0);
  return c + uGlow * (pow(s, 6.0) * 0.25 + pow(s, 60.0) * 0.6) * (1.0 - 0.6 * up);
}
vec3 hazed(vec3 c, vec3 p) {
  vec3 way = p - uEye;
  float far = length(way);
  float thin = exp(-max(0.0, (p.y + uEye.y) * 0.5) * uFog.y);
  float seen = exp(-pow(far * uFog.x, 1.35) * thin);
  vec3 d = way / max(far, 0.01);
  d.y = max(d.y, 0.02) * 0.5;
  return mix(sky(normalize(d)), c, clamp(seen, 0.0, 1.0));
}
vec3 shown(vec3 c) {
  c *= uWet.w;
  c = (c * (2.51 * c + 0.03)) / (c * (2.43 * c + 0.59) + 0.14);
  return sqrt(clamp(c, 0.0, 1.0));
}
float sunlit(vec3 p, vec3 n) {
  if (uShadowBias.x < 0.5) return 1.0;
  vec3 q = (uShadowVP * vec4(p + n * uShadowBias.w, 1.0)).xyz * 0.5 + 0.5;
  vec2 e = min(q.xy, 1.0 - q.xy);
  float inside = smoothstep(0.0, 0.06, min(e.x, e.y));
  if (inside <= 0.0 || q.z > 1.0) return 1.0;
  q.z -= uShadowBias.y;
  float t = uShadowBias.z;
#ifdef FINE
  float s = texture(uShadow, q + vec3(t, t * 0.4, 0)) + texture(uShadow, q + vec3(-t * 0.4, t, 0))
    + texture(uShadow, q + vec3(-t, -t * 0.4, 0)) + texture(uShadow, q + vec3(t * 0.4, -t, 0));
  s *= 0.25;
#else
  float s = texture(uShadow, q);
#endif
  return mix(1.0, s, inside);
}
/** What the place is like: lamp light, how much of the sky houses take, height of the ground. */
vec4 place(vec3 p) { return texture(uCity, (p.xz - uCityRect.xy) * uCityRect.zw); }

vec3 lightAt(vec3 p, vec3 n, vec4 here, float soft) {
  float high = p.y - here.b * 25.5;
  float open = 1.0 - here.g * clamp(1.0 - high / 17.0, 0.0, 1.0) * 0.72;
  vec3 light = mix(uAmbDown, uAmbUp, n.y * 0.5 + 0.5) * open;
  float turned = dot(n, uSunDir);
  turned = mix(max(turned, 0.0), turned * 0.4 + 0.5, soft);
  if (turned > 0.0) light += uSunCol * turned * sunlit(p, n);
  light += uLampCol * here.r * exp(-max(high - 2.0, 0.0) * 0.16) * (0.7 + 0.3 * n.y);
  for (int i = 0; i < uSpotCount; i++) {
    vec3 way = uSpots[i].xyz - p;
    float d = length(way);
    float cone = smoothstep(0.8, 0.985, dot(-way / d, uSpotDirs[i].xyz));
    light += vec3(1.0, 0.94, 0.8) * uSpots[i].w * cone * (0.25 + 0.75 * max(dot(n, way / d), 0.0)) / (1.0 + d * d * 0.006);
  }
  for (int i = 0; i < uLampCount; i++) {
    vec3 way = uLamps[i].xyz - p;
    float near = max(0.0, 1.0 - length(way) / uLamps[i].w);
    light += vec3(1.0, 0.22, 0.12) * near * near * 0.5;
  }
  return light;
}
/** What one sees in a wet street or a pane: the last picture, upside down, or the sky. */
vec3 mirrored(vec3 r, float blur) {
  vec3 c = sky(r);
  if (uWet.z < 0.5) return c;
  vec4 q = uVP * vec4(uEye + r * 900.0, 1.0);
  if (q.w <= 0.0) return c;
  vec2 s = q.xy / q.w * 0.5 + 0.5;
  vec2 e = min(s, 1.0 - s);
  float inside = smoothstep(0.0, 0.08, min(e.x, e.y));
  vec3 seen = texture(uMirror, s).rgb;
  return mix(c, seen * seen * 1.25, inside);
}
`;

/**
 * Attribute places are fixed numbers, so one buffer layout can serve city, things, leaves and
 * shadows. uVP is left out because each user declares it in front. The fourth part of aNm is no
 * direction but a material number: 5 arrives as 5/127, and times 127 plus 0.5, cut to an integer,
 * gives 5 again. It travels flat, as integers between stages must. The alpha of aCol changes its
 * meaning with pass and material: a texture layer for the city, opacity for glass, half width for
 * cards, looseness for leaves.
 */
const vertex = `
uniform mat4 uModel;
layout(location = 0) in vec3 aPos;
layout(location = 1) in vec2 aUv;
layout(location = 2) in vec4 aNm;
layout(location = 3) in vec4 aCol;
out vec3 vPos, vN;
out vec2 vUv;
out vec4 vCol;
flat out int vMat;
`;

/**
 * Positions are already in world coordinates, so uModel plays no part here. In cityFragment the
 * interpolated alpha is rounded to a layer, 12/255 giving 12, so all corners of a triangle must
 * carry the same layer or the picture changes across it. With WALLS defined, the picture's own
 * alpha says where glass is by (1 - alpha) * 2: 1 is wall, 0.75 half glass, 0.5 or less full
 * glass. Paint tints the wall part only.
 */
export const cityVertex = `${head}uniform mat4 uVP;${vertex}
void main() {
  vPos = aPos;
  vN = aNm.xyz;
  vUv = aUv;
  vCol = aCol;
  vMat = int(aNm.w * 127.0 + 0.5);
  gl_Position = uVP * vec4(aPos, 1.0);
}`;

/**
 * Names and types must match the outs of the vertex piece for the two stages to link. On streets
 * the order of steps matters: noise alters the colour before calm squares it, and puddles are
 * found from the normal before that normal is roughened, since a disturbed one could fail the
 * flatness test. Soil keeps a quarter of the wetness. At wetness 1 on flat ground a puddle starts
 * where the mixed noise passes 0.42 and is full at 0.52; at 0 the product with wet leaves none.
 */
const fragment = `
in vec3 vPos, vN;
in vec2 vUv;
in vec4 vCol;
flat in int vMat;
out vec4 result;
`;

/** What a city is proud of stands in its own light at night, from below. */
const flood = 'vec3 flood(vec3 n) { return vec3(1.0, 0.77, 0.48) * uFog.z * (0.62 - 0.38 * n.y); }';

/** Streets, grounds, roofs and walls. */
export const cityFragment = (defines: string) => `${head}${defines}${air}
uniform sampler2DArray uTex;${fragment}
${flood}
vec3 proud(vec3 n) { return vMat == ${MAT.FLOODLIT} ? flood(n) * 0.5 : vec3(0.0); }
void main() {
  float layer = floor(vCol.a * 255.0 + 0.5);
  vec4 t = texture(uTex, vec3(vUv, layer));
  vec3 n = normalize(vN);
  vec3 v = normalize(vPos - uEye);
  vec4 here = place(vPos);
  float far = length(vPos - uEye);
#ifdef WALLS
  float glass = clamp((1.0 - t.a) * 2.0, 0.0, 1.0);
  vec3 paint = vCol.rgb;
  vec3 c = mix(t.rgb * paint, t.rgb, glass);
  c = calm(c);
  vec3 light = lightAt(vPos, n, here, 0.0) + proud(n);
  vec3 lit = c * light;
  if (glass > 0.01) {
    vec3 r = reflect(v, n);
    float f = 0.12 + 0.88 * pow(1.0 - abs(dot(v, n)), 4.0);
    vec3 back = sky(vec3(r.x, abs(r.y) + 0.02, r.z));
    lit = mix(lit, mix(c * light * 0.6, back * (1.0 - 0.5 * here.g), f), glass);
    // Somebody is at home: each window decides for itself.
    vec2 cell = floor(vUv * 4.0);
    float own = fract(sin(dot(cell, vec2(12.9898, 78.233)) + layer * 3.1) * 43758.5453);
    if (own < uFog.z * 0.46) {
      vec3 lamp = mix(vec3(1.0, 0.62, 0.26), vec3(0.75, 0.82, 1.0), step(0.9, fract(own * 57.0)));
      vec2 in4 = fract(vUv * 4.0);
      float room = 0.55 + 0.45 * smoothstep(0.9, 0.2, in4.y) + 0.3 * fract(own * 91.0);
      lit = mix(lit, lamp * room * uFog.z * 1.15 * (0.4 + t.rgb * 1.6), glass * 0.92);
    }
  }
#else
  vec3 c = t.rgb * vCol.rgb;
  vec4 rough = texture(uNoise, vPos.xz * 0.37);
  vec4 broad = texture(uNoise, vPos.xz * 0.021);
  float near = clamp(1.0 - far / 70.0, 0.0, 1.0);
  bool isRoof = vMat == 0 || vMat == ${MAT.LAMP} || vMat == ${MAT.FLOODLIT};
  if (!isRoof) {
    float close = clamp(1.0 - far / 26.0, 0.0, 1.0);
    // Turned against each other, so that no squares are seen.
    vec4 fine = texture(uNoise, mat2(0.81, 0.59, -0.59, 0.81) * vPos.xz * 0.77);
    c *= 1.0 + (rough.r - 0.5) * 0.16 * near + (broad.g - 0.5) * 0.16 + (fine.b + fine.r - 1.0) * (vMat == ${MAT.SOIL} ? 0.3 : 0.13) * near;
    c *= 1.0 + (texture(uNoise, mat2(0.34, 0.94, -0.94, 0.34) * vPos.xz * 2.3).b - 0.5) * (vMat == ${MAT.SOIL} ? 0.6 : 0.24) * close;
  }
  c = calm(c);
  float isSoil = vMat == ${MAT.SOIL} ? 1.0 : 0.0;
  float wet = uWet.x * (1.0 - 0.75 * isSoil);
  float flatness = smoothstep(0.9, 0.99, n.y);
  float puddle = smoothstep(0.66 - 0.24 * wet, 0.72 - 0.2 * wet, broad.r * 0.55 + rough.b * 0.3 + broad.b * 0.2) * wet * flatness;
  c *= 1.0 - 0.5 * wet;
  if (!isRoof && near > 0.0) n = normalize(n + vec3(rough.g - 0.5, 0.0, rough.b - 0.5) * 0.22 * near * (1.0 - puddle));
  vec3 light = lightAt(vPos, n, here, 0.0) + proud(n);
  vec3 lit = vMat == ${MAT.LAMP} ? c * (1.1 + 1.6 * uFog.z) : c * light;
  if (wet > 0.01 && !isRoof) {
    vec3 up = normalize(vec3(0.0, 1.0, 0.0) + vec3(rough.r - 0.5, 0.0, rough.g - 0.5) * mix(0.16, 0.012 + uWet.y * 0.03, puddle));
    float f = 0.03 + 0.97 * pow(1.0 - max(dot(-v, up), 0.0), 5.0);
    vec3 r = reflect(v, up);
    r.y = abs(r.y);
    lit = mix(lit, mirrored(r, 1.0 - puddle), clamp(f * mix(0.5 * wet, 1.0, puddle), 0.0, 0.9));
    lit += uSunCol * pow(max(dot(r, uSunDir), 0.0), 90.0) * wet * sunlit(vPos, n) * 0.7;
  }
#endif
  result = vec4(shown(hazed(lit, vPos)), 1.0);
}`;

/** Cars, furniture, people: one picture, a place of its own. */
export const thingVertex = `${head}uniform mat4 uVP;${vertex}
out vec3 vLocal;
void main() {
  vec4 p = uModel * vec4(aPos, 1.0);
  vPos = p.xyz;
  vLocal = aPos;
  vN = mat3(uModel) * aNm.xyz;
  vUv = aUv;
  vCol = aCol;
  vMat = int(aNm.w * 127.0 + 0.5);
  gl_Position = uVP * p;
}`;

/**
 * Alpha below 0.4 in the picture cuts holes, except in glass, whose opacity comes from vCol. On
 * paint, the mask's red moves from the first colour to the second and its green lets the picture
 * cover both; without a skin the mask is zero and one plain colour stays. Colours are squared
 * after this choice, before dirt and light. Dirt is found from vLocal, so it stays on the body
 * when the thing moves, and is heaviest low down: with middling noise the factor is 1 at height 0
 * and 0.34 at 0.9.
 */
export const thingFragment = (defines: string) => `${head}${defines}${air}
uniform sampler2D uPic, uMask;
uniform vec3 uPaint1, uPaint2;
uniform float uMetal, uDirt, uSkin, uInside, uFlood;
uniform vec4 uSignals; // Head lamps, brake, reverse, indicator.${fragment}
in vec3 vLocal;
${flood}
void main() {
  vec4 t = texture(uPic, vUv);
  if (t.a < 0.4 && vMat != ${MAT.GLASS}) discard;
  vec3 n = normalize(vN);
  if (!gl_FrontFacing) n = -n;
  vec3 v = normalize(vPos - uEye);
  vec4 here = place(vPos);
  vec3 c = vCol.rgb * t.rgb;
  float alpha = 1.0;
  float shine = 0.0;
  float metal = 0.0;
  bool isPaint = vMat == ${MAT.PAINT} || vMat == ${MAT.PAINT2};
  if (isPaint) {
    vec4 mask = uSkin > 0.5 ? texture(uMask, vUv) : vec4(0.0);
    vec3 base = mix(uPaint1, uPaint2, vMat == ${MAT.PAINT2} ? 1.0 : mask.r);
    c = mix(base * vCol.rgb, t.rgb, mask.g);
    shine = 1.0;
    metal = uMetal;
  } else if (vMat == ${MAT.CHROME}) {
    shine = 2.0;
  } else if (vMat == ${MAT.GLASS}) {
    shine = 1.6;
    alpha = vCol.a;
  } else if (vMat == ${MAT.TRIM}) shine = 0.35;
  c *= c;
  float dirt = isPaint || vMat == ${MAT.TRIM} || vMat == ${MAT.GLASS}
    ? uDirt * clamp(1.15 - vLocal.y * 0.9 + (texture(uNoise, vLocal.zy * 0.9).r - 0.5) * 1.3, 0.0, 1.0) : 0.0;
  c = mix(c, vec3(0.13, 0.10, 0.065), dirt * 0.85);
  shine *= 1.0 - dirt * 0.9;
  vec3 light = lightAt(vPos, n, here, 0.0);
  light = light * (1.0 - uInside) + flood(n) * uFlood;
  vec3 lit = c * light;
  if (shine > 0.0) {
    vec3 r = reflect(v, n);
    float f = 0.045 + 0.955 * pow(1.0 - max(dot(-v, n), 0.0), 5.0);
    // Below the horizon a body shows the street, above it houses and sky.
    vec3 street = (uAmbUp + uSunCol * 0.3) * 0.06;
    vec3 wall = (uAmbUp * 0.35 + uSunCol * 0.08) * 0.35 + uLampCol * here.r * 0.16;
    vec3 around = mix(street, mix(sky(vec3(r.x, max(r.y, 0.01), r.z)), wall, here.g * smoothstep(0.5, 0.1, r.y)), smoothstep(-0.08, 0.06, r.y));
    float k = vMat == ${MAT.CHROME} ? 0.72 : vMat == ${MAT.TRIM} ? f * 0.4 : clamp(f * shine + metal * 0.1, 0.0, 1.0);
    lit = mix(lit, around * (vMat == ${MAT.CHROME} ? vec3(0.94) : mix(vec3(1.0), c * 2.2, metal * 0.5)), k);
    lit += uSunCol * pow(max(dot(r, uSunDir), 0.0), mix(220.0, 40.0, metal)) * mix(1.6, 0.5, metal) * min(shine, 1.0) * sunlit(vPos, n);
    if (vMat == ${MAT.GLASS}) alpha = mix(alpha, 1.0, f);
  }
  if (vMat == ${MAT.LAMP}) lit = c * (1.1 + 1.6 * uFog.z);
  else if (vMat == ${MAT.HEAD}) lit = mix(c * light, vec3(1.6, 1.5, 1.25), uSignals.x * 0.9);
  else if (vMat == ${MAT.TAIL}) lit += c * vec3(1.5, 0.4, 0.3) * (uSignals.x * 0.5 + uSignals.y * 2.2);
  else if (vMat == ${MAT.DIAL} || vMat == ${MAT.SCREEN}) lit = c * mix(light, vec3(1.0), 0.5 + 0.3 * uFog.z);
  else if (vMat == ${MAT.AD}) lit = c * (light + vec3(0.9) * uFog.z * vCol.a);
  else if (vMat == ${MAT.WINDOWS}) {
    // Painted walls say by a trace of transparency where their glass is; some rooms are dark.
    float pane = vCol.a > 0.995 ? 1.0 : smoothstep(0.9994, 0.9972, t.a) * vCol.a;
    float room = vCol.a > 0.995 ? 1.0 : step(0.42, fract(sin(dot(floor(vPos.xyz / vec3(3.1, 3.3, 3.1)), vec3(12.9, 78.2, 37.7))) * 43758.5));
    lit = mix(lit, vec3(1.0, 0.7, 0.35) * 0.7, uFog.z * 0.8 * pane * room);
  }
  result = vec4(shown(hazed(lit, vPos)), alpha);
}`;

/** Leaves move with the wind; a card turns to whoever looks. */
const leafPlace = `
uniform vec3 uSide;
uniform vec4 uWind; // Direction, strength, time.
uniform vec4 uPush; // A place where something brushes by, and how strongly.
uniform vec4 uLod; // Radius, band, 1 for the near meshes, 0.
vec3 swayed(out float high) {
  vec3 p = aPos;
  high = 1.0;
  if (int(aNm.w * 127.0 + 0.5) == ${MAT.CARD}) {
    float wide = aCol.a * 12.0;
    p.xz += uSide.xz * (aNm.x > 0.0 ? wide : -wide);
    high = aNm.y;
  } else if (int(aNm.w * 127.0 + 0.5) == ${MAT.LEAF}) {
    float k = aCol.a * uWind.z;
    float phase = p.x * 0.31 + p.z * 0.27;
    p.xz += uWind.xy * (sin(uWind.w * 1.7 + phase) * 0.24 + sin(uWind.w * 4.1 + phase * 3.0 + p.y) * 0.08 + 0.12) * k;
    p.y += sin(uWind.w * 3.3 + phase * 2.0) * 0.05 * k;
    vec2 way = p.xz - uPush.xy;
    float near = max(0.0, 1.0 - length(way) / max(uPush.z, 0.01));
    p.xz += normalize(way + 0.001) * near * uPush.w * aCol.a;
  }
  return p;
}`;
/**
 * swayed is shared with the shadow pass, so shadows bend by the same rules as the leaves. A card's
 * corners are pushed apart along uSide: an alpha of 0.5 gives 6 units to either side, the sign of
 * aNm.x choosing which. The distance is measured from aPos, before widening and wind, so neither
 * changes the fade. With radius 100 and band 20, a plant 90 away has near 0.5, and mesh and card
 * both get a fade of 0.5; a radius of 0 leaves cards only.
 */
export const leafVertex = `${head}uniform mat4 uVP;${vertex}${leafPlace}
uniform vec3 uEye;
out float vFade;
void main() {
  float high;
  vec3 p = swayed(high);
  vPos = p;
  vMat = int(aNm.w * 127.0 + 0.5);
  bool isCard = vMat == ${MAT.CARD};
  vN = isCard ? normalize(vec3(uSide.x * aNm.x * 1.4, 0.35 + high, uSide.z * aNm.x * 1.4) + normalize(uEye - p) * 0.8) : aNm.xyz;
  vUv = aUv;
  vCol = aCol;
  // Near meshes and far cards change places over a band: neither jumps.
  float away = distance(aPos.xz, uEye.xz);
  float near = uLod.x > 0.0 ? clamp((uLod.x - away) / uLod.y, 0.0, 1.0) : 0.0;
  vFade = uLod.z > 0.5 ? near : 1.0 - near;
  gl_Position = uVP * vec4(p, 1.0);
}`;
/**
 * Fading is done by dropping pixels, not by blending, so leaves need no sorting. grid is a fixed
 * threshold per screen pixel, from 0 up to but not including 1: a fade of 0 drops each pixel, 1
 * drops none. Material 0 is bark and is lit as a solid. Leaves pass 0.62 as softness to lightAt,
 * so one whose normal is square to the sun still gets 0.31 of it where a hard surface gets 0.
 * Light through the leaf rises with the fourth power as the view turns towards the sun.
 */
export const leafFragment = (defines: string) => `${head}${defines}${air}
uniform sampler2D uPic;${fragment}
in float vFade;
void main() {
  vec4 t = texture(uPic, vUv);
  float grid = fract(52.9829189 * fract(dot(floor(gl_FragCoord.xy), vec2(0.06711056, 0.00583715))));
  if (t.a < 0.42 || vFade <= grid) discard;
  vec3 n = normalize(vN);
  bool isBark = vMat == 0;
  if (isBark && !gl_FrontFacing) n = -n;
  vec4 here = place(vPos);
  vec3 c = calm(t.rgb * vCol.rgb);
  // A crown does not stand in its own card's shadow.
  vec3 light = lightAt(vPos + uSunDir * (isBark ? 0.0 : 7.0), n, here, isBark ? 0.0 : 0.62);
  // The sun shines through leaves.
  vec3 v = normalize(vPos - uEye);
  float through = isBark ? 0.0 : pow(max(dot(v, uSunDir), 0.0), 4.0);
  vec3 lit = c * (light + uSunCol * through * vec3(0.9, 1.0, 0.3));
  result = vec4(shown(hazed(lit, vPos)), 1.0);
}`;

/**
 * Water is given in world coordinates with the city's attributes, so it takes the very same
 * source; a change to cityVertex changes the water too.
 */
export const waterVertex = cityVertex;
/**
 * Three noise pictures drift at their own scale and speed, and their channels, less 0.5, become
 * the slope of the surface. calm flattens the smaller waves with distance: it is 1 at the eye and
 * about 0.5 at 167 units, where the smallest waves take its square, 0.25. Inside main this
 * variable hides the function of the same name from air. Full rain raises the smallest waves from
 * 0.08 to 0.28. The reflected ray is folded upwards, so that mirrored is not asked for something
 * below the surface. Shadow takes away only the sun's glint.
 */
export const waterFragment = (defines: string) => `${head}${defines}${air}${fragment}
void main() {
  vec3 way = vPos - uEye;
  float far = length(way);
  vec3 v = way / far;
  float time = uFog.w;
  vec4 a = texture(uNoise, vPos.xz * 0.031 + vec2(time * 0.011, time * 0.004));
  vec4 b = texture(uNoise, vPos.xz * 0.11 - vec2(time * 0.013, -time * 0.021));
  vec4 d = texture(uNoise, vPos.xz * 0.43 + vec2(-time * 0.03, time * 0.05));
  float calm = 1.0 / (1.0 + far * 0.006);
  vec2 w = (a.rg - 0.5) * 0.1 + (b.gb - 0.5) * 0.13 * calm + (d.rb - 0.5) * (0.08 + uWet.y * 0.2) * calm * calm;
  vec3 n = normalize(vec3(w.x, 1.0, w.y));
  float f = 0.03 + 0.97 * pow(1.0 - max(dot(-v, n), 0.0), 5.0);
  vec3 r = reflect(v, n);
  r.y = abs(r.y) + 0.004;
  vec3 deep = vec3(0.012, 0.030, 0.036) * (uAmbUp * 1.5 + uSunCol * max(uSunDir.y, 0.0) * 0.8) * 2.2;
  vec3 c = mix(deep, mirrored(normalize(r), 0.0), clamp(f * 1.1, 0.0, 1.0));
  float lit = sunlit(vPos, n);
  c += uSunCol * pow(max(dot(r, uSunDir), 0.0), 240.0) * 5.0 * lit;
  c += uLampCol * place(vPos).r * 0.1;
  result = vec4(shown(hazed(c, vPos)), 1.0);
}`;

/**
 * Corners come in as clip coordinates from -1 to 1, so no matrix is needed, and vUv runs from 0 to
 * 1. The depth of 0.9999 lies just inside the far plane: a sky drawn with a depth test stays
 * behind nearer things and is not clipped away.
 */
export const screenVertex = `${head}
layout(location = 0) in vec2 aPos;
out vec2 vUv;
void main() {
  vUv = aPos * 0.5 + 0.5;
  gl_Position = vec4(aPos, 0.9999, 1.0);
}`;

/**
 * Each pixel becomes a ray: its place on the far plane goes back through uSkyInv and is divided by
 * w. The result is used as a direction, so the matrix must leave out the camera's position. Clouds
 * are laid over the stars and so hide them; the disc comes last and loses nine tenths at full
 * cover. Without cover a cloud starts where the noise passes 0.72, at cover 1 already at 0.12.
 * Adding 0.16 to the height keeps the division small near the horizon. A star needs a cell value
 * of 0.975 or more, about one cell in forty.
 */
export const skyFragment = `${head}${air}
uniform mat4 uSkyInv;
uniform vec4 uClouds; // Cover, darkness, flash, moon.
in vec2 vUv;
out vec4 result;
void main() {
  vec4 q = uSkyInv * vec4(vUv * 2.0 - 1.0, 1.0, 1.0);
  vec3 d = normalize(q.xyz / q.w);
  vec3 c = sky(vec3(d.x, max(d.y, 0.0), d.z));
  float s = max(dot(d, uSunDir), 0.0);
  float night = uFog.z;
  if (night > 0.3 && d.y > 0.0) {
    vec2 at = d.xz / (d.y + 0.35) * 90.0;
    vec2 cell = floor(at);
    float own = fract(sin(dot(cell, vec2(127.1, 311.7))) * 43758.5453);
    float size = smoothstep(0.22, 0.0, length(fract(at) - 0.5));
    c += vec3(0.8, 0.85, 1.0) * step(0.975, own) * size * night * 0.5;
  }
  float cover = uClouds.x;
  if (d.y > 0.005) {
    vec2 at = d.xz / (d.y + 0.16);
    float time = uFog.w * 0.0016;
    vec4 a = texture(uNoise, at * 0.055 + time);
    vec4 b = texture(uNoise, at * 0.17 + time * 1.7);
    vec4 e = texture(uNoise, at * 0.61 - time);
    float thick = a.r * 0.56 + b.g * 0.3 + e.b * 0.14;
    float here = smoothstep(0.72 - cover * 0.6, 0.86 - cover * 0.42, thick);
    float under = smoothstep(0.3, 1.0, here) * (0.55 + 0.45 * e.b);
    vec3 bright = uSunCol * (0.42 + 0.5 * pow(s, 4.0)) + uAmbUp * 0.75;
    vec3 cloud = mix(bright, uAmbUp * 0.5 + uSunCol * 0.08, under * (0.4 + 0.6 * uClouds.y));
    cloud = mix(cloud, uHorizon, 0.25 + 0.4 * exp(-d.y * 7.0));
    c = mix(c, cloud, here * smoothstep(0.0, 0.12, d.y) * 0.94);
    c += vec3(0.7, 0.75, 1.0) * uClouds.z * (0.3 + here);
  }
  float disc = smoothstep(0.99982, 0.99992, dot(d, uSunDir));
  c += (uClouds.w > 0.5 ? vec3(0.8, 0.85, 0.95) : uSunCol * 7.0) * disc * (1.0 - cover * 0.9) * step(0.0, d.y);
  result = vec4(shown(c), 1.0);
}`;

/** From the sun's own place; only depth counts. */
export const shadowVertex = `${head}uniform mat4 uVP;${vertex}${leafPlace}
void main() {
  float high;
  vec3 p = swayed(high);
  vUv = aUv;
  vCol = aCol;
  vMat = int(aNm.w * 127.0 + 0.5);
  gl_Position = uVP * uModel * vec4(p, 1.0);
}`;
/**
 * No colour goes out; the depth that remains is the whole result. The cut at 0.42 is the one
 * leafFragment uses, so a leaf's shadow has the outline of the leaf; with uHoles at 0 nothing is
 * cut. shadowVertex multiplies by uModel after the sway, while city and leaves are drawn without
 * it, so for them uModel must be the identity, or shadows lie away from what throws them.
 */
export const shadowFragment = `${head}
uniform sampler2D uPic;
uniform float uHoles;
in vec2 vUv;
in vec4 vCol;
flat in int vMat;
void main() {
  if (uHoles > 0.5 && texture(uPic, vUv).a < 0.42) discard;
}`;

/** Quads in the air: smoke, sparks, lamps, and light that lies on a wet street. */
export const spriteVertex = `${head}
uniform mat4 uVP;
layout(location = 0) in vec3 aPos;
layout(location = 1) in vec2 aUv;
layout(location = 3) in vec4 aCol;
out vec2 vUv;
out vec4 vCol;
out vec3 vPos;
void main() {
  vUv = aUv;
  vCol = aCol;
  vPos = aPos;
  gl_Position = uVP * vec4(aPos, 1.0);
}`;
/**
 * Sprites that add light skip both haze and shown: haze would put in the colour of the sky once
 * for each quad. They only grow weaker, at a fog density of 0.002 and 625 units to about 0.37.
 * Their colour is already multiplied by alpha and alpha goes out as 0, while the other branch
 * hands over plain colour and t.a, so the blend mode has to change along with uAdd. The other
 * branch is lit by sky, sun and lamps without direction or shadow.
 */
export const spriteFragment = `${head}${air}
uniform sampler2D uPic;
uniform float uAdd;
in vec2 vUv;
in vec4 vCol;
in vec3 vPos;
out vec4 result;
void main() {
  vec4 t = texture(uPic, vUv) * vCol;
  if (uAdd > 0.5) result = vec4(t.rgb * t.a * exp(-distance(vPos, uEye) * uFog.x * 0.8), 0.0);
  else {
    vec3 c = t.rgb * t.rgb * (uAmbUp * 0.9 + uSunCol * 0.4 + uLampCol * place(vPos).r * 0.4);
    result = vec4(shown(hazed(c, vPos)), t.a);
  }
}`;

/**
 * Common start of the passes that read a finished picture, with vUv from screenVertex. In
 * blurFragment uTexel also carries the direction, so a blur both ways takes two runs; uFrom 0
 * turns off the brightness cut. In lensFragment 39 points on a spiral count only as far as their
 * own blur reaches the middle, and a farther point is held to 1.5 times the middle's blur, so a
 * blurred background does not run over a sharp edge. In postFragment the cut to 31 steps comes
 * last: 0.5 becomes 15 or 16 by its place in a 4 by 4 pattern.
 */
const over = `${head}
uniform sampler2D uPic;
uniform vec2 uTexel;
in vec2 vUv;
out vec4 result;
`;
/** A quarter of the picture: next time, wet streets show it. */
export const smallFragment = `${over}
void main() {
  vec2 t = uTexel;
  result = 0.25 * (texture(uPic, vUv + vec2(t.x, t.y)) + texture(uPic, vUv + vec2(-t.x, t.y))
    + texture(uPic, vUv + vec2(t.x, -t.y)) + texture(uPic, vUv - t));
}`;
/** What is bright, spread along one direction. */
export const blurFragment = `${over}
uniform float uFrom;
vec3 bright(vec2 at) {
  vec3 c = texture(uPic, at).rgb;
  return uFrom > 0.0 ? c * smoothstep(uFrom, 1.0, max(c.r, max(c.g, c.b))) : c;
}
void main() {
  vec3 c = bright(vUv) * 0.2;
  for (int i = 1; i < 5; i++) {
    float k = 0.2 * exp(-float(i * i) * 0.11);
    c += (bright(vUv + uTexel * float(i) * 1.6) + bright(vUv - uTexel * float(i) * 1.6)) * k;
  }
  result = vec4(c, 1.0);
}`;

/** Each place gathers what is blurred widely enough to reach it; what is sharp keeps its edge. */
export const lensFragment = `${over}
uniform sampler2D uDepth;
uniform vec4 uLens; // Near, far, what is looked at, how quickly things blur.
uniform vec2 uStep;
float away(vec2 at) {
  float d = texture(uDepth, at).r * 2.0 - 1.0;
  return 2.0 * uLens.x * uLens.y / (uLens.y + uLens.x - d * (uLens.y - uLens.x));
}
float wide(float z) { return clamp(abs(1.0 - uLens.z / z) * uLens.w, 0.0, 1.0); }
void main() {
  float own = away(vUv);
  float ownWide = wide(own);
  vec3 sum = texture(uPic, vUv).rgb;
  float weight = 1.0;
  for (int i = 1; i < 40; i++) {
    float r = sqrt(float(i) / 40.0);
    float turn = float(i) * 2.39996;
    vec2 at = vUv + vec2(cos(turn), sin(turn)) * r * uStep;
    float z = away(at);
    float reach = z > own ? min(wide(z), ownWide * 1.5) : wide(z);
    float w = smoothstep(r - 0.12, r + 0.04, reach);
    sum += texture(uPic, at).rgb * w;
    weight += w;
  }
  result = vec4(sum / weight, 1.0);
}`;

/** Edges are smoothed, then comes whatever a camera adds. */
export const postFragment = `${over}
uniform sampler2D uBloom;
uniform vec4 uTone; // Exposure, contrast, saturation, vignette.
uniform vec4 uExtra; // Bloom, rays, grain, seed.
uniform vec4 uSun; // Place on the screen, seen, dither.
uniform vec3 uTint, uOff;
uniform mat3 uMat;
uniform vec3 uBlur; // Strength and centre.
float luma(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }
vec3 smoothed() {
  vec3 c = texture(uPic, vUv).rgb;
#ifdef EDGES
  float a = luma(texture(uPic, vUv + vec2(-1, -1) * uTexel).rgb);
  float b = luma(texture(uPic, vUv + vec2(1, -1) * uTexel).rgb);
  float d = luma(texture(uPic, vUv + vec2(-1, 1) * uTexel).rgb);
  float e = luma(texture(uPic, vUv + vec2(1, 1) * uTexel).rgb);
  float m = luma(c);
  float low = min(m, min(min(a, b), min(d, e)));
  float high = max(m, max(max(a, b), max(d, e)));
  if (high - low < 0.06) return c;
  vec2 way = vec2(-((a + b) - (d + e)), (a + d) - (b + e));
  way *= 1.0 / (min(abs(way.x), abs(way.y)) + max((a + b + d + e) * 0.03, 0.008));
  way = clamp(way, -6.0, 6.0) * uTexel;
  vec3 one = 0.5 * (texture(uPic, vUv + way * (1.0 / 3.0 - 0.5)).rgb + texture(uPic, vUv + way * (2.0 / 3.0 - 0.5)).rgb);
  vec3 two = one * 0.5 + 0.25 * (texture(uPic, vUv - way * 0.5).rgb + texture(uPic, vUv + way * 0.5).rgb);
  float l = luma(two);
  return l < low || l > high ? one : two;
#else
  return c;
#endif
}
void main() {
  vec3 c = smoothed();
  if (uBlur.x > 0.0) {
    vec2 out2 = (vUv - uBlur.yz) * uBlur.x * 0.02;
    for (int i = 1; i < 4; i++) c += texture(uPic, vUv - out2 * float(i)).rgb;
    c *= 0.25;
  }
  c += texture(uBloom, vUv).rgb * uExtra.x;
  if (uExtra.y * uSun.z > 0.0) {
    vec2 step2 = (uSun.xy - vUv) / 14.0;
    vec3 rays = vec3(0.0);
    for (int i = 1; i < 11; i++) rays += texture(uBloom, vUv + step2 * float(i)).rgb;
    c += rays * 0.05 * uExtra.y * uSun.z;
  }
  c = mix(vec3(luma(c)), c, uTone.z) * uTone.x * uTint;
  c = uMat * ((c - 0.5) * uTone.y + 0.5) + uOff;
  vec2 m = vUv - 0.5;
  c *= 1.0 - uTone.w * dot(m, m) * 1.5;
  float grain = fract(sin(dot(gl_FragCoord.xy + uExtra.w, vec2(12.9898, 78.233))) * 43758.5453) - 0.5;
  c += grain * (uExtra.z + 0.006);
  if (uSun.w > 0.5) {
    int x = int(gl_FragCoord.x) % 4;
    int y = int(gl_FragCoord.y) % 4;
    float order[16] = float[](0., 8., 2., 10., 12., 4., 14., 6., 3., 11., 1., 9., 15., 7., 13., 5.);
    c = floor(c * 31.0 + order[x + y * 4] / 16.0) / 31.0;
  }
  result = vec4(c, 1.0);
}`;
