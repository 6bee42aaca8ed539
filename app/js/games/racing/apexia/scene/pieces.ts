/*
 * Builds the solid things that stand about the world, from poster stands and market stalls to a
 * whole festival. pieceMesh fetches the chunk's batches, moves their origin to the piece and calls
 * the builder that PIECES holds for its kind. Builders draw in the piece's own frame, with the
 * ground at y 0, and return a height by which the chunk's bounds grow. The batches carry the
 * placing matrix and the blank spot of their picture as state, so both must be set before a
 * builder runs, and the matrix cleared afterwards.
 */
import { hash2, lerp } from '../core/math.ts';
import { adUv, FMT_OF, pick, type Theme } from '../pictures/ads.ts';
import { type Stall, stallUv, stallWhite } from '../pictures/stalls.ts';
import type { Piece } from '../world/records.ts';
import { RAMP } from '../world/world.ts';
import { type Batch, type Colour, col, MAT, type Place, shade, WHITE } from './batch.ts';
import { CYAN, letters, ORANGE, PAPER, PINK, YELLOW } from './letters.ts';
import { blank, hq, oq, uv, vq } from './props.ts';
import type { Chunk, Group } from './scene.ts';

/** Hands out the batches of a chunk, each standing where the piece stands. */
export interface Stand {
  /**
   * Plain coloured shapes go through white and pictures such as the chain mesh through street, yet
   * pieceMesh takes both from the group 'street'.
   */
  white: Batch;
  street: Batch;
  posters: Batch;
  mkt: Batch;
}
/**
 * The number returned is how far above the piece's y the chunk's bounds must reach. It may be
 * generous, but a builder that grows taller has to raise it.
 */
type Builder = (s: Stand, piece: Piece) => number;

const GREEN = col('#2a5a44');
const STEEL = col('#8a9096');
const DARK = col('#3a3e42');
/** The strength of a face's own light lies in the alpha of its colour. */
export const LIT = (k: number): Colour => [255, 255, 255, Math.round(k * 255)];

type Pair = readonly [number, number];
/** An upright poster between two points of the ground; it reads from the side that its normal points to. */
export function adQuad(
  b: Batch,
  [a, c]: readonly [Pair, Pair],
  heights: Pair,
  [nx, nz]: Pair,
  id: string,
  lit: number,
  { part: [u0, u1] = [0, 1], mat = MAT.AD }: { part?: Pair; mat?: number } = {},
): void {
  // The light ends up in the alpha of the colour: 0.25 becomes 64 and 1 becomes 255. The picture
  // is cut to the part between u0 and u1, so that one poster can run over several quads.
  vq(b, a, c, heights, [nx, 0, nz], LIT(lit), mat, adUv(id, u0, u1));
}

// ── Posters ──

function citylight({ white, posters }: Stand, ad: string, back: string): number {
  // Boxes take a centre and half sizes, so this one spans 0.3 to 2.26 in height and 0.12 to either
  // side in z. The posters lie at 0.125, just clear of its faces, and leave a frame of 6 cm all
  // round.
  white.box(0, 1.28, 0, 0.66, 0.98, 0.12, col('#2a2c30'));
  for (const x of [-0.45, 0.45]) white.box(x, 0.16, 0, 0.06, 0.16, 0.06, col('#2a2c30'));
  adQuad(
    posters,
    [
      [-0.6, -0.125],
      [0.6, -0.125],
    ],
    [0.36, 2.2],
    [0, -1],
    ad,
    1,
  );
  adQuad(
    posters,
    [
      [-0.6, 0.125],
      [0.6, 0.125],
    ],
    [0.36, 2.2],
    [0, 1],
    back,
    1,
  );
  return 3;
}
function column({ white, posters }: Stand, shown: readonly string[]): number {
  const r = 0.62;
  white.cyl(0, 0, 0, r + 0.08, 0.34, 12, GREEN);
  white.cyl(0, 2.36, 0, r + 0.06, 0.26, 12, GREEN);
  white.cone(0, 2.62, 0, r + 0.1, 0.62, 12, GREEN);
  white.box(0, 3.3, 0, 0.07, 0.1, 0.07, col('#c8a040'), MAT.TRIM);
  // Twelve flat sides carry three posters, four sides to each: sides 0 to 3 show the first, 4 to 7
  // the second, 8 to 11 the third. They fill the height between the lower drum, which ends at
  // 0.34, and the upper one, which begins at 2.36.
  for (let i = 0; i < 12; i++) {
    const at = (k: number): [number, number] => [Math.cos((k / 6) * Math.PI) * r, Math.sin((k / 6) * Math.PI) * r];
    // Seen from outside, the sides follow one another from right to left. So the first of four
    // takes the right-hand quarter of the picture, 0.75 to 1, and the last takes 0 to 0.25;
    // counted the other way the strips would be out of order.
    const part = i % 4;
    adQuad(posters, [at(i), at(i + 1)], [0.34, 2.36], at(i + 0.5), shown[Math.floor(i / 4)]!, 0.25, {
      part: [1 - (part + 1) / 4, 1 - part / 4],
    });
  }
  return 4;
}
/** Between masts ten metres apart it is 0.71875 m high, and never more than one and a half. */
export const bannerHeight = (w: number): number => Math.min(1.5, (w - 0.8) / 12.8);
function span({ white, posters }: Stand, w: number, ad: string): number {
  const H = bannerHeight(w);
  // The cloth stops 0.4 short of each mast, which makes it w - 0.8 wide, the same width that
  // bannerHeight divides. With w = 10 it runs from -4.6 to 4.6 and from 5.9 up to about 6.62. The
  // beams above tie its corners to the masts, so they use the same end and y0.
  const [y0, end] = [5.9, w / 2 - 0.4];
  for (const side of [-1, 1]) {
    white.cyl((w / 2) * side, 0, 0, 0.13, 8.2, 6, STEEL);
    white.beam([(w / 2) * side, 8, 0], [end * side, y0 + H, 0], 0.03, DARK);
    white.beam([(w / 2) * side, y0 + 0.2, 0], [end * side, y0, 0], 0.03, DARK);
  }
  adQuad(
    posters,
    [
      [-end, 0],
      [end, 0],
    ],
    [y0, y0 + H],
    [0, -1],
    ad,
    0.5,
  );
  // A poster reads from one side, so the back needs a quad of its own, set 2 cm behind the first.
  adQuad(
    posters,
    [
      [-end, 0.02],
      [end, 0.02],
    ],
    [y0, y0 + H],
    [0, 1],
    ad,
    0.5,
  );
  return 9;
}
function roofSign({ white, posters }: Stand, w: number, ad: string): number {
  const h = w / 5.33;
  const y0 = 1.3;
  // Bays are some three metres wide, and there are at least two. A sign 16 metres wide gets 5
  // bays, thus 6 uprights, and is about 3 metres high.
  const n = Math.max(2, Math.round(w / 3));
  for (let i = 0; i <= n; i++) {
    const x = -w / 2 + (w * i) / n;
    white.beam([x, 0, 0.1], [x, y0 + h, 0.1], 0.12, STEEL);
    white.beam([x, 0, 1.4], [x, y0 + 0.8 * h, 0.12], 0.1, STEEL);
    // Braces run from one upright to the next, so the last upright has none to start.
    if (i < n) white.beam([x, y0 / 2, 0.1], [x + w / n, y0 + 0.6 * h, 0.1], 0.07, STEEL);
  }
  white.beam([-w / 2, y0 - 0.05, 0.1], [w / 2, y0 - 0.05, 0.1], 0.12, STEEL);
  white.beam([-w / 2, y0 + h, 0.1], [w / 2, y0 + h, 0.1], 0.1, STEEL);
  adQuad(
    posters,
    [
      [-w / 2, 0],
      [w / 2, 0],
    ],
    [y0, y0 + h],
    [0, -1],
    ad,
    1,
  );
  return y0 + h + 1;
}

