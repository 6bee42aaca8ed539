// Who looks over the lower edge of the opening cards while nobody has begun yet.
import { ease, lerp } from '#kits/films/frame.ts';
import type { Pen } from '#kits/films/painters.ts';
import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { comicPoffel } from './panels.ts';

const { PI, sin, abs } = Math;
const ink = '#3a1418';

/**
 * With a line of 0 it has to leave before the stroke: a canvas ignores a width of 0 and would draw
 * the outline as broad as the last one.
 */
const oval = (pen: Pen, x: number, y: number, rx: number, ry: number, colour: string, turn = 0, line = 3) => {
  pen.beginPath();
  pen.ellipse(x, y, rx, ry, turn, 0, 2 * PI);
  pen.fillStyle = colour;
  pen.fill();
  if (!line) return;
  pen.strokeStyle = ink;
  pen.lineWidth = line;
  pen.stroke();
};
/**
 * `draw` only adds to the path and must start with a moveTo. Opening, closing, filling and
 * outlining happen here, so a path begun inside it would lose what came before.
 */
const shape = (pen: Pen, colour: string, draw: () => void) => {
  pen.beginPath();
  draw();
  pen.closePath();
  pen.fillStyle = colour;
  pen.fill();
  pen.strokeStyle = ink;
  pen.lineWidth = 3;
  pen.stroke();
};

type Eyes = 'up' | 'wide' | 'left' | 'happy';
/** Her hat, her fringe, and as much of her face as she dares to show. */
const girl =
  (eyes: Eyes): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    pen.save();
    // All numbers below belong to a square of 240, whatever size the texture has. The parts go
    // from back to front: bunches, face, fringe, hat, band, and then the brim, which hides the
    // lower ends of hat and band.
    pen.scale(w / 240, h / 240);
    for (const side of [-1, 1]) {
      oval(pen, 120 + side * 62, 176, 15, 22, '#e8752a', 0.2 * side);
      oval(pen, 120 + side * 68, 210, 14, 20, '#e8752a', 0.1 * side);
    }
    oval(pen, 120, 172, 58, 52, '#fbdcc0');
    shape(pen, '#ee7d2c', () => {
      pen.moveTo(58, 178);
      pen.quadraticCurveTo(56, 112, 120, 112);
      pen.quadraticCurveTo(184, 112, 182, 178);
      pen.quadraticCurveTo(172, 150, 158, 142);
      pen.quadraticCurveTo(152, 158, 138, 144);
      pen.quadraticCurveTo(124, 162, 110, 144);
      pen.quadraticCurveTo(94, 158, 84, 142);
      pen.quadraticCurveTo(70, 150, 58, 178);
    });
    shape(pen, '#2a8f8c', () => {
      pen.moveTo(76, 116);
      pen.quadraticCurveTo(92, 40, 150, 14);
      pen.quadraticCurveTo(146, 44, 166, 116);
    });
    shape(pen, '#f4c23a', () => {
      pen.moveTo(78, 100);
      pen.quadraticCurveTo(120, 112, 163, 99);
      pen.lineTo(166, 117);
      pen.quadraticCurveTo(120, 130, 74, 118);
    });
    oval(pen, 120, 122, 92, 15, '#2a8f8c');
    for (const side of [-1, 1]) {
      const x = 120 + side * 25;
      // Happy eyes are only two arches, and `continue` skips the rest. That is why the table of
      // glances below has no entry for them.
      if (eyes === 'happy') {
        pen.beginPath();
        pen.arc(x, 182, 13, 1.1 * PI, 1.9 * PI);
        pen.lineWidth = 5;
        pen.strokeStyle = ink;
        pen.stroke();
        continue;
      }
      const size = eyes === 'wide' ? 1.2 : 1;
      // Where the pupils move to, in units of the square. Looking up, a pupil stands at 171 and
      // reaches from 160 to 182, still just inside the white, which goes from 159 to 193; a bigger
      // shift would push it over the rim.
      const [dx, dy] = { up: [0, -6], wide: [0, 0], left: [-6, 0] }[eyes] as [number, number];
      oval(pen, x, 176, 13 * size, 17 * size, '#ffffff', 0, 2.5);
      oval(pen, x + dx, 177 + dy, 8, eyes === 'wide' ? 8 : 11, '#8a3a18', 0, 0);
      oval(pen, x + dx - 3, 172 + dy, 3, 4, '#ffffff', 0, 0);
    }
    pen.restore();
  };

