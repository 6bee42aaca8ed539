/*
 * Describes one figure for person to build: a face with helmet and stubble, a buttoned jacket and
 * something to carry.
 */
import { C } from '../paint/palette.ts';
import type { Costume } from '../records.ts';
import { type Face, person } from './person.ts';

/** He has been waiting beside the pit since the spring of ninety-five. */
export const dorrinFace: Face = {
  rx: 7,
  ry: 9.4,
  brow: C.grey[2],
  mood: 1,
  nose: [2, 2.6],
  over(pen, view, x, y) {
    // The dome belongs to all views; only the brim and the stubble are left out from behind.
    pen.part(
      pen.path(`M${x - 8} ${y - 4} Q${x - 7} ${y - 11} ${x} ${y - 11} Q${x + 7} ${y - 11} ${x + 8} ${y - 4} Z`),
      C.yellow,
      { b: 2 },
    );
    // In profile the brim starts at x, not x - 5, and so juts forward.
    if (view !== 'back') pen.part(pen.rect(x - (view === 'side' ? 0 : 5), y - 5.6, 10, 2.4), C.yellow, { b: 1, sh: 0 });
    if (view === 'back') return;
    for (let dot = 0; dot < 5; dot++) pen.dot(x - 4 + dot * 2, y + 7 + (dot % 2), 1, 1, C.grey[2]);
  },
};
export const dorrin: Costume = person({
  height: 66,
  wide: 6,
  hem: 6.4,
  face: dorrinFace,
  top: C.olive,
  trousers: C.stone,
  dress(pen, view, { shoulder, hip }) {
    if (view === 'back') return;
    pen.line(0, shoulder + 1, 0, hip - 1, C.olive[0]);
    // Buttons sit 5 apart and stop short of the hip.
    for (let y = shoulder + 4; y < hip; y += 5) pen.dot(1, y, 1, 1, C.gold[4]);
  },
  /** A jacket for a child of six. */
  holds(pen, view, x, y) {
    if (view === 'back') return;
    pen.part(pen.path(`M${x - 4} ${y} L${x + 5} ${y} L${x + 6} ${y + 13} L${x - 5} ${y + 13} Z`), C.red, { b: 3 });
    pen.line(x, y + 1, x, y + 12, C.yellow[3]);
  },
});
