import { K } from '#kits/films/kit.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, shade } from '#lib/gpu/colours.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import { ARMS, type Palette } from './cast-measures.ts';
import type { CastHand, CastId, Point, Side } from './types.ts';

/** How far index, middle, ring and little finger are bent in all, then the thumb, and how far they stand apart. */
const shapes: Readonly<Record<CastHand, readonly [readonly number[], thumb: number, apart: number]>> = {
  grip: [[2.5, 2.6, 2.7, 2.7], 0.8, 0.02],
  fist: [[3.6, 3.6, 3.6, 3.6], 1.1, 0.01],
  open: [[0.1, 0.05, 0.08, 0.14], -0.2, 0.15],
  relax: [[0.7, 0.9, 1, 1.1], 0.35, 0.03],
  point: [[0.08, 3.2, 3.4, 3.4], 0.9, 0.02],
};

/** Few polygons: twenty people have two hands each. It hangs from its wrist, the thumb is at +z, the palm looks `inward`. */
function buildHand(b: Builder, inward: 1 | -1, shape: CastHand, skin: Colour): void {
  const [bends, thumb, apart] = shapes[shape];
  b.at(0, -0.045, 0, () => b.ellipsoid(0.0175, 0.052, 0.042, 9, 6, skin));
  const finger = (from: V, length: number, radius: number, bend: number) => {
    const joints = bend > 2 ? 5 : bend > 0.3 ? 3 : 1;
    let place = from;
    const points = [place];
    for (let joint = 0; joint < joints; joint++) {
      // It bends from the first joint on, as a finger does, and most of all in its middle.
      const angle = (bend * (joint + 0.7)) / joints;
      place = V3.add(place, V3.mul([inward * Math.sin(angle), -Math.cos(angle), 0], length / joints));
      points.push(place);
    }
    const tip = V3.add(place, V3.mul(V3.norm(V3.sub(place, points.at(-2)!)), radius * 0.7));
    K.tube(
      b,
      [...points, tip],
      [...points.map((_, at) => radius * (1 - 0.12 * (at / joints))), radius * 0.45],
      6,
      skin,
    );
  };
  [0.03, 0.01, -0.01, -0.029].forEach((z, at) => {
    b.push(M4.translate(0, -0.083 + Math.abs(at - 1) * 0.004, z), M4.rotX(-(1.3 - at) * apart));
    finger([0, 0, 0], [0.074, 0.082, 0.076, 0.06][at]!, 0.0108, bends[at]!);
    b.pop();
  });
  b.push(M4.translate(inward * 0.006, -0.022, 0.03), M4.rotX(-0.75 + thumb * 0.3), M4.rotZ(inward * 0.25));
  finger([0, 0, 0], 0.074, 0.0122, Math.max(0, thumb) * 1.4);
  b.pop();
}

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
  buildHand(b, inward, shape, colour);
  b.at(0, -0.002, 0, () => b.ellipsoid(0.026, 0.03, 0.03, 8, 4, colour));
  if (cls === 'hulmar') b.at(0, -0.046, 0, () => b.ellipsoid(0.0215, 0.04, 0.0455, 8, 6, glove));
  if (cls === 'zippet') b.at(0, -0.05, 0, () => b.ellipsoid(0.0195, 0.028, 0.0445, 8, 5, shade(glove, 0.93)));
  b.pop();
}
