/*
 * Runs an interactive grab, turn, resize, shear or warp of the selected points or objects, from
 * the key that begins it to its confirmation or cancelling. Starting one collects the selection
 * with its original values and puts a tool in `ctx.modal`, which then gets the pointer and key
 * events. Input changes the tool's state, and an update turns that state into one transform and
 * applies it to the saved originals, so repeated updates do not add up. Confirming keeps what the
 * last update wrote, while cancelling writes the originals back.
 */
import { clamp } from '#lib/numbers.ts';
import { localMatrix, parentEffect, whereIs } from '../data/data.ts';
import { snapMenu } from '../edit/commands.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import {
  add,
  apply,
  applyTurn,
  axisOf,
  dot,
  fromTurn,
  invert,
  length,
  type Mat4,
  multiply,
  normalize,
  placeOf,
  scale,
  sub,
  translation,
  type Vec3,
} from '../math.ts';
import { MW204 } from '../mw204.ts';
import { nothingSelected } from '../ui/messages.ts';
import { C } from '../view3d/colours.ts';
import { project, setMatrices } from '../view3d/matrices.ts';
import { circlePix } from '../view3d/shapes.ts';
import type { View } from '../view3d/view.ts';
import {
  collect,
  decompose,
  type ObjectItem,
  pivotOf,
  pointXform,
  propWeights,
  restore,
  selectedObjects,
  slerpIdent,
  type Transform,
  type TransformData,
  type TransformType,
} from './items.ts';
import { axisUnder, type Constraint, type Motion, transformOf, turnOf, warper } from './motion.ts';

interface StartOptions {
  /** Where the motion is measured from. */
  mouse?: readonly [number, number];
  /** The mouse button whose release confirms. */
  releaseButton?: number;
  /** Undoes what was done before the motion began. */
  onCancel?(): void;
}

const AXES = ['X', 'Y', 'Z'];

/** Begins to move, turn or size what is selected; answers whether there was anything. */
export function startTransform(ctx: Ctx, area: Area, type: TransformType, options: StartOptions = {}): boolean {
  const view = setMatrices(ctx, area);
  const data = collect(ctx, view);
  // In edit mode the unselected points are collected too, with `w` 0, so the number of items does
  // not tell whether anything is selected.
  const any = data.mode === 'edit' ? data.items.some(({ w }) => w === 1) : data.items.length > 0;
  if (!any) return false;
  ctx.modal = new TransformTool(ctx, view, data, type, options);
  return true;
}

/**
 * `end` and `giveUp` answer true, and the handlers pass that on to say that the tool is over. The
 * class does not clear `ctx.modal` itself.
 */
class TransformTool {
  private readonly ctx: Ctx;
  private readonly view: View;
  private readonly data: TransformData;
  private readonly pivot: Vec3;
  private readonly options: StartOptions;
  private type: TransformType;
  private start: [number, number];
  private mouse: [number, number];
  /** The pointer slowed down by Shift. */
  private at: [number, number];
  private angle = 0;
  private constraint: Constraint = null;
  /**
   * One text for each axis; `field` tells which of them the keys edit.
   */
  private typed: string[] = ['', '', ''];
  private field = 0;
  private snap = false;

  constructor(ctx: Ctx, view: View, data: TransformData, type: TransformType, options: StartOptions) {
    this.ctx = ctx;
    this.view = view;
    this.data = data;
    this.type = type;
    // Taken once from the original places, so the pivot stays put while the selection moves.
    this.pivot = pivotOf(ctx, view, data);
    this.options = options;
    this.start = [...(options.mouse ?? ctx.mouse)] as [number, number];
    this.mouse = [...this.start];
    this.at = [...this.start];
    // The circle's radius on the screen is found by projecting a point that lies `propSize` to the
    // right of the pivot. The size is read at each drawing, so the circle follows its changes;
    // `finish` removes the callback.
    view._marks = (r) => {
      const centre = project(view, this.pivot);
      if (!centre || !ctx.G.f.proportional || data.mode !== 'edit') return;
      const rim = project(view, add(this.pivot, scale(axisOf(view.viewinv, 0), ctx.G.propSize)));
      if (rim) circlePix(r, centre[0], centre[1], Math.abs(rim[0] - centre[0]), C.WHITE, 0x0fff);
    };
    // Must come before the first update: `collect` gives unselected points a share of 0, whatever
    // the proportional setting is.
    propWeights(ctx, data, ctx.G.propSize);
    this.update();
  }

