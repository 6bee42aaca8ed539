/*
 * Builds the pages of the site as strings of markup, from a row of stars to a whole page. Small
 * builders return pieces, and the render methods put them into boxes and columns, reading the
 * records and the viewer's `state` through the inherited catalogue at each call. A changed `state`
 * therefore shows once the piece is rendered again. No clicks are handled here: class names and
 * `data-` attributes carry what a handler needs to know. Titles and inner markup go into boxes and
 * links as they are, so whoever calls those builders escapes free text first.
 */
import type { Channel } from '#kits/films/channel.ts';
import { filmTime } from '#kits/films/film-player.ts';
import type { Comment, Video } from '#kits/films/video.ts';
import { regionalDate } from '#kits/sites/entries.ts';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { inLanguage } from '#shell/texts.ts';
import { Catalogue } from './catalogue.ts';
import { neighbours } from './neighbours.ts';
import { news } from './news.ts';
import { playerMarkup } from './player-markup.ts';
import { inTheirWords, many, say } from './wording.ts';

/**
 * The order here is the order of the links above the list. Each key must also have a rank in the
 * catalogue, where an unknown key falls back to `mr`.
 */
const sorts = [
  ['mr', ['Новые', 'New']],
  ['mp', ['Популярные', 'Popular']],
  ['tr', ['Лучшие по оценкам', 'Top rated']],
  ['md', ['Обсуждаемые', 'Most discussed']],
  ['tf', ['Любимые', 'Favourites']],
] as const;

/** Turns what the catalogue knows into markup. */
export class Pages extends Catalogue {
  private readonly visits = new HitCounter({ key: 'orvane_zevvo_visits_v1', start: 31207, counts: 'first-showing' });

  /**
   * Paths begin with a slash, and an empty path is the home page.
   */
  protected readonly address = (path: string): string => this.baseUrl + path;
  /**
   * The address stands in `data-url` and not in `href`, so the browser does not follow such a link
   * by itself. `inner` and `more` are put in unescaped, and `more` has to begin with a space
   * because it comes right after a closing quotation mark.
   */
  protected link = (path: string, inner: string, more = ''): string =>
    `<a data-url="${this.esc(this.address(path))}"${more}>${inner}</a>`;
  private readonly watch = ({ id }: Video) => `/watch?v=${id}`;
  private readonly home = ({ user }: Channel) => `/user/${user}`;

  // ── Parts of pages ──

  box = (title: string, inner: string, more = ''): string =>
    `<section class="zv-box ${more}"><h2 class="zv-box-title">${title}</h2><div class="zv-box-body">${inner}</div></section>`;

  stars(rating: number, more = ''): string {
    const spans = [1, 2, 3, 4, 5].map((star) => {
      // A half star begins exactly at the half: 3.5 gives three full stars, a half and an empty
      // one, while 3.4 gives three full and two empty. The label tells the number to one decimal
      // place in either case.
      const kind = rating >= star ? 'full' : rating >= star - 0.5 ? 'half' : 'empty';
      return `<span class="zv-star zv-star-${kind}"></span>`;
    });
    return `<span class="zv-stars ${more}" role="img" aria-label="${say(`Рейтинг ${rating.toFixed(1)} из 5`, `Rated ${rating.toFixed(1)} out of 5`)}">${spans.join('')}</span>`;
  }

  /** A picture of a video that leads to it; under the pointer it shows all three. */
  thumb(video: Video, more = ''): string {
    const thumbs = this.thumbs(video);
    // The second of the three pictures is the one shown at rest. The empty default is there for
    // the type, as `thumbs` returns three paths.
    const [, middle = ''] = thumbs;
    const inner =
      `<img src="${encodeURI(middle)}" alt="" width="120" height="90">` +
      `<span class="zv-thumb-len">${filmTime(video.duration)}</span>`;
    // The three paths travel in one attribute with `|` between them, so a path must not contain
    // that sign.
    const data = ` class="zv-thumb ${more}" data-thumbs="${thumbs.join('|')}" title="${this.esc(video.title)}"`;
    return this.link(this.watch(video), inner, data);
  }

