/**
 * Holds the GLSL text for the main picture and for the shadow pass. The main vertex shader looks
 * up shadows from a point pushed 0.05 along the normal, so that a surface does not darken itself.
 * In the fragment shader mode 3 leaves before the alpha cut, and mode 2 before any light is
 * reckoned. The lamp texture stacks four storeys, a quarter each: a height of 3.0 gives floor(3.0
 * / 2.6 + 0.02) = 1, the second quarter. Its alpha blends open light into indoor light.
 */
export const vertexSource = `#version 300 es
layout(location=0) in vec3 aPos;
layout(location=1) in vec3 aNormal;
layout(location=2) in vec4 aColour;
layout(location=3) in vec2 aUV;
uniform mat4 uView;
uniform mat4 uShadowView;
out vec3 vPos;
out vec3 vNormal;
out vec4 vColour;
out vec2 vUV;
out vec3 vShadow;
void main() {
  vPos = aPos;
  vNormal = aNormal;
  vColour = aColour;
  vUV = aUV;
  vShadow = (uShadowView * vec4(aPos + aNormal * 0.05, 1.0)).xyz * 0.5 + 0.5;
  gl_Position = uView * vec4(aPos, 1.0);
}`;

/** Modes: 0 things, 1 water, 2 marks that shine by themselves, 3 soft shadows, 4 people one sees through. */
export const fragmentSource = `#version 300 es
precision highp float;
precision highp sampler2DShadow;
in vec3 vPos;
in vec3 vNormal;
in vec4 vColour;
in vec2 vUV;
in vec3 vShadow;
uniform sampler2D uAtlas;
uniform sampler2D uLamps;
uniform sampler2DShadow uShadow;
uniform vec2 uSize;
uniform float uAlpha;
uniform int uMode;
uniform vec3 uTint;
uniform vec3 uSunDir;
uniform vec3 uSun;
uniform vec3 uSky;
uniform vec3 uGround;
uniform vec3 uIndoors;
uniform float uWet;
uniform float uTime;
uniform float uShadows;
out vec4 colour;
float shade(float facing) {
  if (uShadows < 0.5 || vShadow.x < 0.01 || vShadow.x > 0.99 || vShadow.y < 0.01 || vShadow.y > 0.99) return 1.0;
  float bias = 0.0007 + 0.0018 * (1.0 - facing);
  float sum = 0.0;
  for (int i = 0; i < 4; i++) sum += texture(uShadow, vec3(vShadow.xy + (vec2(float(i & 1), float(i >> 1)) - 0.5) * 0.0009, vShadow.z - bias));
  return sum * 0.25;
}
void main() {
  vec4 cell = texture(uAtlas, vUV);
  if (uMode == 3) {
    colour = vec4(0.0, 0.0, 0.02, cell.a * vColour.a * uAlpha);
    return;
  }
  if (cell.a < 0.35) discard;
  vec3 base = cell.rgb * vColour.rgb * uTint;
  if (uMode == 2) {
    colour = vec4(base, uAlpha);
    return;
  }
  vec3 n = normalize(vNormal);
  float lv = clamp(floor(vPos.z / 2.6 + 0.02), 0.0, 3.0);
  vec2 at = (vPos.xy + n.xy * 0.42) / uSize;
  vec4 lamp = texture(uLamps, vec2(at.x, (at.y + lv) * 0.25));
  float inside = smoothstep(0.3, 0.7, lamp.a) * step(vPos.z, lv * 2.6 + 2.7);
  float facing = max(dot(n, uSunDir), 0.0);
  vec3 open = mix(uGround, uSky, n.z * 0.5 + 0.5) + uSun * facing * shade(facing);
  // Indoors light comes from where one looks from, so that every shape can be read.
  float form = 0.72 + 0.2 * n.z + 0.1 * n.y + 0.06 * n.x;
  vec3 light = mix(open, uIndoors * form, inside) + lamp.rgb * 2.0 * (0.62 + 0.3 * n.z + 0.1 * n.y);
  if (uMode == 1) {
    vec2 p = vPos.xy;
    float one = sin(p.x * 2.3 + uTime * 0.9 + 1.4 * sin(p.y * 1.6 + uTime * 0.6 + sin(p.x * 0.7)));
    float two = sin(p.y * 2.9 - uTime * 1.1 + 1.4 * sin(p.x * 1.9 - uTime * 0.5 + sin(p.y * 0.9)));
    // Light gathers in thin lines that wander.
    float wave = pow(1.0 - abs(one * 0.5 + two * 0.5), 9.0);
    float far = sin(p.x * 0.6 + p.y * 0.35 + uTime * 0.5) * 0.5 + 0.5;
    vec3 sea = mix(vColour.rgb, vColour.rgb * 1.25, far * 0.5);
    float glint = 0.55 * wave * (0.4 + 0.6 * far);
    colour = vec4(sea * (light * 0.8 + 0.12) + glint * (uSun * 0.35 + uSky * 0.2), vColour.a * uAlpha);
    return;
  }
  if (uMode == 4) {
    colour = vec4(base * 0.6 + vec3(0.3, 0.42, 0.55), vColour.a * uAlpha);
    return;
  }
  float wet = uWet * (1.0 - inside) * max(n.z, 0.0);
  vec3 lit = base * light * (1.0 - 0.28 * wet) + uSky * wet * 0.05;
  lit = mix(lit, base, vColour.a);
  colour = vec4(pow(lit, vec3(0.94)), uAlpha);
}`;

/**
 * Places 0 and 3 are the same as in the main vertex shader, so buffers laid out for that one fit
 * here too. Normal and colour are left out, since only the shape counts. The point is not pushed
 * along its normal here; the main shader does that when it looks the shadow up.
 */
export const shadowVertex = `#version 300 es
layout(location=0) in vec3 aPos;
layout(location=3) in vec2 aUV;
uniform mat4 uView;
out vec2 vUV;
void main() { vUV = aUV; gl_Position = uView * vec4(aPos, 1.0); }`;
/**
 * Writes no colour, so depth is all that remains. The limit of 0.35 has to stay equal to the one
 * in the main shader: alpha 0.3 is a hole in both and 0.4 is solid in both, so a shadow has the
 * same gaps as the thing that casts it.
 */
export const shadowFragment = `#version 300 es
precision mediump float;
in vec2 vUV;
uniform sampler2D uAtlas;
void main() { if (texture(uAtlas, vUV).a < 0.35) discard; }`;
