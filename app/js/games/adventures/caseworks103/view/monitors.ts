/*
 * Paints a wall of ten camera pictures anew for each frame. The fixed wall is laid down first;
 * then a cell gets its little scene, scan lines, noise and lamp, and the chosen one a blinking
 * frame on top. A camera's number is its place in cells, in seen and in the list of ramps, so the
 * three must keep the same length and order. Motion follows from the time since opening, while the
 * flag quennaFaked changes how one figure is shown.
 */
import { bearMask, MOB } from '../../kit/cast/family.ts';
import { type Buf, still } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, frameRect, hash, rectFill, shade, vgrad } from '../../kit/paint/tools.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';

/**
 * Five go to a row: camera 7 gives column 2 and row 1, thus x 134 and y 94.
 */
const cells = Array.from({ length: 10 }, (_, at) => ({ x: 20 + 57 * (at % 5), y: 20 + 74 * Math.floor(at / 5) }));

const wall = still((buf) => {
  const pen = new Pen(buf);
  vgrad(buf, pen.rect(0, 0, 320, 200), C.navy, 0, 200, 0.15, 0.45);
  pen.part(pen.rect(12, 12, 296, 156), C.grey, { b: 1 });
  for (const { x, y } of cells) pen.part(pen.rect(x - 2, y - 2, 54, 68), C.grey, { b: 2 });
});

/** Whom each camera sees, and how he stands there. */
const seen: readonly (readonly [costume: string, x: number, act?: string, v?: string])[][] = [
  [['nibbet', 25]],
  [],
  [
    ['dorrin', 16],
    ['hbear', 38, 'spin'],
  ],
  [['cuddly', 25, 'deal']],
  [['banda', 25]],
  [['quenna', 25, 'write']],
  [],
  [['vottle', 25]],
  [
    ['hbear', 12, 'spin'],
    ['hbear', 26, 'spin'],
    ['hbear', 40, 'spin'],
  ],
  [
    ['drovik', 18],
    ['plimb', 36],
  ],
];

/** What the camera of that number sees, in 50 by 60. */
function miniScene(frame: Buf, game: Game, at: number, x: number, y: number, t: number): void {
  const ramp = [C.oak, C.navy, C.sky, C.red, C.brick, C.plum, C.stone, C.teal, C.purple, C.wood][at]!;
  rectFill(frame, x, y, 50, 38, ramp[1]!);
  rectFill(frame, x, y + 38, 50, 22, ramp[0]!);
  for (let column = 6; column < 50; column += 14) rectFill(frame, x + column, y + 8, 6, 14, ramp[2]!);
  const pen = new Pen(frame, x, y);
  if (at === 1) {
    // A cat that knows where the lens is.
    pen.part(pen.ell(25, 40, 8, 10), C.hair, { b: 2 });
    pen.part(pen.ell(25, 27, 8, 7), C.hair, { b: 2 });
    for (const side of [-1, 1]) {
      pen.part(pen.poly([25 + side * 8, 17, 25 + side * 2, 22, 25 + side * 8, 26]), C.hair, { b: 2 });
      // Every four seconds the eyes shrink to one row for a fifth of a second.
      pen.dot(25 + side * 3 - 1, 25, 2, t % 4 < 0.2 ? 1 : 3, C.yellow[4]);
    }
  }
  if (at === 6 && t % 9 > 8) bearMask(pen.moved(46, 34).scaled(0, 0, 0.6), 0, 0, MOB.lovey!);
  const steps = Math.floor(t * 2);
  for (const [who, px, act = '', v] of seen[at]!) {
    // A direction lasts three steps, or 1.5 seconds, and adding the number keeps the cameras from
    // turning alike. For camera 4 after 2 seconds, 4 / 3 + 4 rounds down to 5, which gives 'e'.
    // Camera 2 always gets 's'.
    const dir = at === 2 ? 's' : (['s', 'e', 's', 'w'] as const)[Math.floor(steps / 3 + at) % 4]!;
    const isDead = who === 'quenna' && game.flags.quennaFaked;
    const pose = isDead ? { dir: 's', act: 'dead', v: 'ketchup' } : { dir, act, anim: steps % 2, v };
    game.art.spr(frame, who, pose as object, isDead ? 0.45 : 0.6, x + px, y + 55);
  }
}

/** Ten eyes of the family; `hi` is the one that is spoken of. */
export const monitorsCloseup: CloseupPainter = (frame, game, { t0, hi }) => {
  const t = game.time - t0;
  blit(frame, wall(), 0, 0);
  const pen = new Pen(frame);
  for (const [at, { x, y }] of cells.entries()) {
    miniScene(frame, game, at, x, y, t);
    for (let row = 1; row < 60; row += 2) shade(frame, pen.rect(x, y + row, 50, 1), 1);
    // The hash changes three times a second, so a cell has noise for a whole third or not at all.
    if (hash(at, Math.floor(t * 3), 9) < 0.08)
      for (let column = 0; column < 50; column++) frame.set(x + column, y + (Math.floor(t * 40) % 60), C.grey[4]);
    // Neighbours blink in turn, also above and below, since a row of five is odd.
    rectFill(frame, x + 48, y + 62, 2, 2, Math.floor(t * 2 + at) % 2 ? C.red[3] : C.red[1]);
    if (at === hi) {
      const colour = Math.floor(t * 4) % 2 ? C.yellow[4] : C.orange[3];
      for (const inset of [0, 1])
        frameRect(frame, x - 3 + inset, y - 3 + inset, 56 - inset * 2, 66 - inset * 2, colour);
    }
  }
};
