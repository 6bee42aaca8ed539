import { readStored, writeStored } from '#lib/stored.ts';
import type { SkyglassNeighbour } from '#shell/neighbours/skyglass.ts';
import { i18n, t } from '#shell/texts.ts';
import { readBounds, type SavedBounds } from '#shell/windows/saved-bounds.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { gatewayUrl, normalize, type Settings, targetOfLink } from './addresses.ts';
import { type PageState, restoreState, stateOf } from './page-state.ts';
import { forgetLeading, recordVisit } from './places.ts';

interface NavigateOptions {
  /** The frame shows the page already. */
  fromFrame?: boolean;
  /** The host shall fetch the page again. */
  reload?: boolean;
  /** Takes the place of the present entry of the history. */
  replace?: boolean;
}

/** What the window shows around the page. */
export interface Chrome {
  showLoading(url: string | undefined): void;
  /** After the address, the history or the bookmarks have changed. */
  refresh(): void;
}

const homeKey = 'orvane_skyglass_home';
const settingsKey = 'orvane_skyglass_settings';

/** The browser of real pages. Its window and its own pages are loaded when it first opens. */
export class AppSkyglass implements SkyglassNeighbour {
  readonly winId = 'app_skyglass';
  /** Until the user chooses another, the first page that the web ever had. */
  homeUrl = readStored(homeKey, { url: 'http://info.cern.ch/' }).url;
  readonly searchEngine = 'https://html.duckduckgo.com/html/?q=';
  settings: Settings = readStored(settingsKey, { javascript: true, decorate: true, websafe: true });
  /** The content of the window; none while it is closed. */
  root: HTMLElement | undefined;
  frame: HTMLIFrameElement | undefined;
  addressInput: HTMLInputElement | undefined;
  statusText: HTMLElement | undefined;
  chrome: Chrome | undefined;
  currentUrl = '';
  currentTitle = '';
  /** The addresses visited, oldest first. */
  history: string[] = [];
  historyIndex = -1;
  /** A page was asked for and has not come yet. */
  private isWaiting = false;
  /** The same, or a form was sent. */
  private isLoading = false;
  /** How each page of the history was left. */
  private readonly states: PageState[] = [];
  /** What the page has to look like that was gone back to. */
  private wanted: PageState | undefined;
  /** Makes the browser's own pages. */
  buildPage: (url: string) => string = () => '';
  buildOfflinePage: (url: string) => string = () => '';

  async open(address?: string): Promise<WindowRecord> {
    return (await import('./window.ts')).openSkyglass(this, address);
  }

  normalize(input: unknown): string {
    return normalize(String(input ?? ''), this.homeUrl, this.searchEngine);
  }

  gatewayUrl(url: string, reload = false): string {
    return gatewayUrl(url, this.settings, reload);
  }

  targetOfLink(anchor: Element): string {
    return targetOfLink(anchor, this.currentUrl);
  }

  navigate(input: string, { fromFrame, reload, replace }: NavigateOptions = {}): void {
    if (!this.root) return;
    const url = this.normalize(input);
    if (!/^(https?|about):/i.test(url)) return; // Files and letters have programs of their own.
    if (!fromFrame) {
      this.leavePage();
      this.currentTitle = '';
      if (url.startsWith('about:')) this.showOwn(this.buildPage(url));
      else if (window.isOnline === false) this.showOwn(this.buildOfflinePage(url));
      else this.askGateway(url, reload);
    }
    this.currentUrl = url;
    this.pushHistory(url, replace);
    this.showAddress();
    this.rememberVisit(url);
    this.notifyPinnet(url, this.currentTitle);
  }

  /** Notes how the page stands that is about to give way. */
  leavePage(): void {
    const shown = this.frame?.contentDocument;
    if (shown?.body && !this.isWaiting) this.states[this.historyIndex] = stateOf(shown);
    this.wanted = undefined;
  }

  private showLoading(url: string | undefined): void {
    this.isLoading = url !== undefined;
    this.chrome?.showLoading(url);
  }

  private showOwn(page: string): void {
    this.isWaiting = false;
    this.showLoading(undefined);
    if (this.frame) this.frame.srcdoc = page;
  }

  private askGateway(url: string, reload = false): void {
    this.isWaiting = true;
    this.showLoading(url);
    this.point(this.gatewayUrl(url, reload));
  }

