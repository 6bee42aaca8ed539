/*
 * Draws the corridor that leads to five studios and keeps the table of where its doors and other
 * things are. The list of studios ties a door in that table to its name, number and colour, and is
 * gone through three times: for the doors, for the plaques above them and for the lamps that blink
 * in each frame. All else is one fixed picture, painted from the wall forwards and darkened
 * towards the edges before the plaques go on. Nothing here is a picture with a depth of its own,
 * and the floor has no blocks.
 */
import { flat } from '../../kit/cast/figure.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C, type Ramp } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, light, line, rectFill, shade } from '../../kit/paint/tools.ts';
import { thing as at, type Plan } from '../../kit/places/plans.ts';
import { shadowUnder, textCentred, thing, tiles, vignette } from '../../kit/places/scenery.ts';
import { placeSet } from '../../kit/places/sets.ts';
import { plaque, spotlights, studioDoor } from './parts.ts';

/** The corridor of the television building: five doors, behind each somebody famous. */
export const warpPlan = {
  w: 600,
  floor: [[4, 140, 596, 140, 598, 195, 2, 195]],
  blocks: [],
  depth: [138, 0.95, 195, 1.1],
} satisfies Plan;
/**
 * The studio doors are 38 wide and 74 apart, and the spot before each is its middle: 248 + 19 =
 * 267. The plaques and the lamps rely on both numbers.
 */
export const warp = {
  exit: at(14, 56, 38, 78, 34, 146),
  poster: at(64, 40, 42, 54, 84, 148),
  cooler: at(114, 78, 22, 58, 126, 150),
  /** The director sits there when he is nowhere else. */
  directorChair: at(150, 98, 30, 42, 144, 158, 'e'),
  stars: at(190, 40, 40, 40, 208, 148),
  sitcom: at(248, 58, 38, 76, 267, 146),
  cooking: at(322, 58, 38, 76, 341, 146),
  idol: at(396, 58, 38, 76, 415, 146),
  quiz: at(470, 58, 38, 76, 489, 146),
  tavra: at(544, 58, 38, 76, 563, 146),
  plant: at(294, 92, 20, 46, 300, 150),
};

/**
 * The first entry has to be a key of `warp`, which the type at the end checks, since the rectangle
 * is looked up by it. The position in this list also sets the beat of the lamp.
 */
const studios = [
  ['sitcom', 'КОМЕДИЯ', '1', C.orange],
  ['cooking', 'КУХНЯ', '2', C.mint],
  ['idol', 'ТАЛАНТ', '3', C.purple],
  ['quiz', 'ВОПРОС', '4', C.blue],
  ['tavra', 'ТАВРА', '5', C.orchid],
] as const satisfies readonly (readonly [keyof typeof warp, string, string, Ramp])[];

/** Colours that run along the wall and take a bend where a door wants them to. */
function stripes(buf: Buf): void {
  const bands = [C.red[2], C.orange[2], C.yellow[2], C.mint[2], C.teal[2]];
  for (let x = 0; x < buf.w; x++) {
    // The wave swings 7 pixels about 96, so the bands start between 89 and 103. Five bands of 4
    // make 20, which puts their lowest edge at 123, still above the skirting at 132.
    const bend = 96 + Math.round(Math.sin(x / 46) * 7);
    for (const [band, colour] of bands.entries()) rectFill(buf, x, bend + band * 4, 1, 4, colour);
  }
}

