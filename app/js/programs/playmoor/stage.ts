/*
 * Draws the program's window: a fixed frame with heading, side buttons and footer, and a page area
 * that show() refills. A page change starts in a button or key handler, goes to the app's goToPage
 * and comes back to show(), which asks the app for the content and so arrives at content() here.
 * Each shown page gets a Lifetime of its own, on which the page modules hang their timers, frames
 * and clean-up. The theme music is kept apart from it and plays on while pages are turned.
 */
import './playmoor.css';
import { Lifetime } from '#lib/lifetime.ts';
import { make, picture } from '#shell/controls/make.ts';
import { gallery, galleryAddress } from '#shell/films/gallery.ts';
import type { Playing } from '#shell/music/sound-card.ts';
import { inLanguage } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { textOf } from './articles.ts';
import { armPages } from './pages/arm.ts';
import { bonusPage } from './pages/bonus.ts';
import { gamePage } from './pages/game.ts';
import { patchesPage } from './pages/patches.ts';
import { videosPage } from './pages/videos.ts';
import { button, heading, paragraphs } from './parts.ts';
import type { AppPlaymoor } from './playmoor.ts';
import { say } from './say.ts';

/** The open window: a frame that stays, and the page in it. */
export class Stage {
  readonly app: AppPlaymoor;
  readonly window: WindowRecord;
  private readonly title = make('h1');
  private readonly page = make('div', 'pm-page');
  private readonly number = make('span', 'pm-number');
  /**
   * Side buttons by their caption, the key that show() compares with the section title.
   */
  private readonly sections = new Map<string, HTMLButtonElement>();
  private readonly root: HTMLElement;
  /** Ends with the page that is shown: films and songs belong to it. */
  life = new Lifetime();
  /**
   * Set while the music plays; it also serves as the on and off state of the music button.
   */
  private theme: { playing: Playing; context: AudioContext } | undefined;

  /**
   * Builds and attaches the frame with an empty page area; the caller has to call show() to fill
   * it. The captions are chosen here once, so another language needs a new Stage.
   */
  constructor(app: AppPlaymoor, window: WindowRecord) {
    this.app = app;
    this.window = window;
    const { pages } = app;
    const section = (text: string, page: number) => {
      const made = button(text, () => app.goToPage(page), 'pm-section');
      this.sections.set(text, made);
      return made;
    };
    const sheep = make('img', 'pm-cover');
    sheep.src = galleryAddress(gallery[0]!);
    sheep.alt = '';
    this.root = make(
      'div',
      'pm',
      make(
        'div',
        'pm-head',
        make('b', '', 'PLAYMOOR'),
        make('span', '', say('CD № 9, сентябрь 1998', 'CD No. 9, September 1998')),
        this.title,
      ),
      make(
        'div',
        'pm-side',
        section(say('СОДЕРЖАНИЕ', 'CONTENTS'), 2),
        section(say('ИГРАЕМ', 'PLAY'), 3),
        section(say('ВООРУЖАЕМСЯ', 'GET EQUIPPED'), pages.softAll),
        section(say('СУПЕРБОНУС', 'SUPER BONUS'), pages.superbonus),
        section(say('ВЫХОД', 'EXIT'), pages.exit),
        sheep,
      ),
      this.page,
      make(
        'div',
        'pm-foot',
        button('◄', () => this.leaf(-1), 'pm-arrow'),
        this.number,
        button('►', () => this.leaf(1), 'pm-arrow'),
        button(say('Музыка', 'Music'), () => this.toggleTheme(), 'pm-theme'),
      ),
    );
    // Lets a script focus the frame without making it a tab stop; the key handler hears nothing
    // unless focus is somewhere inside.
    this.root.tabIndex = -1;
    this.root.addEventListener('keydown', (event) => this.onKey(event));
    window.body.append(this.root);
    // Closing the window stops film, song and theme even when no other page is shown after this
    // one.
    window.life.onEnd(() => this.leave());
  }

  /** Films and music end with their page. */
  leave(): void {
    // Ending the life reaches what the page hung on it; the theme is not part of that and needs
    // its own call.
    this.life.end();
    this.endTheme();
  }

