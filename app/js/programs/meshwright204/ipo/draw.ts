/*
 * Draws an IPO window from back to front: grid and scale, current frame, curves with their keys,
 * and at the right the list of channels. All positions come from map, which the picking code uses
 * as well, so what is drawn and what is hit agree. The list rows are laid out here together with
 * the lookup that turns a height back into a channel name.
 */
import { channels, type IpoType } from '../anim/channels.ts';
import { evalCurve } from '../anim/curves.ts';
import type { IpoCurve } from '../data/types.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { rgb, rgbf } from '../raster/colour.ts';
import { textWidth } from '../raster/font.ts';
import type { Raster } from '../raster/raster.ts';
import { type IpoSpace, LIST, map, owner, SCALE, shownCurves, shownIpo } from './space.ts';

const BACK = rgb(122, 122, 128);
const LINE = rgb(108, 108, 114);
const AXIS = rgb(78, 78, 84);
const BLACK = rgb(0, 0, 0);
const WHITE = rgb(255, 255, 255);
const YELLOW = rgb(255, 240, 110);
export const ROW = 13;

/** The three axes are easily told apart, and so are the groups. */
function channelColour(type: IpoType, name: string): number {
  // The place in the channel table sets the hue, on a circle of 6. The first three channels get
  // hues 0, 2 and 4, which are red, green and blue; the fourth starts the next group at 0.45, a
  // red shifted towards orange.
  const at = Object.keys(channels[type]).indexOf(name);
  const hue = (at % 3) * 2 + Math.floor(at / 3) * 0.45;
  const part = (shift: number) => 0.35 + 0.6 * Math.min(1, Math.max(0, Math.abs(((hue + shift) % 6) - 3) - 1));
  return rgbf(part(0), part(4), part(2));
}

/** Steps of 1, 2 or 5 that stand far enough apart. */
function stepFor(perUnit: number, room: number): number {
  // The smallest distance in units that still leaves room pixels. With 8 pixels per frame and room
  // 46 it is 5.75, so the power is 1 and the step becomes 10, the first of 1, 2, 5 and 10 that is
  // large enough.
  const least = room / perUnit;
  const power = 10 ** Math.floor(Math.log10(least));
  return [1, 2, 5, 10].map((by) => by * power).find((step) => step >= least) ?? least;
}

function drawGrid(area: Area, r: Raster, space: IpoSpace): void {
  const { win } = area;
  const to = map(area, space);
  // Never below 1, as the labels are rounded to whole frames and would repeat.
  const frames = Math.max(1, stepFor((to.cx2 - win.x1) / (space.x2 - space.x1), 46));
  const values = stepFor((win.y2 - win.y1 - SCALE) / (space.y2 - space.y1), 30);
  r.rect(win.x1, win.y1, to.cx2, win.y1 + SCALE, rgb(146, 146, 146));
  for (let frame = Math.ceil(space.x1 / frames) * frames; frame <= space.x2; frame += frames) {
    const x = Math.round(to.x(frame));
    r.vline(x, win.y1 + SCALE, win.y2, frame === 0 ? AXIS : LINE);
    const label = String(Math.round(frame));
    r.text('helv8', label, x - textWidth('helv8', label) / 2, win.y1 + 5, BLACK);
  }
  // As many decimals as the step needs: a step of 0.5 gives one, 0.05 gives two, 1 and above none.
  const decimals = Math.max(0, -Math.floor(Math.log10(values)));
  // Counts whole steps instead of adding up values, so rounding errors do not pile up and the zero
  // line is met exactly.
  for (let at = Math.ceil(space.y1 / values); at * values <= space.y2; at++) {
    const y = Math.round(to.y(at * values));
    r.hline(win.x1, to.cx2, y, at === 0 ? AXIS : LINE);
    r.text('helv8', (at * values).toFixed(decimals), win.x1 + 4, y + 2, rgb(50, 50, 54));
  }
}

