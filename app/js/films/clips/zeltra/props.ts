/*
 * Models the movable things of the film from boxes, prisms, quads and triangles. Functions that
 * take a `Renderer` return finished meshes, made by handing a `Fill` to `r.build`; functions that
 * take a `Builder` add shapes under whatever transform is current, so they can be combined inside
 * a larger mesh, as the van does with `beam` and `voxelWord`. Each push is matched by a pop, and
 * that balance must be kept, or later shapes land in the wrong place. Boxes are centred unless
 * `base` is set, and prisms run along y until they are turned.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { LETTER_FONT } from '../kit/letters.ts';
import type { Member } from './cast.ts';
import { texText } from './paint.ts';

/**
 * The result is `unknown` so that an arrow function may end in any expression, such as a chained
 * builder call.
 */
type Fill = (b: Builder) => unknown;
const meshOf = (r: Renderer, fill: Fill): Mesh => r.build(fill);

/** The axle lies along x. */
export const wheelMesh = (r: Renderer, radius: number, width: number): Mesh =>
  meshOf(r, (b) => {
    // The quarter turn lays the prism's y axis along x, and the shift centres it: a width of 0.28
    // runs from −0.14 to 0.14.
    b.push(M4.translate(-width / 2, 0, 0), M4.rotZ(-Math.PI / 2));
    b.prism(12, radius, radius, 0, radius, radius, width, [0.08, 0.08, 0.09, 0]);
    // The hub sticks out 0.01 beyond the tyre on both sides, otherwise the tyre's end faces would
    // hide it.
    b.prism(6, radius / 2, radius / 2, -0.01, radius / 2, radius / 2, width + 0.01, [0.7, 0.7, 0.74, 0]);
    b.pop();
    // Drawn after the pop, so it is centred on the axle. At 1.6 radii long it stays inside the
    // rim, which is 2 radii across.
    b.box(width + 0.03, 1.6 * radius, 0.06, [0.5, 0.5, 0.55, 0]); // Shows that it turns.
  });

export interface Vehicle {
  body: Mesh;
  /**
   * Kept apart from the body so that light can be drawn separately. Of the vehicles here, the van
   * has one.
   */
  glow?: Mesh;
  /**
   * One mesh serves all entries of `wheels`. It is null for the glider, whose `wheels` is empty
   * and whose `radius` is 0.
   */
  wheel: Mesh | null;
  /**
   * Wheel centres as x, y, z in the body's space. In the van and the bike, y equals `radius`, so
   * the tyres touch the ground at y 0.
   */
  wheels: readonly (readonly number[])[];
  radius: number;
}

/** Light that opens from a lamp along z and ends after `length`: leaves through its axis, bright in the middle. */
function beam(
  b: Builder,
  [x, y, z]: readonly number[],
  length: number,
  near: number,
  far: number,
  colour: Colour,
): void {
  const light = readColour(colour);
  const leaves = 4;
  for (let leaf = 0; leaf < leaves; leaf++) {
    // Four leaves an eighth of a turn apart are enough, since each one reaches to both sides of
    // the axis.
    b.push(M4.translate(x!, y!, z!), M4.rotZ((leaf * Math.PI) / leaves));
    b.grid(6, 5, (u, v) => {
      const across = u * 2 - 1;
      // Falls to 0 at both edges and at the far end, so no outline shows. Dividing by √4 = 2 keeps
      // the crossing leaves from brightening the beam in full proportion to their number: at the
      // lamp, on the axis, one leaf gives 0.9 / 2 = 0.45.
      const bright = (0.9 * (1 - across * across) ** 2 * (1 - v) ** 1.4) / Math.sqrt(leaves);
      // Half the beam's width at `v`. For the van's lamps it grows from 0.12 to 1.7 and is 0.91
      // halfway.
      const reach = near + (far - near) * v;
      return b.vertex([across * reach, 0, v * length], [0, 1, 0], [...V3.mul(light, bright), 1]);
    });
    b.pop();
  }
}

