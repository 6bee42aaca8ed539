/*
 * Paints wings, bats and the other creatures that do not stand upright, out of flat shapes in
 * code. The movement comes from the pose alone: shares of a step or an attack are bent into sine
 * curves that start and end at rest, and the clock drives what sways. drawBeast sets up position,
 * size and direction, then picks a painter from a table, so that each painter can draw as if its
 * creature stood at the origin and looked right. Dark, slightly larger shapes beneath the coloured
 * ones make the outlines.
 */
import { box, glow, oval, type Pen, type Point, shade, shape, stroke } from './brush.ts';
import type { Pose } from './figures.ts';

/**
 * The spot is the point on the ground beneath the creature. The phase shifts its swaying against
 * that of others, and facing −1 mirrors the drawing.
 */
export interface BeastStance {
  x: number;
  y: number;
  scale: number;
  facing: 1 | -1;
  st: Pose;
  phase: number;
}

const ink = 'rgba(14,8,10,.75)';

/** Two wings, each the mirror of the other. */
export function drawWings(
  pen: Pen,
  { x, y }: { x: number; y: number },
  k: number,
  colour: string,
  { walk, time }: Pose,
): void {
  // Walking beats the wings at more than three times the pace of standing.
  const flap = 0.25 * Math.sin(time * (walk >= 0 ? 10 : 3));
  const wing: readonly Point[] = [
    [0, 0],
    [26, -18],
    [30, 6],
    [20, 2],
    [16, 12],
    [8, 6],
  ];
  for (const side of [1, -1]) {
    pen.save();
    // The joint lies 40 above the feet and rises with the size of the figure.
    pen.translate(x, y - 40 * k);
    // The mirroring comes before the turn, so that both wings rise and fall together instead of
    // tilting the same way.
    pen.scale(k * side, k);
    pen.rotate(flap);
    shape(pen, colour, wing);
    // The bones run from the joint to three corners of the outline.
    for (const bone of [wing[1]!, wing[2]!, wing[4]!]) stroke(pen, 'rgba(0,0,0,.35)', 1, [[0, 0], bone]);
    pen.restore();
  }
}

export function drawBat(pen: Pen, { x, y, scale: k, facing, st, phase }: BeastStance, colour: string): void {
  const flap = 0.6 * Math.sin(18 * st.time + phase);
  const hover = 4 * Math.sin(4 * st.time + phase);
  // Forward and down by up to 9, reached at half the attack, then back again.
  const dive = st.attack >= 0 ? Math.sin(st.attack * Math.PI) * 9 : 0;
  // Drawn before the pen moves, so the shadow stays on the ground while the bat hovers and dives.
  oval(pen, 'rgba(0,0,0,.3)', x, y, 10, 4);
  pen.save();
  pen.translate(x + dive * facing, y - 34 + hover + dive);
  pen.scale(k * facing, k);
  for (const side of [1, -1]) {
    // Each side needs its own save, or the second wing would inherit the turn of the first.
    pen.save();
    pen.scale(side, 1);
    pen.rotate(flap);
    shape(pen, shade(colour, -0.2), [
      [0, 0],
      [22, -10],
      [18, 0],
      [24, 4],
      [12, 4],
      [8, 8],
    ]);
    pen.restore();
  }
  shape(pen, colour, [
    [-5, -5],
    [-5, -12],
    [-1, -7],
  ]);
  shape(pen, colour, [
    [5, -5],
    [5, -12],
    [1, -7],
  ]);
  oval(pen, colour, 0, 0, 6, 8);
  oval(pen, shade(colour, 0.2), -1.6, 1, 3, 5);
  box(pen, '#f00', 1, -4, 2, 2);
  box(pen, '#f00', -3, -4, 2, 2);
  pen.restore();
}

type BeastPainter = (pen: Pen, colour: string, st: Pose, phase: number) => void;

/**
 * From 0 out to 1 or −1 and back to 0 within one step. The sign follows odd, so that the legs swap
 * when it changes from step to step.
 */
const step = ({ walk, odd }: Pose) => (walk >= 0 ? Math.sin(walk * Math.PI) * (odd ? 1 : -1) : 0);
/**
 * How far the head shoots forward: 0 at both ends of the attack, 7 at its middle.
 */
const bite = ({ attack }: Pose) => (attack >= 0 ? Math.sin(attack * Math.PI) * 7 : 0);

