/** All surfaces: place, texture, normal and colour of a corner; where a thing stands comes from `uM`, or for each copy. */
export const surface = {
  attributes: ['aPos', 'aUv', 'aNormal', 'aColour', 'aCopy0', 'aCopy1', 'aCopy2', 'aCopy3'],
  vertex: `#version 300 es
in vec3 aPos; in vec2 aUv; in vec3 aNormal; in vec3 aColour;
in vec4 aCopy0; in vec4 aCopy1; in vec4 aCopy2; in vec4 aCopy3;
uniform mat4 uVP; uniform mat4 uM; uniform vec2 uUV; uniform float uWind; uniform float uTime;
out vec2 vUv; out vec3 vNormal; out vec3 vColour; out vec3 vAt;
void main() {
  mat4 place = uM * mat4(aCopy0, aCopy1, aCopy2, aCopy3);
  vec4 at = place * vec4(aPos, 1.0);
  // What is tall sways.
  float sway = uWind * max(0.0, aPos.y) * (sin(uTime * 1.3 + at.x * 0.6 + at.z * 0.4) * 0.018 + sin(uTime * 2.9 + at.x) * 0.006);
  at.x += sway; at.z += sway * 0.6;
  vAt = at.xyz;
  vNormal = mat3(place) * aNormal;
  vUv = aUv + uUV;
  vColour = aColour;
  gl_Position = uVP * at;
}`,
  fragment: `#version 300 es
precision highp float; precision highp sampler2DShadow;
in vec2 vUv; in vec3 vNormal; in vec3 vColour; in vec3 vAt;
uniform sampler2D uT; uniform sampler2D uLights; uniform sampler2DShadow uShade;
uniform vec3 uTint; uniform vec3 uTintE; uniform float uLit; uniform vec3 uAmb; uniform vec3 uSunC; uniform vec3 uSun;
uniform float uCut; uniform float uAlpha; uniform float uEmis; uniform float uBlood; uniform float uTri; uniform float uMapped;
uniform mat4 uShadeM; uniform vec2 uSize; uniform vec3 uEye; uniform vec3 uFogC; uniform float uFog; uniform vec4 uHoles[8]; uniform int uOpen; uniform float uNear;
out vec4 outColour;
const float order[16] = float[16](0.0, 8.0, 2.0, 10.0, 12.0, 4.0, 14.0, 6.0, 3.0, 11.0, 1.0, 9.0, 15.0, 7.0, 13.0, 5.0);
float shade(vec3 at, float facing) {
  vec4 p = uShadeM * vec4(at, 1.0);
  vec3 q = p.xyz * 0.5 + 0.5;
  if (q.x < 0.0 || q.y < 0.0 || q.x > 1.0 || q.y > 1.0) return 1.0;
  q.z -= 0.0016 + 0.002 * (1.0 - facing);
  float d = 0.00055, lit = 0.0;
  lit += texture(uShade, q + vec3(d, d, 0.0)); lit += texture(uShade, q + vec3(-d, d, 0.0));
  lit += texture(uShade, q + vec3(d, -d, 0.0)); lit += texture(uShade, q + vec3(-d, -d, 0.0));
  return lit * 0.25;
}
void main() {
  // What stands between the eye and the leader is looked through, and in a fight what hides the others.
  for (int at = 0; at < uOpen; at++) {
    vec4 hole = uHoles[at];
    float away = distance(gl_FragCoord.xy, hole.xy) / hole.z;
    // So is what hangs right before the eye.
    if (at == 0) away = min(away, distance(vAt, uEye) / uNear);
    if (gl_FragCoord.z < hole.w && away < 1.0) {
      ivec2 p = ivec2(gl_FragCoord.xy) & 3;
      if ((order[p.y * 4 + p.x] + 0.5) / 16.0 > smoothstep(0.7, 1.0, away)) discard;
    }
  }
  vec3 n = normalize(vNormal);
  vec4 t;
  if (uTri > 0.0) {
    vec3 w = pow(abs(n), vec3(4.0)); w /= w.x + w.y + w.z;
    vec3 p = vAt * uTri;
    t = texture(uT, p.zy) * w.x + texture(uT, p.xz) * w.y + texture(uT, p.xy) * w.z;
  } else t = texture(uT, vUv);
  if (t.a < uCut) discard;
  vec3 base = t.rgb * vColour * (uEmis > 0.5 ? uTintE : uTint);
  base = mix(base, vec3(0.32, 0.02, 0.02), uBlood * smoothstep(0.55, 0.75, fract(sin(dot(floor(vAt.xy * 14.0), vec2(3.1, 7.7))) * 91.7)));
  vec3 colour = base;
  if (uLit > 0.5 && uEmis < 0.5) {
    if (!gl_FrontFacing && uCut > 0.4) n = -n;
    vec3 around = uMapped > 0.5 ? texture(uLights, (vAt.xz + 0.5) / (uSize + 1.0)).rgb * 2.5 : uAmb;
    float facing = max(0.0, dot(n, uSun));
    float sun = facing > 0.0 && uMapped > 0.5 ? shade(vAt, facing) : 1.0;
    vec3 toEye = normalize(uEye - vAt);
    float rim = pow(1.0 - max(0.0, dot(n, toEye)), 3.0) * 0.16;
    colour = base * (around * (0.8 + 0.25 * n.y + 0.12 * dot(n, toEye)) + uSunC * facing * sun) + around * rim * base;
  }
  float far = distance(vAt, uEye) / uFog;
  float fog = 1.0 - exp(-far * far * 0.7);
  colour = mix(colour, uFogC, uFog > 0.0 ? fog * 0.94 : 0.0);
  colour = colour / (0.86 + 0.32 * max(max(colour.r, colour.g), colour.b)); // Bright places keep their colour.
  outColour = vec4(colour, t.a * uAlpha);
}`,
};