// ── The open market ──

const goodsQuad = (
  mkt: Batch,
  kind: Stall,
  [x0, x1]: readonly [number, number],
  [z0, z1]: readonly [number, number],
  y: number,
) =>
  hq(
    mkt,
    [
      [x0, y, z1],
      [x1, y, z1],
      [x1, y, z0],
      [x0, y, z0],
    ],
    WHITE,
    0,
    stallUv(kind),
  );

/** Counters of 5.8 metres with a way between them; the last one takes what is left, if that is two metres. */
export function counterRun(
  { white, mkt }: Stand,
  x0: number,
  x1: number,
  z: number,
  face: 1 | -1,
  kinds: readonly Stall[],
  y0: number,
): number {
  // The return value is the number of counters set, and it also picks the goods, which start over
  // when the list ends; kinds must therefore hold at least one entry.
  let k = 0;
  // A step of 6.6 is a counter of 5.8 and a way of 0.8. From -8 to 8 the counters start at -8,
  // -1.4 and 5.2, and the last is cut to 2.8 metres. The 0.01 forgives rounding when exactly two
  // metres are left.
  for (let a = x0; a + 2 <= x1 + 0.01; a += 6.6, k++) {
    const b = Math.min(x1, a + 5.8);
    const [cx, hl] = [(a + b) / 2, (b - a) / 2];
    white.box(cx, y0 + 0.47, z, hl, 0.47, 0.45, col('#e6e8e4'), 0, { top: col('#b4babe') });
    // The front hangs 5 mm before the box, on the side that face names. A short counter shows only
    // part of the picture instead of squeezing it: at 2 metres hl is 1 and two thirds are used,
    // while from 3 metres on the whole is shown.
    vq(
      mkt,
      [a, z + 0.455 * face],
      [b, z + 0.455 * face],
      [y0 + 0.02, y0 + 0.92],
      [0, 0, face],
      WHITE,
      0,
      stallUv('counter', 0, Math.min(1, hl / 1.5)),
    );
    // Goods lie 1.5 cm over the counter top, which is at y0 + 0.94, so that the two surfaces do
    // not flicker through each other.
    goodsQuad(mkt, kinds[k % kinds.length]!, [a + 0.1, b - 0.1], [z - 0.38, z + 0.38], y0 + 0.955);
  }
  return k;
}
function gateway({ white, mkt }: Stand, half: number): number {
  const [iron, stone, cream] = [col('#2a4838'), col('#8e887a'), col('#e8dcb8')];
  for (const s of [-1, 1]) {
    white.box(s * half, 0.55, 0, 0.6, 0.55, 0.6, stone);
    white.box(s * half, 3.95, 0, 0.3, 2.85, 0.3, iron);
    white.box(s * half, 6.95, 0, 0.42, 0.18, 0.42, cream);
    white.box(s * half, 7.38, 0, 0.2, 0.25, 0.2, col('#fff4d8'), MAT.LAMP);
    white.cone(s * half, 7.63, 0, 0.3, 0.3, 6, iron);
    // The two signs of s serve twice: for the posts left and right, and here for the front and
    // back of the sign. The picture stands at 0.105, before a beam that is 0.1 deep to each side.
    vq(mkt, [-half + 0.5, 0.105 * s], [half - 0.5, 0.105 * s], [5.8, 7.1], [0, 0, s], WHITE, 0, stallUv('arch'));
  }
  white.box(0, 6.45, 0, half - 0.3, 0.74, 0.1, iron);
  white.box(0, 7.28, 0, half - 0.2, 0.09, 0.16, cream);
  return 8;
}
/** Panels of some two and a half metres. */
export const panelsOf = (length: number): number => Math.max(1, Math.round(length / 2.5));
function fence({ mkt, white }: Stand, length: number): number {
  // A length of 9 gives 4 panels of 2.25 metres and 5 posts, hence the loop over posts that
  // includes n and the loop over panels that stops before it.
  const n = panelsOf(length);
  const concrete = col('#a9a59b');
  for (let k = 0; k <= n; k++) {
    // Posts stand in feet of concrete, and none of them quite upright.
    const x = lerp(-length / 2, length / 2, k / n);
    // The lean comes from the number of the post, so a rebuilt fence looks the same. It lies
    // between -0.024 and 0.024: post 0 gets -0.024, post 1 none and post 2 gets 0.024.
    const lean = ((k * 37) % 5) * 0.012 - 0.024;
    white.beam([x, 0, 0], [x + lean, 2.14, lean], 0.17, shade(concrete, 0.9 + (k % 3) * 0.05));
    white.box(x, 0.1, 0, 0.2, 0.1, 0.24, shade(concrete, 0.78));
  }
  white.box(0, 2.03, 0, length / 2, 0.035, 0.12, shade(concrete, 1.06));
  white.box(0, 0.07, 0, length / 2, 0.07, 0.11, shade(concrete, 0.72));
  for (let k = 0; k < n; k++)
    for (const s of [-1, 1])
      vq(
        mkt,
        [lerp(-length / 2, length / 2, k / n), 0.08 * s],
        [lerp(-length / 2, length / 2, (k + 1) / n), 0.08 * s],
        [0, 2],
        [0, 0, s],
        WHITE,
        0,
        stallUv('panel'),
      );
  return 3;
}
function busStation({ white, mkt }: Stand): number {
  white.box(0, 2, 0, 11, 2, 4, col('#d0ccc0'), 0, { top: col('#8a8e90') });
  // The panes are centred 2 cm outside the walls, which stand at 4 to either side, so they show on
  // the outer face.
  for (const z of [-4.02, 4.02])
    for (let x = -9; x <= 9; x += 3) white.box(x, 1.9, z, 1.2, 1.1, 0.03, [120, 140, 152, 255], MAT.WINDOWS);
  white.box(0, 4.1, -1.4, 12.4, 0.14, 6.4, col('#c4c8ca'));
  const w = 9;
  for (const x of [-w / 2 + 0.6, 0, w / 2 - 0.6]) white.box(x, 4.65, 0.25, 0.06, 0.45, 0.06, col('#6a7278'));
  // The height follows from the width by 48 to 256, here 1.6875 metres, so changing w keeps the
  // shape of the sign. The feet above it are also placed from w.
  for (const s of [-1, 1])
    vq(
      mkt,
      [-w / 2, 0.06 * s],
      [w / 2, 0.06 * s],
      [4.7, 4.7 + (w * 48) / 256],
      [0, 0, s],
      WHITE,
      0,
      stallUv('autoosta'),
    );
  vq(mkt, [6, -4.1], [8.4, -4.1], [1.6, 3.2], [0, 0, -1], WHITE, 0, stallUv('times'));
  return 8;
}
function vehicle({ white, mkt }: Stand, kind: string): number {
  const isBus = kind === 'bus';
  // Any kind but 'bus' and 'lorry' is built as a van, here and in the sizes and colours below.
  const side: Stall = kind === 'lorry' ? 'lorry' : 'van';
  // The first number is half the length, the second sets the height. The body reaches from 0.4 to
  // high + 0.2, so a bus is 10.8 metres long and its roof is at 3.1.
  const [len, high] = isBus ? [5.4, 2.9] : kind === 'lorry' ? [3.4, 2.8] : [2.4, 2.2];
  const body = isBus ? col('#f0eee6') : kind === 'lorry' ? col('#5a7088') : col('#eeeee6');
  white.box(0, high / 2 + 0.3, 0, 1.15, high / 2 - 0.1, len, body);
  if (isBus) {
    for (const x of [-1.16, 1.16])
      for (let z = -4.4; z <= 4.4; z += 1.75) white.box(x, 2.1, z, 0.01, 0.5, 0.75, [60, 74, 84, 255], MAT.WINDOWS);
    for (const x of [-1.165, 1.165]) white.box(x, 0.95, 0, 0.01, 0.14, len, col('#2a6a4a'));
    vq(mkt, [-1.14, -len - 0.02], [1.14, -len - 0.02], [0.4, high + 0.1], [0, 0, -1], WHITE, 0, stallUv('busf'));
  } else
    for (const s of [-1, 1])
      vq(mkt, [1.17 * s, -len], [1.17 * s, len], [0.42, high + 0.1], [s, 0, 0], WHITE, 0, stallUv(side));
  // The front looks to -z. The load box ends at -3.4 and the cab starts at -3.5, which leaves a
  // narrow gap; the glass stands out 2 cm before the cab.
  if (kind === 'lorry') {
    white.box(0, 1.2, -len - 0.9, 1.05, 0.9, 0.8, col('#3a5a7a'));
    white.box(0, 1.75, -len - 1.2, 0.95, 0.3, 0.52, [60, 74, 84, 255], MAT.GLASS);
  }
  for (const z of [-len * 0.6, len * 0.62])
    for (const x of [-1, 1]) white.box(x, 0.4, z, 0.16, 0.4, 0.4, col('#16181a'));
  return 4;
}

