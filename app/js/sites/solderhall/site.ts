/*
 * Runs a small site inside the desktop: draws its pages as markup, keeps the visitor's choices in
 * localStorage and reacts to his forms. State is read from storage at each use and merged over
 * defaults, so the getters, the pages and the reports agree without a cache. renderSite remembers
 * the address and draws; attachEvents then binds the drawn page; a handler stores its change, may
 * leave a status message and has the page drawn again. Because a message is tied to the address
 * last drawn, it has to be set before the redraw.
 */
import './solderhall.css';
import { replyTo } from '#kits/sites/answers.ts';
import { saveText, showText } from '#kits/sites/documents.ts';
import { markupIn, type PageEncoding } from '#kits/sites/encodings.ts';
import { askFor, fieldText, takeEntry } from '#kits/sites/entries.ts';
import { notFoundPage } from '#kits/sites/not-found.ts';
import { moveVote } from '#kits/sites/polls.ts';
import { onPress, onSubmit } from '#kits/sites/press.ts';
import { type Merge, readStored, writeStored, writeText } from '#lib/stored.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import type { Site } from '#shell/sites/registry.ts';
import { type Shown, showAgain, showAgainAsTyped } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { articles, engineerReplies } from './articles.ts';
import { type BenchRecord, type BenchResult, benchmark, type Jumpers } from './bench.ts';
import { fingers, gameConsole, netstat } from './drawings.ts';
import { categories, duty, dutyReplies, type Post, seedThreads, type Thread } from './forum.ts';
import { pages, renderFrame, titles } from './pages.ts';
import { type Part, priceCatalog, roublesForDollar, type Slot, slots } from './parts.ts';
import { documentOf } from './reports.ts';

/**
 * Changing a name here cuts visitors off from what they saved under the old one. The encoding is
 * kept as bare text, and its getter reads it straight from localStorage.
 */
const keys = {
  comments: 'orvane_solderhall_comments_v1',
  poll: 'orvane_solderhall_poll_v1',
  jumpers: 'orvane_solderhall_jumpers_v1',
  rig: 'orvane_solderhall_rig_v1',
  threads: 'orvane_solderhall_threads_v1',
  bench: 'orvane_solderhall_bench_v1',
  encoding: 'orvane_solderhall_encoding_v1',
};

export interface Comment {
  author: string;
  date: string;
  text: string;
  reply: string;
}

/**
 * Part ids by slot. The market is a loose string because it comes from a form or from storage;
 * calculateRig narrows it to one of the two price columns.
 */
export type Rig = Record<Slot, string> & { market: string };

/** A whole thread of the visitor's, or what he has added to one of ours. */
interface ThreadRecord extends Partial<Thread> {
  /**
   * Used for seed threads only: the record holds just the additions, and getThreads appends them
   * to the built-in posts. The visitor's own threads keep everything in posts.
   */
  extraPosts?: Post[];
}

/**
 * Every new comment and letter gets this same stamp, so their order rests on the place in the list
 * and not on the date.
 */
const now = '25.11.1998 19:55';
/**
 * Starting counts, and at the same time the options that can be voted for, since votePoll turns
 * down an id that is not among the counts.
 */
const pollBase: Record<string, number> = { cindrel300a: 184, blazecard2: 142, vividane: 119, bx: 96, marrock350: 63 };
/**
 * 100 times 4.5 is the 450 MHz that renderTopLine quotes as fixed text.
 */
const jumperDefaults: Jumpers = {
  fsb: 100,
  mult: 4.5,
  b21Taped: true,
  vcore: '2.00',
  jp1Protected: true,
  closeUdp31337: true,
  closeTcp12345: true,
  unbindNetbios139: true,
};
/**
 * These are the first parts of their slots in priceCatalog, so a visitor with nothing saved gets
 * the same rig as one whose saved ids are unknown.
 */
