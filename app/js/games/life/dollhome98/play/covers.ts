/*
 * Paints three things straight over the screen: the title, the pause frame and a panel of drawing
 * costs. Each function works from its arguments alone and keeps nothing between frames.
 */
import type { Gpu } from '../view/gl.ts';
import { glass, type Pen, write } from './kit.ts';

export function drawTitle(pen: Pen, sw: number, sh: number): void {
  const y = Math.max(14, sh * 0.07);
  const x = Math.round(sw / 2);
  glass(pen, x - 200, Math.round(y - 12), 400, 92, 'deep', 14);
  pen.save();
  pen.translate(x, Math.round(y + 2));
  // From here to restore one unit is two pixels, so the title is written at 0, 0 and the line
  // below it returns to plain units.
  pen.scale(2, 2);
  write(pen, 'DOLLHOME 98', 0, 0, '#ffd84a', { face: 'big', align: 'center', shadow: '#0a1a3c' });
  pen.restore();
  const line = { face: 'bold', align: 'center', shadow: '#0a1a3c' } as const;
  write(pen, 'Двести человек, одна газета и ваш диван', x, Math.round(y + 56), '#ffffff', line);
}

/** A red frame, and its sign in the corner. */
export function drawPause(pen: Pen, sw: number, sh: number): void {
  pen.strokeStyle = '#d21f1f';
  pen.lineWidth = 6;
  // A stroke 6 wide lies half on each side of its path, so an inset of 3 makes it touch the
  // screen's edge.
  pen.strokeRect(3, 3, sw - 6, sh - 6);
  pen.fillStyle = '#d21f1f';
  pen.beginPath();
  // 7 is a little more than two pi, which closes the disc.
  pen.arc(sw - 34, 34, 20, 0, 7);
  pen.fill();
  pen.fillStyle = '#ffffff';
  pen.fillRect(sw - 42, 24, 6, 20);
  pen.fillRect(sw - 32, 24, 6, 20);
}

/** What drawing costs, over the dummy town. */
export function drawBench(pen: Pen, { draws, tris, bytes }: Gpu, cost: number, loadMs: number): void {
  glass(pen, 8, 8, 190, 80, 'night', 8);
  const lines = [
    `Кадр: ${cost.toFixed(1).replace('.', ',')} мс`,
    `Загрузка: ${Math.round(loadMs)} мс`,
    `Вызовов: ${draws}`,
    `Треугольников: ${Math.round(tris)}`,
    `Память карты: ${Math.round(bytes / 2 ** 20)} МБ`,
  ];
  lines.forEach((line, at) => {
    write(pen, line, 18, 18 + at * 13, '#ffffff');
  });
}
