/**
 * Supplies GLSL ES 3.00 sources for three WebGL 2 programs: geometry with vertex colours, skinned
 * bodies and the sky. The chunk below is pasted into the first two after their precision
 * statement, which its floats need; its finish() fades by vFar into fog, compresses brightness
 * (1.0 becomes about 0.93), greys and dithers. The sky repeats the brightness curve and grey
 * weights itself, so a change here has to be made there too. Bodies blend up to four bones of
 * three uBones rows each: joint 2 reads rows 6 to 8, and 72 rows hold 24 bones. The sky is drawn
 * on the far plane, at depth 1.
 */
const fog = `
uniform float uFogNear, uFogFar, uGray, uDither;
uniform vec3 uFog;
in float vFar;
vec3 finish(vec3 colour) {
  colour = mix(colour, uFog, smoothstep(uFogNear, uFogFar, vFar));
  colour = colour / (0.72 + colour * 0.36); // Bright places keep their colour.
  float grey = dot(colour, vec3(0.3, 0.56, 0.14));
  colour = mix(colour, vec3(grey * 0.86, grey * 0.92, grey * 1.06), uGray);
  float grain = fract(dot(floor(gl_FragCoord.xy), vec2(0.754877, 0.569840)));
  return colour + uDither * (grain - 0.5) / 96.0;
}`;

/** The building, things that are painted onto the floor, and whatever flies. */
export const blockShader = {
  vertex: `#version 300 es
in vec3 aPos; in vec3 aNor; in vec3 aCol; in vec2 aUv;
uniform mat4 uModel, uView;
uniform vec3 uEye;
out vec3 vCol; out vec2 vUv; out float vFar;
void main() {
  vec4 at = uModel * vec4(aPos, 1.0);
  gl_Position = uView * at;
  vCol = aCol; vUv = aUv; vFar = distance(at.xyz, uEye);
}`,
  fragment: `#version 300 es
precision highp float;
in vec3 vCol; in vec2 vUv;
uniform sampler2D uTexture;
uniform vec3 uTint;
uniform float uEmit, uUseTex, uAlpha;
out vec4 colour;
${fog}
void main() {
  vec4 paint = uUseTex > 0.5 ? texture(uTexture, vUv) : vec4(1.0);
  if (paint.a * uAlpha < 0.02) discard;
  colour = vec4(finish(paint.rgb * uTint * mix(vCol, vec3(1.0), uEmit)), paint.a * uAlpha);
}`,
};

/** Whoever has bones, and things that hang on a single one. */
export const bodyShader = {
  vertex: `#version 300 es
in vec3 aPos; in vec3 aNor; in vec2 aUv; in vec4 aJoints; in vec4 aWeights;
uniform mat4 uModel, uView;
uniform vec4 uBones[72];
uniform vec3 uEye;
out vec3 vNor; out vec2 vUv; out vec3 vWay; out float vFar;
void main() {
  vec4 rest = vec4(aPos, 1.0);
  vec3 at = vec3(0.0), normal = vec3(0.0);
  for (int i = 0; i < 4; i++) {
    if (aWeights[i] <= 0.0) continue;
    int bone = int(aJoints[i]) * 3;
    vec4 a = uBones[bone], b = uBones[bone + 1], c = uBones[bone + 2];
    at += aWeights[i] * vec3(dot(a, rest), dot(b, rest), dot(c, rest));
    normal += aWeights[i] * vec3(dot(a.xyz, aNor), dot(b.xyz, aNor), dot(c.xyz, aNor));
  }
  vec4 place = uModel * vec4(at, 1.0);
  gl_Position = uView * place;
  vNor = mat3(uModel) * normal;
  vUv = aUv; vWay = uEye - place.xyz; vFar = length(vWay);
}`,
  fragment: `#version 300 es
precision highp float;
in vec3 vNor; in vec2 vUv; in vec3 vWay;
uniform sampler2D uTexture;
uniform vec3 uTint, uLight, uSun, uShine;
uniform float uEmit, uUseTex, uAlpha;
out vec4 colour;
${fog}
void main() {
  vec4 paint = uUseTex > 0.5 ? texture(uTexture, vUv) : vec4(1.0);
  if (paint.a < 0.5) discard;
  vec3 normal = normalize(vNor);
  float lit = dot(normal, uSun) * 0.5 + 0.5;
  lit = mix(lit, smoothstep(0.36, 0.62, lit), 0.55); // Half a drawing, half a body.
  float rim = pow(1.0 - max(0.0, dot(normal, normalize(vWay))), 3.0);
  vec3 light = uLight * (0.62 + 0.62 * lit) + uShine * rim * (0.35 + normal.y * 0.3);
  colour = vec4(finish(paint.rgb * uTint * mix(light, vec3(1.25), uEmit)), uAlpha);
}`,
};

