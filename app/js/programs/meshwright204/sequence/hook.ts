/*
 * Runs the strip editor's window: it draws channels, strips and scale, or the film's picture in
 * preview, and turns mouse and key events into changes of view, current frame and selection.
 * Pixels and frames are converted by a mapping made from the area's space, so panning and zooming
 * only change that space and ask for a redraw. Drags work by leaving a handler in ctx.modal, which
 * gets the later moves. Importing the module enters the editor and the film's functions in MW204.
 */
import { clamp } from '#lib/numbers.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import { fitText, textWidth } from '../raster/font.ts';
import { ICON } from '../raster/icons.ts';
import type { Raster } from '../raster/raster.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { addMenu, cut, duplicate, erase, grab, labelOf, type Part } from './edit.ts';
import { clearImages, frameImage } from './frame-image.ts';
import { mapping, SCALE, type SequenceSpace } from './map.ts';
import { isEffect, type Strip, strEnd, stripsOf } from './strips.ts';

/**
 * Fits the view to the strips with 10 frames to spare at either side. Strips over frames 11 to 41
 * with the highest on channel 7 give x 1 to 51 and y 0 to 9. Without strips it takes the same
 * range as a new space, since the minimum of nothing would be Infinity.
 */
export function viewAll(ctx: Ctx, area: Area): void {
  const space = area.space as SequenceSpace;
  const strips = stripsOf(ctx.scene);
  if (strips.length === 0) Object.assign(space, { x1: 0, x2: ctx.scene.r.efra + 10, y1: 0, y2: 8 });
  else {
    const top = Math.max(...strips.map(({ machine }) => machine)) + 2;
    const [first, last] = [Math.min(...strips.map(({ start }) => start)), Math.max(...strips.map(strEnd))];
    Object.assign(space, { x1: first - 10, x2: last + 10, y1: 0, y2: Math.max(6, top) });
  }
  ctx.redraw(area);
}

/** The strip under the pointer, and which part of it. */
function hit(ctx: Ctx, area: Area, { x, y }: SuiteEvent): { strip: Strip; part: Part } | null {
  const map = mapping(area);
  const [frame, channel] = [map.fx(x), Math.floor(map.fy(y))];
  // The whole height of a channel counts, also the gaps that drawStrip leaves above and below a
  // strip. The end frame is included, so where two strips meet, the one earlier in the list is
  // found.
  const strip = stripsOf(ctx.scene).find(
    (one) => one.machine === channel && frame >= one.start && frame <= strEnd(one),
  );
  if (!strip) return null;
  // The ends are 6 pixels wide at any zoom, like the darker ones that drawStrip paints. The left
  // one is tested first, so a strip less than 6 pixels wide is all left end.
  const [left, right] = [x - map.x(strip.start) < 6, map.x(strEnd(strip)) - x < 6];
  return { strip, part: left ? 'left' : right ? 'right' : 'middle' };
}

/**
 * Only the strips that are not effects have an entry; the effects share the fallback colour in
 * drawStrip.
 */
const colours: Record<string, readonly [number, number, number]> = {
  image: [116, 150, 190],
  scene: [130, 176, 130],
  colour: [170, 170, 170],
};

