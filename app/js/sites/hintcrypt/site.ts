/*
 * Serves a site of game codes as HTML strings, with a catalogue, a page for each game, a list of
 * myths and a search. An address is parsed into a route, the route picks one body, and renderSite
 * places it between the shared navigation and side column. The same game data also feeds the plain
 * text sheets, which are saved as documents and handed to the site search. Presses find their game
 * again through the id written into the button.
 */
import './hintcrypt.css';
import { type CodeBlock, codeKinds, type GameCodes } from '#kits/games/desktop/codes.ts';
import { plainFileName, saveText, tell, textOfLines } from '#kits/sites/documents.ts';
import { fieldText } from '#kits/sites/entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { storeRoad, takeStoreRoad } from '#kits/sites/store-button.ts';
import { escape } from '#lib/escape.ts';
import { gameManager } from '#shell/catalogue.ts';
import { webGif } from '#shell/icons.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { games, myths } from './games.ts';

type View = 'home' | 'game' | 'myths' | 'search' | 'missing';
/**
 * The id is empty unless the path has the form of a game page, and it is kept even when no such
 * game exists. Without a query, q is empty.
 */
interface Route {
  view: View;
  id: string;
  q: string;
}

const baseUrl = siteAddress('hintcrypt');
/**
 * The label goes in as markup, so callers must escape plain text themselves, as gameLink does with
 * titles.
 */
const link = (path: string, label: string) => `<a data-url="${baseUrl}${path}">${label}</a>`;
/**
 * Removes tags for the text sheets: a bold word keeps its letters and loses its marks. Entities
 * are not decoded.
 */
const plain = (markup: string) => markup.replace(/<[^>]*>/g, '');
/**
 * The keys must match the shelf of the games, and their order is the order of the tables on the
 * home page.
 */
const shelves = {
  pc: 'Компьютер',
  pad: 'Приставки и картриджи',
  office: 'Игры на работе',
  system: 'Сама система',
} as const;

/**
 * String.raw keeps the backslashes of the drawing, which a normal template would read as escapes.
 * The first line break only lets the drawing start on its own line and is cut off in renderSite.
 */
const banner = String.raw`
 _   _ _       _                        _
| | | (_)_ __ | |_  ___ _ __ _   _ _ __| |_
| |_| | | '_ \| __|/ __| '__| | | | '_ \ __|
|  _  | | | | | |_| (__| |  | |_| | |_) | |_
|_| |_|_|_| |_|\__|\___|_|   \__, | .__/ \__|
      ^ ^ v v < > < > [B]    |___/|_|  [A]`;

export class HintcryptSite implements Site {
  readonly baseUrl = baseUrl;
  /** Pages shown since the machine was started. */
  visitor = 31337;
  private readonly findGame = (id: string): GameCodes | undefined => games.find((game) => game.id === id);

  /**
   * A known game wins over the fixed paths. /pc/gravemark.html gives the view game if that id is
   * listed; with an unlisted id the view is missing.
   */
  parseUrl(address: string): Route {
    const { path, parameters } = readAddress(address);
    const { q = '' } = parameters;
    // When the pattern does not match, the empty array stands in and id falls back to an empty
    // string.
    const [, id = ''] = /^\/pc\/([\w-]+)\.html$/.exec(path) ?? [];
    const views: Record<string, View> = { '/': 'home', '/myths.html': 'myths', '/search.html': 'search' };
    // hasOwn lets only the three listed paths through. After it the lookup has a value, so the
    // fallback to home is there for the type checker.
    const view = this.findGame(id) ? 'game' : Object.hasOwn(views, path) ? (views[path] ?? 'home') : 'missing';
    // The form already stops at 40 characters, but an address can be entered with a longer query.
    return { view, id, q: q.slice(0, 40) };
  }

  /**
   * The whole sheet is the search text, so a game can be found by a code as well as by its title.
   */
  pagesToSearch(): SitePage[] {
    return games.map((game) => ({
      path: `/pc/${game.id}.html`,
      title: `${game.title}: коды — Hintcrypt`,
      text: this.gameTextFile(game),
    }));
  }