/** A straight bar between two points. */
function rod(b: Builder, from: readonly number[], to: readonly number[], thick: number, colour: Colour): void {
  // Turns the z axis towards `to`, first by heading and then by pitch. A bar from (0, 0, 0) to (0,
  // 1, 1) has heading 0 and is tilted by 45 degrees. The clamp keeps a rounding error from pushing
  // the ratio past 1, where `asin` gives NaN. The two points must differ, because the division
  // needs a length above 0.
  const way = V3.sub(to, from);
  const length = V3.len(way);
  b.push(
    M4.translate(from[0]!, from[1]!, from[2]!),
    M4.rotY(Math.atan2(way[0], way[2])),
    M4.rotX(-Math.asin(clamp(way[1] / length, -1, 1))),
  );
  // A box is centred, so it moves forward by half its length to begin at `from`.
  b.at(0, 0, length / 2, () => b.box(thick, thick, length, colour));
  b.pop();
}

export const VEHICLES = {
  van: (r: Renderer): Vehicle => ({
    body: meshOf(r, (b) => {
      const black = [0.08, 0.08, 0.1, 0];
      // The body spans x from −1 to 1, y from 0.35 to 1.95 and z from −2.4 to 2.4. Trim, lamps and
      // lettering below are placed a few thousandths to a few hundredths outside these planes, so
      // they do not flicker against them. If this box changes size, they have to move with it.
      b.at(0, 0.35, 0, () => b.box(2, 1.6, 4.8, black, { base: true }));
      b.at(0, 1.45, 1.6, () => b.box(1.9, 0.45, 1.2, [0.1, 0.14, 0.2, 0.2]));
      // The windscreen shines a little where it leaves the body.
      b.quad([-0.9, 1.22, 2.415], [0.9, 1.22, 2.415], [0.86, 1.86, 2.41], [-0.86, 1.86, 2.41], [0.22, 0.3, 0.42, 0.35]);
      for (const side of [-1, 1]) {
        b.at(0.7 * side, 0.75, 2.41, () => b.box(0.34, 0.16, 0.02, [1, 1, 0.9, 1]));
        b.at(0.7 * side, 0.8, -2.41, () => b.box(0.3, 0.2, 0.02, [1, 0.1, 0.1, 1]));
        b.at(1.005 * side, 1.1, 0, () => b.box(0.012, 0.12, 4.7, [0.95, 0.5, 0.12, 0.3]));
        b.at(1.005 * side, 1.5, 1.5, () => b.box(0.012, 0.5, 1, [0.2, 0.27, 0.38, 0.35]));
      }
      b.at(0, 0.45, 2.45, () => b.box(2, 0.18, 0.1, [0.5, 0.5, 0.55, 0]));
      // Whose van it is, and what did not fit into it.
      for (const side of [-1, 1]) {
        // The quarter turn has the sign of the side, so the word faces outwards and reads the
        // right way round on both. With a cube of 0.058 it is 35 × 0.058 = 2.03 long.
        b.push(M4.translate(1.008 * side, 1.3, -0.75), M4.rotY((side * Math.PI) / 2));
        voxelWord(b, 'ЗЕЛТРА', 0.058, 0, 0, 0, 0.02, [1, 0.35, 0.72, 0.55], [0.32, 0.72, 1, 0.55]);
        b.pop();
        b.at(1.006 * side, 1.14, 0.72, () => b.box(0.008, 1.36, 0.015, 0x30323c));
        b.at(1.012 * side, 1, 0.86, () => b.box(0.02, 0.04, 0.16, 0x9a9ca8));
        b.at(1.14 * side, 1.35, 2.1, () => b.box(0.2, 0.24, 0.06, 0x24262e));
        b.at(0.8 * side, 2.02, -0.6, () => b.box(0.04, 0.05, 3.2, 0x8a8e98));
      }
      // The bars sit at z −2, −1.3, −0.6, 0.1 and 0.8, within the rails, which run from −2.2 to 1.
      for (let bar = 0; bar < 5; bar++) b.at(0, 2, -2 + bar * 0.7, () => b.box(1.66, 0.03, 0.05, 0x8a8e98));
      b.at(-0.35, 2.03, -1.2, () => b.box(0.7, 0.5, 0.9, 0x3a3c46, { base: true }));
      // Laid on its side by the quarter turn. Its lowest point is 2.28 − 0.26 = 2.02, just above
      // the bars, whose tops are at 2.015.
      b.push(M4.translate(0.42, 2.28, -1.3), M4.rotX(Math.PI / 2));
      b.prism(16, 0.26, 0.26, -0.22, 0.26, 0.26, 0.22, 0xb8262a, { topColor: 0xf4f0e4 });
      b.pop();
      b.at(0.1, 2.03, 0.1, () => b.box(0.36, 0.14, 1.2, 0x6a4428, { base: true }));
      b.at(0, 0.5, 2.506, () => b.box(0.52, 0.12, 0.012, [0.95, 0.95, 0.9, 0.2]));
    }),
    glow: meshOf(r, (b) => {
      // The beams start at z 2.45, just ahead of the lamp faces at 2.42.
      for (const x of [-0.7, 0.7]) beam(b, [x, 0.75, 2.45], 12, 0.12, 1.7, [0.9, 0.9, 0.8, 1]);
    }),
    wheel: wheelMesh(r, 0.38, 0.28),
    radius: 0.38,
    wheels: [-0.95, 0.95].flatMap((x) => [-1.55, 1.55].map((z) => [x, 0.38, z])),
  }),
  bike: (r: Renderer): Vehicle => ({
    body: meshOf(r, (b) => {
      const red = [0.75, 0.12, 0.1, 0];
      const metal = [0.6, 0.6, 0.66, 0];
      b.at(0, 0.62, 0.15, () => b.box(0.25, 0.28, 0.6, red));
      b.at(0, 0.62, -0.2, () => b.box(0.2, 0.08, 0.5, 0x18181c));
      b.at(0, 0.45, 0.1, () => b.box(0.18, 0.2, 0.9, metal));
      b.push(M4.translate(0, 0.65, 0.65), M4.rotX(0.35));
      b.box(0.05, 0.6, 0.05, metal);
      b.pop();
      b.at(0, 0.95, 0.72, () => b.box(0.7, 0.04, 0.04, metal));
      b.at(0, 0.85, 0.82, () => b.box(0.12, 0.1, 0.02, [1, 1, 0.8, 1]));
      b.at(0.13, 0.34, -0.35, () => b.box(0.07, 0.07, 0.7, metal));
    }),
    wheel: wheelMesh(r, 0.33, 0.12),
    radius: 0.33,
    wheels: [
      [0, 0.33, 0.72],
      [0, 0.33, -0.62],
    ],
  }),
  glider: (r: Renderer): Vehicle => ({
    body: meshOf(r, (b) => {
      const sail = [0.95, 0.35, 0.2, 0.1];
      // Both halves share the edge from nose to tail. Their corners are listed so that they wind
      // the same way, and the second is darker so that the fold can be seen.
      b.tri([0, 0.2, 1.4], [-2.6, 0, -0.8], [0, 0.35, -0.6], sail);
      b.tri([0, 0.2, 1.4], [0, 0.35, -0.6], [2.6, 0, -0.8], shade(sail, 0.85));
      const bar = 0x30343c;
      b.at(0, -0.6, 0.2, () => b.box(0.9, 0.04, 0.04, bar));
      for (const side of [-1, 1]) {
        b.push(M4.translate(0.2 * side, -0.3, 0.2), M4.rotZ(0.4 * side));
        b.box(0.03, 0.65, 0.03, bar);
        b.pop();
      }
      // Tent poles carry the sail; guy lines run from the bar to its corners. The door still has its zip.
      const [nose, tail, hub] = [
        [0, 0.18, 1.38],
        [0, 0.31, -0.62],
        [0, 0.24, 0.2],
      ] as const;
      const pole = 0xb8bcc8;
      rod(b, nose, tail, 0.035, pole);
      rod(b, [0, -0.02, 0.2], hub, 0.035, bar);
      for (const side of [-1, 1]) {
        // Each side gets a pole along its front edge, a cross pole from the hub, and three lines
        // from the end of the bar to the tip, the nose and the tail.
        const tip = [2.58 * side, -0.02, -0.79];
        rod(b, nose, tip, 0.035, pole);
        rod(b, hub, [1.45 * side, 0.06, 0.16], 0.03, pole);
        for (const end of [tip, nose, tail]) rod(b, [0.44 * side, -0.6, 0.2], end, 0.008, 0xd8d8d0);
      }
      // Hangs just under the right half of the sail: at x 0.35 and z 0.1 the cloth is at about
      // 0.248 and this corner at 0.235.
      b.tri([0.35, 0.235, 0.1], [1.15, 0.13, -0.42], [0.35, 0.26, -0.5], [0.98, 0.78, 0.28, 0.1]);
      rod(b, [0.35, 0.22, 0.1], [0.35, 0.245, -0.5], 0.02, 0xf4f0e4);
    }),
    wheel: null,
    radius: 0,
    wheels: [],
  }),
} satisfies Record<string, (r: Renderer) => Vehicle>;
/**
 * Follows the keys of `VEHICLES`, so a new entry there extends this type by itself.
 */
