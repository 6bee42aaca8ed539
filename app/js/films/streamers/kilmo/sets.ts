// Draws what a stage record says: each set, each vessel, each thing.
import { K } from '#kits/films/kit.ts';
import { basisM } from '#kits/films/rig.ts';
import { KeyedPicture, TextureTable } from '#kits/films/textures.ts';
import { potPlant } from '#kits/films/things/furniture.ts';
import { cup, fridge } from '#kits/films/things/household.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { axesOf, type Camera, facing } from '#lib/gpu/camera.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Lighting, Mesh, Renderer, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { surfaces, type TextureKey } from './art.ts';
import { CatDrawer } from './cat.ts';
import { hourAt, sunCookie } from './daylight.ts';
import { buildGull, buildGullHead } from './gull.ts';
import { cupPlace, HandDrawer, type HandRig, toolPlace } from './hands.ts';
import { text } from './labels.ts';
import * as props from './props.ts';
import { BOWL, CAN, FRY, type JarKind, panMatrix, SAUCE } from './props.ts';
import { cyl, disc, flatPoly, roundRect } from './shapes.ts';
import type { BowlState, BoxState, CanState, Chunk, JarState, Layer, Puff, Stage, Vessel } from './stage.ts';

/** Whole tomatoes in their jar. */
const PICKLES = [
  [0.012, 0.024, 0.01],
  [-0.016, 0.03, -0.008],
  [0.014, 0.055, -0.012],
  [-0.012, 0.066, 0.012],
  [0.004, 0.09, 0.002],
] as const;

const white = 0xffffff;

// ── Sets ──

const stoveSet = {
  // The top of the counter is at -0.03 + 0.025 = -0.005, under the hob's frame at -0.002 and its
  // glass at 0. Such small steps keep flat surfaces from flickering through one another.
  counter: (b: Builder) => b.at(0.1, -0.03, 0.1, () => b.box(2.2, 0.05, 1.05, white, { uvScale: 1.6 })),
  // The tiles repeat 1.5 times a metre both ways (3.3 over 2.2 and 1.35 over 0.9), so they are not
  // stretched.
  backsplash: (b: Builder) =>
    b.quad([-1, 0, -0.42], [1.2, 0, -0.42], [1.2, 0.9, -0.42], [-1, 0.9, -0.42], white, [
      [0, 0],
      [3.3, 0],
      [3.3, 1.35],
      [0, 1.35],
    ]),
  hobFrame: (b: Builder) => b.at(0.16, 0, 0, () => flatPoly(b, roundRect(0.56, 0.52, 0.02, 3), -0.002, 0x8a8c92, 1, 1)),
  hobGlass: (b: Builder) =>
    b.at(0.16, 0, 0, () => flatPoly(b, roundRect(0.54, 0.5, 0.016, 3), 0, white, 0.533, -0.533)),
};

/** A kitchen in the evening, behind and below the table. */
function buildKitchen(b: Builder): void {
  // The table top is near zero, so the floor lies below it by the height of a table.
  const floor = -0.74;
  b.quad([-2.4, floor, 1], [2.4, floor, 1], [2.4, floor, -1.9], [-2.4, floor, -1.9], 0x8a6a4a);
  b.quad([-2.4, floor, -1.9], [2.4, floor, -1.9], [2.4, 1.9, -1.9], [-2.4, 1.9, -1.9], [0.62, 0.72, 0.7, 0]);
  // One centimetre in front of the wall behind it, so that the two do not fight for the same
  // depth.
  b.quad([-2.4, floor, -1.89], [2.4, floor, -1.89], [2.4, 0.1, -1.89], [-2.4, 0.1, -1.89], [0.8, 0.76, 0.64, 0]);
  b.at(-0.95, floor, -1.55, () => fridge(b));
  b.at(1.15, floor, -1.5, () => potPlant(b, 1.1));
  b.at(0.35, 0.55, -1.87, () => {
    b.box(0.95, 0.85, 0.03, 0xf0ece0);
    b.at(0, 0, 0.03, () => b.box(0.025, 0.78, 0.01, 0xf0ece0));
  });
}
/**
 * The same origin as the window frame in buildKitchen. Whoever moves the window must change both.
 */
const inWindow = (b: Builder, build: () => void) => b.at(0.35, 0.55, -1.87, build);
const tableSet = {
  cloth: (b: Builder) => b.at(0, -0.011, 0.09, () => b.box(1.5, 0.02, 1.02, white, { uvScale: 1.7 })),
  kitchen: buildKitchen,
  // A mesh of its own, because its flat colour follows the hour while the frame keeps its paint.
  pane: (b: Builder) => inWindow(b, () => b.at(0, 0, 0.018, () => b.box(0.85, 0.75, 0.01, white))),
  /** In the house opposite, behind one window, somebody has a blue tree, too. */
  opposite: (b: Builder) =>
    inWindow(b, () => {
      for (let at = 0; at < 18; at++)
        if ((at * 7) % 5 > 1)
          b.at(-0.33 + (at % 6) * 0.13, -0.24 + Math.floor(at / 6) * 0.22, 0.026, () =>
            b.box(0.06, 0.08, 0.004, at === 8 ? [0.3, 0.5, 1, 1] : [1, 0.82, 0.45, 1]),
          );
    }),
};

