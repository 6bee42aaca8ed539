/*
 * Runs the chat site: it turns an address into a page, keeps what visitors write in local storage,
 * and lets the regulars talk and answer. renderSite sets the open room, mode and city from the
 * address and returns HTML; attachEvents must follow once that HTML is in the container. Handlers
 * change fields of the site and draw the page again, while new messages only refresh the log and
 * the people beside it. Answers are stored together with the message they belong to and stay
 * hidden until their due time, so timers affect only when they are shown.
 */
import './lanternroom.css';
import { hasCome, replyTo } from '#kits/sites/answers.ts';
import { askFor, fieldText, timeOfDay } from '#kits/sites/entries.ts';
import { onPress } from '#kits/sites/press.ts';
import { layOver, readStored, writeStored } from '#lib/stored.ts';
import type { ChatMessage, LanternroomNeighbour } from '#shell/neighbours/lanternroom.ts';
import type { VoyantNeighbour } from '#shell/neighbours/voyant.ts';
import { readAddress } from '#shell/sites/address.ts';
import { siteAddress } from '#shell/sites/hosts.ts';
import type { Site, SitePage } from '#shell/sites/registry.ts';
import { beginPage, pageLife } from '#shell/sites/showing.ts';
import type { WindowRecord } from '#shell/windows.ts';
import { chatLog, chatPage, chatPeople } from './chat-page.ts';
import { usersPage, worldPage, zhurfixPage } from './pages.ts';
import { answerTo, beat, beatAfter, DEFAULT_MESSAGES } from './talk.ts';
import { type City, meetings, type Regular, type Room, regulars, rooms, verdicts } from './world.ts';

/**
 * A prefix: the room id is added, as in orvane_lanternroom_messages_kitchen, so every room has a
 * list of its own.
 */
const messagesKey = 'orvane_lanternroom_messages';
const beatKey = 'orvane_lanternroom_beat_idx_v1';
const zhurfixKey = 'orvane_lanternroom_zhurfix_v1';
const appealsKey = 'orvane_lanternroom_appeals_v1';
const selfKey = 'orvane_lanternroom_self_v1';
/**
 * Counts answers not yet due as well, since the cut is made on the whole stored list.
 */
const longestRoom = 120;
const beatTime = 14_000;

export type Mode = 'chat' | 'users' | 'zhurfix' | 'world';

export interface Rsvp {
  city: string;
  nick: string;
  bring: string;
  note: string;
}

export interface Appeal {
  nick: string;
  room: string;
  text: string;
  date: string;
  verdict: string;
}

/**
 * Reads a stored array, dropping entries such as null or 3 that are no objects; anything but an
 * array gives an empty list. The fields of an entry are not checked, so T is the caller's promise.
 * The wrapping object exists only to pass through readStored.
 */
const listUnder = <T>(key: string): T[] =>
  readStored<{ list: T[] }>(key, { list: [] }, (empty, stored) =>
    Array.isArray(stored) ? { list: stored.filter((each) => each && typeof each === 'object') } : empty,
  ).list;

/**
 * Room, filters and the person addressed live in memory and outlast a redraw. Messages, sign-ups,
 * appeals, the visitor's own details and the position in the talk are stored.
 */
export class LanternroomSite implements Site, LanternroomNeighbour {
  readonly baseUrl = siteAddress('lanternroom');
  activeRoom = 'general';
  activeMode: Mode = 'chat';
  selectedUser = 'Kitten98';
  /**
   * The nick that messages are addressed to; empty means everybody.
   */
  targetUser = '';
  whisperMode = false;
  actionMode = false;
  showRoomPassport = false;
  selfNick: string;
  selfColor: string;
  selfStatus: string;
  userFilterRoom = 'all';
  userFilterArc = 'all';
  userSearch = '';
  zhurfixCity: City = 'msk';
  activeAxisFilter = 'all';
  replyTimer: ReturnType<typeof setTimeout> | undefined;
  /** How much was said in the rooms where the visitor was not. */
  readonly unheard: Record<string, number> = {};
  rooms: readonly Room[] = [];
  users: readonly Regular[] = [];
  /**
   * The people markup that showLog wrote last, compared so that an unchanged list is left alone.
   */
  private shownPeople = '';
  /**
   * Does nothing until attachChat replaces it with the binding for the page on show.
   */
  private bindPeople = (): void => {};
  private shownIn: WindowRecord | undefined;
  private container: HTMLElement | undefined;

