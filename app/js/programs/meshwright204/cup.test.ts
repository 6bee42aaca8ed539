/*
 * Runs a whole App inside a fixed element and steers it with made pointer and keyboard events,
 * then compares scene data, overlays and the change flag with what a user would expect. A new App
 * is built before each test and destroyed after it, and the helpers reach it through the shared
 * `ctx`. Places are given as world points and projected through the 3D view, so a drag aims at the
 * model and not at fixed pixels. Keys go out one by one, in the order a user would press them.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Mesh } from './data/types.ts';
import type { Vec3 } from './math.ts';
import { App, MW204 } from './suite.ts';
import { startEntry } from './ui/entry.ts';

let ctx: App;
beforeEach(() => {
  const root = document.createElement('div');
  // The element sits at the page's corner because `pageAt` adds no offset to the coordinates it
  // returns.
  root.style.cssText = 'position:fixed;left:0;top:0;width:900px;height:650px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
  ctx.canvas.setPointerCapture = () => {}; // Made events have no pointer to capture.
});
afterEach(() => {
  ctx.destroy();
  ctx.root.remove();
});

const area = () => ctx.screen.areas.find(({ type }) => type === 'view3d')!;
/** Where a point of the world is seen on the page. */
function pageAt(point: Vec3): { clientX: number; clientY: number } {
  ctx.draw();
  const [x, y] = MW204.View3D.project(MW204.View3D.setMatrices(ctx, area()), point)!;
  // The projected y grows upwards and clientY downwards: in a raster 650 high, y 0 becomes 649.
  return { clientX: x, clientY: ctx.raster.h - 1 - y };
}
const point = (type: string, point: Vec3, button = 0) =>
  ctx.canvas.dispatchEvent(new PointerEvent(type, { ...pageAt(point), button, bubbles: true }));
function drag(from: Vec3, to: Vec3, button = 0): void {
  point('pointermove', from);
  point('pointerdown', from, button);
  point('pointermove', to);
  point('pointerup', to, button);
}
/** Keys by their physical names; a text is typed. */
async function keys(...codes: string[]): Promise<void> {
  for (const code of codes) {
    const digit = /^[\d.-]$/.test(code);
    // '2' is sent as code Digit2 with key '2', while KeyZ keeps its code and gets the key 'z'.
    const physical = digit ? ({ '.': 'Period', '-': 'Minus' }[code] ?? `Digit${code}`) : code;
    const options = { code: physical, key: digit ? code : code.replace('Key', '').toLowerCase(), bubbles: true };
    ctx.canvas.dispatchEvent(new KeyboardEvent('keydown', { ...options, cancelable: true }));
    // Gives waiting promise callbacks a turn before the next key goes out.
    await Promise.resolve();
  }
}
const number = (text: string) => [...text, 'Enter'];

test('a cup is made of the first cube by mouse and keys', async () => {
  point('pointermove', [0, 0, 0]);
  await keys('Tab', 'Numpad1', 'KeyZ', 'KeyB');
  drag([-1.4, 0, 1.4], [1.4, 0, 0.5]);
  expect(MW204.MeshOps.selected(ctx.G.editMesh!)).toEqual([4, 5, 6, 7]);
  await keys('KeyS', ...number('1.25'), 'KeyG', 'KeyZ', ...number('0.5'));
  // An extrusion that is cancelled must take its new vertices back, so the count is 8 again.
  await keys('KeyE', 'Escape');
  expect(ctx.G.editMesh!.verts).toHaveLength(8);
  await keys('KeyE', 'Enter', 'KeyS', ...number('0.8'));
  await keys('KeyE', 'KeyZ', ...number('-2'), 'KeyS', ...number('0.75'), 'Tab');

  const { verts, faces } = ctx.scene.bases[0]!.object.data as unknown as Mesh;
  // Two extrusions are kept, each adding four vertices and four faces: 8 + 4 + 4 and 6 + 4 + 4.
  expect([verts.length, faces.length]).toEqual([16, 14]);
  // Closed all around: every side is run through once in each direction.
  const runs = new Set(faces.flatMap(({ v }) => v.map((at, i) => `${at} ${v[(i + 1) % v.length]}`)));
  expect([...runs].every((run) => runs.has(run.split(' ').reverse().join(' ')))).toBe(true);
  // The last extrusion put its vertices at the end. Their x is 1 * 1.25 * 0.8 * 0.75 = 0.75, their
  // z 1 + 0.5 - 2 = -0.5.
  const inside = verts.slice(-4).map(({ co }) => co);
  expect(inside.map(([x, , z]) => [Math.abs(x), z])).toEqual(
    Array(4).fill([expect.closeTo(0.75), expect.closeTo(-0.5)]),
  );
});

test('whoever forgets Tab and types an extrusion changes neither layers nor view', async () => {
  point('pointermove', [0, 0, 0]);
  await keys('KeyE', 'KeyZ', ...number('-2'));
  expect([ctx.scene.lay, ctx.overlays.length, ctx.touched]).toEqual([1, 0, false]);
});

test('what is typed into a button holds when a command follows, or when the window is closed', async () => {
  const mesh = ctx.scene.bases[0]!.object.data as unknown as Mesh;
  const type = async (...codes: string[]) => {
    ctx.draw();
    const blocks = ctx.screen.areas.flatMap(({ winBlock }) => winBlock?.buttons ?? []);
    startEntry(ctx, blocks.find(({ label }) => label === 'Subdiv: ')!);
    await keys(...codes);
  };
  await type('3', 'F9');
  expect(mesh.subdiv).toBe(3);
  // Cleared so that the loss reported below can come only from the entry still being typed.
  ctx.touched = false;
  await type('2');
  // The array is filled from left to right: the typed 2 is still pending at first, `losesWork`
  // puts it into the mesh, and the last read finds it.
  expect([mesh.subdiv, ctx.losesWork(), mesh.subdiv]).toEqual([3, true, 2]);
});

test('keys of another window, and of a field, do not reach the suite', async () => {
  ctx.options.isActive = () => false;
  await keys('Tab');
  expect(ctx.G.obedit).toBe(null);
});

test('when nothing has changed, Q quits at once; else it asks', async () => {
  let quits = 0;
  ctx.options.onQuit = () => quits++;
  point('pointermove', [0, 0, 0]);
  await keys('KeyQ');
  expect(quits).toBe(1);
  // Moving the object counts as a change, so Q now opens an overlay and the count of quits stays
  // at 1.
  await keys('KeyG', ...number('1'), 'KeyQ');
  expect([quits, ctx.overlays.length]).toEqual([1, 1]);
  await keys('Escape');
  expect([quits, ctx.overlays.length]).toEqual([1, 0]);
});

test('place and size are typed into their box, Tab leads from number to number', async () => {
  point('pointermove', [0, 0, 0]);
  // Tab ends 2.5 and goes on to the next number; the first Enter ends -3, the second closes the
  // box.
  await keys('KeyN', '2', '.', '5', 'Tab', '-', '3', 'Enter', 'Enter');
  await Promise.resolve();
  expect([ctx.scene.bases[0]!.object.loc, ctx.overlays.length]).toEqual([[2.5, -3, 0], 0]);
});