/** The ground: each cell has its material, and those that grow run into each other. */
export const ground = {
  attributes: ['aPos', 'aUv', 'aNormal', 'aColour'],
  vertex: `#version 300 es
in vec3 aPos; in vec2 aUv; in vec3 aNormal; in vec3 aColour;
uniform mat4 uVP; out vec3 vAt; out vec3 vNormal; out vec3 vColour;
void main() { vAt = aPos; vNormal = aNormal; vColour = aColour + vec3(aUv.x * 0.0); gl_Position = uVP * vec4(aPos, 1.0); }`,
  fragment: `#version 300 es
precision highp float; precision highp sampler2DShadow; precision highp sampler2DArray; precision highp usampler2D;
in vec3 vAt; in vec3 vNormal; in vec3 vColour;
uniform sampler2DArray uFloors; uniform usampler2D uCells; uniform sampler2D uLights; uniform sampler2DShadow uShade; uniform sampler2D uNoise;
uniform vec2 uSize; uniform mat4 uShadeM; uniform vec3 uSunC; uniform vec3 uSun; uniform vec3 uEye; uniform vec3 uFogC; uniform float uFog;
out vec4 outColour;
uint cell(vec2 p) { return texelFetch(uCells, ivec2(clamp(p, vec2(0.0), uSize - 1.0)), 0).r; }
void main() {
  vec2 p = vAt.xz;
  vec2 drift = (texture(uNoise, p * 0.11).rg - 0.5) * 1.9 + (texture(uNoise, p * 0.43).gr - 0.5) * 0.7;
  uint here = cell(p); uint there = cell(p + drift);
  bool isHard = (here & 128u) != 0u || (there & 128u) != 0u;
  uint kind = (isHard || there == 0u ? here : there) & 127u;
  vec2 uv = p * ((here & 128u) != 0u && kind == here % 128u ? 0.4 : 0.31);
  vec3 base = texture(uFloors, vec3(uv, float(kind))).rgb;
  float broad = texture(uNoise, p * 0.021).r;
  base *= (isHard ? 0.94 : 0.8) + (isHard ? 0.12 : 0.4) * broad;
  base *= vColour;
  vec3 n = normalize(vNormal);
  vec4 q = uShadeM * vec4(vAt, 1.0);
  vec3 s = q.xyz * 0.5 + 0.5; s.z -= 0.0014;
  float d = 0.0006;
  float sun = (texture(uShade, s + vec3(d, d, 0.0)) + texture(uShade, s + vec3(-d, d, 0.0)) + texture(uShade, s + vec3(d, -d, 0.0)) + texture(uShade, s + vec3(-d, -d, 0.0))) * 0.25;
  vec3 around = texture(uLights, (p + 0.5) / (uSize + 1.0)).rgb * 2.5;
  vec3 colour = base * (around + uSunC * max(0.0, dot(n, uSun)) * sun);
  float far = distance(vAt, uEye) / uFog;
  colour = mix(colour, uFogC, (1.0 - exp(-far * far * 0.7)) * 0.94);
  colour = colour / (0.86 + 0.32 * max(max(colour.r, colour.g), colour.b));
  outColour = vec4(colour, 1.0);
}`,
};
