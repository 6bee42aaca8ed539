// A drawn girl with a game pad. She stands on the floor and faces +z; her face is laid on her head.
import { lerp } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { boneM, ik, loft } from '#kits/films/rig.ts';
import type { TextureTable } from '#kits/films/textures.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { drawToon, type Toon, toonOf } from '../kit/outline.ts';

/**
 * Radius of the head, and the unit for the skin, hair, ribbon and face: their numbers are
 * multiples of it, so they grow together. Body, hands and pad are in plain units and do not follow
 * it.
 */
const R = 0.125;
const SKIN = 0xfbdcc6;
const SKIN_SH = 0xe8b49c;
const HAIR = 0xd2603a;
const BLUE = 0x2a54b0;

/** A flat colour as on film: mostly its own light, and a little of the room's. */
const cel = (colour: Colour, factor = 1): number[] => [...readColour(shade(colour, factor)).slice(0, 3), 0.55];

/**
 * Works around the middle of the skull, with the face towards +z. `ball` takes its place and its
 * half sizes in shares of R.
 */
export function buildHead(b: Builder): void {
  const ball = (at: readonly number[], size: readonly number[], cells: readonly [number, number], colour: Colour) =>
    b.at(at[0]! * R, at[1]! * R, at[2]! * R, () =>
      b.ellipsoid(size[0]! * R, size[1]! * R, size[2]! * R, ...cells, cel(colour)),
    );
  ball([0, 0, 0], [1, 1, 0.94], [16, 12], SKIN);
  ball([0, -0.5, 0.08], [0.74, 0.6, 0.62], [12, 8], SKIN);
  ball([0, -0.9, 0.3], [0.28, 0.22, 0.2], [8, 5], SKIN);
  ball([0.95, -0.05, -0.12], [0.12, 0.22, 0.14], [6, 4], SKIN_SH);
  ball([0, -0.24, 0.925], [0.035, 0.03, 0.05], [6, 4], SKIN_SH);
  // The neck belongs to the head and turns with it. It reaches down to -2.15 R, which is about
  // 1.07 above the floor once the head sits at HEAD_Y, well inside the blouse that ends at 1.15;
  // so no gap opens when she nods.
  b.at(0, -1.25 * R, -0.25 * R, () =>
    b.prism(8, 0.3 * R, 0.28 * R, -0.9 * R, 0.34 * R, 0.3 * R, 0.2 * R, cel(SKIN_SH)),
  );
}
export function buildRibbon(b: Builder): void {
  b.push(M4.translate(0.35 * R, 1.08 * R, -0.82 * R), M4.rotZ(-0.35));
  b.ellipsoid(0.2 * R, 0.16 * R, 0.14 * R, 8, 5, cel(BLUE));
  for (const side of [-1, 1])
    b.at(side * 0.48 * R, 0.1 * R, 0, () =>
      b.ellipsoid(0.42 * R, 0.26 * R, 0.1 * R, 8, 5, cel(BLUE, side > 0 ? 0.82 : 1)),
    );
  b.pop();
}
/**
 * `s` mirrors the hand: it flips the thumb and the shift of the fingers, while `at` and `ang` have
 * to be mirrored by the caller.
 */