function paint(buf: Buf): void {
  const pen = new Pen(buf);
  // Halving x and y makes the specks two pixels wide and high, where single pixels would look like
  // dust.
  pen.rect(0, 0, 600, 138).each((x, y) => buf.set(x, y, C.cream[hash(x >> 1, y >> 1, 4) < 0.03 ? 2 : 3]!));
  stripes(buf);
  rectFill(buf, 0, 132, 600, 6, C.stone[1]);
  rectFill(buf, 0, 132, 600, 1, C.stone[3]);
  tiles(buf, 138, C.stone[2], C.stone[3], { size: 40, eyeX: 300 });
  shade(buf, pen.rect(0, 138, 600, 4), 1);
  spotlights(buf, pen, 600, 74, 14);
  // Cones of light with the same spacing of 74 as the spotlights, 10 wide at the top and 60 at the
  // floor. Their strength sinks from about 0.68 at y = 23 to 0.07 at y = 138. They come before the
  // furniture, so they brighten the bare wall only.
  for (let x = 37; x < 600; x += 74)
    light(buf, pen.poly([x - 5, 23, x + 5, 23, x + 30, 138, x - 30, 138]), 0, (_, y) => 0.8 - y / 190);

  thing(pen, pen.rect(11, 53, 44, 81), C.grey, { b: 3, sh: 0 });
  // The same numbers as `warp.exit`, written out; the door, its frame, glints and handles do not
  // follow when the table changes.
  thing(pen, pen.rect(14, 56, 38, 78), C.sky, { b: 2, sh: 0 });
  line(buf, 33, 56, 33, 133, C.grey[1]);
  for (const x of [18, 37]) line(buf, x, 118, x + 10, 64, C.sky[4]);
  for (const x of [30, 35]) pen.dot(x, 92, 2, 12, C.grey[4]);

  const [px, py, pw, ph] = warp.poster.rect;
  thing(pen, pen.rect(px, py, pw, ph), C.orchid, { b: 1 });
  thing(pen, pen.rect(px + 2, py + 3, pw - 4, ph - 6), C.pistachio, { b: 3, sh: 0 });
  // Eleven strands of hair fan out from the head: the root moves by 1 per strand, the tip by 2.4,
  // and the outer tips hang lower. The face is drawn after them, because it has to cover the
  // roots.
  for (let strand = -5; strand <= 5; strand++)
    line(buf, px + 21 + strand, py + 26, px + 21 + strand * 2.4, py + 9 + Math.abs(strand), C.orchid[2]);
  pen.part(pen.ell(px + 21, py + 30, 6, 7), C.skin, { b: 3, ol: C.orchid[0] });
  for (const x of [-3, 2]) pen.part(pen.ell(px + 21 + x + 0.5, py + 29, 1.6, 1.6), C.cycle, flat(x < 0 ? 0 : 4));
  pen.dot(px + 18, py + 33, 6, 1, C.red[2]);
  textCentred(buf, 'ТАВРА', px + 21, py + 42, C.plum[1]);

  const [cx, cy] = warp.cooler.rect;
  shadowUnder(buf, cx + 11, cy + 59, 14, 3);
  thing(pen, pen.rect(cx + 2, cy + 24, 18, 34), C.grey, { b: 4 });
  thing(
    pen,
    pen.path(
      `M${cx + 4} ${cy + 24} L${cx + 3} ${cy + 6} Q${cx + 11} ${cy} ${cx + 19} ${cy + 6} L${cx + 18} ${cy + 24} Z`,
    ),
    C.sky,
    { b: 3 },
  );
  for (const [x, ramp] of [
    [7, C.red],
    [13, C.blue],
  ] as const)
    pen.dot(cx + x, cy + 30, 3, 4, ramp[2]);

  const [dx, dy] = warp.directorChair.rect;
  shadowUnder(buf, dx + 15, dy + 42, 17, 3);
  // The second leg runs from right to left, since 28 - 26 = 2, and so the two cross.
  for (const side of [0, 26])
    thing(pen, pen.cap(dx + 2 + side, dy + 18, dx + 28 - side, dy + 41, 1.5, 1.5), C.oak, { b: 3, sh: 0 });
  thing(pen, pen.rect(dx + 1, dy + 20, 28, 4), C.night, { b: 2, sh: 0 });
  for (const x of [1, 26]) thing(pen, pen.rect(dx + x, dy, 3, 22), C.oak, { b: 3, sh: 0 });
  thing(pen, pen.rect(dx + 2, dy + 1, 26, 12), C.night, { b: 1, sh: 0 });
  textCentred(buf, 'Я', dx + 15, dy + 3, C.yellow[4]);

  // Those who were famous: a wall of stars, one of them a stain.
  const [sx, sy] = warp.stars.rect;
  for (let star = 0; star < 6; star++) {
    // Three stars to a row: star 4 gets column 1 and row 1, the middle of the lower row, at (210,
    // 68).
    const [x, y] = [sx + 7 + (star % 3) * 13, sy + 9 + Math.floor(star / 3) * 19];
    thing(
      pen,
      pen.poly([
        x,
        y - 7,
        x + 2,
        y - 2,
        x + 7,
        y - 2,
        x + 3,
        y + 2,
        x + 5,
        y + 7,
        x,
        y + 4,
        x - 5,
        y + 7,
        x - 3,
        y + 2,
        x - 7,
        y - 2,
        x - 2,
        y - 2,
      ]),
      star === 4 ? C.stone : C.gold,
      { b: 3, sh: 1 },
    );
  }

  for (const [id, , , ramp] of studios) {
    const [x, y, w, h] = warp[id].rect;
    studioDoor(buf, pen, x, y, w, h, ramp);
  }
  const [fx, fy] = warp.plant.rect;
  shadowUnder(buf, fx + 10, fy + 46, 11, 3);
  thing(pen, pen.poly([fx + 3, fy + 30, fx + 17, fy + 30, fx + 15, fy + 46, fx + 5, fy + 46]), C.orange, { b: 2 });
  // Counted from the middle leaf, number 3, which is upright and 12 long. The outermost sit 7.8 to
  // the side and 9 lower, are only 9 long and lean by 0.72.
  for (let leaf = 0; leaf < 7; leaf++)
    thing(
      pen,
      pen.ell(
        fx + 10 + (leaf - 3) * 2.6,
        fy + 14 + Math.abs(leaf - 3) * 3,
        2.2,
        12 - Math.abs(leaf - 3),
        (leaf - 3) * 0.24,
      ),
      C.green,
      { b: leaf % 2 ? 1 : 2 },
    );
  vignette(buf, 1, 300, 110);
  // What is to be read stays out of the dusk.
  plaque(pen, { x: 8, y: 36, w: 50 }, 'ВЫХОД');
  // A plaque sticks out 14 on either side of its door, which makes 66; with doors 74 apart, 8
  // pixels remain between neighbours.
  for (const [id, name, number] of studios) {
    const [x, y, w] = warp[id].rect;
    plaque(pen, { x: x - 14, y: y - 27, w: w + 28 }, name, `СТУДИЯ ${number}`);
  }
}

/** Lamps over the doors tell where one is on the air. */
function move(frame: Buf, time: number, camX: number): void {
  const pen = new Pen(frame, -camX, 0);
  for (const [at, [id]] of studios.entries()) {
    const [x, y] = warp[id].rect;
    // Each lamp is on for two steps out of four, and 1.7 per door keeps them out of time with one
    // another: at time 0 doors 1, 2 and 4 are lit, 3 and 5 dark.
    const isOn = Math.floor(time * 1.5 + at * 1.7) % 4 < 2;
    pen.part(pen.ell(x + 19, y - 1, 3, 2.4), C.red, { b: isOn ? 4 : 1, sh: 0, hi: 0 });
  }
  // Runs from 0 to 3 but shows only below 1, so the cooler rests for two thirds of the time. The
  // bubble climbs from 98 to 86, within the bottle, and its place is written out instead of taken
  // from the table.
  const bubble = (time * 0.7) % 3;
  if (bubble < 1) pen.dot(124, 98 - bubble * 12, 2, 2, C.sky[4]);
}

export const warpSet = placeSet<object, typeof warpPlan>(warpPlan, { paint, move });
