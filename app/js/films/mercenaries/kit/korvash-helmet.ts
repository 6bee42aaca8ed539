/*
 * Shapes a helmet and the strap that hangs from it. `helmetPt` is the one formula for the surface:
 * shell, lining, edge tubes and badge take their places from it, so they move together when
 * `HELMET` changes. The chin strap is apart, with a mesh from `buildChinStrap` and a matrix from
 * `chinStrapM`, because it does not turn rigidly with the head.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Colours } from './korvash-measures.ts';
import type { Point, Side } from './types.ts';

export const HELMET = { rx: 0.156, ry: 0.118, rz: 0.168, c: [0, 0.046, -0.004] as Point };
export const SKIRT_RINGS = 5;
export const DOME_RINGS = 9;
/** The rim is higher before his mouth than over his neck. */
export const rimY = (th: number): number => -(0.046 + 0.055 * Math.min(1, (1 - Math.cos(th)) * 0.9));

/** Ring `j` counts from the rim; `grow` widens the shell. */
export function helmetPt(th: number, j: number, grow = 0): V {
  // Rings 0 to 5 form the skirt, 5 to 14 the dome. Ring 0 is 1.075 times as wide and lies at
  // `rimY`: −0.046 in front, −0.101 behind.
  const { rx, ry, rz, c } = HELMET;
  const e = ((j - SKIRT_RINGS) / DOME_RINGS) * (Math.PI / 2);
  const s = j / SKIRT_RINGS;
  // Both formulas give width 1 and height 0 at ring 5, so there is no step. The skirt's must not
  // be used above it: 1 − s would be negative, and its power of 2.2 is NaN.
  const [scale, height] =
    j <= SKIRT_RINGS
      ? [1 + 0.075 * (1 - s) ** 2.2, rimY(th) * (1 - s)]
      : [Math.cos(e), ry * Math.sin(e) * (1 + 0.04 * Math.cos(th) * Math.sin(e))];
  return [Math.sin(th) * (rx + grow) * scale, c[1]! + height, c[2]! + Math.cos(th) * (rz + grow) * scale];
}

export function buildHelmet(b: Builder, { helmet, helmetDk, trim }: Colours): void {
  const rings = SKIRT_RINGS + DOME_RINGS;
  const shell = (grow: number, inward: 1 | -1, paint: (th: number, j: number) => Colour) =>
    b.grid(40, rings, (u, v) => {
      const [th, j] = [u * 2 * Math.PI, v * rings];
      // Half a ring down and up for the slope, kept inside the shell at both ends.
      const [low, high] = [Math.max(0, j - 0.5), Math.min(rings - 0.05, j + 0.5)];
      // At the crown all yaws share one point and the difference would vanish, so it is taken 0.3
      // of a ring lower.
      const across = V3.sub(
        helmetPt(th + 0.05, Math.min(j, rings - 0.3), grow),
        helmetPt(th - 0.05, Math.min(j, rings - 0.3), grow),
      );
      // Across times upwards points out of the helmet; `inward` = −1 turns it round for the
      // lining.
      const n = V3.cross(across, V3.sub(helmetPt(th, high, grow), helmetPt(th, low, grow)));
      return b.vertex(helmetPt(th, j, grow), V3.mul(v > 0.99 ? [0, 1, 0] : n, inward), readColour(paint(th, j)));
    });
  // Paint is chipped where it has met things.
  const chips = (th: number, j: number) => (Math.sin(th * 17 + j * 5) * Math.sin(th * 7 - j * 9) > 0.84 ? 1.3 : 1);
  // Chips are 1.3 times as light, the lowest ring 0.86 times.
  shell(0, 1, (th, j) => shade(helmet!, chips(th, j) * (j < 1 ? 0.86 : 1)));
  shell(-0.007, -1, () => helmetDk!);
  const ring = (j: number, grow: number, radius: number, colour: Colour) => {
    // The last of 41 points repeats the first and closes the ring.
    const points = Array.from({ length: 41 }, (_, at) => helmetPt((at / 40) * 2 * Math.PI, j, grow));
    K.tube(
      b,
      points,
      points.map(() => radius),
      6,
      colour,
    );
  };
  // Lies between shell and lining, which are 0.007 apart, and covers the gap at the rim.
  ring(0, -0.003, 0.0052, helmetDk!);
  ring(SKIRT_RINGS + 0.3, 0.0015, 0.0042, 0x2e2a22);
  // His rank, as he sees it.
  const front = helmetPt(0, SKIRT_RINGS + 2.6, 0.002);
  b.push(M4.translate(...front), M4.rotX(-0.42));
  // Three chevrons, each of two bars that lean against each other.
  for (const y of [0, 0.014, 0.028])
    for (const side of [-1, 1])
      b.push(M4.translate(side * 0.0125, y, 0), M4.rotZ(-side * 0.55))
        .box(0.03, 0.0065, 0.003, trim!)
        .pop();
  b.pop();
}

/** Hangs from the rim: partly as the head is held, partly as everything hangs. */
export function chinStrapM(H: ArrayLike<number>, side: Side): Matrix {
  const k = side === 'L' ? 1 : -1;
  const anchor = M4.point(H, [0.168 * k, -0.05, -0.01]);
  const down = V3.norm(M4.dir(H, [0, -1, 0.05]));
  // A little more than half of the way from the head's own down to that of the world, so a tilted
  // head lets the strap swing only in part.
  const d = V3.norm(V3.lerp(down, [0, -1, 0], 0.55));
  const aside = V3.norm(M4.dir(H, [k, 0, 0]));
  const y = V3.mul(d, -1);
  // Made from the sideways direction, so that local x looks away from the head on both sides.
  const z = V3.norm(V3.cross(aside, y));
  return new Float32Array([...V3.cross(y, z), 0, ...y, 0, ...z, 0, ...anchor, 1]);
}

export function buildChinStrap(b: Builder, { chin, buckle }: Colours): void {
  // Hangs down from zero along −y, to suit the matrix of `chinStrapM`, whose origin is the anchor
  // on the rim.
  b.at(0, -0.058, 0, () => b.box(0.005, 0.13, 0.019, chin!));
  b.at(0, -0.126, 0.001, () => b.box(0.0065, 0.018, 0.024, buckle!));
  b.push(M4.translate(0, -0.143, 0.004), M4.rotX(-0.3))
    .box(0.004, 0.034, 0.016, shade(chin!, 1.25))
    .pop();
}
