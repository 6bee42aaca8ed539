/*
 * Turns buildings, entrances and roads into triangles. building raises the foundation, the walls
 * floor by floor, cornices, the roof and rubble into one mesh builder; roads cuts each stretch
 * into short pieces and asks visit for the builder that takes each. A builder keeps the material
 * and tint last set, so the code sets them before the shapes they are for and puts the neutral
 * tint 128 back after colouring. Chance comes from seeds, so a house looks the same each time it
 * is built.
 */
import type { WorldMap } from '../land/map.ts';
import type { Building, Entrance } from '../land/town.ts';
import { hash2, type Point, type Poly, type Rng, rng } from '../rules/core.ts';
import { deckOf } from '../rules/world.ts';
import { M4 } from './m4.ts';
import { facade, MAT, material } from './materials.ts';
import { type MeshBuilder, offsetPoly, type Rgb, type Span } from './mesh.ts';

interface Walls {
  mat: number;
  seed?: number;
  dmg?: number;
  uvs?: number;
  two?: boolean;
}
/**
 * Sides of a closed outline with their lengths; the last one leads back to the first point.
 */
const edges = (poly: Poly): [Point, Point, number][] =>
  poly.map((p, i) => {
    const q = poly[(i + 1) % poly.length]!;
    return [p, q, Math.hypot(q[0] - p[0], q[1] - p[1])];
  });

/**
 * Plain walls around an outline. Sides shorter than 0.05 are left out.
 */
export function wallsOf(mb: MeshBuilder, poly: Poly, y0: number, y1: number, opts: Walls): void {
  const { mat, seed = 0, dmg = 0, uvs = 0.25, two } = opts;
  for (const [p, q, L] of edges(poly)) {
    if (L < 0.05) continue;
    mb.setMat(mat, seed, dmg);
    // The picture's height follows y itself and not the wall's foot, so walls stacked on each
    // other continue the pattern. At 0.25 a picture covers 4 units.
    mb.wall(p, q, [y0, y1], [0, L * uvs], [y0 * uvs, y1 * uvs], two);
  }
}

/**
 * One side of a house with a picture of windows, or a plain wall if no picture is given or the
 * side is too short for one column.
 */
function facadeWall(
  mb: MeshBuilder,
  b: Building,
  [p, q]: readonly [Point, Point],
  [y0, y1]: Span,
  rows: number,
  facKey: string | undefined,
): void {
  const L = Math.hypot(q[0] - p[0], q[1] - p[1]);
  if (L < 0.05) return;
  if (!facKey || L < 0.55 * b.S.mod) {
    mb.setMat(material(b.S.plain), b.seed, 0);
    mb.wall(p, q, [y0, y1], [0, L * 0.25], [y0 * 0.25, y1 * 0.25]);
    return;
  }
  // Whole columns only, so no window is cut at a corner: a side of 10 with a module of 3 gets 3
  // columns, each stretched to 3.33.
  const n = Math.max(1, Math.round(L / b.S.mod));
  // Damage goes along as a number up to 255, for a damage of 1.
  mb.setMat(facade(facKey), b.seed, Math.round(b.damage * 255));
  mb.wall(p, q, [y0, y1], [0, n], [0, rows]);
}

/**
 * A low wall around a flat roof: outside, inside and a level cap between them.
 */
export function parapet(mb: MeshBuilder, b: Building, poly: Poly, top: number, h: number, plainKey: string): void {
  // Corner i of the inner outline must belong to corner i of the outer one, as the loop pairs them
  // by index.
  const inner = offsetPoly(poly, -0.28);
  mb.setMat(material(plainKey), b.seed, 0);
  for (const [i, [p, q, L]] of edges(poly).entries()) {
    const [a, c] = [inner[i]!, inner[(i + 1) % inner.length]!];
    mb.wall(p, q, [top, top + h], [0, L * 0.25], [0, h * 0.25]);
    // Runs the other way round than the outer wall, so it faces the roof.
    mb.wall(c, a, [top, top + h], [0, L * 0.25], [0, h * 0.25]);
    const y = top + h;
    mb.quad(
      [
        [a[0], y, a[1]],
        [c[0], y, c[1]],
        [q[0], y, q[1]],
        [p[0], y, p[1]],
      ],
      [0, 1, 0],
      [
        [0, 0],
        [L * 0.25, 0],
        [L * 0.25, 0.1],
        [0, 0.1],
      ],
    );
  }
}

