/*
 * Draws what surrounds the scene in a 3D view: cursor, axes, grid and text. The window rectangle
 * in `view.win` places the fixed items, while `project` and the view's matrices place what belongs
 * to the world. `drawGrid` chooses between lines in space and a flat grid in pixels, and
 * `drawLabels` adds the hint about an empty layer.
 */
import type { Ctx } from '../hooks.ts';
import { applyTurn, type Vec3 } from '../math.ts';
import { rgb } from '../raster/colour.ts';
import type { Raster } from '../raster/raster.ts';
import { C } from './colours.ts';
import { project } from './matrices.ts';
import type { View } from './view.ts';

const RED = rgb(255, 0, 0);

/** The 3D cursor: a ring of red and white with four ticks. */
export function drawCursor(r: Raster, view: View, cursor: Vec3): void {
  const place = project(view, cursor);
  if (!place) return;
  const [x, y] = [Math.round(place[0]), Math.round(place[1])];
  const dot = (dx: number, dy: number) => {
    // Shifts the angle into 0 to 2π and cuts it into 16 sectors of 22.5 degrees. Straight up is
    // π/2, sector 4, and thus red.
    const sector = Math.floor(((Math.atan2(dy, dx) + 2 * Math.PI) % (2 * Math.PI)) / (Math.PI / 8));
    r.px(x + dx, y + dy, sector % 2 === 0 ? RED : C.WHITE);
  };
  // Midpoint circle of radius 10 in whole numbers. `decision` runs -9, -6, -1, 6; at 6 the next
  // step also lowers `up` to 9 and gives -3.
  let [across, up, decision] = [0, 10, 1 - 10];
  while (across <= up) {
    // One eighth of the circle is computed; swapping the coordinates and changing signs gives the
    // rest.
    for (const [dx, dy] of [
      [across, up],
      [up, across],
    ] as const)
      for (const [sx, sy] of [
        [1, 1],
        [-1, 1],
        [1, -1],
        [-1, -1],
      ] as const)
        dot(dx * sx, dy * sy);
    across++;
    if (decision < 0) decision += 2 * across + 1;
    else {
      up--;
      decision += 2 * (across - up) + 1;
    }
  }
  r.hline(x - 20, x - 6, y, C.WIRE);
  r.hline(x + 6, x + 20, y, C.WIRE);
  r.vline(x, y - 20, y - 6, C.WIRE);
  r.vline(x, y + 6, y + 20, C.WIRE);
}

/** The world's axes as the view sees them, in its lower left corner. */
export function drawGizmo(r: Raster, view: View): void {
  const [x, y] = [view.win.x1 + 6, view.win.y1 + 6];
  'xyz'.split('').forEach((letter, axis) => {
    const [dx, dy] = applyTurn(view.viewmat, [0, 1, 2].map((i) => (i === axis ? 8 : 0)) as Vec3);
    // An axis that points almost at the viewer is too short to read, so it is left out with its
    // letter.
    if (Math.hypot(dx, dy) < 1.5) return;
    r.line(x, y, x + dx, y + dy, C.WIRE);
    r.text('helv8', letter, x + dx + (dx < 0 ? -5 : 1), y + dy + (dy < 0 ? -6 : 1), C.WIRE);
  });
}

/** Across the whole window where an axis points at the viewer, else a floor. */
export function drawGrid(r: Raster, view: View): void {
  r.mvp = view.persmat;
  // Elements 8 to 10 of `viewinv` are the view's depth direction in the world; a value near 1 or
  // -1 means that it runs along that axis.
  const facing = [0, 1, 2].findIndex((axis) => Math.abs(view.viewinv[8 + axis]!) > 0.9999);
  if (view.persp === 0 && facing >= 0) {
    drawFlatGrid(r, view, facing);
    return;
  }
  const step = view.grid;
  const reach = 16;
  // 33 lines each way, from -16 to 16 steps; the middle ones are the axes.
  for (let n = -reach; n <= reach; n++) {
    const at = n * step;
    const end = reach * step;
    r.line3([at, -end, 0], [at, end, 0], n === 0 ? C.AXIS_Y : C.GRID);
    r.line3([-end, at, 0], [end, at, 0], n === 0 ? C.AXIS_X : C.GRID);
  }
}