export function buildHand(b: Builder, at: readonly number[], ang: number, s: 1 | -1): void {
  b.push(M4.translate(at[0]!, at[1]!, at[2]!), M4.rotZ(ang));
  b.ellipsoid(0.03, 0.026, 0.02, 10, 6, cel(SKIN));
  for (let finger = 0; finger < 4; finger++) {
    b.push(M4.translate(0.008 * s + 0.013 * (finger - 1.5), 0.016, 0.012), M4.rotX(-1.3));
    b.prism(6, 0.0065, 0.006, 0, 0.006, 0.0055, 0.024, cel(SKIN));
    b.pop();
  }
  // The thumb points to the middle of the pad. For s = 1 and a hand at x = 0.072 its root comes to
  // about 0.05, beside the buttons around 0.048.
  b.push(M4.translate(-0.026 * s, 0.008, 0.012), M4.rotZ(1.1 * s));
  b.prism(6, 0.0075, 0.007, 0, 0.0065, 0.006, 0.026, cel(SKIN_SH));
  b.pop();
  b.pop();
}
export function buildPad(b: Builder): void {
  const grey = cel(0xc8ccd4);
  b.ellipsoid(0.07, 0.03, 0.022, 14, 6, grey);
  for (const side of [-1, 1]) {
    b.push(M4.translate(side * 0.065, -0.028, 0), M4.rotZ(side * 0.35));
    b.ellipsoid(0.026, 0.048, 0.022, 10, 6, grey);
    b.pop();
    b.at(side * 0.048, 0.006, 0.02, () => b.ellipsoid(0.022, 0.018, 0.006, 10, 4, cel(0xa0a4ae)));
  }
  // Four boxes, each 0.01 away from (-0.048, 0.006), make a cross; the coloured buttons below
  // mirror that layout on the other side.
  for (const [x, y] of [
    [-0.048, 0.016],
    [-0.048, -0.004],
    [-0.058, 0.006],
    [-0.038, 0.006],
  ] as const)
    b.at(x, y, 0.026, () => b.box(0.008, 0.008, 0.006, cel(0x6a6e78)));
  for (const [x, y, colour] of [
    [0.048, 0.016, 0x40a080],
    [0.048, -0.004, 0x5070c0],
    [0.058, 0.006, 0xd05060],
    [0.038, 0.006, 0xc070b0],
  ] as const)
    b.at(x, y, 0.026, () => b.ellipsoid(0.005, 0.005, 0.003, 6, 3, cel(colour)));
  b.at(0, 0, 0.022, () => b.box(0.02, 0.006, 0.004, cel(0x6a6e78)));
}

/** A cap, a fringe of pointed strands, and two locks that nobody has ever put behind an ear. */
function buildHair(b: Builder): void {
  const lock = (points: readonly (readonly number[])[], radii: readonly number[], tone = 1) =>
    K.tube(
      b,
      points.map((point) => point.map((part) => part * R)),
      radii.map((radius) => radius * R),
      7,
      cel(HAIR, tone),
    );
  // Yaw 0 is the face, so this patch runs round the back from 0.85 to just short of a full turn
  // and leaves the front free. The next one closes the front above pitch 0.62; it overlaps by 0.05
  // on both sides and is slightly smaller, so the two do not lie in one surface.
  K.spherePatch(b, 1.07 * R, 1.08 * R, 1.03 * R, 0.85, 2 * Math.PI - 0.85, -0.75, Math.PI / 2, 22, 10, cel(HAIR));
  K.spherePatch(b, 1.06 * R, 1.08 * R, 1.02 * R, -0.9, 0.9, 0.62, Math.PI / 2, 10, 6, cel(HAIR, 1.05));
  for (let strand = 0; strand < 9; strand++) {
    const yaw = lerp(-0.92, 0.92, strand / 8);
    // Uneven tips without chance: strand 0 ends at pitch 0.3, strand 1 near 0.13, and a rebuilt
    // head has the same fringe.
    const end = 0.2 + 0.1 * Math.cos(strand * 2.4);
    const on = (pitch: number, k: number) => [
      Math.sin(yaw) * Math.cos(pitch) * k,
      Math.sin(pitch) * k,
      Math.cos(yaw) * Math.cos(pitch) * k,
    ];
    // From high on the cap down to the forehead. The last radius is almost nothing, which makes
    // the point.
    lock([on(1.1, 0.98), on(0.72, 1.02), on(end, 1.03)], [0.2, 0.19, 0.015], strand % 2 ? 1.08 : 0.97);
  }
  for (const side of [-1, 1])
    lock(
      [
        [side * 0.93, 0.35, 0.32],
        [side * 1.06, -0.5, 0.3],
        [side * 0.95, -1.5, 0.38],
        [side * 0.84, -2, 0.42],
      ],
      [0.16, 0.19, 0.12, 0.01],
    );
  // What hangs down her back.
  b.push(M4.translate(0, 0, -0.5 * R));
  // Rings go from the tip upwards, darker towards the bottom. As part of the head mesh, this hair
  // swings with each turn of the head.
  loft(
    b,
    [
      { y: -3.6 * R, rx: 0.5 * R, rz: 0.12 * R, cz: -0.2 * R, col: cel(HAIR, 0.8) },
      { y: -2.2 * R, rx: 1.02 * R, rz: 0.3 * R, cz: -0.14 * R, col: cel(HAIR, 0.86) },
      { y: -0.7 * R, rx: 1.05 * R, rz: 0.5 * R, col: cel(HAIR, 0.92) },
      { y: 0.3 * R, rx: 0.95 * R, rz: 0.5 * R, col: cel(HAIR) },
    ],
    16,
    { capBottom: true },
  );
  b.pop();
}

