import './texts.ts';
import { JustAdded } from '#lib/just-added.ts';
import { followStored } from '#lib/stored.ts';
import { StoredNews } from '#lib/stored-news.ts';
import { filled } from '#lib/talk.ts';
import { gameManager } from '#shell/catalogue.ts';
import { Icons } from '#shell/icons.ts';
import { isMachineOff } from '#shell/machine-off.ts';
import type { PostvaneNeighbour } from '#shell/neighbours/postvane.ts';
import { i18n, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { addressOf, nameOf, personAt, readMailto, recipientsOf } from './addresses.ts';
import { answerOf, bounceFor, freshMemory, noSubject, type Scheduled } from './answers.ts';
import { act } from './attachments.ts';
import { forwardSubject, quoted, replySubject } from './quoting.ts';
import {
  addMail,
  dayText,
  deliverSeeds,
  growBook,
  loadState,
  saveState,
  storageKey,
  takeUpStored,
  translateSeeds,
  writtenNow,
} from './state.ts';
import type { Folder, Letter, Mail, MailData, MailState, Pending } from './types.ts';

export interface Draft {
  id?: number | undefined;
  to: string;
  subject: string;
  body: string;
}

/** What the open main window does for the client. */
interface MailView {
  redraw(): void;
  say(text: string): void;
}

const receiptDelay = 6000;
const copyDelay = 4000;
const bounceDelay = 9000;
const contactDelay = 30_000;
/** Letters that were due while the machine was off come one after the other. */
const apart = 2500;
const longestTimer = 2 ** 31 - 1;
const minute = 60_000;

/** The mail client. Its letters wait in `pending` for their time, also while the machine is switched off. */
export class AppPostvane implements PostvaneNeighbour {
  readonly state: MailState;
  data: MailData | undefined;
  readonly ready: Promise<void>;
  folder: Folder | 'home' = 'inbox';
  selected: number | undefined;
  view: MailView | undefined;
  private readonly timers = new Map<string, ReturnType<typeof setTimeout>>();
  private readonly purchased: Set<string>;
  private readonly random: () => number;
  private readonly news = new StoredNews([storageKey]);
  private readonly written = new JustAdded<Mail>();
  private readonly scheduled = new JustAdded<Pending>();

  constructor(loadData: () => Promise<MailData>, random: () => number = Math.random) {
    this.random = random;
    this.state = loadState().state;
    this.purchased = new Set(gameManager.state.purchased);
    gameManager.addListener(() => this.sendReceipts());
    for (const change of ['connectivity-changed', 'desktop-shown'])
      window.addEventListener(change, () => this.followConnection());
    followStored(storageKey, () => this.followOtherWindow());
    setInterval(() => this.writeForToday(), minute); // A holiday may begin while the machine is on.
    this.ready = loadData().then((data) => this.start(data));
  }

  private async start(data: MailData): Promise<void> {
    this.data = data;
    this.catchUp();
    deliverSeeds(this.state, data.seeds);
    translateSeeds(this.state, data.seeds);
    i18n.addListener(() => {
      this.catchUp();
      translateSeeds(this.state, data.seeds);
      this.changed();
    });
    await this.writeForToday();
    this.save();
    this.followConnection();
    this.updateTray();
    this.view?.redraw();
  }

  save(quietly = false): boolean {
    const isKept = saveState(this.state, quietly);
    this.news.note(storageKey);
    if (!isKept) this.view?.say(t('postvane.notKept'));
    return isKept;
  }

  private changed(): void {
    this.save();
    this.updateTray();
    this.view?.redraw();
  }

  /** Comes before each change: what another window has written in this very moment must not be written over. */
  catchUp(): void {
    if (this.news.keys().length > 0) this.followOtherWindow();
  }

  /** What was sent, read or deleted in another window of the machine is so here, too. */
  private followOtherWindow(): void {
    takeUpStored(this.state);
    this.news.note(storageKey);
    this.bringBack();
    const coming = new Map(this.state.pending.map((pending) => [pending.key, pending]));
    for (const [key, timer] of this.timers) {
      if (coming.delete(key)) continue;
      clearTimeout(timer);
      this.timers.delete(key);
    }
    // The window that has sent a letter brings its answer; this one only if the other has been closed meanwhile.
    for (const pending of coming.values()) this.arm(pending, this.waitFor(pending) + apart);
    this.updateTray();
    this.view?.redraw();
  }

  /** What both windows have written in the same moment stands in the record of one of them only. */
  private bringBack(): void {
    const { mails, pending } = this.state;
    const isSame = (one: Mail, other: Mail) => one.ts === other.ts && one.to === other.to && one.body === other.body;
    /** The other window may have seen it when it was only half sent. */
    const isThere = (written: Mail) =>
      mails.some((mail) => isSame(mail, written) && (mail.folder !== 'outbox' || written.folder === 'outbox'));
    const lost = this.written.missing(isThere);
    if (lost.length > 0) this.state.mails = mails.filter((mail) => !lost.some((written) => isSame(mail, written)));
    const due = this.scheduled.missing(({ at, letter }) =>
      pending.some((other) => other.at === at && other.letter.body === letter.body),
    );
    for (const { id, ...mail } of lost) addMail(this.state, mail);
    for (const { letter, at } of due) this.expect(letter, at);
    if (lost.length + due.length > 0) this.save();
  }

  // ── Letters that are on their way ──

  private schedule({ letter, delay }: Scheduled): void {
    this.expect(letter, Date.now() + delay);
  }

  private expect(letter: Letter, at: number): void {
    let key = Date.now();
    while (this.state.pending.some((other) => other.key === `${key}`)) key++;
    const pending = { key: `${key}`, letter, at };
    this.state.pending.push(pending);
    this.scheduled.add(pending);
    this.arm(pending, at - Date.now());
  }

  /** After a start, and when there is a connection again: what is due comes soon, the rest in its time. */
  private awaitLetters(): void {
    let late = 0;
    for (const pending of [...this.state.pending].sort((a, b) => a.at - b.at)) {
      this.arm(pending, Math.max(this.waitFor(pending), ++late * apart));
    }
  }

  /** Until a letter is due. One that was written in what is the future now, since the clock was set back, is due at once. */
  private waitFor({ key, at }: Pending): number {
    const now = Date.now();
    return Number(key) > now + minute ? 0 : at - now;
  }

  private arm(pending: Pending, delay: number): void {
    clearTimeout(this.timers.get(pending.key));
    const isFar = delay > longestTimer;
    const next = () => (isFar ? this.arm(pending, this.waitFor(pending)) : this.arrive(pending.key));
    this.timers.set(pending.key, setTimeout(next, Math.min(delay, longestTimer)));
  }

  /** A letter comes in, once; without a connection, or with the machine off, it waits. */
  arrive(key: string): void {
    this.catchUp();
    const pending = this.state.pending.find((each) => each.key === key);
    if (!pending || window.isOnline === false || isMachineOff()) return;
    this.timers.delete(key);
    this.state.pending = this.state.pending.filter((each) => each !== pending);
    this.scheduled.forget(({ at }) => at === pending.at); // It is missing there for a good reason.
    const { letter } = pending;
    if (letter.act) act(letter.act);
    const mail = addMail(this.state, { folder: 'inbox', ...writtenNow(letter), read: false, fresh: true });
    window.appDialUp?.count?.(300, 900 + letter.body.length * 2);
    this.announce(mail);
  }

  private announce(mail: Mail): void {
    window.soundSys?.playNewMail();
    this.changed();
    this.view?.say(t('postvane.arrived', nameOf(mail.from), mail.subject));
  }

  private followConnection(): void {
    if (window.isOnline === false || !this.data) return;
    this.catchUp();
    const waiting = this.state.mails.filter(({ folder }) => folder === 'outbox');
    for (const mail of waiting) this.post(mail);
    this.awaitLetters();
    if (waiting.length > 0) this.changed();
  }

  /** Asks for mail now: what is nearly due comes at once. Answers how many letters are on their way. */
  receive(): number {
    const soon = this.state.pending.filter((pending) => this.waitFor(pending) < 15_000);
    for (const [index, pending] of soon.entries()) this.arm(pending, 800 + index * 700);
    return soon.length;
  }

  // ── Sending ──

  /** Answers to a letter, for one recipient. */
  answersTo(recipient: string, sent: Letter): Scheduled[] {
    const { data } = this;
    if (!data) return [];
    const address = addressOf(recipient);
    const toMe = { ...sent, from: data.me.from, to: data.me.from };
    if (address === data.me.addr) return [{ letter: toMe, delay: copyDelay }];
    const person = personAt(data.people, address);
    if (person) {
      const memory = (this.state.people[person.key] ??= freshMemory());
      const knownName = Object.values(this.state.people).find(({ name }) => name)?.name ?? '';
      return answerOf({ person, memory, knownName, me: data.me.from, events: data.events, random: this.random }, sent);
    }
    const contact = window.appPingle?.contacts?.find(({ email }) => email?.toLowerCase() === address);
    if (contact) {
      const said = contact.replies[Math.floor(this.random() * contact.replies.length)];
      const letter: Letter = {
        from: `${contact.nick} <${contact.email}>`,
        to: data.me.from,
        subject: replySubject(sent.subject || noSubject()),
        body: `${said ?? 'Письмо получено! В Pingle отвечу быстрее: там я всё время на виду.'}\n\n${contact.nick}\nPingle #${contact.uin}`,
      };
      return [{ letter, delay: contactDelay }];
    }
    return [{ letter: bounceFor(address, sent, data), delay: bounceDelay }];
  }

  /** Sends a letter, or keeps it in the outbox until there is a connection. Answers false when the disk has no room. */
  async send(draft: Draft): Promise<boolean> {
    await this.ready;
    const mail = this.put('outbox', draft);
    if (!mail) return false;
    if (window.isOnline !== false) this.post(mail);
    this.written.add(mail);
    this.changed();
    return true;
  }

  writeTo(address: string, letter: Omit<Letter, 'to' | 'act'>, delay = copyDelay): boolean {
    const { me } = this.data ?? {};
    if (!me || !address.toLowerCase().includes(me.addr)) return false;
    this.catchUp();
    this.schedule({ letter: { ...letter, to: me.from }, delay });
    return this.save();
  }

  private post(mail: Mail): void {
    mail.folder = 'sent';
    const recipients = recipientsOf(mail.to);
    for (const recipient of recipients) for (const answer of this.answersTo(recipient, mail)) this.schedule(answer);
    if (this.data) growBook(this.state, recipients, this.data);
    window.appDialUp?.count?.(900 + mail.body.length * 2, 300);
  }

  saveDraft = (draft: Draft): Mail | undefined => {
    const mail = this.put('drafts', draft);
    if (mail) this.written.add(mail);
    return mail;
  };

  /** Puts a letter in place of its draft. Nothing when the disk has no room for it: then all is as it was. */
  private put(folder: Folder, { id, to, subject, body }: Draft): Mail | undefined {
    this.catchUp();
    const before = this.state.mails;
    // Another letter may have its number by now, from a window that has written in the same moment.
    this.state.mails = before.filter((mail) => mail.id !== id || mail.folder !== 'drafts');
    this.written.forget((mail) => mail.id === id);
    const letter = { from: this.data?.me.from ?? '', to, subject: subject || noSubject(), body };
    const mail = addMail(this.state, { folder, ...writtenNow(letter), read: true });
    const isKept = this.save(true); // The letter's own window says it.
    if (!isKept) this.state.mails = before;
    this.updateTray();
    this.view?.redraw();
    return isKept ? mail : undefined;
  }

  /** A receipt for everything that was bought since the last look. */
  private sendReceipts(): void {
    const bought = gameManager.state.purchased.filter((id) => !this.purchased.has(id));
    if (bought.length === 0) return;
    for (const id of bought) this.purchased.add(id);
    this.catchUp();
    for (const id of bought) {
      const mark = `receipt-${id}`;
      if (this.state.seeded.includes(mark)) continue; // It was bought in another window, which has seen to it.
      this.state.seeded.push(mark);
      const game = gameManager.getGame(id);
      const event = this.data?.events.gantry;
      if (!game?.gantry || !event || !this.data) continue;
      const price = game.priceDisplay ?? (game.price ? `$${game.price}` : t('postvane.free'));
      const ticket = window.appGantry?.orderOf?.(id) ?? `GN-${100_000 + Math.floor(this.random() * 900_000)}`;
      const values = { title: game.title ?? game.name ?? id, price, ticket, date: dayText(new Date()) };
      const letter = {
        from: event.from,
        to: this.data.me.from,
        subject: filled(event.s, values),
        body: filled(event.r, values),
      };
      this.schedule({ letter, delay: receiptDelay });
    }
    this.save();
  }

  /** On some days of the year people write by themselves. */
  private async writeForToday(): Promise<void> {
    const { lettersOf } = await import('./calendar.ts');
    if (isMachineOff() || !this.data) return;
    this.catchUp();
    const today = new Date();
    for (const { key, letter } of lettersOf(today)) {
      const mark = `${key}-${today.getFullYear()}`;
      if (this.state.seeded.includes(mark)) continue;
      this.state.seeded.push(mark);
      this.schedule({ letter: { ...letter, to: this.data.me.from }, delay: 90_000 });
      this.save();
    }
  }

  // ── What the user does with letters ──

  mailsIn(folder: Folder): Mail[] {
    return this.state.mails.filter((mail) => mail.folder === folder).sort((a, b) => b.ts - a.ts || b.id - a.id);
  }
  unreadIn(folder: Folder): number {
    return this.state.mails.filter((mail) => mail.folder === folder && !mail.read).length;
  }
  get selectedMail(): Mail | undefined {
    return this.state.mails.find(({ id }) => id === this.selected);
  }

  /** The letter is looked at: it is no longer new. */
  lookAt(mail: Mail): void {
    if (!mail.fresh && mail.read) return;
    this.catchUp();
    mail.read = true;
    delete mail.fresh;
    this.save();
    this.updateTray();
  }

  markUnread(mail: Mail): void {
    this.catchUp();
    mail.read = false;
    this.changed();
  }

  /** To the folder of deleted letters; from there, away. */
  delete(mails: readonly Mail[]): void {
    this.catchUp();
    this.state.mails = this.state.mails.filter((mail) => !(mails.includes(mail) && mail.folder === 'deleted'));
    for (const mail of mails) {
      mail.folder = 'deleted';
      mail.read = true;
      delete mail.fresh;
    }
    this.changed();
  }

  moveTo(mails: readonly Mail[], folder: Folder): void {
    this.catchUp();
    for (const mail of mails) mail.folder = folder;
    this.changed();
  }

  emptyDeleted(): void {
    const count = this.mailsIn('deleted').length;
    if (count === 0) return;
    winManager.openDialog({
      title: 'Postvane Express',
      icon: 'warning',
      message: t('postvane.deleteAll', count),
      buttons: [
        {
          text: 'Yes',
          primary: true,
          onClick: () => {
            this.catchUp();
            this.state.mails = this.state.mails.filter(({ folder }) => folder !== 'deleted');
            if (this.folder === 'deleted') this.selected = undefined;
            this.changed();
          },
        },
        { text: 'No', isCancel: true },
      ],
    });
  }

  // ── Windows ──

  async open(): Promise<WindowRecord> {
    return (await import('./window.ts')).openMailWindow(this);
  }

  async openInbox(): Promise<WindowRecord> {
    this.folder = 'inbox';
    const opened = await this.open();
    this.view?.redraw();
    return opened;
  }

  async compose(draft: Partial<Draft> = {}): Promise<WindowRecord> {
    return (await import('./compose.ts')).openCompose(this, { to: '', subject: '', body: '', ...draft });
  }

  composeTo(address: string): Promise<WindowRecord> {
    return this.compose(readMailto(address));
  }

  insertText(composeWindow: WindowRecord, text: string): boolean {
    const area = composeWindow.body.querySelector('textarea');
    if (!area) return false;
    area.value = `${text}${area.value ? `\n${area.value}` : ''}`;
    area.dispatchEvent(new Event('input', { bubbles: true }));
    return true;
  }

  reply(toAll = false): Promise<WindowRecord> | undefined {
    const mail = this.selectedMail;
    if (!mail) return undefined;
    const own = this.data?.me.addr ?? '';
    const first = addressOf(mail.from) === own ? mail.to : mail.from;
    const others = recipientsOf(mail.to).filter((other) => {
      const address = addressOf(other);
      return address.includes('@') && address !== own && address !== addressOf(recipientsOf(first)[0] ?? '');
    });
    const to = toAll && first !== mail.to ? [first, ...others].join('; ') : first;
    return this.compose({ to, subject: replySubject(mail.subject), body: quoted(mail) });
  }

  forward(): Promise<WindowRecord> | undefined {
    const mail = this.selectedMail;
    return mail && this.compose({ subject: forwardSubject(mail.subject), body: quoted(mail) });
  }

  /** The sign beside the clock, while there are letters that nobody has looked at. */
  updateTray(): void {
    const count = this.state.mails.filter(({ fresh }) => fresh).length;
    let icon = document.getElementById('tray-mail-icon');
    if (count === 0) {
      icon?.remove();
      return;
    }
    if (!icon) {
      icon = document.createElement('span');
      icon.id = 'tray-mail-icon';
      icon.className = 'tray-icon';
      icon.role = 'button';
      icon.innerHTML = Icons['mail-unread'] ?? '';
      icon.addEventListener('click', () => this.openInbox());
      document.getElementById('taskbar-tray')?.prepend(icon);
    }
    icon.title = t('postvane.fresh', count);
  }
}
