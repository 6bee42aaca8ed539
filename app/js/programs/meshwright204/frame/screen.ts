/*
 * Models a canvas as rectangular areas that hold references to common corner objects, so moving
 * one corner moves each area that uses it. Corners run from the lower left to upper left, upper
 * right and lower right as v1 to v4, with y counting upwards. Dragging, splitting, joining and
 * resizing change corners and then lay the areas out again. Full screen gives one area private
 * corners and sets its shared ones aside in saved. The functions at the end build the starting
 * screen and independent copies.
 */
import type { Scene } from '../data/types.ts';
import { MW204 } from '../mw204.ts';
import { Area, type Corner } from './area.ts';
import { HEADERY } from './measures.ts';

export { Area } from './area.ts';

/**
 * pos is a y for 'h' and an x for 'v'; areas holds the neighbours on both sides. moveEdge keeps
 * pos up to date, so one Edge can serve a whole drag.
 */
export interface Edge {
  dir: 'h' | 'v';
  pos: number;
  areas: Area[];
}

/** The canvas divided into areas. */
export class Screen {
  name: string;
  w: number;
  h: number;
  /**
   * The temporary corners of a full-screen area are not in this list.
   */
  verts: Corner[] = [];
  areas: Area[] = [];
  scene: Scene | null;
  full: Area | null = null;
  /**
   * The info bar still seen above the full area; null when there is none or the bar itself is
   * full.
   */
  fullInfo: Area | null = null;

  constructor(name: string, w: number, h: number, scene: Scene | null) {
    this.name = name;
    this.w = w;
    this.h = h;
    this.scene = scene;
  }

  /** The corner at a place; areas that meet there share it. */
  private corner(x: number, y: number): Corner {
    // Places are compared exactly, so neighbours must pass the same numbers to share a corner.
    const there = this.verts.find((vert) => vert.x === x && vert.y === y);
    if (there) return there;
    const made = { x, y };
    this.verts.push(made);
    return made;
  }

  addArea(x1: number, y1: number, x2: number, y2: number, type: string): Area {
    const corners = [this.corner(x1, y1), this.corner(x1, y2), this.corner(x2, y2), this.corner(x2, y1)] as const;
    const area = new Area(this, [...corners], type);
    area.headertype = MW204.SPACES[type]?.headerTop ? 'top' : 'bottom';
    this.areas.push(area);
    area.layout();
    return area;
  }

  layout(): void {
    for (const area of this.areas) area.layout();
  }

  /**
   * Reads the current height, so resize has to ask before it stores the new one. An info area that
   * reaches down to 0 is no bar and is scaled like the others.
   */
  private isTopInfo = (area: Area) => area.type === 'info' && area.v3.y >= this.h - 1 && area.v1.y > 0;

  /** Fits the areas to a new size; an info bar at the top keeps its height. */
  resize(w: number, h: number): void {
    const { w: oldW, h: oldH } = this;
    // This comes first because it measures the bar by the old height and the old corners.
    if (this.full) this.resizeFull(w, h);
    const bars = this.areas.filter(this.isTopInfo);
    const heights = new Map<Corner, number>();
    for (const { v1, v4 } of bars) for (const corner of [v1, v4]) heights.set(corner, oldH - 1 - corner.y);
    const fit = (value: number, old: number, now: number) => {
      if (value <= 0) return 0;
      // Borders stay exactly on the border and only inner values are scaled: 178 on a height of
      // 700 becomes round(178 * 499 / 699) = 127 on 500.
      return value >= old - 1 ? now - 1 : Math.round((value * (now - 1)) / (old - 1));
    };
    for (const vert of this.verts) {
      vert.x = fit(vert.x, oldW, w);
      const bar = heights.get(vert);
      vert.y = bar === undefined ? fit(vert.y, oldH, h) : h - 1 - bar;
    }
    this.w = w;
    this.h = h;
    for (const { v1, v4 } of bars) this.moveEdgeY(v1, v4, h - 1 - (heights.get(v1) ?? HEADERY + 1));
    this.layout();
  }

  /**
   * The full area's corners are not in verts, so the loop in resize does not reach them. With a
   * bar at 671 on a height of 700, bar is 28 and the new top on 500 is 471; v1 stays at the
   * origin.
   */
  private resizeFull(w: number, h: number): void {
    const { full, fullInfo } = this;
    if (!full) return;
    const bar = fullInfo ? this.h - 1 - fullInfo.v1.y : 0;
    full.v2.y = full.v3.y = h - 1 - bar;
    full.v3.x = full.v4.x = w - 1;
  }

  /** Moves the edge between two corners, and every corner that lies on it. */
  moveEdgeY(from: Corner, to: Corner, y: number): void {
    // Read before the loop, which may change `from` itself.
    const old = from.y;
    const [left, right] = [Math.min(from.x, to.x), Math.max(from.x, to.x)];
    for (const vert of this.verts) if (vert.y === old && vert.x >= left && vert.x <= right) vert.y = y;
  }

