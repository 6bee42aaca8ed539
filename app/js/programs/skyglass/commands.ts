/*
 * Carries out what the user asks of one browser window through its menus, buttons and address
 * line: opening places, saving text, searching, showing source and keeping bookmarks. Address,
 * title and frame are read from the browser object when a command needs them, so no copy here can
 * go stale. Typed text enters through goTo, which passes on to follow whatever does not belong to
 * this machine. Besides the browser, the object holds just the last search text, which find sets
 * and findAgain uses.
 */
import { escape } from '#lib/escape.ts';
import { dialogs } from '#shell/dialogs.ts';
import { fileDialog } from '#shell/file-dialog.ts';
import { paths, vfs } from '#shell/files.ts';
import { siteAt } from '#shell/sites/registry.ts';
import { t } from '#shell/texts.ts';
import { winManager } from '#shell/windows.ts';
import { hostOf, ownPlace } from './addresses.ts';
import type { AppSkyglass } from './browser.ts';
import { bookmarks, keepBookmarks } from './places.ts';

/** What the menus and buttons of the window do. */
export class Commands {
  private readonly browser: AppSkyglass;
  /**
   * The trimmed text of the last search. It stays between searches, so F3 can repeat it and the
   * prompt can offer it again; empty means nothing has been sought yet.
   */
  private wanted = '';

  constructor(browser: AppSkyglass) {
    this.browser = browser;
  }

  /**
   * This and the other commands are arrow fields because the menus hand them on as bare values,
   * such as `action: commands.copy`. As ordinary methods they would lose `this` on the way.
   */
  say = (key: string, ...values: unknown[]): void => {
    if (this.browser.statusText) this.browser.statusText.textContent = t(key, ...values);
  };

  /** Letters go to the mail program; of everything else, only pages can be shown. */
  follow = (target: string): void => {
    // Without a mail program the letter falls through to the last branch and is reported as
    // something that cannot be followed. An empty target does nothing at all.
    if (/^mailto:/i.test(target) && window.appPostvane?.composeTo) void window.appPostvane.composeTo(target);
    else if (/^(https?|about):/i.test(target)) this.browser.navigate(target);
    else if (target) this.say('skyglass.cannotFollow', target.slice(0, 80));
  };

  /** What somebody has typed. Whatever belongs to this machine opens in its own programs. */
  goTo = async (text: string): Promise<void> => {
    const { browser } = this;
    const url = browser.normalize(text);
    const place = ownPlace(text);
    const isOwnSite = siteAt(url) !== undefined;
    if (!place && !isOwnSite) return this.follow(url);
    // The page in the window stays as it is, so the address line must drop the typed text and show
    // the page's address again.
    if (browser.addressInput) browser.addressInput.value = browser.currentUrl;
    if (isOwnSite) return void window.appVoyant?.open(url);
    const { executeRunCommand } = await import('#shell/system-dialogs/run-commands.ts');
    executeRunCommand(place ?? '');
  };

  openLocation = (): void => {
    winManager.openPromptDialog({
      title: t('skyglass.openTitle'),
      icon: 'skyglass',
      message: escape(t('skyglass.openText')),
      value: '',
      okText: t('btn.ok'),
      cancelText: t('btn.cancel'),
      parent: this.browser.winId,
      onOk: (text) => void this.goTo(text),
    });
  };

