/*
 * Paints the overlay on a 2D canvas and records what on it can be clicked. A frame runs from
 * begin, which clears canvas and buttons, through the drawing calls to end, which paints the
 * tooltip. The buttons are rebuilt on the way, while focus outlasts the frame as an offset from
 * closing, the place where the last window's buttons start; winFrame therefore has to come before
 * the buttons of its window. The functions after the class turn item tables into tooltip lines.
 */
import type { Sheet } from '../rules/records.ts';
import { GEAR_NAMES, ITEMS, QUALITY, STAT_NAMES } from '../tables/items.ts';

export const font = 'Tahoma, Verdana, sans-serif';

/**
 * isLit tells two kinds apart: button sets it to true or false, area leaves it undefined, and the
 * arrow keys stop only where it is set.
 */
export interface Button {
  x: number;
  y: number;
  w: number;
  h: number;
  fn(isRight: boolean): void;
  /** Pressed and held, it can be carried somewhere. */
  drag?: () => void;
  /** What Enter does. */
  isLit?: boolean;
}
interface TextOptions {
  bold?: boolean;
  size?: number;
  align?: CanvasTextAlign;
  base?: CanvasTextBaseline;
}
export interface TipLine {
  text: string;
  colour?: string;
  bold?: boolean;
}

/** Everything that is drawn over the world, and what of it can be clicked. */
export class Hud {
  readonly canvas: HTMLCanvasElement;
  readonly pen: CanvasRenderingContext2D;
  buttons: Button[] = [];
  /** Which button of the last window the arrow keys have come to, or −1: what lies under it may grow. */
  private focus = -1;
  /** Where the buttons of the last window begin: with the one that closes it. */
  private closing = 0;
  private tip: { x: number; y: number; lines: readonly TipLine[] } | undefined;

  constructor(canvas: HTMLCanvasElement) {
    this.canvas = canvas;
    // getContext gives null for a canvas that already has a context of another kind, so this
    // canvas must be used for 2D alone.
    this.pen = canvas.getContext('2d')!;
  }
  get w(): number {
    return this.canvas.width;
  }
  get h(): number {
    return this.canvas.height;
  }

  begin(): void {
    this.pen.clearRect(0, 0, this.w, this.h);
    this.cover();
    this.tip = undefined;
  }
  /** Whatever is drawn next covers all that was drawn before. */
  cover(): void {
    // Anything recorded so far can no longer be clicked. closing pointed into the old list and
    // goes back to 0, but focus stays, so a choice made with the arrow keys survives the redraw.
    this.buttons = [];
    this.closing = 0;
  }

  text(
    text: string,
    x: number,
    y: number,
    colour: string,
    { bold, size = 12, align = 'left', base = 'top' }: TextOptions = {},
  ): void {
    const { pen } = this;
    Object.assign(pen, { font: `${bold ? 'bold ' : ''}${size}px ${font}`, textAlign: align, textBaseline: base });
    // A dark copy one pixel down and to the right keeps the text readable on bright ground.
    pen.fillStyle = 'rgba(0,0,0,0.8)';
    pen.fillText(text, x + 1, y + 1);
    pen.fillStyle = colour;
    pen.fillText(text, x, y);
  }
  measure(text: string, size = 12, bold = false): number {
    // measureText goes by the pen's current font, so it is set first, and it stays set afterwards.
    this.pen.font = `${bold ? 'bold ' : ''}${size}px ${font}`;
    return this.pen.measureText(text).width;
  }
  /** As much of it as there is room for. */
  fitted(text: string, width: number, size = 12): string {
    if (this.measure(text, size) <= width) return text;
    // The whole text is known to be too wide, so the search starts one character shorter. It stops
    // at one character, so a very small width can still be exceeded.
    let most = text.length - 1;
    while (most > 1 && this.measure(`${text.slice(0, most)}…`, size) > width) most--;
    return `${text.slice(0, most).trimEnd()}…`;
  }
  rect(x: number, y: number, w: number, h: number, colour: string): void {
    this.pen.fillStyle = colour;
    this.pen.fillRect(x, y, w, h);
  }
  private edge(x: number, y: number, w: number, h: number, colour: string): void {
    this.pen.strokeStyle = colour;
    this.pen.lineWidth = 1;
    // A line of width 1 is centred on its path; the half pixel makes it fill whole pixels instead
    // of blurring over two, and the smaller size keeps it inside the box.
    this.pen.strokeRect(x + 0.5, y + 0.5, w - 1, h - 1);
  }