  show(): void {
    // The old page has to end before the new one is rendered, and the new life must be in place by
    // then, because pages register on stage.life while they are being built. As a child of the
    // window's life it belongs to the window as well.
    this.life.end();
    this.life = this.window.life.child();
    const { app } = this;
    const title = app.getSectionTitle(app.currentPage);
    this.title.textContent = title;
    for (const [name, made] of this.sections) made.classList.toggle('is-chosen', name === title);
    // The app passes this call on to content() below.
    this.page.replaceChildren(app.renderStageContent());
    this.page.scrollTop = 0;
    const { order } = app;
    const at = order.indexOf(app.currentPage);
    // A number outside the order counts as the last page, which suits the exit page drawn for it.
    // With two games there are 12 pages, so page 999 reads 12 of 12.
    const shown = at < 0 ? order.length : at + 1;
    this.number.textContent = say(`страница ${shown} из ${order.length}`, `page ${shown} of ${order.length}`);
    // A pressed button inside the old page is gone by now and focus has fallen out of the frame,
    // which would leave the arrow keys dead. Focus on a side or footer button is kept, and a
    // window that is not on top does not grab it.
    const isElsewhere = !this.root.contains(document.activeElement) || document.activeElement === document.body;
    if (isElsewhere && winManager.isTopWindow(this.window.id)) this.root.focus();
  }

  private leaf(direction: 1 | -1): void {
    const { order, currentPage } = this.app;
    const at = order.indexOf(currentPage);
    // An unknown page leafs as if it were the last, so going back from it leads to the page before
    // the exit. Beyond either end the lookup gives undefined, and the method returns before the
    // click sound.
    const next = order[(at < 0 ? order.length - 1 : at) + direction];
    if (next === undefined) return;
    window.soundSys?.playClick();
    this.app.goToPage(next);
  }

  private onKey(event: KeyboardEvent): void {
    const keys: Record<string, () => void> = {
      ArrowLeft: () => this.leaf(-1),
      ArrowRight: () => this.leaf(1),
      Escape: () => this.app.goToPage(2),
    };
    const act = keys[event.key];
    // Combinations with Alt or Ctrl are left to others, and in an input field the arrows go on
    // moving the cursor.
    if (!act || event.altKey || event.ctrlKey || event.target instanceof HTMLInputElement) return;
    // Called for handled keys alone, so the rest, such as the vertical arrows, still scroll.
    event.preventDefault();
    act();
  }

  // ── Music under the pages ──

  private async toggleTheme(): Promise<void> {
    // A second press switches the music off.
    if (this.theme) {
      this.endTheme();
      return;
    }
    const [{ playSong }, { songs }] = await Promise.all([
      import('#shell/music/sound-card.ts'),
      import('#shell/music/songs.ts'),
    ]);
    // Asked again after loading: two quick presses both get past the first check, and the slower
    // one must stop here, or the theme it starts would replace the other in the field and leave
    // that one impossible to stop. The window may also have been closed meanwhile.
    if (this.theme || this.window.life.ended) return;
    const context = new AudioContext();
    const quiet = context.createGain();
    // Turned down to less than half, as this music lies under the pages.
    quiet.gain.value = 0.45;
    quiet.connect(context.destination);
    const playing = playSong(quiet, songs.coverSheep, undefined, () => songs.coverSheep);
    this.theme = { playing, context };
    this.root.querySelector('.pm-theme')?.classList.add('is-chosen');
  }

  /**
   * Harmless when nothing plays, so films and songs call it before they start without asking.
   * Clearing the field is what lets the next press start the music again.
   */
  endTheme(): void {
    this.theme?.playing.stop();
    void this.theme?.context.close();
    this.theme = undefined;
    this.root.querySelector('.pm-theme')?.classList.remove('is-chosen');
  }

  // ── Pages ──

  content(): Node {
    const { app } = this;
    const { currentPage: page, pages } = app;
    // Looked up once for the chain below. Game numbers lie above the fixed ones, so the order of
    // the checks decides nothing; a number without a game or page falls through to the exit.
    const game = app.gameInfo(page);
    if (page === 1) return this.licence();
    if (page === 2) return this.contents();
    // Takes the way through the app, which calls demoList() of this stage.
    if (page === 3) return app.renderDemoListPage();
    if (game) return gamePage(this, game);
    if (page === pages.patches) return patchesPage();
    if (page === pages.videos) return videosPage(this);
    if (page === pages.softInternet) return armPages.internet(this);
    if (page === pages.softAll) return armPages.all(this);
    if (page === pages.mediaPlayer) return armPages.player(this);
    if (page === pages.superbonus) return bonusPage(this);
    return this.exit();
  }

