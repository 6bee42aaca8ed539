/** What all programs of the picture know of the hour, the weather and the lamps. */
const scene = `#version 300 es
precision highp float;
precision highp int;
precision highp sampler2DArray;
layout(std140) uniform Scene {
  mat4 camera;
  vec4 eye;        // and the time
  vec4 sunDir;     // to the sun; its strength of rain
  vec4 sunColour;  // and the wetness
  vec4 skyLight;   // ambient from above, and how far fog reaches
  vec4 groundLight;// from below, and whether colours are dithered
  vec4 fogColour;  // and the brightness that the player has set
  vec4 wind;       // x, z, strength, cloud
  vec4 lamps[8];   // place and reach
  vec4 lampColours[8];
};
`;

/**
 * Shared by the fragment shaders, and it declares their output pixel, so they must not do so
 * again. The shadow texture holds a height: a place 1.5 or more below it keeps 0.18 of the sun,
 * one 0.25 above it has all. Openness counts squared for the sun but leaves 0.35 of the ambient
 * light at zero. Fog takes 1 - exp(-2.2), about 0.89, at the distance skyLight.w before height
 * thins it. Dithering shifts colours by up to half a step in a pattern of 4 by 4 pixels before
 * rounding to 5, 6 and 5 bits.
 */
const light = `
uniform sampler2D shadows;
/** How much of the sun comes here. */
float sunny(vec3 place) {
  float hidden = texture(shadows, place.xz / 1536.0).r;
  return 1.0 - 0.82 * smoothstep(-0.25, 1.5, hidden - place.y);
}
float hash(vec2 p) { return fract(sin(dot(p, vec2(12.9898, 78.233))) * 43758.5453); }

/** Sun, sky and lamps on a surface; \`open\` is how much of the sky it sees. */
vec3 lit(vec3 colour, vec3 normal, vec3 place, float open) {
  float sun = max(0.0, dot(normal, sunDir.xyz) * 0.82 + 0.18);
  vec3 sum = mix(groundLight.rgb, skyLight.rgb, normal.y * 0.5 + 0.5) * (0.35 + 0.65 * open) + sunColour.rgb * sun * open * open * sunny(place);
  for (int at = 0; at < 8; at++) {
    if (lamps[at].w <= 0.0) break;
    vec3 way = lamps[at].xyz - place;
    float far = length(way);
    float near = max(0.0, 1.0 - far / lamps[at].w);
    sum += lampColours[at].rgb * near * near * (0.45 + 0.55 * max(0.0, dot(normal, way / max(far, 0.01))));
  }
  return colour * sum;
}

vec3 fogged(vec3 colour, vec3 place) {
  vec3 way = place - eye.xyz;
  float far = length(way);
  float share = 1.0 - exp(-pow(far / skyLight.w, 1.6) * 2.2);
  float low = clamp(1.0 - (place.y - eye.y) / 240.0, 0.2, 1.0);
  vec3 haze = fogColour.rgb + sunColour.rgb * 0.16 * pow(max(0.0, dot(way / max(far, 0.01), sunDir.xyz)), 6.0);
  return mix(colour, haze, clamp(share * low, 0.0, 1.0));
}

/** Sixteen bits of colour, as cards of those years had them. */
vec4 shown(vec3 colour, float alpha) {
  colour = colour / (1.0 + 0.18 * colour) * 1.16 * fogColour.a;
  if (groundLight.w > 0.5) {
    ivec2 at = ivec2(gl_FragCoord.xy) & 3;
    int order = int[16](0, 8, 2, 10, 12, 4, 14, 6, 3, 11, 1, 9, 15, 7, 13, 5)[at.y * 4 + at.x];
    float step = (float(order) + 0.5) / 16.0 - 0.5;
    vec3 levels = vec3(31.0, 63.0, 31.0);
    colour = floor(clamp(colour, 0.0, 1.0) * levels + 0.5 + step) / levels;
  }
  return vec4(colour, alpha);
}
out vec4 pixel;
`;

/**
 * Takes its height from the nearest cell, with cells 3 units apart, and clamps at the border so
 * that neighbours outside the land repeat the last cell. Skirt vertices hang 1.5 + spacing lower,
 * 4.5 at a spacing of 3, and cover the cracks where grids of different spacing meet. The normal
 * comes from the two neighbours on either side, 6 units apart, whatever the spacing, so shading
 * does not change with the grid: a rise of 6 along x gives a slope of 45 degrees.
 */
