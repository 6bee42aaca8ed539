import './keyboard-pen.css';
import type { Lifetime } from '../../lib/lifetime.ts';
import { inLanguage, type TextPair } from '../texts.ts';
import { make, showName } from './make.ts';

interface Point {
  x: number;
  y: number;
}
interface Held {
  shift: boolean;
  control: boolean;
}

interface KeyboardPenOptions {
  /** Has the focus, and scrolls. */
  area: HTMLElement;
  /** What is drawn on. */
  paper: HTMLElement;
  /** Pixels of the screen for one of the picture. */
  scale(): number;
  /** Where the pen is first. */
  start(): Point;
  /** The nearest place that the pen may go to. */
  inside(at: Point): Point;
  isDown(): boolean;
  press(at: Point, button: number, held: Held): void;
  move(at: Point, held: Held): void;
  release(held: Held): void;
  /** Moves what is selected in place of the pen; answers false when there is nothing. */
  carry?(dx: number, dy: number, held: Held): boolean;
}

const steps: Readonly<Record<string, readonly [x: number, y: number]>> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
const farStep = 10;
const help: TextPair = [
  'Рисунок. Стрелки ведут перо, пробел опускает и поднимает его',
  'Picture. The arrows move the pen, Space puts it down and lifts it',
];

/**
 * Drawing without a pointer: the arrows move a cross, with Control by ten pixels, and Space puts the tool down or lifts
 * it, with Shift as the secondary button.
 */
export function keyboardPen(options: KeyboardPenOptions, life: Lifetime): void {
  const { area, paper } = options;
  const { signal } = life;
  area.role = 'application';
  showName(area, () => inLanguage(help), life);
  const cross = make('div', 'keyboard-pen');
  cross.hidden = true;
  paper.append(cross);
  let at: Point | undefined;

  const show = ({ x, y }: Point) => {
    const scale = options.scale();
    cross.hidden = false;
    cross.style.left = `${Math.floor((x + 0.5) * scale)}px`;
    cross.style.top = `${Math.floor((y + 0.5) * scale)}px`;
    cross.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  };
  const go = (dx: number, dy: number, held: Held) => {
    if (!options.isDown() && options.carry?.(dx, dy, held)) return;
    const from = at ?? options.start();
    at = options.inside({ x: from.x + dx, y: from.y + dy });
    options.move(at, held);
    show(at);
  };
  const useTool = (held: Held) => {
    at = options.inside(at ?? options.start());
    if (options.isDown()) options.release(held);
    else options.press(at, held.shift ? 2 : 0, { ...held, shift: false });
    show(at);
  };

  area.addEventListener(
    'keydown',
    (event) => {
      if (event.target !== area || event.altKey) return;
      const step = steps[event.key];
      const far = event.ctrlKey ? farStep : 1;
      if (step) go(step[0] * far, step[1] * far, { shift: event.shiftKey, control: false });
      else if (event.key === ' ') useTool({ shift: event.shiftKey, control: event.ctrlKey });
      else return;
      event.preventDefault();
    },
    { signal },
  );
  const hide = () => (cross.hidden = true);
  area.addEventListener('pointerdown', hide, { signal });
  area.addEventListener('blur', hide, { signal });
}
