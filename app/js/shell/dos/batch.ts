import type { DosCall, DosContext } from './commands.ts';
import { message } from './messages.ts';
import { isPattern } from './names.ts';
import { choose, findPlace } from './places.ts';
import { type DosReply, oneByOne, say, wait } from './reply.ts';
import { promptOf } from './session.ts';
import { sparingDisk } from './sparing-disk.ts';

const deepest = 8; // A batch file may call itself.

/** Puts in the words that a batch file was called with, then the variables; `%%` is one sign. */
const fill = (line: string, given: readonly string[], variables: ReadonlyMap<string, string>): string =>
  line.replace(/%%|%(\d)|%([^%\s]+)%/g, (all, digit: string | undefined, name: string | undefined) => {
    if (digit !== undefined) return given[Number(digit)] ?? '';
    return name === undefined ? all.slice(1) : (variables.get(name.toUpperCase()) ?? '');
  });

/** Runs the lines of a batch file one after the other, each where the one before it has led. */
export function runBatch(
  lines: readonly string[],
  given: string[],
  context: DosContext,
  run: (line: string, context: DosContext) => DosReply,
): DosReply {
  const { session, depth = 0 } = context;
  if (depth >= deepest) {
    session.echoes = true;
    return { ...say(message('tooDeep')), breaks: true }; // Each caller would only call anew.
  }
  const disk = depth === 0 ? sparingDisk(context.disk) : context.disk;
  const echoed = session.echoes;
  let { folder } = context;
  let at = 0;
  return oneByOne(({ jumps, folder: led = folder }) => {
    folder = led;
    if (jumps !== undefined) {
      at = lines.findIndex((each) => /^\s*:\s*(\S+)/.exec(each)?.[1]?.toUpperCase() === jumps);
      if (at >= 0) return wait(20, () => say()); // A loop without an end goes at the pace of a reader.
      at = lines.length;
      return say(message('noLabel', jumps));
    }
    while (/^\s*(:|$)/.test(lines[at] ?? 'end')) at++;
    const line = lines[at++]?.trim();
    if (line === undefined) {
      session.echoes = echoed;
      return undefined;
    }
    const command = fill(line.replace(/^@/, ''), given, session.variables).trim();
    const shown = session.echoes && !line.startsWith('@') ? [promptOf(session, folder) + command] : [];
    const reply = run(command, { ...context, disk, folder, given, depth: depth + 1 });
    return { ...reply, lines: [...shown, ...reply.lines] };
  });
}

const unquoted = (text: string) => text.replace(/^"(.*)"$/, '$1');

/** `IF [NOT] EXIST FILE`, `IF ERRORLEVEL 1`, `IF "%1"=="A"`, each with a command after it. */
export function runIf({ rest, folder, disk, session, runLine }: DosCall): DosReply {
  const form =
    /^\s*(not\s+)?(?:exist\s+("[^"]+"|\S+)|errorlevel\s+(\d+)|("[^"]*"|[^\s=]*)\s*==\s*("[^"]*"|\S+))\s+(.+)$/is;
  const [, not, file, level, left = '', right = '', command] = form.exec(rest) ?? [];
  if (command === undefined) return say(message('missing'));
  const isThere = () => {
    const name = unquoted(file ?? '');
    if (/\\nul$/i.test(name)) return findPlace(name.slice(0, -3), folder, disk) !== undefined;
    const place = findPlace(name, folder, disk);
    return place !== undefined && choose(place, disk).length > 0;
  };
  const isTrue = file ? isThere() : level ? session.errorLevel >= Number(level) : left === right;
  return isTrue === !not ? runLine(command) : say();
}

/** `FOR %A IN (*.TXT) DO TYPE %A` */
export function runFor({ rest, folder, disk, runLine }: DosCall): DosReply {
  const [, letter, set = '', command = ''] = /^\s*%%?(\w)\s+in\s*\(([^)]*)\)\s*do\s+(.+)$/is.exec(rest) ?? [];
  if (!letter) return say(message('missing'));
  const values = (set.match(/"[^"]*"|[^\s,;]+/g) ?? []).flatMap((word) => {
    const place = isPattern(word) ? findPlace(unquoted(word), folder, disk) : undefined;
    if (!place) return [word];
    const path = unquoted(word).slice(0, -place.name.length);
    const names = choose(place, disk).filter(({ isFolder }) => !isFolder);
    return names.map(({ key }) => (/\s/.test(path + key) ? `"${path}${key}"` : path + key));
  });
  return oneByOne(() => {
    const value = values.shift();
    return value === undefined ? undefined : runLine(command.replaceAll(`%${letter}`, () => value));
  });
}