  /**
   * Both buttons do the same: they lead to the contents, and no consent is stored.
   */
  private licence(): Node {
    const text = make('pre', 'pm-paper', textOf('LICENSE.TXT'));
    return make(
      'div',
      '',
      text,
      make(
        'div',
        'pm-buttons',
        button(say('Согласен', 'I agree'), () => this.app.goToPage(2)),
        button(say('Согласен, но с чувством', 'I agree, with feeling'), () => this.app.goToPage(2)),
      ),
    );
  }

  private contents(): Node {
    const { pages } = this.app;
    // Counted when the page is built, from the same list that demoList() shows.
    const { length } = this.app.games;
    // The empty caption is replaced by a title and a line of text, so the whole card is one
    // button.
    const card = (title: string, text: string, page: number) => {
      const made = button('', () => this.app.goToPage(page), 'pm-card');
      made.replaceChildren(make('b', '', title), make('span', '', text));
      return made;
    };
    return make(
      'div',
      'pm-cards',
      card(
        say('Игры номера', 'Games of this issue'),
        say(
          `Всего игр: ${length}. Что не поместилось на диск, до того проводим.`,
          `${length} games. Those that did not fit on the disc, we take you to.`,
        ),
        3,
      ),
      card(
        say('Видеозал', 'Film hall'),
        say('Пять роликов. Один про овцу. Ладно, два.', 'Five films. One is about the sheep. All right, two.'),
        pages.videos,
      ),
      card(
        say('Заплатки', 'Patches'),
        say('К играм, которые вышли раньше, чем надо.', 'For games that came out too early.'),
        pages.patches,
      ),
      card(
        say('Софт для сети', 'Software for the Net'),
        say('Чтобы телефон был занят с пользой.', 'So that the telephone is busy for a reason.'),
        pages.softInternet,
      ),
      card(
        say('Весь софт', 'All software'),
        say('Полезные программы, и вредно полезные.', 'Useful programs, and harmfully useful ones.'),
        pages.softAll,
      ),
      card(
        say('Музыка', 'Music'),
        say(
          'Сводный оркестр редакции. Семь дорожек и бочка, в которой их слушать.',
          'The editors’ own orchestra. Seven tracks, and a barrel to hear them in.',
        ),
        pages.mediaPlayer,
      ),
      card(
        say('Супербонус', 'Super bonus'),
        say(
          'Картины читателей и то, что не влезло в журнал.',
          'Paintings by readers, and what did not fit into the magazine.',
        ),
        pages.superbonus,
      ),
      card(say('Соглашение', 'Licence'), say('Восемь пунктов. Или семь.', 'Eight paragraphs. Or seven.'), 1),
    );
  }

  demoList(): Node {
    const { games } = this.app;
    // The page numbers come straight from the games list, where gameInfo finds the game again
    // after the click.
    const list = games.map(({ page, title, entry }) => {
      const made = button('', () => this.app.goToPage(page), 'pm-game');
      // The list lets in demos and store games alone, so whatever is no demo can be had in the
      // store.
      const place = entry.cdDemo
        ? say('демо на диске', 'demo on the disc')
        : say('в магазине Gantry', 'in the Gantry store');
      made.dataset.page = String(page);
      made.replaceChildren(
        picture(entry.icon, 32),
        make('b', '', title),
        make('span', '', `${entry.genre ? inLanguage(entry.genre) : say('Игра', 'Game')}, ${place}`),
      );
      return made;
    });
    return make(
      'div',
      '',
      heading(say('Игры номера', 'Games of this issue')),
      paragraphs(
        say(
          'Нажмите на название. Если ничего не произошло, нажмите увереннее.',
          'Press a title. If nothing happens, press it with more confidence.',
        ),
      ),
      make('div', 'pm-games', ...list),
    );
  }

  /**
   * Also what an unknown page number shows. Leaving closes the window, and its close handler makes
   * the app forget window and stage.
   */
  private exit(): Node {
    return make(
      'div',
      'pm-exit',
      heading(say('Уже уходите?', 'Leaving already?')),
      paragraphs(
        say(
          'Диск ещё тёплый. Овца только что посмотрела в вашу сторону.\nЕсли всё-таки пора, выньте диск, положите его в коробку, а коробку туда, где вы её потом не найдёте. Так делают все.',
          'The disc is still warm. The sheep has just looked your way.\nIf you must, take the disc out, put it into its case, and the case where you will never find it. Everybody does.',
        ),
      ),
      make(
        'div',
        'pm-buttons',
        button(say('Выйти', 'Leave'), () => winManager.closeWindow(this.window.id)),
        button(say('Остаться с овцой', 'Stay with the sheep'), () => this.app.goToPage(2)),
      ),
    );
  }
}