  constructor() {
    const stranger = { nick: 'RetroUser98', color: '#800080', status: 'В чате' };
    // Stored details are laid over these defaults, so a missing one keeps its default.
    const { nick, color, status } = readStored(selfKey, stranger, layOver);
    [this.selfNick, this.selfColor, this.selfStatus] = [nick, color, status];
    this.initWorldData();
  }

  initWorldData(): void {
    this.rooms = rooms;
    this.users = regulars;
  }

  /**
   * An unknown id gives the first room, so callers always get a room as long as the list is not
   * empty.
   */
  getRoom(id: string): Room {
    return this.rooms.find((room) => room.id === id) ?? this.rooms[0]!;
  }

  parseUrl(address: string): { mode: Mode; room: string | undefined; city: string | undefined } {
    const { path, parameters } = readAddress(address);
    // The path must match exactly; anything else, /room included, is the chat. For example
    // /zhurfix?city=spb gives mode zhurfix and city spb.
    const mode = (['users', 'zhurfix', 'world'] as const).find((each) => path === `/${each}`) ?? 'chat';
    return { mode, room: parameters.id, city: parameters.city };
  }

  getPageTitle(address: string): string {
    const { mode, room } = this.parseUrl(address);
    const titles = {
      users: 'Обитатели и Анкеты постояльцев',
      zhurfix: 'Пятничный Журфикс в реале',
      world: 'Устав, Кодекс Admin_Tarkun и Архитектура',
      chat: this.getRoom(room ?? this.activeRoom).label,
    };
    return `Чат «Lanternroom '98» — ${titles[mode]}`;
  }

  pagesToSearch(): SitePage[] {
    const people = this.users.flatMap(({ nick, name, city, about, rumour }) => [nick, name, city, about, rumour]);
    // Takes the built-in lines, not the stored ones, so what visitors wrote is not offered to the
    // search.
    const talk = (room: string) => (DEFAULT_MESSAGES[room] ?? []).map(({ text }) => text);
    return [
      { path: '/users', title: this.getPageTitle(`${this.baseUrl}/users`), text: people.join(' ') },
      ...this.rooms.map(({ id, label, about }) => ({
        path: `/room?id=${id}`,
        title: `Чат «Lanternroom '98» — ${label}`,
        about,
        text: [about, ...talk(id)].join(' '),
      })),
    ];
  }

  // ── What is kept ──

  getRoomMessages(id: string): ChatMessage[] {
    const room = this.getRoom(id);
    // Answers whose time has not come are left out here, which is why saving has to add them
    // again.
    const stored = this.storedIn(room.id).filter((message) => hasCome(message));
    if (stored.length > 0) return stored;
    // A room with nothing to show gets its first evening. The messages are copied so that a caller
    // changing one does not change the built-in ones.
    return (DEFAULT_MESSAGES[room.id] ?? DEFAULT_MESSAGES.general ?? []).map((message) => ({ ...message }));
  }

  /** With the answers that are still being written. */
  private storedIn = (id: string): ChatMessage[] => listUnder<ChatMessage>(`${messagesKey}_${id}`);

  saveRoomMessages(id: string, messages: readonly ChatMessage[]): boolean {
    // Callers pass a list made from getRoomMessages, which lacks the pending answers. They are
    // read from storage and put at the end; without this, any line said meanwhile would wipe them
    // out.
    return this.write(id, [...messages, ...this.storedIn(id).filter((message) => !hasCome(message))]);
  }

  private write(id: string, messages: readonly ChatMessage[]): boolean {
    // Keeps the newest entries: with 121 the oldest one goes. Unlike saveRoomMessages, this
    // replaces the list outright, pending answers included.
    const isKept = writeStored(`${messagesKey}_${id}`, messages.slice(-longestRoom));
    if (id === this.activeRoom) this.showLog();
    return isKept;
  }

