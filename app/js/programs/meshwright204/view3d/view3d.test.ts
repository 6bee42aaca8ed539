import { afterEach, beforeEach, describe, expect, test } from 'vitest';
import type { Mesh } from '../data/types.ts';
import type { Area } from '../frame/screen.ts';
import type { SuiteEvent } from '../hooks.ts';
import { apply, distance, placeOf } from '../math.ts';
import { newStrip } from '../sequence/strips.ts';
import { App, MW204 } from '../suite.ts';
import type { View } from './view.ts';

const { View3D, ObjectOps, Transform, Edit } = MW204;
let ctx: App;
let area: Area;
let view: View;
beforeEach(() => {
  const root = document.createElement('div');
  root.style.cssText = 'width:800px;height:600px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
  area = ctx.screen.areas.find(({ type }) => type === 'view3d')!;
  view = View3D.setMatrices(ctx, area);
});
afterEach(() => {
  ctx.root.remove();
  ctx.destroy();
});
const base = (name: string) => ctx.scene.bases.find(({ object }) => object.name === name)!;
const click = (x: number, y: number, shift = false) => ({ x, y, shift }) as SuiteEvent;

test('a pixel and its world point lead to each other in every kind of view', () => {
  for (const persp of [0, 1, 2] as const) {
    view.persp = persp;
    View3D.setMatrices(ctx, area);
    const [x, y] = View3D.project(view, [0.5, -0.3, 0.7])!;
    expect(distance(View3D.screenToWorld(view, x, y, [0.5, -0.3, 0.7]), [0.5, -0.3, 0.7])).toBeLessThan(1e-6);
  }
});

test('everything fits into the window after viewing all; one point gives the smallest distance', () => {
  ObjectOps.selectAll(ctx);
  for (const one of ctx.scene.bases) one.sel = one.object.name === 'Cube';
  View3D.viewAll(ctx, area, true);
  View3D.setMatrices(ctx, area);
  for (const { co } of (base('Cube').object.data as { verts: { co: [number, number, number] }[] } | null)!.verts) {
    const [x, y] = View3D.project(view, co)!;
    expect(area.inWin(x, y)).toBe(true);
  }
  for (const one of ctx.scene.bases) one.sel = one.object.type === 'lamp';
  View3D.viewAll(ctx, area, true);
  expect(view.dist).toBe(1.375);
});

test('clicking where two objects lie goes from one to the other; Shift takes the active one out', () => {
  base('Lamp').object.loc = [0, 0, 0];
  base('Cube').object.loc = [1, 1, 1];
  const [x, y] = View3D.project(view, [0, 0, 0])!;
  View3D.pickObject(ctx, area, click(x, y));
  const first = ctx.scene.basact;
  View3D.pickObject(ctx, area, click(x, y));
  expect(ctx.scene.basact).not.toBe(first);
  const active = ctx.scene.basact!;
  expect([active.sel, first!.sel]).toEqual([true, false]);
  View3D.pickObject(ctx, area, click(area.win.x1 + 1, area.win.y2 - 1));
  expect([active.sel, ctx.scene.basact]).toEqual([false, active]);
});

test('a click takes what stands in front, however near the floor behind it reaches', () => {
  const floor = ObjectOps.duplicateObject(ctx, base('Cube').object, false);
  Object.assign(floor, { loc: [0, 0, -1.1], size: [9, 9, 0.01] });
  MW204.Data.whereIs(floor);
  const [x, y] = View3D.project(view, [0.3, -1, -0.2])!;
  expect(View3D.pickObject(ctx, area, click(x, y))?.object.name).toBe('Cube');
});

test('what was hidden to edit the rest is seen again afterwards', () => {
  const colour = () => {
    ctx.redrawAll();
    ctx.draw();
    const [x, y] = View3D.project(view, [0.5, -1, -0.5])!.map(Math.round);
    const { data, w, h } = ctx.raster;
    const at = ((h - 1 - y!) * w + x!) * 4;
    return [...data.slice(at, at + 3)];
  };
  const before = colour();
  Edit.enter(ctx, base('Cube').object);
  Edit.selectAllEdit(ctx);
  Edit.hide(ctx);
  expect(colour()).not.toEqual(before);
  Edit.exit(ctx);
  expect(colour()).toEqual(before);
});

