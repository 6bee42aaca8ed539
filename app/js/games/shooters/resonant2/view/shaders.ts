/**
 * Draws textured triangles whose vertex colour already holds their light, then adds a torch beam,
 * a glow, fog and an ordered dither. The vertex stage projects the point and also passes it on
 * unprojected, so that the fragment stage can measure its distance from the camera. The names
 * spot, paint, place and side join the two stages and must agree in name and type. GLSL wants the
 * version line first, so nothing may come before it in either string.
 */
export const vertexSource = `#version 300 es
precision highp float;
in vec3 aPos;
in vec2 aUV;
in vec4 aCol;
in vec3 aN;
uniform mat4 uProj;
uniform mat4 uView;
uniform vec2 uScroll;
out vec2 spot;
out vec4 paint;
out vec3 place;
out vec3 side;
void main() {
  place = aPos;
  side = aN;
  paint = aCol;
  // Canvases lie upside down in the card.
  spot = vec2(aUV.x, 1.0 - aUV.y) + uScroll;
  gl_Position = uProj * uView * vec4(aPos, 1.0);
}`;

/**
 * Dividing by alpha undoes a premultiplied texel; the floor of 0.02 keeps clear pixels from
 * dividing by zero. Above 0.5, uFull skips torch and glow and lets fog thin the alpha rather than
 * tint the colour. The two numbers in uFog must differ: from 10 to 50, a point 30 away has fog 0.5
 * and takes a quarter of the fog colour.
 */
export const fragmentSource = `#version 300 es
precision highp float;
in vec2 spot;
in vec4 paint;
in vec3 place;
in vec3 side;
uniform sampler2D uTex;
uniform vec3 uCam;
uniform vec2 uFog;
uniform vec3 uFogCol;
uniform float uDither;
uniform float uBright;
uniform float uAlphaTest;
uniform float uFull;
uniform vec4 uTorch;
uniform vec4 uGlow;
uniform vec3 uGlowCol;
out vec4 shown;
void main() {
  vec4 texel = texture(uTex, spot);
  if (uAlphaTest > 0.5 && texel.a < 0.5) discard;
  vec3 own = texel.rgb / max(texel.a, 0.02);
  vec3 way = place - uCam;
  float far = length(way);
  vec3 light = paint.rgb;
  if (uFull < 0.5) {
    if (uTorch.w > 0.0) {
      vec3 to = way / max(far, 0.01);
      float beam = smoothstep(0.84, 0.97, dot(to, uTorch.xyz));
      light += vec3(1.0, 0.95, 0.82) * (uTorch.w * beam * (0.4 + 0.6 * abs(dot(side, to))) * 1.5 / (1.0 + far * far * 0.012));
    }
    if (uGlow.w > 0.0) {
      vec3 from = place - uGlow.xyz;
      float near = length(from) / uGlow.w;
      light += uGlowCol * (max(0.0, 1.0 - near) * (0.5 + 0.5 * abs(dot(side, from) / max(length(from), 0.01))));
    }
  }
  vec3 colour = own * light * uBright;
  float fog = clamp((far - uFog.x) / (uFog.y - uFog.x), 0.0, 1.0);
  float alpha = texel.a * paint.a;
  if (uFull > 0.5) alpha *= 1.0 - fog;
  else colour = mix(colour, uFogCol * uBright, fog * fog);
  if (uDither > 0.5) {
    // Sixteen steps in a square of four by four, as cards with sixteen bits did it.
    ivec2 at = ivec2(gl_FragCoord.xy) & 3;
    int order = (at.x ^ at.y) * 4 + (at.y & 1) * 2 + (at.x & 1) + (at.y >> 1);
    colour = floor(colour * 31.0 + float(order & 15) / 16.0) / 31.0;
  }
  shown = vec4(colour, alpha);
}`;