  getZhurfixRsvps = (): Rsvp[] => listUnder<Rsvp>(zhurfixKey);

  addZhurfixRsvp(city: string, nick: string, bring: string, note: string): boolean {
    // Each field is trimmed and cut before its fallback applies, so a nick of spaces counts as
    // empty.
    const entry = {
      city: Object.hasOwn(meetings, city) ? city : 'msk',
      nick: nick.trim().slice(0, 30) || this.selfNick,
      bring: bring.trim().slice(0, 80) || 'Хорошее настроение и термос с чаем',
      note: note.trim().slice(0, 300),
    };
    // False means either an empty note or a failed write. New entries go in front.
    return entry.note !== '' && writeStored(zhurfixKey, [entry, ...this.getZhurfixRsvps()]);
  }

  getBanAppeals = (): Appeal[] => listUnder<Appeal>(appealsKey);

  /** Refuses an empty text. The administrator answers at once: he has seen it coming. */
  addBanAppeal(nick: string, room: string, text: string): boolean {
    const plea = text.trim().slice(0, 600);
    if (!plea) return false;
    // The list is stored newest first and is reversed here, so replyTo gets the earlier verdicts
    // in the order they were given. The array is freshly made by listUnder, so reversing it in
    // place touches nothing else.
    const before = this.getBanAppeals().reverse();
    const verdict = replyTo(
      plea,
      verdicts,
      before.map((appeal) => appeal.verdict),
    );
    const appeal: Appeal = {
      nick: nick.trim().slice(0, 30) || this.selfNick,
      room: this.getRoom(room).id,
      text: plea,
      date: `25.11.1998 ${timeOfDay()}`,
      verdict,
    };
    // Only the 30 newest appeals are kept, so the oldest drops out when the 31st arrives.
    return writeStored(appealsKey, [appeal, ...this.getBanAppeals()].slice(0, 30));
  }

  // ── Talking ──

  private say(room: string, message: ChatMessage): boolean {
    const isSaid = this.saveRoomMessages(room, [...this.getRoomMessages(room), message]);
    if (isSaid && room !== this.activeRoom) this.markUnheard(room);
    return isSaid;
  }

  private markUnheard(room: string): void {
    this.unheard[room] = (this.unheard[room] ?? 0) + 1;
    // The number is written on the existing door, so no redraw disturbs what is being typed.
    // Without a door on show the count is still kept.
    const door = this.container?.querySelector<HTMLElement>(`.lanternroom-doors [data-room="${room}"]`);
    if (door) door.dataset.unheard = `${this.unheard[room]}`;
  }

  /** A message of the visitor, in the way the boxes beside the field say. */
  sendMessage(text: string): boolean {
    // An action wins over a whisper when both boxes are ticked, and a whisper with nobody
    // addressed becomes an ordinary message.
    const kind = this.actionMode ? 'action' : this.whisperMode && this.targetUser ? 'whisper' : undefined;
    return this.speak(this.activeRoom, text, {
      ...(kind && { kind }),
      ...(this.targetUser && { to: this.targetUser }),
    });
  }

  /**
   * Returns false for blank text or a failed write, and the caller then leaves the text in its
   * field.
   */
  speak(room: string, text: string, how: Pick<ChatMessage, 'kind' | 'to'> = {}): boolean {
    const said = text.trim().slice(0, 400);
    if (!said) return false;
    const message: ChatMessage = {
      nick: this.selfNick,
      time: timeOfDay(),
      text: said,
      color: this.selfColor,
      ...how,
    };
    const typing = 1800 + Math.random() * 2200; // As long as somebody types.
    // The answer is stored right away with a due time 1.8 to 4 seconds ahead, so it appears even
    // if the page was closed in between.
    const answer = { ...answerTo(message, room), due: Date.now() + typing };
    // Whoever was writing begins anew, and answers this.
    if (!this.write(room, [...this.getRoomMessages(room), message, answer])) return false; // It stays in its field.
    // One timer serves all rooms, so a new message replaces the wait for the previous answer.
    clearTimeout(this.replyTimer);
    // The extra millisecond puts the refresh past the due time. The open room is checked when the
    // timer fires, as the visitor may have moved on by then.
    this.replyTimer = setTimeout(
      () => (room === this.activeRoom ? this.showLog() : this.markUnheard(room)),
      typing + 1,
    );
    return true;
  }