/**
 * A ledge that stands out by d: front, top and underside. The back is left open, as the house
 * covers it.
 */
export function cornice(mb: MeshBuilder, b: Building, poly: Poly, y: number, h: number, d: number): void {
  const out = offsetPoly(poly, d);
  mb.setMat(material(b.S.plain), b.seed, 0);
  for (const [i, [p, q]] of edges(poly).entries()) {
    const [a, c] = [out[i]!, out[(i + 1) % out.length]!];
    const L = Math.hypot(c[0] - a[0], c[1] - a[1]);
    mb.wall(a, c, [y, y + h], [0, L * 0.25], [0, h * 0.25]);
    const top = y + h;
    mb.quad(
      [
        [p[0], top, p[1]],
        [q[0], top, q[1]],
        [c[0], top, c[1]],
        [a[0], top, a[1]],
      ],
      [0, 1, 0],
      [
        [0, 0],
        [L * 0.25, 0],
        [L * 0.25, 0.1],
        [0, 0.1],
      ],
    );
    // The order of corners is reversed against the top, because this face is seen from below.
    mb.quad(
      [
        [q[0], y, q[1]],
        [p[0], y, p[1]],
        [a[0], y, a[1]],
        [c[0], y, c[1]],
      ],
      [0, -1, 0],
      [
        [L * 0.25, 0],
        [0, 0],
        [0, 0.1],
        [L * 0.25, 0.1],
      ],
    );
  }
}

/**
 * Three to six boxes strewn around a place, none further from it than 0.7 of r. R is drawn from in
 * a fixed order, which keeps the heap the same for the same generator.
 */
export function rubble(mb: MeshBuilder, x: number, y: number, z: number, r: number, R: Rng): void {
  mb.setMat(MAT.debris);
  for (let n = 3 + Math.floor(R() * 4); n > 0; n--) {
    const a = R() * 2 * Math.PI;
    const dist = R() * r * 0.7;
    const s = 0.6 + R() * r * 0.5;
    const w = s * (0.6 + R());
    const h = 0.3 + R() * s * 0.6;
    const d = s * (0.6 + R());
    const yaw = R() * 3;
    mb.box([x + Math.cos(a) * dist, y - 0.2, z + Math.sin(a) * dist], [w, h, d], yaw);
  }
}

/** Two slopes along the longer side, gables at its ends. */
function pitched(mb: MeshBuilder, b: Building, top: number, mat: number): void {
  const [w, d] = b.size;
  // Half sizes with the eaves' overhang. The rise grows with the depth and stops at 4.2, reached
  // at a depth of about 12.4.
  const [hw, hd, rise] = [w / 2 + 0.5, d / 2 + 0.6, Math.min(4.2, d * 0.34)];
  // Remembers where this roof's corners begin. They are made around the origin, and the last step
  // moves just these to the house.
  const start = mb.n;
  mb.setMat(mat, b.seed, 0);
  const slope = Math.hypot(hd, rise);
  for (const s of [-1, 1])
    for (const up of [1, -1]) {
      // Each slope is laid twice, facing up and facing down, so the eaves are not see-through from
      // below.
      const corners = [
        [-hw, -0.25, s * hd],
        [-hw, rise, 0],
        [hw, rise, 0],
        [hw, -0.25, s * hd],
      ] as const;
      // Corners and picture places must be reversed together, or the picture would slip on the
      // flipped faces.
      const isFlipped = s * up > 0;
      const uv = [
        [0, slope * 0.4],
        [0, 0],
        [hw * 0.8, 0],
        [hw * 0.8, slope * 0.4],
      ] as const;
      const n = [0, (up * hd) / slope, (up * s * rise) / slope] as const;
      mb.quad(isFlipped ? corners.toReversed() : corners, n, isFlipped ? uv.toReversed() : uv);
    }
  mb.setMat(material(b.S.plain), b.seed, 0);
  for (const s of [-1, 1]) {
    // The gable's peak is lowered to stay under the slopes: for a depth of 10 the ridge is at 3.4
    // and the peak at about 3.04.
    const at = [
      [(s * w) / 2, 0, -d / 2],
      [(s * w) / 2, 0, d / 2],
      [(s * w) / 2, rise * (d / 2 / hd), 0],
    ] as const;
    const [a, c, e] = at.map(([x, y, z]) => mb.v([x, y, z], [s, 0, 0], [z * 0.25, y * 0.25])) as [
      number,
      number,
      number,
    ];
    // The two ends look in opposite directions, so their corners go round in opposite order.
    if (s > 0) mb.tri(a, e, c);
    else mb.tri(a, c, e);
  }
  // A piece's yaw is the opposite of a matrix's.
  mb.transformFrom(start, M4.trs(b.c[0], top, b.c[1], -b.yaw));
}

