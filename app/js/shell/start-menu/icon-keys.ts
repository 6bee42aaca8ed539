import { vfs } from '../files.ts';
import { Icons } from '../icons.ts';
import { allPrograms } from '../programs.ts';
import { resolveVfsCommand } from './commands.ts';

let keyOfPicture: Map<string, string> | undefined;

/** Which key of `Icons` an element shows; the first of several with the same picture. */
export function iconKeyOf(element: Element | null | undefined): string {
  if (!element) return 'programs';
  keyOfPicture ??= readPictures();
  return keyOfPicture.get(element.innerHTML) ?? 'programs';
}

/** The page writes markup in a way of its own, so every picture goes through it once. */
function readPictures(): Map<string, string> {
  const pictures = new Map<string, string>();
  const template = document.createElement('template');
  for (const key of Object.keys(Icons)) {
    const art = Icons[key];
    if (typeof art !== 'string') continue;
    template.innerHTML = art;
    if (!pictures.has(template.innerHTML)) pictures.set(template.innerHTML, key);
  }
  return pictures;
}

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
