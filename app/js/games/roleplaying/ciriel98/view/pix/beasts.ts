/*
 * Paints the creatures of a fight as pixel pictures. Each kind has its own canvas size and a
 * drawing function that works in fixed coordinates, with zero at the top left. The frame name is
 * boiled down to a one-pixel step and an attack flag, the kind's function paints with these, and
 * the result is copied into a slightly larger raster, outlined and mirrored. The outline goes
 * round the finished shapes, so they may overlap freely and still get one common edge.
 */
import { Raster } from '../art/raster.ts';
import { turn } from './figure.ts';

/**
 * The raster is exactly the kind's w by h, without the margin that is added later. Step is 0 or 1,
 * and it is 0 whenever isAttack is true, so the two never have to be combined.
 */
type Draw = (r: Raster, step: number, isAttack: boolean) => void;
const o = '#1a141c';

/** They are drawn looking to the left, and turned to where the party stands. */
const beasts: Readonly<Record<string, { w: number; h: number; draw: Draw }>> = {
  rat: {
    w: 40,
    h: 24,
    draw: (r, step, isAttack) => {
      // The lunge goes left, where the head points, and ends up going right after the mirroring.
      // The tail does not take part.
      const x = isAttack ? -3 : 0;
      r.curve([30, 16], [38, 12], [37, 5], 2, '#b08080');
      r.ellipse(22 + x, 14 - step, 11, 6, '#6c5c58');
      r.ellipse(20 + x, 11 - step, 8, 3, '#8c7870');
      r.ellipse(10 + x, 14 - step, 6, 5, '#7c6860');
      r.ellipse(14 + x, 8 - step, 3, 3, '#b08080');
      r.rect(8 + x, 12 - step, 2, 2, '#ffb050');
      r.rect(3 + x, 15 - step, 2, 2, '#d89090');
      // The legs ignore step and stay on row 19, so the body rises by a pixel while the feet stand
      // still.
      for (const leg of [14, 20, 28]) r.rect(leg + x, 19, 3, 4, '#54443f');
    },
  },
  crab: {
    w: 54,
    h: 34,
    draw: (r, step, isAttack) => {
      // Both halves mirror each other about column 27: the first leg ends at 27 - 21 = 6 for side
      // -1 and at 48 for side 1.
      for (const side of [-1, 1]) {
        for (const leg of [0, 1, 2])
          r.curve(
            [27 + side * 12, 22],
            [27 + side * (20 + leg * 3), 16 + leg * 3 + step],
            [27 + side * (21 + leg * 3), 32],
            2,
            '#8c4c54',
          );
        // Only the left claw strikes; its centre goes from column 7 to column 2.
        const reach = side < 0 && isAttack ? -5 : 0;
        r.curve([27 + side * 13, 18], [27 + side * 22 + reach, 14], [27 + side * 20 + reach, 7 + step], 3, '#a85c60');
        r.ellipse(27 + side * 20 + reach, 6 + step, 5, 4, '#c87870');
        r.rect(27 + side * 20 + reach - 1, 2 + step, 2, 4, o);
      }
      // The shell comes after the legs and covers the place where they join.
      r.ellipse(27, 20 - step, 16, 9, '#7c5c84');
      r.ellipse(25, 16 - step, 11, 5, '#a484b0');
      for (const [x, y] of [
        [17, 15],
        [24, 12],
        [32, 14],
        [37, 18],
      ] as const)
        r.rect(x, y - step, 3, 3, '#7cd8e0');
      r.rect(20, 23 - step, 2, 3, '#ffe08c');
      r.rect(30, 23 - step, 2, 3, '#ffe08c');
    },
  },
  hound: {
    w: 52,
    h: 36,
    draw: (r, step, isAttack) => {
      const x = isAttack ? -4 : 0;
      r.curve([38, 14], [48, 10], [47, 3], 3, '#7c4c38');
      // Neighbouring feet move in opposite directions: with step 1 the foot at 15 goes to 14 and
      // the one at 20 goes to 21.
      for (const [at, leg] of [15, 20, 34, 39].entries())
        r.curve(
          [leg + x, 20],
          [leg + x + (at % 2 ? 2 : -1), 28],
          [leg + x + (at % 2 ? step : -step), 34],
          3,
          '#6c402f',
        );
      r.ellipse(27 + x, 17 - step, 14, 7, '#94603f');
      r.ellipse(24 + x, 14 - step, 9, 3, '#b8805a');
      r.ellipse(12 + x, 11 - step, 7, 6, '#94603f');
      r.rect(1 + x, 11 - step, 8, 5, '#b8805a');
      r.rect(1 + x, 11 - step, 2, 2, o);
      r.rect(9 + x, 8 - step, 2, 2, '#fff0a0');
      r.curve([15 + x, 6 - step], [19 + x, 8], [18 + x, 15 - step], 4, '#6c402f');
      r.rect(17 + x, 15 - step, 5, 2, '#c8443c');
      if (isAttack) r.rect(2 + x, 16, 5, 1, '#ffffff');
    },
  },
  eel: {
    w: 54,
    h: 38,
    draw: (r, step, isAttack) => {
      // The three curves must meet or overlap at their ends, or the body falls into pieces.
      r.curve([52, 34], [40, 20 + step], [32, 33], 7, '#54403e');
      r.curve([32, 33], [24, 38], [20, 20], 8, '#6c504a');
      r.curve([20, 22], [16, 4], [10, 9 + step], 8, '#8c6458');
      r.ellipse(isAttack ? 5 : 9, 10 + step, 6, 5, '#a87464');
      // Seven spots from column 18 to 48, on rows 24, 27 and 30 in turn.
      for (let at = 0; at < 7; at++) r.rect(18 + at * 5, 24 + (at % 3) * 3, 2, 2, '#ff8a4c');
      r.rect(isAttack ? 4 : 8, 7 + step, 2, 2, '#ffd070');
      r.rect(isAttack ? 0 : 3, 12 + step, 6, 2, '#e8503c');
      r.ellipse(42, 36, 12, 2, '#8c7870');
    },
  },
  moth: {
    w: 46,
    h: 38,
    draw: (r, step, isAttack) => {
      // The wings beat through eight pixels while the body keeps still.
      const up = step ? -5 : 3;
      r.ellipse(32, 14 + up, 12, 9, '#c8b488');
      r.ellipse(14, 14 + up, 12, 9, '#d8c89c');
      r.ellipse(33, 14 + up, 5, 4, '#5c3c54');
      r.ellipse(13, 14 + up, 5, 4, '#5c3c54');
      r.ellipse(13, 14 + up, 2, 2, '#f0903c');
      r.ellipse(33, 14 + up, 2, 2, '#f0903c');
      r.ellipse(23, 21, 4, 10, '#8c7454');
      for (const row of [17, 21, 25]) r.rect(20, row, 7, 1, '#5c4838');
      r.ellipse(22, 10, 4, 4, '#a48c64');
      r.rect(19, 9, 2, 2, isAttack ? '#ff4c3c' : '#1a141c');
      r.curve([20, 6], [14, 2], [11, 3], 1, '#8c7454');
      r.curve([24, 6], [28, 1], [32, 2], 1, '#8c7454');
    },
  },
  drone: {
    w: 34,
    h: 34,
    draw: (r, step, isAttack) => {
      // Here every part goes down with step and nothing stays on the ground, so the whole thing
      // hovers.
      r.ellipse(17, 17 + step, 12, 12, '#5c6478');
      r.ellipse(14, 13 + step, 7, 6, '#8c94a8');
      r.ellipse(11, 17 + step, 5, 5, o);
      r.ellipse(11, 17 + step, 3, 3, isAttack ? '#ffffff' : '#ff5c3c');
      r.rect(15, 1 + step, 2, 5, '#8c94a8');
      r.rect(12, step, 8, 2, '#b8c0cc');
      r.rect(27, 15 + step, 6, 3, '#3c4454');
    },
  },
  kvarn: {
    w: 66,
    h: 62,
    draw: (r, step, isAttack) => {
      const arm = isAttack ? -8 : 0;
      for (const x of [22, 42]) {
        r.rect(x, 42, 8, 16, '#4c5454');
        r.rect(x - 3, 55, 14, 6, '#343c3c');
      }
      r.rect(16, 14 + step, 38, 30, '#6c7870');
      r.rect(18, 16 + step, 34, 6, '#94a094');
      r.rect(20, 26 + step, 14, 12, '#343c3c');
      for (const row of [28, 31, 34]) r.rect(22, row + step, 10, 1, '#8ca094');
      r.rect(40, 28 + step, 8, 3, '#d8a03c');
      r.rect(24, 3 + step, 20, 12, '#7c8880');
      r.rect(24, 7 + step, 14, 4, o);
      r.rect(26 + (step ? 3 : 0), 8 + step, 4, 2, '#ff4c30');
      // In an attack the arm ends at row 8 instead of 40, and the fist has to change its row
      // together with it.
      r.curve([16, 20 + step], [5, 26], [6 + arm, isAttack ? 8 : 40], 7, '#5c6860');
      r.rect(0, isAttack ? 2 : 40, 13, 11, '#8c988c');
      r.curve([54, 20 + step], [62, 28], [59, 42], 7, '#4c5454');
      r.rect(53, 42, 11, 9, '#6c7870');
    },
  },
  sec_mech: {
    w: 68,
    h: 62,
    draw: (r, step, isAttack) => {
      // The knee goes out 1.6 times as far as the foot, so the outer legs bow: from 22 the knee is
      // at 9.2 and the foot at 14. The middle leg stays straight.
      for (const [x, dx] of [
        [22, -8],
        [34, 0],
        [46, 8],
      ] as const)
        r.curve([x, 34], [x + dx * 1.6, 38], [x + dx, 60], 5, '#3c4454');
      r.ellipse(34, 26 + step, 22, 14, '#5c6c88');
      r.ellipse(30, 20 + step, 15, 7, '#8ca0b8');
      r.ellipse(15, 26 + step, 7, 7, o);
      r.ellipse(15, 26 + step, 4, 4, isAttack ? '#ffffff' : '#ffb03c');
      r.rect(24, 4 + step, 18, 10, '#4c5870');
      r.rect(6, 7 + step, 20, 4, '#343c4c');
      r.rect(4, 6 + step, 4, 6, isAttack ? '#ffd070' : '#6c7890');
      for (const x of [28, 36, 44]) r.rect(x, 30 + step, 5, 3, '#c8503c');
    },
  },
  gatekeeper: {
    w: 80,
    h: 74,
    draw: (r, step, isAttack) => {
      for (const x of [20, 50]) {
        r.rect(x, 50, 14, 20, '#3c3c4c');
        r.rect(x - 4, 67, 22, 6, '#282834');
      }
      r.rect(12, 12 + step, 58, 42, '#54566c');
      r.rect(14, 14 + step, 54, 5, '#8486a0');
      for (const x of [20, 32, 44, 56]) r.rect(x, 22 + step, 4, 28, '#34364a');
      r.rect(26, 2 + step, 28, 14, '#6c6e88');
      r.rect(26, 7 + step, 20, 4, o);
      for (const x of [28, 34, 40]) r.rect(x, 8 + step, 3, 2, '#ffb03c');
      // Arm and fist rise by the same 22 rows, which keeps them joined.
      r.rect(1, isAttack ? 2 : 24, 12, 34, '#8486a0');
      r.rect(0, isAttack ? 32 : 54, 15, 8, '#b0b2c4');
      r.rect(68, 22 + step, 10, 34, '#44465c');
      r.ellipse(41, 36 + step, 6, 6, '#c8443c');
      r.ellipse(41, 36 + step, 3, 3, '#ffd8a0');
    },
  },
};

export function beast(kind: string, frame: string): Raster {
  // An unknown kind is drawn as a rat, so that entry has to stay.
  const { w, h, draw } = beasts[kind] ?? beasts.rat!;
  // One free pixel on each side gives the outline room round shapes that touch the edge.
  const raster = new Raster(w + 2, h + 2);
  const painted = new Raster(w, h);
  draw(painted, frame === 'idle1' || frame === 'hurt' ? 1 : 0, frame.startsWith('attack'));
  // The widths differ, so the rows are copied singly. For the rat, 40 wide, row 0 starts at pixel
  // 42 + 1 = 43, which is byte 172.
  for (let y = 0; y < h; y++) {
    raster.data.set(painted.data.subarray(y * w * 4, (y + 1) * w * 4), ((y + 1) * raster.w + 1) * 4);
  }
  // Turning to the left is a plain mirroring, so a picture that looks left comes out looking
  // right.
  return turn(raster.outline(o), 'left');
}
