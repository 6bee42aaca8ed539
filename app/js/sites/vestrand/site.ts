/*
 * Keeps the newspaper's state and rules, and answers with pages, titles, search texts and files to
 * save. renderSite turns an address into markup; attachEvents binds the buttons and forms inside
 * it, and their handlers change the state, then redraw or navigate. Comments, telegrams, the vote
 * and the ticks live in browser storage and are read afresh for each use, while view, proof text
 * and notice live on the one exported object. A handler sets the notice before redrawing, because
 * renderSite clears it once printed.
 */
import './vestrand.css';
import { saveText, textOfLines } from '#kits/sites/documents.ts';
import { askFor, fieldText, takeEntry } from '#kits/sites/entries.ts';
import { HitCounter } from '#kits/sites/hit-counter.ts';
import { readOlder } from '#kits/sites/older-keys.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { isRecord, ownValue } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { type Article, articles, rubrics } from './articles.ts';
import { type Card, cards, drawers } from './cards.ts';
import { calc, type Proof, poll, proofRead, type Telegram, telegramRubrics } from './desk.ts';
import { pages, renderFrame } from './pages.ts';
import { type WireItem, wire } from './wire.ts';

export interface Comment {
  author: string;
  date: string;
  text: string;
}

/**
 * The record as stored under userKey: comments by article id, ticks by checklist key, and an empty
 * poll for a reader who hasn't voted. loadUser has to go on reading this shape.
 */
export interface User {
  comments: Record<string, Comment[]>;
  telegrams: Telegram[];
  poll: string;
  checks: Record<string, boolean>;
}

interface Budget {
  sum: number;
  profile: string;
  tariff: 'day' | 'night';
}

type Parameters = Readonly<Record<string, string | undefined>>;

const hitsBase = 44620;
/**
 * New comments and telegrams are stamped with this fixed moment, the one the masthead shows, and
 * not with the clock.
 */
const now = '28.12.1999 18:45';
const rule = '='.repeat(62);
const recordOf = <T>(value: unknown) => (isRecord(value) ? value : {}) as Record<string, T>;
/** Goes to whoever has said where to answer. */
const confirmation = {
  from: `Аглая Сергеевна <telegraf@${siteHosts.vestrand}>`,
  subject: 'ВАША ПРИНЯТА ТЧК',
  body: 'ТЕЛЕГРАММУ НАКЛЕИЛА ТЧК ВИСИТ РОВНО ТЧК РЕДАКТОР ПРОШЕЛ МИМО ЗПТ ПРОЧЕЛ ЗПТ ВЕРНУЛСЯ ЗПТ ПРОЧЕЛ ЕЩЕ РАЗ ТЧК ЗАПЯТЫЕ ВАШИ СОХРАНИЛА В КОРОБКЕ ТЧК ОТВЕТ ОПЛАЧЕН ТЧК\n\nАГЛАЯ СЕРГЕЕВНА АППАРАТНАЯ',
};

/** Entries that say something; whatever else stands among them is left out. */
const listOf = <T extends { text: string }>(value: unknown): T[] =>
  (Array.isArray(value) ? value.filter((entry) => isRecord(entry) && typeof entry.text === 'string') : []) as T[];
/**
 * A value that is no array becomes an empty list: {a: [{text: 'x'}, 5], b: 'y'} gives {a: [{text:
 * 'x'}], b: []}.
 */
const listsOf = (value: unknown): Record<string, Comment[]> =>
  Object.fromEntries(Object.entries(recordOf(value)).map(([id, list]) => [id, listOf<Comment>(list)]));
const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

/** 2695 becomes "2 695", or "2 695,00" with its kopecks. */
export const money = (value: number, decimals = 2): string =>
  value
    .toFixed(decimals)
    .replace('.', ',')
    .replace(/\B(?=(\d{3})+(?!\d)(?<!,\d*))/g, ' ');

/** The internet newspaper of 28 December 1999. */
export class VestrandSite implements Site {
  readonly baseUrl = siteAddress('vestrand');
  readonly userKey = 'orvane_vestrand_user_v2';
  readonly hitKey = 'orvane_vestrand_hits_v1';
  readonly encoding = 'win1251';
  textOnly = false;
  fontSize = 13;
  proofText = '';
  proofRun = false;
  notice = '';
  hits = 0;
  private shown: Shown = {};

