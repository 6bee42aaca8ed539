import { twoDigits } from '#lib/clock-text.ts';
import { ownValue } from '#lib/records.ts';
import './knowlary.css';
import { saveText, tell } from '#kits/sites/documents.ts';
import { askFor, fieldText } from '#kits/sites/entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { readStored, writeStored, writeText } from '#lib/stored.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { i18n } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import type { Article, Comment, Content, WikiLanguage } from './article.ts';
import { linkify, parseWikitext, plainText, renderBlocks } from './markup.ts';
import { renderPage } from './page.ts';
import { articleTable } from './table.ts';

const languageKey = 'orvane_knowlary_lang';
const talkKey = 'orvane_knowlary_talk_v1';
const editsKey = 'orvane_knowlary_edits_v1';
const editTimesKey = 'orvane_knowlary_edit_times_v1';
const fallbackId = 'orvane98';

export type Tab = 'read' | 'edit' | 'talk' | 'search';
const tabs: readonly string[] = ['read', 'edit', 'talk', 'search'] satisfies Tab[];

const months = {
  ru: 'января февраля марта апреля мая июня июля августа сентября октября ноября декабря'.split(' '),
  en: 'January February March April May June July August September October November December'.split(' '),
};

/** The machine's language, until the visitor has chosen one here. */
function preferredLanguage(): WikiLanguage {
  const chosen = localStorage.getItem(languageKey);
  return chosen === 'en' || chosen === 'ru' ? chosen : i18n.getLanguage();
}

const recordUnder = <T>(key: string): Record<string, T> =>
  readStored<Record<string, T>>(key, {}, (empty, stored) => Object.assign(empty, Object(stored)));

export class KnowlarySiteEngine implements Site {
  readonly baseUrl = siteAddress('knowlary');
  currentLang = preferredLanguage();
  activeArticleId = 'main';
  activeTab: Tab = 'read';
  searchQuery = '';
  /** What was looked for last: whoever goes back to the results finds them. */
  private lastQuery = '';
  isTocHidden = false;
  previewWikitext: string | null = null;
  /** The article stands in place of the visitor's own version of it. */
  showsOriginal = false;

  constructor() {
    this.initStorage();
    i18n.addListener(() => {
      this.currentLang = preferredLanguage();
    });
  }

  initStorage(): void {
    for (const key of [talkKey, editsKey]) if (localStorage.getItem(key) === null) writeStored(key, {});
  }

  // ── Articles ──

  getArticles = (): Record<string, Article> => articleTable;

  /** Each article once, by the first id under which it is found. */
  uniqueArticles = (): string[] => {
    const ids = Object.keys(articleTable);
    return ids.filter((id) => this.uniqueIdOf(id) === id);
  };

  /** The id under which an article stands in the lists; it may have others. */
  uniqueIdOf = (id: string): string =>
    Object.keys(articleTable).find((first) => articleTable[first] === articleTable[id]) ?? id;

  /** In the language shown, else in Russian or whatever there is. */
  contentOf(id: string): Content | undefined {
    const article = this.getArticles()[id];
    return article?.[this.currentLang] ?? article?.ru ?? article?.en;
  }

  linkify = (markup: string): string =>
    linkify(markup, {
      exists: (id) => id === 'main' || id in this.getArticles(),
      deadTitle: this.currentLang === 'en' ? 'This article has not been written yet' : 'Статья ещё не написана',
    });
  renderBlocks = (markup: string): string => renderBlocks(markup, this.linkify);
  parseWikitext = (wikitext: string): string => parseWikitext(wikitext, this.linkify);

  /** In both languages, that of the machine first. */
  pagesToSearch(): SitePage[] {
    const own = i18n.getLanguage();
    const pagesIn = (language: WikiLanguage) =>
      this.uniqueArticles().flatMap((id) => {
        const article = this.getArticles()[id]?.[language];
        if (!article) return [];
        const { title, lead, sections } = article;
        const text = [lead, ...sections.map((section) => `${section.title}. ${section.content}`)]
          .map(plainText)
          .join(' ');
        const path = `/wiki/${id}${language === own ? '' : `?lang=${language}`}`;
        return [{ path, title: `${title} — Knowlary`, about: plainText(lead).slice(0, 160), text }];
      });
    return own === 'en' ? [...pagesIn('en'), ...pagesIn('ru')] : [...pagesIn('ru'), ...pagesIn('en')];
  }

  wordCount(): number {
    return this.uniqueArticles().reduce((sum, id) => {
      const content = this.getArticles()[id]?.[this.currentLang];
      if (!content) return sum;
      const text = [content.lead, ...content.sections.map((section) => section.content)].map(plainText).join(' ');
      return sum + (text.match(/[A-Za-zА-Яа-яЁё0-9]+/g)?.length ?? 0);
    }, 0);
  }

