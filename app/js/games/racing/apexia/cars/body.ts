/*
 * Builds the mesh of a car from its shape `sh`, as one batch with the solid faces first and the
 * glass last, and notes which vertices belong to parts that may be dented or lost. `buildCar` is
 * the way in: `Loft` cuts the body into sections along its length, joins neighbours into faces and
 * lets `cellAt` choose what each is made of. `Fittings` then adds lamps, bumpers, mirrors and the
 * like to the same solid batch, and the glass is appended after that. Positions along the car are
 * fractions `f`, from 0 at the nose to 1 at the tail; z grows towards the tail, and a lower `lod`
 * means more detail.
 */
import { PART, type PartName } from '../drive/damage.ts';
import { Batch, type Colour, col, MAT, type Place, shade, unit, WHITE } from '../scene/batch.ts';
import type { Car } from './catalogue.ts';
import { appendBatch, flatFace, normalOfFace, orientedFace, prismX } from './faces.ts';
import { Lines, SECTION } from './profiles.ts';
import { PLAIN, SkinLayout } from './skin-layout.ts';

/** From, to: the vertices of one part that may be dented or lost. */
export type Tag = readonly [part: number, first: number, end: number];
export interface Body {
  batch: Batch;
  /** Indices before it are solid, the others are glass. */
  cut: number;
  /**
   * A part may occur in many ranges, since each face of the skin adds its own. Vertices in no
   * range belong to the body itself.
   */
  tags: Tag[];
}

const dark: Colour = [22, 22, 24, 255];
const trim: Colour = [44, 44, 47, 255];
const chrome = col('#d8dade');
const pane = col('#5c6a74');
/** From near one sees who sits there. */
const glassOf = (lod: number): Colour => [34, 44, 50, lod ? 210 : 122];
/**
 * Offsets from an axle, in units of half the wheel arch. They crowd towards both ends, where a
 * round arch is steepest and would look most angular.
 */
const arcSteps = [1, 0.97, 0.87, 0.7, 0.45, 0.15, -0.15, -0.45, -0.7, -0.87, -0.97, -1];

/** Where sections are taken; round things need more of them. */
function stations({ sh }: Lines, lod: number): number[] {
  const { ws, wt, rt, rb, len, wr, axles } = sh;
  const door = ws + (rt - ws) * 0.56;
  // The borders of windows, roof and boot must be among the stations, because a face gets one
  // material for its whole length.
  const all = [0, 0.008, 0.03, 0.07, ws * 0.6, ws, (ws + wt) / 2, wt, rt, (rt + rb) / 2, rb, 0.93, 0.97, 0.99, 1];
  // Close pairs make narrow faces. The two at `door` ± 0.011 enclose one whose middle is exactly
  // `door`, which `build` then takes for a pillar.
  if (lod < 2)
    all.push(ws - 0.006, ws + 0.03, wt + 0.012, door - 0.011, door + 0.011, rt - 0.004, rb + 0.008, (wt + rt) / 2);
  // A long vehicle gets a pillar every 0.09 of its length, each between two stations 0.008 apart,
  // such as 0.092 and 0.1. The test for pillars in `build` uses the same three numbers, so they
  // must change together.
  if (sh.len > 6) for (let f = 0.1; f < 0.95; f += 0.09) all.push(f - 0.008, f);
  const arch = (wr * (sh.suv ? 1.22 : 1.15)) / len;
  for (const axle of axles)
    for (const [at, step] of arcSteps.entries())
      if (lod === 0 || at % (lod === 1 ? 2 : 5) === 0 || Math.abs(step) === 1) all.push(axle + step * arch);
  all.sort((one, other) => one - other);
  // Stations that coincide would make faces without area, which have no normal. Each is compared
  // with its neighbour in the sorted list, kept or not: of 0.500, 0.502 and 0.504 only the first
  // remains.
  return all.filter((f, at) => f >= 0 && f <= 1 && (at === 0 || f - all[at - 1]! > 0.0022));
}

/**
 * With `parts` null the face belongs to the body and cannot come off. Where both names are the
 * same, as for the hood, the two halves make up one part.
 */
interface Cell {
  mat: number;
  colour: Colour;
  parts: readonly [left: PartName, right: PartName] | null;
}

