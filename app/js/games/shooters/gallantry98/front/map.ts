import { make } from '#lib/make.ts';
import type { Level, Mission } from '../rules/records.ts';

const scale = 3;

/** The ground as a general sees it: woods, roads, houses and pins. What lies to the right of whoever looks up lies right. */
export function paintMap(
  { bounds, field, boxes, trees, water, rails, roads }: Level,
  { pins }: Mission,
  say: (text: Mission['name']) => string,
): HTMLElement {
  const [x0, z0, x1, z1] = bounds;
  const canvas = make('canvas', 'gly98-map');
  Object.assign(canvas, { width: (x1 - x0) * scale, height: (z1 - z0) * scale });
  const pen = canvas.getContext('2d')!;
  const place = (x: number, z: number) => [(x1 - x) * scale, (z1 - z) * scale] as const;
  const rect = (left: number, near: number, right: number, far: number) => {
    const [x, y] = place(right, far);
    pen.fillRect(x, y, (right - left) * scale, (far - near) * scale);
  };
  pen.fillStyle = '#d8cba0';
  pen.fillRect(0, 0, canvas.width, canvas.height);
  for (let z = z0; z < z1; z += 2) {
    for (let x = x0; x < x1; x += 2) {
      const height = field.surface(x + 1, z + 1);
      const slope = field.surface(x + 2, z + 1) - field.surface(x, z + 1);
      const isLine = Math.floor(height / 1.5) !== Math.floor(field.surface(x + 1, z + 3) / 1.5);
      pen.fillStyle = isLine
        ? 'rgba(120,90,50,0.4)'
        : slope > 0
          ? `rgba(255,250,220,${Math.min(0.4, slope * 0.3)})`
          : `rgba(90,70,40,${Math.min(0.4, -slope * 0.3)})`;
      rect(x, z, x + 2, z + 2);
    }
  }
  pen.fillStyle = 'rgba(90,130,160,0.75)';
  for (const one of water) rect(Math.max(x0, one.x0), Math.max(z0, one.z0), Math.min(x1, one.x1), Math.min(z1, one.z1));
  const way = (pts: readonly (readonly [number, number])[], width: number, colour: string, dash: number[] = []) => {
    pen.strokeStyle = colour;
    pen.lineWidth = width;
    pen.setLineDash(dash);
    pen.beginPath();
    for (const [x, z] of pts) pen.lineTo(...place(x, z));
    pen.stroke();
    pen.setLineDash([]);
  };
  for (const { pts, w } of roads) way(pts, w * scale * 0.8, 'rgba(160,120,70,0.65)');
  for (const { pts } of rails) way(pts, 4, '#4a4038', [6, 4]);
  pen.fillStyle = 'rgba(80,110,60,0.55)';
  for (const { x, z, s } of trees) {
    pen.beginPath();
    pen.arc(...place(x, z), 4.5 * s, 0, 7);
    pen.fill();
  }
  for (const box of boxes) {
    const [w, d] = [box.x1 - box.x0, box.z1 - box.z0];
    if (!box.render || w * d < 0.5 || w * d > 9000) continue;
    pen.fillStyle =
      box.tex === 'rock' ? 'rgba(90,80,66,0.7)' : w * d > 25 ? 'rgba(120,84,66,0.8)' : 'rgba(60,44,36,0.8)';
    rect(box.x0, box.z0, box.x1, box.z1);
  }
  const frame = make('div', 'gly98-mapframe', canvas);
  for (const { x, z, text } of pins) {
    const pin = make('span', 'gly98-pin', say(text));
    pin.style.left = `${((x1 - x) / (x1 - x0)) * 100}%`;
    pin.style.top = `${((z1 - z) / (z1 - z0)) * 100}%`;
    frame.append(pin);
  }
  return frame;
}