  articleText(content: Content): string {
    const sections = content.sections.flatMap(({ title, content: text }) => [
      title.toUpperCase(),
      '-'.repeat(title.length),
      plainText(text),
      '',
    ]);
    const notes = (content.references ?? []).map((text, index) => `[${index + 1}] ${plainText(text)}`);
    const lines = [content.title.toUpperCase(), '='.repeat(content.title.length), '', plainText(content.lead), ''];
    return [...lines, ...sections, ...notes, '', `Knowlary, ${this.baseUrl}`].join('\n').replace(/\n/g, '\r\n');
  }

  // ── What visitors add ──

  getTalk(id: string): Comment[] {
    const list = ownValue(recordUnder<Comment[]>(talkKey), id);
    return Array.isArray(list) ? list : [];
  }

  saveTalkComment(id: string, comment: Comment): boolean {
    return writeStored(talkKey, { ...recordUnder<Comment[]>(talkKey), [id]: [...this.getTalk(id), comment] });
  }

  getUserEdit(id: string, language: WikiLanguage): string | null {
    const edit = ownValue(recordUnder<string>(editsKey), `${id}_${language}`);
    return typeof edit === 'string' ? edit : null;
  }

  saveUserEdit(id: string, language: WikiLanguage, wikitext: string): boolean {
    const key = `${id}_${language}`;
    if (!writeStored(editsKey, { ...recordUnder<string>(editsKey), [key]: wikitext })) return false;
    writeStored(editTimesKey, { ...recordUnder<number>(editTimesKey), [key]: Date.now() });
    return true;
  }

  /** What the visitor has written in the language shown, the newest first. */
  editedArticles(): { id: string; date: string }[] {
    const times = recordUnder<number>(editTimesKey);
    const ending = `_${this.currentLang}`;
    return Object.keys(recordUnder<string>(editsKey))
      .filter((key) => key.endsWith(ending))
      .toSorted((one, other) => (ownValue(times, other) ?? 0) - (ownValue(times, one) ?? 0))
      .map((key) => key.slice(0, -ending.length))
      .map((id) => ({ id, date: this.editDateOf(id, this.currentLang) }));
  }

  /** Articles that nobody but the visitor has written. */
  ownArticles = (): string[] =>
    this.editedArticles()
      .map(({ id }) => id)
      .filter((id) => !(id in this.getArticles()));

  /** When the visitor's version was written, in words. */
  editDateOf(id: string, language: WikiLanguage): string {
    const time = ownValue(recordUnder<number>(editTimesKey), `${id}_${language}`);
    return time ? this.formatEditDate(new Date(time)) : '';
  }

  formatEditDate(date: Date): string {
    const month = months[this.currentLang][date.getMonth()];
    const time = `${twoDigits(date.getHours())}:${twoDigits(date.getMinutes())}`;
    return this.currentLang === 'en'
      ? `${month} ${date.getDate()}, ${date.getFullYear()}, ${time}`
      : `${date.getDate()} ${month} ${date.getFullYear()}, ${time}`;
  }

  // ── The page ──

  private follow(address: string): void {
    const { path, parameters } = readAddress(address);
    // Pages written in English lead to English articles, until the visitor says otherwise.
    if (parameters.lang === 'en' || parameters.lang === 'ru') this.currentLang = parameters.lang;
    const id = /^\/wiki\/(.+)$/.exec(path)?.[1] ?? 'main';
    if (id !== this.activeArticleId) {
      this.showsOriginal = false;
      this.previewWikitext = null; // It would stand in the edit area of the next article, and be saved there.
    }
    this.activeArticleId = id;
    this.activeTab = (tabs.includes(parameters.tab ?? '') ? parameters.tab : 'read') as Tab;
    if (this.activeTab === 'search') this.searchQuery ||= this.lastQuery;
  }

  renderSite(address: string): string {
    this.follow(address);
    return renderPage(this);
  }

  getPageTitle(address: string): string {
    this.follow(address);
    const title = this.contentOf(this.activeArticleId)?.title;
    return title ? `${title} — Knowlary` : 'Knowlary';
  }

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    const voyant = browser ?? window.appVoyant;
    const english = this.currentLang === 'en';
    const goToPage = (id: string, tab: Tab = 'read', query = '') => {
      this.activeArticleId = id;
      this.activeTab = tab;
      this.searchQuery = query;
      this.lastQuery = query || this.lastQuery;
      this.previewWikitext = null;
      window.soundSys?.playClick();
      const path = encodeURIComponent(id).replaceAll('%3A', ':');
      voyant?.navigate(shownIn, `${this.baseUrl}/wiki/${path}${tab === 'read' ? '' : `?tab=${tab}`}`);
    };
    const again = () => {
      const top = container.scrollTop;
      voyant?.renderPage(shownIn, voyant.currentUrl);
      container.scrollTop = top;
    };

