/*
 * Lets the user drag a rectangle in an area, using an overlay to draw and `ctx.modal` to take the
 * input. `from` is the switch between the two phases: null shows cross hairs, a stored press shows
 * the rectangle from there to the pointer. A release, ESC or an accepted B takes down both overlay
 * and modal.
 */
import type { Area } from '../frame/screen.ts';
import type { Ctx, SuiteEvent } from '../hooks.ts';
import { rgb } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import type { Border } from './select.ts';

/**
 * Cross hairs, then a rectangle under the held button. Gives the border and the button, or nothing when it is given up.
 */
export function drawBorder(
  ctx: Ctx,
  area: Area,
  done: (border: Border, button: number) => void,
  again?: () => void,
): void {
  let from: SuiteEvent | null = null;
  let [x, y] = ctx.mouse;
  const overlay = {
    draw(r: Raster) {
      const { x1, y1, x2, y2 } = area.win;
      r.pushClip(x1, y1, x2, y2);
      const [black, white] = [rgb(0, 0, 0), rgb(255, 255, 255)];
      if (!from) {
        // The two patterns are complements, so black fills the gaps that white leaves.
        r.line(x1, y, x2, y, white, 0x0f0f);
        r.line(x1, y, x2, y, black, 0xf0f0);
        r.line(x, y1, x, y2, white, 0x0f0f);
        r.line(x, y1, x, y2, black, 0xf0f0);
      } else {
        r.frame(from.x, from.y, x, y, black);
        r.frame(from.x + 1, from.y + 1, x + 1, y + 1, white);
      }
      r.popClip();
    },
  };
  const unmark = () => ctx.closeOverlay(overlay);
  ctx.openOverlay(overlay);
  ctx.modal = {
    move(event) {
      ({ x, y } = event);
      ctx.redraw(area);
      return false;
    },
    down(event) {
      from = event;
      return false;
    },
    up(event) {
      // A release without a press seen here belongs to an earlier click.
      if (!from) return false;
      unmark();
      // Cleared before `done` runs, so a modal that `done` sets up is not wiped out.
      ctx.modal = null;
      const border = {
        x1: Math.min(from.x, event.x),
        y1: Math.min(from.y, event.y),
        x2: Math.max(from.x, event.x),
        y2: Math.max(from.y, event.y),
      };
      // A drag of at most 2 pixels both ways counts as a click, and `done` is not called.
      if (border.x2 - border.x1 > 2 || border.y2 - border.y1 > 2) done(border, from.button);
      return false;
    },
    key({ key }) {
      const other = key === 'B' && again;
      if (key !== 'ESC' && !other) return false;
      unmark();
      ctx.modal = null;
      if (other) again();
      return false;
    },
    cancel: unmark,
  };
}
