// Heads, suits, skirts, shoes and a briefcase, each in the frame of its bone: the joint at the origin, the bone down along −y.
import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { openingAngle, type Row, rowAt, shellPoint } from '#kits/films/person/cloth.ts';
import { loft, type Ring } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';

/**
 * `rx`, `ry` and `rz` are the half-axes of the ellipsoid that headPt deforms. `brow` is a length
 * added to z, `back` a plain factor on z behind the ears, and the others are fractions, so 0
 * leaves the shape alone. A missing `gonion` counts as 0.
 */
export interface Head {
  rx: number;
  ry: number;
  rz: number;
  jaw: number;
  gonion?: number;
  chinIn: number;
  chinDrop: number;
  back: number;
  brow: number;
  cheek: number;
}
export type HairStyle = 'bob' | 'slick' | 'part' | 'short';
/**
 * Colours are packed 24-bit RGB numbers, because css takes them apart by shifting.
 */
export interface Hair {
  col: number;
  hi: number;
  dk: number;
  style: HairStyle;
}
/**
 * Sleeves take the coat's colour, then the suit's, then the shirt's. `legs` counts only with
 * `skirt`, and falls back to `pants`.
 */
export interface Clothes {
  body: 'man' | 'woman';
  coat?: { col: Colour };
  suit?: Colour;
  shirt: Colour;
  skirt?: boolean;
  legs?: Colour;
  pants: Colour;
  shoe: Colour;
}
/**
 * Bone lengths; each limb builder reads its own and builds from the joint at 0 down to minus that
 * length.
 */
type Lengths = Readonly<Record<'upper' | 'fore' | 'thigh' | 'shin', number>>;

// ── Heads ──