  private point(address: string): void {
    this.frame?.removeAttribute('srcdoc'); // It would win over any address.
    // biome-ignore lint/suspicious/noDocumentCookie: the request of the last line needs it; a cookie store would answer later
    document.cookie = `orvane_language=${i18n.currentLang}; path=/skyglass; SameSite=Strict`; // For the gateway's own words.
    // The frame must not add entries to the history of the window around the whole machine.
    this.frame?.contentWindow?.location.replace(address);
  }

  /** Sends a form of the shown page; where that leads is known when the answer comes. */
  sendForm(form: HTMLFormElement, button: HTMLElement | null): void {
    this.leavePage();
    if (window.isOnline === false) return void this.showOwn(this.buildOfflinePage(this.currentUrl));
    this.showLoading(this.currentUrl);
    const fields = [...new FormData(form, button)].map(([name, value]) => [name, String(value)]);
    this.point(`/skyglass/page?${new URLSearchParams(fields)}`);
  }

  private showAddress(): void {
    if (this.addressInput) this.addressInput.value = this.currentUrl;
    this.chrome?.refresh();
  }

  pushHistory(url: string, replace = false): void {
    const { history, historyIndex } = this;
    if (replace && historyIndex >= 0) history[historyIndex] = url;
    else if (history[historyIndex] !== url) {
      this.history = [...history.slice(0, historyIndex + 1), url];
      this.historyIndex = this.history.length - 1;
      this.states.length = this.historyIndex; // What was noted of pages ahead went with them.
    }
  }

  /** Goes back or forward. */
  travel(steps: number): void {
    if (this.history[this.historyIndex + steps] === undefined) return;
    this.leavePage();
    this.historyIndex += steps;
    this.wanted = this.states[this.historyIndex];
    this.loadFromHistory();
  }

  loadFromHistory(): void {
    const url = this.history[this.historyIndex];
    if (url === undefined) return;
    this.currentUrl = url;
    this.currentTitle = '';
    if (url.startsWith('about:')) this.showOwn(this.buildPage(url));
    else this.askGateway(url);
    this.showAddress();
    this.notifyPinnet(url, this.currentTitle);
  }

  reload(): void {
    this.navigate(this.currentUrl, { reload: true, replace: true });
  }

  stop(): void {
    if (!this.isLoading) return;
    this.frame?.contentWindow?.stop();
    this.isWaiting = false;
    this.showLoading(undefined);
    if (this.statusText) this.statusText.textContent = t('skyglass.stopped');
  }

  /** The frame has another document: after what was asked for, or because a form was sent. */
  pageArrived(shown: Document): void {
    const told = (name: string) => shown.querySelector<HTMLMetaElement>(`meta[name="${name}"]`)?.content ?? '';
    const isOwn = this.frame?.hasAttribute('srcdoc') ?? false;
    const url = isOwn ? this.currentUrl : told('sg-url');
    if (!url) return; // The empty page between two others.
    // What stands in place of a page that did not come must not be remembered as that.
    const isTrouble = shown.querySelector('#sg-trouble, #sg-connect-form') !== null;
    const title = isOwn ? shown.title : told('sg-title');
    this.currentTitle = isTrouble ? '' : title;
    if (url !== this.currentUrl && this.isWaiting) forgetLeading(this.currentUrl);
    if (url !== this.currentUrl) this.navigate(url, { fromFrame: true, replace: this.isWaiting });
    else if (!isOwn) this.rememberVisit(url, this.currentTitle);
    this.isWaiting = false;
    this.showLoading(undefined);
    if (this.statusText) this.statusText.textContent = t('skyglass.done');
    this.setWindowTitle(title);
  }

  /** Shows a page that was gone back to as it was left; answers whether it was. */
  restorePage(shown: Document): boolean {
    if (!this.wanted) return false;
    restoreState(shown, this.wanted);
    this.wanted = undefined;
    return true;
  }

  setWindowTitle(title: string): void {
    winManager.setTitle(this.winId, `${title || 'Skyglass 6'} - Skyglass 6`);
  }

  rememberVisit(url: string, title = this.currentTitle): void {
    recordVisit(url, title);
  }

  notifyPinnet(url: string, title: string): void {
    window.appPinnet?.onNavigateSkyglass?.(url, title);
  }

  makeHome(url: string): void {
    if (writeStored(homeKey, { url })) this.homeUrl = url;
  }

  changeSetting(name: keyof Settings): void {
    this.settings = { ...this.settings, [name]: !this.settings[name] };
    writeStored(settingsKey, this.settings);
    if (!this.currentUrl.startsWith('about:')) this.navigate(this.currentUrl, { replace: true });
  }

  loadBounds(): SavedBounds | null {
    return readBounds(this.winId);
  }
}