function drawStrip(ctx: Ctx, area: Area, r: Raster, strip: Strip): void {
  const map = mapping(area);
  const [x1, x2] = [Math.round(map.x(strip.start)), Math.round(map.x(strEnd(strip))) - 1];
  const [y1, y2] = [Math.round(map.y(strip.machine + 0.1)), Math.round(map.y(strip.machine + 0.9))];
  const base = colours[strip.type] ?? [196, 156, 176];
  // The largest part of any base colour is 196 and the largest factor used is 1.3, which gives
  // 254.8, so no part passes 255.
  const shade = (by: number) => rgb(...(base.map((part) => part * by) as [number, number, number]));
  r.rect(x1, y1, x2 + 1, y2 + 1, shade(1));
  if (strip.type === 'colour')
    r.rect(
      x1 + 7,
      y1 + 3,
      Math.min(x2 - 6, x1 + 27),
      y2 - 2,
      rgb(...(strip.colour.map((part) => part * 255) as [number, number, number])),
    );
  r.hline(x1, x2, y2, shade(1.3));
  r.hline(x1, x2, y1, shade(0.6));
  // The ends can be taken by themselves.
  if (!isEffect(strip)) {
    r.rect(x1, y1, Math.min(x1 + 6, x2), y2 + 1, shade(0.8));
    r.rect(Math.max(x2 - 5, x1), y1, x2 + 1, y2 + 1, shade(0.8));
  }
  r.frame(x1, y1, x2, y2, strip.sel ? rgb(255, 255, 130) : rgb(0, 0, 0));
  const text = `${labelOf(strip.type)}${isEffect(strip) || strip.name === labelOf(strip.type) ? '' : `: ${strip.name}`}  ${strip.len}`;
  // The text starts right of the colour sample, which ends at 27, or of the end piece. When the
  // strip begins left of the window, the text stays at the window's edge so that it can still be
  // read.
  const from = Math.max(x1 + (strip.type === 'colour' ? 32 : 10), area.win.x1 + 4);
  if (y2 - y1 > 11)
    r.text('helv8', fitText('helv8', text, x2 - from - 8), from, Math.round((y1 + y2) / 2) - 3, rgb(0, 0, 0));
  if (!strip.inputs) return;
  // A line goes from the effect's lower edge to the upper edge of each strip it mixes, at the
  // effect's left end, even if that strip begins elsewhere.
  for (const input of stripsOf(ctx.scene).filter(({ id }) => strip.inputs!.includes(id)))
    r.line(x1 + 3, y1, x1 + 3, Math.round(map.y(input.machine + 0.9)), rgb(90, 40, 70), 0x3333);
}

function drawScale({ win, space, winx }: Area, r: Raster): void {
  const { x1, x2 } = space as SequenceSpace;
  const perFrame = winx / (x2 - x1);
  // The smallest step that puts the numbers more than 40 pixels apart: 900 pixels for 260 frames
  // are about 3.5 a frame, so 10 frames are too close and 25 are taken.
  const step = [1, 5, 10, 25, 50, 100, 250, 500, 1000].find((frames) => frames * perFrame > 40) ?? 2500;
  r.rect(win.x1, win.y1, win.x2 + 1, win.y1 + SCALE, rgb(140, 140, 140));
  // Starts at the first multiple of the step inside the view: from x1 = 12 with step 25 that is
  // 25.
  for (let frame = Math.ceil(x1 / step) * step; frame <= x2; frame += step) {
    const x = Math.round(win.x1 + (frame - x1) * perFrame);
    r.vline(x, win.y1 + SCALE, win.y2, rgb(102, 102, 102));
    r.text('helv8', String(frame), x - textWidth('helv8', String(frame)) / 2, win.y1 + 5, rgb(0, 0, 0));
  }
}

/** The picture of the current frame, as large as there is room for it. */
function drawPreview(ctx: Ctx, { win, winx, winy }: Area, r: Raster): void {
  const { xsch, ysch, xasp, yasp } = ctx.scene.r;
  const aspect = (xsch * xasp) / (ysch * yasp);
  // The frame's height with square pixels, held between 16 and 240 so that a preview stays quick
  // to render. A scene of 1920 by 1080 is asked for at 427 by 240.
  const h = Math.max(16, Math.min(240, Math.round(xsch / aspect)));
  const image = frameImage(ctx, ctx.scene.cfra, Math.round(h * aspect), h);
  r.rect(win.x1, win.y1, win.x2 + 1, win.y2 + 1, rgb(60, 60, 60));
  if (!image) {
    r.text('helv12', 'No strip at this frame', win.x1 + 12, win.y2 - 20, rgb(200, 200, 200));
    return;
  }
  // Leaves 6 pixels free on each side and never enlarges more than twice.
  const zoom = Math.max(0.1, Math.min((winx - 12) / image.w, (winy - 12) / image.h, 2));
  const [w, height] = [image.w * zoom, image.h * zoom];
  r.blit(image, win.x1 + (winx - w) / 2, win.y1 + (winy - height) / 2, zoom);
}

/**
 * Pans, or zooms while Ctrl is held; the key is read at every move, so one drag can change between
 * them. Each move is measured from the one before, which is why x and y are set anew at its end.
 */
