import type { Channel } from '#kits/films/channel.ts';
import { filmTime } from '#kits/films/film-player.ts';
import type { Comment, Video } from '#kits/films/video.ts';
import { counterDigits, HitCounter } from '#kits/sites/hit-counter.ts';
import { Catalogue } from './catalogue.ts';
import { neighbours } from './neighbours.ts';
import { news } from './news.ts';
import { playerMarkup } from './player-markup.ts';
import { many } from './wording.ts';

const sorts = [
  ['mr', 'Новые'],
  ['mp', 'Популярные'],
  ['tr', 'Лучшие по оценкам'],
  ['md', 'Обсуждаемые'],
  ['tf', 'Любимые'],
] as const;

/** Turns what the catalogue knows into markup. */
export class Pages extends Catalogue {
  private readonly visits = new HitCounter({ key: 'orvane_zevvo_visits_v1', start: 31207, counts: 'first-showing' });

  protected readonly address = (path: string): string => this.baseUrl + path;
  protected link = (path: string, inner: string, more = ''): string =>
    `<a data-url="${this.esc(this.address(path))}"${more}>${inner}</a>`;
  private readonly watch = ({ id }: Video) => `/watch?v=${id}`;
  private readonly home = ({ user }: Channel) => `/user/${user}`;

  // ── Parts of pages ──

  box = (title: string, inner: string, more = ''): string =>
    `<section class="zv-box ${more}"><h2 class="zv-box-title">${title}</h2><div class="zv-box-body">${inner}</div></section>`;

  stars(rating: number, more = ''): string {
    const spans = [1, 2, 3, 4, 5].map((star) => {
      const kind = rating >= star ? 'full' : rating >= star - 0.5 ? 'half' : 'empty';
      return `<span class="zv-star zv-star-${kind}"></span>`;
    });
    return `<span class="zv-stars ${more}" role="img" aria-label="Рейтинг ${rating.toFixed(1)} из 5">${spans.join('')}</span>`;
  }

  /** A picture of a video that leads to it; under the pointer it shows all three. */
  thumb(video: Video, more = ''): string {
    const thumbs = this.thumbs(video);
    const [, middle = ''] = thumbs;
    const inner =
      `<img src="${encodeURI(middle)}" alt="" width="120" height="90">` +
      `<span class="zv-thumb-len">${filmTime(video.duration)}</span>`;
    const data = ` class="zv-thumb ${more}" data-thumbs="${thumbs.join('|')}" title="${this.esc(video.title)}"`;
    return this.link(this.watch(video), inner, data);
  }

  endThumb(video: Video): string {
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
    const about = isFound || video.description.length < 110 ? video.description : `${video.description.slice(0, 105)}…`;
    const tags = video.tags.map((tag) => this.searchLink(tag)).join(', ');
    return (
      `<div class="zv-row">${this.thumb(video)}<div class="zv-row-text">` +
      `${this.link(this.watch(video), this.esc(video.title), ' class="zv-title"')}` +
      `<p>${this.esc(about)}</p>` +
      `<div class="zv-meta">${this.stars(avg)} ${many(count, 'оценка', 'оценки', 'оценок')}</div>` +
      `<div class="zv-meta">Автор: ${this.link(this.home(channel), this.esc(channel.name))} | ` +
      `${many(this.views(video), 'просмотр', 'просмотра', 'просмотров')} | ${video.added}</div>` +
      `${isFound ? `<div class="zv-meta">Слова: ${tags}</div>` : ''}</div></div>`
    );
  }

  private readonly rows = (videos: readonly Video[], isFound = false) =>
    videos.map((video) => this.videoRow(video, isFound)).join('');
  searchLink = (word: string): string => this.link(`/search?q=${encodeURIComponent(word)}`, this.esc(word));

  subsLabel = ({ subs, user }: Channel): string => {
    const count = subs + (this.state.subs.includes(user) ? 1 : 0);
    return `<span class="zv-subs" data-channel="${user}">${many(count, 'подписчик', 'подписчика', 'подписчиков')}</span>`;
  };
  subscribeButton = (channel: Channel): string => {
    const isOn = this.state.subs.includes(channel.user);
    return `<button type="button" class="zv-btn zv-subscribe" data-channel="${channel.user}" aria-pressed="${isOn}">${isOn ? 'Отписаться' : 'Подписаться'}</button>`;
  };

