// Words over the picture: captions, name strips, bubbles, chats, displays, credits. Everything is painted at the size in
// which it is shown, so letters are sharp at 288 and at 1080 lines. Sizes are shares of the picture's height, places shares
// of its width and height; `k` from 0 to 1 is how far something has come in.
//   const captions = new Captions(frame, { font: 'Georgia, serif' });
//   captions.begin();                                           // after the worlds, bloom and blur
//   captions.subtitle('Кто здесь?');  captions.strip(['ЛЕВ', 'LEV'], ['гитара', 'guitar'], k);   // Russian, English  captions.bubble('Ой!', [0.4, 0.3]);
//   captions.chat(messages, t);  captions.credits(blocks, t - 80, 14);  captions.hud('score 7', 0.02, 0.02, 0.2, 0.1, paint);
import { wrapText } from '#lib/canvas.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Texture, TexturePainter } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { ease, type FilmFrame, within } from './frame.ts';

export interface Lettering {
  /** Height of the letters, as a share of the picture's. */
  size?: number;
  font?: string;
  weight?: number | string;
  italic?: boolean;
  colour?: string;
  /** Around the letters; its width is a share of theirs. */
  outline?: string;
  outlineWidth?: number;
  /** Soft dark behind the letters, 0 to 1. */
  shadow?: number;
  align?: 'left' | 'center' | 'right';
  /** Widest line, as a share of the picture's width; longer ones break. */
  width?: number;
  /** From line to line, in letters' heights. */
  lead?: number;
  /** Between letters, in shares of their height. */
  spacing?: number;
  /** A panel behind the words, with its corners' radius and the room around them in letters' heights. */
  ground?: string;
  round?: number;
  room?: number;
}

export interface Showing {
  alpha?: number;
  scale?: number;
  /** In radians, clockwise. */
  turn?: number;
  /** Which point of the words lies at the place: 0, 0 is their upper left corner. In the middle when left out. */
  anchor?: readonly [number, number];
}

/** What is written: the same in both languages, or a pair of which the one in use is shown. */
export type Wording = string | TextPair;
const read = (text: Wording): string => (typeof text === 'string' ? text : inLanguage(text));

export interface Message {
  at: number;
  who?: string;
  text: Wording;
  colour?: string;
}

/** A part of the credits, shown together. */
export interface CreditBlock {
  title?: string;
  names: readonly string[];
}

/** Seconds in which a text on a picture can be read without haste. */
export const readingTime = (text: string): number => Math.max(1.2, 0.7 + text.replace(/\s+/g, ' ').length / 15);

const blockTime = ({ title = '', names }: CreditBlock) => readingTime(`${title} ${names.join(' ')}`);
/** Seconds that credits want. */
export const creditTime = (blocks: readonly CreditBlock[]): number =>
  blocks.reduce((sum, block) => sum + blockTime(block), 0);

interface Painted {
  texture: Texture;
  /** In pixels. */
  width: number;
  height: number;
}
const defaults = {
  size: 0.06,
  font: 'Arial, "Liberation Sans", sans-serif',
  weight: 700,
  colour: '#fff',
  align: 'center',
  width: 0.84,
  lead: 1.2,
  spacing: 0,
  shadow: 0,
  outlineWidth: 0.18,
  round: 0.3,
  room: 0.45,
} satisfies Lettering;

/** As many pictures are kept; the one that was not shown for longest goes first. */
const mostKept = 160;

export class Captions {
  readonly frame: FilmFrame;
  private readonly style: Lettering;
  private readonly kept = new Map<string, Painted>();
  private readonly ruler = document.createElement('canvas').getContext('2d')!;

  constructor(frame: FilmFrame, style: Lettering = {}) {
    this.frame = frame;
    this.style = style;
  }

  /** Begins drawing over the picture; every other overlay begun since ends it. */
  begin(): this {
    const { main } = this.frame;
    this.frame.overlay(main.w, main.h);
    return this;
  }

  // ── Painting once ──

