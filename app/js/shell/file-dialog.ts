import './file-dialog/texts.ts';
import { toolIcons } from './file-dialog/icons.ts';
import type { FileFilter } from './file-dialog/names.ts';
import { FileDialogWindow } from './file-dialog/window.ts';
import type { FilePath } from './files.ts';
import { addIcons } from './icons.ts';
import { t } from './texts.ts';
import type { WindowRecord } from './windows.ts';

export type { FileFilter } from './file-dialog/names.ts';

/** The last entry in the list of kinds. */
export const allFiles = (): FileFilter => ({ label: t('fdlg.allFiles'), exts: ['*'] });

export interface FileDialogOptions {
  mode: 'open' | 'save';
  /** In place of the mode's own title. */
  title?: string;
  /** The folder shown first. */
  path: FilePath;
  fileName?: string;
  filters: readonly FileFilter[];
  onOk(path: FilePath, name: string): void;
  /** After the dialog was closed without a choice. */
  onCancel?(): void;
  /** The window that waits; left out, the active one. */
  parent?: string | null;
}

addIcons(toolIcons);

/** The one dialog for opening and saving files. */
class FileDialog {
  show(options: FileDialogOptions): WindowRecord {
    return new FileDialogWindow(options).window;
  }
}

export const fileDialog = new FileDialog();

declare global {
  interface Window {
    fileDialog?: FileDialog;
  }
}
window.fileDialog = fileDialog;