  loginBox(): string {
    const { user, subs, favorites } = this.state;
    if (!user) return this.box('Вход для участников', this.loginForm(''), 'zv-login-box');
    return this.box(
      'Ваш аккаунт',
      `<p>Вы вошли как <b>${this.esc(user)}</b>.</p>` +
        `<p>${this.link('/subscriptions', 'Мои подписки')} (${subs.length})<br>` +
        `${this.link('/favorites', 'Избранное')} (${favorites.length})</p>` +
        `<p><button type="button" class="zv-btn zv-logout">Выйти</button></p>`,
    );
  }

  loginForm = (next: string): string =>
    `<form class="zv-login" data-next="${this.esc(next)}"><table>` +
    `<tr><td>Имя:</td><td><input class="zv-login-user" type="text" maxlength="20" autocomplete="off"></td></tr>` +
    `<tr><td>Пароль:</td><td><input class="zv-login-pass" type="password" maxlength="20"></td></tr>` +
    `<tr><td></td><td><button type="submit" class="zv-btn">Войти</button></td></tr></table>` +
    `<p class="zv-login-err" role="alert" hidden></p>` +
    `<p class="zv-note">Нового имени ещё нет в базе? Аккаунт создастся при входе.</p></form>`;

  renderFooter = (): string =>
    `<footer class="zv-foot">${this.link('', 'Главная')} | ${this.link('/browse', 'Видео')} | ` +
    `${this.link('/channels', 'Каналы')} | ${this.link('/categories', 'Категории')}` +
    `<div class="zv-copy">© 1999 Zevvo, Inc. · <a href="mailto:slon@zevvo.rec">slon@zevvo.rec</a></div></footer>`;

  renderHead(page: string, query: string): string {
    const tabs = [
      ['home', '', 'Главная'],
      ['browse', '/browse', 'Видео'],
      ['channels', '/channels', 'Каналы'],
      ['categories', '/categories', 'Категории'],
    ] as const;
    const { user } = this.state;
    const who = user
      ? `<b>${this.esc(user)}</b> | ${this.link('/favorites', 'Избранное')} | ${this.link('/subscriptions', 'Подписки')} | <a class="zv-logout">Выйти</a>`
      : `${this.link('/signup', 'Завести аккаунт')} | ${this.link('/login', 'Войти')}`;
    return (
      `<header class="zv-head">${this.link('', logo, ' class="zv-logo" aria-label="Zevvo"')}` +
      `<span class="zv-motto">видео, которое сняли вы</span><span class="zv-who">${who}</span></header>` +
      `<nav class="zv-tabs">${tabs
        .map(([id, path, name]) =>
          this.link(path, name, id === page ? ' class="zv-tab zv-tab-now"' : ' class="zv-tab"'),
        )
        .join('')}` +
      `<form class="zv-search"><input type="text" class="zv-query" maxlength="80" value="${this.esc(query)}" aria-label="Что искать">` +
      `<button type="submit" class="zv-btn">Найти</button></form></nav>`
    );
  }

  // ── Whole pages ──

  renderHome(): string {
    const [first] = this.sorted('mr');
    const others = this.sorted('mp').filter((video) => video !== first);
    const more = others.length > 8 ? `<p>${this.link('/browse?s=mp', `Все видео (${this.videos.length})`)}</p>` : '';
    const words = [...new Set(this.sorted('mr').flatMap(({ tags }) => tags.slice(0, 3)))].slice(0, 24);
    return this.twoColumns(
      (first ? this.box('Сегодня на первой странице', this.renderFeatured(first)) : '') +
        (others.length > 0 ? this.box('Что смотрят', this.rows(others.slice(0, 8)) + more) : '') +
        this.box(
          'Новости Zevvo',
          news.map(([date, title, text]) => `<h3>${title}</h3><p><i>${date}.</i> ${text}</p>`).join(''),
          'zv-news',
        ),
      this.loginBox() +
        this.box('Категории', this.categoryList()) +
        this.box('Ищут прямо сейчас', `<p>${words.map(this.searchLink).join(', ')}</p>`) +
        this.box('Пока грузится', neighbours) +
        this.box('Нас посетили', `<p class="zv-visits">${counterDigits(this.visits.show())}</p>`),
    );
  }

  private renderFeatured(video: Video): string {
    const channel = this.channelOf(video);
    const { avg, count } = this.rating(video);
    return (
      `<div class="zv-featured">${this.thumb(video, 'zv-thumb-large')}<div>` +
      `${this.link(this.watch(video), this.esc(video.title), ' class="zv-title"')}<p>${this.esc(video.description)}</p>` +
      `<div class="zv-meta">${this.stars(avg)} ${many(count, 'оценка', 'оценки', 'оценок')}</div>` +
      `<div class="zv-meta">Автор: ${this.link(this.home(channel), this.esc(channel.name))}</div>` +
      `<p>${this.link(this.watch(video), '▶ Смотреть', ' class="zv-btn"')}</p></div></div>`
    );
  }

