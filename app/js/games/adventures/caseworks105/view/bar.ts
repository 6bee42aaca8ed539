/*
 * Lays out and paints the crooked bar. The plan tells where one can walk, the spots give each
 * thing a rectangle followed by a point on the floor to stand at, and barSet joins the plan to the
 * painting. What stands still is drawn by paint, and what moves, the face on the screen and the
 * lights of the jukebox, is drawn over it by drawBack from the game's clock. The spots and the
 * painted shapes share coordinates by hand, so moving a thing means changing both.
 */
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill, vgrad } from '../../kit/paint/tools.ts';
import { type Plan, thing as spot, type Thing } from '../../kit/places/plans.ts';
import { boards, pool, shadowUnder, textCentred, thing, vignette, wainscot } from '../../kit/places/scenery.ts';
import type { Room } from '../../kit/records.ts';
import { netHead } from './faces.ts';

/**
 * Shapes are flat lists of x and y in turn. The floor widens towards the viewer, from 16–304 at y
 * 150 to 4–316 at y 194, and the three blocks cut places out of its back edge along the counter.
 * The depth pairs a y with a scale, 0.95 at the back and 1.1 in front.
 */
const plan = {
  w: 320,
  floor: [[16, 150, 304, 150, 316, 194, 4, 194]],
  blocks: [
    [82, 140, 126, 140, 126, 158, 82, 158],
    [142, 140, 186, 140, 186, 158, 142, 158],
    [202, 140, 246, 140, 246, 158, 202, 158],
  ],
  depth: [150, 0.95, 194, 1.1],
} satisfies Plan;

/** Nothing in it hangs straight. */
export const bar = {
  door: spot(12, 62, 38, 84, 36, 160),
  darts: spot(56, 62, 26, 26, 66, 166),
  screen: spot(134, 26, 54, 36, 134, 170),
  bottles: spot(84, 68, 46, 20, 134, 170),
  counter: spot(84, 92, 166, 32, 134, 170),
  stools: spot(252, 116, 20, 34, 262, 166),
  jukebox: spot(272, 74, 38, 72, 282, 166),
} satisfies Record<string, Thing>;

/**
 * Paints from the back to the front, since each shape covers what is already there: wall,
 * panelling and boards first, furniture next, and the pool of light and the vignette over
 * everything.
 */
