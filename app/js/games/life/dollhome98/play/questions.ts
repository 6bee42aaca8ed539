import type { WorldEvent } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { isIn, type Zone } from './board.ts';
import { glass, type Pen, plate, wrap, write } from './kit.ts';

const ASK_W = 400;
const ASK_TEXT_TOP = 34;
const ASK_BUTTON = 170;

export interface Ask {
  title: string;
  text: string;
  yes: string;
  no: string;
  run(): void;
  cancel?(): void;
}

/** Questions with two answers: the next one waits for its turn. */
export class Questions {
  private readonly asks: (Ask & { event?: WorldEvent | undefined })[] = [];
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get ask(): Ask | null {
    return this.asks[0] ?? null;
  }
  /** What has raised those that are not answered yet: a record keeps it. */
  get events(): WorldEvent[] {
    return this.asks.flatMap(({ event }) => event ?? []);
  }

  add(ask: Ask, event?: WorldEvent): void {
    this.asks.push({ ...ask, event });
    this.ui.repaint();
  }
  clear(): void {
    this.asks.length = 0;
  }
  answer(isYes: boolean): void {
    const ask = this.asks.shift();
    if (isYes) ask?.run();
    else ask?.cancel?.();
    this.ui.sound.play('tick');
  }

  drawAsk(pen: Pen, sw: number, bottom: number): Zone[] {
    const { title, text, yes, no } = this.ask!;
    const lines = wrap(text, ASK_W - 28);
    const h = 84 + lines.length * 15;
    const [x, y] = [Math.floor((sw - ASK_W) / 2), Math.floor((bottom - h) / 2)];
    glass(pen, x, y, ASK_W, h, 'pale', 10);
    write(pen, title, x + 14, y + 12, '#102a66', { face: 'title' });
    for (const [at, line] of lines.entries()) write(pen, line, x + 14, y + ASK_TEXT_TOP + 15 * at, '#102a66');
    const buttons = [
      [yes, x + 16, true],
      [no, x + ASK_W - 16 - ASK_BUTTON, false],
    ] as const;
    return [
      { x: 0, y: 0, w: sw, h: 1e4, click: () => {} },
      ...buttons.map(([label, left, isYes]) => {
        const zone = { x: left, y: y + h - 34, w: ASK_BUTTON, h: 24, click: () => this.answer(isYes) };
        plate(pen, left, zone.y, zone.w, zone.h, isIn(zone, this.ui.pointer) ? 'hover' : 'normal', 10);
        write(pen, label, left + ASK_BUTTON / 2, zone.y + 9, '#ffffff', {
          face: 'bold',
          align: 'center',
          shadow: '#12306e',
        });
        return zone;
      }),
    ];
  }
}