function roof(mb: MeshBuilder, b: Building, top: number): void {
  const { S, poly, seed, c, size } = b;
  // A copy of the house's tint, put back after parts with a colour of their own.
  const tint = [...mb.tint] as [number, number, number, number];
  if (S.roof === 'flat' || S.roof === 'saw') {
    mb.setMat(MAT.roofTar, seed);
    mb.flatPoly(poly, top, 0.16);
    parapet(mb, b, poly, top, S.roof === 'saw' ? 0.5 : 0.7, S.plain);
    // Three boxes with masts, 0.28 of the length apart, on long roofs that are not too badly
    // damaged.
    if (b.damage < 0.6 && S.roof === 'flat' && size[0] > 20)
      for (let n = 0; n < 3; n++) {
        const along = (n - 1) * size[0] * 0.28;
        const [x, z] = [c[0] + Math.cos(b.yaw) * along, c[1] + Math.sin(b.yaw) * along];
        mb.setMat(material(S.plain), seed);
        mb.box([x, top, z], [2.2, 1.7, 1.6], b.yaw, 0.25);
        mb.setMat(MAT.metalGrey);
        mb.setTint(90, 88, 84);
        mb.cyl([x + 1.6, top, z + 0.6], [0.04, 0.03], 3.4, 4);
        mb.box([x + 1.6, top + 3, z + 0.6], [1.1, 0.05, 0.05], n);
        mb.setTint(...tint);
      }
    // Skylights every 6 along the house, kept off its ends: a length of 24 gives four, at -9, -3,
    // 3 and 9.
    if (S.roof === 'saw')
      for (let at = -size[0] / 2 + 3; at < size[0] / 2 - 2; at += 6) {
        const [x, z] = [c[0] + Math.cos(b.yaw) * at, c[1] + Math.sin(b.yaw) * at];
        mb.setMat(MAT.glass, seed);
        mb.box([x, top, z], [2.4, 1.8, size[1] * 0.8], b.yaw, 0.4);
      }
  } else if (S.roof === 'gable') pitched(mb, b, top, material(S.roofMat ?? 'slate'));
  else {
    mb.setMat(material(S.roofMat ?? 'roofTin'), seed);
    if (S.roof === 'tent') mb.setTint(196, 90, 70);
    const r = Math.min(...size) / 2;
    if (S.roof === 'tent') {
      mb.cyl([c[0], top, c[1]], [r * 1.12, 0.4], r * 0.62, 20, 0.3);
      // Whoever stands at the door looks up under the eaves.
      mb.cyl([c[0], top - 0.5, c[1]], [r * 0.98, r * 1.12], 0.5, 20, 0.3);
    } else
      for (let n = 0; n < 6; n++) {
        // Six rings stacked over a quarter turn. The upper radius of a ring is the lower one of
        // the next, so the dome closes without gaps, and the last ends in a point.
        const [a, e] = [(n / 6) * 1.5708, ((n + 1) / 6) * 1.5708];
        mb.cyl(
          [c[0], top + Math.sin(a) * r, c[1]],
          [Math.cos(a) * r, Math.cos(e) * r],
          (Math.sin(e) - Math.sin(a)) * r,
          20,
          0.3,
        );
      }
    mb.setTint(...tint);
    if (S.roof === 'dome') {
      mb.setMat(MAT.roofTar, seed);
      mb.flatPoly(poly, top, 0.16);
    }
  }
}

const pastel: readonly Rgb[] = [
  [128, 128, 128],
  [136, 128, 116],
  [122, 130, 134],
  [138, 126, 122],
  [126, 134, 120],
];

