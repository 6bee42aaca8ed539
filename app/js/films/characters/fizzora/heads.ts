/*
 * Makes and draws the heads of three characters: a skull, a patch each for eyes and mouth, and
 * hair. A named shape feeds all of these, so they fit one another when makeHead builds them. It
 * also paints one texture per state of eyes and mouth in advance, and drawHead then merely picks
 * the two it needs. The hair functions are the builders to pass to makeHead; they share the
 * helpers for the hairline and its thickness.
 */
import { type Hair, type HeadShape, hairLocks, hairShell, headPatch } from '#kits/films/head.ts';
import { K } from '#kits/films/kit.ts';
import { loft } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import {
  drawEyes,
  drawMouth,
  EYE_PATCH,
  eyeStates,
  MOUTH_PATCH,
  mouthStates,
  STYLES,
  type StyleName,
} from './faces.ts';
import type { Eyes, Mouth } from './scene.ts';

export interface Head {
  head: Mesh;
  eyePatch: Mesh;
  mouthPatch: Mesh;
  hair: Mesh;
  eyes: Record<Eyes, Texture>;
  mouths: Record<Mouth, Texture>;
}

/** A head of a radius: what it narrows by below, and how deep its back is. */
const shapeOf = (R: number, jaw: number, chinIn: number, chinDrop: number, back: number): HeadShape => ({
  rx: R,
  ry: 0.92 * R,
  rz: 0.96 * R,
  jaw,
  gonion: 0,
  chinIn,
  chinDrop,
  back,
  brow: 0,
  cheek: 0,
});
/**
 * satisfies makes the compiler demand a shape for every style name, so a new style without one
 * does not compile.
 */
export const shapes = {
  fizzora: shapeOf(0.135, 0.3, 0.12, 0.02, 1.02),
  tarvessa: shapeOf(0.112, 0.42, 0.14, 0.12, 1.02),
  harlune: shapeOf(0.1, 0.42, 0.14, 0.16, 1.02),
} satisfies Record<StyleName, HeadShape>;

export function makeHead(r: Renderer, name: StyleName, hair: (b: Builder, h: HeadShape) => void): Head {
  const h = shapes[name];
  const { skin } = STYLES[name];
  // Faces are as flat as in a drawing: a part of their light is their own.
  const own = 0.3;
  // The skin is written as # and hexadecimal digits; without the # it parses to a number that
  // readColour splits. The fourth part is replaced by own, and the patches carry the same value,
  // so that the face does not stand out from the skin around it.
  const colour = [...readColour(Number.parseInt(skin.slice(1), 16)).slice(0, 3), own];
  // The factor 1.004 holds the patch a little outside the skull, which is built with 1; on the
  // same surface the two would flicker through each other.
  const patch = ({ yaw, pitch }: typeof EYE_PATCH, columns: number, rows: number) =>
    r.build((b) => headPatch(b, h, 1.004, ...yaw, ...pitch, columns, rows, [1, 1, 1, own], [1, 1]));
  const paint = <State extends string>(
    states: readonly State[],
    width: number,
    height: number,
    painter: (state: State) => (pen: CanvasRenderingContext2D, w: number, h: number) => void,
  ) =>
    Object.fromEntries(
      states.map((state) => [state, r.texture(width, painter(state), { height, clamp: true })]),
    ) as Record<State, Texture>;
  return {
    head: r.build((b) => {
      headPatch(b, h, 1, -Math.PI, Math.PI, -Math.PI / 2, Math.PI / 2, 26, 14, colour);
      // A nose is one small light and one small shadow.
      b.at(0, -0.17 * h.rx, h.rz * 0.99, () => b.ellipsoid(0.055 * h.rx, 0.05 * h.rx, 0.085 * h.rx, 8, 6, colour));
      for (const side of [-1, 1])
        b.at(side * h.rx * 0.98, -0.05 * h.rx, -0.06 * h.rx, () =>
          b.ellipsoid(0.09 * h.rx, 0.2 * h.rx, 0.13 * h.rx, 8, 6, colour),
        );
    }),
    eyePatch: patch(EYE_PATCH, 18, 9),
    mouthPatch: patch(MOUTH_PATCH, 10, 6),
    hair: r.build((b) => hair(b, h)),
    eyes: paint(eyeStates, 768, 384, (state) => drawEyes(name, state)),
    mouths: paint(mouthStates, 256, 128, (state) => drawMouth(name, state)),
  };
}

const skinShine: DrawOptions = { rim: 0.12 };

