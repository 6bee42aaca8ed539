import type { Ctx } from '../hooks.ts';
import { notice, okee } from '../ui/messages.ts';
import { readVFS } from './disk.ts';
import { splitFile } from './paths.ts';

/** "Lamp v1.2" and "lamp.final" have none: they would not be found again among the files of their kind. */
const hasEnding = /\.[a-z]\w{1,3}$/i;
/** Under any other ending, such as "lamp.new", neither the browser nor a double click finds them. */
const own: Readonly<Record<string, RegExp>> = { '.mwb': /\.(mwb|obj)$/i, '.obj': /\.(obj|vid)$/i };

/** Answers whether the file is kept, or what else is to be said of it. */
type Write = (path: string) => boolean | string;

/** Saves under a chosen name, which gets an ending if it has none; `open` is the path that may be written over. */
export function saveUnder(ctx: Ctx, chosen: string, ending: string, write: Write, open = ''): Promise<void> {
  const { name } = splitFile(chosen);
  const isWhole = !name || chosen === open || (own[ending] ?? hasEnding).test(name);
  return saveAt(ctx, isWhole ? chosen : chosen + ending, write, open);
}

/** Another file than the `open` one is not replaced without asking. Says when it is kept. */
export async function saveAt(ctx: Ctx, path: string, write: Write, open: string): Promise<void> {
  const { dir, name } = splitFile(path);
  const there = name ? readVFS(dir, name) : null;
  if (there && !there.children && path !== open && !(await okee(ctx, `Save over ${name}`))) return;
  const kept = write(path);
  if (kept) notice(ctx, `Saved ${name}${typeof kept === 'string' ? `. ${kept}` : ''}`);
}
