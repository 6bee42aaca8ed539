/** One painter for each kind of thing that stands about. The anchor is the point of the ground below it. */
import type { Dice } from '#lib/dice.ts';
import { CAIRN_RUNES, hash2, TAU } from '../rules/core.ts';
import type { ObjectType } from '../rules/types.ts';
import { ball, capsule, clear, INK, line, oval, type Pen, type Point, poly, shade, shadow, trace } from './shapes.ts';

export interface ObjectSpec {
  w: number;
  h: number;
  oy: number;
  tall?: number;
  draw(c: Pen, x: number, y: number, v: number, r: Dice, state: string): void;
}

/** A block of stone or wood: `x`, `y` is its front corner. */
export function box(c: Pen, x: number, y: number, hw: number, hd: number, h: number, col: string): void {
  const face = (amount: number, ...points: readonly Point[]) => {
    c.fillStyle = shade(col, amount);
    trace(c, points, true);
    c.fill();
  };
  face(-0.35, [x, y], [x + hw, y - hd], [x + hw, y - hd - h], [x, y - h]);
  face(-0.1, [x, y], [x - hw, y - hd], [x - hw, y - hd - h], [x, y - h]);
  face(0.15, [x, y - h], [x - hw, y - hd - h], [x, y - 2 * hd - h], [x + hw, y - hd - h]);
}

export const stone = (c: Pen, x: number, y: number, r: number, col: string, ry = r): void =>
  ball(c, [x, y], r, col, { ry });

/** A stone that has lain outside for long: planes, cracks, grains. */
export function rock(c: Pen, x: number, y: number, r: number, col: string, ry = r): void {
  stone(c, x, y, r, col, ry);
  const luck = (at: number) => hash2(Math.round(x * 7 + at), Math.round(y * 5), 17);
  c.save();
  c.beginPath();
  c.ellipse(x, y, r, ry, 0, 0, TAU);
  c.clip();
  const top: Point = [x + (luck(1) - 0.7) * r * 0.8, y + (luck(2) - 0.9) * ry * 0.7];
  const rim = Array.from({ length: 7 }, (_, at): Point => {
    const angle = ((at + luck(at + 3) * 0.7) / 7) * TAU;
    return [x + Math.cos(angle) * r * 1.1, y + Math.sin(angle) * ry * 1.1];
  });
  for (const [at, point] of rim.entries()) {
    const next = rim[(at + 1) % rim.length]!;
    // Toward the lower right no light comes.
    const isLit = (point[0] + next[0]) / 2 - x + ((point[1] + next[1]) / 2 - y) * 1.4 < 0;
    plate(
      c,
      isLit ? `rgba(255,245,225,${0.03 + luck(at + 20) * 0.13})` : `rgba(0,0,0,${0.05 + luck(at + 20) * 0.2})`,
      top,
      point,
      next,
    );
    if (luck(at + 30) > 0.45) line(c, 'rgba(16,12,8,.3)', 0.9, top, point);
  }
  for (let at = 0; at < r; at++)
    oval(
      c,
      luck(at + 50) > 0.5 ? 'rgba(255,250,235,.14)' : 'rgba(0,0,0,.2)',
      x + (luck(at + 60) - 0.5) * 2 * r,
      y + (luck(at + 90) - 0.5) * 2 * ry,
      0.9,
      0.7,
    );
  c.restore();
}

const greys = ['#6a645a', '#5a5650', '#72685a', '#5e584e'];
const leaves = ['#3a5a2a', '#44602e', '#3c5228', '#4a582c', '#365024', '#506030', '#384c28', '#42582e'];

function crown(c: Pen, x: number, y: number, radius: number, colour: string, count: number, r: Dice): void {
  for (let at = 0; at < count; at++) {
    // From the shadow below to the light above.
    const up = 1 - at / count;
    const angle = r.range(0, TAU);
    const far = Math.sqrt(r.next()) * radius * 0.72;
    const size = radius * r.range(0.2, 0.36);
    const py = y + Math.sin(angle) * far * 0.78 + (up - 0.5) * radius * 0.36;
    const light = 0.16 - up * 0.42 + (y - py) / radius / 6;
    ball(c, [x + Math.cos(angle) * far, py], size, shade(colour, light), { ry: size * 0.8, gloss: 0.18 });
  }
  for (let at = 0; at < count * 7; at++) {
    const angle = r.range(0, TAU);
    const far = Math.sqrt(r.next()) * radius * 0.98;
    const [px, py] = [x + Math.cos(angle) * far, y + Math.sin(angle) * far * 0.8];
    oval(c, clear(shade(colour, (y - py) / radius / 2.6 + r.range(-0.12, 0.2)), 0.85), px, py, 2.4, 1.3, angle);
  }
}

function fork(
  c: Pen,
  r: Dice,
  [x, y]: Point,
  angle: number,
  length: number,
  width: number,
  colour: string,
  level = 0,
): void {
  if (level > 3 || length < 6) return;
  const end: Point = [x + Math.cos(angle) * length, y + Math.sin(angle) * length];
  capsule(c, [x, y], end, width, width * 0.6, colour);
  fork(c, r, end, angle + r.range(0.2, 0.7), length * 0.7, width * 0.6, colour, level + 1);
  fork(c, r, end, angle - r.range(0.2, 0.7), length * 0.7, width * 0.6, colour, level + 1);
}

