/*
 * Draws and drives the title screen: the night sky, the name, six figures and two columns of
 * buttons, doors on the left and the shell's options on the right. The buttons are laid out anew
 * in each draw, which also binds their actions, and pointer and keys then work on those regions.
 * The highlighted region is shared by mouse and keyboard and must outlive the redraw.
 */
import { StyleSheet } from '../land/style-sheet.ts';
import { INK, type Surface } from '../view/surface.ts';
import { putSprite } from './battle-painter.ts';
import { DOORS } from './doors.ts';
import { howToPlay } from './how-to-play.ts';
import { paintNight } from './night.ts';
import type { Shell } from './shell.ts';
import { Regions, type View } from './views.ts';

/**
 * What the shell lends to the menu. Without exit its button is left out, and resume is asked in
 * each draw, so a saved game that turns up later is still noticed.
 */
export interface MainOptions {
  settings(): void;
  credits(): void;
  keys(): void;
  exit?: (() => void) | undefined;
  /** The newest saved game, when there is one. */
  resume(): (() => void) | null;
  load(): void;
}

/** Whoever types it sees what the painters looked at. */
const secret = 'PALETTE';
/** One of each people waits for the war to begin. */
const waiting = ['lancer', 'firstprince', 'crownelk', 'blastgiant', 'abyss', 'edict'] as const;

export class MainView implements View {
  readonly theme = 'title';
  private readonly ui: Shell;
  private readonly options: MainOptions;
  private readonly regions = new Regions();
  private time = 0;
  private hasLooked = false;
  private typed = '';

  constructor(ui: Shell, options: MainOptions) {
    this.ui = ui;
    this.options = options;
    this.regions.hot = DOORS[0]!.id;
    ui.figures.prepare([]);
  }

  update(seconds: number): void {
    this.time += seconds;
    this.ui.figures.paint(6);
  }

  draw(g: Surface): void {
    const { ctx } = g;
    const { regions, options, ui } = this;
    regions.clear();
    paintNight(ctx);
    drawTitle(g);
    waiting.forEach((unit, at) => {
      // Three figures stand on the left at 62, 108 and 154, and three on the right at 600, 646 and
      // 692, leaving the middle to the buttons.
      const x = 62 + at * 46 + (at > 2 ? 400 : 0);
      // Switches between frames 0 and 1 about every 0.77 seconds; the shift of 0.4 for each place
      // keeps the figures out of step.
      const frame = Math.floor(this.time * 1.3 + at * 0.4) % 2;
      const sprite = ui.figures.get(unit, 'stand', frame);
      putSprite(ctx, sprite, x + (at % 2 ? 8 : 0), 566 + (at % 2 ? 12 : 0), at > 2);
    });
    const resume = options.resume();
    // The first time there is a game to resume, the highlight jumps to it. hasLooked then stays
    // true, so later draws do not pull the highlight away from the player's choice.
    if (resume && !this.hasLooked) this.regions.hot = 'resume';
    this.hasLooked ||= resume !== null;
    const column = (x: number, entries: readonly (readonly [string, string, () => void, boolean?])[]) => {
      // Rows are 36 apart and buttons 30 high, which leaves a gap of 6.
      for (const [at, [id, label, act, off = false]] of entries.entries())
        regions.button(g, id, label, [x, 250 + at * 36, 196, 30], () => (ui.sfx('click'), act()), { off });
    };
    column(
      196,
      DOORS.map((door) => [door.id, door.label, () => door.open(ui), door.isOpen?.(ui) === false] as const),
    );
    column(408, [
      ['resume', 'Продолжить', () => resume?.(), resume === null],
      ['load', 'Загрузить', options.load],
      ['settings', 'Настройки', options.settings],
      ['keys', 'Как играть', options.keys],
      ['credits', 'Кто это сделал', options.credits],
      ...(options.exit ? [['exit', 'Выход', options.exit] as const] : []),
    ]);
    // Finds nothing while a button of the right column is highlighted, and the quiet line is drawn
    // instead.
    const hot = DOORS.find(({ id }) => id === regions.hot);
    if (hot) g.text(hot.about, 400, 584, { align: 'center', color: INK.text });
    else g.text('Девятый замок, 1998', 400, 584, { align: 'center', size: 10, color: INK.quiet });
  }

  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    const before = this.regions.hot;
    this.regions.pointer(this.ui.gfx, type, x, y, button);
    // When the pointer leaves the buttons the last highlight is put back, so the keys still have a
    // place to start from.
    this.regions.hot ??= before;
  }
  key(code: string): void {
    // Keeps just the last seven characters. KeyP adds P, while a code such as ArrowUp adds all its
    // letters and so breaks the word.
    this.typed = `${this.typed}${code.replace('Key', '')}`.slice(-secret.length);
    if (this.typed === secret) this.ui.show(new StyleSheet(this.ui));
    else this.regions.walk(code);
  }
  readonly help = howToPlay;
}

function drawTitle(g: Surface): void {
  const { ctx } = g;
  ctx.save();
  ctx.translate(400, 168);
  ctx.scale(2, 2);
  // The same words are drawn six times, dark edges first and the gold face last on top. The scale
  // doubles the offsets, so 1 here is 2 in the picture.
  for (const [dx, dy, colour] of [
    [1, 2, '#120a18'],
    [-1, 0, '#5c3410'],
    [1, 0, '#5c3410'],
    [0, -1, '#fff0b0'],
    [0, 1, '#8a5418'],
    [0, 0, '#f0c050'],
  ] as const)
    g.text('Realmhold 98', dx, dy, { serif: true, size: 28, align: 'center', color: colour, flat: true });
  ctx.restore();
  g.text('Война, которая помнит числа', 400, 214, { serif: true, align: 'center', color: '#e8d8f4' });
}
