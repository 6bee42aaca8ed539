import { wrapText } from '../../lib/canvas.ts';
import { make } from '../../lib/make.ts';

export const labelFont = '11px "Orvane Interface", "Liberation Sans", Arial, sans-serif';
const padding = 2;
let context: CanvasRenderingContext2D | undefined;
const widths = new Map<string, number>();

/** Before the interface font has come, widths are those of another one. */
export const forgetWidths = (): void => widths.clear();

function widthOf(text: string): number {
  let width = widths.get(text);
  if (width === undefined) {
    context ??= document.createElement('canvas').getContext('2d')!;
    context.font = labelFont;
    width = Math.ceil(context.measureText(text).width);
    widths.set(text, width);
  }
  return width;
}

/** The lines under an icon: at most two of them, the second with an ellipsis where the name goes on. */
function briefLines(lines: readonly string[], room: number, measure: (text: string) => number): string[] {
  if (lines.length <= 2) return [...lines];
  let second = `${lines[1]} ${lines[2]}`;
  while (second.length > 1 && measure(`${second}…`) > room) second = second.slice(0, -1).trimEnd();
  return [lines[0]!, `${second}…`];
}

/** Lines are laid on whole pixels: text between two pixels would blur. */
function buildLines(className: string, lines: readonly string[], room: number): HTMLElement {
  const element = make('div', className);
  const wide = Math.max(...lines.map(widthOf)) + 2 * padding;
  element.style.width = `${wide}px`;
  element.style.marginLeft = `${Math.floor((room - wide) / 2)}px`;
  for (const text of lines) {
    const line = document.createElement('span');
    line.textContent = text;
    line.style.paddingLeft = `${Math.floor((wide - widthOf(text)) / 2)}px`;
    element.append(line);
  }
  return element;
}

/** More would not fit on the screen, and measuring it would keep the desktop from starting. */
const mostLetters = 500;

/** The name of an icon; a long one is whole while the icon is chosen. */
export function buildLabel(name: string, room: number): HTMLElement {
  const label = make('div', 'desktop-icon-label');
  const title = name.slice(0, mostLetters);
  const lines = wrapText(title, room - 2 * padding, widthOf);
  const brief = briefLines(lines, room - 2 * padding, widthOf);
  label.append(buildLines('brief', brief, room));
  if (lines.length > brief.length || brief[1] !== lines[1]) {
    label.classList.add('is-long');
    label.append(buildLines('whole', lines, room));
  }
  return label;
}
