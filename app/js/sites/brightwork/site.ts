/*
 * Draws the pages of the Brightwork site as HTML strings and opens programs from their buttons. An
 * address becomes a route, the route picks a page body, and the body is set between a common
 * header and footer. Whether a program is installed, removed, on a disc or for sale is asked anew
 * at each drawing and each press, so button and action follow the present state. A flag on the
 * shared instance tells whether the loading screen was already shown in this visit. It is read
 * while drawing and set while attaching events, so attachEvents must run after the markup of
 * renderSite is in the container.
 */
import './brightwork.css';
import { onPress } from '#kits/sites/press.ts';
import { escape } from '#lib/escape.ts';
import { gameManager } from '#shell/catalogue.ts';
import { Icons } from '#shell/icons.ts';
import type { BrightworkNeighbour } from '#shell/neighbours/brightwork.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { findProgram, knownPrograms } from '#shell/programs.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { pageLife, visitLife } from '#shell/sites/showing.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { heroPicture, logoMark } from './art.ts';
import { neighbours } from './neighbours.ts';
import { type ProgramRecord, programs, updates } from './programs.ts';

/**
 * A new name here also needs an entry in bodies in renderSite, which the compiler demands, and a
 * row in words to be reachable by address.
 */
export type Section = 'home' | 'profile' | 'software' | 'games' | 'archive' | 'contact';

export interface Route {
  section: Section;
  /**
   * Set only when the address names a program that exists, so a route with an unknown program
   * looks like one without any.
   */
  programId?: string;
}

/**
 * Looked for anywhere in the address, and the first row that fits wins. Several words may lead to
 * one section: '/updates' and '/archive' both open the archive.
 */
const words: readonly (readonly [word: string, section: Section])[] = [
  ['/profile', 'profile'],
  ['/software', 'software'],
  ['/programs', 'software'],
  ['/games', 'games'],
  ['/archive', 'archive'],
  ['/updates', 'archive'],
  ['/contact', 'contact'],
];
/**
 * The tabs, in their order on screen. Home is absent because the navigation writes its link
 * separately.
 */
const sections = ['profile', 'software', 'games', 'archive', 'contact'] as const;
/**
 * Headings by the cat of a program. The order of the keys here has no effect; the order of the
 * shelves comes from the list of programs.
 */
const shelves: Readonly<Record<string, string>> = {
  text: 'TEXT.MODULES',
  picture: 'IMAGE.MODULES',
  sound: 'AUDIO.MODULES',
  net: 'NETWORK.MODULES',
  system: 'CORE.MODULES',
  games: 'LEISURE.MODULES',
};
const mail = `signal@${siteHosts.brightwork}`;

/** Games that have come to the machine since the table was written. */
function arrivals(): ProgramRecord[] {
  // Compares catalogue keys with gm and not with id, because the id made below is altered and
  // might no longer equal the catalogue's.
  const known = new Set(programs.map(({ gm }) => gm));
  // Takes entries that can be launched, are not marked as apps and are not in the table. An entry
  // 'My_Game' without a targetExe gets id 'my-game', which parseUrl can read from an address,
  // keeps gm 'My_Game' for questions to the catalogue, and shows MY_GAME.EXE. No app is set, so
  // launch uses the entry's own launch.
  return Object.values(gameManager.catalog)
    .filter(({ id, launch, isApp }) => launch && !isApp && !known.has(id))
    .map(({ id, title = id, icon = 'file-exe', targetExe = `${id.toUpperCase()}.EXE`, about }) => ({
      id: id.toLowerCase().replace(/[^a-z0-9-]/g, '-'),
      gm: id,
      exe: targetExe,
      cat: 'games',
      icon,
      title,
      about: about?.[0].split('\n')[0] ?? 'Модуль опознан. Описание ещё печатается девятым шрифтом.',
    }));
}

/**
 * Members written as arrow functions keep their this when passed on as callbacks; the ordinary
 * methods have to be called on the instance.
 */
export class BrightworkSite implements Site, BrightworkNeighbour {
  readonly baseUrl = siteAddress('brightwork');
  /**
   * While false, renderSite puts the loading screen into the page.
   */
  private wasLoaded = false;
  /**
   * Undefined until somebody assigns a list. An empty list counts as assigned and is not replaced
   * by the table.
   */
  private own: readonly ProgramRecord[] | undefined;

