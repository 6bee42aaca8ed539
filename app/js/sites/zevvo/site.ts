/*
 * Ties the site together: it turns an address into a page, renders that page as a string and then
 * binds its events. `renderSite` must come before `attachEvents`, because the address it keeps in
 * `lastUrl` decides what is bound. Changes by the viewer go into `state`, are written with
 * `saveState`, and redraw just the affected piece of markup, which then needs its listeners again.
 * On a watch page `openPlayer` loads the film and creates the player, whose life ends with the
 * page.
 */
import './zevvo.css';
import type { Video } from '#kits/films/video.ts';
import { dayIn, fieldText } from '#kits/sites/entries.ts';
import { onPress } from '#kits/sites/press.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import type { ZevvoNeighbour } from '#shell/neighbours/zevvo.ts';
import { decodePart, readAddress } from '#shell/sites/address.ts';
import { keyOfHost } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife, type Shown, showAgain } from '#shell/sites/showing.ts';
import { inLanguage } from '#shell/texts.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { Pages } from './pages.ts';
import { type PlayerSite, ZevvoPlayer } from './player.ts';
import { signIn, signOut } from './viewer.ts';
import { say, signInTroubles } from './wording.ts';

export interface ZevvoRoute {
  page: string;
  params: Readonly<Record<string, string>>;
  user?: string;
}

const pageNames: Record<string, string> = {
  '/': 'home',
  '/watch': 'watch',
  '/login': 'login',
  '/signup': 'signup',
  '/browse': 'browse',
  '/channels': 'channels',
  '/categories': 'categories',
  '/favorites': 'favorites',
  '/subscriptions': 'subscriptions',
  '/search': 'search',
};

export class ZevvoSite extends Pages implements Site, PlayerSite, ZevvoNeighbour {
  /**
   * Field values are set after the base constructor has run, so `baseUrl` from `Pages` is already
   * there.
   */
  lastUrl = this.baseUrl;
  player: ZevvoPlayer | undefined;
  private shown: Shown = {};

  /**
   * The user pattern allows one part after `/user/`, so `/user/a/b` falls through to `missing`.
   * `hasOwn` keeps names inherited from `Object` from passing as pages.
   */
  route(address = this.lastUrl): ZevvoRoute {
    const { path, parameters: params } = readAddress(address, { keepsCase: true });
    const user = /^\/user\/([^/]+)$/.exec(path)?.[1];
    if (user) return { page: 'user', params, user: decodePart(user) };
    return { page: Object.hasOwn(pageNames, path) ? pageNames[path]! : 'missing', params };
  }

  /**
   * Gives the search plain data instead of rendered pages. A video is found by its comments too,
   * and a channel by its story and notes.
   */
  pagesToSearch(): SitePage[] {
    const ofVideos = this.videos.map((video) => ({
      path: `/watch?v=${video.id}`,
      title: `${video.title} — Zevvo`,
      about: video.description,
      text: [...this.wordsOf(video), ...video.comments.map(({ text }) => text)].join('\n'),
    }));
    const ofChannels = Object.values(this.channels).map(({ user, name, about = '', story, notes }) => ({
      path: `/user/${user}`,
      title: `${name} — Zevvo`,
      about,
      text: [story, ...notes.map(([, text]) => text)].join('\n'),
    }));
    return [...ofVideos, ...ofChannels];
  }

  /**
   * An unknown video or channel has no name and gets the general title, like the other pages.
   * Unlike `renderSite`, this leaves `lastUrl` alone.
   */
  getPageTitle(address: string): string {
    const { page, params, user } = this.route(address);
    const name = page === 'watch' ? this.video(params.v ?? '')?.title : page === 'user' ? this.channel(user)?.name : '';
    return name ? `${name} — Zevvo` : say('Zevvo: видео, которое сняли вы', 'Zevvo: video made by you');
  }