  private picture(key: string, width: number, height: number, painter: TexturePainter): Painted {
    const known = this.kept.get(key);
    if (known) {
      this.kept.delete(key);
      this.kept.set(key, known); // Behind all others: it is the last to go.
      return known;
    }
    const { r } = this.frame;
    if (this.kept.size >= mostKept) {
      const [oldest, { texture }] = this.kept.entries().next().value!;
      r.freeTexture(texture);
      this.kept.delete(oldest);
    }
    const [w, h] = [Math.max(1, Math.ceil(width)), Math.max(1, Math.ceil(height))];
    const texture = r.texture(w, painter, { height: h, clamp: true, mipmaps: false });
    const made = { texture, width: w, height: h };
    this.kept.set(key, made);
    return made;
  }

  /** In pixels of the picture, on whole ones as long as nothing turns or grows. */
  private show({ texture, width, height }: Painted, x: number, y: number, showing: Showing = {}): void {
    const { alpha = 1, scale = 1, turn = 0, anchor = [0.5, 0.5] } = showing;
    if (alpha <= 0.003 || scale <= 0.003) return;
    const { frame } = this;
    const options: DrawOptions = { texture, alpha: clamp(alpha), blend: true };
    if (scale === 1 && turn === 0) {
      frame.rect(Math.round(x - anchor[0] * width), Math.round(y - anchor[1] * height), width, height, options);
      return;
    }
    const place = M4.chain(
      M4.translate(x, y, 0),
      M4.rotZ(turn),
      M4.scale(width * scale, -height * scale, 1),
      M4.translate(-anchor[0], anchor[1] - 1, 0),
    );
    frame.r.draw(frame.square, place, options);
  }

  private words(wording: Wording, lettering: Lettering): Painted {
    const text = read(wording);
    const key = `${text}\n${JSON.stringify(lettering)}`;
    if (this.kept.has(key)) return this.picture(key, 0, 0, () => {});
    const { main } = this.frame;
    const style = { ...defaults, ...this.style, ...lettering };
    const { size, font, weight, italic, colour, outline, outlineWidth, shadow, align, lead, spacing, ground } = style;
    const letter = Math.max(6, size * main.h);
    const face = `${italic ? 'italic ' : ''}${weight} ${letter}px ${font}`;
    const prepare = (pen: CanvasRenderingContext2D) => {
      pen.font = face;
      pen.letterSpacing = `${spacing * letter}px`;
    };
    prepare(this.ruler);
    const measure = (line: string) => this.ruler.measureText(line).width;
    const lines = wrapText(text, style.width * main.w, measure);
    const edge = Math.ceil((outline ? (outlineWidth * letter) / 2 : 0) + shadow * letter * 0.25 + 1);
    const room = ground ? style.room * letter : 0;
    const widest = Math.max(...lines.map(measure));
    const width = widest + 2 * (edge + room);
    const height = ((lines.length - 1) * lead + 1.18) * letter + 2 * edge + room * 1.3;
    return this.picture(key, width, height, (pen, w, h) => {
      if (ground) {
        pen.fillStyle = ground;
        pen.beginPath();
        pen.roundRect(0, 0, w, h, style.round * letter);
        pen.fill();
      }
      prepare(pen);
      pen.textAlign = align;
      pen.lineJoin = 'round';
      const x = align === 'center' ? w / 2 : align === 'left' ? edge + room : w - edge - room;
      lines.forEach((line, at) => {
        const y = edge + room * 0.65 + (0.92 + at * lead) * letter;
        if (shadow) {
          pen.shadowColor = `rgb(0 0 0 / ${shadow})`;
          pen.shadowBlur = letter * 0.22;
          pen.shadowOffsetY = letter * 0.05;
        }
        if (outline) {
          pen.strokeStyle = outline;
          pen.lineWidth = outlineWidth * letter;
          pen.strokeText(line, x, y);
          pen.shadowColor = 'transparent';
        }
        pen.fillStyle = colour;
        pen.fillText(line, x, y);
      });
    });
  }

  /** Paints beforehand what would else be painted while the film runs. */
  prepare(texts: readonly Wording[], lettering: Lettering = subtitles): void {
    for (const text of texts) this.words(text, lettering);
  }

  // ── What films show ──

  /** Words with their middle at a place of the picture. */
  text(text: Wording, x: number, y: number, lettering: Lettering = {}, showing?: Showing): void {
    const { main } = this.frame;
    if (read(text)) this.show(this.words(text, lettering), x * main.w, y * main.h, showing);
  }

  /** A spoken line, low in the picture. */
  subtitle(text: Wording, alpha = 1, lettering: Lettering = {}): void {
    this.text(text, 0.5, 0.95, { ...subtitles, ...lettering }, { alpha, anchor: [0.5, 1] });
  }