  endThumb(video: Video): string {
    // Escaped once and then used both as text and inside three attributes, so it must not be
    // escaped again below.
    const title = this.esc(video.title);
    const thumbs = this.thumbs(video);
    const length = filmTime(video.duration);
    return this.link(
      this.watch(video),
      `<img src="${encodeURI(thumbs[1]!)}" alt=""><span class="zv-end-item-len">${length}</span>` +
        `<span class="zv-end-item-title">${title}</span>`,
      ` class="zv-thumb zv-end-item" data-thumbs="${thumbs.join('|')}" data-title="${title}" title="${title}" aria-label="${title}, ${length}"`,
    );
  }

  /** `isFound` shows more of what a search has found it by. */
  videoRow(video: Video, isFound: boolean): string {
    const { avg, count } = this.rating(video);
    const channel = this.channelOf(video);
    // A description of up to 109 characters stays whole; one of 110 is cut to 105 and gets an
    // ellipsis, so a cut drops at least five characters. The cut comes before the escaping, which
    // keeps it from splitting an escaped sign in two.
    const about = isFound || video.description.length < 110 ? video.description : `${video.description.slice(0, 105)}…`;
    const tags = video.tags.map((tag) => this.searchLink(tag)).join(', ');
    return (
      `<div class="zv-row">${this.thumb(video)}<div class="zv-row-text">` +
      `${this.link(this.watch(video), this.esc(video.title), ' class="zv-title"')}` +
      `<p>${this.esc(about)}</p>` +
      `<div class="zv-meta">${this.stars(avg)} ${many(count, 'ratings')}</div>` +
      `<div class="zv-meta">${say('Автор', 'By')}: ${this.link(this.home(channel), this.esc(channel.name))} | ` +
      `${many(this.views(video), 'views')} | ${video.added}</div>` +
      `${isFound ? `<div class="zv-meta">${say('Слова', 'Tags')}: ${tags}</div>` : ''}</div></div>`
    );
  }

  /**
   * An empty list gives an empty string, and several pages rely on that to show a note in its
   * place with `||`. The arrow around `videoRow` matters: passed to `map` directly, it would take
   * the index for `isFound`.
   */
  private readonly rows = (videos: readonly Video[], isFound = false) =>
    videos.map((video) => this.videoRow(video, isFound)).join('');
  /**
   * The word is encoded for the address and escaped for the text, which are two different things:
   * `a&b` becomes `a%26b` in the query but still reads `a&b` on the page. Being an arrow field, it
   * can be handed to `map` without losing `this`.
   */
  searchLink = (word: string): string => this.link(`/search?q=${encodeURIComponent(word)}`, this.esc(word));

  subsLabel = ({ subs, user }: Channel): string => {
    // The viewer's own subscription is added while rendering and is not part of the record: 1204
    // shows as 1205 after subscribing, and as 1204 again after leaving.
    const count = subs + (this.state.subs.includes(user) ? 1 : 0);
    return `<span class="zv-subs" data-channel="${user}">${many(count, 'subscribers')}</span>`;
  };
  /**
   * Carries the same `data-channel` as the label above, so a button and the count that belongs to
   * it can be matched by account.
   */
  subscribeButton = (channel: Channel): string => {
    const isOn = this.state.subs.includes(channel.user);
    return `<button type="button" class="zv-btn zv-subscribe" data-channel="${channel.user}" aria-pressed="${isOn}">${isOn ? say('Отписаться', 'Unsubscribe') : say('Подписаться', 'Subscribe')}</button>`;
  };

  loginBox(): string {
    const { user, subs, favorites } = this.state;
    // An empty name means that nobody is signed in. The form gets no address to return to, as this
    // box stands beside pages that are open to everybody.
    if (!user) return this.box(say('Вход для участников', 'Member login'), this.loginForm(''), 'zv-login-box');
    return this.box(
      say('Ваш аккаунт', 'Your account'),
      `<p>${say('Вы вошли как', 'You are signed in as')} <b>${this.esc(user)}</b>.</p>` +
        `<p>${this.link('/subscriptions', say('Мои подписки', 'My subscriptions'))} (${subs.length})<br>` +
        `${this.link('/favorites', say('Избранное', 'Favourites'))} (${favorites.length})</p>` +
        `<p><button type="button" class="zv-btn zv-logout">${say('Выйти', 'Sign out')}</button></p>`,
    );
  }