function drawFlatGrid(r: Raster, view: View, facing: number): void {
  const { win } = view;
  const origin = project(view, [0, 0, 0])!;
  const axes = [0, 1, 2].filter((axis) => axis !== facing);
  const unit = [view.grid, 0, 0] as Vec3;
  // Elements 0 to 2 are the view's sideways direction, so the largest part names the world axis
  // that runs across.
  const across = axes.find((axis) => Math.abs(view.viewinv[axis]!) > 0.5)!;
  const up = axes.find((axis) => axis !== across)!;
  const reach = project(view, [0, 1, 2].map((axis) => (axis === across ? unit[0] : 0)) as Vec3)!;
  let pixels = Math.abs(reach[0] - origin[0]);
  // A zero width would never reach 12 in the loop below.
  if (pixels < 1e-6) return;
  // Thins a dense grid by tens: 3 pixels a step become 30, with the stronger lines at 300.
  while (pixels < 12) pixels *= 10;
  const colours = [C.AXIS_X, C.AXIS_Y, C.AXIS_Z];
  for (const [spacing, colour] of [
    [pixels, C.GRID_FAR],
    [pixels * 10, C.GRID],
  ] as const) {
    // Moves a line by whole spacings to the first place at or after `low`: 500 with spacing 30 and
    // low 100 gives 110. The grid thus stays tied to the origin even when that is out of the
    // window.
    const from = (value: number, low: number) => value - Math.floor((value - low) / spacing) * spacing;
    for (let x = from(origin[0], win.x1); x <= win.x2; x += spacing) r.vline(Math.round(x), win.y1, win.y2, colour);
    for (let y = from(origin[1], win.y1); y <= win.y2; y += spacing) r.hline(win.x1, win.x2, Math.round(y), colour);
  }
  // Drawn last, so the axes cover the grid lines beneath them.
  r.hline(win.x1, win.x2, Math.round(origin[1]), colours[across]!);
  r.vline(Math.round(origin[0]), win.y1, win.y2, colours[up]!);
}

const names: Record<number, string> = { 1: 'Front', 3: 'Right', 7: 'Top', 11: 'Back', 13: 'Left', 17: 'Bottom' };

/** Whoever has come to an empty layer is told how to come back. */
function drawEmptyLayer({ scene }: Ctx, r: Raster, view: View): void {
  const shown = view.scenelock ? scene.lay : view.lay;
  const used = scene.bases.reduce((bits, { object }) => bits | object.lay, 0);
  // Silent when there are no objects on any layer, or when a shown layer holds one.
  if (used === 0 || used & shown) return;
  // `used & -used` keeps the lowest set bit: for layers 3 and 5 that is 8, so `layer` is 3 and the
  // key 4. Index 9 gives key 0, and index 10 gives Alt 1.
  const layer = 31 - Math.clz32(used & -used);
  const key = `${layer < 10 ? '' : 'Alt '}${(layer + 1) % 10}`;
  r.text(
    'helv12',
    `This layer is empty. Key ${key} shows layer ${layer + 1}.`,
    view.win.x1 + 8,
    view.win.y2 - 30,
    C.WHITE,
  );
}

/** Which view this is, and what is active in it. */
export function drawLabels(ctx: Ctx, r: Raster, view: View): void {
  const { win } = view;
  const name = view.persp === 2 ? 'Camera' : (names[view.view] ?? 'User');
  const kind = view.persp === 2 ? '' : view.persp === 1 ? ' Persp' : ' Ortho';
  const local = view.localview ? ' (Local)' : '';
  r.text('helv12', `${name}${kind}${local}`, win.x1 + 8, win.y2 - 14, C.WHITE);
  if (!view.localview) drawEmptyLayer(ctx, r, view);
  const active = ctx.scene.basact?.object;
  if (active) r.text('helv12', `(${ctx.scene.cfra}) ${active.name}`, win.x1 + 34, win.y1 + 7, C.WHITE);
}