/** What a piece of the skin is made of. */
function cellAt(lines: Lines, strip: number, fm: number, isPillar: boolean, lod: number): Cell {
  // Strips count from the bottom of a section upwards: 0 is the underside, 1 to 4 the flank, 5 the
  // side windows, 6 the edge above them, and the rest the top. The first condition that fits wins,
  // so the order of these lines matters.
  const glass = glassOf(lod);
  const { sh } = lines;
  const [from, to] = lines.glass;
  const paint = (parts: Cell['parts'] = null): Cell => ({ mat: MAT.PAINT, colour: WHITE, parts });
  if (strip === 0) return { mat: 0, colour: dark, parts: null };
  // Strip 4 and the flank outside the cabin stay with the body when a door is lost.
  if (strip < 5) return paint(fm > sh.ws && fm < sh.rt && strip > 0 && strip < 4 ? ['doorL', 'doorR'] : null);
  const isCabin = fm > sh.ws && fm < sh.rb;
  // An open car leaves here, before the lines for glass, so its skin has no windows; `buildCar`
  // adds its windscreen separately.
  if (sh.open && fm > sh.ws + 0.015 && fm < sh.rb + 0.055)
    return strip > 6 ? { mat: 0, colour: dark, parts: null } : paint();
  if (strip === 5)
    return isCabin && fm > from && fm < to && !isPillar
      ? { mat: MAT.GLASS, colour: glass, parts: ['glassL', 'glassR'] }
      : paint();
  if (strip === 6) return sh.bed && fm > sh.rb ? { mat: MAT.TRIM, colour: trim, parts: null } : paint();
  if (isCabin && fm < sh.wt) return { mat: MAT.GLASS, colour: glass, parts: ['glassF', 'glassF'] };
  if (isCabin && fm > sh.rt + 0.002 && !(sh.van && sh.bed))
    return { mat: MAT.GLASS, colour: glass, parts: ['glassB', 'glassB'] };
  // This has to come before the boot, or a loading bed would be painted as a lid and could be lost
  // as one.
  if (sh.bed && fm > sh.rb) return { mat: MAT.TRIM, colour: trim, parts: null };
  if (fm > 0.035 && fm < sh.ws - 0.004) return paint(['hood', 'hood']);
  // The last faces stay with the body: between the stations 0.97 and 0.99 the middle is 0.98,
  // beyond the limit, so a rim remains when the boot lid is gone.
  if (fm > sh.rb + 0.008 && fm < 0.975) return paint(['trunk', 'trunk']);
  return paint();
}

/** The skin of a car: sections along its length, joined by faces that shine as one. */
class Loft {
  /**
   * Solid and glass grow in separate batches while the sections are walked, because both turn up
   * in the same section but must lie apart in the end.
   */
  readonly solid = new Batch(2048);
  readonly panes = new Batch(256);
  readonly solidTags: Tag[] = [];
  readonly paneTags: Tag[] = [];
  private readonly points: Place[][];
  private readonly normals: Place[][];
  private readonly fs: readonly number[];
  private readonly lines: Lines;
  private readonly skin: SkinLayout;
  private readonly lod: number;

  constructor(lines: Lines, skin: SkinLayout, lod: number) {
    this.lod = lod;
    this.lines = lines;
    this.skin = skin;
    this.fs = stations(lines, lod);
    // Only the right half of each section is kept; `face` and `cap` mirror it.
    this.points = this.fs.map((f) => lines.section(f).map(([x, y]): Place => [x, y, lines.z(f)]));
    // One normal for each face between station i and i + 1, so there is one row fewer than there
    // are stations. All are worked out beforehand, because `vnorm` needs the faces behind and
    // ahead of the one being built.
    this.normals = this.fs.slice(1).map((_, i) =>
      Array.from({ length: SECTION - 1 }, (__, q) => {
        const n = unit(
          normalOfFace([
            this.points[i]![q]!,
            this.points[i]![q + 1]!,
            this.points[i + 1]![q + 1]!,
            this.points[i + 1]![q]!,
          ]),
        );
        return n;
      }),
    );
    this.solid.uvw = PLAIN;
    this.panes.uvw = PLAIN;
  }

