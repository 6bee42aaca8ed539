import { ownValue } from '../../lib/records.ts';
import type { FilePath } from '../files.ts';
import { inLanguage } from '../texts.ts';
import { runBatch } from './batch.ts';
import { type DosContext, findCommand, helpFor } from './commands.ts';
import { parse, type Stage, stagesOf, withVariables } from './line.ts';
import { message } from './messages.ts';
import { isPattern, isValidName } from './names.ts';
import { choose, type Entry, findPlace, isReadOnly, type Place, placeForNew, readText, showPath } from './places.ts';
import { type DosReply, gather, say } from './reply.ts';

export type { DosContext } from './commands.ts';
export { type DosDisk, showFolder, startFolder } from './places.ts';
export type { DosReply } from './reply.ts';
export { newSession, promptOf } from './session.ts';

/** Runs one line and answers what is to be shown, asked or started. Only files and folders change. */
export function runLine(line: string, context: DosContext): DosReply {
  const stages = stagesOf(withVariables(line, context.session.variables));
  return runStages(stages, context);
}

/** A prompt that opens on the desktop knows what the machine's start file has set. */
export function inheritSettings(context: DosContext): void {
  const lines = readText('C:\\AUTOEXEC.BAT', context.folder, context.disk) ?? [];
  for (const line of lines)
    if (/^\s*@?\s*(set|path|prompt)\b/i.test(line)) runLine(line.trim().replace(/^@/, ''), context);
}

/** What a command says is what the next one reads. */
function runStages([stage, ...rest]: Stage[], context: DosContext): DosReply {
  if (!stage) return say();
  let { input } = context;
  if (stage.from !== undefined) {
    input = readText(stage.from, context.folder, context.disk);
    if (!input) return say(message(stage.from ? 'noFile' : 'missing'));
  }
  const run = (isCaptured: boolean) => runCommand(stage.command, { ...context, ...(input && { input }), isCaptured });
  if (stage.to !== undefined && !/^con:?$/i.test(stage.to)) return redirect(stage, () => run(true), context);
  if (rest.length === 0) return run(context.isCaptured ?? false);
  return gather(run(true), (lines) => runStages(rest, { ...context, input: lines }));
}

/** Writes what a command says into a file in place of the screen. The command runs only when that is possible. */
function redirect({ to = '', isAppended }: Stage, run: () => DosReply, { folder, disk }: DosContext): DosReply {
  if (/^nul:?$/i.test(to)) return gather(run(), () => say());
  if (/^(prn|lpt\d):?$/i.test(to)) return say(message('noPrinter'));
  const place = findPlace(to, folder, disk);
  if (!place) return say(message('noFolder'));
  if (!place.name) return say(message('missing'));
  if (!isValidName(place.name)) return say(message('badName'));
  const [found] = choose(place, disk);
  if (found?.isFolder) return say(message('isFolder'));
  const { type, content = '' } = found?.node ?? { type: 'file' };
  if (type !== 'file' || content.startsWith('data:')) return say(message('noText'));
  if (isReadOnly(place.folder)) return say(message('readOnly'));
  return gather(run(), (lines) => {
    const text = (isAppended ? content : '') + lines.map((line) => `${line}\n`).join('');
    return disk.writeFile(place.folder, found?.key ?? place.name, text) ? say() : say(message('diskFull'));
  });
}