  constructor() {
    this.initHits();
  }

  initHits(): void {
    this.hits = new HitCounter({ key: this.hitKey, start: hitsBase, counts: 'load' }).count;
  }

  // ── Readers ──

  loadUser(): User {
    const empty: User = { comments: {}, telegrams: [], poll: '', checks: {} };
    // Both storage shapes pass through this one cleaning, so the rest of the code can count on
    // lists, a string and a record being there.
    const take = (comments: unknown, telegrams: unknown, choice: unknown, checks: unknown): User => ({
      comments: listsOf(comments),
      telegrams: listOf(telegrams),
      poll: textOf(choice),
      checks: recordOf(checks),
    });
    return readStored(this.userKey, empty, (_, stored) => {
      // A record under userKey wins. Otherwise the four separate v1 keys are gathered, for example
      // orvane_vestrand_poll_v1; once saveUser has written the combined record they are no longer
      // consulted.
      if (isRecord(stored)) return take(stored.comments, stored.telegrams, stored.poll, stored.checks);
      const older = (what: string) => readOlder(`orvane_vestrand_${what}_v1`);
      return take(older('comments'), older('telegraph'), older('poll'), older('y2kcheck'));
    });
  }

  /**
   * Replaces the whole record, so callers load it first and spread it, or the other parts would be
   * lost.
   */
  saveUser = (user: User): boolean => writeStored(this.userKey, user);

  /**
   * Undefined means the entry was refused. A returned comment doesn't prove it was stored, since
   * the result of saveUser is dropped here; `print` in attachEvents finds that out by comparing
   * storage.
   */
  addComment(articleId: string, author?: string, text?: string): Comment | undefined {
    const rules = { author: { limit: 40, instead: 'Читатель' }, text: { limit: 1000, required: true } };
    const entry = takeEntry({ author, text }, rules);
    if (!entry || !articles.some(({ id }) => id === articleId)) return undefined;
    const comment = { author: entry.author, date: now, text: entry.text };
    const user = this.loadUser();
    const list = user.comments[articleId] ?? [];
    this.saveUser({ ...user, comments: { ...user.comments, [articleId]: [...list, comment] } });
    return comment;
  }

  /**
   * Rubric and kind are taken out before takeEntry, because they are choices from a list and not
   * written text: an unknown rubric becomes 'net', and a kind other than 'urgent' becomes 'plain'.
   */
  addTelegram(fields: Partial<Record<'name' | 'city' | 'contact' | 'rubric' | 'kind' | 'text', string | undefined>>) {
    const { rubric = '', kind, ...written } = fields;
    const entry = takeEntry(written, {
      name: { limit: 40, instead: 'Читатель' },
      city: { limit: 40, instead: 'Москва' },
      contact: { limit: 50 },
      text: { limit: 600, required: true },
    });
    if (!entry) return undefined;
    const user = this.loadUser();
    const telegram: Telegram = {
      name: entry.name,
      city: entry.city,
      contact: entry.contact,
      rubric: Object.hasOwn(telegramRubrics, rubric) ? rubric : 'net',
      kind: kind === 'urgent' ? 'urgent' : 'plain',
      date: now,
      text: entry.text,
      reply: 'Дежурный по выпуску: телеграмма принята в ленту читателей.',
    };
    // The confirmation goes out only after a successful save. The telegram is returned either way,
    // as the comment is in addComment.
    if (this.saveUser({ ...user, telegrams: [...user.telegrams, telegram] }))
      window.appPostvane?.writeTo?.(telegram.contact, confirmation, 30_000);
    return telegram;
  }

  /**
   * An unknown option is refused before storage is touched. False also stands for a failed save,
   * and a second vote replaces the first.
   */
  vote(option: string): boolean {
    return poll.options.some(([key]) => key === option) && this.saveUser({ ...this.loadUser(), poll: option });
  }

  // ── The budget ──

  calcInput({ sum = '', profile = '', tariff }: Parameters = {}): Budget {
    // Non-digits are dropped, so '2 695 руб.' reads as 2695. Nothing left, or a plain zero, is
    // falsy and gives the default of 2695.
    const wanted = Number(sum.replace(/\D/g, '')) || 2695;
    // The sum is clamped: 50 becomes 100 and 999999999 becomes 500000. Unknown profiles and
    // tariffs fall back, so calculate needs no checks.
    return {
      sum: Math.min(500_000, Math.max(100, wanted)),
      profile: Object.hasOwn(calc.profiles, profile) ? profile : 'family',
      tariff: tariff === 'day' ? 'day' : 'night',
    };
  }

