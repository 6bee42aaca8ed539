/*
 * Lets a player move stacks between army slots, by two clicks or by dragging, and divide them in a
 * small dialog. On each drawing `begin` clears the list of slots and `drawCell` fills it again,
 * while also registering the region whose press takes up or puts down a stack; `up` searches that
 * list when the button is released. What is in hand and the open dialog live in `Hands`, but the
 * armies change only through the `move` function it was given. Its answer, a reason or an empty
 * text, decides the note and the sound.
 */
import type { Shell } from '../front/shell.ts';
import type { Regions } from '../front/views.ts';
import { type MoveOptions, moveStack } from '../rules/armies.ts';
import type { Army, Stack } from '../rules/types.ts';
import { UNITS } from '../tables/units.ts';
import type { Surface } from '../view/surface.ts';
import { INK } from '../view/surface.ts';

/** A slot of an army on the screen. */
export interface StackCell {
  id: string;
  /**
   * The army itself, not a copy. Slots are told apart by this object and `slot`, so an army
   * replaced while one of its stacks is carried would no longer match.
   */
  army: Army;
  slot: number;
}
export interface SplitDialog {
  from: StackCell;
  to: StackCell;
  /**
   * How many leave, kept between 1 and `max`. Since `max` is one less than the stack, somebody
   * stays behind.
   */
  n: number;
  max: number;
}

const stars = (ctx: CanvasRenderingContext2D, x: number, y: number, count: number): void => starMarks(ctx, x, y, count);

/** Small stars in a row: each fight won three times. */
export function starMarks(ctx: CanvasRenderingContext2D, x: number, y: number, count: number): void {
  ctx.fillStyle = '#ffe060';
  for (let star = 0; star < count; star++) {
    ctx.beginPath();
    // Ten points, 36 degrees apart and starting at the top, alternate between the outer radius and
    // the inner one; `fill` closes the shape.
    for (let point = 0; point < 10; point++) {
      const radius = point % 2 ? 1.3 : 3;
      const angle = -Math.PI / 2 + (point * Math.PI) / 5;
      ctx.lineTo(x + star * 7 + 3 + Math.cos(angle) * radius, y + 3 + Math.sin(angle) * radius);
    }
    ctx.fill();
  }
}

export function unitLines({ unit, count, stars: marks }: Stack): string[] {
  const { many, atk, def, dmg, hp, speed, init, shots } = UNITS[unit]!;
  return [
    `${many}: ${count}`,
    `Натиск ${atk}, стойкость ${def}, урон ${dmg[0]}–${dmg[1]}`,
    `Здоровье ${hp}, скорость ${speed}, инициатива ${init}${shots ? `, выстрелов ${shots}` : ''}`,
    marks ? `Ветераны: звёзд ${marks}` : '',
  ].filter(Boolean);
}

/** Stacks that are taken up, carried, put down and divided: by clicks or by dragging. */
export class Hands {
  /**
   * Points at a slot; the stack stays in its army until it is put down. `fresh` lasts from the
   * taking up to the first release of the button and tells a drag from a click.
   */
  carry: (StackCell & { fresh: boolean }) | null = null;
  split: SplitDialog | null = null;
  /** The next move asks how many. */
  isSplitting = false;
  private cells: (StackCell & { x: number; y: number; w: number; h: number })[] = [];
  private readonly ui: Shell;
  private readonly move: (from: StackCell, to: StackCell, options: MoveOptions) => string;

  /** `move` answers why not, or an empty text. */
  constructor(ui: Shell, move: (from: StackCell, to: StackCell, options: MoveOptions) => string) {
    this.ui = ui;
    this.move = move;
  }

  /**
   * Call it before the cells are drawn, or `up` would still find slots at places where they no
   * longer are.
   */
  begin(): void {
    this.cells = [];
  }

