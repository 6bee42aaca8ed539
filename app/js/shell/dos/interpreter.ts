import type { FileNode } from '../files.ts';
import { inLanguage } from '../texts.ts';
import { runBatch } from './batch.ts';
import { type Command, type DosContext, findCommand, helpFor } from './commands.ts';
import { findOnPath, findProgram, lineFor } from './find-program.ts';
import { parse, type Stage, stagesOf, withVariables } from './line.ts';
import { message, unknown } from './messages.ts';
import { isValidName } from './names.ts';
import { choose, findPlace, isReadOnly, readText, showPath, writeText } from './places.ts';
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
  const { type, files, content = '' }: Partial<FileNode> = found?.node ?? { type: 'file' };
  if (type !== 'file' || files || content.startsWith('data:')) return say(message('noText'));
  if (isReadOnly(place.folder)) return say(message('readOnly'));
  return gather(run(), (lines) => {
    const text = (isAppended ? content : '') + lines.map((line) => `${line}\n`).join('');
    return writeText(place.folder, found?.key ?? place.name, text, disk) ? say() : say(message('diskFull'));
  });
}

/** Takes the name off a command line: `CD..`, `DIR\` and `ECHO.` need no blank, but `EDIT.TXT` is a file. */
function split(command: string): { name: string; rest: string } {
  const [, name = '', rest = ''] = /^([^\s.\\/:,;="]+)(.*)$/s.exec(command) ?? [];
  const isFileName = /^[.:](?!\.?(?:[\\\s]|$))/.test(rest) && name.toUpperCase() !== 'ECHO';
  return isFileName ? { name: '', rest: command } : { name, rest };
}

/** Runs one of the interpreter's own commands; `/?` after any of them tells about it. */
function call(command: Command, rest: string, context: DosContext): DosReply {
  const { words, switches } = parse(rest);
  if (switches.has('?')) return helpFor(command.names[0] ?? '', context);
  const inner = (line: string) => runStages(stagesOf(line), context);
  return command.run({ ...context, words, switches, rest, runLine: inner });
}

function runCommand(text: string, context: DosContext): DosReply {
  const line = text.trim();
  if (!line) return say();
  if (/^[a-z]:$/i.test(line)) return changeDrive(line.toUpperCase(), context);
  const device = /(?:[a-z]:)?\\?\b(con|nul|aux|prn)\\(con|nul|aux|prn)\b/i.exec(line)?.[0];
  if (device) return { lines: [], starts: [device] }; // The system behind the prompt knows what comes of that.
  const { name, rest } = split(line);
  const own = findCommand(name);
  const [word = '', ...given] = parse(line).words;
  const here = own && !own.isFile ? undefined : findProgram(word, context);
  if (own && !here) return call(own, rest, context);

  const program = here ?? findOnPath(word, context);
  // The commands that lie as files in the system's folder are a part of this interpreter.
  const bare = /(?:^|[\\:])([^\\:]+)\.(?:com|exe)$/i.exec(program?.found.key ?? word)?.[1] ?? '';
  const filed = findCommand(bare);
  const isOurs = filed?.isFile && (!program || program.found.node.app === 'dos-prompt');
  if (isOurs) return call(filed, line.replace(/^("[^"]*"|\S+)/, ''), context);
  if (!program) return say(unknown(word));
  const { place, found } = program;
  if (!found.key.toLowerCase().endsWith('.bat')) return { lines: [], starts: [lineFor(program, given, context)] };
  const lines = (found.node.content ?? '').split(/\r\n|\r|\n/);
  return runBatch(lines, [showPath(place.folder, found.key), ...given], context, runLine);
}

function changeDrive(drive: string, { disk }: DosContext): DosReply {
  const folder = ['My Computer', drive];
  if (disk.resolvePath(folder)?.children) return { lines: [], folder };
  return say(inLanguage([`Диск ${drive} не готов`, `Drive ${drive} is not ready`]));
}
