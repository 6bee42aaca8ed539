/*
 * Runs an `AppEmulator` with its real window in the page, and judges it by the app's fields, the
 * toast, the rows on screen and the stored files. A fresh app is opened before each test and its
 * windows are closed afterwards. Animation frames are mocked, so game time passes when a test
 * calls `stepFrame`, sixty calls being counted as a second. Texts are compared in Russian.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ensureFolder, paths, vfs } from '#shell/files.ts';
import '#shell/texts-common.ts';
import { winManager } from '#shell/windows.ts';
import { TankYard } from './cartridges/tankyard/tankyard.ts';
import { AppEmulator } from './emulator.ts';
import { findSnapshot, rememberSnapshots, type Snapshot, timeNow } from './save-states.ts';

/**
 * Not constant: tests put a second app in its place to stand for a later visit.
 */
let app: AppEmulator;
const toast = () => document.querySelector('.emu-toast')?.textContent;
/**
 * Reads the core anew at each call, as loading a cartridge may exchange it. The cast checks
 * nothing, so the tank battle has to be in the console.
 */
const tank = () => app.activeCore as TankYard;

beforeEach(() => {
  vi.spyOn(window, 'requestAnimationFrame').mockReturnValue(0); // Frames come from the tests alone.
  app = new AppEmulator();
  app.open();
});
afterEach(() => {
  // Windows are closed while the mocks still stand, so closing cannot ask for a real frame.
  winManager.closeAllWindows();
  vi.restoreAllMocks();
});

test('an unknown rom id builds the tank battle', () => {
  expect(app.createCoreInstance('nothing')).toBeInstanceOf(TankYard);
});

test('the keys of a cartridge stand beside it from the start', () => {
  app.loadCartridge('islehop');
  expect(document.querySelector('.emu-page')?.textContent).toContain('язык хамелеона');
});

test('arrows drive the game, unless somebody has come to the tabs by keyboard', () => {
  const press = (target: Element) => {
    target.dispatchEvent(new KeyboardEvent('keydown', { code: 'ArrowRight', bubbles: true, cancelable: true }));
    return app.input.right;
  };
  // The tab goes first: no key is released in between, so after the picture's press `right` would
  // already be true.
  expect(press(document.querySelector('.emu-right .tab')!)).toBe(false);
  expect(press(document.querySelector('.emu-picture')!)).toBe(true);
});

test('switching keeps the cartridge of that system, and refuses what is no system', () => {
  app.loadCartridge('jungleguns');
  const { activeCore } = app;
  app.switchSystem('vantor');
  expect(app.activeCore).toBe(activeCore);
  // Plain objects inherit a property called `constructor`, so a bare lookup among the consoles
  // would find something for this name.
  app.switchSystem('constructor');
  expect([app.currentSys, app.activeCore === activeCore]).toEqual(['vantor', true]);
  app.switchSystem('pocketra');
  expect(app.activeRom?.id).toBe('dropstack');
});

test('a held button is one press; turbo steps twice and counts once; a pause still draws', () => {
  const [press, step, render] = [
    vi.spyOn(tank(), 'onButtonPress'),
    vi.spyOn(tank(), 'step'),
    vi.spyOn(tank(), 'render'),
  ];
  app.pressPadButton('down', true);
  app.pressPadButton('down', true);
  expect(press).toHaveBeenCalledTimes(1);
  app.turboEnabled = true;
  // One turbo frame makes two steps, one count and one drawing. The paused frame below adds a
  // drawing alone, hence 2, 1 and 2.
  app.stepFrame();
  expect([step.mock.calls.length, app.frameCounter]).toEqual([2, 1]);
  app.paused = true;
  app.stepFrame();
  expect([step.mock.calls.length, app.frameCounter, render.mock.calls.length]).toEqual([2, 1, 2]);
});

test('a saved state comes back, and an empty slot changes nothing', () => {
  tank().score = 700;
  expect(app.saveState(2)).toMatchObject({
    romId: 'tankyard',
    file: 'TANKYARD.VTR',
    sys: 'vantor',
    slot: 2,
    savedAt: expect.stringMatching(/^\d\d:\d\d:\d\d$/),
  });
  expect(toast()).toBe('Сохранено в слот #2 (TANKYARD.VTR)');
  // Spoilt on purpose, so that the 700 further down can have come from nowhere but the slot.
  tank().score = 0;
  expect(app.loadState(4)).toBe(false);
  expect([toast(), tank().score]).toEqual(['Слот #4 пуст', 0]);
  expect(app.loadState(2)).toBe(true);
  expect(tank().score).toBe(700);
});