export const landVertex = `${scene}
in vec3 corner;   // column, row, and whether it hangs down as a skirt
in vec2 chunk;    // where this copy begins
uniform highp sampler2D heights;
uniform float spacing;
out vec3 place;
out vec3 normal;
float at(ivec2 cell) { return texelFetch(heights, clamp(cell, ivec2(0), textureSize(heights, 0) - 1), 0).r; }
void main() {
  vec2 ground = chunk + corner.xy * spacing;
  ivec2 cell = ivec2(ground / 3.0 + 0.5);
  place = vec3(ground.x, at(cell) - corner.z * (1.5 + spacing), ground.y);
  float dx = at(cell + ivec2(1, 0)) - at(cell - ivec2(1, 0));
  float dz = at(cell + ivec2(0, 1)) - at(cell - ivec2(0, 1));
  normal = normalize(vec3(-dx, 6.0, -dz));
  gl_Position = camera * vec4(place, 1.0);
}`;

/**
 * Mixes up to eight ground layers by weight. The sum starts at 0.001, so a place where no layer
 * reaches 0.02 turns black instead of dividing by zero. The mip level is worked out from distance,
 * 0 up to about 9 units and 3 at about 73, because implicit derivatives are undefined inside a
 * loop that skips layers. Wetness is the greater of the ground's own and that of the weather; it
 * darkens by up to 36 percent and adds a reflection of the sun.
 */
export const landFragment = `${scene}${light}
in vec3 place;
in vec3 normal;
uniform sampler2DArray layers;
uniform sampler2D weights0;
uniform sampler2D weights1;
uniform sampler2D aux;
uniform sampler2D tints;
void main() {
  vec2 at = (place.xz / 3.0 + 0.5) / vec2(textureSize(aux, 0));
  vec4 a = texture(weights0, at);
  vec4 b = texture(weights1, at);
  vec4 more = texture(aux, at);
  float far = distance(place, eye.xyz);
  float level = max(0.0, log2(far * 0.11));
  float share[8] = float[8](a.r, a.g, a.b, a.a, b.r, b.g, b.b, b.a);
  vec3 colour = vec3(0.0);
  float all = 0.001;
  for (int layer = 0; layer < 8; layer++) {
    if (share[layer] < 0.02) continue;
    float size = layer == 3 ? 0.36 : 0.3;
    vec3 near = textureLod(layers, vec3(place.xz * size, layer), level).rgb;
    // The same once more, larger and turned: nobody sees where it repeats.
    vec3 wide = textureLod(layers, vec3(vec2(place.z, -place.x) * 0.061, layer), max(0.0, level - 2.0)).rgb;
    vec3 one = near * (0.5 + wide / max(0.12, dot(wide, vec3(0.34))) * 0.5);
    // The brighter parts of a layer come through first.
    float weight = share[layer] * (0.4 + 1.5 * dot(near, vec3(0.4)));
    colour += one * weight;
    all += weight;
  }
  colour /= all;
  colour *= texture(tints, at).rgb * 1.18;
  float wet = max(more.g, sunColour.w * 0.75);
  colour *= 1.0 - 0.36 * wet;
  float shade = more.r * 1.25;
  vec3 result = lit(colour, normal, place, clamp(shade, 0.0, 1.0));
  float mirror = wet * pow(max(0.0, dot(reflect(normalize(place - eye.xyz), normal), sunDir.xyz)), 12.0);
  result += skyLight.rgb * 0.07 * wet + sunColour.rgb * mirror * 0.4;
  pixel = shown(fogged(result, place), 1.0);
}`;

/**
 * Positions are already those of the world, so the camera matrix is enough. The material travels
 * as a share of 127 beside the normal; multiplying and rounding gives back a whole layer number, 5
 * / 127 becoming 5. Without the rounding a small error could pick the neighbouring layer.
 */
export const wallVertex = `${scene}
in vec3 position;
in vec4 facing;   // normal, and which material
in vec2 uv;
in vec4 tint;     // colour, and how open it lies
out vec3 place;
out vec3 normal;
out vec3 across;
out vec4 dye;
void main() {
  place = position;
  normal = facing.xyz;
  across = vec3(uv, floor(facing.w * 127.0 + 0.5));
  dye = tint;
  gl_Position = camera * vec4(place, 1.0);
}`;
/**
 * The third part of across picks the layer of the tile texture. Rain darkens by up to 20 percent,
 * but only where the openness in dye.a is at least 0.5, so walls deep inside a house stay dry. The
 * normal is made length one again because interpolation shortens it.
 */
