/*
 * Builds houses from their outline: walls, shop fronts, ledges, roofs, chimneys and the extras of
 * villas. `houseMesh` picks a look by style and seed, sends each side to `sideWall` or
 * `partyWall`, and then closes the top with `roofMesh`. Facade walls go into the chunk's 'walls'
 * batch, with the number of their picture in the alpha of the colour; roofs and solid parts go
 * into 'surf'. Choices come from the seed or from hashes of it, so a house looks the same each
 * time it is built.
 */
import { hash2, type Point, type Rng, rng } from '../core/math.ts';
import { type FacadeName, facadeLayer } from '../pictures/facades.ts';
import type { Building } from '../world/records.ts';
import { type Batch, type Colour, col, type Place, shade } from './batch.ts';
import { type Chunk, surf } from './scene.ts';

/** What a manner of building looks like. */
interface Look {
  /**
   * A name that stands here twice is picked twice as often.
   */
  facades: readonly FacadeName[];
  colours: readonly string[];
  /** Metres of a bay and a floor. */
  bay: number;
  floor: number;
  /**
   * Styles with this get a shop floor along their fronts.
   */
  ground?: 'gHansa' | 'gJugend';
  /**
   * Shown on sides away from the street by the styles 'hansa' and 'jugend'; others repeat their
   * facade there.
   */
  back: FacadeName;
  /**
   * How far the ledge under the roof stands out, in metres; 0 means none.
   */
  cornice: number;
  /**
   * Surface name and the tint laid over it.
   */
  roofs: readonly (readonly [string, number, number, number])[];
}
const tiles = ['roof_tile', 255, 255, 255] as const;
const looks: Readonly<Record<Building['style'], Look>> = {
  hansa: {
    facades: ['hansaA', 'hansaB', 'hansaA'],
    bay: 2.7,
    floor: 3.1,
    ground: 'gHansa',
    back: 'court',
    cornice: 0.4,
    colours: ['#f2dfb0', '#e8c9a0', '#dfe0c8', '#c9d6d0', '#e7b9a0', '#f0ead8', '#d8c4a8', '#c8d0dc', '#e4d0c4'],
    roofs: [tiles, tiles, ['roof_tile', 235, 225, 215]],
  },
  jugend: {
    facades: ['jugendA', 'jugendB', 'jugendC', 'jugendA', 'jugendB'],
    bay: 3.1,
    floor: 3.5,
    ground: 'gJugend',
    back: 'court',
    cornice: 0.7,
    colours: [
      '#ece6d4',
      '#d9e2d8',
      '#e8d6b8',
      '#cfd8e2',
      '#e9cdbb',
      '#dcd2c2',
      '#f0ecdf',
      '#c8d4c4',
      '#e2dccc',
      '#b8c8d0',
    ],
    roofs: [
      ['slate', 255, 255, 255],
      ['roof_tin', 190, 120, 100],
      ['roof_tin', 235, 240, 240],
      ['roof_tin', 130, 160, 140],
    ],
  },
  wood: {
    facades: ['woodA', 'woodB', 'woodA'],
    bay: 2.9,
    floor: 3.2,
    back: 'woodB',
    cornice: 0.3,
    colours: [
      '#c8b070',
      '#8fa58a',
      '#a85a48',
      '#b8c4c0',
      '#d8c8a0',
      '#7e96a0',
      '#9a8468',
      '#c49a6a',
      '#a8b494',
      '#866a54',
    ],
    roofs: [['roof_tin', 225, 230, 230], ['roof_tin', 170, 100, 84], ['roof_tin', 110, 130, 118], tiles],
  },
  villa: {
    facades: ['villaA', 'woodA'],
    bay: 3,
    floor: 3.2,
    back: 'villaA',
    cornice: 0.4,
    colours: ['#f0e2b4', '#cfe0cc', '#d8e4ec', '#f2d8c4', '#e8e4d8'],
    roofs: [tiles, ['slate', 255, 255, 255], ['roof_tin', 120, 150, 130]],
  },
  panel: {
    facades: ['panelA', 'panelB', 'panelC'],
    bay: 3.2,
    floor: 2.85,
    back: 'panelA',
    cornice: 0,
    colours: ['#d8d6d0', '#e0dacc', '#cfd4d8', '#d8cec0'],
    roofs: [['asph', 210, 210, 210]],
  },
  industry: {
    facades: ['industryA', 'industryB', 'industryA'],
    bay: 4.2,
    floor: 4.1,
    back: 'industryB',
    cornice: 0.2,
    colours: ['#ffffff', '#f0e8e0', '#d8e0e0'],
    roofs: [
      ['roof_tin', 230, 230, 230],
      ['asph', 200, 200, 200],
    ],
  },
  garden: {
    facades: ['woodB', 'woodA'],
    bay: 2.6,
    floor: 2.8,
    back: 'woodB',
    cornice: 0.2,
    colours: ['#b8c88a', '#d0a870', '#8fb0c0', '#c88a70', '#e0d8b0'],
    roofs: [['roof_tin', 200, 110, 90], ['roof_tin', 200, 205, 205], tiles],
  },
};

