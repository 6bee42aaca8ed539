// What lies about: a parcel, a door that rises, and everything over which one can fall.
import { rod } from '#kits/films/things/build.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type V } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { cyl } from '../kit/zippet-props.ts';
import { DOOR } from './sets.ts';

/**
 * Shared by the box and its label, so that they keep fitting when the size changes.
 */
export const PARCEL = { w: 0.3, h: 0.2, d: 0.11 } as const;

/** The parcel's label looks along +z. */
function buildParcel(b: Builder): void {
  const { w, h, d } = PARCEL;
  // The front is left out: the label closes it, as a mesh of its own.
  b.box(w, h, d, 0xb98a54, { faces: { front: null } });
  // The strings are 0.006 larger than the box, so they stand out by 0.003 on each side and do not
  // flicker in its surface.
  for (const x of [-0.06, 0.07]) b.at(x, 0, 0, () => b.box(0.008, h + 0.006, d + 0.006, 0xe8dcc0));
  b.at(0, 0.02, 0, () => b.box(w + 0.006, 0.008, d + 0.006, 0xe8dcc0));
}
function buildLabel(b: Builder): void {
  // In front of the strings too: they reach z 0.058, the label lies at 0.0595.
  const [x, y, z] = [PARCEL.w / 2, PARCEL.h / 2, PARCEL.d / 2 + 0.0045];
  b.quad([-x, -y, z], [x, -y, z], [x, y, z], [-x, y, z], 0xffffff);
}