  /** Large words that jump in and stay: «КОНЕЦ», «ТЕМ ВРЕМЕНЕМ». */
  title(text: Wording, k = 1, y = 0.5, lettering: Lettering = {}): void {
    const scale = k >= 1 ? 1 : 1 + 0.35 * (1 - ease(k)) * Math.cos(k * 5);
    const style = { size: 0.13, weight: 900, outline: '#000', outlineWidth: 0.14, ...lettering };
    this.text(text, 0.5, y, style, { alpha: clamp(k * 3), scale });
  }

  /** Who is seen: a bar of colour, the name, and what one should know of him. `k` falls to 0 when it goes. */
  strip(name: Wording, about: Wording, k: number, { x = 0.06, y = 0.78, colour = '#e8404a', size = 0.062 } = {}): void {
    if (k <= 0) return;
    const { main } = this.frame;
    const [first, second] = [
      this.words(name, { size, align: 'left' }),
      about ? this.words(about, { size: size * 0.62, align: 'left', weight: 400, colour: '#ffe9c8' }) : null,
    ];
    const open = ease(clamp(k * 1.6));
    const room = Math.round(size * main.h * 0.28);
    const bar = Math.max(2, Math.round(size * main.h * 0.14));
    const width = Math.max(first.width, second?.width ?? 0) + room * 2 + bar;
    const height = first.height + (second?.height ?? 0) + room;
    const [left, top] = [Math.round(x * main.w), Math.round(y * main.h)];
    this.frame.rect(left, top, Math.round(width * open), height, { flat: [0.04, 0.04, 0.06, 0.72], blend: true });
    this.frame.rect(left, top, bar, height, { flat: [...colourNumbers(colour), clamp(k * 3)], blend: true });
    const alpha = ease(clamp(k * 2 - 0.8));
    const shift = Math.round((1 - alpha) * room);
    const at = left + bar + room - shift;
    this.show(first, at, top + room / 2, { alpha, anchor: [0, 0] });
    if (second) this.show(second, at, top + room / 2 + first.height, { alpha, anchor: [0, 0] });
  }

  /** What somebody says or thinks, with its tail at a place of the picture, as `project` gives it. */
  bubble(
    text: Wording,
    at: readonly number[],
    { k = 1, size = 0.05, width = 0.3, thought = false, ground = '#fffdf6', colour = '#16161c', font = '' } = {},
  ): void {
    if (k <= 0) return;
    const { main } = this.frame;
    const letter = size * main.h;
    const style: Lettering = { size, width, colour, weight: 700, ...(font && { font }) };
    const words = this.words(text, style);
    const [w, h] = [words.width + letter * 1.5, words.height + letter * 0.9];
    const tail = letter * 1.5;
    const [tipX, tipY] = [at[0]! * main.w, at[1]! * main.h];
    // Over the speaker, or below one who is at the upper edge; always within the picture.
    const isBelow = tipY - tail - h < 2;
    const left = Math.round(clamp(tipX - w * 0.42, 4, Math.max(4, main.w - w - 4)));
    const top = Math.round(isBelow ? Math.min(tipY + tail, main.h - h - 2) : tipY - tail - h);
    const foot = clamp((tipX - left) / w, 0.14, 0.86);
    const lean = clamp((tipX - left) / w, -0.3, 1.3);
    const steps = [foot, lean].map((share) => Math.round(share * 20) / 20);
    const key = `bubble ${w} ${h} ${steps} ${isBelow} ${thought} ${ground}`;
    const panel = this.picture(key, w + tail, h + tail + 4, (pen, _, full) => {
      pen.translate(tail / 2, 2);
      if (isBelow) {
        pen.translate(0, full - 4);
        pen.scale(1, -1);
      }
      paintBubble(pen, w, h, tail, [steps[0]!, steps[1]!], thought, ground, Math.max(1.5, letter * 0.09));
    });
    const showing = { alpha: clamp(k * 3), anchor: [0, 0] as const };
    const grow = k < 1 ? 0.7 + 0.3 * ease(k) + 0.12 * Math.sin(k * Math.PI) : 1;
    if (grow !== 1) {
      const [x, y] = [tipX, isBelow ? top : top + h + tail];
      this.show(panel, x, y, {
        ...showing,
        scale: grow,
        anchor: [(x - left + tail / 2) / panel.width, isBelow ? 0 : 1],
      });
      return;
    }
    this.show(panel, left - tail / 2, isBelow ? top - tail - 2 : top - 2, showing);
    this.show(words, left + w / 2, top + h / 2, { alpha: showing.alpha });
  }