export const wallFragment = `${scene}${light}
in vec3 place;
in vec3 normal;
in vec3 across;
in vec4 dye;
uniform sampler2DArray walls;
void main() {
  vec3 colour = texture(walls, across).rgb * dye.rgb * 1.6;
  float wet = sunColour.w * step(0.5, dye.a);
  colour *= 1.0 - 0.2 * wet;
  pixel = shown(fogged(lit(colour, normalize(normal), place, dye.a), place), 1.0);
}`;

/** Figures, weapons and things: all meshes of one size at once, each copy reads its own vertices. */
export const thingVertex = `${scene}
in vec4 rowX;
in vec4 rowY;
in vec4 rowZ;
in vec4 which;    // first vertex, how many, palette, openness
uniform highp sampler2D vertices;
uniform sampler2D palettes;
out vec3 place;
out vec3 normal;
out vec2 uv;
out vec3 dye;
out float open;
void main() {
  if (float(gl_VertexID) >= which.y) {
    gl_Position = vec4(2.0, 2.0, 2.0, 1.0);
    return;
  }
  int at = (int(which.x) + gl_VertexID) * 3;
  ivec2 cell = ivec2(at % 1536, at / 1536);
  vec4 a = texelFetch(vertices, cell, 0);
  vec4 b = texelFetch(vertices, cell + ivec2(1, 0), 0);
  vec4 c = texelFetch(vertices, cell + ivec2(2, 0), 0);
  vec4 point = vec4(a.xyz, 1.0);
  place = vec3(dot(rowX, point), dot(rowY, point), dot(rowZ, point));
  vec3 n = vec3(a.w, b.xy);
  normal = vec3(dot(rowX.xyz, n), dot(rowY.xyz, n), dot(rowZ.xyz, n));
  uv = b.zw;
  dye = texelFetch(palettes, ivec2(int(c.x + 0.5), int(which.z)), 0).rgb;
  open = which.w;
  gl_Position = camera * vec4(place, 1.0);
}`;
/**
 * The alpha of the atlas is a mask for dyeing, not opacity: up to 0.55 the texel keeps nearly its
 * own colour, from 0.95 it takes the full dye, and at 0.75 it is half way. Back faces turn their
 * normal round, so thin things are lit from both sides. The sign of open is a switch: below zero
 * the thing shines by itself at 1.8 times its colour and ignores sun and lamps, though fog still
 * covers it. Hence the abs wherever openness is used as an amount.
 */
export const thingFragment = `${scene}${light}
in vec3 place;
in vec3 normal;
in vec2 uv;
in vec3 dye;
in float open;
uniform sampler2D atlas;
void main() {
  vec4 texel = texture(atlas, uv);
  vec3 colour = texel.rgb * mix(vec3(0.95), dye, smoothstep(0.55, 0.95, texel.a));
  vec3 n = normalize(normal);
  if (!gl_FrontFacing) n = -n;
  vec3 way = normalize(eye.xyz - place);
  float rim = pow(1.0 - max(0.0, dot(n, way)), 3.0);
  vec3 result = lit(colour, n, place, abs(open)) + skyLight.rgb * rim * 0.16 * abs(open);
  if (open < 0.0) result = colour * 1.8;
  pixel = shown(fogged(result, place), 1.0);
}`;

/**
 * Turns the tree about its upright axis, normal included, and then bends it in the wind. The bend
 * grows with the square of the height before scaling, so the foot stays still: height 10 gives a
 * factor of 100 * 0.0035 = 0.35, height 1 a hundredth of that. The place of the tree enters the
 * phase, so neighbours do not sway in step. Bark is marked by adding 4 to its texture coordinate:
 * 4.25 sets wood to 1 and is read at 0.25.
 */
