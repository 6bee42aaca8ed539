/*
 * Builds the geometry of a head into a `Builder`: skin, ears, features, hair, hat and what is worn
 * on the face, and a coarser outline for its shadow. `headOf` first settles one `HeadShape`, and
 * the builders here measure from that same shape, so glasses and earrings follow a wider or
 * narrower head. For hair and hat, an undefined piece means the default, `null` means none, and an
 * object's own `head` function builds it instead.
 */
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { buildFeatures, type FaceLook } from '../face.ts';
import { type HeadShape, headPt, headVertex } from '../head.ts';
import { K } from '../kit.ts';
import { buildBeard, buildHair, hairSurface } from './hair.ts';
import { buildHat } from './hats.ts';
import type { PersonLook } from './look.ts';
import { sizeOf } from './sizes.ts';
import { skinOver } from './surface.ts';

const plain: HeadShape = {
  rx: 0.087,
  ry: 0.106,
  rz: 0.095,
  jaw: 0.1,
  gonion: 0.22,
  chinIn: 0.04,
  chinDrop: -0.02,
  back: 1.04,
  brow: 0.002,
  cheek: 0.06,
};

/** The shape of somebody's head: softer for women, rounder for children. */
export function headOf({ size, head }: PersonLook): HeadShape {
  const name = typeof size === 'object' ? size.base : size;
  const kind: Partial<HeadShape> =
    name === 'woman' || name === 'girl'
      ? { rx: 0.084, ry: 0.103, jaw: 0.2, gonion: 0.1, brow: 0 }
      : name === 'child'
        ? { rx: 0.09, ry: 0.1, jaw: 0.06, gonion: 0.12, cheek: 0.1, brow: 0 }
        : name === 'big'
          ? { rx: 0.092, jaw: 0, gonion: 0.3, cheek: 0.12 }
          : name === 'strong'
            ? { jaw: 0, gonion: 0.4, brow: 0.004 }
            : name === 'thin'
              ? { rx: 0.08, ry: 0.112, jaw: 0.2 }
              : {};
  // Later spreads win: a thin person with `head: { rx: 0.085 }` gets rx 0.085 from the look, ry
  // 0.112 from the kind and rz 0.095 from `plain`.
  return { ...plain, ...kind, ...head };
}

/** Everything of a head that does not move by itself, in the measure of `headPt`. */
export function buildHeadMesh(b: Builder, look: PersonLook, h: HeadShape, face: FaceLook): void {
  const { pieces = {}, extras = {}, skin } = look;
  const size = sizeOf(look.size);
  const tone = readColour(skin);
  if (pieces.head) pieces.head.head?.(b, size);
  else {
    // Hair that a film builds or leaves out gives no surface here, so then no part of the scalp
    // counts as covered.
    const hair = pieces.hair === undefined ? hairSurface(look) : undefined;
    // Nobody sees the skin under thick hair.
    const isCovered = (yaw: number, pitch: number) =>
      hair !== undefined && hair.thickness(yaw, 1.2, hair.lower(yaw)) > 0.009 && pitch > hair.lower(yaw) + 0.4;
    skinOver(b, (yaw, pitch) => headPt(h, yaw, pitch), {
      yaw: [-Math.PI, Math.PI],
      pitch: [-Math.PI / 2, Math.PI / 2],
      cells: [22, 14],
      // Covered skin starts 0.4 radians above the lower edge of the hair, which leaves a margin of
      // real skin beneath that edge.
      scale: (yaw, pitch) => (isCovered(yaw, pitch) ? 0 : 1),
      colour: tone,
    });
    for (const side of [-1, 1]) {
      // A yaw of 1.62 is just behind the exact side of the head (1.57). Multiplying offsets and
      // turns by `side` makes the two ears mirror images.
      const [x, y, z] = headPt(h, side * 1.62, -0.02);
      b.push(M4.translate(x + side * 0.003, y, z), M4.rotY(side * 0.4), M4.rotZ(-side * 0.1));
      b.ellipsoid(0.0085, 0.027, 0.018, 7, 5, shade(skin, 0.97));
      // The darker hollow reaches 0.004 + 0.0065 = 0.0105 outwards, about 2 mm beyond the ear's
      // own 0.0085, so it shows on the outer side only.
      b.at(side * 0.004, 0, 0.004, () => b.ellipsoid(0.0065, 0.016, 0.01, 6, 4, shade(skin, 0.76)));
      b.pop();
    }
    if (pieces.face !== null) buildFeatures(b, h, face);
  }
  // The beard belongs to the default hair: a film that replaces or removes `hair` gets no beard
  // either.
  if (pieces.hair === undefined) {
    buildHair(b, look, h);
    buildBeard(b, look, h);
  } else pieces.hair?.head?.(b, size);
  if (pieces.hat === undefined) buildHat(b, look, h);
  else pieces.hat?.head?.(b, size);
  if (look.glasses) buildGlasses(b, h, ...look.glasses);
  if (look.earrings !== undefined) buildEarrings(b, h, look.earrings);
  extras.head?.(b, size);
}

