/*
 * Builds costumes and portraits for the people here. banda is made by person from a face and some
 * hooks, and the same bandaFace serves the portrait, so a change reaches both. quenna wraps the
 * shared figure: draw passes other acts on to it and handles only dead by itself, by turning an
 * upright sprite on its side. That sprite is asked for as quennaUp, so this key has to stay in
 * costumes.
 */
import { flat } from '../../kit/cast/figure.ts';
import { figure, portrait } from '../../kit/cast/icons.ts';
import { people } from '../../kit/cast/people.ts';
import { type Face, head, person } from '../../kit/cast/person.ts';
import { C } from '../../kit/paint/palette.ts';
import type { Costume, Icon } from '../../kit/records.ts';

/** Whoever drinks milk here has a reason. */
const bandaFace: Face = {
  rx: 8,
  ry: 8.4,
  brow: C.brick[0],
  mood: -1,
  nose: [1.6, 1.6],
  mouth: { y: 5, w: 3, colour: C.red[1] },
  behind(pen, view, x, y) {
    // Seen from behind, the head is covered with one oval by over, so no curls are needed.
    if (view === 'back') return;
    // Curls at both sides, and none below the chin.
    for (const side of view === 'side' ? [-1] : [-1, 1])
      for (const dy of [-3, 1, 5]) pen.part(pen.ell(x + side * (8.4 - dy * 0.1), y + dy, 3, 3), C.orange, { b: 1 });
  },
  over(pen, view, x, y) {
    if (view === 'back') {
      pen.part(pen.ell(x, y, 10, 10.4), C.orange, { b: 1 });
      return;
    }
    pen.part(
      pen.path(
        `M${x - 9} ${y - 1} Q${x - 8} ${y - 10} ${x} ${y - 10} Q${x + 8} ${y - 10} ${x + 9} ${y - 1} Q${x + 4} ${y - 6} ${x} ${y - 6} Q${x - 4} ${y - 6} ${x - 9} ${y - 1} Z`,
      ),
      C.orange,
      { b: 2 },
    );
    pen.part(
      pen.path(`M${x - 5} ${y - 8} L${x - 4} ${y - 13} Q${x} ${y - 11} ${x + 4} ${y - 13} L${x + 5} ${y - 8} Z`),
      C.cream,
      { b: 4, sh: 0 },
    );
  },
};
const banda = person({
  height: 58,
  wide: 7.4,
  hem: 8.4,
  face: bandaFace,
  top: C.sky,
  trousers: C.sky,
  skirt: 8,
  dress(pen, view, { waist, hip }) {
    if (view === 'back') return;
    pen.part(pen.path(`M-5 ${waist} L5 ${waist} L7 ${hip + 7} L-7 ${hip + 7} Z`), C.cream, { b: 4, sh: 1 });
  },
  holds(pen, view, x, y) {
    if (view === 'back') return;
    pen.part(pen.rect(x - 2, y - 5, 5, 7), C.sky, { b: 4, sh: 0 });
    pen.dot(x - 1, y - 3, 3, 4, C.white);
  },
});

/** Without coffee she trembles; with ketchup she is dead, and enjoys it. */
const quenna: Costume = {
  ...people.quenna,
  moves: { ...people.quenna.moves, jitter: [2, 14], dead: [2, 1] },
  draw(pen, pose, art) {
    const { act, v, anim = 0 } = pose;
    if (act !== 'dead') {
      // The jitter is a shift of one pixel on odd frames, and the base figure is told to write
      // meanwhile.
      const shaking = act === 'jitter' ? pen.moved(anim % 2 ? 1 : 0, 0) : pen;
      people.quenna.draw(shaking, act === 'jitter' ? { ...pose, act: 'write' } : pose, art);
      if (v === 'ketchup' && pose.dir !== 'n')
        for (const [x, y, w, h] of [
          [-3, -36, 4, 3],
          [1, -31, 3, 5],
          [-2, -27, 2, 2],
        ] as const)
          pen.dot(x, y, w, h, C.red[2]);
      return;
    }
    // She lies as she has seen it at the opera.
    const { buf, ox, oy } = art.sprite('quennaUp', { dir: 's', act: 'scared', blink: true }, Math.abs(pen.sx));
    pen.part(pen.ell(-4, -2, 30, 5), C.red, { ...flat(2), ol: C.red[1] });
    for (let y = 0; y < buf.h; y++)
      for (let x = 0; x < buf.w; x++) {
        const colour = buf.px[y * buf.w + x]!;
        // A quarter turn: height above the origin becomes distance to the left, and the width is
        // pressed to 0.9. A pixel 10 right of and 40 above the sprite's origin lands 10 left of
        // and 18 above the pen's. Colour 0 counts as empty and leaves the puddle visible.
        if (colour) pen.b.set(pen.ox + 30 + (y - oy), pen.oy - 9 - (x - ox) * 0.9, colour);
      }
    // The stains come last, or the sprite would cover them.
    for (const [x, y] of [
      [-2, -12],
      [3, -9],
      [8, -11],
    ] as const)
      pen.dot(x, y, 4, 3, C.red[3]);
  },
};

export const costumes: Readonly<Record<string, Costume>> = { banda, quenna, quennaUp: people.quenna };

export const portraits: Readonly<Record<string, Icon>> = {
  banda: portrait((pen, x, y) => head(pen, x, y, bandaFace), 0.62, 13),
  hbear: figure('hbear', 0.85, 19, { act: 'spin', anim: 3 }),
};