/** How high the middle of her head is, and where she holds the pad. */
export const HEAD_Y = 1.34;
/**
 * Measured from the floor between her feet. `Mien.pad` is added to it: [0, 0.02, 0] lifts the pad
 * to 0.99.
 */
export const PAD = [0, 0.97, 0.27] as const;

/**
 * Legs, skirt, blouse and collar, with y = 0 at the floor. Arms are not in here, because they have
 * to follow the pad and are placed anew in `draw`.
 */
function buildBody(b: Builder): void {
  const [blouse, skirt] = [cel(0xf6f4f0), cel(BLUE)];
  for (const side of [-1, 1]) {
    b.at(side * 0.055, 0, 0, () => {
      b.prism(10, 0.036, 0.04, 0.06, 0.05, 0.054, 0.62, cel(SKIN));
      // The sock must stay just wider than the leg inside it. At its top, y = 0.34, the leg has
      // grown to 0.043 by 0.047 and the sock is 0.044 by 0.048; a thicker leg would show through.
      b.prism(10, 0.041, 0.045, 0.05, 0.044, 0.048, 0.34, cel(0xf8f8fa));
      b.at(0, 0.035, 0.03, () => b.ellipsoid(0.042, 0.036, 0.082, 10, 6, cel(0x5a2e24)));
    });
  }
  const ring = (y: number, rx: number, rz: number, col: Colour) => ({ y, rx, rz, col });
  loft(b, [ring(0.5, 0.21, 0.19, skirt), ring(0.62, 0.16, 0.14, skirt), ring(0.76, 0.092, 0.076, skirt)], 18, {
    capBottom: true,
  });
  // The blouse starts at 0.74, below the skirt's upper edge at 0.76, so the waist has no gap.
  loft(
    b,
    [
      ring(0.74, 0.09, 0.074, blouse),
      ring(0.88, 0.108, 0.086, blouse),
      ring(1.02, 0.118, 0.084, blouse),
      ring(1.1, 0.1, 0.066, blouse),
      ring(1.15, 0.045, 0.045, blouse),
    ],
    16,
  );
  // A sailor's collar and its bow.
  for (const side of [-1, 1])
    b.quad(
      [side * 0.02, 1.0, 0.105],
      [side * 0.1, 1.07, 0.075],
      [side * 0.09, 1.13, 0.03],
      [side * 0.035, 1.14, 0.062],
      cel(BLUE),
    );
  b.quad([-0.11, 1.0, -0.1], [0.11, 1.0, -0.1], [0.1, 1.13, -0.05], [-0.1, 1.13, -0.05], cel(BLUE));
  for (const side of [-1, 1])
    b.at(side * 0.03, 0.985, 0.108, () => b.ellipsoid(0.032, 0.018, 0.012, 9, 6, cel(0xd8403c)));
  b.at(0, 0.985, 0.114, () => b.ellipsoid(0.012, 0.014, 0.012, 8, 6, cel(0xa82c2c)));
}

