/*
 * Selects, moves and changes the keys and curves of an IPO window. Most tools first ask for the
 * chosen keys or curves, which depend on edit mode, then change the records in place, work out the
 * handles again where keys have moved, and report the change so that the scene follows. Motions
 * with the pointer set a modal on the context that receives the events until one of its functions
 * returns true. Duplicating and picking both go on into the same grab.
 */
import { calcHandles, evalCurve, insertKey } from '../anim/curves.ts';
import { frameChanged } from '../anim/evaluate.ts';
import type { HandleType, IpoCurve, Keyframe, Pair } from '../data/types.ts';
import type { Area } from '../frame/screen.ts';
import { copyRecord } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { numButtons } from '../ui/box.ts';
import { okee } from '../ui/messages.ts';
import { popupMenu } from '../ui/popup-menu.ts';
import { drawBorder } from '../view3d/border-tool.ts';
import { type IpoSpace, map, nearestPoint, type PickedPoint, shownCurves, shownIpo } from './space.ts';

const spaceOf = (area: Area) => area.space as IpoSpace;

/** The curves have changed: so has everything they move. */
function curvesChanged(ctx: Ctx): void {
  frameChanged(ctx);
  ctx.changed();
}

const chosenCurves = (ctx: Ctx, area: Area): IpoCurve[] => shownCurves(ctx, spaceOf(area)).filter(({ sel }) => sel);

/** What a tool works on: in edit mode the selected keys, else all keys of the selected curves. */
function chosenKeys(ctx: Ctx, area: Area): { curve: IpoCurve; key: Keyframe }[] {
  const { edit } = spaceOf(area);
  return chosenCurves(ctx, area).flatMap((curve) =>
    curve.bezt.filter(({ sel }) => sel || !edit).map((key) => ({ curve, key })),
  );
}

/** The right button selects a key or a curve, and dragging on moves it. */
export function pick(ctx: Ctx, area: Area, event: SuiteEvent): boolean {
  const space = spaceOf(area);
  // Outside edit mode this finds keys too, but then the curve of the key is what gets selected.
  const found = nearestPoint(ctx, area, event);
  if (!found) return false;
  const { curve, key, point } = found;
  if (space.edit) {
    // Without Shift the keys of all shown curves are cleared first, so the picked one remains
    // alone; with Shift it is switched and the others stay.
    if (!event.shift) for (const other of shownCurves(ctx, space)) for (const one of other.bezt) one.sel = false;
    key.sel = event.shift ? !key.sel : true;
  } else {
    if (!event.shift) for (const other of shownCurves(ctx, space)) other.sel = false;
    curve.sel = event.shift ? !curve.sel : true;
  }
  ctx.redraw(area);
  const { x, y } = event;
  ctx.modal = {
    move(now) {
      // Less than 4 pixels still counts as a click, so a slightly shaky press selects without
      // moving anything.
      if (Math.hypot(now.x - x, now.y - y) < 4) return false;
      ctx.modal = null;
      // Starts from the place of the press, so the first pixels of the motion are not lost. A
      // picked handle moves alone, while a picked key takes the whole selection along, and letting
      // go of the right button confirms.
      grab(ctx, area, { x, y }, { handle: point === 1 ? undefined : found, release: 2 });
      ctx.modal!.move?.(now);
      return false;
    },
    up: () => true,
  };
  return true;
}

/** Moves a handle; its partner stays in line with it, unless it is free. */
function moveHandle({ key, point }: PickedPoint, to: Pair): void {
  const other = point === 0 ? 2 : 0;
  const own = point === 0 ? 'h1' : 'h2';
  const partner = point === 0 ? 'h2' : 'h1';
  // Moving one automatic handle by hand makes both aligned; a vector handle becomes free by itself
  // and leaves its partner as it was.
  if (key[own] === 'auto') key.h1 = key.h2 = 'align';
  if (key[own] === 'vect') key[own] = 'free';
  const centre = key.vec[1];
  // A handle may not cross its key in time: with the key at frame 10, a left handle dragged to
  // frame 12 stops at 10.
  key.vec[point] = [point === 0 ? Math.min(to[0], centre[0]) : Math.max(to[0], centre[0]), to[1]];
  if (key[own] !== 'align' || key[partner] !== 'align') return;
  // The partner keeps its own length and turns to the opposite direction. With the key at (0, 0),
  // a left handle at (-3, -4) and a partner of length 10, dx and dy are 3 and 4, far is 5, and the
  // partner goes to (6, 8).
  const [dx, dy] = [centre[0] - key.vec[point][0], centre[1] - key.vec[point][1]];
  const length = Math.hypot(key.vec[other][0] - centre[0], key.vec[other][1] - centre[1]);
  // Avoids dividing by zero when the handle lies on the key; the partner then falls onto the key
  // as well.
  const far = Math.hypot(dx, dy) || 1;
  key.vec[other] = [centre[0] + (dx / far) * length, centre[1] + (dy / far) * length];
}