const roomSet = {
  room(b: Builder) {
    // Takes two corners of the floor as x and z. Seen from inside, each wall runs from left to
    // right; with swapped corners it would face outwards and its picture would be mirrored. The
    // width is in metres and goes into the picture coordinates, so the pattern has one size on all
    // four walls.
    const wallOf = (a: readonly number[], c: readonly number[], width: number) =>
      b.quad([a[0]!, 0, a[1]!], [c[0]!, 0, c[1]!], [c[0]!, 2.6, c[1]!], [a[0]!, 2.6, a[1]!], white, [
        [0, 0],
        [width, 0],
        [width, 2.6],
        [0, 2.6],
      ]);
    wallOf([-2.3, -2], [2.3, -2], 4.6);
    wallOf([-2.3, 3.4], [-2.3, -2], 5.4);
    wallOf([2.3, -2], [2.3, 3.4], 5.4);
    wallOf([2.3, 3.4], [-2.3, 3.4], 4.6);
    b.quad([-2.3, 2.6, -2], [2.3, 2.6, -2], [2.3, 2.6, 3.4], [-2.3, 2.6, 3.4], [0.96, 0.95, 0.92, 0.2]);
  },
  floor: (b: Builder) =>
    b.quad([-2.3, 0, 3.4], [2.3, 0, 3.4], [2.3, 0, -2], [-2.3, 0, -2], white, [
      [0, 0],
      [3, 0],
      [3, 3.5],
      [0, 3.5],
    ]),
  bed(b: Builder) {
    b.at(1.1, 0.2, -1.2, () => b.box(1.95, 0.34, 1.4, white, { uvScale: 1.1 }));
    // Just the upper half of a flattened ball, laid over the box as bedding.
    b.at(1.1, 0.4, -1.2, () =>
      K.spherePatch(b, 0.98, 0.09, 0.7, -Math.PI, Math.PI, 0, Math.PI / 2, 24, 5, white, [4, 2]),
    );
  },
  // Apart from the bed because these parts have plain colours, while the bed is drawn with a
  // pattern.
  bedParts(b: Builder) {
    b.at(1.1, 0.5, -1.92, () => b.box(2.0, 0.9, 0.06, 0x7a4a2c));
    for (const x of [0.62, 1.52]) b.at(x, 0.52, -1.68, () => b.ellipsoid(0.32, 0.1, 0.18, 16, 8, 0xf6f0e6));
    b.at(0, 0.004, 0.4, () => b.box(2.4, 0.01, 1.5, 0xa84a3a));
    // The inner part of the rug lies three millimetres higher than the outer one, or their tops
    // would flicker.
    b.at(0, 0.007, 0.4, () => b.box(2.2, 0.01, 1.3, 0xc8784a));
  },
  /** A still life. It hangs from its upper edge. */
  painting(b: Builder) {
    // The middle hangs 0.2 below the origin, so a turn about the origin swings the picture from
    // near its top and does not spin it about its middle.
    b.at(0, -0.2, 0, () => {
      b.box(0.62, 0.44, 0.03, 0x8a5a2c);
      b.at(0, 0, 0.018, () => b.box(0.54, 0.36, 0.004, [0.42, 0.62, 0.78, 0.1]));
      b.at(0, -0.12, 0.0205, () => b.box(0.54, 0.12, 0.003, 0xa87848));
      b.at(0.03, -0.05, 0.024, () => b.ellipsoid(0.13, 0.048, 0.004, 18, 8, 0xe8a04a));
      // The prism is built standing; a quarter turn about x points its axis at the viewer, so its
      // three-cornered end is what one sees. The pop below must match this push, or the parts
      // after it would be turned as well.
      b.push(M4.translate(-0.135, -0.05, 0.024), M4.rotX(Math.PI / 2));
      b.prism(3, 0.055, 0.055, -0.003, 0.055, 0.055, 0.003, 0xe08a34, { phase: -Math.PI / 2 });
      b.pop();
      b.at(0.11, -0.035, 0.029, () => b.ellipsoid(0.012, 0.012, 0.002, 10, 6, 0xfaf8f0));
      b.at(0.113, -0.035, 0.031, () => b.ellipsoid(0.006, 0.006, 0.002, 8, 5, 0x14141a));
      b.at(-0.17, 0.05, 0.022, () => b.ellipsoid(0.035, 0.035, 0.003, 12, 6, 0xd84a34));
    });
  },
  window: (b: Builder) => b.at(-0.75, 1.5, -1.98, () => b.box(0.95, 1.0, 0.02, white)),
  windowFrame(b: Builder) {
    b.at(-0.75, 1.5, -1.97, () => {
      for (const x of [-0.49, 0, 0.49]) b.at(x, 0, 0.02, () => b.box(0.05, 1.06, 0.04, 0xf4f0e6));
      for (const y of [-0.51, 0.51]) b.at(0, y, 0.02, () => b.box(1.04, 0.05, 0.05, 0xf4f0e6));
    });
  },
  // Built around its own middle with the feet at floor height, so room can place it with one
  // matrix.
  deskChair(b: Builder) {
    b.at(0, 0.45, 0, () => b.box(0.4, 0.04, 0.4, 0x9a6a3c));
    b.at(0, 0.72, -0.18, () => b.box(0.4, 0.36, 0.03, 0x9a6a3c));
    for (const x of [-0.17, 0.17])
      for (const z of [-0.17, 0.17]) b.at(x, 0.22, z, () => b.box(0.035, 0.45, 0.035, 0x7a5230));
  },
};