  /**
   * Builds a new array at each read unless a list was assigned, so a game added to the catalogue
   * appears at the next drawing. Changing the returned array does not change the table.
   */
  get programs(): readonly ProgramRecord[] {
    return this.own ?? [...programs, ...arrivals()];
  }
  /**
   * Replaces the table and the arrivals together; games added to the catalogue later no longer
   * appear.
   */
  set programs(list: readonly ProgramRecord[]) {
    this.own = list;
  }

  getProgram = (id: string): ProgramRecord | undefined => this.programs.find((program) => program.id === id);

  /**
   * A program in the address outranks the section words, and its shelf decides the section:
   * '/program/freecell' gives games with programId 'freecell', '/app/paint' gives software with
   * 'paint'. An unknown id falls through to the words, and '/program/zzz' contains none of them,
   * so it ends at home.
   */
  parseUrl(url: string): Route {
    const address = url.toLowerCase();
    const program = this.getProgram(/\/(?:program|app)\/([a-z0-9-]+)/.exec(address)?.[1] ?? '');
    if (program) return { section: program.cat === 'games' ? 'games' : 'software', programId: program.id };
    return { section: words.find(([word]) => address.includes(word))?.[1] ?? 'home' };
  }

  /** A program that the catalogue does not know came with the system. */
  private isInstalled = (program: ProgramRecord): boolean =>
    gameManager.getGame(program.gm) ? gameManager.isInstalled(program.gm) : !this.isRemoved(program);

  /** Its owner has taken it off the machine; the control panel puts it back. */
  private isRemoved = ({ id }: ProgramRecord): boolean =>
    findProgram(id) === undefined && knownPrograms().some((program) => program.id === id);

  /** Opens a program, or leads to where it can be had. Answers whether it could do either. */
  launch(id: string): boolean {
    // An unknown id is answered with false before any sound or window.
    const program = this.getProgram(id);
    if (!program) return false;
    window.soundSys?.playClick();
    const { gm, app, args = [], exe } = program;
    // The order of the cases matters: a removed system program goes to the control panel, a demo
    // to its disc, an unbought game to the shop, and the rest to setup. label asks about disc and
    // shop in the same order, so change both together or the button will promise something else.
    if (!this.isInstalled(program)) {
      const isForSale = gameManager.getGame(gm)?.gantry && !gameManager.isPurchased(gm);
      if (this.isRemoved(program)) findProgram('add-remove')?.open();
      else if (gameManager.isCdDemo(gm)) gameManager.showOnCd(gm);
      else if (isForSale) gameManager.showInGantry(gm);
      else void gameManager.openSetupWizard(gm);
      // Leading the visitor elsewhere counts as success; what the setup wizard comes to is not
      // waited for.
      return true;
    }
    // Looked up by name at the moment of the press, so for 'paint' this is window.appPaint as it
    // is now. The cast is needed because the type of window does not list these names.
    const named = (window as unknown as Record<string, { open?(...args: unknown[]): unknown } | undefined>)[app ?? ''];
    if (named?.open) {
      named.open(...args);
      return true;
    }
    // A program that names an app does not fall back to the catalogue; if its object is missing,
    // the dialog below appears.
    const entry = app ? undefined : gameManager.getGame(gm);
    if (entry?.launch) {
      entry.launch();
      return true;
    }
    winManager.openDialog({
      title: 'BRIGHTWORK',
      icon: 'error',
      message: `Модуль ${escape(exe)} не найден в системе.`,
    });
    return false;
  }

  // ── Pages ──

  private link = (path: string, text: string, extra = ''): string =>
    `<a data-url="${this.baseUrl}${path}"${extra}>${text}</a>`;

  /**
   * '/program/paint' gives 'BRIGHTWORK // Paint', while '/archive' gives 'BRIGHTWORK // ARCHIVE'.
   */
  getPageTitle(address: string): string {
    const { section, programId } = this.parseUrl(address);
    return `BRIGHTWORK // ${this.getProgram(programId ?? '')?.title ?? section.toUpperCase()}`;
  }

