import type { Material, ShapeExtra, ShapeRow } from './shapes.ts';

/** Short ways to write the parts of a model. Things lie along x; z is up, and the eye looks along y. */
type Finish = Material | ShapeExtra;
type Vec = readonly [number, number, number];
const quarter = Math.PI / 2;

export const box = (
  x: number,
  z: number,
  hx: number,
  hz: number,
  hy: number,
  colour: string,
  finish: Finish = 'plain',
  tilt = 0,
  y = 0,
): ShapeRow => ['box', [hx, hy, hz], [x, y, z], colour, tilt ? [0, tilt, 0] : undefined, finish];
/** Lies along x. */
export const tube = (
  from: number,
  to: number,
  z: number,
  r: number,
  colour: string,
  finish: Finish = 'metal',
  y = 0,
): ShapeRow => ['cyl', [r, r, (to - from) / 2], [(from + to) / 2, y, z], colour, [0, quarter, 0], finish];
/** Stands. */
export const can = (
  x: number,
  y: number,
  z0: number,
  z1: number,
  r: number,
  colour: string,
  finish: Finish = 'plain',
): ShapeRow => ['cyl', [r, r, (z1 - z0) / 2], [x, y, (z0 + z1) / 2], colour, undefined, finish];
export const ball = (
  x: number,
  y: number,
  z: number,
  size: number | Vec,
  colour: string,
  finish: Finish = 'plain',
  turn?: Vec,
): ShapeRow => ['ell', typeof size === 'number' ? [size, size, size] : size, [x, y, z], colour, turn, finish];
export const block = (at: Vec, half: Vec, colour: string, finish: Finish = 'plain', turn?: Vec): ShapeRow => [
  'box',
  half,
  at,
  colour,
  turn,
  finish,
];
export const ring = (
  at: Vec,
  radius: number,
  thick: number,
  colour: string,
  finish: Finish = 'metal',
  turn?: Vec,
): ShapeRow => ['ring', [radius, radius, thick], at, colour, turn, finish];
/** Seen from the side, as the guard of a trigger. */
export const hoop = (
  x: number,
  z: number,
  radius: number,
  thick: number,
  colour: string,
  finish: Finish = 'metal',
  y = 0,
) => ring([x, y, z], radius, thick, colour, finish, [quarter, 0, 0]);
/** Between two points, thinner towards the end if `top` says so. */
export function rod(a: Vec, b: Vec, r: number, colour: string, finish: Finish = 'plain', top = 1): ShapeRow {
  const [dx, dy, dz] = [b[0] - a[0], b[1] - a[1], b[2] - a[2]];
  const long = Math.hypot(dx, dy, dz);
  // Turned by X and then Y, the axis (0, 0, 1) becomes (sin y, −sin x cos y, cos x cos y).
  const turnY = Math.asin(dx / long);
  const turnX = Math.atan2(-dy, dz);
  const extra = typeof finish === 'string' ? { mat: finish } : finish;
  return [
    'cyl',
    [r, r, long / 2],
    [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2, (a[2] + b[2]) / 2],
    colour,
    [turnX, turnY, 0],
    { ...extra, top },
  ];
}
/** A bent line of rods with round joints. */
export const bent = (
  points: readonly Vec[],
  r: number,
  colour: string,
  finish: Finish = 'plain',
  thinner = 1,
): ShapeRow[] =>
  points.slice(1).flatMap((to, at) => {
    const k = thinner ** at;
    return [rod(points[at]!, to, r * k, colour, finish, thinner), ball(...to, r * k * thinner, colour, finish)];
  });
