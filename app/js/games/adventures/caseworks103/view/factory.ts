/*
 * Paints a factory room 480 wide in two layers: paint makes the standing picture, and move adds on
 * top what changes with time, which is the needle, the marks on the belt and the smoke. Both read
 * positions from the table factory, though some numbers, such as those of the smoke, are written
 * out by hand. The flag boom is read in both layers. Nothing is kept between frames, since motion
 * is worked out from time alone.
 */
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, line, rectFill, shade, vgrad } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, shadowUnder, thing, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';

export interface FactoryLook {
  /** The machine has had enough. */
  boom?: boolean;
  /**
   * Left out, it counts as true in paint; only an explicit false takes the tool off the board.
   */
  screwdriver?: boolean;
}

/** Where love is sewn. Bears ride on the belt at y 118, from x 470 to 236; one comes in at (440, 176). */
export const factoryPlan = {
  w: 480,
  floor: [[4, 146, 476, 146, 478, 195, 2, 195]],
  blocks: [[232, 140, 480, 140, 480, 152, 232, 152]],
  depth: [140, 0.95, 195, 1.1],
} satisfies Plan;
/**
 * The first four numbers of an entry come back as rect, in the order x, y, width, height, and the
 * painting hangs its details on them. The belt's width of 240 ends at x 472, so paint adds 8 to
 * reach the edge of the room.
 */
export const factory = {
  exit: at(456, 58, 24, 124, 440, 176, 'e'),
  hopper: at(168, 54, 62, 62, 198, 158),
  line: at(232, 112, 240, 34, 300, 160),
  /** What comes out of the machine lands here. */
  drop: at(206, 138, 34, 22, 240, 164, 'w'),
  tools: at(112, 60, 46, 44, 136, 156),
  throne: at(16, 40, 84, 100, 64, 184, 'n'),
  gauge: at(246, 44, 30, 30, 262, 160),
  crates: at(372, 92, 50, 22, 396, 160),
  lever: at(290, 66, 16, 34, 298, 160),
};

