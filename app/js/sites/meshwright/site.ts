/*
 * Builds the pages of the Meshwright site as strings of markup and wires them up once they stand
 * in a window. An address goes through section() into page(), which sets the chosen body into a
 * shared frame; attachEvents() then searches the container for that markup, so it has to run after
 * it is in place. Renders start as waiting spans and are swapped for images one at a time.
 * Guestbook, forum, hit counter, studio and greeting picture live in the one exported instance and
 * outlast a single page.
 */
import './site.css';
import { fieldText, Guestbook } from '#kits/sites/entries.ts';
import { Forum } from '#kits/sites/forum.ts';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { onPress } from '#kits/sites/press.ts';
import { twoDigits } from '#lib/clock-text.ts';
import { escape } from '#lib/escape.ts';
import type { MeshwrightStudio } from '#shell/neighbours/meshwright.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { answers } from './answers.ts';
import { type GalleryItem, gallery } from './gallery.ts';
import { guests } from './guests.ts';
import { neighbours } from './neighbours.ts';
import { news } from './news.ts';
import { bindShop, saveKeys, saveScene } from './orders.ts';
import * as pages from './pages.ts';
import { type Route, russian, type Section, section, sections } from './route.ts';
import { boards, threads } from './threads.ts';

/**
 * Size in pixels of a small render. Large ones double both sides to 320 by 240, in renderScene()
 * for the picture and in fillRenders() for the image element, so the two places must keep the same
 * factor.
 */
const [SMALL_WIDTH, SMALL_HEIGHT] = [160, 120];
/**
 * Genitive forms, as a Russian date needs them after the day. The order has to follow getMonth(),
 * which counts from 0: index 0 is января, index 11 декабря.
 */
const months = 'января февраля марта апреля мая июня июля августа сентября октября ноября декабря'.split(' ');

export class MeshwrightSite implements Site {
  readonly baseUrl = siteAddress('meshwright');
  private shown: Shown = {};
  private hits: HitCounter | undefined;
  /**
   * Filled on first need by renderScene() or paintLogo(). While window.appMeshwright204 is absent
   * it stays undefined, so the next call asks again.
   */
  private studio: MeshwrightStudio | undefined;
  /** The suite's picture of greeting, once it is there. */
  private splash: string | null = null;
  /**
   * The limits of 40, 40 and 400 characters repeat the maxlength of the fields in guestbookPage();
   * change them together.
   */
  private readonly book = new Guestbook<'name' | 'from' | 'text'>({
    key: 'orvane_meshwright_guestbook_v1',
    fields: {
      name: { limit: 40, instead: 'Гость' },
      from: { limit: 40, instead: 'Internet' },
      text: { limit: 400, required: true },
    },
    date: () => this.siteDate(new Date()),
    newest: 'first',
    cap: 60,
    seeds: guests,
    answers,
  });
  private readonly forum = new Forum({
    key: 'orvane_meshwright_forum_v1',
    seeds: threads,
    sections: Object.keys(boards),
    fallback: 'quay',
    sectionField: 'forum',
    idBase: 1000,
    // The day is fixed and only the clock is real: a post written at five past nine in the morning
    // gets 28.11.1998 09:05.
    stamp: () => {
      const now = new Date();
      return `28.11.1998 ${twoDigits(now.getHours())}:${twoDigits(now.getMinutes())}`;
    },
    order: 'answered',
    answers,
  });

  // ── Frame ──

  section(url: string): Route {
    return section(url);
  }

  renderSite(address: string): string {
    const { sec, params } = section(address);
    // The counter is made before page() runs, because homePage() reads it while the markup is
    // being built; ??= keeps the same one for later pages.
    this.hits ??= this.initHitCounter();
    return this.page(sec, params);
  }

  getPageTitle(address: string): string {
    const { sec } = section(address);
    return sec === 'home' ? 'Meshwright' : `Meshwright: ${sections[sec]}`;
  }

