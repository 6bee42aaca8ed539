// Which tests a change can break. No room knows another (`borders.mjs`), so those of other rooms need not run.
import { spawnSync } from 'node:child_process';

/** Every room brings stored keys and pictures. */
const always = ['app/js/shell/backup/owners.test.ts', 'app/js/shell/icons.test.ts'];
/** What all rooms of a kind must do, and those who list them. */
const contracts = {
  films: ['test/films.test.ts', 'app/js/sites/zevvo/', 'app/js/sites/poligon/'],
  games: [
    'test/pages.test.ts',
    'test/players.test.ts',
    'test/records.test.ts',
    'test/friends-file.test.ts',
    'app/js/programs/gantry/',
    'app/js/programs/pinnet/reactions/',
    'app/js/sites/hintcrypt/',
    'app/js/sites/knowlary/',
    'app/js/sites/playmoor/',
  ],
  programs: ['test/every-program.test.ts', 'test/friends-file.test.ts', 'test/backup.test.ts'],
  sites: ['app/js/shell/sites/', 'app/js/sites/lookwell/', 'test/friends-file.test.ts'],
};
/** Programs that are made with a kit, too. */
const guests = { games: ['app/js/programs/emulator/'] };
const room = /^app\/js\/(?:(programs|sites)\/[^/]+|(films|games)\/[^/]+(?:\/(?!kit\/)[^/]+)?)\//;

/** What a changed file reaches; nothing when that may be everything. */
function reachOf(file) {
  const [folder, plain, inFamily] = room.exec(file) ?? [];
  if (folder) return [folder, ...contracts[plain ?? inFamily]];
  if (file.startsWith('app/content/')) return [...contracts.films, 'app/js/programs/gantry/'];
  const kind = /^app\/js\/kits\/(films|games|sites)\//.exec(file)?.[1];
  return kind && [`app/js/kits/${kind}/`, `app/js/${kind}/`, ...contracts[kind], ...(guests[kind] ?? [])];
}

/** Folders and files of tests that these changed files can break; none stands for all. */
export function testsFor(files) {
  const reached = files.filter((file) => !file.endsWith('.md')).map(reachOf);
  return reached.includes(undefined) ? [] : [...new Set([...always, ...reached.flat()])];
}

export function testsSince(commit) {
  const git = (...words) => {
    const { status, stdout, stderr } = spawnSync('git', [...words, '-z'], { encoding: 'utf8' });
    if (status !== 0) throw new Error(stderr);
    return stdout.split('\0').filter(Boolean);
  };
  const unsaved = git('ls-files', '--others', '--exclude-standard');
  return testsFor([...git('diff', '--name-only', commit), ...unsaved]);
}
