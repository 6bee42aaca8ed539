import { fillBox, wrapText } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import { middle, nextInOrder, nextTowards } from './focus.ts';
import type { Region as Clickable } from './screens.ts';

export interface TextOptions {
  size?: number;
  bold?: boolean;
  /** The second face of the style, for titles. */
  serif?: boolean;
  align?: CanvasTextAlign;
  base?: CanvasTextBaseline;
  colour?: string;
  shadow?: boolean;
  shadowColour?: string;
  /** The most that the text may take: a longer one is squeezed. */
  most?: number;
}

/** How the blocks of one game look. */
export interface Style {
  face: string;
  serif: string;
  size: number;
  colour: string;
  shadowColour: string;
  /** From the foot of one line to that of the next: the size and this. */
  lead: number;
  panel: { top: string; bottom: string; border: string; light: string; dark: string; title: string };
  button: { top: string; bottom: string; hot: string; text: string; dim: string };
  /** Seconds that a notice stands. */
  toast: number;
}

const plain: Style = {
  face: 'Verdana, sans-serif',
  serif: 'Georgia, serif',
  size: 11,
  colour: '#fff',
  shadowColour: 'rgba(0,0,0,0.85)',
  lead: 3,
  panel: { top: '#23283a', bottom: '#0d0f18', border: '#6a5430', light: '#c8a860', dark: '#3a2a10', title: '#e8c878' },
  button: { top: '#46547a', bottom: '#1e2640', hot: '#6a7cae', text: '#fff', dim: '#8a8a92' },
  toast: 2.6,
};

/** What lies under a point, as it was drawn in this frame. */
export interface Region extends Clickable {
  id: string;
  data?: unknown;
  /** Enter chooses it when nothing is chosen: the entry that most people want. */
  isMain?: boolean;
  /** What it says when the pointer rests on it. */
  label?: string;
  /** The deed of the right button. */
  rightAct?(): void;
  /** Hears where the pointer goes until it is let go. */
  drag?(x: number, y: number): void;
}

const arrows: Readonly<Record<string, readonly [dx: number, dy: number]>> = {
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  PadUp: [0, -1],
  PadDown: [0, 1],
  PadLeft: [-1, 0],
  PadRight: [1, 0],
};

type Box = Pick<Region, 'x' | 'y' | 'width' | 'height'>;

export interface ButtonOptions extends Omit<Partial<Region>, keyof Box | 'id'> {
  isActive?: boolean;
  size?: number;
}

/** Draws what the panels of a game on a canvas consist of, and remembers what can be clicked. */
export class Blocks {
  pen: CanvasRenderingContext2D;
  readonly style: Style;
  /** The size in which the game draws. */
  width: number;
  height: number;
  /** In the order in which they were drawn: of two that overlap, the later one is hit. */
  regions: Region[] = [];
  /** Where the pointer is; what lies under it is drawn lit. */
  pointer = { x: -1, y: -1 };
  private notice: { text: string; left: number } | undefined;
  private shown: Region[] = [];
  /** Where the keys have led the pointer last. */
  private led = { x: Number.NaN, y: Number.NaN };

  constructor(pen: CanvasRenderingContext2D, style: DeepPartial<Style> = {}, width?: number, height?: number) {
    this.pen = pen;
    this.style = {
      ...plain,
      ...style,
      panel: { ...plain.panel, ...style.panel },
      button: { ...plain.button, ...style.button },
    };
    this.width = width ?? pen.canvas.width;
    this.height = height ?? pen.canvas.height;
  }

  /** Forgets what the last frame drew. */
  begin(seconds = 0): void {
    this.shown = this.regions;
    this.regions = [];
    if (this.notice && (this.notice.left -= seconds) <= 0) this.notice = undefined;
  }

  private setFont({ size = this.style.size, bold, serif }: TextOptions): void {
    this.pen.font = `${bold ? 'bold ' : ''}${size}px ${serif ? this.style.serif : this.style.face}`;
  }

  measure(text: string, options: TextOptions = {}): number {
    this.setFont(options);
    return this.pen.measureText(text).width;
  }

  /** Answers the width of the text. */
  text(text: string, x: number, y: number, options: TextOptions = {}): number {
    const { pen, style } = this;
    const { align = 'left', base = 'alphabetic', colour = style.colour, shadow = true } = options;
    const width = Math.min(this.measure(text, options), options.most ?? Number.POSITIVE_INFINITY);
    pen.textAlign = align;
    pen.textBaseline = base;
    if (shadow) {
      pen.fillStyle = options.shadowColour ?? style.shadowColour;
      pen.fillText(text, x + 1, y + 1, options.most);
    }
    pen.fillStyle = colour;
    pen.fillText(text, x, y, options.most);
    return width;
  }