export function headPt(H: Head, yaw: number, pitch: number, scale = 1): V {
  // A unit direction: yaw 0 faces +z, positive yaw turns towards +x, and positive pitch looks up.
  // The tests below use this direction and not the scaled point, so features stay in place on
  // heads of other sizes.
  const [cx, cy, cz] = [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
  let [x, y, z] = [cx * H.rx, cy * H.ry, cz * H.rz];
  if (cy < 0) {
    const q = -cy;
    // The jaw corner is strongest at q = 0.55, gone at 0.25 and 0.85, and absent from the middle
    // of the face where |cx| is under 0.3.
    const corner = Math.max(0, 1 - Math.abs(q - 0.55) / 0.3) * Math.max(0, Math.abs(cx) - 0.3);
    x *= 1 - H.jaw * q * q + (H.gonion ?? 0) * corner;
    // In front the chin recedes in full at yaw 0 but by only 40% of that at the sides; behind, the
    // skull tapers by a fixed share. Both scale z, so the halves still meet where z is 0.
    z *= z > 0 ? 1 - H.chinIn * q * q * (1 - 0.6 * Math.abs(Math.sin(yaw))) : 1 - 0.35 * q * q;
    y *= 1 + H.chinDrop * q;
  }
  if (z < 0) z *= H.back;
  else {
    // The brow ridge peaks at cy = 0.27 and fades out 0.16 above and below it. It is also gone by
    // |cx| = 0.62, well before the side of the head.
    z += Math.max(0, 1 - Math.abs(cy - 0.27) / 0.16) * Math.max(0, 1 - Math.abs(cx) / 0.62) * H.brow;
    const cheek = Math.max(0, 1 - Math.abs(cy + 0.06) / 0.26) * Math.max(0, 1 - Math.abs(Math.abs(cx) - 0.74) / 0.24);
    x *= 1 + cheek * H.cheek;
  }
  return [x * scale, y * scale, z * scale];
}

/** The head's skin between these angles; its texture goes once around, or covers a patch. */
export function buildSkin(
  b: Builder,
  H: Head,
  scale = 1,
  yaws = [-Math.PI, Math.PI],
  pitches = [-Math.PI / 2, Math.PI / 2],
  grid = [36, 26],
): void {
  // At an exact pole every yaw gives the same point and the differences below would have no
  // length, so pitch stops 0.002 short.
  const top = Math.PI / 2 - 0.002;
  b.grid(grid[0]!, grid[1]!, (u, v) => {
    const [yaw, pitch] = [lerp(yaws[0]!, yaws[1]!, u), clamp(lerp(pitches[0]!, pitches[1]!, v), -top, top)];
    const at = (dy: number, dp: number) => headPt(H, yaw + dy, clamp(pitch + dp, -top, top), scale);
    // Central differences on the deformed head, so jaw, brow and cheeks shade properly. Yaw
    // crossed with pitch points outwards; swapping the two would turn the normals inside out. Next
    // to the poles the yaw difference almost vanishes, hence the fixed vertical normal below.
    const normal = V3.cross(V3.sub(at(0.02, 0), at(-0.02, 0)), V3.sub(at(0, 0.02), at(0, -0.02)));
    return b.vertex(at(0, 0), Math.abs(pitch) > 1.55 ? [0, Math.sign(pitch), 0] : normal, [1, 1, 1, 0], u, v);
  });
}

/**
 * The pitch at which the hair ends for a given yaw; buildHair fills from there to the crown.
 */
export function hairLower(style: HairStyle, yaw: number): number {
  const a = Math.abs(yaw);
  if (style === 'bob') {
    // A level fringe, then a drop past the cheek to the nape: at yaw 0.8 the edge is halfway
    // between 0.58 and −0.3, so 0.14.
    if (a < 0.5) return 0.58;
    return a < 1.1 ? lerp(0.58, -0.3, (a - 0.5) / 0.6) : lerp(-0.3, -0.95, clamp((a - 1.1) / 1.2));
  }
  const isSlick = style === 'slick';
  const front = isSlick ? 0.74 : 0.64;
  const [side, low] = isSlick ? [0.34, 0.1] : [0.32, 0.22];
  // At a = 0.5 the slope has taken off 0.015, which is where the next branch starts. Only `part`
  // differs between left and right, since its sine changes sign with yaw.
  if (a < 0.5) return front - 0.03 * a + (style === 'part' ? 0.03 * Math.sin(3 * yaw) : 0);
  if (a < 1.15) return lerp(front - 0.015, side, (a - 0.5) / 0.65);
  if (a < 1.4) return lerp(side, low, (a - 1.15) / 0.25);
  if (a < 1.85) return lerp(low, -0.04, (a - 1.4) / 0.45);
  return lerp(-0.02, isSlick ? -0.78 : -0.55, clamp(a - 1.85));
}
export function buildHair(b: Builder, H: Head, { style }: Hair): void {
  // How far the hair stands off the skin, as a share of the head's own size.
  const thick = { bob: 0.2, slick: 0.06, part: 0.12, short: 0.08 }[style];
  const point = (u: number, v: number): V => {
    const yaw = (u * 2 - 1) * Math.PI;
    const low = hairLower(style, yaw);
    const pitch = lerp(low, Math.PI / 2 - 0.002, v);
    // A groove for the parting, centred on yaw 0.5 and gone at 0 and 1; it deepens from the
    // hairline to the crown.
    const parted = style === 'part' ? 0.05 * Math.max(0, 1 - Math.abs(yaw - 0.5) / 0.5) * v : 0;
    // The base of 1.012 keeps the hair clear of the skin. Thickness grows from nothing at the
    // hairline to full at v = 1/3, and the sine varies it between half and all. A bob there with a
    // sine of 0 gets 1.012 + 0.2 × 0.75 = 1.162.
    return headPt(
      H,
      yaw,
      pitch,
      1.012 + thick * Math.sqrt(Math.min(1, v * 3)) * (0.75 + 0.25 * Math.sin(9 * yaw)) - parted,
    );
  };
  // Neighbouring samples give the normal and are clamped at the edges of the grid. Around the
  // crown the points run together, so the normal is simply up. The texture goes around twice.
  b.grid(40, 10, (u, v) => {
    const across = V3.sub(point(Math.min(1, u + 0.02), v), point(Math.max(0, u - 0.02), v));
    const up = V3.sub(point(u, Math.min(0.98, v + 0.05)), point(u, Math.max(0, v - 0.05)));
    return b.vertex(point(u, v), v > 0.98 ? [0, 1, 0] : V3.cross(across, up), [1, 1, 1, -0.15], u * 2, v);
  });
}
/**
 * The top byte is not masked, so the colour must fit 24 bits: 0x2a2420 gives 42, 36, 32.
 */
const css = (colour: number, alpha: number) => `rgba(${colour >> 16},${(colour >> 8) & 255},${colour & 255},${alpha})`;
export const hairTex =
  ({ col, hi, dk }: Hair): TexturePainter =>
  (pen, w, h) => {
    // Only green and blue reach the generator, so colours that differ just in red pass it the same
    // number. The strands draw from it in sequence, and an extra call in the loop would change
    // those that follow.
    const g = rand(col & 0xffff);
    pen.fillStyle = css(col, 1);
    pen.fillRect(0, 0, w, h);
    for (let strand = 0; strand < 260; strand++) {
      const x = g() * w;
      pen.lineWidth = 0.6 + 1.8 * g();
      const colour = g() < 0.5 ? hi : dk;
      pen.strokeStyle = css(colour, 0.35 + 0.4 * g());
      pen.beginPath();
      pen.moveTo(x, 0);
      pen.bezierCurveTo(x + (g() - 0.5) * 6, h / 3, x + (g() - 0.5) * 6, (2 * h) / 3, x + (g() - 0.5) * 8, h);
      pen.stroke();
    }
    const light = pen.createLinearGradient(0, 0, 0, h);
    light.addColorStop(0, 'rgba(255,255,255,0.05)');
    light.addColorStop(1, 'rgba(0,0,0,0.12)');
    pen.fillStyle = light;
    pen.fillRect(0, 0, w, h);
  };

export function buildGlasses(b: Builder, H: Head): void {
  const colour = 0x2a2420;
  // The front of the face at eye level, plus a small gap. Only this depth and the ends of the arms
  // follow the head's shape; the lenses have a fixed size and spacing.
  const zf = headPt(H, 0, 0.06, 1)[2] + 0.012;
  const wire = (points: readonly V[]) =>
    K.tube(
      b,
      points,
      points.map(() => 0.0016),
      4,
      colour,
    );
  for (const s of [-1, 1]) {
    // Eleven points for ten sides: the last repeats the first and closes the rim. Depth falls off
    // with |x|, so at the outer edge, x = 0.048, the rim lies about 0.009 back, where the arm
    // begins.
    const rim = Array.from({ length: 11 }, (_, at): V => {
      const a = (2 * Math.PI * at) / 10;
      const x = 0.031 * s + 0.017 * Math.cos(a);
      return [x, 0.006 + 0.012 * Math.sin(a), zf - 0.18 * Math.abs(x)];
    });
    wire(rim);
    wire([[0.048 * s, 0.008, zf - 0.009], headPt(H, 1.35 * s, 0.06, 1.02)]);
  }
  wire([
    [-0.014, 0.008, zf],
    [0.014, 0.008, zf],
  ]);
}

/** Nose, ears and neck: what a painted face cannot do. */
export function buildFeatures(b: Builder, H: Head, skin: Colour): void {
  // At yaw 0 the x is 0, so only height and depth are needed to seat the nose on this head.
  const [, y, z] = headPt(H, 0, -0.16);
  b.push(M4.translate(0, y, z - 0.001), M4.rotX(-0.3));
  b.ellipsoid(0.0105, 0.021, 0.016, 10, 8, shade(skin, 1.02));
  b.pop();
  for (const s of [-1, 1]) {
    const [x, ey, ez] = headPt(H, 1.6 * s, -0.04);
    b.at(x, ey, ez, () => b.ellipsoid(0.008, 0.024, 0.015, 8, 6, skin));
    // The darker hollow is moved outwards along the side it is on, or the ear would cover it.
    b.at(x + 0.005 * s, ey, ez + 0.003, () => b.ellipsoid(0.005, 0.013, 0.008, 6, 4, shade(skin, 0.78)));
  }
}

// ── Clothes ──

type At = (y: number) => number;
/**
 * Steps up from `from`, with the last one shortened to end exactly at `to`: 0 to 0.1 by 0.04 gives
 * 0, 0.04, 0.08, 0.1. The 1e-6 stops a rounding error from adding a sliver, and there are at least
 * two heights.
 */
const heightsOf = (from: number, to: number, step: number) => {
  const count = Math.max(1, Math.ceil((to - from) / step - 1e-6));
  return Array.from({ length: count + 1 }, (_, at) => Math.min(to, from + at * step));
};

/** A garment that is closed behind and open in front. */
export function shell(
  b: Builder,
  rows: readonly Row[],
  thick: number,
  opening: At,
  colour: Colour | ((column: number, row: number) => Colour),
  columns: number,
  y0: number,
  y1: number,
): void {
  const heights = heightsOf(y0, y1, 0.04);
  const point = (y: number, column: number): readonly [V, V] => {
    const row = rowAt(rows, y);
    const o = openingAngle(row, opening(y), thick);
    // Columns run from one edge of the opening around the back to the other, so they widen or
    // narrow with the opening at each height. Column 0 and column `columns` are the two free
    // edges.
    const a = o + ((2 * Math.PI - 2 * o) * column) / columns;
    return [shellPoint(row, a, thick), [Math.sin(a) / row[1], 0, Math.cos(a) / row[2]]];
  };
  heights.slice(1).forEach((high, row) => {
    const low = heights[row]!;
    for (let column = 0; column < columns; column++) {
      // Counter-clockwise seen from outside. Angles grow from +z towards +x, so the order matters
      // for which side faces out.
      const corners = [
        point(low, column),
        point(low, column + 1),
        point(high, column + 1),
        point(high, column),
      ] as const;
      const places = corners.map(([place]) => place) as [V, V, V, V];
      const paint = typeof colour === 'function' ? colour(column, row) : colour;
      // A normal for each corner, taken from the ellipse, lets neighbouring quads shade as one
      // curve. It has no y part, so flare is ignored.
      b.quad(
        ...places,
        paint,
        null,
        corners.map(([, n]) => V3.norm(n)),
      );
    }
  });
}

export function lapel(
  b: Builder,
  rows: readonly Row[],
  thick: number,
  opening: At,
  width: At,
  colour: Colour,
  y0: number,
  y1: number,
  lift: number,
): void {
  const heights = heightsOf(y0, y1, 0.03);
  const point = (y: number, isOuter: boolean): V => {
    const row = rowAt(rows, y);
    // `opening` and `width` are distances in x, turned into an angle for the row at that height;
    // the lapel thus follows the chest instead of lying flat.
    const x = opening(y) + (isOuter ? width(y) : 0);
    // The inner edge is lifted 1.6 times as far as the outer one, so the fold stands up along the
    // opening.
    return shellPoint(row, openingAngle(row, x, thick), thick + lift * (isOuter ? 1 : 1.6));
  };
  heights.slice(1).forEach((high, at) => {
    const low = heights[at]!;
    const corners = [point(low, false), point(low, true), point(high, true), point(high, false)] as const;
    b.quad(...corners, colour);
    const other = corners.map(([x, y, z]): V => [-x, y, z]) as [V, V, V, V];
    // Mirroring x reverses the winding; swapping the corners in pairs restores it.
    b.quad(other[1], other[0], other[3], other[2], colour);
  });
}

/**
 * Here `opening` is an angle in radians, not a function of height. `low` and `high` are [rx, rz,
 * cz, y], with the height last, whereas a Cut has it first.
 */
export function collarBand(
  b: Builder,
  opening: number,
  low: readonly number[],
  high: readonly number[],
  colour: Colour,
): void {
  const point = ([rx, rz, cz, y]: readonly number[], a: number): V => [Math.sin(a) * rx!, y!, cz! + Math.cos(a) * rz!];
  const angle = (at: number) => opening + ((2 * Math.PI - 2 * opening) * at) / 12;
  for (let at = 0; at < 12; at++) {
    const [a, c] = [angle(at), angle(at + 1)];
    b.quad(point(low, a), point(low, c), point(high, c), point(high, a), colour);
  }
}

/**
 * One cross-section of a limb. The builders list them from the lowest to the highest.
 */
type Cut = readonly [y: number, rx: number, rz: number, cz: number];
/**
 * `k` scales the radii only; heights and the offset `cz` stay, so a slimmer limb keeps its length.
 */
const rings = (cuts: readonly Cut[], col: Colour, k = 1): Ring[] =>
  cuts.map(([y, rx, rz, cz]) => ({ y, rx: rx * k, rz: rz * k, cz, col }));
const sleeveOf = ({ coat, suit, shirt }: Clothes): Colour => coat?.col ?? suit ?? shirt;

export function buildUpper(b: Builder, look: Clothes, { upper }: Lengths): void {
  const colour = sleeveOf(look);
  // The body is tested first, so a woman's sleeve stays at 0.85 even under a coat.
  const k = look.body === 'woman' ? 0.85 : look.coat ? 1.2 : 1;
  // A ball around the shoulder joint fills the gap that would open when the arm turns. The sleeve
  // also runs 0.01 past the elbow, into the forearm's ball.
  b.ellipsoid(0.061 * k, 0.056, 0.061 * k, 16, 10, colour);
  const cuts: Cut[] = [
    [-upper - 0.01, 0.052, 0.05, 0],
    [-0.58 * upper, 0.058, 0.056, 0],
    [-0.04, 0.062, 0.061, 0],
    [0, 0.061, 0.061, 0],
  ];
  loft(b, rings(cuts, colour, k), 14, { capBottom: true });
}
export function buildFore(b: Builder, look: Clothes, { fore }: Lengths): void {
  const colour = sleeveOf(look);
  const k = look.body === 'woman' ? 0.85 : look.coat ? 1.1 : 1;
  b.ellipsoid(0.054 * k, 0.05, 0.052 * k, 8, 4, colour);
  const sleeve: Cut[] = [
    [-fore + 0.02, 0.046, 0.044, 0],
    [-0.45 * fore, 0.05, 0.048, 0],
    [0, 0.054, 0.052, 0],
  ];
  loft(b, rings(sleeve, colour, k), 10);
  // The sleeve stops 0.02 above the wrist and the cuff reaches 0.005 below it, so 0.025 of shirt
  // shows. The cuff's upper end is narrower and hides 0.01 inside the sleeve.
  const cuff: Cut[] = [
    [-fore - 0.005, 0.036, 0.034, 0],
    [-fore + 0.03, 0.038, 0.036, 0],
  ];
  loft(b, rings(cuff, look.shirt, k), 8);
}
const legOf = ({ skirt, legs, pants }: Clothes): Colour => (skirt ? (legs ?? pants) : pants);
export function buildThigh(b: Builder, look: Clothes, { thigh }: Lengths): void {
  const r = look.skirt ? 0.82 : 1;
  // The middle cuts are fixed distances from the hip, so the thigh must be longer than 0.28 for
  // the heights to keep rising. The lowest cut overlaps the knee by 0.02.
  const cuts: Cut[] = [
    [-thigh - 0.02, 0.06, 0.058, 0],
    [-0.3, 0.07, 0.068, 0],
    [-0.1, 0.082, 0.08, 0.006],
    [0.05, 0.088, 0.085, 0],
  ];
  loft(b, rings(cuts, legOf(look), r), 10, { capTop: true, capBottom: true });
}
export function buildShin(b: Builder, look: Clothes, { shin }: Lengths): void {
  const r = look.skirt ? 0.78 : 1;
  const colour = legOf(look);
  b.ellipsoid(0.062 * r, 0.05, 0.06 * r, 8, 4, colour);
  // As in the thigh, the fixed cut at −0.25 needs a shin longer than 0.27. The negative offset
  // there pushes the calf backwards.
  const cuts: Cut[] = [
    [-shin + 0.02, 0.05, 0.048, 0],
    [-0.25, 0.054, 0.056, -0.006],
    [-0.1, 0.058, 0.058, 0],
    [0, 0.06, 0.058, 0],
  ];
  loft(b, rings(cuts, colour, r), 10, { capBottom: true });
}
export function buildFoot(b: Builder, { skirt, shoe }: Clothes): void {
  // The skirt also chooses the shoe: a narrow one with a separate thin heel, instead of the broad
  // one with a dark sole and toe cap.
  if (skirt) {
    b.at(0, -0.035, 0.05, () => b.box(0.07, 0.04, 0.2, shoe));
    b.at(0, -0.06, -0.035, () => b.box(0.02, 0.05, 0.02, shoe));
    return;
  }
  b.at(0, -0.035, 0, () => b.ellipsoid(0.05, 0.04, 0.06, 8, 4, shoe));
  b.at(0, -0.052, 0.07, () => b.box(0.1, 0.055, 0.27, shoe));
  b.at(0, -0.075, 0.07, () => b.box(0.104, 0.012, 0.275, 0x060606));
  b.at(0, -0.035, 0.17, () => b.ellipsoid(0.05, 0.03, 0.05, 7, 3, shade(shoe, 1.4)));
}

/**
 * Long side along z. The clasps sit on the +x face only, so the case has a front that must be
 * turned the right way.
 */
export function buildBriefcase(b: Builder): void {
  const dark = 0x1c120c;
  b.box(0.09, 0.31, 0.43, 0x2a1c14, { base: false });
  b.box(0.094, 0.012, 0.434, dark);
  b.at(0, 0.158, 0, () => b.box(0.03, 0.012, 0.13, 0x18100a));
  for (const s of [-1, 1]) {
    b.at(0, 0.17, 0.075 * s, () => b.box(0.02, 0.03, 0.02, 0x18100a));
    b.at(0.048, 0.12, 0.12 * s, () => b.box(0.006, 0.02, 0.03, 0xb8a060));
  }
  b.at(0, 0.19, 0, () => b.box(0.024, 0.02, 0.16, dark));
}

// ── Cables ──

export function segment(
  r: Pick<Renderer, 'draw'>,
  cyl: Mesh,
  a: V,
  c: V,
  radius: number,
  options: DrawOptions = {},
): void {
  const way = V3.sub(c, a);
  const length = V3.len(way);
  // Coinciding ends have no direction, and the division below would give infinity or NaN.
  if (length < 1e-5) return;
  const y = V3.mul(way, 1 / length);
  let x = V3.cross(y, [0, 0, 1]);
  // A segment along z gives no cross product with z, so the x axis takes its place.
  if (V3.len(x) < 1e-3) x = V3.cross(y, [1, 0, 0]);
  x = V3.norm(x);
  const z = V3.cross(x, y);
  // Column-major matrix: x and z carry the radius, y the whole way from `a` to `c`, and `a` is the
  // origin. A mesh point at y = 0 lands on `a`, one at y = 1 on `c`.
  const columns = [...V3.mul(x, radius), 0, ...way, 0, ...V3.mul(z, radius), 0, ...a, 1];
  r.draw(cyl, new Float32Array(columns), options);
}
/** From both ears to the shirt front. Nobody knows what he listens to. */
export function drawWires(
  r: Renderer,
  cyl: Mesh,
  m: { head: Matrix; chest: Matrix },
  { rx }: Head,
  options: DrawOptions,
): void {
  const white: DrawOptions = { ...options, tint: [0.95, 0.95, 0.95] };
  for (const s of [-1, 1]) {
    // The upper two points move with the head and the lower two with the chest, so the wire bends
    // as the head turns while its end stays on the shirt.
    const top = M4.point(m.head, [s * 1.2 * rx, -0.04, -0.004]);
    const mid = M4.point(m.head, [0.05 * s, -0.16, 0.03]);
    const collar = M4.point(m.chest, [0.035 * s, 0.33, 0.08]);
    const join = M4.point(m.chest, [0.004 * s, 0.25, 0.128]);
    const point = (u: number): V => {
      const k = 1 - u;
      // Cubic Bézier weights, which add up to 1. Halfway they are 1/8, 3/8, 3/8, 1/8: the wire
      // starts at the ear and ends at `join`, but is only drawn towards the middle two.
      const shares = [k * k * k, 3 * k * k * u, 3 * k * u * u, u * u * u];
      return [top, mid, collar, join].reduce<V>((sum, each, at) => V3.add(sum, V3.mul(each, shares[at]!)), [0, 0, 0]);
    };
    for (let at = 0; at < 7; at++) segment(r, cyl, point(at / 7), point((at + 1) / 7), 0.0012, white);
    // Both sides run to the same point on the chest from joins 0.008 apart, so the two wires merge
    // into one thicker lead.
    segment(r, cyl, join, M4.point(m.chest, [0.006, 0.12, 0.138]), 0.0016, white);
  }
}
