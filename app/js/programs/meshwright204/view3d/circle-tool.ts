/*
 * Runs a brush as a modal tool: the pointer position, the held button and the radius are shared by
 * the handlers and by the circle drawn through `view._marks`. Moves and presses both go through
 * `stroke`, which tests projected points against the circle.
 */
import { clamp } from '#lib/numbers.ts';
import { editBorder } from '../edit/select.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { rgb } from '../raster/colour.ts';
import { project, setMatrices } from './matrices.ts';
import { circlePix } from './shapes.ts';

/**
 * Kept at module level, so the next stroke session starts with the last size.
 */
let radius = 28;

/** A round brush: the left button selects what it passes over, the middle one takes away, the wheel changes its size. */
export function paintSelection(ctx: Ctx, area: Area): void {
  const view = setMatrices(ctx, area);
  let [x, y] = ctx.mouse;
  // -1 stands for no button, since 0 is the left one.
  let held = -1;
  view._marks = (r) => circlePix(r, x, y, radius, rgb(255, 255, 255), 0x3333);
  const stroke = (event: SuiteEvent) => {
    ({ x, y } = event);
    if (held >= 0) {
      const inside = (point: readonly number[]) => {
        const place = project(view, point);
        // A point without a projection is never inside.
        return place !== null && Math.hypot(place[0] - x, place[1] - y) <= radius;
      };
      editBorder(ctx, view, inside, held === 0);
    }
    ctx.redrawType('view3d');
    return false;
  };
  const resize = (factor: number) => {
    // One step up from 28 gives 32.2; the limits are 3 and 400 pixels.
    radius = clamp(radius * factor, 3, 400);
    ctx.redrawType('view3d');
    return false;
  };
  const end = () => {
    view._marks = null;
    ctx.redrawAll();
    return true;
  };
  ctx.redrawType('view3d');
  ctx.modal = {
    move: stroke,
    down(event) {
      if (event.button === 2) return end();
      held = event.button;
      return stroke(event);
    },
    up() {
      held = -1;
      return false;
    },
    wheel: ({ button }) => resize(button < 0 ? 1.15 : 1 / 1.15),
    key({ key = '' }) {
      if (key === 'PADPLUS') return resize(1.15);
      if (key === 'PADMINUS') return resize(1 / 1.15);
      // Other keys give false and leave the brush running.
      return ['ESC', 'RET', 'SPACE', 'B'].includes(key) && end();
    },
    cancel: end,
  };
}
