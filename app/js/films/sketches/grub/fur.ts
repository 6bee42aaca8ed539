/*
 * Grows hair as flat cards on a surface whose shape it learns only through a callback, and draws
 * the grey picture of strands that such cards can wear. For a try, scatter draws two random
 * numbers, asks the sampler for a root, varies its size, lift, twist and shade, and passes the
 * result to addCard, which adds one quad. Colour sits in the corners of the cards and strands in
 * the picture, so one texture serves coats of different colours. The grid helper is separate: it
 * covers a surface with quads from functions for place, normal and colour.
 */
import { lerp } from '#kits/films/frame.ts';
import type { Pen } from '#kits/films/painters.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type V, V3 } from '#lib/gpu/matrices.ts';
import type { Random } from '#lib/random.ts';

type Point = readonly number[];
type Range = readonly [smallest: number, largest: number];

/** A place on the skin from which hair grows. */
export interface Root {
  p: Point;
  n: Point;
  /** Where the hair lies down to. */
  flow: Point;
  col: Point;
  len?: number;
  wid?: number;
}
export type Sampler = (u: number, v: number, g: Random) => Root | null;
export interface FurCards {
  len: Range;
  wid: Range;
  lift: Range;
  twist?: number;
}

/**
 * The fourth part passes through unscaled, and a colour of three parts gets 0 there.
 */
export const tone = ([r, g, b, own = 0]: Point, k: number): number[] => [r! * k, g! * k, b! * k, own];

/** A tuft: rooted in the skin, leaning along the flow, narrower at its tip. */
function addCard(
  b: Builder,
  { p, n, flow }: Root,
  length: number,
  width: number,
  lift: number,
  twist: number,
  colour: Point,
  variant: number,
): void {
  // Takes out the part of the flow that points along the normal, so that lift alone decides how
  // steeply the hair stands. This relies on n having length 1.
  const flat = V3.sub(flow, V3.mul(n, V3.dot(flow, n)));
  // A flow straight along the normal leaves nothing to normalise, so up is taken instead. With
  // lift 0.42 the hair rises about 23 degrees from the skin.
  const along = V3.norm(V3.add(V3.len(flat) > 1e-4 ? V3.norm(flat) : [0, 1, 0], V3.mul(n, lift)));
  const side = V3.norm(V3.cross(along, n));
  const other = V3.cross(along, side);
  const out = V3.add(V3.mul(side, Math.cos(twist)), V3.mul(other, Math.sin(twist)));
  // The root is sunk by 12% of the length so that no gap shows under the card: 0.018 long goes
  // about 0.002 deep.
  const root = V3.sub(p, V3.mul(n, length * 0.12));
  const tip = V3.add(root, V3.mul(along, length));
  const place = (at: V, far: number): V => V3.add(at, V3.mul(out, far * width));
  // Each variant owns a quarter of the picture's width; the margin of 0.01 keeps the neighbouring
  // quarter from bleeding in. Variant 2 spans 0.51 to 0.74.
  const [left, right] = [variant / 4 + 0.01, (variant + 1) / 4 - 0.01];
  const [dark, light] = [tone(colour, 0.84), tone(colour, 1.1)];
  b.quad(
    place(root, -0.5),
    place(root, 0.5),
    place(tip, 0.12),
    place(tip, -0.12),
    [dark, dark, light, light],
    [
      [left, 0],
      [right, 0],
      [right, 0.5],
      [left, 0.5],
    ],
    [n, n, n, n],
  );
}

/** Covers a surface with tufts; neighbours are light and dark together. */
export function scatter(b: Builder, n: number, seed: number, sampler: Sampler, cards: FurCards): void {
  // One stream serves the sampler and the sizes alike, so the same seed gives the same fur, and
  // one draw more or less changes the tufts after it.
  const g = rand(seed);
  // Here n counts tries: a null root uses up its turn and is not replaced.
  for (let card = 0; card < n; card++) {
    const root = sampler(g(), g(), g);
    if (!root) continue;
    const length = lerp(...cards.len, g()) * (root.len ?? 1);
    const width = lerp(...cards.wid, g()) * (root.wid ?? 1);
    const lift = lerp(...cards.lift, g());
    const twist = (g() - 0.5) * Math.PI * (cards.twist ?? 1);
    const [x, y, z] = root.p as V;
    // The shade comes from the place, not from chance, and stays between 0.86 and 1.
    const clump = 1 - 0.14 * (0.5 + 0.5 * Math.sin(90 * x + 70 * z) * Math.sin(80 * y + 40 * z));
    const colour = tone(root.col, (0.84 + 0.3 * g()) * clump);
    addCard(b, root, length, width, lift, twist, colour, Math.floor(4 * g()));
  }
}

/** Quads over a surface whose places are told by two numbers from 0 to 1. */
export function grid(
  b: Builder,
  pointAt: (u: number, v: number) => Point,
  normalAt: (u: number, v: number) => Point,
  nu: number,
  nv: number,
  colourAt: (u: number, v: number) => Point,
  keep: (i: number, j: number) => boolean = () => true,
  scale?: number,
): void {
  for (let j = 0; j < nv; j++) {
    for (let i = 0; i < nu; i++) {
      if (!keep(i, j)) continue;
      const corners = [
        [i, j],
        [i + 1, j],
        [i + 1, j + 1],
        [i, j + 1],
      ].map(([x, y]) => [x! / nu, y! / nv] as const);
      const [p, q, r, s] = corners.map(([u, v]) => pointAt(u, v)) as [Point, Point, Point, Point];
      // Without a scale the quads get no texture coordinates at all; a scale above 1 runs them
      // past 1 and so repeats the picture.
      const uvs = scale === undefined ? null : corners.map(([u, v]) => [u * scale, v * scale]);
      const colours = corners.map(([u, v]) => colourAt(u, v));
      b.quad(
        p,
        q,
        r,
        s,
        colours,
        uvs,
        corners.map(([u, v]) => normalAt(u, v)),
      );
    }
  }
}

/** Grey strands that repeat; the colour comes from the cards. */
export function furTexture(pen: Pen, w: number, h: number): void {
  pen.fillStyle = '#e4e4e4';
  pen.fillRect(0, 0, w, h);
  const g = rand(23);
  for (let strand = 0; strand < 2600; strand++) {
    const [x, y] = [g() * w, g() * h];
    const length = 6 + 16 * g();
    const slant = (g() - 0.5) * 4;
    const grey = 150 + Math.floor(105 * g());
    pen.lineWidth = 1 + g();
    pen.strokeStyle = `rgba(${grey},${grey},${grey},0.55)`;
    pen.beginPath();
    // Each strand is drawn again one picture away on four sides, so that what leaves at one edge
    // comes in at the opposite one and the tiles join.
    for (const [dx, dy] of [
      [0, 0],
      [-w, 0],
      [w, 0],
      [0, -h],
      [0, h],
    ] as const) {
      pen.moveTo(x + dx, y + dy);
      pen.lineTo(x + dx + slant, y + dy + length);
    }
    pen.stroke();
  }
}