  /** Neighbours that lie nearly alike make one round surface; across an edge they do not. */
  private vnorm(i: number, q: number, own: Place): Place {
    let [x, y, z] = [0, 0, 0];
    for (const [a, b] of [
      [i - 1, q - 1],
      [i - 1, q],
      [i, q - 1],
      [i, q],
    ] as const) {
      // Four faces meet at a vertex, and at the rim of the grid some of them do not exist. The
      // limit 0.8 is the cosine of about 37 degrees: a neighbour that is bent further away is left
      // out, which keeps that edge sharp.
      const n = this.normals[a]?.[b];
      if (!n || n[0] * own[0] + n[1] * own[1] + n[2] * own[2] < 0.8) continue;
      x += n[0];
      y += n[1];
      z += n[2];
    }
    // A sum of zero falls back on the face's own value, so even a face whose neighbours all drop
    // out gets a direction.
    return unit([x || own[0], y || own[1], z || own[2]]);
  }

  build(): this {
    const { fs, lines, points } = this;
    const { sh } = lines;
    const door = sh.ws + (sh.rt - sh.ws) * 0.56;
    for (let i = 0; i + 1 < fs.length; i++) {
      // The middle of a face decides what it is, so that a station lying exactly on a border does
      // not belong to both sides.
      const fm = (fs[i]! + fs[i + 1]!) / 2;
      const isPillar = Math.abs(fm - door) < 0.012 || (sh.len > 6 && (fm - 0.1 + 0.008) % 0.09 < 0.008);
      for (let q = 0; q + 1 < SECTION; q++) {
        // From near, one looks into an open car.
        if (sh.open && this.lod === 0 && q > 6 && fm > sh.ws + 0.015 && fm < sh.rb + 0.02) continue;
        const cell = cellAt(lines, q, fm, isPillar, this.lod);
        const corners = [points[i]![q]!, points[i]![q + 1]!, points[i + 1]![q + 1]!, points[i + 1]![q]!];
        const own = this.normals[i]![q]!;
        // In the same order as `corners`; `face` pairs the two lists by position.
        const smooth = [
          this.vnorm(i, q, own),
          this.vnorm(i, q + 1, own),
          this.vnorm(i + 1, q + 1, own),
          this.vnorm(i + 1, q, own),
        ];
        for (const side of [-1, 1] as const) this.face(cell, corners, smooth, side, [fs[i]!, fs[i + 1]!], q);
      }
    }
    // Without the caps one could look into the hollow skin from the front and from behind.
    this.cap(0);
    this.cap(fs.length - 1);
    return this;
  }

  private face(
    cell: Cell,
    corners: readonly Place[],
    normals: readonly Place[],
    side: -1 | 1,
    [f0, f1]: readonly [number, number],
    q: number,
  ): void {
    const isGlass = cell.mat === MAT.GLASS;
    const b = isGlass ? this.panes : this.solid;
    // Remembered before anything is added, so that the tag below can span exactly the new
    // vertices.
    const first = b.n;
    const flip = ([x, y, z]: Place): Place => [x * side, y, z];
    // A section goes up on the right: its faces look outwards there.
    const outward = normals.map(flip);
    const isTop = q >= 6;
    // Follows the order of the corners: two on the front section, then two on the rear one.
    const fs = [f0, f0, f1, f1];
    // Only paint has a place in the skin layout. The top is laid out by length and width, the
    // flanks by length and height, and from strip 6 on a face counts as top.
    const uv =
      cell.mat === MAT.PAINT
        ? corners.flatMap(([x, y], at) =>
            isTop ? this.skin.uv('T', fs[at]!, x * side) : this.skin.uv(side < 0 ? 'L' : 'R', fs[at]!, y),
          )
        : null;
    // Mirroring reverses the order of the corners, so on the left that order alone no longer tells
    // the outside; the normals that go along do.
    orientedFace(b, corners.map(flip), outward, cell.colour, cell.mat, uv);
    if (cell.parts && b.n > first)
      (isGlass ? this.paneTags : this.solidTags).push([PART[cell.parts[side < 0 ? 0 : 1]], first, b.n]);
  }

  private cap(i: number): void {
    const { solid, skin } = this;
    // The first point of the section is left out. All points of one station share their z, so the
    // end is flat, and each step up the ring is filled by a quad from the centre line to either
    // side.
    const ring = this.points[i]!.slice(1);
    const region = i === 0 ? 'F' : 'B';
    const normal: Place = [0, 0, i === 0 ? -1 : 1];
    for (let q = 0; q + 1 < ring.length; q++) {
      const [a, b] = [ring[q]!, ring[q + 1]!];
      for (const side of [-1, 1]) {
        const corners: Place[] = [
          [0, a[1], a[2]],
          [a[0] * side, a[1], a[2]],
          [b[0] * side, b[1], b[2]],
          [0, b[1], b[2]],
        ];
        flatFace(
          solid,
          corners,
          normal,
          WHITE,
          MAT.PAINT,
          corners.flatMap(([x, y]) => skin.uv(region, x, y)),
        );
      }
    }
  }
}

