import fs from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { keepNames, readDocument, writeWhole } from '../whole-file.ts';
import { unfinished } from './errors.ts';
import { copyWhole, deleteFile, isFile, listFiles, moveFile } from './files.ts';
import { demandSafePath, ownFolder, type Release, releaseFile } from './plan.ts';
import { takeTurn } from './turn.ts';

/** Where the installed application stands and what the update engine keeps about it. */
export interface Places {
  readonly folder: string;
  readonly staging: string;
  readonly backups: string;
  readonly journal: string;
  readonly rollback: string;
}

export const placesIn = (folder: string): Places => ({
  folder,
  staging: join(folder, ownFolder, 'staging'),
  backups: join(folder, ownFolder, 'backups'),
  journal: join(folder, ownFolder, 'journal.json'),
  rollback: join(folder, ownFolder, 'rollback.json'),
});

export type Step =
  | { readonly action: 'put'; readonly path: string; readonly sha: string }
  | { readonly action: 'remove'; readonly path: string };

/** Written before the first installed file changes, deleted after the last one: what stands here must be finished. */
export interface Journal {
  readonly type: 'apply';
  readonly from: string;
  readonly to: string;
  readonly ops: readonly Step[];
  readonly release: Release;
}

export type Recovery =
  { readonly recovered: null } | { readonly recovered: 'apply' | 'rollback'; readonly version: string };

const besideTarget = '.update-new';
const backupFolder = (places: Places, version: string) => join(places.backups, version);
const backupRecord = (places: Places, version: string) => join(places.backups, `${version}.json`);

export async function startJournal(places: Places, journal: Journal): Promise<void> {
  for (const { path } of journal.ops) demandSafePath(path);
  // An older backup of the same name would bring back files of another time.
  await fs.rm(backupRecord(places, journal.from), { force: true });
  await fs.rm(backupFolder(places, journal.from), { recursive: true, force: true });
  await writeWhole(places.journal, JSON.stringify(journal));
}

/** May be stopped anywhere and run again from its beginning. */
export async function runJournal(places: Places, { from, ops, release }: Journal): Promise<void> {
  // The record is written when the backup is whole, and before anything else changes. From then on
  // installed files may be new ones and must not be taken for the earlier ones.
  if (!(await isFile(backupRecord(places, from)))) {
    await backUp(places, from, [...ops.map(({ path }) => path), releaseFile]);
  }
  for (const step of ops) if (step.action === 'remove') await deleteFile(places.folder, step.path);
  for (const step of ops) {
    const target = join(places.folder, step.path);
    if (step.action === 'put') await copyWhole(join(places.staging, step.sha), target, target + besideTarget);
  }
  const target = join(places.folder, releaseFile);
  await fs.writeFile(target + besideTarget, JSON.stringify(release), { flush: true });
  await moveFile(target + besideTarget, target);
  await keepFolders([target, ...ops.map(({ path }) => join(places.folder, path))]);
  await fs.rm(places.journal, { force: true });
}

async function backUp(places: Places, version: string, paths: readonly string[]): Promise<void> {
  const added: string[] = [];
  const half = join(places.backups, 'half-copied');
  for (const path of paths) {
    const installed = join(places.folder, path);
    if (await isFile(installed)) await copyWhole(installed, join(backupFolder(places, version), path), half);
    else added.push(path);
  }
  await keepFolders(paths.map((path) => join(backupFolder(places, version), path)));
  await writeWhole(backupRecord(places, version), JSON.stringify({ added }));
}

async function keepFolders(paths: readonly string[]): Promise<void> {
  for (const folder of new Set(paths.map(dirname))) {
    await keepNames(folder).catch(() => {}); // A folder that was left empty is gone.
  }
}

export const canReturnTo = (places: Places, version: string): Promise<boolean> => isFile(backupRecord(places, version));

/** Brings back the release that the backup of this version holds. */
export async function runRollback(places: Places, version: string): Promise<void> {
  const begin = () => writeWhole(places.rollback, JSON.stringify({ to: version })); // Stopped halfway, the next start goes on.
  await begin().catch(async () => {
    await fs.rm(places.staging, { recursive: true, force: true }); // A full disk has no room even for this note.
    await begin();
  });
  const record = (await readDocument(backupRecord(places, version))) as { added: string[] } | undefined;
  for (const path of record?.added ?? []) {
    await deleteFile(places.folder, path);
    await deleteFile(places.folder, path + besideTarget);
  }
  for (const path of await listFiles(backupFolder(places, version))) {
    const target = join(places.folder, path);
    await moveFile(join(backupFolder(places, version), path), target);
    await fs.rm(target + besideTarget, { force: true });
  }
  await fs.rm(backupFolder(places, version), { recursive: true, force: true });
  await fs.rm(backupRecord(places, version), { force: true });
  await fs.rm(places.journal, { force: true });
  await fs.rm(places.staging, { recursive: true, force: true });
  await fs.rm(places.rollback, { force: true });
}

/** An update or a return was cut short, or is under way. */
export const isUnfinished = async (places: Places): Promise<boolean> =>
  (await isFile(places.rollback)) || isFile(places.journal);

/** Until it is finished or undone, the installed files are of two releases, and their backup is the only one. */
export async function demandFinished(places: Places): Promise<void> {
  if (await isUnfinished(places)) throw new Error(unfinished);
}

/** Finishes or undoes an update that was cut short. Of several starts at once only one does it, and the others wait. */
export async function recover(places: Places): Promise<Recovery> {
  if (!(await isUnfinished(places))) return { recovered: null };
  const leave = await takeTurn(places.folder);
  try {
    return await finishOrUndo(places);
  } finally {
    leave();
  }
}

async function finishOrUndo(places: Places): Promise<Recovery> {
  const rollback = (await readDocument(places.rollback)) as { to: string } | undefined;
  if (rollback) {
    await runRollback(places, rollback.to);
    return { recovered: 'rollback', version: rollback.to };
  }
  const journal = (await readDocument(places.journal)) as Journal | undefined;
  if (!journal) return { recovered: null };
  const needed = journal.ops.flatMap((step) => (step.action === 'put' ? [step.sha] : []));
  const staged = await Promise.all(needed.map((sha) => isFile(join(places.staging, sha))));
  if (staged.every(Boolean)) {
    try {
      await runJournal(places, journal);
      return { recovered: 'apply', version: journal.to };
    } catch (error) {
      // A full disk would be as full at the next start. Going back needs no room.
      console.error(`The update could not be finished and is undone: ${(error as Error).message}`);
    }
  }
  await runRollback(places, journal.from);
  return { recovered: 'rollback', version: journal.from };
}