  bar(
    x: number,
    y: number,
    w: number,
    h: number,
    share: number,
    colour: string,
    back = 'rgba(10,14,30,0.85)',
    label = '',
  ): void {
    this.rect(x, y, w, h, back);
    // The share is clamped, so 1.3 fills the bar and no more. With w 102, a share of 0.5 fills 50
    // of the 100 inside the border.
    this.rect(x + 1, y + 1, (w - 2) * Math.min(1, Math.max(0, share)), h - 2, colour);
    this.rect(x + 1, y + 1, (w - 2) * Math.min(1, Math.max(0, share)), Math.max(1, h * 0.3), 'rgba(255,255,255,0.18)');
    this.edge(x, y, w, h, 'rgba(216,191,114,0.7)');
    if (label) this.text(label, x + w / 2, y + h / 2 + 0.5, '#ffffff', { size: 11, align: 'center', base: 'middle' });
  }

  button(x: number, y: number, w: number, h: number, label: string, on: boolean, fn: (isRight: boolean) => void): void {
    // Once the arrow keys have chosen a button, only that one is lit.
    const isLit = this.focus < 0 ? on : this.buttons.length - this.closing === this.focus;
    this.paintButton(x, y, w, h, label, isLit);
    // The focus test above reads the list's length as this button's index, so it has to come
    // before the push. With closing 5 and focus 2, the button added when the list holds 7 is the
    // lit one.
    this.buttons.push({ x, y, w, h, fn, isLit });
  }
  private paintButton(x: number, y: number, w: number, h: number, label: string, isLit: boolean): void {
    this.rect(x, y, w, h, isLit ? 'rgba(216,191,114,0.9)' : 'rgba(30,40,70,0.9)');
    this.edge(x, y, w, h, 'rgba(216,191,114,0.9)');
    const { pen } = this;
    Object.assign(pen, { font: `12px ${font}`, textAlign: 'center', textBaseline: 'middle' });
    pen.fillStyle = isLit ? '#141a30' : '#e8ecf4';
    // The last argument squeezes a label that is too long into the button.
    pen.fillText(label, x + w / 2, y + h / 2 + 0.5, w - 6);
  }
  /** A window in which nothing is lit is one that Enter closes. */
  lightClosing(): void {
    const [close, ...others] = this.buttons.slice(this.closing);
    // This has to run once the window's buttons are recorded, or a lit one added later would be
    // missed.
    if (!close || this.focus >= 0 || others.some(({ isLit }) => isLit)) return;
    close.isLit = true;
    // winFrame has already painted the button unlit, so it is painted again on top.
    this.paintButton(close.x, close.y, close.w, close.h, '✕', true);
  }
  /** Where several answers are lit, the first Enter only chooses one: nobody buys or travels by accident. */
  chooseOne(): boolean {
    // The closing button itself does not count. With closing 4 and lit buttons at 6 and 8, focus
    // becomes 2 and the answer is true: the key press is used up by choosing.
    const lit = this.buttons.flatMap(({ isLit }, at) => (isLit && at > this.closing ? [at] : []));
    if (this.focus >= 0 || lit.length < 2) return false;
    this.focus = lit[0]! - this.closing;
    return true;
  }
  /** Something drawn that can be clicked. */
  area(x: number, y: number, w: number, h: number, fn: (isRight: boolean) => void, drag?: () => void): void {
    this.buttons.push({ x, y, w, h, fn, ...(drag && { drag }) });
  }
  get isChoosing(): boolean {
    return this.focus >= 0;
  }
  /** Nothing is chosen by the arrow keys any more. */
  forgetFocus(): void {
    this.focus = -1;
  }
  /** The arrows go from one button to the next. */
  moveFocus(by: number): void {
    // Plain areas and whatever lies under the window are no stops.
    const stops = this.buttons.flatMap(({ isLit }, at) => (isLit === undefined || at < this.closing ? [] : [at]));
    if (!stops.length) return;
    const lit = this.buttons.findLastIndex(({ isLit }) => isLit);
    // Without a focus, the walk starts from the last lit button; if that is no stop, indexOf gives
    // −1 and Math.max makes it the first.
    const here = Math.max(0, stops.indexOf(this.focus < 0 ? lit : this.focus + this.closing));
    // Adding the length lets a step back wrap round: from the first of three stops, (0 − 1 + 3) %
    // 3 = 2.
    this.focus = stops[(here + by + stops.length) % stops.length]! - this.closing;
  }
  get lit(): Button | undefined {
    return this.buttons.findLast(({ isLit }) => isLit);
  }
  buttonAt(x: number, y: number): Button | undefined {
    // The search runs from the end, so what was drawn last wins. That is why a window's buttons
    // beat the area winFrame lays under them.
    return this.buttons.findLast((one) => x >= one.x && x <= one.x + one.w && y >= one.y && y <= one.y + one.h);
  }

