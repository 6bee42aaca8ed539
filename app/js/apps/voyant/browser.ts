/*
 * Shows pages of simulated sites in a browser window. navigate() completes the address, records it
 * in the history and calls renderPage(), which finds the site by its address. A site already
 * loaded is shown at once by showSite(); another is loaded first and renderPage() runs again. The
 * address, the history and the status timer belong to the one browser object, not to a window.
 */
import { readStored } from '../../lib/stored.ts';
import type { VoyantNeighbour } from '../../shell/neighbours/voyant.ts';
import { keyOfHost, siteAddress } from '../../shell/sites/hosts.ts';
import { loadedSite, loadSite, type Site, type SiteEntry, siteAt } from '../../shell/sites/registry.ts';
import { beginPage, visitLife } from '../../shell/sites/showing.ts';
import { t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';

const loadingTime = 450;
const frameOf = ({ element }: WindowRecord) => element.querySelector<HTMLElement>('.voyant-content-frame');

/** The browser of the simulated web. Its window and its own pages are loaded when it first opens. */
export class AppVoyant implements VoyantNeighbour {
  currentUrl = '';
  currentWin: WindowRecord | undefined;
  history: string[] = [];
  historyIndex = -1;
  defaultUrl = siteAddress('voyant', '/');
  statusTimer: ReturnType<typeof setTimeout> | undefined;
  lastSelectedText = '';
  activeChatRoom = 'general';

  async open(address?: string): Promise<WindowRecord> {
    const { openVoyant } = await import('./window.ts');
    return openVoyant(this, address);
  }

  navigate(shownIn: WindowRecord, address = ''): void {
    const wanted = address || this.defaultUrl;
    const absolute = /^https?:\/\//.test(wanted) ? wanted : `http://${wanted}`;
    this.currentUrl = absolute;
    // Going somewhere new drops what lay ahead: with a, b, c and the index at 0, going to d leaves
    // a, d and the index at 1.
    this.history = [...this.history.slice(0, this.historyIndex + 1), absolute];
    this.historyIndex = this.history.length - 1;
    this.renderPage(shownIn, absolute);
  }

  renderPage(shownIn: WindowRecord, address: string): void {
    const frame = frameOf(shownIn);
    // Loading can outlast the window, so this is checked on the second run too.
    if (!frame || shownIn.life.ended) return;
    this.currentWin = shownIn;
    this.setStatus(shownIn, true, address);
    const entry = siteAt(address);
    // A late answer is shown only if currentUrl is still the address it was loaded for.
    const site = entry && loadedSite(entry.key);
    if (site) this.showSite(shownIn, frame, address, entry, site);
    else if (entry)
      void loadSite(entry.key).then(() => this.currentUrl === address && this.renderPage(shownIn, address));
    else frame.textContent = `Не удаётся найти сервер: ${address}`;
  }

  private showSite(shownIn: WindowRecord, frame: HTMLElement, address: string, entry: SiteEntry, site: Site): void {
    // Rendered before the frame is touched: if the site throws here, the old content stays.
    const markup = site.renderSite(address, this);
    beginPage(frame, entry.key, shownIn.life);
    frame.innerHTML = markup;
    // Events come after the markup, since the elements they attach to do not exist earlier. Some
    // sites take the frame as their only argument.
    if (entry.takesOnlyContainer) (site.attachEvents as unknown as (container: HTMLElement) => void)(frame);
    else site.attachEvents?.(shownIn, frame, this);
    const title = site.getPageTitle?.(address) ?? entry.title;
    winManager.setTitle(shownIn.id, `${title} - Voyant`);
  }

  identifyPageKey(address: string): string {
    // Takes the host, up to the first slash, question mark or hash; an unknown host gives ''.
    return keyOfHost(/^(?:https?:\/\/)?([^/?#]*)/i.exec(address.trim())?.[1] ?? '') ?? '';
  }

  setStatus(shownIn: WindowRecord, isLoading: boolean, address = ''): void {
    // Without this, the timer of an earlier address would end the busy display of the new one too
    // soon.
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
      // Out of sight but still in the document, because only there can its text be selected and
      // copied.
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

  loadBounds(): { width: number; height: number } | null {
    return readStored('orvane_bounds_app_voyant', { width: 0, height: 0 });
  }
}
void visitLife;