const microSet = {
  cavity(b: Builder) {
    // Half the width, the height and the depth. The front at z = 0 stays open, and the frame in
    // front is cut to these numbers.
    const [w, h, d] = [0.17, 0.2, 0.3];
    b.quad([-w, 0, -d], [w, 0, -d], [w, h, -d], [-w, h, -d], white);
    b.quad([-w, 0, 0], [-w, 0, -d], [-w, h, -d], [-w, h, 0], white);
    b.quad([w, 0, -d], [w, 0, 0], [w, h, 0], [w, h, -d], white);
    b.quad([-w, 0, 0], [w, 0, 0], [w, 0, -d], [-w, 0, -d], white);
    b.quad([-w, h, -d], [w, h, -d], [w, h, 0], [-w, h, 0], white);
  },
  // The frame leaves the opening of the cavity free: the lower bar ends at 0, the upper one begins
  // at 0.2, and the left one ends at -0.17. The panel on the right reaches to 0.1675 and so covers
  // the edge. A change to the cavity needs the same change here.
  front(b: Builder) {
    const paint = 0xd8d8d4;
    b.at(0, -0.035, 0.01, () => b.box(0.62, 0.07, 0.03, paint));
    b.at(0, 0.235, 0.01, () => b.box(0.62, 0.07, 0.03, paint));
    b.at(-0.205, 0.1, 0.009, () => b.box(0.07, 0.34, 0.03, paint));
    b.at(0.24, 0.1, 0.0125, () => b.box(0.145, 0.346, 0.03, 0x3a3c42));
    // Three rows of three: the remainder gives the column and the quotient the row. Key 8 is at
    // the lower right and is the red one.
    for (let key = 0; key < 9; key++)
      b.at(0.207 + (key % 3) * 0.033, 0.09 - Math.floor(key / 3) * 0.034, 0.028, () =>
        b.box(0.024, 0.024, 0.008, key === 8 ? 0xd84a3a : 0xe8e8e2),
      );
    // Its surroundings.
    b.at(0, -0.1, -0.1, () => b.box(1.6, 0.06, 0.7, 0xb98a5a));
    b.quad([-1, -0.1, -0.4], [1, -0.1, -0.4], [1, 0.7, -0.4], [-1, 0.7, -0.4], [0.6, 0.7, 0.68, 0]);
    b.at(-0.46, -0.07, 0.02, () => potPlant(b, 0.42));
  },
  // Two millimetres in front of the panel. It is twice as wide as high, like the picture of 128 by
  // 64 that is put on it.
  display: (b: Builder) =>
    b.quad([0.2, 0.145, 0.0295], [0.29, 0.145, 0.0295], [0.29, 0.19, 0.0295], [0.2, 0.19, 0.0295], white),
  plate: (b: Builder) => disc(b, 0.13, 0.012, 36, [0.8, 0.88, 0.92, 0.1]),
};

const phoneSet = {
  // Again 1.5 tiles a metre both ways, as behind the other stove.
  wall: (b: Builder) =>
    b.quad([-0.8, 0, -0.34], [0.8, 0, -0.34], [0.8, 1.1, -0.34], [-0.8, 1.1, -0.34], white, [
      [0, 0],
      [2.4, 0],
      [2.4, 1.65],
      [0, 1.65],
    ]),
  phoneStove(b: Builder) {
    b.at(0, -0.03, 0.05, () => b.box(1.6, 0.056, 0.8, 0xe8e4dc));
    for (const [x, z] of [
      [0, 0],
      [0.3, 0.02],
    ] as const) {
      b.at(x, -0.001, z, () => b.prism(20, 0.1, 0.1, 0, 0.1, 0.1, 0.003, 0x2a2a2e));
      b.at(x, 0.002, z, () => b.prism(20, 0.06, 0.06, 0, 0.06, 0.06, 0.002, [0.7, 0.2, 0.08, 0.5]));
    }
  },
};

/** Everything that is built once. */
export interface Props {
  /**
   * Textures are asked for by their key; most drawing goes through tex for that.
   */
  T: TextureTable;
  fry: props.Pan;
  sauce: props.Pan;
  box: ReturnType<typeof props.buildBox>;
  bowl: ReturnType<typeof props.buildBowl>;
  jars: Record<JarKind, props.Jar>;
  can: ReturnType<typeof props.buildCan>;
  tomato: ReturnType<typeof props.buildTomato>;
  /**
   * Five shapes, like the wedges; chunksOf wraps a larger number around.
   */
  chunks: readonly Mesh[];
  wedges: readonly Mesh[];
  /**
   * By the name under which they were built. The type lets any string pass, so a wrong name is not
   * noticed until it is drawn.
   */
  things: Record<string, Mesh>;
  lights: readonly props.TreeLight[];
  display: KeyedPicture;
  /**
   * One unit wide and upright, for steam and glowing lights. ground is its like lying flat, and
   * disc has the radius 1, so a scale is directly a size or a radius.
   */
  quad: Mesh;
  ground: Mesh;
  disc: Mesh;
}

/**
 * One flat table for all sets. A name used twice would silently replace the earlier mesh, so names
 * must differ across sets, too.
 */
const things: Record<string, (b: Builder) => unknown> = {
  ...stoveSet,
  ...tableSet,
  ...roomSet,
  ...microSet,
  ...phoneSet,
  spoon: props.buildSpoon,
  fork: props.buildFork,
  spatula: props.buildSpatula,
  boardMesh: props.buildBoard,
  pouch: props.buildPouch,
  pouchFront: props.buildPouchFront,
  squiggle: (b) => props.squiggle(b),
  squiggle1: (b) => props.squiggle(b, 0.3),
  squiggle2: (b) => props.squiggle(b, 0.65),
  noodleBox: props.buildNoodleBox,
  noodleLidMesh: props.buildNoodleLid,
  brick: props.buildBrick,
  salad: props.buildSalad,
  tree: props.buildTree,
  chairMesh: props.buildChair,
  headset: props.buildHeadset,
  /** What has run over, half a metre wide. */
  stain: (b) =>
    b.quad([-0.25, 0, 0.25], [0.25, 0, 0.25], [0.25, 0, -0.25], [-0.25, 0, -0.25], 0xffffff, [
      [0, 0],
      [1, 0],
      [1, 1],
      [0, 1],
    ]),
  mic: props.buildMic,
  carton: props.buildCarton,
  cartonBitten: (b) => props.buildCarton(b, 1),
  cartonEaten: (b) => props.buildCarton(b, 2),
  flap: props.buildFlap,
  gull: buildGull,
  gullHead: buildGullHead,
  pickleLid: (b) => cyl(b, 0.035, 0, 0.016, 22, 0x3a8a4a),
  mug: (b) => cup(b, 0xd84a3a),
  /** From a spout down to what is filled: a unit long. */
  stream: (b) => b.prism(10, 0.006, 0.006, -1, 0.009, 0.009, 0, white, { flat: false }),
  /** Hangs from a fork. */
  strands(b) {
    // Seven strands side by side, from -0.012 to 0.012, hanging down from the origin. The basic
    // length is 7 × 0.012 = 0.084; a third of a cycle each gets nothing, 8 or 16 percent more, so
    // the ends are uneven.
    for (let at = 0; at < 7; at++) {
      const x = -0.012 + at * 0.004;
      const points = Array.from({ length: 8 }, (_, k) => [
        x + 0.004 * Math.sin(k * 1.3 + at),
        -k * 0.012 * (1 + 0.08 * (at % 3)),
        0.003 * Math.cos(k * 1.1 + at * 2),
      ]);
      K.tube(
        b,
        points,
        points.map(() => 0.0017),
        5,
        at % 2 ? 0xe8c88a : 0xd8b06a,
      );
    }
  },
  /** What is written on the front of a basin. */
  sign: (b) =>
    b.quad([-0.042, -0.025, 0], [0.042, -0.025, 0], [0.042, 0.025, 0], [-0.042, 0.025, 0], white, [
      [0.3, 0],
      [0.7, 0],
      [0.7, 1],
      [0.3, 1],
    ]),
  heap: (b) => K.spherePatch(b, 0.03, 0.011, 0.026, -Math.PI, Math.PI, 0, Math.PI / 2, 16, 4, 0xe8e0c8),
};

