/*
 * Paints the scenes in space and the mirrored balls, mostly by working out a colour for each point
 * and handing that function to `fillPixels`. As `fillPixels` covers its whole rectangle, stars and
 * flares come after it, and round bodies are first drawn on a canvas of their own and then clipped
 * into the scene. The balls are traced by rays: `trace` asks `hit` for the nearest ball, and
 * `trace` and `floor` call each other for reflections until `depth` is used up.
 */
import { clamp, smooth } from '../../../lib/numbers.ts';
import type { Random } from '../../../lib/random.ts';
import {
  blend,
  type Colour,
  type Context,
  clouds,
  createLayer,
  fillPixels,
  glow,
  height,
  noise,
  ramp,
  starFlare,
  stars,
  width,
} from '../brush.ts';

export function paintNebula(context: Context, random: Random): void {
  const fire = (t: number) =>
    ramp(
      [
        [0, [4, 4, 16]],
        [0.3, [38, 12, 66]],
        [0.52, [150, 34, 96]],
        [0.72, [240, 120, 88]],
        [0.9, [255, 226, 180]],
      ],
      t,
    );
  fillPixels(context, (x, y) => {
    const [u, v] = [x / 300, y / 300];
    const bend = clouds(u + 5, v, 41, 4);
    // One noise shifts the place at which the next is read, which twists the gas into swirls and
    // threads.
    const gas = clouds(u + 2.4 * bend, v + 1.7 * bend, 42, 5);
    // An oval distance from the bright middle at 600, 340: it is 1 at 620 to the side or 430 up or
    // down.
    const away = Math.hypot((x - 600) / 620, (y - 340) / 430);
    const cold = clouds(u * 0.7 - bend, v * 0.7 + 3, 43, 4);
    // Gas below 0.28 stays dark. In the middle a value of 0.6 gives 0.32 * 1.9, about 0.61,
    // between crimson and orange; further out the second factor dims it to nothing.
    const warm = fire(clamp((gas - 0.28) * 1.9 * smooth(1.35, 0.1, away)));
    return blend(warm, [20, 76, 150], 0.55 * smooth(0.5, 0.8, cold) * smooth(0.15, 0.9, away));
  });
  stars(context, random, 900);
  for (const [x, y, length] of [
    [612, 306, 66],
    [214, 170, 30],
    [866, 560, 40],
    [402, 610, 22],
    [780, 120, 18],
  ] as const) {
    starFlare(context, x, y, length);
  }
}

export function paintOrbit(context: Context, random: Random): void {
  context.fillStyle = '#01030a';
  context.fillRect(0, 0, width, height);
  stars(context, random, 620);
  // The centre lies below the picture, and the top of the globe is at 1060 - 800 = 260. That is
  // why filling from 240 down is enough.
  const [cx, cy, radius] = [430, 1060, 800];
  glow(context, cx + 180, cy - 60, radius * 1.32, [60, 130, 255], 0.6);
  const sea: Colour = [12, 52, 118];
  const soil: Colour = [70, 106, 58];
  // Drawn straight into the picture, the filled rectangle would wipe out stars and glow around the
  // globe.
  const [globe, surface] = createLayer(context);
  fillPixels(
    surface,
    (x, y) => {
      const [dx, dy] = [(x - cx) / radius, (y - cy) / radius];
      const away = dx * dx + dy * dy;
      // A pale blue beyond the rim: when the coarse pixels are smoothed, the edge mixes with the
      // colour of air and not with black.
      if (away > 1) return [120, 180, 255];
      // The third coordinate of a point on a ball of radius 1, pointing to the viewer: 1 in the
      // middle, 0 at the rim.
      const dz = Math.sqrt(1 - away);
      // Longitude and latitude of that point, so land and clouds are squeezed towards the rim as
      // on a real ball.
      const [u, v] = [Math.atan2(dx, dz) * 3.4 + 9, Math.asin(dy) * 4.2];
      const ground = clouds(u, v, 51, 6);
      const cover = smooth(0.5, 0.72, clouds(u * 1.8 + 2 * ground, v * 2.6, 57, 5));
      const surfaceColour = blend(
        sea,
        blend(soil, [176, 150, 104], smooth(0.58, 0.7, ground)),
        smooth(0.51, 0.54, ground),
      );
      // Light comes from the upper right and the front; `dy` is subtracted because y grows
      // downwards. The 0.08 leaves a trace of light at the edge of the night.
      const light = clamp(0.08 + 1.15 * (dx * 0.5 - dy * 0.72 + dz * 0.48));
      const [r, g, b] = blend(surfaceColour, [246, 250, 255], cover * 0.92);
      // The air shows where one looks along the surface: at the rim `dz` is 0 and the factor 1,
      // while at 0.5 it is only 0.125.
      const air = (1 - dz) ** 3 * light;
      return [r * light + 90 * air, g * light + 150 * air, b * light + 255 * air];
    },
    { coarse: 1.5, y: 240, h: height - 240 },
  );
  context.save();
  context.beginPath();
  context.arc(cx, cy, radius, 0, 2 * Math.PI);
  context.clip();
  context.drawImage(globe, 0, 0, width, height);
  context.restore();
  context.strokeStyle = 'rgb(150 205 255 / 0.75)';
  context.lineWidth = 2;
  context.beginPath();
  context.arc(cx, cy, radius + 1, -2.2, -0.5);
  context.stroke();
  paintMoon(context, 792, 150, 58);
  starFlare(context, 946, 268, 90);
}

