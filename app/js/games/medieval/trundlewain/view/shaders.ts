/** The most lamps that one picture reckons with. */
export const MAXL = 6;

/**
 * Shared by the lit and the ground fragment shader, which paste it in after their precision line,
 * since its floats need one. A lamp fades with the square of what is left of its reach: halfway
 * out, a quarter remains. Surfaces turned away from it still get 0.45 of that. Ambient light
 * ranges from 1.08 on faces that look up to 0.48 on those that look down. Where distance times
 * `uFog` is 1, the fog takes 63 percent of the colour.
 */
const light = `
uniform vec3 uSun, uSunCol, uAmb, uFogCol, uCam;
uniform float uFog;
uniform vec4 uLP[${MAXL}];
uniform vec4 uLC[${MAXL}];
uniform float uLN;
vec3 lamps(vec3 at, vec3 n) {
  vec3 sum = vec3(0.0);
  for (int lamp = 0; lamp < ${MAXL}; lamp++) {
    if (float(lamp) >= uLN) break;
    vec3 way = uLP[lamp].xyz - at;
    float share = max(0.0, 1.0 - length(way) / uLC[lamp].w);
    sum += uLC[lamp].rgb * share * share * (0.45 + 0.55 * max(0.0, dot(n, normalize(way))));
  }
  return sum;
}
vec3 lit(vec3 n) {
  return uAmb * (0.78 + 0.3 * n.y) + uSunCol * max(0.0, dot(n, uSun));
}
vec3 misty(vec3 colour, vec3 at) {
  vec3 way = at - uCam;
  float far = length(way);
  float share = 1.0 - exp(-pow(far * uFog, 1.5));
  float glow = pow(max(0.0, dot(way / max(far, 0.01), uSun)), 8.0) * 0.35;
  return mix(colour, uFogCol + uSunCol * glow * 0.4, share);
}`;

/** Draws nearly everything. What is not copied stands at (0, 0, 0, 1) and is not turned. */
export const litVertex = `#version 300 es
in vec3 aPos;
in vec3 aNrm;
in vec2 aUV;
in vec4 aCol;
in vec4 aOff;
in float aRot;
uniform mat4 uVP;
uniform vec3 uMove;
uniform float uInst, uSway, uTime;
out vec3 vNrm, vAt;
out vec2 vUV;
out vec4 vCol;
void main() {
  vec3 p = aPos;
  vec3 n = aNrm;
  if (uInst > 0.5) {
    float c = cos(aRot), s = sin(aRot);
    p *= aOff.w;
    p = vec3(p.x * c - p.z * s, p.y, p.x * s + p.z * c) + aOff.xyz;
    n = vec3(n.x * c - n.z * s, n.y, n.x * s + n.z * c);
    float bend = uSway * aPos.y * 0.012;
    p.x += sin(uTime * 1.3 + aOff.x * 0.3 + aPos.y * 0.2) * bend;
    p.z += cos(uTime * 1.1 + aOff.z * 0.3) * bend;
  }
  p += uMove;
  vAt = p;
  vNrm = n;
  vUV = aUV;
  vCol = aCol;
  gl_Position = uVP * vec4(p, 1.0);
}`;

/**
 * Pixels are thrown away before any light is reckoned: by alpha, above the wavy height `uCut`, and
 * by a pattern that thins a surface without blending. The pattern has the steps 0, 0.25, 0.5 and
 * 0.75, so a `uDither.z` of 0.5 keeps half the pixels and 1 keeps all. `uFlat` 1 lights without
 * regard to the normal, and 2 gives full brightness without fog. Alpha is written as 1 unless
 * `uBlend` is on.
 */
export const litFragment = `#version 300 es
precision highp float;
in vec3 vNrm, vAt;
in vec2 vUV;
in vec4 vCol;
uniform sampler2D uTex;
uniform vec4 uTint;
uniform vec3 uDither;
uniform float uFlat, uBlend, uAlphaTest, uCut, uGlow;
${light}
out vec4 pixel;
void main() {
  vec4 colour = texture(uTex, vUV) * vCol;
  if (colour.a < uAlphaTest) discard;
  if (vAt.y > uCut + sin(vAt.x * 2.3) * 0.5 + sin(vAt.z * 3.1) * 0.4) discard;
  if (uDither.z < 1.0 && fract(dot(floor(gl_FragCoord.xy), vec2(0.5, 0.25))) >= uDither.z) discard;
  vec3 n = normalize(vNrm);
  vec3 shine = uFlat > 1.5 ? vec3(1.0) : uFlat > 0.5 ? uAmb * 1.05 + uSunCol * 0.55 + lamps(vAt, vec3(0.0, 1.0, 0.0)) : lit(n) + lamps(vAt, n);
  colour.rgb = mix(colour.rgb, uTint.rgb, uTint.a) * (shine + uGlow);
  pixel = vec4(uFlat > 1.5 ? colour.rgb : misty(colour.rgb, vAt), uBlend > 0.5 ? colour.a : 1.0);
}`;