/**
 * Makes everything in steps and yields how far it has come, so that the caller can let the page
 * breathe between them. The props are the return value, not a yielded one: the generator must be
 * run to its end.
 */
export function* buildProps(r: Renderer): Generator<number, Props> {
  const T = new TextureTable(r, surfaces);
  const keys = Object.keys(surfaces);
  for (const [at, key] of keys.entries()) {
    // The result is dropped on purpose; what counts is that the texture is asked for now and not
    // in the middle of the film.
    T.get(key);
    // Textures fill the first 0.6 of the progress, with a pause after every fourth: of 40 keys,
    // the one at 20 yields 0.3.
    if (at % 4 === 0) yield (0.6 * at) / keys.length;
  }
  const made: Record<string, Mesh> = {};
  for (const [name, fill] of Object.entries(things)) made[name] = r.build(fill);
  yield 0.75;
  // The first two numbers of each kind are radius and height, in the order buildJar wants them.
  const jars = Object.fromEntries(
    Object.entries(props.jarKinds).map(([kind, [R, h, body, lid, content]]) => [
      kind,
      props.buildJar(r, R, h, body, lid, content),
    ]),
  ) as Record<JarKind, props.Jar>;
  const seeds = [1, 2, 3, 4, 5];
  return {
    T,
    fry: props.buildFryPan(r),
    sauce: props.buildSaucepan(r),
    box: props.buildBox(r),
    bowl: props.buildBowl(r),
    jars,
    can: props.buildCan(r),
    tomato: props.buildTomato(r),
    chunks: seeds.map((seed) => props.chunkMesh(r, seed)),
    wedges: seeds.map((seed) => props.wedgeMesh(r, seed)),
    things: made,
    lights: props.treeLights(),
    display: new KeyedPicture(r, 128, 64),
    quad: r.build((b) => b.quad([-0.5, -0.5, 0], [0.5, -0.5, 0], [0.5, 0.5, 0], [-0.5, 0.5, 0], white)),
    ground: r.build((b) => b.quad([-0.5, 0, 0.5], [0.5, 0, 0.5], [0.5, 0, -0.5], [-0.5, 0, -0.5], white)),
    disc: r.build((b) => disc(b, 1, 0, 32, white)),
  };
}

const faceOfTomato: TexturePainter = (ctx, w, h) => cutFace(ctx, w, h);
/** The inside of a tomato. */
export function cutFace(ctx: CanvasRenderingContext2D, w: number, h: number): void {
  // Every later spot covers what is under it, so the calls go from the flesh to the core.
  const dot = (x: number, y: number, rx: number, ry: number, turn: number, colour: string) => {
    ctx.fillStyle = colour;
    ctx.beginPath();
    ctx.ellipse(x, y, rx, ry, turn, 0, 2 * Math.PI);
    ctx.fill();
  };
  ctx.fillStyle = '#e84a34';
  ctx.fillRect(0, 0, w, h);
  dot(w / 2, h / 2, 0.47 * w, 0.47 * w, 0, '#c8281a');
  for (let i = 0; i < 4; i++) {
    // Four chambers, a quarter turn apart, with a small offset so that they do not stand square to
    // the picture.
    const a = (i * Math.PI) / 2 + 0.4;
    dot(w * (0.5 + 0.24 * Math.cos(a)), h * (0.5 + 0.24 * Math.sin(a)), 0.13 * w, 0.09 * h, a, '#f07a5a');
  }
  for (let i = 0; i < 16; i++) {
    const a = (i * Math.PI) / 8;
    // Seeds sit on nearly the same ring as the chambers. Their size is in pixels and does not grow
    // with the picture.
    dot(w * (0.5 + 0.25 * Math.cos(a)), h * (0.5 + 0.25 * Math.sin(a)), 3, 2, a, '#f4e8a0');
  }
  dot(w / 2, h / 2, 0.06 * w, 0.06 * w, 0, '#fff');
}

/**
 * Draws one stage at a time from the props built beforehand. draw first paints the set, then lets
 * the shadows fall on it, then draws the objects, and lays the steam over all. The objects go
 * through the same methods twice, once as shadows and once as themselves; the field shade tells
 * the two passes apart. So whatever is added to objects throws a shadow too, unless put or content
 * leaves it out.
 */
export class Sets {
  private readonly r: Renderer;
  private readonly P: Props;
  private readonly hands: HandDrawer;
  private readonly cat: CatDrawer;
  private readonly tomatoFace: Texture;
  private readonly sunlight: Texture;

  constructor(r: Renderer, P: Props) {
    this.r = r;
    this.P = P;
    this.hands = new HandDrawer(r);
    this.cat = new CatDrawer(r);
    this.sunlight = r.texture(256, sunCookie, { clamp: true });
    this.tomatoFace = r.texture(128, faceOfTomato, { clamp: true });
  }