  renderSite(address: string): string {
    this.lastUrl = address;
    const { page, params, user } = this.route(address);
    // These are functions so that only the chosen page is rendered. Each value of `pageNames`, as
    // well as `user` and `missing`, needs an entry here, or the call below fails.
    const bodies: Record<string, () => string> = {
      home: () => this.renderHome(),
      watch: () => this.renderWatch(params.v ?? ''),
      user: () => this.renderChannel(user),
      login: () => this.renderLogin(params.next ?? ''),
      signup: () => this.renderSignUp(),
      browse: () => this.renderBrowse(params),
      channels: () => this.renderChannels(),
      categories: () => this.renderCategories(),
      favorites: () => this.renderFavorites(),
      subscriptions: () => this.renderSubscriptions(),
      search: () => this.renderResults(params.q ?? ''),
      missing: () => this.missing(say('Такой страницы нет', 'No such page'), this.link('', say('На главную', 'Home'))),
    };
    return `<div class="zevvo">${this.renderHead(page, params.q ?? '')}${bodies[page]!()}${this.renderFooter()}</div>`;
  }

  /**
   * The parameter `window` is the site's window record and hides the global one inside this
   * method.
   */
  attachEvents(window: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window, container, browser };
    this.bindHead(container);
    this.bindSignIn(container);
    this.bindThumbs(container);
    onPress(container, '.zv-subscribe', ({ dataset }) => this.subscribe(dataset.channel ?? ''));
    // Reads `lastUrl`, which `renderSite` has just set for this markup.
    const { page, params } = this.route();
    const video = page === 'watch' ? this.video(params.v ?? '') : undefined;
    if (!video) return;
    this.bindReactions(container, video);
    this.bindComments(container, video);
    void this.openPlayer(container, video);
  }

  private go(address: string): void {
    // Renamed so that `window` on the next line still means the global object. The browser given
    // to `attachEvents` comes first; without one, or before anything is shown, nothing happens.
    const { window: shownIn, browser } = this.shown;
    const through = browser ?? window.appVoyant;
    if (through && shownIn) through.navigate(shownIn, address);
  }

  private bindHead(container: HTMLElement): void {
    container.querySelector('.zv-search')?.addEventListener('submit', (event) => {
      event.preventDefault();
      this.go(this.address(`/search?q=${encodeURIComponent(fieldText(container, '.zv-query') ?? '')}`));
    });
    onPress(container, '.zv-logout', () => {
      // `signOut` leaves `state` untouched when the accounts cannot be written, so there is
      // nothing to save then. The page is drawn again in both cases.
      if (signOut(this.state)) this.saveState();
      showAgain(this, this.shown, this.lastUrl);
    });
  }

  /** Under the pointer a picture runs through its three moments. */
  private bindThumbs(container: HTMLElement): void {
    const life = pageLife(container);
    for (const thumb of container.querySelectorAll<HTMLElement>('.zv-thumb')) {
      const picture = thumb.querySelector('img');
      const pictures = thumb.dataset.thumbs?.split('|') ?? [];
      // A single picture has nothing to run through.
      if (!picture || pictures.length < 2) continue;
      let stop = () => {};
      const show = (index: number) => {
        picture.src = encodeURI(pictures[index % pictures.length]!);
      };
      thumb.addEventListener('pointerenter', () => {
        // The picture at rest is number 1, the middle one, so the first tick shows 2. With three
        // pictures the run goes on with 0, since 3 % 3 is 0, and then 1.
        let index = 1;
        // A second enter without a leave would otherwise leave the earlier timer running beside
        // the new one.
        stop();
        stop = life.every(700, () => show(++index));
      });
      thumb.addEventListener('pointerleave', () => {
        stop();
        show(1);
      });
    }
  }

  // ── Accounts ──

  private bindSignIn(container: HTMLElement): void {
    for (const form of container.querySelectorAll<HTMLFormElement>('.zv-login')) {
      form.addEventListener('submit', (event) => {
        event.preventDefault();
        void this.takeSignIn(form);
      });
    }
  }

  private async takeSignIn(form: HTMLFormElement): Promise<void> {
    const isNew = form.classList.contains('zv-signup');
    // `again` gets no default, because undefined is what marks a form without a repeated password
    // and skips the comparison.
    const [name = '', password = '', again] = ['user', 'pass', 'again'].map((field) =>
      fieldText(form, `.zv-login-${field}`),
    );
    // Comparing the two passwords first keeps a mistyped one from opening an account, as `signIn`
    // writes the accounts itself.
    const trouble =
      again !== undefined && again !== password
        ? 'not-alike'
        : await signIn(this.state, name, password, (typed) => this.isMember(typed), isNew);
    if (trouble) {
      const line = form.querySelector<HTMLElement>('.zv-login-err')!;
      line.hidden = false;
      line.textContent = inLanguage(signInTroubles[trouble]);
      return;
    }
    // `signIn` has stored the accounts but changed `state` only in memory, so the signed-in user
    // is kept here.
    this.saveState();
    const next = form.dataset.next ?? '';
    // `next` is followed only if its host belongs to this site; otherwise the way leads to the
    // front page.
    this.go(keyOfHost(readAddress(next).host) === 'zevvo' ? next : this.baseUrl);
  }

  /** Answers whether somebody is signed in; others are led to the sign-in, and back afterwards. */
  private needsAccount(): boolean {
    if (this.state.user) return true;
    // The address is encoded because it may have parameters of its own: `?v=skelvy` becomes
    // `%3Fv%3Dskelvy` and stays inside `next`.
    this.go(this.address(`/login?next=${encodeURIComponent(this.lastUrl)}`));
    return false;
  }

  /**
   * Works as a switch: a channel already in the list is taken out, another is added at the end.
   * Unknown channels are ignored.
   */
  private subscribe(channel: string): void {
    if (!this.needsAccount() || !this.channel(channel)) return;
    const { subs } = this.state;
    this.state.subs = subs.includes(channel) ? subs.filter((each) => each !== channel) : [...subs, channel];
    this.saveState();
    const { container } = this.shown;
    const parts = [
      ['.zv-subscribe', this.subscribeButton],
      ['.zv-subs', this.subsLabel],
    ] as const;
    // The same channel can appear several times on a page, so every button and label of it is
    // replaced.
    for (const [part, render] of parts) {
      for (const element of container?.querySelectorAll(`${part}[data-channel="${channel}"]`) ?? []) {
        element.outerHTML = render(this.channel(channel)!);
      }
    }
    // The replaced buttons are new elements without a handler. Naming the channel keeps the
    // buttons of other channels from being bound a second time.
    if (container) onPress(container, `.zv-subscribe[data-channel="${channel}"]`, () => this.subscribe(channel));
  }

  // ── Watching ──

  private async openPlayer(container: HTMLElement, video: Video): Promise<void> {
    // The old player goes first, even if the new page turns out to have none.
    this.player?.destroy();
    const root = container.querySelector<HTMLElement>('.zv-player');
    if (!root) return;
    const life = pageLife(container);
    try {
      const film = await video.load();
      // Loading takes time, and the viewer may have left the page meanwhile. Without this check a
      // player would start for markup nobody sees.
      if (life.ended || !root.isConnected) return;
      const player = new ZevvoPlayer(root, film, video, this, life);
      this.player = player;
      // Registered before `start`, so the player is cleaned up with the page even if starting
      // throws.
      life.onEnd(() => player.destroy());
      player.start();
      this.showWhole(container, root);
    } catch (error) {
      console.warn(error);
      // There may be no player object at this point, so the message is written straight into the
      // markup and the loading note is hidden by hand.
      const message = root.querySelector<HTMLElement>('.zv-message')!;
      message.hidden = false;
      message.textContent = say(
        'Видео не загрузилось. Проверьте соединение и откройте страницу ещё раз.',
        'The video did not load. Check the connection and open the page again.',
      );
      root.querySelector<HTMLElement>('.zv-loading')!.hidden = true;
    }
  }

  /** In a small window the subtitles and buttons of a page that was just opened would lie below its edge. */
  private showWhole(container: HTMLElement, player: HTMLElement): void {
    const [page, picture] = [container.getBoundingClientRect(), player.getBoundingClientRect()];
    const title = container.querySelector('.zv-watch-title');
    // Leaves the page alone if the viewer has already scrolled or the player fits.
    if (!title || container.scrollTop > 0 || picture.bottom <= page.bottom) return;
    // As `scrollTop` is 0 here, the distance is itself the new position: a title at 200 in a page
    // starting at 80 gives 114, which leaves six pixels above the title.
    container.scrollTop = title.getBoundingClientRect().top - page.top - 6;
  }

  countView({ id }: Video): void {
    // `hasOwn` keeps an id that matches an inherited name from being read as a count. The first
    // view gives 1.
    this.state.views[id] = (Object.hasOwn(this.state.views, id) ? this.state.views[id]! : 0) + 1;
    this.saveState();
  }

  /** Rating and favourites. The player beside them goes on while they change. */
  private bindReactions(container: HTMLElement, video: Video): void {
    // Wraps both reactions: it asks for an account, applies the change, saves, and swaps the
    // markup. The new elements have no listeners, hence the nested `bindReactions`.
    const change = (act: () => void) => {
      if (!this.needsAccount()) return;
      act();
      const isKept = this.saveState();
      container.querySelector('.zv-reactions')!.outerHTML = this.renderReactions(video);
      this.bindReactions(container, video);
      if (!isKept)
        container.querySelector('.zv-trouble')!.textContent = say('Не удалось сохранить.', 'It could not be kept.');
    };
    onPress(container, '.zv-rate', ({ dataset }) =>
      change(() => {
        this.state.rated[video.id] = Number(dataset.stars);
      }),
    );
    onPress(container, '.zv-favorite', () =>
      change(() => {
        const { favorites } = this.state;
        const isIn = favorites.includes(video.id);
        this.state.favorites = isIn ? favorites.filter((id) => id !== video.id) : [...favorites, video.id];
      }),
    );
  }

  /** Today, though never before what is answered: the machine's December begins anew each month. */
  private dayOfComment(video: Video): string {
    const days = [dayIn('12.1999'), video.added, ...this.commentsOf(video).map(({ date }) => date)];
    // Turns a day around so that text comparison follows the calendar: `28.11.1999` becomes
    // `19991128`, which is below `19991205` for `05.12.1999`. This relies on days and months
    // having two digits.
    const key = (day: string) => day.split('.').reverse().join('');
    return days.reduce((latest, day) => (key(day) > key(latest) ? day : latest));
  }

  private bindComments(container: HTMLElement, video: Video): void {
    const form = container.querySelector('.zv-comment-form');
    form?.addEventListener('submit', (event) => {
      event.preventDefault();
      // Trimmed before it is cut, so spaces at the start do not use up the 600 characters. Text of
      // nothing but spaces ends up empty and is turned down before any sign-in is asked for.
      const text = (fieldText(form, '.zv-comment-text') ?? '').trim().slice(0, 600);
      const trouble = form.querySelector('.zv-comment-err')!;
      trouble.textContent = text ? '' : say('Напишите хоть слово.', 'Write a word at least.');
      if (!text || !this.needsAccount()) return;
      const { comments, user } = this.state;
      const before = Object.hasOwn(comments, video.id) ? comments[video.id]! : [];
      // Makes a new array and leaves `before` as it was, so a failed save can put the old list
      // back.
      comments[video.id] = [...before, { user, date: this.dayOfComment(video), text }];
      if (!this.saveState()) {
        comments[video.id] = before;
        trouble.textContent = say('Комментарий не удалось сохранить.', 'The comment could not be kept.');
        return;
      }
      container.querySelector('.zv-comments')!.outerHTML = this.renderComments(video);
      // The form was replaced along with the list, so it needs its listener again. The player is
      // not touched and plays on.
      this.bindComments(container, video);
      window.appPinnet?.onZevvoComment?.(video, text);
    });
  }
}

/**
 * One shared object, so `lastUrl`, `shown` and `player` carry over from one page to the next.
 */
export const zevvoSite = new ZevvoSite();
