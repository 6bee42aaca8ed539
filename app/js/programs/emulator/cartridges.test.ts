/*
 * Plays each cartridge of the catalogue in the real console, through keyboard events and single
 * steps of stepFrame. For every id there are two tests: a player from firstLevels must win the
 * first level, and a state must survive being turned into JSON and back. Chance is seeded and
 * animation frames are stopped, so a run repeats exactly.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';
import { appEmulator } from './emulator.ts';
import type { PadKey } from './kit/cartridge.ts';
import { firstLevels } from './testing/first-levels.ts';

const ids = appEmulator.getCatalog().map(({ id }) => id);
/**
 * The keyboard code for each button of the pad; the Record type demands an entry for every PadKey.
 */
const codes: Record<PadKey, string> = {
  up: 'ArrowUp',
  down: 'ArrowDown',
  left: 'ArrowLeft',
  right: 'ArrowRight',
  a: 'KeyZ',
  b: 'KeyX',
  c: 'KeyC',
  x: 'KeyA',
  y: 'KeyS',
  z: 'KeyD',
  start: 'Enter',
  select: 'Backspace',
};

afterEach(() => {
  winManager.closeAllWindows();
  vi.restoreAllMocks();
});

/** Opens a cartridge in the console; frames come from the test alone. */
function insert(id: string) {
  // Both replacements come before the console opens: the seed fixes what the game draws, and a
  // requestAnimationFrame that never calls back leaves the stepping to the test.
  vi.spyOn(Math, 'random').mockImplementation(mulberry32(3));
  vi.spyOn(window, 'requestAnimationFrame').mockReturnValue(0);
  appEmulator.open();
  appEmulator.loadCartridge(id);
  return appEmulator.activeCore!;
}

/**
 * Sends only the difference between two frames. From [right] to [right, a] there is one keydown
 * for a; a key held in both gets no event.
 */
function hold(keys: readonly PadKey[], before: readonly PadKey[]): void {
  const press = (type: string, key: PadKey) =>
    document.dispatchEvent(new KeyboardEvent(type, { code: codes[key], cancelable: true }));
  for (const key of before) if (!keys.includes(key)) press('keyup', key);
  for (const key of keys) if (!before.includes(key)) press('keydown', key);
}

for (const id of ids) {
  test(`${id}: its first level is won with the keys of the keyboard`, () => {
    const game = insert(id);
    game.render = () => {}; // Thousands of frames that nobody looks at.
    const player = firstLevels[id]!();
    let held: readonly PadKey[] = [];
    // At most 14,400 steps, four minutes at 60 a second. A lost game also ends the loop, and the
    // expectation then fails.
    for (let frame = 0; frame < 60 * 240 && !player.isDone(game) && !player.isLost(game); frame++) {
      const keys = player.hold(game);
      hold(keys, held);
      held = keys;
      appEmulator.stepFrame();
    }
    hold([], held);
    expect(player.isDone(game)).toBe(true);
  });

  test(`${id}: a state survives being written down, and a damaged one is refused`, () => {
    const game = insert(id);
    let held: readonly PadKey[] = [];
    for (let frame = 0; frame < 400; frame++) {
      // For 200 frames start is held for ten and let go for ten, which makes ten presses; then
      // right is held for the other 200.
      const keys: readonly PadKey[] = frame >= 200 ? ['right'] : frame % 20 < 10 ? ['start'] : [];
      hold(keys, held);
      held = keys;
      appEmulator.stepFrame();
    }
    hold([], held);
    const state = JSON.parse(JSON.stringify(game.serializeState()));
    // A second core that has not been played, so an equal state can only come from restoreState.
    const other = appEmulator.createCoreInstance(id)!;
    other.restoreState(state);
    expect(other.serializeState()).toEqual(state);
    // One field of the wrong type is enough for the whole state to be refused.
    expect(other.accepts({ ...state, score: 'many' })).toBe(false);
    expect(other.accepts({})).toBe(true); // What is missing takes its default.
    expect(game.activateCheat()).toMatch(/./);
    expect(game.cheatUnlocked).toBe(true);
  });
}

test('a cartridge on the disk is found by its name, whatever its case', () => {
  // Written in small letters and looked up in capitals: the map has its keys in upper case.
  vfs.writeFile(['My Computer', 'C:', 'My Documents', 'Downloads'], 'tankyard.vtr', 'x');
  expect(appEmulator.getDownloadedFilesMap().has('TANKYARD.VTR')).toBe(true);
});
