/*
 * Keeps the state of the magazine and serves its pages through one exported TunepostSite, which
 * owns a Pages object that asks it back for votes, letters and topics. What the reader votes or
 * writes is stored under the names in keys and laid over the fixed lists at each read, so the
 * lists themselves stay unchanged. attachEvents binds the buttons: a press changes stored or
 * in-memory state, may leave a notice, and then asks for the page to be shown again. renderSite
 * prints the notice and clears it.
 */
import './tunepost.css';
import { articlePages } from '#kits/sites/article-pages.ts';
import { saveText, textOfLines } from '#kits/sites/documents.ts';
import { askFor, fieldText, takeEntry } from '#kits/sites/entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { wrapWords } from '#kits/sites/wrap-words.ts';
import { escape } from '#lib/escape.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { webGif } from '#shell/icons.ts';
import type { TunebarrelTrack } from '#shell/neighbours/tunebarrel.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { articles } from './articles.ts';
import { answerTo, type Post, type Topic, topics } from './forum.ts';
import { type ChartTrack, chart, clips } from './music.ts';
import { Pages } from './pages.ts';
import { type Sheet, sheets } from './sheets.ts';

/**
 * Names of the stored entries. The one for comments is a prefix: the article's id is added to it,
 * so each article has a list of its own, while the others hold one entry for the whole site.
 */
const keys = {
  votes: 'orvane_tunepost_chart_v1',
  poll: 'orvane_tunepost_poll_v1',
  comments: 'orvane_tunepost_comments_v1',
  clips: 'orvane_tunepost_clips_v1',
  forum: 'orvane_tunepost_forum_v1',
} as const;
/**
 * The votes the poll starts from. The same object gives the Carrier type, the answers that
 * isCarrier accepts and the order of the rows in the poll.
 */
export const carriers = { mp3: 418, cd: 284, cassette: 162, minidisc: 64 } as const;
export type Carrier = keyof typeof carriers;
/**
 * Looks at own properties, so an inherited name such as toString is refused.
 */
const isCarrier = (name: unknown): name is Carrier => typeof name === 'string' && Object.hasOwn(carriers, name);

/**
 * Shared by the rules and by wrapWords, so that wrapped paragraphs and the lines between them have
 * the same measure in saved texts.
 */
const width = 68;
const rule = (sign: string) => sign.repeat(width);
/** Everything on the site happens on this evening. */
const today = '25.11.1998';

/** A stored list or table whose keys are not known beforehand. */
const readAny = <T extends object>(key: string, none: T): T =>
  readStored(key, none, (empty, stored) =>
    stored && typeof stored === 'object' && Array.isArray(stored) === Array.isArray(empty) ? (stored as T) : empty,
  );

/**
 * A post as it is stored, in one flat list for all topics. getTopics sorts the posts into threads
 * by the topic field.
 */
interface OwnPost extends Post {
  /** The topic it answers; a new one has its own id and a subject. */
  topic: string;
  /**
   * Present on the post that opens a topic. getTopics takes any post with a subject for the start
   * of a thread, so an answer must not have one.
   */
  subject?: string;
}

/** A music magazine in the autumn in which a disc costs as much as boots. */
export class TunepostSite implements Site {
  readonly baseUrl = siteAddress('tunepost');
  /**
   * Last input of the MP3 form. It is held in memory, so it survives a change of page but not a
   * reload.
   */
  calculator = { mins: 45, bitrate: 128, modem: 33.6 };
  /** A track of the site is in the media player. */
  tapePlaying = false;
  /**
   * One line for the reader, left by a press and printed by the next renderSite, which empties it.
   */
  notice = '';
  private shown: Shown = {};
  /**
   * Needs baseUrl, so it has to stay below that field: initialisers run from top to bottom.
   */
  private readonly tracks = chart(`${this.baseUrl}/mp3`);
  /**
   * Receives the site before its later fields are set. This works because the constructor of Pages
   * just keeps the reference and calls nothing on it.
   */
  private readonly pages = new Pages(this);

  // ── Votes ──