  talkOn(): void {
    // A missing or unreadable position starts the talk at 0.
    const at = Number.parseInt(localStorage.getItem(beatKey) ?? '0', 10) || 0;
    // The next position is stored before the line is said. If that fails nothing is said, since
    // otherwise the same line would come again at every beat.
    if (!writeStored(beatKey, beatAfter(at), { quietly: true })) return;
    const { room, message } = beat(at, timeOfDay());
    this.say(room, message);
  }

  /** Brings the lines of the open room up to date; what is being typed stays. */
  private showLog(): void {
    const log = this.container?.querySelector('.lanternroom-log');
    // The other pages have no log, and then there is nothing to refresh.
    if (!log) return;
    log.innerHTML = chatLog(this);
    log.scrollTop = log.scrollHeight;
    const people = this.container?.querySelector('.lanternroom-people > div');
    const present = chatPeople(this);
    if (!people || this.shownPeople === present) return;
    people.innerHTML = present;
    this.shownPeople = present;
    // The names just written are new elements without handlers, so they have to be bound again.
    this.bindPeople();
  }

  /** A nickname of one's own; those of the regulars are taken. */
  changeNick(nick: string): boolean {
    // Runs of blanks become one underscore before the cut: ' Лёха из Тулы ' turns into
    // 'Лёха_из_Тулы'.
    const wanted = nick.trim().replace(/\s+/g, '_').slice(0, 20);
    // Compared without regard to case. An empty nick is refused too, and the old one stays.
    if (!wanted || this.users.some((user) => user.nick.toLowerCase() === wanted.toLowerCase())) return false;
    this.selfNick = wanted;
    return true;
  }

  // ── The page ──

  renderSite(address: string, browser?: VoyantNeighbour): string {
    const { mode, room, city } = this.parseUrl(address);
    // The fields are set before any markup is built, because the page functions read them from the
    // site and not from the address.
    this.activeMode = mode;
    if (room) this.activeRoom = this.getRoom(room).id;
    // Opening a room counts as hearing it, so its counter goes.
    if (mode === 'chat') delete this.unheard[this.activeRoom];
    if (browser && mode === 'chat') browser.activeChatRoom = this.activeRoom;
    // An unknown city is ignored and the one chosen last stays.
    if (city && Object.hasOwn(meetings, city)) this.zhurfixCity = city as City;
    const pages = { chat: chatPage, users: usersPage, zhurfix: zhurfixPage, world: worldPage };
    const tabs: [Mode, string, string][] = [
      ['chat', 'Комнаты', `/room?id=${this.activeRoom}`],
      ['users', 'Обитатели', '/users'],
      ['zhurfix', 'Журфикс', `/zhurfix?city=${this.zhurfixCity}`],
      ['world', 'Устав', '/world'],
    ];
    const links = tabs.map(
      ([id, title, path]) =>
        `<a data-url="${this.baseUrl}${path}"${id === mode ? ' class="is-chosen"' : ''}>${title}</a>`,
    );
    return (
      `<div class="lanternroom"><div class="lanternroom-head"><span class="lanternroom-lamp"></span><h1>Lanternroom '98</h1>` +
      `<nav>${links.join('')}</nav></div>${pages[mode](this)}</div>`
    );
  }