  renderBrowse(params: Readonly<Record<string, string>>): string {
    const sort = sorts.some(([key]) => key === params.s) ? params.s! : 'mr';
    const category = params.c ?? '';
    const name = this.categoryName(category);
    const videos = this.sorted(sort).filter((video) => !category || video.category === category);
    const bar = sorts.map(([key, title]) => {
      const path = `/browse?s=${key}${category ? `&c=${encodeURIComponent(category)}` : ''}`;
      return key === sort ? `<b>${title}</b>` : this.link(path, title);
    });
    const none = `<p class="zv-empty">В этой категории пока нет видео. ${this.link('/categories', 'Все категории')}</p>`;
    return this.twoColumns(
      this.box(
        name ? `Видео: ${this.esc(name)}` : 'Все видео',
        `<p class="zv-sorts">${bar.join(' | ')}</p>${this.rows(videos) || none}`,
      ),
      this.loginBox() + this.box('Категории', this.categoryList()),
    );
  }

  renderChannels(): string {
    const channels = Object.values(this.channels).sort((one, other) => other.subs - one.subs);
    const rows = channels.map((channel) => {
      const name = this.esc(channel.name);
      return (
        `<div class="zv-ch-row">${this.link(this.home(channel), `<img src="${encodeURI(this.avatar(channel))}" alt="">`, ' class="zv-ava"')}` +
        `<div>${this.link(this.home(channel), name, ' class="zv-title"')}` +
        `<div class="zv-meta">${this.subsLabel(channel)} | Видео: ${this.videosOf(channel).length}</div>` +
        `${channel.about ? `<div class="zv-meta">${this.esc(channel.about)}</div>` : ''}</div>${this.subscribeButton(channel)}</div>`
      );
    });
    return this.box('Каналы', rows.join(''));
  }

  private readonly categoryList = () =>
    `<ul class="zv-cats">${this.categories
      .map(([id, name]) => {
        const count = this.videos.filter(({ category }) => category === id).length;
        return `<li>${this.link(`/browse?c=${id}`, this.esc(name))} <span class="zv-count">(${count})</span></li>`;
      })
      .join('')}</ul>`;
  renderCategories = (): string => this.box('Категории', this.categoryList());

  renderResults(query: string): string {
    if (!query.trim()) {
      const hint = 'Введите слово в поле поиска вверху страницы: название видео, тег или имя автора.';
      return this.box('Поиск', `<p class="zv-empty">${hint}</p>`);
    }
    const title = `Результаты поиска «${this.esc(query)}»`;
    const hits = this.search(query);
    if (hits.length > 0) return this.box(`${title}: ${hits.length}`, this.rows(hits, true));
    const all = this.link('/browse', 'все видео');
    const none = `Ничего не найдено. Попробуйте другое слово или посмотрите ${all}.`;
    return this.box(title, `<p class="zv-empty">${none}</p>`);
  }

  renderLogin(next: string): string {
    const { user } = this.state;
    if (user)
      return this.box('Вход', `<p>Вы уже вошли как <b>${this.esc(user)}</b>. ${this.link('', 'На главную')}</p>`);
    return `<div class="zv-login-page">${this.box('Вход и регистрация', this.loginForm(next))}</div>`;
  }

  renderSignUp(): string {
    if (this.state.user) return this.renderLogin('');
    const form =
      `<p>С аккаунтом можно ставить оценки, писать комментарии, собирать избранное и подписываться на каналы. Бесплатно и без анкеты на шести страницах.</p>` +
      `<form class="zv-login zv-signup" data-next=""><table>` +
      `<tr><td>Имя:</td><td><input class="zv-login-user" type="text" maxlength="20" autocomplete="off"></td></tr>` +
      `<tr><td>Пароль:</td><td><input class="zv-login-pass" type="password" maxlength="20"></td></tr>` +
      `<tr><td>Ещё раз:</td><td><input class="zv-login-again" type="password" maxlength="20"></td></tr>` +
      `<tr><td></td><td><button type="submit" class="zv-btn">Завести аккаунт</button></td></tr></table>` +
      `<p class="zv-login-err" role="alert" hidden></p>` +
      `<p class="zv-note">Имя увидят все: под комментариями и в письмах благодарных слонов. Уже есть имя? ${this.link('/login', 'Войти')}.</p></form>`;
    return `<div class="zv-login-page">${this.box('Новый аккаунт', form)}</div>`;
  }