  /** The hit parade, most votes first. */
  getChart(): ChartTrack[] {
    const votes = readAny<Record<string, unknown>>(keys.votes, {});
    // A missing, inherited or unreadable entry counts as 0, because NaN falls through to the zero.
    // A track that starts at 120 with 3 stored votes comes out at 123.
    const own = (id: string) => (Object.hasOwn(votes, id) && Number(votes[id])) || 0;
    // The tracks are copied before the votes are added; adding to the originals would count the
    // stored votes again at each call. The sort works on the new array, and tracks with equal
    // votes keep the order of the base list.
    return this.tracks
      .map((track) => ({ ...track, votes: track.votes + own(track.id) }))
      .sort((one, other) => other.votes - one.votes);
  }

  voteChartTrack(id: string): ChartTrack | undefined {
    // An unknown id is turned away before anything is stored, and the undefined result also keeps
    // the press handler from playing its sound.
    if (!this.tracks.some((track) => track.id === id)) return undefined;
    const votes = readAny<Record<string, unknown>>(keys.votes, {});
    // The first vote finds no number and stores 1, later ones add to it. The other tracks' votes
    // are spread in first, because the entry is written as a whole.
    writeStored(keys.votes, { ...votes, [id]: (Number(votes[id]) || 0) + 1 });
    return this.getChart().find((track) => track.id === id);
  }

  getPollState(): Record<Carrier, number> & { voted: Carrier | '' } {
    const { choice } = readAny<{ choice?: unknown }>(keys.poll, {});
    const voted = isCarrier(choice) ? choice : '';
    // A copy, so the increment below leaves carriers alone. A vote for cd shows 285 where the
    // table says 284.
    const state = { ...carriers, voted } as Record<Carrier, number> & { voted: Carrier | '' };
    if (voted) state[voted]++;
    return state;
  }

  /**
   * Stores the choice and not a count, so voting again moves the single vote to another carrier.
   * An unknown name gives false without a write.
   */
  votePoll = (choice: string): boolean => isCarrier(choice) && writeStored(keys.poll, { choice });

  getClipVotes(id: string): { hits: number; trash: number; userChoice: '' | 'hit' | 'trash' } {
    // A clip that is not in the list still gets counts, 100 and 20, so the caller need not handle
    // a missing one.
    const { baseHits: hits, baseTrash: trash } = clips.find((clip) => clip.id === id) ?? {
      baseHits: 100,
      baseTrash: 20,
    };
    const verdicts = readAny<Record<string, unknown>>(keys.clips, {});
    const verdict = Object.hasOwn(verdicts, id) ? verdicts[id] : '';
    const userChoice = verdict === 'hit' || verdict === 'trash' ? verdict : '';
    // The reader's verdict adds one to its own side: 100 and 20 become 101 and 20 after a hit, and
    // 100 and 21 once it is changed to trash.
    return { hits: hits + (userChoice === 'hit' ? 1 : 0), trash: trash + (userChoice === 'trash' ? 1 : 0), userChoice };
  }

  voteClip(id: string, verdict: string) {
    const verdicts = readAny<Record<string, unknown>>(keys.clips, {});
    // Anything but trash is stored as a hit, so the entry holds one of the two words. A second
    // verdict on a clip replaces the first.
    writeStored(keys.clips, { ...verdicts, [id]: verdict === 'trash' ? 'trash' : 'hit' });
    return this.getClipVotes(id);
  }

  // ── What readers write ──

  /** The readers' own comments, in the order written. */
  getComments(articleId: string): Post[] {
    const list = readAny<unknown[]>(`${keys.comments}_${articleId}`, []);
    // Drops entries that are not objects, which would break the destructuring in Pages. The fields
    // of an entry are not checked.
    return list.filter((entry): entry is Post => entry !== null && typeof entry === 'object');
  }

  addComment(articleId: string, author?: string, text?: string): Post[] {
    const entry = takeEntry(
      { author, text },
      { author: { limit: 40, instead: 'Гость_98' }, text: { limit: 600, required: true } },
    );
    const list = this.getComments(articleId);
    // A refused letter gives back the list as it was. attachEvents compares lengths to tell this
    // from a letter that was kept.
    if (!entry) return list;
    writeStored(`${keys.comments}_${articleId}`, [
      ...list,
      { author: entry.author, date: `${today} 21:45`, text: entry.text },
    ]);
    return this.getComments(articleId);
  }

  private ownPosts = (): OwnPost[] =>
    readAny<unknown[]>(keys.forum, []).filter(
      (entry): entry is OwnPost => entry !== null && typeof entry === 'object' && 'topic' in entry,
    );