export function drawHead(
  r: Renderer,
  V: Head,
  place: ArrayLike<number>,
  eyes: Eyes = 'open',
  mouth: Mouth = 'shut',
  options?: DrawOptions,
): void {
  // Options from the caller override the shine, but the textures stand after them and cannot be
  // replaced. With flat the eyes and mouth are left out and only skull and hair are drawn. A state
  // without a texture falls back to open eyes or a shut mouth.
  r.draw(V.head, place, { ...skinShine, ...options });
  if (!options?.flat) {
    r.draw(V.eyePatch, place, { ...skinShine, ...options, texture: V.eyes[eyes] ?? V.eyes.open });
    r.draw(V.mouthPatch, place, { ...skinShine, ...options, texture: V.mouths[mouth] ?? V.mouths.shut });
  }
  r.draw(V.hair, place, { spec: [0.08, 18], ...options });
}

// ── Hair ──

const between = (value: number, low: number, high: number) => {
  // A smooth step from 0 to 1 with no kink at either end: halfway gives 0.5, a quarter of the way
  // about 0.16. low and high must differ, or the division fails.
  const k = Math.max(0, Math.min(1, (value - low) / (high - low)));
  return k * k * (3 - 2 * k);
};
/** Short over the forehead, longer at the sides and behind. */
const cut = (front: number, side: number, back: number, jag: number) => (yaw: number) => {
  const away = Math.abs(yaw);
  const low = front + jag * Math.abs(Math.sin(yaw * 7 + 0.4));
  // The result is the pitch at which the hair ends for a yaw. Between 1.05 and 1.2 it is exactly
  // side, from 2.2 on exactly back, so the jags show only in front. For Fizzora that is about 0.43
  // at the middle of the forehead, then -0.42 and -0.62.
  return low + (side - low) * between(away, 0.72, 1.05) + (back - side) * between(away, 1.2, 2.2);
};
/**
 * At its lower edge the hair is 0.003 thick and reaches its full measure 0.35 higher up, so it
 * grows out of the skin instead of ending in a step.
 */
const thickness = (thick: number) => (_yaw: number, pitch: number, low: number) =>
  0.003 + thick * between(pitch, low, low + 0.35);
const hairOf = (colour: number, thick: number, lower: (yaw: number) => number): Hair => ({
  lower,
  thickness: thickness(thick),
  colour: readColour(colour),
});

const copper = 0xe0762e;
/** Red hair, two plaits, and a hat that has slipped back; in its band sticks a reader's card. */
export function fizzoraHair(b: Builder, h: HeadShape): void {
  const hair = hairOf(copper, 0.016, cut(0.4, -0.42, -0.62, 0.07));
  hairShell(b, h, hair, 36, 10);
  hairLocks(b, h, hair, { count: 26, wild: 0.8, width: 0.012 });
  for (const side of [-1, 1]) {
    // The curve goes outwards ever more slowly, from 0.128 to 0.176 at the last knot, so the plait
    // springs from the head and then hangs. Knots are 0.031 apart but 0.044 high and therefore
    // overlap.
    const knots = [0, 1, 2, 3, 4].map((at) => [
      side * (0.128 + 0.024 * at - 0.003 * at * at),
      -0.045 - 0.031 * at,
      -0.015 + 0.004 * at,
    ]);
    knots.forEach(([x, y, z], at) => {
      b.at(x!, y!, z!, () =>
        b.ellipsoid(0.026 - at * 0.002, 0.022, 0.025 - at * 0.002, 8, 6, at % 2 ? copper : 0xc8602a),
      );
    });
    // Ribbon and tuft hang from the last knot and move along if the curve is changed.
    const [x, y, z] = knots[4]!;
    b.at(x!, y! - 0.014, z!, () => b.ellipsoid(0.02, 0.009, 0.02, 8, 4, 0xfdf2e0));
    b.at(x! + side * 0.003, y! - 0.036, z!, () => b.ellipsoid(0.014, 0.022, 0.013, 7, 5, copper));
  }
  // The hat of a mage, worn like a school cap.
  b.push(M4.translate(0, 0.068, -0.035), M4.rotX(-0.5), M4.rotZ(0.1));
  const [felt, dark, band] = [0x2f8a96, [0.15, 0.42, 0.47, 0.45], 0xf4b832];
  loft(
    b,
    [
      { y: -0.004, rx: 0.196, rz: 0.188, col: dark },
      { y: 0.006, rx: 0.2, rz: 0.192, col: felt },
      { y: 0.018, rx: 0.122, rz: 0.118, col: band },
      { y: 0.042, rx: 0.116, rz: 0.112, col: felt },
      { y: 0.09, rx: 0.084, rz: 0.082, cz: -0.006, col: felt },
      { y: 0.14, rx: 0.052, rz: 0.052, cz: -0.024, col: felt },
      { y: 0.175, rx: 0.03, rz: 0.03, cz: -0.054, col: felt },
      { y: 0.186, rx: 0.006, rz: 0.006, cz: -0.1, col: felt },
    ],
    22,
    { capTop: true, capBottom: true, hard: true },
  );
  // The turn comes before the move, so the card is carried around the hat's axis and then pushed
  // out to the band. This frame lies within that of the hat, which is why two pops follow: the
  // first ends the card, the second the hat.
  b.push(M4.rotY(0.6), M4.translate(0, 0.056, 0.113), M4.rotX(-0.35), M4.rotZ(-0.16));
  b.box(0.054, 0.066, 0.004, 0xfdf6e4);
  b.at(0, 0.012, 0.003, () => b.box(0.036, 0.006, 0.002, 0x6a5a4a));
  b.at(0, -0.004, 0.003, () => b.box(0.036, 0.012, 0.002, 0xc8382e));
  b.pop();
  b.pop();
}