function navigate(ctx: Ctx, area: Area, from: SuiteEvent): void {
  const space = area.space as SequenceSpace;
  let { x, y } = from;
  ctx.modal = {
    move(event) {
      const [width, height] = [space.x2 - space.x1, space.y2 - space.y1];
      if (event.ctrl) {
        // Each pixel changes the range by one per cent: 70 pixels to the right multiply the width
        // by about 0.5, so half as many frames are shown.
        const [byX, byY] = [1.01 ** (x - event.x), 1.01 ** (y - event.y)];
        const middle = (space.x1 + space.x2) / 2;
        const wide = clamp(width * byX, 10, 30_000) / 2;
        // Frames grow or shrink about the middle of the view, channels from the lower edge, which
        // stays where it is.
        Object.assign(space, { x1: middle - wide, x2: middle + wide, y2: space.y1 + clamp(height * byY, 3, 40) });
      } else {
        const frames = ((event.x - x) / area.winx) * width;
        // Taking no more than y1 away keeps the lower edge from going below channel 0. Both edges
        // move by the same amount, so the range keeps its height.
        const channels = Math.min(space.y1, ((event.y - y) / area.winy) * height);
        Object.assign(space, {
          x1: space.x1 - frames,
          x2: space.x2 - frames,
          y1: space.y1 - channels,
          y2: space.y2 - channels,
        });
      }
      ({ x, y } = event);
      ctx.redraw(area);
      return false;
    },
    up: () => true,
  };
}

/** The left button takes the current frame along, the right one selects and moves strips. */
function press(ctx: Ctx, area: Area, event: SuiteEvent): boolean {
  if (event.button === 1) {
    navigate(ctx, area, event);
    return true;
  }
  // In preview there are no strips to take hold of, so the right button moves the current frame as
  // well.
  if ((area.space as SequenceSpace).preview || event.button === 0) {
    const to = ({ x }: SuiteEvent) => {
      ctx.scene.cfra = clamp(Math.floor(mapping(area).fx(x)), 1, 18_000);
      MW204.Anim?.frameChanged(ctx);
      ctx.redrawAll();
      return false;
    };
    // The press itself counts as the first move, so a click without a drag already sets the frame.
    to(event);
    ctx.modal = { move: to, up: () => true };
    return true;
  }
  const found = hit(ctx, area, event);
  const strips = stripsOf(ctx.scene);
  const select = !event.shift || !found?.strip.sel;
  // A plain press on the middle of a selected strip keeps the others selected, so that they can be
  // dragged together. On an end, on another strip or on nothing, the old selection goes. With
  // Shift only the strip that was hit changes.
  if (!event.shift && !(found?.strip.sel && found.part === 'middle')) for (const strip of strips) strip.sel = false;
  if (found) {
    found.strip.sel = select;
    dragOn(ctx, area, event, found.part);
  }
  ctx.redrawAll();
  return true;
}

function dragOn(ctx: Ctx, area: Area, { x, y, button }: SuiteEvent, part: Part): void {
  ctx.modal = {
    move(event) {
      // Up to 4 pixels still count as a click. Past that, grab is given the place of the press, so
      // the way already gone is not lost, and the same event is passed on to the handler that is
      // in ctx.modal by then.
      if (Math.hypot(event.x - x, event.y - y) <= 4) return false;
      grab(ctx, area, { part, from: [x, y], release: button });
      ctx.modal?.move?.(event);
      return false;
    },
    up: () => true,
  };
}

/**
 * Looked up by the key's name, with "Shift " before it when Shift is held. Shift with G has no
 * entry and so does nothing.
 */
const keys: Record<string, (ctx: Ctx, area: Area) => unknown> = {
  HOME: viewAll,
  G: (ctx, area) => grab(ctx, area),
  X: erase,
  DEL: erase,
  K: cut,
  SPACE: addMenu,
  'Shift A': addMenu,
  'Shift D': duplicate,
  A(ctx) {
    const strips = stripsOf(ctx.scene);
    // If even one strip is selected, all are deselected; only from none does the key select all.
    const on = !strips.some(({ sel }) => sel);
    for (const strip of strips) strip.sel = on;
    ctx.redrawAll();
  },
};

