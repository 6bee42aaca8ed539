import type { Pen } from './ground.ts';

/** Windows in which people are getting up, while there is no city yet. */
export function nightLights(pen: Pen, W: number, H: number, built: number): void {
  pen.setTransform(1, 0, 0, 1, 0, 0);
  pen.fillStyle = '#0c1022';
  pen.fillRect(0, 0, W, H);
  const lit = Math.floor(built * 240) + 24;
  for (let at = 0; at < lit; at++) {
    const [column, row] = [(at * 37) % 34, (at * 53) % 17];
    pen.fillStyle = at % 5 ? '#3a3420' : '#ffd88a';
    pen.fillRect(((column + 0.3) / 34) * W, ((row + 0.3) / 17) * H, W / 90, H / 42);
  }
}
