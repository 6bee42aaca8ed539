/** As many moving lights as the effects hand over. */
export const NDL = 8;

/**
 * Pasted into all four fragment shaders, so that world, sky, models and sheets are graded alike.
 * Brightness comes first, then gamma, then contrast around 0.5: with a contrast of 1.2, a value of
 * 0.75 becomes 0.8. The `max` is there because `pow` is undefined for a negative base.
 */
const grading = `
uniform vec3 grade; // brightness, 1 / gamma, contrast
vec3 graded(vec3 c) { return (pow(max(c * grade.x, 0.0), vec3(grade.y)) - 0.5) * grade.z + 0.5; }`;

/**
 * `dl` holds a place and, in `w`, a reach; `dlc` holds the colour. The loop stops at the first
 * reach of zero, so lights must be packed to the front or later ones are lost. Halfway to its
 * reach a light gives 0.25 * 1.6 = 0.4 of its colour to a surface facing it, and 0.14 to one
 * turned away.
 */
const moving = `
uniform vec4 dl[${NDL}];
uniform vec3 dlc[${NDL}];
vec3 movingLight(vec3 at, vec3 n) {
  vec3 sum = vec3(0.0);
  for (int i = 0; i < ${NDL}; i++) {
    if (dl[i].w <= 0.0) break; // Free places come last.
    vec3 way = dl[i].xyz - at;
    float far = length(way);
    float near = max(0.0, 1.0 - far / dl[i].w);
    sum += dlc[i] * near * near * (0.35 + 0.65 * max(0.0, dot(n, way) / max(far, 0.01))) * 1.6;
  }
  return sum;
}`;

/**
 * Vertex source first, fragment source second, as in the other pairs. `liquid` scales the wobble
 * of the texture, so 0 leaves `uv` untouched. The lightmap is doubled, so a stored 0.5 means full
 * light and there is room for brighter spots. A positive `shining` replaces both the lightmap and
 * the moving lights.
 */
export const worldShader = [
  `#version 300 es
in vec3 position; in vec3 normal; in vec2 uv; in vec2 luv;
uniform mat4 camera; uniform float time; uniform float liquid;
out vec2 tuv; out vec2 lmuv; out vec3 at; out vec3 n;
void main() {
  at = position; n = normal; lmuv = luv;
  tuv = uv + liquid * 0.06 * vec2(sin(time * 0.5 + position.y * 0.02), cos(time * 0.4 + position.x * 0.02) + time * 0.2);
  gl_Position = camera * vec4(position, 1.0);
}`,
  `#version 300 es
precision highp float;
in vec2 tuv; in vec2 lmuv; in vec3 at; in vec3 n;
uniform sampler2D picture; uniform sampler2D lightmap; uniform float liquid; uniform float shining;
out vec4 colour;${grading}${moving}
void main() {
  vec3 base = texture(picture, tuv).rgb;
  vec3 light = shining > 0.0 ? vec3(shining) : texture(lightmap, lmuv).rgb * 2.0 + movingLight(at, n);
  colour = vec4(graded(base * light), 1.0);
}`,
] as const;

/**
 * Only the direction from the eye counts, so the shape of the surface it is painted on does not
 * show. The 0.18 keeps the cloud coordinates finite at the horizon. `skyline` is a choice sent as
 * a float, hence the limits at halves: around 1 gives towers with lit windows, around 2 ridges
 * from the texture, 3 chimneys, and 0 a flat edge. Whatever lies below `high` is painted as a
 * silhouette over sky, stars and sun.
 */