  drawCell(
    g: Surface,
    regions: Regions,
    cell: StackCell,
    [x, y, w, h]: readonly [number, number, number, number],
    more: { right?: () => void; isStill?: boolean } = {},
  ): void {
    const { ctx } = g;
    const stack = cell.army[cell.slot];
    const isTaken = this.carry?.army === cell.army && this.carry.slot === cell.slot;
    ctx.fillStyle = '#0a1024';
    ctx.fillRect(x, y, w, h);
    ctx.lineWidth = isTaken ? 2 : 1;
    ctx.strokeStyle = isTaken || regions.hot === cell.id ? '#ffe060' : '#6a5430';
    ctx.strokeRect(x + 0.5, y + 0.5, w - 1, h - 1);
    if (stack) {
      drawUnit(g, this.ui, stack.unit, x + 2, y + 2, w - 4, h - 14);
      g.text(stack.count, x + w - 4, y + h - 7, { align: 'right', bold: true, color: '#ffffff' });
      stars(ctx, x + 3, y + h - 10, stack.stars);
    }
    // A still cell is shown and explained but takes no part: it can neither be pressed nor receive
    // a dragged stack.
    if (!more.isStill) this.cells.push({ ...cell, x, y, w, h });
    regions.add({
      id: cell.id,
      x,
      y,
      w,
      h,
      ...(!more.isStill && { act: () => this.press(cell) }),
      ...(more.right && { right: more.right }),
      // Asked for later than the drawing, so it looks at `carry` afresh and stays silent while
      // something is in hand.
      info: () => (stack && !this.carry ? unitLines(stack) : []),
    });
  }

  private press(cell: StackCell): void {
    if (this.carry) this.drop(cell);
    else if (cell.army[cell.slot]) {
      this.carry = { ...cell, fresh: true };
      this.ui.sfx('click', 0.5);
    }
  }

  private drop(to: StackCell): void {
    const from = this.carry;
    // The hand is emptied first, so whatever follows, a refusal included, nothing remains carried.
    // Putting a stack back on its own slot just ends here.
    this.carry = null;
    if (!from || (from.army === to.army && from.slot === to.slot)) return;
    const stack = from.army[from.slot];
    const there = to.army[to.slot];
    if (!stack) return;
    // Dividing needs at least two creatures and a target that is empty or of the same unit;
    // otherwise this is an ordinary move and the wish to divide stays on. A stack of 7 opens the
    // dialog with 3 going and at most 6.
    if (this.isSplitting && stack.count > 1 && (!there || there.unit === stack.unit)) {
      this.split = { from, to, n: Math.floor(stack.count / 2), max: stack.count - 1 };
      this.isSplitting = false;
      return;
    }
    this.done(this.move(from, to, {}));
  }
  private done(why: string): void {
    if (why) this.ui.note(why, '#ff9080');
    this.ui.sfx(why ? 'refuse' : 'walk', 0.6);
  }

  /** The button is let go: over another cell, what was dragged is put down. */
  up(x: number, y: number): void {
    const { carry } = this;
    // Only the first release after taking up counts. Over another slot it drops the stack; over
    // the same slot or outside all slots the stack stays in hand and waits for a second press.
    if (!carry?.fresh) return;
    carry.fresh = false;
    const cell = this.cells.find((one) => x >= one.x && y >= one.y && x < one.x + one.w && y < one.y + one.h);
    if (cell && !(cell.army === carry.army && cell.slot === carry.slot)) this.drop(cell);
  }

  drawCarried(g: Surface, x: number, y: number): void {
    const stack = this.carry?.army[this.carry.slot];
    if (!stack) return;
    g.ctx.globalAlpha = 0.85;
    drawUnit(g, this.ui, stack.unit, x - 18, y - 24, 40, 46);
    g.ctx.globalAlpha = 1;
  }

