/*
 * Turns an address into a fan club page and then makes that page work. renderSite parses the
 * address into a route, remembers the episode asked for and leaves the markup to Pages;
 * attachEvents must run after that markup is in the container, because it finds its forms,
 * canvases and buttons there. currentEpisode is the shared state that ties the rendered page to
 * the player, the subtitles and the votes. Comments, votes and guestbook entries are reread from
 * storage whenever they are needed, and stored data of the wrong shape gives way to what the club
 * had at the start.
 */
import './pixelpaw.css';
import { askFor, fieldText } from '#kits/sites/entries.ts';
import { readOlder } from '#kits/sites/older-keys.ts';
import { onPress } from '#kits/sites/press.ts';
import { formatClock, twoDigits } from '#lib/clock-text.ts';
import { ownValue } from '#lib/records.ts';
import { writeStored } from '#lib/stored.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { pageLife } from '#shell/sites/showing.ts';
import {
  type Article,
  episodeComments,
  firstGuests,
  type Guest,
  gallery,
  lyrics,
  newsArticles,
  newsComments,
} from './content.ts';
import { type Cues, cuesOf, paintMoment, paintPicture, paintPortrait, type Track } from './film.ts';
import { Pages } from './pages.ts';
import { EpisodePlayer, posterTime } from './player.ts';
import { episodes } from './scripts.ts';

/**
 * Used both for the comments that come with the content and for those visitors leave. For the
 * latter, date is the finished text from today(), such as 07.03.1999, so it can't be sorted as it
 * stands.
 */
export interface Comment {
  user: string;
  date: string;
  text: string;
}
/**
 * Keyed by episode number. total is the sum of all stars given, not an average, so a vote only
 * adds to both numbers and the average is total / count.
 */
type Ratings = Record<string, { count: number; total: number }>;
/**
 * renderSite takes these exact words as whole addresses, and the Section type is derived from
 * them.
 */
export const sections = ['news', 'episodes', 'gallery', 'music', 'about', 'guestbook'] as const;
export type Section = (typeof sections)[number];

/**
 * saveComment and commentsOn look a key up by their kind, so the names news and episodes here must
 * stay equal to the kinds written in data-comments.
 */
const keys = {
  news: 'orvane_pixelpaw_news_comments_v1',
  ratings: 'orvane_pixelpaw_ratings_v1',
  episodes: 'orvane_pixelpaw_episode_comments_v1',
  guestbook: 'orvane_pixelpaw_guestbook_v1',
};
/** What was voted before anybody here had seen an episode. */
const firstRating = { count: 48, total: 236 };

/** The real day and month; the year is always the club's own. */
const today = (now = new Date()): string => `${twoDigits(now.getDate())}.${twoDigits(now.getMonth() + 1)}.1999`;

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;
/**
 * Gives an empty table for anything that isn't a plain record, so callers can spread it or look
 * into it without a check. Only the outer shape is tested: the values are whatever was stored, and
 * commentsOn and ratingOf check them on their own.
 */
const readTable = <T>(key: string): Record<string, T> => {
  const stored = readOlder(key);
  return isObject(stored) && !Array.isArray(stored) ? (stored as Record<string, T>) : {};
};
/**
 * Undefined means that no list was stored, which callers must tell from a stored but empty one.
 * Entries that aren't objects are dropped; the fields of the others aren't checked.
 */
const readList = <T>(stored: unknown): T[] | undefined =>
  Array.isArray(stored) ? (stored.filter(isObject) as T[]) : undefined;

export interface PixelpawRoute {
  section: Section;
  /** Not a number when there is none. */
  ep: number;
  /**
   * Counted from 1, like ep, and not a number when the address has none.
   */
  pic: number;
  /**
   * In lower case, as parseUrl lowers the whole address, so article ids must be in lower case to
   * be found. Empty when the address has no id.
   */
  article: string;
}

