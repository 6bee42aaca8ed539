import { readStored, writeStored } from '#lib/stored.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { keepFocus } from '#shell/sites/focus.ts';
import { keyOfHost, siteAddress } from '#shell/sites/hosts.ts';
import { loadedSite, loadSite, type Site, type SiteEntry, siteAt } from '#shell/sites/registry.ts';
import { beginPage, takeTyped } from '#shell/sites/showing.ts';
import { t } from '#shell/texts.ts';
import { readBounds, type SavedBounds } from '#shell/windows/saved-bounds.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { reachLinks, showFragment } from './links.ts';
import { attachOfflineEvents, attachUnreachableEvents, offlinePage, unreachablePage } from './trouble-pages.ts';

const homeKey = 'orvane_voyant_home_v1';
const loadingTime = 450;
const windowId = 'app_voyant';
const frameOf = ({ element }: WindowRecord) => element.querySelector<HTMLElement>('.voyant-content-frame');

/** The browser of the simulated web. Its window is loaded when it first opens. */
export class AppVoyant implements VoyantNeighbour {
  currentUrl = '';
  currentWin: WindowRecord | undefined;
  /** The addresses visited, oldest first. */
  history: string[] = [];
  historyIndex = -1;
  /** Where the browser begins, and where its home button leads. */
  defaultUrl = readStored(homeKey, { address: siteAddress('voyant', '/') }).address;
  statusTimer: ReturnType<typeof setTimeout> | undefined;
  /** The last text that the user selected on a page. */
  lastSelectedText = '';
  activeChatRoom = 'general';
  /** How far each entry of the history was scrolled when it was left. */
  private readonly tops: number[] = [];
  /** What was being written on each of them then: a slip of the finger must not cost a letter. */
  private readonly typed: ((() => void) | undefined)[] = [];
  /** The same for the page that is on its way, which may have to wait for the connection. */
  private awaited: (() => void) | undefined;
  /** The form whose sending goes on at this moment: what stands in it has arrived. */
  private sent: Element | undefined;
  /** For the window, which shows where one is. A page in place of one that could not come has no site. */
  onShown: ((address: string, title: string, site?: SiteEntry) => void) | undefined;
  /** The address whose page is in the window. */
  private shown = '';
  /** Counts the pages asked for, so that a site that arrives late never covers a newer page. */
  private asked = 0;

  async open(address?: string): Promise<WindowRecord> {
    return (await import('./window.ts')).openVoyant(this, address);
  }

  navigate(shownIn: WindowRecord, address = ''): void {
    const wanted = address || this.defaultUrl;
    const absolute = /^https?:\/\//.test(wanted) ? wanted : `http://${wanted}`;
    this.leavePage(shownIn);
    this.awaited = undefined;
    this.currentUrl = absolute;
    this.history = [...this.history.slice(0, this.historyIndex + 1), absolute];
    this.historyIndex = this.history.length - 1;
    this.renderPage(shownIn, absolute);
  }

  /** Goes back or forward in the history. */
  travel(shownIn: WindowRecord, steps: number): void {
    const address = this.history[this.historyIndex + steps];
    if (address === undefined) return;
    this.leavePage(shownIn);
    this.historyIndex += steps;
    this.awaited = this.typed[this.historyIndex];
    this.currentUrl = address;
    this.renderPage(shownIn, address);
    frameOf(shownIn)?.scrollTo(0, this.tops[this.historyIndex] ?? 0);
  }

  private leavePage(shownIn: WindowRecord): void {
    const frame = frameOf(shownIn);
    this.tops[this.historyIndex] = frame?.scrollTop ?? 0;
    this.typed[this.historyIndex] = this.awaited ?? (frame ? takeTyped(frame, this.sent) : undefined);
  }

  noteSending(form: Element): void {
    this.sent = form;
    setTimeout(() => {
      this.sent = undefined;
    });
  }

  /** The visitor wants the page anew; a site that calls `refresh` has taken in what he wrote. */
  reload(shownIn: WindowRecord): void {
    const frame = frameOf(shownIn);
    if (frame) this.awaited ??= takeTyped(frame);
    this.refresh(shownIn);
  }

  /** Shows the present page once more, as far down as it was. */
  refresh(shownIn: WindowRecord): void {
    const top = frameOf(shownIn)?.scrollTop ?? 0;
    this.renderPage(shownIn, this.currentUrl);
    frameOf(shownIn)?.scrollTo(0, top);
  }

