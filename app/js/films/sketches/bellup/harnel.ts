/*
 * Makes Harnel from the shared person kit, with his own proportions, a jacket modelled here and a
 * name badge. The jacket is built from stacked rings in the coordinates of the chest and handed to
 * the kit as its chest piece. The badge is a separate mesh because it has its own texture, and it
 * is drawn with the solved chest matrix after the person, so it follows the body.
 */
import type { Expression } from '#kits/films/face.ts';
import type { Grip } from '#kits/films/hands.ts';
import { K } from '#kits/films/kit.ts';
import { Person, type Solved } from '#kits/films/person/person.ts';
import { type Size, sizes } from '#kits/films/person/sizes.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { badge } from './painters.ts';

/**
 * The ordinary man's sizes come first, so the values below replace them and the rest is inherited.
 * The jacket's rings and the badge are fitted by hand and don't follow a change made here.
 */
export const body: Size = {
  ...sizes.man,
  upper: 0.29,
  fore: 0.26,
  thigh: 0.44,
  shin: 0.42,
  hipX: 0.09,
  hipY: 0,
  chestY: 0.16,
  shX: 0.168,
  shY: 0.222,
  neckY: 0.29,
  headY: 0.172,
  hips: 0.17,
  depth: 0.125,
  neck: 1.15,
  arms: 1.16,
  headScale: 1.34,
};

const cloth = { blue: 0x27447e, teal: 0x1f8f8f, white: 0xe9e6da, red: 0xc43a34, zip: 0xc9ccd0 };

/** A band of the jacket between two heights; `cuts` are angles at which colours change. */
export function jacketBand(
  b: Builder,
  a0: number,
  a1: number,
  y0: number,
  y1: number,
  r0: readonly [number, number],
  r1: readonly [number, number],
  colorAt: (angle: number) => Colour,
  n: number,
  cuts: readonly number[] = [],
): void {
  // Evenly spaced angles, n + 1 of them for n pieces. Angle 0 is the front, and positive angles go
  // towards positive x.
  const even = Array.from({ length: n + 1 }, (_, i) => a0 + ((a1 - a0) * i) / n);
  // Cuts become extra edges, since a quad has a single colour. Those on or beyond the ends are
  // dropped, which avoids pieces without width. Sorting matters because neighbours in the list
  // form the quads.
  const angles = [...even, ...cuts.filter((cut) => cut > a0 && cut < a1)].sort((one, other) => one - other);
  // Tilts the normals up where the band narrows and down where it widens: from 0.208 to 0.178
  // gives 0.06. It is an estimate that leaves out the height of the band.
  const slope = 2 * (r0[0] - r1[0]);
  const place = (u: number, y: number, [rx, rz]: readonly [number, number]) => [rx * Math.sin(u), y, rz * Math.cos(u)];
  const normal = (u: number) => V3.norm([Math.sin(u), slope, Math.cos(u)]);
  angles.slice(1).forEach((u1, at) => {
    const u0 = angles[at]!;
    const normals = [normal(u0), normal(u1), normal(u1), normal(u0)];
    const corners = [place(u0, y0, r0), place(u1, y0, r0), place(u1, y1, r1), place(u0, y1, r1)] as const;
    // The colour is asked for at the middle of the piece, well away from the cuts at its edges.
    b.quad(...corners, colorAt((u0 + u1) / 2), null, normals);
  });
}

type Radii = readonly [number, number];
/** Height, radii, and the colour of the cloth above it. */
const bands: readonly [number, Radii, number][] = [
  [-0.3, [0.19, 0.135], cloth.blue],
  [-0.24, [0.212, 0.158], cloth.blue],
  [-0.06, [0.205, 0.15], cloth.teal],
  [0.075, [0.21, 0.148], cloth.white],
  [0.1, [0.211, 0.147], cloth.red],
  [0.125, [0.212, 0.145], cloth.blue],
  [0.2, [0.208, 0.136], cloth.blue],
  [0.25, [0.178, 0.118], cloth.blue],
  [0.282, [0.125, 0.1], cloth.blue],
  [0.3, [0.09, 0.086], cloth.blue],
];

