/*
 * Builds the scene under the glass dome: a fixed background, a hedge kept as a separate layer, and
 * sprites that change with time and story flags. The background and hedge go into blisterSet,
 * where the hedge has its own depth so that it can cover the seated figures. blisterSprites makes
 * a fresh list from the game state on each call, and its drawings subtract the camera offset,
 * while the background uses place coordinates. The same positions recur in the named areas, the
 * background and the sprites, so moving one thing means editing all of them.
 */
import { flat } from '../../kit/cast/figure.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { ellipseMask, Pen } from '../../kit/paint/pen.ts';
import { grad, hash, light, line, rectFill } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { pool, shadowUnder, textCentred, thing } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import type { Drawable } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { BOW, coasterCar, halo, space, tube } from './props.ts';

/** Where the coaster's car rests. */
export const CAR_X = 592;

/**
 * Polygons are flat lists of x, y pairs. Using satisfies checks the shape yet keeps the exact
 * type, which blisterSet needs for typeof plan.
 */
const plan = {
  w: 700,
  floor: [[6, 146, 694, 146, 696, 196, 4, 196]],
  blocks: [
    [296, 144, 350, 144, 350, 160, 296, 160],
    [548, 144, 700, 144, 700, 164, 548, 164],
  ],
  depth: [144, 0.95, 196, 1.1],
} satisfies Plan;

/**
 * The first four numbers frame the drawn object: the phone's 360, 92, 24, 52 covers x 360 to 384
 * and y 92 to 144. The next pair is a point on the floor, clear of both blocks in every entry;
 * keep it so when moving things.
 */
export const blister = {
  gate: at(8, 74, 40, 74, 40, 162),
  statue: at(224, 52, 48, 94, 248, 160),
  chicken: at(190, 160, 24, 20, 220, 178, 'w'),
  phone: at(360, 92, 24, 52, 372, 158),
  lift: at(396, 86, 48, 60, 420, 158),
  coaster: at(574, 136, 40, 22, 540, 172, 'e'),
  sign: at(630, 92, 54, 22, 600, 176),
  dome: at(60, 10, 130, 60, 130, 160),
  archive: at(66, 112, 130, 32, 130, 164),
  lanterns: at(470, 20, 130, 60, 500, 166),
  mats: at(470, 176, 60, 16, 462, 182, 'e'),
} as const;

/**
 * Paints back to front, so later shapes cover earlier ones: sky and dome, gardens, lawn, objects,
 * then pools of light over the finished picture.
 */
