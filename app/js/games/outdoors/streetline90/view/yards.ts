/*
 * Paints the yards between the houses, each from a table entry found by its type. paintYard moves
 * and turns the pen to the yard, so every painter can work round 0, 0 in fixed measures and takes
 * nothing from the yard but its colour. Within a painter the order of calls is the order of
 * layers: ground and shadows first, then the things that stand on them.
 */
import { hash2, type Line } from '../rules/core.ts';
import { circle, rectangle } from '../rules/shapes.ts';
import type { Yard } from '../rules/yards.ts';
import { linePath, type Pen, ringPath } from './ground.ts';

type Paint = (pen: Pen, colour: string) => void;

const box = (pen: Pen, colour: string, x: number, y: number, width: number, height: number) => {
  pen.fillStyle = colour;
  pen.fillRect(x, y, width, height);
};
const disc = (pen: Pen, colour: string, x: number, y: number, r: number) => {
  pen.fillStyle = colour;
  pen.beginPath();
  pen.arc(x, y, r, 0, 7);
  pen.fill();
};
/**
 * The points are one flat list, x at the even places and y at the odd ones.
 */
const line = (pen: Pen, colour: string, width: number, points: Line) => {
  pen.strokeStyle = colour;
  pen.lineWidth = width;
  pen.beginPath();
  linePath(pen, points);
  pen.stroke();
};

