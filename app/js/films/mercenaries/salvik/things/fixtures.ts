// What stands, hangs and lies about: in the theatre, in the waiting room, in the field.
import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { readColour } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { COL } from './colours.ts';

const { metal, metalDk, metalLt, fridge, fridgeDk, mask } = COL;

// ── The field ──

export function buildRock(b: Builder, seed: number, flat = 0.7): void {
  // The order of the draws is part of the shape: 63 radii first, then one shade for each of the 54
  // cells. One more draw in between changes what follows it.
  const g = rand(seed);
  const radii = Array.from({ length: 7 }, () => {
    const row = Array.from({ length: 9 }, () => 0.75 + 0.5 * g());
    // The first radius comes again as the tenth, so that column 9 lands on column 0 and the rock
    // closes without a gap.
    return [...row, row[0]!];
  });
  const at = (column: number, row: number): V => {
    const [az, el] = [(2 * Math.PI * column) / 9, -Math.PI / 2 + (Math.PI * row) / 6];
    // The pole rows take one fixed radius. With nine different ones, the corners that should meet
    // in a point would lie at nine heights.
    const r = row === 0 || row === 6 ? 0.85 : radii[row]![column]!;
    // The sine is held at -0.2, which cuts the underside off so the rock can lie on the ground.
    // Row 2 has el = -30°, so -0.5 becomes -0.2, and with r = 1 and flat = 0.7 its y is -0.14.
    return [Math.sin(az) * Math.cos(el) * r, Math.max(-0.2, Math.sin(el)) * r * flat, Math.cos(az) * Math.cos(el) * r];
  };
  const base = readColour(COL.rock);
  for (let row = 0; row < 6; row++)
    for (let column = 0; column < 9; column++) {
      // One shade for a whole cell, from 0.85 to 1.15 of the base colour; with the single normal
      // below it makes the facets visible.
      const shade = 0.85 + 0.3 * g();
      const colour = [base[0] * shade, base[1] * shade, base[2] * shade, 0];
      const corners = [at(column, row), at(column + 1, row), at(column + 1, row + 1), at(column, row + 1)] as const;
      // At the poles and along the cut-off bottom two corners are one.
      const diagonal = V3.cross(V3.sub(corners[2], corners[0]), V3.sub(corners[3], corners[1]));
      // The cross product of the diagonals still gives a normal when two corners fall together. If
      // it vanishes there is nothing to normalise, so the facet looks straight down in the lower
      // three rows and straight up in the others.
      const n = V3.len(diagonal) > 1e-7 ? V3.norm(diagonal) : [0, row < 3 ? -1 : 1, 0];
      b.quad(...corners, colour, null, [n, n, n, n]);
    }
}

/** A bare one. Answers how many branches it has. */
export function buildTree(b: Builder): number {
  // The seed is fixed, so the tree comes out the same at each build. From depth 4 the branches
  // number 1 + 3 + 9 + 18 + 36 = 67.
  const g = rand(401);
  let count = 0;
  const branch = (p: V, dir: V, length: number, radius: number, depth: number): void => {
    count++;
    const end = V3.add(p, V3.mul(dir, length));
    // The far end has 0.7 of the radius and a child starts with 0.6, so the child's thicker end
    // stays within the branch it grows from.
    K.tube(b, [p, end], [radius, 0.7 * radius], 6, 0x2a2420);
    if (depth === 0) return;
    for (let child = 0; child < (depth > 2 ? 3 : 2); child++) {
      // The y part gets at least 0.2 added, so twigs tend upward, while x strays by up to 0.7 and
      // z by up to 0.5 either way.
      const way = V3.norm(V3.add(dir, [(g() - 0.5) * 1.4, 0.2 + 0.4 * g(), (g() - 0.5) * 1]));
      // A child has 0.55 to 0.75 of its parent's length. Depth falls by one with each call, and at
      // 0 the recursion ends.
      branch(end, way, length * (0.55 + 0.2 * g()), 0.6 * radius, depth - 1);
    }
  };
  branch([0, 0, 0], V3.norm([0.05, 1, 0]), 1.6, 0.11, 4);
  return count;
}

