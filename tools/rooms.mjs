// Where programs, sites, films and games lie, for tools that are given a name.
import { existsSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

const project = join(import.meta.dirname, '..');

const foldersIn = (path) =>
  existsSync(join(project, path))
    ? readdirSync(join(project, path), { withFileTypes: true })
        .filter((entry) => entry.isDirectory())
        .map(({ name }) => `${path}/${name}`)
    : [];

const inFamilies = ['films', 'games'];

/** Folders of all rooms of a kind, beginning with `app/js`; films and games lie in families, each beside its kit. */
export function roomsOf(kind) {
  const folders = foldersIn(`app/js/${kind}`);
  if (!inFamilies.includes(kind)) return folders;
  return folders.flatMap(foldersIn).filter((folder) => !folder.endsWith('/kit'));
}

export const nameOf = (folder) => folder.split('/').at(-1);

/** The folder of the room called so, among the kinds given. */
export const findRoom = (name, ...kinds) => kinds.flatMap(roomsOf).find((folder) => nameOf(folder) === name);