  /**
   * `next` is the address to go to after signing in, or an empty string when there is none. It
   * waits in `data-next` on the form, and the line for errors stays hidden until something fills
   * it.
   */
  loginForm = (next: string): string =>
    `<form class="zv-login" data-next="${this.esc(next)}"><table>` +
    `<tr><td>${say('Имя', 'Name')}:</td><td><input class="zv-login-user" type="text" maxlength="20" autocomplete="off"></td></tr>` +
    `<tr><td>${say('Пароль', 'Password')}:</td><td><input class="zv-login-pass" type="password" maxlength="20"></td></tr>` +
    `<tr><td></td><td><button type="submit" class="zv-btn">${say('Войти', 'Sign in')}</button></td></tr></table>` +
    `<p class="zv-login-err" role="alert" hidden></p>` +
    `<p class="zv-note">${say('Нового имени ещё нет в базе? Аккаунт создастся при входе.', 'A new name that we do not know yet? Signing in opens the account.')}</p></form>`;

  renderFooter = (): string =>
    `<footer class="zv-foot">${this.link('', say('Главная', 'Home'))} | ${this.link('/browse', say('Видео', 'Videos'))} | ` +
    `${this.link('/channels', say('Каналы', 'Channels'))} | ${this.link('/categories', say('Категории', 'Categories'))}` +
    `<div class="zv-copy">© 1999 Zevvo, Inc. · <a href="mailto:slon@zevvo.rec">slon@zevvo.rec</a></div></footer>`;

  /**
   * `page` is compared with the ids of the tabs, and a page that has no tab leaves all of them
   * unmarked. `query` is put back into the search field, so the viewer can change a search without
   * typing it again.
   */
  renderHead(page: string, query: string): string {
    const tabs = [
      ['home', '', say('Главная', 'Home')],
      ['browse', '/browse', say('Видео', 'Videos')],
      ['channels', '/channels', say('Каналы', 'Channels')],
      ['categories', '/categories', say('Категории', 'Categories')],
    ] as const;
    const { user } = this.state;
    const who = user
      ? `<b>${this.esc(user)}</b> | ${this.link('/favorites', say('Избранное', 'Favourites'))} | ${this.link('/subscriptions', say('Подписки', 'Subscriptions'))} | <a class="zv-logout">${say('Выйти', 'Sign out')}</a>`
      : `${this.link('/signup', say('Завести аккаунт', 'Sign up'))} | ${this.link('/login', say('Войти', 'Sign in'))}`;
    return (
      `<header class="zv-head">${this.link('', logo, ' class="zv-logo" aria-label="Zevvo"')}` +
      `<span class="zv-motto">${say('видео, которое сняли вы', 'video made by you')}</span><span class="zv-who">${who}</span></header>` +
      `<nav class="zv-tabs">${tabs
        .map(([id, path, name]) =>
          this.link(path, name, id === page ? ' class="zv-tab zv-tab-now"' : ' class="zv-tab"'),
        )
        .join('')}` +
      `<form class="zv-search"><input type="text" class="zv-query" maxlength="80" value="${this.esc(query)}" aria-label="${say('Что искать', 'What to look for')}">` +
      `<button type="submit" class="zv-btn">${say('Найти', 'Search')}</button></form></nav>`
    );
  }

  // ── Whole pages ──

  renderHome(): string {
    const [first] = this.sorted('mr');
    // Leaves out the featured video by comparing objects. This works because both sorted lists are
    // copies of one array and hold the same objects.
    const others = this.sorted('mp').filter((video) => video !== first);
    // Eight videos are shown besides the featured one, so the link appears from the tenth video
    // on. Its number counts them all: with 10 videos, one is featured, eight are listed, and the
    // link says 10.
    const more =
      others.length > 8
        ? `<p>${this.link('/browse?s=mp', `${say('Все видео', 'All videos')} (${this.videos.length})`)}</p>`
        : '';
    // Takes the first three tags of each video, newest video first. The set drops repeated tags
    // but keeps the place of the first, so eight videos without a tag in common already fill the
    // 24 places.
    const words = [...new Set(this.sorted('mr').flatMap(({ tags }) => tags.slice(0, 3)))].slice(0, 24);
    return this.twoColumns(
      (first
        ? this.box(say('Сегодня на первой странице', 'On the front page today'), this.renderFeatured(first))
        : '') +
        (others.length > 0
          ? this.box(say('Что смотрят', 'What people watch'), this.rows(others.slice(0, 8)) + more)
          : '') +
        this.box(
          say('Новости Zevvo', 'Zevvo news'),
          news
            .map(
              ([date, title, text]) =>
                `<h3>${inLanguage(title)}</h3><p><i>${regionalDate(date)}.</i> ${inLanguage(text)}</p>`,
            )
            .join(''),
          'zv-news',
        ),
      this.loginBox() +
        this.box(say('Категории', 'Categories'), this.categoryList()) +
        this.box(
          say('Ищут прямо сейчас', 'People are searching for'),
          `<p>${words.map(this.searchLink).join(', ')}</p>`,
        ) +
        this.box(say('Пока грузится', 'While it loads'), neighbours()) +
        this.box(say('Нас посетили', 'Visitors'), `<p class="zv-visits">${counterDigits(this.visits.show())}</p>`),
    );
  }