  lines(text: string, width: number, options: TextOptions = {}): string[] {
    this.setFont(options);
    return text ? wrapText(text, width, (part) => this.pen.measureText(part).width) : [];
  }

  /** Draws a text in lines, each paragraph on a line of its own; answers where the next one begins. */
  wrap(text: string, x: number, y: number, width: number, options: TextOptions = {}): number {
    const lines = this.lines(text, width, options);
    const step = this.lineHeight(options);
    lines.forEach((line, index) => void this.text(line, x, y + index * step, options));
    return y + lines.length * step;
  }

  wrapHeight(text: string, width: number, options: TextOptions = {}): number {
    return this.lines(text, width, options).length * this.lineHeight(options);
  }

  private lineHeight({ size = this.style.size }: TextOptions): number {
    return size + this.style.lead;
  }

  private shaded(x: number, y: number, width: number, height: number, top: string, bottom: string): void {
    const fill = this.pen.createLinearGradient(0, y, 0, y + height);
    fill.addColorStop(0, top);
    fill.addColorStop(1, bottom);
    this.pen.fillStyle = fill;
    this.pen.fillRect(x, y, width, height);
  }

  /** Lines of this thickness around a box: one colour at the top and left, another at the bottom and right. */
  bevel(x: number, y: number, width: number, height: number, light: string, dark = light, thick = 1): void {
    const { pen } = this;
    fillBox(pen, light, x, y, width, thick);
    fillBox(pen, light, x, y, thick, height);
    fillBox(pen, dark, x, y + height - thick, width, thick);
    fillBox(pen, dark, x + width - thick, y, thick, height);
  }

  panel(
    x: number,
    y: number,
    width: number,
    height: number,
    options: Partial<Style['panel']> & { name?: string } = {},
  ) {
    const look = { ...this.style.panel, ...options };
    this.shaded(x, y, width, height, look.top, look.bottom);
    this.bevel(x, y, width, height, look.border, look.border, 2);
    this.bevel(x + 2, y + 2, width - 4, height - 4, look.light, look.dark);
    if (!options.name) return;
    this.text(options.name, x + width / 2, y + 18, {
      bold: true,
      serif: true,
      size: 14,
      align: 'center',
      colour: look.title,
    });
    fillBox(this.pen, look.border, x + 10, y + 25, width - 20, 1);
  }

  /** How much is left of something. */
  bar(x: number, y: number, width: number, height: number, share: number, colour: string, back = '#200808'): void {
    const { pen } = this;
    const filled = width * clamp(share);
    fillBox(pen, '#000', x - 1, y - 1, width + 2, height + 2);
    fillBox(pen, back, x, y, width, height);
    fillBox(pen, colour, x, y, filled, height);
    fillBox(pen, 'rgba(255,255,255,0.25)', x, y, filled, 1);
  }

  /** Shades what is not ready yet: the share that is left, clockwise from the top, or from the foot upwards. */
  sweep(x: number, y: number, size: number, left: number, isRound = true): void {
    const { pen } = this;
    const share = clamp(left);
    if (share === 0) return;
    pen.save();
    pen.beginPath();
    if (isRound) {
      pen.rect(x, y, size, size);
      pen.clip();
      const [middleX, middleY] = [x + size / 2, y + size / 2];
      pen.beginPath();
      pen.moveTo(middleX, middleY);
      pen.arc(middleX, middleY, size, (1 - share) * 2 * Math.PI - Math.PI / 2, Math.PI * 1.5);
    } else pen.rect(x, y + size * (1 - share), size, size * share);
    pen.fillStyle = 'rgba(0,0,0,0.66)';
    pen.fill();
    pen.restore();
  }

  button(
    x: number,
    y: number,
    width: number,
    height: number,
    name: string,
    id: string,
    options: ButtonOptions = {},
  ): void {
    const { button, panel } = this.style;
    const { isActive, size = this.style.size, ...region } = options;
    const isLit = !region.isDisabled && (isActive || this.isHot(id));
    this.shaded(x, y, width, height, isLit ? button.hot : button.top, button.bottom);
    this.bevel(x, y, width, height, isLit ? panel.light : panel.border, panel.dark);
    const colour = region.isDisabled ? button.dim : button.text;
    const middle = y + height / 2;
    this.text(name, x + width / 2, middle, {
      align: 'center',
      base: 'middle',
      bold: true,
      colour,
      size,
      most: width - 6,
    });
    this.hit({ x, y, width, height }, id, region);
  }