/** A house from the ground to the roof, as its style and its damage will have it. */
export function building(mb: MeshBuilder, b: Building): void {
  const { S, poly, floors, y, top, seed, damage } = b;
  mb.setTint(...pastel[seed % pastel.length]!);
  const isRound = S.roof === 'tent' || S.roof === 'dome';
  // Tents and domes stand on 20 corners around their middle, and foundation, walls and roof all
  // use this outline.
  const outline = isRound
    ? Array.from({ length: 20 }, (_, i): Point => {
        const a = (i / 20) * 2 * Math.PI;
        return [b.c[0] + (Math.cos(a) * b.size[0]) / 2, b.c[1] + (Math.sin(a) * b.size[0]) / 2];
      })
    : poly;
  mb.setMat(MAT.concrete, seed);
  // Reaches 3 below the floor, so no gap opens where the ground falls away, and stands out 0.12
  // from the walls.
  wallsOf(mb, offsetPoly(outline, 0.12), y - 3, y + 0.5, { mat: MAT.concrete, seed });
  // Height at which a ground floor of another look ends, or a false value if the style has none.
  // The storeys above it are then one fewer.
  const shop = S.ground && y + S.h;
  for (const [i, [p, q, L]] of edges(outline).entries()) {
    // Narrow ends of long houses are blind.
    const isEnd = !isRound && L < 15 && b.kind !== 'cottage' && b.kind !== 'tower' && i % 2 === 1;
    // Without a key facadeWall falls back to the plain material, which is how an end loses its
    // windows.
    const key = isEnd && (b.kind === 'panel' || b.kind === 'brick') ? undefined : S.fac;
    if (shop) facadeWall(mb, b, [p, q], [y, shop], 1, S.ground);
    const from = shop || y;
    facadeWall(mb, b, [p, q], [from, top], shop ? floors - 1 : floors, key);
  }
  if (S.cornice && !isRound) cornice(mb, { ...b }, outline, top - 0.3, 0.5, 0.5);
  if (shop) cornice(mb, b, outline, shop - 0.12, 0.26, 0.22);
  // The roof gets the outline in place of poly, or a round house would end in an angular one.
  roof(mb, { ...b, poly: outline as Point[] }, top);
  // A house with an id gets none of these painted doors.
  if (!b.id && (b.kind === 'panel' || b.kind === 'brick' || b.kind === 'tower')) porches(mb, b);
  if (b.kind === 'log')
    for (const [x, z] of poly) {
      mb.setMat(MAT.logs, seed);
      // Posts at the corners, begun 1 below the floor and made that much longer, so they still end
      // at the top.
      mb.cyl([x, y - 1, z], 0.2, top - y + 1, 6);
    }
  if (b.kind === 'cottage') {
    mb.setMat(MAT.brickRed, seed);
    mb.box([b.c[0] + 1.4, top, b.c[1] + 0.8], [0.6, 3.4, 0.6], b.yaw, 0.4);
  }
  mb.setTint(128, 128, 128);
  if (damage > 0.45) {
    // The seed fixes the heaps. Each corner gets one with a chance equal to the damage, and more
    // damage also spreads it wider: a radius of 4.5 at 0.5.
    const R = rng(seed * 31 + 7);
    for (const [x, z] of poly) if (R() < damage) rubble(mb, x, y, z, 3 + damage * 3, R);
  }
}

/** Entrances that nobody opens: a slab, a roof over it, a painted door. */
function porches(mb: MeshBuilder, b: Building): void {
  const [w, d] = b.size;
  const [c, s] = [Math.cos(b.yaw), Math.sin(b.yaw)];
  // The long side with the doors is picked by hash, so it stays the same for the same seed.
  const side = hash2(b.seed, 3, 5) < 0.5 ? 1 : -1;
  // A door every 15, beginning 8 from one end: a width of 60 has four, and 12 or less has none.
  for (let at = -w / 2 + 8; at < w / 2 - 4; at += 15) {
    const out = (d / 2 + 0.02) * side;
    // Turns the offset along and out of the house by its yaw.
    const [x, z] = [b.c[0] + at * c - out * s, b.c[1] + at * s + out * c];
    const [px, pz] = [x - s * side * 0.7, z + c * side * 0.7];
    mb.setMat(MAT.concrete, b.seed);
    mb.box([px, b.y + 2.4, pz], [2.2, 0.14, 1.5], b.yaw, 0.4);
    mb.box([px, b.y - 0.6, pz], [2.2, 0.7, 1.5], b.yaw, 0.4);
    mb.setMat(facade('door'), b.seed, 0);
    // doorLeaf looks along (sin, -cos) of its yaw, which points into the house on the positive
    // side, so half a turn is added there.
    const yaw = b.yaw + (side > 0 ? Math.PI : 0);
    doorLeaf(mb, x - s * side * 0.05, b.y + 0.1, z + c * side * 0.05, yaw, 1.2, 2.15);
  }
}

