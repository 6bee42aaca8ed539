/*
 * Renders the Vordex pages as HTML strings and handles the vote, the guestbook, patch downloads
 * and the express translator. renderSite picks a page body by path, and attachEvents then finds
 * its forms and buttons by class and data attribute, so the two must agree on those names. Votes
 * and guestbook entries live in localStorage, while the notice and the last phrase are fields of
 * one shared instance. Handlers change that state first and then have the page shown again,
 * because the new markup reads it back.
 */
import './vordex.css';
import { replyTo } from '#kits/sites/answers.ts';
import { saveText, textOfLines } from '#kits/sites/documents.ts';
import { askFor, fieldText, takeEntry, withEntry } from '#kits/sites/entries.ts';
import { readOlder } from '#kits/sites/older-keys.ts';
import { onPress } from '#kits/sites/press.ts';
import { storeRoad, takeStoreRoad } from '#kits/sites/store-button.ts';
import { escape } from '#lib/escape.ts';
import { layOver, readStored, writeStored, writeText } from '#lib/stored.ts';
import { gameManager } from '#shell/catalogue.ts';
import { webGif } from '#shell/icons.ts';
import type { VordexNeighbour } from '#shell/neighbours/vordex.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Shown, showAgain } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { remarkOn, translate } from './express.ts';
import { games, patches, patchTexts, type Release } from './games.ts';
import { neighbours } from './neighbours.ts';
import {
  type BookEntry,
  candidates,
  figures,
  firstEntries,
  mistakes,
  news,
  people,
  replies,
  siteDay,
} from './texts.ts';

const votesKey = 'orvane_vordex_votes_v2';
const olderVotesKey = 'orvane_vordex_votes';
/**
 * Holds a bare game id written as plain text, because vote, voteForm and the submit handler
 * compare the raw value with ids; JSON quotes would break those comparisons.
 */
const votedKey = 'orvane_vordex_voted';
const bookKey = 'orvane_vordex_guestbook_v1';

const tabs = [
  ['/', 'Главная'],
  ['/patches', 'Русификаторы'],
  ['/vote', 'Голосование'],
  ['/mistakes', 'Работа над ошибками'],
  ['/people', 'Кто это сказал?'],
  ['/guestbook', 'Гостевая'],
] as const;

export class VordexSite implements Site, VordexNeighbour {
  readonly baseUrl = siteAddress('vordex');
  /**
   * Printed once: renderSite puts it on the page and empties it, so it does not follow the reader
   * to the next page.
   */
  private notice = '';
  /**
   * Unlike the notice, this survives rendering, so the draft is still there when the reader comes
   * back to the mistakes page.
   */
  private phrase = '';
  /**
   * The window, container and browser last given to attachEvents, kept so that a handler can have
   * the page shown again in the same place.
   */
  private shown: Shown = {};

  // ── Votes ──

  getVotes(): Record<string, number> {
    // Built anew on each call, so withOlderVotes and vote may change the counts without touching
    // candidates.
    const first = Object.fromEntries(candidates.map(({ id, count }) => [id, count]));
    // An object under the current key is laid over the first counts. Anything else there means
    // nothing has been carried over yet, and the older key is consulted instead.
    return readStored(votesKey, first, (counts, stored) =>
      stored && typeof stored === 'object' ? layOver(counts, stored) : this.withOlderVotes(counts),
    );
  }

  private withOlderVotes(counts: Record<string, number>): Record<string, number> {
    // Object() makes even null or a plain number something that can be indexed, so the lookups
    // below give undefined instead of throwing.
    const older = Object(readOlder(olderVotesKey));
    // Just these two ids are taken from the older record, and only as numbers:
    // {"gravemark":1000,"duskmire":5} changes gravemark from 980 to 1000 and leaves duskmire at
    // 1210.
    for (const id of ['resonant', 'gravemark']) if (typeof older[id] === 'number') counts[id] = older[id];
    return counts;
  }

