/*
 * Runs the whole application in the page and checks that its `touched` flag agrees with what is in
 * the file. One test presses the keys of the 3D window and looks for changes that went unflagged,
 * one does harmless things that must leave the flag down, and one gives up commands with Esc and
 * expects the old content back. They compare through `written`, and `event` makes the key presses.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { SuiteEvent } from '../hooks.ts';
import { App, MW204 } from '../suite.ts';
import { always, meshKeys, objectKeys } from '../view3d/keys.ts';

let ctx: App;
beforeEach(() => {
  const root = document.createElement('div');
  // A fixed size gives the windows room and keeps their coordinates alike from run to run.
  root.style.cssText = 'position:fixed;left:0;top:0;width:800px;height:600px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
});
afterEach(() => {
  ctx.root.remove();
  ctx.destroy();
});

const event = (name: string, more: Partial<SuiteEvent> = {}): SuiteEvent => {
  // The last word is the key and those before it are modifiers: 'Shift D' gives the key D with
  // shift set.
  const words = name.split(' ');
  const [ctrl, shift, alt] = ['Ctrl', 'Shift', 'Alt'].map((word) => words.includes(word)) as [
    boolean,
    boolean,
    boolean,
  ];
  const [x, y] = ctx.mouse;
  return { type: 'key', x, y, button: -1, shift, ctrl, alt, key: words.at(-1)!, char: '', ...more };
};

/** The file without what is selected or looked at, in the words of the file itself. */
const written = () => {
  // Fields of these names are dropped at any depth, so a change in nothing but selection or view
  // does not show in the comparison.
  const left = 'us stamp sel edit basact cursor cfra lay layact actcol'.split(' ');
  const text = MW204.FileOps!.serialize(ctx);
  // The JSON starts after the first line of the file. A field for which the callback returns
  // undefined is removed.
  const { ids } = JSON.parse(text.slice(text.indexOf('\n')), (field, value) =>
    left.includes(field) ? undefined : value,
  );
  return JSON.stringify(ids);
};

/** Accepts what a command asks, and moves what it hands to the pointer. */
async function goOn(): Promise<void> {
  // A command may ask something first and hand over to the pointer later, so several rounds are
  // made, each after a pause in which pending work can run.
  for (let tries = 0; tries < 8; tries++) {
    await new Promise((done) => setTimeout(done));
    ctx.overlays.at(-1)?.key?.(event('DOWNARROW'));
    // The top overlay is looked up anew, as the key before may have closed it.
    ctx.overlays.at(-1)?.key?.(event('RET'));
    const { modal } = ctx;
    modal?.move?.(event('', { type: 'move', x: ctx.mouse[0] + 40, y: ctx.mouse[1] + 25 }));
    // The modal is ended only if it took the key and is still the current one; a successor that it
    // set in its place is kept for the next round.
    if (modal?.key?.(event('RET')) && ctx.modal === modal) ctx.modal = null;
  }
}

const area = () => ctx.screen.areas.find(({ type }) => type === 'view3d')!;
/**
 * Only the names count, so G, R and S are added with a dummy 0. The second field tells whether the
 * key is pressed in edit mode.
 */
const commands = [
  ...Object.keys({ ...always, ...objectKeys, G: 0, R: 0, S: 0 }).map((name) => [name, false] as const),
  ...Object.keys({ ...always, ...meshKeys, G: 0, R: 0, S: 0 }).map((name) => [name, true] as const),
];