// ── The airfield ──

function radarTower({ white }: Stand): number {
  const steel = col('#c8ccd0');
  const H = 12;
  for (const x of [-1, 1])
    for (const z of [-1, 1]) white.beam([x * 1.92, 0, z * 1.92], [x * 0.72, H, z * 0.72], 0.18, steel);
  for (const y of [3, 6, 9]) {
    // This is the line along which the legs lean, from 1.92 at the ground to 0.72 at 12 metres. At
    // y = 6 it gives 1.32, halfway between them, so the rings meet the legs. Change the legs or H
    // and this must follow.
    const r = 1.2 * (1.6 - y / 12);
    const corners: Place[] = [
      [-r, y, -r],
      [r, y, -r],
      [r, y, r],
      [-r, y, r],
    ];
    for (const [k, p] of corners.entries()) white.beam(p, corners[(k + 1) % 4]!, 0.1, steel);
  }
  white.box(0, 12.15, 0, 1.2, 0.15, 1.2, col('#8a8e92'));
  white.cyl(0, 12.3, 0, 0.35, 0.7, 8, col('#5a5e62'));
  return 16;
}
function tank({ white }: Stand, r: number, h: number): number {
  white.cyl(0, 0, 0, r, h, 16, col('#e8e8e2'));
  white.cyl(0, 0.62 * h, 0, r + 0.02, 0.7, 16, col('#c8302a'));
  white.cone(0, h, 0, r + 0.1, 0.3 * r, 16, shade(col('#e8e8e2'), 0.92));
  // Nine steps climb round the wall, each 0.35 radians further and a ninth of h higher. With h = 9
  // they lie at 0.4, 1.4 and so on up to 8.4, and go a little less than half way round.
  for (let k = 0; k < 9; k++)
    white.box(
      (r + 0.25) * Math.cos(0.35 * k),
      0.4 + (k * h) / 9,
      (r + 0.25) * Math.sin(0.35 * k),
      0.4,
      0.04,
      0.3,
      col('#6a6e72'),
    );
  return h + 0.3 * r + 1;
}
function trolleys({ white }: Stand): number {
  const [tin, red, black] = [col('#b8bcc0'), col('#c8202e'), col('#2a2a2a')];
  // Six in a row, 0.6 apart, from -1.5 to 1.5, so the row is centred on the piece.
  for (let k = 0; k < 6; k++) {
    const x = -1.5 + 0.6 * k;
    white.box(x, 0.55, 0, 0.26, 0.02, 0.45, tin);
    white.box(x, 0.85, 0.42, 0.26, 0.3, 0.015, tin);
    white.box(x, 1.12, 0.45, 0.28, 0.02, 0.02, red);
    for (const z of [-0.4, 0.4]) white.box(x, 0.12, z, 0.24, 0.1, 0.04, black);
  }
  return 2;
}
function windsock({ white }: Stand): number {
  white.cyl(0, 0, 0, 0.07, 6, 5, col('#e8e8e8'));
  white.beam([0, 5.9, 0], [0.8, 5.9, 0], 0.06, col('#8a8a8a'));
  for (let k = 0; k < 5; k++) {
    // Each ring is 0.7 long, and over that length it narrows by 0.06 and sinks by 0.12. The next
    // ring starts with exactly these values, and at() applies the same steps at its far end, so
    // the rings join without a gap.
    const [x0, r0, y0] = [0.8 + 0.7 * k, 0.45 - 0.06 * k, 5.9 - 0.12 * k];
    const colour = k % 2 ? col('#f4f4f0') : col('#ff6a1a');
    for (let i = 0; i < 8; i++) {
      const [a, c] = [(i / 4) * Math.PI, ((i + 1) / 4) * Math.PI];
      const m = (a + c) / 2;
      const at = (angle: number, isEnd: boolean): Place => {
        const r = isEnd ? r0 - 0.06 : r0;
        return [x0 + (isEnd ? 0.7 : 0), y0 - (isEnd ? 0.12 : 0) + Math.cos(angle) * r, Math.sin(angle) * r];
      };
      // The texture corners are written out by hand: eight numbers that repeat the u and v of the
      // blank spot, so all four corners hit it and the plain colour shows. The normal points from
      // the axis through the middle of the side.
      oq(
        white,
        [at(a, false), at(c, false), at(c, true), at(a, true)],
        colour,
        0,
        [0, 0, 0, 0, 0, 0, 0, 0].map((_, k2) => white.uvw[k2 % 2]!),
        [0, Math.cos(m), Math.sin(m)],
      );
    }
  }
  return 7;
}
function airFence({ white, street }: Stand, len: number): number {
  const [l, post] = [len / 2, col('#9aa0a4')];
  // This fence runs along z, not x. It has a post at its -z end alone, so lengths set end to end
  // do not double their posts.
  white.cyl(0, 0, -l, 0.05, 2.5, 4, post);
  white.box(0, 2.45, 0, 0.03, 0.03, l, post);
  white.box(0, 0.1, 0, 0.03, 0.03, l, post);
  // The mesh is drawn once for each side, 1.2 cm from the middle, as each quad has its own normal.
  for (const s of [-1, 1]) vq(street, [0.012 * s, -l], [0.012 * s, l], [0.1, 2.45], [s, 0, 0], WHITE, 0, uv('chain'));
  for (const y of [2.5, 2.62, 2.74]) white.beam([0, y, -l], [0, y, l], 0.02, col('#7a7e82'));
  return 3;
}