  /** No site that is still on its way covers the page that is shown. */
  stop(shownIn: WindowRecord): void {
    this.asked++;
    this.setStatus(shownIn, false);
  }

  renderPage(shownIn: WindowRecord, address: string): void {
    const frame = frameOf(shownIn);
    if (!frame || shownIn.life.ended) return;
    this.asked++;
    this.currentWin = shownIn;
    this.setStatus(shownIn, true, address);
    const entry = siteAt(address);
    const site = entry && loadedSite(entry.key);
    if (window.isOnline !== false && entry && !site) return void this.fetchSite(shownIn, frame, address, entry);
    keepFocus(frame, address === this.shown, () => {
      if (window.isOnline === false) {
        this.showPage(shownIn, frame, 'offline', t('voyant.offline'), offlinePage(address));
        attachOfflineEvents(this, shownIn, frame, address);
      } else if (entry && site) this.showSite(shownIn, frame, address, entry, site);
      else this.showUnreachable(shownIn, frame, address);
    });
    this.shown = address;
  }

  /** Only the first page of a site may take a moment; what was shown stays until then. */
  private async fetchSite(shownIn: WindowRecord, frame: HTMLElement, address: string, entry: SiteEntry): Promise<void> {
    const { asked } = this;
    clearTimeout(this.statusTimer); // It is opened until it is there.
    try {
      await loadSite(entry.key);
    } catch (error) {
      console.error(`The site ${entry.key} did not load`, error);
      if (asked !== this.asked) return;
      this.setStatus(shownIn, false);
      this.showUnreachable(shownIn, frame, address);
      return;
    }
    if (asked === this.asked) this.renderPage(shownIn, address);
  }

  private showUnreachable(shownIn: WindowRecord, frame: HTMLElement, address: string): void {
    this.showPage(shownIn, frame, 'unreachable', t('voyant.unreachable'), unreachablePage(address));
    attachUnreachableEvents(frame, address);
  }

  private showSite(shownIn: WindowRecord, frame: HTMLElement, address: string, entry: SiteEntry, site: Site): void {
    const markup = site.renderSite(address, this);
    this.showPage(shownIn, frame, entry.key, site.getPageTitle?.(address) ?? entry.title, markup, entry);
    const only = site.attachEvents as ((container: HTMLElement) => void) | undefined;
    if (entry.takesOnlyContainer) only?.call(site, frame);
    else site.attachEvents?.(shownIn, frame, this);
    this.awaited?.();
    this.awaited = undefined;
    showFragment(frame, address);
    window.appPinnet?.onNavigateVoyant?.(address);
  }

  private showPage(
    shownIn: WindowRecord,
    frame: HTMLElement,
    owner: string,
    title: string,
    markup: string,
    entry?: SiteEntry,
  ): void {
    beginPage(frame, owner, shownIn.life);
    frame.innerHTML = markup;
    reachLinks(frame);
    frame.scrollTo(0, 0); // Whoever shows a page again puts its offset back.
    winManager.setTitle(shownIn.id, `${title} - Voyant`);
    this.onShown?.(this.currentUrl, title, entry);
  }

  identifyPageKey(address: string): string {
    const host = /^(?:https?:\/\/)?([^/?#]*)/i.exec(address.trim())?.[1] ?? '';
    return keyOfHost(host) ?? '';
  }

  setStatus(shownIn: WindowRecord, isLoading: boolean, address = ''): void {
    clearTimeout(this.statusTimer);
    const message = shownIn.element.querySelector('.voyant-status-msg');
    if (message) message.textContent = isLoading ? t('voyant.opening', address) : t('voyant.done');
    shownIn.element.querySelector('.voyant-throbber')?.classList.toggle('busy', isLoading);
    if (isLoading) this.statusTimer = setTimeout(() => this.setStatus(shownIn, false, address), loadingTime);
  }

  async copyToClipboard(text: string): Promise<void> {
    try {
      await navigator.clipboard.writeText(text);
    } catch {
      this.fallbackCopy(text);
    }
  }

  fallbackCopy(text: string): void {
    const field = document.createElement('textarea');
    try {
      field.value = text;
      field.style.cssText = 'position:fixed;left:-9999px;opacity:0';
      document.body.append(field);
      field.focus();
      field.select();
      document.execCommand('copy');
    } catch (error) {
      console.warn('Clipboard copy failed:', error);
    } finally {
      field.remove();
    }
  }

  makeHome(address: string): void {
    if (writeStored(homeKey, { address })) this.defaultUrl = address;
  }

  loadBounds(): SavedBounds | null {
    return readBounds(windowId);
  }
}