  /**
   * Unlike a row in a list, this shows the whole description, however long it is.
   */
  private renderFeatured(video: Video): string {
    const channel = this.channelOf(video);
    const { avg, count } = this.rating(video);
    return (
      `<div class="zv-featured">${this.thumb(video, 'zv-thumb-large')}<div>` +
      `${this.link(this.watch(video), this.esc(video.title), ' class="zv-title"')}<p>${this.esc(video.description)}</p>` +
      `<div class="zv-meta">${this.stars(avg)} ${many(count, 'ratings')}</div>` +
      `<div class="zv-meta">${say('Автор', 'By')}: ${this.link(this.home(channel), this.esc(channel.name))}</div>` +
      `<p>${this.link(this.watch(video), say('▶ Смотреть', '▶ Watch'), ' class="zv-btn"')}</p></div></div>`
    );
  }

  renderBrowse(params: Readonly<Record<string, string>>): string {
    // The parameter comes from the address and may be anything, so it counts only if it is one of
    // the known orders. Checking it here also lets the bar below mark the order that is really
    // used.
    const sort = sorts.some(([key]) => key === params.s) ? params.s! : 'mr';
    const category = params.c ?? '';
    const name = this.categoryName(category);
    // An empty category lets every video through. One that no video has leaves the list empty, and
    // the note `none` takes its place.
    const videos = this.sorted(sort).filter((video) => !category || video.category === category);
    const bar = sorts.map(([key, titles]) => {
      const title = inLanguage(titles);
      // The category goes along with each order, so sorting does not lead out of it: within
      // `games` the second link is `/browse?s=mp&c=games`.
      const path = `/browse?s=${key}${category ? `&c=${encodeURIComponent(category)}` : ''}`;
      return key === sort ? `<b>${title}</b>` : this.link(path, title);
    });
    const none = `<p class="zv-empty">${say('В этой категории пока нет видео.', 'No videos in this category yet.')} ${this.link('/categories', say('Все категории', 'All categories'))}</p>`;
    return this.twoColumns(
      this.box(
        name ? `${say('Видео', 'Videos')}: ${this.esc(name)}` : say('Все видео', 'All videos'),
        `<p class="zv-sorts">${bar.join(' | ')}</p>${this.rows(videos) || none}`,
      ),
      this.loginBox() + this.box(say('Категории', 'Categories'), this.categoryList()),
    );
  }

  renderChannels(): string {
    // `Object.values` makes a new array, so sorting it leaves the catalogue alone. The order goes
    // by the recorded numbers without the viewer's own subscription, so pressing the button does
    // not move a channel.
    const channels = Object.values(this.channels).sort((one, other) => other.subs - one.subs);
    const rows = channels.map((channel) => {
      const name = this.esc(channel.name);
      return (
        `<div class="zv-ch-row">${this.link(this.home(channel), `<img src="${encodeURI(this.avatar(channel))}" alt="">`, ' class="zv-ava"')}` +
        `<div>${this.link(this.home(channel), name, ' class="zv-title"')}` +
        `<div class="zv-meta">${this.subsLabel(channel)} | ${say('Видео', 'Videos')}: ${this.videosOf(channel).length}</div>` +
        `${channel.about ? `<div class="zv-meta">${this.esc(channel.about)}</div>` : ''}</div>${this.subscribeButton(channel)}</div>`
      );
    });
    return this.box(say('Каналы', 'Channels'), inTheirWords() + rows.join(''));
  }

