/*
 * Runs a fan site with three sections: a wardrobe, questions and a guestbook. One instance holds
 * the state of the page (section, filter, outfit being tried on, running downloads), and rendering
 * reads it to build the markup. Presses change that state and then call refresh, which shows the
 * current section again in the container remembered by attachEvents. The outfits belong to
 * window.pinnetWardrobe, which may be absent, so the methods that touch it check for it first.
 */
import { twoDigits } from '#lib/clock-text.ts';
import './site.css';
import { askFor, fieldText, Guestbook } from '#kits/sites/entries.ts';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { paths, vfs } from '#shell/files.ts';
import { webGif } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Shown, showAgainAsTyped, visitLife } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { answers } from './answers.ts';
import { firstEntries, news, questions } from './texts.ts';
import { renderWardrobe } from './wardrobe.ts';

const sections = { wardrobe: 'Гардероб', faq: 'Вопросы', guestbook: 'Гостевая' } as const;
type Section = keyof typeof sections;
/**
 * Asks for own keys only, so that a path such as /toString does not pass for a section.
 */
const isSection = (name: string): name is Section => Object.hasOwn(sections, name);

/** For everybody here it is still 1998. */
const today = (): string => {
  const now = new Date();
  return `${twoDigits(now.getDate())}.${twoDigits(now.getMonth() + 1)}.1998`;
};

/** The friends of the assistant: they dress it, explain it and write to it. */
export class PinnetSite implements Site {
  readonly baseUrl = siteAddress('pinnet');
  readonly faq = questions;
  section: Section = 'wardrobe';
  filter = 'all';
  tryOn: string | null = null;
  /**
   * Percent loaded for each outfit on its way; an id is in here only while its download runs.
   */
  readonly downloads = new Map<string, number>();
  private shown: Shown = {};
  private readonly hits = new HitCounter({ key: 'orvane_pinnetfans_hits_v1', start: 4096, counts: 'load' });
  private readonly book = new Guestbook<'name' | 'text'>({
    key: 'orvane_pinnetfans_guestbook_v1',
    fields: { name: { limit: 30, required: true }, text: { limit: 300, required: true } },
    date: today,
    newest: 'first',
    cap: 50,
    seeds: firstEntries,
    answers,
  });

  getPageTitle(address: string): string {
    return `${sections[this.sectionOf(address)]}. Общество друзей скрепки`;
  }

  private sectionOf(address: string): Section {
    const name = readAddress(address).path.slice(1);
    // Drops the leading slash: /faq gives faq, while a bare / or an unknown name falls back to the
    // wardrobe.
    return isSection(name) ? name : 'wardrobe';
  }

  renderSite(address: string): string {
    // Remembered because refresh builds its address from it.
    this.section = this.sectionOf(address);
    const render = { wardrobe: this.renderWardrobe, faq: this.renderFaq, guestbook: this.renderGuestbook };
    const tabs = Object.entries(sections).map(
      ([name, title]) =>
        `<a data-url="${this.baseUrl}/${name}"${name === this.section ? ' class="is-active"' : ''}>${title}</a>`,
    );
    const notes = news.map(({ date, text }) => `<li><b>${date}</b> ${text}</li>`).join('');
    return `<div class="pinnetfans"><i class="pinnetfans-clip"></i>
      <header><h1>Общество друзей скрепки</h1><p>Держимся вместе с 19 ноября 1997 года</p></header>
      <nav class="pinnetfans-tabs">${tabs.join('')}</nav>
      <main>${render[this.section]()}</main>
      <aside><div class="pinnetfans-note"><h3>Приколото</h3><ul>${notes}</ul></div>
        <div class="pinnetfans-note is-blue"><h3>О нём пишут</h3>
          <p><a data-url="${siteAddress('knowlary', '/wiki/pinnet')}">Статья в энциклопедии</a><br>Мы исправили там одну букву. Он заметил.</p>
          <p><a data-url="${siteAddress('gavelry', '/')}">Аукцион</a><br>Там продают одного из наших. Выкупаем каждый раунд.</p></div></aside>
      <footer>Посетителей: ${counterDigits(this.hits.count)} Страницу держит Марина из архива.</footer></div>`;
  }

  /**
   * The three section renderers are arrow functions because renderSite calls them out of a lookup
   * table; an ordinary method would get that table as its this. The site passes itself as the
   * fitting room, as it has the filter, tryOn and downloads asked for there.
   */
  renderWardrobe = (): string => renderWardrobe(window.pinnetWardrobe, this);

  renderFaq = (): string => {
    const entries = this.faq.map(({ q, a }, index) => `<dt>${index + 1}. ${q}</dt><dd>${a}</dd>`);
    return `<h2>${webGif('question')} Часто задаваемые вопросы</h2><dl>${entries.join('')}</dl>`;
  };

  /**
   * Name, date and text go through escape because visitors write here; the answers are fixed texts
   * and go in as they are.
   */
  renderGuestbook = (): string => {
    const entries = this.book
      .all()
      .map(
        ({ name, text, date, answer }) =>
          `<article><b>${escape(name)}</b> <small>${escape(date)}</small><p>${escape(text)}</p>${answer ? `<blockquote><b>${answer.author}:</b> ${answer.text}</blockquote>` : ''}</article>`,
      );
    return `<h2>Гостевая</h2>
      <form class="pinnetfans-form"><label>Ваше имя <input name="name" maxlength="30"></label>
        <label>Что передать <textarea name="text" rows="3" maxlength="300"></textarea></label>
        <button>Приколоть</button></form>
      ${entries.join('')}`;
  };

