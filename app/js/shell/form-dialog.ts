import './property-sheet.css';
import type { Lifetime } from '../lib/lifetime.ts';
import { pushButton, translatedButton } from './controls/form.ts';
import { type Label, make, showLabel, textOf } from './controls/make.ts';
import { showInLanguage, t } from './texts.ts';
import { type WindowRecord, winManager } from './windows.ts';

interface FormDialogOptions {
  id: string;
  title: Label;
  icon: string;
  width: number;
  /** The window that waits meanwhile. */
  parent?: string;
  /** The controls, one below the other. */
  content(life: Lifetime): Node[];
  /** In place of "OK". */
  okText?: Label;
  /** Takes the entries over; `false` keeps the dialog open. */
  accept(): unknown;
  /** Only something to read: there is nothing to cancel. */
  isNotice?: boolean;
  /** Buttons after OK and Cancel. */
  more?(close: () => void): HTMLButtonElement[];
}

interface FormDialog {
  window: WindowRecord;
  ok: HTMLButtonElement;
  close(): void;
}

/** A small dialog with OK and Cancel; nothing when it is open already and now in front. */
export function openFormDialog(options: FormDialogOptions): FormDialog | undefined {
  const { id, title, icon, width, parent, okText = () => t('btn.ok'), isNotice = false } = options;
  const dialog = winManager.createWindow({
    id,
    title: textOf(title),
    icon,
    width,
    height: 'auto',
    isDialog: true,
    resizable: false,
    ...(parent !== undefined && { parent }),
  });
  if (dialog.body.firstChild) return undefined;
  const close = () => winManager.closeWindow(id);
  const ok = pushButton(
    '',
    () => options.accept() !== false && close(),
    isNotice ? 'is-default is-cancel' : 'is-default',
  );
  showLabel(ok, okText, dialog.life);
  showInLanguage(dialog.life, () => winManager.setTitle(id, textOf(title)));
  dialog.body.classList.add('property-sheet');
  dialog.body.append(
    make('div', 'sheet-page', ...options.content(dialog.life)),
    make(
      'div',
      'dialog-buttons',
      ok,
      ...(isNotice ? [] : [translatedButton('btn.cancel', close, dialog.life, 'is-cancel')]),
      ...(options.more?.(close) ?? []),
    ),
  );
  dialog.body.querySelector<HTMLInputElement>('.field:not([readonly])')?.select();
  return { window: dialog, ok, close };
}

/** A text field below its label. */
export function labelledField(label: string | Node, value = '', isReadOnly = false) {
  const input = make('input', 'field');
  input.value = value;
  input.readOnly = isReadOnly;
  return { input, element: make('label', 'sheet-column sheet-stretch', label, input) };
}