/** The outline of a head with its hair and its hat, of few polygons. */
export function buildHeadShadow(b: Builder, look: PersonLook, h: HeadShape): void {
  const hair = look.pieces?.hair === undefined ? hairSurface(look) : undefined;
  // One sample near the front stands for the whole hairdo. Hair built by a film has no surface to
  // ask, so it counts as 2 cm.
  const more = hair ? hair.thickness(0.4, 1, hair.lower(0.4)) : look.pieces?.hair ? 0.02 : 0;
  // The shift and the larger radii work together: with `more` at 0.02 the top rises by 0.02 while
  // the chin stays put, and the back grows by 0.022 but the front by only 0.006.
  b.at(0, more * 0.5, -more * 0.4, () =>
    b.ellipsoid(h.rx + more * 0.9, h.ry + more * 0.5, h.rz + more * 0.7, 10, 7, 0),
  );
  buildHat(b, look, h);
}

export function buildGlasses(
  b: Builder,
  h: HeadShape,
  kind: 'round' | 'square' | 'dark' | 'monocle',
  colour: Colour,
): void {
  const [x0, y0] = [h.rx * 0.43, h.ry * 0.04];
  const z0 = headVertex(h, 0.42, 0.04).point[2] + 0.0135;
  const [wide, high] = kind === 'square' ? [0.031, 0.025] : kind === 'dark' ? [0.034, 0.026] : [0.031, 0.032];
  const sides = kind === 'monocle' ? [-1] : [-1, 1];
  // An exponent below 1 pushes the rim towards a rectangle: at 45 degrees it reaches 0.86 of the
  // half width instead of 0.71.
  const corner = kind === 'round' || kind === 'monocle' ? 1 : 0.42;
  for (const side of sides) {
    // The last of the 21 points repeats the first, which closes the rim. The sign is taken apart
    // from the power because a negative number to a fractional power is NaN.
    const rim = Array.from({ length: 21 }, (_, at) => {
      const angle = (at / 20) * 2 * Math.PI;
      const [c, s] = [Math.cos(angle), Math.sin(angle)];
      const x = side * x0 + Math.sign(c) * Math.abs(c) ** corner * wide;
      // Bends the rim back with the face: on the plain head the outer edge, at x 0.068, lies about
      // 12 mm behind `z0`.
      return [x, y0 + Math.sign(s) * Math.abs(s) ** corner * high, z0 - (Math.abs(x) / h.rx) ** 2 * 0.019];
    });
    if (kind === 'dark') {
      const middle = b.vertex([side * x0, y0, z0 + 0.002], [0, 0, 1], [0.1, 0.1, 0.14, 0]);
      for (const [x, y, z] of rim)
        b.vertex([x!, y!, z!], [side * 0.3, (y! - y0) * 20, 1], y! > y0 ? [0.2, 0.22, 0.3, 0] : [0.04, 0.04, 0.06, 0]);
      // The fan counts on the rim vertices directly following `middle`, so nothing else may be
      // added between them.
      for (let at = 1; at < rim.length; at++) b.triangle(middle, middle + at, middle + at + 1);
    }
    K.tube(
      b,
      rim,
      rim.map(() => 0.0026),
      5,
      colour,
    );
    if (kind !== 'monocle') {
      const hinge = [side * (x0 + wide), y0 + 0.007, z0 - 0.02];
      K.tube(
        b,
        [hinge, [side * h.rx * 1.1, y0 + 0.007, h.rz * 0.3], [side * h.rx * 1.07, y0, -0.012]],
        [0.0024, 0.0024, 0.0024],
        5,
        colour,
      );
    }
  }
  if (kind !== 'monocle')
    K.tube(
      b,
      [
        [-x0 + wide, y0 + 0.005, z0],
        [0, y0 + 0.009, z0 + 0.003],
        [x0 - wide, y0 + 0.005, z0],
      ],
      [0.0024, 0.0024, 0.0024],
      5,
      colour,
    );
}

function buildEarrings(b: Builder, h: HeadShape, colour: Colour): void {
  const [r, g, bl] = readColour(colour);
  for (const side of [-1, 1]) {
    const [x, y, z] = headPt(h, 1.6 * side, -0.3);
    // Fifteen points over fourteen steps, so the ring closes on itself.
    const ring = Array.from({ length: 15 }, (_, at) => {
      const angle = (2 * Math.PI * at) / 14;
      return [
        x + side * (0.009 + Math.sin(angle) * 0.006),
        y - 0.03 + Math.cos(angle) * 0.021,
        z + Math.sin(angle) * 0.02,
      ];
    });
    K.tube(
      b,
      ring,
      ring.map(() => 0.0034),
      6,
      [r, g, bl, 0.2],
    );
  }
}
