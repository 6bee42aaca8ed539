/*
 * Puts together the folder tree of a disc from three sources: programs that name the disc,
 * software and demos for the one magazine disc, and the text files bundled under `discs`.
 * Everything goes through `shelve` into one record of children, which is kept by disc id and
 * handed out again while the number of programs and games stays the same.
 */
import { allPrograms, findProgram } from '../programs.ts';
import type { Children, FileNode } from './node.ts';
import { fileFrom, shelve, sources } from './shelf.ts';

const texts = sources(import.meta.glob('./discs/**/*', { query: '?raw', import: 'default', eager: true }), './discs/');

/** Programs that the magazine put on its disc. */
const magazineSoftware: [path: string, program: string, size: string][] = [
  ['PLAYMOOR.EXE', 'playmoor', '412 KB'],
  ['soft_i/pingle98.exe', 'pingle', '1.8 MB'],
  ['soft_i/relay57.exe', 'relaycove', '1.2 MB'],
  ['soft_i/dialmere.exe', 'dialmere', '640 KB'],
  ['soft_u/snvw3223.exe', 'snapvale', '980 KB'],
  ['soft_u/pglant30.exe', 'pagelantern', '2.4 MB'],
  ['soft_u/cratew98.exe', 'cratewise', '760 KB'],
  ['soft_u/ptmill.exe', 'patternmill', '890 KB'],
  ['soft_u/benchmr.exe', 'benchmoor', '1.1 MB'],
];

const built = new Map<string, { from: number; children: Children }>();

/** What is on a disc. Programs and demos appear with the folders that bring them, so it is put together again then. */
export function childrenOf(discId: string): Children {
  const games = Object.values(window.gameManager?.catalog ?? {});
  // Only the sum is compared: 20 programs and 5 games give 25, and one more game makes it 26 and
  // has the tree built anew.
  const from = allPrograms().length + games.length;
  const known = built.get(discId);
  if (known?.from === from) return known.children;
  const children: Children = {};
  const put = (path: string, node: Omit<FileNode, 'type' | 'name'>) =>
    shelve(children, path, { type: 'executable', name: path.split('/').pop()!, ...node });
  for (const { id, icon, file, disc } of allPrograms()) if (file && disc === discId) put(file, { icon, app: id });
  if (discId === 'playmoor_09_1998') {
    for (const [path, id, size] of magazineSoftware) {
      // While no program is found for the id, its entry stays off the disc.
      const program = findProgram(id);
      if (program) put(path, { icon: program.icon, app: id, size });
    }
    for (const { id, cdDemo, setupExe } of games) {
      if (cdDemo && setupExe)
        put(`demo/${setupExe}`, { icon: 'setup-installer', app: 'setup', content: `setup:${id}` });
    }
  }
  for (const [path, source] of texts) {
    // `office_games_98/a/b.txt` belongs to the disc `office_games_98`, lies there as `a/b.txt` and
    // is named `b.txt`.
    const [disc, ...rest] = path.split('/');
    if (disc === discId) shelve(children, rest.join('/'), fileFrom(rest.at(-1)!, source));
  }
  built.set(discId, { from, children });
  return children;
}
