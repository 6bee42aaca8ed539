/*
 * Paints the view from under a blindfold: dark cloth, the chalk outline of whatever is being felt,
 * and two paws that close in on it. In each frame the painter works out one id from the pointer or
 * from the state of the cooking, looks up the drawing for it, and then lays paws and tally over
 * that. The drawings share one centre and keep nothing between frames; what moves in them follows
 * from the time alone.
 */
import type { Buf, Mask } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, hash } from '../../kit/paint/tools.ts';
import type { CloseupPainter } from '../../kit/records.ts';
import { once } from './once.ts';

/** Where the paws meet whatever it is. */
const [cx, cy] = [160, 82];

/** The edge of a shape in chalk, as fingers draw it for somebody who sees nothing. */
function chalk(buf: Buf, mask: Mask, colour: number, seed = 1): void {
  // A pixel is edge when one of its four neighbours lies outside the mask. The hash then leaves
  // out roughly one in six, as chalk does; it depends on place and seed, so the gaps do not
  // flicker while the shape stands still.
  mask.each((x, y) => {
    const isEdge = !mask.has(x - 1, y) || !mask.has(x + 1, y) || !mask.has(x, y - 1) || !mask.has(x, y + 1);
    if (isEdge && hash(x, y, seed) > 0.16) buf.set(x, y, colour);
  });
}

type Touch = (frame: Buf, pen: Pen, t: number) => void;

/** What each thing feels like. */
const touches: Readonly<Record<string, Touch>> = {
  // The steam climbs 6 pixels and jumps back. Its colours repeat every 3 rows, so they run on
  // across the jump; `wave` in the sine keeps the five columns out of step.
  hot(frame, pen, t) {
    chalk(frame, pen.ell(cx, cy, 24, 21), C.red[3]);
    chalk(frame, pen.ell(cx - 6, cy - 5, 7, 5), C.red[4]);
    pen.curve(`M${cx} ${cy - 20} Q${cx + 3} ${cy - 32} ${cx + 13} ${cy - 33}`, C.green[3]);
    for (let wave = -2; wave <= 2; wave++)
      for (let up = 0; up < 14; up++)
        frame.set(
          cx + wave * 14 + Math.sin(up / 2 + t * 7 + wave) * 2,
          cy - 36 - up - ((t * 20) % 6),
          C.orange[up % 3 ? 3 : 4],
        );
  },
  fresh(frame, pen, t) {
    chalk(
      frame,
      pen.path(`M${cx - 15} ${cy - 22} L${cx + 15} ${cy - 22} L${cx + 18} ${cy + 22} L${cx - 18} ${cy + 22} Z`),
      C.mint[4],
    );
    chalk(frame, pen.ell(cx, cy - 22, 15, 4), C.mint[3]);
    for (let flake = 0; flake < 9; flake++) {
      // Each flake falls 70 pixels and starts again at the top. The 17 per flake spreads them out,
      // or all nine would come down in one line.
      const [x, y] = [cx - 44 + flake * 11, cy - 40 + ((t * 14 + flake * 17) % 70)];
      for (const [dx, dy] of [
        [0, 0],
        [-2, 0],
        [2, 0],
        [0, -2],
        [0, 2],
      ] as const)
        frame.set(x + dx, y + dy, C.sky[4]);
    }
  },
  alive(frame, pen, t) {
    const breath = Math.sin(t * 3) * 2;
    // What the width gains in a breath the height loses, from 27 by 17 to 23 by 21, so the body
    // seems soft.
    chalk(frame, pen.ell(cx, cy + 4, 25 + breath, 19 - breath), C.slime[3]);
    for (const side of [-1, 1]) {
      const sway = Math.sin(t * 4 + side) * 5;
      pen.curve(
        `M${cx + side * 10} ${cy - 12} Q${cx + side * 12} ${cy - 26} ${cx + side * 20 + sway} ${cy - 30}`,
        C.slime[4],
      );
      // It sees in the dark. That makes one of them.
      if (t % 2.6 < 0.2) continue;
      // Eyes come last in the loop, because the blink skips the rest of the round for 0.2 out of
      // every 2.6; the stalks are drawn by then and stay.
      pen.ell(cx + side * 8, cy, 4, 5).each((x, y) => frame.set(x, y, C.white));
      pen.dot(cx + side * 8 - 1 + Math.sin(t) * 1.6, cy, 2, 3, C.black);
    }
    pen.curve(`M${cx - 6} ${cy + 10} Q${cx} ${cy + 15} ${cx + 6} ${cy + 10}`, C.slime[4]);
  },
  sweet(frame, pen, t) {
    pen
      .path(
        `M${cx - 34} ${cy + 20} Q${cx - 8} ${cy - 26} ${cx} ${cy - 24} Q${cx + 8} ${cy - 26} ${cx + 34} ${cy + 20} Z`,
      )
      .each((x, y) => {
        // The first hash settles for good where a grain lies; the second has a seed that changes
        // with time, so about a tenth of the grains glint in turn.
        if (hash(x, y, 3) < 0.13) frame.set(x, y, hash(x, y, Math.floor(t * 5)) < 0.1 ? C.white : C.grey[4]);
      });
    // Falling grains keep to three columns, 0, 7 and 14 from the left, and drop 28 pixels to the
    // top of the heap.
    for (let grain = 0; grain < 8; grain++)
      frame.set(cx - 10 + ((grain * 7) % 21), cy - 50 + ((t * 40 + grain * 11) % 28), C.white);
  },
  soup(frame, pen) {
    chalk(
      frame,
      pen.path(`M${cx - 26} ${cy - 10} L${cx + 26} ${cy - 10} L${cx + 22} ${cy + 20} L${cx - 22} ${cy + 20} Z`),
      C.sky[3],
    );
    for (const side of [-1, 1]) chalk(frame, pen.ell(cx + side * 30, cy - 2, 5, 4), C.sky[3]);
  },
  sauce(frame, pen, t) {
    chalk(
      frame,
      pen.path(
        `M${cx - 5} ${cy - 30} L${cx + 5} ${cy - 30} L${cx + 5} ${cy - 12} L${cx + 14} ${cy} L${cx + 14} ${cy + 22} L${cx - 14} ${cy + 22} L${cx - 14} ${cy} L${cx - 5} ${cy - 12} Z`,
      ),
      C.orange[3],
    );
    for (const [at, x] of [-34, 32].entries()) {
      // The two notes rise 24 pixels and start over, the second 13 ahead of the first.
      const y = cy - 14 - ((t * 9 + at * 13) % 24);
      pen.ell(x + cx, y, 3, 2).each((px, py) => frame.set(px, py, C.yellow[4]));
      pen.line(x + cx + 3, y, x + cx + 3, y - 9, C.yellow[4]);
    }
  },
  pie(frame, pen) {
    chalk(frame, pen.path(`M${cx - 32} ${cy + 14} Q${cx} ${cy - 26} ${cx + 32} ${cy + 14} Z`), C.gold[3]);
    for (const x of [-12, 0, 12]) pen.line(cx + x - 3, cy, cx + x + 3, cy - 6, C.gold[4]);
  },
};