const upright = (c: Pen, x: number, half: number, light: string, dark: string) => {
  const fill = c.createLinearGradient(x - half, 0, x + half, 0);
  fill.addColorStop(0, light);
  fill.addColorStop(1, dark);
  return fill;
};
const rect = (c: Pen, colour: string | CanvasGradient, x: number, y: number, w: number, h: number) => {
  c.fillStyle = colour;
  c.fillRect(x, y, w, h);
};
const plate = (c: Pen, colour: string | CanvasGradient, ...points: readonly Point[]) => {
  c.fillStyle = colour;
  trace(c, points, true);
  c.fill();
};
/** The five runes as they were cut, each in a box of one by one: few machines have letters for them. */
const cuts: readonly (readonly (readonly Point[])[])[] = [
  [
    [
      [0.3, 0],
      [0.3, 1],
    ],
    [
      [0.3, 0.5],
      [0.8, 0.1],
    ],
    [
      [0.3, 0.78],
      [0.8, 0.38],
    ],
  ],
  [
    [
      [0.25, 0],
      [0.25, 1],
      [0.75, 0.75],
      [0.25, 0.5],
      [0.78, 0],
    ],
  ],
  [
    [
      [0.5, 0],
      [0.5, 1],
    ],
    [
      [0.15, 0.95],
      [0.5, 0.5],
      [0.85, 0.95],
    ],
  ],
  [
    [
      [0.15, 0],
      [0.8, 0.65],
      [0.5, 1],
      [0.2, 0.65],
      [0.85, 0],
    ],
  ],
  [
    [
      [0.15, 0],
      [0.15, 1],
      [0.85, 0.55],
    ],
    [
      [0.85, 0],
      [0.85, 1],
      [0.15, 0.55],
    ],
  ],
];
/** Rune `at` with its foot at a point; it is `size` high. */
export function glyph(c: Pen, at: number, x: number, y: number, size: number, colour: string): void {
  for (const cut of cuts[at % CAIRN_RUNES.length]!)
    line(c, colour, size / 7, ...cut.map(([dx, dy]): Point => [x + (dx - 0.5) * size * 0.8, y - dy * size]));
}

const roofs = ['#7a4030', '#5a5a34'];
const cloths = ['#a08a5c', '#8a5440', '#6a7a5a'];

