import type { DosCall, DosContext } from './commands.ts';
import { message } from './messages.ts';
import { choose, findPlace, linesOf, readText } from './places.ts';
import { type DosReply, say, waitForKey } from './reply.ts';

const usualRows = 25;

/** As many lines as the screen holds, then the rest after a key. */
export function inPages(lines: string[], context: Pick<DosContext, 'rows' | 'isCaptured'>): DosReply {
  const length = Math.max(3, (context.rows ?? usualRows) - 2);
  if (context.isCaptured || lines.length <= length) return { lines };
  return waitForKey(message('more'), () => inPages(lines.slice(length), context), lines.slice(0, length));
}

/** Keeps what a text screen can show of a file that is no text; a real one stops at its first end mark. */
function showBinary(address: string): string {
  const [, data = ''] = /^data:[^,]*;base64,(.*)$/s.exec(address) ?? [];
  const bytes = Uint8Array.from(atob(data.slice(0, 1200)), (character) => character.charCodeAt(0));
  const end = bytes.indexOf(26);
  const shown = new TextDecoder('ibm866').decode(end < 0 ? bytes : bytes.subarray(0, end));
  return shown.replace(/[\p{Cc}]/gu, '·');
}

export function type({ words, disk, folder }: DosCall): DosReply {
  const wanted = words.join(' ');
  if (!wanted) return say(message('missing'));
  if (/^nul:?$/i.test(wanted)) return say();
  const place = findPlace(wanted, folder, disk);
  const [found] = place?.name ? choose(place, disk) : [];
  if (!found) return say(message('noFile'));
  if (found.isFolder) return say(message('isFolder'));
  const { content = '' } = found.node;
  return { lines: linesOf(content.startsWith('data:') ? showBinary(content) : content) };
}

/** What a filter works on: a file that is named, or what came through the bar. */
const linesFor = (name: string, { input, folder, disk }: DosCall): readonly string[] | undefined =>
  name ? readText(name, folder, disk) : input;

const complain = (name: string) => say(message(name ? 'noFile' : 'missing'));

export function more(call: DosCall): DosReply {
  const name = call.words.join(' ');
  const lines = linesFor(name, call);
  return lines ? inPages([...lines], call) : complain(name);
}

export function sort(call: DosCall): DosReply {
  const name = call.words.join(' ');
  const lines = linesFor(name, call);
  if (!lines) return complain(name);
  const sorted = [...lines].sort((a, b) => a.localeCompare(b, 'ru'));
  return { lines: call.switches.has('R') ? sorted.reverse() : sorted };
}

/** `/I` takes all letters alike, `/V` wants the other lines, `/N` numbers them, `/C` only counts. */
export function find(call: DosCall): DosReply {
  const { switches, rest, session } = call;
  const [, text = '', files = ''] = /"([^"]*)"\s*(.*)$/s.exec(rest) ?? [];
  if (!text) return say(message('missing'));
  const name = files.replace(/\/\S+/g, '').replaceAll('"', '').trim();
  const lines = linesFor(name, call);
  if (!lines) return complain(name);
  const folded = (line: string) => (switches.has('I') ? line.toLowerCase() : line);
  const found = lines
    .map((line, index) => (switches.has('N') ? { line, shown: `[${index + 1}]${line}` } : { line, shown: line }))
    .filter(({ line }) => folded(line).includes(folded(text)) !== switches.has('V'));
  session.errorLevel = found.length > 0 ? 0 : 1;
  const head = name ? [`---------- ${name.toUpperCase()}`] : [];
  if (!switches.has('C')) return { lines: [...head, ...found.map(({ shown }) => shown)] };
  return say(name ? `${head[0]}: ${found.length}` : String(found.length));
}