function paint(buf: Buf, { boom, screwdriver = true }: FactoryLook): void {
  const pen = new Pen(buf);
  vgrad(buf, pen.rect(0, 0, 480, 146), [C.night[0], C.plum[0], C.plum[1], C.brick[1], C.brick[2]], 0, 146, 0.1, 1);
  // The seventh course starts at y 144 and is covered by the floor, which is painted later.
  // Halving px in the hash gives two neighbouring columns the same answer, so the dark specks come
  // out two pixels wide.
  for (let x = 0; x < 480; x += 30)
    for (let y = 0; y < 146; y += 24)
      thing(pen, pen.rect(x, y, 30, 24), C.brick, { b: 1, sh: 0, hi: 0 }).each(
        (px, py) => hash(px >> 1, py, 5) < 0.05 && buf.set(px, py, C.brick[0]),
      );
  shade(buf, pen.rect(0, 0, 480, 146), 0, (_, y) => (70 - y) / 40);
  for (let x = 0; x < 480; x += 30) for (const y of [2, 26, 50, 74, 98, 122]) pen.dot(x + 2, y, 2, 2, C.brick[3]);
  // Pipes that lead from here to there and back.
  for (const [y, ramp] of [
    [14, C.mint],
    [24, C.orange],
  ] as const) {
    thing(pen, pen.rect(0, y, 480, 6), ramp, { b: 1, sh: 1 });
    for (let x = 20; x < 480; x += 64) thing(pen, pen.rect(x, y - 2, 6, 10), ramp, { b: 2 });
  }
  thing(pen, pen.rect(196, 24, 8, 34), C.orange, { b: 1 });

  // Rows are spread as if the horizon lay at y 104: depth is about 0.42 at y 144 and 0.99 at y
  // 199, so a plate is about 17 pixels wide at the back and 40 in front.
  for (let y = 144; y < 200; y++) {
    const depth = (y - 104) / 96;
    for (let x = 0; x < 480; x++) {
      // Adding 100 keeps both values positive over the whole floor; at x 0, y 144 they are about
      // 85.6 and 94.7. A negative remainder would be below 0.03 and turn everything there into
      // seam.
      const [u, v] = [(x - 240) / (40 * depth) + 100, 6 * Math.log(depth) + 100];
      const isSeam = u % 1 < 0.03 || v % 1 < 0.08;
      const isStud = Math.abs((u % 1) - 0.5) < 0.05 && Math.abs((v % 1) - 0.5) < 0.12;
      buf.set(x, y, C.suit[isSeam ? 0 : isStud ? 3 : 1]);
    }
  }
  // The stripes slope because x and y are added before the division by 7: at y 144, x 2 gives 20
  // and black, x 3 gives 21 and yellow.
  for (let x = 0; x < 480; x++)
    for (let y = 144; y < 149; y++) buf.set(x, y, Math.floor((x + y) / 7) % 2 ? C.yellow[2] : C.black);

  // The stand of the boss: he likes to be looked up to.
  const [tx, ty] = factory.throne.rect;
  thing(pen, pen.rect(tx, ty + 84, 84, 20), C.red, { b: 1 });
  thing(pen, pen.rect(tx + 6, ty + 78, 72, 8), C.gold, { b: 2 });
  thing(
    pen,
    pen.path(
      `M${tx + 12} ${ty + 78} L${tx + 8} ${ty + 18} Q${tx + 42} ${ty - 18} ${tx + 76} ${ty + 18} L${tx + 72} ${ty + 78} Z`,
    ),
    C.red,
    { b: 1 },
  );
  thing(
    pen,
    pen.path(
      `M${tx + 20} ${ty + 78} L${tx + 17} ${ty + 24} Q${tx + 42} ${ty - 4} ${tx + 67} ${ty + 24} L${tx + 64} ${ty + 78} Z`,
    ),
    C.purple,
    { b: 1 },
  );
  for (const side of [-1, 1]) thing(pen, pen.ell(tx + 42 + side * 28, ty + 12, 8, 8), C.gold, { b: 2 });
  for (let row = 0; row < 4; row++)
    for (let column = 0; column < 3; column++) pen.dot(tx + 30 + column * 12, ty + 26 + row * 13, 2, 2, C.gold[3]);

  const [ux, uy] = factory.tools.rect;
  thing(pen, pen.rect(ux, uy, 46, 44), C.oak, { b: 1 });
  // The offsets 6, 16 and 36 leave a gap near 26, which is where the screwdriver hangs; without it
  // the gap stays empty.
  for (const [x, y, h, ramp] of [
    [6, 8, 20, C.red],
    [16, 8, 26, C.blue],
    [36, 8, 22, C.grey],
  ] as const) {
    thing(pen, pen.rect(ux + x, uy + y, 3, h), C.grey, { b: 4, sh: 0 });
    thing(pen, pen.rect(ux + x - 1, uy + y + h - 8, 5, 9), ramp, { b: 2 });
  }
  if (screwdriver) {
    thing(pen, pen.rect(ux + 27, uy + 8, 1, 14), C.grey, { b: 5, sh: 0 });
    thing(pen, pen.rect(ux + 25, uy + 22, 5, 10), C.yellow, { b: 3 });
  }

  // The machine: cloth and boxes above, affection below.
  const [hx, hy] = factory.hopper.rect;
  shadowUnder(buf, hx + 31, 145, 40, 4);
  thing(pen, pen.rect(hx + 2, hy + 38, 60, 52), C.teal, { b: 2 });
  thing(pen, pen.poly([hx - 4, hy, hx + 64, hy, hx + 46, hy + 30, hx + 14, hy + 30]), C.grey, { b: 3 });
  thing(pen, pen.rect(hx + 12, hy + 30, 36, 9), C.grey, { b: 2 });
  thing(pen, pen.ell(hx + 31, hy + 1, 33, 3.4), C.night, { b: 0, sh: 0 });
  thing(pen, pen.ell(hx + 18, hy + 56, 9, 9), C.cream, { b: 4, sh: 0 });
  line(buf, hx + 18, hy + 56, hx + (boom ? 24 : 13), hy + 50, C.red[2]);
  for (const [x, ramp] of [
    [34, C.green],
    [43, C.yellow],
    [52, C.red],
  ] as const)
    thing(pen, pen.ell(hx + x, hy + 52, 3, 3), ramp, { b: boom ? 4 : 2, sh: 0 });
  thing(pen, pen.rect(hx + 32, hy + 62, 24, 14), C.night, { b: 0, sh: 0 });
  thing(pen, pen.poly([hx + 36, hy + 76, hx + 62, hy + 76, hx + 74, hy + 92, hx + 46, hy + 92]), C.grey, { b: 3 });

  const [lx, ly, lw] = factory.line.rect;
  thing(pen, pen.rect(lx, ly + 4, lw + 8, 10), C.grey, { b: 1, sh: 0 });
  for (let x = lx + 6; x < 480; x += 16) thing(pen, pen.ell(x, ly + 9, 4.4, 4.4), C.grey, { b: 3 });
  for (let x = lx + 14; x < 480; x += 56) thing(pen, pen.rect(x, ly + 14, 6, 20), C.grey, { b: 2 });
  // The dark strip fills y 115 and 116. The light marks in move are drawn at y 115, so the two
  // must be shifted together.
  rectFill(buf, lx, ly + 3, 248, 2, C.night[0]);

  const [gx, gy] = factory.gauge.rect;
  thing(pen, pen.ell(gx + 15, gy + 15, 15, 15), C.gold, { b: 2 });
  thing(pen, pen.ell(gx + 15, gy + 15, 11, 11), C.cream, { b: 4, sh: 0 });
  const [vx, vy] = factory.lever.rect;
  thing(pen, pen.rect(vx + 3, vy + 14, 10, 20), C.grey, { b: 2 });
  thing(pen, pen.cap(vx + 8, vy + 20, vx + 13, vy + 4, 1.4, 1.4), C.grey, { b: 4, sh: 0 });
  thing(pen, pen.ell(vx + 13, vy + 2, 3.2, 3.2), C.red, { b: 3 });
  const [cx, cy] = factory.crates.rect;
  for (const x of [0, 26]) {
    thing(pen, pen.rect(cx + x, cy - 12, 24, 22), C.oak, { b: 2 });
    thing(pen, pen.ell(cx + x + 12, cy - 1, 5, 5), C.red, { b: 2, sh: 0 });
  }
  // The way out is in the right wall, which comes towards us.
  thing(pen, pen.poly([480, 50, 455, 62, 455, 170, 480, 192]), C.yellow, { b: 2, sh: 0 });
  thing(pen, pen.poly([480, 58, 459, 68, 459, 168, 480, 186]), C.grey, { b: 2 });
  thing(pen, pen.ell(470, 94, 6, 9), C.sky, { b: 2 });
  thing(pen, pen.ell(463, 122, 1.6, 2.4), C.red, { b: 3 });
  for (const x of [60, 200, 340]) pool(buf, x, 150, 80, 60, 0.8);
  pool(buf, 200, 100, 60, 50, boom ? 2 : 0.5);
  vignette(buf, 1.2, 240, 112);
}

