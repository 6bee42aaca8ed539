/** Point lights that a pass can have. */
export const mostPoints = 8;

/**
 * What a program is made for. Drawing in software goes through every branch, also through those not taken, so there each
 * draw gets a program without what it does not need. A graphics card gets few programs that know everything.
 */
export const abilities = {
  /** Reckons with the lights of the pass. */
  lit: 1,
  picture: 2,
  /** Draws a mesh many times, with numbers for each copy. */
  many: 4,
  /** Light is reckoned at the corners of triangles and spread over them. */
  corners: 8,
  fog: 16,
  /** Grades and colour matrices. */
  tone: 32,
  /** Dark corners and grain, which mostly come together: each program takes some 20 ms to make. */
  film: 64,
  /** Lamps that end at a radius. */
  ends: 128,
  cookie: 256,
  shadow: 512,
  /** Highlights of lamps. */
  gloss: 1024,
  /** Flat colours, honeycombs, dark backs, mixed blending. */
  special: 2048,
  /** With `corners`, for large triangles: lamps are reckoned for each point all the same. */
  lamps: 4096,
  /** Blends with what lies behind. */
  sheer: 8192,
} as const;
/** The sum of its abilities. */
export type Wanted = number;

const head = (wanted: Wanted) => {
  // Without pictures and patterns, the whole colour can be reckoned at the corners.
  const needsPoints =
    abilities.picture | abilities.cookie | abilities.shadow | abilities.lamps | abilities.special | abilities.sheer;
  const isDone = (wanted & abilities.corners) !== 0 && (wanted & needsPoints) === 0;
  const lines = Object.entries(abilities).map(
    ([name, bit]) => `#define ${name.toUpperCase()} ${wanted & bit ? 1 : 0}\n`,
  );
  return `#version 300 es\n#define DONE ${isDone ? 1 : 0}\n${lines.join('')}precision highp float;\nprecision highp int;\n`;
};

/** What is the same for a whole pass, as it lies in the buffer; `lies` in pass.ts counts in these numbers. */
const pass = `
layout(std140) uniform Pass {
  mat4 camera;
  mat4 cookiePlace;
  vec4 eye;            // and how strong the light pattern is
  vec4 sunDirection;   // and how many point lights
  vec4 sunColour;
  vec4 above;
  vec4 below;
  vec4 fogColour;      // and whether there is fog
  vec4 fogRange;       // near, one over the depth; grain and its shift
  vec4 colours[3];     // how the pass changes them, by columns
  vec4 added;          // and the vignette
  vec4 area;           // from pixels to places around the middle of the pass
  vec4 points[${mostPoints}];         // and how fast each fades
  vec4 pointColours[${mostPoints}];   // and one over the square of its radius
  mat4 shadowPlace;
  vec4 shadowFacts;   // strength, one over the size
};
// tint and alpha; flat colour; specular strength and exponent, rim, fog; texture offset, kind of drawing, honeycomb
uniform vec4 options[4];
`;

const lamps = `
// How much of a lamp arrives: it fades with the distance and ends at its radius.
float lampShare(int i, float far) {
  float share = 1.0 / (1.0 + far * points[i].a);
#if ENDS
  float end = far * pointColours[i].a;
  end = max(1.0 - end * end, 0.0);
  share *= end * end;
#endif
  return share;
}
`;

/** Ambient light and lamps in `light`; the sun's share and highlight apart, since shadows and patterns dim them. */
const lighting = `${lamps}
void shineOn(vec3 place, vec3 n, vec3 view, float gloss, out vec3 light, out vec3 shine, out vec2 sun) {
  vec4 look = options[2];
  float strength = look.x + gloss;
  light = mix(below.rgb, above.rgb, n.y * 0.5 + 0.5);
  shine = vec3(0.0);
  sun = vec2(max(dot(n, -sunDirection.xyz), 0.0), 0.0);
#if GLOSS
  if (strength > 0.0 && sun.x > 0.0) sun.y = strength * pow(max(dot(n, normalize(view - sunDirection.xyz)), 0.0), look.y);
#endif
#if !LAMPS
  int count = int(sunDirection.a);
  for (int i = 0; i < count; i++) {
    vec3 way = points[i].xyz - place;
    float far = dot(way, way);
    way *= inversesqrt(max(far, 1e-6));
    vec3 arriving = pointColours[i].rgb * lampShare(i, far);
    float share = dot(n, way);
    light += arriving * max(share, 0.0);
#if GLOSS
    if (strength > 0.0 && share > 0.0) shine += arriving * strength * pow(max(dot(n, normalize(view + way)), 0.0), look.y);
#endif
  }
#endif
  float edge = 1.0 - max(dot(n, view), 0.0);
  shine += look.z * edge * edge * edge * (above.rgb + sunColour.rgb * 0.4);
}
`;

