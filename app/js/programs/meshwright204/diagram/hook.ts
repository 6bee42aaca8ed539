/*
 * Shows the data-blocks as boxes in columns by kind, joined by lines where one refers to another,
 * and lets the user select and drag them and move the view. A draw collects the blocks into
 * idList, drops what is gone from the selection, gives new blocks a place and then paints. Event
 * code works on that same list and on the stored places, so it matches what was last drawn. Longer
 * gestures install a ctx.modal, whose handlers return true when they are finished.
 */
import { capital } from '#lib/capital.ts';
import { clamp } from '#lib/numbers.ts';
import type { Id } from '../data/types.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import { fitText } from '../raster/font.ts';
import { ICON } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import type { Block } from '../ui/block.ts';
import { drawBorder } from '../view3d/border-tool.ts';
import { collect, type Diagram, links, TYPES } from './links.ts';

/**
 * In diagram units, not pixels: at zoom 0.5 a box is 35 by 8 pixels.
 */
const [WIDTH, HEIGHT] = [70, 16];
/**
 * The name is left out of the key, so a renamed block keeps its place.
 */
const keyOf = ({ code, uid }: Id) => `${code}:${uid}`;

/** Blocks that have no place yet get one under the others of their kind. */
function layOut(space: Diagram): void {
  const counts: Record<string, number> = {};
  for (const block of space.idList) {
    // Blocks that already have a place are counted too, so a new one gets the row of its rank
    // among its kind.
    const n = (counts[block.code] = (counts[block.code] ?? 0) + 1);
    const column = TYPES.findIndex(({ code }) => code === block.code);
    // Only a missing place is filled in, so boxes that were moved stay put. The second mesh, in
    // column 2, lands at 2 * 90 - 500 = -320 and 200 - 2 * 24 = 152.
    space.pos[keyOf(block)] ??= [column * 90 - 500, 200 - n * 24];
  }
}

/** The lower left corner of a box on the canvas. */
function cornerOf({ win, winx, winy }: Area, space: Diagram, block: Id): [number, number] {
  // Holds only for blocks that layOut has seen.
  const [x, y] = space.pos[keyOf(block)]!;
  // The point space.x, space.y lies in the middle of the area. In an area 400 wide that begins at
  // 0, with space.x 0 and zoom 2, a box at x 10 starts at 200 + 20 = 220.
  return [win.x1 + winx / 2 + (x - space.x) * space.zoom, win.y1 + winy / 2 + (y - space.y) * space.zoom];
}

/**
 * Sets zoom and centre so that all boxes fit. It collects and lays out by itself, because draw
 * calls it before doing either.
 */
export function viewAll(ctx: Ctx, area: Area): void {
  const space = area.space as Diagram;
  space.idList = collect(ctx, space);
  layOut(space);
  const places = space.idList.map((block) => space.pos[keyOf(block)]!);
  // Without boxes the minima below would be infinite. Zoom then stays as it is, so a new diagram
  // is still at 0 and the next draw tries again.
  if (places.length === 0) return;
  const [xs, ys] = [places.map(([x]) => x), places.map(([, y]) => y)];
  const [left, low] = [Math.min(...xs), Math.min(...ys)];
  // Places are lower left corners, so the size of one box is added to reach the far edges.
  const [w, h] = [Math.max(...xs) + WIDTH - left, Math.max(...ys) + HEIGHT - low];
  // The 40 units leave a margin of 20 on each side. Boxes at x 0 and 90 are 160 wide together, so
  // an area of 400 pixels allows 400 / 200 = 2; the tighter direction decides.
  space.zoom = clamp(Math.min(area.winx / (w + 40), area.winy / (h + 40)), 0.3, 2);
  space.x = left + w / 2;
  space.y = low + h / 2;
  ctx.redraw(area);
}