  attachEvents(shownIn: WindowRecord, container: HTMLElement, browser?: VoyantNeighbour): void {
    // Registered once per window, not at every redraw. The window can be absent here, because
    // rerender passes on whatever it has.
    if (shownIn && shownIn !== this.shownIn) shownIn.life.onEnd(() => clearTimeout(this.replyTimer));
    this.shownIn = shownIn;
    this.container = container;
    const again = (address = '') => this.rerender(address, browser);
    const lineIn = () => container.querySelector<HTMLInputElement>('.lanternroom-line');
    // Redraws at the current address. The redraw replaces the elements, so the typed line and the
    // scroll position are read before it and put back after; the field is looked up anew because
    // the old one is gone.
    const stay = () => {
      const top = container.scrollTop;
      const typed = lineIn()?.value ?? '';
      again();
      const line = lineIn();
      if (line) line.value = typed;
      container.scrollTop = top;
    };
    const field = (id: string) => fieldText(container, `#${id}`);

    // Serves the doors as well as the button on a regular's card. An element without a nick clears
    // the person addressed.
    onPress(container, '[data-room]', ({ dataset }) => {
      this.activeRoom = this.getRoom(dataset.room || 'general').id;
      this.activeMode = 'chat';
      this.selectedUser = dataset.nick ?? '';
      this.targetUser = dataset.nick ?? '';
      if (browser) browser.activeChatRoom = this.activeRoom;
      window.soundSys?.playClick();
      again(`${this.baseUrl}/room?id=${this.activeRoom}`);
    });
    onPress(container, '.lanternroom-zhurfix-send', () => {
      const note = field('lanternroom-zhurfix-note');
      if (note === undefined) return;
      const [nick = '', bring = ''] = [field('lanternroom-zhurfix-nick'), field('lanternroom-zhurfix-bring')];
      if (!this.addZhurfixRsvp(this.zhurfixCity, nick, bring, note)) {
        askFor(container, '#lanternroom-zhurfix-note');
        return;
      }
      window.soundSys?.playDing();
      again(`${this.baseUrl}/zhurfix?city=${this.zhurfixCity}`);
    });
    onPress(container, '.lanternroom-appeal-send', () => {
      const text = field('lanternroom-appeal-text');
      if (text === undefined) return;
      const room = field('lanternroom-appeal-room') ?? 'general';
      if (!this.addBanAppeal(field('lanternroom-appeal-nick') ?? '', room, text)) {
        askFor(container, '#lanternroom-appeal-text');
        return;
      }
      window.soundSys?.playDing();
      again(`${this.baseUrl}/world`);
    });

    // Bound on every page; where the filters are absent the selectors simply find nothing.
    this.attachFilters(container, stay);
    if (this.activeMode === 'chat') this.attachChat(container, stay);
  }

  private attachFilters(container: HTMLElement, stay: () => void): void {
    onPress(container, '[data-axis]', ({ dataset }) => {
      this.activeAxisFilter = dataset.axis ?? 'all';
      stay();
    });
    onPress(container, '[data-card]', ({ dataset }) => {
      this.selectedUser = dataset.card ?? '';
      stay();
    });
    const filter = () => {
      this.userFilterRoom = fieldText(container, '#lanternroom-filter-room') ?? 'all';
      this.userFilterArc = fieldText(container, '#lanternroom-filter-arc') ?? 'all';
      this.userSearch = fieldText(container, '#lanternroom-filter-text') ?? '';
      stay();
    };
    // A changed selection filters at once, while the search text waits for the button or for the
    // form to be submitted.
    for (const select of container.querySelectorAll('.lanternroom-filters select'))
      select.addEventListener('change', filter);
    container.querySelector('.lanternroom-filters')?.addEventListener('submit', filter);
    onPress(container, '.lanternroom-filter-go', filter);
  }