function paint(buf: Buf): void {
  const pen = new Pen(buf);
  space(buf, 3, 300);
  // The dome, from inside.
  const air = pen.rect(0, 0, 700, 146);
  // The factor climbs from 0.25 at the top to 1.15 at y 146.
  light(buf, air, 0, (_, y) => 0.25 + (y / 146) * 0.9);
  // Ribs lean towards x 350 as they rise: the one starting at -60 ends at 124.5. Starting outside
  // the picture is what fills its edges.
  for (let x = -60; x < 760; x += 92)
    pen.curve(`M${x} 146 Q${350 + (x - 350) * 0.9} 50 ${350 + (x - 350) * 0.55} 0`, C.sky[2]);
  // Each hoop is a parabola, at its set height in the middle and 14 pixels lower at the left edge:
  // 38 becomes 52.
  for (const y of [38, 84])
    for (let x = 0; x < 700; x++) buf.set(x, y + Math.round(((x - 350) / 350) ** 2 * 14), C.sky[2]);
  // Far gardens, in which one sits.
  for (let x = 0; x < 700; x += 26)
    thing(pen, pen.ell(x + 10 + hash(x, 1, 4) * 10, 144, 17, 9 + hash(x, 2, 4) * 9), C.mint, { b: 1, sh: 1 });
  const lawn = pen.rect(0, 142, 700, 58);
  grad(buf, lawn, C.mint, (x, y) => 0.52 - (y - 142) / 190 + (hash(x, y, 2) - 0.5) * 0.12);
  for (let at2 = 0; at2 < 90; at2++) {
    const [x, y] = [hash(at2, 1, 9) * 700, 148 + hash(at2, 2, 9) * 48];
    buf.set(x, y, BOW[at2 % 7]![3]!);
    buf.set(x, y + 1, C.green[1]);
  }
  // These mats match other positions: the first two lie under the halos at x 104 and 156, the gold
  // one under the hen, and the last carries the name written next.
  for (const [x, y, ramp] of [
    [104, 152, C.lilac],
    [156, 152, C.rose],
    [202, 180, C.gold],
    [500, 186, C.orchid],
  ] as const)
    thing(pen, pen.ell(x, y, 26, 6), ramp, { b: 2, sh: 0 });
  textCentred(buf, 'ДРОВИК', 500, 181, C.white);
  // The gate of steel.
  thing(pen, pen.path('M6 146 L6 86 Q28 64 50 86 L50 146 Z'), C.steel, { b: 2 });
  pen.part(pen.path('M12 146 L12 90 Q28 72 44 90 L44 146 Z'), C.night, { b: 0, sh: 0, hi: 0 });
  line(buf, 28, 82, 28, 145, C.steel[1]);
  // The founder, by the founder.
  shadowUnder(buf, 248, 145, 30, 4);
  thing(pen, pen.rect(226, 124, 44, 20), C.cream, { b: 3 });
  thing(pen, pen.rect(222, 140, 52, 6), C.cream, { b: 2 });
  thing(pen, pen.path('M228 124 Q228 108 248 108 Q268 108 268 124 Z'), C.gold, { b: 2 });
  thing(pen, pen.path('M238 112 Q236 90 248 88 Q260 90 258 112 Z'), C.gold, { b: 3 });
  thing(pen, pen.ell(248, 78, 9, 10), C.gold, { b: 3 });
  thing(pen, pen.path('M240 82 Q241 96 248 98 Q255 96 256 82 Z'), C.gold, { b: 2 });
  for (const x of [244, 252]) pen.curve(`M${x - 2} 77 Q${x} 79 ${x + 2} 77`, C.gold[0]);
  thing(pen, pen.cap(236, 100, 226, 96, 3, 2.4), C.gold, { b: 3 });
  thing(pen, pen.cap(260, 100, 270, 96, 3, 2.4), C.gold, { b: 3 });
  thing(pen, pen.ell(224, 91, 4, 2.6), C.grey, { b: 4, sh: 0 }); // A pigeon.
  pen.dot(220, 89, 2, 2, C.grey[2]);
  // A telephone on a post.
  shadowUnder(buf, 372, 145, 12, 2);
  thing(pen, pen.rect(370, 120, 4, 26), C.steel, { b: 2, sh: 0 });
  thing(pen, pen.path('M360 120 L360 100 Q372 88 384 100 L384 120 Z'), C.blue, { b: 2 });
  thing(pen, pen.rect(365, 102, 14, 15), C.steel, { b: 3 });
  // The remainder picks the column and the quotient the row, so key 5 lands in column 2, row 1, at
  // 375, 108.
  for (let key = 0; key < 9; key++) pen.dot(369 + (key % 3) * 3, 105 + Math.floor(key / 3) * 3, 2, 2, C.navy[0]);
  pen.part(pen.cap(362, 103, 362, 114, 2), C.night, flat(0));
  tube(buf, pen, 398, 44, 146);
  // Rails that go nowhere, and back.
  for (let x = 520; x < 692; x += 14) thing(pen, pen.rect(x, 152, 3, 8), C.wood, { b: 1, sh: 0 });
  for (const y of [151, 156]) rectFill(buf, 514, y, 184, 2, C.steel[y === 151 ? 3 : 4]);
  thing(pen, pen.rect(654, 112, 5, 42), C.wood, { b: 2, sh: 0 });
  thing(pen, pen.rect(628, 92, 58, 21), C.purple, { b: 2 });
  textCentred(buf, 'НЕ', 657, 92, C.yellow[4]);
  textCentred(buf, 'ВИЗЖАТЬ', 657, 102, C.yellow[4]);
  pool(buf, 420, 150, 60, 18, 0.9);
  pool(buf, 248, 120, 60, 50, 0.6);
}

/** Those whom he has arrested, behind a hedge. */
const archive = [
  ['tavra', 74],
  ['borrel', 130],
  ['director', 184],
  ['flinder', 290],
  ['pabbet', 468],
  ['tamsel', 500],
] as const;

/** They sit, so it hides the rest of them. */
function hedge(): Buf {
  // The pen's offset must mirror the stand's x 50 and y 128, so that bushes can use place
  // coordinates. The buffer ends at x 530; a figure added much beyond 505 would have its bushes
  // cut off.
  const buf = new Buf(480, 30);
  const pen = new Pen(buf, -50, -128);
  for (const [, x] of archive)
    for (const dx of [-13, 0, 13])
      pen.part(pen.ell(x + dx, 145, 12, 9 + (Math.abs(dx) % 3)), C.mint, { b: 1, ol: C.mint[0] });
  return buf;
}