/** A painted door that looks along the yaw of whoever comes out. */
export function doorLeaf(mb: MeshBuilder, x: number, y: number, z: number, yaw: number, w: number, h: number): void {
  const [c, s] = [Math.cos(yaw), Math.sin(yaw)];
  const [hx, hz] = [(c * w) / 2, (s * w) / 2];
  // The corners go round as seen from the front, and the picture covers the leaf exactly once.
  mb.quad(
    [
      [x - hx, y, z - hz],
      [x - hx, y + h, z - hz],
      [x + hx, y + h, z + hz],
      [x + hx, y, z + hz],
    ],
    [s, 0, -c],
    [
      [0, 0],
      [0, 1],
      [1, 1],
      [1, 0],
    ],
  );
}

/** The way into a house that can be entered, with a lamp over it. */
export function entrance(mb: MeshBuilder, { x, z, y, yaw }: Entrance): void {
  // The direction out of the door, the same one doorLeaf faces; slab, roof and lamp are moved
  // along it.
  const [dx, dz] = [Math.sin(yaw), -Math.cos(yaw)];
  mb.setTint(128, 128, 128);
  mb.setMat(MAT.granite);
  mb.box([x + dx * 0.55, y - 0.9, z + dz * 0.55], [2.6, 0.93, 1.4], yaw, 0.4);
  mb.setMat(MAT.wood);
  mb.setTint(104, 92, 84);
  mb.box([x, y, z], [1.5, 2.36, 0.2], yaw, 0.4);
  mb.setTint(128, 128, 128);
  // The look depends on where the door is, held between 0 and 255.
  mb.setMat(facade('door'), Math.round(x * 7) & 255, 0);
  // The frame behind is 0.2 thick, so its front lies at 0.1; the leaf at 0.13 stays clear of it
  // and does not flicker.
  doorLeaf(mb, x + dx * 0.13, y + 0.02, z + dz * 0.13, yaw, 1.14, 2.16);
  mb.setMat(MAT.roofTin);
  mb.box([x + dx * 0.6, y + 2.62, z + dz * 0.6], [2.3, 0.1, 1.4], yaw, 0.4);
  mb.setMat(MAT.glow);
  mb.setTint(255, 214, 150);
  mb.box([x + dx * 0.2, y + 2.42, z + dz * 0.2], [0.3, 0.14, 0.14], yaw);
  mb.setTint(128, 128, 128);
}

/**
 * Gives the builder that takes what lies at a place. It may be another one for each piece, so tint
 * and material are set anew after asking.
 */
type Visit = (x: number, z: number) => MeshBuilder;

/** Ribbons on the ground, cut small enough to follow it; bridges with their piers and rails. */
export function roads(map: WorldMap, visit: Visit): void {
  // Crossing roads lie at slightly different heights, from 0.05 to 0.098, so they don't flicker
  // through each other. Roads five apart in the list share a height.
  for (const [layer, { pts, width, bridge, dirt }] of map.roads.entries())
    for (let i = 1; i < pts.length; i++) {
      const [a, b] = [pts[i - 1]!, pts[i]!];
      if (bridge) span(map, visit, a, b, width);
      else
        ribbon(map, visit, [a, b], { width, mat: dirt ? MAT.dirtRoad : MAT.asphalt, lift: 0.05 + (layer % 5) * 0.012 });
    }
}

/**
 * Lays one straight stretch over the ground. Both ends must differ, as the direction is divided by
 * the length.
 */
