/*
 * Checks signature matching and the scanner's handling of files against the shared virtual file
 * system and window manager, without running a timed scan. Finds are built by hand from a resolved
 * node, the way a scan would build them, and then passed to the methods that cure, lock away,
 * delete and restore. Later checks read the file system or the report window rather than internal
 * state.
 */
import { beforeEach, expect, test } from 'vitest';
import { paths, vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';
import { AppSentrel, type Infection } from './sentrel.ts';
import { identify } from './signatures.ts';

// The window manager is shared between tests, and the last one reads its first window; one left
// open would be read in place of the report.
beforeEach(() => winManager.closeAllWindows());

// The text file and the picture contain matching letters but expect nothing, because content
// counts only for programs; SETUP.EXE is caught by content alone.
test.each([
  ['Totally_Not_A_VIRUS.exe', 'executable', '', 'High'],
  ['letter.txt', 'file', 'about ashfall', undefined],
  ['SETUP.EXE', 'executable', 'xx QZT xx', 'Critical'],
  ['tmb.exe', 'executable', '', 'Medium'],
  ['photo.bmp', 'file', 'data:image/png;base64,qzt', undefined],
] as const)('%s', (name, type, content, severity) => {
  expect(identify(name, { type, content })?.severity).toBe(severity);
});

test('what is disinfected, locked away or deleted can be had back', () => {
  const sentrel = new AppSentrel();
  const folder = paths.documents;
  const key = 'tumble99.exe';
  vfs.writeFile(folder, key, { type: 'executable', content: 'hello' });
  // Looks the node up afresh each time, since restoring can put a different node object in the
  // folder.
  const found = (): Infection => {
    const node = vfs.resolvePath([...folder, key])!;
    return { folder, key, node, signature: identify(key, node)!, state: 'infected' };
  };
  for (const act of ['isolate', 'remove'] as const) {
    const infection = found();
    expect(sentrel[act](infection)).toBe(true);
    expect(vfs.exists(folder, key)).toBe(false);
    expect(sentrel.restore(infection)).toBe(true);
    expect(vfs.readFile(folder, key)).toBe('hello');
  }
  expect(sentrel.disinfect(found())).toBe(true);
  // The name still fits the Tumble99 pattern, so only the disinfected flag can make this
  // undefined.
  expect(identify(key, vfs.resolvePath([...folder, key])!)).toBeUndefined();
});

test('quarantine outlives the program, and what comes out of it replaces nothing', () => {
  const folder = paths.documents;
  const key = 'tmb.exe';
  vfs.writeFile(folder, key, { type: 'executable', app: 'virus', content: 'worm' });
  const node = vfs.resolvePath([...folder, key])!;
  new AppSentrel().isolate({ folder, key, node, signature: identify(key, node)!, state: 'infected' });
  // Occupies the name that isolating has just freed, so the restore below has to choose another
  // and note it in `locked.key`.
  vfs.writeFile(folder, key, 'mine');
  // A second instance knows nothing of the first one's finds and can learn of them only from the
  // quarantine folder.
  const later = new AppSentrel();
  const [locked] = later.lockedUp();
  expect(later.restore(locked!)).toBe(true);
  expect(vfs.readFile(folder, key)).toBe('mine');
  expect(vfs.resolvePath([...folder, locked!.key])).toMatchObject({
    type: 'executable',
    app: 'virus',
    content: 'worm',
  });
  expect(later.lockedUp()).toEqual([]);
});

test.each([
  [0, '#27ae60'],
  [1, '#c0392b'],
])('a report of %d infected files', (count, colour) => {
  const sentrel = new AppSentrel();
  Object.assign(sentrel, { scannedCount: 7, infectedCount: count });
  sentrel.finishScan();
  expect([...winManager.windows.values()][0]?.body.innerHTML).toContain(colour);
  expect(sentrel.scannedCount).toBe(7);
});