export const treeVertex = `${scene}
in vec3 position;
in vec3 facing;
in vec2 uv;
in vec4 spot;     // place and size
in vec4 whim;     // turn, shade, sway, fade
out vec3 place;
out vec3 normal;
out vec2 across;
out float shade;
out float wood;
void main() {
  float s = sin(whim.x);
  float c = cos(whim.x);
  vec3 p = position * spot.w;
  p.xz = vec2(p.x * c - p.z * s, p.x * s + p.z * c);
  float high = max(0.0, position.y);
  float gust = sin(eye.w * 1.3 + spot.x * 0.13 + spot.z * 0.09) + 0.5 * sin(eye.w * 3.1 + position.x * 2.0 + spot.x);
  p.xz += wind.xy * gust * wind.z * whim.z * high * high * 0.0035;
  place = spot.xyz + p;
  normal = vec3(facing.x * c - facing.z * s, facing.y, facing.x * s + facing.z * c);
  wood = step(2.0, uv.x);
  across = vec2(uv.x - 4.0 * wood, uv.y);
  shade = whim.y;
  gl_Position = camera * vec4(place, 1.0);
}`;
/**
 * Texels are either kept or dropped at an alpha of 0.42, so trees need no blending and no sorting.
 * Leaves close to the eye vanish pixel by pixel: none at 2.4, about half at 1.7, all within 1;
 * wood is exempt, and so is what lies more than 1 below the eye. Dividing by alpha brightens
 * thinly covered texels at the edges of leaves, and the floor of 0.5 keeps that to a doubling at
 * most.
 */
export const treeFragment = `${scene}${light}
in vec3 place;
in vec3 normal;
in vec2 across;
in float shade;
in float wood;
uniform sampler2D atlas;
void main() {
  vec4 texel = texture(atlas, across);
  if (texel.a < 0.42) discard;
  // Twigs before the face are pushed aside.
  float near = distance(place, eye.xyz);
  if (wood < 0.5 && near < 2.4 && place.y > eye.y - 1.0 && hash(gl_FragCoord.xy) > (near - 1.0) / 1.4) discard;
  vec3 n = normalize(normal);
  // Leaves let light through.
  vec3 way = normalize(place - eye.xyz);
  float through = pow(max(0.0, dot(way, sunDir.xyz)), 3.0) * 0.5;
  vec3 colour = texel.rgb / max(texel.a, 0.5) * shade;
  vec3 result = lit(colour, n, place, clamp(shade, 0.3, 1.0)) + colour * sunColour.rgb * through;
  pixel = shown(fogged(result, place), 1.0);
}`;

/** Trees as pictures of themselves, which turn to the eye. */
export const farVertex = `${scene}
in vec2 corner;
in vec4 spot;
in vec4 whim;     // kind, shade, size of what it stands for
uniform vec4 places[5];
uniform vec2 sizes[5];
out vec3 place;
out vec3 normal;
out vec2 across;
out float shade;
out float wood;
void main() {
  int kind = int(whim.x + 0.5);
  vec2 way = normalize(spot.xz - eye.xz);
  vec3 side = vec3(-way.y, 0.0, way.x);
  vec2 size = sizes[kind] * spot.w * whim.z;
  place = spot.xyz + side * corner.x * size.x * 0.5 + vec3(0.0, corner.y * size.y - 0.3, 0.0);
  normal = normalize(vec3(side * corner.x * 0.7 - vec3(way.x, 0.0, way.y) * 0.6) + vec3(0.0, 0.3 + corner.y * 0.7, 0.0));
  vec4 box = places[kind];
  across = mix(box.xy, box.zw, vec2(corner.x * 0.5 + 0.5, 1.0 - corner.y));
  shade = whim.y;
  wood = 1.0;
  gl_Position = camera * vec4(place, 1.0);
}`;

/**
 * Takes a corner of the screen at the far plane back into the world. The division by w has to come
 * before the eye is subtracted, or the result would not be a direction. The depth of 0.99999 puts
 * the sky just before the far limit, where it is not clipped away.
 */
export const skyVertex = `${scene}
in vec2 corner;
uniform mat4 back;
out vec3 way;
void main() {
  vec4 far = back * vec4(corner, 1.0, 1.0);
  way = far.xyz / far.w - eye.xyz;
  gl_Position = vec4(corner, 0.99999, 1.0);
}`;
/**
 * Builds the sky from the back to the front: gradient, sun, stars and moon, clouds, lightning,
 * haze, so later steps cover earlier ones. Stars are cells of a grid whose hash passes 0.9965,
 * about one in 300. Clouds lie on a flat layer, reached by dividing the direction by its height;
 * the added 0.12 keeps this finite near the horizon. Cover moves the threshold: at 0 a cloud
 * starts at a thickness of 0.92, at 1 already at 0.06. textureLod is used because the branch at
 * the horizon leaves derivatives undefined.
 */
