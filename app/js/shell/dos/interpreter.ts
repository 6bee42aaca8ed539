import { inLanguage } from '../texts.ts';
import { type DosContext, findCommand } from './commands.ts';
import { choose, type Entry, findPlace, type Place, showFolder } from './places.ts';
import { redirect } from './redirect.ts';
import { type DosReply, followedBy, say } from './reply.ts';

export type { DosContext } from './commands.ts';
export { type DosDisk, showFolder, startFolder } from './places.ts';
export type { DosReply } from './reply.ts';

export const promptOf = ({ folder }: Pick<DosContext, 'folder'>): string => `${showFolder(folder)}>`;

/** Words between blanks or within quotes; `/W` and the like are switches. */
function parse(line: string): { words: string[]; switches: Set<string> } {
  const parts = line.match(/"[^"]*"?|[^\s"]+/g) ?? [];
  const isSwitch = (part: string) => /^\/\w+$/.test(part);
  return {
    words: parts.filter((part) => !isSwitch(part)).map((part) => part.replaceAll('"', '')),
    switches: new Set(parts.filter(isSwitch).map((part) => part.slice(1).toUpperCase())),
  };
}

const programEndings = ['', '.com', '.exe', '.bat'];

/** A program may be called without its ending. */
function findProgram(word: string, { folder, disk }: DosContext): { place: Place; found: Entry } | undefined {
  const place = findPlace(word, folder, disk);
  if (!place?.name) return undefined;
  for (const ending of programEndings) {
    const [found] = choose({ ...place, name: place.name + ending }, disk);
    if (found && !found.isFolder) return { place, found };
  }
  return undefined;
}

/** Runs the lines of a batch file one after the other, each where the one before it has led. */
function runBatch(lines: string[], context: DosContext, depth: number): DosReply {
  const [line, ...rest] = lines;
  if (line === undefined) return say();
  const silent = line.trim().replace(/^@/, '');
  if (!silent || /^(rem\b|::|echo (on|off)$)/i.test(silent)) return runBatch(rest, context, depth);
  let folder = context.folder;
  const reply = runLine(silent, context, depth + 1);
  if (reply.folder) folder = reply.folder;
  return followedBy(reply, () => ({ folder, ...runBatch(rest, { ...context, folder }, depth) }));
}

const deepest = 8; // A batch file may call itself.

/** Runs one line and answers what is to be shown, asked or started. Only files and folders change. */
export function runLine(line: string, context: DosContext, depth = 0): DosReply {
  const command = line.trim();
  if (!command) return say();
  const [, said = '', sign, target = ''] = /^((?:"[^"]*(?:"|$)|[^">])*)(>>?)(.*)$/.exec(command) ?? [];
  if (sign) return redirect(target, sign === '>>', () => runLine(said, context, depth), context);
  if (/^[a-z]:$/i.test(command)) return changeDrive(command.toUpperCase(), context);
  // `CD..` and `DIR\` need no blank.
  const [, name = '', rest = ''] = /^([^\s.\\/]+|\?)(?=[\s.\\/]|$)(.*)$/s.exec(command) ?? [];
  const run = findCommand(name);
  if (run) return run({ ...context, ...parse(rest) });
  const word = parse(command).words[0] ?? '';
  const program = findProgram(word, context);
  if (!program) {
    return say(
      inLanguage([`Нет такой команды или программы: ${word}`, `There is no command or program called ${word}`]),
    );
  }
  const { place, found } = program;
  if (found.key.toLowerCase().endsWith('.bat') && depth < deepest) {
    return runBatch((found.node.content ?? '').split(/\r\n|\r|\n/), context, depth);
  }
  return { lines: [], starts: { folder: place.folder, key: found.key } };
}

function changeDrive(drive: string, { disk }: DosContext): DosReply {
  const folder = ['My Computer', drive];
  if (disk.resolvePath(folder)?.children) return { lines: [], folder };
  return say(inLanguage([`Диск ${drive} не готов`, `Drive ${drive} is not ready`]));
}