/** The topmost box under the pointer. */
function hit(area: Area, { x, y }: SuiteEvent): Id | undefined {
  const space = area.space as Diagram;
  // Boxes are painted in list order, so the last match is the one on top.
  return space.idList.findLast((block) => {
    const [left, low] = cornerOf(area, space, block);
    return x >= left && x <= left + WIDTH * space.zoom && y >= low && y <= low + HEIGHT * space.zoom;
  });
}

function drawBox(r: Raster, area: Area, space: Diagram, block: Id, active: boolean): void {
  const [x, y] = cornerOf(area, space, block).map(Math.round) as [number, number];
  const [right, high] = [x + Math.round(WIDTH * space.zoom), y + Math.round(HEIGHT * space.zoom)];
  const chosen = space.sel.includes(block);
  const { colour } = TYPES.find(({ code }) => code === block.code)!;
  const shade = (by: number) => rgb(...(colour.map((part) => part * by) as [number, number, number]));
  // The shadow lies two pixels right and down and comes first, so that the box covers the rest of
  // it.
  r.rect(x + 2, y - 2, right + 2, high - 2, rgb(70, 70, 70));
  r.rect(x, y, right, high, shade(chosen ? 1.2 : 1));
  r.hline(x, right - 1, high - 1, shade(1.35));
  // White for the active block wins over the yellow of a selected one.
  r.frame(x - 1, y - 1, right, high, active ? rgb(255, 255, 255) : chosen ? rgb(255, 240, 120) : rgb(0, 0, 0));
  const font = space.zoom < 0.9 ? 'helv8' : 'helv12';
  // Below this zoom a box is about 7 pixels high, too low for a name.
  if (space.zoom < 0.45) return;
  const text = fitText(font, block.name, right - x - 6);
  r.text(font, text, x + 4, Math.round((y + high) / 2) - (font === 'helv8' ? 3 : 4), rgb(0, 0, 0));
}

function drawLink(r: Raster, area: Area, space: Diagram, [from, to]: [Id, Id]): void {
  const [[x1, y1], [x2, y2]] = [cornerOf(area, space, from), cornerOf(area, space, to)];
  const { zoom } = space;
  // The line joins the sides that face each other: right to left if the target starts at the same
  // x or further right, else left to right.
  const forwards = x2 >= x1;
  const start = x1 + (forwards ? WIDTH * zoom : 0);
  const end = x2 + (forwards ? 0 : WIDTH * zoom);
  const lit = space.sel.includes(from) || space.sel.includes(to);
  const colour = lit ? rgb(255, 240, 120) : rgb(40, 40, 40);
  const middle = (HEIGHT / 2) * zoom;
  r.line(start, y1 + middle, end, y2 + middle, colour);
  // The small square marks the block that is referred to, which gives the line its direction.
  r.rect(end - 2, y2 + middle - 2, end + 3, y2 + middle + 3, colour);
}

/** Boxes go along with the pointer until a press or a key; the right button and Esc put them back. */
export function grab(ctx: Ctx, area: Area, from: readonly [number, number] = [...ctx.mouse]): void {
  const space = area.space as Diagram;
  if (space.sel.length === 0) return;
  // The places at the start are kept, and each move is worked out from them, so rounding does not
  // add up.
  const before = space.sel.map((block) => [block, space.pos[keyOf(block)]!] as const);
  const move = (x: number, y: number) => {
    // Each place is replaced by a new array, so those in before stay untouched for putBack. Pixels
    // are divided by the zoom: 30 pixels at zoom 1.5 are 20 units.
    for (const [block, [left, low]] of before)
      space.pos[keyOf(block)] = [left + (x - from[0]) / space.zoom, low + (y - from[1]) / space.zoom];
    ctx.redraw(area);
  };
  // With the pointer at its starting point the shift is zero, which restores the old places.
  const putBack = () => move(...from);
  ctx.modal = {
    move(event) {
      move(event.x, event.y);
      return false;
    },
    down({ button }) {
      if (button === 2) putBack();
      return true;
    },
    key({ key }) {
      if (key === 'ESC') putBack();
      return key === 'ESC' || key === 'RET' || key === 'SPACE';
    },
    cancel: putBack,
  };
}

