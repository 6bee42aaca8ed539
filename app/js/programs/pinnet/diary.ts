import { wrapText } from '#lib/canvas.ts';
import { vfs } from '#shell/files.ts';
import { say } from './english.ts';
import { dayOf1998, type TalkState } from './talk/state.ts';
import { diaryEntries } from './talk/story.ts';

export const actorsFolder = ['My Computer', 'C:', 'Program Files', 'Deskwell', 'Actors'];
export const diaryFile = 'ДНЕВНИК PINNET.TXT';

/** Lines that fit the window of the text editor. */
export const inLines = (text: string): string => wrapText(text, 52, ({ length }) => length).join('\n');

export function diaryText(entries: TalkState['diary']): string {
  const written = entries.flatMap(({ id, d }) => (diaryEntries[id] ? [d, inLines(say(diaryEntries[id])), ''] : []));
  return [say('ДНЕВНИК PINNET'), say('Просьба не читать. Особенно пользователю.'), '', ...written].join('\n');
}

/** Adds an entry once, dated in 1998; false when there is nothing to add. */
export function addDiaryEntry(state: TalkState, id: string, today = new Date()): boolean {
  if (!Object.hasOwn(diaryEntries, id) || state.diary.some((entry) => entry.id === id)) return false;
  state.diary.push({ id, d: dayOf1998(today) });
  return true;
}

/** Replaces what the file said before. */
export const writeDiaryFile = (state: TalkState): boolean =>
  vfs.writeFile(actorsFolder, diaryFile, diaryText(state.diary));