  /** Messages that come in from below; the older ones rise and fade. */
  chat(
    messages: readonly Message[],
    t: number,
    { x = 0.03, y = 0.95, size = 0.042, width = 0.36, rows = 7, ground = 'rgb(10 12 18 / 62%)', lasting = 0 } = {},
  ): void {
    const { main } = this.frame;
    const come = messages
      .filter(({ at }) => at <= t)
      .slice(-rows - 1)
      .reverse();
    let bottom = y * main.h;
    come.forEach(({ at, who, text, colour = '#8fd0ff' }, place) => {
      const name = who ? this.words(who, { size, align: 'left', colour, shadow: 0.6 }) : null;
      const words = this.words(text, {
        size,
        width: width - (name ? name.width / main.w : 0),
        align: 'left',
        weight: 500,
        shadow: 0.6,
      });
      const height = words.height + 3;
      const k = ease((t - at) / 0.22);
      bottom -= height * k;
      const old = lasting ? 1 - within(t, at + lasting, at + lasting + 1e6, 0.6) : 1;
      const alpha = k * old * (place === rows ? 1 - ease((t - come[0]!.at) / 0.22) : 1);
      if (alpha <= 0) return;
      const left = Math.round(x * main.w);
      const all = words.width + (name?.width ?? 0) + 8;
      this.frame.rect(left - 4, Math.round(bottom), all, words.height + 1, {
        flat: [...colourNumbers(ground), alphaOf(ground) * alpha],
        blend: true,
      });
      if (name) this.show(name, left, bottom, { alpha, anchor: [0, 0] });
      this.show(words, left + (name?.width ?? 0), bottom, { alpha, anchor: [0, 0] });
    });
  }

  /**
   * A display that is painted anew only when its key changes: scores, timecodes, gauges, maps. Place and size are shares of the
   * picture; the painter draws in pixels.
   */
  hud(key: string, x: number, y: number, w: number, h: number, paint: TexturePainter, showing: Showing = {}): void {
    const { main } = this.frame;
    const picture = this.picture(`hud ${inLanguage(['ru', 'en'])} ${w} ${h} ${key}`, w * main.w, h * main.h, paint);
    this.show(picture, x * main.w, y * main.h, { anchor: [0, 0], ...showing });
  }

  /** A gauge: `share` of it is full. */
  bar(
    x: number,
    y: number,
    w: number,
    h: number,
    share: number,
    colour = '#e84a3a',
    ground = 'rgb(0 0 0 / 55%)',
  ): void {
    const { main } = this.frame;
    const edge = Math.max(1, Math.round(main.h / 288));
    const [left, top, width, height] = [x * main.w, y * main.h, w * main.w, h * main.h].map(Math.round) as [
      number,
      number,
      number,
      number,
    ];
    this.frame.rect(left, top, width, height, { flat: [...colourNumbers(ground), alphaOf(ground)], blend: true });
    const full = Math.round((width - 2 * edge) * clamp(share));
    this.frame.rect(left + edge, top + edge, full, height - 2 * edge, { flat: [...colourNumbers(colour), 1] });
  }

  /**
   * Credits, block by block; each stays as long as it takes to read, in proportion when `seconds` are fewer or more than
   * `creditTime` asks for. `t` counts from their beginning.
   */
  credits(
    blocks: readonly CreditBlock[],
    t: number,
    seconds = creditTime(blocks),
    { x = 0.5, y = 0.5, size = 0.07, font = '' } = {},
  ): void {
    const stretch = seconds / creditTime(blocks);
    let from = 0;
    for (const block of blocks) {
      const to = from + blockTime(block) * stretch;
      if (t >= from && t < to) {
        const alpha = within(t, from, to, Math.min(0.35, (to - from) / 4));
        this.creditBlock(block, x, y, size, font, alpha);
        return;
      }
      from = to;
    }
  }