const rigDefaults: Rig = {
  cpu: 'cindrel300a',
  mb: 'harrow-bx',
  ram: 'ram64',
  video: 'vividane',
  hdd: 'hdd10',
  extra: 'soundmodem',
  market: 'mit',
};
const benchDefaults: BenchRecord = { runs: 0, cpu: 'cindrel300a', video: 'vividane', mode: '800x600x16' };
/**
 * On the left is what the buttons carry and storage keeps, on the right what markupIn expects; the
 * two differ for koi8r.
 */
const pageEncodings: Record<string, PageEncoding> = { win1251: 'win1251', koi8r: 'koi8', translit: 'translit' };
/**
 * Storage holds the threads as a bare array, while the reader works with an object, so the array
 * is wrapped here. Anything that is not an array gives the empty default.
 */
const listOnly: Merge<{ list: unknown[] }> = (none, stored) => (Array.isArray(stored) ? { list: stored } : none);

/** The site of a workshop that measures everything. */
export class SolderhallSite implements Site {
  readonly baseUrl = siteAddress('solderhall');
  lastUrl = '';
  lastStatusMsg = '';
  /** The address whose visitor the line of the status is for. */
  statusPath = '';
  /**
   * Where the site was last attached; empty until attachEvents has run.
   */
  private shown: Shown = {};

  // ── Readers and the poll ──

  comments(articleId: string): Comment[] {
    // Object() lets a stored null or number spread into an empty object instead of failing.
    const all = readStored<Record<string, Comment[]>>(keys.comments, {}, (_, stored) => ({ ...Object(stored) }));
    // The id comes from outside, so only own keys count: "constructor" must not find what every
    // object inherits.
    const list = Object.hasOwn(all, articleId) ? all[articleId] : [];
    return Array.isArray(list) ? list : [];
  }

  addComment(articleId: string, author?: string, text?: string): Comment | null {
    const rules = { author: { limit: 40, instead: 'Читатель_Стенда' }, text: { limit: 600, required: true } };
    const entry = takeEntry({ author, text }, rules);
    if (!entry) return null;
    // The replies already given under this article go to replyTo along with the new text.
    const said = this.comments(articleId).map(({ reply }) => reply);
    const reply = replyTo(entry.text, engineerReplies, said);
    const comment = { author: entry.author, date: now, text: entry.text, reply };
    const all = readStored<Record<string, Comment[]>>(keys.comments, {}, (_, stored) => ({ ...Object(stored) }));
    // The whole map is written back, so comments on other articles survive. If storage refuses,
    // the answer is null, as for an empty text, and no sound is played.
    if (!writeStored(keys.comments, { ...all, [articleId]: [...this.comments(articleId), comment] })) return null;
    window.soundSys?.playDing?.();
    return comment;
  }

  getPollState(): { voted: string | null; counts: Record<string, number> } {
    return readStored(keys.poll, { voted: null as string | null, counts: pollBase }, (defaults, stored) => {
      const { voted, counts } = Object(stored);
      if (!counts || typeof counts !== 'object') return defaults;
      // The base lies underneath the stored counts, so an option missing from an older record
      // still shows its starting number: a stored { bx: 97 } gives bx 97 and blazecard2 142.
      return { voted: typeof voted === 'string' ? voted : null, counts: { ...pollBase, ...counts } };
    });
  }

  votePoll(optionId: string) {
    const poll = this.getPollState();
    // An unknown option leaves the poll as it was, with no write and no sound.
    if (!Object.hasOwn(poll.counts, optionId)) return poll;
    const voted = { voted: optionId, counts: moveVote(poll.counts, poll.voted, optionId) };
    writeStored(keys.poll, voted);
    window.soundSys?.playDing?.();
    return voted;
  }

  // ── The stand ──

  getJumperState = (): Jumpers => readStored(keys.jumpers, jumperDefaults);

  setJumperState(values: Partial<Jumpers>): Jumpers {
    // Only the given fields change, the rest keep their stored values.
    const merged = { ...this.getJumperState(), ...values };
    writeStored(keys.jumpers, merged);
    return merged;
  }