  page(sec: Section, params: Record<string, string>): string {
    // Functions rather than strings, so that only the chosen page is built. The Record type
    // demands an entry for each Section, and Number(params.id) turns a missing id into NaN, which
    // newsPage() answers with the first item.
    const bodies: Record<Section, () => string> = {
      home: () => this.homePage(),
      news: () => this.newsPage(Number(params.id)),
      download: () => this.downloadPage(),
      features: () => this.featuresPage(),
      gallery: () => (params.id ? this.galleryItemPage(params.id) : this.galleryPage()),
      tutorials: () => this.tutorialsPage(params.lesson),
      faq: () => this.faqPage(),
      shop: () => this.shopPage(),
      community: () => this.communityPage(params.thread),
      about: () => this.aboutPage(),
      guestbook: () => this.guestbookPage(),
    };
    // The order of keys in sections is the order of the menu. Home is the exception in the path:
    // it lives at / and not at /home.
    const menu = (Object.keys(sections) as Section[]).map((name) => {
      const mark = name === sec ? ' class="is-here"' : '';
      const path = name === 'home' ? '/' : `/${name}`;
      return `<a data-url="${this.baseUrl}${path}"${mark}><b>${sections[name]}</b><small>${russian[name]}</small></a>`;
    });
    return `<div class="mw3d">
      <div class="mw3d-top">${this.logo()}<p>Трёхмерная мастерская у старого шлюза<br><small>Русское зеркало ведёт Лена Корзухина</small></p></div>
      <nav>${menu.join('')}</nav>
      <main>${(bodies[sec] ?? bodies.home)()}</main>
      <footer>© 1991–1998 Meshwright, Оудезейл, лодочный зал, вход со стороны воды.
        ${this.link('/guestbook', 'Оставить запись')} · ${this.link('/faq', 'Спросить')}</footer>
    </div>`;
  }

  /** A heading of a page. */
  head(title: string): string {
    return `<h1>${escape(title)}</h1>`;
  }

  /**
   * Puts text in unescaped, because callers pass markup too, such as the waiting picture in
   * homePage(). A caller with a visitor's words must escape them first.
   */
  link(path: string, text: string): string {
    return `<a data-url="${this.baseUrl}${path}">${text}</a>`;
  }

  /** The picture of greeting as a link home; until the suite has painted it, its name. */
  logo(): string {
    // While splash is null, the text link carries the class that paintLogo() looks for. Afterwards
    // the picture is drawn straight away and paintLogo() finds nothing to replace.
    const { splash } = this;
    if (!splash) return `<a class="mw3d-logo-text" data-url="${this.baseUrl}/">meshwright</a>`;
    return `<a class="mw3d-logo" data-url="${this.baseUrl}/" title="Meshwright" style="background-image:url('${splash}')"></a>`;
  }

  /**
   * Takes day and month from the date but writes 1998 whatever its year: 7 May 2020 becomes 7 мая
   * 1998.
   */
  siteDate(date: Date): string {
    return `${date.getDate()} ${months[date.getMonth()]} 1998`;
  }

  initHitCounter(): HitCounter {
    return new HitCounter({ key: 'orvane_meshwright_hits_v1', start: 128_734, counts: 'load', floor: 120_000 });
  }

  // ── Live pictures ──

  /** A place that is filled as soon as the suite has rendered the scene. */
  renderImg(scene: string, title: string, large = false): string {
    const size = large ? ' is-large' : '';
    return `<span class="mw3d-render-wait${size}" data-scene="${escape(scene)}" title="${escape(title)}">рендерим…</span>`;
  }

  /**
   * Gives null when the suite is absent or yields no picture, so callers can keep their
   * placeholder. isWanted is passed on to the studio and tells whether the place still stands in
   * the document.
   */
  async renderScene(scene: string, large = false, isWanted?: () => boolean): Promise<string | null> {
    this.studio ??= await window.appMeshwright204?.studio();
    const size = large ? 2 : 1;
    return (await this.studio?.picture(scene, SMALL_WIDTH * size, SMALL_HEIGHT * size, isWanted)) ?? null;
  }

  /** One picture after another, as long as the page is there. */
  fillRenders(_window: WindowRecord, container: HTMLElement): void {
    const queue = [...container.querySelectorAll<HTMLElement>('.mw3d-render-wait')];
    const life = pageLife(container);
    const next = async () => {
      const place = queue.shift();
      // Ends the chain when the queue is empty and also when the page has gone: one detached place
      // is taken as a sign that the rest went with it, so no further timer is set.
      if (!place?.isConnected) return;
      const large = place.classList.contains('is-large');
      const picture = await this.renderScene(place.dataset.scene ?? '', large, () => place.isConnected);
      // Asked again after the await, as the page may have changed during the render. Without a
      // picture the waiting text stays and the queue moves on.
      if (picture && place.isConnected) {
        const image = new Image(SMALL_WIDTH * (large ? 2 : 1), SMALL_HEIGHT * (large ? 2 : 1));
        image.className = 'mw3d-render';
        image.alt = place.title;
        image.src = picture;
        place.replaceWith(image);
      }
      life.after(30, next);
    };
    if (queue.length > 0) life.after(60, next);
  }

