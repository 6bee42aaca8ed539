import { createSurface } from '#lib/canvas.ts';
import { H, W } from '../tables/constants.ts';
import { type CursorName, cursorCanvas } from './cursors.ts';
import { draw as drawLine, FONTS, type FontKey, measure as measureLine } from './font.ts';

export interface TextOptions {
  align?: 'left' | 'center' | 'right';
  /** 11 or 10 for running text; 20 and 28 for large titles. */
  size?: number;
  bold?: boolean;
  serif?: boolean;
  color?: string;
  /** Without the dark print beneath, as on parchment. */
  flat?: boolean;
}
export interface Button {
  id: string;
  label: string;
  x: number;
  y: number;
  w: number;
  h: number;
  off?: boolean;
  hot?: boolean;
  /** Chosen among others. */
  on?: boolean;
}
export type PanelStyle = 'plate' | 'tip' | 'paper';

export const INK = {
  text: '#f0e2b8',
  quiet: '#a89870',
  gold: '#ffe080',
  bad: '#ff9080',
  good: '#a0e890',
  magic: '#a0e0ff',
  news: '#ffb080',
} as const;

const fontOf = ({ size = 11, bold, serif }: TextOptions): FontKey => {
  if (serif || size >= 16) return size >= 28 ? 'huge' : size >= 20 ? 'big' : 'title';
  return bold ? 'bold' : size <= 10 ? 'small' : 'text';
};

/** What every view draws on: a picture of 800 × 600, whatever its size on the screen. */
export class Surface {
  readonly canvas: HTMLCanvasElement;
  readonly ctx: CanvasRenderingContext2D;
  private readonly panels = new Map<string, HTMLCanvasElement>();
  private readonly cursors = new Map<string, string>();
  private shown = '';

  constructor(canvas: HTMLCanvasElement) {
    this.canvas = canvas;
    this.ctx = canvas.getContext('2d')!;
  }

  /** The picture may have more pixels than the game: one unit is still one of the game's. */
  begin(): void {
    const { canvas, ctx } = this;
    ctx.setTransform(canvas.width / W, 0, 0, canvas.height / H, 0, 0);
    ctx.imageSmoothingEnabled = false;
    ctx.globalAlpha = 1;
  }

  /** `y` is the middle of the line. Answers the width. */
  text(text: string | number, x: number, y: number, options: TextOptions = {}): number {
    const font = fontOf(options);
    const { align = 'left', color = INK.text, flat } = options;
    const width = measureLine(font, text);
    const left = align === 'center' ? x - width / 2 : align === 'right' ? x - width : x;
    const { top, base } = FONTS[font];
    const up = Math.round(y - (top + base) / 2);
    if (!flat) drawLine(this.ctx, font, text, left + 1, up + 1, 'rgba(8,5,3,0.85)');
    return drawLine(this.ctx, font, text, left, up, color);
  }

  measure(text: string | number, options: TextOptions = {}): number {
    return measureLine(fontOf(options), text);
  }

  panel(x: number, y: number, w: number, h: number, style?: PanelStyle): void {
    const key = `${w} ${h} ${style ?? ''}`;
    let picture = this.panels.get(key);
    if (!picture) this.panels.set(key, (picture = paintPanel(w, h, style)));
    this.ctx.drawImage(picture, Math.round(x), Math.round(y));
  }

  button({ label, x, y, w, h, off, hot, on }: Button): void {
    const { ctx } = this;
    const lit = hot && !off;
    ctx.fillStyle = '#0c0806';
    ctx.fillRect(x, y, w, h);
    ctx.fillStyle = off ? '#2c2a30' : on ? '#7a5a24' : lit ? '#5c4a86' : '#38305c';
    ctx.fillRect(x + 1, y + 1, w - 2, h - 2);
    ctx.fillStyle = off ? '#3c3a40' : on ? '#c89c48' : lit ? '#8c78c0' : '#5c5088';
    ctx.fillRect(x + 1, y + 1, w - 2, 1);
    ctx.fillRect(x + 1, y + 1, 1, h - 2);
    ctx.fillStyle = off ? '#1c1a20' : '#1e1836';
    ctx.fillRect(x + 1, y + h - 2, w - 2, 1);
    ctx.fillRect(x + w - 2, y + 1, 1, h - 2);
    ctx.strokeStyle = off ? '#4c463c' : lit || on ? '#ffe080' : '#a8843c';
    ctx.lineWidth = 1;
    ctx.strokeRect(x + 3.5, y + 3.5, w - 7, h - 7);
    this.text(label, x + w / 2, y + h / 2, {
      align: 'center',
      bold: this.measure(label, { bold: true }) <= w - 10,
      color: off ? '#7a7264' : lit ? '#fff4c8' : INK.text,
    });
  }