// ── What is bolted on ──

class Fittings {
  /**
   * The solid batch of the loft itself, not a copy: whatever is bolted on goes behind the skin,
   * and the vertex numbers in both lists of tags count from the same start.
   */
  readonly b: Batch;
  readonly lines: Lines;
  readonly lod: number;
  readonly tags: Tag[] = [];
  constructor(b: Batch, lines: Lines, lod: number) {
    this.b = b;
    this.lines = lines;
    this.lod = lod;
  }
  /** Whatever is built meanwhile belongs to that part. */
  tagged(part: PartName, build: () => void): void {
    // This works because a batch only grows at its end. What `build` puts into another batch would
    // go unnoticed, and when it adds nothing there is no tag.
    const first = this.b.n;
    build();
    if (this.b.n > first) this.tags.push([PART[part], first, this.b.n]);
  }
  /** A disc on the front, and one on the rear. */
  disc(x: number, y: number, r: number, colour: Colour, mat: number, z: number, isRear = false, ry = r): void {
    // A fan of triangles round the centre, twelve from near and seven from afar. With `ry`
    // different from `r` it becomes an oval.
    const count = this.lod ? 7 : 12;
    const sign = isRear ? 1 : -1;
    for (let at = 0; at < count; at++) {
      const [a, c] = [(at / count) * 2 * Math.PI, ((at + 1) / count) * 2 * Math.PI];
      flatFace(
        this.b,
        [
          [x, y, z],
          [x + Math.cos(a) * r, y + Math.sin(a) * ry, z],
          [x + Math.cos(c) * r, y + Math.sin(c) * ry, z],
        ],
        [0, 0, sign],
        colour,
        mat,
      );
    }
  }
  /**
   * `w` and `h` are half sizes: 0.26 and 0.056 give a plate 0.52 wide and 0.112 high. On the front
   * it faces negative z.
   */
  plate(x: number, y: number, w: number, h: number, z: number, colour: Colour, mat: number, isRear = false): void {
    flatFace(
      this.b,
      [
        [x - w, y - h, z],
        [x + w, y - h, z],
        [x + w, y + h, z],
        [x - w, y + h, z],
      ],
      [0, 0, isRear ? 1 : -1],
      colour,
      mat,
    );
  }
  /** Goes round the corner of a body, and stands out a little. */
  bar(zc: number, dir: 1 | -1, xe: number, y: number, high: number, colour: Colour, mat: number): void {
    // From near the corners are rounded and the path has thirteen points; from afar it has three
    // and runs straight across without going round.
    const path = barPath(zc, dir, 0.16, xe, this.lod ? 0 : 4);
    for (let at = 0; at + 1 < path.length; at++) {
      const [a, c] = [path[at]!, path[at + 1]!];
      // At a right angle to the piece, seen from above, but perhaps pointing inwards. The next
      // line turns it away from the car lengthwise: towards negative z on a front bar, where `dir`
      // is 1.
      const n = unit([c[1] - a[1], 0, -(c[0] - a[0])]);
      const out: Place = n[2] * -dir > 0 || Math.abs(n[2]) < 0.01 ? n : [-n[0], 0, -n[2]];
      // End pieces run along z, so the line above cannot judge them. At the right end of a rear
      // bar the normal still points to negative x while x is positive; the product falls below
      // -0.2 and the normal is turned round.
      const side: Place = out[0] * (a[0] + c[0]) >= -0.2 ? out : [-out[0], 0, -out[2]];
      flatFace(
        this.b,
        [
          [a[0], y - high, a[1]],
          [c[0], y - high, c[1]],
          [c[0], y + high, c[1]],
          [a[0], y + high, a[1]],
        ],
        side,
        colour,
        mat,
      );
      // A ledge from the upper edge back towards the body, a little narrower and darker, so that
      // the bar does not look like a sheet of paper.
      flatFace(
        this.b,
        [
          [a[0], y + high, a[1]],
          [c[0], y + high, c[1]],
          [c[0] * 0.94, y + high, c[1] + dir * 0.09],
          [a[0] * 0.94, y + high, a[1] + dir * 0.09],
        ],
        [0, 1, 0],
        shade(colour, 0.8),
        mat,
      );
    }
  }
}

