/*
 * Drives an installation from both ends: the wizard's window as a user clicks through it, and the
 * virtual disk and recycle bin after the catalogue has installed or removed a program. The tests
 * share one `gameManager`, one `vfs` and one browser storage, so each registers an entry with an
 * id of its own. The second test also empties the recycle bin and restores the mocked storage
 * before it ends.
 */
import { expect, test, vi } from 'vitest';
import { gameManager, registerGame } from '../catalogue.ts';
import { vfs } from '../files.ts';
import '../texts-common.ts';
import { i18n } from '../texts.ts';
import { openSetupWizard } from './setup-wizard.ts';

/**
 * Taken before the spy replaces it, so that the mock can still hand the other keys on to the real
 * method.
 */
const { setItem } = Storage.prototype;

test('the wizard keeps its step and its answers while the language changes', async () => {
  registerGame({ id: 'acorns', title: 'Acorns', targetExe: 'ACORNS.EXE', launch: () => {} });
  const wizard = openSetupWizard(gameManager.getGame('acorns')!);
  // Looked up again at each press, because each page brings new buttons.
  const press = () => wizard.body.querySelector<HTMLElement>('button.is-default')!.click();
  const launchNow = () => wizard.body.querySelector<HTMLInputElement>('#chk_launch_now')!;
  press();
  i18n.setLanguage('en');
  expect(wizard.title).toBe('Acorns Setup');
  expect(wizard.body.textContent).toContain('Destination folder');
  press();
  await vi.waitFor(() => expect(launchNow()).not.toBeNull());
  launchNow().click();
  i18n.setLanguage('ru');
  expect(wizard.body.textContent).toContain('Установка завершена');
  // The box began ticked, as the entry has a `launch`, and the click cleared it. The change of
  // language built a new box, so the answer must have come from outside the page.
  expect(launchNow().checked).toBe(false);
  expect(gameManager.isInstalled('acorns')).toBe(true);
  press();
});

test('the files that the installation names are in its folder, and leave together with the program', () => {
  const games = ['My Computer', 'C:', 'Games'];
  registerGame({
    id: 'oak',
    title: 'Oak',
    targetExe: 'OAK.EXE',
    folder: 'Oak',
    sizeKB: 800,
    shots: [['Жёлудь.', 'An acorn.']],
  });
  expect(gameManager.finishInstallation('oak')).toBe(true);
  expect(vfs.list([...games, 'Oak']).map(({ key }) => key)).toEqual(['OAK.EXE', 'OAK.DAT', 'SOUND.DAT', 'README.TXT']);
  const oak = gameManager.getGame('oak')!;
  expect(gameManager.foreignFiles(oak)).toEqual([]);
  vfs.createFile([...games, 'Oak'], 'at once.txt', 'mine'); // Dated like the installation.
  expect(gameManager.foreignFiles(oak)).toEqual(['at once.txt']);
  // Deleted past the recycle bin, which has to be empty below.
  vfs.deleteItem([...games, 'Oak'], 'at once.txt', false);
  gameManager.uninstallGame('oak');
  expect([vfs.exists(games, 'Oak'), vfs.getRecycleBinItems()]).toEqual([false, []]);

  gameManager.finishInstallation('oak');
  vfs.writeFile([...games, 'Oak'], 'my map.txt', { type: 'file', content: 'mine', date: '01.01.99 10:00' });
  vfs.writeFile([...games, 'Oak'], 'README.TXT', { type: 'file', content: 'my notes', date: '01.01.99 10:00' });
  gameManager.finishInstallation('oak'); // Once more, over the first one.
  expect(vfs.readFile([...games, 'Oak'], 'README.TXT')).toBe('my notes');
  gameManager.uninstallGame('oak');
  const [kept] = vfs.getRecycleBinItems();
  expect([vfs.exists(games, 'Oak'), kept?.name]).toEqual([false, 'Oak']);
  // The program's own three files are gone, and the edited README counts as the user's. Capitals
  // sort before small letters.
  expect(Object.keys(kept?.node.children ?? {}).sort()).toEqual(['README.TXT', 'my map.txt']);
  vfs.emptyRecycleBin();

  // Just the game state meets a full storage; other writes succeed. The failed installation must
  // then leave neither its mark nor its folder.
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key: string, text: string) {
    if (key === 'orvane_game_state') throw new DOMException('full', 'QuotaExceededError');
    setItem.call(this, key, text);
  });
  expect(gameManager.finishInstallation('oak')).toBe(false); // After the next start it would be missing from the menu.
  expect([gameManager.isInstalled('oak'), vfs.exists(games, 'Oak')]).toEqual([false, false]);
  vi.restoreAllMocks();
});

test('the store client that comes with the machine lies on the disk, until it is removed', () => {
  const programs = ['My Computer', 'C:', 'Program Files'];
  const entry = { id: 'gantry', isApp: true, folder: 'Gantry', targetExe: 'GANTRY.EXE' };
  registerGame(entry);
  expect(vfs.exists([...programs, 'Gantry'], 'GANTRY.EXE')).toBe(true);
  gameManager.uninstallGame('gantry');
  // A removed client must not return when its entry is registered again.
  registerGame(entry);
  expect(vfs.exists(programs, 'Gantry')).toBe(false);
});
