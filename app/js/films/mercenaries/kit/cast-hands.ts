import { buildHand, type Grip } from '#kits/films/hands.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { ARMS, type Palette } from './cast-measures.ts';
import type { CastHand, CastId, Point, Side } from './types.ts';

const shapes: Readonly<Record<CastHand, Grip>> = {
  grip: 'hold',
  fist: 'fist',
  open: 'spread',
  relax: 'relax',
  point: 'point',
};

/** The middle of what a closed hand holds, seen from its wrist: fingers hang down −y, the thumb is at +z. */
const held = { down: 0.092, inward: 0.03 };

/** A handle of a thing: where it is, where fingers go that reach for it, and where the palm looks. */
export interface Handle {
  at: Point;
  fingers: Point;
  palm: Point;
}

const square = ({ fingers, palm }: Handle): [fingers: V, palm: V] => {
  const way = V3.norm(fingers);
  return [way, V3.norm(V3.sub(palm, V3.mul(way, V3.dot(palm, way))))];
};

/** Where the wrist is whose hand closes around a handle. */
export function wristOf(handle: Handle): V {
  const [fingers, palm] = square(handle);
  return V3.sub(V3.sub(handle.at, V3.mul(fingers, held.down)), V3.mul(palm, held.inward));
}

/** How a hand is turned that holds it; its wrist is the origin. A larger hand moves back, so that its palm stays there. */
export function gripTurn(handle: Handle, side: Side, size: number): Float32Array {
  const [fingers, palm] = square(handle);
  const x = V3.mul(palm, side === 'L' ? -1 : 1);
  const y = V3.mul(fingers, -1);
  const z = V3.cross(x, y);
  const back = V3.add(V3.mul(fingers, held.down * (1 - size)), V3.mul(palm, held.inward * (1 - size)));
  return new Float32Array([...x, 0, ...y, 0, ...z, 0, ...back, 1]);
}

/** Seen from the hand: the middle of its grip. */
export const palmOf = (side: Side, size: number): V => [
  (side === 'L' ? -1 : 1) * held.inward * size,
  -held.down * size,
  0,
];

/** A hand with the cuff, glove or bandage of its class. */
export function buildCastHand(b: Builder, cls: CastId, side: Side, shape: CastHand, palette: Palette): void {
  const size = ARMS[cls].hand;
  const inward = side === 'L' ? -1 : 1;
  const { glove, skin } = palette;
  // The mechanic wears a single glove; the brute's leave the fingers free.
  const colour = cls === 'tinkrel' && side === 'L' ? skin : cls === 'hulmar' ? skin : glove;
  b.push(M4.scale(size, size, size));
  buildHand(b, inward, shapes[shape], colour);
  b.at(0, -0.002, 0, () => b.ellipsoid(0.026, 0.03, 0.03, 8, 5, colour));
  if (cls === 'hulmar') b.at(0, -0.046, 0, () => b.ellipsoid(0.0215, 0.04, 0.0455, 8, 6, glove));
  if (cls === 'zippet') b.at(0, -0.05, 0, () => b.ellipsoid(0.0195, 0.028, 0.0445, 8, 5, shade(glove, 0.93)));
  b.pop();
}