export const skyFragment = `${scene}${light}
in vec3 way;
uniform sampler2D clouds;
uniform vec3 top;
uniform vec3 horizon;
uniform vec4 moon;     // to it, and how bright the stars are
uniform vec4 bolt;     // to the flash, and how bright it is
void main() {
  vec3 d = normalize(way);
  float up = max(0.0, d.y);
  vec3 colour = mix(horizon, top, pow(up, 0.55));
  float toSun = max(0.0, dot(d, sunDir.xyz));
  float cover = wind.w;
  colour += sunColour.rgb * (pow(toSun, 8.0) * 0.22 + pow(toSun, 64.0) * 0.3) * (1.0 - 0.8 * cover);
  colour += vec3(1.0, 0.92, 0.75) * smoothstep(0.9993, 0.9997, toSun) * 3.0 * (1.0 - cover) * step(0.0, sunDir.y + 0.05) * step(0.2, sunColour.r);
  if (moon.w > 0.01) {
    vec2 cell = floor(d.xz / (abs(d.y) + 0.35) * 90.0);
    float star = step(0.9965, hash(cell)) * hash(cell + 7.0);
    colour += vec3(0.8, 0.86, 1.0) * star * moon.w * smoothstep(0.02, 0.3, up) * (1.0 - cover);
    colour += vec3(0.86, 0.88, 0.94) * smoothstep(0.9988, 0.9993, dot(d, moon.xyz)) * moon.w * (1.0 - 0.8 * cover);
    colour += vec3(0.2, 0.24, 0.34) * pow(max(0.0, dot(d, moon.xyz)), 40.0) * moon.w * 0.7;
  }
  if (d.y > 0.015) {
    vec2 at = d.xz / (d.y + 0.12);
    vec2 drift = wind.xy * eye.w * 0.0022;
    float a = textureLod(clouds, at * 0.11 + drift, 0.0).r;
    float b = textureLod(clouds, at * 0.31 + drift * 1.7, 1.0).r;
    float thick = a * 0.72 + b * 0.28;
    float share = smoothstep(0.92 - cover * 0.86, 1.12 - cover * 0.72, thick) * smoothstep(0.015, 0.16, d.y);
    vec3 bright = skyLight.rgb * 1.05 + sunColour.rgb * (0.55 + 0.5 * pow(toSun, 4.0));
    vec3 dull = skyLight.rgb * 0.74 + sunColour.rgb * 0.12;
    colour = mix(colour, mix(bright, dull, clamp(thick * 1.2 - 0.4 + cover * 0.35, 0.0, 1.0)), share * 0.94);
  }
  colour += vec3(0.8, 0.85, 1.0) * bolt.w * (0.35 + 2.0 * pow(max(0.0, dot(normalize(vec3(d.x, 0.0, d.z)), bolt.xyz)), 60.0) * smoothstep(0.6, 0.0, d.y));
  float haze = smoothstep(0.16, -0.02, d.y);
  colour = mix(colour, fogColour.rgb, haze * clamp(220.0 / skyLight.w, 0.35, 1.0));
  pixel = shown(colour, 1.0);
}`;

/**
 * Undoes the angle that riverMesh stores with atan2. For a straight course along z the angle is
 * pi, and sine and negated cosine give (0, 1), downstream. The length of current is the strength
 * of the flow, which the fragment shader uses both to move the ripples and to raise foam in fast
 * water.
 */
export const waterVertex = `${scene}
in vec3 position;
in vec4 river;   // along, across, half its width, depth
in vec4 flow;    // 0, how strongly it flows, 0, its angle
out vec3 place;
out vec4 stream;
out vec2 current;
void main() {
  place = position;
  stream = river;
  current = vec2(sin(flow.w), -cos(flow.w)) * flow.y;
  gl_Position = camera * vec4(place, 1.0);
}`;
/**
 * Ripples come from one cloud texture read at three scales and speeds, so the repeats do not line
 * up. Seen straight down the water shows 0.06 of the sky, at a flat angle nearly all of it. bank
 * is the distance inward from the shore: with half a width of 5 the water is gone at 5.9 from the
 * middle and has its full alpha at 4.7. Half a width of 0 marks lake and source, where a constant
 * 3.0 switches the shore off. Depth adds to alpha, capped at 0.96 in total.
 */