  getRigState = (): Rig => readStored(keys.rig, rigDefaults);
  setRigState = (values: Partial<Rig>): boolean => writeStored(keys.rig, { ...this.getRigState(), ...values });

  calculateRig(rig: Partial<Rig> = this.getRigState()) {
    // Anything but the exact "sav" counts as mit, so part[market] below is a number for every
    // input, "SAV" included.
    const market = rig.market === 'sav' ? ('sav' as const) : ('mit' as const);
    const items: Part[] = (Object.keys(slots) as Slot[]).flatMap((slot) => {
      const inSlot = priceCatalog.filter((part) => part.slot === slot);
      // The id is looked for only among the parts of this slot, so a memory module cannot pass for
      // a processor. A slot without any parts would yield an empty array, which flatMap drops.
      return (inSlot.find(({ id }) => id === rig[slot]) ?? inSlot[0]) || [];
    });
    const totalUsd = items.reduce((sum, part) => sum + part[market], 0);
    // Rounded once, on the sum: $678 times 17.12 is 11607.36, so 11607 roubles. Rounding part by
    // part could drift from that.
    return { market, items, totalUsd, totalRub: Math.round(totalUsd * roublesForDollar) };
  }

  getBenchState = (): BenchRecord => readStored(keys.bench, benchDefaults);

  setBenchState(values: Partial<BenchRecord>): BenchRecord {
    const merged = { ...this.getBenchState(), ...values };
    writeStored(keys.bench, merged);
    return merged;
  }

  /**
   * A caller may pass another record, but the jumpers come from storage in any case.
   */
  computeBenchmark = (record: BenchRecord = this.getBenchState()): BenchResult =>
    benchmark(record, this.getJumperState());

  // ── Echoes ──

  private threadRecords = (): ThreadRecord[] =>
    readStored(keys.threads, { list: [] as unknown[] }, listOnly).list.filter(
      (record): record is ThreadRecord => typeof record === 'object' && record !== null,
    );

  getThreads(category = ''): Thread[] {
    // The seeds are cloned so that nothing done to the result reaches seedThreads. A Map keeps the
    // order of insertion: seeds first, then the visitor's threads as he opened them.
    const threads = new Map(seedThreads.map((thread) => [thread.id, structuredClone(thread)]));
    for (const { id, extraPosts, posts, cat = 'oc', title = '' } of this.threadRecords()) {
      if (!id) continue;
      const known = threads.get(id);
      // Additions go behind the built-in posts, and the thread keeps its place in the list.
      if (known) known.posts = [...known.posts, ...(Array.isArray(extraPosts) ? extraPosts : [])];
      else if (Array.isArray(posts)) threads.set(id, { id, cat, title, posts: [...posts] });
    }
    // Both an empty category and "all" let every thread through.
    return [...threads.values()].filter(({ cat }) => !category || category === 'all' || cat === category);
  }

  /** A letter and what the engineer on duty says to it; he knows what he has `said` before. */
  private letters(
    author: string | undefined,
    to: string,
    text: string | undefined,
    said: readonly Post[],
  ): Post[] | undefined {
    const rules = { author: { limit: 40, instead: 'Инженер_98' }, text: { limit: 1500, required: true } };
    const entry = takeEntry({ author, text }, rules);
    if (!entry) return undefined;
    const answer = replyTo(
      entry.text,
      dutyReplies,
      said.map((post) => post.text),
    );
    // The duty engineer's answer comes second, and that order matters: addThreadReply addresses
    // the next letter to whoever wrote the last post.
    return [
      { from: entry.author, to, date: now, text: entry.text },
      { from: duty, to: entry.author, date: now, text: answer },
    ];
  }

