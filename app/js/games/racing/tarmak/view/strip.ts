/*
 * Turns places on the strip, given in feet, into pixels for a camera behind the car, and paints
 * sky and ground with them. A projection is worked out once per frame; every ground shape then
 * passes its corners through the same function, so lines, rubber and road agree with each other
 * and with the cars. The sky needs only a horizon, which lets the view from the fence share it.
 * Shapes are painted from the ground up, each over the one before.
 */
import type { Look } from './skies.ts';

type Pen = CanvasRenderingContext2D;

/** How a camera behind the car sees the strip. Feet become pixels by one factor, which falls with the distance. */
export interface Projection {
  horizonY: number;
  rivalLaneTopX: number;
  rivalLaneBotX: number;
  width: number;
  height: number;
  /** Where the eye is, and how far in front of it things have the factor 1. */
  eye: number;
  reach: number;
  /** Height of the ground there, and pixels of a foot. */
  ground: number;
  foot: number;
  /** Feet beside the middle of the strip. */
  side: number;
}

/** Middle of a lane beside the middle of the strip, and the walls. */
export const lane = 6.6;
export const wall = 17;

export function project(
  width: number,
  height: number,
  { eye, reach, at, side, horizon, size }: Record<'eye' | 'reach' | 'at' | 'side' | 'horizon' | 'size', number>,
): Projection {
  const horizonY = height * horizon;
  const foot = height * size;
  const ground = height * at;
  // The factor at the bottom edge of the picture. For the chase view, with horizon 0.36 and ground
  // 0.78, it is 0.64 / 0.42, about 1.52; the rival's lane is carried down to there.
  const lowest = (height - horizonY) / (ground - horizonY);
  const middle = width / 2;
  return {
    horizonY,
    rivalLaneTopX: middle,
    rivalLaneBotX: middle + (lane - side) * foot * lowest,
    width,
    height,
    eye,
    reach,
    ground,
    foot,
    side,
  };
}

/** A place on the ground, and the factor of its size. */
export function spot(p: Projection, across: number, pos: number): { x: number; y: number; s: number } {
  // With a reach of 26 a place 26 feet away has the factor 1, at 52 feet 0.5. The floor of 1.5
  // feet prevents a division by zero and keeps places behind the eye from turning upside down.
  const s = p.reach / Math.max(1.5, pos - p.eye);
  return { x: p.width / 2 + (across - p.side) * p.foot * s, y: p.horizonY + (p.ground - p.horizonY) * s, s };
}

export function drawSky(pen: Pen, width: number, horizonY: number, look: Look, time: number, drift = 0): void {
  const air = pen.createLinearGradient(0, 0, 0, horizonY);
  for (const [at, colour] of look.sky.entries()) air.addColorStop(at / (look.sky.length - 1), colour);
  pen.fillStyle = air;
  pen.fillRect(0, 0, width, horizonY + 2);
  if (look.isNight) {
    pen.fillStyle = '#ffffffb0';
    // Places come from the star's number, not from chance, so the stars stand still from frame to
    // frame.
    for (let star = 0; star < 46; star++)
      pen.fillRect(
        (star * 337) % width,
        ((star * 149) % 100) * 0.01 * horizonY * 0.55,
        1 + (star % 3 === 0 ? 1 : 0),
        1,
      );
  }
  pen.fillStyle = look.cloud;
  for (let cloud = 0; cloud < 6; cloud++) {
    const x = ((cloud * 223 + time * look.wind * 1.6 + drift) % (width + 240)) - 120;
    const y = horizonY * (0.18 + 0.11 * ((cloud * 3) % 5));
    const size = horizonY * (0.1 + 0.03 * (cloud % 3));
    // The three ellipses are filled as one path, so a translucent cloud does not get denser where
    // they overlap. An end angle of 7 is more than a full turn.
    pen.beginPath();
    pen.ellipse(x, y, size * 2.6, size * 0.36, 0, 0, 7);
    pen.ellipse(x + size * 0.7, y - size * 0.2, size * 1.2, size * 0.42, 0, 0, 7);
    pen.ellipse(x - size * 0.8, y - size * 0.1, size, size * 0.3, 0, 0, 7);
    pen.fill();
  }
  look.hills.forEach((colour, row) => {
    pen.fillStyle = colour;
    pen.beginPath();
    pen.moveTo(0, horizonY + 2);
    for (let x = 0; x <= width + 24; x += 24) {
      // The second row is lower and moves twice as far with drift, 0.4 against 0.2, and so looks
      // nearer.
      const far = (x + drift * (0.2 + row * 0.2)) / (90 - row * 26);
      pen.lineTo(x, horizonY - horizonY * (0.1 - row * 0.05) * (1.2 + Math.sin(far) + 0.5 * Math.sin(far * 2.7 + row)));
    }
    pen.lineTo(width, horizonY + 2);
    pen.fill();
  });
}