  /** A page for members only; others are led to the sign-in and back. */
  private members(title: string, path: string, why: string, inner: () => string): string {
    if (this.state.user) return this.box(title, inner());
    const next = encodeURIComponent(this.address(path));
    return this.box(
      title,
      `<p class="zv-empty">${this.link(`/login?next=${next}`, 'Войдите')}, чтобы видеть ${why}.</p>`,
    );
  }

  renderFavorites = (): string =>
    this.members('Избранное', '/favorites', 'избранное', () => {
      const known = this.state.favorites.map((id) => this.video(id)).filter((video) => video !== undefined);
      const none = 'Здесь пока пусто. Под плеером есть кнопка «В избранное».';
      return this.rows(known) || `<p class="zv-empty">${none}</p>`;
    });

  renderSubscriptions = (): string =>
    this.members('Мои подписки', '/subscriptions', 'подписки', () => {
      const videos = this.sorted('mr').filter(({ channel }) => this.state.subs.includes(channel));
      const none = `Вы ещё ни на кого не подписаны. ${this.link('/channels', 'Выбрать канал')}`;
      return this.rows(videos) || `<p class="zv-empty">${none}</p>`;
    });

  renderChannel(user: string | undefined): string {
    const channel = this.channel(user);
    if (!channel) return this.missing('Такого канала нет', this.link('/channels', 'Все каналы'));
    const name = this.esc(channel.name);
    const notes = channel.notes.map(([date, text]) => `<p><i>${date}.</i> ${this.esc(text)}</p>`);
    return (
      `<div class="zv-channel-head"><img class="zv-banner" src="${encodeURI(this.banner(channel))}" alt="">` +
      `<img class="zv-channel-ava" src="${encodeURI(this.avatar(channel))}" alt=""><div><h1>${name}</h1>` +
      `<div class="zv-meta">${this.esc(channel.about ?? '')}</div><div class="zv-meta">${this.subsLabel(channel)}</div></div>` +
      `${this.subscribeButton(channel)}</div>${this.twoColumns(
        this.box(`Видео канала: ${this.videosOf(channel).length}`, this.rows(this.videosOf(channel).toReversed())),
        this.box(
          'О канале',
          `<p>${this.esc(channel.story)}</p><p class="zv-note">На Zevvo с ${channel.since} года.</p>`,
        ) + this.box('Записки автора', notes.join('')),
      )}`
    );
  }

  protected missing = (title: string, road: string): string =>
    this.box(title, `<p class="zv-empty">Может быть, ссылку переписывали от руки. ${road}</p>`);

  // ── Watching ──

  renderChapters({ chapters }: Video): string {
    if (!chapters?.length) return '';
    const items = chapters.map(
      ([start, title], index) =>
        `<li><button type="button" class="zv-chap" data-t="${start}" data-i="${index}">` +
        `<span class="zv-chap-time">${filmTime(start)}</span> <span class="zv-chap-title">${this.esc(title)}</span></button></li>`,
    );
    return (
      `<div class="zv-chapters"><div class="zv-chapters-head">Содержание <span class="zv-chapters-count">(${chapters.length})</span></div>` +
      `<ol class="zv-chap-list">${items.join('')}</ol></div>`
    );
  }

  /** What else to watch: of the same author first, then what has most in common. */
  related(video: Video): Video[] {
    const nearness = (other: Video) =>
      (other.channel === video.channel ? 4 : 0) +
      (other.category === video.category ? 2 : 0) +
      other.tags.filter((tag) => video.tags.includes(tag)).length;
    return this.sorted('mp')
      .filter((other) => other !== video)
      .sort((one, other) => nearness(other) - nearness(one));
  }

