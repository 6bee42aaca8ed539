/*
 * Builds the pages of the wiki as HTML strings from an address, then brings them to life once they
 * stand in a container. An address becomes a view and parameters; the view picks either a list
 * page or a single article, whose content comes from the written articles or from the game's own
 * tables. Both kinds share one key, `view:id`, which links, amendments, talk and revisions all
 * use. What visitors write goes to storage and is read back on each rendering, so a change shows
 * as soon as the page is drawn again.
 */
import './velmora.css';
import { answersTo } from '#kits/sites/answers.ts';
import { fieldText } from '#kits/sites/entries.ts';
import { paintInTurn } from '#kits/sites/painted.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { isRecord, ownValue } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import type { LumewayCone, LumewayEngine } from '#shell/neighbours/lumeway98.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { type Shown, showAgain } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { asciiGrid, legend, mapStats } from './atlas.ts';
import { type Article, characterGroups, lumewayWikiData } from './data.ts';
import { lamp } from './lamp.ts';
import { answers } from './notes.ts';
import { paintCone, paintWardrobe } from './pictures.ts';
import { formatWikiText, type Markup, normText, treatiseBody } from './wiki-text.ts';

const base = siteAddress('velmora');
/**
 * Holds one amendment for each page id, so saving again replaces the earlier one.
 */
export const EDITS_KEY = 'orvane_velmora_edits';
/**
 * Holds a list of posts for each page id, newest first.
 */
export const TALK_KEY = 'orvane_velmora_talk';
const spoilerKey = 'orvane_velmora_spoilers';
/** The day on which the site has stopped. */
const today = '21.01.2000';
/**
 * The last resort of lastEdit for pages without a revision of their own; its date also serves the
 * cones.
 */
const firstRevision = { date: '09.12.1999', user: 'Тётка_с_нижней' };

export interface Amendment {
  pageId: string;
  author: string;
  text: string;
  date: string;
}
export interface TalkPost {
  user: string;
  date: string;
  text: string;
}

/**
 * Asked at each use and not kept, so a game that is set on the window after this module has loaded
 * is still found. Many callers below fall back to empty tables when it is absent.
 */
const engine = () => window.Lumeway98;
/**
 * The path is escaped here, but the text goes in as HTML because it may be a canvas. Callers must
 * escape plain text themselves.
 */
const link = (path: string, text: string, className = '') =>
  `<a${className && ` class="${className}"`} data-url="${escape(base + path)}">${text}</a>`;
/**
 * Leaves an empty canvas with a key such as `bust:ID`; the drawing waits until attachEvents hands
 * the key to paint.
 */
const art = (key: string, width: number, height: number) =>
  `<canvas data-art="${escape(key)}" width="${width}" height="${height}"></canvas>`;
/**
 * Trims before cutting, so leading blanks do not use up the allowance. Missing text becomes an
 * empty string, which the savers take as nothing written.
 */
const clean = (text: string | undefined, most: number) =>
  normText(text ?? '')
    .trim()
    .slice(0, most);

/**
 * The keys are paths and names of list pages at once, and their order is the order of the tabs. A
 * new key also needs an entry among the lists in page.
 */
const tabs = {
  home: 'Начало',
  chars: 'Попутчики',
  systems: 'Устройство',
  factions: 'Кто есть кто',
  atlas: 'Атлас',
  quests: 'Дела',
  themes: 'О чём это',
  artifacts: 'Вещи',
  recent: 'Правки',
} as const;
type Tab = keyof typeof tabs;
/**
 * Lights the tab an article belongs to, since a view such as `char` is not a tab itself.
 */
const tabOfView: Readonly<Record<string, Tab>> = {
  system: 'systems',
  faction: 'factions',
  world: 'factions',
  map: 'atlas',
  doc: 'atlas',
  char: 'chars',
  theme: 'themes',
  quest: 'quests',
  puzzle: 'quests',
  cone: 'artifacts',
  outfit: 'artifacts',
  pet: 'artifacts',
};
/**
 * The keys must match those of the themes in the data; their order is the order of the headings.
 */
const themeLists = { controllingIdeas: 'Главные мысли', antagonists: 'Начальники', motifs: 'Что повторяется' } as const;

/** Which foes belong to an article on who is who. */
const foesOf: Readonly<Record<string, string>> = {
  dashkins: 'dashkin',
  clerks: 'clerk',
  coats: 'coat',
  kettles: 'kettle',
  spiders: 'spider',
  forty: 'guard',
  papers: 'paper',
  sleepers: 'sleeper',
};

/** Velmora, the encyclopedia that passengers write for each other. One of them is wrong, reliably. */
export class VelmoraSite implements Site {
  readonly baseUrl = base;
  /**
   * Where the site was last attached. It is replaced by each call of attachEvents and read by keep
   * and by the redraw after a press.
   */
  private shown: Shown = {};
  /**
   * Handed to the text formatters so that links inside articles follow the same rules as links
   * built here. The functions ask the engine when they are called, not when the site is made.
   */
  private readonly markup: Markup = {
    base,
    resolve: (target) => this.resolve(target),
    isMap: (id) => Object.hasOwn(engine()?.MAPS ?? {}, id),
  };
  private readonly data = lumewayWikiData;

  // ── Articles ──

