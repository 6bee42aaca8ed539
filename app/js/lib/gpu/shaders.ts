/** Point lights that a pass can have. */
export const mostPoints = 8;

/** What is the same for a whole pass, as it lies in the buffer; `passLayout` in the renderer counts in these numbers. */
const pass = `
layout(std140) uniform Pass {
  mat4 camera;
  mat4 cookiePlace;
  vec4 eye;            // and how strong the light pattern is
  vec4 sunDirection;   // and how many point lights
  vec4 sunColour;
  vec4 above;
  vec4 below;          // and whether the pass changes its colours
  vec4 fogColour;      // and whether there is fog
  vec4 fogRange;       // near, one over the depth; grain, time
  vec4 grade;
  vec4 colours[3];
  vec4 added;          // and the vignette
  vec4 area;           // of the pass, in pixels
  vec4 points[${mostPoints}];
  vec4 pointColours[${mostPoints}];
  mat4 shadowPlace;
  vec4 shadowFacts;   // strength, one over the size
};
// tint and alpha; flat colour; specular strength and exponent, rim, fog; texture offset, kind of drawing, honeycomb
uniform vec4 options[4];
`;

export const vertexShader = `#version 300 es
precision highp float;
${pass}
uniform mat4 model;
in vec3 position;
in vec3 normal;
in vec4 colour;
in vec2 uv;
out vec3 place;
out vec3 facing;
out vec4 paint;
out vec2 spot;
void main() {
  vec4 world = model * vec4(position, 1.0);
  vec3 x = model[0].xyz, y = model[1].xyz, z = model[2].xyz;
  vec3 yz = cross(y, z);
  // The columns' own normals: right also where the matrix stretches or mirrors.
  facing = (yz * normal.x + cross(z, x) * normal.y + cross(x, y) * normal.z) * (dot(x, yz) < 0.0 ? -1.0 : 1.0);
  place = world.xyz;
  paint = colour;
  spot = uv + options[3].xy;
  gl_Position = camera * world;
}`;

const common = `#version 300 es
precision highp float;
precision highp int;
${pass}
uniform sampler2D picture;
in vec3 place;
in vec3 facing;
in vec4 paint;
in vec2 spot;
out vec4 result;

const int opaque = 1, adding = 2, backDark = 4, noCookie = 8, isFlat = 16;

float noise(vec2 at) {
  vec3 p = fract(vec3(at.xyx) * 0.1031);
  p += dot(p, p.yzx + 33.33);
  return fract((p.x + p.y) * p.z);
}

void finish(vec3 colour, float alpha, int kind, float fogShare) {
  bool adds = (kind & adding) != 0;
  if (fogColour.a * fogShare > 0.0) {
    float fog = clamp((distance(place, eye.xyz) - fogRange.x) * fogRange.y, 0.0, 1.0);
    colour = mix(colour, adds ? vec3(0.0) : fogColour.rgb, fog); // Light that is added fades in the fog, it brings none.
  }
  if (below.a > 0.0) {
    colour = mix(colour, vec3(dot(colour, vec3(0.299, 0.587, 0.114))), grade.a) * grade.rgb;
    colour = mat3(colours[0].xyz, colours[1].xyz, colours[2].xyz) * colour;
    if (!adds) colour += added.rgb;
    vec2 from = ((gl_FragCoord.xy - area.xy) / area.zw - 0.5) * 1.41421;
    colour *= 1.0 - added.a * smoothstep(0.3, 1.0, length(from));
    if (fogRange.z > 0.0 && !adds) {
      colour += (noise(gl_FragCoord.xy + floor(fogRange.w * 24.0) * vec2(17.3, 9.1)) - 0.5) * fogRange.z;
    }
  }
  result = vec4(max(colour, 0.0), alpha);
}

// Pictures are kept multiplied by their own alpha, so that their edges carry no black.
vec4 readPicture(int kind) {
  vec4 texel = texture(picture, spot);
  if ((kind & opaque) != 0 && texel.a < 0.1) discard;
  return vec4(texel.rgb / max(texel.a, 0.004), texel.a);
}
`;

/** Flat colours, and passes without lights: overlays, skies, post-processing. */
export const plainShader = `${common}
void main() {
  int kind = int(options[3].z);
  vec4 colour = options[1];
  if ((kind & isFlat) == 0) {
    vec4 texel = readPicture(kind);
    colour = vec4(paint.rgb * texel.rgb, texel.a);
  }
  finish(colour.rgb * options[0].rgb, colour.a * options[0].a, kind, options[2].w);
}`;