/** What is selected here is selected in the scene, too. */
function select(ctx: Ctx, space: Diagram, block: Id | undefined, extend: boolean): void {
  if (!extend) space.sel = [];
  // Without extend the list is empty by now, so the block is added; with it, a block already
  // selected is taken out.
  if (block) space.sel = space.sel.includes(block) ? space.sel.filter((one) => one !== block) : [...space.sel, block];
  const { scene } = ctx;
  for (const base of scene.bases) base.sel = space.sel.includes(base.object);
  // Only an object of this scene that is still selected can become active, so a mesh or a material
  // leaves the active object alone.
  const active = scene.bases.find(({ object }) => object === block && space.sel.includes(object));
  if (active && !ctx.G.obedit) {
    scene.basact = active;
    MW204.Buts.activeChanged(ctx);
  }
  ctx.redrawAll();
}

function press(ctx: Ctx, area: Area, event: SuiteEvent): boolean {
  const space = area.space as Diagram;
  if (event.button === 1) {
    navigate(ctx, area, event);
    return true;
  }
  const block = hit(area, event);
  // A left press on empty ground does nothing, while a right press there without Shift clears the
  // selection.
  if (event.button === 2 || block) {
    // A plain press on a selected box keeps the whole selection, so that the boxes can be dragged
    // together.
    if (!block || event.shift || !space.sel.includes(block)) select(ctx, space, block, event.shift);
    if (block) dragOn(ctx, area, event);
  }
  return true;
}

/** A press that moves on takes the boxes along. */
function dragOn(ctx: Ctx, area: Area, { x, y }: SuiteEvent): void {
  ctx.modal = {
    move(event) {
      // Up to 4 pixels count as an unsteady click, not as a drag.
      if (Math.hypot(event.x - x, event.y - y) <= 4) return false;
      grab(ctx, area, [x, y]);
      ctx.modal?.move?.(event);
      return false;
    },
    up: () => true,
  };
}

function navigate(ctx: Ctx, area: Area, down: SuiteEvent): void {
  const space = area.space as Diagram;
  let { x, y } = down;
  ctx.modal = {
    move(event) {
      // One pixel changes the zoom by 1 %, so about 70 pixels upwards double it, within 0.3 and 2.
      if (event.ctrl) space.zoom = clamp(space.zoom * 1.01 ** (event.y - y), 0.3, 2);
      else {
        // The centre moves against the pointer, and by diagram units, so the boxes keep up with
        // the pointer at any zoom.
        space.x -= (event.x - x) / space.zoom;
        space.y -= (event.y - y) / space.zoom;
      }
      // The next event is measured from here, since each one adds only its own difference.
      ({ x, y } = event);
      ctx.redraw(area);
      return false;
    },
    up: () => true,
  };
}

const keys: Record<string, (ctx: Ctx, area: Area) => void> = {
  HOME: viewAll,
  G: (ctx, area) => grab(ctx, area),
  A(ctx, area) {
    const space = area.space as Diagram;
    space.sel = space.sel.length > 0 ? [] : [...space.idList];
    ctx.redraw(area);
  },
  B(ctx, area) {
    const space = area.space as Diagram;
    drawBorder(ctx, area, ({ x1, y1, x2, y2 }, button) => {
      const inside = space.idList.filter((block) => {
        const [x, y] = cornerOf(area, space, block);
        // Touching the border is enough; a box need not lie wholly inside.
        return x + WIDTH * space.zoom >= x1 && x <= x2 && y + HEIGHT * space.zoom >= y1 && y <= y2;
      });
      // Those inside are taken out first, so adding them again leaves no duplicates.
      const others = space.sel.filter((block) => !inside.includes(block));
      space.sel = button === 0 ? [...others, ...inside] : others;
      ctx.redraw(area);
    });
  },
  /** What the selected blocks use, and what uses them. */
  L(ctx, area) {
    const space = area.space as Diagram;
    // The test below looks at the old selection, not at this growing set, so one key press goes
    // one link further.
    const found = new Set(space.sel);
    for (const [from, to] of links(space.idList))
      if (space.sel.includes(from) || space.sel.includes(to)) found.add(from).add(to);
    space.sel = [...found];
    ctx.redraw(area);
  },
};

