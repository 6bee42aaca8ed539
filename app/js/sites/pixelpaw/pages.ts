/*
 * Builds the pages of the club as strings of HTML. render picks a body by section and wraps it in
 * heading, menu and footer, while comments and guests make only their lists and can be asked for
 * alone. Votes, comments and guests are read from the site at each call, so a page shows what was
 * true when it was built. What visitors typed goes through escape; the club's own texts go in as
 * markup. Canvases come out empty, with a class or data attribute to tell what belongs on them.
 */
import { answersToNewest } from '#kits/sites/answers.ts';
import { options } from '#kits/sites/choices.ts';
import { formatClock } from '#lib/clock-text.ts';
import { escape } from '#lib/escape.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import { clubAnswers } from './answers.ts';
import { type Article, characters, firstGuests, gallery, lyrics, newsArticles } from './content.ts';
import { height, width } from './film.ts';
import { episodes, lengthOf } from './scripts.ts';
import type { Comment, PixelpawRoute, PixelpawSite, Section } from './site.ts';

/**
 * The order here is the order of the menu, and apart from news, which has the root, the keys are
 * also the paths.
 */
const names: Record<Section, string> = {
  news: 'News',
  episodes: 'Episodes',
  gallery: 'Gallery',
  music: 'Music',
  about: 'About',
  guestbook: 'Guestbook',
};
/**
 * The value comes first, then the label. The first four values are the track names that cuesOf
 * fills; off has no cues.
 */
const tracks = [
  ['english', 'English'],
  ['russian', 'Русский'],
  ['commentary', 'Commentary by Pru and Tam'],
  ['commentary_ru', 'Комментарий Пру и Тэма'],
  ['off', 'No subtitles'],
] as const;

/** What the club says to each of a visitor's texts; the newest come first. */
const answersOf = (texts: readonly string[]): string[] =>
  answersToNewest(texts, clubAnswers).map((answer) =>
    answer ? `<blockquote><b>${answer.author}:</b> ${answer.text}</blockquote>` : '',
  );

const commentCount = (count: number): string => `${count} ${count === 1 ? 'comment' : 'comments'}`;

/** The small ones come nearer. */
const portraits: Record<string, readonly [wide: number, high: number]> = {
  'paw sit': [32, 40],
  'static float': [32, 40],
  'blip sit': [16, 20],
};

const bell =
  '<svg class="pxp-bell" width="16" height="16" viewBox="0 0 8 8" shape-rendering="crispEdges"><path fill="#ffd23c" d="M3 0h2v1H3zM2 1h4v2H2zM1 3h6v3H1zM0 6h8v1H0z"/><path fill="#a8641c" d="M3 7h2v1H3zM6 3h1v3H6z"/></svg>';
const canvas = (attributes: string, wide: number = width, high: number = height): string =>
  `<canvas width="${wide}" height="${high}" ${attributes}></canvas>`;

export class Pages {
  private readonly site: PixelpawSite;

  constructor(site: PixelpawSite) {
    this.site = site;
  }

  /**
   * There is no href, only data-url, and a link without href takes no focus by itself, hence the
   * tabindex. markup and more are put in as they are, so more has to start with a space.
   */
  private link = (path: string, markup: string, more = ''): string =>
    `<a data-url="${this.site.baseUrl}${path}" tabindex="0"${more}>${markup}</a>`;

  /**
   * Numbers count from 1. An ep out of range, or NaN when the address had none, finds no episode
   * and leaves the name of the section.
   */
  titleOf({ section, ep }: PixelpawRoute): string {
    const episode = episodes[ep - 1];
    return section === 'episodes' && episode ? `${ep}. ${episode.title}` : names[section];
  }

  render(route: PixelpawRoute): string {
    const { section, ep, pic, article } = route;
    // Functions and not strings, so that only the wanted body is built. A number that fits no
    // episode or picture falls back to the list: with sixteen episodes, 0, 17 and NaN all do.
    const bodies: Record<Section, () => string> = {
      news: () => (article ? this.site.renderArticle(article) : this.news()),
      episodes: () => (episodes[ep - 1] ? this.episode(ep) : this.episodes()),
      gallery: () => (gallery[pic - 1] ? this.picture(pic) : this.gallery()),
      music: () => this.music(),
      about: () => this.about(),
      guestbook: () => this.guestbook(),
    };
    const menu = (Object.keys(names) as Section[]).map((name) =>
      this.link(name === 'news' ? '/' : `/${name}`, names[name], name === section ? ' class="is-here"' : ''),
    );
    return (
      `<div class="pixelpaw"><header><div class="pxp-walker">${canvas('data-portrait="paw walk"', 44, 32)}</div><h1>★ Pixelpaw ★</h1><p>Official English Fan Club, est. 1999 in the hall, next to the phone</p></header>` +
      `<nav>${menu.join('')}</nav><main>${bodies[section]()}</main><footer>Made by Clara (14), Hugh (11) and Mrs. Platt (won’t say). ` +
      `<span class="pxp-away">Friends: <a data-url="${siteAddress('inkreel', '/')}">Inkreel, the tape club in Russia</a>.</span><br>If you leave ten pence here, somebody will come back for it.</footer></div>`
    );
  }