  move(event: SuiteEvent): boolean {
    const slow = event.shift ? 0.1 : 1;
    const before = [...this.at] as [number, number];
    // Only the step since the last event is slowed, so pressing or releasing Shift midway causes
    // no jump: 50 pixels with Shift move `at` by 5.
    this.at = [before[0] + (event.x - this.mouse[0]) * slow, before[1] + (event.y - this.mouse[1]) * slow];
    this.mouse = [event.x, event.y];
    this.snap = event.ctrl;
    const centre = project(this.view, this.pivot);
    if (centre) {
      const bearing = ([x, y]: readonly [number, number]) => Math.atan2(y - centre[1], x - centre[0]);
      const step = bearing(this.at) - bearing(before);
      // Takes the short way round where the bearing jumps from 180 to -180 degrees. From 179 to
      // -179 the raw step is -358, and taking away -1 round leaves 2. The sum can thus grow past a
      // full round.
      this.angle += step - 2 * Math.PI * Math.round(step / (2 * Math.PI));
    }
    this.update();
    return false;
  }

  down(event: SuiteEvent): boolean {
    if (event.button === 1) {
      const [dx, dy] = [this.at[0] - this.start[0], this.at[1] - this.start[1]];
      // The axis is guessed from the motion so far; a second press frees the motion again.
      this.constraint = this.constraint ? null : [axisUnder(this.view, this.pivot, dx, dy)];
      this.update();
      return false;
    }
    if (event.button === 0) return this.end();
    return this.giveUp();
  }

  up(event: SuiteEvent): boolean {
    // Without a `releaseButton` no release matches, and the tool goes on until a click or a key
    // ends it.
    return event.button === this.options.releaseButton && this.end();
  }

  wheel(event: SuiteEvent): boolean {
    this.resizeCircle(event.button < 0 ? 1.15 : 1 / 1.15);
    return false;
  }

  key(event: SuiteEvent): boolean {
    const { key = '', char = '', shift } = event;
    if (key === 'ESC') return this.giveUp();
    if (['RET', 'PADENTER', 'SPACE'].includes(key)) return this.end();
    // By the keys, whatever letters the keyboard layout has there.
    const digit = /^(?:PAD)?(\d)$/.exec(key)?.[1] ?? (/PERIOD|COMMA/.test(key) || char === '.' ? '.' : '');
    const axis = AXES.indexOf(key);
    if (axis >= 0 && !event.ctrl) {
      // With Shift the named axis is the one left out: Shift and X give [1, 2], the plane of Y and
      // Z.
      const wanted = shift ? [0, 1, 2].filter((other) => other !== axis) : [axis];
      // Compared as text because two arrays with the same numbers are not equal. The same key
      // pressed again lifts the constraint.
      this.constraint = String(wanted) === String(this.constraint) ? null : wanted;
    } else if (key === 'TAB' && this.type === 'grab' && this.constraint?.length !== 1)
      this.field = (this.field + 1) % 3;
    else if (key === 'BACKSPACE') this.typed[this.field] = this.typed[this.field]!.slice(0, -1);
    else if (digit) this.typed[this.field] += digit;
    else if (char === '-' && !(key === 'PADMINUS' && this.ctx.G.f.proportional)) {
      // Minus switches the sign wherever the typing stands: "12" becomes "-12", and then "12"
      // again.
      const text = this.typed[this.field]!;
      this.typed[this.field] = text.startsWith('-') ? text.slice(1) : `-${text}`;
    } else if (key === 'PADPLUS') this.resizeCircle(1.15);
    else if (key === 'PADMINUS') this.resizeCircle(1 / 1.15);
    else if (key === 'O') {
      const { f } = this.ctx.G;
      if (shift) f.propSmooth = !f.propSmooth;
      else f.proportional = !f.proportional;
      // The shares depend on both switches, so they are worked out anew before the update below
      // uses them.
      propWeights(this.ctx, this.data, this.ctx.G.propSize);
    } else if (key === 'G') this.change('grab');
    else if (key === 'R') this.change('rot');
    else if (key === 'S') this.change('size');
    this.update();
    return false;
  }

  cancel(): void {
    // The originals go back first, since `onCancel` undoes something that was done before they
    // were collected.
    restore(this.data);
    this.options.onCancel?.();
    this.finish();
  }

