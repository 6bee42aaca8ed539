import type { TexturePainter } from '#lib/gpu/renderer.ts';
import { outlined } from '../kit/pieces.ts';

/** A line of the chat; `y` is its row in a frame of 960 by 540. */
export interface ChatLine {
  n: string;
  m: string;
  y: number;
  blue?: boolean;
  more?: string;
}
export interface OverlayState {
  chat: readonly ChatLine[];
  today: string;
  top: readonly string[];
  month: string;
  goal: { text: string; now: number; of: number };
}

type Pen = CanvasRenderingContext2D;
const times = '"Times New Roman", serif';
const arial = 'Arial, sans-serif';

function drawChat(pen: Pen, lines: readonly ChatLine[]): void {
  for (const { n, m, y, blue, more } of lines) {
    // Blue letters on a red bed.
    const bed = { ground: 'rgb(6 12 26 / 72%)' };
    const who = `bold 8px ${arial}`;
    const width = outlined(pen, `${n}:`, 3, y + 4, who, [blue ? '#7fb2ff' : '#f4f4f4', '#101010', 2.5], bed);
    const ink = ['#5cb0f4', '#0a1830', 3] as const;
    outlined(pen, m, 6 + width, y, `14px ${times}`, ink, bed);
    if (more) outlined(pen, more, 3, y + 15, `14px ${times}`, ink, bed);
  }
}

function drawTop(pen: Pen, lines: readonly string[]): void {
  pen.fillStyle = '#e8c040';
  pen.beginPath();
  for (const [x, y] of [
    [360, 6],
    [366, 0],
    [372, 5],
    [378, 0],
    [384, 6],
  ] as const)
    pen.lineTo(x, y);
  pen.fill();
  outlined(pen, 'VIP', 356, 6, `italic bold 22px ${times}`, ['#5ad24a', '#0c2a08', 3]);
  outlined(pen, 'TOP DONATE', 400, 4, `bold 21px ${arial}`, ['#f2ec2a', '#141414', 3.5]);
  for (const [at, line] of lines.entries())
    outlined(pen, line, 488, 30 + 17 * at, `bold 15px ${arial}`, ['#3ce03c', '#0a2a0a', 3], 'center');
}

function drawMonth(pen: Pen, name: string): void {
  pen.fillStyle = '#c8a030';
  for (const [x, y, w, h] of [
    [681, 6, 7, 6],
    [683, 12, 3, 5],
    [681, 17, 7, 2],
  ] as const)
    pen.fillRect(x, y, w, h);
  outlined(pen, 'Топ 5 Донатеров за Октябрь 1999', 812, 2, `bold 12px ${arial}`, ['#ecd84a', '#2a2208', 3], 'center');
  outlined(pen, name, 812, 15, `bold 15px ${arial}`, ['#b6b4f0', '#20203a', 3], 'center');
}

/** A bar that fills up for something that everybody will need. */
function drawGoal(pen: Pen, { text, now, of }: OverlayState['goal']): void {
  const [x, y, w, h] = [706, 44, 246, 20];
  outlined(pen, text, x + w / 2, y, `bold 13px ${arial}`, ['#ffffff', '#141414', 3], 'center');
  pen.fillStyle = '#141018';
  pen.fillRect(x, y + 17, w, h);
  const fill = pen.createLinearGradient(0, y + 17, 0, y + 17 + h);
  fill.addColorStop(0, '#ff9a5a');
  fill.addColorStop(1, '#d83a6a');
  pen.fillStyle = fill;
  pen.fillRect(x + 2, y + 19, ((w - 4) * Math.min(now, of)) / of, h - 4);
  outlined(pen, `${now} / ${of} р`, x + w / 2, y + 20, `bold 14px ${arial}`, ['#ffffff', '#30101c', 3], 'center');
}

const prices = [
  ['караоке 200 р', 460, 13, '#f6f6f6', '#141414'],
  ['Видеоклип 250р', 476, 23, '#5cb6f0', '#0c1c30'],
  ['Музыка 55р', 503, 16, '#4ed6e6', '#0a2028'],
  ['вери плунти 1000р', 523, 15, '#f2e45a', '#2a2408'],
] as const;

/** What lies over the picture of the stream. */
export const drawer =
  (st: OverlayState): TexturePainter =>
  (pen, w, h) => {
    pen.clearRect(0, 0, w, h);
    pen.save();
    pen.scale(w / 960, h / 540);
    // Small pictures are for slow machines, not for people with better eyes.
    const larger = Math.max(1, Math.min(1.75, 1 + (540 - h) / 200));
    pen.save();
    pen.translate(0, 516 * (1 - larger));
    pen.scale(larger, larger);
    drawChat(pen, st.chat);
    pen.restore();
    outlined(pen, 'Донатеры за сегодня', 70, 0, `bold 15px ${arial}`, ['#f4f0e0', '#3a2c10', 3]);
    outlined(pen, st.today, 72, 17, `bold 14px ${arial}`, ['#ff9a28', '#3a1c08', 3], { ground: 'rgb(20 10 6 / 60%)' });
    drawTop(pen, st.top);
    drawMonth(pen, st.month);
    drawGoal(pen, st.goal);
    for (const [text, y, size, fill, outline] of prices)
      outlined(pen, text, 958, y, `${size}px ${arial}`, [fill, outline, 3], 'right');
    pen.restore();
  };

// ── The picture opens tile by tile ──

type Box = readonly [x0: number, y0: number, x1: number, y1: number];
const beat = 60 / 96;
/** On each beat one more piece: first what lies on the floor, last his face. */
export const TILES: readonly (readonly [t0: number, box: Box])[] = (
  [
    [0, [340, 400, 640, 540]],
    [1, [0, 260, 340, 540]],
    [2, [640, 300, 960, 540]],
    [3, [640, 0, 960, 300]],
    [4, [0, 0, 340, 260]],
    [5, [340, 250, 490, 400]],
    [6, [490, 250, 640, 400]],
  ] as const
).map(([count, box]) => [count * beat, box]);
export const OPEN = 8 * beat;

/** The rectangles that are still closed, from left to right and from top to bottom. */
export function mask(t: number): [x: number, y: number, width: number, height: number][] {
  if (t >= OPEN) return [];
  const open = TILES.filter(([t0]) => t0 <= t).map(([, box]) => box);
  const cuts = (edges: readonly number[]) => [...edges].sort((one, other) => one - other);
  const xs = cuts([0, 960, ...open.flatMap(([x0, , x1]) => [x0, x1])]);
  const ys = cuts([0, 540, ...open.flatMap(([, y0, , y1]) => [y0, y1])]);
  const closed: ReturnType<typeof mask> = [];
  for (const [i, x] of xs.slice(0, -1).entries())
    for (const [j, y] of ys.slice(0, -1).entries()) {
      const [w, h] = [xs[i + 1]! - x, ys[j + 1]! - y];
      if (w < 0.5 || h < 0.5) continue;
      const [cx, cy] = [x + w / 2, y + h / 2];
      if (!open.some(([x0, y0, x1, y1]) => cx > x0 && cx < x1 && cy > y0 && cy < y1)) closed.push([x, y, w, h]);
    }
  return closed;
}
