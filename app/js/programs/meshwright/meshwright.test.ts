/*
 * Drives the model and its interface together in a real document, mostly through key events and
 * named actions, and reads the results from status texts, the mesh or the exported text. Before
 * each test a new model with a camera and a cube is put into a root of fixed size, and afterwards
 * both are taken down, so no test depends on what another has done. Where a mesh must stay closed,
 * its edges are compared by direction.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { MeshModeler } from './model.ts';
import { widthOf } from './pixel-font.ts';
import { MeshwrightUI } from './ui.ts';

let root: HTMLElement;
let model: MeshModeler;
let ui: MeshwrightUI;
beforeEach(() => {
  root = document.createElement('div');
  // The size is fixed because results depend on it: the toolbox test expects its 630px within a
  // width of 800.
  root.style.cssText = 'position:fixed;left:0;top:0;width:800px;height:600px';
  document.body.append(root);
  model = new MeshModeler();
  ui = new MeshwrightUI(root, model);
});
afterEach(() => {
  ui.destroy();
  root.remove();
});
const said = (selector: string) => root.querySelector<HTMLElement>(selector)!.dataset.text;
/**
 * `code` names the physical key and `key` the typed character; a transform reads axes from the
 * first and digits from the second, so both must be right when a number is typed.
 */
const press = (code: string, key = code) =>
  root.dispatchEvent(new KeyboardEvent('keydown', { code, key, bubbles: true }));
/**
 * Lists the edges of each face in its own direction: [0, 1, 2] gives `0 1`, `1 2` and `2 0`. The
 * mesh is closed when each run also occurs backwards, as neighbours that are wound alike pass
 * their shared edge in opposite directions.
 */
const sides = () => {
  const runs = model.mesh!.faces.flatMap((face) => face.map((at, i) => `${at} ${face[(i + 1) % face.length]}`));
  return { runs, closed: runs.every((run) => runs.includes(run.split(' ').reverse().join(' '))) };
};

test('lines of status follow what is going on', () => {
  // OB counts the camera along with the cube.
  expect(said('.meshwright-count')).toBe('VE:8 FA:6 OB:2');
  expect(said('.meshwright-status')).toBe('RMB SELECT | LMB CURSOR | MMB ORBIT | SPACE ADD | TAB EDIT');
  expect(root.querySelector<HTMLButtonElement>('[data-action=extrude]')!.disabled).toBe(true);
  press('Tab');
  ui.act('border');
  expect(said('.meshwright-status')).toBe('BORDER: DRAG LMB | SHIFT: ADD | ESC: CANCEL');
  press('Escape');
  press('KeyG');
  // Typing 1.5 after Z lifts vertex 0 from −1 to 0.5. The point is sent with the code `Digit.`,
  // which does no harm, as only its character is looked at.
  for (const key of ['z', '1', '.', '5']) press(key === 'z' ? 'KeyZ' : `Digit${key}`, key);
  expect(said('.meshwright-status')).toBe('GRAB Z: 1.5 | LMB: OK  RMB/ESC: CANCEL');
  expect(model.mesh!.vertices[0]![2]).toBeCloseTo(0.5);
  press('Escape');
  press('KeyG');
  press('Period', '.'); // No number yet: nothing goes to nowhere.
  press('Enter');
  expect(model.mesh!.vertices[0]).toEqual([-1, -1, -1]);
  ui.update('DONE');
  expect([said('.meshwright-status'), said('[data-action=mode]')]).toEqual(['DONE', 'Edit Mode']);
});

test('a model is unsaved from its first change until it is exported', () => {
  expect(model.isUnsaved).toBe(false);
  model.move([1, 0, 0]);
  expect(model.isUnsaved).toBe(true);
  ui.act('export');
  expect(model.isUnsaved).toBe(false);
});

test('what is saved is opened as it was, object by object; other meshes come as one', () => {
  model.cursor = [3, 0, 1];
  model.addPrimitive('Cylinder');
  Object.assign(model.objects[0]!, { loc: [1, 2, 3] });
  // A size of 0 flattens the cylinder in the plain points, so its full mesh can come back only
  // from the line that holds the objects.
  Object.assign(model.active!, { rot: [0, 0, 1], size: [1, 1, 0] });
  const text = model.exportText();
  // Leaves out the line of objects as well as the header and the point count, which are written
  // again by hand below to imitate a file from another program.
  const [, , ...plain] = text.split('\n').filter((line) => !line.startsWith('#'));
  const other = new MeshModeler();
  expect([other.open(text, 'MESH01'), other.objects, other.isUnsaved]).toEqual([
    true,
    model.objects.map((object) => ({ ...object, selected: new Set() })),
    false,
  ]);
  // The 32 points are 8 of the cube and 24 of the cylinder, the 20 faces 6 and 14, now all in one
  // mesh.
  expect(other.open(['3DG1', '32', ...plain].join('\n'), 'MESH02')).toBe(true);
  expect(other.objects.map(({ name, mesh }) => [name, mesh?.faces.length])).toEqual([
    ['Camera', undefined],
    ['MESH02', 20],
  ]);
  // The third text promises two points and has one; the fourth has a face that uses points 1 and 2
  // where only point 0 exists. A refused text must leave the two objects alone.
  for (const bad of ['', 'Hello', '3DG1\n2\n0 0 0\n', '3DG1\n1\n0 0 0\n3 0 1 2 0x0\n'])
    expect([other.open(bad, 'x'), other.objects.length]).toEqual([false, 2]);
});