  /** The edge between areas under the pointer. */
  edgeAt(x: number, y: number): Edge | null {
    if (this.full) return null;
    for (const { v1, v3 } of this.areas) {
      // The last pixels at either end are left out, so a pointer near a corner does not pick an
      // edge by that side.
      const within = { h: x > v1.x + 2 && x < v3.x - 2, v: y > v1.y + 2 && y < v3.y - 2 };
      const sides = [
        ['h', v1.y, v1.y > 0, y],
        ['h', v3.y, v3.y < this.h - 1, y],
        ['v', v1.x, v1.x > 0, x],
        ['v', v3.x, v3.x < this.w - 1, x],
      ] as const;
      // The pointer may be up to two pixels off the line. Its other coordinate goes along, to tell
      // which stretch of the line is meant.
      for (const [dir, pos, inner, at] of sides)
        if (inner && within[dir] && Math.abs(at - pos) <= 2) return this.edgeOn(dir, pos, dir === 'h' ? x : y);
    }
    return null;
  }

  /** An edge with everything that moves along: all areas joined to it along the line. */
  private edgeOn(dir: 'h' | 'v', pos: number, at: number): Edge {
    const span = ({ v1, v3 }: Area) => (dir === 'h' ? ([v1.x, v3.x] as const) : ([v1.y, v3.y] as const));
    const onLine = this.areas.filter(({ v1, v3 }) =>
      dir === 'h' ? v1.y === pos || v3.y === pos : v1.x === pos || v3.x === pos,
    );
    let from = at;
    let to = at;
    // Starts at the pointer and takes in areas that overlap or touch the stretch, until a pass
    // adds nothing. One pass may not do, since an area skipped early can touch the stretch after
    // it has grown.
    for (let grown = true; grown; ) {
      grown = false;
      for (const area of onLine) {
        const [low, high] = span(area);
        if (low > to || high < from || (low >= from && high <= to)) continue;
        from = Math.min(from, low);
        to = Math.max(to, high);
        grown = true;
      }
    }
    const areas = onLine.filter((area) => span(area)[0] >= from && span(area)[1] <= to);
    return { dir, pos, areas };
  }

  /** How far an edge may be dragged. */
  edgeLimits({ dir, pos, areas }: Edge): [number, number] {
    let [low, high] = [0, (dir === 'h' ? this.h : this.w) - 1];
    for (const area of areas) {
      const { v1, v3 } = area;
      // Least size of an area: 40 wide, or in height 28 for an info area, 27 + 12 = 39 with a
      // header and 12 without.
      const room = dir === 'v' ? 40 : area.type === 'info' ? HEADERY + 1 : HEADERY * +(area.headertype !== 'none') + 12;
      const [from, to] = dir === 'h' ? [v1.y, v3.y] : [v1.x, v3.x];
      if (from === pos) high = Math.min(high, to - room);
      if (to === pos) low = Math.max(low, from + room);
    }
    // low can exceed high when the areas are already too small; moveEdge then leaves the edge
    // where it is.
    return [low, high];
  }

  moveEdge(edge: Edge, to: number): void {
    const [low, high] = this.edgeLimits(edge);
    const pos = Math.min(high, Math.max(low, Math.round(to)));
    if (pos === edge.pos || low > high) return;
    // Neighbours share corners, so the set holds each one once; only those on the old line move.
    const corners = new Set(edge.areas.flatMap(({ v1, v2, v3, v4 }) => [v1, v2, v3, v4]));
    const key = edge.dir === 'h' ? 'y' : 'x';
    for (const corner of corners) if (corner[key] === edge.pos) corner[key] = pos;
    edge.pos = pos;
    this.layout();
  }

  /** Cuts an area in two; the new one, above or to the right, shows the same. */
  split(area: Area, dir: 'h' | 'v', at: number): Area | null {
    const { v1, v3 } = area;
    const room = dir === 'h' ? HEADERY + 12 : 40;
    const [from, to] = dir === 'h' ? [v1.y, v3.y] : [v1.x, v3.x];
    const cut = Math.round(at);
    // Both parts need the least size: an area from 0 to 799 can be cut upright between 40 and 759.
    if (cut < from + room || cut > to - room) return null;
    const made =
      dir === 'h' ? this.addArea(v1.x, cut, v3.x, v3.y, area.type) : this.addArea(cut, v1.y, v3.x, v3.y, area.type);
    // The old area ends where the new one begins and takes over its corner objects, so the new
    // edge moves both.
    if (dir === 'h') [area.v2, area.v3] = [made.v1, made.v4];
    else [area.v3, area.v4] = [made.v2, made.v1];
    made.headertype = area.headertype;
    this.dropVerts();
    this.layout();
    return made;
  }