export function buildBomb(b: Builder): void {
  b.ellipsoid(0.1, 0.1, 0.1, 16, 10, 0x2a282c);
  b.at(0.01, 0.1, 0, () => b.prism(10, 0.03, 0.03, -0.01, 0.028, 0.028, 0.02, metalDk));
  K.tube(
    b,
    [
      [0.01, 0.11, 0],
      [0.012, 0.14, 0.004],
      [0.02, 0.17, 0],
    ],
    [0.007, 0.006, 0.005],
    6,
    0xc8b088,
  );
  b.at(0.02, 0.175, 0, () => b.ellipsoid(0.013, 0.016, 0.013, 8, 6, [1, 0.7, 0.25, 1]));
}

// ── The theatre ──

export function buildFridgeDoor(b: Builder): void {
  // The door runs from x = 0 to 0.74 and not around its middle: its edge lies on the y axis, so a
  // turn about y swings it. The fridge is centred on x, so the two need different places.
  b.at(0.37, 0.75, 0.02, () => b.box(0.74, 1.4, 0.06, fridge));
  b.at(0.68, 0.9, 0.07, () => b.box(0.03, 0.3, 0.03, metalLt));
  // The inner side looks along -z. Its panel is 0.05 narrower on each side than the door, which
  // leaves a border around it.
  b.at(0.37, 0.75, -0.03, () => b.box(0.64, 1.3, 0.04, fridgeDk));
  for (const y of [0.5, 0.9, 1.2]) b.at(0.37, y, -0.08, () => b.box(0.6, 0.08, 0.06, fridgeDk));
}
/** What the door closes: a box with shelves, open to +z. */
export function buildFridge(b: Builder): void {
  const white = 0xeef0ea;
  b.at(0, 0.75, -0.5, () => b.box(0.74, 1.44, 0.04, white));
  for (const x of [-0.36, 0.36]) b.at(x, 0.75, -0.24, () => b.box(0.04, 1.44, 0.5, fridge));
  for (const y of [0.04, 1.47]) b.at(0, y, -0.24, () => b.box(0.76, 0.05, 0.5, fridge));
  for (const y of [0.42, 0.78, 1.12]) b.at(0, y, -0.25, () => b.box(0.7, 0.014, 0.44, 0xc8d4d0));
  b.at(0, 1.43, -0.3, () => b.box(0.3, 0.02, 0.1, [1, 1, 0.9, 1]));
}

export function buildLamp(b: Builder): void {
  const arm: V[] = [
    [0, 1, 0],
    [0, 0.35, 0],
    [0.05, 0.12, 0],
  ];
  K.tube(b, arm, [0.03, 0.03, 0.03], 8, metal);
  b.at(0.05, 0.06, 0, () => {
    // Open below; the ring that follows brings the bottom cap at y = -0.1, and the bulbs come
    // through it, from -0.08 down to -0.14.
    b.prism(32, 0.36, 0.36, -0.08, 0.38, 0.38, 0.05, metal, { capBottom: false });
    b.prism(32, 0.36, 0.36, -0.1, 0.36, 0.36, -0.08, metalDk, { capTop: false });
    for (let bulb = 0; bulb < 5; bulb++) {
      // Five bulbs stand 72° apart on a circle of 0.21. Their centres are about 0.247 from each
      // other, more than two radii of 0.09, so they don't touch; the smaller one in the middle
      // keeps clear of them too.
      const angle = (2 * Math.PI * bulb) / 5 + 0.3;
      b.at(0.21 * Math.sin(angle), -0.11, 0.21 * Math.cos(angle), () =>
        b.ellipsoid(0.09, 0.03, 0.09, 12, 6, [1, 0.973, 0.918, 1]),
      );
    }
    b.at(0, -0.11, 0, () => b.ellipsoid(0.06, 0.025, 0.06, 10, 6, [1, 0.973, 0.918, 1]));
  });
}