export const waterFragment = `${scene}${light}
in vec3 place;
in vec4 stream;
in vec2 current;
uniform sampler2D clouds;
uniform vec3 horizon;
uniform vec3 top;
void main() {
  vec2 at = place.xz;
  vec2 on = current * eye.w * 0.9;
  float a = texture(clouds, (at - on) * 0.085).r;
  float b = texture(clouds, (at.yx - on.yx * 1.3) * 0.19 + 0.4).r;
  float c = texture(clouds, (at - on * 1.6) * 0.5).r;
  vec3 n = normalize(vec3((a - 0.5) * 0.5 + (c - 0.5) * 0.22, 1.0, (b - 0.5) * 0.5 + (c - 0.5) * 0.18));
  vec3 way = normalize(place - eye.xyz);
  vec3 mirror = reflect(way, n);
  float fresnel = 0.06 + 0.94 * pow(1.0 - max(0.0, -dot(way, n)), 4.0);
  vec3 sky = mix(horizon, top, pow(max(0.0, mirror.y), 0.5));
  vec3 deep = vec3(0.09, 0.16, 0.15) * (skyLight.rgb + sunColour.rgb * 0.5);
  vec3 colour = mix(deep, sky * 0.88, fresnel);
  colour += sunColour.rgb * pow(max(0.0, dot(mirror, sunDir.xyz)), 90.0) * 1.6;
  float bank = stream.z > 0.0 ? stream.z - abs(stream.y) : 3.0;
  float foam = smoothstep(0.9, 0.0, bank) * smoothstep(0.45, 0.7, c) + smoothstep(0.3, 1.4, length(current)) * smoothstep(0.62, 0.78, a * 0.6 + c * 0.4) * 0.7;
  colour = mix(colour, (skyLight.rgb + sunColour.rgb * 0.6) * 0.85, clamp(foam, 0.0, 0.8));
  float alpha = clamp(0.5 + fresnel * 0.5 + stream.w * 0.16, 0.0, 0.96) * smoothstep(-0.9, 0.3, bank);
  pixel = shown(fogged(colour, place), alpha);
}`;

/**
 * The land beyond the border is a finished mesh in world coordinates, so unlike landVertex this
 * reads no height texture and needs no skirts.
 */
export const edgeVertex = `${scene}
in vec3 position;
in vec3 facing;
out vec3 place;
out vec3 normal;
void main() {
  place = position;
  normal = facing;
  gl_Position = camera * vec4(place, 1.0);
}`;
/**
 * Covers are laid over each other in a fixed order, grass layer, woods, rock, snow, and a later
 * one hides those before it. The cloud texture, read very large, shifts the limits so that they do
 * not follow a contour: where patchy is 0.5, snow starts at a height of 180 - 30 = 150 and is full
 * at 230, but slopes with n.y below 0.5 stay bare. No shade is stored for this land, so a fixed
 * openness of 0.92 stands for it.
 */
export const edgeFragment = `${scene}${light}
in vec3 place;
in vec3 normal;
uniform sampler2DArray layers;
uniform sampler2D clouds;
void main() {
  vec3 n = normalize(normal);
  float far = distance(place, eye.xyz);
  float level = max(0.0, log2(far * 0.11));
  float patchy = texture(clouds, place.xz * 0.0016).r;
  float wood = smoothstep(0.42, 0.58, patchy) * smoothstep(190.0, 120.0, place.y) * smoothstep(0.6, 0.8, n.y);
  float rock = smoothstep(0.84, 0.66, n.y + 0.1 * patchy);
  float snow = smoothstep(180.0, 260.0, place.y + 60.0 * patchy) * smoothstep(0.5, 0.7, n.y);
  vec3 colour = textureLod(layers, vec3(place.xz * 0.3, 0.0), level).rgb;
  colour = mix(colour, vec3(0.11, 0.19, 0.1) * (0.8 + 0.5 * texture(clouds, place.xz * 0.03).r), wood);
  colour = mix(colour, textureLod(layers, vec3(place.xz * 0.11, 5.0), max(0.0, level - 1.5)).rgb, rock);
  colour = mix(colour, vec3(0.86, 0.89, 0.94), snow);
  pixel = shown(fogged(lit(colour, n, place, 0.92), place), 1.0);
}`;

