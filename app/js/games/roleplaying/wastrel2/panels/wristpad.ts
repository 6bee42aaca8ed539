import { createSurface } from '#lib/canvas.ts';
import { rock, wall } from '../rules/temple.ts';
import { say } from '../rules/words.ts';
import type { WastrelUI } from '../ui.ts';
import { button, make } from './make.ts';

/** The wrist computer: a map of what has been opened, what to do next, and the texts from the walls. */
export function wristpad(ui: WastrelUI): HTMLElement {
  const screen = make('div', 'wa-screen');
  const pages: Record<string, () => Node[]> = {
    Карта: () => [map(ui)],
    Задание: () =>
      ui.journey
        .tasks()
        .map(({ text, isDone }) => make('p', isDone ? 'is-done' : '', `${isDone ? '■' : '□'} ${say(text)}`)),
    Скрижали: () =>
      ui.journey.notes.length
        ? ui.journey.notes.map(({ name, text }) => make('p', '', make('b', '', name), ` ${say(text)}`))
        : [make('p', '', 'Пусто. Скрижали на стенах. Подойди, прочти.')],
  };
  const names = Object.keys(pages);
  const tabs = names.map((name) => button(name, () => show(name), 'wa-tab'));
  const show = (name: string) => {
    screen.replaceChildren(...pages[name]!());
    for (const [at, tab] of tabs.entries()) tab.classList.toggle('is-pressed', names[at] === name);
  };
  show('Карта');
  return make('div', 'wa-wristpad', make('div', 'wa-tabs', ...tabs), screen);
}

const room = { width: 372, height: 322 };

function map({ temple, engine, char }: WastrelUI): HTMLCanvasElement {
  // As much as is known fills the screen.
  const rows = temple.map.flatMap((row, y) =>
    row.some((code, x) => code !== rock && engine.isTileRevealed(x, y)) ? [y] : [],
  );
  const [top, tall] = [rows[0]!, rows.at(-1)! - rows[0]! + 1];
  const cell = Math.floor(Math.min(room.width / temple.width, room.height / tall));
  const { canvas, context } = createSurface(temple.width * cell, tall * cell);
  const dot = (x: number, y: number, colour: string, inset = 0) => {
    context.fillStyle = colour;
    context.fillRect(x * cell + inset, (y - top) * cell + inset, cell - 1 - inset * 2, cell - 1 - inset * 2);
  };
  for (let y = 0; y < temple.height; y++) {
    for (let x = 0; x < temple.width; x++) {
      const code = temple.map[y]![x]!;
      if (code === rock || !engine.isTileRevealed(x, y)) continue;
      dot(x, y, code === wall ? '#7a4a12' : temple.isFloor(x, y) ? '#3a2408' : '#5c380e');
    }
  }
  const seen = ({ x, y }: { x: number; y: number }) => engine.isTileRevealed(x, y);
  for (const door of temple.doors) if (seen(door)) dot(door.x, door.y, door.isOpen ? '#7a4a12' : '#ffd080');
  for (const trap of temple.traps)
    if (trap.revealed && seen(trap)) dot(trap.x, trap.y, trap.disarmed ? '#7a4a12' : '#ff5030', 2);
  for (const box of temple.containers) if (!box.looted && seen(box)) dot(box.x, box.y, '#ffb040', 1);
  dot(char.x, char.y, '#fff2c0');
  return canvas;
}
