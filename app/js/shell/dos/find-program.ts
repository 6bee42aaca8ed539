/*
 * Looks a typed word up as a program, in one folder or along the folders of PATH, and builds the
 * line that starts it. Either search yields a FoundProgram, which lineFor takes.
 */
import type { DosContext } from './commands.ts';
import { isPattern } from './names.ts';
import { choose, type Entry, findPlace, type Place, placeForNew, showPath } from './places.ts';

interface FoundProgram {
  place: Place;
  found: Entry;
}

const programEndings = ['.com', '.exe', '.bat', ''];

/** A program may be called without its ending. */
export function findProgram(
  word: string,
  { folder, disk }: Pick<DosContext, 'folder' | 'disk'>,
): FoundProgram | undefined {
  const place = findPlace(word, folder, disk);
  if (!place?.name || isPattern(place.name)) return undefined;
  // The order decides between namesakes: game.com goes before game.exe. The empty ending comes
  // last and lets a full name match as typed.
  for (const ending of programEndings) {
    const [found] = choose({ ...place, name: place.name + ending }, disk);
    if (found && !found.isFolder) return { place, found };
  }
  return undefined;
}

/** Where the variable PATH leads. */
export function findOnPath(word: string, { disk, session }: DosContext): FoundProgram | undefined {
  if (/[\\:]/.test(word)) return undefined;
  for (const text of (session.variables.get('PATH') ?? '').split(';').filter(Boolean)) {
    // Exactly one backslash at the end marks the text as a folder, for c:\bin and c:\bin\ alike.
    // Relative entries start from the root of C:.
    const folder = findPlace(`${text.trim().replace(/\\$/, '')}\\`, ['My Computer', 'C:'], disk)?.folder;
    const program = folder && findProgram(word, { folder, disk });
    if (program) return program;
  }
  return undefined;
}

/** The command line by which the system opens a program, with a document of this folder. */
export function lineFor({ place, found }: FoundProgram, given: string[], { folder, disk }: DosContext): string {
  const wanted = given.join(' ');
  if (!wanted || found.node.type !== 'executable') return showPath(place.folder, found.key);
  const document = placeForNew(wanted, folder, disk);
  // The document gets its full path, since the program does not start from this folder's point of
  // view; a word without a place is passed on as typed.
  return `${found.key} ${document ? showPath(document.folder, document.name) : wanted}`;
}
