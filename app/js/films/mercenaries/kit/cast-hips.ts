/*
 * Builds the pelvis with its belt and hung gear, and the coat halves that cover the thighs. The
 * pelvis and the coat take their width and depth from the same helper, so a change to a thigh
 * radius or to the torso's first row moves both together. After the trousers comes the belt, and
 * the gear is then placed on the belt's own ellipse. A coat half is drawn in the frame of a thigh
 * instead of the pelvis, and may be asked for only where hasTails is true.
 */
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { readColour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { D, LIMBS, type Palette } from './cast-measures.ts';
import { profile } from './cast-surface.ts';
import { TORSO } from './cast-trunk.ts';
import type { CastId, Side } from './types.ts';

/** Half the width and half the depth at the hips. */
const hipsOf = (cls: CastId): [wide: number, deep: number] => {
  const [top] = LIMBS[cls].thigh as [number];
  // For man the width is 0.09 + 0.09 * 0.95 = 0.1755, just inside the thigh's outer edge at 0.18.
  // The depth is the larger of what the thigh and the torso need.
  return [D[cls].hipX + top * 0.95, Math.max(top * 1.24, TORSO[cls][0]![2]! * 0.98)];
};

export function buildPelvis(b: Builder, cls: CastId, p: Palette): void {
  const [wide, deep] = hipsOf(cls);
  const { chestY } = D[cls];
  const [, , , front] = TORSO[cls][0] as [number, number, number, number];
  const waist = TORSO[cls][0]![1]!;
  const [thigh] = LIMBS[cls].thigh as [number];
  const cloth = cls === 'torchel' ? p.cloth : p.pants;
  // Rows run from the crotch upward as height, half width, half depth and shift forward. The last
  // one is 1.5% narrower than the torso's first row, so the trousers tuck in at the waist.
  profile(
    b,
    [
      // Down there it is as deep as the thighs, which go on from it.
      [-0.1, wide * 0.4, thigh * 0.55, 0],
      [-0.075, wide * 0.74, thigh * 0.88, 0],
      [-0.025, wide, thigh * 1.08, 0],
      [0.03, (wide + waist) / 2 + 0.004, deep, front / 2],
      [chestY - 0.02, waist * 0.985, deep * 0.97, front],
    ],
    7,
    16,
    cloth,
    { capBottom: true },
  );
  const belt = cls === 'salvik' || cls === 'slinque' || cls === 'man' ? 0 : 0.034;
  // Whoever has no belt leaves here, before the gear is hung as well; a new entry in belongings
  // needs a belt first.
  if (!belt) return;
  const y = 0.015;
  // This is 0.008 wider and 0.01 deeper than the pelvis row at height 0.03, which keeps the belt
  // outside the cloth.
  const [bw, bd] = [(wide + waist) / 2 + 0.012, deep + 0.01];
  b.at(0, y, front / 2, () => {
    b.prism(16, bw, bd, -belt / 2, bw, bd, belt / 2, cls === 'torchel' ? p.trim : p.leather);
    b.at(0, 0, bd, () => b.box(0.05, 0.042, 0.012, 0xb89a52));
  });
  belongings(b, cls, p, bw, bd, y);
}

/** What hangs on belts: it makes the outline of a hip. */
function belongings(b: Builder, cls: CastId, p: Palette, bw: number, bd: number, y: number): void {
  // Angle 0 is the front and positive angles go towards +x. The piece sits on the belt's ellipse,
  // `out` further away, and is turned along the ellipse's normal so that its back lies flat
  // against the hip. A negative drop lifts it above the belt.
  const hung = (angle: number, drop: number, out: number, build: () => void) => {
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    b.push(M4.translate(s * (bw + out), y - drop, c * (bd + out)), M4.rotY(Math.atan2(s / bw, c / bd)));
    build();
    b.pop();
  };
  // The flap is a darker box, slightly wider and deeper than the bag, so that their faces do not
  // coincide.
  const pouch = (angle: number, w: number, h: number, d: number, colour: number) =>
    hung(angle, h * 0.32, d * 0.4, () => {
      b.box(w, h, d, colour);
      b.at(0, h * 0.3, 0.003, () => b.box(w * 1.06, h * 0.4, d * 1.08, shade(colour, 0.8)));
    });
  if (cls === 'zippet') {
    hung(1.75, 0.06, 0.035, () => {
      b.box(0.2, 0.17, 0.07, 0x6a5a40);
      b.at(0, 0.045, 0.004, () => b.box(0.206, 0.09, 0.074, 0x7e6c4c));
    });
  } else if (cls === 'korvash') {
    for (const side of [-1, 1]) {
      pouch(side * 0.5, 0.07, 0.08, 0.045, 0x3e342a);
      pouch(side * 1.3, 0.08, 0.12, 0.05, 0x3e342a);
    }
  } else if (cls === 'grennik') {
    // Round bombs, each with its fuse.
    for (const angle of [-1.75, -1.05, -0.5, 0.5, 1.05, 1.75])
      hung(angle, 0.045, 0.036, () => {
        b.ellipsoid(0.046, 0.046, 0.046, 9, 6, 0x24242a);
        b.prism(7, 0.014, 0.014, 0.04, 0.014, 0.014, 0.054, 0x6a6a70);
        // The fuse starts at 0.05, inside the cap that ends at 0.054, so no gap shows between
        // them.
        K.tube(
          b,
          [
            [0, 0.05, 0],
            [0.006, 0.072, 0.004],
            [0.02, 0.08, 0.01],
          ],
          [0.004, 0.004, 0.003],
          5,
          0xd8c8a0,
        );
      });
  } else if (cls === 'hulmar') {
    for (const side of [-1, 1]) pouch(side * 0.85, 0.1, 0.11, 0.06, 0x4a3c2e);
  } else if (cls === 'tinkrel') {
    pouch(1.45, 0.13, 0.17, 0.07, 0x6e4a2a);
    // Negative drops make these two stick up out of the pouch at 1.45, one on either side of its
    // middle.
    hung(1.3, -0.07, 0.04, () => b.box(0.014, 0.12, 0.014, 0x8a8e94));
    hung(1.6, -0.06, 0.045, () => b.prism(6, 0.012, 0.012, -0.05, 0.012, 0.012, 0.05, 0xc8402c));
    pouch(-1.45, 0.11, 0.13, 0.06, 0x6e4a2a);
    // Both pieces share one angle and distance, so the short block sits 0.08 above the middle of
    // the shaft and they read as one tool.
    hung(-1.5, 0.14, 0.05, () => b.box(0.02, 0.17, 0.02, 0xa87a48));
    hung(-1.5, 0.06, 0.05, () => b.box(0.032, 0.035, 0.1, 0x5a5e64));
  } else if (cls === 'farsel') {
    pouch(-0.7, 0.06, 0.08, 0.04, p.leather);
    hung(1.45, 0.14, 0.02, () => {
      b.push(M4.rotX(0.1));
      b.box(0.05, 0.27, 0.02, 0x4a3220);
      b.at(0, 0.17, 0, () => b.box(0.026, 0.09, 0.026, 0x8a6a42));
      b.pop();
    });
  } else if (cls === 'torchel') {
    pouch(0.7, 0.07, 0.1, 0.05, 0x3a3632);
    pouch(-0.7, 0.07, 0.1, 0.05, 0x3a3632);
  }
}

/** How far coats hang down, and how much they widen. */
const TAILS: Partial<Record<CastId, { length: number; flare: number; open: number }>> = {
  korvash: { length: 0.26, flare: 1.2, open: 0.1 },
  salvik: { length: 0.49, flare: 1.42, open: 0.09 },
  slinque: { length: 0.15, flare: 1.16, open: 0.35 },
  man: { length: 0.08, flare: 1.07, open: 0.4 },
};
export const hasTails = (cls: CastId): boolean => cls in TAILS;

/** One half of a coat below the belt. It hangs on a thigh, so that it opens with every step. */
export function buildTail(b: Builder, cls: CastId, side: Side, p: Palette): void {
  // Throws for a class without an entry in TAILS.
  const { length, flare, open } = TAILS[cls]!;
  const sign = side === 'L' ? 1 : -1;
  const [wide, deep] = hipsOf(cls);
  const { hipX, hipY = 0 } = D[cls];
  // Heights count from the hip joint here: with hipY at -0.03 the coat starts 0.13 above it, and
  // its hem ends `length` below it.
  const start = 0.1 - hipY;
  const hem = readColour(cls === 'salvik' ? shade(p.cloth, 0.94) : shade(p.cloth, 0.9));
  const cloth = readColour(p.cloth);
  b.grid(10, 5, (u, v) => {
    const down = 1 - v;
    // The front slit widens downward, from 0.3 to 1.7 times `open`: for korvash from 0.03 to 0.17
    // radians. At u = 1 both halves reach the angle pi and meet at the back.
    const gap = open * (0.3 + down * 1.4);
    const angle = sign * (gap + (Math.PI - gap) * u);
    // Starts at 0.97, gains 0.09 over the first third to clear the hips, and comes out at exactly
    // `flare` at the hem, since 0.97 + 0.09 - 1.06 cancels.
    const size = 0.97 + 0.09 * Math.min(1, down * 3) + (flare - 1.06) * down ** 1.4;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    // About three folds per half; they are flat at the belt and 3.5% deep at the hem.
    const fold = 1 + 0.035 * down * Math.sin(u * 19);
    const point = [
      s * wide * size * fold - sign * hipX,
      start - down * (start + length),
      c * (deep + 0.008) * size * fold,
    ];
    return b.vertex(point, [s / wide, 0.12, c / deep], down > 0.9 ? hem : cloth, u, v);
  });
}