  comments(list: readonly Comment[], first: readonly Comment[]): string {
    // A comment is the visitor's own when its text is not among the first ones; repeating one of
    // those word for word gets no answer.
    const isOwn = ({ text }: Comment) => !first.some((comment) => comment.text === text);
    // Holds one answer for each own comment, in the order of the list. The map below takes them
    // off the front under the same test, so both have to use isOwn, or answers land under the
    // wrong comment.
    const answers = answersOf(list.filter(isOwn).map(({ text }) => text));
    return list
      .map(
        (comment) =>
          `<div class="pxp-said"><b>${escape(comment.user)}</b> <small>${escape(comment.date)}</small><br>${escape(comment.text)}${isOwn(comment) ? (answers.shift() ?? '') : ''}</div>`,
      )
      .join('');
  }

  private news(): string {
    // The first article is shown whole and the others by title; with no article at all the big one
    // is left out.
    const [first, ...others] = newsArticles;
    const rest = others.map(
      ({ id, title, author, date }) =>
        `<p>${bell} ${this.link(`/news?id=${id}`, title)}<br><small>${date}, ${author}. ${commentCount(this.site.commentsOn('news', id).length)}</small></p>`,
    );
    return (
      `<div class="pxp-hello"><p><b>Hello!</b> Pixelpaw is a cat out of an arcade game. At one minute past eleven, when everybody has gone home, she comes out. She says “ding”. ${this.link('/episodes', 'You can watch all sixteen episodes here.')}</p></div>` +
      `${first ? `<h2>${bell} ${this.link(`/news?id=${first.id}`, first.title)}</h2><small>${first.date}, ${first.author}. ${commentCount(this.site.commentsOn('news', first.id).length)}</small>${first.body}` : ''}<h3>Before that</h3>${rest.join('')}`
    );
  }

  /**
   * data-comments and data-on in the form name the list that a new comment belongs to: here news
   * and the article id, for an episode its number.
   */
  article({ id, title, author, date, body }: Article): string {
    const list = this.site.commentsOn('news', id);
    return (
      `<p>${this.link('/', '« Back to the news')}</p><h2>${bell} ${title}</h2><p><small>Posted by <b>${author}</b> on ${date}</small></p>${body}<h3>Comments (${list.length})</h3>` +
      `<div class="pxp-comments">${this.comments(list, this.site.firstComments('news', id))}</div>${this.site.renderCommentForm('pxp-news-comment', `data-comments="news" data-on="${id}"`, 'Post comment')}`
    );
  }

  private episodes(): string {
    const cards = episodes.map((episode, index) => {
      // Ratings go by number from 1, while index starts at 0. The average divides by count, which
      // may not be 0: a total of 241 from 49 votes shows as 4.9 here and as 4.92 on the page of
      // the episode.
      const { count, total } = this.site.ratingOf(index + 1);
      return this.link(
        `/video?ep=${index + 1}`,
        `${canvas(`data-still="${index + 1}"`)}<b>${index + 1}. ${episode.title}</b><small>${formatClock(lengthOf(episode))}, ★ ${(total / count).toFixed(1)}</small>`,
        ' class="pxp-card"',
      );
    });
    return `<h2>All sixteen episodes</h2><p>They are short because the studio had one table. Watch them in order, or start with 9 if you live by the sea.</p><div class="pxp-cards">${cards.join('')}</div>`;
  }

  private episode(number: number): string {
    // render has already checked that this number exists.
    const episode = episodes[number - 1]!;
    const { count, total } = this.site.ratingOf(number);
    const list = this.site.commentsOn('episodes', number);
    const stars = [1, 2, 3, 4, 5].map(
      (star) => `<button type="button" data-star="${star}" title="${star} of 5">★</button>`,
    );
    // As number counts from 1, episodes[number] is the next one and number − 2 the one before; the
    // first has no link back and the last none onward. The slider ends at the same length at which
    // EpisodePlayer stops.
    return (
      `<p>${this.link('/episodes', '« All episodes')}</p><h2>${number}. ${episode.title}</h2><p>${episode.about}</p>` +
      `<div class="pxp-tv"><div class="pxp-screen">${canvas('class="pxp-film"')}<div class="pxp-subs"><span class="pxp-subs-text"></span></div></div>` +
      `<div class="pxp-controls"><button type="button" class="pxp-toggle" title="Play or pause">►</button><input type="range" class="pxp-seek" min="0" max="${lengthOf(episode)}" step="0.1" value="0" aria-label="Time"><span class="pxp-time"></span><select class="pxp-track" aria-label="Subtitles">${options(tracks, this.site.currentSubtitleTrack)}</select></div></div>` +
      `<p class="pxp-stars">${stars.join('')} <span class="pxp-rating">${(total / count).toFixed(2)} from ${count} votes</span></p><p>${number > 1 ? this.link(`/video?ep=${number - 1}`, `« ${episodes[number - 2]?.title}`) : ''} ${episodes[number] ? this.link(`/video?ep=${number + 1}`, `${episodes[number]?.title} »`) : ''}</p>` +
      `<h3>What people said</h3><div class="pxp-comments">${this.comments(list, this.site.firstComments('episodes', number))}</div>${this.site.renderCommentForm('pxp-video-comment', `data-comments="episodes" data-on="${number}"`, 'Say it')}`
    );
  }