/** In plan, from the left end through the middle to the right one. */
export function barPath(zc: number, dir: number, ext: number, xe: number, arc: number, rc = 0.14): [number, number][] {
  // With `xe` 0.9 and `rc` 0.14 the straight part ends at 0.76, and the corner reaches x 0.9 after
  // 0.14 along z. The bar then runs on by `ext` along the flank, towards the tail if `dir` is 1.
  const xs = Math.max(0.2, xe - rc);
  const right: [number, number][] = [
    [0, zc],
    [xs, zc],
  ];
  for (let j = 1; j <= arc; j++) {
    const ph = ((Math.PI / 2) * j) / arc;
    right.push([xs + rc * Math.sin(ph), zc + dir * rc * (1 - Math.cos(ph))]);
  }
  // Without an arc there is no corner, and neither `ext` nor `rc` has a say: the straight part
  // goes out to `xe`.
  if (arc) right.push([xs + rc, zc + dir * (rc + ext)]);
  else right[1] = [xe, zc];
  // The left half is the right one mirrored and read backwards. Its point in the middle is
  // dropped, or a piece of no length would arise there.
  return [
    ...right
      .slice(1)
      .reverse()
      .map(([x, z]): [number, number] => [-x, z]),
    ...right,
  ];
}

function front({ b, lines, lod }: Fittings, f: Fittings, car: Car): void {
  const { sh } = lines;
  // Slightly in front of the skin, because two faces in one plane flicker. Forward is negative z,
  // so each further layer subtracts a bit more: frame, then dark grille at 0.004, then its bars at
  // 0.007.
  const z = lines.z(0) - 0.006;
  const w = lines.wide(0);
  const [low, high] = [sh.gc + 0.12, sh.nose];
  const y = low + (high - low) * (sh.van ? 0.42 : 0.66);
  const size = Math.min(0.1, (high - low) * 0.24);
  const lamp: Colour = [214, 222, 226, 255];
  const out = w * (sh.lamps === 'twin' ? 0.8 : 0.74);
  // Shares of the width and of the height of the front. A zero as the first number means that no
  // grille is drawn.
  const grille = { chrome: [0.48, 0.62], black: [0.5, 0.5], none: [0, 0], wide: [0.68, 0.66], split: [0.13, 0.72] }[
    sh.grille
  ] as [number, number];
  if (grille[0]) {
    const [gw, gh] = [w * grille[0], (high - low) * grille[1] * 0.36];
    if (sh.grille !== 'black') f.plate(0, y, gw + 0.02, gh + 0.018, z, chrome, MAT.CHROME);
    f.plate(0, y, gw, gh, z - 0.004, dark, MAT.TRIM);
    if (lod === 0)
      for (let k = 1; k < 6; k++)
        f.plate(0, y - gh + (2 * gh * k) / 6, gw, 0.005, z - 0.007, sh.grille === 'black' ? trim : chrome, MAT.CHROME);
  }
  const lamps = (side: number) => {
    const x = out * side;
    if (sh.lamps === 'round' || sh.lamps === 'oval' || sh.lamps === 'twin') {
      const ry = sh.lamps === 'oval' ? size * 1.15 : size;
      // The second lamp of a pair sits 2.15 radii further in, so that the two lenses do not touch.
      for (const at of sh.lamps === 'twin' ? [x, x - side * size * 2.15] : [x]) {
        f.disc(at, y, size * 1.16, chrome, MAT.CHROME, z - 0.002, false, ry * 1.16);
        f.disc(at, y, size, lamp, MAT.HEAD, z - 0.012, false, ry);
      }
    } else if (sh.lamps !== 'popup') {
      const [lw, lh] = sh.lamps === 'strip' ? [w * 0.23, size * 0.56] : [w * 0.19, size * 0.86];
      f.plate(
        x - side * lw * 0.1,
        y + 0.01,
        lw + 0.012,
        lh + 0.012,
        z - 0.002,
        sh.bumper === 'chrome' ? chrome : trim,
        MAT.CHROME,
      );
      f.plate(x - side * lw * 0.1, y + 0.01, lw, lh, z - 0.008, lamp, MAT.HEAD);
    }
    // With lamps that fold away no lens is drawn, and this small light moves up into their place.
    f.plate(x, sh.lamps === 'popup' ? y : y - size * 1.75, w * 0.12, 0.025, z - 0.009, col('#e08a20'), MAT.TRIM);
  };
  // Rims, lenses and the small light are built within one tag, so a lamp is dented or lost as a
  // whole, and each side by itself.
  f.tagged('lampFL', () => lamps(-1));
  f.tagged('lampFR', () => lamps(1));
  // The bumper lies at 0.09 before `z`, so at 0.105 this plate is just in front of it.
  f.plate(0, low - 0.02, 0.26, 0.056, z - 0.105, col('#f2f2ee'), 0);
  const colour = sh.bumper === 'chrome' ? chrome : sh.bumper === 'black' ? trim : WHITE;
  const mat = sh.bumper === 'chrome' ? MAT.CHROME : sh.bumper === 'black' ? MAT.TRIM : MAT.PAINT;
  f.tagged('bumperF', () => f.bar(z - 0.09, 1, w + 0.03, low, sh.bumper === 'chrome' ? 0.05 : 0.09, colour, mat));
  if (car.eng === 'v12' && lod === 0) f.plate(0, low + 0.02, w * 0.7, 0.05, z - 0.004, dark, MAT.TRIM);
  b.uvw = PLAIN;
}