/**
 * Painters may move or turn the pen without undoing it, as drawBeast restores it afterwards. They
 * look right, with the ground at 0 and up being negative.
 */
const beasts: Readonly<Record<string, BeastPainter>> = {
  rat: (pen, c, st) => {
    const [run, lunge] = [step(st) * 3, bite(st)];
    pen.lineCap = 'round';
    stroke(pen, '#b08878', 2, [
      [-11, -6],
      [-18, -9 + run],
      [-24, -5],
    ]);
    // Neighbouring legs get opposite signs, so while one reaches forward the next reaches back.
    for (const [x, dx] of [
      [-7, run],
      [-2, -run],
      [5, run],
      [9, -run],
    ] as const)
      stroke(pen, shade(c, -0.4), 2.4, [
        [x, -5],
        [x + dx, 0],
      ]);
    pen.lineCap = 'butt';
    oval(pen, ink, -1, -8, 12.4, 7.3);
    oval(pen, c, -1, -8, 11.5, 6.4);
    oval(pen, shade(c, 0.18), -4, -10.5, 6, 2.6);
    // From here on only the head is drawn, so it alone jumps forward in a bite.
    pen.translate(lunge, 0);
    shape(pen, ink, [
      [6, -14],
      [14, -12],
      [20, -6.4],
      [12, -3],
      [6, -5],
    ]);
    shape(pen, c, [
      [6, -13],
      [13, -11.2],
      [18.6, -6.6],
      [12, -4],
      [6, -6],
    ]);
    oval(pen, '#c89888', 8.4, -13.4, 2.8, 3);
    box(pen, '#ff3020', 12.4, -10, 1.8, 1.8);
    box(pen, '#e8a090', 18, -7.4, 1.8, 1.8);
  },
  hound: (pen, c, st) => {
    const [run, lunge] = [step(st) * 6, bite(st)];
    pen.lineCap = 'round';
    for (const [x, dx] of [
      [-10, run],
      [-6, -run],
      [7, -run],
      [11, run],
    ] as const) {
      // The dark stroke is 1.6 wider than the coloured one, which leaves a rim of 0.8 on either
      // side. The knee follows the foot by 0.4 of its way.
      stroke(pen, ink, 5, [
        [x, -14],
        [x + dx * 0.4, -7],
        [x + dx, 0],
      ]);
      stroke(pen, shade(c, -0.25), 3.4, [
        [x, -14],
        [x + dx * 0.4, -7],
        [x + dx, 0],
      ]);
    }
    stroke(pen, c, 2.6, [
      [-13, -18],
      [-20, -22 + run * 0.4],
      [-23, -20],
    ]);
    pen.lineCap = 'butt';
    oval(pen, ink, 0, -16, 15.4, 7.4, -0.08);
    oval(pen, c, 0, -16, 14.5, 6.5, -0.08);
    oval(pen, shade(c, 0.2), -3, -19, 9, 2.4, -0.08);
    for (const rib of [-3, 0, 3])
      stroke(pen, shade(c, -0.35), 1, [
        [rib, -19],
        [rib + 1.6, -13],
      ]);
    pen.lineCap = 'round';
    // The neck is drawn before the pen moves, so its far end adds the lunge itself. It must use
    // the same shift as the head below, or the two would come apart: at a full bite 7 forward and
    // 1.4 down.
    stroke(pen, ink, 10, [
      [10, -17],
      [14 + lunge, -20 + lunge * 0.2],
    ]);
    stroke(pen, c, 8.4, [
      [10, -17],
      [14 + lunge, -20 + lunge * 0.2],
    ]);
    pen.lineCap = 'butt';
    pen.translate(lunge, lunge * 0.2);
    shape(pen, ink, [
      [9, -26],
      [18, -27],
      [27, -20],
      [26, -16],
      [17, -14],
      [9, -15],
    ]);
    shape(pen, c, [
      [10, -25],
      [17.6, -25.8],
      [25.6, -20],
      [25, -17],
      [17, -15],
      [10, -16],
    ]);
    shape(pen, shade(c, -0.3), [
      [10, -25],
      [8, -31],
      [14.6, -25.6],
    ]);
    for (const tooth of [19, 21.6, 24])
      shape(pen, '#f0e8d8', [
        [tooth, -17.4],
        [tooth + 1.8, -17.4],
        [tooth + 0.9, -14.6],
      ]);
    // The exact spelling of the colour decides: only this one gets a burning eye, any other a pale
    // dot.
    if (c === '#a04020') {
      pen.globalCompositeOperation = 'lighter';
      glow(pen, 19, -22, 12, 'rgba(255,120,20,.7)');
      // Set back by hand, so that shapes drawn afterwards cover again instead of adding light.
      pen.globalCompositeOperation = 'source-over';
    } else box(pen, '#d8dce0', 17, -23, 2.4, 1.6);
  },
  spider: (pen, c, st) => {
    const run = step(st) * 3;
    const lunge = bite(st);
    for (let leg = 0; leg < 4; leg++) {
      for (const side of [1, -1]) {
        // The legs spread from 12 for the first pair to 19.5 for the last.
        const reach = 12 + leg * 2.5;
        // The sign changes from leg to leg and from side to side, so a raised knee always has a
        // lowered one next to it and across from it.
        const lift = (leg % 2 ? run : -run) * side;
        const points: Point[] = [
          [side * 3, -11],
          [side * reach * 0.62, -22 + leg * 3 - lift],
          [side * (reach + 3) + lift, -leg * 1.6 + 2],
        ];
        stroke(pen, ink, 3.2, points);
        stroke(pen, shade(c, 0.12), 1.7, points);
      }
    }
    // The body comes after the legs and hides where they join.
    oval(pen, ink, -5, -14, 10.5, 9);
    oval(pen, c, -5, -14, 9.6, 8.1);
    shape(pen, '#b83040', [
      [-8, -18],
      [-3, -18],
      [-5.5, -14],
      [-3, -10],
      [-8, -10],
      [-5.5, -14],
    ]);
    pen.translate(lunge, 0);
    oval(pen, ink, 7, -11, 6.3, 5.5);
    oval(pen, shade(c, 0.15), 7, -11, 5.5, 4.7);
    for (const [x, y] of [
      [8, -13.6],
      [10.6, -12.6],
      [7.4, -11],
      [10.2, -10],
    ] as const)
      box(pen, '#ffd040', x, y, 1.5, 1.5);
  },
  slime: (pen, c, st, phase) => {
    // A swell makes the slime taller and narrower at once. At its strongest, 1.4 from swaying and
    // 4.2 from a bite, the body is 15.6 high and about 10.6 wide, measured from its centre.
    const wobble = Math.sin(st.time * 4 + phase) * 1.4 + bite(st) * 0.6;
    const isHot = c === '#e06020';
    oval(pen, ink, 0, -9 - wobble / 2, 15 - wobble * 0.6, 11 + wobble);
    oval(pen, shade(c, -0.25), 0, -9 - wobble / 2, 14 - wobble * 0.6, 10 + wobble);
    oval(pen, c, -1.6, -10.5 - wobble / 2, 11 - wobble * 0.6, 7.6 + wobble);
    oval(pen, 'rgba(255,255,255,.45)', -5, -14 - wobble, 3, 2);
    for (const [x, y] of [
      [5, -6],
      [-7, -6],
      [1, -3.6],
    ] as const)
      oval(pen, isHot ? '#ffe060' : shade(c, 0.4), x, y, 1.6, 1.6);
    oval(pen, '#101010', 2, -12 - wobble / 2, 1.7, 2.3);
    oval(pen, '#101010', 7, -12 - wobble / 2, 1.7, 2.3);
    // Only the hot kind goes on to the glow.
    if (!isHot) return;
    pen.globalCompositeOperation = 'lighter';
    glow(pen, 0, -10, 24, 'rgba(255,110,20,.45)');
    pen.globalCompositeOperation = 'source-over';
  },
  mushroom: (pen, c, st, phase) => {
    // The lean turns around the foot, because the origin lies there. Swaying gives up to 0.05, and
    // casting adds up to 0.25 at its middle; attack is not used.
    const tilt = Math.sin(st.time * 1.7 + phase) * 0.05 + (st.cast >= 0 ? Math.sin(st.cast * Math.PI) * 0.25 : 0);
    pen.rotate(tilt);
    shape(pen, ink, [
      [-6, 0.6],
      [-5, -18],
      [7, -18],
      [8, 0.6],
    ]);
    shape(pen, '#d8c8a8', [
      [-5, 0],
      [-4, -18],
      [6, -18],
      [7, 0],
    ]);
    shape(pen, '#b0a084', [
      [2, 0],
      [2, -18],
      [6, -18],
      [7, 0],
    ]);
    pen.fillStyle = ink;
    pen.beginPath();
    // On a canvas y grows downwards, so the turn from π to 2π is the upper half. The flat lower
    // side forms the rim of the cap, which oval could not draw.
    pen.ellipse(1, -18, 17, 15, 0, Math.PI, 2 * Math.PI);
    pen.fill();
    pen.fillStyle = c;
    pen.beginPath();
    pen.ellipse(1, -18.6, 16, 13.6, 0, Math.PI, 2 * Math.PI);
    pen.fill();
    for (const [x, y, r] of [
      [-6, -24, 2.6],
      [3, -28, 3],
      [10, -22, 2],
    ] as const)
      oval(pen, '#f0dcc8', x, y, r, r * 0.8);
    // It frowns.
    stroke(pen, '#20140c', 1.6, [
      [-1.4, -14],
      [2, -12.6],
    ]);
    stroke(pen, '#20140c', 1.6, [
      [7.4, -14],
      [4, -12.6],
    ]);
    box(pen, '#20140c', -0.4, -11.8, 1.8, 1.8);
    box(pen, '#20140c', 4.6, -11.8, 1.8, 1.8);
    stroke(pen, '#20140c', 1.2, [
      [0, -6.4],
      [2.8, -7.6],
      [5.6, -6.4],
    ]);
  },
  goose: (pen, _c, st) => {
    // Looks to the side, and now and then straight out of the picture.
    const isLooking = st.attack >= 0;
    // Moves the head and the upper end of the neck together, while the body stays still.
    const nod = Math.sin(st.time * 1.3) * 0.6;
    for (const x of [-2, 3]) {
      stroke(pen, '#e08828', 1.8, [
        [x, -6],
        [x, 0],
      ]);
      stroke(pen, '#e08828', 1.8, [
        [x - 1.6, 0.2],
        [x + 3, 0.2],
      ]);
    }
    oval(pen, ink, -1, -11.4, 12.4, 7.7, -0.12);
    oval(pen, '#f4f4ee', -1, -11.4, 11.5, 6.8, -0.12);
    oval(pen, '#d8dce0', -4, -10.4, 8, 4.2, -0.2);
    shape(pen, '#f4f4ee', [
      [-10, -13],
      [-17, -17],
      [-11, -8],
    ]);
    stroke(pen, ink, 6.2, [
      [7, -14],
      [9, -22],
      [8, -28 + nod],
    ]);
    stroke(pen, '#f4f4ee', 4.6, [
      [7, -14],
      [9, -22],
      [8, -28 + nod],
    ]);
    oval(pen, ink, 8.6, -29.4 + nod, 4.6, 4.1);
    oval(pen, '#f4f4ee', 8.6, -29.4 + nod, 3.8, 3.3);
    // Looking out of the picture shows both eyes with the beak pointing down; from the side there
    // is one eye and the beak points forward.
    if (isLooking) {
      shape(pen, '#f09030', [
        [6.8, -29.4 + nod],
        [10.4, -29.4 + nod],
        [8.6, -25.2 + nod],
      ]);
      box(pen, '#101010', 6, -31.4 + nod, 1.7, 1.9);
      box(pen, '#101010', 9.8, -31.4 + nod, 1.7, 1.9);
    } else {
      shape(pen, '#f09030', [
        [11.6, -31 + nod],
        [18, -28.6 + nod],
        [11.6, -27.4 + nod],
      ]);
      box(pen, '#101010', 9.4, -31 + nod, 1.7, 1.7);
    }
  },
};

export function drawBeast(
  pen: Pen,
  figure: string,
  { x, y, scale, facing, st, phase }: BeastStance,
  colour: string,
): void {
  // Nothing a painter does to the pen lasts beyond the restore below, neither its shifts nor its
  // line ends.
  pen.save();
  pen.translate(x, y);
  oval(pen, 'rgba(0,0,0,.35)', 0, 0, 15 * scale, 5.6 * scale);
  pen.scale(facing * scale, scale);
  // A figure without a painter in the table throws here.
  beasts[figure]!(pen, colour, st, phase);
  pen.restore();
}