test('nothing is said to be saved when there is no room', () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  // The error is thrown from the prototype, which storage objects share, just as a browser does
  // when the quota is used up.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  expect(app.saveState(1)).toBe(false);
  expect(toast()).not.toContain('Сохранено');
});

test('a running game waits where it was left, behind another cartridge and on another evening; a reset asks', () => {
  Object.assign(tank(), { mode: 'play', score: 900 });
  app.loadCartridge('dropstack');
  app.loadCartridge('tankyard');
  expect([app.paused, tank().mode, tank().score]).toEqual([true, 'play', 900]);
  // Pressing a pad key is what ends the pause after coming back.
  app.pressPadButton('left', true);
  expect(app.paused).toBe(false);
  app.askToReset();
  // `askToReset` has merely asked so far; the score must survive until there is an answer.
  expect(tank().score).toBe(900);
  winManager.closeAllWindows();
  // A new app has no memory of the old one, so cartridge and score must come from what was stored.
  app = new AppEmulator();
  app.open();
  expect([app.activeRom?.id, tank().score]).toEqual(['tankyard', 900]);
});

test('an older state is loaded, or written to a file, and the game that was on is still there', () => {
  ensureFolder(paths.downloads);
  const shelf = () => [...document.querySelectorAll('.emu-slot')].map(({ textContent }) => textContent);
  Object.assign(tank(), { mode: 'play', score: 10 });
  app.saveState(1);
  tank().score = 5000;
  vi.spyOn(tank(), 'step').mockReturnValue();
  vi.spyOn(tank(), 'render').mockReturnValue();
  // 7200 frames, or two minutes. `step` and `render` are stubbed, so the score stays at 5000
  // throughout.
  for (let frame = 0; frame < 120 * 60; frame++) app.stepFrame();
  const name = app.exportStateToVfs(1)!;
  // Slot 1 is exported as it was saved, with 10 and not the 5000 of the running game.
  expect(vfs.readFile(paths.downloads, name)).toContain('"score":10,');
  const tabs = [...document.querySelectorAll<HTMLElement>('.emu-right .tab')];
  // The slot rows are built just while this tab is open, so `shelf` would find none without the
  // click.
  tabs.find(({ textContent }) => textContent === 'Слоты')!.click();
  app.loadState(1);
  app.loadState(1); // Nothing was played since.
  expect(tank().score).toBe(10);
  expect(shelf().filter((row) => row?.startsWith('Отложено'))).toHaveLength(1);
  // Slot 7 is where the game with 5000 was put when slot 1 was loaded over it.
  app.loadState(7);
  expect(tank().score).toBe(5000);
});

test('two windows: the forgotten one takes nothing away, and whoever comes back to it chooses; both games stay', () => {
  // Plays the other window. Saving to slot 1 is a way to get a complete snapshot, which is then
  // written to slot 0 with a score of its own; slot 1 is overwritten each time.
  const elsewhere = (score: number) => {
    const { romId, file, sys, state } = app.saveState(1) as Snapshot;
    rememberSnapshots({ romId, file, sys, slot: 0, savedAt: timeNow(), state: { ...state, mode: 'play', score } });
  };
  const kept = (slot: number) => findSnapshot('tankyard', slot)?.state.score;
  // Ends with a blur, as when the player turns to another window.
  const play = (seconds: number) => {
    for (let frame = 0; frame < seconds * 60; frame++) app.stepFrame();
    dispatchEvent(new Event('blur'));
  };
  // The focus event brings up the question, and the button is found by its exact label.
  const answer = (words: string) => {
    dispatchEvent(new Event('focus'));
    [...document.querySelectorAll('button')].find(({ textContent }) => textContent === words)!.click();
  };
  vi.spyOn(tank(), 'step').mockReturnValue();
  vi.spyOn(tank(), 'render').mockReturnValue();
  elsewhere(3000);
  play(1); // The title screen of a forgotten window.
  expect(kept(0)).toBe(3000);
  dispatchEvent(new Event('storage')); // It is seen before the other one has written.
  expect([tank().score, app.paused]).toEqual([3000, true]);
  app.pressPadButton('left', true);
  tank().score = 3100;
  play(1);
  expect(kept(0)).toBe(3100);
  elsewhere(9000);
  // Too short to settle the matter: the other window's 9000 stays in slot 0 until the player
  // answers.
  play(10);
  expect(kept(0)).toBe(9000);
  answer('Нет');
  // Having said no, he keeps his own 3100 in slot 0, and the rival game moves to slot 7.
  expect([kept(0), kept(7), tank().score]).toEqual([3100, 9000, 3100]);
  elsewhere(9500);
  tank().score = 4000;
  play(121); // He has never looked up.
  // After 121 seconds unanswered his 4000 goes to slot 0 by itself; 9500 takes slot 7 and pushes
  // 9000 on to slot 8.
  expect([kept(0), kept(7), kept(8)]).toEqual([4000, 9500, 9000]);
  elsewhere(9900);
  answer('Да');
  // Yes takes the other game over, and it waits paused.
  expect([kept(0), tank().score, app.paused]).toEqual([9900, 9900, true]);
});