  /** What everything is drawn with while it throws its shadow. */
  private shade: DrawOptions | undefined;
  /**
   * Nearly every mesh passes here. In the shadow pass the caller's options only decide whether the
   * mesh takes part; it is then drawn with shade instead. The walls of the box with alpha 0.22
   * drop out, its lip with 0.7 and a jar's glass with 0.35 stay in.
   */
  private put(mesh: Mesh, M: Matrix | null, options: DrawOptions = {}): void {
    if (!this.shade) this.r.draw(mesh, M, options);
    // Light throws none, and clear plastic hardly any.
    else if (!options.additive && !(options.blend && (options.alpha ?? 1) < 0.3)) this.r.draw(mesh, M, this.shade);
  }

  private tex(key: TextureKey): Texture | null {
    return this.P.T.get(key);
  }
  /**
   * Without a matrix the mesh stays where it was built, which suits the fixed parts of a set. A
   * texture key wins over a texture in the options.
   */
  private thing(name: string, M: Matrix | null = null, tex?: TextureKey, options: DrawOptions = {}): void {
    this.put(this.P.things[name]!, M, tex ? { ...options, texture: this.tex(tex) } : options);
  }

  // ── Vessels ──

  private content(kind: 'box' | 'round', M: Matrix, layers: readonly Layer[] = []): void {
    const { P } = this;
    // Fillings throw no shadow, not even opaque ones; the vessel around them does.
    if (this.shade) return;
    for (const {
      tex,
      y,
      r: radius = 1,
      scale = 1,
      alpha,
      add,
      scroll,
      dx = 0,
      dz = 0,
      sx = 1,
      sz = 1,
      tint,
    } of layers) {
      if (alpha <= 0.001) continue;
      // Three ways to draw: added light, then see-through, then solid. Oil with alpha 0.5 is
      // blended, while water with alpha 1 is drawn solid and hides what is below.
      const options: DrawOptions = {
        texture: this.tex(tex),
        uvScroll: scroll ?? [0, 0],
        spec: [0.25, 20],
        ...(tint && { tint }),
        ...(add ? { additive: true, alpha, noFog: true } : alpha < 0.999 ? { blend: true, alpha } : {}),
      };
      const place = M4.translate(dx, y, dz);
      // In the box a layer has the outline of the box and heeds scale; in round vessels it is a
      // disc and heeds radius, sx and sz.
      if (kind === 'box') this.put(P.box.content, M4.chain(M, place, M4.scale(scale, 1, scale)), options);
      else this.put(P.disc, M4.chain(M, place, M4.scale(radius * sx, 1, radius * sz)), options);
    }
  }

  private chunksOf(M: Matrix, list: readonly Chunk[] = []): void {
    const { P } = this;
    for (const { kind = 'chunk', i = 0, p, yaw = 0, tilt = 0, s = 1, tint, sticker = 0 } of list) {
      // Read from the right: scaled, tilted, turned, moved, and then carried along by the vessel.
      // The place p is therefore in the vessel's own measure.
      const place = M4.chain(M, M4.translate(p[0]!, p[1]!, p[2]!), M4.rotY(yaw), M4.rotZ(tilt), M4.scale(s));
      const own = tint ? { tint } : {};
      // A tint of its own reaches wedges and plain chunks. Tomatoes and halves ignore it, and a
      // lump has a fixed one. Numbers wrap around the five shapes, so piece 7 of the frying pan
      // has the shape at index 2.
      if (kind === 'tomato') this.put(P.tomato.whole, place, { spec: [0.3, 20] });
      else if (kind === 'half') this.half(place);
      else if (kind === 'wedge') this.put(P.wedges[i % P.wedges.length]!, place, own);
      else this.put(P.chunks[i % P.chunks.length]!, place, kind === 'lump' ? { tint: [1.6, 0.42, 0.26] } : own);
      if (sticker > 0.01) {
        // Placed from the vessel and not from the piece, so the sticker lies level on top however
        // the piece is turned or tilted. The value of sticker is also its size, so it can grow in.
        const up = M4.chain(
          M,
          M4.translate(p[0]!, p[1]! + 0.0172 * s, p[2]!),
          M4.rotY(0.2 * Math.sin(i * 9)),
          M4.scale(0.021 * sticker, 1, 0.021 * sticker),
        );
        this.put(P.ground, up, { texture: this.tex('sticker'), blend: true, noFog: true });
      }
    }
  }
  /**
   * Skin and cut face share one matrix, and only the face has the painted inside.
   */
  private half(place: Matrix): void {
    this.put(this.P.tomato.half, place, { spec: [0.3, 20] });
    this.put(this.P.tomato.face, place, { texture: this.tomatoFace, spec: [0.2, 16] });
  }

  private pan(
    meshes: props.Pan,
    state: Vessel | undefined,
    M: Matrix,
    { rim, handle }: { rim: number; handle: number },
    high: number,
  ): void {
    // A hidden pan loses its contents and its handle as well.
    if (!state || state.hide) return;
    this.put(meshes.outer, M, { texture: this.tex(meshes.tex as TextureKey), spec: [0.2, 16] });
    this.put(meshes.inner, M, { texture: this.tex(meshes.texIn as TextureKey), spec: [0.15, 12] });
    // Moved out to the rim first and then turned, so the angle swings the handle around the pan.
    this.put(meshes.handle, M4.chain(M, M4.rotY(handle), M4.translate(0, high, rim)), { spec: [0.2, 16] });
    this.content('round', M, state.layers);
    this.chunksOf(M, state.chunks);
  }
  private fry(f: Vessel | undefined): void {
    this.pan(this.P.fry, f, panMatrix(f?.M, 0), { rim: FRY.rim - 0.006, handle: FRY.handle }, 0.04);
  }
  private sauce(s: Vessel | undefined): void {
    // The usual place beside the frying pan, on the second ring. A matrix in the state replaces
    // it, which is how the same pot gets onto the bed.
    const M = panMatrix(s?.M ?? M4.translate(0.32, 0, 0.014), 0);
    this.pan(this.P.sauce, s, M, { rim: SAUCE.rim - 0.004, handle: SAUCE.handle }, 0.085);
  }