interface GrabOptions {
  /** Moves a single handle. */
  handle?: PickedPoint | undefined;
  /** The mouse button whose release confirms. */
  release?: number;
  /** Undoes what was done before the motion began. */
  onCancel?(): void;
}

/** Moves what is selected with the pointer: X and Y hold one direction, Ctrl keeps to whole frames. */
export function grab(
  ctx: Ctx,
  area: Area,
  from: { x: number; y: number },
  { handle, release = -1, onCancel }: GrabOptions = {},
): void {
  const space = spaceOf(area);
  const items = handle ? [handle] : chosenKeys(ctx, area);
  if (items.length === 0) return;
  // The view's scale is taken once, at the start of the motion.
  const to = map(area, space);
  const before = items.map(({ key }) => copyRecord(key));
  // A set, so a curve with many moved keys has its handles worked out once per step.
  const curves = new Set(items.map(({ curve }) => curve));
  let only: '' | 'x' | 'y' = '';
  let last = { ...from, ctrl: false };
  const putBack = () => {
    // Writes into the existing key records, which the curves still refer to. The copy is copied
    // again because the next step changes the points in place and would spoil the saved state.
    items.forEach(({ key }, at) => void Object.assign(key, copyRecord(before[at]!)));
  };
  const show = () => {
    for (const curve of curves) calcHandles(curve);
    curvesChanged(ctx);
  };
  const cancel = () => {
    putBack();
    // Runs before show, so the handles are worked out after added keys are gone again.
    onCancel?.();
    show();
  };
  const apply = () => {
    // Each step begins from the saved keys and applies the whole distance, so nothing adds up over
    // many small motions, and handle types that moveHandle changed are restored too.
    putBack();
    let dx = only === 'y' ? 0 : to.fx(last.x) - to.fx(from.x);
    const dy = only === 'x' ? 0 : to.fy(last.y) - to.fy(from.y);
    // Rounds the distance and not the resulting frame: a key at 10.5 moved by 2.6 frames goes to
    // 13.5.
    if (last.ctrl) dx = Math.round(dx);
    if (handle) {
      const [frame, value] = handle.key.vec[handle.point];
      moveHandle(handle, [frame + dx, value + dy]);
    } else
      for (const { key } of items)
        for (const point of key.vec) {
          // All three points shift alike, so the handles keep their place relative to the key.
          point[0] += dx;
          point[1] += dy;
        }
    show();
    return false;
  };
  ctx.modal = {
    move(event) {
      last = event;
      return apply();
    },
    // With the default of -1 no real button matches, so a motion begun by a key goes on until a
    // click or a closing key.
    up: ({ button }) => button === release,
    down({ button }) {
      // The left button confirms what is already applied; any other button puts the keys back.
      if (button === 0) return true;
      cancel();
      return true;
    },
    key({ key }) {
      if (key === 'X' || key === 'Y') {
        const axis = key === 'X' ? 'x' : 'y';
        // The same letter a second time frees the motion again.
        only = only === axis ? '' : axis;
        return apply();
      }
      if (key === 'ESC') cancel();
      return ['ESC', 'RET', 'PADENTER', 'SPACE'].includes(key ?? '');
    },
    cancel,
  };
}

/** Sets a key on the selected curves where the pointer is. */
export function addPoint(ctx: Ctx, area: Area, event: SuiteEvent): void {
  const to = map(area, spaceOf(area));
  const frame = Math.round(to.fx(event.x));
  const chosen = chosenCurves(ctx, area);
  // A single curve takes the height of the pointer. With several, each gets a key at its own
  // present value, as one height would rarely suit them all.
  for (const curve of chosen) insertKey(curve, frame, chosen.length > 1 ? evalCurve(curve, frame) : to.fy(event.y));
  curvesChanged(ctx);
}

