/*
 * Shows a list with tabs, the details of the chosen row and buttons for what can be done with it.
 * The contents come from `ListOptions`, whose functions are asked anew, so the screen holds no
 * copy of the rows. Its own state is the tab, the chosen index, the first row seen and the marked
 * ids. Keys and clicks change the choice through `goTo`, which keeps index and scrolling within
 * the list.
 */
import { fillBox } from '#lib/canvas.ts';
import { clamp } from '#lib/numbers.ts';
import type { UI } from '../ui.ts';
import { colours, type Screen } from './ui-kit.ts';

export interface Row {
  /**
   * Marks are kept by this id, so two rows of one tab must not share it.
   */
  id: string;
  name: string;
  note?: string | undefined;
  icon?: HTMLCanvasElement | undefined;
  isDim?: boolean | undefined;
  colour?: string | undefined;
}
export interface Deed {
  name: string;
  act(): void;
  isDisabled?: boolean | undefined;
  label?: string | undefined;
}
export interface Area {
  x: number;
  y: number;
  width: number;
  height: number;
}
export interface ListOptions {
  /**
   * A function is asked at each drawing, for a title that changes while the screen is open.
   */
  title: string | (() => string);
  tabs?: readonly string[];
  rows(tab: number): readonly Row[];
  /** Draws whatever there is to know of a row, above its deeds. */
  detail(row: Row, area: Area, tab: number): void;
  deeds?(row: Row, tab: number): readonly Deed[];
  /** Deeds that need no row. */
  always?(tab: number): readonly Deed[];
  empty?: string;
  /** Rows that may be marked for a deed on many. */
  canMark?: boolean;
}

const rowHeight = 30;
const bottom = 464;
const deedsAt = 402;

/** Things on the left, what is chosen on the right, deeds below: most screens of the game are this. */
export class ListScreen implements Screen {
  /**
   * Ids and not indices, so a mark stays with its row when the list is reordered. Turning to a tab
   * clears them.
   */
  readonly marked = new Set<string>();
  chosen = 0;
  tab = 0;
  /** The first row that is seen. */
  private first = 0;
  protected readonly ui: UI;
  private readonly options: ListOptions;

  constructor(ui: UI, options: ListOptions) {
    this.ui = ui;
    this.options = options;
  }

  /** Without tabs, everything begins where they would stand. */
  private get top(): number {
    return this.options.tabs ? 70 : 42;
  }
  private get list(): Area {
    // 394 high with tabs, which holds 13 rows, and 422 without, which holds 14.
    return { x: 14, y: this.top, width: 250, height: bottom - this.top };
  }
  private get side(): Area {
    return { x: 276, y: this.top, width: 350, height: deedsAt - 10 - this.top };
  }

  /**
   * Asks the options again at each reading, so it follows what a deed has just changed; code that
   * needs one steady list reads it once.
   */
  get rows(): readonly Row[] {
    return this.options.rows(this.tab);
  }
  get row(): Row | undefined {
    return this.rows[this.chosen];
  }

  private goTo(index: number): void {
    const { length } = this.rows;
    // An empty list gives 0, and `row` is then undefined.
    this.chosen = clamp(index, 0, Math.max(0, length - 1));
    const shown = Math.floor(this.list.height / rowHeight);
    // Scrolls no farther than it must. With 20 rows, 13 of them shown and the first at 0, choosing
    // 15 moves the first to 3; the next line keeps the window from running past the end.
    this.first = clamp(this.first, this.chosen - shown + 1, this.chosen);
    this.first = clamp(this.first, 0, Math.max(0, length - shown));
  }
  private turnTo(tab: number): void {
    const count = this.options.tabs?.length ?? 1;
    // Adding the count lets −1 wrap round: of three tabs it gives the last. The tab must be set
    // before `goTo`, which reads the rows of the current one.
    this.tab = (tab + count) % count;
    this.marked.clear();
    this.goTo(0);
    this.ui.play('page');
  }

  key(code: string): boolean {
    // Steps may overshoot, as 999 does for the ends; `goTo` cuts them to the list.
    const steps: Readonly<Record<string, number>> = {
      WheelUp: -3,
      WheelDown: 3,
      PageUp: -11,
      PageDown: 11,
      KeyW: -1,
      KeyS: 1,
      Home: -999,
      End: 999,
    };
    if (steps[code] !== undefined) {
      this.goTo(this.chosen + steps[code]);
      return true;
    }
    // Without tabs these keys are not taken, and the answer is false.
    if ((code === 'KeyQ' || code === 'KeyE') && this.options.tabs) {
      this.turnTo(this.tab + (code === 'KeyE' ? 1 : -1));
      return true;
    }
    return false;
  }