export function buildMonitor(b: Builder): void {
  b.box(0.42, 0.34, 0.32, 0x8a8e86);
  // The front of the box is at z = 0.16. The screen stands 0.002 before it, or the two would
  // flicker through each other.
  b.quad(
    [-0.16, -0.12, 0.162],
    [0.16, -0.12, 0.162],
    [0.16, 0.12, 0.162],
    [-0.16, 0.12, 0.162],
    [0.1, 0.26, 0.2, 0.85],
  );
  // The pole reaches from -0.42 - 0.6 = -1.02, the middle of the foot, up to -0.42 + 0.25 = -0.17,
  // the underside of the box. The origin is the middle of the box, not the floor.
  b.at(0, -0.42, 0, () => b.prism(8, 0.03, 0.03, -0.6, 0.03, 0.03, 0.25, metal));
  b.at(0, -1.02, 0, () => b.box(0.4, 0.04, 0.4, metalDk));
}

export function buildTray(b: Builder): void {
  b.at(0, 0.82, 0, () => b.box(0.6, 0.02, 0.4, metalLt));
  // Legs of 0.82 around y = 0.41 stand on y = 0 and end in the middle of the tray's sheet.
  for (const x of [-0.27, 0.27]) for (const z of [-0.17, 0.17]) b.at(x, 0.41, z, () => b.box(0.02, 0.82, 0.02, metal));
  b.at(-0.1, 0.84, 0.05, () => b.box(0.16, 0.006, 0.02, metalLt));
  b.at(0.1, 0.84, -0.06, () => b.box(0.12, 0.006, 0.012, metalLt));
  // A whisk and a rolling pin, scrubbed and sterile.
  b.push(M4.translate(0.02, 0.865, 0.12), M4.rotZ(Math.PI / 2), M4.rotX(0.1));
  b.prism(12, 0.026, 0.026, -0.13, 0.026, 0.026, 0.13, COL.wood);
  for (const side of [-1, 1]) b.at(0, side * 0.16, 0, () => b.ellipsoid(0.013, 0.035, 0.013, 8, 6, 0x8a5a34));
  b.pop();
  for (let wire = 0; wire < 4; wire++) {
    // Half a turn is enough for the four wires, since each loop already has two sides: they stand
    // at 0°, 45°, 90° and 135°.
    const turn = (wire / 4) * Math.PI;
    const loop = [0, 0.25, 0.5, 0.75, 1].map((k): V => {
      // The sign changes halfway, so the wire goes out on one side and comes back on the other. At
      // k = 0.25 it is 0.0198 off the axis, at 0.75 as far on the opposite side, and at both x is
      // about -0.129.
      const wide = 0.028 * Math.sin(Math.PI * k) * (k < 0.5 ? 1 : -1);
      return [-0.2 + 0.1 * Math.sin(Math.PI * k), 0.862 + wide * Math.cos(turn), -0.1 + wide * Math.sin(turn)];
    });
    K.tube(b, loop, [0.002, 0.002, 0.002, 0.002, 0.002], 4, metalLt);
  }
  // The handle reaches from x = -0.28 to -0.19 and so covers the wire ends at -0.2.
  b.at(-0.235, 0.862, -0.1, () => b.box(0.09, 0.012, 0.012, COL.wood));
}

export function buildJar(b: Builder, seed: number): void {
  const g = rand(seed);
  // Height to the shoulder's end is 0.18 to 0.3, the widest radius 0.07 to 0.12. The three prisms
  // below share radii and heights where they meet; change one and its neighbour must follow.
  const [h0, r0] = [0.18 + 0.12 * g(), 0.07 + 0.05 * g()];
  b.prism(14, 0.7 * r0, 0.7 * r0, 0, r0, r0, 0.5 * h0, 0xb86a3a, { capTop: false });
  b.prism(14, r0, r0, 0.5 * h0, 0.55 * r0, 0.55 * r0, h0, 0xa85a30, { capTop: false, capBottom: false });
  b.prism(14, 0.55 * r0, 0.55 * r0, h0, 0.6 * r0, 0.6 * r0, h0 + 0.03, 0x9a5028, { capTop: false, capBottom: false });
}