test('whatever changes the file counts as a change, by whichever key it was made', async () => {
  const forgotten: string[] = [];
  let changes = 0;
  for (const [name, editing] of commands) {
    // A fresh file for each key, so that no change leaks into the next case.
    ctx.setMain(ctx.firstFile());
    for (const base of ctx.scene.bases) base.sel = true;
    const { win } = area();
    ctx.mouse = [Math.round((win.x1 + win.x2) / 2), Math.round((win.y1 + win.y2) / 2)];
    if (editing) {
      MW204.Edit.enter(ctx, ctx.scene.bases[0]!.object);
      // Part of the mesh is selected, the vertices above the middle, so that commands have
      // something to work on.
      for (const vert of ctx.G.editMesh!.verts) vert.sel = vert.co[2] > 0;
    }
    const before = written();
    // Were the flag already up from the preparation, a command that forgets it would go unnoticed.
    // The name is compared along with it so that a failure shows which key it was.
    expect([name, ctx.touched]).toEqual([name, false]);
    ctx.spaceOf(area());
    MW204.SPACES.view3d!.event!(ctx, area(), event(name));
    await goOn();
    MW204.Game!.stop(ctx);
    // A key that changes nothing in the file proves nothing here and is passed over.
    if (written() === before) continue;
    changes++;
    if (!ctx.touched) forgotten.push(name);
  }
  expect(forgotten).toEqual([]);
  // Guards the test itself: if the keys stopped having any effect, the list of forgotten ones
  // would be empty too.
  expect(changes).toBeGreaterThan(25);
});

test('looking, selecting, playing and editing without a change leave a file as it was', () => {
  for (const [name, make] of Object.entries(MW204.Samples.scenes)) {
    ctx.setMain(make());
    ctx.draw();
    const object = (type: string) => ctx.scene.bases.find((base) => base.object.type === type)?.object;
    // Types that a scene lacks are skipped; of the others the first object is entered, drawn and
    // left.
    for (const type of ['mesh', 'curve', 'font', 'mball', 'lattice', 'ika'])
      if (object(type)) {
        MW204.Edit.enter(ctx, object(type)!);
        ctx.draw();
        MW204.Edit.exit(ctx);
      }
    MW204.ObjectOps.selectAll(ctx);
    MW204.View3D.toggleLayer(ctx, area(), 3, false);
    MW204.View3D.cameraView(ctx, area());
    for (const context of Object.keys(MW204.Buts.contexts)) {
      ctx.setButsContext(context);
      ctx.draw();
    }
    for (const frame of [5, 17]) MW204.Anim!.setFrame(ctx, frame);
    ctx.draw();
    MW204.FileOps!.serialize(ctx);
    expect([name, ctx.touched]).toEqual([name, false]);
  }
});

test('what is given up with Esc has not happened: a copy, an extrusion', () => {
  const cases = [
    ['Shift D', ''],
    ['Alt D', ''],
    ['Shift D', 'mesh'],
    ['E', 'mesh'],
    ['Shift D', 'curve'],
    ['E', 'curve'],
    ['Shift D', 'mball'],
  ] as const;
  for (const [name, type] of cases) {
    ctx.setMain(ctx.firstFile());
    if (type === 'curve') MW204.ObTypes.curve!.add!(ctx, 'bezier');
    else if (type === 'mball') MW204.ObTypes.mball!.add!(ctx);
    else if (type) MW204.Edit.enter(ctx, ctx.scene.bases[0]!.object);
    for (const vert of ctx.G.editMesh?.verts ?? []) vert.sel = vert.co[2] > 0;
    // The first knot stays as it is; the second, an end of the new curve, is picked so that there
    // is something to copy or extrude.
    for (const knot of ctx.G.editCurve?.nurbs[0]?.bezt.slice(1) ?? []) knot.f1 = knot.f2 = knot.f3 = true;
    const before = written();
    // Adding an object above may have raised the flag; from here on only the command can.
    ctx.touched = false;
    const chosen = ctx.scene.bases.map(({ sel }) => sel);
    MW204.SPACES.view3d!.event!(ctx, area(), event(name));
    // The content must differ while the command is under way, or getting it back after Esc would
    // show nothing.
    expect([name, type, written() === before]).toEqual([name, type, false]);
    ctx.modal!.key!(event('ESC'));
    // The key goes straight to the modal, so it is cleared by hand here.
    ctx.modal = null;
    expect([name, type, written() === before, ctx.touched]).toEqual([name, type, true, false]);
    // `written` leaves the selection out, so it is compared separately.
    expect(ctx.scene.bases.map(({ sel }) => sel)).toEqual(chosen);
  }
});