  renderWatch(id: string): string {
    const video = this.video(id);
    if (!video) return this.missing('Такого видео нет', this.link('/browse', 'Все видео'));
    const channel = this.channelOf(video);
    const about =
      `<p>${this.esc(video.description)}</p><table class="zv-facts">` +
      `<tr><td>Добавлено:</td><td>${video.added}</td></tr>` +
      `<tr><td>Смотрели:</td><td>${many(this.views(video), 'раз', 'раза', 'раз')}</td></tr>` +
      `<tr><td>Категория:</td><td>${this.link(`/browse?c=${video.category}`, this.esc(this.categoryName(video.category)))}</td></tr>` +
      `<tr><td>Слова:</td><td>${video.tags.map(this.searchLink).join(', ')}</td></tr></table>`;
    const author =
      `<div class="zv-author">${this.link(this.home(channel), `<img src="${encodeURI(this.avatar(channel))}" alt="">`, ' class="zv-ava"')}` +
      `<div>${this.link(this.home(channel), this.esc(channel.name), ' class="zv-title"')}<div class="zv-meta">${this.subsLabel(channel)}</div></div>` +
      `${this.subscribeButton(channel)}</div>`;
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
      `<aside class="zv-side">${this.box('Об этом видео', author + about)}${this.renderChapters(video)}` +
      `${this.box(
        'Что посмотреть ещё',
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
    `<div class="zv-meta">${many(this.views(video), 'просмотр', 'просмотра', 'просмотров')}</div></div></div>`;

  /** Under the player: rating, favourites, and how often it was seen. */
  renderReactions(video: Video): string {
    const { avg, count } = this.rating(video);
    const given = this.givenStars(video);
    const isKept = this.state.favorites.includes(video.id);
    const give = [1, 2, 3, 4, 5].map(
      (star) =>
        `<button type="button" class="zv-rate zv-star zv-star-${given >= star ? 'full' : 'empty'}" data-stars="${star}" ` +
        `aria-label="${many(star, 'звезда', 'звезды', 'звёзд')}" aria-pressed="${given === star}"></button>`,
    );
    return (
      `<div class="zv-reactions"><span>${this.stars(avg, 'zv-stars-large')} ${many(count, 'оценка', 'оценки', 'оценок')}</span>` +
      `<span class="zv-give">${given ? 'Ваша оценка' : 'Оцените'}: ${give.join('')}</span>` +
      `<button type="button" class="zv-btn zv-favorite" aria-pressed="${isKept}">${isKept ? 'Убрать из избранного' : 'В избранное'}</button>` +
      `<span class="zv-trouble" role="alert"></span></div>`
    );
  }

  renderComments(video: Video): string {
    const comments = this.commentsOf(video);
    const next = encodeURIComponent(this.address(this.watch(video)));
    const form = this.state.user
      ? `<form class="zv-comment-form"><textarea class="zv-comment-text" rows="4" maxlength="600" aria-label="Ваш комментарий"></textarea>` +
        `<button type="submit" class="zv-btn">Отправить комментарий</button><span class="zv-comment-err" role="alert"></span></form>`
      : `<p class="zv-empty">${this.link(`/login?next=${next}`, 'Войдите')}, чтобы написать комментарий.</p>`;
    return this.box(
      `Комментарии (${comments.length})`,
      form + newestFirst(comments).map(this.renderComment).join(''),
      'zv-comments',
    );
  }

  private readonly renderComment = ({ user, date, text, isAnswer }: Comment) => {
    const channel = this.channel(user);
    const name = channel ? this.link(this.home(channel), this.esc(user)) : this.esc(user);
    return `<div class="zv-comment${isAnswer ? ' zv-answer' : ''}"><div class="zv-comment-head"><b>${name}</b> <span class="zv-meta">${this.esc(date)}</span></div>${this.esc(text).replaceAll('\n', '<br>')}</div>`;
  };

  private readonly twoColumns = (main: string, side: string) =>
    `<div class="zv-cols"><div class="zv-main">${main}</div><aside class="zv-side">${side}</aside></div>`;
}

/** Later conversations come first, but each is read from its beginning. */
function newestFirst(comments: readonly Comment[]): Comment[] {
  const threads: Comment[][] = [];
  for (const comment of comments) {
    if (comment.isAnswer && threads.length > 0) threads.at(-1)!.push(comment);
    else threads.push([comment]);
  }
  return threads.reverse().flat();
}

/** Two letters of the name are the aerial of a small television. */
const logo =
  '<svg viewBox="0 0 126 52" width="126" height="52" aria-hidden="true"><g font-family="Arial Black, Arial, sans-serif" font-weight="900" font-size="35" fill="#16305c">' +
  '<text x="2" y="44">ze</text><text x="108" y="44" text-anchor="middle">o</text></g>' +
  '<path d="M49 10 60 40 71 10M73 10 84 40 95 10" transform="translate(0 2)" fill="none" stroke="#f07818" stroke-width="7.5" stroke-linejoin="round" stroke-linecap="round"/>' +
  '<circle cx="49" cy="10" r="5" fill="#16305c"/><circle cx="95" cy="10" r="5" fill="#16305c"/></svg>';