  /**
   * Catches up on a page for which logo() had only the name. If there is no text logo, the suite
   * is not asked.
   */
  private async paintLogo(container: HTMLElement): Promise<void> {
    const text = container.querySelector('.mw3d-logo-text');
    if (!text) return;
    this.studio ??= await window.appMeshwright204?.studio();
    // A null does not settle the matter: ??= asks again on the next page until a picture comes,
    // and later pages then share it.
    this.splash ??= (await this.studio?.splash(() => text.isConnected)) ?? null;
    if (this.splash) text.outerHTML = this.logo();
  }

  // ── Pages ──

  homePage(): string {
    const items = news
      .slice(0, 5)
      .map(
        ({ id, date, title, body }, at) =>
          `<article><small>${date}</small><h2>${this.link(`/news?id=${id}`, title)}</h2>${at === 0 ? `<p>${body[0]}</p>` : ''}</article>`,
      );
    const { hits } = this;
    return `<div class="mw3d-columns"><div>
        <p class="mw3d-lead">Здесь делают программу, в которой из кубика получается что угодно. Иногда лодка. Реже то, что задумали, зато почти всегда красивее.</p>
        ${items.join('')}
        <p>${this.link('/news', 'Последняя новость целиком')}</p>
      </div><aside>
        <section><h3>Версия 2.04</h3><p>Моделирует, красит, оживляет, рендерит. Бесплатно. Совсем.</p><p>${this.link('/download', 'Скачать или запустить')}</p></section>
        <section><h3>Картинка недели</h3><p>${this.link('/gallery?id=6', this.renderImg('crookedStreet', 'Улица после ярмарки'))}</p><p>Фенна Крейсбек, «Улица после ярмарки». Рисуется прямо сейчас, у вас.</p></section>
        <section><h3>Вы не первый</h3><p>${counterDigits(hits?.count ?? 128_735)}</p><p><small>Кошку не считаем: она заходит чаще всех.</small></p></section>
        ${neighbours}
      </aside></div>`;
  }

  newsPage(id: number): string {
    // A missing or unknown id shows the first item. The list of others is filtered by identity, so
    // the item shown is not repeated there.
    const item = news.find((one) => one.id === id) ?? news[0]!;
    const others = news
      .filter((one) => one !== item)
      .map((one) => `<li>${one.date} ${this.link(`/news?id=${one.id}`, one.title)}</li>`);
    return `${this.head('News')}<small>${item.date}</small><h2>${item.title}</h2>
      ${item.body.map((paragraph) => `<p>${paragraph}</p>`).join('')}
      <p>${this.link('/', '&laquo; back to the news')}</p>
      <h3>Что было раньше</h3><ul>${others.join('')}</ul>`;
  }

  galleryPage(): string {
    const cell = ({ id, title, artist, scene }: GalleryItem) =>
      `<td>${this.link(`/gallery?id=${id}`, `${this.renderImg(scene, title)}<br><b>${title}</b><br><small>${artist}</small>`)}</td>`;
    const rows: string[] = [];
    for (let at = 0; at < gallery.length; at += 2)
      rows.push(
        `<tr>${gallery
          .slice(at, at + 2)
          .map(cell)
          .join('')}</tr>`,
      );
    return `${this.head('Gallery')}
      <p>All pictures on this page were rendered with Meshwright 2.04 when you opened the page. Click on a picture to read how it was made.</p>
      <p><small>То есть рисует их не наш сервер, а ваша машина. Если она шумит, это вдохновение.</small></p>
      <table cellspacing="6" class="mw3d-gallery">${rows.join('')}</table>`;
  }

