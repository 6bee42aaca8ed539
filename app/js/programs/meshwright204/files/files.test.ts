/*
 * Tests the file functions of the suite against the shell's vfs, through a real App that is built
 * anew for each test. They cover paths, scenes written and read back, appending, the Videoscape
 * form, the questions asked before something is written over, animation frames and the file
 * window. Many of them tell a question or an error by the number of overlays, so an overlay that
 * is opened has to be dismissed before the next count means anything.
 */
import { afterEach, beforeEach, describe, expect, test } from 'vitest';
import { vfs } from '#shell/files.ts';
import type { SuiteEvent } from '../hooks.ts';
import { App, MW204 } from '../suite.ts';
import { saveText } from '../texts/text-files.ts';

const Files = MW204.FileOps!;
let ctx: App;
beforeEach(() => {
  const root = document.createElement('div');
  // The element gets a fixed size and joins the document, since some tests below work with window
  // areas and pointer positions.
  root.style.cssText = 'width:800px;height:600px';
  document.body.append(root);
  ctx = new App(root, { noSplash: true });
});
// The files in vfs are not removed here, so tests are best given file names of their own.
afterEach(() => {
  ctx.root.remove();
  ctx.destroy();
});
const documents = Files.DEFAULT_DIR;
const messages = () => ctx.overlays.length;
/**
 * Closes the topmost overlay as the Escape key would, which leaves a question unanswered; without
 * an overlay nothing happens.
 */
const dismiss = () => ctx.overlays.at(-1)?.key?.({ key: 'ESC' } as SuiteEvent);

// Drive letters in either case, both kinds of slash and a slash at the end have to lead to the
// same parts, and the parts have to survive the way to a path and back.
test.each([
  ['', ['My Computer']],
  ['c:\\My Documents\\', documents],
  ['C:/My Documents', documents],
  ['Desktop\\Games', ['Desktop', 'Games']],
])('the path %s leads to its folder', (path, parts) => {
  expect(Files.pathToParts(path)).toEqual(parts);
  expect(Files.pathToParts(Files.partsToPath(parts))).toEqual(parts);
});