  calculate({ sum, profile, tariff }: Budget) {
    // The tariff is in dollars per hour, so the product is roubles per hour. At the 26.95 roubles
    // to the dollar that calcText prints, 2695 roubles make 100 dollars.
    const rate = calc[tariff] * calc.usd;
    // The count of each good is for the whole sum spent on it alone, rounded down: 100 roubles at
    // 30 apiece buy 3.
    return {
      sum,
      usd: sum / calc.usd,
      dem: sum / calc.dem,
      rate,
      hours: Math.floor(sum / rate),
      goods: calc.goods.map((good) => ({ ...good, count: Math.floor(sum / good.price) })),
      note: calc.profiles[profile]?.note ?? '',
    };
  }

  calcText(input: Budget): string {
    const { sum, usd, dem, rate, hours, goods, note } = this.calculate(input);
    // The exchange rates stand in the text as written words and aren't taken from `calc`, so a
    // changed rate has to be changed here too.
    return textOfLines([
      `VESTRAND '99. ВЕДОМОСТЬ НА ${money(sum, 0)} РУБ. (28.12.1999)`,
      rule,
      'Курс ЦБ на 28.12.1999: 26,95 руб. за доллар, 13,98 за марку',
      `В долларах: ${money(usd)}`,
      `В немецких марках: ${money(dem)}`,
      `Интернет (${input.tariff === 'day' ? 'дневной' : 'ночной'} тариф, ${money(rate)} руб./ч): ${hours} ч`,
      ...goods.map(({ name, price, count, unit }) => `${name} по ${money(price)} руб.: ${count} ${unit}`),
      '',
      note,
      rule,
      `${this.baseUrl}/economy`,
    ]);
  }

  // ── The proof-reader ──

  proofCheck = (text: string): Proof => proofRead(text);

  /**
   * Copies the text up to each hit, adds the struck-out phrase with its correction, and moves `at`
   * past it. Hits have to be in order and must not overlap, or pieces would be repeated. For
   * 'abcde' with a hit from 1 to 3 this gives a, bc struck out, then de from the last slice.
   */
  proofMarkup({ text, hits }: Proof): string {
    // Escaping comes first; the other way round the line breaks just put in would be escaped too.
    const plain = (part: string) => escape(part).replace(/\r?\n/g, '<br>');
    let at = 0;
    const marked = hits.map(({ start, end, phrase, fix }) => {
      const before = plain(text.slice(at, start));
      at = end;
      return `${before}<s>${plain(phrase)}</s><sup>${escape(fix)}</sup>`;
    });
    return marked.join('') + plain(text.slice(at));
  }

  proofReport({ text, words, hits, water, verdict }: Proof): string {
    const remarks = hits.map(({ phrase, fix }, index) => `${index + 1}. «${phrase}» -> ${fix}`);
    return textOfLines([
      "VESTRAND '99. ПРАВКА (28.12.1999)",
      rule,
      `Слов: ${words}. Штампов: ${hits.length}. Вода: ${water}%.`,
      `Вердикт: ${verdict}`,
      '',
      'ТЕКСТ:',
      text,
      '',
      'ЗАМЕЧАНИЯ РЕДАКТОРА:',
      ...(remarks.length > 0 ? remarks : ['Замечаний нет.']),
      rule,
      `${this.baseUrl}/editorial`,
    ]);
  }

  // ── Texts to keep ──

  articleText({ id, cat, date, author, desk, headline, lead, body, quote, facts }: Article): string {
    // flatMap puts an empty line after each paragraph, which also parts the last one from the
    // quote.
    return textOfLines([
      "VESTRAND '99. ЕЖЕДНЕВНАЯ ИНТЕРНЕТ-ГАЗЕТА",
      `${rubrics.find(({ key }) => key === cat)?.label ?? ''}, ${date}. ${author}, ${desk}`,
      rule,
      headline.toUpperCase(),
      '',
      lead,
      '',
      ...body.flatMap((paragraph) => [paragraph, '']),
      quote,
      '',
      'СПРАВКА:',
      ...facts.map(([key, value]) => `${key}: ${value}`),
      rule,
      `${this.baseUrl}/article?id=${id}`,
    ]);
  }