  private creditBlock(
    { title, names }: CreditBlock,
    x: number,
    y: number,
    size: number,
    font: string,
    alpha: number,
  ): void {
    const { main } = this.frame;
    const own = { shadow: 0.7, ...(font && { font }) };
    const small = Math.min(size, 0.74 / (names.length * 1.25 + 1));
    const above = title
      ? this.words(title, { ...own, size: small * 0.62, weight: 400, colour: '#ffdf9a', spacing: 0.08 })
      : null;
    const below = this.words(names.join('\n'), { ...own, size: small });
    let top = y * main.h - (below.height + (above?.height ?? 0)) / 2;
    if (above) {
      this.show(above, x * main.w, top, { alpha, anchor: [0.5, 0] });
      top += above.height;
    }
    this.show(below, x * main.w, top, { alpha, anchor: [0.5, 0] });
  }

  /** All credits roll upwards, from below the picture until the last line has left it. */
  roll(blocks: readonly CreditBlock[], t: number, seconds = creditTime(blocks), size = 0.06): void {
    const { main } = this.frame;
    const letter = size * main.h;
    const heights = blocks.map(({ title, names }) => (names.length * 1.3 + (title ? 1.1 : 0) + 1.1) * letter);
    const all = heights.reduce((sum, height) => sum + height, 0);
    let top = main.h - clamp(t / seconds) * (all + main.h);
    blocks.forEach(({ title, names }, at) => {
      const height = heights[at]!;
      if (top < main.h && top + height > 0) {
        let y = top;
        const line = (text: string, lettering: Lettering, step: number) => {
          const picture = this.words(text, { ...lettering, shadow: 0.7 });
          // Not on whole pixels: a slow roll would tremble.
          this.show(picture, main.w / 2, y, { anchor: [0.5, 0], scale: 0.99999 });
          y += step * letter;
        };
        if (title) line(title, { size: size * 0.62, weight: 400, colour: '#ffdf9a', spacing: 0.08 }, 1.1);
        for (const name of names) line(name, { size }, 1.3);
      }
      top += height;
    });
  }
}

const subtitles: Lettering = { size: 0.062, outline: '#000', outlineWidth: 0.2, weight: 700 };

function paintBubble(
  pen: CanvasRenderingContext2D,
  w: number,
  h: number,
  tail: number,
  [foot, lean]: readonly [number, number],
  isThought: boolean,
  ground: string,
  line: number,
): void {
  const round = Math.min(h / 2, tail * 0.75);
  pen.fillStyle = ground;
  pen.strokeStyle = '#16161c';
  pen.lineWidth = line;
  pen.lineJoin = 'round';
  const body = new Path2D();
  body.roundRect(line / 2, line / 2, w - line, h - line, round);
  if (isThought) {
    pen.stroke(body);
    pen.fill(body);
    for (const [share, size] of [
      [0.25, 0.2],
      [0.62, 0.13],
      [0.9, 0.08],
    ] as const) {
      pen.beginPath();
      pen.arc(w * (foot + (lean - foot) * share), h + tail * share, tail * size, 0, 2 * Math.PI);
      pen.fill();
      pen.stroke();
    }
    return;
  }
  const point = new Path2D();
  const half = Math.min(tail * 0.32, w * 0.1);
  point.moveTo(w * foot - half, h - line * 1.4);
  point.quadraticCurveTo(w * foot, h + tail * 0.5, w * lean, h + tail * 0.92);
  point.quadraticCurveTo(w * foot + half * 1.4, h + tail * 0.4, w * foot + half, h - line * 1.4);
  pen.stroke(body);
  pen.stroke(point);
  pen.fill(body);
  pen.fill(point);
}

const swatch = new Map<string, readonly [number, number, number, number]>();
function numbersOf(colour: string): readonly [number, number, number, number] {
  const known = swatch.get(colour);
  if (known) return known;
  const pen = Object.assign(document.createElement('canvas'), { width: 1, height: 1 }).getContext('2d')!;
  pen.fillStyle = colour;
  pen.fillRect(0, 0, 1, 1);
  const [r, g, b, a] = pen.getImageData(0, 0, 1, 1).data;
  const numbers = [r! / 255, g! / 255, b! / 255, a! / 255] as const;
  swatch.set(colour, numbers);
  return numbers;
}
const colourNumbers = (colour: string) => numbersOf(colour).slice(0, 3);
const alphaOf = (colour: string) => numbersOf(colour)[3];