describe('scene files', () => {
  test('everything comes back, whatever points at what', () => {
    for (const make of Object.values(MW204.Samples.scenes)) {
      ctx.setMain(make());
      const [first, second] = ctx.scene.bases.map(({ object }) => object);
      // The two objects now point at each other, so a writer that simply followed references would
      // run in a circle.
      first!.parent = second!;
      second!.track = first!;
      const text = Files.serialize(ctx);
      const main = Files.deserialize(text, 800, 600)!;
      ctx.setMain(main);
      // The text is a first line that marks the format and a second with the JSON; only the ids of
      // the second are compared.
      expect(JSON.parse(Files.serialize(ctx).split('\n')[1]!).ids).toEqual(JSON.parse(text.split('\n')[1]!).ids);
      // toContain compares by identity, so the active base has to be one of the listed bases and
      // not an equal copy.
      expect(main.curscene!.bases).toContain(main.curscene!.basact);
    }
  });

  test('the mesh that is being edited is saved as it is now', () => {
    MW204.Edit.enter(ctx, ctx.scene.bases[0]!.object);
    // Changes the working copy only; the position can reach the file only if serializing takes the
    // edit in, and it must do so without ending it.
    ctx.G.editMesh!.verts[0]!.co = [7, 7, 7];
    const main = Files.deserialize(Files.serialize(ctx), 800, 600)!;
    expect(main.list('ME')[0]!.verts[0]!.co).toEqual([7, 7, 7]);
    expect(ctx.G.editMesh).not.toBe(null);
  });

  test('an older file gets what has been added since; another text is none', () => {
    const [magic, body] = Files.serialize(ctx).split('\n');
    const document = JSON.parse(body!);
    // Takes away two fields to imitate a file written before they existed; reading has to fill in
    // their defaults.
    delete document.ids.MA[0].mtex;
    delete document.ids.SC[0].r.mode.gamma;
    const main = Files.deserialize(`${magic}\n${JSON.stringify(document)}`, 800, 600)!;
    expect([main.list('MA')[0]!.mtex.length, main.curscene!.r.mode.gamma]).toEqual([6, true]);
    // Nothing at all, plain text, broken JSON after a right first line, a document without scenes,
    // and no text: each has to give null instead of throwing.
    for (const text of ['', 'Hello', `${magic}\n{`, `${magic}\n{"ids":{}}`, null])
      expect(Files.deserialize(text, 800, 600)).toBe(null);
  });

  test('no file makes a surface finer than the buttons do', () => {
    const text = Files.serialize(ctx).replaceAll(/"subdiv":\d+/g, '"subdiv":20');
    // Each level makes four quads of a quad: a cube has 1536 faces at level 4, but would have more
    // than six trillion at level 20.
    expect(Files.deserialize(text, 800, 600)!.list('ME')[0]!.subdiv).toBe(4);
  });

  test('a file is found whatever its case, a folder is never written over, no name is no file', () => {
    // The folder bears the name of a scene file, so that a write to the same name in other letters
    // would hit it.
    vfs.mkdir(documents, 'Cup.mwb');
    vfs.writeFile(documents, 'Bowl.mwb', Files.serialize(ctx));
    expect(Files.loadPath(ctx, 'c:\\my documents\\bowl.MWB')).toBe(true);
    const before = messages();
    // The first path names the folder in another case; the second ends in a slash and has no file
    // name.
    for (const path of ['C:\\My Documents\\cup.MWB', 'C:\\My Documents\\']) {
      expect(Files.writePath(ctx, path, 'text')).toBe(false);
      dismiss();
    }
    // Each refused write showed one message, which was dismissed, so the count is back where it
    // was.
    expect(messages()).toBe(before);
    expect(vfs.resolvePath(documents)!.children!['Cup.mwb']!.children).toEqual({});
    expect(Files.loadPath(ctx, 'C:\\My Documents\\IF YOU READ.txt')).toBe(false);
  });

  test('objects of another file come with all they need, under free names', () => {
    vfs.writeFile(documents, 'Shelf.mwb', Files.serialize(ctx));
    const path = 'C:\\My Documents\\Shelf.mwb';
    expect(Files.libContents(path)).toMatchObject({ OB: ['Cube', 'Lamp', 'Camera'], MA: ['Material'] });
    // The library is a copy of the open scene, so the names are already taken and the object, its
    // mesh and its material all have to get new ones.
    Files.appendBlocks(ctx, path, [{ code: 'OB', name: 'Cube' }]);
    const { object } = ctx.scene.basact!;
    const mesh = object.data!;
    expect([object.name, mesh.name, mesh.us, mesh.mats[0].name, mesh.mats[0].us]).toEqual([
      'Cube.001',
      'Cube.001',
      1,
      'Material.001',
      1,
    ]);
    // Three objects were there and one was added; four different uids show that none was used
    // twice.
    expect(new Set(ctx.main.list('OB').map(({ uid }) => uid)).size).toBe(4);
  });
});

test('the recording of a sound window is there again when its file is opened', async () => {
  const header = [0x46464952, 8036, 0x45564157, 0x20746d66, 16, 0x10001, 8000, 8000, 0x80001, 0x61746164, 8000];
  // 44 bytes are for the eleven 32-bit words of the header and 8000 for the wave, which repeats
  // every 20 bytes: ten low, then ten high.
  const bytes = new Uint8Array(8044).map((_, at) => (at % 20 < 10 ? 60 : 200));
  bytes.set(new Uint8Array(new Uint32Array(header).buffer));
  const content = `data:audio/wav;base64,${btoa(String.fromCharCode(...bytes))}`;
  vfs.writeFile([...documents], 'beep.wav', content);
  ctx.setSpaceType(ctx.screen.areas.find(({ type }) => type === 'view3d')!, 'sound');
  // Looked up at each call, because setMain below may put another screen in place.
  const space = () => ctx.screen.areas.find(({ type }) => type === 'sound')!.space;
  space().path = 'C:\\My Documents\\beep.wav';
  // The second round starts from the scene as it was written and read, so the sound has to be
  // loaded again from the path alone.
  for (const _ of ['loaded', 'loaded again']) {
    ctx.draw();
    // The recording is decoded after the drawing has returned, so the test waits for it.
    await expect.poll(() => space()._sound?.seconds).toBeCloseTo(1);
    ctx.draw();
    ctx.setMain(Files.deserialize(Files.serialize(ctx), 800, 600)!);
  }
});

