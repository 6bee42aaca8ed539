import { INK, type Surface } from '../view/surface.ts';

/** A screen of the game; coordinates are those of the picture of 800 × 600. */
export interface View {
  /** The music of the screen. */
  theme?: string | null;
  /** Whether something is played here, and not only chosen. */
  readonly isPlay?: boolean;
  update?(seconds: number): void;
  draw(g: Surface): void;
  /** `button` is 0 for the left one and 2 for the right one. */
  pointer?(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void;
  key?(code: string): void;
  /** The player wants to leave: true when the screen has dealt with it. */
  back?(): boolean;
  /** Where notices end, above whatever lies at the bottom; 446 when left out. */
  readonly noticesAt?: number;
  /** What F1 tells here. */
  help?: readonly string[];
}

export interface Region {
  id: string;
  x: number;
  y: number;
  w: number;
  h: number;
  act?: () => void;
  off?: boolean;
  right?: () => void;
  drag?: (x: number, y: number) => void;
  info?: () => readonly string[];
}

/** What can be clicked, made anew with each drawing; the last one that holds a point is hit. */
export class Regions {
  list: Region[] = [];
  hot: string | null = null;

  clear(): void {
    this.list = [];
  }

  add(region: Region): void {
    this.list.push(region);
  }

  at(x: number, y: number): Region | undefined {
    return this.list.findLast((one) => x >= one.x && y >= one.y && x < one.x + one.w && y < one.y + one.h);
  }

  /** Draws a button and makes it work. */
  button(
    g: Surface,
    id: string,
    label: string,
    [x, y, w, h]: readonly [number, number, number, number],
    act: () => void,
    more: { off?: boolean; on?: boolean; info?: () => readonly string[] } = {},
  ): void {
    g.button({ id, label, x, y, w, h, hot: this.hot === id, ...more });
    this.add({ id, x, y, w, h, act, ...more });
  }

  private get live(): Region[] {
    return this.list.filter(({ act, off }) => act && !off);
  }

  /** Arrows and Tab light the next one; Enter and Space press what is lit, or the first one. */
  walk(code: string): boolean {
    const { live } = this;
    if (live.length === 0) return false;
    const at = live.findIndex(({ id }) => id === this.hot);
    const step = { ArrowDown: 1, ArrowRight: 1, Tab: 1, ArrowUp: -1, ArrowLeft: -1 }[code];
    if (step) {
      const next = at < 0 ? (step > 0 ? 0 : live.length - 1) : (at + step + live.length) % live.length;
      this.hot = live[next]!.id;
      return true;
    }
    if (code !== 'Enter' && code !== 'Space' && code !== 'NumpadEnter') return false;
    (live[at] ?? live[0])!.act!();
    return true;
  }

  /** The usual answer to the pointer. */
  pointer(g: Surface, type: 'down' | 'up' | 'move', x: number, y: number, button: number): Region | undefined {
    const region = this.at(x, y);
    const isLive = region?.act !== undefined && !region.off;
    if (isLive) this.hot = region.id;
    else if (type === 'move') this.hot = null;
    g.cursor(isLive ? 'hand' : 'arrow');
    if (type !== 'down') return region;
    if (button === 2) region?.right?.();
    else if (isLive) region.act!();
    return region;
  }
}

/** Short coloured lines that vanish by themselves. */
export class Toasts {
  private list: { text: string; color: string; left: number }[] = [];

  add(text: string, color: string = INK.text, seconds = 3): void {
    this.list = [...this.list.filter((one) => one.text !== text), { text, color, left: seconds }].slice(-4);
  }

  clear(): void {
    this.list = [];
  }

  update(seconds: number): void {
    for (const one of this.list) one.left -= seconds;
    this.list = this.list.filter(({ left }) => left > 0);
  }

  /** The newest stands at `y`, the older ones above it. */
  draw(g: Surface, y: number): void {
    this.list.forEach(({ text, color, left }, at) => {
      const width = g.measure(text, { bold: true }) + 24;
      const top = y - (this.list.length - 1 - at) * 22;
      g.ctx.globalAlpha = Math.min(1, left * 2);
      g.panel(Math.round(400 - width / 2), top, width, 20, 'tip');
      g.text(text, 400, top + 10, { align: 'center', bold: true, color });
      g.ctx.globalAlpha = 1;
    });
  }
}

/** A tooltip beside the pointer: the first line is bold. */
export function drawTip(
  g: Surface,
  lines: readonly string[],
  x: number,
  y: number,
  { step = 14, edge = 10 } = {},
): void {
  const shown = lines.filter(Boolean);
  if (shown.length === 0) return;
  const width = Math.max(...shown.map((line, at) => g.measure(line, at ? { size: 10 } : { bold: true }))) + 20;
  const height = step * shown.length + edge;
  const left = Math.round(Math.max(4, Math.min(796 - width, x + 14)));
  const top = Math.round(Math.max(4, Math.min(596 - height, y + 14)));
  g.panel(left, top, width, height, 'tip');
  shown.forEach((line, at) => {
    g.text(line, left + 10, top + 12 + at * step, at ? { size: 10 } : { bold: true, color: INK.gold });
  });
}
