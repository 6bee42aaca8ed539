import { createSurface } from '../../lib/canvas.ts';
import { make } from '../../shell/controls/make.ts';
import { pixelOf } from './drawing.ts';
import type { PaintSession } from './session.ts';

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
const covered = 112;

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
      session.commitText();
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
  const { canvas, context } = createSurface(w, h);
  context.font = `${fontSize}px ${font}`;
  context.textBaseline = 'alphabetic';
  lines.forEach((line, index) => {
    // Each letter begins on a whole pixel, so that it looks the same wherever it stands.
    [...line].forEach((letter, at, letters) => {
      const { width } = context.measureText(letters.slice(0, at).join(''));
      context.fillText(letter, Math.round(width), index * lineHeight + baseline);
    });
  });
  const image = context.getImageData(0, 0, w, h);
  const pixels = new Uint32Array(image.data.buffer);
  const colour = pixelOf(session.fg);
  for (let at = 0; at < pixels.length; at++) pixels[at] = pixels[at]! >>> 24 >= covered ? colour : 0;
  context.putImageData(image, 0, 0);
  pen.drawImage(canvas, x, y);
}
