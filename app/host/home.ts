import { rename } from 'node:fs/promises';
import { homedir } from 'node:os';
import { join } from 'node:path';
import { layOver } from '../js/lib/stored.ts';
import { readDocument, writeWhole } from './whole-file.ts';

/** The user's own folder of the application: the browser profile with the saved machine, and the host's settings. */
export function homeFolder(environment: NodeJS.ProcessEnv = process.env, platform = process.platform): string {
  if (environment.ORVANE_HOME) return environment.ORVANE_HOME;
  if (platform === 'win32') return join(environment.LOCALAPPDATA ?? join(homedir(), 'AppData/Local'), 'Orvane');
  if (platform === 'darwin') return join(homedir(), 'Library/Application Support/Orvane');
  return join(environment.XDG_DATA_HOME || join(homedir(), '.local/share'), 'orvane');
}

/** A small record on the real disk, laid over its defaults. One that cannot be read is set aside, not overwritten. */
export async function readRecord<T extends object>(name: string, defaults: T): Promise<T> {
  const path = join(homeFolder(), name);
  try {
    return layOver(defaults, await readDocument(path));
  } catch (error) {
    console.error(`${path} could not be read and is set aside: ${(error as Error).message}`);
    await rename(path, `${path}.unreadable`).catch(() => {});
    return layOver(defaults, undefined);
  }
}

export const writeRecord = (name: string, record: object): Promise<void> =>
  writeWhole(join(homeFolder(), name), `${JSON.stringify(record, null, 2)}\n`, true);
