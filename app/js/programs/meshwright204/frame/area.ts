import type { Block } from '../ui/block.ts';
import { EDGE, HEADERY } from './measures.ts';
import type { Screen } from './screen.ts';

/** A corner that areas share: moving it moves them all. */
export interface Corner {
  x: number;
  y: number;
}

/** Both corners belong to it. */
export interface Rect {
  x1: number;
  y1: number;
  x2: number;
  y2: number;
}

export type HeaderType = 'top' | 'bottom' | 'none';

let areas = 0;

export class Area {
  /** Bottom left, top left, top right, bottom right. */
  v1: Corner;
  v2: Corner;
  v3: Corner;
  v4: Corner;
  type: string;
  headertype: HeaderType = 'bottom';
  /** One record for each space that the area has shown. */
  // biome-ignore lint/suspicious/noExplicitAny: each space knows its own record
  spaces: Record<string, any> = {};
  hdr: Rect = { x1: 0, y1: 0, x2: -1, y2: -1 };
  win: Rect = { x1: 0, y1: 0, x2: -1, y2: -1 };
  winx = 0;
  winy = 0;
  hdrBlock: Block | null = null;
  winBlock: Block | null = null;
  screen: Screen;
  saved: [Corner, Corner, Corner, Corner] | null = null;
  dirty = true;
  /** How far the header's buttons are pushed to the left, where it is too narrow for them. */
  scroll = 0;
  /** What they would need. */
  headerWidth = 0;
  readonly key = `area${++areas}`;

  constructor(screen: Screen, corners: [Corner, Corner, Corner, Corner], type: string) {
    [this.v1, this.v2, this.v3, this.v4] = corners;
    this.screen = screen;
    this.type = type;
  }

  // biome-ignore lint/suspicious/noExplicitAny: each space knows its own record
  get space(): any {
    return this.spaces[this.type];
  }
  // biome-ignore lint/suspicious/noExplicitAny: each space knows its own record
  set space(record: any) {
    this.spaces[this.type] = record;
  }

  /** Recomputes the rectangles of header and window from the corners. */
  layout(): void {
    const { w, h } = this.screen;
    const x1 = this.v1.x <= 0 ? 0 : this.v1.x + EDGE;
    const x2 = this.v3.x >= w - 1 ? w - 1 : this.v3.x - EDGE;
    const y1 = this.v1.y <= 0 ? 0 : this.v1.y + EDGE;
    const y2 = this.v3.y >= h - 1 ? h - 1 : this.v3.y - EDGE;
    const header = this.headertype === 'none' ? 0 : Math.min(HEADERY, y2 - y1 + 1);
    const top = this.headertype === 'top';
    this.hdr = top ? { x1, x2, y1: y2 - header + 1, y2 } : { x1, x2, y1, y2: y1 + header - 1 };
    this.win = top ? { x1, x2, y1, y2: y2 - header } : { x1, x2, y1: y1 + header, y2 };
    this.winx = Math.max(0, this.win.x2 - this.win.x1 + 1);
    this.winy = Math.max(0, this.win.y2 - this.win.y1 + 1);
    this.dirty = true;
  }

  inHdr(x: number, y: number): boolean {
    const { x1, y1, x2, y2 } = this.hdr;
    return x >= x1 && x <= x2 && y >= y1 && y <= y2;
  }

  inWin(x: number, y: number): boolean {
    const { x1, y1, x2, y2 } = this.win;
    return x >= x1 && x <= x2 && y >= y1 && y <= y2;
  }
}