function paintMoon(context: Context, cx: number, cy: number, radius: number): void {
  const canvas = new OffscreenCanvas(2 * radius, 2 * radius);
  const surface = canvas.getContext('2d')!;
  fillPixels(
    surface,
    (x, y) => {
      const [dx, dy] = [(x - radius) / radius, (y - radius) / radius];
      // The corners of the square lie outside the disc; without the 0 the root would give NaN
      // there. The clip removes them later.
      const dz = Math.sqrt(Math.max(0, 1 - dx * dx - dy * dy));
      const light = clamp(dx * 0.75 + dy * 0.35 + dz * 0.5);
      const grey =
        (150 + 90 * clouds(x / 26, y / 26, 61, 4) - 50 * smooth(0.5, 0.62, noise(x / 30, y / 30, 5))) * light;
      return [grey, grey * 0.98, grey * 0.93];
    },
    { w: 2 * radius, h: 2 * radius, coarse: 1 },
  );
  context.save();
  context.beginPath();
  context.arc(cx, cy, radius, 0, 2 * Math.PI);
  context.clip();
  context.drawImage(canvas, cx - radius, cy - radius);
  context.restore();
}

interface Ball {
  x: number;
  y: number;
  z: number;
  radius: number;
  colour: Colour;
  mirror: number;
}

/**
 * For each ball y equals the radius, so that it rests on the floor at height 0.
 */
const balls: readonly Ball[] = [
  { x: -0.2, y: 1.25, z: 5.2, radius: 1.25, colour: [190, 200, 216], mirror: 0.82 },
  { x: 2.5, y: 0.75, z: 4.4, radius: 0.75, colour: [230, 40, 46], mirror: 0.34 },
  { x: -2.5, y: 0.62, z: 4.0, radius: 0.62, colour: [250, 196, 40], mirror: 0.4 },
  { x: 1.1, y: 0.34, z: 3.1, radius: 0.34, colour: [30, 150, 120], mirror: 0.34 },
  { x: -1.35, y: 0.3, z: 2.9, radius: 0.3, colour: [70, 90, 230], mirror: 0.36 },
];
/**
 * The direction towards the sun, with a length of almost exactly 1. `hit` and the products for the
 * light count on that.
 */
const sun = [-0.52, 0.66, -0.54] as const;

/** What home computers used to calculate all night: balls that mirror each other over a chequered floor. */
export function paintSpheres(context: Context): void {
  fillPixels(
    context,
    (x, y) => {
      // The ray of a pixel from the eye at 0, 1.5, -1.6. Row 330 looks level; y is turned over, as
      // it grows upwards in the scene.
      const [dx, dy, dz] = [(x - width / 2) / 620, (330 - y) / 620, 1];
      const length = Math.hypot(dx, dy, dz);
      return trace(0, 1.5, -1.6, dx / length, dy / length, dz / length, 3);
    },
    { coarse: 1 },
  );
}

