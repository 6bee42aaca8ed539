/*
 * Registers the IPO window as a space: its starting view, its header buttons, its drawing and its
 * events. Pointer and key events are sorted here and passed to the functions that select, change
 * and show curves. The header buttons call many of the same functions as the keys, so both ways
 * have the same effect. What a window shows is kept in its area's space, while the copy buffer is
 * one for all of them.
 */
import type { IpoType } from '../anim/channels.ts';
import { frameChanged } from '../anim/evaluate.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { ICON } from '../raster/icons.ts';
import { COL } from '../ui/colours.ts';
import { browseIpo } from './browse.ts';
import { channelAt, drawIpo } from './draw.ts';
import * as space from './space.ts';
import * as tools from './tools.ts';

type IpoSpace = space.IpoSpace;

/**
 * Block type, icon name and tip, in the order of the header buttons.
 */
const types: [IpoType, string, string][] = [
  ['OB', 'object', 'Curves of the active object'],
  ['MA', 'material', 'Curves of its material'],
  ['WO', 'world', 'Curves of the world'],
  ['LA', 'lamp', 'Curves of the lamp'],
  ['CA', 'cameraData', 'Curves of the camera'],
  ['KE', 'key', 'Curves of the shape keys'],
];

/**
 * Looked up by key name with "Shift " in front when Shift is held. Ctrl and Alt never get this
 * far, as the event handler turns them away first.
 */
const keys: Record<string, (ctx: Ctx, area: Area) => unknown> = {
  HOME: space.viewAll,
  A: tools.selectAll,
  B: tools.borderSelect,
  C: space.copyCurves,
  'Shift D': tools.duplicate,
  G: (ctx, area) => tools.grab(ctx, area, { x: ctx.mouse[0], y: ctx.mouse[1] }),
  H: (ctx, area) => tools.setHandles(ctx, area, 'align'),
  'Shift H': (ctx, area) => tools.setHandles(ctx, area, 'auto'),
  N: tools.keyNumbers,
  P: space.pasteCurves,
  T: tools.interpolationMenu,
  V: (ctx, area) => tools.setHandles(ctx, area, 'vect'),
  X: tools.remove,
  DEL: tools.remove,
  TAB: toggleEdit,
  PADPLUS: (ctx, area) => tools.zoom(ctx, area, 0.8),
  PADMINUS: (ctx, area) => tools.zoom(ctx, area, 1.25),
};

function toggleEdit(ctx: Ctx, area: Area): void {
  const shown = area.space as IpoSpace;
  shown.edit = !shown.edit;
  ctx.redraw(area);
}

/** The pressed pointer takes the current frame along. */
function dragFrame(ctx: Ctx, area: Area, event: SuiteEvent): void {
  // Frames below 1 cannot be reached. The scene is updated when the rounded frame differs, so
  // small motions within one frame cost no new evaluation.
  const go = ({ x }: SuiteEvent) => {
    // act stays undefined for a key without an entry, and the result then tells the caller that
    // the event was not used.
    const frame = Math.max(1, Math.round(space.map(area, area.space).fx(x)));
    if (frame !== ctx.scene.cfra) {
      ctx.scene.cfra = frame;
      frameChanged(ctx);
    }
    return false;
  };
  // Called at once, so that a click without any motion already sets the frame.
  go(event);
  ctx.modal = { move: go, up: () => true };
}

function press(ctx: Ctx, area: Area, event: SuiteEvent): void {
  const shown = area.space as IpoSpace;
  // Right of cx2 lies the channel list, where a press selects by name; the middle button does
  // nothing there.
  if (event.x > space.map(area, shown).cx2) {
    const name = channelAt(area, shown, event.y);
    if (name && event.button !== 1) space.selectChannel(ctx, area, name, event.shift);
  } else if (event.button === 1) tools.dragView(ctx, area, event);
  else if (event.button === 2) {
    // Keys and handles go first, and a curve is looked for when none is near enough. Otherwise a
    // key could hardly be hit, as it lies on its curve.
    if (tools.pick(ctx, area, event)) return;
    const curve = space.curveAt(ctx, area, event);
    if (curve) space.selectChannel(ctx, area, curve.name, event.shift);
  } else if (event.ctrl) tools.addPoint(ctx, area, event);
  else dragFrame(ctx, area, event);
}

