/*
 * Fills a builder with the shapes of a stage, a film hall, the hall's rear half and a painted
 * backdrop. Each exported function only adds to the builder it is given and reads nothing another
 * has drawn. Parts are placed by nested moves, through at or through push and pop, so a missing
 * pop would displace whatever is drawn next. Heights count from a floor whose upper face is at y
 * 0.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { truss, voxelWord } from './props.ts';

export function stageFrame(b: Builder): void {
  // The deck is 1 high, the floor height worldStage passes to concert, so the two must change
  // together. Its front face lies at z -0.6 + 3.2 = 2.6, and the bright strip at 2.61 just stands
  // out of it.
  b.at(0, 0, -0.6, () => b.box(11, 1, 6.4, 0x24262e, { base: true }));
  b.at(0, 0.9, 2.61, () => b.box(11, 0.1, 0.04, [1, 0.5, 0.15, 1]));
  const metal = 0xa0a6b4;
  for (const x of [-5.2, 5.2]) truss(b, [x, 0, -3.4], [x, 7, -3.4], 0.5, metal);
  truss(b, [-5.4, 7, -3.4], [5.4, 7, -3.4], 0.5, metal);
  truss(b, [-5.4, 6.2, 1.6], [5.4, 6.2, 1.6], 0.4, metal);
}

/** The hall in which everything is filmed: a painted back wall, lamps on stands, and what lies about. */
export function studio(b: Builder): void {
  b.at(0, -0.05, 0, () => b.box(24, 0.1, 24, 0x4a4038));
  for (const [x, z, turn] of [
    [-3.6, 2.4, 2.4],
    [3.7, 2.2, -2.4],
    [-4.4, -2.4, 0.9],
    [4.4, -2.4, -0.9],
  ] as const) {
    // The turns point the lamps inwards: at x -3.6, z 2.4 a turn of 2.4 aims towards +x and -z,
    // back to the middle of the hall.
    b.push(M4.translate(x, 0, z), M4.rotY(turn));
    b.box(0.06, 2.5, 0.06, 0x24262c, { base: true });
    for (const leg of [0, 2.1, 4.2]) {
      // Turning before moving out fans the legs round the stand. A leg is 0.6 long and moved by
      // half of that, so it starts at the pole.
      b.push(M4.rotY(leg), M4.translate(0, 0.05, 0.3));
      b.box(0.04, 0.04, 0.6, 0x24262c);
      b.pop();
    }
    b.push(M4.translate(0, 2.6, 0.1), M4.rotX(0.35));
    b.box(0.9, 0.7, 0.16, 0x24262c);
    b.at(0, 0, 0.09, () => b.box(0.82, 0.62, 0.02, [1, 0.95, 0.82, 1]));
    b.pop();
    b.pop();
  }
  for (const x of [-7, 0, 7]) truss(b, [x, 4.6, -6], [x, 4.6, 6], 0.4, 0x5a5e6a);
  for (const [x, z, colour] of [
    [-5.4, 1.2, 0x8a5a34],
    [-5.2, 2, 0x6a4a30],
    [5.6, 0.6, 0x8a5a34],
  ] as const) {
    b.at(x, 0, z, () => b.box(0.8, 0.6, 0.7, colour, { base: true }));
  }
}

