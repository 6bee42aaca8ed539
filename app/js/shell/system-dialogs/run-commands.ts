import { escape } from '../../lib/escape.ts';
import { ownValue } from '../../lib/records.ts';
import { type FilePath, paths, vfs } from '../files.ts';
import { allPrograms, type Program } from '../programs.ts';
import { findAction } from '../start-menu/actions.ts';
import { openVfsItem, resolveVfsCommand } from '../start-menu/commands.ts';
import { i18n, t } from '../texts.ts';
import { winManager } from '../windows.ts';
import './texts.ts';

const explore = (path: FilePath) => () => window.appExplorer?.open(path);
const applet = (page?: string) => () => window.appDialogs.openDisplayProperties(page);

/** Words that open a place or a part of the machine. Programs bring their own words. */
const words: Readonly<Record<string, () => unknown>> = {
  desktop: explore(['Desktop']),
  computer: explore(['My Computer']),
  documents: explore(paths.documents),
  downloads: explore(paths.downloads),
  pictures: explore(paths.pictures),
  games: explore(paths.games),
  network: explore(['Network Neighborhood']),
  recycle: () => findAction('recycle-bin')?.run(),
  help: () => window.appDialogs.openHelp(),
  run: () => window.appDialogs.openRunDialog(),
  display: applet(),
  wallpaper: applet('background'),
  screensaver: applet('screensaver'),
  themes: applet('appearance'),
  regional: () => window.appDialogs.openRegionalSettings(),
  reset: () => window.appDialogs.confirmFactoryReset(),
  shutdown: () => findAction('shutdown')?.run(),
  russian: () => i18n.setLanguage('ru'),
  english: () => i18n.setLanguage('en'),
};

/** Where a file is looked for by its bare name. */
const searched: readonly FilePath[] = [paths.system, ['My Computer', 'C:'], ['Desktop'], paths.documents];
const endings = ['', '.exe', '.com', '.bat', '.lnk', '.txt'];

const isAddress = (text: string) =>
  /^((https?|ftp):\/\/|www\.)/i.test(text) ||
  /^([\w-]+\.)+(arts|firm|nom|rec|ru|com|net|org|su|info|edu|gov|orv)(:\d+)?(\/\S*)?$/i.test(text);

/** Takes the first word, or what stands in quotation marks, off a command line. */
function split(line: string): [command: string, rest: string] {
  const [, quoted, plain, rest = ''] = /^(?:"([^"]*)"|(\S+))\s*(.*)$/.exec(line) ?? [];
  return [quoted ?? plain ?? '', rest.trim()];
}

/** By a word for it, or by its program file with or without its folder. */
function programOf(word: string): Program | undefined {
  if (word.includes('\\') && !resolveVfsCommand(`"${word}"`)) return undefined;
  const name = (word.split('\\').at(-1) ?? '').toLowerCase();
  const bare = name.replace(/\.(exe|com)$/, '');
  return allPrograms().find(
    ({ id, file, commands = [] }) => id === bare || commands.includes(bare) || file?.toLowerCase() === name,
  );
}

function findFile(name: string): { path: FilePath; key: string } | undefined {
  const wanted = endings.map((ending) => name.toLowerCase() + ending);
  for (const path of searched) {
    const key = Object.keys(vfs.resolvePath(path)?.children ?? {}).find((each) => wanted.includes(each.toLowerCase()));
    if (key !== undefined) return { path, key };
  }
  return undefined;
}

/** Opens a document with a program: `notepad C:\AUTOEXEC.BAT`. */
function openWith(program: Program, document: string): boolean {
  const found = resolveVfsCommand(document) ?? findFile(document.replace(/^"|"$/g, ''));
  const node = found && vfs.resolvePath(found.path)?.children?.[found.key];
  if (!found || !node || !program.openFile) return false;
  program.openFile({ ...found, node });
  return true;
}

/** A device within a device: the machine has never got over that path. */
const isFatal = (line: string) => /(^|[\\:])(con|nul|aux|prn)\\(con|nul|aux|prn)(\\|"|$)/i.test(line);

/** What a command line opens; nothing when nobody knows it. */
function resolve(line: string): (() => unknown) | undefined {
  if (isFatal(line) && window.appBSOD) return () => window.appBSOD?.show?.();
  const drive = /^"?([a-z]:)\\?"?$/i.exec(line)?.[1];
  if (drive) return explore(['My Computer', drive.toUpperCase()]);
  const onDisk = resolveVfsCommand(line);
  if (onDisk) return () => openVfsItem(onDisk.path, onDisk.key);
  if (line.startsWith('\\\\')) return explore(['Network Neighborhood', ...line.split('\\').filter(Boolean)]);
  if (isAddress(line)) return window.appVoyant?.open && (() => window.appVoyant?.open?.(line));

  const [command, rest] = split(line);
  const word = command.toLowerCase();
  if (word === 'control') {
    if (!rest) return () => window.appCPanel?.open?.();
    const applet = programOf(rest);
    return applet?.menu === 'settings' ? applet.open : undefined;
  }
  const program = programOf(command);
  if (program?.id === 'explorer' && rest) return resolve(rest);
  if (program && rest) return () => openWith(program, rest) || program.open();
  const action = findAction(program?.id ?? word);
  if (action) return action.run;
  const place = ownValue(words, word);
  if (place) return place;
  const file = findFile(line.replace(/^"|"$/g, ''));
  return file && (() => openVfsItem(file.path, file.key));
}

/** Answers whether there was something to open; if not, the user is told. */
export function executeRunCommand(command: string): boolean {
  const line = command.trim();
  if (!line) return false;
  const open = resolve(line);
  if (open) {
    open();
    return true;
  }
  window.soundSys?.playError();
  winManager.openDialog({ title: line, icon: 'error', message: t('run.unknown', escape(line)) });
  return false;
}