  cardText(card: Card): string {
    const { id, drawer, name, kind, look, year, rules, now: today } = card;
    return textOfLines([
      `VESTRAND '99. СПРАВОЧНАЯ, КАРТОЧКА ${cards.indexOf(card) + 1}`,
      `Ящик «${drawers.find((each) => each.id === drawer)?.label ?? ''}»`,
      rule,
      name.toUpperCase(),
      kind,
      '',
      `Как выглядит: ${look}`,
      '',
      `Что было в 1999 году: ${year}`,
      '',
      `Порядки: ${rules}`,
      '',
      `На 28 декабря: ${today}`,
      rule,
      `${this.baseUrl}/dossiers?id=${id}`,
    ]);
  }

  docFor(kind: string, id = '', parameters: Parameters = {}): { file: string; text: string } | undefined {
    if (kind === 'calc') return { file: 'BYUDZHET_DEKABR_1999.TXT', text: this.calcText(this.calcInput(parameters)) };
    if (kind === 'proof') return { file: 'PRAVKA_1999.TXT', text: this.proofReport(this.proofCheck(this.proofText)) };
    const article = kind === 'article' && articles.find((each) => each.id === id);
    if (article) return { file: article.file, text: this.articleText(article) };
    const card = kind === 'card' && cards.find((each) => each.id === id);
    return card ? { file: `KARTA_${card.id.toUpperCase()}.TXT`, text: this.cardText(card) } : undefined;
  }

  /** Answers the file's name; the notice tells whether it is really there. */
  saveDoc(kind: string, id = '', parameters: Parameters = {}): string | undefined {
    const document = this.docFor(kind, id, parameters);
    if (!document) return undefined;
    const name = saveText(document.file, document.text);
    this.notice = name
      ? `Файл ${name} лежит в папке «Мои документы».`
      : `Файл ${document.file} не записан. Проверьте, есть ли место на диске C:.`;
    return name ?? document.file;
  }

  // ── The wire ──

  filterWire({ cat = '', urgent, q = '' }: Parameters = {}): WireItem[] {
    // The query is one substring, not separate words: 'снег москва' matches just where the two
    // stand side by side. An empty query matches everything. Title, text and desk are searched as
    // one string.
    const words = q.trim().toLowerCase();
    return wire.filter(
      (item) =>
        (!cat || cat === 'all' || item.cat === cat) &&
        (urgent !== '1' || item.urgent) &&
        `${item.title} ${item.text} ${item.desk}`.toLowerCase().includes(words),
    );
  }

  lentaUrl({ cat = '', urgent, q = '' }: Parameters = {}): string {
    // Defaults are left out: rubric 'all' with urgent '1' and the query 'a b' gives
    // /lenta?urgent=1&q=a%20b, and no filters at all give a bare /lenta.
    const parts = [
      cat && cat !== 'all' && `cat=${encodeURIComponent(cat)}`,
      urgent === '1' && 'urgent=1',
      q && `q=${encodeURIComponent(q)}`,
    ].filter(Boolean);
    return `${this.baseUrl}/lenta${parts.length > 0 ? `?${parts.join('&')}` : ''}`;
  }

  // ── Pages ──

  pagesToSearch(): SitePage[] {
    return [
      ...articles.map(({ id, headline, lead, body }) => ({
        path: `/article?id=${id}`,
        title: `${headline} — Vestrand`,
        text: [lead, ...body].join(' '),
      })),
      ...cards.map(({ id, name, kind, look, year, rules }) => ({
        path: `/dossiers?id=${id}`,
        title: `${name}: справка — Vestrand`,
        text: `${kind}. ${look} ${year} ${rules}`,
      })),
      { path: '/lenta', title: 'Лента — Vestrand', text: wire.map(({ title, text }) => `${title}. ${text}`).join(' ') },
    ];
  }

  getPageTitle(address: string): string {
    const { path, parameters } = readAddress(address);
    const about =
      path === '/article'
        ? articles.find(({ id }) => id === parameters.id)?.headline
        : {
            '/lenta': 'Лента',
            '/dossiers': 'Справочная',
            '/economy': 'Что почём',
            '/editorial': 'Корректор',
            '/telegraph': 'Телеграммы',
            '/ready': 'Готов ли дом',
          }[path];
    return `${about ? `${about} | ` : ''}Vestrand '99`;
  }