MW204.SPACES.ipo = {
  title: 'Ipo Window',
  // The first view takes in the animation range up to frame 100, with 5 frames to spare: a range
  // of 1 to 250 shows -4 to 105.
  create: (ctx): IpoSpace => ({
    blocktype: 'OB',
    x1: ctx.scene.r.sfra - 5,
    x2: Math.min(ctx.scene.r.efra, 100) + 5,
    y1: -6,
    y2: 6,
    edit: false,
    top: 0,
  }),
  header(ctx, area, block, start) {
    const shown = area.space as IpoSpace;
    let x = start - 8;
    block.quiet = true;
    // Moves x on by the width of the button plus the gap, so the order of the calls is the order
    // in the header.
    const icon = (name: string, act: () => unknown, tip: string, gap = 0) => {
      block.icon(ICON(name), x, 3, 21, 22, act, tip);
      x += 21 + gap;
    };
    icon('home', () => space.viewAll(ctx, area), 'Show all curves (HOMEKEY)', 8);
    for (const [type, name, tip] of types) {
      const set = (value: IpoType) => {
        shown.blocktype = value;
      };
      // The buttons of this row share one value, and rowValue is the type that each of them stands
      // for.
      const fields = { x, y: 3, w: 21, h: 22, get: () => shown.blocktype, set, rowValue: type, tip };
      block.add('ROW', { ...fields, icon: ICON(name) });
      x += 21;
    }
    x += 8;
    const tip = 'Edit single keys and their handles (TAB)';
    block.icontog({
      icon: ICON('handles'),
      x,
      y: 3,
      w: 21,
      h: 22,
      get: () => shown.edit,
      set: () => toggleEdit(ctx, area),
      tip,
    });
    x += 29;
    icon('copy', () => space.copyCurves(ctx, area), 'Copy the selected curves (C)');
    icon('paste', () => space.pasteCurves(ctx, area), 'Paste the copied curves (P)', 8);
    block.quiet = false;
    icon('extendConstant', () => tools.setExtrapolation(ctx, area, 'constant'), 'Beyond its keys a curve stays level');
    icon('extendLinear', () => tools.setExtrapolation(ctx, area, 'linear'), 'Beyond its keys a curve goes straight on');
    icon('cyclic', () => tools.setExtrapolation(ctx, area, 'cyclic'), 'The curve repeats');
    icon('cyclicOffset', () => tools.setExtrapolation(ctx, area, 'cyclicOffset'), 'It repeats from where it ended', 8);
    block.col = COL.GREY;
    block.but(
      'Type',
      x,
      3,
      44,
      22,
      () => void tools.interpolationMenu(ctx, area),
      'Steps, straight lines or curves (T)',
    );
    browseIpo(ctx, block, x + 52, shown);
  },
  draw: drawIpo,
  event(ctx, area, event) {
    const shown = area.space as IpoSpace;
    if (event.type === 'down') {
      press(ctx, area, event);
      return true;
    }
    if (event.type === 'wheel') {
      if (event.x > space.map(area, shown).cx2) {
        // May run past either end of the list; drawList limits it at the redraw.
        shown.top += event.button * 3;
        ctx.redraw(area);
      } else tools.zoom(ctx, area, event.button > 0 ? 1.15 : 1 / 1.15);
      return true;
    }
    if (event.type !== 'key' || event.ctrl || event.alt) return false;
    const act = keys[`${event.shift ? 'Shift ' : ''}${event.key}`];
    act?.(ctx, area);
    return act !== undefined;
  },
};

export const IpoEdit = { ...space, ...tools };
MW204.IpoEdit = IpoEdit;
/** Shared by all IPO windows. */
MW204.ipoCopyBuf = space.ipoCopyBuf;

/**
 * Tells the type checker of the two members that are set on MW204 above.
 */
declare module '../mw204.ts' {
  interface Suite {
    IpoEdit: typeof IpoEdit;
    ipoCopyBuf: typeof space.ipoCopyBuf;
  }
}