  createThread(cat?: string, title?: string, author?: string, text?: string): Thread | undefined {
    // For a new thread, "said before" means the posts of the last thread in the list: the
    // visitor's newest, or the last seed if he has none.
    const posts = this.letters(author, 'All', text, this.getThreads().at(-1)?.posts ?? []);
    // Trimmed before the cut, so leading spaces do not use up the 80 characters, and a title of
    // spaces alone counts as missing.
    const heading = (title ?? '').trim().slice(0, 80);
    if (!posts || !heading) return undefined;
    // An unknown category falls back to oc, which is also what getThreads assumes for a record
    // without one.
    const known = cat && Object.hasOwn(categories, cat) ? cat : 'oc';
    const thread: Thread = { id: `u${Date.now().toString(36)}`, cat: known, title: heading, posts };
    // The thread is returned only once it is stored, because the caller goes straight to its
    // address.
    return writeStored(keys.threads, [...this.threadRecords(), thread]) ? thread : undefined;
  }

  addThreadReply(threadId: string, author?: string, text?: string): boolean {
    const thread = this.getThreads().find(({ id }) => id === threadId);
    // The letters are written before the thread is known to exist, hence the optional chaining;
    // the next line rejects both failures together.
    const posts = this.letters(author, thread?.posts.at(-1)?.from ?? 'All', text, thread?.posts ?? []);
    if (!thread || !posts) return false;
    // Read once and kept: the replacement below finds the old record by identity, which would not
    // match an object from a second reading.
    const records = this.threadRecords();
    const own = records.find(({ id }) => id === threadId);
    const isSeed = seedThreads.some(({ id }) => id === threadId);
    // For a seed only the additions are stored: the first reply leaves two extra posts, the second
    // four. For the visitor's own thread, spreading the record keeps its category and title.
    const changed: ThreadRecord = isSeed
      ? { id: threadId, extraPosts: [...(own?.extraPosts ?? []), ...posts] }
      : { ...own, posts: [...(own?.posts ?? []), ...posts] };
    // A changed record stays at its place, so a reply does not move a thread. A new one is
    // appended at the first reply to a seed.
    return writeStored(
      keys.threads,
      own ? records.map((record) => (record === own ? changed : record)) : [...records, changed],
    );
  }

  // ── Texts to keep ──

  /** Answers the name; the line of the status tells whether the file is really there. */
  saveTextToVfs(fileName: string | undefined, content: string): string {
    // An empty name gets the default as well, not just a missing one.
    const wanted = fileName || 'SOLDERHALL_REPORT.TXT';
    const name = saveText(wanted, content);
    this.say(
      name
        ? `Файл ${name} записан в папку «Мои документы» (C:\\My Documents).`
        : `Файл ${wanted} не записан: диск C: его не взял.`,
    );
    return name ?? wanted;
  }

  openInNotepad(title: string, content: string): true {
    showText(title, content);
    window.soundSys?.playClick?.();
    this.say(`Файл ${title} открыт в Блокноте.`);
    return true;
  }

  // ── Pages ──

  getPageTitle(address: string): string {
    const { path, parameters } = readAddress(address);
    const all = { '/article': articles, '/thread': this.getThreads() }[path] ?? [];
    // An article or thread gives its own title; an unknown id falls back to the title of the path,
    // and without that only the site's name remains.
    const about = all.find(({ id }) => id === parameters.id)?.title ?? titles[path];
    return `${about ? `${about} - ` : ''}Ruzuvove Voz '98`;
  }

  get encoding(): string {
    const stored = localStorage.getItem(keys.encoding) ?? '';
    // Storage may hold anything, so a value that is not a key of pageEncodings is treated as
    // win1251.
    return Object.hasOwn(pageEncodings, stored) ? stored : 'win1251';
  }

  renderSite(address: string): string {
    const url = address || `${this.baseUrl}/`;
    this.lastUrl = url;
    // A message survives only the drawing of the address it was meant for, compared as a whole
    // string including the query. Going to another page clears it.
    if (this.statusPath !== url) this.lastStatusMsg = '';
    const { path, parameters } = readAddress(url);
    // The path is typed by the visitor: only own keys of pages count, and anything else ends at
    // the not-found page.
    const page = Object.hasOwn(pages, path) ? pages[path]?.(this, parameters) : undefined;
    return markupIn(
      pageEncodings[this.encoding] ?? 'win1251',
      renderFrame(this, page ?? this.renderNotFound({ path })),
    );
  }