test('a mesh goes through a Videoscape file and back', () => {
  const text = Files.exporters.videoscape!(ctx);
  // The added line starts with # and has to be ignored; the default cube comes back with its 8
  // points and 6 faces.
  const { points, faces } = Files.parseVideoscape(`${text}# What 1.60 says besides\n`)!;
  expect([points.length, faces.length]).toEqual([8, 6]);
  // Two points are announced but one is given, so the second is read as NaN and the text is
  // refused.
  expect(Files.parseVideoscape('3DG1\n2\n0 0 0\n')).toBe(null);
});

test('a scene of any name takes the place of a changed one only after a question; a mesh joins it', () => {
  // The endings say nothing of the content here: the scene is called .bak and the mesh .obj, so
  // opening has to go by the text itself.
  Files.writeVFS(documents, 'old.bak', Files.serialize(ctx));
  Files.writeVFS(documents, 'cube.obj', Files.exporters.videoscape!(ctx));
  const { main } = ctx;
  // Marks the scene as changed; without that there would be no reason for a question.
  ctx.changed();
  Files.openPath(ctx, 'C:\\My Documents\\cube.obj');
  // The mesh was added at once, without a question, beside the one already there.
  expect([messages(), ctx.main.list('ME').length]).toEqual([0, 2]);
  Files.openPath(ctx, 'C:\\My Documents\\old.bak');
  // The question is open, and until it is answered the old scene stays.
  expect([messages(), ctx.main]).toEqual([1, main]);
  dismiss();
});

test('a save writes over nothing that is nowhere else', () => {
  const path = 'C:\\My Documents\\rooms.mwb';
  const first = ctx.scene;
  const second = MW204.SceneOps.addScene(ctx, 3);
  Files.writeVFS(documents, 'rooms.mwb', Files.serialize(ctx));
  Files.loadPath(ctx, path);
  // The file still holds the second scene, but the open data no longer does: a plain save would
  // destroy its last copy.
  MW204.SceneOps.deleteScene(ctx, ctx.main.list('SC').find(({ name }) => name === second.name)!);
  Files.save(ctx);
  const scenes = (name: string) => Files.deserialize(Files.readVFS(documents, name)?.content, 800, 600)?.list('SC');
  expect(scenes('rooms.mwb')?.map(({ name }) => name)).toEqual([first.name]);
  // The former file, with both scenes, was kept under a name that tells which scene was left out.
  expect(scenes(`rooms with ${second.name}.mwb`)?.map(({ name }) => name)).toEqual([first.name, second.name]);
  dismiss();
  Files.save(ctx);
  // The second save loses nothing more, so no third file appears.
  expect(Object.keys(vfs.resolvePath(documents)!.children!).filter((name) => name.startsWith('rooms'))).toHaveLength(2);
  dismiss();
  Files.writeVFS(documents, 'rooms.mwb', 'Somebody has written here meanwhile');
  Files.save(ctx);
  dismiss(); // The question is not answered.
  expect(Files.readVFS(documents, 'rooms.mwb')!.content).toContain('Somebody');
});

test.each([
  ['lamp.new', 'lamp.new.mwb'],
  ['lamp.obj', 'lamp.obj'],
])('a scene saved as %s lies in %s, where it is found again', async (chosen, name) => {
  const paths: string[] = [];
  // push gives the new length, so the first call answers false and a second would answer true; the
  // single path in the list shows that there was only one call.
  await Files.saveUnder(ctx, `C:\\My Documents\\${chosen}`, '.mwb', (path) => paths.push(path) > 1);
  expect(paths).toEqual([`C:\\My Documents\\${name}`]);
});