/** Lies across somebody's way, with its nozzle at +x. */
function buildHose(b: Builder): void {
  // Close to the floor for most of its way, with a hump of 0.12 near the middle; the last two
  // points lift the nozzle to 0.62.
  const points: V[] = [
    [-2.4, 0.03, 0.5],
    [-1.5, 0.03, -0.12],
    [-0.6, 0.035, 0.1],
    [-0.2, 0.1, 0.02],
    [0.35, 0.12, 0],
    [0.9, 0.05, 0.1],
    [1.5, 0.03, -0.06],
    [2.05, 0.22, 0.02],
    [2.25, 0.62, 0.05],
  ];
  rod(b, points, 0.026, 0x3f8a4a);
}
function buildSkate(b: Builder): void {
  b.at(0, 0.062, 0, () => b.box(0.09, 0.022, 0.3, 0xd8443a));
  b.at(0, 0.09, -0.1, () => b.box(0.085, 0.05, 0.05, 0xf0e8d8));
  // The axles are as high as the wheels' radius, 0.032, so the skate stands on y = 0.
  for (const x of [-0.05, 0.05])
    for (const z of [-0.1, 0.1]) cyl(b, [x - 0.016, 0.032, z], [x + 0.016, 0.032, z], 0.032, 0xf2c23a);
}
/** Between two pegs, with somebody's washing on it. */
function buildRope(b: Builder): void {
  for (const x of [-1.7, 1.7]) {
    b.at(x, 0, 0, () => b.prism(8, 0.035, 0.035, 0, 0.03, 0.03, 0.62, 0x7a5a3a));
  }
  rod(
    b,
    [
      [-1.7, 0.56, 0],
      [-0.8, 0.46, 0],
      [0, 0.42, 0],
      [0.8, 0.46, 0],
      [1.7, 0.56, 0],
    ],
    0.01,
    0xf0e8d4,
  );
  const wash = [0x3f78a4, 0xf0ece0, 0x3f78a4, 0xd8a03a, 0xf0ece0, 0x2f5a80];
  // Six pieces from x -1.28 to 1.27. The height follows the sag of the rope: 0.34 for the outer
  // two, 0.30 for the middle two.
  wash.forEach((colour, at) => {
    b.at(-1.28 + at * 0.51, 0.29 + 0.02 * Math.abs(at - 2.5), 0, () =>
      b.box(0.26, 0.28 - 0.03 * (at % 2), 0.012, colour),
    );
  });
}
function buildBucket(b: Builder): void {
  b.prism(18, 0.12, 0.12, 0, 0.165, 0.165, 0.28, 0x8e9aa2, { capTop: false });
  // A darker, narrower wall inside the first, with its bottom 0.012 higher, gives the open bucket
  // an inside.
  b.prism(18, 0.112, 0.112, 0.012, 0.155, 0.155, 0.279, 0x4e585e, { capTop: false });
  b.prism(18, 0.172, 0.172, 0.27, 0.172, 0.172, 0.29, 0xb4bec4, { capTop: false, capBottom: false });
}
function buildCan(b: Builder): void {
  b.prism(16, 0.1, 0.1, 0, 0.085, 0.085, 0.19, 0x4f9a5a);
  rod(
    b,
    [
      [0, 0.04, 0.08],
      [0, 0.2, 0.27],
    ],
    0.02,
    0x4f9a5a,
    0.013,
  );
  // The rose sits just beyond the end of the spout and is tilted with it. The pop must follow, or
  // whatever is built next would be tilted too.
  b.push(M4.translate(0, 0.21, 0.285), M4.rotX(0.9));
  b.prism(12, 0.015, 0.015, -0.02, 0.045, 0.045, 0.02, 0xd8c050);
  b.pop();
}
/** Seven tiles in a row, and one that ends it. */
function buildTiles(b: Builder): void {
  const tile = (x: number, z: number, yaw: number, dots: number) => {
    b.push(M4.translate(x, 0, z), M4.rotY(yaw));
    b.at(0, 0.008, 0, () => b.box(0.036, 0.016, 0.072, 0xf4eedc));
    b.at(0, 0.0165, 0, () => b.box(0.032, 0.001, 0.003, 0x2a2420));
    // Dots go left and right in turn, the first two on one half and the next two on the other.
    // There are four places, so a fifth dot would fall on the third.
    for (let dot = 0; dot < dots; dot++)
      b.at(dot % 2 ? 0.008 : -0.008, 0.017, (dot < 2 ? -1 : 1) * 0.019, () => b.box(0.006, 0.001, 0.006, 0x2a2420));
    b.pop();
  };
  // Laid lengthwise: 0.072 long at steps of 0.076 leaves a gap of 0.004. The dots count 1, 2, 3,
  // 4, 1, 2, 3, and the sine bends the row a little.
  for (let at = 0; at < 7; at++) tile(-0.24 + at * 0.076, 0.03 * Math.sin(at), Math.PI / 2, 1 + (at % 4));
  // Four blank ones lie apart, each turned slightly more than the last.
  for (let at = 0; at < 4; at++) tile(-0.3 + at * 0.045, 0.24, 0.05 * at, 0);
}
function buildPads(b: Builder): void {
  b.ellipsoid(0.125, 0.15, 0.075, 16, 10, 0x2f6fb0);
  // Reaches z 0.095 where the large shell ends at 0.075, so it shows as a boss in front.
  b.at(0, 0, 0.045, () => b.ellipsoid(0.08, 0.1, 0.05, 14, 8, 0xf2c23a));
  for (const y of [-0.1, 0.1]) b.at(0, y, -0.06, () => b.box(0.22, 0.03, 0.12, 0x24344a));
}
function buildPlaster(b: Builder): void {
  b.box(0.062, 0.02, 0.004, 0xf0d8b0);
  // Moved forward by 0.0012, so that the pad shows in front and not at the back.
  b.at(0, 0, 0.0012, () => b.box(0.02, 0.018, 0.004, 0xd8b888));
}
function buildPencil(b: Builder): void {
  cyl(b, [0, -0.05, 0], [0, 0.09, 0], 0.0055, 0xe8b030, 7);
  // The point begins where the shaft ends, with the same radius.
  cyl(b, [0, 0.09, 0], [0, 0.108, 0], [0.0055, 0.001], 0xe8d0a8, 7);
}
function buildLaundry(b: Builder): void {
  rod(
    b,
    [
      [-1.9, 1.62, 0],
      [0, 1.52, 0],
      [1.9, 1.62, 0],
    ],
    0.012,
    0xe8e0d0,
  );
  [0xf4f0e6, 0x3f78a4, 0xf4f0e6, 0xd8443a, 0x3f78a4].forEach((colour, at) => {
    // The upper edge is 1.27 + 0.25 = 1.52, the lowest height of the line, so no piece sticks out
    // above it.
    b.at(-1.4 + at * 0.7, 1.27, 0, () => b.box(0.44, 0.5, 0.02, colour));
  });
}