/** From the light that arrives to the colour that is shown. */
const colouring = `
// Strong light bends towards white and never reaches it, so that faces keep their form. The brightest channel decides,
// so that skin in strong light stays skin.
vec3 bend(vec3 shown) {
  float top = max(shown.r, max(shown.g, shown.b));
  float over = max(top - 0.74, 0.0);
  return shown * ((min(top, 0.74) + over / (1.0 + over * 2.4)) / max(top, 1e-4));
}

vec3 distant(vec3 colour, vec3 place, bool adds, float fogShare) {
#if FOG
  if (fogColour.a * fogShare > 0.0) {
    float fog = clamp((distance(place, eye.xyz) - fogRange.x) * fogRange.y, 0.0, 1.0);
    colour = mix(colour, adds ? vec3(0.0) : fogColour.rgb, fog); // Light that is added fades in the fog, it brings none.
  }
#endif
#if TONE
  colour = mat3(colours[0].xyz, colours[1].xyz, colours[2].xyz) * colour;
  if (!adds) colour += added.rgb;
#endif
  return colour;
}
`;

/** A copy's matrix comes in three rows. */
const copies = `
#if MANY
in vec4 copyX;
in vec4 copyY;
in vec4 copyZ;
in vec4 copyTint;
mat4 placeOf(mat4 model) { return model * transpose(mat4(copyX, copyY, copyZ, vec4(0.0, 0.0, 0.0, 1.0))); }
#else
mat4 placeOf(mat4 model) { return model; }
#endif
`;

export const vertexShader = (wanted: Wanted) => `${head(wanted)}${pass}
uniform mat4 model;
in vec3 position;
in vec3 normal;
in vec4 colour;
in vec2 uv;
${copies}
out vec3 place;
out vec4 paint;
out vec2 spot;
out vec2 glow; // Its own light, and a highlight of its own.
#if CORNERS
#if DONE
out vec3 done;
${colouring}
#else
out vec3 lightIn;
out vec3 shineIn;
out vec2 sunIn;
#endif
${lighting}
#endif
#if LIT && (LAMPS || !CORNERS)
out vec3 facing;
#endif
void main() {
  mat4 own = placeOf(model);
  vec4 world = own * vec4(position, 1.0);
  place = world.xyz;
  // The fourth number of a colour also holds what it lacks in opacity, in steps of 2; see \`readColour\`.
  float code = abs(colour.a);
  float clear = floor(code * 0.5);
  float share = min(code - clear * 2.0, 1.0);
  glow = colour.a < 0.0 ? vec2(0.0, share) : vec2(share, 0.0);
  paint = vec4(colour.rgb, 1.0 - clear / 255.0);
#if MANY
  paint *= copyTint;
#endif
  spot = uv + options[3].xy;
  gl_Position = camera * world;
#if LIT
  vec3 x = own[0].xyz, y = own[1].xyz, z = own[2].xyz;
  vec3 yz = cross(y, z);
  // The columns' own normals: right also where the matrix stretches or mirrors.
  vec3 n = (yz * normal.x + cross(z, x) * normal.y + cross(x, y) * normal.z) * (dot(x, yz) < 0.0 ? -1.0 : 1.0);
#if CORNERS
  n = normalize(n);
  vec3 view = normalize(eye.xyz - place);
  if (dot(n, view) < -0.15) n = -n; // Both sides are seen; corners just behind the edge of a round thing stay as they are.
#if DONE
  vec3 lightIn, shineIn;
  vec2 sunIn;
#endif
  shineOn(place, n, view, glow.y, lightIn, shineIn, sunIn);
#if DONE
  vec3 shown = paint.rgb * (lightIn + sunColour.rgb * sunIn.x) + shineIn + sunColour.rgb * sunIn.y;
  done = distant(mix(bend(shown), paint.rgb, glow.x) * options[0].rgb, place, false, options[2].w);
#endif
#endif
#if LAMPS || !CORNERS
  facing = n;
#endif
#endif
}`;

const common = `
uniform sampler2D picture;
in vec3 place;
in vec4 paint;
in vec2 spot;
in vec2 glow;
out vec4 result;

const int opaque = 1, adding = 2, backDark = 4, noCookie = 8, isFlat = 16, mixed = 32;

float noise(vec2 at) {
  vec3 p = fract(vec3(at.xyx) * 0.1031);
  p += dot(p, p.yzx + 33.33);
  return fract((p.x + p.y) * p.z);
}

${colouring}
void finish(vec3 colour, float alpha, int kind, float fogShare) {
#if SHEER && SPECIAL
  bool adds = (kind & adding) != 0 || ((kind & mixed) != 0 && glow.x > 0.5);
#elif SHEER
  bool adds = (kind & adding) != 0;
#else
  const bool adds = false;
#endif
#if !DONE
  colour = distant(colour, place, adds, fogShare);
#endif
#if FILM
  colour *= 1.0 - added.a * smoothstep(0.3, 1.0, length(gl_FragCoord.xy * area.zw + area.xy));
  if (!adds) colour += (noise(gl_FragCoord.xy + fogRange.w) - 0.5) * fogRange.z;
#endif
#if SHEER
  result = vec4(colour, (kind & opaque) != 0 ? 1.0 : alpha);
#if SPECIAL
  if ((kind & mixed) != 0) result = vec4(max(colour, 0.0) * alpha, alpha * (1.0 - glow.x));
#endif
#else
  result = vec4(colour, 1.0);
#endif
}

// Pictures are kept multiplied by their own alpha, so that their edges carry no black.
vec4 readPicture(int kind) {
#if PICTURE
  vec4 texel = texture(picture, spot);
  if ((kind & opaque) != 0 && texel.a < 0.1) discard;
  return vec4(texel.rgb / max(texel.a, 0.004), texel.a) * paint;
#else
  return paint;
#endif
}
`;