  private themes(): Article[] {
    // Joins the three theme lists into one, because a theme's address names only its id and not
    // the list it comes from.
    return Object.values(this.data.themes).flat();
  }
  /** The articles that somebody has written, by the view that shows them. */
  private articles(view: string): readonly Article[] {
    const { systems, factions, worlds, puzzles } = this.data;
    const lists: Readonly<Record<string, readonly Article[]>> = {
      system: systems,
      faction: factions,
      world: worlds,
      puzzle: puzzles,
      theme: this.themes(),
    };
    // A view without written articles gives an empty list, so callers may ask for any view without
    // checking first.
    return ownValue(lists, view) ?? [];
  }
  /** Those that the game's own tables give. */
  private table(view: string): Readonly<Record<string, { name?: string; title?: string }>> {
    // Without an engine the tables are undefined and the result is an empty record; the written
    // articles can still be listed then.
    const { CHARS, MAPS, DOCS, QUESTS, CONES, OUTFITS, PETS } = engine() ?? ({} as Partial<LumewayEngine>);
    const all = { char: CHARS, map: MAPS, doc: DOCS, quest: QUESTS, cone: CONES, outfit: OUTFITS, pet: PETS };
    return ownValue(all as Record<string, Record<string, object>>, view) ?? {};
  }
  /**
   * Also serves as the test of existence: undefined means there is no such page, and resolve, page
   * and search rely on that. The game's table is asked before the written articles.
   */
  private titleOf(view: string, id: string): string | undefined {
    const own = ownValue(this.table(view), id);
    return own ? normText(own.name ?? own.title) : this.articles(view).find((article) => article.id === id)?.title;
  }
  /** `char:sabrel` and the like. */
  private resolve(target: string): string | undefined {
    // Only the first colon separates the view; later ones are put back into the id, so `doc:a:b`
    // means the id `a:b`.
    const [view = '', ...rest] = target.split(':');
    const id = rest.join(':');
    if (!id || this.titleOf(view, id) === undefined) return undefined;
    // Maps live under the atlas tab and have their own parameter. renderSite turns that address
    // back into the view `map`.
    return view === 'map' ? `/atlas?map=${encodeURIComponent(id)}` : `/${view}?id=${encodeURIComponent(id)}`;
  }
  /**
   * A target that does not resolve still gives a link, to the front page, with the bare id as its
   * text. One stale id therefore does not break a whole list.
   */
  private to = (view: string, id: string, className = '') =>
    link(this.resolve(`${view}:${id}`) ?? '/', escape(this.titleOf(view, id) ?? id), className);

  totalArticleCount(): number {
    const count = (table: object) => Object.keys(table).length;
    // The seven table views and the five written ones do not overlap, so nothing is counted twice.
    // Without an engine this part is 0.
    const tables = ['char', 'map', 'doc', 'quest', 'cone', 'outfit', 'pet'].map((view) => count(this.table(view)));
    const lists = ['system', 'faction', 'world', 'puzzle', 'theme'].map((view) => this.articles(view).length);
    return [...tables, ...lists].reduce((sum, one) => sum + one, 0);
  }

  /**
   * Draws evenly over pages and not over views, so a view with more pages comes up more often. The
   * source of chance is a parameter, which lets a caller fix the result.
   */
  randomUrl(random = Math.random): string {
    const views = ['char', 'system', 'puzzle', 'cone', 'outfit', 'pet'];
    const all = views.flatMap((view) => [
      ...Object.keys(this.table(view)).map((id) => `/${view}?id=${id}`),
      ...this.articles(view).map(({ id }) => `/${view}?id=${id}`),
    ]);
    // With ten pages and a draw of 0.57 the index is 5. An empty list has nothing at index 0, and
    // the front page is used instead.
    return base + (all[Math.floor(random() * all.length)] ?? '/');
  }

  // ── What visitors write ──

  private edits(): Record<string, Amendment> {
    // Stored data may have any shape, so entries without a string as text are dropped one by one
    // and the others survive. Only the text is checked; author and date are taken as stored.
    return readStored<Record<string, Amendment>>(EDITS_KEY, {}, (_, stored) =>
      isRecord(stored)
        ? (Object.fromEntries(
            Object.entries(stored).filter(([, one]) => isRecord(one) && typeof one.text === 'string'),
          ) as Record<string, Amendment>)
        : {},
    );
  }
  amendment = (pageId: string): Amendment | undefined => ownValue(this.edits(), pageId);

  /**
   * Returns undefined both for empty text and for a failed write. keep tells the two apart when it
   * chooses its message.
   */
  saveCustomNote(pageId: string, author: string, text: string): Amendment | undefined {
    const entry = {
      pageId,
      author: clean(author, 32) || 'Безымянный_Гость',
      text: clean(text, 4000),
      date: today,
    };
    if (!entry.text) return undefined;
    // Spreads the stored notes first so that the new entry wins over an older one for the same
    // page and the other pages keep theirs.
    return writeStored(EDITS_KEY, { ...this.edits(), [pageId]: entry }) ? entry : undefined;
  }
  private dropNote(pageId: string): void {
    // Takes the one key out and writes back the rest; for a page without a note the same content
    // is written again.
    const { [pageId]: _, ...rest } = this.edits();
    writeStored(EDITS_KEY, rest);
  }

  private written(): Record<string, TalkPost[]> {
    // A page whose value is not a list is left out altogether. In a list, posts without a string
    // as text are filtered out, which may leave the page with an empty list.
    return readStored<Record<string, TalkPost[]>>(TALK_KEY, {}, (_, stored) =>
      isRecord(stored)
        ? Object.fromEntries(
            Object.entries(stored).flatMap(([page, posts]) =>
              Array.isArray(posts)
                ? [[page, posts.filter((post) => isRecord(post) && typeof post.text === 'string') as TalkPost[]]]
                : [],
            ),
          )
        : {},
    );
  }
  addTalkPost(pageId: string, author: string, text: string): TalkPost | undefined {
    const post = { user: clean(author, 32), date: today, text: clean(text, 1500) };
    if (!post.user || !post.text) return undefined;
    const all = this.written();
    const own = ownValue(all, pageId) ?? [];
    // The new post goes in front, which keeps the newest-first order that talk counts on.
    return writeStored(TALK_KEY, { ...all, [pageId]: [post, ...own] }) ? post : undefined;
  }
  /** Newest first, each with what a regular has said to it; then what was there before. */
  talk(pageId: string): TalkPost[] {
    const own = ownValue(this.written(), pageId) ?? [];
    // The answers are worked out from the oldest post to the newest, then turned round to match
    // the posts again. With posts C, B, A the texts go in as A, B, C, and after the second reverse
    // index 0 belongs to C once more.
    const said = answersTo(own.map(({ text }) => text).reverse(), answers).reverse();
    // An answer stands directly above its post, as the later of the two. Answers are not stored
    // but found anew each time, so they also count in the number on the talk tab.
    const held = own.flatMap((post, index) => {
      const answer = said[index];
      return answer ? [{ user: answer.author, date: today, text: answer.text }, post] : [post];
    });
    return [...held, ...(ownValue(this.data.talkSeed, pageId) ?? [])];
  }

