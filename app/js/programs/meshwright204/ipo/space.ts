/*
 * Holds the state of an IPO window and the basics that drawing and tools build on. The block type
 * leads to an owner, the owner to its curve data, and hidden curves are left out of what is shown.
 * One mapping turns frames and values into pixels and back for both drawing and picking. Selecting
 * a channel or pasting makes sure that the owner has curve data first.
 */
import type { IpoType } from '../anim/channels.ts';
import { evalCurve } from '../anim/curves.ts';
import { curveOf, ensureIpo, type IpoOwner, setFrame } from '../anim/evaluate.ts';
import type { Ipo, IpoCurve, Keyframe, Mesh } from '../data/types.ts';
import type { Area } from '../frame/screen.ts';
import { copyRecord } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import { activeMaterial } from '../shading/materials.ts';
import { error } from '../ui/messages.ts';

/** What an IPO window remembers: whose curves it shows, and from where to where. */
export interface IpoSpace {
  blocktype: IpoType;
  /**
   * Frames at the left and right edge of the curve area, then values at its bottom and top. Each
   * pair must differ, as map divides by the distance.
   */
  x1: number;
  x2: number;
  y1: number;
  y2: number;
  /** Single keys and handles are picked in place of whole curves. */
  edit: boolean;
  /** The first channel of the list that is shown. */
  top: number;
}
export type Range = Pick<IpoSpace, 'x1' | 'x2' | 'y1' | 'y2'>;

/** The channel list at the right and the frame scale at the bottom, in pixels. */
export const LIST = 66;
export const SCALE = 16;

/** The curves that were copied last. */
export const ipoCopyBuf: { type: IpoType; curves: IpoCurve[] } = { type: 'OB', curves: [] };

export function owner(ctx: Ctx, type: IpoType): IpoOwner | null {
  const object = MW204.Buts.activeOb(ctx);
  const data = object?.data as unknown as IpoOwner | undefined;
  // Functions instead of values, so that just the asked one is evaluated. The active object's data
  // is read as a lamp, camera or mesh after its type has been checked.
  const owners: Record<IpoType, () => IpoOwner | null | undefined> = {
    OB: () => object,
    MA: () => activeMaterial(ctx),
    WO: () => ctx.scene.world,
    LA: () => (object?.type === 'lamp' ? data : null),
    CA: () => (object?.type === 'camera' ? data : null),
    KE: () => (object?.type === 'mesh' ? (data as unknown as Mesh).key : null),
  };
  return owners[type]() ?? null;
}

export const shownIpo = (ctx: Ctx, space: IpoSpace): Ipo | null => owner(ctx, space.blocktype)?.ipo ?? null;
export const shownCurves = (ctx: Ctx, space: IpoSpace): IpoCurve[] =>
  (shownIpo(ctx, space)?.curves ?? []).filter(({ hide }) => !hide);

/** From frames and values to pixels and back. */
export function map({ win }: Pick<Area, 'win'>, space: Range) {
  // With win.x1 at 0 and win.x2 at 466, cx2 is 400; if the view runs from frame 0 to 100, a frame
  // is 4 pixels wide, frame 25 lies at x 100, and fx(100) gives 25 again.
  const cx2 = win.x2 - LIST;
  const low = win.y1 + SCALE;
  const wide = (cx2 - win.x1) / (space.x2 - space.x1);
  const tall = (win.y2 - low) / (space.y2 - space.y1);
  return {
    cx2,
    x: (frame: number) => win.x1 + (frame - space.x1) * wide,
    y: (value: number) => low + (value - space.y1) * tall,
    fx: (px: number) => space.x1 + (px - win.x1) / wide,
    fy: (py: number) => space.y1 + (py - low) / tall,
  };
}

export function selectChannel(ctx: Ctx, area: Area, name: string, extend: boolean): void {
  const { blocktype } = area.space as IpoSpace;
  const owned = owner(ctx, blocktype);
  if (!owned) return;
  const ipo = ensureIpo(ctx, owned, blocktype);
  const curve = curveOf(ipo, name, true);
  // With extend the channel is switched and the others stay; without it this curve alone ends up
  // selected, hidden curves included.
  if (extend) curve.sel = !curve.sel;
  else for (const other of ipo.curves) other.sel = other === curve;
  ctx.redrawAll();
}

