/*
 * Carries out the commands of one browser window, mostly by asking in a dialog and acting in its
 * `onOk`. Address and history stay with the browser, the page is read from the frame, and only the
 * title and the last search text are kept here. The commands are arrow functions in fields, so a
 * menu or a timer can be handed one without binding it.
 */
import { escape } from '#lib/escape.ts';
import { fileDialog } from '#shell/file-dialog.ts';
import { paths, vfs } from '#shell/files.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { AppVoyant } from './browser.ts';
import { addFavorite } from './favorites.ts';
import { findNext } from './find-text.ts';
import { sourceOf } from './page-source.ts';

/** What the menus and buttons of the browser do. */
export class Commands {
  private readonly browser: AppVoyant;
  private readonly window: WindowRecord;
  private readonly frame: HTMLElement;
  private readonly onFavorites: () => void;
  /**
   * Outlives the dialog: `find` offers it again and `findAgain` searches for it. While it is
   * empty, `findAgain` asks first.
   */
  private wanted = '';
  /**
   * Read when a command runs, so it has to be the title of the page shown at that time: it names
   * and heads the saved file, goes to `sourceOf` and is suggested for a favourite.
   */
  title = '';

  constructor(browser: AppVoyant, shownIn: WindowRecord, frame: HTMLElement, onFavorites: () => void) {
    this.browser = browser;
    this.window = shownIn;
    this.frame = frame;
    this.onFavorites = onFavorites;
  }

  showOpenDialog = (): void => {
    winManager.openPromptDialog({
      title: t('voyant.openTitle'),
      icon: 'voyant',
      message: escape(t('voyant.openText')),
      value: this.browser.currentUrl,
      okText: t('btn.ok'),
      cancelText: t('btn.cancel'),
      parent: this.window.id,
      onOk: (text) => {
        const address = text.trim();
        // Blank text must stop here, because `navigate` takes an empty address for the home page.
        if (address) this.browser.navigate(this.window, address);
      },
    });
  };

  about = (): void => {
    const lines = ['aboutVersion', 'aboutCipher', 'aboutFirm', 'aboutFor'].map((key) => escape(t(`voyant.${key}`)));
    winManager.openDialog({
      title: t('voyant.about'),
      icon: 'voyant',
      message: ['<b>Quorvex (R) Voyant 5.0</b>', ...lines].join('<br>'),
      parent: this.window.id,
    });
  };

  savePage = (): void => {
    // Characters that Windows forbids in file names become spaces, a run of them a single one. The
    // cut comes before the ending is added, so `.txt` is never lost: `AC/DC` gives `AC DC.txt`.
    const name = `${this.title
      .replace(/[\\/:*?"<>|]+/g, ' ')
      .trim()
      .slice(0, 60)}.txt`;
    fileDialog.show({
      mode: 'save',
      path: paths.documents,
      fileName: name,
      filters: [{ label: t('voyant.textFiles'), exts: ['txt'] }],
      parent: this.window.id,
      onOk: (path, fileName) => {
        const text = `${this.title}\n${this.browser.currentUrl}\n\n${this.frame.innerText}`;
        // The optional `\r` in the pattern keeps a line end that is already `\r\n` from getting a
        // second `\r`.
        vfs.writeFile(path, fileName, text.replace(/\r?\n/g, '\r\n'));
      },
    });
  };

  viewSource = (): void => {
    const host = /\/\/([^/?#]+)/.exec(this.browser.currentUrl)?.[1] ?? 'page';
    window.appNotepad?.open?.(`${host.replace(/[^\w.-]+/g, '_')}.htm`, sourceOf(this.frame, this.title));
  };

  copy = (): void => {
    // Takes the remembered text and not the present selection, which a click on a menu may have
    // changed.
    void this.browser.copyToClipboard(this.browser.lastSelectedText);
  };

  selectAll = (): void => {
    document.getSelection()?.selectAllChildren(this.frame);
  };

  find = (): void => {
    winManager.openPromptDialog({
      title: t('voyant.findTitle'),
      icon: 'voyant',
      message: escape(t('voyant.findText')),
      value: this.wanted,
      okText: t('btn.find'),
      parent: this.window.id,
      onOk: (text) => {
        this.wanted = text.trim();
        // `findNext` starts from the selection, so a new question has to clear it to search from
        // the top.
        document.getSelection()?.removeAllRanges();
        setTimeout(this.findAgain); // Once the question has closed and the page has the focus again.
      },
    });
  };

  findAgain = (): void => {
    if (!this.wanted) this.find();
    else if (!findNext(this.frame, this.wanted)) {
      document.getSelection()?.removeAllRanges(); // The next search begins at the top again.
      winManager.openDialog({
        title: t('voyant.findTitle'),
        icon: 'info',
        message: escape(t('voyant.notFound', this.wanted)),
        parent: this.window.id,
      });
    }
  };

  addFavorite = (): void => {
    winManager.openPromptDialog({
      title: t('voyant.favorites'),
      icon: 'voyant',
      message: escape(t('voyant.addFavoriteText')),
      value: this.title,
      okText: t('btn.add'),
      cancelText: t('btn.cancel'),
      parent: this.window.id,
      onOk: (text) => {
        // The list is announced as changed only if it was really stored; a blank name stores
        // nothing.
        if (text.trim() && addFavorite({ title: text.trim(), address: this.browser.currentUrl })) this.onFavorites();
      },
    });
  };

  organizeFavorites = async (): Promise<void> => {
    const { openOrganizeDialog } = await import('./organize-dialog.ts');
    openOrganizeDialog(this.window, this.onFavorites);
  };
}