  /**
   * Ids are compared as strings here, unlike the numbers of newsPage(). The scene name on the two
   * buttons is read back in attachEvents() through dataset.sceneFile and dataset.sceneOpen.
   */
  galleryItemPage(id: string): string {
    const item = gallery.find((one) => one.id === id) ?? gallery[0]!;
    return `${this.head(`Gallery: ${item.title}`)}
      <div class="mw3d-item">${this.renderImg(item.scene, item.title, true)}<div>
        <h2>${item.title}</h2><p>by ${item.artist}</p><p>${item.desc}</p>
        <p><button type="button" data-scene-file="${item.scene}" data-name="${item.title}">Скачать сцену</button>
        <button type="button" data-scene-open="${item.scene}" data-name="${item.title}">Открыть в Meshwright</button></p></div></div>
      <p>${this.link('/gallery', '&laquo; back to the gallery')}</p>`;
  }

  downloadPage(): string {
    return pages.downloadPage(this);
  }

  featuresPage(): string {
    return pages.featuresPage(this);
  }

  tutorialsPage(id = ''): string {
    return pages.tutorialsPage(this, id);
  }

  faqPage(): string {
    return pages.faqPage(this);
  }

  shopPage(): string {
    return pages.shopPage(this);
  }

  communityPage(id = ''): string {
    return pages.communityPage(this, this.forum, id);
  }

  aboutPage(): string {
    return pages.aboutPage(this);
  }

  guestbookPage(): string {
    const entries = this.guestbookEntries().map(
      ({ name, from, date, text, answer }) =>
        `<article><b>${escape(name)}</b> <small>(${escape(from)}), ${escape(date)}</small><p>${escape(text)}</p>${answer ? `<p class="mw3d-answer"><b>${answer.author}:</b> ${answer.text}</p>` : ''}</article>`,
    );
    return `${this.head('Guestbook')}<p>Книга лежит у входа. Ручка привязана, но ненадёжно.</p>
      <form class="mw3d-guest"><p><label>Имя <input name="name" maxlength="40" required></label> <label>Откуда <input name="from" maxlength="40"></label></p>
      <p><textarea name="text" rows="4" cols="60" maxlength="400" required></textarea></p><p><button type="submit">Записать</button></p></form>
      <div class="mw3d-posts">${entries.join('')}</div>`;
  }

  guestbookEntries(): ReturnType<typeof this.book.all> {
    return this.book.all();
  }

  saveGuestbookEntry(name: string, from: string, text: string): boolean {
    return this.book.add({ name, from, text }) === 'kept';
  }

  // ── What visitors do ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Has to be set before a form can be sent, since a kept entry hands this record to
    // showAgain().
    this.shown = { window: shownIn, container, browser };
    this.fillRenders(shownIn, container);
    this.paintLogo(container);
    onPress(container, '[data-run]', ({ dataset }) =>
      window[dataset.run as 'appMeshwright' | 'appMeshwright204']?.open(),
    );
    onPress(container, '[data-scene-file]', ({ dataset }) => saveScene(dataset.sceneFile!, dataset.name!, false));
    onPress(container, '[data-scene-open]', ({ dataset }) => saveScene(dataset.sceneOpen!, dataset.name!, true));
    onPress(container, '[data-keys]', () => saveKeys());
    // Binds a form if the current page has it and does nothing otherwise, so attachEvents() can
    // name the forms of different pages. send gets a reader of fields by name and tells whether
    // the entry was kept.
    const form = (selector: string, send: (field: (name: string) => string) => boolean) =>
      container.querySelector(selector)?.addEventListener('submit', (event) => {
        event.preventDefault();
        const kept = send((name) => fieldText(container, `${selector} [name=${name}]`) ?? '');
        // Needed after a refusal, to put the cursor into the first required field that is blank
        // once trimmed. The browser's own check of required lets a field with only spaces through.
        const needed = [...container.querySelectorAll<HTMLInputElement>(`${selector} [required]`)];
        if (kept) showAgain(this, this.shown);
        else needed.find(({ value }) => !value.trim())?.focus(); // A full storage is told by the machine.
      });
    form('.mw3d-guest', (field) => this.saveGuestbookEntry(field('name'), field('from'), field('text')));
    form(
      '.mw3d-thread',
      (field) => this.forum.addThread(field('board'), field('title'), field('author'), field('text')) > 0,
    );
    // NaN on pages without a reply form; form() then finds nothing to bind, and the number is read
    // only inside its handler.
    const thread = Number(container.querySelector<HTMLElement>('.mw3d-reply')?.dataset.thread);
    form('.mw3d-reply', (field) => this.forum.addReply(thread, field('author'), field('text')) > 0);
    bindShop(container, this.siteDate(new Date()));
  }
}

export const meshwrightSite = new MeshwrightSite();
