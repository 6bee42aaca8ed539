/*
 * Builds the meshes of furniture, fittings and dropped things from tinted boxes and cylinders.
 * objMesh starts a fresh MeshBuilder, picks a function out of OBJ by the object's type and lets it
 * add its parts. Those parts mostly go through box, post and cyl, which set material and tint
 * before adding geometry, since the builder keeps both as state between calls. lookOf turns an
 * object into a string key, which has to cover each field that a shape reads, or objects that
 * differ would share a key. In the shapes y grows upward from the ground at 0, and fronts face -z.
 */
import type { Triple3, WorldObject } from '../rules/records.ts';
import { item } from '../tables/items.ts';
import { M4 } from './m4.ts';
import { facade, material } from './materials.ts';
import { MeshBuilder, type Radius, type Rgb } from './mesh.ts';

const wood: Rgb = [150, 116, 80];
const dwood: Rgb = [96, 70, 48];
const metal: Rgb = [120, 124, 126];
/**
 * Mid grey at 128 a channel, not 255. The pillar, the sofa cushion and the picture on the door
 * take it where the surface should bring its own colour.
 */
const white: Rgb = [128, 128, 128];

/**
 * In at, x and z give the middle and y the underside, so parts stack by adding heights: the
 * table's legs are 0.71 high, its top starts at y 0.71 and is 0.05 thick, and the cloth starts at
 * 0.76.
 */
function box(mb: MeshBuilder, name: string, tint: Rgb, at: Triple3, size: Triple3, yaw = 0, uvScale = 1): void {
  mb.setMat(material(name));
  mb.setTint(...tint);
  mb.box(at, size, yaw, uvScale);
}
/** A disc on a front. */
function cyl(
  mb: MeshBuilder,
  name: string,
  tint: Rgb,
  [x, y, z]: Triple3,
  r: Radius,
  thick: number,
  sides: number,
): void {
  // The cylinder is built upright at the origin, then a quarter turn lays its axis along z and
  // moves it into place. The vertex count taken beforehand limits the transform to the new
  // vertices; without it the parts already in the mesh would be tipped over too.
  const start = mb.n;
  mb.setMat(material(name));
  mb.setTint(...tint);
  mb.cyl([0, 0, 0], r, thick, sides, 1, true);
  mb.transformFrom(start, M4.trs(x, y, z, 0, -Math.PI / 2, 0));
}
/**
 * An upright cylinder whose at is the middle of its foot. A pair as radius tapers it, foot first
 * and top second, as the samovar's two middle parts show: [0.11, 0.16] ends at 0.16, where [0.16,
 * 0.1] begins.
 */
function post(mb: MeshBuilder, name: string, tint: Rgb, at: Triple3, r: Radius, h: number, sides = 10): void {
  mb.setMat(material(name));
  mb.setTint(...tint);
  mb.cyl(at, r, h, sides, 1, true);
}
/**
 * w and d are half the distance between leg centres, not the size of the top. For the table 0.52
 * plus half a leg, 0.03, ends at 0.55, which is 5 cm inside the edge of a top 1.2 wide. Pass as h
 * the height at which the top starts.
 */
const legs = (mb: MeshBuilder, w: number, d: number, h: number, tint: Rgb = dwood) => {
  for (const x of [-w, w]) for (const z of [-d, d]) box(mb, 'wood', tint, [x, 0, z], [0.06, h, 0.06]);
};