  /** The reader's topics first, each with all that was answered: the regulars leave nobody alone. */
  getTopics(): Topic[] {
    const own = this.ownPosts();
    // Posts are stored oldest first, so the reversal puts the newest topic on top. A thread starts
    // empty because its opening post is in the same stored list and is added by the loop below
    // like any other.
    const begun = own
      .filter(({ subject }) => subject)
      .map(({ topic, subject = '' }): Topic => ({ id: topic, subject, posts: [] }))
      .toReversed();
    return [...begun, ...topics].map((topic) => {
      // Copied, since pushing into topic.posts would lengthen the built-in topics at each call.
      const posts = [...topic.posts];
      for (const post of own.filter((each) => each.topic === topic.id)) {
        // Answers are computed at each read and are not stored. The texts already in the thread
        // are passed along, earlier answers among them, so the outcome depends on handling the
        // posts in stored order.
        const answer = answerTo(
          `${post.subject ?? ''} ${post.text}`,
          posts.map(({ text }) => text),
        );
        posts.push(post, ...(answer ? [answer] : []));
      }
      return { ...topic, posts };
    });
  }

  /** `topic` is that of an answer, and empty for a new one. Answers whether the post is kept. */
  addForumPost(author: string, subject: string, body: string, topic = ''): boolean {
    const entry = takeEntry(
      { author, subject, body },
      {
        author: { limit: 40, instead: 'Меломан_98' },
        subject: { limit: 80, required: !topic },
        body: { limit: 1000, required: true },
      },
    );
    // An answer is kept only if its topic exists, built in or begun by the reader; otherwise the
    // post would be stored but appear in no thread.
    if (!entry || (topic && !this.getTopics().some(({ id }) => id === topic))) return false;
    const own = this.ownPosts();
    // The number comes from all stored posts, not from topics: with one topic and two answers
    // stored, the next is reader-4. Posts are only appended, so a later topic gets a higher
    // number.
    const begun = { topic: `reader-${own.length + 1}`, subject: entry.subject };
    // An answer gets just the topic, even if a subject was passed in; with a subject, getTopics
    // would open a second thread for it.
    const post = { author: entry.author, date: today, text: entry.body, ...(topic ? { topic } : begun) };
    return writeStored(keys.forum, [...own, post]);
  }

  // ── Texts and lists to keep ──

  tabText(sheet?: Sheet): string {
    if (!sheet) return '';
    return textOfLines([
      rule('='),
      `TUNEPOST '98 (HTTP://WWW.${siteHosts.tunepost.toUpperCase()}) • АРХИВ ГИТАРНЫХ ПОДБОРОВ 1998`,
      rule('='),
      `ИСПОЛНИТЕЛЬ: ${sheet.artist}`,
      `ПЕСНЯ: ${sheet.title}`,
      `СТРОЙ: ${sheet.tuning}`,
      `БОЙ / РИТМ: ${sheet.strumming}`,
      rule('-'),
      ...sheet.chords,
      rule('='),
    ]);
  }

  private articleText(id: string): string {
    // The assertion relies on saveArticleToVfs having found the article first; an unknown id would
    // throw here.
    const { date, rubric, title, author, lead, body } = articles.find((article) => article.id === id)!;
    return textOfLines([
      rule('='),
      `TUNEPOST '98 :: ${rubric.toUpperCase()} :: ${date}`,
      rule('='),
      wrapWords(title.toUpperCase(), { width }),
      author,
      rule('-'),
      ...[lead, ...body].flatMap((paragraph) => [wrapWords(paragraph, { width }), '']),
      `${this.baseUrl}/article?id=${id}`,
    ]);
  }

  /** Writes into My Documents and leaves a line that says what has become of it. */
  private write(file: string, text: string): string {
    // The name that comes back is the one shown, as it may differ from the one asked for. On
    // failure the result falls back to the requested name, so the notice tells whether the file
    // was written.
    const name = saveText(file, text);
    this.notice = name ? `Файл ${name} лежит в «Мои документы».` : `Файл ${file} не записан: на диске нет места.`;
    return name ?? file;
  }