  renderSite(address: string): string {
    const route = this.parseUrl(address);
    const { section } = route;
    // Functions and not finished strings, so that just the body of the current section is built.
    const bodies: Record<Section, () => string> = {
      home: () => this.renderHome(),
      profile: () => this.renderProfile(),
      software: () => this.renderCatalogue(route),
      games: () => this.renderCatalogue(route),
      archive: () => this.renderArchive(),
      contact: () => this.renderContact(),
    };
    const crumb = section === 'home' ? 'EXPANSIONS' : section.toUpperCase();
    // The tab is lit by section, so the page of a single program lights the tab of the shelf it
    // belongs to.
    const tabs = sections.map((each) =>
      this.link(`/${each}`, each.toUpperCase(), each === section ? ' class="is-active"' : ''),
    );
    return (
      `<div class="brightwork"><header>${this.link('/', `${logoMark(34)}<span><b>BRIGHTWORK SOFTWORKS&reg;</b>PROGRESSIVE SOFTWARE TECHNOLOGY</span>`)}` +
      `<div class="brightwork-sys">SYS.ID 0xBW04 // ORVANE.PLATFORM<br>MODULES.ONLINE: ${this.programs.length}</div><div class="brightwork-rings"><i></i><i></i><i></i></div></header>` +
      `<nav>${this.link('/', 'HOME')} » <span>BW.V4.2001 // ${crumb}</span>${tabs.join('')}</nav>${this.wasLoaded ? '' : this.renderLoading()}` +
      `<main>${bodies[section]()}</main><footer><span>&copy; 2001 BRIGHTWORK SOFTWORKS</span>${this.link('/profile', 'CONDITIONS OF USE')}${this.link('/contact', 'PRIVACY POLICY')}` +
      `<a href="mailto:${mail}">${mail.toUpperCase()}</a><span class="brightwork-host">HOSTING PARTNER: <b>[burrow]</b></span></footer></div>`
    );
  }

  /**
   * attachEvents finds the screen by the class brightwork-loading; rename it in both places.
   */
  renderLoading = (): string =>
    `<div class="brightwork-loading"><div>${logoMark(30)}<b>BRIGHTWORK</b></div><p>LOADING.INTERFACE.MODULE // BW.V4</p><div class="brightwork-bar"><i></i></div>` +
    '<p>FLASH 5 PLUG-IN DETECTED // 56K OPTIMIZED</p></div>';

  /**
   * Title and body are taken as markup, so callers escape program texts before passing them in.
   */
  private panel = (letter: string, title: string, body: string, isWide = false): string =>
    `<section class="brightwork-panel${isWide ? ' is-wide' : ''}"><i>${letter}</i><h2>${title}</h2>${body}</section>`;

  private icon = ({ icon }: ProgramRecord): string =>
    `<span class="brightwork-icon">${Icons[icon] ?? Icons['file-exe'] ?? ''}</span>`;

  renderHome(): string {
    const list = this.programs;
    // The day of the month picks the module: on the 14th, with the 42 rows of the table and no
    // arrivals, index 14 is cd-player. An empty list gives no valid index, today is undefined and
    // the panel is left out.
    const today = list[new Date().getDate() % list.length];
    const latest = updates.slice(0, 3).map(({ date, text }) => `<p><b>${date}</b> ${escape(text)}</p>`);
    return (
      `${heroPicture()}<p class="brightwork-lead">МЫ РАСШИРЯЕМ ВОЗМОЖНОСТИ. ВОЗМОЖНОСТИ СОПРОТИВЛЯЮТСЯ.</p>` +
      `${this.panel('N', 'LATEST.SIGNALS', `${latest.join('')}<p>${this.link('/archive', 'ВСЕ СИГНАЛЫ')}</p>`)}` +
      `${today ? this.panel('M', 'MODULE.OF.THE.DAY', this.card(today)) : ''}` +
      this.panel(
        'S',
        'SYSTEM.STATUS',
        '<p>Серверы: горят (лампочки).<br>Дизайнер: щурится.<br>Кофе: в обработке.<br>Смысл: загружено 97%.</p>',
      ) +
      this.panel('X', 'EXTERNAL.NODES', neighbours, true)
    );
  }

  /**
   * The link leads to an address that parseUrl reads back, and data-launch carries the id that
   * attachEvents hands to launch.
   */
  private card(program: ProgramRecord): string {
    const { id, title, about } = program;
    return (
      `<div class="brightwork-card">${this.icon(program)}<div>${this.link(`/program/${id}`, escape(title))}<p>${escape(about)}</p>` +
      `<button type="button" data-launch="${id}">${this.label(program)}</button></div></div>`
    );
  }

  private label(program: ProgramRecord): string {
    if (this.isInstalled(program)) return 'ЗАПУСТИТЬ';
    if (gameManager.isCdDemo(program.gm)) return 'ДЕМО НА ДИСКЕ';
    return gameManager.getGame(program.gm)?.gantry && !gameManager.isPurchased(program.gm) ? 'В МАГАЗИН' : 'УСТАНОВИТЬ';
  }

