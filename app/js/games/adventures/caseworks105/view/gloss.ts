import type { Buf } from '../../kit/paint/buffer.ts';
import { C, LIGHTER, type Ramp } from '../../kit/paint/palette.ts';
import { hash } from '../../kit/paint/tools.ts';
import type { Layer, Room } from '../../kit/records.ts';
import { netGrid } from './net.ts';

/** What each material becomes in version 2.0, where nothing has ever been used. */
const renewed: readonly (readonly [from: readonly Ramp[], to: Ramp])[] = [
  [[C.stone, C.grey, C.raven, C.char, C.steel], C.navy],
  [[C.brick, C.oak, C.wood, C.hair, C.fur, C.dskin], C.purple],
  [[C.cream, C.sand, C.pale, C.skin], C.lilac],
  [[C.teal, C.mint, C.green, C.olive, C.pistachio, C.tvA, C.tvB], C.teal],
  [[C.red, C.rose, C.orange, C.vest, C.maroon], C.orchid],
  [[C.gold, C.yellow, C.cheese], C.neonB],
  [[C.blue, C.suit], C.night],
  [[C.sky], C.neonA],
];

const table = Uint8Array.from({ length: 256 }, (_, colour) => colour);
for (const [from, to] of renewed)
  for (const ramp of from)
    for (const [at, colour] of ramp.entries())
      table[colour] = to[Math.round((at * (to.length - 1)) / (ramp.length - 1))]!;
table[C.lamp] = C.neonB[4];

/** Paints a picture of the street over as the net shows it. */
function renew(buf: Buf): Buf {
  for (let at = 0; at < buf.px.length; at++) buf.px[at] = table[buf.px[at]!]!;
  return buf;
}

/** Light that runs over everything: it has just been polished. */
function shine(buf: Buf, bottom: number): void {
  for (let y = 0; y < bottom; y++)
    for (let x = 0; x < buf.w; x++) {
      const across = (x + y * 0.6) % 148;
      const isLit = across < 13 || (across > 19 && across < 23);
      if (isLit && hash(x, y, 3) < 0.94) buf.set(x, y, LIGHTER[buf.get(x, y)]!);
    }
}

/** The floor gives way to a grid, from this row on. */
function gridFloor(buf: Buf, top: number): void {
  for (let y = top; y < buf.h; y++)
    for (let x = 0; x < buf.w; x++) buf.set(x, y, (y - top) % 16 > 13 - (y - top) / 9 ? C.purple[0] : C.night[0]);
  netGrid(buf, top, buf.h, buf.w / 2, C.pink[1], 44);
  for (let x = 0; x < buf.w; x++) {
    buf.set(x, top, C.neonB[4]);
    buf.set(x, top + 1, C.neonB[1]);
  }
}

type Painted = Pick<Room, 'paint' | 'layers'>;

/** A place of the real street, renewed: its picture, and its furniture. */
export const glossy = <T extends Painted>(set: T, floor: number, more?: Room['paint']) =>
  ({
    ...set,
    paint(buf, game) {
      set.paint?.(buf, game);
      renew(buf);
      shine(buf, floor);
      gridFloor(buf, floor);
      more?.(buf, game);
    },
    layers: (set.layers ?? []).map(
      (layer): Layer => ({ ...layer, paint: (game) => renew(layer.paint!(game).clone()) }),
    ),
    drawBack: () => undefined,
  }) satisfies Partial<Room>;