const painters: Readonly<Record<string, Paint>> = {
  hockey(pen, colour) {
    const ring = [-155, -90, 155, -90, 180, -65, 180, 65, 155, 90, -155, 90, -180, 65, -180, -65];
    pen.beginPath();
    ringPath(pen, ring);
    pen.fillStyle = '#8f8a78';
    pen.fill();
    line(pen, 'rgba(190,60,50,0.5)', 3, [0, -90, 0, 90]);
    for (const x of [-60, 60]) line(pen, 'rgba(60,90,150,0.5)', 3, [x, -90, x, 90]);
    pen.strokeStyle = 'rgba(190,60,50,0.5)';
    pen.beginPath();
    pen.arc(0, 0, 28, 0, 7);
    pen.stroke();
    for (const side of [-1, 1]) {
      // One half of the boards, mirrored for side -1 by turning the sign of each x. Both halves
      // stop 16 short of the middle, which leaves an opening 32 wide on each long side.
      const half = [-16, -90, -155, -90, -180, -65, -180, 65, -155, 90, -16, 90].map((v, at) =>
        at % 2 ? v : v * side,
      );
      line(
        pen,
        'rgba(16,20,38,0.3)',
        9,
        half.map((v, at) => v + (at % 2 ? 4 : -4)),
      );
      line(pen, '#d8d0b8', 6, half);
      line(pen, colour, 2.4, half);
      line(pen, '#c83a2a', 2, [150 * side, -12, 162 * side, -12, 162 * side, 12, 150 * side, 12]);
    }
  },
  play(pen, colour) {
    disc(pen, '#b8a878', 0, 0, 62);
    box(pen, colour, -44, -44, 40, 40);
    box(pen, '#d8c48c', -39, -39, 30, 30);
    disc(pen, '#c83a2a', -28, -26, 4);
    disc(pen, '#3a7a9c', -20, -32, 3);
    for (const angle of [0, 1.57, 3.14, 4.71]) {
      pen.save();
      pen.translate(30, -22);
      pen.rotate(angle + 0.4);
      box(pen, '#4a4a4c', 0, -1, 18, 2);
      box(pen, colour, 13, -5, 7, 10);
      pen.restore();
    }
    box(pen, '#3a68a0', -36, 14, 44, 7);
    box(pen, '#c0c4c8', 8, 12, 26, 11);
    line(pen, '#5a5a5c', 3, [22, 34, 54, 34]);
    for (const x of [28, 42]) box(pen, colour, x, 38, 8, 5);
  },
  laundry(pen, colour) {
    for (const x of [-36, 36]) line(pen, '#4c4a46', 4, [x, -20, x, 20]);
    // Each row hangs 3 further to the right. In the last one the third sheet ends at 6 + 20 + 6 =
    // 32, still short of the post at 36.
    for (const [row, y] of [-14, 0, 14].entries()) {
      line(pen, 'rgba(230,230,230,0.7)', 1, [-36, y, 36, y]);
      const sheets = [
        [-30, 16, '#f0ece0'],
        [-10, 11, colour],
        [6, 20, row % 2 ? '#a8c0d0' : '#f0ece0'],
      ] as const;
      for (const [x, width, tint] of sheets) {
        box(pen, 'rgba(16,20,38,0.25)', x - 3 + row * 3, y + 4, width, 6);
        box(pen, tint, x + row * 3, y - 2, width, 6);
      }
    }
  },
  beat(pen, colour) {
    line(pen, '#44423e', 4, [-16, -14, -16, 14]);
    line(pen, '#44423e', 4, [16, -14, 16, 14]);
    box(pen, 'rgba(16,20,38,0.25)', -16, 2, 30, 12);
    box(pen, '#8a2a2a', -13, -7, 26, 13);
    box(pen, colour, -9, -4, 18, 7);
  },
  trash(pen) {
    box(pen, '#77736a', -30, -14, 60, 28);
    for (const x of [-26, -7, 12]) {
      box(pen, '#3a5a44', x, -9, 16, 17);
      box(pen, '#22302a', x + 2, -7, 12, 13);
      box(pen, x < 0 ? '#c8b890' : '#a87a50', x + 4, -4, 6, 5);
    }
  },
  carousel(pen) {
    disc(pen, 'rgba(16,20,38,0.3)', -10, 12, 120);
    for (let at = 0; at < 16; at++) {
      pen.fillStyle = at % 2 ? '#e8dcc0' : '#c8402e';
      pen.beginPath();
      pen.moveTo(0, 0);
      // A wedge spans π/8, or 22.5 degrees, and starts from the centre, so 16 of them close the
      // round.
      pen.arc(0, 0, 118, (at * Math.PI) / 8, ((at + 1) * Math.PI) / 8);
      pen.fill();
    }
    disc(pen, '#e0b040', 0, 0, 16);
  },
  scrap(pen, colour) {
    const junk = [colour, '#4a4e50', '#7a3a2c', '#3a5a74', '#8a8474', '#2a2a2c'];
    // Place, turn and size depend on the index alone, so every scrap yard shows the same 60
    // pieces; only the first of the six junk colours comes from the yard.
    for (let at = 0; at < 60; at++) {
      pen.save();
      pen.translate((hash2(at, 1, 3) - 0.5) * 190, (hash2(at, 2, 3) - 0.5) * 110);
      pen.rotate(hash2(at, 3, 3) * 3);
      box(pen, 'rgba(16,18,30,0.3)', -9, -3, 22, 13);
      box(pen, junk[at % junk.length]!, -11, -6, 10 + hash2(at, 4, 3) * 16, 5 + hash2(at, 5, 3) * 10);
      pen.restore();
    }
  },
  pitch(pen, colour) {
    // The two extra hex digits make the lines about two-thirds opaque, so the colour has to come
    // as #rrggbb.
    const white = `${colour}aa`;
    for (const ring of [
      rectangle(-240, -160, 240, 160),
      rectangle(-240, -70, -170, 70),
      rectangle(170, -70, 240, 70),
      circle(0, 0, 48),
    ]) {
      pen.beginPath();
      ringPath(pen, ring);
      pen.strokeStyle = white;
      pen.lineWidth = 3;
      pen.stroke();
    }
    line(pen, white, 3, [0, -160, 0, 160]);
  },
};

export function paintYard(pen: Pen, { type, x, y, a, color }: Yard): void {
  pen.save();
  pen.translate(x, y);
  pen.rotate(a);
  // A type without a painter draws nothing, and save and restore stay in balance either way.
  painters[type]?.(pen, color);
  pen.restore();
}