export const factorySet = placeSet<FactoryLook, typeof factoryPlan>(factoryPlan, {
  paint,
  move(frame, time, camX, { boom }) {
    const pen = new Pen(frame, -camX, 0);
    const [gx, gy] = factory.gauge.rect;
    // Angles are in radians, counted from upright: the calm needle sways between -1.7 and -0.7,
    // and with boom it trembles between 0.3 and 0.9, twenty times as fast.
    const needle = boom ? 0.6 + Math.sin(time * 40) * 0.3 : -1.2 + Math.sin(time * 2) * 0.5;
    // Sine goes to x and minus cosine to y because y grows downwards. At -1.2 the tip lies about
    // 8.4 left of the centre and 3.3 above it.
    pen.line(gx + 15, gy + 15, gx + 15 + Math.sin(needle) * 9, gy + 15 - Math.cos(needle) * 9, C.red[2]);
    // The belt runs to the left.
    for (let x = 236 + ((480 - Math.floor(time * 14)) % 12); x < 480; x += 12) pen.dot(x, 115, 4, 1, C.grey[3]);
    // The puffs are a third of a cycle apart, and a cycle lasts about 1.7 seconds. In it a puff
    // climbs from (222, 50) towards (236, 24) and swells from 3 by 2 to 8 by 6.
    for (let puff = 0; puff < 3; puff++) {
      const age = (time * 0.6 + puff / 3) % 1;
      pen.part(pen.ell(222 + age * 14, 50 - age * 26, 3 + age * 5, 2 + age * 4), C.grey, flat(age < 0.5 ? 4 : 3));
    }
  },
});