/** Blood, smoke, flames, rain and sparks: squares that face the eye, or lie on the ground. */
export const spriteVertex = `${scene}
in vec2 corner;
in vec4 spot;      // place and size
in vec4 colour;    // and opacity
in vec4 kind;      // region, how tall, lying flat, turn
uniform vec4 regions[6];
out vec3 place;
out vec2 across;
out vec4 dye;
void main() {
  vec3 ahead = normalize(spot.xyz - eye.xyz);
  vec3 side = normalize(vec3(-ahead.z, 0.0, ahead.x));
  vec3 up = kind.y > 1.2 ? vec3(0.0, 1.0, 0.0) : cross(side, ahead);
  float s = sin(kind.w);
  float c = cos(kind.w);
  vec2 at = vec2(corner.x * c - corner.y * s, corner.x * s + corner.y * c);
  if (kind.z > 0.5) {
    place = spot.xyz + vec3(at.x, 0.0, at.y) * spot.w;
  } else place = spot.xyz + (side * at.x + up * at.y * kind.y) * spot.w;
  vec4 box = regions[int(kind.x + 0.5)];
  across = mix(box.xy, box.zw, vec2(corner.x * 0.5 + 0.5, 0.5 - corner.y * 0.5));
  dye = colour;
  gl_Position = camera * vec4(place, 1.0);
  if (kind.z > 0.5) gl_Position.z -= 0.0006 * gl_Position.w;
}`;
/**
 * One shader serves both lists of drawSprites. Soft sprites are lit as if they faced upwards under
 * an open sky, since a square turned to the eye has no useful normal. Bright ones skip light and
 * fog: they are added to the picture, and fog mixed into them would be added as well and make them
 * glow more with distance. Nearly clear texels are dropped early. Opacity goes into the pixel
 * apart from shown, which is called for its colour alone.
 */
export const spriteFragment = `${scene}${light}
in vec3 place;
in vec2 across;
in vec4 dye;
uniform sampler2D atlas;
uniform float glows;
void main() {
  vec4 texel = texture(atlas, across);
  if (texel.a * abs(dye.a) < 0.02) discard;
  vec3 colour = glows > 0.5 ? texel.rgb * dye.rgb : lit(texel.rgb * dye.rgb, vec3(0.0, 1.0, 0.0), place, 1.0);
  vec3 result = glows > 0.5 ? colour : fogged(colour, place);
  pixel = vec4(shown(result, 1.0).rgb, texel.a * dye.a);
}`;

/**
 * A box of 26 by 16 by 26 travels with the eye, and mod brings a drop that leaves on one side back
 * in on the other, so the same few copies rain everywhere. Along x, a drop at 13 with the eye at
 * 100 gives -87, wrapped to 17, and less half the box 4 ahead of the eye. Drops are stretched
 * along their fall, wind included. With dry at 6 they are invisible within 6.6 of the eye and
 * reach full strength only from 7.6; with 0 just the closest ones go.
 */
export const rainVertex = `${scene}
in vec2 corner;
in vec4 spot;      // within a box that goes with the eye, and how fast it falls
uniform float dry; // metres around the eye where a roof keeps it off
out float strength;
void main() {
  vec3 size = vec3(26.0, 16.0, 26.0);
  vec3 fall = vec3(wind.x * wind.z * 3.0, -spot.w, wind.y * wind.z * 3.0);
  vec3 at = spot.xyz * size + fall * eye.w;
  at = mod(at - eye.xyz, size) - size * 0.5;
  vec3 ahead = normalize(at);
  vec3 way = normalize(fall);
  vec3 side = normalize(cross(way, ahead));
  vec3 place = eye.xyz + at + way * corner.y * 0.42 + side * corner.x * 0.007;
  strength = smoothstep(13.0, 6.0, length(at)) * smoothstep(dry + 0.6, dry + 1.6, length(at));
  gl_Position = camera * vec4(place, 1.0);
}`;
/**
 * Drops take the colour of the sky without lamps, sun or fog. The added 0.12 keeps them visible
 * when the sky gives no light, and opacity stays at 0.34 or less, so that rain veils the picture
 * without hiding it.
 */
export const rainFragment = `${scene}${light}
in float strength;
void main() {
  pixel = vec4(shown(skyLight.rgb * 0.9 + 0.12, 1.0).rgb, strength * 0.34);
}`;