  /** `gone` gives its room to `keep`; false when they do not share a whole side. */
  join(keep: Area, gone: Area): boolean {
    const sameX = keep.v1.x === gone.v1.x && keep.v3.x === gone.v3.x;
    const sameY = keep.v1.y === gone.v1.y && keep.v3.y === gone.v3.y;
    if (keep === gone) return false;
    // The four cases are `gone` above, below, to the right and to the left; `keep` takes the two
    // far corners of `gone`.
    if (sameX && gone.v1.y === keep.v3.y) [keep.v2, keep.v3] = [gone.v2, gone.v3];
    else if (sameX && gone.v3.y === keep.v1.y) [keep.v1, keep.v4] = [gone.v1, gone.v4];
    else if (sameY && gone.v1.x === keep.v3.x) [keep.v3, keep.v4] = [gone.v3, gone.v4];
    else if (sameY && gone.v3.x === keep.v1.x) [keep.v1, keep.v2] = [gone.v1, gone.v2];
    else return false;
    this.areas.splice(this.areas.indexOf(gone), 1);
    this.dropVerts();
    this.layout();
    return true;
  }

  private dropVerts(): void {
    // Saved corners count as used, so those of a full area stay in verts and are still rescaled.
    const used = new Set(this.areas.flatMap(({ v1, v2, v3, v4, saved }) => [v1, v2, v3, v4, ...(saved ?? [])]));
    this.verts = this.verts.filter((vert) => used.has(vert));
  }

  areaAt(x: number, y: number): Area | undefined {
    // Hidden areas keep their old rectangles, so they must not be searched while one is full.
    const shown = this.full ? [this.full, ...(this.fullInfo ? [this.fullInfo] : [])] : this.areas;
    return shown.find((area) => area.inHdr(x, y) || area.inWin(x, y));
  }

  /** One area takes the whole canvas below the info bar, or gives it back. */
  toggleFull(area: Area): void {
    if (this.full) {
      const { full } = this;
      // The same objects come back, not copies, so the edges are shared again. The argument plays
      // no part in this branch.
      if (full.saved) [full.v1, full.v2, full.v3, full.v4] = full.saved;
      full.saved = null;
      this.full = this.fullInfo = null;
    } else {
      const { w, h } = this;
      area.saved = [area.v1, area.v2, area.v3, area.v4];
      const bar = this.areas.find((other) => this.isTopInfo(other) && other.v1.x <= 0 && other.v3.x >= w - 1);
      const top = !bar || bar === area ? h - 1 : bar.v1.y;
      // Fresh corners, so the neighbours keep theirs. On 1000 by 700 with the usual bar the area
      // reaches from 0, 0 to 999, 671.
      [area.v1, area.v2, area.v3, area.v4] = [
        { x: 0, y: 0 },
        { x: 0, y: top },
        { x: w - 1, y: top },
        { x: w - 1, y: 0 },
      ];
      this.full = area;
      this.fullInfo = bar && bar !== area ? bar : null;
    }
    this.layout();
  }

  /** The areas that are seen. */
  get shown(): Area[] {
    return this.full ? [...(this.fullInfo ? [this.fullInfo] : []), this.full] : this.areas;
  }
}

export function defaultScreen(w: number, h: number, scene: Scene | null): Screen {
  const screen = new Screen('screen.001', w, h, scene);
  const bar = h - 1 - (HEADERY + 1);
  const half = Math.round(0.255 * h);
  screen.addArea(0, bar, w - 1, h - 1, 'info').headertype = 'top';
  screen.addArea(0, half, w - 1, bar, 'view3d').headertype = 'bottom';
  screen.addArea(0, 0, w - 1, half, 'buts').headertype = 'top';
  // addArea laid the areas out before their headertype was set here, so they are laid out once
  // more.
  screen.layout();
  return screen;
}

/** The same areas at another size, each with its own copy of what it remembers. */
export function cloneScreen(screen: Screen, w: number, h: number): Screen {
  const copy = new Screen(screen.name, screen.w, screen.h, screen.scene);
  for (const area of screen.areas) {
    // A full area is copied from its saved corners, so the copy starts with nothing full. It is
    // built at the old size, and resize then scales it.
    const [v1, , v3] = area.saved ?? [area.v1, area.v2, area.v3];
    const made = copy.addArea(v1.x, v1.y, v3.x, v3.y, area.type);
    made.headertype = area.headertype;
    for (const [type, record] of Object.entries(area.spaces)) made.spaces[type] = copyRecord(record);
  }
  copy.resize(w, h);
  return copy;
}

/** Lists and plain records are copied, data-blocks stay shared. */
export function copyRecord<T>(value: T): T {
  if (Array.isArray(value)) return value.map(copyRecord) as T;
  // Instances of classes are passed on as they are; only plain objects are taken apart. Records
  // must not contain themselves, as the copying follows each level.
  if (value === null || typeof value !== 'object' || Object.getPrototypeOf(value) !== Object.prototype) return value;
  if ('uid' in value && 'code' in value) return value;
  return Object.fromEntries(Object.entries(value).map(([key, inner]) => [key, copyRecord(inner)])) as T;
}

MW204.Screen = Screen;
MW204.defaultScreen = defaultScreen;
MW204.cloneScreen = cloneScreen;

declare module '../mw204.ts' {
  interface Suite {
    Screen: typeof Screen;
    defaultScreen: typeof defaultScreen;
    cloneScreen: typeof cloneScreen;
  }
}
