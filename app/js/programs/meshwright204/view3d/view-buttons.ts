import { viewArea } from '../edit/commands.ts';
import type { Area } from '../frame/screen.ts';
import type { Ctx } from '../hooks.ts';
import { MW204 } from '../mw204.ts';
import type { Block } from '../ui/block.ts';
import { COL } from '../ui/colours.ts';
import { cameraToView, cameraView, centreAt, toggleLocal, viewAll } from './navigate.ts';
import type { View } from './view.ts';

/** Grid, lens and cursor of the 3D window, and what it shows besides the objects. */
function drawPanel(ctx: Ctx, _area: Area, block: Block): void {
  const area = viewArea(ctx);
  if (!area) return;
  const view = ctx.spaceOf(area) as View;
  const { f } = ctx.G;
  const column = (x: number, title: string) => {
    block.label(title, x, 98);
    return x;
  };
  let x = column(20, 'Grid and lens');
  const number = (field: 'grid' | 'lens') => (value: number) => {
    view[field] = value;
  };
  block.num({
    label: 'Grid: ',
    x,
    y: 76,
    w: 130,
    h: 18,
    get: () => view.grid,
    set: number('grid'),
    min: 0.01,
    max: 100,
    step: 0.1,
    prec: 3,
    tip: 'Distance between grid lines',
  });
  block.num({
    label: 'Lens: ',
    x,
    y: 56,
    w: 130,
    h: 18,
    get: () => view.lens,
    set: number('lens'),
    min: 10,
    max: 120,
    step: 1,
    prec: 2,
    tip: 'Lens of the view itself',
  });
  const snap = (on: boolean) => {
    f.gridSnapCursor = on;
  };
  block.tog({
    label: 'Cursor on grid',
    x,
    y: 36,
    w: 130,
    h: 18,
    get: () => f.gridSnapCursor,
    set: snap,
    tip: 'The 3D cursor goes to the grid',
  });

  x = column(170, '3D cursor');
  const { cursor } = view.localview ?? ctx.scene;
  for (const axis of [0, 1, 2] as const) {
    const set = (value: number) => {
      cursor[axis] = value;
    };
    const tip = `Place of the 3D cursor along ${'XYZ'[axis]}`;
    block.num({
      label: `${'XYZ'[axis]}: `,
      x,
      y: 76 - axis * 20,
      w: 130,
      h: 18,
      get: () => cursor[axis],
      set,
      min: -10_000,
      max: 10_000,
      step: 0.1,
      prec: 3,
      tip,
    });
  }

  x = column(320, 'Show');
  for (const [at, [field, label, tip]] of (
    [
      ['grid', 'Grid', 'The grid, or the floor'],
      ['labels', 'Labels', 'Names of the view and of the active object'],
      ['cursor', 'Cursor', 'The 3D cursor'],
    ] as const
  ).entries()) {
    const set = (on: boolean) => {
      view.shows[field] = on;
    };
    block.tog({ label, x, y: 76 - at * 20, w: 90, h: 18, get: () => view.shows[field], set, tip });
  }

  x = column(430, 'Go to');
  block.col = COL.SALMON;
  block.but('View all', x, 76, 110, 18, () => viewAll(ctx, area), 'Show everything (HOMEKEY)');
  block.but('Selected', x, 56, 110, 18, () => viewAll(ctx, area, true), 'Show what is selected (PAD.)');
  block.but('Cursor', x, 36, 110, 18, () => centreAt(ctx, area, cursor), 'Turn around the 3D cursor (C)');
  x += 116;
  block.but('Camera', x, 76, 110, 18, () => cameraView(ctx, area), 'Look through the camera (PAD0)');
  block.but('Camera to view', x, 56, 110, 18, () => cameraToView(ctx, area), 'Put the camera here (CTRL+ALT+PAD0)');
  block.but('Local view', x, 36, 110, 18, () => toggleLocal(ctx, area), 'Show the selected objects alone (PAD/)');
}

MW204.Buts.fill('view', { draw: drawPanel });