  /** Progress is a railway: sleepers, two rails, and how far the train has come. */
  railBar(x: number, y: number, w: number, k: number): void {
    this.rect(x - 4, y - 8, w + 8, 20, 'rgba(8,12,28,0.9)');
    const reached = w * Math.min(1, Math.max(0, k));
    // Sleepers stand 14 apart. With w 140 and k 0.5, reached is 70, and those at offsets 0 to 70
    // are lit, six of ten.
    for (let at = x; at < x + w; at += 14) this.rect(at, y - 6, 6, 16, at <= x + reached ? '#8a6a3a' : '#3a3428');
    for (const rail of [y - 2, y + 5]) {
      this.rect(x, rail, w, 3, '#9aa2b8');
      this.rect(x, rail, reached, 3, '#f0d890');
    }
  }

  panel(x: number, y: number, w: number, h: number): void {
    const { pen } = this;
    const back = pen.createLinearGradient(0, y, 0, y + h);
    back.addColorStop(0, 'rgba(24,32,62,0.95)');
    back.addColorStop(1, 'rgba(11,15,32,0.95)');
    pen.fillStyle = back;
    pen.fillRect(x, y, w, h);
    this.edge(x, y, w, h, '#d8bf72');
    this.edge(x + 2, y + 2, w - 4, h - 4, 'rgba(216,191,114,0.25)');
  }
  /** A window with its title; clicks between its buttons stay in it. */
  winFrame(x: number, y: number, w: number, h: number, title: string, close: () => void): void {
    this.panel(x, y, w, h);
    this.area(x, y, w, h, () => {});
    this.rect(x + 3, y + 3, w - 6, 24, 'rgba(216,191,114,0.16)');
    this.text(title, x + 12, y + 9, '#f0d890', { bold: true, size: 13 });
    // Set before the ✕ is added, so that this button has offset 0. A window drawn later moves
    // closing on, and the arrow keys then belong to that one.
    this.closing = this.buttons.length;
    this.button(x + w - 26, y + 6, 18, 18, '✕', false, close);
  }

  private linesOf(text: string, width: number, size: number): string[] {
    // Words join a line as long as it fits. A single word wider than the width is not broken and
    // sticks out, and an empty text still counts as one line.
    const lines = [''];
    for (const word of text.split(' ')) {
      const line = lines.at(-1)!;
      const longer = line ? `${line} ${word}` : word;
      if (line && this.measure(longer, size) > width) lines.push(word);
      else lines[lines.length - 1] = longer;
    }
    return lines;
  }
  wrapCount(text: string, width: number, size = 12): number {
    return this.linesOf(text, width, size).length;
  }
  /** Answers where the next line would begin. */
  wrapText(text: string, x: number, y: number, width: number, colour: string, size = 12): number {
    const lines = this.linesOf(text, width, size);
    for (const [at, line] of lines.entries()) this.text(line, x, y + at * 14, colour, { size });
    // Lines are 14 apart whatever their size: three lines from y 100 answer 142.
    return y + lines.length * 14;
  }

