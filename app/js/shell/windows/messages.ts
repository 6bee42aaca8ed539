import { Icons } from '../icons.ts';
import { t } from '../texts.ts';
import type { DialogButton, DialogOptions, PromptOptions, WindowRecord } from './types.ts';

/** The picture and the text of a message, with the row of buttons below. */
function layOut(dialog: WindowRecord, icon: string | undefined, message: string): HTMLElement {
  const text = document.createElement('div');
  text.className = 'message-text';
  text.innerHTML = message;
  const content = document.createElement('div');
  content.className = 'message-content';
  const picture = icon && Icons[icon];
  if (picture) {
    const holder = document.createElement('span');
    holder.className = 'message-icon';
    holder.innerHTML = picture;
    content.append(holder);
  }
  content.append(text);
  const row = document.createElement('div');
  row.className = 'dialog-buttons';
  dialog.body.classList.add('message-body');
  dialog.body.append(content, row);
  return text;
}

function addButton(
  dialog: WindowRecord,
  { text, primary, isDefault, onClick, action }: DialogButton,
  close: () => void,
) {
  const button = document.createElement('button');
  button.type = 'button';
  button.textContent = text;
  button.addEventListener('click', () => {
    try {
      (onClick ?? action)?.();
    } finally {
      close();
    }
  });
  dialog.body.querySelector('.dialog-buttons')!.append(button);
  if (primary || isDefault) {
    button.classList.add('is-default');
    button.focus();
  }
  return button;
}

export function buildMessage(dialog: WindowRecord, { icon, message, buttons }: DialogOptions, close: () => void): void {
  layOut(dialog, icon, message);
  const offered = buttons?.length ? buttons : [{ text: t('btn.ok'), isDefault: true }];
  for (const button of offered) addButton(dialog, button, close);
}

export function buildPrompt(dialog: WindowRecord, options: PromptOptions, close: () => void): void {
  const text = layOut(dialog, options.icon, options.message);
  const entry = document.createElement('input');
  entry.className = 'field message-entry';
  entry.value = options.value ?? '';
  text.append(entry);
  const confirm = addButton(
    dialog,
    { text: options.okText ?? t('btn.ok'), isDefault: true, onClick: () => options.onOk?.(entry.value) },
    close,
  );
  addButton(dialog, { text: options.cancelText ?? t('btn.cancel') }, close);
  entry.addEventListener('keydown', ({ key }) => key === 'Enter' && confirm.click());
  entry.focus();
  entry.select();
}
