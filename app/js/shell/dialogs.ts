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

declare global {
  interface Window {
    dialogs: typeof dialogs;
  }
}
window.dialogs = dialogs;