export function copyCurves(ctx: Ctx, area: Area): void {
  const space = area.space as IpoSpace;
  const chosen = shownCurves(ctx, space).filter(({ sel, bezt }) => sel && bezt.length > 0);
  // The buffer object is filled in place because MW204 refers to the same object; a new one would
  // not be seen there.
  ipoCopyBuf.type = space.blocktype;
  ipoCopyBuf.curves = chosen.map((curve) => copyRecord(curve));
  if (chosen.length === 0) error(ctx, 'No curves selected');
}

export function pasteCurves(ctx: Ctx, area: Area): void {
  const { blocktype } = area.space as IpoSpace;
  const { type, curves } = ipoCopyBuf;
  if (curves.length === 0) error(ctx, 'Copybuf is empty');
  else if (type !== blocktype) error(ctx, 'Incompatible paste');
  else {
    const owned = owner(ctx, blocktype);
    if (!owned) return;
    const ipo = ensureIpo(ctx, owned, blocktype);
    // Copied once more for each paste, so that two owners never share keys. The whole record goes
    // over the existing curve, its selection included.
    for (const curve of curves) Object.assign(curveOf(ipo, curve.name, true), copyRecord(curve));
    setFrame(ctx, ctx.scene.cfra);
    ctx.changed();
  }
}

export function viewAll(ctx: Ctx, area: Area): void {
  const space = area.space as IpoSpace;
  // All three points of each key count, so the handles fit into the view too.
  const points = shownCurves(ctx, space).flatMap(({ bezt }) => bezt.flatMap(({ vec }) => vec));
  const { sfra, efra } = ctx.scene.r;
  const none = points.length === 0;
  const [frames, values] = [points.map(([frame]) => frame), points.map(([, value]) => value)];
  let [x1, x2] = none ? [sfra, efra] : [Math.min(...frames), Math.max(...frames)];
  let [y1, y2] = none ? [-1, 1] : [Math.min(...values), Math.max(...values)];
  // Widens a short range, which for a single key would be zero. One key at frame 20 gives 15 to
  // 25, and with the margin of 8 percent 14.2 to 25.8.
  if (x2 - x1 < 10) [x1, x2] = [x1 - 5, x2 + 5];
  if (y2 - y1 < 0.5) [y1, y2] = [y1 - 0.5, y2 + 0.5];
  const [aside, above] = [(x2 - x1) * 0.08, (y2 - y1) * 0.15];
  Object.assign(space, { x1: x1 - aside, x2: x2 + aside, y1: y1 - above, y2: y2 + above });
  ctx.redraw(area);
}

export interface PickedPoint {
  curve: IpoCurve;
  key: Keyframe;
  /** 0 the left handle, 1 the key, 2 the right handle. */
  point: 0 | 1 | 2;
}

/** The key or handle nearest to the pointer. */
export function nearestPoint(ctx: Ctx, area: Area, event: { x: number; y: number }): PickedPoint | null {
  const space = area.space as IpoSpace;
  const to = map(area, space);
  let best: PickedPoint | null = null;
  let limit = 12;
  for (const curve of shownCurves(ctx, space)) {
    // In edit mode only selected curves offer their keys, as only they show handles.
    if (space.edit && !curve.sel) continue;
    const points = space.edit && curve.ipo === 'bezier' ? ([0, 1, 2] as const) : ([1] as const);
    for (const key of curve.bezt) {
      for (const point of points) {
        const [frame, value] = key.vec[point];
        // A handle counts as one pixel farther away, so the key wins where they lie on each other.
        const far = Math.hypot(to.x(frame) - event.x, to.y(value) - event.y) + Number(point !== 1);
        if (far >= limit) continue;
        // The limit shrinks with each hit, which leaves the nearest point; of equally near ones
        // the first is kept.
        limit = far;
        best = { curve, key, point };
      }
    }
  }
  return best;
}

export function curveAt(ctx: Ctx, area: Area, event: { x: number; y: number }): IpoCurve | null {
  const space = area.space as IpoSpace;
  const to = map(area, space);
  let best: IpoCurve | null = null;
  let limit = 8;
  for (const curve of shownCurves(ctx, space)) {
    if (curve.bezt.length === 0) continue;
    // Measured straight up or down at the pointer's frame, not to the nearest part of the curve,
    // so a steep curve has to be hit more exactly.
    const far = Math.abs(to.y(evalCurve(curve, to.fx(event.x))) - event.y);
    if (far >= limit) continue;
    limit = far;
    best = curve;
  }
  return best;
}