  saveText = (): void => {
    const { browser } = this;
    // Characters that file names may not hold become spaces, a run of them one space: `Up/Down`
    // gives `Up Down`. Below, an ending `.txt` is taken off before it is added, so `notes.txt`
    // does not become `notes.txt.txt`.
    const name = (browser.currentTitle || hostOf(browser.currentUrl) || 'page').replace(/[\\/:*?"<>|]+/g, ' ').trim();
    fileDialog.show({
      mode: 'save',
      path: paths.documents,
      fileName: `${name.replace(/\.txt$/i, '').slice(0, 60)}.txt`,
      filters: [{ label: t('skyglass.textFiles'), exts: ['txt'] }],
      parent: browser.winId,
      onOk: (path, fileName) => {
        // Read only when the dialog is confirmed, so the text is that of the page shown then,
        // while the suggested name dates from the opening of the dialog.
        const text = `${browser.currentTitle}\n${browser.currentUrl}\n\n${browser.frame?.contentDocument?.body.innerText ?? ''}`;
        // The optional `\r` in the pattern keeps line ends that are already CRLF from getting a
        // second carriage return.
        vfs.writeFile(path, fileName, text.replace(/\r?\n/g, '\r\n'));
      },
    });
  };

  copy = (): void => {
    this.browser.frame?.contentDocument?.execCommand('copy');
  };

  selectAll = (): void => {
    const shown = this.browser.frame?.contentDocument;
    if (shown?.body) shown.getSelection()?.selectAllChildren(shown.body);
  };

  find = (): void => {
    winManager.openPromptDialog({
      title: t('skyglass.findTitle'),
      icon: 'skyglass',
      message: escape(t('skyglass.findText')),
      value: this.wanted,
      okText: t('btn.find'),
      cancelText: t('btn.cancel'),
      parent: this.browser.winId,
      onOk: (text) => {
        this.wanted = text.trim();
        // An empty answer clears the text, and findAgain then brings the prompt up again until
        // something is typed or the prompt is cancelled.
        this.findAgain();
      },
    });
  };

  findAgain = (): void => {
    if (!this.wanted) return void this.find();
    const page = this.browser.frame?.contentWindow as (Window & { find?: FindInPage }) | null | undefined;
    // Any case, forwards, and from the top again after the end, so the alert below means the text
    // was found nowhere on the page.
    if (page?.find?.(this.wanted, false, false, true)) return;
    dialogs.alert(t('skyglass.notFound', this.wanted), t('skyglass.findTitle'), { parent: this.browser.winId });
  };

  viewSource = async (): Promise<void> => {
    const { currentUrl } = this.browser;
    if (currentUrl.startsWith('about:')) return;
    const name = `${(hostOf(currentUrl) || 'page').replace(/[^\w.-]+/g, '_')}.htm`;
    this.say('skyglass.gettingSource');
    try {
      const answer = await fetch(this.browser.gatewayUrl(currentUrl));
      // The throw serves only to reach the catch below, so a refusal by the host and a broken
      // connection end in the same status message.
      if (!answer.ok) throw new Error(`The host answered ${answer.status}`);
      const markup = await answer.text();
      this.say('skyglass.done');
      window.appNotepad?.open?.(name, markup);
    } catch {
      this.say('skyglass.noSource');
    }
  };

  addBookmark = (): void => {
    const { currentUrl: url, currentTitle } = this.browser;
    if (url.startsWith('about:')) return;
    const known = bookmarks();
    // Addresses are compared letter for letter and titles do not count, so one page under two
    // spellings of its address can be kept twice.
    if (known.some((bookmark) => bookmark.url === url)) return void this.say('skyglass.known');
    if (!keepBookmarks([...known, { title: currentTitle || hostOf(url), url }])) return void this.say('disk.full');
    this.browser.chrome?.refresh();
    this.say('skyglass.added');
  };

  showAbout = (): void => {
    // The message is taken as markup, hence the plain tags in it and the escaped translation.
    winManager.openDialog({
      title: t('skyglass.about'),
      icon: 'skyglass',
      message: `<b>Skyglass 6.0.2</b><br>Marlock/19990412<br><br>${escape(t('skyglass.aboutText'))}`,
      width: 380,
      parent: this.browser.winId,
    });
  };
}

/** The browser's own search: text, exact case, backwards, from the start again. */
type FindInPage = (text: string, exact: boolean, backwards: boolean, around: boolean) => boolean;