export const skyShader = [
  `#version 300 es
in vec3 position; uniform mat4 camera; out vec3 at;
void main() { at = position; gl_Position = camera * vec4(position, 1.0); }`,
  `#version 300 es
precision highp float;
in vec3 at; out vec4 colour;
uniform sampler2D picture; uniform vec3 eye; uniform vec3 horizon; uniform vec3 zenith; uniform vec3 sunDir; uniform vec3 sunCol;
uniform float time; uniform float skyline; uniform float stars;${grading}
void main() {
  vec3 d = normalize(at - eye);
  float up = max(d.z, 0.0);
  vec3 c = mix(horizon, zenith, pow(up, 0.55));
  vec2 cloud = d.xy / (up + 0.18);
  float thick = texture(picture, cloud * 0.16 + time * 0.002).r * 0.65 + texture(picture, cloud * 0.41 - time * 0.003).r * 0.35;
  c = mix(c, horizon * 1.25 + 0.05, smoothstep(0.46, 0.72, thick) * 0.6 * smoothstep(0.0, 0.2, up));
  if (stars > 0.0) {
    vec2 cell = floor(cloud * 34.0);
    float lot = fract(sin(dot(cell, vec2(12.9898, 78.233))) * 43758.5453);
    vec2 rest = fract(cloud * 34.0) - 0.5;
    c += step(0.965, lot) * smoothstep(0.3, 0.0, length(rest)) * (1.0 - smoothstep(0.42, 0.6, thick)) * up * 1.6;
  }
  float sun = max(dot(d, -sunDir), 0.0);
  c += sunCol * (pow(sun, 900.0) * 2.5 + pow(sun, 14.0) * 0.3);
  float turn = atan(d.y, d.x) / 6.2831853;
  float high = 0.0;
  if (skyline > 2.5) { // chimneys
    float part = floor(turn * 46.0);
    high = 0.02 + 0.07 * fract(sin(part * 91.7) * 437.5);
    if (fract(part * 0.37) < 0.2 && abs(fract(turn * 46.0) - 0.5) < 0.12) high += 0.13;
  } else if (skyline > 1.5) high = 0.2 * texture(picture, vec2(turn * 3.0, 0.3)).r + 0.05 * texture(picture, vec2(turn * 17.0, 0.7)).r - 0.03;
  else if (skyline > 0.5) high = 0.02 + 0.16 * pow(fract(sin(floor(turn * 90.0) * 12.7) * 437.5), 3.0);
  if (d.z < high) {
    vec3 shape = mix(zenith, horizon, 0.25) * 0.45;
    if (skyline < 1.5 && skyline > 0.5) {
      vec2 pane = vec2(turn * 720.0, d.z * 130.0);
      float lit = step(0.72, fract(sin(dot(floor(pane), vec2(7.1, 3.7))) * 4375.5)) * step(0.3, fract(pane.x)) * step(0.4, fract(pane.y));
      shape += vec3(1.0, 0.75, 0.35) * lit * 0.5 * step(0.0, d.z);
    }
    if (d.z < 0.0) {
      // The land below, seen over the walls.
      shape = mix(shape, horizon * 0.5, smoothstep(0.0, -0.5, d.z) * 0.5);
      if (skyline < 1.5) {
        vec2 street = d.xy / max(0.04, -d.z) * 9.0;
        float lot = fract(sin(dot(floor(street), vec2(41.3, 17.9))) * 4375.5);
        shape += vec3(1.0, 0.78, 0.45) * step(0.88, lot) * smoothstep(0.22, 0.0, length(fract(street) - 0.5)) * 0.9;
      }
    }
    c = shape;
  }
  colour = vec4(graded(c), 1.0);
}`,
] as const;

/**
 * `mat3(model)` is right for normals only while models are turned and scaled evenly; an uneven
 * scale would tilt them. With a `glow` of 1 the paint is multiplied by 1.25 whatever the light,
 * and the gloss goes. The tint is strongest at the outline: an alpha of 0.6 mixes in 0.15 where
 * the surface faces the eye and the full 0.6 at the rim.
 */
export const modelShader = [
  `#version 300 es
in vec3 position; in vec3 normal; in vec3 colour; in float glow;
uniform mat4 camera; uniform mat4 model;
out vec3 at; out vec3 n; out vec3 paint; out float shine;
void main() {
  vec4 place = model * vec4(position, 1.0);
  at = place.xyz; n = mat3(model) * normal; paint = colour; shine = glow;
  gl_Position = camera * place;
}`,
  `#version 300 es
precision highp float;
in vec3 at; in vec3 n; in vec3 paint; in float shine;
uniform vec3 eye; uniform vec3 ambient; uniform vec3 lightCol; uniform vec3 lightDir; uniform vec4 tint;
out vec4 colour;${grading}${moving}
void main() {
  vec3 normal = normalize(n);
  vec3 look = normalize(eye - at);
  vec3 light = ambient * (0.85 + 0.15 * normal.z) + lightCol * max(0.0, dot(normal, lightDir)) + movingLight(at, normal);
  float gloss = pow(max(0.0, dot(reflect(-look, normal), lightDir)), 18.0) * 0.25;
  vec3 c = paint * mix(light, vec3(1.25), shine) + lightCol * gloss * (1.0 - shine);
  float rim = pow(1.0 - max(0.0, dot(normal, look)), 2.5);
  c = mix(c, tint.rgb, tint.a * (0.25 + 0.75 * rim));
  colour = vec4(graded(c), 1.0);
}`,
] as const;

/**
 * Corners arrive already in world space, so there is no model matrix. Texture and corner colour
 * are multiplied, alpha included, and almost invisible pixels are dropped before they are written.
 * Grading touches the colour alone, so alpha reaches the blending unchanged.
 */
export const sheetShader = [
  `#version 300 es
in vec3 position; in vec2 uv; in vec4 colour;
uniform mat4 camera; out vec2 tuv; out vec4 paint;
void main() { tuv = uv; paint = colour; gl_Position = camera * vec4(position, 1.0); }`,
  `#version 300 es
precision highp float;
in vec2 tuv; in vec4 paint; uniform sampler2D picture; out vec4 colour;${grading}
void main() {
  vec4 c = texture(picture, tuv) * paint;
  if (c.a < 0.004) discard;
  colour = vec4(graded(c.rgb), c.a);
}`,
] as const;
