import { make } from '#lib/make.ts';
import type { Game } from '../rules/game.ts';
import type { Level } from '../rules/records.ts';
import { ANOMALIES } from '../rules/tables.ts';
import { markers } from '../story/hooks.ts';

const size = 560;
const grounds = new WeakMap<Level, HTMLCanvasElement>();

/** A paper map: +x lies to the west, on the left. */
function paintGround(def: Level): HTMLCanvasElement {
  const known = grounds.get(def);
  if (known) return known;
  const canvas = make('canvas');
  Object.assign(canvas, { width: size, height: size });
  const pen = canvas.getContext('2d', { willReadFrequently: true })!;
  const [x0, z0, x1, z1] = def.bounds;
  const image = pen.createImageData(size, size);
  for (let row = 0; row < size; row++) {
    for (let column = 0; column < size; column++) {
      const [x, z] = [x1 - ((column + 0.5) / size) * (x1 - x0), z1 - ((row + 0.5) / size) * (z1 - z0)];
      const y = def.field.surface(x, z);
      const slope = def.field.surface(x + 2, z) - y;
      const isWet = def.water.some((one) => x > one.x0 && x < one.x1 && z > one.z0 && z < one.z1 && y < one.y);
      const line = Math.abs(((y + 100) % 2) - 1) > 0.93 ? -14 : 0;
      const light = slope * 16 + line;
      const [r, g, b] = isWet ? [128, 158, 168] : [204 + light, 194 + light, 158 + light];
      image.data.set([r, g, b, 255], (row * size + column) * 4);
    }
  }
  pen.putImageData(image, 0, 0);
  const [px, pz, scale] = [
    (x: number) => ((x1 - x) / (x1 - x0)) * size,
    (z: number) => ((z1 - z) / (z1 - z0)) * size,
    size / (x1 - x0),
  ];
  pen.fillStyle = 'rgba(84,110,60,0.5)';
  for (const { x, z, kind } of def.trees) {
    if (kind.includes('bush')) continue;
    pen.beginPath();
    pen.arc(px(x), pz(z), 2.2, 0, 7);
    pen.fill();
  }
  pen.lineJoin = pen.lineCap = 'round';
  for (const [colour, more] of [
    ['#6a5a44', 1.6],
    ['#dcd0a8', 0],
  ] as const) {
    pen.strokeStyle = colour;
    for (const { pts, w } of def.roads) {
      pen.lineWidth = w * scale + more;
      pen.beginPath();
      for (const [x, z] of pts) pen.lineTo(px(x), pz(z));
      pen.stroke();
    }
  }
  for (const { x0: a, z0, x1: c, z1, render, y0, y1, tex } of def.boxes) {
    if (!render || y1 - y0 < 0.15 || tex === 'crate') continue;
    pen.fillStyle = tex === 'fence' || tex === 'wire' ? '#5a5048' : '#6e4c3c';
    pen.fillRect(px(c), pz(z1), Math.max(1.2, (c - a) * scale), Math.max(1.2, (z1 - z0) * scale));
  }
  grounds.set(def, canvas);
  return canvas;
}

/** The map as the PDA shows it now. */
export function paintMap(game: Game, canvas: HTMLCanvasElement): void {
  Object.assign(canvas, { width: size, height: size });
  const pen = canvas.getContext('2d')!;
  const { def, player } = game;
  const [x0, z0, x1, z1] = def.bounds;
  const px = (x: number) => ((x1 - x) / (x1 - x0)) * size;
  const pz = (z: number) => ((z1 - z) / (z1 - z0)) * size;
  pen.drawImage(paintGround(def), 0, 0);
  const spot = (x: number, z: number, r: number, colour: string) => {
    pen.fillStyle = 'rgba(20,16,10,0.8)';
    pen.beginPath();
    pen.arc(px(x), pz(z), r + 1.2, 0, 7);
    pen.fill();
    pen.fillStyle = colour;
    pen.beginPath();
    pen.arc(px(x), pz(z), r, 0, 7);
    pen.fill();
  };
  if (game.flags.babushka_marks) {
    // Where one should not go.
    pen.strokeStyle = '#b02820';
    pen.lineWidth = 1.6;
    for (const { x, z, type } of game.anomalies) {
      const r = 3 + ANOMALIES[type]!.r * 0.5;
      pen.beginPath();
      pen.moveTo(px(x) - r, pz(z) - r);
      pen.lineTo(px(x) + r, pz(z) + r);
      pen.moveTo(px(x) + r, pz(z) - r);
      pen.lineTo(px(x) - r, pz(z) + r);
      pen.stroke();
    }
  }
  for (const { id, x, z, hidden, found, opened } of game.stashes) {
    if (!hidden && !opened) continue;
    if (game.knownStashes[id] || found) spot(x, z, 3, opened ? '#8a8a7a' : '#58a0d0');
  }
  pen.font = 'bold 12px "Trebuchet MS", "Liberation Sans", sans-serif';
  pen.textAlign = 'center';
  for (const { text, x, z } of def.labels) {
    pen.lineWidth = 3;
    pen.strokeStyle = 'rgba(232,222,184,0.85)';
    const [left, top] = [Math.max(46, Math.min(size - 46, px(x))), pz(z) - 7];
    pen.strokeText(game.inLanguage(text), left, top);
    pen.fillStyle = '#2a2018';
    pen.fillText(game.inLanguage(text), left, top);
  }
  for (const { x, z, q, main } of markers(game)) {
    if (x === undefined || z === undefined) continue;
    spot(x, z, q === game.activeQuest ? 6 : 4, main ? '#f0b030' : '#d8d0a0');
  }
  pen.save();
  pen.translate(px(player.x), pz(player.z));
  pen.rotate(-player.yaw);
  pen.fillStyle = '#2a6a2a';
  pen.strokeStyle = '#f4f0d8';
  pen.lineWidth = 1.5;
  pen.beginPath();
  pen.moveTo(0, -10);
  pen.lineTo(6, 7);
  pen.lineTo(0, 3);
  pen.lineTo(-6, 7);
  pen.closePath();
  pen.fill();
  pen.stroke();
  pen.restore();
}