// ── The festival ──

const BLACK = col('#1c1c20');
const steel = col('#b8bec2');
const SPONSOR = [
  [ORANGE, PAPER],
  [CYAN, YELLOW],
  [PINK, PAPER],
  [col('#3a7a4a'), YELLOW],
] as const;
export function truss(b: Batch, x: number, z: number, y0: number, y1: number, w: number, colour: Colour): number {
  const corners = [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ].map(([i, j]): [number, number] => [x + (i! * w) / 2, z + (j! * w) / 2]);
  // The corners go round the square, so the next one in the list is a neighbour and each brace
  // lies on one face of the mast.
  for (const [cx, cz] of corners) b.beam([cx, y0, cz], [cx, y1, cz], 0.12, colour);
  // Bays are about 1.2 metres high, two at the least. A mast of 11 metres has 9, with four braces
  // in each; the number of bays is returned, not a height.
  const n = Math.max(2, Math.round((y1 - y0) / 1.2));
  for (let k = 0; k < n; k++) {
    const [ya, yb] = [lerp(y0, y1, k / n), lerp(y0, y1, (k + 1) / n)];
    for (const [i, [cx, cz]] of corners.entries()) {
      const [dx, dz] = corners[(i + 1) % 4]!;
      b.beam([cx, ya, cz], [dx, yb, dz], 0.05, colour);
    }
  }
  return n;
}
export function beamTruss(b: Batch, p0: Place, p1: Place, w: number, colour: Colour): void {
  const [dx, dz] = [p1[0] - p0[0], p1[2] - p0[2]];
  // Only the ground plan counts for the length, and the 1 keeps a beam without any from dividing
  // by zero.
  const l = Math.hypot(dx, dz) || 1;
  const [nx, nz] = [((-dz / l) * w) / 2, ((dx / l) * w) / 2];
  const at = (t: number, s: number, up = 0): Place => [
    lerp(p0[0], p1[0], t) + nx * s,
    lerp(p0[1], p1[1], t) + up,
    lerp(p0[2], p1[2], t) + nz * s,
  ];
  // Three chords make a triangular section: two below, half of w to either side, and one above the
  // middle, 0.8 of w higher.
  for (const [s, up] of [
    [-1, 0],
    [1, 0],
    [0, 0.8 * w],
  ] as const)
    b.beam(at(0, s, up), at(1, s, up), 0.1, colour);
  const m = Math.max(2, Math.round(l / 1.2));
  for (let k = 0; k < m; k++) {
    const s = k % 2 ? 1 : -1;
    b.beam(at(k / m, s), at((k + 1) / m, -s, 0.8 * w), 0.044, colour);
  }
}
/**
 * Four triangles rise from the rim at y to one peak h above it; hx and hz are half sizes. Naming
 * the next corner before p makes them face outward and up. The colours alternate, so opposite
 * slopes match.
 */