    onPress(container, '[data-wiki-page]', ({ dataset }) => goToPage(dataset.wikiPage ?? 'main'));
    onPress(container, '[data-wiki-talk]', ({ dataset }) => goToPage(dataset.wikiTalk ?? 'main', 'talk'));
    onPress(container, '[data-wiki-write]', ({ dataset }) => goToPage(dataset.wikiWrite ?? 'main', 'edit'));
    onPress(container, '[data-wiki-tab]', ({ dataset }) => goToPage(this.activeArticleId, dataset.wikiTab as Tab));
    onPress(container, '.knowlary-toc-toggle', () => {
      this.isTocHidden = !this.isTocHidden;
      again();
    });
    onPress(container, '.knowlary-original', () => {
      this.showsOriginal = !this.showsOriginal;
      again();
    });
    onPress(container, '.knowlary-random', () => {
      const ids = this.uniqueArticles();
      goToPage(ids[Math.floor(Math.random() * ids.length)] ?? fallbackId);
    });
    onPress(container, '.knowlary-lang', () => {
      this.currentLang = english ? 'ru' : 'en';
      writeText(languageKey, this.currentLang);
      goToPage(this.activeArticleId, this.activeTab, this.searchQuery);
    });

    const query = () => (fieldText(container, '.knowlary-search-input') ?? '').trim();
    const search = () => query() && goToPage(this.activeArticleId, 'search', query());
    const goToArticle = () => {
      const wanted = query().toLowerCase();
      if (!wanted) return;
      const ids = this.uniqueArticles();
      const found =
        wanted in this.getArticles() ? wanted : ids.find((id) => this.contentOf(id)?.title.toLowerCase() === wanted);
      if (found) goToPage(found);
      else search();
    };
    onPress(container, '.knowlary-search-go', goToArticle);
    onPress(container, '.knowlary-search-find', search);
    container.querySelector('.knowlary-search')?.addEventListener('submit', goToArticle);

    onPress(container, '.knowlary-save', () => this.saveArticle());
    this.attachTalk(container, () => goToPage(this.activeArticleId, 'talk'));
    this.attachEditing(
      container,
      () => goToPage(this.activeArticleId),
      () => goToPage(this.activeArticleId, 'edit'),
    );
  }

  private saveArticle(): void {
    const id = this.activeArticleId in this.getArticles() ? this.activeArticleId : fallbackId;
    const content = this.contentOf(id);
    const file = `Knowlary_${this.activeArticleId}.txt`;
    if (!content) return;
    const name = saveText(file, this.articleText(content));
    if (name) {
      tell(
        'Knowlary',
        `Статья <b>${escape(content.title)}</b> успешно сохранена в файл <b>${escape(name)}</b> в папку «Мои документы»!`,
      );
    } else tell('Knowlary', 'Статью не удалось сохранить: на диске нет места.', 'error');
  }

  private attachTalk(container: HTMLElement, showTalk: () => void): void {
    onPress(container, '.knowlary-talk-send', () => {
      const field = (id: string) => fieldText(container, `#talk-input-${id}`)?.trim();
      const message = field('message')?.slice(0, 1500);
      if (!message) {
        askFor(container, '#talk-input-message');
        return;
      }
      const comment = {
        author: (field('author') ?? 'Knowlaryan98').slice(0, 60),
        subject: (field('subject') ?? 'Предложение').slice(0, 100),
        message,
        date: new Date().toLocaleString(),
      };
      if (!this.saveTalkComment(this.activeArticleId, comment)) return;
      window.soundSys?.playDing();
      showTalk();
    });
  }

  private attachEditing(container: HTMLElement, showArticle: () => void, showEditing: () => void): void {
    const written = () => fieldText(container, '.knowlary-edit-area') ?? '';
    onPress(container, '.knowlary-edit-save', () => {
      const id = this.activeArticleId;
      if (!this.saveUserEdit(id, this.currentLang, written())) {
        tell('Knowlary', 'Правку не удалось сохранить: на диске нет места.', 'error');
        return;
      }
      window.soundSys?.playDing();
      this.showsOriginal = false;
      tell('Knowlary', `Ваша правка статьи <b>${escape(id)}</b> успешно сохранена в базе данных Knowlary!`);
      showArticle();
    });
    onPress(container, '.knowlary-edit-preview', () => {
      const wikitext = written();
      const box = container.querySelector<HTMLElement>('.knowlary-preview-box');
      if (!box) showEditing();
      this.previewWikitext = wikitext;
      if (!box) return;
      box.hidden = false;
      box.innerHTML = `<b>Предварительный просмотр / Live Preview:</b>${this.parseWikitext(wikitext)}`;
      box.scrollIntoView({ behavior: 'smooth' });
    });
  }
}

export const knowlarySite = new KnowlarySiteEngine();