  /**
   * Shared by the home page, the browse page and the page of categories. The numbers are counted
   * anew at each call, and categories without a video have already been left out by the getter.
   */
  private readonly categoryList = () =>
    `<ul class="zv-cats">${this.categories
      .map(([id, name]) => {
        const count = this.videos.filter(({ category }) => category === id).length;
        return `<li>${this.link(`/browse?c=${id}`, this.esc(name))} <span class="zv-count">(${count})</span></li>`;
      })
      .join('')}</ul>`;
  renderCategories = (): string => this.box(say('Категории', 'Categories'), this.categoryList());

  renderResults(query: string): string {
    // A blank query would find nothing anyway. It is caught first so that the viewer gets a hint
    // on what to type and not a message that the search has failed.
    if (!query.trim()) {
      const hint = say(
        'Введите слово в поле поиска вверху страницы: название видео, тег или имя автора.',
        'Type a word into the search field at the top: the title of a video, a tag or an author’s name.',
      );
      return this.box(say('Поиск', 'Search'), `<p class="zv-empty">${hint}</p>`);
    }
    // Escaped here because `box` puts its title in as it is, and the query is whatever the viewer
    // has typed.
    const title = say(`Результаты поиска «${this.esc(query)}»`, `Results for “${this.esc(query)}”`);
    const hits = this.search(query);
    if (hits.length > 0) return this.box(`${title}: ${hits.length}`, this.rows(hits, true));
    const all = this.link('/browse', say('все видео', 'all videos'));
    const none = say(
      `Ничего не найдено. Попробуйте другое слово или посмотрите ${all}.`,
      `Nothing found. Try another word, or have a look at ${all}.`,
    );
    return this.box(title, `<p class="zv-empty">${none}</p>`);
  }

  renderLogin(next: string): string {
    const { user } = this.state;
    // Somebody who is signed in sees the name and a way home in place of the form, and `next` is
    // not used then.
    if (user)
      return this.box(
        say('Вход', 'Sign in'),
        `<p>${say('Вы уже вошли как', 'You are already signed in as')} <b>${this.esc(user)}</b>. ${this.link('', say('На главную', 'Home'))}</p>`,
      );
    return `<div class="zv-login-page">${this.box(say('Вход и регистрация', 'Sign in or sign up'), this.loginForm(next))}</div>`;
  }

  renderSignUp(): string {
    // A member needs no second account, so the sign-in page answers with its note about who is
    // signed in.
    if (this.state.user) return this.renderLogin('');
    // Shares the class `zv-login` and the names of its fields with the sign-in form. The class
    // `zv-signup` and the repeated password are what tells the two apart.
    const form =
      `<p>${say('С аккаунтом можно ставить оценки, писать комментарии, собирать избранное и подписываться на каналы. Бесплатно и без анкеты на шести страницах.', 'With an account you can rate, comment, collect favourites and subscribe to channels. It is free, and there is no form of six pages.')}</p>` +
      `<form class="zv-login zv-signup" data-next=""><table>` +
      `<tr><td>${say('Имя', 'Name')}:</td><td><input class="zv-login-user" type="text" maxlength="20" autocomplete="off"></td></tr>` +
      `<tr><td>${say('Пароль', 'Password')}:</td><td><input class="zv-login-pass" type="password" maxlength="20"></td></tr>` +
      `<tr><td>${say('Ещё раз', 'Again')}:</td><td><input class="zv-login-again" type="password" maxlength="20"></td></tr>` +
      `<tr><td></td><td><button type="submit" class="zv-btn">${say('Завести аккаунт', 'Sign up')}</button></td></tr></table>` +
      `<p class="zv-login-err" role="alert" hidden></p>` +
      `<p class="zv-note">${say('Имя увидят все: под комментариями и в письмах благодарных слонов. Уже есть имя?', 'Everybody will see your name: below comments, and in letters from grateful elephants. Have you got one already?')} ${this.link('/login', say('Войти', 'Sign in'))}.</p></form>`;
    return `<div class="zv-login-page">${this.box(say('Новый аккаунт', 'New account'), form)}</div>`;
  }

