/** Light is reckoned at the corners: walls bring theirs along, whoever moves is lit here. */
export const litVertex = `#version 300 es
precision highp float;
in vec3 aPos;
in vec3 aNrm;
in vec2 aUV;
in vec4 aCol;
in float aBone;
uniform mat4 uVP;
uniform mat4 uM;
uniform mat4 uBones[24];
uniform float uBaked;
uniform vec3 uSky;
uniform vec3 uGround;
uniform vec3 uSun;
uniform vec3 uSunDir;
uniform vec3 uNear;
uniform vec3 uEye;
uniform float uFar;
uniform vec4 uFlash;
uniform vec3 uFlashCol;
out vec2 vUV;
out vec3 vCol;
out float vFog;
out float vFar;
void main() {
  mat4 m = uBaked > 0.5 ? uM : uM * uBones[int(aBone)];
  vec4 world = m * vec4(aPos, 1.0);
  vec3 n = normalize(mat3(m) * aNrm);
  vec3 way = uEye - world.xyz;
  float far = length(way);
  vec3 lit = aCol.rgb;
  if (uBaked < 0.5) {
    float rim = pow(1.0 - abs(dot(n, way / max(far, 0.01))), 2.5);
    vec3 light = mix(uGround, uSky, n.y * 0.5 + 0.5) + uSun * max(0.0, -dot(n, uSunDir)) + uNear * (0.55 + 0.45 * n.y);
    light += (uSky + uSun * 0.4) * rim * 0.55;
    lit = mix(aCol.rgb * light, aCol.rgb * 1.25, aCol.a);
  }
  vec3 from = uFlash.xyz - world.xyz;
  float near = dot(from, from);
  lit += aCol.rgb * uFlashCol * (uFlash.w * max(0.25, dot(n, normalize(from + vec3(0.0, 0.01, 0.0)))) / (1.0 + near * 0.16));
  vCol = lit;
  vUV = aUV;
  vFar = uBaked > 0.5 ? far : 99.0;
  vFog = 1.0 - exp(-pow(far / uFar, 1.6) * 1.7);
  gl_Position = uVP * world;
}`;

/**
 * Texels with alpha below 0.35 are cut out entirely. With uThin at 6, fragments nearer than 3.3
 * vanish, those beyond 6 stay, and between them the noise of each pixel decides; moving things
 * carry a vFar of 99 and are not thinned. The tint goes in before gain and fog, so even a flashing
 * foe sinks into the fog. With a gain of 1, a colour of 0.75 stays as it is, while 1.75 is pressed
 * down to about 0.97.
 */
export const litFragment = `#version 300 es
precision mediump float;
in vec2 vUV;
in vec3 vCol;
in float vFog;
in float vFar;
uniform sampler2D uTex;
uniform float uThin;
uniform vec4 uTint;
uniform float uAlpha;
uniform vec3 uFog;
uniform float uGain;
out vec4 shown;
void main() {
  vec4 t = texture(uTex, vUV);
  if (t.a < 0.35) discard;
  // Leaves between the camera and the hero let one see him.
  float grain = fract(52.98 * fract(dot(gl_FragCoord.xy, vec2(0.0671, 0.00584))));
  if (vFar < uThin * (0.55 + 0.45 * grain)) discard;
  vec3 colour = mix(t.rgb * vCol, uTint.rgb, uTint.a);
  // Strong light bends towards white and never gets there.
  colour = colour * uGain / (1.0 + max(colour - 0.75, 0.0) * 0.8);
  shown = vec4(mix(colour, uFog, vFog), uAlpha);
}`;

/** Skies, sparks, trails and shadows: they bring their colour along. */
export const ppVertex = `#version 300 es
precision highp float;
in vec3 aPos;
in vec2 aUV;
in vec4 aCol;
uniform mat4 uVP;
uniform vec3 uAt;
out vec2 vUV;
out vec4 vCol;
void main() {
  vUV = aUV;
  vCol = aCol;
  gl_Position = uVP * vec4(aPos + uAt, 1.0);
}`;

/**
 * Neither light nor fog is applied: the colour is texture times corner colour. The gain touches
 * only the three colour channels, so a change of brightness does not alter how much of the
 * background a blended sprite covers.
 */
export const ppFragment = `#version 300 es
precision mediump float;
in vec2 vUV;
in vec4 vCol;
uniform sampler2D uTex;
uniform float uGain;
out vec4 shown;
void main() {
  vec4 t = texture(uTex, vUV) * vCol;
  shown = vec4(t.rgb * uGain, t.a);
}`;