function rear({ lines }: Fittings, f: Fittings): void {
  const { sh } = lines;
  // Here outwards means greater z, so layers are added where `front` subtracts them.
  const z = lines.z(1) + 0.006;
  const w = lines.wide(1);
  const [low, high] = [sh.gc + 0.14, sh.tail[1] - 0.09];
  const y = low + (high - low) * 0.66;
  const red = col('#a01a16');
  const lamps = (side: number) => {
    const x = w * 0.77 * side;
    if (sh.rear === 'round') {
      for (const at of [x, x - side * 0.17]) f.disc(at, y, 0.07, red, MAT.TAIL, z, true);
    } else if (sh.rear === 'strip') f.plate(w * 0.5 * side, y, w * 0.42, 0.05, z, red, MAT.TAIL, true);
    else if (sh.rear === 'tall')
      f.plate(
        w * 0.88 * side,
        y + (sh.van ? 0.14 : 0),
        0.055,
        Math.min(0.2, (high - low) * 0.4),
        z,
        red,
        MAT.TAIL,
        true,
      );
    else if (sh.rear === 'fins') {
      // The outline is given as z and height. The fin starts at 0.72 of the length and rises above
      // the tail; its lamp then sits at the rear end of it.
      prismX(
        f.b,
        [
          [lines.z(0.72), sh.tail[0]],
          [lines.z(1) + 0.05, sh.tail[1] + 0.16],
          [lines.z(1), sh.tail[1] - 0.1],
        ],
        0.03,
        WHITE,
        MAT.PAINT,
        w * 0.94 * side,
      );
      f.disc(w * 0.94 * side, sh.tail[1] - 0.02, 0.05, red, MAT.TAIL, z + 0.05, true, 0.1);
    } else f.plate(x, y, 0.13, 0.062, z, red, MAT.TAIL, true);
    f.plate(w * 0.56 * side, y - 0.1, 0.06, 0.025, z, col('#e0e0da'), MAT.TRIM, true);
  };
  f.tagged('lampRL', () => lamps(-1));
  f.tagged('lampRR', () => lamps(1));
  f.plate(0, y - 0.04, 0.26, 0.056, z + 0.002, col('#f2f2ee'), 0, true);
  const colour = sh.bumper === 'chrome' ? chrome : sh.bumper === 'black' ? trim : WHITE;
  const mat = sh.bumper === 'chrome' ? MAT.CHROME : sh.bumper === 'black' ? MAT.TRIM : MAT.PAINT;
  // With -1 the ends of the bar run forwards along the flanks, the mirror image of the front one.
  f.tagged('bumperR', () => f.bar(z + 0.09, -1, w + 0.03, low, sh.bumper === 'chrome' ? 0.05 : 0.09, colour, mat));
  if (f.lod < 2) f.b.box(w * 0.5, sh.gc + 0.04, z + 0.02, 0.03, 0.03, 0.09, chrome, MAT.CHROME);
}

