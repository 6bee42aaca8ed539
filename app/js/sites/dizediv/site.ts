/*
 * Draws the game's pages as HTML text and turns presses and submitted forms into game actions. An
 * address becomes a route, renderSite draws it from the stored state, and attachEvents creates a
 * Showing that listens on the container. Each action loads the state afresh, runs, and then either
 * navigates to another page or draws the present one again. Drawing must come before attachEvents,
 * because a Showing reads its address from the drawn table.
 */
import './dizediv.css';
import { saveText, showText } from '#kits/sites/documents.ts';
import { HitCounter } from '#kits/sites/hit-counter.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { beginPage } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { act, type Outcome, type Parameters } from './acts.ts';
import { dossierText } from './dossier.ts';
import { BASE, ROUTES, type Route, renderNotices, renderSigns, url } from './markup.ts';
import { missingPage, pages } from './pages.ts';
import type { GameState } from './records.ts';
import { loadState, saveState, setFlash } from './state.ts';

/** The page of an address; the bare one leads newcomers to the entrance. */
export function parseRoute(address = BASE): Route | 'missing' {
  // The query is cut before the slashes and the extension, since those two steps look at the end
  // of the text. "/Rules.HTML?x=1" becomes "rules".
  const path = address
    .trim()
    .replace(/^https?:\/\/[^/?#]*/i, '')
    .replace(/[?#].*$/s, '')
    .replace(/^\/+|\/+$/g, '')
    .toLowerCase()
    .replace(/\.html?$/, '');
  if (path === '' || path === 'index') return loadState().registered ? 'square' : 'gate';
  const known = Object.entries(ROUTES).find(([, paths]) => (paths as readonly string[]).includes(path));
  return (known?.[0] as Route | undefined) ?? 'missing';
}

const dossierFile = 'Dizediv98_Hero.txt';
/**
 * When saving fails and no name comes back, the text is still shown, so the player can copy it by
 * hand. The dossier text is returned in both cases.
 */
export function exportDossier(state: GameState): string {
  const text = dossierText(state);
  const name = saveText(dossierFile, text, { open: true });
  if (!name) showText(dossierFile, text);
  if (name) setFlash(state, `Личное дело выгружено в C:\\My Documents\\${name} и открыто в Блокноте.`);
  else setFlash(state, 'Личное дело не записалось: на диске нет места. Оно открыто в Блокноте, перепишите!!!', true);
  // The message has to be saved, because the redraw that follows loads the state anew.
  saveState(state);
  return text;
}

/** One showing of a page: two windows of the browser do not know of each other. */
class Showing {
  private readonly window: WindowRecord | undefined;
  private readonly container: HTMLElement;
  private readonly browser: VoyantNeighbour | undefined;
  private readonly site: DizedivSite;
  private readonly route: Route | 'missing';
  private readonly address: string;

  constructor(site: DizedivSite, container: HTMLElement, window?: WindowRecord, browser?: VoyantNeighbour) {
    this.site = site;
    this.window = window;
    this.container = container;
    this.browser = browser;
    // The address travels in the markup: renderSite writes it into data-address, and it is read
    // back here.
    this.address = container.querySelector<HTMLElement>('.dizediv')?.dataset.address ?? BASE;
    this.route = parseRoute(this.address);
    onPress(container, '[data-ar-act]', ({ dataset }) => this.run(dataset.arAct!, { ...dataset }));
    onSubmit(container, '.ar-enter', (form) => this.run('register', Object.fromEntries(fieldsOf(form))));
    onSubmit(container, '.ar-rename', (form) => this.run('rename', Object.fromEntries(fieldsOf(form))));
    onSubmit(container, '.ar-say', () => this.say());
  }

  /**
   * The state is loaded at the moment of the press, so changes saved by another window since this
   * page was drawn are not overwritten with old values. The dossier does not go through act; its
   * empty outcome just draws the same page again.
   */
  private run(action: string, parameters: Parameters): void {
    const state = loadState();
    if (action === 'dossier') exportDossier(state);
    this.follow(action === 'dossier' ? {} : act(state, action, parameters));
  }

  private say(): void {
    const text = this.container.querySelector<HTMLInputElement>('#ar-chat-input')?.value ?? '';
    if (!text.trim()) return;
    this.run('say', { text });
    // The field is looked up a second time because run draws the page again, and the element read
    // above may no longer be in it.
    this.container.querySelector<HTMLInputElement>('#ar-chat-input')?.focus({ preventScroll: true });
    const talk = this.container.querySelector('.ar-talk');
    talk?.scrollTo(0, talk.scrollHeight);
  }

  /**
   * Navigation needs both a browser and a window. Without them another page is drawn straight into
   * the container, and an action that stays on its page is redrawn in place.
   */
  private follow({ go }: Outcome): void {
    const { browser, container, window, site } = this;
    if (go && go !== this.route && browser && window) {
      browser.navigate(window, url(go));
      return;
    }
    const address = go && go !== this.route ? url(go) : this.address;
    // Redrawing replaces the content, so the scroll position is noted before and put back after.
    const top = container.scrollTop;
    if (browser && window) browser.renderPage(window, address);
    else {
      beginPage(container, site);
      container.innerHTML = site.renderSite(address);
      site.attachEvents(window, container, browser);
    }
    container.scrollTop = top;
  }
}
/**
 * Values become strings, as a form entry may also be a file. If a name occurs twice,
 * Object.fromEntries at the callers keeps the last value.
 */
const fieldsOf = (form: HTMLFormElement): [string, string][] =>
  [...new FormData(form)].map(([name, value]) => [name, String(value)]);

export class DizedivSite implements Site {
  readonly baseUrl = BASE;
  private readonly hits = new HitCounter({ key: 'orvane_dizediv_hits_v1', start: 213, counts: 'load' });

  renderSite(address: string): string {
    const state = loadState();
    const asked = parseRoute(address);
    // Without a hero there is only the entrance, and what is written for everybody.
    const route = state.registered || ['rules', 'author', 'missing'].includes(asked) ? asked : 'gate';
    const page = route === 'missing' ? missingPage : pages[route](state, { hits: this.hits.count });
    const signs = state.registered ? renderSigns(state, route) : '';
    // The asked address is kept even when the entrance is drawn in its place, so a redraw after
    // registration can show the page first asked for. It is escaped because a quotation mark would
    // otherwise end the attribute.
    return `<table class="dizediv" data-address="${escape(address)}">${signs}${renderNotices(state, route)}<tr><td class="ar-page ar-${route}">${page}</td></tr><tr><td class="ar-foot">© Кирилл и Див, 1998. Лучше всего смотреть после уроков!!!</td></tr></table>`;
  }

  attachEvents(window: WindowRecord | undefined, container: HTMLElement, browser?: VoyantNeighbour): void {
    new Showing(this, container, window, browser);
  }

  getPageTitle(address: string): string {
    const titles: Partial<Record<Route | 'missing', string>> = {
      fight: 'Бой',
      road: 'Тракт',
      arena: 'Арена',
      missing: 'Ой',
    };
    const title = titles[parseRoute(address)];
    return `DIZEDIV-98!!!${title ? ` ${title}` : ''}`;
  }

  pagesToSearch(): readonly SitePage[] {
    // Tags become spaces so that words from neighbouring cells do not run together.
    const read = (route: 'rules' | 'author') => pages[route](loadState(), { hits: 0 }).replace(/<[^>]+>/g, ' ');
    return [
      { path: '/rules.html', title: 'DIZEDIV-98!!! Как играть', text: read('rules') },
      { path: '/author.html', title: 'DIZEDIV-98!!! Про меня', text: read('author') },
    ];
  }
}
export const dizedivSite = new DizedivSite();