/** A stretch of wall that shows so many bays and floors of a facade. */
function wallQuad(
  b: Batch,
  a: Point,
  c: Point,
  [y0, y1]: readonly [number, number],
  [u0, u1]: readonly [number, number],
  [vb, vt]: readonly [number, number],
  colour: Colour,
  low = 0.86,
): void {
  const length = Math.hypot(c[0] - a[0], c[1] - a[1]) || 1;
  // For a wall from (0, 0) to (4, 0) this is (0, −1). The caller has to order the ends so that it
  // points outwards.
  const normal = [(c[1] - a[1]) / length, -(c[0] - a[0]) / length] as const;
  b.need(4, 6);
  // The lower edge is darker than the upper one, which shades the wall towards the ground.
  const dark = shade(colour, low);
  // Whoever stands before the wall has its end on his left.
  const first = b.v(a[0], y0, a[1], u1, vb, normal[0], 0, normal[1], dark);
  b.v(c[0], y0, c[1], u0, vb, normal[0], 0, normal[1], dark);
  b.v(c[0], y1, c[1], u0, vt, normal[0], 0, normal[1], colour);
  b.v(a[0], y1, a[1], u1, vt, normal[0], 0, normal[1], colour);
  // The order 0, 2, 1 makes the winding agree with the normal given above.
  b.tri(first, first + 2, first + 1);
  b.tri(first, first + 3, first + 2);
}

/**
 * Alpha is no transparency here but the layer of the facade picture.
 */
const inLayer = ([r, g, b]: Colour, name: FacadeName): Colour => [r, g, b, facadeLayer(name)];

/** Walls, roof and ledges of a house. */
export function houseMesh(chunk: Chunk, building: Building): void {
  const look = looks[building.style];
  // One stream of random numbers serves facade, colour, roof and chimneys in turn. One more draw,
  // or another order, would change the look of existing houses.
  const random = rng(building.seed);
  const facade = (building.fac as FacadeName | undefined) ?? random.pick(look.facades);
  const colour = col(building.col ?? random.pick(look.colours));
  const [cover, red, green, blue] = random.pick(look.roofs);
  const roof = building.jv ? surf(building.jv.roof) : surf(cover, red, green, blue);
  const { poly, y, h } = building;
  // Corners go round so that a wall faces to the left of its direction: outwards.
  const isInOrder =
    (poly[1]![0] - poly[0]![0]) * (building.z - poly[0]![1]) -
      (poly[1]![1] - poly[0]![1]) * (building.x - poly[0]![0]) >
    0;
  const count = poly.length;
  const top = y + h;
  for (let at = 0; at < count; at++) {
    const [p, q] = [poly[at]!, poly[(at + 1) % count]!];
    // With corners (0, 0) and (4, 0) and the middle at (2, 2) the test gives 4 * 2 − 0 = 8, so the
    // order stands. For an outline that runs the other way the ends change places.
    const [a, c] = isInOrder ? [p, q] : [q, p];
    // A side shared with neighbours is left to `partyWall`.
    if (building.faces[at] === 'p') {
      partyWall(chunk, building, at, a, c, isInOrder);
      continue;
    }
    // Panel and industrial buildings stand free, so their sides count as fronts all round.
    const isFront = building.front.includes(at) || building.style === 'panel' || building.style === 'industry';
    const name = isFront ? facade : building.style === 'hansa' || building.style === 'jugend' ? look.back : facade;
    // `u` is a whole number from 0 to 39. It shifts the picture by full widths and also seeds the
    // further choices in `sideWall`, so walls of one house differ.
    sideWall(chunk, look, building, { a, c, name, colour, isFront, u: Math.floor(hash2(building.seed, at, 3) * 40) });
  }
  roofMesh(chunk, building, roof, inLayer(colour, building.style === 'hansa' ? facade : 'party'), random);
  if (building.jv) villaParts(chunk, building, inLayer(colour, 'villaA'), roof);
  chunk.grow(y - 2, top + 9);
}