test('the only layer that is shown cannot be switched off', () => {
  View3D.toggleLayer(ctx, area, 0, true);
  expect(ctx.scene.lay).toBe(1);
  View3D.toggleLayer(ctx, area, 4, true);
  expect(ctx.scene.lay).toBe(17);
});

test('leaving local view restores the view exactly', () => {
  const before = structuredClone({ ofs: view.ofs, dist: view.dist, quat: view.quat, persp: view.persp });
  View3D.toggleLocal(ctx, area);
  expect(view.localview!.obs).toEqual([base('Cube').object]);
  View3D.orbit(ctx, area, 1, 1);
  View3D.toggleLocal(ctx, area);
  expect(view).toMatchObject(before);
});

describe('transforming', () => {
  test('a selected child of a selected parent moves once', () => {
    const [cube, lamp] = [base('Cube').object, base('Lamp').object];
    ObjectOps.reparentKeep(lamp, cube);
    base('Lamp').sel = true;
    expect(Transform.selectedObjects(ctx, view)).toEqual([cube]);
  });

  test('falloff reaches to the radius and no further', () => {
    Edit.enter(ctx, base('Cube').object);
    ctx.G.editMesh!.verts[0]!.sel = true;
    const data = Transform.collect(ctx, view);
    const weight = () => (data.mode === 'edit' ? [data.items[1]!.f, data.items[6]!.f] : []);
    ctx.G.f.proportional = true;
    Transform.propWeights(ctx, data, 4);
    expect(weight()).toEqual([0.5, expect.closeTo(0.05, 1)]);
    ctx.G.f.propSmooth = false;
    Transform.propWeights(ctx, data, 4);
    expect(weight()[0]).toBe(0.25);
    Transform.propWeights(ctx, data, 2);
    expect(weight()[0]).toBe(0);
  });

  test('typed numbers move along an axis, Escape puts everything back', () => {
    const cube = base('Cube').object;
    const type = (...keys: [string, string][]) => {
      for (const [key, char] of keys) if (ctx.modal?.key?.({ key, char } as SuiteEvent)) ctx.modal = null;
    };
    Transform.start(ctx, area, 'grab');
    type(['Z', 'я'], ['MINUS', '-'], ['2', '2'], ['RET', '']);
    expect(placeOf(cube.obmat)).toEqual([0, 0, -2]);
    Transform.start(ctx, area, 'rot');
    type(['Z', 'z'], ['9', '9'], ['0', '0']);
    expect(apply(cube.obmat, [1, 0, 0])[1]).toBeCloseTo(1);
    type(['ESC', '']);
    expect(apply(cube.obmat, [1, 0, 0])[1]).toBeCloseTo(0);
  });
});

