import { hold, type Placed } from '#kits/films/cameras.ts';
import { ease } from '#kits/films/frame.ts';
import { curve, drift } from '#kits/films/tracks.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import { rootAt } from './singer.ts';
import { CLOCK, PANES } from './square.ts';

type Point = readonly number[];

const along = (points: readonly Point[], k: number): number[] =>
  curve(points.map((point, at) => [at / (points.length - 1), ...point]))(k);

/** Before one of the nine windows; one comes a little nearer. */
function windowView(index: number, u: number): Placed {
  const { at, out } = PANES[index]!;
  const aside: V = [out[2], 0, -out[0]];
  const side = index % 2 ? 1 : -1;
  const eye = V3.add(
    at,
    V3.add(V3.mul(out, 3.9 - 0.5 * u), V3.add(V3.mul(aside, side * (0.9 - 0.25 * u)), [0, -0.35, 0])),
  );
  return hold(eye, V3.add(at, [0, -0.08, 0]), 40, side * 0.02);
}
/** Whether she is not in the picture at all. */
export const isWindow = (cam: string): boolean => cam.startsWith('window') || cam === 'count8' || cam === 'dial';

/** `seen` is her head; a camera follows only a part of what it does. */
export function cameraAt(cam: string, t: number, u: number, seen: V): Placed {
  const { x, z, ry } = rootAt(t);
  // Whoever films her stands before her, also when she turns to the wall.
  const side = Math.cos(ry) < 0 ? -1 : 1;
  const head = V3.lerp([x, 1.53, z], seen, 0.4);
  const near = (dx: number, dy: number, dz: number): V => V3.add(head, [dx * side, dy, dz * side]);
  const rel = (dx: number, dy: number, dz: number): V => [x + dx * side, dy, z + dz * side];
  const orbit = (angle: number, far: number, y: number) => rel(Math.sin(angle) * far, y, Math.cos(angle) * far);
  if (cam.startsWith('window')) return windowView(Number(cam.slice(6)), u);
  switch (cam) {
    case 'roofs':
      return hold(
        along(
          [
            [12, 17, 23],
            [8, 14.5, 16],
            [3.4, 8.6, 8.6],
          ],
          ease(u),
        ),
        drift([0, 1.5, -1], [0, 5, -5], u),
        46,
      );
    case 'dial':
      return hold(drift([1.6, 5.9, 0.4], [1, 6.2, -0.4], u), CLOCK, 46, 0.05);
    case 'staff':
      return hold(
        drift(rel(0.75, 0.35, 1.9), rel(0.65, 1.15, 1.75), ease(u)),
        drift(rel(0.12, 0.3, 0), rel(0.08, 1.2, 0), ease(u)),
        36,
      );
    case 'open':
      return hold(near(0.3, 0.02, 1.35 + 0.3 * u), near(0, -0.04, 0), 36);
    case 'near':
      return hold(drift(rel(-0.9, 1.3, 2.6), rel(-0.5, 1.3, 2.4), u), rel(0, 1.18, 0), 38);
    case 'far':
      return hold(drift(rel(1.9, 0.6, 3.4), rel(1.3, 0.7, 3.3), u), rel(0, 1.2, 0), 42);
    case 'count':
      return hold(drift(near(0.55, -0.05, 1.7), near(0.35, -0.05, 1.5), u), near(0, -0.16, 0), 38);
    case 'up':
      return hold(drift(rel(-1.3, 0.4, 2.3), rel(-0.9, 0.35, 2.3), u), rel(0.05, 1.45, 0), 46);
    case 'wide':
    case 'wide2':
      return hold(drift([0, 0.75, 5.6], [0, 0.85, 4.3], ease(u)), [0, 2.75, -2], 58);
    case 'low':
    case 'low2':
      return hold(drift(rel(-1.5, 0.25, 2.5), rel(-0.7, 0.25, 2.6), u), rel(0, 1.4, 0), 50);
    case 'face':
      return hold(drift(near(0.34, -0.02, 1.05), near(0.2, 0, 0.98), u), near(0, -0.05, 0), 34);
    case 'face2':
      return hold(drift(near(-0.4, -0.02, 1.05), near(-0.24, 0, 0.98), u), near(0, -0.05, 0), 34);
    case 'orbit':
      return hold(orbit(-0.9 + 1.6 * ease(u), 3.5, 1.1), rel(0, 1.15, 0), 44);
    case 'orbit2':
      return hold(orbit(1 - 1.9 * ease(u), 3.7, 0.8 + 0.9 * u), rel(0, 1.15, 0), 44);
    case 'hands':
      return hold(drift(rel(0.8, 1.2, 2.3), rel(0.2, 1.25, 2.2), u), rel(0, 1.22, 0), 42);
    case 'top':
      return hold(drift(rel(1.4, 4.3, 2.9), rel(0.4, 4.9, 2.2), u), rel(0, 0.6, 0), 44, 0.25 * u);
    case 'side':
    case 'side2':
      return hold(drift(rel(2.8, 0.9, 1.6), rel(2.1, 1, 2.3), u), rel(0, 1.15, 0), 42);
    case 'pull':
      return hold(
        along([rel(0, 1.3, 2.4), [0.6, 1.6, 5.6], [1.6, 3.4, 10.5]], ease(u)),
        drift([0, 1.2, 0], [0, 4, -4], ease(u)),
        48,
      );
    case 'pull2':
      return hold(
        along([rel(0.3, 1.2, 2.3), [-1.2, 2, 6], [-2.6, 4.6, 11]], ease(u)),
        drift([0, 1.2, 0], [0, 4.2, -4], ease(u)),
        48,
      );
    case 'square':
      return hold(drift([-1.9, 1.8, -4.3], [-0.8, 2.1, -4.5], u), [0.3, 2.5, 6], 56);
    case 'tails':
      return hold(drift(rel(-1, 1.5, -2.4), rel(-1.3, 1.35, -2), u), rel(0, 1.2, 0.3), 44);
    case 'strum':
      return hold(drift(rel(1.1, 0.5, 2.4), rel(0.8, 0.45, 2.2), u), rel(0, 1.2, 0), 44, 0.08);
    case 'robot':
      return hold(rel(0, 1.15, 2.9 - 0.2 * u), rel(0, 1.1, 0), 40);
    case 'spoon':
      return hold(drift(near(-0.5, -0.05, 1.6), near(-0.35, -0.06, 1.45), u), near(0, -0.16, 0), 38);
    case 'paws':
      return hold(drift(rel(1.2, 1.2, 2.5), rel(0.7, 1.15, 2.5), u), rel(0, 1.08, 0), 40);
    case 'slipper':
      return hold(drift(rel(-1.1, 1.35, 2.7), rel(-0.8, 1.35, 2.6), u), rel(0.12, 1.32, 0), 42);
    case 'mirror':
      return hold(drift([-0.8, 5.9, 0.6], [-0.4, 6.1, 0.2], u), CLOCK, 48, -0.05);
    case 'spin1':
      return hold(orbit(0.5 - 0.5 * u, 3.3, 0.55), rel(0, 1.2, 0), 46);
    case 'spin2':
      return hold(rel(-0.4, 0.3, 2.2), rel(0, 1.35, 0), 52, 0.12);
    case 'alarm':
      return hold(drift(rel(-0.9, 1, 3.3), rel(-0.7, 0.95, 3), u), rel(0.25, 0.95, 0.1), 42);
    case 'spin3':
      return hold(near(0.4, 0.15, 1.3), near(0, -0.1, 0), 42, -0.1);
    case 'spin4':
      return hold(orbit(-0.8 + 1.3 * u, 3.9, 1.7), rel(0, 1.05, 0), 46);
    case 'alone':
      return hold(drift([-2.4, 3.6, 9.6], [-1.6, 3, 8.4], u), [0, 2.6, -2], 46);
    case 'below': {
      // Past her, up to the one window that is lit.
      const eye = drift(rel(-0.35, 1.35, -2.3), rel(-0.2, 1.35, -2.1), u);
      return hold(eye, V3.add(eye, [0.27, 0.13, 1]), 46);
    }
    case 'count8':
      return windowView(8, 0.6 + u);
    case 'hush':
      return hold(drift(near(0.26, -0.03, 1.15), near(0.16, -0.03, 1), ease(u)), near(0, -0.06, 0), 34);
    case 'whisper':
      return hold(drift(rel(-1, 1.1, 2.7), rel(-0.7, 1.1, 2.5), u), rel(0, 1.1, 0), 40);
    case 'tiptoe':
      return hold(drift([1.4, 0.5, 4], [0.2, 0.55, 4], u), rel(0, 0.95, 0), 42);
    case 'loud':
      return hold(drift([0.3, 0.7, 5.2], [0, 0.8, 4], ease(u)), [0, 2.7, -2], 58);
    case 'oops':
      return hold(drift(near(-0.3, -0.05, 1.7), near(-0.12, -0.04, 1.1), ease(u)), near(0, -0.06, 0), 35);
    case 'strike':
      return hold(drift([0.3, 0.55, 5.2], [0.2, 0.6, 5], u), [0, 3.5, -2], 58);
    case 'pillow':
      return hold(drift([-0.5, 1.2, 4.9], [-0.2, 1.1, 4.6], u), [0, 0.98, 0.4], 42);
    case 'lies':
      return hold(
        drift([0.1, 1.1, 4.6], [0.25, 0.85, 3.6], ease(u)),
        drift([0, 0.8, 0.5], [0.3, 0.42, 0.5], ease(u)),
        42,
      );
    default:
      return hold(drift([-1.7, 1.5, -3.9], [-1.5, 1.6, -4], u), [1.9, 2.2, 7], 47);
  }
}