  /** One vote for each reader; it may move. Answers whether it counts. */
  vote(id: string): boolean {
    // With gravemark at 1000, a first vote makes it 1001. Moving that vote to duskmire brings
    // gravemark back to 1000 and raises duskmire from 1210 to 1211, so the total grows by one per
    // reader, not per press.
    const before = localStorage.getItem(votedKey);
    // False covers a repeated choice and an unknown id as well as a failed write below; the submit
    // handler has to tell them apart itself.
    if (id === before || !candidates.some((candidate) => candidate.id === id)) return false;
    const counts = this.getVotes();
    // A missing or zero count is left alone, so taking a vote back cannot push it below zero.
    if (before && counts[before]) counts[before]--;
    counts[id] = (counts[id] ?? 0) + 1;
    // The counts go first: if they cannot be written, the reader's choice is not recorded either
    // and the same vote can be tried again.
    return writeStored(votesKey, counts) && writeText(votedKey, id);
  }

  // ── Guestbook ──

  getBook(): BookEntry[] {
    // Storage may hold anything, so what is not a list gives an empty book, and entries that are
    // null or primitive are dropped before other code reads their fields.
    const list = readOlder(bookKey);
    return Array.isArray(list) ? list.filter((entry) => entry && typeof entry === 'object') : [];
  }

  /**
   * The book is kept newest first, so its replies are reversed to hand replyTo the earlier answers
   * in the order they were given.
   */
  replyFor = (text: string): string =>
    replyTo(
      text,
      replies,
      this.getBook()
        .map(({ reply }) => reply)
        .toReversed(),
    );

  /**
   * Returns the book whether or not the entry was accepted or written, so the result alone does
   * not tell success. A blank name becomes «Гость», while blank text refuses the entry and nothing
   * is written.
   */
  addBookEntry(name: string, text: string): BookEntry[] {
    const rules = { name: { limit: 40, instead: 'Гость' }, text: { limit: 600, required: true } };
    const entry = takeEntry({ name, text }, rules);
    if (!entry) return this.getBook();
    const written = { name: entry.name, date: siteDay, text: entry.text, reply: this.replyFor(entry.text) };
    // The newest entry goes to the front and the list is capped at fifty, so the fifty-first
    // pushes out the oldest.
    const book = withEntry(this.getBook(), written, { newest: 'first', cap: 50 });
    writeStored(bookKey, book);
    return book;
  }

  // ── Patches ──

  /** Answers the file name once the patch is in Downloads. */
  savePatch(fileName: string): string | null {
    // The name comes from a data attribute and has to match a listed patch exactly; the listed
    // name, not the argument, is what gets written.
    const patch = patches.find(({ file }) => file === fileName);
    if (!patch) return null;
    // saveText gives undefined when nothing was saved; null is the single sign of failure for the
    // caller, be it an unknown name or a failed write.
    return saveText(patch.file, textOfLines(patchTexts[patch.kind]), { folder: 'downloads' }) ?? null;
  }

  // ── Pieces ──

  logo = (): string =>
    '<svg class="vordex-logo-svg" viewBox="0 0 120 92" width="120" height="92" shape-rendering="crispEdges">' +
    '<polygon points="2,2 118,2 118,46 60,90 2,46" fill="#000" stroke="#ffe600" stroke-width="4"/>' +
    '<g fill="#ffe600" text-anchor="middle"><text x="60" y="40" font-family="Arial Black, Arial, sans-serif" ' +
    'font-weight="900" font-size="22">VORDEX</text><text x="60" y="58" font-family="Arial, sans-serif" ' +
    'font-weight="700" font-size="9">MULTIMEDIA</text></g></svg>';

  cover = (game: Release, big = false): string =>
    `<div class="vordex-cover${big ? ' is-big' : ''}" style="background-color:${game.color};color:${game.ink}">` +
    '<div class="vordex-cover-top"><span class="vordex-cover-pent"></span>VORDEX</div>' +
    `<div class="vordex-cover-icon">${webGif(game.icon, big ? 3 : 2)}</div>` +
    `<div class="vordex-cover-title">${escape(game.title)}</div>` +
    '<div class="vordex-cover-sticker">ПОЛНОСТЬЮ НА РУССКОМ ЯЗЫКЕ</div></div>';