function paint(buf: Buf): void {
  const pen = new Pen(buf);
  vgrad(buf, pen.rect(0, 0, 320, 146), C.maroon, 0, 146, 0.12, 0.44);
  // Each stripe drifts 22 to the right on its way down, so the row starts at -40. Otherwise the
  // lower left corner of the wall would stay bare.
  for (let x = -40; x < 330; x += 17) pen.line(x, 0, x + 22, 110, C.maroon[0]);
  wainscot(buf, pen, 0, 320, 104, 146, C.wood, 2);
  boards(buf, 146, C.oak, { base: 1 });
  // The door, and the floor, disagree.
  thing(pen, pen.poly([12, 60, 50, 66, 46, 148, 8, 144]), C.oak, { b: 1 });
  thing(pen, pen.poly([16, 66, 45, 70, 42, 142, 13, 139]), C.oak, { b: 2 });
  thing(pen, pen.poly([20, 74, 41, 77, 39, 100, 18, 98]), C.night, { b: 1, sh: 0 });
  pen.part(pen.ell(39, 112, 2, 2), C.gold, { b: 3, sh: 0 });
  // Darts.
  thing(pen, pen.ell(69, 75, 13, 13), C.night, { b: 1 });
  // The rings go from the widest to the smallest, each leaving only a rim of the one before.
  for (const [r, ramp] of [
    [10, C.cream],
    [7, C.red],
    [4, C.cream],
    [1.6, C.red],
  ] as const)
    pen.part(pen.ell(69, 75, r, r), ramp, { ...flat(r === 10 ? 4 : 3), ol: 0 });
  pen.line(62, 146, 64, 140, C.grey[4]);
  pen.line(74, 148, 77, 143, C.grey[4]);
  // Shelves that lean, and what slides on them.
  for (const [x0, y0, x1, y1] of [
    [84, 84, 130, 89],
    [192, 90, 250, 84],
  ] as const) {
    // One bottle for every full 8 of width: the left shelf is 46 wide and gets 5, the right one is
    // 58 wide and gets 7.
    const count = Math.floor((x1 - x0) / 8);
    for (let at = 0; at < count; at++) {
      // The foot of a bottle follows the slope at the middle of its own share. On the left shelf,
      // which drops from 84 to 89, the first stands at 84.5 and the last at 88.5.
      const [x, y] = [x0 + 4 + at * 8, y0 + ((y1 - y0) * (at + 0.5)) / count];
      const ramp = [C.green, C.gold, C.blue, C.rose, C.teal][at % 5]!;
      thing(pen, pen.rect(x - 2.4, y - 13, 5, 13), ramp, { b: 2 });
      thing(pen, pen.rect(x - 1, y - 17, 2, 5), ramp, { b: 3, sh: 0 });
    }
    // The board comes after its bottles, so that it covers their uneven feet.
    thing(pen, pen.poly([x0, y0, x1, y1, x1, y1 + 3, x0, y0 + 3]), C.wood, { b: 3, sh: 0 });
  }
  thing(pen, pen.poly([80, 98, 252, 93, 254, 99, 80, 104]), C.oak, { b: 4, sh: 0 });
  thing(pen, pen.poly([84, 104, 250, 99, 250, 146, 84, 146]), C.wood, { b: 1 });
  for (let x = 92; x < 246; x += 20) thing(pen, pen.rect(x, 110, 14, 30), C.wood, { b: 2, sh: 0 });
  for (const [x, y] of [
    [96, 97],
    [210, 94],
  ] as const)
    thing(pen, pen.poly([x, y - 9, x + 8, y - 9, x + 7, y, x + 1, y]), C.sky, { b: 3, sh: 0 });
  // The jukebox.
  thing(pen, pen.path('M274 146 L274 92 Q274 74 291 74 Q308 74 308 92 L308 146 Z'), C.red, { b: 2 });
  thing(pen, pen.path('M279 112 L279 94 Q280 80 291 80 Q302 80 303 94 L303 112 Z'), C.gold, { b: 3, sh: 0 });
  thing(pen, pen.ell(291, 98, 9, 9), C.night, { b: 0, sh: 0 });
  pen.part(pen.ell(291, 98, 3, 3), C.red, { ...flat(3), ol: 0 });
  for (let y = 118; y < 140; y += 5) rectFill(buf, 280, y, 23, 2, C.red[0]);
  shadowUnder(buf, 291, 148, 20);
  // A stool whose legs have been cut to measure.
  thing(pen, pen.rect(254, 128, 17, 4), C.maroon, { b: 3 });
  for (const [x, long] of [
    [256, 18],
    [262, 15],
    [268, 20],
  ] as const)
    thing(pen, pen.rect(x, 132, 2, long), C.wood, { b: 2, sh: 0 });
  thing(pen, pen.rect(132, 24, 58, 40), C.night, { b: 1 });
  thing(pen, pen.poly([190, 23, 272, 11, 274, 29, 192, 41]), C.navy, { b: 1 });
  textCentred(buf, 'НАИСКОСОК', 232, 21, C.yellow[4]);
  pool(buf, 160, 150, 150, 40, 1);
  vignette(buf, 1.1);
}

export const barSet = {
  ...plan,
  paint,
  // Room coordinates are shifted by camX for both pens, so the picture stays inside the painted
  // screen when the view scrolls.
  drawBack(frame, { flags, time }, camX) {
    const pen = new Pen(frame, -camX, 0);
    vgrad(frame, pen.rect(136, 28, 50, 32), [C.purple[0], C.purple[1], C.orchid[1]], 28, 60, 0, 1);
    netHead(new Pen(frame, 161 - camX, 47, 0.9), 0, 0, {
      anim: Math.floor(time * 4) % 4,
      talk: Math.floor(time * 5) % 4 === 1,
      isSick: Boolean(flags.infected),
    });
    // Five lamps in a shallow arch, the middle one at y 87 and the outer ones at 89. Their colours
    // move one place along the cycle of eight, four times a second.
    for (let at = 0; at < 5; at++)
      pen.dot(284 + at * 4, 87 - Math.abs(at - 2) * -1, 2, 2, C.cycle[(at + Math.floor(time * 4)) % 8]!);
  },
} satisfies Partial<Room>;
