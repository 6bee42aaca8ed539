/*
 * Turns the browser's pointer, wheel and key events into suite events and passes each to one
 * receiver after another until it is taken. A running tool comes first, then the topmost overlay,
 * then edges, header and window blocks, and last the space of the area under the pointer. Handlers
 * share `ctx.mouse`, `ctx.modal` and `ctx.overlays`, so the pointer position is stored before
 * anything is handed on. The listeners hang on the signal of the suite's lifetime.
 */
import type { SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { blockDown } from '../ui/block-input.ts';
import { endsEntry, entryKey, finishEntry } from '../ui/entry.ts';
import { held } from '../ui/held.ts';
import type { App } from './app.ts';
import { dragEdge } from './edges.ts';
import { lateKey } from './global-keys.ts';
import { normKey } from './keys.ts';
import type { Area } from './screen.ts';
import { updateTip } from './tips.ts';

/** Hears the page and hands each event to whom it belongs: tool, pop-up, typed entry, edge, button, space. */
export function listen(ctx: App): void {
  const { canvas, life } = ctx;
  const { signal } = life;
  let activeArea: Area | undefined;

  const pointerAt = (event: SuiteEvent) => {
    ctx.mouse = [event.x, event.y];
    const area = ctx.screen.areaAt(event.x, event.y);
    if (area === activeArea) return;
    for (const changed of [activeArea, area]) if (changed) ctx.redraw(changed); // Headers show who has the keys.
    activeArea = area;
  };

  canvas.addEventListener(
    'pointerdown',
    (raw) => {
      canvas.focus({ preventScroll: true });
      // With the pointer captured, moves and the release still arrive here when a drag leaves the
      // canvas.
      canvas.setPointerCapture(raw.pointerId);
      const event = ctx.makeEv('down', raw);
      // This comes before `down`, because a tool started by the press may read `ctx.mouse`.
      pointerAt(event);
      ctx.hideTip();
      down(ctx, event);
      if (raw.button === 1) raw.preventDefault();
    },
    { signal },
  );
  canvas.addEventListener(
    'pointerup',
    (raw) => {
      const event = ctx.makeEv('up', raw);
      pointerAt(event);
      // A release goes to a tool or an overlay and never to a space: whoever needs it after a
      // press has to set `ctx.modal`.
      if (ctx.modal) runModal(ctx, 'up', event);
      else if (ctx.overlays.length > 0) ctx.overlays.at(-1)!.up?.(event);
    },
    { signal },
  );
  canvas.addEventListener(
    'pointermove',
    (raw) => {
      const event = ctx.makeEv('move', raw);
      pointerAt(event);
      move(ctx, event);
    },
    { signal },
  );
  canvas.addEventListener(
    'wheel',
    (raw) => {
      raw.preventDefault();
      // For the wheel, `button` carries the direction, -1, 0 or 1, which makes a header scroll by
      // 60 pixels a step.
      const event = ctx.makeEv('wheel', raw, { button: Math.sign(raw.deltaY) });
      if (ctx.modal) runModal(ctx, 'wheel', event);
      else if (ctx.overlays.length === 0 && !scrollHeader(ctx, event, event.button * 60)) toArea(ctx, event);
    },
    { signal, passive: false },
  );
  canvas.addEventListener('contextmenu', (raw) => raw.preventDefault(), { signal });
  // The pointer captured by a press may be taken away: a drag of the page, a lost window.
  canvas.addEventListener('pointercancel', () => cancelModal(ctx), { signal });
  window.addEventListener(
    'keydown',
    (raw) => {
      if (!keysAreOurs(ctx, raw)) return;
      // Letters lose their case, so Shift with A gives "a" and the shift flag tells the rest; "!"
      // stays as it is, and a named key such as "Enter" gives an empty `char`.
      const char = raw.key.length === 1 ? (/^\p{L}$/u.test(raw.key) ? raw.key.toLowerCase() : raw.key) : '';
      const event = ctx.makeEv('key', raw, { key: normKey(raw), char, button: -1 });
      // A modifier pressed alone matters only to a running tool; elsewhere it would end a typed
      // entry.
      if (['SHIFT', 'CONTROL', 'ALT', 'META'].includes(event.key!) && !ctx.modal) return;
      if (!key(ctx, event)) return;
      raw.preventDefault();
      raw.stopPropagation();
    },
    { signal, capture: true },
  );
}

/** Other windows, and fields of the page, keep their keys. */
function keysAreOurs(ctx: App, { target }: KeyboardEvent): boolean {
  if (target instanceof Node && ctx.root.contains(target)) return ctx.options.isActive?.() ?? true;
  // With nothing focused, the browser sends keys to the body, and these count as the suite's too.
  const free = target === document.body || target === document.documentElement;
  return free && (ctx.options.isActive?.() ?? true);
}

function cancelModal(ctx: App): void {
  const { modal } = ctx;
  ctx.modal = null;
  modal?.cancel?.();
  ctx.redrawAll();
}

/**
 * A tool without a handler for this kind of event ignores it and goes on.
 */
function runModal(ctx: App, kind: 'move' | 'down' | 'up' | 'key' | 'wheel', event: SuiteEvent): void {
  const { modal } = ctx;
  // A handler may have put another tool in its place: that one stays.
  if (modal?.[kind]?.(event) && ctx.modal === modal) ctx.modal = null;
}

function down(ctx: App, event: SuiteEvent): void {
  const overlay = ctx.overlays.at(-1);
  const edge = ctx.screen.edgeAt(event.x, event.y);
  if (ctx.modal) runModal(ctx, 'down', event);
  else if (overlay?.lets?.(event)) down(ctx, event);
  else if (overlay) overlay.down?.(event);
  else if (edge) dragEdge(ctx, edge, event);
  else pressArea(ctx, event);
}

/** Pushes the buttons of a header that is too narrow for them. */
function scrollHeader(ctx: App, { x, y }: SuiteEvent, by: number): boolean {
  const area = ctx.screen.areaAt(x, y);
  if (!area?.inHdr(x, y)) return false;
  // With `headerWidth` 500 and a header from 0 to 399, `most` is 101: two steps of 60 lead to 60
  // and then 101.
  const most = Math.max(0, area.headerWidth - (area.hdr.x2 - area.hdr.x1));
  area.scroll = Math.min(most, Math.max(0, area.scroll + by));
  ctx.redraw(area);
  return true;
}

function dragHeader(ctx: App, event: SuiteEvent): void {
  let { x } = event;
  ctx.modal = {
    move(now) {
      // The area is looked up at the place of the press, so the drag goes on when the pointer
      // leaves the header. Moving from 200 to 190 scrolls by 10.
      scrollHeader(ctx, event, x - now.x);
      ({ x } = now);
      return false;
    },
    up: () => true,
  };
}

function pressArea(ctx: App, event: SuiteEvent): void {
  const area = ctx.screen.areaAt(event.x, event.y);
  const block = area?.inHdr(event.x, event.y) ? area.hdrBlock : area?.winBlock;
  if (event.button === 1 && area?.inHdr(event.x, event.y)) {
    dragHeader(ctx, event);
    return;
  }
  if (!block) finishEntry(true);
  else if (blockDown(ctx, block, event)) return;
  // A press on a header that no button took ends here; spaces hear only of their window.
  if (area?.inWin(event.x, event.y)) toArea(ctx, event);
}

function move(ctx: App, event: SuiteEvent): void {
  if (ctx.modal) {
    runModal(ctx, 'move', event);
    return;
  }
  const overlay = ctx.overlays.at(-1);
  // Below an open overlay edges cannot be dragged, so the cursor does not promise it.
  const edge = overlay ? null : ctx.screen.edgeAt(event.x, event.y);
  const cursor = edge ? (edge.dir === 'h' ? 'ns-resize' : 'ew-resize') : 'default';
  ctx.canvas.style.cursor = `var(--cursor-${cursor}, ${cursor})`;
  if (overlay) {
    overlay.move?.(event);
    return;
  }
  updateTip(ctx, event);
  toArea(ctx, event);
}

/**
 * Answers whether the key was used; only then is it withheld from the browser and the page.
 */
function key(ctx: App, event: SuiteEvent): boolean {
  if (ctx.modal) {
    runModal(ctx, 'key', event);
    return true;
  }
  const overlay = ctx.overlays.at(-1);
  if (overlay?.lets?.(event)) return key(ctx, event);
  if (overlay) {
    overlay.key?.(event);
    return true;
  }
  if (held.entry && !endsEntry(event)) {
    entryKey(event);
    return true;
  }
  // The key that ends an entry is not swallowed: it goes on to the area, and to `lateKey` if the
  // space has no use for it.
  finishEntry(true);
  ctx.hideTip();
  return toArea(ctx, event) || lateKey(ctx, event, ctx.screen.areaAt(event.x, event.y));
}

function toArea(ctx: App, event: SuiteEvent): boolean {
  const area = ctx.screen.areaAt(event.x, event.y);
  // A window that is closed down to its header shows nothing that could be changed.
  if (!area || area.winx < 1 || area.winy < 1) return false;
  // The space's handler may count on its record, even if the area has not been drawn yet.
  ctx.spaceOf(area);
  return MW204.SPACES[area.type]?.event?.(ctx, area, event) ?? false;
}