  private gallery(): string {
    const pictures = gallery.map(({ title }, index) =>
      this.link(
        `/pic?pic=${index + 1}`,
        `${canvas(`data-picture="${index + 1}"`)}<b>${title}</b>`,
        ' class="pxp-card"',
      ),
    );
    return `<h2>Gallery</h2><p>Drawn by members, with the mouse, which is like drawing with a bar of soap.</p><div class="pxp-cards is-large">${pictures.join('')}</div>`;
  }

  private picture(number: number): string {
    const { title, by } = gallery[number - 1]!;
    // Goes round: with 8 pictures, 3 leads to 4, and 8 to 8 % 8 + 1 = 1.
    const next = (number % gallery.length) + 1;
    return `<p>${this.link('/gallery', '« Gallery')}</p><h2>${title}</h2>${this.link(`/pic?pic=${next}`, canvas(`class="pxp-large" data-picture="${number}"`), ' title="Next picture"')}<p><i>${by}</i></p>`;
  }

  private music(): string {
    // The first item of each entry is passed over; only the two texts make a row.
    const rows = lyrics.map(
      ([, japanese, english]) => `<tr class="pxp-lyric"><td>${japanese}</td><td>${english}</td></tr>`,
    );
    return (
      `<h2>Chirin! The opening</h2><p>Sung by Miho Tanabe, who recorded it in one go because there was a bus. “Chirin” is “ding”.</p><div class="pxp-player">${canvas('class="pxp-bars"', 192, 62)}<button type="button" class="pxp-listen">► Play the opening</button></div>` +
      `<table class="pxp-lyrics">${rows.join('')}</table><p><small>1 minute 12, MP3, 704 KB. On our modem that is four minutes, and one argument.</small></p>`
    );
  }

  private about(): string {
    // An id without a size in portraits gets 48 by 60. The pair is spread into the width and
    // height of canvas, in place of the film size.
    const cards = characters.map(
      ({ id, name, about, says }) =>
        `<tr><td>${canvas(`data-portrait="${id}"`, ...(portraits[id] ?? [48, 60]))}</td><td><h3>${name}</h3><p>${about}</p><p><i>“${says}”</i></p></td></tr>`,
    );
    return (
      `<h2>Who is who</h2><table class="pxp-cast">${cards.join('')}</table><h3>How it is made</h3><p>One table, one lamp, two people. <b>Tam Ferriby</b> draws it, a hundred and forty-four lines high, because that is how far he can reach without standing up. <b>Pru Lovage</b> writes it and is the voice of Pixelpaw. She has said “ding” four hundred and sixty times and can do it in her sleep, and does, says her husband.</p>` +
      '<h3>Is the club free?</h3><p>Yes. You need to have left ten pence somewhere.</p>'
    );
  }

  guests(): string {
    const list = this.site.guests();
    // Relies on the first guests standing at the end of the list. With them cut off,
    // answers[index] fits the same index: of 7 guests with 5 first ones, only 0 and 1 have
    // answers. firstGuests has to hold somebody, since slice(0, -0) takes nothing.
    const answers = answersOf(list.slice(0, -firstGuests.length).map(({ msg }) => msg));
    return list
      .map(({ name, loc, email, fav, date, msg }, index) => {
        // E-mail and favourite may be empty; filter drops them so that no stray comma is left, and
        // with neither, the comma in front goes too.
        const more = [email, fav && `likes ${fav}`].filter(Boolean).join(', ');
        return `<div class="pxp-said"><b>${escape(name)}</b>, ${escape(loc)} <small>${escape(date)}${more && `, ${escape(more)}`}</small><br>${escape(msg)}${answers[index] ?? ''}</div>`;
      })
      .join('');
  }

  /**
   * The guests have a container of their own, so the list can be drawn again without losing what
   * stands in the form.
   */
  private guestbook(): string {
    return (
      `<h2>Guestbook</h2><form class="pxp-sign"><label>Name: <input name="name" size="24" maxlength="40"></label><label>Where from: <input name="loc" size="24" maxlength="40"></label><label>E-mail: <input name="email" size="24" maxlength="60"></label>` +
      `<label>Favourite: <select name="fav">${options(characters.map(({ name }) => [name, name]))}</select></label><label>Message: <textarea name="msg" rows="4" cols="52" maxlength="800"></textarea></label><button>Sign</button> <span class="pxp-thanks" hidden>Ding! Thank you.</span></form><div class="pxp-guests">${this.guests()}</div>`
    );
  }
}
