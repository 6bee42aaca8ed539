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

/**
 * Puts a text into My Documents, beside another one of that name. Answers the name under which it lies: say "saved" only
 * then, and show that name.
 */
export function saveText(
  fileName: string,
  text: string,
  { folder = 'documents', open = false }: SaveRules = {},
): string | undefined {
  const name = vfs.keepFile(paths[folder], fileName, text);
  if (name === undefined) return undefined;
  window.soundSys?.playDing();
  if (open) window.appNotepad?.open?.(name, text, paths[folder]);
  return name;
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

/** `fileName` is what `saveText` has answered. */
export const tellSaved = (title: string, fileName: string): void =>
  tell(title, `Файл <b>${escape(fileName)}</b> сохранён в папку <b>C:\\My Documents</b>.`);