  /** It is drawn last, over everything. */
  showTip(x: number, y: number, lines: readonly TipLine[]): void {
    // One tip is kept per frame, so a later call replaces an earlier one.
    this.tip = { x, y, lines };
  }
  end(): void {
    if (this.tip) this.tooltipAt(this.tip.x, this.tip.y, this.tip.lines);
  }
  tooltipAt(x: number, y: number, lines: readonly TipLine[]): void {
    // 284 plus a margin of 8 on either side makes the widest box, 300; a tip with short lines
    // shrinks to its longest.
    const broken = lines.flatMap((line) => this.linesOf(line.text, 284, 12).map((text) => ({ ...line, text })));
    const width = Math.min(300, Math.max(...broken.map(({ text, bold }) => this.measure(text, 12, bold))) + 16);
    const height = 16 * broken.length + 8;
    // Keeps the box 4 pixels inside the canvas: with canvas width 800, box width 300 and x 700,
    // left is 496 instead of 714. If the box is larger than the canvas, the top left corner stays
    // in sight, because Math.max is applied last.
    const clampTo = (value: number, room: number) => Math.max(4, Math.min(room - 4, value));
    const left = clampTo(x + 14, this.w - width);
    const top = clampTo(y - height - 6, this.h - height);
    this.panel(left, top, width, height);
    for (const [at, { text, colour = '#e0e4ee', bold = false }] of broken.entries())
      this.text(text, left + 8, top + 5 + at * 16, colour, { bold });
  }
}

/** What a piece would change, beside the one that is worn. */
export function compareLines(sheet: Pick<Sheet, 'gear'>, id: string): TipLine[] {
  const item = ITEMS[id];
  if (item?.kind !== 'gear') return [];
  const worn = ITEMS[sheet.gear[item.slot!]?.id ?? ''];
  const first = worn ? `Сейчас надето: ${worn.name}` : `Ячейка «${GEAR_NAMES[item.slot!]}» пуста`;
  const lines: TipLine[] = [{ text: first, colour: '#a8b0c8' }];
  // The names come from both pieces, so a stat that only the worn one has shows up as a loss.
  const stats = new Set([...Object.keys(worn?.stats ?? {}), ...Object.keys(item.stats ?? {})]) as Set<
    'hp' | 'atk' | 'def'
  >;
  for (const stat of stats) {
    // Rounding to hundredths removes floating-point remains: 0.3 − 0.1 would otherwise read
    // 0.19999999999999998.
    const change = Math.round(((item.stats?.[stat] ?? 0) - (worn?.stats?.[stat] ?? 0)) * 100) / 100;
    if (!change) continue;
    const amount = String(Math.abs(change)).replace('.', ',');
    lines.push({
      text: `${change > 0 ? '+' : '−'}${amount} ${STAT_NAMES[stat]} к надетому`,
      colour: change > 0 ? '#60ff80' : '#ff7060',
    });
  }
  return lines;
}

export function itemTip(sheet: Pick<Sheet, 'gear' | 'lvl'>, id: string, dur?: number, price?: string): TipLine[] {
  const item = ITEMS[id]!;
  const lines: TipLine[] = [{ text: item.name, colour: QUALITY[item.q]!.colour, bold: true }];
  if (item.kind === 'gear') {
    lines.push({
      text: `${GEAR_NAMES[item.slot!]} · уровень ${item.lvl}`,
      colour: item.lvl > sheet.lvl ? '#ff7060' : '#a8b0c8',
    });
    for (const [stat, value] of Object.entries(item.stats ?? {}))
      lines.push({ text: `+${value} ${STAT_NAMES[stat]}`, colour: '#ffffff' });
    // The colour goes by the exact value and the text by the rounded one: 24.6 reads 25% and is
    // already red.
    if (dur !== undefined && dur < 100)
      lines.push({ text: `Прочность ${Math.round(dur)}%`, colour: dur < 25 ? '#ff7060' : '#a8b0c8' });
  }
  if (item.mends)
    lines.push({
      text: `Возвращает ${Math.round(item.mends * 100)}% здоровья${item.mends < 0.5 ? ', можно в бою' : ''}`,
      colour: '#a0ffb0',
    });
  // For anything but gear, compareLines answers an empty list and adds nothing.
  lines.push({ text: item.about, colour: '#c8b890' }, ...compareLines(sheet, id));
  if (price) lines.push({ text: price, colour: '#f0d890' });
  return lines;
}
