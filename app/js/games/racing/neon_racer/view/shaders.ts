/**
 * The two stages of the one program that draws the city. The vertex stage turns and moves a point,
 * mirrors it about the ground when the factor is negative, and passes on world place, colour and
 * `tex`. The fragment stage rounds the first number of `tex` to pick a surface: 1 windows, 2
 * street, 3 signs, otherwise plain paint; very high glow there means sky and skips the haze.
 * Normals come from derivatives of the place, so buffers carry none. Wet asphalt gets less opaque,
 * letting reflections drawn earlier show through. `#version` must remain the very first
 * characters.
 */
export const vertexSource = `#version 300 es
precision highp float;
in vec3 position;
in vec3 color;
in vec3 tex;
uniform mat4 camera;
uniform vec3 origin;
uniform mat3 rot;
uniform vec2 mirror;
out vec3 place;
out vec3 paint;
out vec3 look;
void main() {
  vec3 world = rot * position + origin;
  if (mirror.y < 0.0) world.y = mirror.x + (world.y - mirror.x) * mirror.y;
  place = world;
  paint = color;
  look = tex;
  gl_Position = camera * vec4(world, 1.0);
  gl_PointSize = 2.0;
}`;

/** Patterns are reckoned here: lit windows, the street with its lamps and lines, and painted signs from one picture. */
export const fragmentSource = (isSlow: boolean) => `#version 300 es
#define SLOW ${isSlow ? 1 : 0}
precision highp float;
in vec3 place;
in vec3 paint;
in vec3 look;
uniform vec3 eye;
uniform vec4 fog;
uniform vec3 neon[2];
uniform vec3 lamp;
uniform vec3 beam;
uniform vec2 wet;
uniform vec2 shade;
uniform sampler2D signs;
out vec4 colour;

float chance(vec2 p) {
  p = fract(p * vec2(0.1031, 0.11369));
  p += dot(p, p.yx + 19.19);
  return fract((p.x + p.y) * p.x * 7.31);
}
float clouds(vec2 p) {
  vec2 i = floor(p), f = fract(p);
  f = f * f * (3.0 - 2.0 * f);
  return mix(mix(chance(i), chance(i + vec2(1, 0)), f.x), mix(chance(i + vec2(0, 1)), chance(i + vec2(1, 1)), f.x), f.y);
}
// The player's head lamps.
vec3 lit(vec3 n) {
  vec3 way = place - lamp;
  float far = length(way);
  way /= max(far, 0.1);
  float cone = smoothstep(0.86, 0.985, dot(way, beam));
  return vec3(1.0, 0.95, 0.82) * cone * max(0.25, -dot(n, way)) * 34.0 / (14.0 + far * far * 0.06 + far);
}

void main() {
  vec3 n = normalize(cross(dFdx(place), dFdy(place)));
  vec3 view = normalize(eye - place);
  if (dot(n, view) < 0.0) n = -n;
  float far = distance(eye, place);
  vec3 above = fog.rgb * 2.2 + 0.05;
  float opacity = shade.x;
  vec3 shown;
  float kind = floor(look.x + 0.5);
  if (kind == 1.0) {
    // A wall of windows, in metres; some sleep, some do not.
    vec2 cell = floor(look.yz / vec2(2.7, 3.1));
    vec2 within = fract(look.yz / vec2(2.7, 3.1));
    float seed = chance(cell + 3.7);
    float pane = step(0.2, within.x) * step(within.x, 0.8) * step(0.25, within.y) * step(within.y, 0.78);
    float isLit = step(0.62, seed) * (0.35 + 0.65 * chance(cell * 1.7 + 9.0));
    float blind = step(within.y, 0.78 - 0.3 * chance(cell + 21.0));
    vec3 wall = above * (0.42 + 0.2 * chance(floor(look.yz * 0.13))) * (0.7 + 0.3 * abs(n.x));
    wall += neon[0] * 0.16 * exp(-look.z * 0.1) + neon[1] * 0.07 * exp(-look.z * 0.05);
    vec3 glass = mix(above * 0.6, paint * 1.4, isLit * (0.55 + 0.45 * blind));
    // Far away single windows would only flicker.
    shown = mix(wall, glass, pane);
    shown = mix(shown, wall + paint * 0.1, smoothstep(150.0, 420.0, far) * 0.75);
    if (look.z < 3.1 && look.z > 0.5) {
      float shop = step(0.45, chance(vec2(floor(look.y / 8.1), 5.0)));
      float frame = step(0.05, fract(look.y / 8.1)) * step(0.9, look.z) * step(look.z, 2.6);
      vec3 tone = mix(neon[0], neon[1], step(0.5, chance(vec2(floor(look.y / 8.1), 11.0))));
      shown = mix(shown, mix(tone, vec3(1.0, 0.86, 0.6), 0.45) * (0.55 + 0.35 * chance(floor(look.yz * 2.0))), shop * frame);
    }
    shown += lit(n) * (0.12 + 0.1 * pane);
  } else if (kind == 2.0) {
    // The street: metres from its middle, and along it.
    #if SLOW
    float grain = clouds(place.xz * 0.6);
#else
    float grain = clouds(place.xz * 3.0) * 0.5 + clouds(place.xz * 0.35) * 0.5;
#endif
    vec3 asphalt = (vec3(0.05, 0.052, 0.066) + above * 0.2) * (0.65 + 0.7 * grain);
    float along = mod(look.z, 32.0) - 16.0;
    float edge = abs(look.y);
    float pool = exp(-(along * along) / 95.0) * exp(-pow(edge - 6.0, 2.0) / 46.0);
    asphalt += vec3(1.0, 0.72, 0.42) * pool * 0.34 * (0.6 + grain * 0.6);
    float width = paint.r > 0.5 ? 0.0 : 1.0;
    float dash = step(edge, 0.11) * step(mod(look.z, 9.0), 4.2) * width;
    float border = (smoothstep(0.12, 0.05, abs(edge - paint.g * 20.0 + 0.75))) * width;
    float worn = 0.5 + 0.5 * grain;
    vec3 line = vec3(0.85, 0.84, 0.76) * (0.42 + pool * 0.7) * worn;
    asphalt = mix(asphalt, line, clamp(dash + border, 0.0, 1.0) * 0.85);
    vec3 light = lit(vec3(0.0, 1.0, 0.0));
    asphalt += light * (0.06 + 0.05 * grain + 0.35 * (dash + border));
#if SLOW
    float puddle = 0.5;
#else
    float puddle = smoothstep(0.42, 0.62, clouds(place.xz * 0.16 + 7.0));
#endif
    float flat_ = 1.0 - max(view.y, 0.0);
    float shine = mix(0.1, 0.44 + 0.34 * puddle, wet.x) * (0.35 + 0.65 * flat_ * flat_);
    opacity *= 1.0 - shine * smoothstep(260.0, 90.0, far);
    // What shines beside the street lies long and broken on it.
    float half_ = paint.g * 20.0;
    float near = paint.r > 0.5 ? 0.45 : exp(-max(half_ - edge, 0.0) * 0.26);
    float streak = clouds(vec2(look.y * 0.9 + 3.0, look.z * 0.045 + floor(sign(look.y)) * 31.0));
#if SLOW
    vec3 tone = mix(neon[0], neon[1], 0.5 + 0.5 * sin(look.z * 0.05 + sign(look.y) * 2.0));
    float glint = 0.5 + 0.5 * grain;
#else
    vec3 tone = mix(neon[0], neon[1], smoothstep(0.35, 0.65, clouds(vec2(look.z * 0.03, sign(look.y) * 9.0 + 4.0))));
    float glint = 0.55 + 0.45 * clouds(place.xz * vec2(5.0, 5.0));
#endif
    asphalt += tone * near * streak * streak * glint * (0.1 + 0.62 * shine);
    shown = asphalt;
  } else if (kind == 3.0) {
    vec4 sign = texture(signs, look.yz);
    float flicker = 1.0 - 0.5 * step(0.985, chance(vec2(floor(wet.y * 11.0), floor(place.x * 0.05) + floor(place.z * 0.05) * 7.0)));
    shown = sign.rgb * paint * 1.25 * flicker * shade.y;
    opacity *= sign.a;
  } else {
    float top = n.y * 0.5 + 0.5;
    vec3 light = above * (0.5 + 1.3 * top) + vec3(0.3, 0.24, 0.18) * top;
    shown = paint * (light * 1.5 + lit(n) * 0.55);
    if (look.z > 0.0) {
      // Lacquer shows the street's neon as it goes by.
      vec3 back = reflect(-view, n);
      float rim = pow(1.0 - max(dot(n, view), 0.0), 3.0);
      float band = smoothstep(0.55, 0.95, sin(back.x * 5.0 + place.x * 0.16) * sin(back.z * 4.0 + place.z * 0.13) + 0.25 * back.y);
      vec3 tone = mix(neon[0], neon[1], step(0.0, sin(place.z * 0.05 + back.x * 3.0)));
      shown += (tone * band * 0.5 + above * 1.4) * (0.22 + rim) * look.z;
    }
    shown = mix(shown, paint * 1.5 * shade.y, look.y);
  }
  if (kind == 0.0 && look.y > 1.5) {
    colour = vec4(paint, 1.0); // The sky.
    return;
  }
  float haze = 1.0 - exp(-far * fog.a);
  vec3 mist = fog.rgb * 1.25 + neon[0] * 0.03 * exp(-max(place.y, 0.0) * 0.05);
  shown = mix(shown, mist, haze * (kind == 3.0 ? 0.6 : 1.0));
  colour = vec4(shown, opacity);
}`;
