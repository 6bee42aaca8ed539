/*
 * Drives the `oops` space inside a complete `App`, checking which links it shows and how its boxes
 * move. Each test gets a fresh app whose 3D view is switched to that space and drawn once before
 * `space` is read.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Area } from '../frame/area.ts';
import { App } from '../suite.ts';
import { grab, viewAll } from './hook.ts';
import { type Diagram, links } from './links.ts';

let ctx: App;
let area: Area;
let space: Diagram;
beforeEach(() => {
  const root = document.createElement('div');
  root.style.cssText = 'position:fixed;left:0;top:0;width:900px;height:650px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
  area = ctx.screen.areas.find(({ type }) => type === 'view3d')!;
  ctx.setSpaceType(area, 'oops');
  ctx.draw();
  ({ space } = area);
});
afterEach(() => {
  ctx.destroy();
  ctx.root.remove();
});

test('blocks are linked to what they use, as far as that is shown', () => {
  // A function, so the links are worked out again after `vis` changes.
  const names = () => links(space.idList).map(([from, to]) => `${from.code}.${from.name} ${to.code}.${to.name}`);
  expect(names()).toEqual(
    expect.arrayContaining(['SC.Scene OB.Cube', 'SC.Scene WO.World', 'OB.Cube ME.Cube', 'ME.Cube MA.Material']),
  );
  space.vis.ME = false;
  ctx.redrawAll();
  ctx.draw();
  // Neither end may be a mesh: the link into `ME.Cube` and the one out of it both go.
  expect(names().some((link) => link.includes('ME.'))).toBe(false);
});

test('boxes keep the places they are moved to; Esc puts them back', () => {
  const [cube] = ctx.main.list('OB');
  const key = `OB:${cube!.uid}`;
  space.sel = [cube!];
  const [x, y] = space.pos[key]!;
  expect([x, y]).toEqual([90 - 500, 200 - 24]);
  const event = { type: 'move', x: 100, y: 50, button: 0, shift: false, ctrl: false, alt: false } as const;
  grab(ctx, area, [0, 0]);
  ctx.modal!.move!(event);
  ctx.modal!.key!({ ...event, key: 'ESC' });
  expect(space.pos[key]).toEqual([x, y]);
  grab(ctx, area, [0, 0]);
  ctx.modal!.move!(event);
  ctx.draw();
  // Pointer distance is divided by the zoom: at zoom 2, a move of 100 by 50 shifts the box by 50
  // and 25.
  expect(space.pos[key]).toEqual([x + 100 / space.zoom, y + 50 / space.zoom]);
  viewAll(ctx, area);
  expect(space.zoom).toBeLessThanOrEqual(2);
});
