/*
 * Shows the tracker's pattern as a fixed table of text cells and handles the cursor and the typing
 * of hex digits in it. The elements are built once; show then compares them with the app's pattern
 * and updates what differs. Row and channel of the cursor live in the app, while the place within
 * a cell is kept here. Keys come in through press, which changes the app's state and shows it
 * again, or answers false so that the caller can treat the key as a note.
 */
import { make } from '#shell/controls/make.ts';
import { type Cell, channelCount, emptyCell, emptyNote, hex, rowCount } from './pattern.ts';
import type { AppPatternmill } from './patternmill.ts';

/** Where a typed digit goes, from left to right; the first place takes notes. */
const places: readonly (readonly [field: keyof Cell, at: number])[] = [
  ['note', 0],
  ['inst', 0],
  ['inst', 1],
  ['vol', 0],
  ['vol', 1],
  ['fx', 0],
  ['fx', 1],
  ['fx', 2],
];
const fields = ['note', 'inst', 'vol', 'fx'] as const;
/**
 * Scrolling is computed from this number and not measured, so it has to match the height at which
 * a row is rendered.
 */
const rowHeight = 15;

/** The pattern as rows of text, with the cursor and the row that plays. */
export class PatternGrid {
  readonly element = make('div', 'ptmill-grid sunken');
  private readonly app: AppPatternmill;
  private readonly rows: { row: HTMLElement; cells: HTMLElement[][] }[];
  private place = 0;
  private shownRow = -1;

  constructor(app: AppPatternmill) {
    this.app = app;
    this.element.tabIndex = 0;
    this.rows = Array.from({ length: rowCount }, (_, index) => {
      const cells = Array.from({ length: channelCount }, () => fields.map((field) => make('span', `is-${field}`)));
      const row = make(
        'div',
        `ptmill-row${index % 4 === 0 ? ' is-beat' : ''}`,
        make('span', 'ptmill-number', hex(index)),
        ...cells.map((parts) => make('span', 'ptmill-cell', ...parts)),
      );
      return { row, cells };
    });
    this.element.append(...this.rows.map(({ row }) => row));
    this.element.addEventListener('pointerdown', (event) => this.pointTo(event.target as Element));
  }

  show(): void {
    const { app } = this;
    const playing = app.isPlaying ? app.currentRow : -1;
    for (const [index, { row, cells }] of this.rows.entries()) {
      row.classList.toggle('is-playing', index === playing);
      for (const [channel, parts] of cells.entries()) {
        const cell = app.pattern[index]![channel]!;
        const isEmpty = cell.note === emptyNote;
        for (const [part, field] of fields.entries()) {
          const element = parts[part]!;
          // In a cell without a note, fields of nothing but zeros appear as dots: 00 becomes ..,
          // but 0A stays readable.
          const text =
            isEmpty && field !== 'note' && /^0+$/.test(cell[field]) ? cell[field].replaceAll('0', '.') : cell[field];
          if (element.textContent !== text) element.textContent = text;
          // The whole field is marked, not the single digit: both places of inst light up the same
          // element.
          const isHere = index === app.cursorRow && channel === app.cursorCh && places[this.place]![0] === field;
          element.classList.toggle('is-cursor', isHere);
        }
      }
    }
    const wanted = playing >= 0 ? playing : app.cursorRow;
    if (wanted !== this.shownRow) this.scrollTo(wanted, playing >= 0);
  }

  private scrollTo(row: number, isPlaying: boolean): void {
    this.shownRow = row;
    const { element } = this;
    const top = row * rowHeight;
    const isSeen = top >= element.scrollTop && top + rowHeight <= element.scrollTop + element.clientHeight;
    // The playing row is centred each time it changes, the cursor row only when it is out of view.
    if (isPlaying || !isSeen) element.scrollTop = top - element.clientHeight / 2;
  }

  private pointTo(target: Element): void {
    const index = this.rows.findIndex(({ row }) => row.contains(target));
    const cells = this.rows[index]?.cells;
    const channel = cells?.findIndex((parts) => parts[0]!.parentElement!.contains(target)) ?? -1;
    // A press on a row number or outside the rows names no channel and changes nothing.
    if (!cells || channel < 0) return;
    // A press on the cell between its fields gives index -1 and so falls back to the note.
    const field = fields[cells[channel]!.indexOf(target as HTMLElement)] ?? 'note';
    this.place = places.findIndex(([name]) => name === field);
    Object.assign(this.app, { cursorRow: index, cursorCh: channel });
    this.show();
  }

  /** Moves the cursor or takes a digit; answers false for keys that mean a note. */
  press({ key, shiftKey }: KeyboardEvent): boolean {
    const { app } = this;
    const step = (places_: number) => {
      const all = channelCount * places.length;
      // Channel and place are counted as one number, eight places to a channel. One step left from
      // channel 1, place 0 is 8 - 1 = 7, which is channel 0, place 7; adding all keeps the far
      // left from going negative.
      const at = (app.cursorCh * places.length + this.place + places_ + all) % all;
      app.cursorCh = Math.floor(at / places.length);
      this.place = at % places.length;
    };
    const go = (rows: number) => {
      app.cursorRow = (app.cursorRow + rows + rowCount) % rowCount;
    };
    const moves: Record<string, () => void> = {
      ArrowUp: () => go(-1),
      ArrowDown: () => go(1),
      ArrowLeft: () => step(-1),
      ArrowRight: () => step(1),
      Tab: () => {
        this.place = 0;
        // Adding channelCount - 1 steps one channel back without a negative remainder.
        app.cursorCh = (app.cursorCh + (shiftKey ? channelCount - 1 : 1)) % channelCount;
      },
      PageUp: () => go(-8),
      PageDown: () => go(8),
      Home: () => go(-app.cursorRow),
      End: () => go(rowCount - 1 - app.cursorRow),
      Delete: () => {
        if (!app.editMode) return;
        // This has to come before the change, so that the history is handed the pattern as it was.
        app.history.keep(app.pattern);
        Object.assign(app.pattern[app.cursorRow]![app.cursorCh]!, emptyCell());
        go(1);
      },
    };
    const move = moves[key];
    if (move) move();
    else if (this.place === 0 || !/^[\da-f]$/i.test(key)) return false;
    else if (app.editMode) this.type(key.toUpperCase());
    this.show();
    return true;
  }

  private type(digit: string): void {
    const { app } = this;
    app.history.keep(app.pattern);
    const cell = app.pattern[app.cursorRow]![app.cursorCh]!;
    const [field, at] = places[this.place]!;
    cell[field] = cell[field].slice(0, at) + digit + cell[field].slice(at + 1);
    // Volume ends at hex 40, which is 64: typing 5 over the first digit of 40 gives 50, or 80, and
    // is set back to 40.
    if (field === 'vol' && Number.parseInt(cell.vol, 16) > 0x40) cell.vol = '40';
    const next = places[this.place + 1];
    if (next?.[0] === field) this.place++;
    else {
      // After the last digit of a field the cursor returns to its first one and goes down a row,
      // ready for the same field there. From the third fx digit, place 7 - 2 gives 5.
      this.place -= at;
      app.cursorRow = (app.cursorRow + 1) % rowCount;
    }
  }
}