export type VehicleName = keyof typeof VEHICLES;

export interface Slate {
  mesh: Mesh;
  /**
   * A separate quad just in front of the board, so that the lettering's texture does not have to
   * cover the board as well.
   */
  face: Mesh;
  /** The upper bar, which claps. */
  bar: Mesh;
  tex: Texture;
}
/**
 * Shared, so that other places can show the same title as the slate.
 */
export const productionTitle = 'ЗЕЛТРА, дубль 7';

export function slateProp(r: Renderer, member: Member): Slate {
  const stripes: Fill = (b) => {
    // Eight stripes of 0.0575 make 0.46, the width of the board. They start at x 0 and are not
    // centred, so turning this mesh swings it about its end, as a hinge does.
    for (let at = 0; at < 8; at++) {
      const colour = at % 2 ? 0x14141a : 0xf4f4f4;
      b.at(0.0575 * (at + 0.5), 0.02, 0, () => b.box(0.0575, 0.045, 0.022, colour));
    }
  };
  return {
    mesh: meshOf(r, (b) => b.box(0.46, 0.3, 0.02, [0.08, 0.08, 0.1, 0])),
    face: meshOf(r, (b) =>
      b.quad([-0.21, -0.13, 0.012], [0.21, -0.13, 0.012], [0.21, 0.13, 0.012], [-0.21, 0.13, 0.012], [1, 1, 1, 0]),
    ),
    bar: meshOf(r, stripes),
    tex: r.texture(
      128,
      texText(
        [
          { text: member.name, font: 'bold 30px Arial, "Liberation Sans", sans-serif' },
          { text: productionTitle, font: 'bold 12px Arial, "Liberation Sans", sans-serif' },
        ],
        '#14141a',
        member.color,
      ),
      { clamp: true },
    ),
  };
}