  /** What can be clicked there; without a deed it only covers what lies below. */
  hit(box: Box, id: string, options: Omit<Partial<Region>, keyof Box | 'id'> = {}): void {
    this.regions.push({ ...options, ...box, id });
  }

  /**
   * Arrows and Tab lead `pointer` from button to button, past disabled ones, and Enter and Space press the one that is
   * lit; when none is, they light the main one. What was drawn before one of `covers`, by its id, lies under it.
   */
  walk(
    code: string,
    { covers = [], isBackwards = false }: { covers?: readonly string[]; isBackwards?: boolean } = {},
  ): boolean {
    const cover = this.regions.findLastIndex(({ id }) => covers.includes(id));
    const open = this.regions.slice(cover + 1).filter(({ act, isDisabled }) => act && !isDisabled);
    const now = this.chosenAmong(open);
    const way = arrows[code];
    if (way || code === 'Tab') {
      const next = way ? nextTowards(open, now, ...way) : nextInOrder(open, now, isBackwards ? -1 : 1);
      if (next) this.leadTo(next);
      return open.length > 0;
    }
    if (!['Enter', 'NumpadEnter', 'Space', 'Pad0'].includes(code)) return false;
    const main = open.find(({ isMain }) => isMain);
    if (now) now.act!();
    else if (main) this.leadTo(main);
    return (now ?? main) !== undefined;
  }

  private leadTo(region: Region): void {
    this.led = middle(region);
    this.pointer = { ...this.led };
  }

  /** What lies under the pointer; but what the keys had chosen on the page before chooses nothing on the next one. */
  private chosenAmong(regions: readonly Region[]): Region | undefined {
    const { pointer, led } = this;
    const found = this.at(regions, pointer.x, pointer.y);
    if (!found || pointer.x !== led.x || pointer.y !== led.y) return found;
    const { x, y } = middle(found);
    return x === led.x && y === led.y ? found : undefined;
  }

  under(x: number, y: number): Region | undefined {
    return this.at(this.regions.length ? this.regions : this.shown, x, y);
  }

  private at(regions: readonly Region[], x: number, y: number): Region | undefined {
    return regions.findLast((one) => x >= one.x && y >= one.y && x < one.x + one.width && y < one.y + one.height);
  }

  /** While a frame is drawn, the one before tells what lies under the pointer. */
  isHot(id: string): boolean {
    return this.chosenAmong(this.shown)?.id === id;
  }

  /** Does what lies there says; answers whether anything lay there. */
  click(x: number, y: number, button = 0): boolean {
    const region = this.under(x, y);
    if (region && !region.isDisabled) (button === 2 ? region.rightAct : region.act)?.();
    return region !== undefined;
  }

  /** A box of text beside a point, inside the picture on all sides. */
  tip(text: string, x: number, y: number, width = 220, options: TextOptions = {}): void {
    const lines = this.lines(text, width, options);
    const step = this.lineHeight(options);
    const broad = Math.max(...lines.map((line) => this.measure(line, options))) + 14;
    const high = lines.length * step + 10;
    const left = clamp(x + 14, 2, Math.max(2, this.width - broad - 2));
    const top = clamp(y + 14 + high > this.height ? y - high - 4 : y + 14, 2, Math.max(2, this.height - high - 2));
    fillBox(this.pen, 'rgba(0,0,0,0.88)', left, top, broad, high);
    this.bevel(left, top, broad, high, this.style.panel.border);
    lines.forEach((line, index) => {
      this.text(line, left + 7, top + 5 + index * step, { ...options, base: 'top', shadow: false });
    });
  }

  /** What the pointer rests on tells what it is. */
  drawTip(): void {
    const { x, y } = this.pointer;
    const label = this.under(x, y)?.label;
    if (label) this.tip(label, x, y);
  }

  /** A notice that stands for a moment; the next one takes its place. */
  toast(text: string, seconds = this.style.toast): void {
    this.notice = { text, left: seconds };
  }

  drawToast(y = this.height * 0.2): void {
    if (!this.notice) return;
    const { text, left } = this.notice;
    this.pen.globalAlpha = clamp(left * 2);
    this.text(text, this.width / 2, y, { align: 'center', bold: true, size: this.style.size + 4 });
    this.pen.globalAlpha = 1;
  }
}

type DeepPartial<T> = { [Key in keyof T]?: T[Key] extends object ? Partial<T[Key]> : T[Key] };