export function ribbon(
  map: WorldMap,
  visit: Visit,
  [a, b]: readonly [Point, Point],
  { width, mat, lift }: { width: number; mat: number; lift: number },
): void {
  const L = Math.hypot(b[0] - a[0], b[1] - a[1]);
  const [dx, dz] = [(b[0] - a[0]) / L, (b[1] - a[1]) / L];
  // The stretch runs on by a quarter of its width at either end to cover the wedge at a bend. A
  // length of 20 and a width of 8 give 24, cut into 6 pieces from -2 to 22.
  const steps = Math.ceil((L + width * 0.5) / 4);
  const lanes = Math.ceil(width / 4);
  // A place s along and t across, with the ground's height asked anew, so neighbouring pieces
  // share their corners exactly.
  const at = (s: number, t: number): [number, number, number] => {
    const [x, z] = [a[0] + dx * s - dz * t, a[1] + dz * s + dx * t];
    return [x, map.groundH(x, z) + lift, z];
  };
  for (let n = 0; n < steps; n++) {
    const [s0, s1] = [
      (n / steps) * (L + width * 0.5) - width * 0.25,
      ((n + 1) / steps) * (L + width * 0.5) - width * 0.25,
    ];
    const [mx, , mz] = at((s0 + s1) / 2, 0);
    const mb = visit(mx, mz);
    mb.setTint(128, 128, 128);
    for (let lane = 0; lane < lanes; lane++) {
      const [t0, t1] = [(lane / lanes - 0.5) * width, ((lane + 1) / lanes - 0.5) * width];
      mb.setMat(mat);
      mb.quad(
        [at(s0, t0), at(s0, t1), at(s1, t1), at(s1, t0)],
        [0, 1, 0],
        [
          [t0 / 6, s0 / 6],
          [t1 / 6, s0 / 6],
          [t1 / 6, s1 / 6],
          [t0 / 6, s1 / 6],
        ],
      );
    }
    // Kerbs and the middle line belong to asphalt; a dirt road ends here.
    if (mat !== MAT.asphalt) continue;
    for (const side of [-1, 1]) {
      const [x, y, z] = at((s0 + s1) / 2, (side * width) / 2);
      mb.setMat(MAT.concrete);
      mb.box([x, y - 0.3, z], [s1 - s0, 0.4, 0.22], Math.atan2(dz, dx), 0.5, 31);
    }
    // Every second piece has a stripe, which makes a broken line on wide roads.
    if (width > 9 && n % 2 === 0) {
      mb.setMat(MAT.plasterWhite);
      const line = (s: number, t: number): [number, number, number] => {
        const place = at(s, t);
        // Lifts the paint just over the asphalt. Each call of at returns a new array, so changing
        // it harms nothing else.
        place[1] += 0.012;
        return place;
      };
      mb.quad(
        [line(s0, -0.09), line(s0, 0.09), line(s1, 0.09), line(s1, -0.09)],
        [0, 1, 0],
        [
          [0, 0],
          [0.1, 0],
          [0.1, 1],
          [0, 1],
        ],
      );
    }
  }
}

/**
 * Lays a bridge in pieces of at most 12, level in themselves: a slope between the two deck heights
 * becomes small steps. It doesn't follow the ground.
 */
function span(map: WorldMap, visit: Visit, a: Point, b: Point, width: number): void {
  const { ay, by } = deckOf(map, a, b);
  const L = Math.hypot(b[0] - a[0], b[1] - a[1]);
  const yaw = Math.atan2(b[1] - a[1], b[0] - a[0]);
  // Beyond 400 it is built as a dam, with closed gates and solid parapets in place of open water
  // and rails.
  const isDam = L > 400;
  const steps = Math.ceil(L / 12);
  for (let n = 0; n < steps; n++) {
    const t = (n + 0.5) / steps;
    const [x, z, y] = [a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t, ay + (by - ay) * t];
    const mb = visit(x, z);
    mb.setTint(128, 128, 128);
    mb.setMat(MAT.asphalt);
    // 0.1 longer than its share, so neighbouring pieces overlap and no slit shows between them.
    mb.box([x, y - 0.5, z], [L / steps + 0.1, 0.5, width], yaw, 0.2, 63);
    mb.setMat(isDam ? MAT.concrete : MAT.rust);
    const [ox, oz] = [-Math.sin(yaw) * (width / 2), Math.cos(yaw) * (width / 2)];
    for (const s of [-1, 1]) mb.box([x + ox * s, y, z + oz * s], [L / steps, isDam ? 0.9 : 1, 0.25], yaw, 0.3);
    if (isDam) {
      // Pillars with gates between them, and a head of each pillar over the road's edge.
      mb.setMat(MAT.concrete);
      mb.box([x, -8, z], [3.4, y + 7.4, width + 5], yaw, 0.2);
      mb.box([x + ox * 1.25, y - 0.2, z + oz * 1.25], [3.4, n % 4 === 0 ? 8.5 : 3, 2.6], yaw, 0.2);
      mb.setMat(MAT.paintGreen);
      // Narrower than the pillars and lower than their tops, so these stand out before it; its
      // length closes the space between them.
      mb.box([x, -8, z], [L / steps + 0.2, y + 5.6, width - 3], yaw, 0.3);
      mb.setMat(MAT.concrete);
    } else if (n % 3 === 1) {
      mb.setMat(MAT.granite);
      // A pier under every third piece, starting with the second, from -8 up into the deck.
      mb.box([x, -8, z], [3, y + 7.6, width + 1.5], yaw, 0.25);
    }
  }
}
export const Build = { building, roads };