/** Takes the name off a command line: `CD..`, `DIR\` and `ECHO.` need no blank, but `EDIT.TXT` is a file. */
function split(command: string): { name: string; rest: string } {
  const [, name = '', rest = ''] = /^([^\s.\\/:,;="]+)(.*)$/s.exec(command) ?? [];
  const isFileName = /^[.:](?!\.?(?:[\\\s]|$))/.test(rest) && name.toUpperCase() !== 'ECHO';
  return isFileName ? { name: '', rest: command } : { name, rest };
}

function runCommand(text: string, context: DosContext): DosReply {
  const command = text.trim();
  if (!command) return say();
  if (/^[a-z]:$/i.test(command)) return changeDrive(command.toUpperCase(), context);
  const device = /(?:[a-z]:)?\\?\b(con|nul|aux|prn)\\(con|nul|aux|prn)\b/i.exec(command)?.[0];
  if (device) return { lines: [], starts: [device] }; // The system behind the prompt knows what comes of that.
  const { name, rest } = split(command);
  const own = findCommand(name);
  const call = (run: typeof own, line: string) => {
    const { words, switches } = parse(line);
    if (switches.has('?')) return helpFor(name || (words[0] ?? ''), context);
    const inner = (next: string, folder: FilePath = context.folder) =>
      runStages(stagesOf(next), { ...context, folder });
    return run?.run({ ...context, words, switches, rest: line, runLine: inner }) ?? say();
  };
  if (own && !own.isFile) return call(own, rest);

  const [word = '', ...given] = parse(command).words;
  const here = findProgram(word, context);
  if (!here && own) return call(own, rest);
  const program = here ?? findOnPath(word, context);
  // The commands that lie as files in the system's folder are a part of this interpreter.
  const bare = /([^\\:]+?)\.(?:com|exe)$/i.exec(program?.found.key ?? word)?.[1] ?? '';
  const filed = findCommand(bare);
  if (filed?.isFile && (!program || program.found.node.app === 'dos-prompt')) {
    return call(filed, command.replace(/^("[^"]*"|\S+)/, ''));
  }
  if (!program) return say(unknown(word));
  const { place, found } = program;
  if (!found.key.toLowerCase().endsWith('.bat')) return { lines: [], starts: [lineFor(program, given, context)] };
  const lines = (found.node.content ?? '').split(/\r\n|\r|\n/);
  return runBatch(lines, [showPath(place.folder, found.key), ...given], context, runLine);
}

/** What people type who have learned on other machines. */
const elsewhere: Readonly<Record<string, string>> = {
  ls: 'DIR',
  cat: 'TYPE',
  clear: 'CLS',
  cp: 'COPY',
  grep: 'FIND',
  ifconfig: 'IPCONFIG',
  less: 'MORE',
  man: 'HELP',
  mv: 'MOVE',
  pwd: 'CD',
  rm: 'DEL',
  vi: 'EDIT',
};

function unknown(word: string): string {
  const here = ownValue(elsewhere, word.toLowerCase());
  const hint = here ? inLanguage([`. Здесь это ${here}`, `. Here it is ${here}`]) : '';
  return (
    inLanguage([`Нет такой команды или программы: ${word}`, `There is no command or program called ${word}`]) + hint
  );
}

interface FoundProgram {
  place: Place;
  found: Entry;
}

const programEndings = ['.com', '.exe', '.bat', ''];

/** A program may be called without its ending. */
function findProgram(word: string, { folder, disk }: Pick<DosContext, 'folder' | 'disk'>): FoundProgram | undefined {
  const place = findPlace(word, folder, disk);
  if (!place?.name || isPattern(place.name)) return undefined;
  for (const ending of programEndings) {
    const [found] = choose({ ...place, name: place.name + ending }, disk);
    if (found && !found.isFolder) return { place, found };
  }
  return undefined;
}

function findOnPath(word: string, { disk, session }: DosContext): FoundProgram | undefined {
  if (/[\\:]/.test(word)) return undefined;
  for (const text of (session.variables.get('PATH') ?? '').split(';').filter(Boolean)) {
    const folder = findPlace(`${text.trim().replace(/\\$/, '')}\\`, ['My Computer', 'C:'], disk)?.folder;
    const program = folder && findProgram(word, { folder, disk });
    if (program) return program;
  }
  return undefined;
}

/** The command line by which the system opens a program, with a document of this folder. */
function lineFor({ place, found }: FoundProgram, given: string[], { folder, disk }: DosContext): string {
  const wanted = given.join(' ');
  if (!wanted || found.node.type !== 'executable') return showPath(place.folder, found.key);
  const document = placeForNew(wanted, folder, disk);
  return `${found.key} ${document ? showPath(document.folder, document.name) : wanted}`;
}

function changeDrive(drive: string, { disk }: DosContext): DosReply {
  const folder = ['My Computer', drive];
  if (disk.resolvePath(folder)?.children) return { lines: [], folder };
  return say(inLanguage([`Диск ${drive} не готов`, `Drive ${drive} is not ready`]));
}