  private container(b: BoxState | undefined): void {
    if (!b || b.hide) return;
    const { P } = this;
    const M = b.M ?? M4.ident();
    // The contents come before the walls: those are blended, and what should shine through them
    // must already be in the picture.
    this.content('box', M, b.layers);
    this.chunksOf(M, b.chunks);
    if (b.squiggle)
      this.thing('squiggle', M4.chain(M, M4.translate(0, b.squiggle.y, 0), M4.scale(b.squiggle.s, 1, b.squiggle.s)));
    this.put(P.box.walls, M, { blend: true, alpha: 0.22, spec: [0.4, 20] });
    this.put(P.box.lip, M, { blend: true, alpha: 0.7, spec: [0.4, 20] });
  }

  private bowl(b: BowlState | undefined): void {
    if (!b || b.hide) return;
    const { P } = this;
    const M = b.M ?? M4.ident();
    this.put(P.bowl.outer, M, { spec: [0.3, 20] });
    this.put(P.bowl.inner, M, { spec: [0.2, 20] });
    this.put(P.bowl.rim, M);
    if (b.brick) {
      const { yaw = 0.1, seasoning, sunk = 0 } = b.brick;
      // sunk lowers the brick and the seasoning on it by the same amount, so they go down
      // together.
      const place = M4.chain(M, M4.translate(0, BOWL.floor + 0.002 - sunk, 0), M4.rotY(yaw));
      this.thing('brick', place, 'noodles');
      if (seasoning) {
        const top = M4.chain(M, M4.translate(0, BOWL.floor + 0.028 - sunk, 0), M4.rotY(0.1), M4.scale(0.08, 1, 0.08));
        this.put(P.ground, top, { texture: this.tex('seasoning'), blend: true });
      }
    }
    // Pieces before layers, so that a see-through layer lies over those that are under its
    // surface.
    this.chunksOf(M, b.chunks);
    this.content('round', M, b.layers);
  }

  private jar({ kind, jarKind, label, M, fill = 1, lid = true }: JarState): void {
    const { P } = this;
    // jarKind wins over kind, and plain jar is left when both are missing.
    const name = jarKind ?? kind ?? 'jar';
    const jar = P.jars[name];
    // Stretched from the bottom up, so 0.5 fills half the height. At 0 the filling is skipped,
    // since a flat one would still show.
    if (jar.fill && fill > 0) this.put(jar.fill, M4.mul(M, M4.scale(1, fill, 1)));
    if (name === 'pickles')
      for (const p of PICKLES)
        this.put(P.tomato.whole, M4.chain(M, M4.translate(p[0], p[1], p[2]), M4.scale(0.72)), { spec: [0.3, 20] });
    if (label) this.put(jar.label, M, { texture: this.tex(label) });
    // Blended, so it follows the filling, the tomatoes and the label that are seen through it.
    this.put(jar.glass, M, { blend: true, alpha: name === 'jarPaste' ? 0.9 : 0.35, spec: [0.6, 30] });
    if (lid) this.put(jar.lid, M4.mul(M, M4.translate(0, jar.h, 0)), { spec: [0.3, 20] });
  }

  private can({ label, M, open, fill = 0.78, pieces = [] }: CanState): void {
    const { P } = this;
    this.put(P.can.tin, M, { spec: [0.5, 24] });
    this.put(P.can.label, M, { texture: this.tex(label), spec: [0.15, 16] });
    // A closed can ends here: fill and pieces mean nothing until it is open.
    if (!open) {
      this.put(P.can.lid, M, { texture: this.tex('lid'), spec: [0.5, 24] });
      return;
    }
    this.put(P.can.opened, M, { spec: [0.4, 20] });
    // The level is a share of the height. The pieces are placed from this surface and not from the
    // bottom, so they float and sink with it; that is why their heights are a few millimetres.
    const y = CAN.h * fill;
    this.content('round', M, [{ tex: 'broth', y, r: CAN.r - 0.003, alpha: 1 }]);
    this.chunksOf(M4.mul(M, M4.translate(0, y, 0)), pieces);
  }

  steam(cam: Camera, list: readonly Puff[] = [], tint?: readonly number[]): void {
    // Taken once for all puffs, which are turned to the camera so that none is seen from its edge.
    const axes = axesOf(cam);
    for (const { p, k, a } of list)
      this.put(this.P.quad, facing(axes, p, k), {
        texture: this.tex('steam'),
        additive: true,
        alpha: a,
        noFog: true,
        glows: true,
        ...(tint && { tint }),
      });
  }

  // ── Hands and what they hold ──

  private tool(rig: HandRig, kind: 'spoon' | 'fork' | 'spatula', load?: string): void {
    const length = { spoon: 0.19, fork: 0.185, spatula: 0.25 }[kind];
    const M = toolPlace(rig, length);
    this.thing(kind, M, undefined, { spec: [0.4, 24] });
    if (!load) return;
    const end = M4.mul(M, M4.translate(0, kind === 'fork' ? -0.002 : -0.009, kind === 'fork' ? -0.18 : -0.175));
    // Just the place of the tip, without the turn of the tool, so that noodles hang straight down
    // however the fork is held.
    const at = M4.translate(end[12]!, end[13]!, end[14]!);
    // Strands and pieces use the upright place. Soup and cream use the matrix of the tool itself,
    // since their surface must stay inside the spoon. Any other word, such as chunk, gives a plain
    // piece.
    if (load === 'noodles') this.thing('strands', at);
    else if (load === 'soup' || load === 'cream')
      this.content('round', M4.mul(M, M4.translate(0, 0, -0.175)), [
        { tex: load === 'soup' ? 'soup' : 'creamy', y: -0.0085, r: 0.0195, sz: 1.28, alpha: 1 },
      ]);
    else if (load === 'tomato') this.chunksOf(at, [{ kind: 'tomato', p: [0, 0.006, 0], s: 0.7 }]);
    else if (load === 'salad') this.chunksOf(at, [{ kind: 'lump', i: 2, p: [0, 0.004, 0], s: 0.8 }]);
    else this.chunksOf(at, [{ i: 1, p: [0, 0.006, 0], s: 0.9, yaw: 0.7 }]);
  }

