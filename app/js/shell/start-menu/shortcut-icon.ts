import { vfs } from '../files.ts';
import { allPrograms } from '../programs.ts';
import { resolveVfsCommand } from './commands.ts';

/** The picture for an entry that runs this command line: that of the item or the program it names. */
export function shortcutIconFor(command: string): string {
  const found = resolveVfsCommand(command);
  const node = found && vfs.resolvePath([...found.path, found.key]);
  if (node?.icon) return node.icon;
  const word = command.trim().split(/\s+/)[0]?.toLowerCase() ?? '';
  const program = allPrograms().find(({ commands }) => commands?.includes(word.replace(/\.exe$/, '')));
  if (program) return program.icon;
  return /^(https?:\/\/|www\.)/i.test(command.trim()) ? 'voyant' : 'file-exe';
}