/** A mask with holes in it, and two paws on the edge. */
const goblin =
  (tuft: string): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    pen.save();
    pen.scale(w / 240, h / 240);
    for (const side of [-1, 1])
      shape(pen, tuft, () => {
        pen.moveTo(120 + side * 46, 132);
        pen.lineTo(120 + side * 96, 84);
        pen.lineTo(120 + side * 62, 170);
      });
    oval(pen, 120, 176, 64, 66, '#5a3a24');
    oval(pen, 120, 184, 50, 56, '#f0e4c8');
    for (const side of [-1, 1]) {
      oval(pen, 120 + side * 21, 174, 13, 16, '#1a0c10', 0, 0);
      oval(pen, 120 + side * 21, 171, 5, 6, '#ffd84a', 0, 0);
    }
    shape(pen, '#c4452c', () => {
      pen.moveTo(112, 136);
      pen.lineTo(128, 136);
      pen.lineTo(120, 158);
    });
    pen.restore();
  };
const bomb: TexturePainter = (pen, w, h) => {
  pen.clearRect(0, 0, w, h);
  // The drawing reaches further up than down from its origin because of the fuse. At 240 the
  // origin lies at 139, and the drawing fills about 20 to 222, so that the sparks are not cut off.
  comicPoffel(pen, w / 2, 0.58 * h, 0.8 * w);
};

export const peekers = {
  peekUp: [240, 240, girl('up')],
  peekLeft: [240, 240, girl('left')],
  peekWide: [240, 240, girl('wide')],
  peekHappy: [240, 240, girl('happy')],
  peekRed: [240, 240, goblin('#b8323a')],
  peekBrown: [240, 240, goblin('#8a5a30')],
  peekBomb: [240, 240, bomb],
} as const satisfies Record<string, readonly [number, number, TexturePainter]>;

interface Peek {
  who: keyof typeof peekers;
  /** Across the frame of 960, from where to where, and when of the card's time. */
  x: readonly [number, number];
  from: number;
  /**
   * May lie beyond 1, and then the figure does not sink before the card is over: the bomb with
   * 0.05 and 1.2 is at 0.83 of its time when the card ends, and sinking starts at 0.84.
   */
  to: number;
  /** Walks behind the edge instead of standing there. */
  walks?: boolean;
}
/** One row for each card. */
const rows: readonly (readonly Peek[])[] = [
  [{ who: 'peekLeft', x: [790, 300], from: 0.05, to: 0.98, walks: true }],
  [
    { who: 'peekUp', x: [300, 300], from: 0.02, to: 0.95 },
    { who: 'peekRed', x: [700, 690], from: 0.4, to: 0.98 },
  ],
  [
    { who: 'peekHappy', x: [130, 130], from: 0.04, to: 0.6 },
    { who: 'peekBrown', x: [880, 790], from: 0.3, to: 0.98, walks: true },
  ],
  [
    { who: 'peekRed', x: [180, 200], from: 0.04, to: 0.96 },
    { who: 'peekBrown', x: [330, 320], from: 0.14, to: 0.96 },
    { who: 'peekUp', x: [740, 740], from: 0.3, to: 0.96 },
  ],
  [
    { who: 'peekBomb', x: [480, 480], from: 0.05, to: 1.2 },
    { who: 'peekWide', x: [700, 800], from: 0.25, to: 0.85 },
    { who: 'peekRed', x: [260, 120], from: 0.35, to: 0.8 },
  ],
  [{ who: 'peekWide', x: [800, 800], from: 0.3, to: 0.94 }],
];

/** Where everybody's picture stands in the frame of 960 × 540, over a card whose white ends at `edge`. */
export function peeksAt(card: number, k: number, edge: number): { who: keyof typeof peekers; x: number; y: number }[] {
  // A card without a row gets no visitors.
  return (rows[card] ?? [])
    .filter(({ from, to }) => k > from && k < to)
    .map(({ who, x: [start, end], from, to, walks }) => {
      // Each visitor's own time, strictly between 0 and 1, since the filter has dropped everybody
      // outside it.
      const u = (k - from) / (to - from);
      // Up during the first fifth, down again from 0.84 on. Both arguments leave the range from 0
      // to 1 in between, so standing still there rests on ease holding its end values.
      const up = ease(u / 0.2) * (1 - ease((u - 0.84) / 0.16));
      // Walkers bob by up to 9 pixels in about seven steps; the others sway by 2.
      const step = walks ? 9 * abs(sin(u * 22)) : 2 * sin(u * 9);
      // Walkers cross at an even pace, the others glide. One who goes from 790 to 300 is at 545
      // halfway, which gives an x of 470. A smaller y is higher up, so both the rise of 128 and
      // the step are taken off the edge.
      return { who, x: lerp(start, end, walks ? u : ease(u)) - 75, y: edge - 128 * up - step };
    });
}