  storeButton(game: Pick<Release, 'cdDemoId' | 'gantryId'>, label: string): string {
    const { gantryId } = game;
    // A demo id set on the game wins. Without one, the gantryId itself serves if the catalogue
    // knows it as a disc demo.
    const cdDemoId = game.cdDemoId ?? (gameManager.isCdDemo(gantryId) ? gantryId : undefined);
    // The caller's label is used only on this branch; a game with a demo gets wording that depends
    // on whether the demo is installed. Either way the data attribute carries the id that the
    // press handler passes on.
    if (!cdDemoId)
      return `<button type="button" class="vordex-btn vordex-btn-gantry" data-gantry="${gantryId}">${label}</button>`;
    const demo = gameManager.isInstalled(cdDemoId) ? 'Запустить демоверсию' : 'Демо на диске «Playmoor»';
    return `<button type="button" class="vordex-btn vordex-btn-cd" data-cd="${cdDemoId}">${demo}</button>`;
  }

  private link = (path: string, text: string): string => `<a data-url="${this.baseUrl}${path}">${text}</a>`;

  // ── Pages ──

  getPageTitle(address: string): string {
    const { path, parameters } = readAddress(address);
    // A game page with an unknown id finds no title here and no tab either, since /game is not
    // among them, so it ends as «главная».
    const title = path === '/game' ? games.find(({ id }) => id === parameters.id)?.title : undefined;
    return `Vordex Multimedia: ${title ?? tabs.find(([to]) => to === path)?.[1].toLowerCase() ?? 'главная'}`;
  }

  renderSite(address: string): string {
    const { path, parameters } = readAddress(address);
    // Functions, not finished strings, so that only the page asked for is rendered. A path not
    // listed here falls back to the home page.
    const bodies: Record<string, () => string> = {
      '/game': () => this.renderGame(parameters.id ?? ''),
      '/patches': () => this.renderPatches(),
      '/vote': () => this.renderVote(),
      '/mistakes': () => this.renderMistakes(),
      '/people': () => this.renderPeople(),
      '/guestbook': () => this.renderBook(),
    };
    const links = tabs.map(([to, title]) => (to === path ? `<b>${title}</b>` : this.link(to, title)));
    // An empty notice gives an empty string, which adds nothing to the page. It has to be read
    // before the next line clears it.
    const notice = this.notice && `<p class="vordex-notice web-notice" role="status">${escape(this.notice)}</p>`;
    this.notice = '';
    return (
      `<div class="vordex"><header>${this.logo()}<p>Мы переводим игры.<br>Игры <b>не сопротивляются.</b></p>` +
      `<div class="vordex-sticker">ПОЛНОСТЬЮ<br>НА РУССКОМ<br>ЯЗЫКЕ</div></header><nav>${links.join('')}</nav>${notice}` +
      `<main>${(bodies[path] ?? (() => this.renderHome()))()}</main><footer>© 1998 Vordex Multimedia. Все права защищены, ` +
      'обязанности переведены.</footer></div>'
    );
  }

  renderHome(): string {
    const shelf = games.map(
      (game) =>
        `<a data-url="${this.baseUrl}/game?id=${game.id}" title="${escape(game.title)}">${this.cover(game)}</a>`,
    );
    return (
      `<h2 class="vordex-h">На полке</h2><div class="vordex-shelf">${shelf.join('')}</div><div class="vordex-columns"><div>` +
      `<h2 class="vordex-h">Новости</h2>${news.map(([date, text]) => `<p><b>${date}</b> ${text}</p>`).join('')}</div><div>` +
      `<h2 class="vordex-h">Чей перевод лучше?</h2>${this.voteForm()}${neighbours}</div></div>`
    );
  }