function drawCurve(area: Area, r: Raster, space: IpoSpace, curve: IpoCurve): void {
  const { win } = area;
  const to = map(area, space);
  const colour = channelColour(space.blocktype, curve.name);
  let before: number | null = null;
  // The curve is evaluated at every second pixel and joined by straight lines, whatever its
  // interpolation.
  for (let x = win.x1; x <= to.cx2; x += 2) {
    const y = to.y(evalCurve(curve, to.fx(x)));
    if (before !== null) {
      r.line(x - 2, before, x, y, colour);
      // A second line one pixel higher makes a selected curve thicker.
      if (curve.sel) r.line(x - 2, before + 1, x, y + 1, colour);
    }
    before = y;
  }
  for (const { vec, sel } of curve.bezt) {
    const [left, key, right] = vec.map(([frame, value]) => [to.x(frame), to.y(value)] as const);
    const chosen = space.edit ? sel && curve.sel : curve.sel;
    // The same condition under which nearestPoint offers handles, so handles that can be picked
    // are also visible.
    if (space.edit && curve.sel && curve.ipo === 'bezier') {
      for (const handle of [left!, right!]) {
        r.line(handle[0], handle[1], key![0], key![1], chosen ? YELLOW : AXIS);
        r.frame(
          Math.round(handle[0]) - 2,
          Math.round(handle[1]) - 2,
          Math.round(handle[0]) + 2,
          Math.round(handle[1]) + 2,
          AXIS,
        );
      }
    }
    const [x, y] = [Math.round(key![0]), Math.round(key![1])];
    r.rect(x - 2, y - 2, x + 3, y + 3, BLACK);
    r.rect(x - 1, y - 1, x + 2, y + 2, chosen ? YELLOW : colour);
  }
}

function drawList(ctx: Ctx, area: Area, r: Raster, space: IpoSpace): void {
  const { win } = area;
  const { cx2 } = map(area, space);
  const curves = shownIpo(ctx, space)?.curves ?? [];
  r.rect(cx2, win.y1, win.x2 + 1, win.y2 + 1, rgb(146, 146, 146));
  r.vline(cx2, win.y1, win.y2, BLACK);
  const names = Object.keys(channels[space.blocktype]);
  // The wheel changes top without a limit, so it is brought into range here. With 20 channels and
  // 130 pixels, 10 rows fit and top stays between 0 and 10.
  space.top = Math.max(0, Math.min(space.top, names.length - Math.floor((win.y2 - win.y1) / ROW)));
  names.slice(space.top).forEach((name, at) => {
    const y = win.y2 - (at + 1) * ROW;
    if (y < win.y1) return;
    const curve = curves.find((one) => one.name === name);
    if (curve?.sel) r.rect(cx2 + 1, y, win.x2 + 1, y + ROW, rgb(82, 92, 138));
    r.rect(cx2 + 4, y + 2, cx2 + 12, y + 11, curve?.bezt.length ? channelColour(space.blocktype, name) : LINE);
    r.frame(cx2 + 4, y + 2, cx2 + 11, y + 10, BLACK);
    r.text('helv12', name, cx2 + 16, y + 3, curve?.sel ? WHITE : curve?.bezt.length ? BLACK : rgb(70, 70, 70));
  });
}

/** The channel of the list at a height. */
export function channelAt({ win }: Area, space: IpoSpace, y: number): string | undefined {
  // Reverses the row layout of drawList, so both must count from win.y2 in steps of ROW. Past the
  // last channel the result is undefined.
  return Object.keys(channels[space.blocktype])[space.top + Math.floor((win.y2 - y) / ROW)];
}

const missing: Record<IpoType, string> = {
  OB: 'No active object',
  MA: 'No material',
  WO: 'No world',
  LA: 'The active object is no lamp',
  CA: 'The active object is no camera',
  KE: 'The active object has no shape keys',
};

export function drawIpo(ctx: Ctx, area: Area, r: Raster): void {
  const space = area.space as IpoSpace;
  const { win } = area;
  const to = map(area, space);
  r.rect(win.x1, win.y1, win.x2 + 1, win.y2 + 1, BACK);
  // Leaves a tiny window blank, before any scale is worked out from a width or height that is zero
  // or negative.
  if (area.winx < LIST + 40 || area.winy < SCALE + 20) return;
  drawGrid(area, r, space);
  // Keeps curves and handles off the frame scale and the channel list. The grid comes before it
  // because its labels lie on the scale.
  r.pushClip(win.x1, win.y1 + SCALE, to.cx2 - 1, win.y2);
  const now = Math.round(to.x(ctx.scene.cfra));
  r.rect(now, win.y1, now + 2, win.y2 + 1, rgb(60, 200, 60));
  for (const curve of shownCurves(ctx, space)) if (curve.bezt.length > 0) drawCurve(area, r, space, curve);
  if (!owner(ctx, space.blocktype)) r.text('helv12', missing[space.blocktype], win.x1 + 40, win.y2 - 20, BLACK);
  r.popClip();
  drawList(ctx, area, r, space);
}