test('a text that was changed elsewhere is written over only after a question', () => {
  const text = MW204.Data.newText(ctx.main, 'notes');
  Object.assign(text, { lines: ['Mine'], filename: 'C:\\My Documents\\notes.txt' });
  // Stands in for a text window; saveText needs no more than the text of its space here.
  const area = { space: { text } } as unknown as Parameters<typeof saveText>[1];
  const there = () => Files.readVFS(documents, 'notes.txt')?.content;
  saveText(ctx, area);
  expect(there()).toBe('Mine');
  dismiss();
  // Changes the file behind the open text, whose last known content is still "Mine".
  Files.writeVFS(documents, 'notes.txt', 'Theirs');
  saveText(ctx, area);
  dismiss();
  expect(there()).toBe('Theirs');
});

test('an animation asks before it writes over the frames of another scene, not over its own', () => {
  const image = { w: 4, h: 4, buf: new Uint32Array(16), flipY: false };
  Object.assign(ctx.scene.r, { pic: '//film/', efra: 3 });
  for (const frame of [1, 2]) Files.writeAnimFrame(ctx, image, frame);
  // Both frames were written by this scene, so neither counts as foreign until another scene is
  // the current one.
  expect(Files.foreignFrames(ctx)).toBe(0);
  MW204.SceneOps.addScene(ctx, 0);
  expect(Files.foreignFrames(ctx)).toBe(2);
});

test('frames that are too large together are left out, and told', () => {
  // The product is cut to 32 bits by the array, so neighbouring pixels differ and no run of equal
  // ones could make the files small.
  const noise = { w: 160, h: 120, buf: new Uint32Array(160 * 120).map((_, at) => at * 2654435761), flipY: false };
  ctx.scene.r.mode.extensions = true;
  const answers = [1, 5, 6].map((frame) => Files.writeAnimFrame(ctx, noise, frame));
  // The third frame no longer fits beside the first two; the answer tells the caller, and the
  // earlier frames stay.
  expect(answers).toEqual(['written', 'written', 'large']);
  expect(Files.readVFS([...documents, 'render'], '0005.tga')).not.toBe(null);
});

test('a file name is simply typed, and Enter saves under it', () => {
  MW204.FileOps!.save(ctx);
  ctx.draw();
  const area = ctx.screen.areas.find(({ type }) => type === 'file')!;
  ctx.canvas.focus();
  const { x1, y1 } = area.win;
  const { left, bottom } = ctx.canvas.getBoundingClientRect();
  // Areas count y from the bottom of the canvas and the browser from the top, so the point is 90
  // to the right of the area's left edge and 20 above its lower one.
  const over = { clientX: left + x1 + 90, clientY: bottom - y1 - 20, bubbles: true };
  // Takes the pointer over the file window before the keys are sent; no field is clicked.
  ctx.canvas.dispatchEvent(new PointerEvent('pointermove', over));
  for (const [code, key] of [
    ['KeyV', 'v'],
    ['Digit1', '1'],
    ['Period', '.'],
    ['Digit2', '2'],
    ['Enter', 'Enter'],
  ] as const)
    ctx.canvas.dispatchEvent(new KeyboardEvent('keydown', { code, key, bubbles: true }));
  // The .2 is not taken for an ending, so .mwb is still added.
  expect(ctx.main.fileName).toBe('C:\\My Documents\\v1.2.mwb');
  expect(Files.readVFS(documents, 'v1.2.mwb')).not.toBe(null);
});

test('a folder that is pressed twice is entered once', () => {
  vfs.mkdir(documents, 'AAA');
  Files.open(ctx);
  ctx.draw();
  const area = ctx.screen.areas.find(({ type }) => type === 'file')!;
  const { win, space } = area;
  // The same spot is pressed twice without a drawing in between, 60 below the top of the window,
  // where the new folder is listed.
  const press = { type: 'down', x: win.x1 + 60, y: win.y2 - 60, button: 0 } as SuiteEvent;
  for (const event of [press, press]) MW204.SPACES.file!.event!(ctx, area, event);
  // The second press must not go a step further, to whatever the opened folder would show at that
  // spot.
  expect((space as { dir: string[] }).dir).toEqual([...documents, 'AAA']);
});