interface SidePart {
  a: Point;
  c: Point;
  name: FacadeName;
  colour: Colour;
  isFront: boolean;
  u: number;
}

function sideWall(chunk: Chunk, look: Look, { y, h }: Building, { a, c, name, colour, isFront, u }: SidePart): void {
  const b = chunk.g('walls');
  const length = Math.hypot(c[0] - a[0], c[1] - a[1]);
  // Bays are whole, so no window is cut at a corner: 10 m at 2.7 m a bay gives 4 bays of 2.5 m.
  const bays = Math.max(1, Math.round(length / look.bay));
  // The wall starts below the foot of the house, so that falling ground shows no gap.
  let low = y - 1.2;
  const top = y + h;
  if (look.ground && isFront) {
    // Shops below: a strip of 16 m, in four sorts.
    const row = Math.floor(hash2(u, 7, 1) * 4);
    // The strip begins at one of its quarters. Its row is narrowed by 0.004 at both edges to keep
    // the neighbouring rows from showing: row 1 runs from 0.496 up to 0.254.
    const from = Math.floor(hash2(u, 8, 1) * 4) / 4;
    const floor = y + 4;
    wallQuad(
      b,
      a,
      c,
      [y - 0.02, floor],
      [from, from + length / 16],
      [(row + 1) / 4 - 0.004, row / 4 + 0.004],
      [250, 248, 244, facadeLayer(look.ground)],
      0.9,
    );
    // A plinth below the shops, made of a very thin slice of the same picture stretched downwards.
    wallQuad(b, a, c, [y - 1.5, y], [0, 1], [0.99, 0.985], [200, 196, 190, facadeLayer(look.ground)]);
    low = floor;
  }
  // The sunken 1.2 m do not count as a storey. A 12.4 m house with shops has 8.4 m left, which at
  // 3.1 m a floor makes 3.
  const floors = Math.max(1, Math.round((top - Math.max(low, y)) / look.floor));
  const start = Math.floor(hash2(u, 9, 1) * 4);
  // The sunken stretch takes its own share of picture at the same scale, so that the floors above
  // it stay in place.
  const under = look.ground && isFront ? 0 : 1.2 / look.floor / 4;
  // The picture holds four bays by four floors, and v grows downwards: 4 bays span 1 in u, 3
  // floors span 0.75 in v.
  wallQuad(b, a, c, [low, top], [u, u + bays / 4], [start + floors / 4 + under, start], inLayer(colour, name));
  if (look.cornice) cornice(chunk, a, c, top, look.cornice, colour);
  if (look.ground && isFront) cornice(chunk, a, c, low + 0.15, 0.22, colour);
}

/**
 * A ledge of three faces: front, underside and top. Its height follows from how far it stands out,
 * so 0.4 m out makes 0.44 m high. The ends stay open.
 */