/** Where an item lies on the ground, by what it is. */
function lying(mb: MeshBuilder, { item: id, note }: WorldObject): void {
  // The lookup may give nothing, so every test below uses def?. and an unknown or absent id ends
  // as the plain parcel of the last branch. The first match wins: a note makes any item look like
  // a sheet of paper, whatever its category.
  const def = item(id ?? '');
  if (note || def?.cat === 'book') {
    const isBook = !note;
    box(mb, 'cloth', isBook ? [150, 70, 56] : [214, 206, 180], [0, 0.005, 0], [0.2, isBook ? 0.04 : 0.006, 0.28], 0.2);
    // A thin strip as lettering, laid 1 mm above the surface so that the two don't flicker. The
    // book's top is at 0.005 + 0.04 = 0.045 and the strip at 0.046; the sheet's top is at 0.011
    // and the strip at 0.012.
    box(mb, 'rubber', [70, 64, 60], [0, isBook ? 0.046 : 0.012, 0.02], [0.12, 0.002, 0.012], 0.2);
  } else if (def?.currency)
    for (let n = 0; n < 4; n++)
      box(mb, 'cloth', [170 - n * 12, 190, 150], [n * 0.02, 0.004 + n * 0.004, 0], [0.16, 0.004, 0.08], n * 0.4);
  else if (def?.drink || def?.cleanse) {
    // The bottle is a body, then a neck that narrows from 0.034 to 0.014 on top of it at 0.16,
    // then a label. The label's radius of 0.0415 is 1.5 mm more than the body's, or it would
    // vanish inside the glass.
    post(mb, 'glass', [110, 150, 110], [0, 0, 0], 0.04, 0.16);
    post(mb, 'glass', [110, 150, 110], [0, 0.16, 0], [0.034, 0.014], 0.06);
    post(mb, 'cloth', [210, 200, 170], [0, 0.05, 0], 0.0415, 0.07);
  } else if (def?.slot) box(mb, 'cloth', [130, 110, 90], [0, 0, 0], [0.36, 0.07, 0.28], 0.3);
  else if (def?.cat === 'ammo') box(mb, 'paintGreen', [120, 130, 90], [0, 0, 0], [0.16, 0.08, 0.1], 0.2);
  else {
    box(mb, 'wood', [160, 130, 96], [0, 0, 0], [0.22, 0.16, 0.2], 0.2);
    // The band is 0.21 deep on a parcel 0.2 deep, so it sticks out 5 mm at both ends. It shares
    // the parcel's turn of 0.2; change both together or the band lies askew.
    box(mb, 'cloth', [200, 70, 50], [0, 0.16, 0], [0.05, 0.004, 0.21], 0.2);
  }
}

/**
 * The keys are the values of an object's type, and a new type needs an entry here to be seen at
 * all. Most entries need only the builder; those that read the object as well, such as bars,
 * chest, pillar and item, depend on lookOf naming the same fields.
 */
