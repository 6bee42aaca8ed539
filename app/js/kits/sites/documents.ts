import { escape } from '#lib/escape.ts';
import { paths, vfs } from '#shell/files.ts';
import { winManager } from '#shell/windows.ts';

/** The lines of a plain text as the text editor expects them. */
export const textOfLines = (lines: readonly string[]): string => lines.join('\r\n');

/** Everything but Latin letters, digits, `_`, `.` and `-` becomes `_`. */
export const plainFileName = (name: string): string => name.replace(/[^A-Za-z0-9_.-]/g, '_');

interface SaveRules {
  /** Left out, My Documents. */
  folder?: 'documents' | 'downloads';
  /** Shows the saved file in the text editor. */
  open?: boolean;
}

/** Puts a text into My Documents. Say "saved" only when this answers true. */
export function saveText(
  fileName: string,
  text: string,
  { folder = 'documents', open = false }: SaveRules = {},
): boolean {
  if (!vfs.writeFile(paths[folder], fileName, text)) return false;
  window.soundSys?.playDing();
  if (open) window.appNotepad?.open?.(fileName, text, paths[folder]);
  return true;
}

/** Shows a text in the editor without saving it. */
export function showText(fileName: string, text: string): void {
  const { appNotepad } = window;
  if (appNotepad?.openWithContent) appNotepad.openWithContent(fileName, text);
  else appNotepad?.open?.(fileName, text);
}

/** A message box of a site; `message` is markup. */
export function tell(title: string, message: string, icon = 'info'): void {
  winManager.openDialog({ title, icon, message });
}

export const tellSaved = (title: string, fileName: string): void =>
  tell(title, `Файл <b>${escape(fileName)}</b> сохранён в папку <b>C:\\My Documents</b>.`);