function hit(x: number, y: number, z: number, dx: number, dy: number, dz: number): [Ball | undefined, number] {
  let nearest: Ball | undefined;
  let way = Number.POSITIVE_INFINITY;
  for (const ball of balls) {
    const [ox, oy, oz] = [x - ball.x, y - ball.y, z - ball.z];
    // How far along the ray its nearest point to the centre lies; this and `inside` hold only for
    // directions of length 1. A ball of radius 1 straight ahead at 5 gives 5, then 25 - 25 + 1 =
    // 1, and a distance of 4.
    const towards = -(ox * dx + oy * dy + oz * dz);
    const inside = towards * towards - (ox * ox + oy * oy + oz * oz) + ball.radius * ball.radius;
    if (inside < 0) continue;
    const distance = towards - Math.sqrt(inside);
    // The small minimum keeps a mirrored ray from hitting the very spot it starts from.
    if (distance > 0.001 && distance < way) [nearest, way] = [ball, distance];
  }
  return [nearest, way];
}

function trace(x: number, y: number, z: number, dx: number, dy: number, dz: number, depth: number): Colour {
  const [ball, way] = hit(x, y, z, dx, dy, dz);
  // Only a falling ray meets the floor: from height 1.5 with `dy` -0.5 after a way of 3.
  const toFloor = dy < 0 ? -y / dy : Number.POSITIVE_INFINITY;
  if (!ball && toFloor === Number.POSITIVE_INFINITY) return horizon(dx, dy);
  if (!ball || toFloor < way) return floor(x + dx * toFloor, z + dz * toFloor, dx, dy, dz, depth);
  const [px, py, pz] = [x + dx * way, y + dy * way, z + dz * way];
  const [nx, ny, nz] = [(px - ball.x) / ball.radius, (py - ball.y) / ball.radius, (pz - ball.z) / ball.radius];
  const light = Math.max(0, nx * sun[0] + ny * sun[1] + nz * sun[2]);
  // Mirrors the ray at the surface: the part along the normal is taken off twice, which turns it
  // round.
  const turn = 2 * (dx * nx + dy * ny + dz * nz);
  const [rx, ry, rz] = [dx - turn * nx, dy - turn * ny, dz - turn * nz];
  // The high power leaves a small, sharp spot where the mirrored ray points almost at the sun.
  const shine = Math.max(0, rx * sun[0] + ry * sun[1] + rz * sun[2]) ** 60 * 255;
  const [r, g, b] = ball.colour;
  const strength = 0.22 + 0.8 * light;
  const own: Colour = [r * strength, g * strength, b * strength];
  // Each reflection lowers `depth`, so two facing balls cannot call each other for ever; at 0 the
  // ball's own colour stands in.
  const seen = depth > 0 ? trace(px, py, pz, rx, ry, rz, depth - 1) : own;
  const [mr, mg, mb] = blend(own, seen, ball.mirror);
  // The sum may exceed 255; the clamped array of the image data cuts it off.
  return [mr + shine, mg + shine, mb + shine];
}

function horizon(dx: number, dy: number): Colour {
  const base = ramp(
    [
      [0, [252, 186, 128]],
      [0.12, [226, 120, 120]],
      [0.34, [96, 66, 140]],
      [0.8, [22, 24, 74]],
    ],
    dy,
  );
  return blend(base, [255, 220, 190], 0.5 * smooth(0.54, 0.78, clouds(dx * 3 + 8, dy * 13, 71, 3)));
}

function floor(x: number, z: number, dx: number, dy: number, dz: number, depth: number): Colour {
  const away = Math.hypot(x, z + 1.6);
  // For negative odd sums the remainder is -1, which is not 0 either, so the pattern goes on
  // unbroken to the left of the middle.
  const isLight = (Math.floor(x) + Math.floor(z)) % 2 === 0;
  // A ray from the floor towards the sun: if it meets any ball, the point is in shadow.
  const [shadow] = hit(x, 0, z, sun[0], sun[1], sun[2]);
  const strength = shadow ? 0.34 : 1;
  const tile: Colour = isLight
    ? [236 * strength, 232 * strength, 222 * strength]
    : [30 * strength, 44 * strength, 92 * strength];
  // The mirrored ray starts a little above the floor and climbs, so it cannot meet the floor again
  // at once.
  const seen = depth > 0 ? trace(x, 0.0001, z, dx, -dy, dz, depth - 1) : tile;
  // Between 6 and 34 from the eye the tiles pass into the colour of the sky at height 0, so floor
  // and sky meet without an edge.
  return blend(blend(tile, seen, 0.2), horizon(dx, 0), smooth(6, 34, away));
}