  saveArticleToVfs(id: string): string | undefined {
    const article = articles.find((each) => each.id === id);
    // An unknown id gives undefined, and neither a file nor a notice results.
    return article && this.write(article.file, this.articleText(id));
  }

  saveTabToVfs(id: string): string | undefined {
    const sheet = sheets.find((each) => each.id === id);
    return sheet && this.write(sheet.file, this.tabText(sheet));
  }

  /**
   * Saves the whole chart in its present order, gives each track the same length of 210 seconds,
   * then adds the first five to the player and opens it. The optional calls let the file be
   * written even where there is no player.
   */
  exportChartM3u(): string {
    const tracks = this.getChart();
    const file = this.write(
      'TUNEPOST_TOP98.M3U',
      textOfLines([
        '#EXTM3U',
        `#PLAYLIST:Tunepost 98 Hit Parade (${today})`,
        ...tracks.flatMap(({ artist, title, src }) => [`#EXTINF:210,${artist} - ${title}`, src]),
      ]),
    );
    const { appTunebarrel } = window;
    for (const { title, artist, src } of tracks.slice(0, 5)) appTunebarrel?.addTrack?.({ title, artist, src });
    appTunebarrel?.open?.();
    return file;
  }

  playInTunebarrel(title?: string, artist?: string, src?: string): boolean {
    const { appTunebarrel } = window;
    // Checked before anything changes, so a false result means that nothing was added and
    // tapePlaying is as before.
    if (!appTunebarrel?.addTrack) return false;
    const track: TunebarrelTrack = {
      title: title || 'Tunepost 98 Track',
      artist: artist ?? '',
      src: src || 'content/music/Tillrattle.mp3',
    };
    // The place returned by addTrack is what play needs, so the track has to be added first.
    const place = appTunebarrel.addTrack(track);
    appTunebarrel.open?.();
    appTunebarrel.play?.(place);
    this.tapePlaying = true;
    return true;
  }

  // ── Pages ──

  navItems = (): readonly (readonly [key: string, label: string, path: string, icon: string])[] => [
    ['home', 'Первая полоса', '', 'home'],
    ['news', 'Новости', '/news', 'news'],
    ['clips', 'Клипы', '/clips', 'vhs'],
    ['charts', 'Хит-парад', '/charts', 'chart'],
    ['reviews', 'Диски', '/reviews', 'cd'],
    ['tabs', 'Аккорды и MP3', '/tabs', 'guitar'],
    ['forum', 'Тусовка', '/forum', 'chat'],
  ];

  /**
   * The home entry of navItems has an empty path, which becomes a slash here.
   */
  private link = (path: string, markup: string, more = ''): string =>
    `<a data-url="${this.baseUrl}${path || '/'}"${more}>${markup}</a>`;

  renderNotFound = (title: string, text: string, backPath: string, backLabel: string): string =>
    `<div class="tunepost-lost">${webGif('warn', 2)}<h1>${escape(title)}</h1><p>${escape(text)}</p><small>${this.link(backPath, escape(backLabel))} | ${this.link('', 'Первая полоса')}</small></div>`;

  /**
   * Reads the built-in topics and not getTopics, so what the reader writes in the forum is not
   * offered to the search.
   */
  pagesToSearch(): SitePage[] {
    return [
      ...articlePages(articles, 'Tunepost'),
      ...sheets.map(({ id, artist, title, chords }) => ({
        path: `/tab?id=${id}`,
        title: `${artist}: ${title}, аккорды — Tunepost`,
        text: chords.join(' '),
      })),
      ...topics.map(({ id, subject, posts }) => ({
        path: `/topic?id=${id}`,
        title: `${subject} — Tunepost`,
        text: posts.map(({ author, text }) => `${author}: ${text}`).join(' '),
      })),
    ];
  }

  /**
   * Builds the complete page for the sake of its title. This must not use up the notice, which is
   * why clearing it belongs to renderSite and not to Pages.
   */
  getPageTitle = (address: string): string => `${this.pages.at(address).title} | Tunepost '98`;