/** Flat colours, and passes without lights: overlays, skies, post-processing. */
const plain = `
void main() {
  int kind = int(options[3].z);
#if SPECIAL
  vec4 colour = (kind & isFlat) != 0 ? options[1] : readPicture(kind);
#else
  vec4 colour = readPicture(kind);
#endif
  finish(colour.rgb * options[0].rgb, colour.a * options[0].a, kind, options[2].w);
}`;

const lit = `
uniform sampler2D cookie;
uniform highp sampler2DShadow shade;
#if DONE
in vec3 done;
void main() { finish(done, paint.a * options[0].a, int(options[3].z), 0.0); }
#else
#if CORNERS
in vec3 lightIn;
in vec3 shineIn;
in vec2 sunIn;
#if LAMPS
in vec3 facing;
${lamps}
#endif
#else
in vec3 facing;
${lighting}
#if SPECIAL
// Lines between six-sided cells, as of an energy shield.
float honeycomb(vec2 at) {
  vec2 size = vec2(1.0, 1.7320508);
  vec2 a = mod(at, size) - size * 0.5;
  vec2 b = mod(at - size * 0.5, size) - size * 0.5;
  vec2 cell = abs(dot(a, a) < dot(b, b) ? a : b);
  return smoothstep(0.4, 0.5, max(dot(cell, normalize(size)), cell.x));
}
#endif
#endif

void main() {
  int kind = int(options[3].z);
  vec4 surface = readPicture(kind);
#if CORNERS
  vec3 light = lightIn, shine = shineIn;
  vec2 sun = sunIn;
#if LAMPS
  int count = int(sunDirection.a);
  for (int i = 0; i < count; i++) {
    vec3 way = points[i].xyz - place;
    float far = dot(way, way);
    light += pointColours[i].rgb * (max(dot(facing, way), 0.0) * inversesqrt(far) * lampShare(i, far));
  }
#endif
  vec3 lifted = place - sunDirection.xyz * 0.03;
#else
  vec3 view = normalize(eye.xyz - place);
  vec3 face = cross(dFdx(place), dFdy(place));
  vec3 n = normalize(facing);
  // Both sides of everything are seen; the one turned away is lit from where it is looked at.
  bool isBack = dot(face, view) * dot(n, face) < 0.0;
  if (isBack) n = -n;
  vec3 light, shine;
  vec2 sun;
  shineOn(place, n, view, glow.y, light, shine, sun);
  vec3 lifted = place + n * 0.02;
#endif
  vec3 arriving = sunColour.rgb;
#if COOKIE
  if (eye.a > 0.0 && (kind & noCookie) == 0) {
    vec2 at = (cookiePlace * vec4(place, 1.0)).xy;
    if (at == clamp(at, 0.0, 1.0)) arriving *= mix(vec3(1.0), texture(cookie, at).rgb, eye.a);
  }
#endif
#if SHADOW
  if (shadowFacts.x > 0.0 && sun.x > 0.0) {
    vec3 at = (shadowPlace * vec4(lifted, 1.0)).xyz;
    if (at == clamp(at, 0.0, 1.0)) {
#if CORNERS
      float reached = texture(shade, at);
#else
      float d = shadowFacts.y;
      float reached = 0.25 * (texture(shade, at + vec3(d, d * 0.4, 0.0)) + texture(shade, at + vec3(-d, -d * 0.4, 0.0))
        + texture(shade, at + vec3(-d * 0.4, d, 0.0)) + texture(shade, at + vec3(d * 0.4, -d, 0.0)));
#endif
      arriving *= 1.0 - shadowFacts.x * (1.0 - reached);
    }
  }
#endif
  vec3 shown = surface.rgb * (light + arriving * sun.x) + shine + arriving * sun.y;
  vec3 colour = mix(bend(shown), surface.rgb, glow.x);
#if SPECIAL && !CORNERS
  if (isBack && (kind & backDark) != 0) colour *= 0.3;
  if (options[3].w > 0.0) colour += options[3].w * honeycomb(spot * 12.0) * (above.rgb + 0.4);
#endif
  finish(colour * options[0].rgb, surface.a * options[0].a, kind, options[2].w);
}
#endif`;

export const fragmentShader = (wanted: Wanted) =>
  `${head(wanted)}${pass}${common}${wanted & abilities.lit ? lit : plain}`;

export const depthVertex = (wanted: Wanted) => `${head(wanted)}
uniform mat4 place;
uniform mat4 model;
in vec3 position;
${copies}
void main() { gl_Position = place * placeOf(model) * vec4(position, 1.0); }`;
export const depthFragment = `#version 300 es
precision mediump float;
out vec4 result;
void main() { result = vec4(1.0); }`;