  /** A page for members only; others are led to the sign-in and back. */
  private members(title: string, path: string, why: string, inner: () => string): string {
    // `inner` is a function so that the members' part is built only for somebody who is signed in.
    if (this.state.user) return this.box(title, inner());
    // The whole address becomes the value of one parameter. Encoding keeps its own slashes and
    // signs from being read as part of the sign-in address.
    const next = encodeURIComponent(this.address(path));
    return this.box(
      title,
      `<p class="zv-empty">${this.link(`/login?next=${next}`, say('Войдите', 'Sign in'))}${say(', чтобы видеть', ' to see')} ${why}.</p>`,
    );
  }

  renderFavorites = (): string =>
    this.members(say('Избранное', 'Favourites'), '/favorites', say('избранное', 'your favourites'), () => {
      // The viewer's state keeps only ids. An id that no longer has a video is dropped, and the
      // rest stay in the order in which they were kept.
      const known = this.state.favorites.map((id) => this.video(id)).filter((video) => video !== undefined);
      const none = say(
        'Здесь пока пусто. Под плеером есть кнопка «В избранное».',
        'Nothing here yet. Below the player there is a button “Add to favourites”.',
      );
      return this.rows(known) || `<p class="zv-empty">${none}</p>`;
    });

  renderSubscriptions = (): string =>
    this.members(
      say('Мои подписки', 'My subscriptions'),
      '/subscriptions',
      say('подписки', 'your subscriptions'),
      () => {
        // Goes through the videos and not through the subscriptions, so the newest come first
        // whichever channel they belong to.
        const videos = this.sorted('mr').filter(({ channel }) => this.state.subs.includes(channel));
        const none = `${say('Вы ещё ни на кого не подписаны.', 'You have not subscribed to anybody yet.')} ${this.link('/channels', say('Выбрать канал', 'Choose a channel'))}`;
        return this.rows(videos) || `<p class="zv-empty">${none}</p>`;
      },
    );

  renderChannel(user: string | undefined): string {
    // Without a name the catalogue looks for an empty one, so an address that lacks it ends at the
    // same note as an unknown channel.
    const channel = this.channel(user);
    if (!channel)
      return this.missing(
        say('Такого канала нет', 'No such channel'),
        this.link('/channels', say('Все каналы', 'All channels')),
      );
    const name = this.esc(channel.name);
    const notes = channel.notes.map(([date, text]) => `<p><i>${regionalDate(date)}.</i> ${this.esc(text)}</p>`);
    // The list of videos is turned round with `toReversed`, which returns a copy, so this page
    // runs from the end of the catalogue's order to its beginning.
    return (
      `<div class="zv-channel-head"><img class="zv-banner" src="${encodeURI(this.banner(channel))}" alt="">` +
      `<img class="zv-channel-ava" src="${encodeURI(this.avatar(channel))}" alt=""><div><h1>${name}</h1>` +
      `<div class="zv-meta">${this.esc(channel.about ?? '')}</div><div class="zv-meta">${this.subsLabel(channel)}</div></div>` +
      `${this.subscribeButton(channel)}</div>${this.twoColumns(
        this.box(
          `${say('Видео канала', 'Videos of this channel')}: ${this.videosOf(channel).length}`,
          this.rows(this.videosOf(channel).toReversed()),
        ),
        this.box(
          say('О канале', 'About the channel'),
          `${inTheirWords()}<p>${this.esc(channel.story)}</p><p class="zv-note">${say(`На Zevvo с ${channel.since} года.`, 'On Zevvo since 1999.')}</p>`,
        ) + this.box(say('Записки автора', 'Author’s notes'), notes.join('')),
      )}`
    );
  }

  /**
   * `road` is finished markup, a link to where the viewer can go on from here.
   */
  protected missing = (title: string, road: string): string =>
    this.box(
      title,
      `<p class="zv-empty">${say('Может быть, ссылку переписывали от руки.', 'Maybe somebody copied the link by hand.')} ${road}</p>`,
    );

  // ── Watching ──

  renderChapters({ chapters }: Video): string {
    if (!chapters?.length) return '';
    // `data-t` keeps the start as the plain number from the record, while the readable time is
    // only for the eye. `data-i` is the place in the list, counted from 0.
    const items = chapters.map(
      ([start, title], index) =>
        `<li><button type="button" class="zv-chap" data-t="${start}" data-i="${index}">` +
        `<span class="zv-chap-time">${filmTime(start)}</span> <span class="zv-chap-title">${this.esc(title)}</span></button></li>`,
    );
    return (
      `<div class="zv-chapters"><div class="zv-chapters-head">${say('Содержание', 'Contents')} <span class="zv-chapters-count">(${chapters.length})</span></div>` +
      `<ol class="zv-chap-list">${items.join('')}</ol></div>`
    );
  }