/** A button that turns, moves or zooms the view as long as it is held. */
function header(ctx: Ctx, area: Area, block: Block, start: number): void {
  const space = area.space as Diagram;
  block.quiet = true;
  block.icon(ICON('home'), start, 3, 21, 22, () => viewAll(ctx, area), 'Home (HOMEKEY)');
  const held = (zoom: boolean) => () => navigate(ctx, area, { ...eventAt(ctx), ctrl: zoom });
  block.icon(ICON('panView'), start + 25, 3, 21, 22, held(false), 'Translate view (MiddleMouse)');
  block.icon(ICON('zoomView'), start + 46, 3, 21, 22, held(true), 'Zoom view (CTRL+MiddleMouse)');
  const layers = (on: boolean) => {
    space.layOnly = on;
  };
  block.tog({
    label: 'lay',
    x: start + 75,
    y: 3,
    w: 30,
    h: 22,
    get: () => space.layOnly,
    set: layers,
    tip: 'Display Objects based on layer',
  });
  TYPES.forEach(({ code, name, icon }, at) => {
    const show = (on: boolean) => {
      space.vis[code] = on;
    };
    const tip = `Display ${capital(name)} data`;
    block.icontog({
      icon: ICON(icon),
      x: start + 113 + at * 21,
      y: 3,
      w: 21,
      h: 22,
      // A kind without an entry counts as hidden.
      get: () => space.vis[code] ?? false,
      set: show,
      tip,
    });
  });
}

const eventAt = ({ mouse: [x, y] }: Ctx): SuiteEvent => ({
  type: 'down',
  x,
  y,
  button: 1,
  shift: false,
  ctrl: false,
  alt: false,
});

MW204.SPACES.oops = {
  title: 'Object Diagram',
  // Images are hidden at first. Zoom 0 means not yet fitted and makes draw call viewAll.
  create: (): Diagram => ({
    vis: Object.fromEntries(TYPES.map(({ code }) => [code, code !== 'IM'])),
    layOnly: false,
    pos: {},
    idList: [],
    sel: [],
    zoom: 0,
    x: 0,
    y: 0,
  }),
  header,
  draw(ctx, area, r) {
    const { win } = area;
    const space = area.space as Diagram;
    if (space.zoom === 0) viewAll(ctx, area);
    r.rect(win.x1, win.y1, win.x2 + 1, win.y2 + 1, rgb(118, 118, 118));
    space.idList = collect(ctx, space);
    // Hidden or deleted blocks must leave the selection, or the tools would go on moving them
    // unseen.
    space.sel = space.sel.filter((block) => space.idList.includes(block));
    layOut(space);
    // Links go first, so that the boxes cover them.
    for (const link of links(space.idList)) drawLink(r, area, space, link);
    const active = ctx.scene.basact?.object;
    for (const block of space.idList) drawBox(r, area, space, block, block === active || block === ctx.scene);
  },
  event(ctx, area, event) {
    if (event.type === 'down') return press(ctx, area, event);
    if (event.type === 'wheel') {
      const space = area.space as Diagram;
      space.zoom = clamp(space.zoom * (event.button > 0 ? 1 / 1.15 : 1.15), 0.3, 2);
      ctx.redraw(area);
      return true;
    }
    // Keys with a modifier are not taken, and the result false tells the caller so.
    const act = event.type === 'key' && !event.ctrl && !event.alt && !event.shift ? keys[event.key ?? ''] : undefined;
    act?.(ctx, area);
    return act !== undefined;
  },
};