  /**
   * The first source that knows the page wins: the visitor's amendment, the author of a cone's
   * note, the written revisions, then the fixed first revision. Talk posts do not count as edits.
   */
  lastEdit(pageId: string): { date: string; user: string } {
    const own = this.amendment(pageId);
    if (own) return { date: own.date, user: own.author };
    const [view, id] = pageId.split(':');
    // Cones are asked for separately because the revision list covers only themes, puzzles,
    // worlds, factions and systems.
    const cone = view === 'cone' && this.data.cones.find((one) => one.id === id);
    if (cone) return { date: firstRevision.date, user: cone.by };
    const revision = this.data.revisions.find(({ page }) => page === pageId);
    return revision ? { date: revision.date, user: revision.user } : firstRevision;
  }

  // ── Parts of pages ──

  navSectionFor(view: string): Tab | undefined {
    // A view that is neither a tab nor an article view, such as `search`, gives undefined, and no
    // tab is lit.
    return Object.hasOwn(tabs, view) ? (view as Tab) : ownValue(tabOfView, view);
  }
  /**
   * One flag for the whole site: opening a spoiler on one page opens those on all the others too.
   * Nothing stored means closed.
   */
  private isOpen = () => readStored(spoilerKey, { open: false }).open;
  /**
   * The inner text must be HTML already, while the title is escaped here. A closed block leaves
   * the inner text out of the page entirely, so opening it takes a new rendering and not just a
   * change of style.
   */
  spoilerBlock(id: string, title: string, inner: string): string {
    const isOpen = this.isOpen();
    return `<div class="vm-spoiler" id="${escape(id)}"><b>Сюжетный архив: ${escape(title)}</b> <button type="button" data-spoiler>${isOpen ? 'Скрыть' : 'Показать спойлер'}</button>${isOpen ? `<div>${inner}</div>` : ''}</div>`;
  }
  /**
   * Empty without an amendment, so it can be appended to any article. The text passes through the
   * wiki formatter, which is why visitors can write links in it.
   */
  renderUserAmendmentBox(pageId: string, route: string): string {
    const own = this.amendment(pageId);
    if (!own) return '';
    return `<div class="vm-own"><b>Пользовательское дополнение к статье (автор: ${escape(own.author)}, ${escape(own.date)})</b><p>${formatWikiText(own.text, this.markup)}</p>
      <p>${link(this.inMode(route, 'edit'), 'Изменить дополнение')} | <button type="button" data-drop="${escape(pageId)}">Сбросить к архивной версии</button></p></div>`;
  }
  /**
   * Picks the sign by what the route already has: `/char?id=sabrel` becomes
   * `/char?id=sabrel&mode=edit`.
   */
  private inMode = (route: string, mode: string) => `${route}${route.includes('?') ? '&' : '?'}mode=${mode}`;

  charGroups(groups = characterGroups): { key: string; title: string; ids: string[] }[] {
    // Every character still without a group. Each group takes its ids out of this set, so the
    // groups have to be worked through in order.
    const left = new Set(Object.keys(engine()?.CHARS ?? {}));
    return groups
      .map(({ key, title, ids }) => {
        // Deleting answers true only for an id that was still there, so one step drops both
        // repeats and ids the game does not have. A group without ids takes all that is left and
        // therefore has to come last.
        const own = [...(ids ?? left)].filter((id) => left.delete(id));
        return { key, title, ids: own };
      })
      .filter(({ ids }) => ids.length > 0);
  }

  galleryTable(ids: readonly string[]): string {
    const { CHARS = {}, PATHS = {}, ELEMENTS = {} } = engine() ?? {};
    const cells = ids.map((id) => {
      // An id the game does not know still gets a cell, with the id as its name and no stars.
      const { rarity = 0, path = '', elem = '' } = CHARS[id] ?? {};
      const to = `/char?id=${encodeURIComponent(id)}`;
      return `<td>${link(to, art(`bust:${id}`, 56, 56))}<br>${link(to, escape(normText(CHARS[id]?.name ?? id)))}<br><span class="vm-stars">${'*'.repeat(rarity)}</span><br><small>${PATHS[path]?.name ?? escape(path)}, ${ELEMENTS[elem]?.name ?? escape(elem)}</small></td>`;
    });
    // Fills the last row up to five cells: seven ids get three empty ones and make two rows. No
    // ids at all give a table without rows.
    while (cells.length % 5 > 0) cells.push('<td></td>');
    const rows = Array.from(
      { length: cells.length / 5 },
      (_, row) => `<tr>${cells.slice(row * 5, row * 5 + 5).join('')}</tr>`,
    );
    return `<table class="vm-gallery">${rows.join('')}</table>`;
  }

