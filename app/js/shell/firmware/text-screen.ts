import { make } from '../../lib/make.ts';

export const columns = 80;
export const rows = 25;

/** A screen of text as the machine shows it before any picture: 80 columns of 25 rows. */
export class TextScreen {
  readonly element = document.createElement('div');
  private row = 0;

  constructor(parent: HTMLElement) {
    this.element.className = 'text-screen';
    parent.append(this.element);
  }

  /** Puts text at a place; `look` is a class of the style sheet. */
  put(column: number, row: number, text: string, look = ''): HTMLElement {
    const place = make('span', look);
    place.style.left = `${column / 2}em`;
    place.style.top = `${row}em`;
    place.textContent = text;
    this.element.append(place);
    return place;
  }

  /** Puts text on the next free row. */
  print(text = '', look = ''): HTMLElement {
    return this.put(0, this.row++, text, look);
  }

  skipTo(row: number): void {
    this.row = row;
  }

  clear(): void {
    this.element.replaceChildren();
    this.row = 0;
  }
}

/** `Enabled` in a field of so many columns. */
export const fit = (text: string | number, width: number): string => String(text).padEnd(width).slice(0, width);
export const fitRight = (text: string | number, width: number): string => String(text).padStart(width);
export const center = (text: string, width = columns): string =>
  ' '.repeat(Math.max(0, (width - text.length) >> 1)) + text;