  renderSite(address: string): string {
    const { path, parameters } = readAddress(address);
    // A path without a page and a page that answers undefined end alike, at '/missing' with the
    // path to print.
    const page = ownValue(pages, path)?.(this, parameters) ?? pages['/missing']?.(this, { path });
    const markup = renderFrame(this, page ?? '', path);
    // Cleared after the frame has printed it, so a notice shows on one rendering.
    this.notice = '';
    return markup;
  }

  // ── Under the hand ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    // The default is evaluated at each call, so again() keeps a notice set earlier and again(text)
    // replaces it.
    const again = (notice = this.notice) => {
      this.notice = notice;
      showAgain(this, this.shown);
    };
    const go = (address: string) => (browser && shownIn ? browser.navigate(shownIn, address) : again());
    const field = (name: string) => fieldText(container, `[name=${name}]`);
    const posted = (notice: string) => {
      window.soundSys?.playDing?.();
      again(notice);
    };
    /** Thanks only for what is really kept; otherwise the words stay in their form. */
    const print = (add: () => object | undefined, thanks: string) => {
      // The add methods answer an object even when the save fails, so storage is compared before
      // and after. A kept entry makes its list longer, so the two strings differ.
      const before = localStorage.getItem(this.userKey);
      if (!add()) return askFor(container, '[name=text]');
      if (localStorage.getItem(this.userKey) !== before) return posted(thanks);
      this.notice = 'Не напечатано: на диске нет места.';
      showAgainAsTyped(this, this.shown);
    };

    onPress(container, '[data-vestrand-view]', ({ dataset }) => {
      if (dataset.vestrandView === 'text') this.textOnly = !this.textOnly;
      else this.fontSize = Number(dataset.vestrandView);
      showAgainAsTyped(this, this.shown);
    });
    onPress(container, '[data-vestrand-save]', ({ dataset }) => {
      // 'article:x' splits into kind and id; 'calc' has no colon and gets an empty id. The
      // calculator's fields are read as they stand in the form, submitted or not, and docFor uses
      // them for 'calc' alone.
      const [kind = '', id = ''] = (dataset.vestrandSave ?? '').split(':');
      this.saveDoc(kind, id, { sum: field('sum'), profile: field('profile'), tariff: field('tariff') });
      showAgainAsTyped(this, this.shown);
    });
    onPress(container, '[data-vestrand-vote]', ({ dataset }) => {
      if (this.vote(dataset.vestrandVote ?? '')) posted('Голос учтён.');
    });
    onPress(container, '[data-vestrand-check]', ({ dataset }) => {
      const { vestrandCheck: key = '' } = dataset;
      const user = this.loadUser();
      this.saveUser({ ...user, checks: { ...user.checks, [key]: !user.checks[key] } });
      again();
    });
    onSubmit(container, '.vestrand-comment', ({ dataset: { article = '' } }) =>
      print(() => this.addComment(article, field('author'), field('text')), 'Отзыв поставлен в номер.'),
    );
    onSubmit(container, '.vestrand-telegram', () => {
      const [name, city, contact] = [field('name'), field('city'), field('contact')];
      const sent = { name, city, contact, rubric: field('rubric'), kind: field('kind'), text: field('text') };
      print(() => this.addTelegram(sent), 'Телеграмма принята. Стучим.');
    });
    onSubmit(container, '.vestrand-wire', () => {
      const isUrgent = container.querySelector<HTMLInputElement>('[name=urgent]')?.checked;
      go(this.lentaUrl({ cat: field('cat'), urgent: isUrgent ? '1' : '', q: (field('q') ?? '').trim() }));
    });
    onSubmit(container, '.vestrand-calc', () => {
      const { sum, profile, tariff } = this.calcInput({
        sum: field('sum'),
        profile: field('profile'),
        tariff: field('tariff'),
      });
      // calcInput has left a number, a known profile and one of two tariffs, so the parts go in
      // without encoding.
      go(`${this.baseUrl}/economy?sum=${sum}&profile=${profile}&tariff=${tariff}`);
    });
    onSubmit(container, '.vestrand-proof', () => {
      this.proofText = field('proof') ?? '';
      this.proofRun = true;
      again();
    });
  }
}

/**
 * Created as the module loads, which also sets up the hit counter. Windows that use this object
 * share its view, proof text and notice.
 */
export const vestrandSite = new VestrandSite();
