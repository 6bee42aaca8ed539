import { escape } from '#lib/escape.ts';
import type { Song } from '#lib/music/notation.ts';
import { layOver, type Merge, readStored, writeStored } from '#lib/stored.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Shown, showAgain, showAgainAsTyped, visitLife } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { answersToNewest, type Reply, replyTo, withAnswers } from './answers.ts';
import { saveText } from './documents.ts';
import type { PageEncoding } from './encodings.ts';
import { askFor, fieldText, takeEntry } from './entries.ts';
import { onPress } from './press.ts';
import { TunePlayer } from './tune-player.ts';

export interface Comment {
  author: string;
  date: string;
  text: string;
}

/** What the form of the guestbook holds; `fav` is an album. */
interface GuestForm {
  name?: string | undefined;
  from?: string | undefined;
  contact?: string | undefined;
  fav?: string | undefined;
  text?: string | undefined;
}
/** The same, trimmed and cut, with its date and the site's answer. */
export type Signed = Record<Exclude<keyof GuestForm, 'contact'> | 'date' | 'reply', string> &
  Pick<GuestForm, 'contact'>;

/** All that a visitor has left on the site, kept as one record. */
export interface Visitor<Entry> {
  guestbook: Entry[];
  /** By article. */
  comments: Record<string, Comment[]>;
  poll: string | null;
}

/** The site's own content, as far as the common part needs it. */
interface BandContent<Entry> {
  articles: readonly { id: string }[];
  /** Written before the visitor came, newest first. */
  guests: readonly Entry[];
  comments: Readonly<Record<string, readonly Comment[]>>;
  tunes: readonly { id: string; song: Song }[];
  /** Albums that somebody may call his favourite. */
  albums: readonly { id: string }[];
  polls: readonly string[];
  /** How the owner is called below the articles, and answers. */
  owner: string;
  replies: readonly Reply[];
}

const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null;
const objectsOf = <T>(value: unknown): T[] => (Array.isArray(value) ? value.filter(isRecord) : []) as T[];

/** Until somebody has found the stamp. */
const letterTime = 45_000;

/** Reads what stands in a visitor's record; whatever is of the wrong kind counts as empty. */
export function readVisitor<Entry, Record extends Visitor<Entry>>(empty: Record, stored: unknown): Record {
  const { poll, comments } = Object(stored);
  const byArticle = isRecord(comments) && !Array.isArray(comments) ? Object.entries(comments) : [];
  return {
    ...layOver(empty, stored),
    guestbook: objectsOf<Entry>(Object(stored).guestbook),
    comments: Object.fromEntries(byArticle.map(([id, list]) => [id, objectsOf<Comment>(list)])),
    poll: typeof poll === 'string' ? poll : null,
  };
}

/** What the sites of bands' admirers have in common: comments, a guestbook that answers, a poll, tunes, texts to keep. */
export abstract class BandSite<Entry extends object, Record extends Visitor<Entry> = Visitor<Entry>> implements Site {
  abstract readonly baseUrl: string;
  abstract readonly userKey: string;
  /** Signs for those who write no name. */
  protected abstract readonly stranger: string;
  protected abstract readonly content: BandContent<Entry>;
  /** Who writes to guests that have left their mail address; `text` gets what he also says on the page. */
  protected readonly letter?: { from: string; subject: string; text: (name: string, reply: string) => string };
  protected abstract readonly nobody: Record;
  encoding: PageEncoding = 'win1251';
  /** One line for the next page that is shown. */
  notice: string | null = null;
  readonly player = new TunePlayer();
  protected shown: Shown = {};

  abstract renderSite(address: string): string;
  /** The day on which the site lives, with the hour of whoever reads it. */
  abstract clock(): string;
  protected abstract toEntry(signed: Signed): Entry;
  /** A text to keep: `article:debut`. */
  abstract docFor(spec: string): { file: string; text: string } | undefined;

  // ── What visitors leave ──

  loadUser(): Record {
    return this.readUser(readVisitor);
  }

  protected readUser(merge: Merge<Record>): Record {
    return readStored(this.userKey, this.nobody, merge);
  }

  saveUser(record: Record): boolean {
    return writeStored(this.userKey, record);
  }

  comments(articleId: string): Comment[] {
    const { replies, owner } = this.content;
    const lines = replies.map(([words, text]) => ({ words: words ?? undefined, author: owner, text }));
    const own = withAnswers(
      (this.loadUser().comments[articleId] ?? []).toReversed(),
      lines,
      ({ author, text }, { date }) => ({ author, date, text }),
      answersToNewest,
    );
    return [...own, ...(this.content.comments[articleId] ?? [])];
  }

  addComment(articleId: string, author?: string, text?: string): Comment[] {
    const rules = { author: { limit: 40, instead: this.stranger }, text: { limit: 600, required: true } };
    const entry = takeEntry({ author, text }, rules);
    if (entry && this.content.articles.some(({ id }) => id === articleId)) {
      const user = this.loadUser();
      const list = [
        ...(user.comments[articleId] ?? []),
        { author: entry.author, date: this.clock(), text: entry.text },
      ];
      this.saveUser({ ...user, comments: { ...user.comments, [articleId]: list } });
    }
    return this.comments(articleId);
  }

