import type { Audio } from '../audio.ts';
import { draw, measure, wrap } from '../font.ts';
import { BOX, bevel, DIM, GOLD, INK, type Pen, row, SHADOW } from '../kit.ts';

export interface Area {
  x: number;
  y: number;
  w: number;
  h: number;
  fn: () => void;
  hover?: () => void;
}
/** The graphics that a screen draws on. */
export interface Gfx {
  readonly g: Pen;
}
/** What lies over the story, or takes its place. */
export interface Screen {
  readonly music?: string | null;
  /** Whether there is something that B of a pad takes back. */
  readonly wantsBack?: boolean;
  /** Where there is room for a notice. */
  readonly noticeAt?: number;
  update(seconds: number): void;
  key(code: string): boolean;
  draw(gfx: Gfx): void;
  click?(x: number, y: number, button?: number): boolean;
  hover?(x: number, y: number): void;
}
interface Host {
  readonly vn?: { sound: Audio };
}

const isIn = ({ x, y, w, h }: Area, px: number, py: number) => px >= x && px < x + w && py >= y && py < y + h;

/** Selection, areas for the pointer and a clock: what all screens have. */
export class Menu<UI extends Host = Host> {
  readonly ui: UI;
  readonly sound: Audio;
  sel = 0;
  hits: Area[] = [];
  t = 0;

  constructor(ui: UI) {
    this.ui = ui;
    this.sound = ui.vn!.sound;
  }
  update(seconds: number): void {
    this.t += seconds;
  }
  move(by: number, count: number): void {
    this.sel = (((this.sel + by) % count) + count) % count;
    this.sound.click();
  }
  click(x: number, y: number): boolean {
    this.hits.find((area) => isIn(area, x, y))?.fn();
    return true;
  }
  hover(x: number, y: number): void {
    this.hits.find((area) => isIn(area, x, y))?.hover?.();
  }
}

/** A list in a box: the pause menu, and all that opens from it and from the title. */
export interface List {
  title: string;
  /** Words above the rows. */
  text?: readonly string[];
  rows: readonly { name: string; note?: string; picture?: string; isEnabled?: boolean; fn: () => void }[];
  back: () => void;
  /** Which row is lit at first, where it is not the first that can be chosen. */
  enter?: number;
}

const photograph = new Image();
/** What the lit save looks like, under the list. */
function drawPhotograph(pen: Pen, picture: string | undefined, y: number): void {
  if (!picture) return;
  if (photograph.src !== picture) photograph.src = picture;
  if (!photograph.complete || photograph.naturalWidth === 0) return;
  bevel(pen, 238, y, 164, 124, ...BOX);
  pen.drawImage(photograph, 240, y + 2, 160, 120);
}

export function drawList(pen: Pen, { title, text = [], rows }: List, index: number): Area[] {
  const lines = text.flatMap((one) => wrap('text', one, 540));
  const widest = Math.max(
    260,
    measure('bold', title) + 40,
    ...lines.map((line) => measure('text', line) + 40),
    ...rows.map(({ name, note = '' }) => measure('text', name) + measure('text', note) + 70),
  );
  const w = Math.min(600, widest);
  const h = 46 + lines.length * 17 + rows.length * 22;
  const x = Math.round(320 - w / 2);
  const hasPictures = rows.some(({ picture }) => picture);
  const y = Math.max(10, Math.round((hasPictures ? 165 : 230) - h / 2));
  bevel(pen, x, y, w, h, ...BOX);
  drawPhotograph(pen, rows[index]?.picture, y + h + 6);
  draw(pen, 'bold', title, x + 16, y + 10, GOLD, SHADOW);
  for (const [at, line] of lines.entries())
    draw(pen, 'text', line, x + 16, y + 32 + at * 17, line.startsWith('  ') ? DIM : INK, SHADOW);
  const top = y + 36 + lines.length * 17;
  return rows.map(({ name, note, isEnabled = true, fn }, at) => {
    row(pen, name, x + 8, top + at * 22, w - 16, { isLit: at === index, isEnabled, ...(note && { note }) });
    return { x: x + 8, y: top + at * 22, w: w - 16, h: 22, fn };
  });
}