/** A sleeve one metre long that hangs from its joint; it is shortened to what is needed. */
const buildSleeve = (b: Builder, [from, to]: readonly [number, number]): void => {
  // Entry 0 is the far end at y = -1 with radius `to`, entry 1 the joint at y = 0 with radius
  // `from`. The length of exactly 1 lets `draw` use a bone's length as the scale.
  loft(
    b,
    [0, 1].map((at) => ({ y: at - 1, rx: at ? from : to, rz: at ? from : to, col: cel(0xf6f4f0) })),
    10,
    { capBottom: true, capTop: true },
  );
  b.at(0, 0, 0, () => b.ellipsoid(from, from * 0.2, from, 10, 6, cel(0xf6f4f0)));
};

/**
 * Her pose at one moment. Whatever is left out falls back to rest in `draw`: head straight, eyes
 * open, smiling, thumbs up.
 */
export interface Mien {
  /** In radians: down, to her left, to her shoulder. */
  head?: readonly number[];
  /**
   * How far the mouth is open. Up to 0.06 she smiles with closed lips; above that the open mouth
   * is drawn.
   */
  open?: number;
  /**
   * Completes the name of a texture, as in `eyeShut`, so a new value needs a texture of that name.
   */
  eyes?: 'Open' | 'Shut' | 'Cross';
  /** How far each thumb is down, 0 to 1. */
  press?: readonly [number, number];
  /** Moves the pad. */
  pad?: readonly number[];
}

/**
 * Meshes are built once in the constructor, and `draw` only places them. Nothing is remembered
 * between calls: the pose comes from the arguments alone.
 */
export class Girl {
  private readonly r: Renderer;
  private readonly textures: TextureTable;
  private readonly head: Toon;
  private readonly body: Toon;
  private readonly pad: Toon;
  /**
   * Index 0 is the hand at -x, index 1 the one at +x; `press` is read in the same order.
   */
  private readonly hands: readonly Toon[];
  private readonly sleeves: readonly [upper: Toon, fore: Toon];
  private readonly eye: Mesh;
  private readonly lips: Mesh;
  private readonly smile: Mesh;

  constructor(r: Renderer, textures: TextureTable) {
    this.r = r;
    this.textures = textures;
    this.head = toonOf(
      r,
      (b) => {
        buildHead(b);
        buildHair(b);
        buildRibbon(b);
      },
      0.0035,
    );
    this.body = toonOf(r, buildBody, 0.0045);
    this.pad = toonOf(r, buildPad, 0.0022);
    // Built in the pad's own space, so that the pad's matrix carries the hands along.
    this.hands = ([-1, 1] as const).map((side) =>
      toonOf(r, (b) => buildHand(b, [side * 0.072, -0.028, 0.004], side * -0.3, side), 0.0018),
    );
    this.sleeves = [
      toonOf(r, (b) => buildSleeve(b, [0.047, 0.043]), 0.0045),
      toonOf(r, (b) => buildSleeve(b, [0.043, 0.034]), 0.0045),
    ];
    // One eye on the +x side, a little outside the skull (1.012 against 1) so that the skin does
    // not cover it. `draw` mirrors it for the other.
    this.eye = r.build((b) =>
      K.spherePatch(b, 1.012 * R, 1.012 * R, 0.955 * R, 0.1, 0.72, -0.42, 0.28, 8, 8, [1, 1, 1, 1]),
    );
    this.lips = r.build((b) => K.discXY(b, 0, 0, 0, 1, 18, [0.72, 0.24, 0.24, 1]));
    this.smile = r.build((b) => {
      // A parabola: the ends lie 0.05 R higher than the middle and 0.02 R further back, to follow
      // the round face.
      const line = [-1, -0.5, 0, 0.5, 1].map((x) => [x * 0.17 * R, 0.05 * R * x * x, -0.02 * R * x * x]);
      K.tube(
        b,
        line,
        [0.006, 0.02, 0.025, 0.02, 0.006].map((radius) => radius * R),
        5,
        [0.45, 0.16, 0.14, 1],
      );
    });
  }