/** On release of a drawn rectangle: keys, or curves with a key in it. */
function selectInside(
  ctx: Ctx,
  area: Area,
  border: { x1: number; y1: number; x2: number; y2: number },
  button: number,
): void {
  const space = spaceOf(area);
  const { fx, fy } = map(area, space);
  // Tests the key itself, the middle point of vec; handles do not count. The corners are turned
  // into frames and values, so x1 and y1 must be the lower ones.
  const isInside = ({ vec: [, [frame, value]] }: Keyframe) =>
    frame >= fx(border.x1) && frame <= fx(border.x2) && value >= fy(border.y1) && value <= fy(border.y2);
  for (const curve of shownCurves(ctx, space)) {
    if (space.edit) {
      // In edit mode the middle button deselects keys; whole curves can only be added.
      if (curve.sel) for (const key of curve.bezt) if (isInside(key)) key.sel = button !== 1;
    } else if (curve.bezt.some(isInside)) curve.sel = true;
  }
  ctx.redraw(area);
}

export const borderSelect = (ctx: Ctx, area: Area): void =>
  drawBorder(ctx, area, (border, button) => selectInside(ctx, area, border, button));

/** Everything, or nothing if anything was selected. */
export function selectAll(ctx: Ctx, area: Area): void {
  const space = spaceOf(area);
  const curves = shownCurves(ctx, space);
  const items = space.edit ? curves.filter(({ sel }) => sel).flatMap(({ bezt }) => bezt) : curves;
  const on = !items.some(({ sel }) => sel);
  for (const item of items) item.sel = on;
  ctx.redraw(area);
}

export async function remove(ctx: Ctx, area: Area): Promise<void> {
  const { edit } = spaceOf(area);
  // The keys are held by identity and gathered before the question, so the answer applies to what
  // was selected when it was asked.
  const chosen = new Set(chosenKeys(ctx, area).map(({ key }) => key));
  const ipo = shownIpo(ctx, spaceOf(area));
  if (!ipo || !(await okee(ctx, edit ? 'Erase selected keys' : 'Erase selected curves'))) return;
  for (const curve of ipo.curves) {
    curve.bezt = curve.bezt.filter((key) => !chosen.has(key));
    calcHandles(curve);
  }
  // Outside edit mode the emptied selected curves go too. Hidden curves keep their keys, as
  // chosenKeys does not see them, and so they stay.
  if (!edit) ipo.curves = ipo.curves.filter(({ sel, bezt }) => !sel || bezt.length > 0);
  curvesChanged(ctx);
}

export function duplicate(ctx: Ctx, area: Area): void {
  const items = chosenKeys(ctx, area);
  if (items.length === 0) return;
  const copies = new Set<Keyframe>();
  for (const { curve, key } of items) {
    const made = { ...copyRecord(key), sel: true };
    copies.add(made);
    curve.bezt.push(made);
    // The originals lose their selection so that grab takes the copies alone.
    key.sel = false;
  }
  // Needed before grab: outside edit mode chosenKeys would return all keys of the selected curves,
  // originals included.
  spaceOf(area).edit = true;
  const [x, y] = ctx.mouse;
  const onCancel = () => {
    // Takes the copies out again and selects the originals, when the motion is cancelled.
    for (const { curve, key } of items) {
      curve.bezt = curve.bezt.filter((one) => !copies.has(one));
      key.sel = true;
    }
  };
  grab(ctx, area, { x, y }, { onCancel });
}

/** Sets the handles of the selected keys; chosen again, aligned ones become free. */
export function setHandles(ctx: Ctx, area: Area, type: HandleType): void {
  const items = chosenKeys(ctx, area);
  // Freed only if both handles of all chosen keys are aligned already; in a mixed selection the
  // first call aligns them all.
  const again = type === 'align' && items.every(({ key }) => key.h1 === 'align' && key.h2 === 'align');
  for (const { curve, key } of items) {
    key.h1 = key.h2 = again ? 'free' : type;
    calcHandles(curve);
  }
  curvesChanged(ctx);
}

/**
 * In the order of the menu lines below, as the choice is used as an index.
 */