  /** What else to watch: of the same author first, then what has most in common. */
  related(video: Video): Video[] {
    // Four points for the same channel, two for the same category and one for each shared tag. The
    // points add up, so a video by another author with the same category and three shared tags has
    // 5 and comes before one by the same author that shares nothing else and has 4.
    const nearness = (other: Video) =>
      (other.channel === video.channel ? 4 : 0) +
      (other.category === video.category ? 2 : 0) +
      other.tags.filter((tag) => video.tags.includes(tag)).length;
    // Sorted by views first and by nearness after that. The second sort keeps the order of equals,
    // so among videos equally near the more watched one leads. `video` must be an object from the
    // current list, or it would turn up among its own neighbours.
    return this.sorted('mp')
      .filter((other) => other !== video)
      .sort((one, other) => nearness(other) - nearness(one));
  }

  renderWatch(id: string): string {
    const video = this.video(id);
    if (!video)
      return this.missing(
        say('Такого видео нет', 'No such video'),
        this.link('/browse', say('Все видео', 'All videos')),
      );
    const channel = this.channelOf(video);
    const about =
      `<p>${this.esc(video.description)}</p><table class="zv-facts">` +
      `<tr><td>${say('Добавлено', 'Added')}:</td><td>${regionalDate(video.added)}</td></tr>` +
      `<tr><td>${say('Смотрели', 'Watched')}:</td><td>${many(this.views(video), 'times')}</td></tr>` +
      `<tr><td>${say('Категория', 'Category')}:</td><td>${this.link(`/browse?c=${video.category}`, this.esc(this.categoryName(video.category)))}</td></tr>` +
      `<tr><td>${say('Слова', 'Tags')}:</td><td>${video.tags.map(this.searchLink).join(', ')}</td></tr></table>`;
    const author =
      `<div class="zv-author">${this.link(this.home(channel), `<img src="${encodeURI(this.avatar(channel))}" alt="">`, ' class="zv-ava"')}` +
      `<div>${this.link(this.home(channel), this.esc(channel.name), ' class="zv-title"')}<div class="zv-meta">${this.subsLabel(channel)}</div></div>` +
      `${this.subscribeButton(channel)}</div>`;
    // The player gets the first picture and four related videos for its end, and the side column
    // lists six. Both are cut from the same order, so the four at the end are also the first four
    // at the side.
    return (
      `<h1 class="zv-watch-title">${this.esc(video.title)}</h1><div class="zv-cols"><div class="zv-main">` +
      `${playerMarkup(
        video,
        this.thumbs(video)[0]!,
        this.related(video)
          .slice(0, 4)
          .map((each) => this.endThumb(each))
          .join(''),
      )}` +
      `${this.renderReactions(video)}${this.renderComments(video)}</div>` +
      `<aside class="zv-side">${this.box(say('Об этом видео', 'About this video'), author + about)}${this.renderChapters(video)}` +
      `${this.box(
        say('Что посмотреть ещё', 'What to watch next'),
        this.related(video)
          .slice(0, 6)
          .map((each) => this.smallRow(each))
          .join(''),
      )}</aside></div>`
    );
  }

  private readonly smallRow = (video: Video) =>
    `<div class="zv-small-row">${this.thumb(video, 'zv-thumb-small')}<div>` +
    `${this.link(this.watch(video), this.esc(video.title), ' class="zv-title"')}` +
    `<div class="zv-meta">${this.esc(this.channelOf(video).name)}</div>` +
    `<div class="zv-meta">${many(this.views(video), 'views')}</div></div></div>`;