  /**
   * Pages without a game, whether home, myths, search or missing, share one title.
   */
  getPageTitle(address: string): string {
    const game = this.findGame(this.parseUrl(address).id);
    return game ? `${game.title}: коды — Hintcrypt` : 'Hintcrypt: коды и секреты';
  }

  renderSite(address: string): string {
    // Raised before the side column is built, so the first page shows 31338. Showing the same page
    // again counts too.
    this.visitor++;
    const route = this.parseUrl(address);
    // Functions rather than strings, so only the body of the current view is built. The Record
    // type demands an entry for each View.
    const bodies: Record<View, () => string> = {
      home: () => this.renderHome(),
      game: () => this.renderGame(route.id),
      myths: () => this.renderMyths(),
      search: () => this.renderSearch(route.q),
      missing: () =>
        `<h2>Такого кода... то есть страницы нет</h2><p>Вы ввели адрес верно, но не с той стороны. ${link('/', 'Все игры')}</p>`,
    };
    // The banner contains angle brackets, so it has to be escaped to stay one piece of text inside
    // the pre element.
    return (
      `<div class="hintcrypt"><pre class="hintcrypt-banner">${escape(banner.slice(1))}</pre><p class="hintcrypt-subtitle"><b>Hintcrypt</b> ` +
      `&middot; The #1 Video Game Cheats and Codes Site on the Net! &middot; русский раздел</p>${this.renderNavigation(route)}` +
      `<div class="hintcrypt-columns"><main>${bodies[route.view]()}</main><aside>${this.renderSide()}</aside></div>` +
      '<footer>Коды проверены на живых людях. Все остались живы, двое остались на второй год.</footer></div>'
    );
  }

  private renderNavigation({ view, q }: Route): string {
    // The item of the current view is bold and not a link. On a game or search page both items
    // stay links.
    const item = (own: View, path: string, label: string) =>
      `[${view === own ? `<b>${label}</b>` : link(path, label)}]`;
    const items = [
      item('home', '/', 'Все игры'),
      item('myths', '/myths.html', 'Мифы и фейки'),
      `<a href="mailto:kod@${siteHosts.hintcrypt}">Прислать код</a>`,
    ];
    // The query is written back into the field, so it is escaped for the attribute value.
    return (
      `<form class="hintcrypt-nav"><span>${items.join(' | ')}</span><span><input name="q" size="22" maxlength="40" ` +
      `value="${escape(q)}" placeholder="GRAVEMARK, STREETLINE, F7..."> <button type="submit">Найти</button></span></form>`
    );
  }

  private renderSide(): string {
    const hot = games.filter(({ badge }) => badge === 'hot');
    return (
      `<h3>Код недели</h3><p><kbd>Q</kbd> + <kbd>J</kbd> + <kbd>X</kbd><br>${link('/pc/keepraid3d.html', 'Keepraid 3D')}</p>` +
      `<h3>Горячее</h3><ul>${hot.map((game) => `<li>${this.gameLink(game)}</li>`).join('')}</ul>` +
      `<h3>Застряли?</h3><p>На <a data-url="${siteAddress('joypit', '/')}">форуме Joypit</a> сидит Дед с джойстиком. Он знает.</p>` +
      `<p class="hintcrypt-hits">Вы жульничаете<br><b>${this.visitor}</b>-м</p>`
    );
  }

  private badges = ({ badge }: GameCodes): string => (badge ? ` ${webGif(badge)}` : '');
  private gameLink = (game: GameCodes): string =>
    `${link(`/pc/${game.id}.html`, escape(game.title))}${this.badges(game)}`;

