import './texts.ts';
import type { OpenDocument } from '#shell/document.ts';
import { type FilePath, paths } from '#shell/files.ts';
import { showPrintNotice } from '#shell/print-notice.ts';
import { t } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { findNext } from './find-next.ts';

export const essayName = 'Реферат по истории 1998.rtf';

/** The word processor. Its windows are loaded when the first one opens. */
export class AppQuilldesk {
  /** The document last worked on. */
  currentFileName: string | null = null;
  currentPath: FilePath = [...paths.documents];
  findText = '';
  findCase = false;

  async open(fileName?: string | null, path = this.currentPath): Promise<WindowRecord> {
    const { openQuilldesk } = await import('./window.ts');
    const name = fileName === undefined ? this.currentFileName : fileName;
    return openQuilldesk(this, name, path);
  }

  /** Selects the next occurrence in the page, or says that there is none. */
  findNext(page: HTMLElement): void {
    findNext(page, { text: this.findText, matchCase: this.findCase });
  }

  printDialog(printed: Pick<OpenDocument, 'displayName'>): WindowRecord {
    return showPrintNotice(t('quilldesk.title'), 'quilldesk', printed.displayName);
  }
}