/** Space over the glass dome: stars, a world with a ring, and the ribs that hold it all. */
export const skyShader = {
  vertex: `#version 300 es
in vec3 aPos;
uniform vec3 uRight, uUp, uAhead;
out vec3 vWay;
void main() {
  gl_Position = vec4(aPos.xy, 1.0, 1.0);
  vWay = uAhead + uRight * aPos.x + uUp * aPos.y;
}`,
  fragment: `#version 300 es
precision highp float;
in vec3 vWay;
uniform vec3 uFog;
uniform float uGray, uTime;
out vec4 colour;
float hash(vec3 at) { return fract(sin(dot(at, vec3(12.9898, 78.233, 37.719))) * 43758.5453); }
float soft(vec3 at) {
  return 0.5 + 0.25 * (sin(at.x * 2.3 + sin(at.y * 3.1)) + sin(at.z * 2.7 + sin(at.x * 1.9 + at.y * 2.0)));
}
void main() {
  vec3 way = normalize(vWay);
  float high = clamp(way.y, 0.0, 1.0);
  vec3 sky = mix(uFog * 1.15, vec3(0.03, 0.035, 0.1), smoothstep(0.0, 0.45, high));
  float cloud = soft(way * 2.4) * soft(way.zxy * 4.1 + 2.0);
  sky += vec3(0.3, 0.12, 0.42) * cloud * cloud * smoothstep(0.05, 0.5, high) * 1.1;
  sky += vec3(0.05, 0.2, 0.3) * pow(soft(way.yzx * 3.0 + 5.0), 3.0) * high;
  vec3 cell = floor(way * 90.0);
  float star = hash(cell);
  vec3 off = fract(way * 90.0) - 0.5;
  sky += vec3(0.9, 0.92, 1.0) * step(0.985, star) * smoothstep(0.4, 0.0, length(off)) * (0.5 + 0.5 * sin(uTime + star * 900.0)) * smoothstep(0.03, 0.2, high);
  vec3 world = normalize(vec3(-0.45, 0.42, -0.78));
  vec3 across = normalize(cross(world, vec3(0.25, 1.0, 0.1)));
  vec3 above = cross(across, world);
  vec2 disc = vec2(dot(way, across), dot(way, above)) / 0.2;
  float r = length(disc);
  if (dot(way, world) > 0.0) {
    float ring = length(disc * vec2(1.0, 3.4));
    float isRing = smoothstep(1.42, 1.46, ring) * smoothstep(2.1, 2.02, ring) * (0.55 + 0.45 * sin(ring * 46.0));
    if (r < 1.0) {
      vec3 bump = vec3(disc, sqrt(1.0 - r * r));
      float day = clamp(dot(bump, normalize(vec3(0.62, 0.5, 0.5))), 0.0, 1.0);
      float band = 0.5 + 0.5 * sin(disc.y * 13.0 + sin(disc.x * 4.0) * 0.8);
      sky = mix(vec3(0.78, 0.46, 0.4), vec3(0.98, 0.78, 0.58), band) * (0.06 + day * 0.95);
    }
    if (r > 1.0 || disc.y < 0.0) sky = mix(sky, vec3(0.92, 0.8, 0.7) * 0.8, isRing * 0.75);
    sky += vec3(0.5, 0.3, 0.26) * smoothstep(1.35, 1.0, r) * step(1.0, r) * 0.4;
  }
  float turn = atan(way.x, -way.z) / 6.2831853 * 16.0;
  float rib = smoothstep(0.035, 0.02, abs(fract(turn) - 0.5) * (1.0 - high) + (high > 0.93 ? 1.0 : 0.0));
  float hoop = smoothstep(0.006, 0.002, abs(high - 0.5)) + smoothstep(0.006, 0.002, abs(high - 0.8));
  sky = mix(sky, vec3(0.12, 0.13, 0.2), clamp(rib + hoop, 0.0, 1.0) * 0.85 * smoothstep(0.02, 0.1, high));
  sky = sky / (0.72 + sky * 0.36);
  float grey = dot(sky, vec3(0.3, 0.56, 0.14));
  colour = vec4(mix(sky, vec3(grey * 0.86, grey * 0.92, grey * 1.06), uGray), 1.0);
}`,
};
