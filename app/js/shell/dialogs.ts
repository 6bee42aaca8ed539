import { escapeLines } from '../lib/escape.ts';
import { type DialogOptions, type WindowRecord, winManager } from './windows.ts';

/** The shortest way to say something. The message is plain text; a line break in it starts a new line. */
export const dialogs = {
  alert: (message: string, title = '', more: Partial<DialogOptions> = {}): WindowRecord =>
    winManager.openDialog({ icon: 'info', ...more, title, message: escapeLines(message) }),
};

declare global {
  interface Window {
    dialogs: typeof dialogs;
  }
}
window.dialogs = dialogs;