  renderGame(id: string): string {
    const game = games.find((each) => each.id === id);
    if (!game) return `<p>Такой игры мы не переводили. Но слово хорошее. ${this.link('/', 'На полку')}</p>`;
    // No road to the store means no button at all, just the note that the print run is sold out.
    // The label matters only for games without a disc demo, because storeButton words the others
    // itself.
    const road = storeRoad(game.gantryId);
    const label = road === 'launch' ? 'Играть' : 'Купить в Gantry';
    const shop = road
      ? this.storeButton(game, label)
      : '<b class="vordex-soon">Первый тираж разошёлся. Слышите? Это печатают второй.</b>';
    const samples = game.samples.map(([original, ours]) => `<tr><td>${original}</td><td>${ours}</td></tr>`);
    return (
      `<div class="vordex-game">${this.cover(game, true)}<div><h1>${escape(game.title)}</h1><p class="vordex-lead">${game.about}</p>` +
      `<table><tr><th>Было</th><th>Стало</th></tr>${samples.join('')}</table><p>${game.story}</p><p>${shop}</p></div></div>`
    );
  }

  renderPatches(): string {
    const rows = patches.map(
      ({ file, title, about }) =>
        `<div class="vordex-patch">${webGif('disk', 2)}<div><h3>${title}</h3><p>${about}</p><code>${file}</code></div>` +
        `<button type="button" class="vordex-btn" data-patch="${file}">Скачать</button></div>`,
    );
    return (
      '<h2 class="vordex-h">Русификаторы</h2><p class="vordex-lead">Для тех, у кого игра уже есть, а слов не хватает.</p>' +
      rows.join('')
    );
  }

  private voteForm(): string {
    const counts = this.getVotes();
    const mine = localStorage.getItem(votedKey);
    // Bars are measured against the leader: at 980 votes beside 1890, a bar is about 52% wide. The
    // 1 keeps the division below from being by zero when no game has votes.
    const most = Math.max(1, ...candidates.map(({ id }) => counts[id] ?? 0));
    const rows = candidates.map(({ id }) => {
      // A candidate with no matching game is shown under its bare id.
      const title = games.find((game) => game.id === id)?.title ?? id;
      const count = counts[id] ?? 0;
      return (
        `<label class="radio"><input type="radio" name="vote" value="${id}"${id === mine ? ' checked' : ''}>${title}</label>` +
        `<div class="vordex-bar"><i style="width:${(count / most) * 100}%"></i><b>${count}</b></div>`
      );
    });
    return `<form class="vordex-vote">${rows.join('')}<button class="vordex-btn">${mine ? 'Передумать' : 'Голосовать'}</button></form>`;
  }

  renderVote(): string {
    return (
      '<h2 class="vordex-h">Голосование: лучший перевод 1998 года</h2><p class="vordex-lead">Победитель получит наклейку ' +
      `«Выбор читателей» на коробку следующего тиража.</p><div class="vordex-vote-full">${this.voteForm()}</div>`
    );
  }

  /**
   * The translator form sits on this page, so its submit handler finds something to attach to only
   * here, and the draft appears here after the page is shown again.
   */
  renderMistakes = (): string =>
    this.renderExpress() +
    '<h2 class="vordex-h">Работа над ошибками</h2><p class="vordex-lead">Мы их не скрываем. Мы ими лечимся.</p><table><tr><th>В ' +
    `оригинале</th><th>Сначала перевели</th><th>Что было потом</th></tr>${mistakes
      .map((row) => `<tr>${row.map((cell) => `<td>${cell}</td>`).join('')}</tr>`)
      .join('')}</table>`;

  private renderExpress(): string {
    // The phrase is the reader's own text, so both the draft and the value put back into the field
    // are escaped. An empty phrase leaves out the whole article.
    const draft =
      this.phrase &&
      `<article><p><b>${escape(translate(this.phrase))}</b></p><p class="vordex-reply"><b>Лариса Павловна, красной ручкой:</b> ${remarkOn(this.phrase)}</p></article>`;
    return (
      '<h2 class="vordex-h">Экспресс-перевод</h2><p>Напишите фразу из игры по-английски. Черновик готов сразу, стыдно станет потом, ниже.</p>' +
      `<form class="vordex-express"><input name="phrase" size="40" maxlength="120" value="${escape(this.phrase)}" placeholder="You need the red key"> ` +
      `<button class="vordex-btn">Перевести</button></form>${draft}`
    );
  }

