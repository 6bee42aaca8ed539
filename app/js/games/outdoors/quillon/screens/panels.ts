// What several screens show: the keys, and two lines for how loud it is.
import type { UI } from '../ui.ts';

type Pen = CanvasRenderingContext2D;

/**
 * Each pair is a key and what it does. The panel is 104 high: the seventh row starts at y + 87 and
 * still fits, an eighth would start at y + 98 and run over the edge.
 */
const keys = [
  ['← →', 'идти'],
  ['Пробел', 'прыжок; подольше — выше'],
  ['Shift', 'рывок, и на врага тоже'],
  ['↓ + Пробел', 'сквозь ветку вниз'],
  ['к стене', 'когти держат; прыжок от стены'],
  ['Esc', 'полежать'],
  ['красный край', 'больно; что без него, то мирное'],
] as const;
export function drawKeys(ui: UI, pen: Pen, y: number): void {
  ui.panel(pen, 40, y, 240, 104);
  ui.text(pen, 'Что умеют лапы', 160, y + 8, { align: 'center', color: '#ffd08a' });
  for (const [at, [key, what]] of keys.entries()) {
    ui.text(pen, key, 118, y + 21 + at * 11, { align: 'right', color: '#41f2ff' });
    ui.text(pen, what, 126, y + 21 + at * 11);
  }
}

const steps = 5;
export function volumeButtons(ui: UI, x: number, y: number, width: number): void {
  for (const [at, [name, key]] of (
    [
      ['Звуки', 'sfx'],
      ['Музыка', 'music'],
    ] as const
  ).entries()) {
    // A saved 0.5 rounds to 3 of 5 marks; the next press then stores 4 / 5 = 0.8. After 5 comes 0,
    // so one button goes all the way round.
    const level = Math.round(ui.save[key] * steps);
    ui.button(x, y + at * 19, width, `${name} ${'▮'.repeat(level)}${'▯'.repeat(steps - level)}`, () => {
      const value = ((level + 1) % (steps + 1)) / steps;
      ui.audio.setVolumes({ [key]: value });
      ui.keep({ [key]: value });
    });
  }
}