export function starburst(
  b: Builder,
  rIn: number,
  rOut: number,
  spikes: number,
  colA: Colour,
  colB: Colour,
  z: number,
): void {
  // `turn` counts spikes and not radians: whole values fall on the inner corners, halves on the
  // tips.
  const point = (radius: number, turn: number) => [
    radius * Math.cos((turn * 2 * Math.PI) / spikes),
    radius * Math.sin((turn * 2 * Math.PI) / spikes),
    z,
  ];
  for (let at = 0; at < spikes; at++) {
    // Colours alternate by spike, beginning with `colB`. An odd number of spikes puts two of
    // `colB` side by side where the ring closes.
    const colour = at % 2 ? colA : colB;
    b.tri([0, 0, z], point(rIn, at), point(rOut, at + 0.5), colour);
    b.tri([0, 0, z], point(rOut, at + 0.5), point(rIn, at + 1), colour);
  }
}

export function voxelWord(
  b: Builder,
  word: string,
  cube: number,
  x0: number,
  y0: number,
  z: number,
  depth: number,
  colTop: Colour,
  colBottom: Colour,
): void {
  // A letter takes six columns, and the gap after the last one is dropped so that the word is
  // truly centred on `x0`. Six letters with a cube of 0.34 make 35 × 0.34 = 11.9. Width goes by
  // `word.length` and placing by code point, which agree for Cyrillic and Latin letters.
  const total = word.length * 6 * cube - cube;
  const [top, bottom] = [readColour(colTop), readColour(colBottom)];
  [...word].forEach((letter, slot) => {
    // A character that the font lacks, such as a space without an entry, leaves its slot empty but
    // still takes up width.
    LETTER_FONT[letter]?.forEach((row, ry) => {
      // Row 0 is the top and gets `colTop`, and row 6 gets `colBottom`. The fourth component is
      // set to 1 for each row.
      const colour = [...V3.lerp(top, bottom, ry / 6), 1];
      const side = shade(colour, 0.6);
      // Back and bottom faces are left out to save triangles, so a word is meant to be seen from
      // the front, from above or from the side.
      const faces = { front: colour, top: shade(colour, 0.8), left: side, right: side, back: null, bottom: null };
      [...row].forEach((mark, rx) => {
        if (mark !== '1') return;
        const x = x0 - total / 2 + slot * 6 * cube + rx * cube + cube / 2;
        // Rows are counted from the top while y grows upwards, hence 6 − `ry`; `y0` is the lower
        // edge of row 6. The factor 0.96 leaves a thin seam between cubes.
        b.at(x, y0 + (6 - ry) * cube + cube / 2, z, () => b.box(0.96 * cube, 0.96 * cube, depth, colour, { faces }));
      });
    });
  });
}