test('slot 3 of GAME.BIN goes to GAME_S3.STA, whose JSON line alone brings the game back', () => {
  ensureFolder(paths.downloads);
  // Just the file name changes; the id stays `tankyard`, and that is what the import goes by.
  app.activeRom = { ...app.activeRom!, file: 'GAME.BIN' };
  tank().score = 4200;
  expect(app.exportStateToVfs(3)).toBe('GAME_S3.STA');
  const text = vfs.readFile(paths.downloads, 'GAME_S3.STA')!;
  expect(text.split('\n').slice(0, 4)).toEqual([
    '[ROMSTEAD SAVE STATE 1998]',
    'ROM=tankyard',
    'FILE=GAME.BIN',
    'SLOT=3',
  ]);
  app.loadCartridge('dropstack');
  // Index 4 is the fifth line, after the four checked above. Another cartridge is in by now, so
  // the import has to bring back the tank battle as well.
  expect(app.importStateFromText(text.split('\n')[4])).toBe(true);
  expect(tank().score).toBe(4200);
});

const broken = [
  ['no JSON line', 'ROM=tankyard'],
  ['broken JSON', 'JSON={"romId":"tankyard","state":{}'],
  ['no state', 'JSON={"romId":"tankyard"}'],
  ['an unknown rom id', 'JSON={"romId":"chess","state":{"score":1}}'],
  ['a field of another type', 'JSON={"romId":"tankyard","state":{"grid":"wall"}}'],
  ['a field too short', 'JSON={"romId":"tankyard","state":{"grid":[[1]]}}'],
  ['no text', undefined],
] as const;
for (const [fault, text] of broken) {
  test(`an import with ${fault} leaves the running game alone`, () => {
    const { activeCore } = app;
    expect(app.importStateFromText(text)).toBe(false);
    // `toBe` asks for the same object: a core rebuilt with equal values would fail too.
    expect(app.activeCore).toBe(activeCore);
  });
}

test('of two files with one name, the one among the programs counts', () => {
  const folder = [...paths.programs, 'Romstead98'];
  for (const path of [paths.downloads, folder]) {
    ensureFolder(path);
    vfs.writeFile(path, 'RINGRUSH.BIN', 'ROM=ringrush');
  }
  expect(app.getDownloadedFilesMap().get('RINGRUSH.BIN')?.path).toEqual(folder);
});

test('a file is put in by its name or its label; an emulator program brings its system', () => {
  // No content is passed, so the name alone has to find the cartridge, in spite of its small
  // letters and a spelling that differs from the id.
  app.open('blokdash.vtr', null, paths.downloads);
  expect(app.activeRom?.id).toBe('blockdash');
  // Lines end in CR and LF, and the CR must not become part of the id; the raw text is still kept
  // unaltered.
  app.open('MINE.BIN', 'TITLE=x\r\nROM=inkpanel\r\n', paths.downloads);
  expect([app.activeRom?.id, app.rawDumpText]).toEqual(['inkpanel', 'TITLE=x\r\nROM=inkpanel\r\n']);
  const program = { type: 'app', app: 'emulator', core: 'talvix' } as const;
  ensureFolder(paths.downloads);
  vfs.writeFile(paths.downloads, 'TALVISION.EXE', program);
  app.open('TALVISION.EXE', null, paths.downloads);
  expect(app.activeRom?.id).toBe('islehop');
});

test('a closed console leaves no tune, no frames and no listeners', () => {
  winManager.closeWindow(app.winId!);
  // The audio object itself must remain: if it were gone, the last value would be undefined, which
  // does not equal null.
  expect([app.winId, app.rafId, app.keyDownHandler, window.emuAudio?.timer]).toEqual([null, null, null, null]);
});
