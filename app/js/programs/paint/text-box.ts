import { createSurface } from '#lib/canvas.ts';
import { make } from '#shell/controls/make.ts';
import type { PaintSession } from './session.ts';
import type { Pair } from './shapes.ts';

export interface TextBox {
  element: HTMLTextAreaElement;
  x: number;
  y: number;
  w: number;
  h: number;
}

const fontSize = 13;
const lineHeight = 15;
const baseline = 12;
const font = 'Arial, "Liberation Sans", sans-serif';
/** How much of a pixel a letter must cover to set it: the picture has only whole ones. */
const covered = 120;
const letterBox = { width: 32, height: 24, left: 8 };
/** Shares of a pixel by which a letter may move to stand on the pixels as evenly as it can. */
const shifts = [0, -1, 1, -2, 2, -3, 3, 4].map((eighths) => eighths / 8);

export function openTextBox(session: PaintSession, x: number, y: number, w: number, h: number): void {
  const element = make('textarea', 'paint-text');
  element.spellcheck = false;
  session.textBox = { element, x, y, w, h };
  session.sheet.paper.append(element);
  renderTextBox(session);
  const { signal } = session.win.life;
  element.addEventListener('input', () => grow(session), { signal });
  element.addEventListener(
    'keydown',
    (event) => {
      if (event.key !== 'Escape') return;
      event.stopPropagation();
      element.value = '';
      commitText(session);
      session.sheet.area.focus();
    },
    { signal },
  );
  session.win.life.after(0, () => element.focus());
}

/** Shows the box in the colours and at the size of now. */
export function renderTextBox({ textBox, zoom, fg, bg, opts }: PaintSession): void {
  if (!textBox) return;
  const { element, x, y, w, h } = textBox;
  Object.assign(element.style, {
    left: `${x * zoom}px`,
    top: `${y * zoom}px`,
    width: `${w * zoom}px`,
    height: `${h * zoom}px`,
    font: `${fontSize * zoom}px/${lineHeight * zoom}px ${font}`,
    color: fg,
    background: opts.opaque ? bg : 'none',
  });
}

/** A further line makes the box higher. */
function grow(session: PaintSession): void {
  const { textBox, zoom } = session;
  if (!textBox || textBox.element.scrollHeight <= textBox.element.clientHeight) return;
  textBox.h = Math.ceil(textBox.element.scrollHeight / zoom);
  renderTextBox(session);
}

/** The lines of the text as the box has broken them. */
function shownLines({ element }: TextBox, height: number): string[] {
  const text = document.createTextNode(element.value);
  const copy = make('div', 'paint-text', text);
  copy.style.cssText = element.style.cssText;
  element.after(copy);
  const { top } = copy.getBoundingClientRect();
  const lines: string[] = [];
  const range = document.createRange();
  for (let at = 0; at < text.length; at++) {
    range.setStart(text, at);
    range.setEnd(text, at + 1);
    const letter = range.getClientRects()[0];
    if (!letter || text.data.charAt(at) === '\n') continue;
    const line = Math.floor((letter.top + letter.height / 2 - top) / height);
    lines[line] = (lines[line] ?? '') + text.data.charAt(at);
  }
  copy.remove();
  return lines;
}

/** Draws the text into the picture, with edges as hard as those of everything else there. */
export function commitText(session: PaintSession): void {
  const { textBox, pen, zoom, opts } = session;
  if (!textBox) return;
  session.textBox = undefined;
  const { element, x, y, w, h } = textBox;
  const lines = shownLines(textBox, lineHeight * zoom);
  element.remove();
  if (!element.value.trim()) return;
  session.pushUndo();
  if (opts.opaque) {
    pen.fillStyle = session.bg;
    pen.fillRect(x, y, w, h);
  }
  const letters = new Letters();
  const { canvas, context } = createSurface(w, h);
  context.fillStyle = session.fg;
  lines.forEach((line, index) => {
    [...line].forEach((letter, at, all) => {
      const { pixels, shift } = letters.shapeOf(letter);
      const left = Math.round(letters.widthOf(all.slice(0, at).join('')) - shift);
      for (const [dx, dy] of pixels) context.fillRect(left + dx, index * lineHeight + dy, 1, 1);
    });
  });
  pen.drawImage(canvas, x, y);
}

/** A letter in whole pixels, and by how much it was moved to stand evenly on them. */
interface Shape {
  pixels: readonly Pair[];
  shift: number;
}

/** The letters of a text. Each looks the same wherever it stands. */
class Letters {
  private readonly pen = createSurface(letterBox.width, letterBox.height, { willReadFrequently: true }).context;
  private readonly known = new Map<string, Shape>();

  constructor() {
    this.pen.font = `${fontSize}px ${font}`;
    this.pen.textRendering = 'geometricPrecision'; // Otherwise it would not move by less than a pixel.
  }

  widthOf(text: string): number {
    return this.pen.measureText(text).width;
  }

  shapeOf(letter: string): Shape {
    const known = this.known.get(letter);
    if (known) return known;
    const { shares, shift } = this.sharpest(letter);
    const pixels = shares.flatMap((share, at): Pair[] => {
      const [x, y] = [at % letterBox.width, Math.floor(at / letterBox.width)];
      return share >= covered ? [[x - letterBox.left, y]] : [];
    });
    const shape = { pixels, shift };
    this.known.set(letter, shape);
    return shape;
  }

  /** How much of each pixel the letter covers, from where it covers the fewest by half: there its stems are even. */
  private sharpest(letter: string): { shares: number[]; shift: number } {
    const tries = shifts.map((shift) => {
      this.pen.clearRect(0, 0, letterBox.width, letterBox.height);
      this.pen.fillText(letter, letterBox.left + shift, baseline);
      const { data } = this.pen.getImageData(0, 0, letterBox.width, letterBox.height);
      const shares = Array.from({ length: data.length / 4 }, (_, at) => data[at * 4 + 3]!);
      return { shares, shift, blur: shares.reduce((sum, share) => sum + share * (255 - share), 0) };
    });
    return tries.reduce((best, each) => (each.blur < best.blur ? each : best));
  }
}