/** A square lattice girder from one point to another. */
export function truss(b: Builder, a: readonly number[], c: readonly number[], size: number, col: Colour): void {
  // Uses the same heading and pitch as `rod`, so the girder is built along z from `a` and needs
  // two different points.
  const [dx, dy, dz] = V3.sub(c, a);
  const len = Math.hypot(dx, dy, dz);
  b.push(M4.translate(a[0]!, a[1]!, a[2]!), M4.rotY(Math.atan2(dx, dz)), M4.rotX(-Math.asin(clamp(dy / len, -1, 1))));
  const half = size / 2;
  for (const x of [-half, half]) for (const y of [-half, half]) b.at(x, y, len / 2, () => b.box(0.05, 0.05, len, col));
  // Fits whole cells and leaves the remainder without diagonals: a length of 3.2 with a size of
  // 0.5 gives six cells and 0.2 of bare rails.
  for (let z = 0; z + size <= len; z += size) {
    const bar = (x: number, y: number, turn: Float32Array) => {
      b.push(M4.translate(x, y, z + half), turn);
      // 1.41 stands for √2, the diagonal of a square cell, and goes with the turns of 0.785, an
      // eighth of a circle.
      b.box(0.03, 0.03, 1.41 * size, col);
      b.pop();
    };
    for (const side of [-half, half]) {
      bar(side, 0, M4.rotX(-0.785));
      bar(0, side, M4.rotY(0.785));
    }
  }
  b.pop();
}

/** A camcorder of its time: its lens looks ahead. */
export const camcorder: Fill = (b) => {
  b.box(0.1, 0.11, 0.22, 0x2a2c34);
  b.at(0, 0, 0.14, () => {
    // Turns the prism's y axis to z, so the lens points ahead. It ends at 0.14 + 0.06 = 0.2, where
    // the glass below begins.
    b.push(M4.rotX(Math.PI / 2));
    b.prism(12, 0.045, 0.045, -0.03, 0.05, 0.05, 0.06, 0x14141a);
    b.pop();
  });
  b.at(0, 0, 0.202, () => b.box(0.05, 0.05, 0.004, [0.3, 0.5, 0.8, 0.6]));
  b.at(0.058, 0.01, -0.01, () => b.box(0.016, 0.08, 0.1, 0x8a90a0));
  b.at(0, 0.075, 0.02, () => b.box(0.03, 0.04, 0.18, 0x3a3c46));
  b.at(0.03, 0.062, 0.1, () => b.box(0.014, 0.014, 0.014, [1, 0.15, 0.1, 1]));
};

