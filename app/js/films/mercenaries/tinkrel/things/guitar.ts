// His guitar: x runs along it to the nut, z out of the soundboard.
import { ease } from '#kits/films/frame.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { V } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { Drawer, Point } from '../../kit/types.ts';
import { cyl } from '../../kit/zippet-props.ts';

/**
 * x0 and x1 are the ends of the body and must agree with the first and last entries of the outline
 * and with the limits written into GUITAR_HW. neck0 lies just inside the body.
 */
export const GB = { x0: -0.27, x1: 0.23, neck0: 0.22, nut: 0.555 } as const;
const boardFrom = GB.neck0 - 0.06;
/**
 * Comes to 0.555 - 0.16 = 0.395. fretX puts fret 0 at the nut and makes each gap 0.944 times the
 * one before, so fret 12 lies near x 0.289. Up to fret 23 they stay on the board; higher ones
 * would fall past its end.
 */
const board = GB.nut - boardFrom;

/** Where a fret lies. */
export const fretX = (n: number): number => GB.nut - board * 1.35 * (1 - 0.944 ** n);

/**
 * Pairs of x and half width. x must keep rising, since GUITAR_HW searches for the first entry
 * beyond its argument.
 */
const outline = [
  [-0.27, 0],
  [-0.266, 0.06],
  [-0.255, 0.105],
  [-0.23, 0.148],
  [-0.18, 0.176],
  [-0.11, 0.19],
  [-0.05, 0.185],
  [0, 0.168],
  [0.035, 0.148],
  [0.065, 0.138],
  [0.095, 0.142],
  [0.135, 0.15],
  [0.17, 0.144],
  [0.2, 0.124],
  [0.218, 0.09],
  [0.226, 0.05],
  [0.23, 0],
] as const;
/** Half its width at a place. */
export function GUITAR_HW(x: number): number {
  // Also guards the search below: strictly between the ends there is an entry on both sides, so
  // neither index can miss. For x = -0.08 they are -0.11 and -0.05, and ease gets 0.5.
  if (x <= -0.27 || x >= 0.23) return 0;
  const next = outline.findIndex(([at]) => at > x);
  const [[x0, w0], [x1, w1]] = [outline[next - 1]!, outline[next]!];
  return w0 + (w1 - w0) * ease((x - x0) / (x1 - x0));
}

function buildGuitarTop(b: Builder): void {
  const { x0, x1 } = GB;
  const at = (f: number) => x0 + (x1 - x0) * f;
  // Both directions cover 0.5 units, so the picture is not stretched. At its widest, 0.19 each
  // way, the top uses v from 0.12 to 0.88.
  const uv = (x: number, y: number) => [(x - x0) / (x1 - x0), (y + 0.25) / 0.5];
  for (let strip = 0; strip < 48; strip++) {
    const [a, c] = [at(strip / 48), at((strip + 1) / 48)];
    const [wa, wc] = [GUITAR_HW(a), GUITAR_HW(c)];
    const corners = [
      [a, -wa],
      [c, -wc],
      [c, wc],
      [a, wa],
    ] as const;
    const [p, q, r, s] = corners.map(([x, y]) => [x, y, 0]) as [V, V, V, V];
    b.quad(
      p,
      q,
      r,
      s,
      0xffffff,
      corners.map(([x, y]) => uv(x, y)),
      corners.map(() => [0, 0, 1]),
    );
  }
}

/** Ribs, back and bridge. */
function buildBody(b: Builder): void {
  const deep = 0.095;
  const rim = Array.from({ length: 41 }, (_, at) => {
    // Packs the samples towards both ends, where the outline turns fastest: the first step in x is
    // about 0.0008, those in the middle almost 0.02.
    const f = 0.5 - 0.5 * Math.cos((at / 40) * Math.PI);
    const x = GB.x0 + (GB.x1 - GB.x0) * f;
    return [x, GUITAR_HW(x)] as const;
  });
  for (const side of [1, -1]) {
    for (let at = 0; at < 40; at++) {
      const [[xa, wa], [xc, wc]] = [rim[at]!, rim[at + 1]!];
      // The edge's direction in the x-y plane turned by a right angle; side makes it point
      // outwards on both halves.
      const n: V = [-(wc - wa) * 1, side * (xc - xa), 0];
      const corners: V[] = [
        [xa, side * wa, 0.001],
        [xc, side * wc, 0.001],
        [xc, side * wc, -deep],
        [xa, side * wa, -deep],
      ];
      // Mirroring flips the winding, so the corners are reversed on the second side to keep the
      // face outwards. The pale edge below does the same.
      const [p, q, r, s] = (side > 0 ? corners : corners.toReversed()) as [V, V, V, V];
      b.quad(p, q, r, s, 0x6a3418, null, [n, n, n, n]);
      // Spans the full width, so one pass of the outer loop is enough.
      if (side > 0) b.quad([xa, wa, -deep], [xc, wc, -deep], [xc, -wc, -deep], [xa, -wa, -deep], 0x55290f);
    }
    // The pale edge that runs around.
    for (let at = 0; at < 40; at++) {
      const [[xa, wa], [xc, wc]] = [rim[at]!, rim[at + 1]!];
      const band: V[] = [
        [xa, side * (wa - 0.006), 0.0012],
        [xc, side * (wc - 0.006), 0.0012],
        [xc, side * wc, 0.0012],
        [xa, side * wa, 0.0012],
      ];
      const [p, q, r, s] = (side > 0 ? band : band.toReversed()) as [V, V, V, V];
      b.quad(p, q, r, s, 0xd8c49a);
    }
  }
  b.at(-0.135, 0, 0.006, () => b.box(0.032, 0.15, 0.012, 0x2a160c));
  // Stands at x -0.13, where buildStrings starts its strings. Move both together.
  b.at(-0.13, 0, 0.013, () => b.box(0.004, 0.07, 0.006, 0xf0e8d4));
}