/** It points to where he says that he ran. */
function buildWay(b: Builder): void {
  // Two faces, each with its corners in the order that suits its own side, so the sign reads from
  // both. At 0.06 they clear the post, which is 0.045 thick from its middle.
  b.quad([-0.75, 1.75, 0.06], [0.75, 1.75, 0.06], [0.75, 2.15, 0.06], [-0.75, 2.15, 0.06], 0xffffff);
  b.quad([0.75, 1.75, -0.06], [-0.75, 1.75, -0.06], [-0.75, 2.15, -0.06], [0.75, 2.15, -0.06], 0xffffff);
}

export interface Things {
  way: Mesh;
  mail: Mesh;
  post: Mesh;
  parcel: Mesh;
  label: Mesh;
  hose: Mesh;
  skate: Mesh;
  rope: Mesh;
  bucket: Mesh;
  can: Mesh;
  tiles: Mesh;
  pads: Mesh;
  plaster: Mesh;
  pencil: Mesh;
  laundry: Mesh;
  doorPanel: Mesh;
  doorEdge: Mesh;
  doorCables: Mesh;
}
export const buildThings = (r: Renderer): Things => ({
  way: r.build(buildWay),
  mail: r.build((b) => b.quad([-0.6, -0.3, 0], [0.6, -0.3, 0], [0.6, 0.3, 0], [-0.6, 0.3, 0], 0xffffff)),
  post: r.build((b) => {
    b.prism(10, 0.045, 0.045, 0, 0.045, 0.045, 2.25, 0x7a5a3a);
    b.prism(14, 0.34, 0.34, 0, 0.28, 0.28, 0.16, 0x8c8880);
  }),
  parcel: r.build(buildParcel),
  label: r.build(buildLabel),
  hose: r.build(buildHose),
  skate: r.build(buildSkate),
  rope: r.build(buildRope),
  bucket: r.build(buildBucket),
  can: r.build(buildCan),
  tiles: r.build(buildTiles),
  pads: r.build(buildPads),
  plaster: r.build(buildPlaster),
  pencil: r.build(buildPencil),
  laundry: r.build(buildLaundry),
  // One metre high: it is stretched from its lower edge to the lintel.
  doorPanel: r.build((b) => {
    const x = DOOR.half;
    // A front and a back, 0.02 apart, with x reversed for the second so that it faces the other
    // way.
    b.quad([-x, 0, 0.01], [x, 0, 0.01], [x, 1, 0.01], [-x, 1, 0.01], 0xffffff);
    b.quad([x, 0, -0.01], [-x, 0, -0.01], [-x, 1, -0.01], [x, 1, -0.01], 0xffffff);
  }),
  doorEdge: r.build((b) => {
    b.box(2 * DOOR.half, 0.08, 0.07, 0xd8a83a);
    // Eleven stripes from -2.1 to 2.1. The limit of 2.2 leaves room for rounding, so the last is
    // not lost, and the extra 0.002 lifts them off the yellow.
    for (let x = -2.1; x < 2.2; x += 0.42) b.at(x, 0, 0, () => b.box(0.16, 0.082, 0.072, 0x26221e));
  }),
  doorCables: r.build((b) => {
    // Set in by 0.05 from both ends of the door, so they follow its width.
    for (const x of [-DOOR.half + 0.05, DOOR.half - 0.05])
      rod(
        b,
        [
          [x, 0, 0],
          [x, 3, 0],
        ],
        0.008,
        0x9a9a9c,
      );
  }),
});