export const litShader = `${common}
uniform sampler2D cookie;
uniform highp sampler2DShadow shade;

// Lines between six-sided cells, as of an energy shield.
float honeycomb(vec2 at) {
  vec2 size = vec2(1.0, 1.7320508);
  vec2 a = mod(at, size) - size * 0.5;
  vec2 b = mod(at - size * 0.5, size) - size * 0.5;
  vec2 cell = abs(dot(a, a) < dot(b, b) ? a : b);
  return smoothstep(0.4, 0.5, max(dot(cell, normalize(size)), cell.x));
}

void main() {
  int kind = int(options[3].z);
  vec4 texel = readPicture(kind);
  vec3 surface = paint.rgb * texel.rgb;
  vec3 view = normalize(eye.xyz - place);
  vec3 face = cross(dFdx(place), dFdy(place));
  vec3 n = normalize(facing);
  // Both sides of everything are seen; the one turned away is lit from where it is looked at.
  bool isBack = dot(face, view) * dot(n, face) < 0.0;
  if (isBack) n = -n;

  vec3 light = mix(below.rgb, above.rgb, n.y * 0.5 + 0.5);
  vec3 sun = sunColour.rgb;
  if (eye.a > 0.0 && (kind & noCookie) == 0) {
    vec2 at = (cookiePlace * vec4(place, 1.0)).xy;
    if (at == clamp(at, 0.0, 1.0)) sun *= mix(vec3(1.0), texture(cookie, at).rgb, eye.a);
  }
  if (shadowFacts.x > 0.0) {
    vec3 at = (shadowPlace * vec4(place + n * 0.02, 1.0)).xyz;
    if (at == clamp(at, 0.0, 1.0)) {
      float d = shadowFacts.y;
      float lit = texture(shade, at + vec3(d, d * 0.4, 0.0)) + texture(shade, at + vec3(-d, -d * 0.4, 0.0))
        + texture(shade, at + vec3(-d * 0.4, d, 0.0)) + texture(shade, at + vec3(d * 0.4, -d, 0.0));
      sun *= 1.0 - shadowFacts.x * (1.0 - lit * 0.25);
    }
  }
  vec4 look = options[2];
  float towards = dot(n, -sunDirection.xyz);
  light += sun * max(towards, 0.0);
  vec3 shine = vec3(0.0);
  if (look.x > 0.0 && towards > 0.0)
    shine = sun * look.x * pow(max(dot(n, normalize(view - sunDirection.xyz)), 0.0), look.y);
  int count = int(sunDirection.a);
  for (int i = 0; i < ${mostPoints}; i++) {
    if (i >= count) break;
    vec3 way = points[i].xyz - place;
    float far = dot(way, way);
    way *= inversesqrt(max(far, 1e-6));
    vec3 arriving = pointColours[i].rgb / (1.0 + far * points[i].a);
    float share = dot(n, way);
    light += arriving * max(share, 0.0);
    if (look.x > 0.0 && share > 0.0) shine += arriving * look.x * pow(max(dot(n, normalize(view + way)), 0.0), look.y);
  }
  float edge = 1.0 - max(dot(n, view), 0.0);
  shine += look.z * edge * edge * edge * (above.rgb + sunColour.rgb * 0.4);
  // Strong light bends towards white and never reaches it, so that faces keep their form.
  vec3 shown = surface * light + shine;
  // The brightest channel decides, so that skin in strong light stays skin.
  float top = max(shown.r, max(shown.g, shown.b));
  float over = max(top - 0.74, 0.0);
  shown *= (min(top, 0.74) + over / (1.0 + over * 2.4)) / max(top, 1e-4);
  vec3 colour = mix(shown, surface, min(paint.a, 1.0));
  if (isBack && (kind & backDark) != 0) colour *= 0.3;
  if (options[3].w > 0.0) colour += options[3].w * honeycomb(spot * 12.0) * (above.rgb + 0.4);
  finish(colour * options[0].rgb, texel.a * options[0].a, kind, look.w);
}`;

export const depthVertex = `#version 300 es
precision highp float;
uniform mat4 place;
uniform mat4 model;
in vec3 position;
void main() { gl_Position = place * model * vec4(position, 1.0); }`;
export const depthFragment = `#version 300 es
precision mediump float;
out vec4 result;
void main() { result = vec4(1.0); }`;