/**
 * Depth 3 comes just after the sitters' y of 2 in blisterSprites, which lets the hedge hide their
 * lower halves.
 */
export const blisterSet = placeSet<object, typeof plan>(plan, {
  paint,
  stands: [{ id: 'hedge', x: 50, y: 128, depth: 3, paint: hedge }],
});

/**
 * The y given is roughly the ground under the hen. Only the head parts share the one-pixel nod; a
 * new head part needs it too, or it will come loose.
 */
function hen(pen: Pen, x: number, y: number, t: number): void {
  pen.part(pen.ell(x, y - 5, 9, 6), C.cream, { b: 4 });
  pen.part(pen.poly([x - 8, y - 7, x - 13, y - 13, x - 5, y - 10]), C.cream, { b: 3, sh: 0 });
  const nod = Math.sin(t * 1.3) > 0 ? 0 : 1;
  pen.part(pen.ell(x + 7, y - 13 + nod, 4, 4.4), C.cream, { b: 4 });
  pen.part(pen.ell(x + 7, y - 18 + nod, 2.6, 1.8), C.red, { b: 3, sh: 0 });
  pen.part(pen.poly([x + 10, y - 14 + nod, x + 14, y - 12.6 + nod, x + 10, y - 11 + nod]), C.orange, { b: 3, sh: 0 });
  pen.dot(x + 6, y - 13 + nod, 3, 1, C.black);
}

export function blisterSprites(g: Game): Drawable[] {
  const { art, flags, visit, time } = g;
  // Steps through 0 to 7 six times per unit of time and wraps: at 1.5 it is 9 % 8 = 1. All halos
  // share it and turn together.
  const turn = Math.floor(time * 6) % 8;
  return [
    {
      y: 2,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        for (const [at3, ramp] of [...BOW, ...BOW].entries()) {
          // From the eighth lantern on, 60 extra pixels leave a gap in the row: the seventh hangs
          // at 338, the eighth at 444.
          const x = 62 + at3 * 46 + (at3 > 6 ? 60 : 0);
          const [sway, y] = [Math.sin(time * 1.1 + at3) * 2, 30 + hash(at3, 1, 8) * 26];
          pen.line(x, 0, x + sway, y, C.sky[1]);
          pen.part(pen.ell(x + sway, y + 5, 4.4, 5.4), ramp, { b: 3 });
          pen.dot(x + sway - 1, y + 2, 2, 5, ramp[4]!);
        }
        // The lanterns are already drawn by now, so this flag removes only the seated figures.
        if (flags.boiled) return;
        for (const [id, x] of archive) {
          // Adding x shifts the phase, so the figures don't all breathe in unison.
          const breath = Math.sin(time * 1.3 + x) > 0 ? 1 : 0;
          art.spr(frame, id, { dir: 's', blink: true }, 0.62, x - camX, 151 - breath);
        }
      },
    },
    {
      y: 1,
      draw(frame, camX) {
        // The cracks show from the split until partBack returns the red part and sets redDone.
        if (!flags.plimbSplit || flags.redDone) return;
        const pen = new Pen(frame, -camX, 0);
        for (let hole = 0; hole < 9; hole++) {
          const [x, y] = [470 + hash(hole, 1, 6) * 210, 12 + hash(hole, 2, 6) * 60];
          for (const [dx, dy] of [
            [-3, -2],
            [3, -3],
            [2, 3],
          ] as const)
            pen.line(x, y, x + dx, y + dy, C.sky[3]);
          pen.part(pen.ell(x, y, 1.8, 1.8), C.pink, { b: 3, sh: 0, ol: C.plum[0] }); // Chewing gum.
        }
      },
    },
    { y: 158, draw: (frame, camX) => coasterCar(new Pen(frame, -camX, 0), Number(visit.carX ?? CAR_X), 156) },
    {
      y: 178,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        hen(pen, 202, 179, time);
        halo(pen, 208, 158, 6, turn);
      },
    },
    {
      y: 152,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        if (flags.boiled) return;
        for (const x of [104, 156]) halo(pen, x, 88, 10, turn);
      },
    },
    {
      y: 0,
      draw(frame, camX) {
        // The rainbow breathes.
        const k = 0.4 + 0.4 * Math.sin(time * 1.6);
        // The mask takes screen coordinates, hence the camera subtraction by hand. The strength
        // swings between 0 and 0.8.
        light(frame, ellipseMask(420 - camX, 74, 20, 70), 0, () => k);
      },
    },
  ];
}