  private renderHome(): string {
    const lists = Object.entries(shelves).map(([shelf, name]) => {
      const rows = games
        .filter((game) => game.shelf === shelf)
        .map((game) => {
          // Counts key rows and text sections over all blocks: one block with two rows and another
          // with three sections give 5.
          const codes = game.blocks.reduce(
            (sum, { rows = [], sections = [] }) => sum + rows.length + sections.length,
            0,
          );
          // The last column takes its name from the first block alone, and from tips when a game
          // has no blocks.
          return `<tr><td>${this.gameLink(game)}</td><td>${codes}</td><td>${codeKinds[game.blocks[0]?.kind ?? 'tips'].title}</td></tr>`;
        });
      return `<h2>${name}</h2><table><tr><th>Игра</th><th>Секретов</th><th>Что есть</th></tr>${rows.join('')}</table>`;
    });
    return `<p>Жульничать нехорошо. Мы всё записали аккуратно, но по алфавиту не разложили: ищите честно.</p>${lists.join('')}`;
  }

  private renderGame(id: string): string {
    const game = this.findGame(id);
    // renderSite comes here only for a known id; the check narrows the type and yields an empty
    // body otherwise.
    if (!game) return '';
    const notes = game.notes.map((note) => `<li>${escape(note)}</li>`);
    const rom = game.rom
      ? ` <a data-url="${siteAddress('romstead', `/rom/${game.rom}`)}">${webGif('disk')} Картридж на Romstead</a>`
      : '';
    // Only computer games get the sold-out line, and only when the store offers no way to the demo
    // or, without a demo, to the game itself.
    const isAwaited = game.shelf === 'pc' && !storeRoad(game.cdDemoId ?? game.id);
    const awaited = isAwaited ? '<p>В магазине разобрали. Коды остались, их на всех хватит.</p>' : '';
    return (
      `<p>${link('/', 'Hintcrypt')} &gt; ${game.title}</p><h1>${game.title}${this.badges(game)}</h1>${awaited}` +
      `${game.blocks.map((block) => this.renderBlock(block)).join('')}<ul class="hintcrypt-notes">${notes.join('')}</ul>` +
      `<p class="hintcrypt-buttons">${this.renderPlayButton(game)} <button type="button" data-sheet="${game.id}">Шпаргалка в Мои документы` +
      `</button>${rom}</p>`
    );
  }

  /**
   * Codes are escaped because they are literal key text. The effects, section texts and the
   * introduction go in as markup and may carry tags, which plain removes for the text sheet.
   */
  private renderBlock({ kind, how, rows = [], sections = [] }: CodeBlock): string {
    const codes = rows.map(([code, effect]) => `<tr><td><kbd>${escape(code)}</kbd></td><td>${effect}</td></tr>`);
    const parts = sections.map(([name, text]) => `<tr><td><b>${name}</b></td><td>${text}</td></tr>`);
    return `<h2>${codeKinds[kind].title}</h2><p>${how}</p><table>${codes.join('')}${parts.join('')}</table>`;
  }

  /**
   * A demo id takes precedence over the game's own id when asking the store. Without a road there
   * is no button at all.
   */
  renderPlayButton({ id, cdDemoId }: GameCodes): string {
    const road = storeRoad(cdDemoId ?? id);
    if (!road) return '';
    const label =
      road === 'launch' ? 'Запустить игру' : road === 'cd' ? 'Демоверсия на диске «Playmoor»' : 'Купить в Gantry';
    // The button carries the game's own id, not the demo's; the press handler looks up the game
    // and chooses between the two again.
    return `<button type="button" data-play="${id}"><b>${label}</b></button>`;
  }

  private renderMyths(): string {
    const rows = myths.map(
      ({ claim, from, verdict }) =>
        `<dt>${webGif('question')} «${claim}» <small>(${from})</small></dt><dd>${verdict}</dd>`,
    );
    return (
      '<h1>Мифы и фейки</h1><p>Коды, которые рассказывают в школе, во дворе и в очереди. Мы проверили все. Некоторые дважды, ' +
      `из надежды.</p><dl>${rows.join('')}</dl>`
    );
  }

