/*
 * Draws the things met on the road, each seen from behind and standing on y 0, centred on x 0. The
 * drive picks a costume by name and passes its state in the pose: `v` is a colour, while `frame`
 * means something different to each costume. Ordinary cars and the player's own share `rear`; the
 * van and the crate have shapes of their own. Within a costume, later parts cover earlier ones, so
 * the order of the calls matters.
 */
import { C, type Ramp } from '../paint/palette.ts';
import type { Pen } from '../paint/pen.ts';
import type { Costume } from '../records.ts';

/** Colours of the other cars, by name. */
export const RAMP: Readonly<Record<string, Ramp>> = {
  red: C.red,
  blue: C.blue,
  green: C.green,
  gold: C.gold,
  plum: C.plum,
  cream: C.cream,
};
/**
 * The traffic draws its colours from this list, so a ramp added above turns up on the road without
 * further changes.
 */
export const CAR_COLORS = Object.keys(RAMP);

/**
 * `half` is half the width of the body. With 28 the right tyre spans 17 to 27 and the left one −27
 * to −17, so both stay just inside the edge.
 */
function tyres(pen: Pen, half: number): void {
  for (const side of [-1, 1]) pen.part(pen.rect(side * (half - 6) - 5, -8, 10, 8), C.grey, { b: 0, sh: 0, hi: 1 });
}

/** A car from behind: roof, window, boot, two lights; a wreck has lost one of them. */
function rear(pen: Pen, ramp: Ramp, isWreck: boolean): void {
  // The tyres come first, so that the body and the bumper cover their tops.
  tyres(pen, 28);
  pen.part(pen.path('M-19 -24 L-15 -40 Q0 -43 15 -40 L19 -24 Z'), ramp, { b: 2 });
  pen.part(pen.path('M-14 -25 L-11 -37 L11 -37 L14 -25 Z'), C.sky, { b: 2, hi: 1 });
  pen.part(pen.path('M-28 -7 L-27 -22 Q-24 -26 0 -26 Q24 -26 27 -22 L28 -7 Z'), ramp, { b: 2 });
  pen.part(pen.rect(-29, -9, 58, 4), C.grey, { b: 4 });
  pen.part(pen.rect(-8, -15, 16, 5), C.cream, { b: 4, sh: 0, hi: 0 });
  for (const side of [-1, 1]) {
    // Only the right lamp of a wreck goes dark, and it alone gets the cross below.
    const isDark = isWreck && side > 0;
    pen.part(pen.rect(side * 21 - 4, -20, 8, 6), C.red, { b: isDark ? 0 : 3, sh: 0, hi: isDark ? 0 : 1 });
    if (!isDark) continue;
    pen.line(17, -20, 24, -15, C.grey[4]);
    pen.line(24, -20, 17, -15, C.grey[4]);
  }
}

/** Cars as one sees them when driving behind them. */
export const driveCostumes: Readonly<Record<string, Costume>> = {
  carRear: {
    shadow: 0,
    // A colour without a ramp falls back to red. Frame 1 stands for the wreck.
    draw: (pen, { v = 'red', frame }) => rear(pen, RAMP[v] ?? C.red, frame === 1),
  },
  vanRear: {
    shadow: 0,
    draw(pen, { frame = 0 }) {
      // Here `frame` is a set of bits and no step of a movement: 1 flattens the left tyre, 2 the
      // right one, 3 both. A flat tyre is 14 wide and 5 high in place of 10 and 8.
      for (const [side, flat] of [
        [-1, frame & 1],
        [1, frame & 2],
      ] as const)
        pen.part(pen.rect(side * 25 - (flat ? 7 : 5), flat ? -5 : -8, flat ? 14 : 10, flat ? 5 : 8), C.grey, {
          b: 0,
          sh: 0,
        });
      pen.part(pen.path('M-33 -7 L-33 -70 Q-32 -76 -24 -76 L24 -76 Q32 -76 33 -70 L33 -7 Z'), C.cream, { b: 3 });
      pen.line(0, -75, 0, -8, C.cream[1]);
      pen.part(pen.path('M-24 -46 Q0 -68 24 -46 Q0 -26 -24 -46 Z'), C.grey, { b: 5, sh: 0, hi: 0 });
      pen.part(pen.ell(0, -46, 10, 10), C.blue, { b: 3 });
      pen.part(pen.ell(0, -46, 4.5, 4.5), C.night, { b: 0, sh: 0, hi: 0 });
      pen.part(pen.ell(-3, -50, 2, 2), C.grey, { b: 5, sh: 0, hi: 0, ol: 0 });
      pen.part(pen.rect(-34, -11, 68, 5), C.grey, { b: 3 });
      for (const side of [-1, 1]) pen.part(pen.rect(side * 28 - 3, -22, 6, 8), C.red, { b: 3, sh: 0 });
    },
  },
  velmontRear: {
    shadow: 0,
    draw(pen, { frame }) {
      // Teal is missing from `RAMP`, so no car in the traffic shares this ramp.
      rear(pen, C.teal, false);
      pen.part(pen.rect(-7, -46, 14, 5), C.grey, { b: 1 });
      // The frame swaps the two lamps: at 0 the red one is bright and the blue one dark, at 1 the
      // other way round.
      pen.part(pen.rect(-6, -49, 6, 5), C.red, { b: frame ? 1 : 4, sh: 0, hi: 0 });
      pen.part(pen.rect(0, -49, 6, 5), C.blue, { b: frame ? 4 : 1, sh: 0, hi: 0 });
      // A hat behind the one window, long ears behind the other.
      pen.part(pen.rect(-9, -33, 8, 6), C.night, { b: 1, sh: 0, hi: 0, ol: 0 });
      pen.part(pen.rect(-11, -31, 12, 2), C.night, { b: 1, sh: 0, hi: 0, ol: 0 });
      pen.part(pen.rect(5, -35, 2, 9), C.plimbw, { b: 4, sh: 0, hi: 0, ol: 0 });
      pen.part(pen.rect(9, -34, 2, 8), C.plimbw, { b: 4, sh: 0, hi: 0, ol: 0 });
    },
  },
  crate: {
    shadow: 0,
    draw(pen) {
      pen.part(pen.rect(-14, -22, 28, 22), C.oak, { b: 3 });
      pen.line(-13, -21, 12, -2, C.oak[1]);
      pen.line(12, -21, -13, -2, C.oak[1]);
      // The top board comes last and hides the upper ends of the cross.
      pen.part(pen.rect(-14, -24, 28, 4), C.oak, { b: 4, sh: 0 });
    },
  },
};