  private hand(rig: HandRig): void {
    // The hand is handed shade directly, because it is not drawn through put.
    this.hands.draw(rig, this.tex('tattoo'), this.shade);
    for (const prop of rig.props) {
      const { kind, turn = 0 } = prop;
      if (kind === 'spoon' || kind === 'fork' || kind === 'spatula') this.tool(rig, kind, prop.load);
      else if (kind === 'can')
        this.can({
          label: prop.label ?? 'canNatural',
          M: cupPlace(rig, CAN.r, CAN.h, turn),
          ...(prop.open && { open: true }),
          ...(prop.fill !== undefined && { fill: prop.fill }),
          ...(prop.pieces && { pieces: prop.pieces }),
        });
      else if (kind === 'jar') {
        const name = prop.jarKind ?? 'jar';
        const { R, h } = this.P.jars[name];
        // fill and lid are compared with undefined because 0 and false mean something here: the
        // jar in the fourth shot has lid false, and a plain test for truth would put its lid back
        // on.
        this.jar({
          jarKind: name,
          M: cupPlace(rig, R, h, turn, prop.grab),
          ...(prop.label && { label: prop.label }),
          ...(prop.fill !== undefined && { fill: prop.fill }),
          ...(prop.lid !== undefined && { lid: prop.lid }),
        });
      } else if (kind === 'pouch') {
        // Held like a thin cylinder, 0.013 in radius and 0.2 high; both sides share the matrix.
        const M = cupPlace(rig, 0.013, 0.2, turn);
        this.thing('pouch', M, undefined, { spec: [0.2, 16] });
        this.thing('pouchFront', M, 'mayo', { spec: [0.2, 16] });
      } else this.heldHalf(rig);
    }
  }
  /** Lies in the fingers, its cut side to whoever looks. */
  heldHalf(rig: HandRig): void {
    // A place in the measure of the hand, mirrored between left and right.
    const at = M4.point(rig.matrix, [rig.side === 'R' ? -0.008 : 0.008, 0.1, 0.04]);
    const y = V3.norm(rig.front ?? V3.mul(rig.dir, -1));
    // Crossing with the upward axis gives nothing when y itself points up: [0, 1, 0] with [0, 1,
    // 0] is zero. Near that case depth is taken instead, so there is always a usable side.
    const x = V3.norm(V3.cross(y, Math.abs(y[1]) > 0.9 ? [0, 0, 1] : [0, 1, 0]));
    this.half(basisM(at, x, y, V3.cross(x, y)));
  }

  // ── Whole sets ──

  private stove(st: Stage): void {
    const { P } = this;
    this.thing('counter', null, 'wood');
    this.thing('backsplash', null, 'tiles');
    this.thing('hobFrame', null);
    this.thing('hobGlass', null, 'glass', { spec: [0.5, 30] });
    // Each entry is x, z, width, alpha and a stretch in depth. The first is 0.3 wide and 0.3 × 0.4
    // = 0.12 deep. It lies 1.5 millimetres above the glass and only adds light.
    for (const [x, z, size, alpha, stretch = 1] of st.refl ?? [])
      this.put(P.ground, M4.chain(M4.translate(x!, 0.0015, z!), M4.scale(size!, 1, size! * stretch)), {
        texture: this.tex('reflection'),
        additive: true,
        alpha: alpha!,
        noFog: true,
        glows: true,
      });
  }

  private table(st: Stage): void {
    this.thing('kitchen');
    const { pane } = hourAt(st.t);
    this.thing('pane', null, undefined, { flat: [pane[0]!, pane[1]!, pane[2]!, 1] });
    if (st.t > 205) this.thing('opposite');
    this.thing('cloth', null, st.feltTex ?? 'felt');
    if (st.board) {
      const { M, chunks, onion } = st.board;
      this.thing('boardMesh', M, 'board');
      this.chunksOf(M, chunks);
      if (onion) {
        // Close to the edge, but on the board.
        const place = M4.chain(M, M4.translate(onion[0]!, 0.018 + onion[1]!, Math.min(onion[2]!, 0.112)));
        this.thing('heap', place);
        // The heap is 0.011 high, so the picture at 0.0114 just clears its top.
        const bits = M4.chain(place, M4.translate(0, 0.0114, 0), M4.scale(0.062, 1, 0.054));
        this.put(this.P.ground, bits, { texture: this.tex('onion'), blend: true });
      }
    }
  }

  private micro({ micro, bowl }: Stage): void {
    // This set must bring its micro record, while the bowl may be missing.
    const { shows, spin, burst } = micro!;
    this.thing('cavity', null, burst > 0 ? 'splatter' : 'wallWhite', burst > 0 ? {} : { tint: [0.95, 0.95, 0.9] });
    this.thing('front');
    // The text is both what is written and the key of the picture, so a different text asks for a
    // different picture.
    const screen = this.P.display.show(shows, (ctx, w, h) => {
      ctx.fillStyle = '#0a1a12';
      ctx.fillRect(0, 0, w, h);
      text(ctx, shows, w / 2, h / 2 + 2, `700 ${h * 0.62}px monospace`, '#4affa0', 'center');
    });
    // Through put and not thing, because this texture has no key in the table.
    this.put(this.P.things.display!, null, { texture: screen, glows: true });
    // The turning point is half way into the cavity, 0.3 deep. Plate and bowl share this matrix
    // and so spin together; the bowl's own matrix applies within it.
    const turn = M4.chain(M4.translate(0, 0, -0.15), M4.rotY(spin));
    this.bowl(bowl && { ...bowl, M: M4.chain(turn, M4.translate(0, 0.016, 0), bowl.M ?? M4.ident()) });
    // After the bowl, because the plate is see-through.
    this.thing('plate', turn, undefined, { blend: true, alpha: 0.55 });
  }