  /** Shows a cursor; `days` above 0 are written beside it. */
  cursor(name: CursorName, _frame = 0, days = 0): void {
    const key = `${name} ${days}`;
    if (key === this.shown) return;
    this.shown = key;
    let style = this.cursors.get(key);
    if (!style) this.cursors.set(key, (style = cursorStyle(name, days)));
    this.canvas.style.cursor = style;
  }

  destroy(): void {
    this.canvas.style.cursor = '';
    this.panels.clear();
  }
}

function cursorStyle(name: CursorName, days: number): string {
  const { canvas, hot } = cursorCanvas(name);
  const { canvas: picture, context } = createSurface(32, 32);
  context.drawImage(canvas, 0, 0);
  if (days > 0) {
    for (const [x, y] of [
      [-1, 0],
      [1, 0],
      [0, -1],
      [0, 1],
    ] as const)
      drawLine(context, 'bold', days, 21 + x, 18 + y, '#000000');
    drawLine(context, 'bold', days, 21, 18, '#ffffff');
  }
  return `url(${picture.toDataURL()}) ${hot.join(' ')}, auto`;
}

const grounds = {
  window: ['#1e2444', '#161a34', '#a8843c'],
  plate: ['#2c2a4c', '#1c1a34', '#8a6c34'],
  tip: ['#14120e', '#0e0c0a', '#a8843c'],
  paper: ['#e8d8ac', '#d8c48c', '#7a5a2c'],
} as const;

/** Dark cloth, or parchment, in a frame of gold with knots at its corners. */
function paintPanel(w: number, h: number, style: PanelStyle | undefined): HTMLCanvasElement {
  const { canvas, context: pen } = createSurface(Math.max(1, w), Math.max(1, h));
  const [light, dark, gold] = grounds[style ?? 'window'];
  const fill = pen.createLinearGradient(0, 0, 0, h);
  fill.addColorStop(0, light);
  fill.addColorStop(1, dark);
  pen.fillStyle = fill;
  pen.fillRect(0, 0, w, h);
  // A weave that one rather feels than sees.
  for (let y = 0; y < h; y += 2) {
    for (let x = (y >> 1) % 2 ? 2 : 0; x < w; x += 4) {
      pen.fillStyle = (x * 7 + y * 13) % 5 ? 'rgba(255,255,255,0.022)' : 'rgba(0,0,0,0.10)';
      pen.fillRect(x, y, 2, 1);
    }
  }
  const line = (colour: string, inset: number) => {
    pen.strokeStyle = colour;
    pen.strokeRect(inset + 0.5, inset + 0.5, w - 1 - inset * 2, h - 1 - inset * 2);
  };
  line('#080604', 0);
  line(gold, 1);
  if (style === 'tip') return canvas;
  line(style === 'paper' ? '#c8ac6c' : '#5c4820', 2);
  line('rgba(0,0,0,0.45)', 3);
  if (style === 'plate' || w < 60 || h < 60) return canvas;
  for (const [x, y] of [
    [0, 0],
    [w - 11, 0],
    [0, h - 11],
    [w - 11, h - 11],
  ] as const) {
    pen.fillStyle = '#080604';
    pen.fillRect(x, y, 11, 11);
    pen.fillStyle = gold;
    pen.fillRect(x + 1, y + 1, 9, 9);
    pen.fillStyle = '#f0d48a';
    pen.fillRect(x + 1, y + 1, 9, 1);
    pen.fillRect(x + 1, y + 1, 1, 9);
    pen.fillStyle = style === 'paper' ? '#7a2c24' : '#3c2c74';
    pen.fillRect(x + 3, y + 3, 5, 5);
    pen.fillStyle = style === 'paper' ? '#c85040' : '#8470d8';
    pen.fillRect(x + 4, y + 4, 2, 2);
  }
  return canvas;
}

/** A picture in a player's colour: the grey levels of the mask scale it. */
export function tint(picture: HTMLCanvasElement, mask: HTMLCanvasElement | null, colour: string): HTMLCanvasElement {
  const { canvas, context } = createSurface(picture.width, picture.height);
  context.drawImage(picture, 0, 0);
  if (!mask) return canvas;
  const { canvas: cloth, context: pen } = createSurface(picture.width, picture.height);
  pen.drawImage(mask, 0, 0);
  pen.globalCompositeOperation = 'multiply';
  pen.fillStyle = colour;
  pen.fillRect(0, 0, cloth.width, cloth.height);
  pen.globalCompositeOperation = 'destination-in';
  pen.drawImage(mask, 0, 0);
  context.drawImage(cloth, 0, 0);
  return canvas;
}
