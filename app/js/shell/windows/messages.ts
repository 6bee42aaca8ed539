/*
 * Builds the contents of message and prompt dialogs, not the windows around them. Both kinds go
 * through the same layout and the same button builder, and the caller supplies the close function
 * that every button ends with. Once the result is in the document, focusAnswer can choose where
 * the keys begin.
 */
import { make } from '../../lib/make.ts';
import { Icons } from '../icons.ts';
import { t } from '../texts.ts';
import type { DialogButton, DialogOptions, PromptOptions } from './types.ts';

/**
 * The default text is looked up at each call, and an undefined okText falls back to it too.
 */
const defaultButton = (text = t('btn.ok')): DialogButton => ({ text, isDefault: true });

function buildButton({ text, primary, isDefault, isCancel, onClick, action }: DialogButton, close: () => void) {
  const button = make('button', '', text);
  button.type = 'button';
  button.classList.toggle('is-default', Boolean(primary || isDefault));
  button.classList.toggle('is-cancel', Boolean(isCancel));
  button.addEventListener('click', () => {
    try {
      // Only one handler runs, onClick before action. If it throws, the dialog still closes and
      // the error goes on to the browser.
      (onClick ?? action)?.();
    } finally {
      close();
    }
  });
  return button;
}

/** The picture beside the text, and the row of buttons below. */
function layOut(icon: string | undefined, text: HTMLElement, buttons: HTMLElement[]): HTMLElement {
  const content = make('div', 'message-content', text);
  // A missing or unknown icon leaves out the holder altogether.
  const picture = icon && Icons[icon];
  if (picture) {
    const holder = make('span', 'message-icon');
    holder.innerHTML = picture;
    content.prepend(holder);
  }
  return make('div', 'message', content, make('div', 'dialog-buttons', ...buttons));
}

function buildText(markup: string): HTMLElement {
  const text = make('div', 'message-text');
  // The message is parsed as HTML, so a plain < or & in it has to be escaped by the caller.
  text.innerHTML = markup;
  return text;
}

export function buildMessage({ icon, message, buttons }: DialogOptions, close: () => void): HTMLElement {
  // An empty list counts like none, so a message has at least one button to close it.
  const offered = buttons?.length ? buttons : [defaultButton()];
  return layOut(
    icon,
    buildText(message),
    offered.map((button) => buildButton(button, close)),
  );
}

export function buildPrompt(options: PromptOptions, close: () => void): HTMLElement {
  const text = buildText(options.message);
  const entry = make('input', 'message-entry');
  entry.value = options.value ?? '';
  text.append(entry);
  // The entry is read at the click, before close runs, so onOk gets what was typed and not the
  // initial value.
  const confirm = { ...defaultButton(options.okText), onClick: () => options.onOk?.(entry.value) };
  const cancel = { text: options.cancelText ?? t('btn.cancel'), isCancel: true };
  return layOut(options.icon, text, [buildButton(confirm, close), buildButton(cancel, close)]);
}

/** The entry field, else the default button, else the first one. */
export function focusAnswer(body: HTMLElement): void {
  // Selecting the initial value lets the first typed letter replace it.
  const entry = body.querySelector<HTMLInputElement>('.message-entry');
  entry?.select();
  (entry ?? body.querySelector<HTMLElement>('.is-default') ?? body.querySelector('button'))?.focus();
}