  private attachChat(container: HTMLElement, stay: () => void): void {
    const line = container.querySelector<HTMLInputElement>('.lanternroom-line');
    const send = (event: Event) => {
      event.preventDefault();
      // The field is emptied only when the message was accepted, so a refused one is not lost.
      if (line && this.sendMessage(line.value)) line.value = '';
      line?.focus();
    };
    container.querySelector('.lanternroom-form')?.addEventListener('submit', send);
    onPress(container, '[data-smiley]', ({ dataset }) => {
      if (!line) return;
      // trimStart removes the joining space when the field was empty, so ':)' does not start with
      // a blank.
      line.value = `${line.value} ${dataset.smiley}`.trimStart();
      line.focus();
    });
    this.bindPeople = () =>
      onPress(container, '[data-address]', ({ dataset }) => {
        // Pressing the name already addressed releases it; any other name takes its place.
        this.targetUser = this.targetUser === dataset.address ? '' : (dataset.address ?? '');
        stay();
        // Asks for the field afresh, as stay has just replaced the one captured above.
        this.container?.querySelector<HTMLInputElement>('.lanternroom-line')?.focus();
      });
    this.bindPeople();
    onPress(container, '.lanternroom-passport-toggle', () => {
      this.showRoomPassport = !this.showRoomPassport;
      stay();
    });
    for (const mode of ['whisperMode', 'actionMode'] as const) {
      const box = container.querySelector<HTMLInputElement>(`[name=${mode}]`);
      box?.addEventListener('change', () => {
        this[mode] = box.checked;
      });
    }
    onPress(container, '.lanternroom-self-save', () => {
      // Colour and status are saved even when the nick is refused; the previous nick is then
      // stored with them.
      const isTaken = !this.changeNick(fieldText(container, '[name=nick]') ?? '');
      this.selfColor = fieldText(container, '[name=color]') ?? this.selfColor;
      this.selfStatus = (fieldText(container, '[name=status]') ?? '').trim().slice(0, 40) || 'В чате';
      writeStored(selfKey, { nick: this.selfNick, color: this.selfColor, status: this.selfStatus });
      const text = isTaken ? 'Этот ник занят. Придумайте свой, он вам пойдёт' : `${this.selfNick}: ${this.selfStatus}`;
      this.say(this.activeRoom, { nick: '', time: timeOfDay(), text, kind: 'system' });
      stay();
    });
    // Tied to the life of the page, so the talk moves on only while a chat page is shown.
    pageLife(container).every(beatTime, () => this.talkOn());
    // A frame later: a height set while the sizes are still being told would count as an error.
    const watch = new ResizeObserver(() => requestAnimationFrame(() => this.fitLog(container)));
    watch.observe(container);
    pageLife(container).onEnd(() => watch.disconnect());
    this.showLog();
  }

  /** The lines take what the window leaves, so that the field for one's own is always in view. */
  private fitLog(container: HTMLElement): void {
    const [page, chat] = ['.lanternroom', '.lanternroom-chat'].map((name) =>
      container.querySelector<HTMLElement>(name),
    );
    if (!page || !chat) return;
    // What the page needs besides the chat, plus its top offset twice to leave the same gap below.
    // With a page of 700, a chat of 400 and an offset of 10 that is 320, so a container of 600
    // leaves 280 for the chat.
    const others = page.offsetHeight - chat.offsetHeight + 2 * page.offsetTop;
    // Held between 150 and 520 pixels: a container of 400 in the same example would leave 80, and
    // 150 is used.
    chat.style.height = `${Math.min(520, Math.max(150, container.clientHeight - others))}px`;
    const log = chat.querySelector('.lanternroom-log');
    if (log) log.scrollTop = log.scrollHeight;
  }

  /** Shows the site at an address of its own, where the browser also stands from then on. */
  private rerender(address: string, browser?: VoyantNeighbour): void {
    const { shownIn, container } = this;
    // An empty address means staying where the browser is, or the front page when there is no
    // browser.
    const wanted = address || browser?.currentUrl || this.baseUrl;
    if (browser && shownIn) {
      browser.currentUrl = wanted;
      browser.renderPage(shownIn, wanted);
    } else if (container) {
      // Without a browser the page is drawn here. The markup must be in place before attachEvents,
      // which looks up its elements.
      beginPage(container, this);
      container.innerHTML = this.renderSite(wanted, browser);
      this.attachEvents(shownIn as WindowRecord, container, browser);
    }
  }
}

/**
 * The one instance shared by its importers. Stored personal details are read when this module
 * loads.
 */
export const lanternroomSite = new LanternroomSite();