  renderSite(address: string): string {
    const { key, markup } = this.pages.at(address);
    const menu = this.navItems().map(
      ([name, label, path, icon]) =>
        `<td${name === key ? ' class="is-here"' : ''}>${this.link(path, `${webGif(icon)}<br>${label}`)}</td>`,
    );
    const notice = this.notice && `<div class="tunepost-notice web-notice">${escape(this.notice)}</div>`;
    // Cleared after its markup is made and before the page is returned, so a message appears in
    // one rendering and not in the next.
    this.notice = '';
    return (
      `<div class="tunepost"><table class="tunepost-top"><tr><td><b>TUNE<i>POST</i></b><span>98</span><br>музыка с доставкой в ухо</td><td>${this.banner()}</td></tr></table>` +
      `<table class="tunepost-menu"><tr>${menu.join('')}</tr></table><div class="tunepost-date">Среда, 25 ноября 1998 г. Доллар: не спрашивайте. Погода для плеера: под куртку.</div>${notice}${markup}` +
      `<div class="tunepost-foot">© Tunepost, 1998. Главный редактор Вениамин Пауза. Хит-парад Инга Дорожкина. Провода Рэм Кабельный.<br>Перепечатка разрешается, если вслух.</div></div>`
    );
  }

  private banner = (): string =>
    this.tapePlaying
      ? '<div class="tunepost-banner is-tape"><i></i><i></i><span>НАША КАССЕТА СЕЙЧАС В ВАШЕМ ПЛЕЕРЕ. НЕ ЖУЙТЕ!</span></div>'
      : `<a class="tunepost-banner" data-url="${siteAddress('tunebarrel', '/')}"><b>128 КБИТ/С</b> достаточно для счастья. <u>Нажмите на бочку</u></a>`;

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    const again = () => showAgain(this, this.shown);
    // Binds one kind of button. The attribute data-tp-vote is read as dataset.tpVote, so the first
    // letter of the name is raised, and m3u likewise gives tpM3u. The page is shown again after
    // act has run, so that it has the new counts and any notice.
    const press = (name: string, act: (value: string, dataset: DOMStringMap) => unknown) =>
      onPress(container, `[data-tp-${name}]`, ({ dataset }) => {
        act(dataset[`tp${name.charAt(0).toUpperCase()}${name.slice(1)}`] ?? '', dataset);
        showAgainAsTyped(this, this.shown);
      });
    // Comments and forum posts share this ending. A refused one asks for the missing text and
    // leaves the page as it is, so nothing typed is lost to a new rendering.
    const posted = (isPosted: boolean) => {
      if (!isPosted) {
        askFor(container, '[name=text], [name=subject], [name=body]');
        return;
      }
      window.soundSys?.playDing();
      again();
    };
    const field = (name: string) => fieldText(container, `[name=${name}]`);
    press('vote', (id) => this.voteChartTrack(id) && window.soundSys?.playDing());
    press('poll', (choice) => this.votePoll(choice));
    press('clip', (id, { verdict = '' }) => this.voteClip(id, verdict));
    press('article', (id) => this.saveArticleToVfs(id));
    press('sheet', (id) => this.saveTabToVfs(id));
    press('m3u', () => this.exportChartM3u());
    press('play', (id) => {
      const track = this.tracks.find((each) => each.id === id);
      // The notice is set inside the handler because press shows the page right after it.
      if (!this.playInTunebarrel(track?.title, track?.artist, track?.src))
        this.notice = 'Плеер не отвечает. Напойте пока сами.';
    });
    // Uses onPress directly, as press would show the page again even when the letter was refused.
    onPress(container, '[data-tp-comment]', ({ dataset }) => {
      const id = dataset.tpComment ?? '';
      const before = this.getComments(id).length;
      posted(this.addComment(id, field('author'), field('text')).length > before);
    });
    onPress(container, '[data-tp-count]', () => {
      // All three numbers are replaced before the page is shown, because tabs() computes from this
      // object. A field that is not found falls back to its starting value.
      this.calculator = {
        mins: Number(field('mins') ?? 45),
        bitrate: Number(field('bitrate') ?? 128),
        modem: Number(field('modem') ?? 33.6),
      };
      window.soundSys?.playClick();
      again();
    });
    onPress(container, '[data-tp-post]', ({ dataset }) =>
      posted(
        this.addForumPost(field('author') ?? 'Меломан_98', field('subject') ?? '', field('body') ?? '', dataset.tpPost),
      ),
    );
  }
}

/**
 * The one instance, so the notice, the calculator and the state of the tape are common to
 * everything that shows the site.
 */
export const tunepostSite = new TunepostSite();