export function cornice(chunk: Chunk, a: Point, c: Point, y: number, out: number, colour: Colour): void {
  const b = chunk.g('surf');
  const length = Math.hypot(c[0] - a[0], c[1] - a[1]) || 1;
  const [nx, nz] = [(c[1] - a[1]) / length, -(c[0] - a[0]) / length];
  const lighter = surf('white', ...([0, 1, 2].map((k) => Math.min(255, colour[k]! + 30)) as [number, number, number]));
  const [ox, oz] = [nx * out, nz * out];
  const low = y - 1.1 * out;
  const at = (p: Point, isOut: boolean, h: number): Place => [p[0] + (isOut ? ox : 0), h, p[1] + (isOut ? oz : 0)];
  b.quad(at(c, true, low), at(a, true, low), at(a, true, y), at(c, true, y), lighter, 0, null, [nx, 0, nz]);
  b.quad(
    at(a, true, low),
    at(c, true, low),
    at(c, false, low),
    at(a, false, low),
    shade(lighter, 0.62),
    0,
    null,
    [0, -1, 0],
  );
  b.quad(at(c, true, y), at(a, true, y), at(a, false, y), at(c, false, y), lighter, 0, null, [0, 1, 0]);
}

/** Only what stands free above the neighbour is built. */
function partyWall(
  chunk: Chunk,
  { y, h, party }: Building,
  side: number,
  a: Point,
  c: Point,
  isInOrder: boolean,
): void {
  const b = chunk.g('walls');
  // Entries are shares of the side from 0 to 1 with the height that the neighbour reaches there. A
  // side without entries builds nothing.
  for (const [from, to, neighbour] of party[side] ?? []) {
    // Starts 0.2 m below the neighbour's top so that no crack opens between them, but no deeper
    // than 1 m under the foot.
    const low = Math.max(y - 1, neighbour - 0.2);
    if (low >= y + h - 0.1) continue;
    // If the ends were exchanged, the shares are mirrored: 0.2 to 0.5 becomes 0.5 to 0.8.
    const [s, t] = isInOrder ? [from, to] : [1 - to, 1 - from];
    const at = (k: number): Point => [a[0] + (c[0] - a[0]) * k, a[1] + (c[1] - a[1]) * k];
    const length = Math.hypot(c[0] - a[0], c[1] - a[1]);
    const colour: Colour = [238, 232, 224, facadeLayer('party')];
    wallQuad(b, at(s), at(t), [low, y + h], [(s * length) / 12, (t * length) / 12], [(y + h - low) / 12, 0], colour);
  }
}

// ── Roofs ──

const middle = (a: Place, b: Place): Place => [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2, (a[2] + b[2]) / 2];
const towards = (a: Place, b: Place, t: number): Place => [
  a[0] + (b[0] - a[0]) * t,
  a[1] + (b[1] - a[1]) * t,
  a[2] + (b[2] - a[2]) * t,
];
const raised = ([x, y, z]: Place, by: number): Place => [x, y + by, z];

/** A face of a roof by its corners; its normal looks up. */
function slope(b: Batch, points: readonly Place[], colour: Colour): void {
  // With three points there is no fourth, so the third one serves as the upper edge.
  const [p, q, , s = points[2]!] = points as [Place, Place, Place, Place];
  const u: Place = [q[0] - p[0], q[1] - p[1], q[2] - p[2]];
  const v: Place = [s[0] - p[0], s[1] - p[1], s[2] - p[2]];
  // This is the y part of the cross product. If it is negative the points run the wrong way round,
  // and they are reversed below.
  const isUp = u[2] * v[0] - u[0] * v[2] >= 0;
  const along = Math.hypot(...u) / 4;
  const up = Math.hypot(...v) / 4;
  // The first two points are the eaves and take the large v; the ridge lies at 0. The surface
  // repeats after 4 m.
  const uv = points.length === 4 ? [0, up, along, up, along, 0, 0, 0] : [0, up, along, up, along / 2, 0];
  const order = isUp ? points : points.toReversed();
  // Reverses the coordinates pair by pair: with four points, entries 6 and 7 come first.
  const turned = isUp ? uv : uv.map((_, at) => uv[(points.length - 1 - (at >> 1)) * 2 + (at & 1)]!);
  if (points.length === 4) b.quad(order[0]!, order[1]!, order[2]!, order[3]!, colour, 0, turned);
  else b.triangle(order[0]!, order[1]!, order[2]!, colour, 0, turned);
}
const upright = (
  b: Batch,
  points: readonly [Place, Place, Place],
  colour: Colour,
  outward: readonly [number, number],
): void => {
  const [p, q, r] = points;
  const nx = (q[1] - p[1]) * (r[2] - p[2]) - (q[2] - p[2]) * (r[1] - p[1]);
  const nz = (q[0] - p[0]) * (r[1] - p[1]) - (q[1] - p[1]) * (r[0] - p[0]);
  const wide = Math.hypot(q[0] - p[0], q[2] - p[2]) / 12;
  const high = Math.abs(r[1] - p[1]) / 12;
  const uv = [0, high, wide, high, wide / 2, 0];
  // Exchanging the two lower points turns the face round; their texture pairs move with them, so
  // the picture stays upright.
  if (nx * outward[0] + nz * outward[1] >= 0) b.triangle(p, q, r, colour, 0, uv);
  else b.triangle(q, p, r, colour, 0, [uv[2]!, uv[3]!, uv[0]!, uv[1]!, uv[4]!, uv[5]!]);
};