  /** How many go, and how many stay. */
  drawSplit(g: Surface, regions: Regions): void {
    const { split } = this;
    if (!split) return;
    const stack = split.from.army[split.from.slot];
    // The slot may have been emptied since the dialog opened; then there is nothing left to
    // divide.
    if (!stack) {
      this.split = null;
      return;
    }
    g.ctx.fillStyle = 'rgba(5,7,15,0.5)';
    g.ctx.fillRect(0, 0, 800, 600);
    regions.add({ id: 'shade', x: 0, y: 0, w: 800, h: 600 });
    g.panel(240, 200, 320, 180);
    g.text('Разделить отряд', 400, 226, { serif: true, align: 'center', color: INK.gold });
    g.text(UNITS[stack.unit]!.many, 400, 252, { align: 'center' });
    g.text(`Останется ${stack.count - split.n}`, 300, 280, { align: 'center', bold: true });
    g.text(`Уйдёт ${split.n}`, 500, 280, { align: 'center', bold: true });
    const set = (n: number) => {
      // Holds every source of numbers in range: the bar can ask for 0 or the whole stack, and the
      // buttons can step past either end.
      split.n = Math.max(1, Math.min(split.max, Math.round(n)));
    };
    const bar = { x: 270, y: 296, w: 260, h: 16 };
    g.ctx.fillStyle = '#0a1024';
    g.ctx.fillRect(bar.x, bar.y, bar.w, bar.h);
    g.ctx.fillStyle = '#c89c48';
    g.ctx.fillRect(bar.x + 1, bar.y + 1, (bar.w - 2) * (split.n / stack.count), bar.h - 2);
    // Turns the pointer's place into a number: with 10 creatures, x 400 is 130 of 260 pixels and
    // gives 5.
    regions.add({ id: 'bar', ...bar, drag: (x) => set(((x - bar.x) / bar.w) * stack.count) });
    regions.button(g, 'less', '−', [256, 334, 34, 26], () => set(split.n - 1));
    regions.button(g, 'more', '+', [294, 334, 34, 26], () => set(split.n + 1));
    regions.button(g, 'ok', 'Разделить', [336, 334, 106, 26], () => this.confirm());
    regions.button(g, 'cancel', 'Не надо', [450, 334, 94, 26], () => {
      this.split = null;
    });
  }
  confirm(): void {
    const { split } = this;
    // Closed before the move is tried, so a refusal does not leave the dialog open.
    this.split = null;
    if (split) this.done(this.move(split.from, split.to, { n: split.n }));
  }
  splitKey(code: string): boolean {
    const { split } = this;
    if (!split) return false;
    const step = { ArrowRight: 1, ArrowLeft: -1, ArrowUp: 10, ArrowDown: -10 }[code];
    if (step) split.n = Math.max(1, Math.min(split.max, split.n + step));
    else if (code === 'Enter' || code === 'Space') this.confirm();
    // While the dialog is open even keys without a meaning here count as handled.
    return true;
  }
}

/** A creature fitted into a box, its feet at the lower edge. */
export function drawUnit(g: Surface, ui: Shell, unit: string, x: number, y: number, w: number, h: number): void {
  const { picture } = ui.figures.get(unit);
  // Pictures are made smaller to fit but never larger: one of 80 by 92 in a box of 40 by 46 is
  // drawn at half size.
  const scale = Math.min(1, w / picture.width, h / picture.height);
  g.ctx.imageSmoothingEnabled = true;
  g.ctx.drawImage(
    picture,
    Math.round(x + w / 2 - (picture.width * scale) / 2),
    Math.round(y + h - picture.height * scale),
    picture.width * scale,
    picture.height * scale,
  );
  // Smoothing is left off whatever it was before; callers that want it must turn it on again.
  g.ctx.imageSmoothingEnabled = false;
}

/** Moves within the rules: an army on the road never loses its last stack. */
export const moveWith = (from: StackCell, to: StackCell, options: MoveOptions, keep: boolean): string =>
  moveStack(from.army, from.slot, to.army, to.slot, { ...options, keep }) ? '' : 'Так отряды не переставить';
