/*
 * Works out the splash picture by following rays, with x to the right, y away from the eye and z
 * upwards. Each place of the picture becomes a ray; the nearest floor or ball along it is found,
 * and its colour is mixed from light, shadow and a further ray for the reflection. Rays that meet
 * nothing take the colour of the sky. Nothing is changed between calls, so places may be asked for
 * in any order.
 */
import { clamp } from '#lib/numbers.ts';
import { add, dot, mix, normalize, scale, sub, type Vec3 } from '../math.ts';

/** The picture of the splash: balls over a chequered floor in the evening, one of them still half a wire frame. */
interface Ball {
  at: Vec3;
  radius: number;
  colour: Vec3;
  mirror: number;
  wire?: boolean;
}

/**
 * The height of each centre equals the ball's radius, so that it rests on the floor at z = 0.
 */
const balls: Ball[] = [
  { at: [-0.55, 5.4, 1.15], radius: 1.15, colour: [0.86, 0.2, 0.13], mirror: 0.2, wire: true },
  { at: [1.55, 6.6, 0.8], radius: 0.8, colour: [0.98, 0.72, 0.22], mirror: 0.28 },
  { at: [0.95, 3.9, 0.42], radius: 0.42, colour: [0.28, 0.55, 0.9], mirror: 0.3 },
  { at: [-2.75, 7.4, 0.7], radius: 0.7, colour: [0.75, 0.78, 0.82], mirror: 0.6 },
  { at: [2.95, 4.9, 0.34], radius: 0.34, colour: [0.3, 0.68, 0.36], mirror: 0.2 },
];
const eye: Vec3 = [0, -1.6, 1.45];
const sun = normalize([-0.62, -0.62, 0.85]);

/**
 * Ways at or below the horizon get the horizon's warm colour, because the height is held at 0.
 */
function sky(way: Vec3): Vec3 {
  const height = clamp(way[2] * 2.1, 0, 1);
  const low = mix([0.98, 0.66, 0.42], [0.62, 0.4, 0.52], clamp(height * 3.2, 0, 1));
  return mix(low, [0.1, 0.13, 0.3], height ** 0.55);
}

/**
 * A null ball with a finite distance is the floor; an infinite distance is the sky.
 */
interface Hit {
  far: number;
  ball: Ball | null;
}

/** Whether a point of the half-finished ball lies on one of its wires. */
function isWire(ball: Ball, point: Vec3): boolean {
  const [x, y, z] = scale(sub(point, ball.at), 1 / ball.radius);
  // Twelve steps to a half turn put a wire at every 15 degrees, both around and upwards.
  const along = (Math.atan2(y, x) / Math.PI) * 12;
  const up = (Math.asin(clamp(z, -1, 1)) / Math.PI) * 12;
  const thin = 0.035;
  const near = (value: number) => Math.abs(value - Math.round(value));
  // Lines of longitude crowd together towards the poles; the root shrinks their distance to match,
  // so the wires keep an even width.
  return near(up) < thin || near(along) * Math.sqrt(1 - z * z) < thin;
}

/** The finished part of the ball lies to the right of a slanting line. */
const isFinished = (ball: Ball, point: Vec3) => point[0] - ball.at[0] + (point[2] - ball.at[2]) * 0.35 > -0.12;

function cast(from: Vec3, way: Vec3): Hit {
  let far = way[2] < -1e-6 ? -from[2] / way[2] : Number.POSITIVE_INFINITY;
  let hit: Ball | null = null;
  for (const ball of balls) {
    const to = sub(ball.at, from);
    const middle = dot(to, way);
    const aside = dot(to, to) - middle * middle;
    // The square of half the chord that the ray cuts through the ball; below zero the ray passes
    // by. The way must have length 1 for this.
    const half = ball.radius * ball.radius - aside;
    if (half < 0) continue;
    // The nearer crossing is tried first. If it falls in a gap between wires, the ray goes on to
    // the far side of the ball.
    for (const distance of [middle - Math.sqrt(half), middle + Math.sqrt(half)]) {
      if (distance < 1e-4 || distance >= far) continue;
      const point = add(from, scale(way, distance));
      if (ball.wire && !isFinished(ball, point) && !isWire(ball, point)) continue;
      far = distance;
      hit = ball;
      break;
    }
  }
  return { far, ball: hit };
}

function trace(from: Vec3, way: Vec3, depth: number): Vec3 {
  const { far, ball } = cast(from, way);
  if (!Number.isFinite(far)) return sky(way);
  const point = add(from, scale(way, far));
  // Lifted a little towards the sun, or the surface could cast a shadow on itself.
  const above = add(point, scale(sun, 0.002));
  const shade = cast(above, sun).ball ? 0 : 1;
  if (!ball) {
    const dark = (Math.floor(point[0] * 0.9 + 0.45) + Math.floor(point[1] * 0.9)) & 1;
    const tile: Vec3 = dark ? [0.16, 0.2, 0.3] : [0.78, 0.76, 0.74];
    const lit = scale(tile, 0.3 + 0.72 * shade);
    const seen = depth > 0 ? mix(lit, trace(above, [way[0], way[1], -way[2]], depth - 1), 0.2) : lit;
    // From a distance of 5 to 27 the floor fades into the sky at the horizon, which hides the far
    // tiles.
    return mix(seen, sky([way[0], way[1], 0]), clamp((far - 5) / 22, 0, 1));
  }
  if (ball.wire && !isFinished(ball, point)) return [0.98, 0.92, 0.75];
  const normal = scale(sub(point, ball.at), 1 / ball.radius);
  const back = add(way, scale(normal, -2 * dot(way, normal)));
  const lit = shade * Math.max(0, dot(normal, sun));
  const shine = shade * Math.max(0, dot(back, sun)) ** 60;
  const own = scale(ball.colour, 0.18 + 0.14 * (normal[2] + 1) + 0.75 * lit);
  // Reflection grows towards the rim: a ball with mirror 0.2 reflects 0.2 where seen head-on and
  // 0.2 + 0.8 × 0.6 = 0.68 where the view grazes it.
  const edge = ball.mirror + (1 - ball.mirror) * (1 + dot(way, normal)) ** 4 * 0.6;
  const seen = depth > 0 ? mix(own, trace(add(point, scale(normal, 0.002)), back, depth - 1), edge) : own;
  return add(seen, [shine, shine, shine * 0.9]);
}

/** The colour (0 to 1) at a place of the picture, both from −1 to 1 along its width. */
export function splashColour(x: number, y: number): Vec3 {
  const way = normalize([x * 0.62, 1, y * 0.62 + 0.04]);
  return trace(eye, way, 2);
}