  private phone(st: Stage): void {
    const { P } = this;
    this.thing('wall', null, 'tiles');
    this.thing('phoneStove');
    const M = st.potM ?? M4.ident();
    // The saucepan's meshes once more, with a tint in place of the texture and without the handle.
    this.put(P.sauce.outer, M, { tint: [2.6, 0.9, 0.7], spec: [0.3, 20] });
    this.put(P.sauce.inner, M, { tint: [1.3, 1.25, 1.2] });
    this.content('round', M, st.potLayers);
    if (st.mug) this.thing('mug', st.mug);
  }

  private room(st: Stage): void {
    this.thing('room', null, 'wallWhite');
    this.thing('floor', null, 'wood');
    this.thing('bed', null, 'floral');
    this.thing('bedParts');
    // A missing tree counts as one that is there; only false turns it off. Then the window takes
    // the colour of the hour, otherwise a fixed near white.
    this.thing('window', null, undefined, {
      flat: st.tree === false ? [...hourAt(st.t).pane, 1] : [0.96, 0.97, 1, 1],
    });
    this.thing('windowFrame');
    // It has come down before, and never hangs straight.
    this.thing('painting', M4.chain(M4.translate(1.1, 1.7, -1.97), st.painting ?? M4.rotZ(0.05)));
    this.thing('deskChair', M4.chain(M4.translate(0.05, 0, -0.35), M4.rotY(0.1)));
    if (st.tree !== false) this.thing('mic', M4.translate(-0.9, 0, -0.5));
  }
  private roomExtras(st: Stage): void {
    const { P } = this;
    if (st.tree !== false) {
      const M = M4.translate(-1.45, 0, 0.6);
      this.thing('tree', M, 'needles');
      // Lights are given in the measure of the tree and must be moved with it. Their quads keep
      // facing forwards and are not turned to the camera.
      for (const { p, colour, phase } of P.lights) {
        const at = M4.point(M, p);
        this.put(P.quad, M4.chain(M4.translate(...at), M4.scale(0.035, 0.035, 1)), {
          texture: this.tex('glow'),
          additive: true,
          tint: colour,
          noFog: true,
          glows: true,
          alpha: (0.55 + 0.45 * Math.sin(2.3 * st.t + phase)) * (st.lights ?? 1),
        });
      }
    }
    if (st.chair !== false) this.thing('chairMesh', st.chairM ?? M4.translate(0.1, 0, 1.75));
    // Borrows the method of the stove; with a matrix and no layers, the pot is empty.
    if (st.potOnBed) this.sauce({ M: st.potOnBed });
  }

  /** The light of a moment, with the window on the table as long as the sun is there. */
  lightOf({ set, env, t }: Stage): Lighting {
    const { sun } = hourAt(t);
    // Without enough sun, or without a direction to throw it from, the stage's own light goes back
    // unchanged.
    if (set !== 'table' || sun < 0.02 || !env.sunDir) return env;
    return { ...env, cookie: { tex: this.sunlight, dir: env.sunDir, center: [0.1, 0, 0], half: 0.62, strength: sun } };
  }

  /**
   * The order matters: shadows need the surfaces they fall on, the objects then stand over their
   * shadows, and steam adds its light to what is behind it. Any name but the first four is drawn
   * as the room.
   */
  draw(st: Stage): void {
    if (st.set === 'stove') this.stove(st);
    else if (st.set === 'table') this.table(st);
    else if (st.set === 'micro') this.micro(st);
    else if (st.set === 'phone') this.phone(st);
    else {
      this.room(st);
      this.roomExtras(st);
    }
    this.shadows(st);
    this.objects(st);
    this.steam(st.camera, st.steam, st.smell);
  }

  /** Whatever stands on something, lies on it, or reaches over it. */
  private objects(st: Stage): void {
    // The pans belong to the stove alone; the pot in the phone set is drawn with its set and so
    // throws no shadow from here.
    if (st.set === 'stove') {
      this.fry(st.fry);
      this.sauce(st.sauce);
    }
    if (st.set === 'table') this.bowl(st.bowl);
    for (const { mesh, M, tex, blend, tint } of st.things ?? [])
      this.thing(mesh, M, tex, { ...(blend && { blend }), ...(tint && { tint }) });
    for (const can of st.cans ?? []) this.can(can);
    if (st.cat) this.cat.draw(st.cat, this.tex('tabby'), this.shade);
    for (const rig of st.hands) this.hand(rig);
    // Just the tomato half: the hand that holds it is not drawn by this line.
    for (const { rig } of st.handProps ?? []) this.heldHalf(rig);
    // What one can see through comes last.
    for (const jar of st.jars ?? []) this.jar(jar);
    if (st.set === 'table') this.container(st.box);
  }
  private shadows(st: Stage): void {
    // Without a direction of light there is no shadow.
    const { sunDir: dir } = st.env;
    // In a room only the cat is near enough to what is under it.
    const height = st.set === 'room' ? st.cat?.M[13] : st.set === 'micro' ? undefined : 0;
    if (!dir || height === undefined) return;
    throwShadows(
      this.r,
      floorAt(height),
      { dir },
      (options) => {
        // From here on put draws everything with these options. The field must be empty again
        // before draw goes on to the objects, or they would appear as shadows a second time.
        this.shade = options;
        this.objects(st);
        this.shade = undefined;
      },
      0.34,
    );
  }

  /** The arms of somebody who is drawn elsewhere. */
  drawRig(rig: HandRig): void {
    // Call this outside the shadow pass: it draws the hand and what it holds, and adds no shadow
    // of its own.
    this.hand(rig);
  }
}