function buildJacket(b: Builder): void {
  // Half the width of the zip, in radians. A full turn in 28 pieces has steps of about 0.224, and
  // the middles next to the front would be at 0.112; without the cuts no piece would count as zip.
  const zip = 0.035;
  bands.slice(1).forEach(([y1, r1], at) => {
    // Because the first row is sliced off, the same index finds the row below. The band takes its
    // colour from that lower row, so the colour in the last row isn't used.
    const [y0, r0, colour] = bands[at]!;
    const colorAt = (angle: number) => (Math.abs(angle) < zip ? cloth.zip : colour);
    jacketBand(b, -Math.PI, Math.PI, y0, y1, r0, r1, colorAt, 28, [-zip, zip]);
  });
  // The collar stands up and is open in front.
  jacketBand(b, 0.42, 2 * Math.PI - 0.42, 0.285, 0.345, [0.088, 0.084], [0.1, 0.096], () => cloth.teal, 22);
  // The outside of the collar starts at the upper edge of the inside, with the same radii, and
  // runs down to 0.3. The two share that edge and look like folded cloth.
  jacketBand(b, 0.42, 2 * Math.PI - 0.42, 0.345, 0.3, [0.1, 0.096], [0.112, 0.106], () => cloth.blue, 22);
  for (const side of [-1, 1]) {
    K.tube(
      b,
      [
        [side * 0.1, -0.13, 0.137],
        [side * 0.155, -0.03, 0.104],
      ],
      [0.005, 0.005],
      5,
      0x18294c,
    );
  }
}

export interface Harnel {
  person: Person;
  badge: Mesh;
  badgeTexture: Texture;
}

export function makeHarnel(r: Renderer): Harnel {
  return {
    person: new Person(r, {
      size: body,
      skin: 0xe0a98a,
      face: { lips: 0xb9705f, brows: 0x4a3222, iris: 0x5a8a6a, nose: 1.2, browSize: 1.1 },
      head: { ry: 0.11, jaw: 0.14, gonion: 0.26 },
      hair: ['short', 0x5a3c26],
      beard: ['stubble', 0x6a4a34], // He has not shaved for the great day.
      glasses: ['round', 0x3a2a20],
      top: { colour: cloth.blue, cuffs: cloth.teal, loose: 0.012 },
      legs: { colour: 0x4a4438 },
      pieces: { torso: { chest: buildJacket } },
      extras: { chest: (b) => b.at(0, 0.262, 0.025, () => b.ellipsoid(0.068, 0.045, 0.068, 14, 8, 0xe8c84a)) },
    }),
    badge: K.mesh(r, (b) => {
      // Fitted to the jacket: at this height its radii are about 0.209 and 0.148, so at x = 0.105
      // the cloth is at z = 0.128, and the badge floats some 0.005 in front. The turn of 0.52
      // matches the angle of the cloth there. Other rings at this height would need another place
      // for the badge.
      b.push(M4.translate(0.105, 0.045, 0.1335), M4.rotY(0.52), M4.rotZ(-0.07));
      // Twice as wide as high, like the canvas of 160 by 80, so the writing keeps its proportions.
      b.quad([-0.036, -0.018, 0], [0.036, -0.018, 0], [0.036, 0.018, 0], [-0.036, 0.018, 0], 0xffffff);
      b.pop();
    }),
    badgeTexture: r.texture(160, K.textCanvas(160, 80, badge), { height: 80, clamp: true }),
  };
}

export function drawHarnel(
  r: Renderer,
  { person, badge: name, badgeTexture }: Harnel,
  m: Solved,
  grips: Record<'L' | 'R', Grip>,
  expression: Expression,
): void {
  // The grips come after the expression and win if both should name them.
  person.draw(m, { ...expression, grips });
  r.draw(name, m.chest, { texture: badgeTexture });
}