const modes = ['constant', 'linear', 'bezier'] as const;

export async function interpolationMenu(ctx: Ctx, area: Area): Promise<void> {
  const choice = await popupMenu(ctx, 'Ipo Type %t|Constant|Linear|Bezier');
  if (choice === null) return;
  for (const curve of chosenCurves(ctx, area)) curve.ipo = modes[choice]!;
  curvesChanged(ctx);
}

export function setExtrapolation(ctx: Ctx, area: Area, extrap: NonNullable<IpoCurve['extrap']>): void {
  for (const curve of chosenCurves(ctx, area)) curve.extrap = extrap;
  curvesChanged(ctx);
}

/** The middle button moves the view; with Ctrl it zooms around its middle. */
export function dragView(ctx: Ctx, area: Area, down: SuiteEvent): void {
  const space = spaceOf(area);
  const { x1, x2, y1, y2 } = space;
  // Built from the range at the press and not from space, which changes during the drag; otherwise
  // the motion would feed back on itself.
  const to = map(area, { x1, x2, y1, y2 });
  ctx.modal = {
    move({ x, y, ctrl }) {
      const [dx, dy] = [x - down.x, y - down.y];
      if (ctrl) {
        // The exponential keeps the range above zero however far the pointer goes: 100 pixels to
        // the right leave about 0.37 of the width.
        const [wide, tall] = [((x2 - x1) / 2) * Math.exp(-0.01 * dx), ((y2 - y1) / 2) * Math.exp(-0.01 * dy)];
        const [cx, cy] = [(x1 + x2) / 2, (y1 + y2) / 2];
        Object.assign(space, { x1: cx - wide, x2: cx + wide, y1: cy - tall, y2: cy + tall });
      } else {
        // The difference of two mapped positions turns a distance in pixels into one in frames,
        // without the offset of the view.
        const frames = to.fx(dx) - to.fx(0);
        const values = to.fy(dy) - to.fy(0);
        // Subtracted, so the curves go along with the pointer.
        Object.assign(space, { x1: x1 - frames, x2: x2 - frames, y1: y1 - values, y2: y2 - values });
      }
      ctx.redraw(area);
      return false;
    },
    up: () => true,
  };
}

export function zoom(ctx: Ctx, area: Area, factor: number): void {
  const space = spaceOf(area);
  for (const [low, high] of [
    ['x1', 'x2'],
    ['y1', 'y2'],
  ] as const) {
    // The middle stays where it is: with factor 1.25 a range of 0 to 100 becomes -12.5 to 112.5. A
    // factor above 1 therefore shows more.
    const middle = (space[low] + space[high]) / 2;
    const half = ((space[high] - space[low]) / 2) * factor;
    space[low] = middle - half;
    space[high] = middle + half;
  }
  ctx.redraw(area);
}

/** Frame and value of the selected key, to be typed exactly; of several keys, the value they all take. */
export async function keyNumbers(ctx: Ctx, area: Area): Promise<void> {
  const items = chosenKeys(ctx, area);
  const [first] = items;
  if (!first) return;
  const [frame, value] = first.key.vec[1];
  // For several keys the frame field is cut off, since one common frame would put keys of the same
  // curve on top of each other.
  const fields = [
    { label: 'Frame: ', value: frame, min: -18_000, max: 18_000, step: 1, prec: 2 },
    { label: 'Value: ', value, min: -100_000, max: 100_000, step: 0.1, prec: 3 },
  ].slice(items.length > 1 ? 1 : 0);
  const typed = await numButtons(ctx, items.length > 1 ? `${items.length} keys` : first.curve.name, fields);
  if (!typed) return;
  // Reversed so that the value comes first in both cases: 5 and 0.3 typed give value 0.3 and frame
  // 5, while 0.3 alone leaves toFrame undefined.
  const [toValue, toFrame] = [...typed].reverse();
  for (const { key, curve } of items) {
    // Worked out for each key before its points change. A missing frame gives a dx of 0, and the
    // handles move by the same distance as their key.
    const [dx, dy] = [(toFrame ?? key.vec[1][0]) - key.vec[1][0], toValue! - key.vec[1][1]];
    for (const point of key.vec) {
      point[0] += dx;
      point[1] += dy;
    }
    calcHandles(curve);
  }
  curvesChanged(ctx);
}
