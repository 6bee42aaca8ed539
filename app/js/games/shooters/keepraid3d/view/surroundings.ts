import { type Colour, hex, type Picture, rgb } from '#lib/pixels.ts';
import { paintSky } from '../art/sky.ts';
import type { Level, Sky } from '../rules/level.ts';
import { ceilingOf, groundOf, ROOM_KINDS, roomKinds } from './rooms.ts';

/** A texture in four sizes: far stones are taken from a smaller one, or they would flicker. */
type Sizes = readonly Uint32Array[];

export interface Surroundings {
  /** By size, then by the kind of room; where the sky is open there is no ceiling. */
  grounds: readonly (readonly Uint32Array[])[];
  ceilings: readonly (readonly (Uint32Array | undefined)[])[];
  sky: Uint32Array;
}

const skies = new Map<Sky | undefined, Picture>();
const noSky = new Uint32Array(0);
const allKinds = Array.from({ length: 2 * ROOM_KINDS }, (_, kind) => kind);

const groundIn = ({ ground }: Level, kind: number): Sizes => tinted(groundOf(kind), ground, 160);
const ceilingIn = ({ ceiling }: Level, kind: number): Sizes => tinted(ceilingOf(kind), ceiling, 132);

/** Paints one after the other what a floor needs. */
export function* paintSurroundings(level: Level): Generator<unknown> {
  for (const kind of new Set(roomKinds(level))) {
    yield groundIn(level, kind);
    if (kind < ROOM_KINDS) yield ceilingIn(level, kind);
  }
  const { sky } = level;
  if (sky && !skies.has(sky)) skies.set(sky, yield* paintSky(sky));
}

/** The grounds, ceilings and the sky of a floor, in its own tones. */
export function surroundingsOf(level: Level): Surroundings {
  const steps = paintSurroundings(level);
  while (!steps.next().done);
  const used = new Set(roomKinds(level));
  const grounds = allKinds.map((kind) => (used.has(kind) ? groundIn(level, kind) : []));
  const ceilings = allKinds.map((kind) => (used.has(kind) && kind < ROOM_KINDS ? ceilingIn(level, kind) : []));
  return {
    grounds: sizes.map((size) => grounds.map((one) => one[size]!)),
    ceilings: sizes.map((size) => ceilings.map((one) => one[size])),
    sky: skies.get(level.sky)?.px ?? noSky,
  };
}

const sizes = [0, 1, 2, 3];
/** Each texture with the tones that it has been asked for. */
const painted = new Map<() => Picture, { pic: Picture; tones: Map<string, Sizes> }>();

/** A texture in the tone of a floor; `white` is the brightness that takes on the tone as it is. */
function tinted(paint: () => Picture, tone: string, white: number): Sizes {
  const texture = painted.get(paint) ?? { pic: paint(), tones: new Map<string, Sizes>() };
  painted.set(paint, texture);
  const key = `${tone} ${white}`;
  const known = texture.tones.get(key);
  if (known) return known;
  const tint = hex(tone);
  const by = (old: Colour, shift: number) => (((old >> shift) & 255) * ((tint >> shift) & 255)) / white;
  const made = [texture.pic.px.map((old) => rgb(by(old, 0), by(old, 8), by(old, 16)))];
  for (const side of [32, 16, 8]) made.push(halved(made.at(-1)!, side));
  texture.tones.set(key, made);
  return made;
}

/** Each pixel from four of a square picture twice as large. */
function halved(pixels: Uint32Array, side: number): Uint32Array<ArrayBuffer> {
  return Uint32Array.from({ length: side * side }, (_, at) => {
    const corner = Math.floor(at / side) * side * 4 + (at % side) * 2;
    const four = [0, 1, side * 2, side * 2 + 1].map((step) => pixels[corner + step]!);
    const mean = (shift: number) => four.reduce((sum, colour) => sum + ((colour >> shift) & 255), 0) / 4;
    return rgb(mean(0), mean(8), mean(16));
  });
}
