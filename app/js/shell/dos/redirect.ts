/*
 * Runs a command with its output sent to a file. The checks of the target all come before the
 * command, so a refused target means that it never runs. Its lines then go to the disk in one
 * write and are taken out of the reply, whose other fields pass through.
 */
import type { DosContext } from './commands.ts';
import { message } from './messages.ts';
import { isValidName } from './names.ts';
import { choose, findPlace, isReadOnly } from './places.ts';
import { type DosReply, say } from './reply.ts';

/** Writes what a command says into a file in place of the screen. The command runs only when that is possible. */
export function redirect(
  target: string,
  isAppended: boolean,
  run: () => DosReply,
  { folder, disk }: DosContext,
): DosReply {
  const place = findPlace(target.replaceAll('"', '').trim(), folder, disk);
  if (!place) return say(message('noFolder'));
  if (!place.name) return say(message('missing'));
  if (!isValidName(place.name)) return say(message('badName'));
  const [found] = choose(place, disk);
  if (found?.isFolder) return say(message('isFolder'));
  const { type, content = '' } = found?.node ?? { type: 'file' };
  if (type !== 'file' || content.startsWith('data:')) return say(message('noText'));
  if (isReadOnly(place.folder)) return say(message('readOnly'));
  const reply = run();
  const before = isAppended ? content : '';
  const text = reply.lines.map((line) => `${line}\n`).join('');
  // An existing file keeps its key: `>POEM.TXT` writes to `poem.txt`.
  return disk.writeFile(place.folder, found?.key ?? place.name, before + text)
    ? { ...reply, lines: [] }
    : say(message('diskFull'));
}