/** Two paws that have to believe each other. */
function paws(frame: Buf, pen: Pen, t: number, isTouching: boolean): void {
  // Without a touch the distance swings between 48 and 68, so the paws never come as near as the
  // 34 they keep when they hold something.
  const apart = isTouching ? 34 : 58 + Math.sin(t * 1.3) * 10;
  for (const side of [-1, 1]) {
    const [x, y] = [cx + side * apart, cy + 16 + Math.sin(t * 2 + side) * 2];
    chalk(frame, pen.ell(x, y, 10, 8), C.fur[3], 4);
    // Minus `side` turns the fingers inwards: the right paw at 194 has them at 186, the left one
    // at 126 has them at 134.
    for (const finger of [-1, 0, 1]) chalk(frame, pen.ell(x - side * 8, y + finger * 6, 4, 3), C.fur[4], 5);
    pen.line(x + side * 8, y + 6, x + side * 44, y + 46, C.suit[2]);
    pen.line(x + side * 11, y - 4, x + side * 52, y + 34, C.suit[2]);
  }
}

/** What a cook sees through a blindfold, and what his fingers tell him about the answer under the pointer. */
export const dark: CloseupPainter = (frame, game) => {
  // The cloth depends on nothing in the game, so one picture of it does for all frames.
  const cloth = once('blindfold', (buf) => {
    for (let y = 0; y < 200; y++)
      for (let x = 0; x < 320; x++)
        buf.set(x, y, (x + y) % 4 === 0 && hash(x >> 2, y >> 2, 6) < 0.5 ? C.night[0] : C.black);
  });
  blit(frame, cloth, 0, 0);
  const { hover, time, flags } = game;
  const cook = flags.cook as { dish: string | null; picks: readonly string[] } | undefined;
  const pointed = hover?.kind === 'opt' ? (hover.opt as { id: string }).id : null;
  // While the game is busy the pointer does not count: the latest pick is felt, or the dish if
  // nothing has been picked. Before there is any cooking state, both are missing and the paws stay
  // apart.
  const felt = game.busy ? (cook?.picks.at(-1) ?? cook?.dish) : pointed;
  const pen = new Pen(frame);
  // An id without a drawing is passed over here, though the paws still close in on it.
  if (felt) touches[felt]?.(frame, pen, time);
  paws(frame, pen, time, Boolean(felt));
  // One ring for each pick, at 276, 290 and 304; a fourth would run over the right edge at 320.
  for (const [at] of (cook?.picks ?? []).entries()) chalk(frame, pen.ell(276 + at * 14, 22, 5, 5), C.gold[3]);
};
