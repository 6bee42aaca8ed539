import type { WindowRecord } from '#shell/windows.ts';

/** Where a letter goes. */
export interface Target {
  kind: Paper | 'new';
  win?: WindowRecord | undefined;
}

/** Where one writes in each kind of window. */
const sheets = {
  notepad: '.notepad-text',
  quilldesk: '.quilldesk-page',
  postvane: '.postvane-letter',
} as const;
export type Paper = keyof typeof sheets;

const beginningsOfIds = { notepad: 'app_notepad', quilldesk: 'app_quilldesk', postvane: 'app_postvane_compose' };

export const paperIn = (windowId: string): Paper | undefined =>
  (Object.keys(sheets) as Paper[]).find((paper) => windowId.startsWith(beginningsOfIds[paper]));

export const sheetOf = (kind: Paper, opened?: WindowRecord): HTMLElement | undefined =>
  opened?.body.querySelector<HTMLElement>(sheets[kind]) ?? undefined;

export const textOn = (sheet: HTMLElement): string =>
  sheet instanceof HTMLTextAreaElement ? sheet.value : (sheet.textContent ?? '');

const beginnings = /^(уважаем|дорог|здравствуй|здрасте|милы|милая|любим|многоуваж|приветствую|dear\b)/i;

/** Somebody has begun a letter and not yet come far. */
export const isBeginning = (text: string): boolean => text.trim().length <= 80 && beginnings.test(text.trim());

/** Writes as the user would, so that the program can undo it and asks whether to save it. */
export function writeOn(sheet: HTMLElement, text: string): void {
  sheet.focus();
  if (isBeginning(textOn(sheet))) document.execCommand('selectAll');
  document.execCommand('insertText', false, text);
  if (sheet instanceof HTMLTextAreaElement) sheet.setSelectionRange(0, 0);
  sheet.scrollTo(0, 0);
}