  /**
   * Fills the placeholders of a cone's template with its numbers. Without a template or numbers
   * the plain text is shown. The table is a parameter, so other cones than the engine's can be
   * passed in.
   */
  coneEffectHtml(id: string, cones: Readonly<Record<string, Partial<LumewayCone>>> = engine()?.CONES ?? {}): string {
    const { tpl, p, text } = cones[id] ?? {};
    if (!tpl || !p?.length) return escape(normText(text));
    // Escaping has to come first, because the replacement adds tags of its own that must stay
    // tags.
    return escape(normText(tpl)).replace(/#(\d)(%?)/g, (_, digit: string, unit: string) => {
      // The digit counts from 1 and picks a column, with one value from each row. For `#1%` the
      // rows [12.5] and [15] give `12,5/15%` in bold; if both held 15 it would be a plain `15%`.
      const values = p.map((row) => String(row[Number(digit) - 1] ?? '').replace('.', ','));
      return values.every((value) => value === values[0])
        ? `${values[0]}${unit}`
        : `<b class="vm-grows">${values.join('/')}${unit}</b>`;
    });
  }

  rewardText(reward: readonly string[]): string {
    const { CONES = {}, ITEMS = {} } = engine() ?? {};
    // Each reward is `kind:what`, and the number in front is only a rank for sorting. What follows
    // the colon is an amount, 1 if missing, except for a cone, where it is the cone's id.
    const parts = reward.map((one) => {
      const [kind = '', what = '1'] = one.split(':');
      if (kind === 'credits') return [0, `${what} кредитов`] as const;
      if (kind === 'jade') return [1, `${what} звёздного нефрита`] as const;
      if (kind === 'relics') return [2, `реликвия x${what}`] as const;
      if (kind === 'cone') return [3, `Световой конус «${CONES[what]?.name ?? what}»`] as const;
      return [4, `${ITEMS[kind]?.name ?? kind} x${what}`] as const;
    });
    // The sort is stable, so rewards of equal rank keep their order. `cone:ID` followed by
    // `credits:500` comes out with the credits first.
    return parts
      .sort(([one], [other]) => one - other)
      .map(([, text]) => normText(text))
      .join(', ');
  }

  petMood(
    { likes, fears, lazy }: { likes: readonly string[]; fears: readonly string[]; lazy: readonly string[] },
    character: string,
    { lazySleep, petSleep }: Readonly<Record<string, number>> = engine()?.TUNING ?? {},
  ): string {
    // The three lists are tested independently, so a character found in two of them gets both
    // sentences.
    const moods = [
      likes.includes(character) && 'Когда герой ведёт отряд, иногда мурлычет и ластится к нему.',
      fears.includes(character) && 'Держится на два шага позади, шипит и не даётся гладить.',
      lazy.includes(character) && `Засыпает уже через ${lazySleep} с без движения, а не через ${petSleep} с.`,
    ].filter(Boolean);
    // The character page recognises this fallback by its first word and hides it. If the wording
    // changes, the filter there has to change with it, and no other mood may begin with that word.
    return moods.join(' ') || 'Ведёт себя как с любым лидером.';
  }

  // ── Pages ──

  renderSite(address: string): string {
    const { path, parameters } = readAddress(address);
    // An atlas address with a map parameter is an article and not the list, so it gets the view
    // `map`. Without this the article would show the atlas table.
    const view = path === '/' ? 'home' : path === '/atlas' && parameters.map ? 'map' : path.slice(1);
    const tab = this.navSectionFor(view);
    const navigation = Object.entries(tabs).map(([id, name]) =>
      link(id === 'home' ? '/' : `/${id}`, name, id === tab ? 'is-here' : ''),
    );
    return `<div class="velmora"><div class="vm-top">${lamp}<div><b>Velmora</b><span>Энциклопедия Lumeway 98, которую пишут в дороге</span></div>
      <form class="vm-find"><input name="find" size="16" placeholder="Найти"> <button>Ищу</button></form></div>
      <div class="vm-tabs">${navigation.join('')}</div><div class="vm-page">${this.page(view, parameters)}</div>
      <div class="vm-foot">Статей: ${this.totalArticleCount()}. ${link('/random', 'Случайная страница')}. Пишите правду. Если вы Профессор, пишите как обычно.</div></div>`;
  }
  getPageTitle(address: string): string {
    const { path, parameters } = readAddress(address);
    // The root is not turned into `home` here: its view is empty, finds no name, and the title
    // stays plain `Velmora`.
    const view = path === '/atlas' && parameters.map ? 'map' : path.slice(1);
    // An article's own title goes first; list pages have no such title and fall back to the name
    // of their tab.
    const name = this.titleOf(view, parameters.id ?? parameters.map ?? '') ?? ownValue(tabs, view as Tab);
    return name ? `${name} - Velmora` : 'Velmora';
  }

  private page(view: string, parameters: Record<string, string>): string {
    // The entries are functions so that only the page asked for is built.
    const lists: Readonly<Record<string, () => string>> = {
      home: () => this.home(),
      // Calls page again with the drawn view. The draw yields an article view or `home`, never
      // `random`, so this goes only one level deep. The address stays as it is, and each rendering
      // draws anew.
      random: () => this.page(...this.readRandom()),
      search: () => this.search(parameters.q ?? ''),
      recent: () => this.recent(),
      chars: () =>
        `<h1>Попутчики</h1>${this.charGroups()
          .map(({ title, ids }) => `<h2>${title}</h2>${this.galleryTable(ids)}`)
          .join('')}`,
      systems: () => `<h1>Устройство</h1>${this.list('system')}`,
      factions: () => `<h1>Кто есть кто</h1>${this.list('faction')}<h2>Где это происходит</h2>${this.list('world')}`,
      themes: () =>
        `<h1>О чём это</h1>${(Object.keys(themeLists) as (keyof typeof themeLists)[])
          .map((list) => `<h2>${themeLists[list]}</h2>${this.listOf('theme', this.data.themes[list])}`)
          .join('')}`,
      quests: () => this.questsPage(),
      artifacts: () => this.artifactsPage(),
      atlas: () => this.atlasPage(),
    };
    const list = ownValue(lists, view);
    if (list) return list();
    // Maps carry their id in another parameter than the rest, as resolve writes it.
    const id = parameters.id ?? parameters.map ?? '';
    const title = this.titleOf(view, id);
    if (title === undefined) return this.missing();
    // Rests on the title found just above: resolve applies the same test to the same view and id.
    const route = this.resolve(`${view}:${id}`)!;
    const pageId = `${view}:${id}`;
    const { mode } = parameters;
    const modes = (
      [
        ['', 'Статья'],
        ['edit', 'Дополнить'],
        ['talk', `Обсуждение (${this.talk(pageId).length})`],
      ] as const
    ).map(([to, name]) => link(to ? this.inMode(route, to) : route, name, to === (mode ?? '') ? 'is-here' : ''));
    const { date, user } = this.lastEdit(pageId);
    // An unknown mode shows the article, with none of the three modes marked. The visitor's
    // amendment belongs to the article alone and is left out while editing or talking.
    const body =
      mode === 'edit'
        ? this.editForm(pageId)
        : mode === 'talk'
          ? this.talkPage(pageId)
          : this.articleBody(view, id) + this.renderUserAmendmentBox(pageId, route);
    return `<div class="vm-modes">${modes.join('')}</div><h1>${escape(title)}</h1>${body}<p class="vm-edited">Последняя правка: ${escape(date)}, ${escape(user)}</p>`;
  }
  private readRandom(): [string, Record<string, string>] {
    const { path, parameters } = readAddress(this.randomUrl());
    return [path === '/' ? 'home' : path.slice(1), parameters];
  }
  private missing(): string {
    return `<h1>Такой статьи нет</h1><p>Её ещё никто не написал. Может быть, она про вас. ${link('/', 'В начало')}.</p>`;
  }

  private listOf(view: string, articles: readonly Article[]): string {
    const rows = articles.map(
      ({ id, by, paragraphs }) =>
        `<li>${this.to(view, id)} <small>${escape(by)}</small><br>${escape(this.firstWords(paragraphs[0] ?? ''))}</li>`,
    );
    return `<ul class="vm-list">${rows.join('')}</ul>`;
  }
  private list = (view: string) => this.listOf(view, this.articles(view));
  /**
   * Cuts a paragraph to its first sentence for the lists. Links are reduced to their labels first,
   * since the result is escaped and not formatted: `See [[map:x|the hall]]. Go on.` becomes `See
   * the hall.`
   */
  private firstWords = (text: string) =>
    `${text
      .replace(/\[\[[^\]|]*\|([^\]]*)\]\]/g, '$1')
      .split(/(?<=[.!?]) /)
      .slice(0, 1)
      .join('')}`;

  private home(): string {
    const fresh = this.data.revisions.slice(0, 6).map(({ page, date, user }) => {
      const [view = '', id = ''] = page.split(':');
      return `<li>${this.to(view, id)} <small>${date}, ${escape(user)}</small></li>`;
    });
    // The front page counts on a system article with this id; renaming it in the texts means
    // changing it here as well.
    const day = this.data.systems.find(({ id }) => id === 'talk')!;
    return `<table class="vm-split"><tr><td><h1>Добро пожаловать, садитесь</h1>
      ${treatiseBody(['Здесь записано всё, что пассажиры узнали друг от друга по дороге. Где точно, там точно. Где нет, там написал [[system:energy|Профессор]], и мы его не удаляем: он старается.'], this.markup)}
      <h2>Статья дня: ${this.to('system', day.id)}</h2>${treatiseBody(day.paragraphs, this.markup)}
      <h2>Попутчик дня</h2>${this.galleryTable(['ilyena', 'pellin', 'sabrel', 'orlec', 'lutessa'])}</td>
      <td class="vm-side"><h2>Правила</h2><ol><li>Без имён, кто не назвался.</li><li>Конец дороги прятать под спойлер.</li><li>Профессора не дразнить.</li></ol>
      <h2>Свежие правки</h2><ul>${fresh.join('')}</ul><p>${link('/random', 'Куда-нибудь наугад')}</p></td></tr></table>`;
  }
  private recent(): string {
    // Visitors' amendments go above the written revisions. They bear the site's last day,
    // 21.01.2000, and the newest written revision is from the 20th, so the table starts with the
    // latest.
    const own = Object.values(this.edits()).map(({ pageId, date, author }) => ({ page: pageId, date, user: author }));
    const rows = [...own, ...this.data.revisions].map(({ page, date, user }) => {
      const [view = '', id = ''] = page.split(':');
      return `<tr><td>${escape(date)}</td><td>${this.to(view, id)}</td><td>${escape(user)}</td></tr>`;
    });
    return `<h1>Правки</h1><table class="vm-table">${rows.join('')}</table>`;
  }
  private search(query: string): string {
    const wanted = query.trim().toLowerCase();
    // Their order is the order of the results. A view missing here could not be found by
    // searching, even if its pages exist.
    const views = [
      'char',
      'system',
      'faction',
      'world',
      'theme',
      'puzzle',
      'quest',
      'map',
      'doc',
      'cone',
      'outfit',
      'pet',
    ];
    // Compares titles only, without regard to case. A blank query skips the search, as an empty
    // string is contained in every title and would list the whole wiki.
    const found = wanted
      ? views.flatMap((view) =>
          [...Object.keys(this.table(view)), ...this.articles(view).map(({ id }) => id)]
            .filter((id) => this.titleOf(view, id)?.toLowerCase().includes(wanted))
            .map((id) => `<li>${this.to(view, id)}</li>`),
        )
      : [];
    return `<h1>Поиск: ${escape(query)}</h1>${found.length > 0 ? `<ul>${found.join('')}</ul>` : '<p>Ничего похожего. Спросите у женщины с вишнями, она знает всех.</p>'}`;
  }

  private questsPage(): string {
    const { QUESTS } = engine()!;
    const list = (isMain: boolean) =>
      Object.entries(QUESTS)
        .filter(([, quest]) => (quest.isMain ?? false) === isMain)
        .map(([id, { about }]) => `<li>${this.to('quest', id)}<br>${escape(normText(about))}</li>`)
        .join('');
    return `<h1>Дела</h1><h2>Дорога</h2><ol class="vm-list">${list(true)}</ol><h2>По пути</h2><ul class="vm-list">${list(false)}</ul><h2>Головоломки</h2>${this.list('puzzle')}`;
  }
  private artifactsPage(): string {
    const { CONES, OUTFITS, PETS } = engine()!;
    // View and key are separate because the page and its picture may go by different names: an
    // outfit links to `outfit:ID` but is painted as `dressbust:ID`.
    const card = (view: string, key: string, id: string, width: number, height: number) =>
      `<div class="vm-card">${link(this.resolve(`${view}:${id}`)!, art(`${key}:${id}`, width, height))}<br>${this.to(view, id)}</div>`;
    return `<h1>Вещи</h1><h2>Питомцы</h2><div class="vm-cards">${Object.keys(PETS)
      .map((id) => card('pet', 'pet', id, 64, 64))
      .join('')}</div><h2>Одежда</h2><div class="vm-cards">${Object.keys(OUTFITS)
      .map((id) => card('outfit', 'dressbust', id, 64, 64))
      .join('')}</div><h2>Световые конусы</h2><div class="vm-cards">${Object.keys(CONES)
      .map((id) => card('cone', 'cone', id, 60, 84))
      .join('')}</div>`;
  }
  private atlasPage(): string {
    const { MAPS } = engine()!;
    const rows = Object.keys(MAPS).map((id) => {
      const { counts, dashkins } = mapStats(engine()!, id)!;
      const { npc, foe, doc, chest } = counts;
      return `<tr><td>${this.to('map', id)}</td><td>${npc}</td><td>${foe}${dashkins ? ` <small>(Дашкиных: ${dashkins})</small>` : ''}</td><td>${doc}</td><td>${chest}</td></tr>`;
    });
    return `<h1>Атлас</h1><p>Карты нарисованы буквами: так они весят меньше вишен.</p><table class="vm-table"><tr><th>Место</th><th>Людей</th><th>Боёв</th><th>Бумаг</th><th>Ящиков</th></tr>${rows.join('')}</table>`;
  }

  private articleBody(view: string, id: string): string {
    // Written articles are handled first, with their foes and spoiler; the views below take their
    // content from the game's tables.
    const own = this.articles(view).find((article) => article.id === id);
    if (own) {
      const { paragraphs, spoiler } = own;
      const hidden = spoiler
        ? this.spoilerBlock(`spoiler-${id}`, spoiler.title, treatiseBody(spoiler.paragraphs, this.markup))
        : '';
      return treatiseBody(paragraphs, this.markup) + this.foes(id) + hidden;
    }
    // page has already found a title for this id. As it is not a written article, the title came
    // from the engine's tables, so the engine and the entry are there when one of these runs.
    const pages: Readonly<Record<string, () => string>> = {
      char: () => this.character(id),
      map: () => this.map(id),
      doc: () => `<div class="vm-paper">${formatWikiText(normText(engine()!.DOCS[id]!.text), this.markup)}</div>`,
      quest: () => this.quest(id),
      cone: () => this.cone(id),
      outfit: () => {
        const { who, about } = engine()!.OUTFITS[id]!;
        return `<table class="vm-split"><tr><td>${art(`dress:${id}`, 144, 288)}</td><td><p>${escape(normText(about))}</p><p>Носит ${this.to('char', who)}.</p>${this.note(this.data.outfits, id)}</td></tr></table>`;
      },
      pet: () => this.pet(id),
    };
    return ownValue(pages, view)?.() ?? '';
  }
  private note(list: readonly { id: string; by: string; text: string }[], id: string): string {
    const note = list.find((one) => one.id === id);
    return note ? `<blockquote>${escape(note.text)}<br><small>${escape(note.by)}</small></blockquote>` : '';
  }
  private foes(id: string): string {
    // Decided by the article's id alone; an id without a family adds nothing to the page.
    const family = ownValue(foesOf, id);
    const { ENEMIES, ELEMENTS } = engine() ?? {};
    if (!family || !ENEMIES || !ELEMENTS) return '';
    // An empty list becomes a dash. The resist column avoids that by testing the length itself and
    // leaves its cell blank.
    const names = (list: readonly string[]) => list.map((elem) => ELEMENTS[elem]!.what).join(', ') || '-';
    const rows = Object.entries(ENEMIES)
      .filter(([, { g }]) => g.includes(family))
      .map(
        ([foe, { name, about, weak, resist }]) =>
          `<tr><td>${art(`foe:${foe}`, 56, 56)}</td><td><b>${name}</b><br>${escape(normText(about))}</td><td>Боится ${names(weak)}</td><td>${resist.length > 0 ? `Привык: ${names(resist)}` : ''}</td></tr>`,
      );
    return `<table class="vm-table">${rows.join('')}</table>`;
  }

  private character(id: string): string {
    const { CHARS, PATHS, ELEMENTS, SIGNATURES, OUTFITS, PETS, FUSIONS, summary } = engine()!;
    // What is left over after the named fields is the kit, from which the five abilities below are
    // read.
    const { rarity, path, elem, line, contact, ...kit } = CHARS[id]!;
    const rows = (
      [
        ['Атака', kit.basic],
        ['Навык', kit.skill],
        ['Техника', kit.ult],
        ['Талант', kit.talent],
        ['На карте', kit.tech],
      ] as const
    ).map(
      ([name, ability]) =>
        `<tr><th>${name}</th><td><b>${escape(normText(ability.name))}</b><br>${escape(normText(summary(ability, elem)))}</td></tr>`,
    );
    // Finds the fusions this character takes part in and links to the other half of each pair.
    const pairs = Object.values(FUSIONS)
      .filter(({ pair }) => pair.includes(id))
      .map(({ name, pair }) => `${this.to('char', pair.find((one) => one !== id)!)} («${name}»)`);
    const clothes = Object.keys(OUTFITS).filter((one) => OUTFITS[one]!.who === id);
    // Asks each pet for its view of this character and keeps only those with something particular
    // to say, recognised by not starting like the fallback of petMood.
    const moods = Object.entries(PETS)
      .map(([pet, about]) => [pet, this.petMood(about, id)] as const)
      .filter(([, mood]) => !mood.startsWith('Ведёт'));
    return `<table class="vm-info"><tr><td colspan="2">${art(`fig:${id}`, 96, 192)}</td></tr><tr><th>Звёзды</th><td class="vm-stars">${'*'.repeat(rarity)}</td></tr><tr><th>Путь</th><td>${PATHS[path]?.name}</td></tr><tr><th>Стихия</th><td>${ELEMENTS[elem]?.name}</td></tr>${SIGNATURES[id] ? `<tr><th>Конус</th><td>${this.to('cone', SIGNATURES[id])}</td></tr>` : ''}</table>
      ${treatiseBody([normText(line)], this.markup)}<h2>Что умеет</h2><table class="vm-table">${rows.join('')}</table>
      <h2>Как разговаривает</h2><p>${contact.map(({ name }) => escape(normText(name))).join(', ')}.</p>
      ${pairs.length > 0 ? `<h2>Вдвоём</h2><p>${pairs.join(', ')}</p>` : ''}
      ${clothes.length > 0 ? `<h2>Во что одевается</h2><p>${clothes.map((one) => this.to('outfit', one)).join(', ')}</p>` : ''}
      ${moods.length > 0 ? `<h2>Что думают питомцы</h2><ul>${moods.map(([pet, mood]) => `<li>${this.to('pet', pet)}: ${mood}</li>`).join('')}</ul>` : ''}`;
  }
  private map(id: string): string {
    const game = engine()!;
    const { counts, dashkins, docs } = mapStats(game, id)!;
    const signs = Object.entries(legend).map(([sign, text]) => `<b>${escape(sign)}</b> ${text}`);
    return `<pre class="vm-grid">${escape(asciiGrid(game, game.MAPS[id]!).join('\n'))}</pre><p class="vm-legend">${signs.join('&nbsp;&nbsp; ')}</p>
      <p>Людей: ${counts.npc}. Боёв: ${counts.foe}, из них с Дашкиными: ${dashkins}. Ящиков: ${counts.chest}. Самоваров: ${counts.anchor}. Дверей: ${counts.exit}.</p>
      ${docs.length > 0 ? `<h2>Что здесь написано</h2><ul>${docs.map((doc) => `<li>${this.to('doc', doc)}</li>`).join('')}</ul>` : ''}`;
  }
  private quest(id: string): string {
    const { about, steps, reward } = engine()!.QUESTS[id]!;
    // The steps give away the solution, so they go into the spoiler block, while the description
    // and the reward stay open.
    const list = steps.map(
      ({ text, map }) => `<li>${escape(normText(text))} <small>${this.to('map', map)}</small></li>`,
    );
    return `${treatiseBody([normText(about)], this.markup)}${this.spoilerBlock(`spoiler-${id}`, 'как это делается', `<ol>${list.join('')}</ol>`)}<p><b>За это дают:</b> ${escape(this.rewardText(reward))}</p>`;
  }
  private cone(id: string): string {
    const { rarity, path, text } = engine()!.CONES[id]!;
    // Signatures lead from character to cone, so the owner is looked up backwards. Only the first
    // match is named, and a cone without an owner leaves the line out.
    const owner = Object.entries(engine()!.SIGNATURES).find(([, cone]) => cone === id);
    return `<table class="vm-split"><tr><td>${art(`cone:${id}`, 200, 280)}</td><td><p><span class="vm-stars">${'*'.repeat(rarity)}</span> ${engine()!.PATHS[path]?.name}</p><p><i>${escape(normText(text))}</i></p><p>${this.coneEffectHtml(id)}</p>${owner ? `<p>Светит тому, кого зовут ${this.to('char', owner[0])}.</p>` : ''}${this.note(this.data.cones, id)}</td></tr></table>`;
  }
  private pet(id: string): string {
    const { PETS, CHARS } = engine()!;
    const pet = PETS[id]!;
    // A character may stand in more than one list. Comparing with the first index keeps one line
    // for each, and petMood joins the sentences in it; ids unknown to the game are dropped.
    const moods = [...pet.likes, ...pet.fears, ...pet.lazy]
      .filter((one, index, all) => CHARS[one] && all.indexOf(one) === index)
      .map((one) => `<li>${this.to('char', one)}: ${this.petMood(pet, one)}</li>`);
    return `<table class="vm-split"><tr><td>${art(`petstage:${id}`, 320, 180)}</td><td><p>${escape(normText(pet.about))}</p>${this.note(this.data.pets, id)}</td></tr></table><h2>Кто ведёт отряд</h2><ul>${moods.join('')}</ul>`;
  }

  private editForm(pageId: string): string {
    const own = this.amendment(pageId);
    // The form carries its page id, which is how keep knows what to save. The length limits match
    // those in saveCustomNote, and the fields start with the present amendment, so saving changes
    // it instead of starting over.
    return `<form class="vm-form" data-edit="${escape(pageId)}"><p>Дополнение встанет под статьёй. Ссылка пишется так: <code>[[char:sabrel|Сабрель]]</code>.</p><p><input name="author" maxlength="32" placeholder="Безымянный_Гость" value="${escape(own?.author ?? '')}"></p>
      <p><textarea name="text" rows="10" maxlength="4000">${escape(own?.text ?? '')}</textarea></p><p><button>Сохранить</button> <span class="vm-error"></span></p></form>`;
  }
  private talkPage(pageId: string): string {
    const posts = this.talk(pageId).map(
      ({ user, date, text }) =>
        `<div class="vm-post"><b>${escape(user)}</b> <small>${escape(date)}</small><p>${formatWikiText(normText(text), this.markup)}</p></div>`,
    );
    // A different data attribute from the edit form's lets one handler serve both.
    return `<form class="vm-form" data-talk="${escape(pageId)}"><p><input name="author" maxlength="32" placeholder="Кто говорит"></p><p><textarea name="text" rows="4" maxlength="1500"></textarea></p><p><button>Сказать</button> <span class="vm-error"></span></p></form>${posts.join('') || '<p>Здесь пока молчат.</p>'}`;
  }

  // ── What the pages do ──

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Has to come before anything is pressed or sent, since the redraw and keep read it. The
    // container must already hold the rendered page: the canvases and the anchor are looked for in
    // it.
    this.shown = { window: shownIn, container, browser };
    const again = () => showAgain(this, this.shown);
    onPress(container, '[data-spoiler]', () => {
      // Stores the opposite of the present state, then draws the page again, because a closed
      // block has no text in it to reveal.
      writeStored(spoilerKey, { open: !this.isOpen() });
      again();
    });
    onPress(container, '[data-drop]', ({ dataset }) => {
      this.dropNote(dataset.drop!);
      again();
    });
    onSubmit(container, '.vm-find', () => {
      const query = fieldText(container, '[name=find]')?.trim();
      // A blank query or a missing browser leaves the page as it is.
      if (query) browser?.navigate(shownIn, `${base}/search?q=${encodeURIComponent(query)}`);
    });
    onSubmit(container, '.vm-form', (form) => this.keep(form, again));
    paintInTurn(container, (key, canvas) => this.paint(key, canvas));
    const { fragment } = readAddress(browser?.currentUrl ?? '');
    if (fragment) scrollToAnchor(container, fragment);
  }
  private keep(form: HTMLFormElement, again: () => void): void {
    const { edit, talk } = form.dataset;
    const [author = '', text = ''] = ['author', 'text'].map((name) => fieldText(form, `[name=${name}]`));
    // An edit form has its page id in `edit`; any other form of this class is a talk form and must
    // have one in `talk`.
    const isKept = edit ? this.saveCustomNote(edit, author, text) : this.addTalkPost(talk!, author, text);
    if (!isKept) {
      // Nothing was kept. If the required fields were filled in, only the write can have failed;
      // otherwise the message asks for what is missing. An edit needs text alone, a post needs a
      // name too.
      const isWhole = text.trim() && (edit || author.trim());
      form.querySelector('.vm-error')!.textContent = isWhole
        ? 'Не сохранилось: на диске нет места.'
        : edit
          ? 'Сначала напишите что-нибудь.'
          : 'Нужны имя и слова.';
    } else if (edit && this.shown.browser && this.shown.window) {
      // After an edit the browser goes to the plain article, where the amendment can be seen. A
      // talk post, or an edit without a browser, draws the present page again.
      const [view = '', id = ''] = edit.split(':');
      this.shown.browser.navigate(this.shown.window, base + this.resolve(`${view}:${id}`)!);
    } else again();
  }
  /**
   * Returns a picture for the caller to draw, or undefined when there is none or when the painter
   * works on the canvas itself.
   */
  private paint(key: string, canvas: HTMLCanvasElement): CanvasImageSource | undefined {
    const [kind, id = ''] = key.split(':');
    const { Gfx } = engine() ?? {};
    if (!Gfx) return undefined;
    if (kind === 'bust') return Gfx.bustCanvas(id, canvas.width);
    if (kind === 'fig') return Gfx.figureCard(id, 2);
    if (kind === 'foe') return Gfx.foeCanvas(id);
    // Not waited for: the cone appears when its picture is ready, and paintCone catches a failed
    // load itself.
    if (kind === 'cone') void paintCone(canvas, id);
    else paintWardrobe(canvas, key);
    return undefined;
  }

  /**
   * Offers the written articles alone, not the game's tables. The text leaves out the spoilers, so
   * a search elsewhere cannot give them away.
   */
  pagesToSearch(): readonly SitePage[] {
    return ['system', 'faction', 'world', 'puzzle', 'theme'].flatMap((view) =>
      this.articles(view).map(({ id, title, paragraphs }) => ({
        path: this.resolve(`${view}:${id}`)!,
        title: `${title} (Velmora)`,
        text: paragraphs.join(' '),
      })),
    );
  }
}

/** Brings an element of the page to the top of the browser's frame. */
export function scrollToAnchor(container: HTMLElement, anchor: string): void {
  // Compares ids as strings instead of building a selector, so an anchor with unusual characters
  // needs no escaping.
  const element = [...container.querySelectorAll<HTMLElement>('[id]')].find(({ id }) => id === anchor);
  if (!element) return;
  // The distance as seen now, so it is added to the present scroll position. With the element at
  // 300, the container at 100 and a scroll of 50 the result is 246, which leaves four pixels above
  // the element.
  const top = element.getBoundingClientRect().top - container.getBoundingClientRect().top;
  container.scrollTop += top - 4;
}

/**
 * One instance serves every window, and it remembers only the one attached last.
 */
export const velmoraSite = new VelmoraSite();