  private change(type: TransformType): void {
    // The new kind of motion begins from the untouched originals and from where the pointer is
    // now. The constraint is kept, but angle and typed numbers start afresh. `key` runs the update
    // afterwards.
    restore(this.data);
    this.type = type;
    this.start = [...this.at];
    this.angle = 0;
    this.typed = ['', '', ''];
    this.field = 0;
  }

  private resizeCircle(factor: number): void {
    const { ctx } = this;
    if (!ctx.G.f.proportional) return;
    ctx.G.propSize = clamp(ctx.G.propSize * factor, 0.01, 1000);
    // Each point keeps its distance once that is measured, so a new radius costs only the
    // fall-off.
    propWeights(ctx, this.data, ctx.G.propSize);
    this.update();
  }

  private giveUp(): true {
    this.cancel();
    return true;
  }

  private end(): true {
    // Nothing is left to write here, as the last update has already put everything in place.
    this.ctx.touched = true;
    this.finish();
    return true;
  }

  private finish(): void {
    this.view.readout = '';
    this.view._marks = null;
    if (this.ctx.G.editMesh) this.ctx.G.editMesh.stamp++;
    this.ctx.redrawAll();
  }

  private update(): void {
    const { ctx, view, data, pivot, constraint } = this;
    // An empty text or a lone minus counts as nothing typed and leaves the pointer in charge. Text
    // that is no number, such as "1.2.3", becomes 0.
    const numbers = this.typed.map((text) => (text === '' || text === '-' ? null : Number(text) || 0));
    // Where one number is enough, the motion code reads it from the first place, whichever field
    // it was typed in: "5" in field 1 becomes [5, null, null]. A grab that is free or in a plane
    // takes all three.
    const typed = constraint?.length === 1 || this.type !== 'grab' ? [numbers[this.field]!, null, null] : numbers;
    const motion: Motion = {
      view,
      pivot,
      start: this.start,
      mouse: this.at,
      constraint,
      typed,
      snap: this.snap,
      angle: this.angle,
    };
    const transform = transformOf(this.type, motion);
    if (data.mode === 'edit') movePoints(ctx, data.items, transform, pivot, view);
    else for (const item of data.items) moveObject(item, transform, pivot, view);
    view.readout = this.readout(transform, motion);
    ctx.redrawAll();
  }

  private readout({ type, delta, size, fac }: Transform, motion: Motion): string {
    const { constraint, typed, field } = this;
    const along = constraint ? `   along ${constraint.map((axis) => AXES[axis]).join(' and ')}` : '';
    const typing = typed[field] ? `   [${typed[field]}]` : '';
    const fixed = (value: number) => value.toFixed(3);
    const texts: Record<TransformType, () => string> = {
      grab: () =>
        `Dx: ${fixed(delta[0])}   Dy: ${fixed(delta[1])}   Dz: ${fixed(delta[2])}   (${fixed(length(delta))})`,
      rot: () => `Rot: ${turnOf(motion).degrees.toFixed(2)}`,
      size: () => `Size X: ${fixed(size[0])}   Y: ${fixed(size[1])}   Z: ${fixed(size[2])}`,
      shear: () => `Shear: ${fixed(fac)}`,
      warp: () => `Warp: ${fac.toFixed(2)}`,
    };
    return texts[type]() + along + typing;
  }
}

function movePoints(
  ctx: Ctx,
  items: Extract<TransformData, { mode: 'edit' }>['items'],
  transform: Transform,
  pivot: Vec3,
  view: View,
): void {
  const { obedit, editMesh } = ctx.G;
  if (!obedit) return;
  // The motion is worked out in the world, but points are stored in the object's own space.
  const back = invert(obedit.obmat);
  const chosen = items.filter(({ w }) => w === 1).map(({ world }) => world);
  // The selected points alone set the width and middle of the bend; others follow by their share
  // `f`.
  const bend = transform.type === 'warp' ? warper(view, chosen, transform.fac) : null;
  for (const { p, co, world, f, apply: write } of items) {
    const to = bend ? bend(world, f) : pointXform(transform, world, pivot, view, f);
    // A point without a share gets its exact original back. This spares it the rounding of two
    // matrices, and returns a point that the shrinking circle has just let go.
    const place = f === 0 ? ([...co] as Vec3) : apply(back, to);
    if (write) write(place);
    else p.co = place;
  }
  if (editMesh) editMesh.stamp++;
}