  addGuestbookEntry(name: string, text: string): boolean {
    return this.book.add({ name, text }) === 'kept';
  }

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    // Ties a data attribute to an action: a press on data-get="x" runs download("x"). The names
    // must match those the wardrobe writes on its buttons.
    const press = (act: string, run: (id: string) => unknown) =>
      onPress(container, `[data-${act}]`, ({ dataset }) => run(dataset[act] ?? ''));
    press('filter', (id) => this.change({ filter: id }));
    press('try', (id) => this.change({ tryOn: id }));
    press('untry', () => this.change({ tryOn: null }));
    press('get', (id) => this.download(id));
    press('wear', (id) => this.equip(id));
    press('off', (id) => {
      window.pinnetWardrobe?.takeOff(id);
      this.refresh();
    });
    press('quiz', () => {
      window.appPinnet?.show?.();
      window.pinnetSmallTalk?.startQuiz();
    });
    container.querySelector('.pinnetfans-form')?.addEventListener('submit', () => this.sign(container));
  }

  private sign(container: HTMLElement): void {
    const [name, text] = [fieldText(container, '[name=name]'), fieldText(container, '[name=text]')];
    if (!this.addGuestbookEntry(name ?? '', text ?? '')) {
      askFor(container, '[name=name], [name=text]');
      return;
    }
    window.soundSys?.playDing();
    // The form is emptied before the refresh, which is made to carry half-written text over and
    // could otherwise bring the sent words back.
    container.querySelector<HTMLFormElement>('.pinnetfans-form')?.reset();
    this.refresh();
    const { appPinnet } = window;
    if (appPinnet?.visible) appPinnet.speak?.('Это вы мне написали? На листке места мало, но я запомню.', [], '😊');
  }

  /**
   * Only the keys given are changed: a new filter leaves the outfit being tried on, and an
   * explicit null takes it off.
   */
  private change(state: { filter?: string; tryOn?: string | null }): void {
    Object.assign(this, state);
    this.refresh();
  }

  refresh(): void {
    // Once the page has left the document there is nothing to redraw.
    if (this.shown.container?.isConnected) showAgainAsTyped(this, this.shown, `${this.baseUrl}/${this.section}`); // An outfit may arrive while somebody writes.
  }

  // ── Outfits ──

  equip(id: string): boolean {
    const wardrobe = window.pinnetWardrobe;
    const item = wardrobe?.getItem(id);
    // False means that nothing changed: no wardrobe, no such outfit, or the wardrobe refused it.
    if (!item || !wardrobe?.equip(id)) return false;
    // Ends the fitting, so that the mirror shows what is really worn.
    this.tryOn = null;
    const { appPinnet } = window;
    if (appPinnet?.visible) appPinnet.speak?.(`<strong>${escape(item.name)}</strong>: ${item.quip}`, [], '✨');
    this.refresh();
    return true;
  }

  /** Over the modem, so it takes a moment; whoever leaves the site breaks it off. */
  private download(id: string): void {
    const { container } = this.shown;
    // A second press on the same outfit is ignored, but different outfits may load side by side.
    if (!container || this.downloads.has(id)) return;
    const life = visitLife(container).child();
    // Registered on the end of the life, so the entry goes both when the download finishes and
    // when the visit breaks it off; a leftover would block the next try.
    life.onEnd(() => this.downloads.delete(id));
    this.downloads.set(id, 0);
    this.refresh();
    // Steps of 9 per cent reach 108 on the twelfth tick, after about 1.6 seconds.
    life.every(130, () => {
      const loaded = (this.downloads.get(id) ?? 0) + 9;
      this.downloads.set(id, loaded);
      // Looked up anew on each tick, because a refresh may have replaced the markup. The map keeps
      // the figure too, so a redrawn bar starts where the old one was.
      const bar = container.querySelector<HTMLElement>(`[data-loading="${id}"]`);
      if (bar) bar.style.width = `${Math.min(100, loaded)}%`;
      if (loaded < 100) return;
      // Ending the life before the last refresh clears the entry, so the card gets its buttons
      // back instead of a full bar.
      life.end();
      this.keep(id);
      this.refresh();
    });
  }

  /** The file first: an outfit without a file would be gone with the next cleaning of the disk. */
  private keep(id: string): void {
    const wardrobe = window.pinnetWardrobe;
    const item = wardrobe?.getItem(id);
    if (!item || wardrobe?.isLocked(id)) return;
    const file = {
      type: 'file' as const,
      icon: 'pinnet',
      app: 'pinnet-outfit',
      size: '14 KB',
      date: new Date().toLocaleDateString('ru'),
      content: id,
    };
    // If the file cannot be kept, the outfit is not handed over either, and the fitting goes on.
    if (!vfs.keepFile(paths.downloads, item.file, file) || !wardrobe?.own(id)) return;
    if (this.tryOn === id) this.tryOn = null;
    window.soundSys?.playDing();
  }
}

export const pinnetSite = new PinnetSite();

declare global {
  interface Window {
    pinnetSite?: PinnetSite;
  }
}