function roofMesh(chunk: Chunk, building: Building, roof: Colour, gable: Colour, random: Rng): void {
  const { poly, y, h, style } = building;
  const b = chunk.g('surf');
  const top = y + h;
  const corners = poly.map(([x, z]): Place => [x, top, z]);
  // Outlines without exactly four corners get a level fan from the first corner and nothing more,
  // not even chimneys. That covers the outline properly as long as it is convex.
  if (corners.length !== 4) {
    for (let at = 1; at + 1 < corners.length; at++) slope(b, [corners[0]!, corners[at]!, corners[at + 1]!], roof);
    return;
  }
  const [p, q, r, s] = corners as [Place, Place, Place, Place];
  const depth = Math.hypot(s[0] - p[0], s[2] - p[2]);
  const width = Math.hypot(q[0] - p[0], q[2] - p[2]);
  // Points from the middle of the house to that of an edge; its length does not matter to
  // `upright`.
  const out = (a: Place, c: Place): [number, number] => {
    const m = middle(a, c);
    return [m[0] - building.x, m[2] - building.z];
  };
  // A hip roof needs more width than depth: 8 m by 10 m would give an inset of 0.625, past the
  // middle, and the ends of the ridge would cross. Such houses get gables instead.
  if (building.roof === 'gable' || (building.roof === 'hip' && width < depth)) {
    // Two of three seeds turn the gable of a narrow house to the side from p to q.
    const isToStreet = style === 'hansa' && width < 12.5 && building.seed % 3 > 0;
    // The rise follows the span that the roof crosses: 10 m at 0.62 makes 6.2 m.
    const rise = (isToStreet ? width : depth) * (style === 'hansa' ? 0.62 : style === 'jugend' ? 0.3 : 0.36);
    if (isToStreet) {
      const [front, back] = [raised(middle(p, q), rise), raised(middle(r, s), rise)];
      slope(b, [s, p, front, back], roof);
      slope(b, [q, r, back, front], roof);
      upright(chunk.g('walls'), [p, q, front], gable, out(p, q));
      upright(chunk.g('walls'), [r, s, back], gable, out(r, s));
    } else {
      const [left, right] = [raised(middle(p, s), rise), raised(middle(q, r), rise)];
      slope(b, [p, q, right, left], roof);
      slope(b, [r, s, left, right], roof);
      const blank: Colour = [
        gable[0],
        gable[1],
        gable[2],
        facadeLayer(style === 'wood' || style === 'garden' || style === 'villa' ? 'woodB' : 'party'),
      ];
      upright(chunk.g('walls'), [s, p, left], blank, out(s, p));
      upright(chunk.g('walls'), [q, r, right], blank, out(q, r));
    }
  } else if (building.roof === 'hip') {
    const rise = depth * 0.34;
    const [left, right] = [middle(p, s), middle(q, r)];
    // Moves the ends of the ridge in by half the depth: 20 m by 10 m gives 0.25, which is 5 m.
    const inset = depth / 2 / width;
    const [a, c] = [raised(towards(left, right, inset), rise), raised(towards(right, left, inset), rise)];
    slope(b, [p, q, c, a], roof);
    slope(b, [r, s, a, c], roof);
    slope(b, [s, p, a], roof);
    slope(b, [q, r, c], roof);
  } else if (building.roof === 'mansard') mansard(chunk, [p, q, r, s], roof, building, out);
  else flat(chunk, building, corners, roof);
  if (style === 'hansa' || style === 'jugend' || style === 'wood')
    chimneys(chunk, [towards(p, r, 0.34), towards(q, s, 0.36)], top + depth * 0.2, random);
}