/** Doors, handles, mirrors and whatever a silhouette needs. */
function sides(f: Fittings, car: Car, wing: string | null): void {
  const { b, lines, lod } = f;
  const { sh } = lines;
  const strip = (f: number, q0: number, q1: number, wide: number, colour: Colour, mat: number) => {
    // `wide` is a length and stations are fractions: 0.012 on a car 4 long is a step of 0.003.
    const [a, c] = [lines.section(f), lines.section(f + wide / sh.len)];
    for (const side of [-1, 1])
      for (let q = q0; q < q1; q++) {
        // Takes the points of the section itself, so the line follows the curve of the flank, and
        // stands 0.008 outside it so as not to sink into the paint.
        const at = (s: typeof a, k: number, ff: number): Place => [(s[k]![0] + 0.008) * side, s[k]![1], lines.z(ff)];
        flatFace(
          b,
          [at(a, q, f), at(a, q + 1, f), at(c, q + 1, f + wide / sh.len), at(c, q, f + wide / sh.len)],
          [side, 0, 0],
          colour,
          mat,
        );
      }
  };
  const door = sh.ws + (sh.rt - sh.ws) * 0.56;
  // The edges of the doors from front to rear. Four doors add a third edge, held 0.05 before the
  // rear axle so that it does not run into the wheel arch.
  const lastDoor =
    sh.doors === 2 || sh.len > 6
      ? [sh.ws + 0.02, door]
      : [sh.ws + 0.02, door, Math.min(sh.rt + 0.015, sh.axles[1] - 0.05)];
  // Strips 1 to 3 are the ones that `cellAt` gives to the doors, so the lines end where the doors
  // do.
  if (lod === 0) for (const f of lastDoor) strip(f, 1, 4, 0.012, dark, MAT.TRIM);
  for (const side of [-1, 1]) {
    const w = lines.wide(sh.ws + 0.05);
    if (lod === 0)
      for (const f of lastDoor.slice(1))
        b.box(
          (lines.wide(f) + 0.006) * side,
          sh.belt - 0.12,
          lines.z(f) - 0.1,
          0.014,
          0.014,
          0.07,
          sh.bumper === 'chrome' ? chrome : trim,
          MAT.TRIM,
        );
    if (lod < 2) {
      b.box(
        (w + 0.09) * side,
        sh.belt + 0.07,
        lines.z(sh.ws + 0.045),
        0.085,
        0.055,
        0.035,
        sh.bumper === 'chrome' ? chrome : trim,
        sh.bumper === 'chrome' ? MAT.CHROME : MAT.TRIM,
      );
      // The housing reaches 0.035 behind its centre and this pane 0.039, so it shows on the side
      // that faces the driver.
      if (lod === 0)
        b.box((w + 0.09) * side, sh.belt + 0.07, lines.z(sh.ws + 0.045) + 0.036, 0.073, 0.043, 0.003, pane, MAT.CHROME);
      if (sh.bumper === 'chrome' && !sh.van)
        b.box(
          (lines.wide(0.5) + 0.004) * side,
          sh.gc + (sh.belt - sh.gc) * 0.52,
          0,
          0.006,
          0.01,
          sh.len * 0.27,
          chrome,
          MAT.CHROME,
        );
    }
  }
  // With `wing` null nothing is built. The supports are made in the same call, so they go when the
  // wing goes.
  if (wing) f.tagged('wing', () => spoiler(b, lines, wing));
  if (sh.open) screen(b, lines);
  if (sh.suv && lod === 0) b.box(0, sh.gc + 0.5, lines.z(1) + 0.12, sh.wr * 0.9, sh.wr * 0.9, 0.09, trim, MAT.TRIM);
  if (car.id === 't_taxi') b.box(0, sh.h + 0.09, 0, 0.2, 0.08, 0.07, col('#ffd23a'), MAT.LAMP);
  if (car.id === 't_ambulance') b.box(0, sh.h + 0.08, lines.z(0.2), 0.5, 0.06, 0.1, col('#2a6ae0'), MAT.LAMP);
  if (car.id === 't_dacha') b.box(0, sh.h + 0.3, lines.z(0.58), 0.42, 0.26, 0.9, col('#9a6a3c'), 0);
  if (sh.bed && sh.van) b.box(0, 1.5, lines.z(0.63), sh.wid / 2, 0.55, sh.len * 0.36, col('#8a8f7a'), 0);
}