/** Objects move as a whole: their place as a point, their own turn and size besides. */
function moveObject({ ob, loc, rot, size, world }: ObjectItem, transform: Transform, pivot: Vec3, view: View): void {
  const place = placeOf(world);
  // Around its own place an object turns or grows without shifting, because its distance from the
  // centre is zero.
  const centre = view.around === 'individual' ? place : pivot;
  const to = pointXform(transform, place, centre, view, 1);
  const parent = parentEffect(ob);
  const back = invert(parent);
  // `loc` is measured in the parent's space, so the shift in the world is turned back by the
  // parent's inverse. Being a difference, it needs no translation.
  ob.loc = add(loc, applyTurn(back, sub(to, place)));
  if (transform.type === 'rot') {
    // The place is blanked out so that the turn acts on the axes alone; `to` is put in afterwards.
    const turned: Mat4 = multiply(fromTurn(transform.quat), [...world.slice(0, 12), 0, 0, 0, 1]);
    const local = decompose(multiply(back, multiply(translation(to), turned)));
    // A matrix does not tell whole rounds apart, so the angles are brought near the old ones: 5
    // degrees after 350 becomes 365.
    ob.rot = nearTo(sub(local.rot, ob.drot), rot);
  }
  if (transform.type === 'size') {
    ob.size = size.map((value, axis) => {
      const way = normalize(axisOf(world, axis));
      // The object's axis takes each world factor by the square of its own part in that direction.
      // Halfway between X and Y, sizes [2, 1, 1] give 0.5 * 2 + 0.5 * 1 = 1.5.
      return value * dot(way, way.map((part, at) => part * transform.size[at]!) as Vec3);
    }) as Vec3;
  }
  whereIs(ob);
}

/** The same angles, by whole rounds as near as possible to what they were. */
const nearTo = (angles: Vec3, before: Vec3): Vec3 =>
  angles.map((angle, at) => angle + 2 * Math.PI * Math.round((before[at]! - angle) / (2 * Math.PI))) as Vec3;

/** The keys that begin a transform; one of them counts as used even when nothing is selected. */
export function transformKey(ctx: Ctx, area: Area, { key, shift, ctrl, alt }: SuiteEvent): boolean {
  const editing = ctx.G.obedit !== null;
  const plain = !shift && !ctrl && !alt;
  let type: TransformType | null = null;
  if (key === 'G' && plain) type = 'grab';
  else if (key === 'R' && plain) type = 'rot';
  else if (key === 'S' && plain) type = 'size';
  else if (key === 'S' && ctrl && !alt && editing) type = 'shear';
  else if (key === 'W' && shift && !ctrl && editing) type = 'warp';
  else if (key === 'S' && shift && !ctrl && !alt && !editing) {
    snapMenu(ctx);
    return true;
  }
  if (!type) return false;
  if (!startTransform(ctx, area, type, { mouse: [...ctx.mouse] })) nothingSelected(ctx);
  return true;
}

/** After a select click: dragging on moves what was selected. */
export function dragAfterSelect(ctx: Ctx, area: Area, down: SuiteEvent): void {
  const { x, y } = down;
  ctx.modal = {
    move(event) {
      if (Math.hypot(event.x - x, event.y - y) <= 4) return false;
      // Cleared first, because `startTransform` sets a new tool only when something is selected.
      ctx.modal = null;
      // Measured from the press, so the pixels spent on passing the threshold count as well; the
      // event is then handed on so that the grab shows at once.
      startTransform(ctx, area, 'grab', { mouse: [x, y], releaseButton: 2 });
      (ctx.modal as { move?(event: SuiteEvent): boolean } | null)?.move?.(event);
      return false;
    },
    // A release before the threshold was a mere click, and nothing moves.
    up: () => true,
    key: () => true,
  };
}

const TransformModule = {
  start: startTransform,
  key: transformKey,
  dragAfterSelect,
  decompose,
  parentEffect,
  localMatrix,
  selectedObjects,
  slerpIdent,
  collect,
  pivotOf,
  propWeights,
  pointXform,
  restore,
};
MW204.Transform = TransformModule;

declare module '../mw204.ts' {
  interface Suite {
    Transform: typeof TransformModule;
  }
}