function tentRoof(
  b: Batch,
  cx: number,
  cz: number,
  hx: number,
  hz: number,
  y: number,
  h: number,
  colour: Colour,
  other: Colour,
): void {
  const corners: Place[] = [
    [cx - hx, y, cz - hz],
    [cx + hx, y, cz - hz],
    [cx + hx, y, cz + hz],
    [cx - hx, y, cz + hz],
  ];
  for (const [i, p] of corners.entries()) b.triangle(corners[(i + 1) % 4]!, p, [cx, y + h, cz], i % 2 ? colour : other);
}
function truck(b: Batch, k: number): number {
  const [c1, c2] = SPONSOR[k % SPONSOR.length]!;
  b.box(0, 1.55, 0.6, 1.2, 1.25, 2.4, c1, 0, { top: PAPER });
  b.box(0, 1.1, -2.35, 1.15, 0.8, 0.6, c2);
  b.box(0, 2.05, -2.1, 1.1, 0.3, 0.35, col('#34444e'), MAT.WINDOWS);
  // The hatch, its awning and the counter are all on the -x side, which matters when the truck is
  // turned.
  b.box(-1.21, 1.9, 0.6, 0.02, 0.55, 1.5, BLACK);
  b.box(-1.9, 2.55, 0.6, 0.7, 0.04, 1.8, c2);
  b.box(-1.55, 1.05, 0.6, 0.35, 0.05, 1.4, col('#b8b4ac'));
  for (const x of [-1.1, 1.1]) for (const z of [-1.8, 1.9]) b.cyl(x, 0.02, z, 0.36, 0.3, 8, BLACK);
  return 3;
}
function table(b: Batch, seed: number): number {
  b.box(0, 0.72, 0, 0.9, 0.04, 0.45, col('#9a6a42'));
  for (const z of [-0.75, 0.75]) b.box(0, 0.42, z, 0.9, 0.03, 0.16, col('#8a5a30'));
  for (const x of [-0.7, 0.7]) b.box(x, 0.36, 0, 0.05, 0.36, 0.7, col('#5a3c24'));
  b.cyl(0, 0.7, 0, 0.04, 1.8, 4, PAPER);
  b.cone(0, 2.1, 0, 1.6, 0.5, 8, [PINK, ORANGE, YELLOW, CYAN][seed % 4]!);
  return 3;
}
function barrier(b: Batch, [ax, az]: readonly [number, number], [cx, cz]: readonly [number, number]): void {
  // Panels are some 2.2 metres long: a run of 32 gets 15 of them, each 2.13. A panel draws its own
  // first post and leaves the next to its neighbour, and the thin bars start at 1 because 0 is the
  // post.
  const n = Math.max(1, Math.round(Math.hypot(cx - ax, cz - az) / 2.2));
  for (let i = 0; i < n; i++) {
    const at = (t: number, y: number): Place => [lerp(ax, cx, (i + t) / n), y, lerp(az, cz, (i + t) / n)];
    b.beam(at(0, 1.15), at(1, 1.15), 0.08, steel);
    b.beam(at(0, 0.25), at(1, 0.25), 0.06, steel);
    b.beam(at(0, 0), at(0, 1.15), 0.07, steel);
    for (let k = 1; k < 7; k++) b.beam(at(k / 7, 0.25), at(k / 7, 1.15), 0.024, steel);
  }
}
/** The site, in its own frame: the stage looks to −z, over the people, to the letters. */
export const FS = {
  stage: { w: 26, d: 14, z: 24 },
  pit: { x0: -16, x1: 16, z0: -10, z1: 14 },
  /** Where people look at the car on show, and where they only stand about. */
  zones: [
    { x0: -8, x1: 20, z0: -24, z1: -12 },
    { x0: -24, x1: -6, z0: -25, z1: -5 },
  ],
  table: [24, -21],
  screen: { w: 18, h: 8, at: [0, 30.2] },
  word: 'APEXIA',
} as const;
function festival({ white: b }: Stand): number {
  const { stage, pit } = FS;
  // With the sizes in FS the stage reaches from -13 to 13 in x and from 17 to 31 in z.
  const [hw, z0, z1] = [stage.w / 2, stage.z - stage.d / 2, stage.z + stage.d / 2];
  b.box(0, 0.06, 4, 30, 0.05, 30, col('#d6d2cc'));
  b.box(0, 0.75, stage.z, hw, 0.75, stage.d / 2, BLACK);
  for (const x of [-hw, hw]) for (const z of [z0, z1]) truss(b, x, z, 0, 11, 0.8, steel);
  for (const z of [z0, z1]) beamTruss(b, [-hw, 11, z], [hw, 11, z], 0.8, steel);
  for (const x of [-hw, hw]) beamTruss(b, [x, 11, z0], [x, 11, z1], 0.8, steel);
  // The beams lie at 11 and their upper chord at 11.64, so the roof starts just over them at 11.8.
  // Its peak is at 16, which the 17 returned below has to cover.
  tentRoof(b, 0, stage.z, hw + 1, stage.d / 2 + 1, 11.8, 4.2, PINK, ORANGE);
  b.box(0, 6, z1 - 0.4, hw - 1, 4.4, 0.2, col('#241828'));
  // The colour comes from the rounded x; abs is needed because x starts below zero and a negative
  // remainder would find no entry.
  for (let x = -hw + 2; x < hw; x += 2.4)
    b.box(x, 10.5, z0 + 0.6, 0.28, 0.24, 0.3, [PINK, YELLOW, CYAN, ORANGE][Math.abs(Math.round(x)) % 4]!, MAT.LAMP);
  // The lowest box is centred at 2.3 and 0.8 high to each side, so it stands on the stage floor at
  // 1.5. Steps of 1.7 leave 10 cm between boxes.
  for (const x of [-hw + 2.4, hw - 2.4])
    for (let k = 0; k < 4; k++) b.box(x, 2.3 + k * 1.7, z0 + 1.2, 1.5, 0.8, 0.8, BLACK);
  // The barriers keep a metre outside the pit, before the stage and along both sides. The side
  // away from the stage stays open.
  barrier(b, [pit.x0, pit.z1 + 1], [pit.x1, pit.z1 + 1]);
  for (const x of [pit.x0 - 1, pit.x1 + 1]) barrier(b, [x, pit.z0], [x, pit.z1]);
  // As high as a house, and readable from the river.
  const cell = 1.5;
  letters(b, FS.word, 0.4, -27, cell, 1.6);
  // Runs build in a frame at x, z and yaw within the site. The batch must already have a matrix,
  // which pieceMesh sees to; it is kept and put back, or everything drawn later would follow the
  // last table.
  const m = (x: number, z: number, yaw: number, build: () => void) => {
    const { m: kept } = b;
    const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
    const k = kept!;
    // A place within a place.
    const [wx, wy, wz] = [k[0]! * x + k[6]! * z + k[9]!, k[10]!, k[2]! * x + k[8]! * z + k[11]!];
    // The two turns are added by the sums for cosine and sine, with k[0] taken as the cosine and
    // k[2] as the sine of the site's own turn; atan2 makes one angle of them for setM.
    const [C, Z] = [k[0]! * c - k[2]! * s, k[0]! * s + k[2]! * c];
    b.setM(wx, wy, wz, Math.atan2(Z, C));
    build();
    b.m = kept;
  };
  for (const [k, z] of [-16, -8, 0, 8].entries()) {
    // Half a turn brings the hatch from -x to +x, so the trucks at the site's edge serve towards
    // its middle.
    m(-25, z, Math.PI, () => truck(b, k));
    if (k < 3) m(25, z + 3, 0.4 * k, () => table(b, k));
    m(21, z + 1, 0.9 * k, () => table(b, k + 1));
  }
  for (const [x, z, c1, c2] of [
    [-21, 20, YELLOW, PAPER],
    [21, 20, CYAN, PAPER],
  ] as const) {
    for (const dx of [-2.4, 2.4])
      for (const dz of [-2.4, 2.4]) b.beam([x + dx, 0, z + dz], [x + dx, 2.8, z + dz], 0.1, steel);
    tentRoof(b, x, z, 2.6, 2.6, 2.8, 1.8, c1, c2);
    b.box(x, 0.55, z - 2, 2, 0.55, 0.4, col('#c8c4ba'));
  }
  return 17;
}

