import type { Ctx } from '../hooks.ts';
import { notice, okee } from '../ui/messages.ts';
import { readVFS } from './disk.ts';
import { splitFile } from './paths.ts';

/** "Lamp v1.2" and "lamp.final" have none: they would not be found again among the files of their kind. */
const hasEnding = /\.[a-z]\w{1,3}$/i;

/** A name without an ending gets one; another file than one's `own` is not replaced without asking. Says when it is kept, and whatever else `write` has to say. */
export async function saveUnder(
  ctx: Ctx,
  chosen: string,
  ending: string,
  write: (path: string) => boolean | string,
  own = '',
): Promise<void> {
  const { dir, name } = splitFile(chosen);
  const path = !name || chosen === own || hasEnding.test(name) ? chosen : chosen + ending;
  const there = name ? readVFS(dir, splitFile(path).name) : null;
  if (there && !there.children && path !== own) {
    if (!(await okee(ctx, `Save over ${splitFile(path).name}`))) return;
  }
  const kept = write(path);
  if (kept) notice(ctx, `Saved ${splitFile(path).name}${typeof kept === 'string' ? `. ${kept}` : ''}`);
}