function mansard(
  chunk: Chunk,
  [p, q, r, s]: [Place, Place, Place, Place],
  roof: Colour,
  building: Building,
  out: (a: Place, c: Place) => [number, number],
): void {
  const b = chunk.g('surf');
  const rise = 3.1;
  // Front and back lean in by 13 % of the depth over the steep part, and a low ridge 0.9 m higher
  // closes the middle.
  const [a, c] = [raised(towards(p, s, 0.13), rise), raised(towards(q, r, 0.13), rise)];
  const [d, e] = [raised(towards(s, p, 0.13), rise), raised(towards(r, q, 0.13), rise)];
  slope(b, [p, q, c, a], roof);
  slope(b, [r, s, d, e], roof);
  const flatRoof = surf('roof_tin', 170, 174, 178);
  const [left, right] = [raised(middle(a, d), 0.9), raised(middle(c, e), 0.9)];
  slope(b, [a, c, right, left], flatRoof);
  slope(b, [e, d, left, right], flatRoof);
  const blank: Colour = [238, 232, 224, facadeLayer('party')];
  const walls = chunk.g('walls');
  for (const [x, z, one, other] of [
    [s, p, a, d],
    [q, r, e, c],
  ] as const) {
    // The side wall has four corners, so it is made of two triangles that share the line from x to
    // `one`.
    upright(walls, [x, z, one], blank, out(x, z));
    upright(walls, [x, one, other], blank, out(x, z));
  }
  // Dormers look at the street.
  const width = Math.hypot(q[0] - p[0], q[2] - p[2]);
  const [tx, tz] = [(q[0] - p[0]) / width, (q[2] - p[2]) / width];
  // One dormer for each full 4.4 m, centred in equal shares: 15 m carries 3, and less than 4.4 m
  // none.
  const count = Math.floor(width / 4.4);
  for (let k = 0; k < count; k++) {
    const m = towards(p, q, (k + 0.5) / count);
    const yaw = Math.atan2(tx, -tz) + Math.PI / 2;
    // `yaw` may look into the house or out of it; the sign tells which, measured against the
    // middle of the building.
    const inward = (building.x - m[0]) * Math.sin(yaw) + (building.z - m[2]) * -Math.cos(yaw) > 0 ? 1 : -1;
    const [ix, iz] = [Math.sin(yaw) * inward, -Math.cos(yaw) * inward];
    b.setM(m[0] + ix * 1.3, m[1] + 0.2, m[2] + iz * 1.3, yaw);
    b.box(0, 1.1, 0, 0.75, 1.05, 0.9, surf('white', 232, 228, 220));
    b.box(0, 2.2, 0, 0.95, 0.1, 1.1, roof);
    // The local z axis points against (sin yaw, −cos yaw), so 0.9 * inward puts the pane on the
    // outer face of the dormer.
    b.box(0, 1.2, 0.9 * inward, 0.48, 0.62, 0.03, surf('white', 66, 82, 96));
    b.clearM();
  }
}