// ── By the road ──

function ramp({ white: b }: Stand): number {
  const { w, len, h, back } = RAMP;
  const [wood, red] = [col('#b88a58'), col('#e8402a')];
  const [l, r] = [-w / 2, w / 2];
  for (let k = 0; k < 14; k++) {
    // Each board covers 0.94 of its share, and the rest is the crack before the next.
    const [a, c] = [k / 14, (k + 0.94) / 14];
    // t runs from the foot at +z to the lip at -z. The height goes with its square, so the ramp
    // starts flat and steepens: halfway along it has a quarter of h. The 0.03 lifts the boards off
    // the ground.
    const at = (x: number, t: number): Place => [x, h * t * t + 0.03, len / 2 - len * t];
    b.quad(at(l, a), at(r, a), at(r, c), at(l, c), k % 4 === 3 ? red : shade(wood, 0.9 + (k % 3) * 0.08));
  }
  for (const x of [l, r]) {
    const way = Math.sign(x);
    const p: Place[] = [
      [x, 0, len / 2],
      [x, 0, -len / 2 - back],
      [x, h, -len / 2],
    ];
    // The two sides mirror each other, so the order of corners is swapped on one of them to keep
    // both facing outward.
    if (way > 0) b.triangle(p[0]!, p[1]!, p[2]!, shade(wood, 0.7));
    else b.triangle(p[1]!, p[0]!, p[2]!, shade(wood, 0.7));
  }
  const end = -len / 2 - back;
  b.quad([r, 0.02, end], [l, 0.02, end], [l, h, -len / 2], [r, h, -len / 2], shade(wood, 0.78));
  for (const x of [l - 0.25, r + 0.25]) {
    b.beam([x, 0, -len / 2], [x, 2.6, -len / 2], 0.08, PAPER);
    b.triangle([x, 2.6, -len / 2], [x, 1.9, -len / 2], [x, 2.25, -len / 2 + 0.9], red);
    // The same flag with its corners the other way round, so it can be seen from behind as well.
    b.triangle([x, 1.9, -len / 2], [x, 2.6, -len / 2], [x, 2.25, -len / 2 + 0.9], red);
  }
  return 3;
}
/** Nobody has been here since the keys were hung up. */
function barn({ white: b }: Stand): number {
  const [wood, roof] = [col('#8a6a4a'), col('#6a5a52')];
  const hx = 4;
  const hz = 6;
  const eaves = 3.4;
  const ridge = 6.2;
  // Boards, each of which has seen another weather, and a rail on which the gables stand.
  const board = (k: number) => shade(wood, 0.74 + hash2(k, 3, 17) * 0.34);
  // The boards are 0.47 wide and stand every 0.5, so 24 of them fill 12 metres with cracks of 3
  // cm. Adding x to the number shifts the shades, so facing boards of the two walls differ in
  // number.
  for (const x of [-hx, hx])
    for (let k = 0; k < 24; k++) b.box(x, eaves / 2, -hz + 0.25 + k * 0.5, 0.1, eaves / 2, 0.235, board(k + x));
  for (let k = 0; k < 16; k++) b.box(-hx + 0.25 + k * 0.5, eaves / 2, hz, 0.235, eaves / 2, 0.1, board(k + 40));
  b.box(0, eaves, hz + 0.12, hx + 0.1, 0.1, 0.06, shade(wood, 0.6));
  // The front is left open between -1.8 and 1.8; the doors hang at just these places.
  for (const s of [-1, 1]) b.box(2.9 * s, eaves / 2, -hz, 1.1, eaves / 2, 0.1, wood);
  for (const z of [-hz - 0.11, hz + 0.11]) {
    const p: Place[] = [
      [-hx, eaves, z],
      [hx, eaves, z],
      [0, ridge, z],
    ];
    if (z > 0) b.triangle(p[0]!, p[1]!, p[2]!, shade(wood, 0.9));
    else b.triangle(p[1]!, p[0]!, p[2]!, shade(wood, 0.9));
  }
  for (const s of [-1, 1]) {
    const q: Place[] = [
      [(hx + 0.5) * s, eaves - 0.3, hz + 0.6],
      [(hx + 0.5) * s, eaves - 0.3, -hz - 0.6],
      [0, ridge + 0.1, -hz - 0.6],
      [0, ridge + 0.1, hz + 0.6],
    ];
    // Mirroring by s reverses the turn of the corners, so the left half starts from another corner
    // to keep its upper face to the sky.
    if (s > 0) b.quad(q[0]!, q[1]!, q[2]!, q[3]!, roof);
    else b.quad(q[1]!, q[0]!, q[3]!, q[2]!, roof);
    b.quad(q[3]!, q[2]!, q[1]!, q[0]!, shade(roof, 0.6));
    // Both doors stand open, as if somebody had just gone in.
    b.box(1.8 * s, 1.4, -hz - 1, 0.05, 1.4, 0.95, shade(wood, 1.1));
  }
  b.box(0, 0.03, 0, hx, 0.03, hz, col('#5a4e3e'));
  for (const [x, z] of [
    [-2.9, 4.6],
    [2.8, 4.4],
    [2.9, 2.6],
  ] as const)
    b.box(x, 0.5, z, 0.8, 0.5, 0.6, col('#c8a850'));
  return 7;
}

