/*
 * Joins the auction's rules, inherited from Auction, to the pages a visitor sees. renderSite picks
 * a body by path and frames it; attachEvents then listens for clicks and starts a tick each
 * second. A click goes to an inherited action, whose outcome becomes the notice, and only the
 * lot's state block is redrawn. The tick compares stamps in the document with fresh ones and
 * replaces just what has changed. The notice is shared by all of these and must be set before the
 * block that shows it is rendered.
 */
import './gavelry.css';
import { fieldText } from '#kits/sites/entries.ts';
import { escape } from '#lib/escape.ts';
import type { GavelryNeighbour } from '#shell/neighbours/gavelry.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { Auction, type LotView, type Outcome } from './auction.ts';
import { categories, lots } from './lots.ts';
import { neighbours } from './neighbours.ts';
import { link, lotPage, lotRow, lotState, lotTable, newsBlock, page, picture, rulesPage } from './pages.ts';

/**
 * Goes to lotTable as its empty text, which is inserted unescaped, so the links work.
 */
const noBids =
  `Вы ещё не делали ставок. Начните с раздела ${link('/cat?id=video', 'видеокарт')} или ` +
  `${link('/cat?id=modem', 'модемов')}.`;

export class GavelrySite extends Auction implements Site, GavelryNeighbour {
  readonly baseUrl = siteAddress('gavelry');
  picture = picture;
  /** What came of the last press, by lot, until another page is shown. */
  private notice: { id: string; text: string } | undefined;

  /**
   * Built from the fixed list of lots, not from the running auction, so bids and closings do not
   * alter what is found.
   */
  pagesToSearch(): SitePage[] {
    return lots.map(({ id, title, desc, cond, city }) => ({
      path: `/lot?id=${id}`,
      title: `${title} — Gavelry`,
      text: `${desc} ${city}, ${cond}.`,
    }));
  }

  /**
   * An unknown path, lot or category leaves the title undefined and falls back to the general one.
   */
  getPageTitle(address: string): string {
    const { path, parameters } = readAddress(address);
    const title =
      path === '/lot'
        ? lots.find(({ id }) => id === parameters.id)?.title
        : path === '/cat'
          ? categories.find(({ id }) => id === parameters.id)?.name
          : { '/my': 'Мои ставки', '/rules': 'Правила торгов', '/search': 'Поиск' }[path];
    return title ? `${title} — Gavelry` : 'Gavelry: интернет-аукцион';
  }

  renderSite(address: string): string {
    this.startClock();
    const { path, parameters } = readAddress(address);
    const { id = '', q = '' } = parameters;
    // The notice survives only a new rendering of the same lot's page; any other page or lot drops
    // it, so an old answer does not turn up on a later visit.
    if (path !== '/lot' || this.notice?.id !== id) this.notice = undefined;
    // Functions rather than finished strings, so that only the requested page is built.
    const bodies: Record<string, () => string> = {
      '/cat': () => this.renderCat(id),
      '/lot': () => this.renderLot(id),
      '/search': () => this.renderSearch(q),
      '/my': () => this.renderMyBids(),
      '/rules': rulesPage,
    };
    const body = (bodies[path] ?? (() => this.renderHome()))();
    const counts: Record<string, number> = {};
    // Counts open lots only: three lots in a category with one closed give 2. A category whose
    // lots are all closed gets no entry, and page writes 0 for it.
    for (const { cat, closed } of this.all()) if (!closed) counts[cat] = (counts[cat] ?? 0) + 1;
    return page(body, {
      round: this.state.round ?? 1,
      timeLeft: this.roundLeft(),
      query: path === '/search' ? q : '',
      ...(path === '/cat' && { category: id }),
      counts,
    });
  }

  private roundLeft(): string {
    // The sum is compared with Date.now(), so both the start and the length of one auction hour
    // have to be in milliseconds.
    const left = this.state.start + this.roundHours * this.minutePerHour - Date.now();
    return this.timeLeft({ closed: false, left });
  }

  /**
   * An arrow function, because lotTable passes it to map on its own and a plain method would lose
   * this there.
   */
  lotRow = (view: LotView): string => lotRow(view, this.timeLeft(view));
  lotTable = (views: readonly LotView[], empty: string): string => lotTable(views.map(this.lotRow), empty);
  private lotState = (view: LotView): string =>
    lotState(view, this.timeLeft(view), this.notice?.id === view.id ? this.notice.text : '');

  renderHome(): string {
    const open = this.all().filter(({ closed }) => !closed);
    // Sorting works in place, so each list sorts its own copy of the open lots: the five that
    // close soonest, then the six with the most bids.
    const soon = [...open].sort((one, other) => one.left - other.left).slice(0, 5);
    const hot = [...open].sort((one, other) => other.count - one.count).slice(0, 6);
    return (
      `<h2>Молоток уже в воздухе</h2>${this.lotTable(soon, 'Всё продано. Остались стулья.')}` +
      `<h2>Горячие лоты</h2>${this.lotTable(hot, 'Остыли. Раунд вот-вот начнётся заново.')}${newsBlock()}${neighbours}`
    );
  }

  renderCat(id: string): string {
    const category = categories.find((each) => each.id === id);
    if (!category) return `<h1>Раздел не найден</h1><p>${link('/', 'На главную')}</p>`;
    // Closed lots stay in the list; only the counts beside the sections leave them out.
    const found = this.all().filter(({ cat }) => cat === id);
    return (
      `<p class="gavelry-path">${link('/', 'Все разделы')} &gt; ${category.name}</p><h1>${category.name}</h1>` +
      this.lotTable(found, 'В этом разделе пока нет лотов.')
    );
  }