function flat(chunk: Chunk, building: Building, corners: readonly Place[], roof: Colour): void {
  const b = chunk.g('surf');
  slope(b, corners, roof);
  const { poly, y, h, x, z, tx, tz, w, d, style } = building;
  const edge = surf('white', 196, 194, 188);
  for (let at = 0; at < 4; at++) {
    const [p, q] = [poly[at]!, poly[(at + 1) % 4]!];
    const length = Math.hypot(q[0] - p[0], q[1] - p[1]);
    // The box's long x axis is laid along the edge, from the middle between its corners.
    b.setM((p[0] + q[0]) / 2, y + h, (p[1] + q[1]) / 2, Math.atan2(q[1] - p[1], q[0] - p[0]));
    // Reaches 0.1 m past both corners, so that neighbouring edges meet. It stands from 0.12 m
    // below the roof to 0.72 m above it.
    b.box(0, 0.3, 0, length / 2 + 0.1, 0.42, 0.13, edge);
    b.clearM();
  }
  if (style !== 'panel') return;
  const count = Math.max(1, Math.round(w / 24));
  for (let k = 0; k < count; k++) {
    // Shares of the width, counted from the middle: two housings stand at −0.25 and 0.25.
    const u = (k + 0.5) / count - 0.5;
    b.setM(x + tx * u * w, y + h, z + tz * u * w, Math.atan2(tz, tx));
    b.box(0, 1.1, d * 0.1, 2.4, 1.2, 1.7, edge);
    b.clearM();
  }
}

export function chimneys(chunk: Chunk, places: readonly Place[], y: number, random: Rng): void {
  const b = chunk.g('surf');
  for (const [x, , z] of places) {
    // Leaves out about a third. The height in `places` is ignored in favour of `y`.
    if (random() < 0.35) continue;
    const colour = random() < 0.6 ? surf('white', 138, 74, 56) : surf('white', 154, 148, 140);
    const [dx, dz] = [(random() - 0.5) * 2, (random() - 0.5) * 2];
    // Reaches from 0.3 m below `y` to 2.1 m above it, so the foot is sunk a little into the roof.
    b.box(x + dx, y + 0.9, z + dz, 0.4, 1.2, 0.35, colour, 0, { top: surf('white', 58, 52, 50) });
  }
}

function villaParts(chunk: Chunk, { jv, poly, y, h, x, z }: Building, wall: Colour, roof: Colour): void {
  const { fx, fz, veranda, turret } = jv!;
  const [a, c] = [poly[0]!, poly[1]!];
  // With this yaw the local −z axis points along (fx, fz), which is why the parts of the veranda
  // have negative z.
  const yaw = Math.atan2(fx, -fz);
  const width = Math.hypot(c[0] - a[0], c[1] - a[1]);
  const b = chunk.g('surf');
  const white = surf('white', 246, 244, 236);
  b.setM((a[0] + c[0]) / 2, y, (a[1] + c[1]) / 2, yaw);
  if (veranda) {
    const half = width * 0.3;
    b.box(0, 3, -1.2, half + 0.3, 0.12, 1.5, roof);
    b.box(0, 0.35, -1.2, half, 0.35, 1.2, white);
    // Five posts at even steps: a width of 10 m gives a half of 3 and posts at −3, −1.5, 0, 1.5
    // and 3.
    for (let k = 0; k <= 4; k++) b.box(-half + (half * k) / 2, 1.6, -2.3, 0.07, 1.4, 0.07, white);
    b.box(0, 1.1, -2.3, half, 0.05, 0.04, white);
  }
  b.clearM();
  if (!turret) return;
  const corner = poly[1]!;
  // The turret's axis moves 12 % from the corner towards the middle, so that it sinks into the
  // house.
  const [cx, cz] = [corner[0] + (x - corner[0]) * 0.12, corner[1] + (z - corner[1]) * 0.12];
  const walls = chunk.g('walls');
  for (let k = 0; k < 8; k++) {
    const at = (n: number): Point => [
      cx + Math.cos((n / 8) * Math.PI * 2) * 2,
      cz + Math.sin((n / 8) * Math.PI * 2) * 2,
    ];
    // The walls are h + 3.6 m high, from 1 m below the foot, and the picture's four floors of 3.2
    // m make 12.8 m.
    wallQuad(walls, at(k), at(k + 1), [y - 1, y + h + 2.6], [k / 4, (k + 1) / 4], [(h + 3.6) / 12.8, 0], wall);
  }
  // The cone starts 0.1 m below the top of the walls and stands out 0.5 m beyond them, so no gap
  // shows.
  b.cone(cx, y + h + 2.5, cz, 2.5, 4.4, 8, roof);
}
