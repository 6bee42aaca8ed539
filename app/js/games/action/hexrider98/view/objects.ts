/*
 * Builds the geometry of a level's special objects from boxes, cylinders, balls and quads. A table
 * maps each kind to a function that adds its shapes to the mesh it is given. `objectMesh` creates
 * an empty mesh, lets the matching function fill it and hands it back, so the makers keep no state
 * and each call builds anew. The list of kinds comes from the same table, so a new entry shows up
 * in both.
 */
import { M4 } from '#lib/gpu/matrices.ts';
import { G, Mesh, rgb, W } from './mesh.ts';
import { gladiusParts } from './models.ts';

const wood = rgb(0x5a3c24);
const iron = rgb(0x5c5e68);
const brass = rgb(0xd0a040);

/** What stands in a level and is no prop: it moves, glows or goes away. */
const objects: Readonly<Record<string, (mesh: Mesh) => unknown>> = {
  shadowDisc: (mesh) => mesh.cyl(0, 0, 0, 1, 1, 0.001, 12, [1, 1, 1, 1]),
  sealPlane: (mesh) =>
    mesh.quad(
      [-1.7, 0, -0.1],
      [1.7, 0, -0.1],
      [1.7, 4.4, -0.1],
      [-1.7, 4.4, -0.1],
      [0, 0, 1],
      undefined,
      [1, 0.3, 0.2, 0],
    ),
  // Reaches from z -16 to 10, so its middle lies at z -3 and not at the origin. The texture
  // corners run from 0 to 1 once over the 28 by 26 area.
  elecPlane: (mesh) =>
    mesh.quad(
      [-14, 0, -16],
      [14, 0, -16],
      [14, 0, 10],
      [-14, 0, 10],
      [0, 1, 0],
      [
        [0, 0],
        [1, 0],
        [1, 1],
        [0, 1],
      ],
      [1, 1, 1, 0],
    ),
  // Takes the first part of the gladius model, so that list must not be empty and its first entry
  // must stay the one wanted here.
  gladiusMesh: (mesh) => gladiusParts[0]!.build(mesh),
  switch: (mesh) =>
    mesh
      .taper(0, 0, 0, [0.3, 0.3], [0.2, 0.2], 0.7, iron)
      .cbox(0, 1, 0, 0.05, 0.35, 0.05, brass)
      .ball(0, 1.4, 0, 0.14, 0.14, 0.14, G(0xff4030), 7),
  // The lever of `switch`, tilted by 1.1 radians about the top of the foot at height 0.7. Its
  // heights are relative to that pivot: 0.3 and 0.7 here match 1 and 1.4 in `switch`, so change
  // both together.
  switchOff: (mesh) =>
    mesh
      .taper(0, 0, 0, [0.3, 0.3], [0.2, 0.2], 0.7, iron)
      .with(M4.chain(M4.translate(0, 0.7, 0), M4.rotX(1.1)), (lever) =>
        lever.cbox(0, 0.3, 0, 0.05, 0.35, 0.05, brass).ball(0, 0.7, 0, 0.14, 0.14, 0.14, G(0x40c060), 7),
      ),
  gyro(mesh) {
    mesh
      .cyl(0, 0.85, 0, 0.8, 0.8, 0.06, 16, rgb(0xc8d0d8))
      .cyl(0, 0.78, 0, 0.3, 0.3, 0.2, 8, brass)
      .cyl(0, 0, 0, 0.05, 0.16, 0.8, 8, iron);
    // Twelve blades around the rim, each turned 30 degrees further than the last.
    for (let tooth = 0; tooth < 12; tooth++)
      mesh.with(M4.rotY((tooth / 12) * Math.PI * 2), (blade) =>
        blade.taper(0, 0.86, 0.78, [0.1, 0.02], [0.02, 0.14], 0.05, G(0x90d8ff)),
      );
  },
  die(mesh) {
    mesh.cbox(0, 0.9, 0, 0.9, 0.9, 0.9, rgb(0xf4ecdc));
    // The half sizes are passed through, so each face can flatten its dots along its own normal.
    const dot = (x: number, y: number, z: number, hx: number, hy: number, hz: number) =>
      mesh.cbox(x, y, z, hx, hy, hz, rgb(0x9a1c30));
    // The cube's top is at 1.8; a centre at 1.81 with half height 0.01 rests the dot exactly on
    // it.
    dot(0, 1.81, 0, 0.2, 0.01, 0.2);
    for (const side of [-1, 1])
      for (const [a, b] of [
        [-0.45, -0.45],
        [0.45, 0.45],
        [0.45, -0.45],
        [-0.45, 0.45],
      ] as const) {
        // At side 1 this face gets four dots, at side -1 the two where a equals b.
        if (side > 0 || a === b) dot(a, 0.9 + b, 0.91 * side, 0.13, 0.13, 0.01);
        // The other way round: four dots at side -1, and at side 1 the two where a and b differ.
        if (side < 0 || a !== b) dot(0.91 * side, 0.9 + a, b, 0.01, 0.13, 0.13);
      }
  },
  cannon: (mesh) =>
    mesh
      .with(M4.chain(M4.translate(0, 0.8, 0), M4.rotX(Math.PI / 2)), (barrel) =>
        barrel.cyl(0, -0.7, 0, 0.34, 0.24, 1.9, 10, brass).cyl(0, 1.15, 0, 0.3, 0.3, 0.12, 10, brass),
      )
      .cbox(0.32, 0.45, 0, 0.08, 0.45, 0.6, wood)
      .cbox(-0.32, 0.45, 0, 0.08, 0.45, 0.6, wood),
  grip: (mesh) =>
    mesh
      .cyl(0, -0.06, 0, 0.34, 0.34, 0.1, 10, iron, false)
      .ball(0, 0, 0, 0.2, 0.2, 0.2, G(0xff6a30), 7)
      .cyl(0, 0.1, 0, 0.03, 0.03, 1.6, 5, iron, false),
  frag: (mesh) =>
    mesh
      .taper(0, 0, 0, [0.02, 0.02], [0.2, 0.14], 0.3, G(0x4090ff))
      .taper(0, 0.3, 0, [0.2, 0.14], [0.02, 0.02], 0.34, G(0x80c8ff)),
  key: (mesh) =>
    mesh
      .cbox(0, 0.3, 0, 0.04, 0.26, 0.04, G(0xe8b840))
      .cbox(0.09, 0.1, 0, 0.07, 0.035, 0.03, G(0xe8b840))
      .cbox(0.08, 0.22, 0, 0.05, 0.03, 0.03, G(0xe8b840))
      .with(M4.chain(M4.translate(0, 0.68, 0), M4.rotX(Math.PI / 2)), (ring) =>
        ring.cyl(0, -0.04, 0, 0.16, 0.16, 0.08, 9, G(0xe8b840), false),
      ),
  trial: (mesh) =>
    mesh
      .taper(0, 0, 0, [0.5, 0.34], [0.34, 0.22], 1.7, rgb(0x484058))
      .cbox(0, 1, 0.28, 0.2, 0.3, 0.02, G(0xb060ff))
      .cbox(0, 1.85, 0, 0.1, 0.1, 0.1, G(0xd090ff)),
  machine: (mesh) =>
    mesh
      .cbox(0, 0.8, 0, 0.9, 0.8, 0.7, iron)
      .cyl(0.5, 1.6, -0.2, 0.14, 0.14, 0.9, 7, brass)
      .cbox(0, 0.6, 0.72, 0.5, 0.36, 0.03, rgb(0x18181c))
      .cbox(-0.4, 1.3, 0.72, 0.1, 0.1, 0.03, G(0x60ff90))
      .cbox(0, 1.3, 0.72, 0.1, 0.1, 0.03, G(0xffd040)),
  counterweight: (mesh) =>
    mesh.cyl(0, 0, 0, 0.08, 0.08, 5, 6, rgb(0xb09858)).cbox(0, 0.9, 0, 0.2, 0.24, 0.2, G(0xff8030)),
  // Fills a cell one unit wide and high, standing on y 0. The nine uprights are 1/9 apart, from x
  // -0.444 to 0.444.
  bar(mesh) {
    for (let at = -4; at <= 4; at++) mesh.cbox(at / 9, 0.5, 0, 0.014, 0.5, 0.35, rgb(0x3c3e48));
    for (const y of [0.12, 0.5, 0.88]) mesh.cbox(0, y, 0, 0.5, 0.014, 0.5, rgb(0x4c4e58));
  },
  // Two mirrored leaves. Each spans 0.02 to 1.46 from the middle, which leaves a gap of 0.04
  // between them, and its post begins at 1.46, flush with the leaf.
  door(mesh) {
    for (const side of [-1, 1])
      mesh
        .cbox(side * 0.74, 1.8, 0, 0.72, 1.8, 0.08, wood)
        .cbox(side * 0.74, 0.7, 0.1, 0.7, 0.07, 0.02, iron)
        .cbox(side * 0.74, 2.7, 0.1, 0.7, 0.07, 0.02, iron)
        .cyl(side * 0.16, 1.6, 0.12, 0.06, 0.06, 0.1, 6, brass)
        .cbox(side * 1.62, 1.9, 0, 0.16, 1.95, 0.22, rgb(0x8a847c));
    mesh.cbox(0, 3.78, 0, 1.8, 0.2, 0.24, rgb(0x8a847c));
  },
  lampOpen: (mesh) => mesh.ball(0, 0, 0, 0.16, 0.16, 0.16, G(0x70ff90), 7),
  lampShut: (mesh) => mesh.ball(0, 0, 0, 0.16, 0.16, 0.16, G(0xff4030), 7),
  // Radius 1, so a scale put on it is also its radius.
  ball: (mesh) => mesh.ball(0, 0, 0, 1, 1, 1, rgb(0x28282e), 8),
  flask: (mesh) => mesh.cyl(0, -0.2, 0, 0.16, 0.06, 0.4, 7, G(0x60e0a0)),
  bell: (mesh) => mesh.cyl(0, -0.4, 0, 0.5, 0.3, 0.4, 10, brass).cyl(0, 0, 0, 0.3, 0.2, 0.35, 10, brass),
  wave: (mesh) => mesh.cbox(0, 0, 0, 1.1, 0.06, 0.14, G(0x70d0ff)),
  square: (mesh) => mesh.cbox(0, 0.15, 0, 1.35, 0.15, 1.35, W),
};

/** The mesh of a special object. Whoever has no maker is a magenta box. */
export function objectMesh(kind: string): Mesh {
  const mesh = new Mesh();
  const make = objects[kind];
  // An unknown kind does not throw; the box shows in the level that a maker is missing.
  if (make) make(mesh);
  else mesh.cbox(0, 0.5, 0, 0.5, 0.5, 0.5, rgb(0xff00ff));
  return mesh;
}
export const objectKinds: readonly string[] = Object.keys(objects);