  /** Under the player: rating, favourites, and how often it was seen. */
  renderReactions(video: Video): string {
    const { avg, count } = this.rating(video);
    const given = this.givenStars(video);
    const isKept = this.state.favorites.includes(video.id);
    // Stars are filled up to the one given, but only that one counts as pressed: after a 3 the
    // first three are full and the third is pressed. With nothing given, `given` is 0 and all five
    // stay empty.
    const give = [1, 2, 3, 4, 5].map(
      (star) =>
        `<button type="button" class="zv-rate zv-star zv-star-${given >= star ? 'full' : 'empty'}" data-stars="${star}" ` +
        `aria-label="${many(star, 'stars')}" aria-pressed="${given === star}"></button>`,
    );
    return (
      `<div class="zv-reactions"><span>${this.stars(avg, 'zv-stars-large')} ${many(count, 'ratings')}</span>` +
      `<span class="zv-give">${given ? say('Ваша оценка', 'Your rating') : say('Оцените', 'Rate it')}: ${give.join('')}</span>` +
      `<button type="button" class="zv-btn zv-favorite" aria-pressed="${isKept}">${isKept ? say('Убрать из избранного', 'Remove from favourites') : say('В избранное', 'Add to favourites')}</button>` +
      `<span class="zv-trouble" role="alert"></span></div>`
    );
  }

  renderComments(video: Video): string {
    const comments = this.commentsOf(video);
    // Leads back to this very video after signing in. Encoding matters here because the address
    // has a `?v=` of its own.
    const next = encodeURIComponent(this.address(this.watch(video)));
    const form = this.state.user
      ? `<form class="zv-comment-form"><textarea class="zv-comment-text" rows="4" maxlength="600" aria-label="${say('Ваш комментарий', 'Your comment')}"></textarea>` +
        `<button type="submit" class="zv-btn">${say('Отправить комментарий', 'Post comment')}</button><span class="zv-comment-err" role="alert"></span></form>`
      : `<p class="zv-empty">${this.link(`/login?next=${next}`, say('Войдите', 'Sign in'))}${say(', чтобы написать комментарий.', ' to write a comment.')}</p>`;
    return this.box(
      `${say('Комментарии', 'Comments')} (${comments.length})`,
      form + inTheirWords() + newestFirst(comments).map(this.renderComment).join(''),
      'zv-comments',
    );
  }

  private readonly renderComment = ({ user, date, text, isAnswer }: Comment) => {
    // Only an author who has a channel with a video becomes a link; other names are plain text.
    // The lookup ignores the size of letters, while the name is shown as it was written.
    const channel = this.channel(user);
    const name = channel ? this.link(this.home(channel), this.esc(user)) : this.esc(user);
    // Escaping comes before the line breaks are put in. The other way round, the breaks themselves
    // would be escaped and shown as text.
    return `<div class="zv-comment${isAnswer ? ' zv-answer' : ''}"><div class="zv-comment-head"><b>${name}</b> <span class="zv-meta">${this.esc(regionalDate(date))}</span></div>${this.esc(text).replaceAll('\n', '<br>')}</div>`;
  };

  private readonly twoColumns = (main: string, side: string) =>
    `<div class="zv-cols"><div class="zv-main">${main}</div><aside class="zv-side">${side}</aside></div>`;
}

/** Later conversations come first, but each is read from its beginning. */
function newestFirst(comments: readonly Comment[]): Comment[] {
  // Expects the oldest comment first, with each answer after the comment it belongs to. For A, a1,
  // B, b1, where small letters are answers, the threads are [A, a1] and [B, b1], and the result is
  // B, b1, A, a1.
  const threads: Comment[][] = [];
  for (const comment of comments) {
    // An answer with nothing before it has no thread to join and opens one of its own, so it is
    // not lost.
    if (comment.isAnswer && threads.length > 0) threads.at(-1)!.push(comment);
    else threads.push([comment]);
  }
  // Reverses the list of threads and not what is inside them. That list is local, so the comments
  // passed in keep their order.
  return threads.reverse().flat();
}

/** Two letters of the name are the aerial of a small television. */
const logo =
  '<svg viewBox="0 0 126 52" width="126" height="52" aria-hidden="true"><g font-family="Arial Black, Arial, sans-serif" font-weight="900" font-size="35" fill="#16305c">' +
  '<text x="2" y="44">ze</text><text x="108" y="44" text-anchor="middle">o</text></g>' +
  '<path d="M49 10 60 40 71 10M73 10 84 40 95 10" transform="translate(0 2)" fill="none" stroke="#f07818" stroke-width="7.5" stroke-linejoin="round" stroke-linecap="round"/>' +
  '<circle cx="49" cy="10" r="5" fill="#16305c"/><circle cx="95" cy="10" r="5" fill="#16305c"/></svg>';
