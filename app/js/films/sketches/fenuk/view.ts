// From a camera of the script to matrices: mirrored, stretched, upside down, and round like the eye of a fish.
import { ease } from '#kits/films/frame.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { StageCamera } from './script.ts';

export interface Extra {
  /** Draws the picture out upwards. */
  stretch?: number;
  /** Turns it upside down. */
  flip?: boolean;
}

export function camMatrices(cam: StageCamera, w: number, h: number, extra: Extra = {}) {
  const { eye, at, fov, near = 0.04, far = 60, roll = 0, mirror } = cam;
  let proj: Matrix = M4.perspective(fov, w / h, near, far);
  if (extra.stretch) proj = M4.mul(M4.scale(1, 1 + 0.35 * extra.stretch, 1), proj);
  if (mirror) proj = M4.mul(M4.scale(-1, 1, 1), proj);
  const forward = V3.norm(V3.sub(at, eye));
  const aside = V3.cross(forward, [0, 1, 0]);
  const right: V = V3.len(aside) < 1e-4 ? [1, 0, 0] : V3.norm(aside);
  const angle = roll + (extra.flip ? Math.PI : 0);
  const up = V3.add(V3.mul(V3.cross(right, forward), Math.cos(angle)), V3.mul(right, Math.sin(angle)));
  return { proj, view: M4.lookAt(eye, at, up), eye, at };
}

type Corner = readonly number[];
/** What of a polygon lies on one side of a line: where `n` times a point is at least `c`. */
export function clipPoly(poly: readonly Corner[], n: Corner, c: number): Corner[] {
  const far = ([x, y]: Corner) => n[0]! * x! + n[1]! * y! - c;
  return poly.flatMap((a, at) => {
    const b = poly[(at + 1) % poly.length]!;
    const [da, db] = [far(a), far(b)];
    const kept = da >= 0 ? [a] : [];
    if (da >= 0 === db >= 0) return kept;
    const k = da / (da - db);
    return [...kept, [a[0]! + (b[0]! - a[0]!) * k, a[1]! + (b[1]! - a[1]!) * k]];
  });
}

/** The corner of the frame that another picture has taken, as a surface with that picture's places on it. */
export function splitShape(b: Builder, k: number): Builder {
  const frame = [
    [0, 0],
    [1, 0],
    [1, 1],
    [0, 1],
  ];
  // The line leans, and comes in from the upper right.
  const corners = clipPoly(frame, [0.86, -0.5], 0.86 - 0.86 * 0.62 * ease(k));
  for (let at = 1; at + 1 < corners.length; at++) {
    const three = [corners[0]!, corners[at]!, corners[at + 1]!];
    const [one, two, third] = three.map(([x, y]) => [x!, y!, 0]) as [V, V, V];
    b.tri(
      one,
      two,
      third,
      [1, 1, 1, 1],
      three.map(([x, y]) => [x!, 1 - y!]),
    );
  }
  return b;
}

/** The whole frame, its middle larger than its edges. */
export function bulge(b: Builder): Builder {
  b.grid(28, 21, (u, v) => {
    const [x, y] = [u * 2 - 1, v * 2 - 1];
    const near = 0.62 + 0.3 * (x * x + y * y) * 0.62;
    return b.vertex([u, v, 0], [0, 0, 1], [1, 1, 1, 1], 0.5 + (x * near) / 2, 0.5 - (y * near) / 2);
  });
  return b;
}