  /** By the title, or by a key that is pressed. */
  findGames(q: string): GameCodes[] {
    const wanted = q.trim().toLowerCase();
    // Needed because every string includes the empty one, so a blank query would otherwise list
    // all the games.
    if (!wanted) return [];
    // Titles and ids match on any part, but a code matches only on a whole key. Q + J + X splits
    // into q, j and x, so x finds it, while a query of several keys with spaces between them
    // cannot equal a single piece.
    return games.filter(
      ({ title, id, blocks }) =>
        `${title} ${id}`.toLowerCase().includes(wanted) ||
        blocks.some(({ rows = [] }) =>
          rows.some(([code]) =>
            code
              .toLowerCase()
              .split(/[\s,+]+/)
              .includes(wanted),
          ),
        ),
    );
  }

  private renderSearch(q: string): string {
    const found = this.findGames(q);
    const list =
      found.length > 0
        ? `<ol>${found.map((game) => `<li>${this.gameLink(game)}</li>`).join('')}</ol>`
        : '<p>Ничего не нашлось. Попробуйте название игры по-английски или клавишу, например F7. Если код из школы, ' +
          `загляните в ${link('/myths.html', 'Мифы и фейки')}.</p>`;
    // The query is the visitor's own text and is escaped before it is repeated on the page.
    return (
      `<p>${link('/', 'Hintcrypt')} &gt; Поиск</p><h2>Поиск: «${escape(q)}»</h2>${list}` +
      `<p><small>${link('/', '&lt;&lt; Все игры')}</small></p>`
    );
  }

  /** The cheat sheet of a game as a plain text. */
  gameTextFile({ title, blocks, notes }: GameCodes): string {
    // Each block becomes a heading, its introduction, a blank line, its entries and another blank
    // line. Codes are padded to 16 characters plus a space: F1 gets 14 spaces of padding, and a
    // longer code simply pushes its effect to the right.
    const parts = blocks.flatMap(({ kind, how, rows = [], sections = [] }) => [
      codeKinds[kind].title.toUpperCase(),
      plain(how),
      '',
      ...rows.map(([code, effect]) => `${code.padEnd(16)} ${plain(effect)}`),
      ...sections.map(([name, text]) => `${name}: ${plain(text)}`),
      '',
    ]);
    return textOfLines([
      `${title} - коды и секреты`,
      `Hintcrypt, www.${siteHosts.hintcrypt}`,
      '',
      ...parts,
      ...notes.map((note) => `* ${note}`),
    ]);
  }

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    container.querySelector('.hintcrypt-nav')?.addEventListener('submit', (event) => {
      // Keeps the form from submitting itself, which would load a new document in place of the
      // running page.
      event.preventDefault();
      // Encoding keeps signs such as & and # inside the query instead of ending it. The search
      // then runs through parseUrl like a typed address.
      const query = encodeURIComponent((fieldText(container, '[name=q]') ?? '').trim());
      // Without a browser passed in, the global one is used; if neither exists the search does
      // nothing.
      (browser ?? window.appVoyant)?.navigate(shownIn, `${baseUrl}/search.html?q=${query}`);
    });
    onPress(container, '[data-play]', ({ dataset }) => {
      const game = this.findGame(dataset.play ?? '');
      window.soundSys?.playClick();
      // The road is taken only if the catalogue knows the demo or game, chosen by the same rule as
      // in renderPlayButton.
      if (game && gameManager.getGame(game.cdDemoId ?? game.id)) takeStoreRoad(game.cdDemoId ?? game.id);
    });
    onPress(container, '[data-sheet]', ({ dataset }) => {
      const game = this.findGame(dataset.sheet ?? '');
      if (!game) return;
      const name = `${plainFileName(game.id.toUpperCase())}.TXT`;
      // Reports a failed save; the text itself is rebuilt from the game data at each press, so
      // trying again loses nothing.
      if (!saveText(name, this.gameTextFile(game), { open: true }))
        tell('Hintcrypt', 'Шпаргалка не записалась: нет места.', 'error');
    });
  }
}

/**
 * One shared object, so the visitor number runs on across all windows until the program is loaded
 * anew.
 */
export const hintcryptSite = new HintcryptSite();