/** The ground: grass, road, rubber and lines. */
export function drawStrip(pen: Pen, p: Projection, look: Look): void {
  const { width, height, horizonY, eye } = p;
  // A piece of ground between two distances, from left to right in feet.
  const strips = (fill: string, left: number, right: number, from: number, to: number) => {
    const [a, b] = [spot(p, left, from), spot(p, right, from)];
    const [c, d] = [spot(p, right, to), spot(p, left, to)];
    pen.fillStyle = fill;
    pen.beginPath();
    pen.moveTo(a.x, a.y);
    pen.lineTo(b.x, b.y);
    pen.lineTo(c.x, c.y);
    pen.lineTo(d.x, d.y);
    pen.fill();
  };
  const nearest = eye + 2.2;
  const farthest = eye + 2600;
  const grass = pen.createLinearGradient(0, horizonY, 0, height);
  grass.addColorStop(0, look.grass[0]);
  grass.addColorStop(1, look.grass[1]);
  pen.fillStyle = grass;
  pen.fillRect(0, horizonY, width, height - horizonY);
  // The first multiple of length that is not behind nearest. Marks thus stay fixed to the ground
  // as the camera moves: with nearest at 76.2, the lines of every 40 feet begin at 80.
  const first = (length: number) => Math.ceil(nearest / length) * length;
  for (let pos = first(80); pos < eye + 900; pos += 80) {
    strips('#00000012', -140, -wall, pos, pos + 40);
    strips('#00000012', wall, 140, pos, pos + 40);
  }
  const road = pen.createLinearGradient(0, horizonY, 0, height);
  road.addColorStop(0, look.road[0]);
  road.addColorStop(1, look.road[1]);
  // The gradient is only handed on to fillStyle, which accepts it; the cast merely gets it past
  // the string parameter.
  strips(road as never, -wall, wall, nearest, farthest);
  // Two grooves of rubber in each lane, darker towards the start.
  for (const middle of [-lane, lane]) {
    for (const tyre of [-2.6, 2.6]) {
      strips('#15151838', middle + tyre - 1.3, middle + tyre + 1.3, nearest, farthest);
      if (eye < 330) strips('#0c0c0e50', middle + tyre - 1, middle + tyre + 1, Math.max(nearest, -60), 330);
    }
  }
  for (let pos = first(30); pos < eye + 520; pos += 30) strips('#00000020', -wall, wall, pos, pos + 0.7);
  if (look.isWet)
    for (let pos = first(110); pos < eye + 900; pos += 110)
      strips('#f6e6d61c', -wall + 2 + (pos % 7), wall - 4, pos, pos + 46);
  for (let pos = first(40); pos < eye + 1300; pos += 40) strips(look.line, -0.35, 0.35, pos, pos + 22);
  strips(look.line, -wall + 1.2, -wall + 1.7, nearest, farthest);
  strips(look.line, wall - 1.7, wall - 1.2, nearest, farthest);
  if (eye < 0) strips(look.line, -wall, wall, Math.max(nearest, 0.4), 1.6);
  if (eye < 1320) {
    // Ten tiles of 3.4 feet fill the 34 feet between the walls. Two rows, each 4 feet deep, begin
    // at 1320, the quarter mile, and a row is dropped once its front edge is no longer before the
    // camera.
    const size = 3.4;
    for (let tile = 0; tile < 10; tile++)
      for (let row = 0; row < 2; row++) {
        const from = 1320 + row * 4;
        if (from <= nearest) continue;
        strips(
          (tile + row) % 2 ? '#17181b' : '#f4f1e6',
          -wall + tile * size,
          -wall + (tile + 1) * size,
          from,
          from + 4,
        );
      }
  }
}