test('whatever was done can be taken back, step by step', () => {
  const shapes = [model.exportText()];
  const steps = [
    () => {
      for (const code of ['KeyG', 'KeyX', 'Digit2', 'Enter']) press(code, code.replace('Digit', ''));
    },
    () => ui.act('mode'),
    () => ui.act('subdivide'),
    () => ui.act('erase'),
    () => ui.act('mode'),
    () => ui.act('erase'),
  ];
  for (const step of steps) {
    step();
    // Switching the mode does not alter the exported text, so it adds no shape and must cost no
    // step of undo.
    if (model.exportText() !== shapes.at(-1)) shapes.push(model.exportText());
  }
  // The shape at the start and one each after the grab, the cut and the two erasures.
  expect(shapes).toHaveLength(5);
  // Reversed, the list begins with the present shape, which is skipped: the first undo must
  // already give the one before it.
  for (const shape of shapes.reverse().slice(1)) {
    press('KeyU');
    expect(model.exportText()).toBe(shape);
  }
  press('KeyU');
  expect(said('.meshwright-status')).toBe('NOTHING TO UNDO');
});

test('a tool that has nothing to work on says so', () => {
  press('Tab');
  // The cube starts with all its vertices selected, so this clears the selection.
  press('KeyA');
  for (const code of ['KeyG', 'KeyE', 'KeyX']) {
    ui.update();
    press(code);
    expect(said('.meshwright-status')).toBe('NOTHING SELECTED');
  }
});

test('a frame takes the vertices inside it, edges included', () => {
  const corners = () => model.mesh!.vertices.map((point) => ui.viewport.project(point)!);
  ui.viewport.setView('front');
  // These two vertices are themselves the corners of the frame, so they are found only if its
  // edges count as inside.
  const [left, right] = [corners()[4]!, corners()[6]!];
  ui.viewport.borderSelect(left, right, false);
  expect(model.active!.selected.size).toBe(8); // Outside of edit mode nothing happens.
  model.edit = true;
  ui.viewport.borderSelect(left, right, false);
  expect([...model.active!.selected]).toEqual([4, 5, 6, 7]);
});

test('pulling out and cutting leave a mesh closed', () => {
  model.edit = true;
  model.active!.selected = new Set([4, 5, 6, 7]);
  model.extrude();
  // Four copies join the 8 vertices and four walls the 6 faces; the old vertices stay, since the
  // walls use them.
  expect([model.mesh!.vertices.length, model.mesh!.faces.length, sides().closed]).toEqual([12, 10, true]);
  model.subdivide();
  // Only the pulled-out face is selected, so cutting adds four edge middles and one centre: 12 + 5
  // = 17.
  expect([model.mesh!.vertices.length, sides().closed]).toEqual([17, true]);
});

test('an extrusion or a copy that is given up leaves nothing behind', () => {
  const shape = () => [model.objects.length, model.mesh!.vertices.length, model.mesh!.faces.length];
  const before = shape();
  ui.act('duplicate');
  press('Escape');
  expect(shape()).toEqual(before);
  press('Tab');
  ui.act('extrude');
  press('Escape');
  expect(shape()).toEqual(before);
});

test('the toolbox stays within the window and adds what it shows', () => {
  ui.openMenu({ x: 790, y: -20 });
  const menu = root.querySelector<HTMLElement>('.meshwright-menu')!;
  expect([menu.style.left, menu.style.top]).toEqual(['630px', '0px']);
  for (const entry of ['Add >', 'Mesh >', 'UV Sphere']) {
    const buttons = [...root.querySelectorAll<HTMLElement>('.meshwright-menu button')];
    buttons.find(({ textContent }) => textContent === entry)!.click();
  }
  expect([model.active!.name, root.querySelector('.meshwright-menu')]).toEqual(['UV Sphere', null]);
});

test('the camera sees the cube in the middle of its picture', () => {
  const { width, height, data } = ui.viewport.renderFrame();
  // Four bytes make a pixel, and this reads its first, red: at (2, 2) that is byte (2 × 320 + 2) ×
  // 4 = 2568.
  const at = (x: number, y: number) => data[(y * width + x) * 4];
  expect([width, height, at(2, 2)]).toEqual([320, 240, 36]);
  expect(at(160, 120)).toBeGreaterThan(60);
});

test('letters are as wide as their pixels', () =>
  expect([widthOf('I'), widthOf('MM'), widthOf('i.')]).toEqual([3, 11, 6]));