function spoiler(b: Batch, lines: Lines, wing: string): void {
  const { sh } = lines;
  const z = lines.z(0.972);
  const w = lines.wide(0.95);
  // Height of the body just under the wing; everything below is measured from it, so a wing sits
  // right on a high tail as well as on a low one.
  const base = lines.top(0.965);
  if (wing === 'lip')
    prismX(
      b,
      [
        [z - 0.1, base - 0.01],
        [z + 0.1, base + 0.065],
        [z + 0.1, base - 0.02],
      ],
      w * 0.84,
      sh.bumper === 'body' ? WHITE : trim,
      sh.bumper === 'body' ? MAT.PAINT : MAT.TRIM,
    );
  else {
    const up = wing === 'high' ? 0.27 : 0.13;
    prismX(
      b,
      [
        [z - 0.13, base + up - 0.02],
        [z + 0.1, base + up + 0.045],
        [z + 0.11, base + up + 0.02],
        [z - 0.11, base + up - 0.04],
      ],
      w * 0.92,
      WHITE,
      MAT.PAINT,
    );
    for (const side of [-1, 1]) {
      // The supports start 0.04 below the surface and end at the blade: with `up` 0.27 they reach
      // from -0.04 to 0.27, so no gap shows where the tail slopes.
      b.box(w * 0.62 * side, base + up / 2 - 0.02, z, 0.02, up / 2 + 0.02, 0.07, trim, MAT.TRIM);
      if (wing === 'high') b.box(w * 0.93 * side, base + up, z, 0.012, 0.08, 0.15, WHITE, MAT.PAINT);
    }
  }
}

/** The screen of a car without a roof, and its seats. */
function screen(b: Batch, lines: Lines): void {
  const { sh } = lines;
  // The frame is 0.9 of the body's width below and 0.88 of that above, which is 0.792. The pane in
  // `buildCar` comes to the same width at the top, so a change here needs one there.
  const w = lines.wide(sh.ws) * 0.9;
  const [z0, z1, y0, y1] = [lines.z(sh.ws), lines.z(sh.wt), sh.hood[1], sh.h];
  for (const side of [-1, 1]) b.beam([w * side, y0 - 0.02, z0], [w * 0.88 * side, y1, z1], 0.035, chrome, MAT.CHROME);
  b.beam([-w * 0.88, y1, z1], [w * 0.88, y1, z1], 0.035, chrome, MAT.CHROME);
  for (const x of [-0.34, 0.34]) {
    b.box(x, sh.belt + 0.02, lines.z(sh.rt + 0.01), 0.21, 0.15, 0.07, col('#5a3a2a'), 0);
    b.box(x, sh.belt + 0.2, lines.z(sh.rt + 0.02), 0.11, 0.07, 0.05, col('#4a2e20'), 0);
  }
}

/**
 * A `wing` left out means the one from the car's own shape, while an explicit null means none,
 * since a default only replaces undefined.
 */
export function buildCar(
  car: Car,
  { wing = car.sh.wing ?? null, lod = 0 }: { wing?: string | null; lod?: number } = {},
): Body {
  const lines = new Lines(car.sh);
  const loft = new Loft(lines, new SkinLayout(lines), lod).build();
  const { solid, panes } = loft;
  const fittings = new Fittings(solid, lines, lod);
  // Passed twice on purpose: the first parameter is only taken apart for its fields, the second is
  // used for its methods.
  front(fittings, fittings, car);
  rear(fittings, fittings);
  sides(fittings, car, wing);
  if (car.sh.open) {
    const { sh } = car;
    const w = lines.wide(sh.ws) * 0.88;
    const corners: Place[] = [
      [-w, sh.hood[1], lines.z(sh.ws)],
      [w, sh.hood[1], lines.z(sh.ws)],
      [w * 0.9, sh.h, lines.z(sh.wt)],
      [-w * 0.9, sh.h, lines.z(sh.wt)],
    ];
    // Goes into the glass batch, and therefore has to be added before that is appended. It has no
    // tag, so it is not one of the parts that can be lost.
    flatFace(panes, corners, [0, 0.5, -0.8], glassOf(lod), MAT.GLASS);
  }
  // Both counts must be taken after the last solid face and before the glass is appended: `cut` in
  // indices, `offset` in vertices.
  const cut = solid.ni;
  const offset = solid.n;
  // Tags of the glass were counted in a batch of their own. With 5000 solid vertices a pane at 0
  // to 40 is found at 5000 to 5040 afterwards; the other tags are right as they are.
  const tags = [
    ...loft.solidTags,
    ...fittings.tags,
    ...loft.paneTags.map(([part, a, c]): Tag => [part, a + offset, c + offset]),
  ];
  appendBatch(solid, panes);
  return { batch: solid, cut, tags };
}