  renderTopLine(): string {
    // The keys have to match those of pageEncodings, since a press stores them as they are and the
    // getter drops unknown ones.
    const buttons = Object.entries({ win1251: 'WIN', koi8r: 'KOI', translit: 'LAT' }).map(
      ([key, label]) =>
        `<button type="button" data-solderhall-enc="${key}"${key === this.encoding ? ' class="is-active"' : ''}>${label}</button>`,
    );
    return (
      '<div class="solderhall-top"><b>POST</b> <code>00</code><span> Стенд #1 онлайн: Cindrel 300A @ 450 МГц, 37.4°C, +5V 4.98</span>' +
      `<span class="solderhall-encodings">${buttons.join('')}</span></div>`
    );
  }

  renderFingersSvg = (jumpers = this.getJumperState()): string => fingers(jumpers);
  renderNetstat = (jumpers: Jumpers): string => netstat(jumpers);
  renderConsole = (result: BenchResult): string => gameConsole(result);

  renderNotFound = ({ path = '/' }: { path?: string }): string =>
    notFoundPage({
      path,
      host: `www.${siteHosts.solderhall}`,
      home: `<a data-url="${this.baseUrl}/">На главную «Zivodezez Ozer '98»</a>`,
    });

  // ── Under the hand ──

  private say(message: string): void {
    this.lastStatusMsg = message;
    // Ties the message to the page on show, so it has to run before a redraw and only for messages
    // that belong on this same page.
    this.statusPath = this.lastUrl;
  }

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    this.shown = { window: shownIn, container, browser };
    this.bindEvents(shownIn, container);
  }

  rerender(win: WindowRecord | undefined, contentFrame: HTMLElement | undefined, targetUrl?: string): void {
    const browser = this.shown.browser ?? window.appVoyant;
    // Navigating needs both a browser and a window; without either, or without a target, the last
    // address is drawn again in place.
    if (targetUrl && browser && win) browser.navigate(win, targetUrl);
    else showAgain(this, { window: win, container: contentFrame, browser }, this.lastUrl);
  }

  bindEvents(win: WindowRecord, page: HTMLElement): void {
    // The message has to be set first, because the redraw is what puts it on the page.
    const again = (message = '') => {
      if (message) this.say(message);
      this.rerender(win, page);
    };
    const againAsTyped = () => showAgainAsTyped(this, this.shown);
    const field = (name: string) => fieldText(page, `[name=${name}]`);
    // One listener on the form is enough, as change events bubble up from its fields. act stores
    // the new values before the redraw reads them back. A page without the form is simply skipped,
    // so the same binding serves every page.
    const onChange = (form: string, act: () => void) =>
      page.querySelector(form)?.addEventListener('change', () => {
        act();
        window.soundSys?.playClick?.();
        again();
      });

    onPress(page, '[data-solderhall-enc]', ({ dataset }) => {
      writeText(keys.encoding, dataset.solderhallEnc ?? 'win1251');
      againAsTyped();
    });
    onPress(page, '[data-solderhall-vote]', ({ dataset }) => {
      this.votePoll(dataset.solderhallVote ?? '');
      againAsTyped();
    });
    onPress(page, '.solderhall-tip', () => this.callAssistant());
    onPress(page, '[data-solderhall-save]', ({ dataset }) => {
      const document = documentOf(this, dataset.solderhallSave ?? '');
      if (document) this.saveTextToVfs(document.file, document.text);
      againAsTyped();
    });
    onPress(page, '[data-solderhall-open]', ({ dataset }) => {
      const document = documentOf(this, dataset.solderhallOpen ?? '');
      if (document) this.openInNotepad(document.file, document.text);
      againAsTyped();
    });

    onChange('.solderhall-jumpers', () => this.setJumperState(this.readJumpers(page)));
    onChange('.solderhall-rig', () => {
      // A field that is not there gives an empty id, which calculateRig prices as the first part
      // of the slot.
      const chosen = Object.keys(slots).map((slot) => [slot, field(slot) ?? '']);
      const market = fieldText(page, '[name=market]:checked') ?? 'mit';
      this.setRigState({ ...Object.fromEntries(chosen), market });
    });
    onSubmit(page, '.solderhall-bench', () => {
      // The count is read before the new record is stored, so both the record and the message say
      // runs + 1: the first press turns 0 into 1, and the saved protocol then shows the same
      // number.
      const { runs } = this.getBenchState();
      const chosen = { cpu: field('cpu') ?? '', video: field('video') ?? '', mode: field('mode') ?? '' };
      const result = this.computeBenchmark(this.setBenchState({ ...chosen, runs: runs + 1 }));
      window.soundSys?.playDing?.();
      again(
        `Прогон #${runs + 1} завершён: ${result.timedemoFps} кадр/с в Voltgrave II, ${result.benchScore} очков в Gaugeforge 99.`,
      );
    });

    onSubmit(page, '.solderhall-comment', ({ dataset: { articleId = '' } }) => {
      // Null covers an empty text and a refused write alike; in both cases the page is not redrawn
      // and what he typed stays.
      if (this.addComment(articleId, field('author'), field('text')))
        again('Замечание занесено в протокол, инженер стенда ответил.');
      else askFor(page, '[name=text]');
    });
    onSubmit(page, '.solderhall-thread', () => {
      const thread = this.createThread(field('cat'), field('title'), field('author'), field('text'));
      if (!thread) return askFor(page, '[name=title], [name=text]');
      this.lastStatusMsg = 'Письмо ушло в эху, дежурный ответил.';
      // Set by hand and not through say, which would tie the message to the page being left. It
      // must be the very string that is navigated to, or renderSite clears the message.
      this.statusPath = `${this.baseUrl}/thread?id=${thread.id}`;
      this.rerender(win, page, this.statusPath);
    });
    onSubmit(page, '.solderhall-reply', ({ dataset: { threadId = '' } }) => {
      if (this.addThreadReply(threadId, field('author'), field('text')))
        again('Ответ ушёл в эху, дежурный инженер дописал своё.');
      else askFor(page, '[name=text]');
    });
  }

  private readJumpers(page: HTMLElement): Jumpers {
    const field = (name: string) => fieldText(page, `[name=${name}]`);
    // A box that is not on the page counts as ticked, in line with jumperDefaults, where every
    // switch is on.
    const ticked = (name: string) => page.querySelector<HTMLInputElement>(`[name=${name}]`)?.checked ?? true;
    // Form values are strings: bus and multiplier become numbers, while the voltage stays text and
    // keeps its zeros, as in "2.00".
    return {
      fsb: Number(field('fsb') ?? jumperDefaults.fsb),
      mult: Number(field('mult') ?? jumperDefaults.mult),
      vcore: field('vcore') ?? jumperDefaults.vcore,
      b21Taped: ticked('b21Taped'),
      jp1Protected: ticked('jp1Protected'),
      closeUdp31337: ticked('closeUdp31337'),
      closeTcp12345: ticked('closeTcp12345'),
      unbindNetbios139: ticked('unbindNetbios139'),
    };
  }

  private callAssistant(): void {
    const { appPinnet } = window;
    // Returns a function, so the page opens only when the visitor picks the entry. Without the
    // assistant on the desktop the whole method does nothing.
    const lead = (path: string) => () => appPinnet?.openInVoyant?.(this.baseUrl + path);
    appPinnet?.show?.();
    appPinnet?.speak?.(
      "<strong>Ruzuvove Voz '98</strong>! Завтра 26-е: поставьте перемычку JP1 в положение 2-3, чтобы Tarvik не стёр BIOS. А заклеенный контакт B21 выведет Cindrel 300A на шину 100 МГц.",
      [
        { text: '• Открыть монтажный стол', action: lead('/jumpers') },
        { text: '• Открыть стенд FPS', action: lead('/bench') },
      ],
      '[!]',
    );
  }
}

export const solderhallSite = new SolderhallSite();