/**
 * What n means depends on the kind: the whole width for span, roof, wall and stalls, the length
 * for panels and afence, half the width for gateway and the radius for tank. Seeds choose
 * pictures, goods, colours or sizes, so the same piece is built alike each time.
 */
export const PIECES: Readonly<Record<Piece['kind'], Builder>> = {
  light: (s, { theme, seed }) =>
    citylight(s, pick('light', theme as Theme, seed), pick('light', theme as Theme, seed + 1)),
  column: (s, { theme, seed }) =>
    column(
      s,
      [0, 1, 2].map((k) => pick('column', theme as Theme, seed + k)),
    ),
  span: (s, { n, theme, seed }) => span(s, n, pick('span', theme as Theme, seed)),
  roof: (s, { n, theme, seed }) => roofSign(s, n, pick('roof', theme as Theme, seed)),
  wall({ posters }, { n, seed }) {
    // The theme of the piece is passed over here. The chosen picture may be of another format than
    // 'wall', and then it glows at 0.5 instead of 0.05.
    const id = pick('wall', 'any', seed);
    adQuad(
      posters,
      [
        [-n / 2, 0],
        [n / 2, 0],
      ],
      [0, n * 1.5],
      [0, -1],
      id,
      FMT_OF(id) === 'wall' ? 0.05 : 0.5,
    );
    return n * 1.5;
  },
  gateway: (s, { n }) => gateway(s, n),
  stalls(s, { n, seed }) {
    const kinds: readonly Stall[] = seed % 2 ? ['g_fruit', 'g_flowers', 'g_bread'] : ['g_fish', 'g_meat', 'g_dairy'];
    counterRun(s, -n / 2, n / 2, 0, -1, kinds, 0);
    // Awnings, in the colours that were there.
    const colours = ['#c8402a', '#2a6a8a', '#d8a030', '#3a7a4a'];
    // The same walk as in counterRun, so that each counter gets its awning. The step, the length,
    // the least rest and the tolerance have to be changed in both places together.
    for (let a = -n / 2, k = 0; a + 2 <= n / 2 + 0.01; a += 6.6, k++) {
      const [c, hl] = [(a + Math.min(n / 2, a + 5.8)) / 2, (Math.min(n / 2, a + 5.8) - a) / 2];
      const own = col(colours[(k + seed) % 4]!);
      for (const x of [c - hl + 0.1, c + hl - 0.1]) s.white.beam([x, 0, 0.6], [x, 2.7, 0.6], 0.07, steel);
      s.white.quad([c - hl, 2.2, -1], [c + hl, 2.2, -1], [c + hl, 2.75, 0.9], [c - hl, 2.75, 0.9], own);
      // The same cloth with its corners reversed, for those who look up from under it.
      s.white.quad([c - hl, 2.75, 0.9], [c + hl, 2.75, 0.9], [c + hl, 2.2, -1], [c - hl, 2.2, -1], own);
    }
    return 4;
  },
  panels: (s, { n }) => fence(s, n),
  autoosta: (s) => busStation(s),
  vehicle: (s, { theme }) => vehicle(s, theme),
  crates({ white, mkt }, { x, z, seed }) {
    const wood = seed % 2 ? col('#c8a878') : col('#a07c4c');
    // The stack depends on the whole metres of the place, so it comes out the same whenever the
    // chunk is rebuilt.
    const k = hash2(Math.trunc(x), Math.trunc(z), 3);
    white.box(-0.42, 0.2, 0, 0.4, 0.2, 0.3, wood);
    white.box(0.42, 0.2, 0.04, 0.4, 0.2, 0.3, shade(wood, 0.9));
    if (k > 0.3) white.box(0.05, 0.6, 0, 0.4, 0.2, 0.3, shade(wood, 1.08));
    if (k > 0.7) white.box(-0.1, 1, 0.02, 0.4, 0.2, 0.3, wood);
    // The goods lie 5 mm above the topmost crate. With k = 0.5 there are three crates, the third
    // ends at 0.8 and the goods go to 0.805; over 0.7 a fourth carries them, and at 0.3 or less
    // they lie on the first.
    const [c, y] = k > 0.7 ? [-0.1, 1.205] : k > 0.3 ? [0.05, 0.805] : [-0.42, 0.405];
    goodsQuad(mkt, 'g_fruit', [c - 0.36, c + 0.36], [-0.27, 0.27], y);
    return 2;
  },
  cart({ white }) {
    const [iron, sack] = [col('#6a7278'), col('#c8b890')];
    white.box(0, 0.32, 0, 0.45, 0.03, 0.7, col('#7a5a3a'));
    for (const x of [-0.5, 0.5]) white.box(x, 0.2, 0.35, 0.04, 0.2, 0.2, col('#1a1a1a'));
    white.beam([-0.4, 0.34, -0.7], [-0.4, 1.05, -0.95], 0.05, iron);
    white.beam([0.4, 0.34, -0.7], [0.4, 1.05, -0.95], 0.05, iron);
    white.beam([-0.4, 1.05, -0.95], [0.4, 1.05, -0.95], 0.05, iron);
    white.box(0, 0.5, 0.1, 0.36, 0.15, 0.5, sack);
    white.box(0.04, 0.78, 0.15, 0.3, 0.13, 0.42, shade(sack, 0.9));
    return 2;
  },
  radar: (s) => radarTower(s),
  tank: (s, { n, seed }) => tank(s, n, 6 + (seed % 4)),
  trolleys: (s) => trolleys(s),
  windsock: (s) => windsock(s),
  afence: (s, { n }) => airFence(s, n),
  festival: (s) => festival(s),
  ramp: (s) => ramp(s),
  barn: (s) => barn(s),
};

export function pieceMesh(chunk: Chunk, piece: Piece): void {
  const { x, y, z, yaw } = piece;
  // Each entry gives the name in Stand, the group of the chunk and the spot of that group's
  // picture used for plain colours.
  const groups: readonly (readonly [keyof Stand, Group, readonly [number, number]])[] = [
    ['white', 'street', blank],
    ['street', 'street', blank],
    ['posters', 'posters', [0, 0]],
    ['mkt', 'mkt', stallWhite],
  ];
  const stand = {} as Stand;
  for (const [name, group, white] of groups) {
    const b = chunk.g(group);
    b.uvw = white;
    b.setM(x, y, z, yaw);
    stand[name] = b;
  }
  // The builder runs while the matrices are set, and its result is measured from the piece's own
  // y. One metre below is added for parts that reach under the ground.
  chunk.grow(y - 1, y + PIECES[piece.kind](stand, piece));
  // Batches belong to the chunk and outlive the piece. A matrix left behind would move whatever is
  // written to them next.
  for (const [name] of groups) stand[name].clearM();
}