function buildNeck(b: Builder): void {
  const { neck0, nut } = GB;
  // Begins 0.05 inside neck0, hidden in the body, and narrows from 0.03 to 0.023 at the nut.
  cyl(b, [neck0 - 0.05, 0, -0.016], [nut, 0, -0.008], [0.03, 0.023], 0x5a2e16, 12);
  b.at(nut + 0.002, 0, 0.011, () => b.box(0.006, 0.047, 0.014, 0xf0e8d4));
  // The head leans back and has three pegs on each side.
  b.push(new Float32Array([0.97, 0, -0.24, 0, 0, 1, 0, 0, 0.24, 0, 0.97, 0, nut + 0.078, 0, -0.012, 1]));
  // Drawn in the tilted frame, about 14 degrees back. Half its length reaches to roughly nut +
  // 0.005, so it starts right behind the nut. The pegs share this frame until the pop.
  b.box(0.15, 0.066, 0.016, 0x3a1c0e);
  for (const x of [-0.045, 0, 0.045])
    for (const side of [-1, 1]) {
      cyl(b, [x, side * 0.018, 0.006], [x, side * 0.018, 0.02], 0.005, 0xd8d4c8, 7);
      cyl(b, [x, side * 0.033, 0], [x, side * 0.052, 0], 0.004, 0xd8d4c8, 6);
      b.at(x, side * 0.058, 0, () => b.ellipsoid(0.011, 0.008, 0.006, 8, 5, 0xf0e8d4));
    }
  b.pop();
}

function buildFretboard(b: Builder): void {
  const [from, to, z] = [boardFrom, GB.nut, 0.012];
  // u runs from 0 at the nut to 1 at the body end, so a fret n appears at u = (GB.nut - fretX(n))
  // / board, about 0.67 for fret 12. Whoever paints the texture has to follow that.
  b.quad([from, -0.028, z], [to, -0.0235, z], [to, 0.0235, z], [from, 0.028, z], 0xffffff, [
    [1, 0],
    [0, 0],
    [0, 1],
    [1, 1],
  ]);
  b.quad([from, -0.028, 0.006], [to, -0.0235, 0.006], [to, -0.0235, z], [from, -0.028, z], 0x1a100a);
  b.quad([to, 0.0235, 0.006], [from, 0.028, 0.006], [from, 0.028, z], [to, 0.0235, z], 0x1a100a);
}

/** The thickest one lies above, nearest to his chin. */
function buildStrings(b: Builder): void {
  const up = [0, 0, 1];
  for (let i = 0; i < 6; i++) {
    // Runs from 1 for the first string to -1 for the sixth, while half falls from 0.0014 to
    // 0.0006. The strings spread to 0.026 either way at the bridge and 0.019 at the nut.
    const k = -(i - 2.5) / 2.5;
    const half = 0.0006 + 0.00016 * (5 - i);
    const [x0, y0, z0, x1, y1, z1] = [-0.13, 0.026 * k, 0.014, GB.nut, 0.019 * k, 0.0175];
    b.quad(
      [x0, y0 - half, z0],
      [x1, y1 - half, z1],
      [x1, y1 + half, z1],
      [x0, y0 + half, z0],
      [0.85, 0.83, 0.78, 0.2],
      null,
      [up, up, up, up],
    );
  }
}

/**
 * The keys also make up GuitarParts. All five are built in the same space, so drawGuitar can use
 * one matrix for them.
 */
const BUILDERS = {
  guitarTop: buildGuitarTop,
  guitarBody: buildBody,
  guitarNeck: buildNeck,
  fretboard: buildFretboard,
  strings: buildStrings,
} as const;
export type GuitarParts = Record<keyof typeof BUILDERS, Mesh>;
export const buildGuitar = (r: Renderer): GuitarParts =>
  Object.fromEntries(Object.entries(BUILDERS).map(([key, build]) => [key, r.build(build)])) as GuitarParts;

export function drawGuitar(
  target: Drawer,
  P: GuitarParts,
  M: ArrayLike<number>,
  T: (key: string) => Texture | null,
  tint?: Point,
): void {
  // Spread last below, so a given tint replaces the top's default one too. Without a tint it must
  // be an empty object, because a tint key holding undefined would wipe out that default.
  const own: DrawOptions = tint ? { tint } : {};
  target.draw(P.guitarTop, M, { texture: T('guitarTop'), spec: [0.3, 18], rim: 0.4, tint: [0.56, 0.5, 0.46], ...own });
  target.draw(P.guitarBody, M, { spec: [0.4, 18], rim: 0.5, ...own });
  target.draw(P.guitarNeck, M, { spec: [0.3, 14], rim: 0.5, ...own });
  target.draw(P.fretboard, M, { texture: T('fretboard'), spec: [0.2, 10], rim: 0.3, ...own });
  target.draw(P.strings, M, { spec: [1, 40], rim: 0.2, ...own });
}
