/*
 * Draws the viewer's window: a menu bar, the contents as picture, file list or text, and a status
 * bar with source and time. The panel keeps no copy of the contents but reads the app's state at
 * each drawing, and the app's change listener starts a new one. Menu actions go back to the app,
 * which changes the state and so redraws the page. Its own state is only the chosen view and the
 * folder last used in a file dialog.
 */
import './clipboard-viewer.css';
import { make, picture } from '#shell/controls/make.ts';
import { menuBar } from '#shell/controls/menu-bar.ts';
import type { MenuItem } from '#shell/controls/open-menu.ts';
import { dialogs } from '#shell/dialogs.ts';
import { allFiles, fileDialog } from '#shell/file-dialog.ts';
import { type FilePath, paths, vfs } from '#shell/files.ts';
import { i18n, showInLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { secretClip, writeClip } from './clip-file.ts';
import type { AppClipboardViewer } from './clipboard-viewer.ts';
import { describeSource } from './texts.ts';

const line: MenuItem = { separator: true };

/** The window that shows what is on the clipboard. */
export class ClipboardPanel {
  private readonly app: AppClipboardViewer;
  private readonly window: WindowRecord;
  private readonly page = make('div', 'clipbrd-page sunken');
  private readonly source = make('div', 'status-pane clipbrd-source');
  private readonly time = make('div', 'status-pane');
  /**
   * Shows pictures and files by their text instead, until the contents change.
   */
  private asText = false;
  private path: FilePath = paths.documents;

  constructor(app: AppClipboardViewer, window: WindowRecord) {
    this.app = app;
    this.window = window;
    const { life, body } = window;
    const menus = menuBar({ shortcuts: true, menus: () => this.menus() }, life);
    // A plain div takes the focus only with a tab index; the call of focus at the end depends on
    // it.
    this.page.tabIndex = 0;
    body.append(make('div', 'clipbrd', menus.element, this.page, make('div', 'status-bar', this.source, this.time)));
    // The title and parts of the page are translated words, so both are set again in one callback.
    showInLanguage(life, () => {
      winManager.setTitle(window.id, t('clipbrd.title'));
      this.show();
    });
    app.onChange(() => {
      // New contents begin in the automatic view, even if the former ones were being shown as
      // text.
      this.asText = false;
      this.show();
    }, life);
    this.page.focus();
  }

  private show(): void {
    const { state } = this.app;
    this.page.replaceChildren(this.contents());
    this.source.textContent = describeSource(state.source);
    this.time.textContent = state.timestamp.toLocaleTimeString(i18n.getLanguage());
  }

  private contents(): Node {
    const { type, text, bitmapCanvas, hdrop } = this.app.state;
    if (type === 'empty') return make('p', 'clipbrd-empty', t('clipbrd.empty'));
    if (type === 'bitmap' && bitmapCanvas && !this.asText) {
      // A copy is drawn because the canvas in the state is also Paint's clipboard. Putting that
      // one on the page would move it out of wherever it stands.
      const shown = make('canvas');
      Object.assign(shown, { width: bitmapCanvas.width, height: bitmapCanvas.height });
      // Drawing from a canvas with a side of 0 throws an error, so such a picture is left blank.
      if (shown.width && shown.height) shown.getContext('2d')?.drawImage(bitmapCanvas, 0, 0);
      return shown;
    }
    if (hdrop && !this.asText) {
      return make(
        'div',
        'clipbrd-files',
        ...hdrop.map(({ path, icon }) => make('div', 'clipbrd-file', picture(icon), make('span', '', path))),
      );
    }
    // Reached by plain text, and by the other kinds when asText is on: files give their paths, a
    // picture its line of description.
    return make('pre', 'clipbrd-text', text);
  }

  /**
   * An arrow function kept in a field, as the menu calls it without the panel and a method would
   * lose its this.
   */
  private readonly openFile = (): void => {
    fileDialog.show({
      mode: 'open',
      path: this.path,
      filters: this.filters,
      parent: this.window.id,
      onOk: (path, name) => {
        this.path = path;
        // Errors need no handling here: openClip catches them and shows its own message.
        void this.app.openClip(name, vfs.readFile(path, name));
      },
    });
  };

  private readonly showSecret = (): void => {
    // Not only a lost file but also an empty one falls back on the built-in text. Either way it
    // goes through openClip like any other clip.
    void this.app.openClip(secretClip.name, vfs.readFile(paths.documents, secretClip.name) || secretClip.text);
  };

  private readonly saveFile = (): void => {
    fileDialog.show({
      mode: 'save',
      path: this.path,
      fileName: `${t('clipbrd.clipName')}.clp`,
      filters: this.filters,
      parent: this.window.id,
      onOk: (path, name) => {
        this.path = path;
        // The state is read when the dialog is confirmed, so anything copied while it stood open
        // is what gets saved.
        vfs.writeFile(path, name, writeClip(this.app.state));
      },
    });
  };

  /**
   * Made anew for each dialog, so the labels are in the present language.
   */
  private get filters() {
    return [{ label: t('clipbrd.filter'), exts: ['clp'] }, allFiles()];
  }

  /** Pictures go to Paint, everything else to Notepad. */
  private readonly edit = (): void => {
    const { type, text, bitmapCanvas } = this.app.state;
    // Paint gets the picture as a data address. If the program is not there, nothing happens.
    if (type === 'bitmap' && bitmapCanvas) window.appPaint?.open?.(null, bitmapCanvas.toDataURL('image/png'));
    else window.appNotepad?.open?.('', text);
  };

  private menus() {
    const { app } = this;
    // A function, so that each list of items asks for the state of that moment.
    const isEmpty = () => app.state.type === 'empty';
    const look = (label: string, asText: boolean): MenuItem => ({
      label: t(label),
      checked: this.asText === asText && 'dot',
      // The choice of view belongs to the panel, so the app tells nobody and the page has to be
      // drawn here.
      action: () => {
        this.asText = asText;
        this.show();
      },
    });
    return [
      {
        label: t('menu.file'),
        // The items are built by a function because disabled depends on the clipboard: saving is
        // off while it is empty.
        items: () => [
          { label: t('menu.open'), shortcut: 'Ctrl+O', action: this.openFile },
          { label: t('menu.saveAs'), shortcut: 'Ctrl+S', disabled: isEmpty(), action: this.saveFile },
          line,
          { label: `1 ${secretClip.name}`, action: this.showSecret },
          line,
          { label: t('menu.exit'), action: () => winManager.closeWindow(this.window.id) },
        ],
      },
      {
        label: t('menu.edit'),
        items: () => [
          { label: t('menu.delete'), shortcut: 'Del', disabled: isEmpty(), action: () => app.clearClipboard() },
          { label: t('clipbrd.edit'), disabled: isEmpty(), action: this.edit },
          line,
          // Once the menu has gone.
          {
            label: t('clipbrd.snapScreen'),
            shortcut: 'PrtSc',
            // Without an argument it takes the whole screen, this window included. The timer
            // belongs to the window's life.
            action: () => this.window.life.after(50, () => void app.takeSnapshot()),
          },
        ],
      },
      { label: t('menu.view'), items: () => [look('clipbrd.auto', false), look('clipbrd.text', true)] },
      {
        label: t('menu.help'),
        items: () => [
          { label: t('clipbrd.help'), action: () => window.appDialogs?.openHelp('clipboard') },
          { separator: true },
          {
            label: t('menu.about'),
            action: () =>
              dialogs.alert(t('clipbrd.about'), t('clipbrd.title'), {
                icon: 'clipboard-viewer',
                parent: this.window.id,
              }),
          },
        ],
      },
    ];
  }
}