describe('objects', () => {
  test('a parent copied with its child has the copied child', () => {
    ObjectOps.reparentKeep(base('Lamp').object, base('Cube').object);
    base('Lamp').sel = true;
    ObjectOps.duplicate(ctx, area);
    expect(base('Lamp.001').object.parent).toBe(base('Cube.001').object);
    expect(ctx.scene.bases.filter(({ sel }) => sel)).toHaveLength(2);
  });

  test('what is selected on a hidden layer is neither copied nor erased', () => {
    const names = () => ctx.scene.bases.map(({ object }) => object.name);
    const before = names();
    View3D.toggleLayer(ctx, area, 4, false);
    for (const key of ['X', 'D']) {
      const event = { type: 'key', key, shift: key === 'D', ctrl: false, alt: false } as SuiteEvent;
      MW204.SPACES.view3d!.event!(ctx, area, event);
      ctx.overlays.at(-1)?.key?.({ key: 'RET' } as SuiteEvent);
      expect([ctx.modal, names()]).toEqual([null, before]);
    }
  });

  test('a child set free stays where it was', () => {
    const [cube, lamp] = [base('Cube').object, base('Lamp').object];
    cube.rot = [0.3, 0.5, 1];
    cube.loc = [1, 2, 3];
    const before = placeOf(MW204.Data.whereIs(lamp));
    ObjectOps.reparentKeep(lamp, cube);
    expect(distance(placeOf(lamp.obmat), before)).toBeLessThan(1e-9);
    ObjectOps.reparentKeep(lamp, null);
    expect(distance(placeOf(lamp.obmat), before)).toBeLessThan(1e-9);
  });

  test('whoever stops looking at something keeps its angles, animated ones included', async () => {
    const camera = base('Camera').object;
    ObjectOps.selectAll(ctx);
    for (const one of ctx.scene.bases) one.sel = one.object === camera;
    Object.assign(camera, { track: base('Cube').object, drot: [0.2, 0.1, 0.4] });
    const before = [...MW204.Data.whereIs(camera)];
    const done = ObjectOps.clearTrack(ctx);
    ctx.overlays.at(-1)!.key!({ char: '2' } as SuiteEvent);
    await done;
    expect(camera.track).toBeNull();
    for (const [at, part] of camera.obmat.entries()) expect(part).toBeCloseTo(before[at]!);
  });

  test('a tracking camera has its target in the middle', () => {
    const camera = base('Camera').object;
    camera.track = base('Cube').object;
    MW204.Data.whereIs(camera);
    view.persp = 2;
    View3D.setMatrices(ctx, area);
    const [x, y] = View3D.project(view, [0, 0, 0])!;
    expect(x).toBeCloseTo(view.win.x1 + view.winx / 2);
    expect(y).toBeCloseTo(view.win.y1 + view.winy / 2);
  });

  test('a view whose window is closed down to its header keeps its place', () => {
    const { winy } = area;
    area.winy = 0;
    for (const persp of [0, 1, 2] as const) {
      view.persp = persp;
      View3D.pan(ctx, area, 40, 0);
      expect(view.ofs.every(Number.isFinite)).toBe(true);
    }
    area.winy = winy;
  });

  test('separating in edit mode makes a second object with one face', () => {
    const cube = base('Cube').object;
    Edit.enter(ctx, cube);
    for (const vert of ctx.G.editMesh!.verts) vert.sel = vert.co[2] > 0;
    Edit.separate(ctx);
    Edit.exit(ctx);
    const faces = (name: string) => (base(name).object.data!.faces as unknown[]).length;
    expect([faces('Cube'), faces('Cube.001')]).toEqual([5, 1]);
    expect([cube.data!.us, base('Cube.001').object.data!.us]).toEqual([1, 1]);
  });

  test('joined meshes keep their places; size and turn can be baked into one', async () => {
    const cube = base('Cube').object;
    const copy = ObjectOps.duplicateObject(ctx, cube, false);
    copy.loc = [5, 0, 0];
    copy.size = [2, 2, 2];
    base('Cube.001').sel = true;
    const answer = async (operation: Promise<void>) => {
      ctx.overlays.at(-1)!.key!({ key: 'RET' } as SuiteEvent);
      await operation;
    };
    MW204.Anim!.insertMeshKey(ctx, cube);
    await answer(ObjectOps.joinObjects(ctx));
    const mesh = cube.data as unknown as Mesh;
    expect([ctx.scene.bases.length, mesh.faces.length, mesh.key!.blocks[0]!.data.length]).toEqual([3, 12, 16]);
    const reach = () => Math.max(...mesh.verts.map(({ co }) => co[0]!));
    expect(reach()).toBeCloseTo(7);
    cube.size = [2, 1, 1];
    cube.dsize = [1, 0, 0];
    await answer(ObjectOps.applySizeRot(ctx));
    expect(reach()).toBeCloseTo(21);
    expect([cube.size, cube.dsize]).toEqual([
      [1, 1, 1],
      [0, 0, 0],
    ]);
  });

  test('objects that share a mesh or a curve are joined once each', async () => {
    const join = async () => {
      const { object } = ctx.scene.basact!;
      for (const x of [5, 9]) ObjectOps.duplicateObject(ctx, object, true).loc = [x, 0, 0];
      for (const one of ctx.scene.bases) one.sel = one.object.data === object.data;
      const joining = ObjectOps.joinObjects(ctx);
      ctx.overlays.at(-1)!.key!({ key: 'RET' } as SuiteEvent);
      await joining;
      return object.data!;
    };
    ctx.scene.basact = base('Cube');
    expect((await join()).faces).toHaveLength(18);
    MW204.ObTypes.curve!.add!(ctx, 'bezierCircle');
    Edit.exit(ctx);
    expect((await join()).nurbs).toHaveLength(3);
  });

  test('what an object looks at cannot be hung on it, nor the other way round', async () => {
    const [cube, camera] = [base('Cube'), base('Camera')];
    const answer = async (operation: Promise<void>) => {
      ctx.overlays.at(-1)!.key!({ key: 'RET' } as SuiteEvent);
      await new Promise((done) => setTimeout(done));
      ctx.overlays.at(-1)?.key?.({ key: 'ESC' } as SuiteEvent); // What is wrong has to be read first.
      await operation;
    };
    for (const one of ctx.scene.bases) one.sel = one === cube || one === camera;
    ctx.scene.basact = cube;
    await answer(ObjectOps.makeTrack(ctx));
    ctx.scene.basact = camera;
    await answer(ObjectOps.makeParent(ctx));
    expect([camera.object.track, cube.object.parent]).toEqual([cube.object, null]);
  });

  test('what hung on an object that is erased, or looked at it, stays where it is', async () => {
    const [cube, camera] = [base('Cube').object, base('Camera').object];
    cube.loc = [3, 1, 0];
    camera.track = cube;
    const child = ObjectOps.duplicateObject(ctx, cube, true);
    ObjectOps.reparentKeep(child, cube);
    cube.rot = [0, 0, 1];
    const places = () => [camera, child].map((object) => MW204.Data.whereIs(object).map((part) => part.toFixed(6)));
    const before = places();
    for (const one of ctx.scene.bases) one.sel = one.object === cube;
    const erasing = ObjectOps.deleteSelected(ctx);
    ctx.overlays.at(-1)!.key!({ key: 'RET' } as SuiteEvent);
    await erasing;
    expect([child.parent, camera.track, places()]).toEqual([null, null, before]);
  });

  test('in a full copy of a scene everything is its own, down to materials and curves', async () => {
    const { hoppingBall, namePlate, quicksilver, crookedStreet } = MW204.Samples.scenes; // Every kind of data.
    for (const make of [hoppingBall, namePlate, quicksilver, crookedStreet]) {
      ctx.setMain(make!());
      const first = ctx.scene;
      const look = () => MW204.Render!.pictureOf(ctx.main, 32, 24);
      const picture = await look();
      const materials = ctx.main.list('MA').length;
      const copy = MW204.SceneOps.addScene(ctx, 3);
      expect(await look()).toBe(picture);
      const shared = copy.bases.filter(({ object }, at) => {
        const old = first.bases[at]!.object; // Compared by `expect`, both would be searched through to their ends.
        return object === old || (old.data && object.data === old.data) || object.data?.us !== old.data?.us;
      });
      expect(shared.map(({ object }) => object.name)).toEqual([]);
      for (const material of ctx.main.list('MA').slice(materials)) material.r = material.g = 0;
      MW204.SceneOps.setScene(ctx, first);
      expect(await look()).toBe(picture);
    }
  });

  test('a scene that goes takes its copies along and leaves what it shared', () => {
    const users = () => ctx.main.list('OB').map(({ name, us, data }) => `${name} ${us} ${data?.us}`);
    const before = users();
    const first = ctx.scene;
    for (const kind of [0, 1, 2, 3]) {
      const scene = MW204.SceneOps.addScene(ctx, kind);
      first.strips = [newStrip(ctx, 'scene', { scene }), newStrip(ctx, 'colour', {})];
      MW204.SceneOps.deleteScene(ctx, scene);
      expect(first.strips.map(({ type }) => type)).toEqual(['colour']);
    }
    expect(users()).toEqual(before);
  });
});

test('Ctrl and the left button draw on from the one vertex that is selected', () => {
  Edit.enter(ctx, base('Cube').object);
  const mesh = ctx.G.editMesh!;
  for (const vert of mesh.verts) vert.sel = vert === mesh.verts[0];
  const press = (x: number) =>
    MW204.SPACES.view3d!.event!(ctx, area, {
      type: 'down',
      x,
      y: 200,
      button: 0,
      shift: false,
      ctrl: true,
      alt: false,
    });
  press(300);
  press(340);
  expect(mesh.faces.slice(6).map(({ v }) => v)).toEqual([
    [0, 8],
    [8, 9],
  ]);
  expect(View3D.project(view, apply(base('Cube').object.obmat, mesh.verts[9]!.co))![0]).toBeCloseTo(340);
});
