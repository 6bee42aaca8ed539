/*
 * Opens the reader's window at once and fills it when the panel's code has loaded, so that code
 * and the documents are fetched only on first use.
 */
import './texts.ts';
import { dialogs } from '#shell/dialogs.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';

const id = 'app_pagelantern';

/** The reader of paged documents. */
export class AppPagelantern {
  open(): WindowRecord {
    const opened = winManager.createWindow({
      id,
      title: t('lantern.title'),
      icon: 'pagelantern',
      width: 640,
      height: 500,
      minWidth: 400,
      minHeight: 260,
    });
    if (!opened.body.firstChild) void this.fill(opened);
    return opened;
  }

  private async fill(opened: WindowRecord): Promise<void> {
    const { ReaderPanel } = await import('./panel.ts');
    // Checked again after the wait: the window may have been closed, or a second `open` may have
    // filled it.
    if (!opened.life.ended && !opened.body.firstChild) new ReaderPanel(this, opened);
  }

  about(): WindowRecord {
    return dialogs.alert(t('lantern.about'), 'Pagelantern 3.01', { icon: 'pagelantern', parent: id });
  }
}

declare global {
  interface Window {
    appPagelantern?: AppPagelantern;
  }
}
