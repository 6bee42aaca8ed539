import type { MenuItem } from '../controls/open-menu.ts';
import { t } from '../texts.ts';

type Field = HTMLInputElement | HTMLTextAreaElement | HTMLElement;

const textTypes = ['text', 'search', 'password', 'email', 'url', 'tel', 'number'];

/** The text field or document under the pointer, if the user may select or change its text. */
export function fieldAt(target: EventTarget | null): Field | undefined {
  if (!(target instanceof HTMLElement)) return undefined;
  if (target instanceof HTMLTextAreaElement) return target;
  if (target instanceof HTMLInputElement) return textTypes.includes(target.type) ? target : undefined;
  return target.isContentEditable ? target : undefined;
}

function chosenText(field: Field): string {
  if ('selectionStart' in field) return field.value.slice(field.selectionStart ?? 0, field.selectionEnd ?? 0);
  return getSelection()?.toString() ?? '';
}

/** The browser's own commands keep what can be undone. */
const run = (command: string, value?: string) => document.execCommand(command, false, value);

/** The browser may keep its clipboard to itself: what was copied on this machine can be pasted all the same. */
let copied = '';
for (const kind of ['copy', 'cut']) {
  document.addEventListener(kind, ({ target }) => {
    copied = chosenText(fieldAt(target) ?? document.body);
  });
}

/** For programs that copy something else than the selection; `source` tells the clipboard viewer where it comes from. */
export function copyText(text: string, source: string): void {
  copied = text;
  window.appClipboardViewer?.setText?.(text, source);
  void navigator.clipboard?.writeText(text).catch(() => {});
}

export const readCopiedText = async (): Promise<string> =>
  (await navigator.clipboard?.readText().catch(() => copied)) ?? copied;

export async function pasteInto(field: Field): Promise<void> {
  const text = await readCopiedText();
  field.focus();
  if (text) run('insertText', text);
}

export function textMenu(field: Field): MenuItem[] {
  const isFixed = 'readOnly' in field && (field.readOnly || field.disabled);
  const nothing = chosenText(field) === '';
  const act = (command: string) => () => {
    field.focus();
    run(command);
  };
  return [
    { label: t('menu.undo'), shortcut: 'Ctrl+Z', disabled: isFixed, action: act('undo') },
    { separator: true },
    { label: t('menu.cut'), shortcut: 'Ctrl+X', disabled: isFixed || nothing, action: act('cut') },
    { label: t('menu.copy'), shortcut: 'Ctrl+C', disabled: nothing, action: act('copy') },
    { label: t('menu.paste'), shortcut: 'Ctrl+V', disabled: isFixed, action: () => void pasteInto(field) },
    { label: t('menu.delete'), shortcut: 'Del', disabled: isFixed || nothing, action: act('delete') },
    { separator: true },
    { label: t('menu.selectAll'), shortcut: 'Ctrl+A', action: act('selectAll') },
  ];
}