/** The English fan club of a drawn series. It also stands alone, on a page without the desktop. */
export class PixelpawSite implements Omit<Site, 'attachEvents'> {
  readonly baseUrl = siteAddress('pixelpaw');
  /**
   * Counted from 1. It outlives the page: an address without a valid ep leaves the last episode in
   * place.
   */
  currentEpisode = 1;
  currentSubtitleTrack: Track | 'off' = 'english';
  /**
   * Built by the first page with a film on it and kept for later ones. Until then syncSubtitles
   * shows nothing.
   */
  subsData: Cues | undefined;
  /**
   * The timer of the music page's bars. It is kept on the object so that the next attachEvents can
   * stop it.
   */
  vizInterval: ReturnType<typeof setInterval> | undefined;
  /**
   * Made while the fields below are still unset, as fields are filled in order. The constructor of
   * Pages may keep the reference, but must not yet call arrow members such as guests or
   * firstComments.
   */
  private readonly pages = new Pages(this);

  // ── Addresses ──

  parseUrl(address: string): PixelpawRoute {
    // Drops the scheme and host, so a full address and a bare path are read alike.
    const path = address.toLowerCase().replace(/^[a-z]+:\/\/[^/?#]*/, '');
    // The leading letters and digits after an optional slash: /video?ep=3 gives video, which the
    // table below turns into episodes with ep 3.
    const word = /^\/?([a-z0-9]*)/.exec(path)?.[1] ?? '';
    // Matched by prefix, so pictures also leads to the gallery. News has no entry because it is
    // what remains when nothing matches, the empty path included.
    const names: readonly (readonly [prefix: string, section: Section])[] = [
      ['episodes', 'episodes'],
      ['video', 'episodes'],
      ['gallery', 'gallery'],
      ['pic', 'gallery'],
      ['music', 'music'],
      ['mp3', 'music'],
      ['about', 'about'],
      ['characters', 'about'],
      ['guestbook', 'guestbook'],
    ];
    const parameter = (name: string) => new RegExp(`[?&]${name}=(\\w*)`).exec(path)?.[1] ?? '';
    return {
      section: names.find(([prefix]) => word.startsWith(prefix))?.[1] ?? 'news',
      ep: Number.parseInt(parameter('ep'), 10),
      pic: Number.parseInt(parameter('pic'), 10),
      article: parameter('id'),
    };
  }

  renderSite(address: string): string {
    const section = sections.find((name) => name === address);
    // A bare section name carries no parameters, so it needs no parsing.
    const route = section ? { section, ep: Number.NaN, pic: Number.NaN, article: '' } : this.parseUrl(address);
    // With no ep the index is NaN, and with 0 it is -1; both find nothing, so only an episode that
    // exists becomes the current one. This comes before render so that the page and the later
    // attachEvents agree on the episode.
    if (episodes[route.ep - 1]) this.currentEpisode = route.ep;
    return this.pages.render(route);
  }

  /**
   * The paths must be ones parseUrl understands: /video?ep=1 is the first episode, hence index +
   * 1. Tags in an article become spaces rather than nothing, so that words on both sides of a tag
   * don't run together.
   */
  pagesToSearch(): SitePage[] {
    return [
      ...newsArticles.map(({ id, title, body }) => ({
        path: `/news?id=${id}`,
        title: `${title} ★ Pixelpaw`,
        text: body.replace(/<[^>]*>/g, ' '),
      })),
      ...episodes.map(({ title, about, shots }, index) => ({
        path: `/video?ep=${index + 1}`,
        title: `${index + 1}. ${title} ★ Pixelpaw`,
        about,
        text: shots.map(({ english, russian }) => `${english} ${russian}`).join(' '),
      })),
    ];
  }

  getPageTitle = (address: string): string => `${this.pages.titleOf(this.parseUrl(address))} ★ Pixelpaw`;

  renderArticle(id: string): string {
    // An unknown or empty id shows the first article instead of an empty page.
    return this.pages.article((newsArticles.find((article) => article.id === id) ?? newsArticles[0]) as Article);
  }

  /**
   * The attributes go in as they stand, so they must be ready markup. bindComments picks up only
   * forms with data-comments, and reads the id of the article or episode from data-on.
   */
  renderCommentForm = (id: string, attributes: string, label: string): string =>
    `<form id="${id}" ${attributes}><label>Name: <input name="user" size="24" maxlength="30" required></label><label>Comment: <textarea name="text" rows="4" cols="52" required></textarea></label><button>${label}</button></form>`;

  // ── What visitors leave ──

  /** Those that were there before the visitor came. */
  firstComments = (kind: 'news' | 'episodes', id: string | number): readonly Comment[] =>
    (kind === 'news' ? newsComments[id] : episodeComments[Number(id)]) ?? [];

  commentsOn(kind: 'news' | 'episodes', id: string | number): readonly Comment[] {
    const stored = readTable<unknown>(keys[kind]);
    // The own-key test keeps an id such as constructor from finding something inherited. A stored
    // empty list still counts as stored, while a value that isn't a list falls back to the first
    // comments.
    return (Object.hasOwn(stored, id) && readList<Comment>(stored[id])) || this.firstComments(kind, id);
  }

  private saveComment(kind: 'news' | 'episodes', id: string | number, user: string, text: string): boolean {
    const comment = { user: user.trim(), date: today(), text: text.trim() };
    // The first save for an id copies the club's own comments into storage behind the new one;
    // from then on the stored list is the whole list. Newest come first, and the other ids in the
    // table are carried over by the spread.
    return writeStored(keys[kind], { ...readTable(keys[kind]), [id]: [comment, ...this.commentsOn(kind, id)] });
  }
  saveNewsComment = (id: string, user: string, text: string): boolean => this.saveComment('news', id, user, text);
  saveVideoComment = (id: number | string, user: string, text: string): boolean =>
    this.saveComment('episodes', id, user, text);

  ratingOf(id: number | string): { count: number; total: number } {
    const stored = readTable<unknown>(keys.ratings) as Ratings;
    // A value without a usable count or total, such as a stored number, fails the test below and
    // counts as no rating at all. The count above zero also keeps the average from dividing by
    // zero.
    const { count, total } = ownValue(stored, id) || firstRating;
    return count > 0 && Number.isFinite(total) ? { count, total } : firstRating;
  }

  saveVideoRating(id: number | string, stars: number): { count: number; total: number } {
    const { count, total } = this.ratingOf(id);
    writeStored(keys.ratings, { ...readTable(keys.ratings), [id]: { count: count + 1, total: total + stars } });
    // Reads back instead of returning the sum, so the page shows what storage holds. From the
    // first rating of 48 votes and 236 stars, a vote of 5 gives 49 and 241, shown as 4.92.
    return this.ratingOf(id);
  }

  /**
   * Unlike comments, the first guests are added at each reading and never stored.
   */
  guests = (): readonly Guest[] => [...(readList<Guest>(readOlder(keys.guestbook)) ?? []), ...firstGuests];

  saveGuestbookEntry(name: string, loc: string, email: string, fav: string, msg: string): boolean {
    const entry: Guest = { name, loc, email, fav, date: today(), msg };
    // Builds on the stored list, not on guests(), or the first guests would be saved as well and
    // then appear twice.
    return writeStored(keys.guestbook, [entry, ...(readList<Guest>(readOlder(keys.guestbook)) ?? [])]);
  }

  // ── Under the hand ──

  attachEvents(container?: HTMLElement | null): void {
    if (!container) return;
    // A timer left from an earlier music page would go on drawing on a canvas that is no longer
    // shown.
    clearInterval(this.vizInterval);
    const life = pageLife(container);
    this.bindComments(container);
    this.bindVideo(container);
    this.bindMusic(container);
    this.bindGuestbook(container);
    for (const canvas of container.querySelectorAll<HTMLCanvasElement>('[data-picture]')) {
      // Pictures are numbered from 1 in the markup; a number outside the gallery leaves its canvas
      // blank.
      const picture = gallery[Number(canvas.dataset.picture) - 1];
      if (picture) paintPicture(canvas.getContext('2d')!, picture.ground, picture.who);
    }
    for (const canvas of container.querySelectorAll<HTMLCanvasElement>('[data-still]'))
      paintMoment(canvas.getContext('2d')!, Number(canvas.dataset.still), posterTime);
    const portraits = [...container.querySelectorAll<HTMLCanvasElement>('[data-portrait]')];
    let seconds = 0;
    life.every(90, () => {
      // Matches the 90 ms step, so the portraits share one clock in seconds. It counts steps, not
      // real time.
      seconds += 0.09;
      for (const canvas of portraits) paintPortrait(canvas.getContext('2d')!, canvas.dataset.portrait ?? '', seconds);
    });
  }

  private bindComments(container: HTMLElement): void {
    for (const form of container.querySelectorAll<HTMLFormElement>('[data-comments]')) {
      form.addEventListener('submit', (event) => {
        event.preventDefault();
        const { comments: kind, on = '' } = form.dataset as { comments: 'news' | 'episodes'; on?: string };
        const [user, text] = [fieldText(form, '[name=user]') ?? '', fieldText(form, '[name=text]') ?? ''];
        // Spaces alone count as empty. If saving fails, the form isn't reset and the visitor keeps
        // the text.
        if (!user.trim() || !text.trim() || !this.saveComment(kind, on, user, text)) return;
        form.reset();
        const list = container.querySelector('.pxp-comments');
        if (list) list.innerHTML = this.pages.comments(this.commentsOn(kind, on), this.firstComments(kind, on));
      });
    }
  }

  private bindVideo(container: HTMLElement): void {
    const canvas = container.querySelector<HTMLCanvasElement>('.pxp-film');
    if (!canvas) return;
    const find = <T extends HTMLElement>(name: string) => container.querySelector<T>(`.pxp-${name}`);
    this.subsData ??= cuesOf();
    const player = new EpisodePlayer(canvas, this.currentEpisode, pageLife(container));
    const [bar, clock, toggle] = [find<HTMLInputElement>('seek'), find('time'), find('toggle')];
    const [overlay, text] = [find('subs'), find('subs-text')];
    // Everything around the film is redrawn from the player's state here, so buttons and the seek
    // bar need only change the player.
    player.onTime = () => {
      if (bar) bar.value = String(player.time);
      if (clock) clock.textContent = `${formatClock(player.time)} / ${formatClock(player.duration)}`;
      if (toggle) toggle.textContent = player.isPlaying ? '❚❚' : '►';
      container.querySelector('.pxp-screen')?.classList.toggle('is-waiting', !player.isPlaying);
      this.syncSubtitles(player.time, overlay, text);
    };
    player.show();
    bar?.addEventListener('input', () => player.seek(Number(bar.value)));
    onPress(container, '.pxp-toggle, .pxp-screen', () => player.toggle());
    find<HTMLSelectElement>('track')?.addEventListener('change', (event) => {
      this.currentSubtitleTrack = (event.target as HTMLSelectElement).value as Track | 'off';
      // Called by hand so that the new track shows at once even while the film is paused.
      player.onTime();
    });
    onPress(container, '[data-star]', ({ dataset }) => {
      const { count, total } = this.saveVideoRating(this.currentEpisode, Number(dataset.star));
      const rating = find('rating');
      if (rating) rating.textContent = `${(total / count).toFixed(2)} from ${count} votes. Thank you!`;
      // Stars are numbered from 1 and index from 0: pressing star 4 lights indexes 0 to 3.
      container.querySelectorAll('[data-star]').forEach((star, index) => {
        star.classList.toggle('is-lit', index < Number(dataset.star));
      });
    });
  }

  /** Shows what is said at a moment of the episode, in the chosen track. */
  syncSubtitles(seconds: number, overlay?: HTMLElement | null, text?: HTMLElement | null): void {
    // Cues are filed under two digits, so episode 1 is looked up as 01.
    const tracks = this.subsData?.[twoDigits(this.currentEpisode)];
    if (!overlay || !text || this.currentSubtitleTrack === 'off' || !tracks) {
      if (text) text.textContent = '';
      return;
    }
    // Both ends belong to the cue. Where one ends at second 3 and the next starts there, the
    // earlier in the list wins.
    const cue = (tracks[this.currentSubtitleTrack] ?? []).find(({ start, end }) => start <= seconds && seconds <= end);
    text.textContent = cue?.text ?? '';
    overlay.style.opacity = cue ? '1' : '0';
  }

  private bindMusic(container: HTMLElement): void {
    const canvas = container.querySelector<HTMLCanvasElement>('.pxp-bars');
    if (!canvas) return;
    const life = pageLife(container);
    const audio = new Audio('content/pixelpaw/theme.mp3');
    const brush = canvas.getContext('2d')!;
    const button = container.querySelector<HTMLElement>('.pxp-listen');
    const rows = [...container.querySelectorAll<HTMLElement>('.pxp-lyric')];
    let analyser: AnalyserNode | undefined;
    let levels = new Uint8Array(0);
    // Leaving the page must stop the sound itself, since the audio element was never put into the
    // document and wouldn't go away with the markup.
    life.onEnd(() => {
      audio.pause();
      audio.removeAttribute('src');
      clearInterval(this.vizInterval);
      void (analyser?.context as AudioContext | undefined)?.close();
    });
    // Runs once, at the first press: browsers hold back sound before a user gesture, and an audio
    // element can be given only one source node. Once routed, its sound is heard only through the
    // graph, hence the last link to the destination.
    const listen = () => {
      const context = new AudioContext();
      analyser = context.createAnalyser();
      // An fftSize of 64 gives 32 frequency bins, enough for the 24 bars drawn below.
      analyser.fftSize = 64;
      levels = new Uint8Array(analyser.frequencyBinCount);
      context.createMediaElementSource(audio).connect(analyser).connect(context.destination);
    };
    onPress(container, '.pxp-listen', () => {
      if (!audio.paused) {
        audio.pause();
        return;
      }
      if (!analyser) listen();
      audio.play().catch(() => {
        if (button) button.textContent = 'No sound here, sorry. Sing it.';
      });
    });
    this.vizInterval = setInterval(() => {
      if (button && analyser)
        button.textContent = audio.paused ? '► Play the opening' : `❚❚ ${formatClock(audio.currentTime)}`;
      analyser?.getByteFrequencyData(levels);
      brush.fillStyle = '#2a1240';
      brush.fillRect(0, 0, canvas.width, canvas.height);
      for (let bar = 0; bar < 24; bar++) {
        // Scales a level of 0 to 255 to at most 11 blocks: 128 gives 5.52, so 6. One block is
        // always drawn, which leaves a flat row before the first press, when levels is empty.
        const blocks = Math.max(1, Math.round(((levels[bar] ?? 0) / 255) * 11));
        for (let block = 0; block < blocks; block++) {
          brush.fillStyle = block > 8 ? '#ff5a8a' : block > 5 ? '#ffe04a' : '#6ae0c0';
          brush.fillRect(bar * 8 + 1, canvas.height - 5 - block * 5, 6, 4);
        }
      }
      // Relies on lyrics being in order of start time. While paused it is -1, which no row has, so
      // none is lit.
      const now = audio.paused ? -1 : lyrics.findLastIndex(([from]) => from <= audio.currentTime);
      rows.forEach((row, index) => {
        row.classList.toggle('is-now', index === now);
      });
    }, 70);
  }

  private bindGuestbook(container: HTMLElement): void {
    const form = container.querySelector<HTMLFormElement>('.pxp-sign');
    form?.addEventListener('submit', (event) => {
      event.preventDefault();
      const field = (name: string) => (fieldText(form, `[name=${name}]`) ?? '').trim();
      const [name, loc, msg] = [field('name'), field('loc'), field('msg')];
      // Email and favourite may stay empty; the other three may not.
      if (!name || !loc || !msg || !this.saveGuestbookEntry(name, loc, field('email'), field('fav'), msg)) {
        askFor(form, '[name=name], [name=loc], [name=msg]');
        return;
      }
      const list = container.querySelector('.pxp-guests');
      if (list) list.innerHTML = this.pages.guests();
      const message = form.querySelector<HTMLTextAreaElement>('[name=msg]');
      // Only the message is cleared, so the same guest can write again without repeating the other
      // fields.
      if (message) message.value = '';
      const thanks = container.querySelector<HTMLElement>('.pxp-thanks');
      if (thanks) thanks.hidden = false;
    });
  }
}

export const pixelpawSite = new PixelpawSite();
declare global {
  interface Window {
    PixelpawSite?: typeof PixelpawSite;
    pixelpawSite?: PixelpawSite;
  }
}
// Runs on import, so the class and the one shared instance are reachable from window as soon as
// the module has loaded.
window.PixelpawSite = PixelpawSite;
window.pixelpawSite = pixelpawSite;