/** The other half of the hall, where whoever films has his back: a door, costumes, chairs, and something to drink. */
export function backstage(b: Builder): void {
  const wall = [0.3, 0.27, 0.3, 0.06];
  b.at(0, 2.6, 8.4, () => b.box(24, 5.2, 0.2, wall));
  for (const side of [-1, 1]) b.at(side * 9.6, 2.6, 0, () => b.box(0.2, 5.2, 17, wall));
  b.at(0, 0.5, 8.28, () => b.box(24, 1, 0.04, [0.22, 0.3, 0.36, 0.06]));
  // The layers step out from the wall's inner face at z 8.3: panel to 8.26, ribs to 8.23, door to
  // 8.21. The door spans x 0.65 to 1.95 and so fits between the ribs at 0 and 2.2.
  for (let rib = -5; rib <= 5; rib++) b.at(rib * 2.2, 2.6, 8.27, () => b.box(0.16, 5.2, 0.08, 0x3c363e));
  // The way out.
  b.at(1.3, 0, 8.24, () => {
    b.box(1.3, 2.3, 0.06, 0x7a3a2a, { base: true });
    b.at(0.5, 1.05, 0.06, () => b.box(0.08, 0.05, 0.06, 0xd0c8a0));
    b.at(0, 2.5, 0.02, () => b.box(0.9, 0.26, 0.08, [0.1, 0.45, 0.25, 1]));
    b.push(M4.rotY(Math.PI));
    voxelWord(b, 'ВЫХОД', 0.026, 0, 2.41, 0.03, 0.02, [0.75, 1, 0.8, 1], [0.75, 1, 0.8, 1]);
    b.pop();
  });
  // Costumes on a rail.
  b.at(-2.1, 0, 6.6, () => {
    b.at(0, 1.75, 0, () => b.box(2.3, 0.04, 0.04, 0xb0b4bc));
    for (const x of [-1.15, 1.15]) b.at(x, 0, 0, () => b.box(0.04, 1.75, 0.04, 0xb0b4bc, { base: true }));
    const cloths = [0xc83a4a, 0x2a6ad8, 0xe8c040, 0x3a9a5a, 0x8a4ad0, 0xe0e0e8, 0xe07a2a, 0x2a2c38];
    cloths.forEach((cloth, at) => {
      b.push(M4.translate(-0.95 + at * 0.27, 1.7, 0), M4.rotY(0.25 * Math.sin(at * 2)));
      b.prism(8, 0.1, 0.26, -0.95 - 0.2 * Math.sin(at * 1.7), 0.05, 0.2, -0.06, cloth);
      b.pop();
    });
  });
  // A table with an urn and cups; chairs with the names of those who never sit.
  b.at(3.6, 0, 6.4, () => {
    b.at(0, 0.75, 0, () => b.box(1.6, 0.05, 0.7, 0xa87a4a));
    for (const x of [-0.7, 0.7]) b.at(x, 0, 0, () => b.box(0.06, 0.74, 0.6, 0x4a4e58, { base: true }));
    b.at(-0.4, 0.78, 0, () => b.prism(14, 0.15, 0.15, 0, 0.13, 0.13, 0.42, 0xc8ccd4));
    for (let cup = 0; cup < 5; cup++)
      b.at(0.02 + cup * 0.14, 0.78, 0.1 * Math.sin(cup * 2), () =>
        b.prism(8, 0.032, 0.032, 0, 0.042, 0.042, 0.09, 0xf0f0ea),
      );
  });
  for (const [x, turn, cloth] of [
    [0.1, 2.7, 0xc83a3a],
    [-4.4, 2.2, 0x2a5ac8],
  ] as const) {
    b.push(M4.translate(x, 0, 5.4), M4.rotY(turn));
    for (const side of [-1, 1]) {
      b.at(0.27 * side, 0.62, 0, () => b.box(0.04, 0.04, 0.5, 0xb88a58));
      // Two laths through one point make the crossed legs. Leaning by 0.7, a lath of 0.78 is about
      // 0.6 high, so around 0.31 it reaches from just above the floor to just under the armrest at
      // 0.62.
      for (const lean of [-0.7, 0.7]) {
        b.push(M4.translate(0.27 * side, 0.31, 0), M4.rotX(lean));
        b.box(0.035, 0.78, 0.035, 0xb88a58);
        b.pop();
      }
      b.at(0.27 * side, 0.62, -0.24, () => b.box(0.035, 0.5, 0.035, 0xb88a58, { base: true }));
    }
    b.at(0, 0.5, 0, () => b.box(0.52, 0.02, 0.42, cloth));
    b.at(0, 0.98, -0.24, () => b.box(0.56, 0.2, 0.02, cloth));
    b.pop();
  }
}

/** Painted roofs on canvas, with the laths that hold them. */
export function flats(b: Builder): void {
  const g = rand(4);
  b.quad(
    [-9, 0, -4.6],
    [9, 0, -4.6],
    [9, 5.4, -4.6],
    [-9, 5.4, -4.6],
    [
      [0.2, 0.24, 0.5, 0.4],
      [0.2, 0.24, 0.5, 0.4],
      [0.07, 0.08, 0.22, 0.4],
      [0.07, 0.08, 0.22, 0.4],
    ],
  );
  for (let at = 0; at < 12; at++) {
    // Houses are up to 1.7 wide but only 1.45 apart, so neighbours may overlap; the three depths
    // used in turn below keep their faces out of one plane.
    const [x, w, h] = [-8 + at * 1.45, 1.1 + g() * 0.6, 1.2 + g() * 2.2];
    const tone = 0.1 + g() * 0.08;
    b.at(x, 0, -4.4 + (at % 3) * 0.1, () => {
      b.box(w, h, 0.04, [tone, tone, tone * 1.9, 0.2], { base: true });
      // A house 2.5 high gets 6 rows, the top one ending at 2.35. Each window takes a draw whether
      // lit or not, so another height here also changes the houses after it.
      for (let row = 0; row < Math.floor(h / 0.4); row++) {
        for (let column = -1; column <= 1; column++) {
          if (g() < 0.45)
            b.at(column * w * 0.28, 0.25 + row * 0.4, 0.03, () => b.box(w * 0.16, 0.2, 0.01, [1, 0.82, 0.4, 0.9]));
        }
      }
    });
  }
  // A prism stands along y; the quarter turn lays it flat against the canvas, in front of it at
  // -4.6 and behind the houses.
  b.push(M4.translate(5.2, 4.2, -4.5), M4.rotX(Math.PI / 2));
  b.prism(22, 0.55, 0.55, 0, 0.55, 0.55, 0.05, [1, 0.96, 0.8, 0.9]);
  b.pop();
}