  private renderCatalogue({ section, programId }: Route): string {
    const chosen = this.getProgram(programId ?? '');
    // Both sides are booleans: on the games page this keeps the games, on the software page
    // everything else.
    const shown = this.programs.filter(({ cat }) => (cat === 'games') === (section === 'games'));
    const close = chosen
      ? this.panel(
          'X',
          `MODULE.VIEW // ${escape(chosen.exe)}`,
          `${this.card(chosen)}<table><tr><td>ФАЙЛ</td><td>${escape(chosen.exe)}</td></tr><tr><td>СОСТОЯНИЕ</td><td>${this.isInstalled(chosen) ? 'В СИСТЕМЕ' : 'СНАРУЖИ'}</td></tr>` +
            `<tr><td>СОВМЕСТИМОСТЬ</td><td>С ORVANE: ПОЛНАЯ. С ВАМИ: ПРОВЕРЬТЕ</td></tr></table>`,
          true,
        )
      : '';
    // A Set keeps the order of first appearance, which gives the shelves their order and numbers.
    // The chosen program stays in its shelf although its own panel stands above.
    const groups = [...new Set(shown.map(({ cat }) => cat))].map((cat, index) =>
      this.panel(
        String(index + 1),
        shelves[cat] ?? 'OTHER.MODULES',
        `<div class="brightwork-cards">${shown
          .filter((program) => program.cat === cat)
          .map((program) => this.card(program))
          .join('')}</div>`,
        true,
      ),
    );
    return close + groups.join('');
  }

  renderProfile = (): string =>
    this.panel(
      'P',
      'STUDIO.PROFILE // КТО МЫ',
      '<p>Brightwork основана в 1997 году людьми, которым мешали крупные буквы.</p><p>Мы не пишем программы. Мы раскладываем их по сетке, подписываем латиницей через точку и ' +
        'отходим на шаг. Программы от этого работают точно так же, но выглядят так, будто знают что-то о будущем.</p>' +
        '<p>В штате четыре человека, три кольца и один градиент. Градиент в отпуске.</p>',
      true,
    ) +
    this.panel(
      'C',
      'CONDITIONS.OF.USE',
      '<p>1. Смотреть можно.<br>2. Запускать можно.<br>3. Увеличивать шрифт нельзя, он расстроится.<br>4. Вы согласились с пунктом 4, пока читали пункт 3.</p>',
      true,
    );

  private renderArchive = (): string =>
    this.panel(
      'A',
      'UPDATES.ARCHIVE // ВСЕ НОВОСТИ',
      `<div class="brightwork-timeline">${updates
        .map(({ date, text }) => `<div><b>${escape(date)}</b><i></i><span>${escape(text)}</span></div>`)
        .join('')}</div>`,
      true,
    );

  renderContact = (): string =>
    this.panel(
      'T',
      'TRANSMIT.SIGNAL // СВЯЗЬ',
      `<p>Почта: <a href="mailto:${mail}">${mail}</a>. Отвечаем за сутки. Первые двадцать три часа выравниваем.</p>` +
        '<p>Офис: этаж 4, дверь без таблички. Табличка есть, просто шрифт 9.</p>',
      true,
    ) +
    this.panel(
      'Y',
      'PRIVACY.POLICY // О ТАЙНЕ',
      '<p>Этот сайт ничего о вас не запоминает. Он вообще рассеянный. Вы заходили уже, да? Проходите, мы Brightwork.</p>',
      true,
    );

  attachEvents(_window: WindowRecord, container: HTMLElement, _browser?: VoyantNeighbour): void {
    onPress(container, '[data-launch]', ({ dataset }) => this.launch(dataset.launch ?? ''));
    const loading = container.querySelector('.brightwork-loading');
    // No screen means that this visit has already shown it, so the flag and its reset are not set
    // up a second time.
    if (!loading) return;
    this.wasLoaded = true;
    visitLife(container).onEnd(() => {
      this.wasLoaded = false; // Whoever comes back may admire it again.
    });
    // The removal belongs to this page and the reset above to the whole visit: later pages of the
    // visit are drawn without the screen.
    pageLife(container).after(1700, () => loading.remove());
  }
}

/**
 * Flag and assigned list live on this one instance, so everybody who imports it shares them.
 */
export const brightworkSite = new BrightworkSite();