  draw(): void {
    const { blocks } = this.ui;
    const { title, tabs = [], empty = 'Пока пусто.' } = this.options;
    blocks.panel(0, 0, 640, 480, { name: typeof title === 'string' ? title : title() });
    blocks.button(600, 6, 30, 20, '✕', 'close', { act: () => this.ui.closeScreen() });
    tabs.forEach((name, index) => {
      // Tabs share 612 pixels less their gaps, but none is wider than 150: five get 118.4 each.
      const width = Math.min(150, (612 - 4 * tabs.length) / tabs.length);
      blocks.button(14 + index * (width + 4), 36, width, 24, name, `tab${index}`, {
        isActive: index === this.tab,
        act: () => this.turnTo(index),
      });
    });
    const { rows, list } = this;
    // A deed may have shortened the list since the last frame, so the choice is brought back
    // before anything is drawn from it.
    if (this.chosen >= rows.length) this.goTo(rows.length - 1);
    fillBox(blocks.pen, 'rgba(10,6,28,0.5)', list.x, list.y, list.width, list.height);
    if (rows.length === 0) blocks.wrap(empty, list.x + 12, list.y + 24, list.width - 24, { colour: colours.dim });
    const shown = Math.floor(list.height / rowHeight);
    rows
      .slice(this.first, this.first + shown)
      .forEach((row, index) => void this.drawRow(row, this.first + index, list.y + index * rowHeight));
    // The bar's length is the shown part of the list: half the track when 13 of 26 rows are seen.
    if (rows.length > shown) {
      const track = list.height - 4;
      fillBox(blocks.pen, '#221a48', list.x + list.width - 6, list.y + 2, 4, track);
      fillBox(
        blocks.pen,
        colours.line,
        list.x + list.width - 6,
        list.y + 2 + (track * this.first) / rows.length,
        4,
        (track * shown) / rows.length,
      );
    }
    const { row } = this;
    if (row) this.options.detail(row, this.side, this.tab);
    this.drawDeeds(row);
  }

  private drawRow(row: Row, index: number, y: number): void {
    const { blocks } = this.ui;
    const { list } = this;
    const isChosen = index === this.chosen;
    const id = `row${index}`;
    if (isChosen || blocks.isHot(id))
      fillBox(blocks.pen, isChosen ? '#4c3f96' : '#332868', list.x, y, list.width - 8, rowHeight - 2);
    if (row.icon) blocks.pen.drawImage(row.icon, list.x + 3, y + 1, 26, 26);
    const left = list.x + (row.icon ? 34 : 10);
    const mark = this.marked.has(row.id) ? '✓ ' : '';
    // The note's width is taken off the room for the name, so the two do not run into each other.
    const noteWidth = row.note ? blocks.measure(row.note, { size: 10 }) + 8 : 0;
    blocks.text(mark + row.name, left, y + 18, {
      colour: row.isDim ? colours.dim : (row.colour ?? colours.text),
      most: list.width - 24 - (left - list.x) - noteWidth,
    });
    if (row.note)
      blocks.text(row.note, list.x + list.width - 14, y + 18, { align: 'right', size: 10, colour: colours.dim });
    blocks.hit({ x: list.x, y, width: list.width - 8, height: rowHeight - 2 }, id, {
      act: () => {
        // The first click on a row chooses it; a click on the row already chosen sets or removes
        // its mark. `delete` answers false when there was no mark, and then one is added.
        if (this.options.canMark && isChosen) {
          if (!this.marked.delete(row.id)) this.marked.add(row.id);
        }
        this.goTo(index);
      },
    });
  }

  private drawDeeds(row: Row | undefined): void {
    const { blocks } = this.ui;
    const deeds = [
      ...(row ? (this.options.deeds?.(row, this.tab) ?? []) : []),
      ...(this.options.always?.(this.tab) ?? []),
    ];
    // Up to four deeds stand in two columns 172 wide, more in three. Those of the row come first,
    // so the main button is one of them if the row has any.
    const columns = deeds.length > 4 ? 3 : 2;
    const { side } = this;
    const width = (side.width - (columns - 1) * 6) / columns;
    deeds.forEach(({ name, act, isDisabled, label }, index) => {
      const [column, line] = [index % columns, Math.floor(index / columns)];
      blocks.button(side.x + column * (width + 6), deedsAt + line * 31, width, 26, name, `deed${index}`, {
        act,
        isDisabled,
        label,
        isMain: index === 0,
      });
    });
  }
}