function header(ctx: Ctx, area: Area, block: Block, x: number): void {
  const space = area.space as SequenceSpace;
  block.quiet = true;
  block.icon(ICON('home'), x, 3, 21, 22, () => viewAll(ctx, area), 'Home (HOMEKEY)');
  const preview = (on: boolean) => {
    space.preview = on;
  };
  block.icontog({
    icon: ICON('imageData'),
    x: x + 25,
    y: 3,
    w: 21,
    h: 22,
    get: () => space.preview,
    set: preview,
    tip: 'Toggles image display',
  });
  // Makes up a middle button press at the pointer, so that a drag begun on the icon goes through
  // the same code as one in the window.
  const held = (ctrl: boolean) => () => {
    const [px, py] = ctx.mouse;
    navigate(ctx, area, { type: 'down', x: px, y: py, button: 1, shift: false, ctrl, alt: false });
  };
  block.icon(ICON('panView'), x + 50, 3, 21, 22, held(false), 'Translate view (MiddleMouse)');
  block.icon(ICON('zoomView'), x + 71, 3, 21, 22, held(true), 'Zoom view (CTRL+MiddleMouse)');
  block.col = COL.GREY;
  const clear = () => {
    clearImages();
    ctx.redrawType('seq');
  };
  block.but('Clear', x + 100, 3, 60, 22, clear, 'Forces a clear of all buffered images in memory');
  block.but('Add', x + 164, 3, 50, 22, () => addMenu(ctx, area), 'Add a strip (SPACE)');
  block.quiet = false;
  const { r } = ctx.scene;
  const render = (on: boolean) => {
    r.doSequence = on;
  };
  block.tog({
    label: 'Do Sequence',
    x: x + 222,
    y: 3,
    w: 90,
    h: 22,
    get: () => r.doSequence,
    set: render,
    tip: 'Rendering makes pictures of the strips',
  });
}

MW204.SPACES.seq = {
  title: 'Sequence Editor',
  create: (ctx): SequenceSpace => ({ x1: 0, x2: ctx.scene.r.efra + 10, y1: 0, y2: 8, preview: false }),
  header,
  draw(ctx, area, r) {
    const { win } = area;
    if ((area.space as SequenceSpace).preview) {
      drawPreview(ctx, area, r);
      return;
    }
    r.rect(win.x1, win.y1, win.x2 + 1, win.y2 + 1, rgb(120, 120, 120));
    const { y1, y2 } = area.space as SequenceSpace;
    const map = mapping(area);
    for (let channel = Math.floor(y1); channel <= y2; channel++) {
      const line = Math.round(map.y(channel));
      if (channel % 2 === 0) r.rect(win.x1, line, win.x2 + 1, map.y(channel + 1), rgb(127, 127, 127));
      r.hline(win.x1, win.x2, line, rgb(102, 102, 102));
    }
    drawScale(area, r);
    // The scale is painted over channel bands that reach below it, and the clip then keeps the
    // strips off it. The current frame's line comes after the clip is lifted, so it crosses both.
    r.pushClip(win.x1, win.y1 + SCALE, win.x2, win.y2);
    for (const strip of stripsOf(ctx.scene)) drawStrip(ctx, area, r, strip);
    r.popClip();
    const now = Math.round(map.x(ctx.scene.cfra));
    r.rect(now, win.y1, now + 2, win.y2 + 1, rgb(60, 200, 60));
  },
  event(ctx, area, event) {
    if (event.type === 'down') return press(ctx, area, event);
    if (event.type === 'wheel') {
      const space = area.space as SequenceSpace;
      // The frame under the pointer stays in place: with 0 to 260 shown and the pointer at 100, a
      // factor of 1.2 gives -20 to 292. A step that would leave 5 frames or fewer is not taken.
      const at = mapping(area).fx(event.x);
      const by = event.button > 0 ? 1.2 : 1 / 1.2;
      if ((space.x2 - space.x1) * by > 5)
        Object.assign(space, { x1: at + (space.x1 - at) * by, x2: at + (space.x2 - at) * by });
      ctx.redraw(area);
      return true;
    }
    if (event.type !== 'key' || event.ctrl || event.alt) return false;
    const act = keys[`${event.shift ? 'Shift ' : ''}${event.key}`];
    act?.(ctx, area);
    // Tells whether the key has an entry, whatever its action did or returned.
    return act !== undefined;
  },
};

/** The film made of strips, as the renderer asks for it. */
export const Sequence = { frameImage, clearImages, viewAll };
MW204.Sequence = Sequence;

/**
 * The field is optional, so code that reaches the film through MW204 has to allow for its absence.
 */
declare module '../mw204.ts' {
  interface Suite {
    Sequence?: typeof Sequence;
  }
}