/** Whoever is behind the mask has no body at the moment. */
export function buildSlinqueHead(b: Builder): void {
  // The ranges cover the whole ellipsoid. It stays white and apart from the rest of the head
  // because drawSlinqueHead puts the balaclava texture on this mesh and none on the other.
  K.spherePatch(b, 0.085, 0.112, 0.098, -Math.PI, Math.PI, -Math.PI / 2, Math.PI / 2, 24, 14, 0xffffff);
}
export function buildSlinqueRest(b: Builder): void {
  b.at(0, -0.01, 0.094, () => b.ellipsoid(0.017, 0.03, 0.022, 10, 7, mask));
  b.at(0, -0.12, -0.01, () => b.prism(16, 0.055, 0.05, -0.08, 0.055, 0.05, 0.03, mask));
  for (const side of [-1, 1]) b.at(side * 0.084, 0, -0.005, () => b.ellipsoid(0.012, 0.03, 0.022, 8, 6, mask));
}
export function buildToothpick(b: Builder): void {
  b.prism(6, 0.0022, 0.0022, 0, 0.0006, 0.0006, 0.07, 0xe0c48c);
}

// ── The waiting room ──

export function buildChair(b: Builder): void {
  for (const x of [-1, 1])
    for (const z of [-1, 1])
      K.tube(
        b,
        [
          [0.2 * x, 0, 0.18 * z],
          [0.21 * x, 0.44, 0.19 * z],
        ],
        [0.01, 0.01],
        5,
        metalDk,
      );
  b.at(0, 0.46, 0.02, () => b.box(0.46, 0.03, 0.42, COL.chair));
  b.at(0, 0.44, 0.02, () => b.box(0.44, 0.012, 0.4, COL.chairDk));
  // The back stands at z = -0.2 and leans away from the seat, so whoever sits here looks along +z.
  b.push(M4.translate(0, 0.72, -0.2), M4.rotX(-0.12));
  b.box(0.46, 0.34, 0.03, COL.chair);
  b.pop();
}

export function buildGurneyDoor(b: Builder): void {
  b.at(0, 0, 0, () => b.box(0.72, 2.1, 0.05, 0x8ec2b0, { base: true }));
  // The door's face is at z = 0.025; frame and pane lie at 0.03 and 0.032, so that each covers
  // what is behind it.
  K.discXY(b, 0, 1.4, 0.03, 0.13, 20, 0x6a8a80);
  K.discXY(b, 0, 1.4, 0.032, 0.11, 20, [0.16, 0.23, 0.21, 0.15]);
  b.at(0, 0.5, 0.03, () => b.box(0.6, 0.3, 0.008, 0x7aa898));
}

/** A round loaf, a little too dark. */
export function buildLoaf(b: Builder): void {
  b.ellipsoid(0.13, 0.075, 0.13, 18, 10, COL.crust);
  // The cuts reach y = 0.076 and the crust 0.075, so they show as narrow strips and hardly stand
  // out.
  for (const x of [-0.045, 0, 0.045]) b.at(x, 0.062, 0, () => b.ellipsoid(0.008, 0.014, 0.07, 8, 5, 0xf0d49a));
}
export function buildBasket(b: Builder): void {
  b.prism(18, 0.16, 0.12, 0, 0.2, 0.15, 0.13, 0x9a6c3a, { capTop: false });
  // The rim is 0.005 wider than the basket and begins 0.01 below its edge, which hides the seam.
  b.prism(18, 0.205, 0.155, 0.12, 0.205, 0.155, 0.14, 0x7a5228, { capTop: false, capBottom: false });
}
/** A number on a slip of paper, and a hand's width of thread. */
export function buildTicket(b: Builder): void {
  b.quad([-0.045, -0.03, 0], [0.045, -0.03, 0], [0.045, 0.03, 0], [-0.045, 0.03, 0], 0xffffff);
}