  allGuestbook(): Entry[] {
    return [...this.loadUser().guestbook.toReversed(), ...this.content.guests];
  }

  addGuestbookEntry(form: GuestForm): Entry[] {
    const written = takeEntry(form, {
      name: { limit: 40, instead: this.stranger },
      from: { limit: 40 },
      contact: { limit: 50 },
      fav: {},
      text: { limit: 700, required: true },
    });
    if (written) {
      const fav = this.content.albums.some(({ id }) => id === written.fav) ? written.fav : '';
      const signed = { ...written, fav, date: this.clock(), reply: this.guestReply(written.text) };
      const user = this.loadUser();
      const isKept = this.saveUser({ ...user, guestbook: [...user.guestbook, this.toEntry(signed)] });
      const { letter } = this;
      if (isKept && letter)
        window.appPostvane?.writeTo?.(
          written.contact,
          { from: letter.from, subject: letter.subject, body: letter.text(written.name, signed.reply) },
          letterTime,
        );
    }
    return this.allGuestbook();
  }

  guestReply(text: string): string {
    const said = this.loadUser().guestbook.map((entry) => String(Object(entry).reply));
    return replyTo(text, this.content.replies, said);
  }

  vote(option: string): boolean {
    return this.content.polls.includes(option) && this.saveUser({ ...this.loadUser(), poll: option });
  }

  // ── Tunes ──

  get synthPlayingId(): string | null {
    return this.player.playingId;
  }

  /** Starts a tune of the site, or ends it when it is the one that plays. */
  toggleTune(id: string): void {
    const tune = this.content.tunes.find((each) => each.id === id);
    if (!tune || this.synthPlayingId === id) this.stopSynth();
    else {
      this.stopSynth();
      this.player.play(id, tune.song, () => this.showPlaying());
      this.endWithVisit();
    }
    this.showPlaying();
  }

  stopSynth(): void {
    this.player.stop();
    this.showPlaying();
  }

  protected endWithVisit(): void {
    if (this.shown.container?.isConnected) visitLife(this.shown.container).onEnd(() => this.stopSynth());
  }

  /** Marks the buttons of the tune that plays; the page stays as it is, with all that is being written in it. */
  protected showPlaying(): void {
    for (const button of this.shown.container?.querySelectorAll<HTMLElement>('[data-tune]') ?? [])
      button.classList.toggle('is-playing', button.dataset.tune === this.synthPlayingId);
  }

  // ── Under the hand ──

  protected link = (path: string, markup: string, more = ''): string =>
    `<a data-url="${this.baseUrl}${path}"${more && ` ${more}`}>${markup}</a>`;

  /** The line that the last press has left, once. */
  protected takeNotice(className: string): string {
    const notice = this.notice;
    this.notice = null;
    return notice ? `<div class="${className} web-notice">${escape(notice)}</div>` : '';
  }

  /** Shows the page again, with a line about what has happened; what somebody is writing stays. */
  protected again(notice: string | null = null): void {
    this.notice = notice;
    if (this.shown.container?.isConnected) showAgainAsTyped(this, this.shown);
  }

  /** Keeps a text and says so, or says that it could not be kept. */
  protected keep(spec: string, kept: string, refused: string): void {
    const document = this.docFor(spec);
    if (!document) return;
    const name = saveText(document.file, document.text, { open: true });
    this.again((name ? kept : refused).replace('%', name ?? document.file));
  }

  /** Forms and buttons that all these sites have; `post` tells what a visitor reads when his words were not kept. */
  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    this.showPlaying();
    onPress(container, '[data-tune]', ({ dataset }) => this.toggleTune(dataset.tune ?? ''));
    onPress(container, '[data-sung]', ({ dataset }) => {
      const { appTunebarrel } = window;
      this.stopSynth(); // Two tunes at once are none.
      if (appTunebarrel?.open) appTunebarrel.open(`${dataset.title}.mp3`, dataset.sung);
      else this.again('Плеера нет дома.');
    });
    onPress(container, '[data-vote]', ({ dataset }) => {
      if (this.vote(dataset.vote ?? '')) window.soundSys?.playDing();
      this.again();
    });
    const post = (form: string, add: (text: (name: string) => string | undefined, dataset: DOMStringMap) => void) => {
      const element = container.querySelector<HTMLElement>(form);
      element?.addEventListener('submit', () => {
        const before = localStorage.getItem(this.userKey);
        add((name) => fieldText(element, `[name=${name}]`), element.dataset);
        if (localStorage.getItem(this.userKey) === before) {
          askFor(element, '[name=text]'); // What was written stays in the form.
          return;
        }
        window.soundSys?.playDing();
        showAgain(this, this.shown);
      });
    };
    post('[data-comment-on]', (text, { commentOn = '' }) => this.addComment(commentOn, text('author'), text('text')));
    post('[data-guestbook]', (text) =>
      this.addGuestbookEntry({
        name: text('name'),
        from: text('from'),
        contact: text('contact'),
        fav: text('fav'),
        text: text('text'),
      }),
    );
  }
}