/** Along x lies the neck, and the strings go from the bridge to the pegs. */
const guitarShape =
  (colour: Colour, neck: number, strings: number): Fill =>
  (b) => {
    // The body is two overlapping ellipsoids around the origin; the parts on its front are stacked
    // in small steps of z so that each shows above the last.
    b.ellipsoid(0.17, 0.2, 0.04, 20, 8, colour);
    b.at(0.15, 0.02, 0, () => b.ellipsoid(0.14, 0.15, 0.038, 18, 8, colour));
    b.at(0.08, -0.055, 0.037, () => b.box(0.22, 0.11, 0.006, 0xf0ead8));
    for (const x of [0.03, 0.12]) b.at(x, 0, 0.042, () => b.box(0.026, 0.074, 0.012, 0x1c1c22));
    b.at(-0.045, 0, 0.042, () => b.box(0.022, 0.08, 0.014, 0xc8ccd4));
    for (const [x, y] of [
      [-0.02, -0.11],
      [0.04, -0.13],
    ] as const)
      b.at(x, y, 0.044, () => b.ellipsoid(0.013, 0.013, 0.012, 8, 4, 0xe8e4d8));
    b.at(0.2 + neck / 2, 0, 0.018, () => b.box(neck, 0.045, 0.03, 0x6a4428));
    b.at(0.2 + neck / 2, 0, 0.035, () => b.box(neck, 0.043, 0.004, 0x3a2418));
    for (let fret = 0; fret < 12; fret++)
      b.at(0.2 + neck * (1 - 0.94 ** fret * 0.98) * 1.9 * 0.5 + 0.02, 0, 0.038, () =>
        b.box(0.003, 0.043, 0.003, 0xd0d4dc),
      );
    b.at(0.25 + neck, 0, 0.012, () => b.box(0.14, 0.09, 0.025, shade(colour, 0.7)));
    for (let string = 0; string < strings; string++) {
      // Spreads the strings evenly about the middle of the neck: with six, the outer ones lie at
      // about ±0.0167.
      const y = ((string + 0.5) / strings - 0.5) * 0.04;
      // Whatever the neck's length, a string starts at x −0.04, by the bridge, and ends 0.22 past
      // `neck`.
      b.at((0.22 + neck) / 2 - 0.02, y, 0.049, () => b.box(0.26 + neck, 0.0022, 0.0022, [0.92, 0.9, 0.84, 0.5]));
      const side = string % 2 ? 1 : -1;
      // Pegs stand in pairs, one on each side: strings 0 and 1 share an x, and 4 and 5 sit 0.07
      // further along.
      b.at(0.21 + neck + (string >> 1) * 0.035, side * 0.055, 0.012, () => b.box(0.014, 0.026, 0.014, 0xd8dce4));
    }
  };

/** Things that hands and bodies carry. */
export const PROPS: Readonly<Record<string, Fill>> = {
  camcorder,
  guitar: guitarShape([0.85, 0.14, 0.12, 0], 0.5, 6),
  bass: guitarShape([0.95, 0.62, 0.15, 0], 0.64, 4),
  // The origin is where the handle meets the head, and the handle hangs 0.16 below it.
  mic: (b) => {
    b.prism(8, 0.018, 0.018, -0.16, 0.024, 0.024, 0, 0x24262c);
    b.at(0, 0.02, 0, () => b.ellipsoid(0.036, 0.036, 0.036, 10, 6, 0xb0b4bc));
  },
  // The origin is 0.04 from the upper end, so most of the stick reaches down from it.
  stick: (b) => b.prism(5, 0.012, 0.012, -0.34, 0.01, 0.01, 0.04, 0xe0c088),
};