const midnight = 0x3a4a7a;
export function tarvessaHair(b: Builder, h: HeadShape): void {
  const hair = hairOf(midnight, 0.014, cut(0.36, -0.55, -0.8, 0.1));
  hairShell(b, h, hair, 36, 10);
  hairLocks(b, h, hair, { count: 24, wild: 0.5, width: 0.01 });
  // Each point has its own radius: the tail swells to 0.045 at the third and runs out to 0.004.
  K.tube(
    b,
    [
      [0, 0.05, -0.11],
      [0, 0.07, -0.17],
      [0.01, -0.02, -0.215],
      [0.02, -0.17, -0.2],
      [0.02, -0.32, -0.17],
    ],
    [0.028, 0.04, 0.045, 0.034, 0.004],
    9,
    midnight,
  );
  b.at(0, 0.066, -0.135, () => b.ellipsoid(0.035, 0.035, 0.012, 10, 5, 0xf0c840));
}

const silver = 0xb4acc8;
/** Hair that has never once been untidy, a pencil in it, and spectacles on a chain. */
export function harluneHair(b: Builder, h: HeadShape): void {
  // A jag of 0 gives a perfectly even hairline.
  const hair = hairOf(silver, 0.011, cut(0.5, 0.02, -0.42, 0));
  hairShell(b, h, hair, 36, 10);
  b.at(0, 0.1, -0.045, () => b.ellipsoid(0.052, 0.044, 0.05, 14, 10, silver));
  b.at(0, 0.078, -0.036, () => b.ellipsoid(0.045, 0.01, 0.044, 14, 5, 0x6a4a8a));
  b.push(M4.translate(0, 0.1, -0.045), M4.rotZ(1.15), M4.rotX(0.3));
  // The shaft ends at 0.08 with a radius of 0.004, and the point begins right there with the same
  // one, so no gap shows.
  b.prism(6, 0.004, 0.004, -0.095, 0.004, 0.004, 0.08, 0xf0b832);
  b.prism(6, 0.004, 0.004, 0.08, 0.0005, 0.0005, 0.095, 0x3a2a2a);
  b.pop();
  const gold: Colour = [0.9, 0.72, 0.32, -0.5];
  const ring = (side: number) =>
    Array.from({ length: 15 }, (_, at) => {
      const angle = (at / 14) * 2 * Math.PI;
      const x = side * 0.039 + 0.026 * Math.cos(angle);
      // Depth follows an ellipse across the face, so the glasses curve with it. At the inner edge
      // x is 0.013 and z about 0.106, where the bridge below starts; at the outer edge, 0.065, z
      // is about 0.09, where the side piece joins. The first and last of the 15 points coincide
      // and close the ring.
      return [x, -0.002 + 0.021 * Math.sin(angle), Math.sqrt(Math.max(0, 1 - (x / 0.118) ** 2)) * 0.103 + 0.004];
    });
  for (const side of [-1, 1]) {
    K.tube(b, ring(side), Array<number>(15).fill(0.0016), 5, gold);
    K.tube(
      b,
      [
        [side * 0.064, 0.002, 0.091],
        [side * 0.1, 0.008, 0.0],
      ],
      [0.0014, 0.0014],
      4,
      gold,
    );
    b.at(side * 0.1, -0.042, 0.004, () => b.ellipsoid(0.008, 0.011, 0.008, 8, 6, gold));
  }
  K.tube(
    b,
    [
      [-0.013, 0.004, 0.107],
      [0, 0.008, 0.109],
      [0.013, 0.004, 0.107],
    ],
    [0.0015, 0.0015, 0.0015],
    4,
    gold,
  );
}