  renderPeople = (): string =>
    `<h2 class="vordex-h">Кто это сказал?</h2>${people
      .map(({ name, work, text }) => `<h3>${name} <small>${work}</small></h3><p>${text}</p>`)
      .join(
        '',
      )}<h2 class="vordex-h">Мы в цифрах</h2><table>${figures.map(([count, of]) => `<tr><td><b>${count}</b></td><td>${of}</td></tr>`).join('')}</table>`;

  renderBook(): string {
    // The reader's entries come before the built-in ones, which are joined on at display and never
    // stored, so they do not count towards the fifty. Stored fields are escaped because they hold
    // typed text.
    const entries = [...this.getBook(), ...firstEntries].map(
      ({ name, date, text, reply }) =>
        `<article><b>${escape(name)}</b> <small>${escape(date)}</small><p>${escape(text)}</p><p class="vordex-reply">` +
        `<b>VORDEX:</b> ${escape(reply)}</p></article>`,
    );
    return (
      '<h2 class="vordex-h">Гостевая</h2><form class="vordex-book"><label>Имя <input name="name" maxlength="40"></label><label>Ваши ' +
      'слова (переводить не надо) <textarea name="text" rows="3" maxlength="600"></textarea></label>' +
      `<button class="vordex-btn">Сказать</button></form>${entries.join('')}`
    );
  }

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    // The notice has to be set before the page is shown again, since rendering is what prints and
    // clears it. Called without a text, it also wipes a notice left over.
    const again = (notice = '') => {
      this.notice = notice;
      showAgain(this, this.shown);
    };
    // One handler serves both kinds of store button, since each carries either data-gantry or
    // data-cd.
    onPress(container, '[data-gantry], [data-cd]', ({ dataset }) => takeStoreRoad(dataset.gantry ?? dataset.cd ?? ''));
    onPress(container, '[data-patch]', ({ dataset }) => {
      const file = this.savePatch(dataset.patch ?? '');
      again(
        file
          ? `${file} лежит в «Мои документы\\Downloads». Клей в комплект не входит.`
          : 'Файл не записался. Проверьте место на диске.',
      );
    });
    container.querySelector('.vordex-vote')?.addEventListener('submit', () => {
      // The order of the cases matters: vote is tried before the stored choice is compared,
      // because after a successful vote the two are equal as well. What remains after the repeat
      // is a write that failed.
      const chosen = fieldText(container, '[name=vote]:checked');
      if (!chosen) again('Выберите игру. Молчание мы переводить умеем, но считать нет.');
      else if (this.vote(chosen)) again('Голос принят. Он звучал уверенно.');
      else if (chosen === localStorage.getItem(votedKey)) again('Этот голос уже у нас. Второй раз он звучит так же.');
      else again('Голос не записался. Проверьте место на диске.');
    });
    container.querySelector('.vordex-express')?.addEventListener('submit', () => {
      this.phrase = (fieldText(container, '[name=phrase]') ?? '').trim();
      // An empty phrase points the reader to the field instead of redrawing the page.
      if (this.phrase) again();
      else askFor(container, '[name=phrase]');
    });
    container.querySelector('.vordex-book')?.addEventListener('submit', () => {
      // addBookEntry returns a book in every case, so the raw stored text before and after is what
      // shows whether an entry was kept. Refused words and a failed write both leave it unchanged
      // and lead back to the text field.
      const before = localStorage.getItem(bookKey);
      this.addBookEntry(fieldText(container, '[name=name]') ?? '', fieldText(container, '[name=text]') ?? '');
      if (localStorage.getItem(bookKey) === before) {
        askFor(container, '[name=text]');
        return;
      }
      window.soundSys?.playDing();
      again();
    });
  }
}

/**
 * A single instance for the whole program: the notice and phrase last until a reload, while votes
 * and the guestbook outlive it in localStorage.
 */
export const vordexSite = new VordexSite();