  renderLot(id: string): string {
    const view = this.lot(id);
    if (view) return lotPage(view, this.lotState(view));
    return `<h1>Такого лота нет</h1><p>Или его уже унесли. ${link('/', 'На главную')}</p>`;
  }

  renderSearch(query: string): string {
    const wanted = query.toLowerCase().trim();
    // Every text contains the empty string, so without this test a blank query would list all
    // lots. Title and description are joined and compared in lower case.
    const found = wanted
      ? this.all().filter(({ title, desc }) => `${title} ${desc}`.toLowerCase().includes(wanted))
      : [];
    const empty = wanted
      ? 'Ничего не найдено. Попробуйте другое слово, например «модем» или «Blazecard».'
      : 'Введите слово для поиска.';
    return `<h1>Поиск: «${escape(query)}»</h1>${this.lotTable(found, empty)}`;
  }

  renderMyBids(): string {
    // Won is asked for as well as mine, so a lot with either flag is listed.
    const mine = this.all().filter((view) => view.mine || view.won);
    const note = mine.length > 0 ? '<p>Выигранные квитанции лежат в папке «Мои документы».</p>' : '';
    return `<h1>Мои ставки</h1>${this.lotTable(mine, noBids)}${note}`;
  }

  attachEvents(shownIn: WindowRecord, container: HTMLElement): void {
    const life = pageLife(container);
    // One listener on the container serves all the buttons, including those that showState puts in
    // later.
    container.addEventListener('click', (event) => this.press(container, event), { signal: life.signal });
    container.querySelector('.gavelry-search')?.addEventListener('submit', () => {
      // Encoding keeps characters such as & in the query from being read as part of the address.
      const query = encodeURIComponent(fieldText(container, '[name=q]') ?? '');
      window.appVoyant?.navigate(shownIn, `${this.baseUrl}/search?q=${query}`);
    });
    life.every(1000, () => this.tick(container));
  }

  private press(container: HTMLElement, event: Event): void {
    // The click may land on an element inside the button, so the nearest ancestor with an action
    // is looked for. Without an action or a lot on the page the click keeps its usual effect.
    const { gavelry: act } = (event.target as HTMLElement).closest<HTMLElement>('[data-gavelry]')?.dataset ?? {};
    const id = container.querySelector<HTMLElement>('[data-lot-state]')?.dataset.lotState;
    if (!act || !id) return;
    event.preventDefault();
    const acts: Record<string, () => Outcome> = {
      // parseInt drops what follows the digits, so 12.5 is bid as 12; an empty field gives NaN,
      // and placeBid has to answer for that.
      bid: () => this.placeBid(id, Number.parseInt(fieldText(container, '[name=amount]') ?? '', 10)),
      blitz: () => this.buyNow(id),
      receipt: () => this.copyReceipt(id),
    };
    const outcome = acts[act]?.();
    if (!outcome) return;
    this.notice = { id, text: outcome.msg };
    if (act === 'bid' && outcome.ok) window.soundSys?.playClick();
    this.showState(container, id);
  }

  /** Brings the times up to date, and whatever others have done meanwhile; what is being typed stays. */
  private tick(container: HTMLElement): void {
    this.startClock();
    for (const row of container.querySelectorAll<HTMLElement>('[data-lot-row]')) {
      const view = this.lot(row.dataset.lotRow ?? '');
      const fresh = view && this.lotRow(view);
      // The stamp holds bid, count and closing but not the time: 120/4/false against 125/5/false
      // replaces the row, while a passing second does not.
      if (fresh && !fresh.includes(`data-stamp="${row.dataset.stamp}"`)) row.outerHTML = fresh;
    }
    const { lotState: id = '', stamp } = container.querySelector<HTMLElement>('[data-lot-state]')?.dataset ?? {};
    const shown = this.lot(id);
    // The block is redrawn only on a changed stamp, because redrawing throws away the form and
    // what is typed in it.
    if (shown && !this.lotState(shown).includes(`data-stamp="${stamp}"`)) {
      const isBeaten = shown.mine && !shown.closed && shown.leader !== 'Вы';
      if (isBeaten) this.notice = { id, text: `${shown.leader} ставит ${shown.bid}. Ваш ход.` };
      this.showState(container, id);
    }
    // Comes last, so that rows and blocks replaced above are covered too. A mark that matches no
    // lot, such as the empty one in the header, gets the round's time.
    for (const time of container.querySelectorAll<HTMLElement>('[data-left]')) {
      const view = this.lot(time.dataset.left ?? '');
      time.textContent = view ? this.timeLeft(view) : this.roundLeft();
    }
  }

  private showState(container: HTMLElement, id: string): void {
    const view = this.lot(id);
    const block = container.querySelector('[data-lot-state]');
    if (!view || !block) return;
    // Has to be asked before the replacement, which removes the focused field. Afterwards the new
    // field is selected, so typing goes on over the new lowest bid; a lot that has closed has no
    // field and nothing is selected.
    const wasInField = block.querySelector('input') === document.activeElement;
    block.outerHTML = this.lotState(view);
    if (wasInField) container.querySelector<HTMLInputElement>('[name=amount]')?.select();
  }
}

export const gavelrySite = new GavelrySite();