export const OBJ_DRAW: Readonly<Partial<Record<ObjectType, ObjectSpec>>> = {
  tree: {
    w: 130,
    h: 176,
    oy: 158,
    tall: 146,
    draw: (c, x, y, v, r) => {
      shadow(c, x + 10, y + 2, 38, 14, 0.35);
      capsule(c, [x, y], [x + r.range(-4, 4), y - 70], 7, 4.5, '#3a2a1c');
      for (let at = 0; at < 3; at++)
        capsule(c, [x, y - 50 - 8 * at], [x + r.range(-30, 30), y - 80 - r.range(0, 20)], 3, 1.5, '#3a2a1c');
      crown(c, x, y - 100, 46, leaves[v % 8]!, 30, r);
    },
  },
  deadtree: {
    w: 150,
    h: 176,
    oy: 164,
    tall: 130,
    draw: (c, x, y, v, r) => {
      const wood = v % 2 ? '#3a3028' : '#2e2620';
      shadow(c, x + 6, y + 2, 22, 8, 0.3);
      capsule(c, [x, y], [x + r.range(-6, 6), y - 90], 6, 2.5, wood);
      fork(c, r, [x, y - 60], -Math.PI / 2 - 0.5, 30, 3, wood);
      fork(c, r, [x, y - 75], -Math.PI / 2 + 0.5, 28, 3, wood);
      fork(c, r, [x, y - 88], -Math.PI / 2, 22, 2.4, wood, 1);
    },
  },
  rocks: {
    w: 60,
    h: 44,
    oy: 32,
    draw: (c, x, y, v, r) => {
      shadow(c, x + 4, y + 2, 20, 8, 0.3);
      for (let at = 0; at < 3; at++)
        rock(c, x + r.range(-10, 10), y - 8 - r.range(0, 8), r.range(9, 14), greys[v % 4]!, r.range(7, 11));
    },
  },
  boulders: {
    w: 130,
    h: 92,
    oy: 70,
    tall: 60,
    draw: (c, x, y, v, r) => {
      shadow(c, x + 8, y + 4, 48, 18, 0.35);
      for (let at = 0; at < 6; at++)
        rock(c, x + r.range(-26, 26), y - 18 - r.range(0, 22), r.range(16, 26), greys[v % 4]!, r.range(12, 20));
    },
  },
  grave: {
    w: 44,
    h: 58,
    oy: 46,
    draw: (c, x, y, v) => {
      shadow(c, x + 3, y + 1, 14, 6, 0.3);
      oval(c, '#4a4034', x, y + 2, 16, 6);
      if (v % 2) {
        rect(c, '#6a665e', x - 3, y - 36, 6, 34);
        rect(c, '#6a665e', x - 11, y - 28, 22, 6);
        rect(c, '#4a4640', x + 2, y - 36, 1, 34);
        return;
      }
      c.fillStyle = upright(c, x, 9, '#7a766c', '#4a4640');
      c.beginPath();
      c.moveTo(x - 9, y);
      c.lineTo(x - 9, y - 24);
      c.arc(x, y - 24, 9, Math.PI, 0);
      c.lineTo(x + 9, y);
      c.fill();
      rect(c, '#3a3632', x - 4, y - 24, 8, 1.5);
      rect(c, '#3a3632', x - 3, y - 20, 6, 1.5);
    },
  },
  stash: {
    w: 56,
    h: 62,
    oy: 48,
    draw: (c, x, y) => {
      shadow(c, x + 3, y + 2, 20, 8, 0.35);
      box(c, x, y, 18, 12, 16, '#6a4424');
      rect(c, '#c0a040', x - 3, y - 18, 6, 6);
      line(c, '#2a1a0a', 1.5, [x - 18, y - 16], [x, y - 7], [x + 18, y - 16]);
      line(c, '#b08c38', 1.4, [x - 10, y - 7], [x - 10, y - 22]);
      line(c, '#8a6a28', 1.4, [x + 10, y - 7], [x + 10, y - 22]);
    },
  },
  chest: {
    w: 44,
    h: 46,
    oy: 36,
    draw: (c, x, y, _v, _r, state) => {
      shadow(c, x + 3, y + 2, 16, 7, 0.35);
      if (state === 'open') {
        box(c, x, y, 14, 9, 11, '#4a3018');
        plate(c, '#1a1008', [x - 14, y - 11], [x, y - 18], [x + 14, y - 11], [x, y - 4]);
        return;
      }
      box(c, x, y, 14, 9, 11, '#6a4424');
      rect(c, '#a08030', x - 2, y - 11, 4, 5);
    },
  },
  urn: {
    w: 34,
    h: 44,
    oy: 32,
    draw: (c, x, y, _v, r, state) => {
      shadow(c, x + 3, y + 1, 11, 5, 0.35);
      if (state === 'open')
        for (let at = 0; at < 6; at++) rect(c, '#8a7a6a', x + r.range(-12, 12), y - r.range(0, 6), r.range(3, 6), 2);
      else {
        stone(c, x, y - 11, 10, '#8a7868', 11);
        rect(c, '#6a5a4a', x - 4, y - 25, 8, 5);
      }
    },
  },
  barrel: {
    w: 36,
    h: 48,
    oy: 36,
    draw: (c, x, y, v, r, state) => {
      shadow(c, x + 4, y + 1, 13, 6, 0.35);
      if (state === 'open') {
        for (let at = 0; at < 7; at++) {
          const [px, py, angle] = [x + r.range(-10, 10), y - r.range(-1, 5), r.range(0, 3)];
          line(c, at % 2 ? '#6a4a28' : '#54381c', 3, [px, py], [px + Math.cos(angle) * 9, py + Math.sin(angle) * 3]);
        }
        return;
      }
      c.fillStyle = upright(c, x, 12, '#9a7040', '#3c2612');
      c.beginPath();
      c.moveTo(x - 9, y - 1);
      c.quadraticCurveTo(x - 14, y - 13, x - 9, y - 25);
      c.lineTo(x + 9, y - 25);
      c.quadraticCurveTo(x + 14, y - 13, x + 9, y - 1);
      c.quadraticCurveTo(x, y + 4, x - 9, y - 1);
      c.fill();
      for (const up of [6, 19]) {
        c.strokeStyle = v % 2 ? '#8a3020' : '#4a4a52';
        c.lineWidth = 2;
        c.beginPath();
        c.ellipse(x, y - up, 11.6, 4, 0, 0, Math.PI);
        c.stroke();
      }
      oval(c, '#6a4c2a', x, y - 25, 9, 3.6);
      oval(c, '#54391c', x, y - 25, 7, 2.6);
    },
  },
  body: {
    w: 56,
    h: 36,
    oy: 24,
    draw: (c, x, y, v, _r, state) => {
      oval(c, 'rgba(70,10,10,.5)', x, y, 20, 7);
      const coat = ['#5a5040', '#4a4458', '#5c3a30', '#465440'][v % 4]!;
      capsule(c, [x - 9, y - 4], [x + 7, y - 5], 5.5, 4.5, coat);
      capsule(c, [x + 7, y - 5], [x + 18, y - 1], 3, 2, '#3c3028');
      capsule(c, [x + 7, y - 4], [x + 16, y + 3], 3, 2, '#3c3028');
      capsule(c, [x - 6, y - 5], [x - 2, y + 4], 2.4, 1.8, coat);
      ball(c, [x - 17, y - 5], 4.6, '#c8b098');
      if (state !== 'open') oval(c, '#c0a040', x, y - 6, 2.4, 1.8);
    },
  },
  shrine: {
    w: 48,
    h: 78,
    oy: 64,
    draw: (c, x, y, _v, _r, state) => {
      shadow(c, x + 3, y + 2, 18, 7, 0.35);
      box(c, x, y + 4, 16, 10, 8, '#5a5650');
      plate(
        c,
        upright(c, x, 7, '#8a867c', '#4a4640'),
        [x - 7, y - 8],
        [x - 5, y - 52],
        [x, y - 58],
        [x + 5, y - 52],
        [x + 7, y - 8],
      );
      if (state !== 'open') rect(c, '#80c0ff', x - 1.5, y - 44, 3, 20);
    },
  },
  firepit: {
    w: 44,
    h: 30,
    oy: 18,
    draw: (c, x, y) => {
      oval(c, '#1c140e', x, y, 12, 5);
      for (let at = 0; at < 8; at++) {
        const angle = (at / 8) * TAU;
        stone(c, x + Math.cos(angle) * 14, y + Math.sin(angle) * 6, 4, '#5a5650', 3);
      }
      c.lineCap = 'round';
      line(c, '#3a2410', 4, [x - 10, y + 2], [x + 8, y - 4]);
      line(c, '#3a2410', 4, [x - 8, y - 4], [x + 10, y + 2]);
    },
  },
  tripod: {
    w: 30,
    h: 70,
    oy: 62,
    draw: (c, x, y) => {
      shadow(c, x + 2, y, 8, 3, 0.3);
      line(c, '#3a2a1a', 2, [x - 7, y], [x, y - 50], [x + 7, y]);
      line(c, '#3a2a1a', 2, [x, y - 50], [x, y + 2]);
      stone(c, x, y - 52, 3.5, '#3a3028');
    },
  },
  wagon: {
    w: 150,
    h: 126,
    oy: 98,
    tall: 80,
    draw: (c, x, y, v) => {
      shadow(c, x + 6, y + 4, 60, 24, 0.35);
      box(c, x, y + 14, 46, 24, 16, '#6a4a2a');
      const cloth = v ? '#c8b890' : '#b8a080';
      const fill = c.createLinearGradient(x - 46, y - 80, x + 46, y);
      fill.addColorStop(0, shade(cloth, 0.2));
      fill.addColorStop(0.55, cloth);
      fill.addColorStop(1, shade(cloth, -0.45));
      c.fillStyle = fill;
      c.beginPath();
      c.moveTo(x - 46, y - 26);
      c.quadraticCurveTo(x - 20, y - 80, x + 10, y - 60);
      c.lineTo(x + 46, y - 44);
      c.quadraticCurveTo(x + 14, y - 58, x + 2, y - 2);
      c.closePath();
      c.fill();
      c.strokeStyle = '#6a5a40';
      c.lineWidth = 1.2;
      c.stroke();
      for (const [dx, dy] of [
        [-30, 2],
        [30, 4],
        [8, 14],
      ] as const) {
        c.strokeStyle = '#3a2410';
        c.lineWidth = 3;
        c.beginPath();
        c.ellipse(x + dx, y + dy, 10, 12, 0.4, 0, TAU);
        c.stroke();
        for (let spoke = 0; spoke < 4; spoke++) {
          const [ax, ay] = [Math.cos(spoke * 0.785) * 9, Math.sin(spoke * 0.785) * 11];
          line(c, '#4a3018', 1.2, [x + dx - ax, y + dy - ay], [x + dx + ax, y + dy + ay]);
        }
      }
    },
  },
  well: {
    w: 64,
    h: 82,
    oy: 66,
    draw: (c, x, y) => {
      shadow(c, x + 5, y + 3, 24, 10, 0.35);
      rect(c, upright(c, x, 20, '#7a766c', '#3c3832'), x - 20, y - 6, 40, 9);
      oval(c, '#46423c', x, y + 3, 20, 8);
      oval(c, '#5a5650', x, y - 6, 20, 9);
      oval(c, '#10181a', x, y - 9, 14, 6);
      line(c, '#4a3420', 3, [x - 17, y - 6], [x - 17, y - 44], [x + 17, y - 44], [x + 17, y - 6]);
      line(c, '#a09070', 1, [x, y - 44], [x, y - 20]);
      rect(c, '#5a4028', x - 4, y - 21, 8, 7);
      poly(
        c,
        [
          [x - 24, y - 42],
          [x, y - 58],
          [x + 24, y - 42],
        ],
        '#5a3a1c',
        { grad: true, stroke: '#2a1a0c' },
      );
    },
  },
  tent: {
    w: 150,
    h: 116,
    oy: 84,
    tall: 76,
    draw: (c, x, y, v) => {
      const cloth = cloths[v % 3]!;
      shadow(c, x + 8, y + 2, 58, 26, 0.35);
      const top: Point = [x, y - 74];
      poly(c, [top, [x - 56, y - 16], [x, y + 14]], shade(cloth, 0.06), {
        grad: true,
        stroke: shade(cloth, -0.6),
        lw: 1,
      });
      poly(c, [top, [x + 56, y - 16], [x, y + 14]], shade(cloth, -0.3), {
        grad: true,
        stroke: shade(cloth, -0.6),
        lw: 1,
      });
      plate(c, '#120c08', [x - 26, y + 0], [x - 14, y - 40], [x - 10, y + 8]);
      plate(c, shade(cloth, 0.25), [x - 26, y], [x - 14, y - 40], [x - 34, y - 4]);
      for (const at of [0.3, 0.62]) {
        line(
          c,
          clear('#e8dcc0', 0.35),
          2,
          [x - 56 * at, y - 74 + 58 * at],
          [x, y - 74 + 88 * at],
          [x + 56 * at, y - 74 + 58 * at],
        );
      }
      line(c, '#3a2a18', 2.4, top, [x, y - 82]);
    },
  },
  house: {
    w: 226,
    h: 216,
    oy: 170,
    tall: 160,
    draw: (c, x, y, v, r) => {
      const roof = roofs[v % 2]!;
      shadow(c, x + 10, y - 18, 98, 46, 0.35);
      const foot = y + 16;
      box(c, x, foot, 88, 44, 10, '#6a645a');
      box(c, x, foot - 10, 84, 42, 52, '#b0a080');
      // Beams.
      for (const at of [0.02, 0.34, 0.66, 0.98]) {
        line(c, '#4a3420', 4, [x - 84 * at, foot - 10 - 42 * at], [x - 84 * at, foot - 62 - 42 * at]);
        line(c, '#3a2818', 4, [x + 84 * at, foot - 10 - 42 * at], [x + 84 * at, foot - 62 - 42 * at]);
      }
      line(c, '#4a3420', 4, [x - 84, foot - 76], [x, foot - 34], [x + 84, foot - 76]);
      // A door to the left, a lit window to the right.
      plate(c, '#2a1a10', [x - 34, foot - 27], [x - 52, foot - 36], [x - 52, foot - 72], [x - 34, foot - 63]);
      plate(c, '#5a3a1e', [x - 35, foot - 28], [x - 50, foot - 35.5], [x - 50, foot - 69], [x - 35, foot - 61.5]);
      oval(c, '#c0a040', x - 38, foot - 46, 1.6);
      plate(c, '#ffd070', [x + 34, foot - 46], [x + 52, foot - 55], [x + 52, foot - 71], [x + 34, foot - 62]);
      line(c, '#3a2818', 1.6, [x + 43, foot - 50], [x + 43, foot - 67]);
      line(c, '#3a2818', 1.6, [x + 34, foot - 54], [x + 52, foot - 63]);
      // The gable to the right, and over both the roof that runs toward the viewer.
      const [near, far]: readonly Point[] = [
        [x + 45, foot - 134],
        [x - 45, foot - 180],
      ];
      poly(c, [[x, foot - 62], [x + 84, foot - 104], near!], '#9a8c6e', { grad: true });
      line(c, '#3a2818', 4, [x + 2, foot - 63], near!, [x + 84, foot - 104]);
      line(c, '#3a2818', 3, [x + 22, foot - 92], [x + 64, foot - 114]);
      poly(c, [[x - 94, foot - 98], [x - 4, foot - 50], [near![0] + 4, near![1] - 4], far!], roof, {
        grad: true,
        stroke: shade(roof, -0.6),
        lw: 1.4,
      });
      for (let row = 1; row < 7; row++) {
        const up = row / 7;
        const from: Point = [x - 94 + 49 * up, foot - 98 - 82 * up];
        line(c, clear(shade(roof, -0.45), 0.55), 1.2, from, [from[0] + 92, from[1] + 47]);
        for (let at = 0; at < 9; at++) {
          const along = (at + (row % 2) / 2) / 9;
          const [px, py] = [from[0] + 92 * along, from[1] + 47 * along];
          line(c, clear(shade(roof, r.range(-0.5, 0.1)), 0.6), 1, [px, py], [px + 4, py - 8]);
        }
      }
      line(c, shade(roof, 0.25), 3, far!, [near![0] + 4, near![1] - 4]);
      rect(c, upright(c, x - 16, 8, '#8a7a6c', '#3c332c'), x - 24, foot - 192, 14, 30);
      rect(c, '#2a2420', x - 25, foot - 194, 16, 4);
    },
  },
  sign: {
    w: 60,
    h: 56,
    oy: 48,
    draw: (c, x, y) => {
      shadow(c, x + 3, y, 9, 3, 0.3);
      rect(c, '#4a3420', x - 2, y - 40, 4, 41);
      poly(
        c,
        [
          [x - 22, y - 42],
          [x + 18, y - 38],
          [x + 25, y - 31],
          [x + 18, y - 24],
          [x - 22, y - 28],
        ],
        '#8a6a40',
        { grad: true, stroke: '#3a2814', lw: 1.2 },
      );
      for (const up of [37, 33]) line(c, '#3a2814', 1.3, [x - 16, y - up], [x + 13, y - up + 3]);
    },
  },
  chair: {
    w: 34,
    h: 50,
    oy: 40,
    draw: (c, x, y) => {
      shadow(c, x + 4, y + 1, 12, 5, 0.35);
      for (const [dx, dy] of [
        [-8, -3],
        [0, 2],
        [9, -3],
      ] as const)
        line(c, '#5a3a1e', 2, [x + dx, y + dy], [x + dx, y + dy - 13]);
      plate(c, '#9a6a3a', [x - 9, y - 16], [x, y - 11], [x + 10, y - 16], [x, y - 21]);
      line(c, '#7a5028', 2.4, [x - 9, y - 16], [x - 9, y - 36]);
      line(c, '#7a5028', 2.4, [x, y - 21], [x, y - 40]);
      plate(c, '#a8783f', [x - 9, y - 35], [x, y - 39], [x, y - 30], [x - 9, y - 26]);
    },
  },
  door: {
    w: 60,
    h: 96,
    oy: 84,
    tall: 76,
    draw: (c, x, y) => {
      shadow(c, x + 10, y + 2, 24, 8, 0.4);
      plate(c, '#4a3420', [x - 18, y - 8], [x + 16, y + 8], [x + 16, y - 66], [x - 18, y - 82]);
      poly(
        c,
        [
          [x - 14, y - 6],
          [x + 12, y + 6],
          [x + 12, y - 62],
          [x - 14, y - 75],
        ],
        '#8a5a30',
        { grad: true, stroke: '#2a1a0c' },
      );
      for (const up of [12, 42])
        plate(c, '#6a4222', [x - 9, y - up], [x + 7, y - up + 7.4], [x + 7, y - up - 15], [x - 9, y - up - 22]);
      oval(c, '#e0c060', x + 8, y - 26, 2.2);
    },
  },
  cave: {
    w: 220,
    h: 150,
    oy: 100,
    tall: 90,
    draw: (c, x, y, _v, r) => {
      shadow(c, x + 10, y + 10, 90, 34, 0.4);
      for (let at = 0; at < 12; at++)
        rock(c, x + r.range(-70, 60), y - r.range(10, 70), r.range(22, 36), '#5e584e', r.range(18, 26));
      c.fillStyle = '#050302';
      c.beginPath();
      c.ellipse(x + 30, y + 16, 26, 22, -0.4, Math.PI, 0);
      c.lineTo(x + 56, y + 20);
      c.lineTo(x + 6, y + 30);
      c.closePath();
      c.fill();
      c.strokeStyle = '#3a342c';
      c.lineWidth = 3;
      c.stroke();
    },
  },
  tower: {
    w: 230,
    h: 270,
    oy: 216,
    tall: 200,
    draw: (c, x, y, _v, r) => {
      shadow(c, x + 14, y, 92, 40, 0.42);
      const foot = y + 14;
      const wall = upright(c, x, 66, '#8a7e72', '#2e2826');
      c.fillStyle = wall;
      c.beginPath();
      c.moveTo(x - 66, foot - 40);
      c.quadraticCurveTo(x - 58, foot - 120, x - 58, foot - 190);
      for (let at = 0; at <= 8; at++)
        c.lineTo(x - 58 + at * 14.5, foot - 190 + (at % 2 ? 16 : -6) + Math.abs(at - 5) * 3);
      c.quadraticCurveTo(x + 58, foot - 120, x + 66, foot - 40);
      c.ellipse(x, foot - 40, 66, 33, 0, 0, Math.PI);
      c.fill();
      c.save();
      c.clip();
      for (let row = 0; row < 17; row++)
        for (let at = 0; at < 9; at++) {
          if (r.next() < 0.3) continue;
          const px = x - 66 + at * 16 + (row % 2) * 8;
          const py = foot - 4 - row * 12 - Math.abs(px - x) * 0.16;
          c.strokeStyle = 'rgba(20,14,12,.32)';
          c.lineWidth = 1;
          c.strokeRect(px, py, 15, 11);
          if (r.next() < 0.2) rect(c, 'rgba(255,240,220,.07)', px, py, 15, 11);
        }
      c.restore();
      for (const [dx, up] of [
        [-24, 140],
        [22, 166],
      ] as const) {
        rect(c, '#140a08', x + dx - 4, foot - up, 8, 18);
        oval(c, '#ffb040', x + dx, foot - up + 10, 2.4, 5);
      }
      plate(
        c,
        '#050302',
        [x + 14, foot + 4],
        [x + 14, foot - 30],
        [x + 28, foot - 42],
        [x + 46, foot - 38],
        [x + 48, foot - 8],
      );
      line(
        c,
        '#6a5e54',
        3,
        [x + 13, foot + 3],
        [x + 13, foot - 31],
        [x + 28, foot - 44],
        [x + 47, foot - 40],
        [x + 49, foot - 9],
      );
    },
  },
  cairn: {
    w: 40,
    h: 78,
    oy: 66,
    draw: (c, x, y, v, _r, state) => {
      shadow(c, x + 3, y + 2, 14, 6, 0.35);
      c.fillStyle = upright(c, x, 10, '#8a867e', '#46423c');
      c.beginPath();
      c.moveTo(x - 10, y);
      c.lineTo(x - 8, y - 50);
      c.quadraticCurveTo(x, y - 62, x + 8, y - 52);
      c.lineTo(x + 10, y);
      c.closePath();
      c.fill();
      glyph(c, v, x, y - 27, 15, state === 'lit' ? '#ff4030' : '#2a2824');
    },
  },
  quellith: {
    w: 290,
    h: 320,
    oy: 290,
    tall: 280,
    draw: (c, x, y, _v, r) => {
      shadow(c, x + 16, y + 6, 100, 36, 0.4);
      for (let at = 0; at < 5; at++)
        capsule(c, [x + r.range(-30, 30), y + 10], [x + r.range(-10, 10), y - 60], 10, 12, '#3a2c20');
      capsule(c, [x, y], [x + 4, y - 140], 24, 14, '#3a2c20');
      for (let at = 0; at < 7; at++)
        capsule(c, [x, y - 100 - 10 * at], [x + r.range(-90, 90), y - 150 - r.range(0, 60)], 7, 3, '#3a2c20');
      crown(c, x, y - 190, 90, '#2a3a1e', 40, r);
      oval(c, '#1a1008', x + 6, y - 60, 7, 12);
    },
  },
  cage: {
    w: 100,
    h: 124,
    oy: 96,
    draw: (c, x, y, _v, _r, state) => {
      shadow(c, x + 6, y + 4, 40, 16, 0.35);
      plate(c, '#4a3a28', [x - 36, y], [x, y + 18], [x + 36, y], [x, y - 18]);
      for (let at = -3; at <= 3; at++) {
        if (state === 'open' && at > 0 && at < 3) continue;
        const foot = y + 18 - 5 * Math.abs(at);
        line(c, '#5a4430', 3, [x + 10 * at, foot], [x + 10 * at, foot - 72]);
      }
      line(c, '#6a5238', 3, [x - 36, y - 72], [x, y - 54], [x + 36, y - 72], [x, y - 90], [x - 36, y - 72]);
    },
  },
  tome: {
    w: 44,
    h: 50,
    oy: 40,
    draw: (c, x, y, _v, _r, state) => {
      shadow(c, x + 3, y, 10, 4, 0.3);
      rect(c, '#4a3420', x - 2, y - 26, 4, 26);
      plate(c, '#5a3a1e', [x - 14, y - 28], [x, y - 22], [x + 14, y - 28], [x, y - 34]);
      plate(c, state === 'open' ? '#a89878' : '#d8c8a0', [x - 12, y - 30], [x, y - 25], [x + 12, y - 30], [x, y - 35]);
      line(c, '#6a5a40', 0.8, [x, y - 25], [x, y - 35]);
    },
  },
  brakkum: {
    w: 70,
    h: 70,
    oy: 56,
    draw: (c, x, y, _v, _r, state) => {
      shadow(c, x + 4, y + 3, 24, 10, 0.35);
      box(c, x, y + 8, 22, 13, 16, '#5a5650');
      box(c, x, y - 10, 18, 9, 7, '#46464e');
      if (state === 'open') return;
      line(c, '#5a4030', 3.4, [x + 12, y - 20], [x - 6, y - 38]);
      box(c, x - 8, y - 30, 10, 5, 11, '#c8a860');
    },
  },
  runecircle: {
    w: 140,
    h: 76,
    oy: 42,
    draw: (c, x, y) => {
      oval(c, '#4a4640', x, y, 60, 28);
      oval(c, '#6a665e', x, y - 2, 56, 25);
      c.strokeStyle = '#3a3630';
      c.lineWidth = 2;
      c.beginPath();
      c.ellipse(x, y - 2, 40, 18, 0, 0, TAU);
      c.stroke();
      for (let at = 0; at < 12; at++) {
        const angle = (at * TAU) / 12;
        glyph(c, at, x + 48 * Math.cos(angle), y - 2 + 21 * Math.sin(angle) + 3, 9, '#2a2824');
      }
      for (const [dx, dy] of [
        [-44, -8],
        [44, -8],
        [0, -22],
        [0, 18],
      ] as const) {
        rect(c, '#5a5650', x + dx - 4, y + dy - 14, 8, 16);
        rect(c, '#7a766e', x + dx - 4, y + dy - 16, 8, 3);
      }
    },
  },
  wp: {
    w: 130,
    h: 74,
    oy: 40,
    draw: (c, x, y) => {
      oval(c, 'rgba(0,0,0,.4)', x + 4, y + 4, 56, 27);
      oval(c, '#5c5850', x, y, 54, 26);
      oval(c, '#7c786e', x, y - 3, 52, 24);
      oval(c, '#4c4c5c', x, y - 3, 40, 18);
      oval(c, '#5e5e72', x, y - 4, 36, 16);
      for (let at = 0; at < 8; at++) {
        const angle = (at * TAU) / 8 + 0.2;
        glyph(c, at, x + 45 * Math.cos(angle), y + 20 * Math.sin(angle), 9, '#2c2a30');
      }
      line(c, '#8c90b0', 1.6, [x - 22, y - 4], [x, y - 14], [x + 22, y - 4], [x, y + 6], [x - 22, y - 4]);
    },
  },
  stairs_down: {
    w: 100,
    h: 62,
    oy: 30,
    draw: (c, x, y) => {
      plate(c, '#050302', [x - 40, y], [x, y - 20], [x + 40, y], [x, y + 20]);
      for (let at = 0; at < 5; at++)
        plate(
          c,
          shade('#4a4038', -0.15 * at),
          [x - 36 + 6 * at, y + 2 - 3 * at],
          [x + 4 + 6 * at, y + 18 - 3 * at],
          [x + 8 + 6 * at, y + 16 - 3 * at],
          [x - 32 + 6 * at, y - 3 * at],
        );
      line(c, '#6a6058', 3, [x - 40, y], [x, y - 20], [x + 40, y]);
    },
  },
  stairs_up: {
    w: 110,
    h: 110,
    oy: 84,
    tall: 70,
    draw: (c, x, y) => {
      rect(c, '#3a342e', x - 26, y - 78, 52, 30);
      rect(c, '#050302', x - 20, y - 70, 40, 16);
      for (let at = 6; at >= 0; at--)
        plate(
          c,
          shade('#6a6058', -0.08 * at),
          [x - 30 - 2 * at, y - 8 * at],
          [x + 30 - 2 * at, y - 8 * at - 15],
          [x + 30 - 2 * at, y - 8 * at - 21],
          [x - 30 - 2 * at, y - 8 * at - 6],
        );
    },
  },
  tobble: {
    w: 50,
    h: 28,
    oy: 18,
    draw: (c, x, y, _v, _r, state) => {
      oval(c, 'rgba(80,10,10,0.6)', x, y, 18, 7);
      capsule(c, [x - 12, y - 2], [x + 8, y - 6], 4, 3.5, '#5a4a3a');
      ball(c, [x - 14, y - 3], 4, '#d8b898');
      if (state !== 'open') capsule(c, [x + 8, y - 6], [x + 16, y], 2, 2, '#8a6a3a');
    },
  },
  altar: {
    w: 100,
    h: 86,
    oy: 62,
    draw: (c, x, y) => {
      shadow(c, x + 5, y + 4, 44, 18, 0.35);
      box(c, x, y + 8, 40, 18, 22, '#6a6058');
      plate(c, '#a02020', [x - 30, y - 24], [x + 6, y - 38], [x + 34, y - 24], [x - 2, y - 12]);
      for (const dx of [-28, 24]) rect(c, '#d8c090', x + dx, y - 44, 4, 14);
    },
  },
  bonethrone: {
    w: 110,
    h: 152,
    oy: 130,
    tall: 110,
    draw: (c, x, y) => {
      shadow(c, x + 6, y + 4, 42, 20, 0.4);
      box(c, x, y + 8, 36, 20, 16, '#3a2020');
      poly(
        c,
        [
          [x - 30, y - 16],
          [x - 26, y - 96],
          [x, y - 110],
          [x + 26, y - 96],
          [x + 30, y - 16],
        ],
        '#4a1818',
        { grad: true, stroke: INK },
      );
      for (let at = -2; at <= 2; at++)
        plate(c, '#d8c8a0', [x + 12 * at - 3, y - 96], [x + 12 * at, y - 122], [x + 12 * at + 3, y - 96]);
      oval(c, '#e0d4b4', x, y - 78, 9, 8);
      for (const dx of [-3.4, 3.4]) oval(c, INK, x + dx, y - 78, 2.2, 2.6);
    },
  },
  gate: {
    w: 130,
    h: 140,
    oy: 116,
    tall: 110,
    draw: (c, x, y, _v, _r, state) => {
      for (const side of [-1, 1]) {
        const [px, py] = [x + side * 42, y + side * 21];
        box(c, px, py + 6, 12, 6, 84, '#6a5438');
        poly(
          c,
          [
            [px - 15, py - 82],
            [px, py - 106],
            [px + 15, py - 82],
            [px, py - 74],
          ],
          '#4a3420',
          { grad: true },
        );
      }
      line(c, '#4a3420', 7, [x - 42, y - 92], [x + 42, y - 50]);
      if (state !== 'open') {
        for (let at = -3; at <= 3; at++)
          line(c, '#5a4428', 7, [x + at * 10, y + at * 5 + 2], [x + at * 10, y + at * 5 - 62]);
        line(c, '#8a8a92', 3, [x - 34, y - 38], [x + 34, y - 4]);
        return;
      }
      // It stands open, and waves.
      poly(
        c,
        [
          [x - 42, y - 18],
          [x - 62, y - 4],
          [x - 62, y - 62],
          [x - 42, y - 80],
        ],
        '#6a4c2c',
        { grad: true, stroke: '#2a1c10' },
      );
      line(c, '#e8dcc0', 2, [x + 8, y - 64], [x + 8, y - 52]);
      poly(
        c,
        [
          [x - 4, y - 54],
          [x + 20, y - 42],
          [x + 20, y - 30],
          [x - 4, y - 42],
        ],
        '#c8b088',
        { stroke: '#4a3420' },
      );
    },
  },
  corpse: {
    w: 64,
    h: 36,
    oy: 22,
    draw: (c, x, y) => {
      oval(c, 'rgba(90,10,10,.55)', x, y + 1, 26, 9);
      capsule(c, [x - 10, y - 4], [x + 8, y - 5], 6, 5, '#6a6a78');
      capsule(c, [x + 8, y - 5], [x + 22, y], 3.4, 2.2, '#4a3c30');
      capsule(c, [x + 8, y - 4], [x + 19, y + 5], 3.4, 2.2, '#4a3c30');
      ball(c, [x - 19, y - 5], 5, '#d8a888');
      line(c, '#c8ccd8', 2, [x - 6, y + 7], [x + 16, y + 10]);
      oval(c, '#e0c060', x - 2, y - 6, 2.6);
    },
  },
};