  /**
   * Goes from body and pad to the arms, which need the pad's matrix, then to the head, and last to
   * the face, whose eyes are blended over the skin.
   */
  draw(place: Matrix, mien: Mien = {}, options: DrawOptions = {}): void {
    const { r } = this;
    const { head: [nod = 0, turn = 0, tip = 0] = [], open = 0, eyes = 'Open', press = [0, 0], pad = [] } = mien;
    const line = [0.22, 0.1, 0.08, 1];
    drawToon(r, this.body, place, options, line);
    const [x = 0, y = 0, z = 0] = pad;
    const held = M4.chain(place, M4.translate(PAD[0] + x, PAD[1] + y, PAD[2] + z), M4.rotX(-0.42));
    drawToon(r, this.pad, held, options, line);
    this.hands.forEach((hand, at) => {
      const side = at ? 1 : -1;
      const shoulder: V = [side * 0.1, 1.08, -0.01];
      const wrist = M4.point(held, [side * 0.085, -0.05, -0.02]);
      // Drawn arms are as long as they have to be.
      const long = Math.max(1, V3.len(V3.sub(wrist, M4.point(place, shoulder))) / 0.36);
      const start = M4.point(place, shoulder);
      // Both bones together make 0.38 for 0.36 of distance, so the elbow keeps a bend and the
      // wrist is reached. At a distance of 0.45, `long` is 1.25 and each bone 0.2375, together
      // 0.475. The last argument sends the elbow outwards, down and a little back.
      const { mid } = ik(start, wrist, 0.19 * long, 0.19 * long, M4.dir(place, [side * 0.8, -0.7, -0.2]));
      const bones = [
        [start, mid],
        [mid, wrist],
      ] as const;
      bones.forEach(([from, to], bone) => {
        // The scale comes first and stretches only y, so a longer arm does not get a thicker
        // sleeve.
        const sleeve = M4.mul(boneM(from, to, M4.dir(place, [0, 0, 1])), M4.scale(1, V3.len(V3.sub(to, from)), 1));
        drawToon(r, this.sleeves[bone]!, sleeve, options, line);
      });
      // The whole hand dips with its thumb: fully pressed it is 0.006 lower and 0.004 further in.
      drawToon(r, hand, M4.mul(held, M4.translate(0, -0.006 * press[at]!, 0.002 - 0.004 * press[at]!)), options, line);
    });
    // She turns about a point 0.1 below the middle of the head, not about the middle itself. With
    // all angles zero the two shifts add up to HEAD_Y again.
    const top = M4.chain(
      place,
      M4.translate(0, HEAD_Y - 0.1, 0),
      M4.rotY(turn),
      M4.rotX(nod),
      M4.rotZ(tip),
      M4.translate(0, 0.1, 0),
    );
    drawToon(r, this.head, top, options, line);
    // Flat drawing ends with the outer shapes; eyes and mouth are left out.
    if (options.flat) return;
    const texture = this.textures.get(`eye${eyes}`);
    for (const side of [1, -1])
      r.draw(this.eye, M4.mul(top, M4.scale(side, 1, 1)), { texture, blend: true, glows: true });
    const mouth = M4.chain(top, M4.translate(0, -0.54 * R, 0.85 * R), M4.rotX(0.25));
    // The disc has radius 1, so the scale gives half sizes: at `open` = 1 the mouth is 0.13 R by
    // 0.25 R.
    if (open > 0.06) r.draw(this.lips, M4.mul(mouth, M4.scale(0.13 * R, (0.05 + 0.2 * open) * R, 1)));
    else r.draw(this.smile, mouth);
  }
}