export const OBJ: Readonly<Record<string, (mb: MeshBuilder, object: WorldObject) => void>> = {
  shelf(mb) {
    box(mb, 'wood', dwood, [0, 0, 0], [1, 1.9, 0.05]);
    for (let i = 0; i < 5; i++) box(mb, 'wood', wood, [0, 0.45 * i, -0.15], [1, 0.03, 0.32]);
    for (const x of [-0.49, 0.49]) box(mb, 'wood', dwood, [x, 0, -0.15], [0.03, 1.9, 0.32]);
    // The books stand on the third board: it starts at 0.45 * 2 = 0.9 and is 0.03 thick, which
    // gives 0.93.
    for (let i = 0; i < 6; i++)
      box(mb, 'paintRed', [140 + 15 * i, 100, 80 + 10 * i], [-0.35 + 0.14 * i, 0.93, -0.12], [0.1, 0.32, 0.22]);
  },
  rack(mb) {
    for (const x of [-0.78, 0.78])
      for (const z of [-0.22, 0.22]) box(mb, 'metalGrey', metal, [x, 0, z], [0.04, 2, 0.04]);
    for (let i = 0; i < 4; i++) box(mb, 'metalGrey', metal, [0, 0.1 + 0.6 * i, 0], [1.6, 0.03, 0.48]);
    // i % 3 spreads five boxes over the lower three of four boards: i = 0 and 3 stand at 0.13, 1
    // and 4 at 0.73, 2 at 1.33. The 0.13 is the first board's 0.1 plus its thickness of 0.03, so
    // both loops must keep the same step of 0.6.
    for (let i = 0; i < 5; i++)
      box(mb, 'wood', [140, 120, 90], [-0.6 + 0.3 * i, 0.13 + 0.6 * (i % 3), 0], [0.22, 0.25, 0.3]);
  },
  computer(mb) {
    box(mb, 'robotPaint', [180, 184, 176], [0, 0, 0], [0.8, 1.9, 0.6]);
    for (const x of [-0.18, 0.18]) cyl(mb, 'metalGrey', [60, 60, 60], [x, 1.35, -0.31], 0.14, 0.02, 12);
    for (const [x, tint] of [
      [-0.3, [255, 60, 40]],
      [-0.2, [60, 255, 80]],
      [-0.1, [255, 200, 60]],
    ] as const)
      box(mb, 'glow', tint, [x, 0.9, -0.305], [0.04, 0.04, 0.01]);
  },
  panel(mb) {
    const body: Rgb = [150, 158, 146];
    box(mb, 'metalGrey', [84, 92, 88], [0, 0, 0.06], [1.9, 0.1, 0.34]);
    box(mb, 'metalGrey', body, [0, 0.1, 0.02], [2, 0.66, 0.44]);
    box(mb, 'metalGrey', [176, 180, 164], [0, 0.76, -0.06], [2.06, 0.05, 0.6]);
    box(mb, 'metalGrey', body, [0, 0.81, 0.17], [2, 0.56, 0.2]);
    for (let row = 0; row < 3; row++)
      for (let i = 0; i < 12; i++) {
        // A fixed pattern instead of chance, so the mesh comes out the same every time. One lamp
        // in four is dark, and the dark ones move one place along with each row: lamps 0, 4, 8 in
        // row 0, then 1, 5, 9, then 2, 6, 10.
        const isOn = (i * 7 + row * 5) % 4 > 0;
        const tint: Rgb = !isOn ? [70, 64, 50] : (i + row) % 5 === 0 ? [90, 255, 130] : [255, 176, 70];
        // The upper body's front lies at z 0.17 - 0.1 = 0.07. A lamp 0.02 deep around 0.064
        // reaches from 0.054 to 0.074, so it is sunk a little into the body and still stands out.
        box(mb, isOn ? 'glow' : 'glass', tint, [-0.9 + 0.09 * i, 1.24 - row * 0.09, 0.064], [0.045, 0.045, 0.02]);
      }
    for (let i = 0; i < 2; i++) {
      cyl(mb, 'plasterWhite', [210, 206, 186], [0.42 + 0.36 * i, 1.16, 0.07], 0.13, 0.03, 18);
      box(mb, 'paintRed', [200, 50, 40], [0.4 + 0.38 * i, 1.15, 0.036], [0.012, 0.1, 0.006]);
    }
    // Fourteen keys, of which i = 5 and i = 11 are red. The row ends near x 0.29 and leaves room
    // for the slot, which begins at 0.72 - 0.15 = 0.57.
    for (let i = 0; i < 14; i++)
      box(
        mb,
        'rubber',
        i % 6 === 5 ? [190, 60, 50] : [64, 66, 66],
        [-0.62 + 0.07 * i, 0.81, -0.2],
        [0.05, 0.025, 0.05],
      );
    // Where the last card goes in, and the paper that comes out.
    box(mb, 'rubber', [26, 26, 28], [0.72, 0.81, -0.2], [0.3, 0.012, 0.05]);
    box(mb, 'glow', [90, 255, 130], [0.72, 0.812, -0.14], [0.04, 0.012, 0.02]);
    box(mb, 'cloth', [214, 208, 186], [-0.62, 0.5, -0.262], [0.24, 0.27, 0.006], 0, 0.2);
    box(mb, 'cloth', [214, 208, 186], [-0.62, 0.02, -0.3], [0.24, 0.006, 0.12], 0, 0.2);
  },
  door(mb) {
    // The wall's face lies 3 cm behind this place; frame and leaf stand before it.
    box(mb, 'wood', [110, 96, 84], [0, 0, 0], [1.16, 2.2, 0.1]);
    // The picture lies at z -0.06, 1 cm before the box, whose front is at -0.05; on the same plane
    // the two would flicker. Corners and uv pairs go together by position, from the lower corner
    // at x -0.5 up, across and down, so reorder one list only with the other.
    mb.setMat(facade('door'), 3, 0);
    mb.setTint(...white);
    mb.quad(
      [
        [-0.5, 0.02, -0.06],
        [-0.5, 2.1, -0.06],
        [0.5, 2.1, -0.06],
        [0.5, 0.02, -0.06],
      ],
      [0, 0, -1],
      [
        [0, 0],
        [0, 1],
        [1, 1],
        [1, 0],
      ],
    );
    box(mb, 'carpet', [110, 106, 100], [0, 0, -0.6], [0.8, 0.02, 0.5]);
  },
  bars(mb, { open }) {
    // An open grating is turned by 1.3 radians, about 74 degrees, around its own middle and not
    // around an edge.
    const turn = open ? -1.3 : 0;
    // post takes no yaw, so the turn is worked out for each bar's foot, while the cross bars below
    // get it as yaw. Closed, bar 0 stands at x -0.45, z 0; open, it stands near x -0.12, z -0.43.
    // The signs must agree with box's yaw, or bars and cross bars part.
    for (let i = 0; i < 8; i++)
      post(
        mb,
        'metalGrey',
        [70, 70, 72],
        [(-0.45 + 0.128 * i) * Math.cos(turn), 0, (0.45 - 0.128 * i) * Math.sin(turn)],
        0.016,
        2.3,
        6,
      );
    for (const y of [0.2, 1.2, 2.1]) box(mb, 'metalGrey', [70, 70, 72], [0, y, 0], [0.96, 0.05, 0.03], turn);
  },
  bed(mb) {
    // The end at +z is the head: its board is 1 high against 0.7 at the foot, and the pillow lies
    // on that side at z 0.66.
    for (const z of [-0.92, 0.92]) box(mb, 'metalGrey', [150, 150, 146], [0, 0, z], [0.92, z > 0 ? 1 : 0.7, 0.04]);
    box(mb, 'metalGrey', [110, 112, 112], [0, 0.34, 0], [0.9, 0.06, 1.84]);
    box(mb, 'striped', [120, 116, 112], [0, 0.4, 0], [0.88, 0.12, 1.8]);
    box(mb, 'knit', [110, 70, 70], [0, 0.46, -0.25], [0.92, 0.09, 1.3]);
    box(mb, 'cloth', [140, 138, 130], [0, 0.5, 0.66], [0.7, 0.12, 0.36]);
  },
  chest(mb, { tint }) {
    // An object's own tint replaces the colour of both body and lid, which then no longer differ
    // in shade. The metal keeps its colour.
    box(mb, 'wood', tint ?? [120, 88, 58], [0, 0, 0], [0.9, 0.42, 0.54]);
    box(mb, 'wood', tint ?? [134, 98, 64], [0, 0.42, 0], [0.92, 0.16, 0.56]);
    // The bands are 0.58 deep and 0.6 high around a chest whose lid is 0.56 deep and ends at 0.58,
    // so they show on front, back and top.
    for (const x of [-0.3, 0.3]) box(mb, 'metalGrey', [110, 100, 84], [x, 0, 0], [0.06, 0.6, 0.58]);
    box(mb, 'metalGrey', [206, 170, 90], [0, 0.34, -0.29], [0.1, 0.14, 0.03]);
  },
  desk(mb) {
    box(mb, 'wood', wood, [0, 0.72, 0], [1.4, 0.05, 0.7]);
    for (const x of [-0.5, 0.5]) {
      box(mb, 'wood', dwood, [x, 0, 0], [0.36, 0.72, 0.64]);
      for (const y of [0.08, 0.3, 0.52]) box(mb, 'metalGrey', [190, 170, 120], [x, y + 0.07, -0.33], [0.1, 0.02, 0.02]);
    }
    box(mb, 'cloth', [214, 208, 190], [-0.2, 0.77, -0.06], [0.22, 0.02, 0.3], 0.2);
    box(mb, 'paintGreen', [90, 130, 100], [0.46, 0.77, 0.1], [0.16, 0.02, 0.16]);
    post(mb, 'metalGrey', [170, 150, 100], [0.46, 0.78, 0.1], 0.012, 0.28, 6);
    post(mb, 'glow', [170, 220, 150], [0.46, 1.02, 0.1], [0.13, 0.05], 0.08);
  },
  table(mb) {
    box(mb, 'wood', wood, [0, 0.71, 0], [1.2, 0.05, 0.8]);
    legs(mb, 0.52, 0.32, 0.71);
    box(mb, 'checked', [180, 90, 80], [0, 0.76, 0], [0.8, 0.006, 0.82]);
    post(mb, 'plasterWhite', [150, 150, 146], [0.2, 0.766, 0.1], 0.09, 0.025, 12);
    post(mb, 'glass', [150, 170, 180], [-0.26, 0.766, -0.1], 0.035, 0.1);
  },
  chair(mb) {
    box(mb, 'wood', wood, [0, 0.43, 0], [0.42, 0.04, 0.42]);
    legs(mb, 0.17, 0.17, 0.43);
    box(mb, 'wood', wood, [0, 0.47, 0.19], [0.4, 0.46, 0.04]);
  },
  stove(mb) {
    box(mb, 'plasterWhite', [134, 134, 130], [0, 0, 0], [0.8, 0.86, 0.6]);
    box(mb, 'metalGrey', [60, 60, 62], [0, 0.86, 0], [0.8, 0.03, 0.6]);
    box(mb, 'glass', [60, 50, 46], [0, 0.2, -0.305], [0.5, 0.34, 0.01]);
    post(mb, 'metalGrey', [150, 80, 60], [0.18, 0.89, 0], 0.13, 0.18, 14);
    box(mb, 'glow', [255, 120, 40], [-0.2, 0.892, 0.02], [0.16, 0.006, 0.16]);
  },
  fridge(mb) {
    box(mb, 'plasterWhite', [136, 136, 130], [0, 0, 0], [0.7, 1.55, 0.6]);
    box(mb, 'plasterWhite', [144, 144, 140], [0, 0.1, -0.32], [0.68, 1.42, 0.05]);
    box(mb, 'metalGrey', [190, 190, 190], [0.27, 0.7, -0.36], [0.03, 0.34, 0.04]);
    box(mb, 'paintRed', [190, 60, 50], [-0.12, 1.34, -0.35], [0.24, 0.05, 0.01]);
  },
  wardrobe(mb) {
    box(mb, 'wood', [120, 84, 56], [0, 0, 0], [1.1, 2, 0.56]);
    for (const x of [-0.27, 0.27]) {
      box(mb, 'wood', [140, 100, 66], [x, 0.08, -0.29], [0.5, 1.84, 0.03]);
      // x * 0.2 brings the handles to -0.054 and 0.054, next to the gap in the middle, so the two
      // leaves seem to open away from each other.
      box(mb, 'metalGrey', [200, 170, 100], [x * 0.2, 1, -0.31], [0.03, 0.12, 0.02]);
    }
  },
  locker(mb) {
    box(mb, 'paintGreen', [104, 126, 120], [0, 0, 0], [0.5, 1.8, 0.48]);
    for (const y of [1.4, 1.46, 1.52]) box(mb, 'rubber', [40, 44, 44], [0, y, -0.245], [0.26, 0.02, 0.01]);
    box(mb, 'metalGrey', metal, [0.18, 0.9, -0.25], [0.03, 0.1, 0.03]);
  },
  barrel(mb) {
    post(mb, 'wood', [134, 100, 66], [0, 0, 0], 0.29, 0.86, 12);
    // The hoops have 12 sides like the barrel. With another number the flat sides would no longer
    // run parallel, and the wood could poke through a hoop that is only 1.5 cm wider.
    for (const y of [0.12, 0.42, 0.7]) post(mb, 'metalGrey', [80, 76, 72], [0, y, 0], 0.305, 0.05, 12);
  },
  safe(mb) {
    box(mb, 'robotPaint', [86, 100, 96], [0, 0, 0], [0.6, 0.9, 0.54]);
    cyl(mb, 'metalGrey', [190, 180, 150], [0.1, 0.5, -0.28], 0.07, 0.03, 12);
    box(mb, 'metalGrey', [190, 180, 150], [-0.14, 0.42, -0.29], [0.04, 0.16, 0.04]);
  },
  sink(mb) {
    box(mb, 'plasterWhite', [140, 142, 140], [0, 0.74, 0], [0.6, 0.16, 0.45]);
    post(mb, 'plasterWhite', [140, 142, 140], [0, 0, 0.05], 0.1, 0.74);
    // The basin ends at 0.74 + 0.16 = 0.9, so the water starts 2 mm above its top.
    box(mb, 'glass', [120, 150, 160], [0, 0.902, -0.02], [0.46, 0.004, 0.3]);
    box(mb, 'metalGrey', metal, [0, 0.9, 0.17], [0.04, 0.2, 0.04]);
    box(mb, 'glass', [170, 190, 196], [0, 1.3, 0.2], [0.44, 0.5, 0.02]);
  },
  sofa(mb) {
    box(mb, 'knit', [136, 92, 66], [0, 0.1, 0], [1.8, 0.34, 0.78]);
    box(mb, 'knit', [150, 102, 72], [0, 0.3, 0.3], [1.8, 0.54, 0.2]);
    for (const x of [-0.84, 0.84]) box(mb, 'knit', [124, 84, 60], [x, 0.1, 0], [0.16, 0.52, 0.78]);
    box(mb, 'embroidery', white, [0.4, 0.44, 0.12], [0.4, 0.3, 0.12], 0.2);
  },
  piano(mb) {
    box(mb, 'wood', [66, 44, 34], [0, 0, 0.1], [1.4, 1.2, 0.4]);
    box(mb, 'wood', [66, 44, 34], [0, 0.62, -0.2], [1.4, 0.1, 0.3]);
    box(mb, 'plasterWhite', [150, 150, 144], [0, 0.72, -0.24], [1.24, 0.012, 0.16]);
    for (let i = 0; i < 14; i++) box(mb, 'rubber', [20, 20, 22], [-0.56 + 0.086 * i, 0.732, -0.2], [0.03, 0.014, 0.09]);
  },
  counter(mb) {
    box(mb, 'wood', [130, 94, 62], [0, 0, 0], [1, 0.94, 0.56]);
    box(mb, 'wood', [160, 120, 80], [0, 0.94, -0.02], [1.02, 0.05, 0.64]);
  },
  bench(mb) {
    box(mb, 'wood', wood, [0, 0.4, 0], [1.4, 0.05, 0.38]);
    legs(mb, 0.6, 0.14, 0.4);
  },
  machine(mb) {
    box(mb, 'robotPaint', [96, 120, 110], [0, 0, 0], [1.3, 0.8, 0.66]);
    box(mb, 'metalGrey', [130, 132, 134], [0, 0.8, 0], [1.2, 0.08, 0.5]);
    box(mb, 'robotPaint', [96, 120, 110], [-0.44, 0.88, 0.1], [0.3, 0.44, 0.4]);
    cyl(mb, 'metalGrey', [170, 172, 176], [-0.28, 1.06, 0.1], 0.12, 0.06, 12);
    post(mb, 'metalGrey', [170, 172, 176], [0.3, 0.88, 0], 0.02, 0.3, 6);
    post(mb, 'paintRed', [200, 60, 50], [0.3, 1.18, 0], 0.04, 0.05, 8);
  },
  plant(mb) {
    post(mb, 'paintRed', [160, 96, 70], [0, 0, 0], [0.16, 0.21], 0.34, 12);
    post(mb, 'bark', [110, 96, 76], [0, 0.34, 0], 0.024, 0.5, 6);
    // Each leaf is built at the origin, reaching from z 0.01 to 0.27, so the transform swings it
    // around its stalk end. A step of 2.4 radians, about 137.5 degrees, is close to the golden
    // angle and keeps leaves from standing right above each other. start is taken anew for each
    // leaf, or the earlier ones would be moved again.
    for (let i = 0; i < 12; i++) {
      const start = mb.n;
      mb.setMat(material('cloth'));
      mb.setTint(70 + (i % 3) * 14, 110 + (i % 4) * 10, 60);
      mb.box([0, 0, 0.14], [0.1, 0.01, 0.26], 0, 1);
      mb.transformFrom(start, M4.trs(0, 0.56 + i * 0.055, 0, i * 2.4, -0.5 + (i % 3) * 0.25, 0));
    }
  },
  radio(mb) {
    box(mb, 'wood', [120, 76, 46], [0, 0, 0], [0.8, 0.96, 0.42]);
    box(mb, 'cloth', [180, 156, 110], [0, 0.2, -0.215], [0.66, 0.4, 0.01]);
    box(mb, 'glow', [255, 190, 90], [0, 0.72, -0.215], [0.5, 0.08, 0.01]);
    for (const x of [-0.3, 0.3]) cyl(mb, 'plasterWhite', [150, 146, 130], [x, 0.66, -0.21], [0.035, 0.03], 0.03, 10);
  },
  samovar(mb) {
    box(mb, 'wood', wood, [0, 0.6, 0], [0.5, 0.04, 0.5]);
    legs(mb, 0.2, 0.2, 0.6);
    post(mb, 'metalGrey', [214, 160, 70], [0, 0.64, 0], 0.09, 0.08, 12);
    post(mb, 'metalGrey', [214, 160, 70], [0, 0.72, 0], [0.11, 0.16], 0.16, 14);
    post(mb, 'metalGrey', [214, 160, 70], [0, 0.88, 0], [0.16, 0.1], 0.1, 14);
    post(mb, 'metalGrey', [190, 140, 60], [0, 0.98, 0], 0.05, 0.12);
    for (const x of [-0.18, 0.18]) box(mb, 'wood', dwood, [x, 0.86, 0], [0.05, 0.08, 0.03]);
    box(mb, 'metalGrey', [214, 160, 70], [0, 0.76, -0.18], [0.03, 0.03, 0.1]);
  },
  crate(mb) {
    box(mb, 'wood', [150, 126, 92], [0, 0, 0], [0.78, 0.68, 0.78], 0, 1.2);
    for (const y of [0.04, 0.56]) box(mb, 'wood', [120, 98, 70], [0, y, 0], [0.82, 0.08, 0.82]);
  },
  lamp(mb) {
    post(mb, 'metalGrey', [120, 100, 76], [0, 0, 0], 0.14, 0.03);
    post(mb, 'metalGrey', [120, 100, 76], [0, 0, 0], 0.014, 1.3, 6);
    post(mb, 'glow', [255, 200, 120], [0, 1.26, 0], [0.19, 0.1], 0.24, 12);
  },
  pillar(mb, { size }) {
    // Only the height of size counts, with 3 when there is none. The head block hangs down from
    // it, so for 3 it starts at 2.76.
    const high = size?.[1] ?? 3;
    post(mb, 'granite', white, [0, 0, 0], 0.3, high, 14);
    box(mb, 'granite', white, [0, 0, 0], [0.74, 0.24, 0.74]);
    box(mb, 'granite', white, [0, high - 0.24, 0], [0.74, 0.24, 0.74]);
  },
  screen(mb) {
    box(mb, 'glow', [176, 172, 150], [0, 0.9, 0], [1, 2.6, 0.04]);
    for (const y of [0.82, 3.5]) box(mb, 'cloth', [70, 40, 40], [0, y, -0.01], [1, 0.08, 0.08]);
  },
  wagon(mb) {
    // The parts are stacked without gaps, each starting where the last one ends: 0.2 + 0.3 = 0.5,
    // then 1.3, 1.46, 2.26 and 2.46. A change to one height moves all those above it.
    box(mb, 'metalGrey', [50, 50, 52], [0, 0.2, 0], [1, 0.3, 1.5]);
    box(mb, 'paintRed', [196, 70, 52], [0, 0.5, 0], [1, 0.8, 1.9]);
    box(mb, 'plasterWhite', [150, 140, 112], [0, 1.3, 0], [1, 0.16, 1.9]);
    box(mb, 'glass', [90, 110, 120], [0, 1.46, 0], [0.86, 0.8, 1.86]);
    for (const x of [-0.46, 0.46]) box(mb, 'plasterWhite', [150, 140, 112], [x, 1.46, 0], [0.08, 0.8, 1.9]);
    box(mb, 'plasterWhite', [150, 140, 112], [0, 2.26, 0], [1, 0.2, 1.9]);
    box(mb, 'metalGrey', [110, 112, 112], [0, 2.46, 0], [1, 0.14, 1.6]);
  },
  curtain(mb) {
    // Every second strip stands 3 cm back and is darker, which reads as folds. Strips 0.17 wide at
    // a step of 0.168 overlap by 2 mm, so no light shows between them.
    for (let i = 0; i < 6; i++)
      box(mb, 'cloth', [150 - (i % 2) * 20, 60, 60], [-0.42 + 0.168 * i, 0.1, (i % 2) * 0.03], [0.17, 2, 0.03]);
    box(mb, 'metalGrey', [190, 160, 100], [0, 2.1, 0], [1.04, 0.03, 0.03]);
  },
  tank(mb) {
    post(mb, 'rust', [120, 128, 130], [0, 0.12, 0], 0.52, 1.6, 16);
    for (const y of [0.3, 1.4]) post(mb, 'metalGrey', [90, 92, 94], [0, y, 0], 0.535, 0.06, 16);
    cyl(mb, 'paintRed', [200, 60, 46], [0, 0.7, -0.54], 0.1, 0.04, 10);
  },
  bus(mb) {
    for (const x of [-0.24, 0.24]) {
      box(mb, 'cloth', [128, 52, 50], [x, 0.4, -0.02], [0.4, 0.08, 0.4]);
      box(mb, 'cloth', [140, 58, 54], [x, 0.5, 0.2], [0.42, 0.44, 0.06]);
      box(mb, 'wood', dwood, [x, 0.48, 0.24], [0.44, 0.5, 0.03]);
    }
    for (const x of [-0.47, 0, 0.47]) {
      box(mb, 'metalGrey', [60, 60, 62], [x, 0, 0.08], [0.03, 0.62, 0.06]);
      box(mb, 'wood', wood, [x, 0.62, 0], [0.05, 0.03, 0.36]);
    }
  },
  body(mb) {
    box(mb, 'cloth', [110, 96, 84], [0, 0, 0], [0.5, 0.2, 0.9], 0.3);
  },
  item: lying,
};

/** One mesh for all objects of one look. */
export function objMesh(object: WorldObject): MeshBuilder {
  const mb = new MeshBuilder();
  // A type without an entry adds nothing, and the caller gets an empty mesh, not an error.
  OBJ[object.type]?.(mb, object);
  return mb;
}
/**
 * Holds what the shapes above read: tint for the chest, id and note for items, open for bars, the
 * height for the pillar. A field that a shape begins to read has to be added here. A chest with
 * tint [90, 60, 40] gives chest90,60,40, and an item with a note ends in note; open is left out
 * for other types, whose shape doesn't depend on it.
 */
export const lookOf = ({ type, mat, tint, model, item: id, note, open, size }: WorldObject): string =>
  `${type}${mat ?? ''}${tint?.join(',') ?? ''}${model ?? ''}${type === 'item' ? `${id ?? ''}${note ? 'note' : ''}` : ''}${type === 'bars' && open ? 'open' : ''}${size?.[1] ?? ''}`;