/**
 * Takes places as they are in the world and needs no picture coordinates: the fragment shader
 * reads the valley's picture at x and z divided by 1200 plus 0.5, so -600 to 600 spans it once.
 */
export const groundVertex = `#version 300 es
in vec3 aPos;
in vec3 aNrm;
uniform mat4 uVP;
out vec3 vAt, vNrm;
void main() {
  vAt = aPos;
  vNrm = aNrm;
  gl_Position = uVP * vec4(aPos, 1.0);
}`;

/** The land: its colours from a picture of the whole valley, its grain from a small one that repeats. */
export const groundFragment = `#version 300 es
precision highp float;
in vec3 vAt, vNrm;
uniform sampler2D uMap, uGrain;
${light}
out vec4 pixel;
void main() {
  vec3 n = normalize(vNrm);
  vec3 colour = texture(uMap, vAt.xz / 1200.0 + 0.5).rgb;
  float steep = smoothstep(0.86, 0.7, n.y);
  vec3 flat1 = texture(uGrain, vAt.xz * 0.31).rgb;
  vec3 wide = texture(uGrain, vAt.xz * 0.043).rgb;
  vec3 rock = texture(uGrain, vec2(vAt.x + vAt.z, vAt.y * 1.6) * 0.16).rgb;
  float near = clamp(1.0 - length(vAt - uCam) / 90.0, 0.0, 1.0);
  vec3 grain = mix(mix(vec3(0.5), flat1, near), rock, steep);
  colour *= grain * 1.0 + 0.46;
  colour *= wide * 0.5 + 0.75;
  pixel = vec4(misty(colour * (lit(n) + lamps(vAt, n)), vAt), 1.0);
}`;

/**
 * Depth 1 puts the sky at the far plane. `vWay` is the view ray through each corner; it is not of
 * unit length, so the fragment shader normalises it for each pixel.
 */
export const skyVertex = `#version 300 es
in vec2 aPos;
uniform vec3 uFwd, uRight, uUp;
out vec3 vWay;
void main() {
  vWay = uFwd + uRight * aPos.x + uUp * aPos.y;
  gl_Position = vec4(aPos, 1.0, 1.0);
}`;

/**
 * Layers from back to front: gradient, sun, stars, clouds. Clouds come last and so hide up to 80
 * percent of sun and stars. Stars are picked per cell of a grid laid over the sky, appear once
 * `uNight` passes 0.3, and fade towards the horizon. The 0.16 added to `up` keeps the cloud
 * coordinates finite at the horizon, where `cover` fades to nothing.
 */
export const skyFragment = `#version 300 es
precision highp float;
in vec3 vWay;
uniform sampler2D uClouds;
uniform vec3 uSun, uSunCol, uHor, uTop;
uniform float uTime, uNight;
out vec4 pixel;
void main() {
  vec3 way = normalize(vWay);
  float up = max(0.0, way.y);
  vec3 colour = mix(uHor, uTop, pow(min(1.0, up * 1.35), 0.55));
  float near = max(0.0, dot(way, uSun));
  colour += uSunCol * (pow(near, 8.0) * 0.16 + pow(near, 90.0) * 0.3);
  colour += uSunCol * smoothstep(0.9992, 0.9996, near) * 1.4;
  if (uNight > 0.3 && up > 0.02) {
    vec2 cell = floor(way.xz / (up + 0.35) * 90.0);
    float star = fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453);
    colour += vec3(0.9, 0.92, 1.0) * step(0.985, star) * (star - 0.98) * 40.0 * uNight * up;
  }
  vec2 at = way.xz / (up + 0.16) * 0.16 + uTime * 0.0012;
  float cloud = texture(uClouds, at).r * 0.62 + texture(uClouds, at * 2.7 + 0.3).r * 0.38;
  float cover = smoothstep(0.5, 0.78, cloud) * smoothstep(0.0, 0.16, up);
  vec3 white = mix(uHor, vec3(1.0), 0.5) * (0.35 + 0.65 * (1.0 - uNight)) + uSunCol * 0.16 * near;
  pixel = vec4(mix(colour, white, cover * 0.8), 1.0);
}`;
