import { escapeLines } from '../lib/escape.ts';
import { t } from './texts.ts';
import { type DialogButton, type DialogOptions, type WindowRecord, winManager } from './windows.ts';

/** The shortest way to say something. The message is plain text; a line break in it starts a new line. */
export const dialogs = {
  alert: (message: string, title = '', more: Partial<DialogOptions> = {}): WindowRecord =>
    winManager.openDialog({ icon: 'info', ...more, title, message: escapeLines(message) }),
};

/** The answers to a question. Enter should say no where a yes cannot be taken back. */
export const yesOrNo = (yes: () => void, enter: 'yes' | 'no' = 'yes'): DialogButton[] => [
  { text: t('btn.yes'), isDefault: enter === 'yes', onClick: yes },
  { text: t('btn.no'), isDefault: enter === 'no', isCancel: true },
];

interface SaveQuestion {
  title: string;
  /** Plain text. */
  message: string;
  parent: string | null;
  save(): void;
  discard(): void;
  /** Everything stays as it is. */
  cancel?: (() => void) | undefined;
  /** On the buttons, in this order, where they are not the usual ones. */
  words?: readonly [save: string, discard: string, cancel: string];
}

/** Before changes are lost. What is answered happens once the box has closed and its window has the focus again. */
export function askToSave({ title, message, parent, save, discard, cancel = () => {}, words }: SaveQuestion): void {
  const [yes, no, stay] = words ?? [t('btn.yes'), t('btn.no'), t('btn.cancel')];
  let answer = cancel;
  const choose = (chosen: () => void) => () => {
    answer = chosen;
  };
  const buttons: DialogButton[] = [
    { text: yes, isDefault: true, onClick: choose(save) },
    { text: no, onClick: choose(discard) },
    { text: stay, isCancel: true },
  ];
  const asked = dialogs.alert(message, title, { icon: 'warning', parent, buttons });
  asked.life.onEnd(() => setTimeout(() => answer()));
}

declare global {
  interface Window {
    dialogs: typeof dialogs;
  }
}
window.dialogs = dialogs;
