import './texts.ts';
import { escape } from '#lib/escape.ts';
import { JustAdded } from '#lib/just-added.ts';
import { linkedText } from '#lib/linked-text.ts';
import { followStored, layOver, readStored, writeStored, writeText } from '#lib/stored.ts';
import { StoredNews } from '#lib/stored-news.ts';
import { filled } from '#lib/talk.ts';
import { paths, vfs } from '#shell/files.ts';
import { Icons } from '#shell/icons.ts';
import { isMachineOff } from '#shell/machine-off.ts';
import type { PingleContact, PingleMessage, PingleNeighbour } from '#shell/neighbours/pingle.ts';
import type {} from '#shell/neighbours/pinnet.ts';
import { putInTray } from '#shell/taskbar/tray-icon.ts';
import { inLanguage, t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import { firstContacts } from './contacts.ts';
import type { ChatMemory } from './conversation.ts';
import type { DirectoryEntry } from './directory.ts';
import { isReachable, type Status, statuses } from './statuses.ts';

export const profileKey = 'orvane_pingle_profile_v2';
export const contactsKey = 'orvane_pingle_contacts_v2';
export const memoryKey = 'orvane_pingle_memory_v1';
const storedKeys = [profileKey, contactsKey, memoryKey];

export const defaultProfile = {
  uin: '749210',
  nick: 'Alexey_98',
  firstName: 'Алексей',
  lastName: 'Иванов',
  email: 'alexey_98@mail98.nom',
  city: 'Москва',
  country: 'Россия',
  age: '19',
  gender: 'Мужской',
  interests: 'Orvane, Voltgrave II, сборка ПК, MP3, Echomoss',
  status: 'online',
  statusNote: 'В сети / Pingle 98a',
};
export type Profile = typeof defaultProfile;

/** What the open windows do for the messenger. */
interface PingleView {
  showContacts(): void;
}

const blank: PingleContact = {
  id: '',
  nick: '',
  uin: '',
  name: '',
  email: '',
  city: '',
  country: '',
  age: '',
  gender: '',
  interests: '',
  status: 'online',
  statusNote: '',
  group: 'Друзья',
  unread: false,
  messages: [],
  replies: [],
};
const ambientEvery = 50_000;
const firstOpener = 240_000;
const openerEvery = 900_000;
const longestHistory = 400;
const newGroup = 'Новые знакомые';

const clock = (moment = new Date()) =>
  [moment.getHours(), moment.getMinutes(), moment.getSeconds()].map((part) => String(part).padStart(2, '0')).join(':');

/** Whoever greets a new owner does so when the machine is first switched on. */
function greetedNow(contact: PingleContact): PingleContact {
  const { unread, messages } = contact;
  const time = clock();
  return structuredClone({ ...contact, messages: unread ? messages.map((each) => ({ ...each, time })) : messages });
}

/** The instant messenger. Its friends come and go, and write first now and then. */
export class AppPingle implements PingleNeighbour {
  profile: Profile = this.loadProfile();
  contacts: PingleContact[] = this.loadContacts();
  readonly chatWindows: Record<string, WindowRecord> = {};
  readonly collapsedGroups = new Set<string>();
  hideOffline = false;
  soundEnabled = true;
  selectedContact: PingleContact | null = null;
  view: PingleView | undefined;
  /** Who is writing just now. */
  readonly typing = new Set<string>();
  /** Who is going to say something. */
  private readonly talking = new Set<string>();
  readonly trayEl = document.createElement('span');
  private memory = this.loadMemory();
  private readonly news = new StoredNews(storedKeys);
  private readonly spoken = new JustAdded<{ id: string; message: PingleMessage }>();
  private readonly promised = new JustAdded<{ id: string; text: string }>();
  private readonly random: () => number;
  private openedAt = Date.now() + firstOpener - openerEvery;

  constructor(random: () => number = Math.random) {
    this.random = random;
    this.trayEl.className = 'tray-icon tray-pingle';
    this.trayEl.addEventListener('click', () => this.openFromTray());
    for (const change of ['connectivity-changed', 'desktop-shown'])
      window.addEventListener(change, () => this.showPresence());
    for (const key of storedKeys) followStored(key, () => this.followOtherWindow(key));
    setInterval(() => this.liveOn(), ambientEvery);
    this.takeUpTalks();
  }

  // ── Records ──

  loadProfile(): Profile {
    const text = localStorage.getItem(profileKey);
    try {
      return layOver(defaultProfile, JSON.parse(text ?? 'null'));
    } catch (error) {
      console.warn('Failed to load Pingle profile:', error);
      writeText(`${profileKey}_unreadable`, text ?? '');
      return { ...defaultProfile };
    }
  }

  private loadContacts(): PingleContact[] {
    const list = readStored<{ list: unknown }>(contactsKey, { list: undefined }, (_, stored) => ({
      list: stored,
    })).list;
    if (!Array.isArray(list)) return firstContacts.map(greetedNow);
    return list.filter((contact) => contact?.id).map((contact) => layOver(blank, contact));
  }

  private loadMemory(): Record<string, ChatMemory> {
    return readStored<Record<string, ChatMemory>>(memoryKey, {}, (_, stored) => ({
      ...(stored as Record<string, ChatMemory>),
    }));
  }

  /** Comes before each change: what another window has written in this very moment must not be written over. */
  private catchUp(): void {
    for (const key of this.news.keys()) this.followOtherWindow(key);
  }

  private keep(key: string, value: unknown): boolean {
    const isKept = writeStored(key, value);
    this.news.note(key);
    return isKept;
  }

  private keepMemory(): void {
    this.keep(memoryKey, this.memory);
  }

  /**
   * What was said or changed in another window of the machine is so here, too. Contacts that both know stay the same
   * objects, for windows hold on to them.
   */
  private followOtherWindow(key: string): void {
    this.news.note(key);
    if (key === memoryKey) {
      this.memory = this.loadMemory();
      this.promiseAgain();
    } else if (key === profileKey) {
      this.profile = this.loadProfile();
      this.showPresence();
    } else if (key === contactsKey) {
      this.contacts = this.loadContacts().map((stored) => Object.assign(this.contact(stored.id) ?? stored, stored));
      this.bringBack();
      const { selectedContact } = this;
      if (selectedContact && !this.contact(selectedContact.id)) this.selectedContact = null;
      this.showContacts();
      for (const [id, chat] of Object.entries(this.chatWindows)) {
        if (this.contact(id)) this.showHistory(id);
        else winManager.closeWindow(chat.id);
      }
    }
  }

  /** What both windows have said in the same moment stands in the record of one of them only. */
  private bringBack(): void {
    const lost = this.spoken.missing(({ id, message: { time, text } }) => {
      const contact = this.contact(id);
      return !contact || contact.messages.some((each) => each.time === time && each.text === text);
    });
    for (const { id, message } of lost) {
      const contact = this.contact(id);
      if (contact) contact.messages = [...contact.messages, message];
    }
    if (lost.length > 0) this.saveContacts();
  }

  /** The same for what somebody was going to say. */
  private promiseAgain(): void {
    const lost = this.promised.missing(
      ({ id, text }) =>
        this.memoryOf(id).owed?.some((each) => each.text === text) ||
        this.contact(id)
          ?.messages.slice(-8)
          .some((each) => each.text === text) ||
        false,
    );
    for (const { id, text } of lost) {
      const memory = this.memoryOf(id);
      memory.owed = [...(memory.owed ?? []), { text }];
      this.talk(id, 1500);
    }
    if (lost.length > 0) this.keepMemory();
  }

  /** Answers whether the change will still be there the next evening. */
  saveProfile(change: Partial<Profile>): boolean {
    this.catchUp();
    this.profile = { ...this.profile, ...change };
    const isKept = this.keep(profileKey, this.profile);
    this.showPresence();
    return isKept;
  }

  private saveContacts(): boolean {
    const isKept = this.keep(contactsKey, this.contacts);
    this.showContacts();
    return isKept;
  }

  private showContacts(): void {
    this.view?.showContacts();
    this.updateTrayIcon();
  }

  private showPresence(): void {
    this.showContacts();
    for (const id of Object.keys(this.chatWindows)) this.showHistory(id);
    this.takeUpTalks();
  }

  contact = (id: string): PingleContact | undefined => this.contacts.find((each) => each.id === id);

  ensureContact(record: Partial<PingleContact>): PingleContact | undefined {
    if (!record?.id) return undefined;
    this.catchUp();
    const known = this.contact(record.id);
    if (known) return known;
    const added = { ...structuredClone(blank), ...structuredClone(record) };
    this.contacts.push(added);
    this.saveContacts();
    return added;
  }

  setContactStatus(id: string, status: string, note: string): boolean {
    this.catchUp();
    const contact = this.contact(id);
    if (!contact || (contact.status === status && contact.statusNote === note)) return false;
    Object.assign(contact, { status, statusNote: note });
    this.saveContacts();
    return true;
  }

  receiveMessage(id: string, text: string): boolean {
    this.catchUp();
    const contact = this.contact(id);
    if (!contact) return false;
    this.keepMessage(contact, 'them', text);
    contact.unread = !document.getElementById(`pingle-history-${id}`);
    this.saveContacts();
    this.showHistory(id);
    if (this.soundEnabled) window.soundSys?.playPingleUhOh();
    return true;
  }

  private keepMessage(contact: PingleContact, sender: string, text: string): void {
    const message = { sender, time: clock(), text };
    contact.messages = [...contact.messages, message].slice(-longestHistory);
    this.spoken.add({ id: contact.id, message });
  }

  /** Whoever shows a history listens for this on its element. */
  private showHistory(id: string): void {
    document.getElementById(`pingle-history-${id}`)?.dispatchEvent(new Event('pingle-changed'));
  }

  deleteContact(contact: PingleContact): void {
    winManager.openDialog({
      title: inLanguage(['Удаление контакта Pingle', 'Delete Pingle Contact']),
      icon: 'warning',
      message: t('pingle.askToDelete', escape(contact.nick), escape(contact.uin)),
      buttons: [
        {
          text: t('btn.yes'),
          primary: true,
          onClick: () => {
            this.catchUp();
            this.contacts = this.contacts.filter(({ id }) => id !== contact.id);
            const chat = this.chatWindows[contact.id];
            if (chat) winManager.closeWindow(chat.id);
            if (this.selectedContact?.id === contact.id) this.selectedContact = null;
            this.saveContacts();
          },
        },
        { text: t('btn.cancel'), isCancel: true },
      ],
    });
  }

  // ── The user's presence ──

  get isOnline(): boolean {
    return isReachable(this.profile.status) && window.isOnline !== false && !isMachineOff();
  }

  setStatus(status: Status): void {
    this.saveProfile({ status, statusNote: `${statuses[status][0]} / Pingle 98a` });
    if (this.isOnline && this.soundEnabled) window.soundSys?.playPingleKnock();
  }

  updateTrayIcon(): void {
    const { nick, uin, status } = this.profile;
    putInTray(this.trayEl);
    this.trayEl.innerHTML = Icons[this.isOnline ? 'pingle-online' : 'pingle-offline'] ?? '';
    this.trayEl.title = `Pingle 98a (${nick} #${uin} - ${status})`;
    this.trayEl.classList.toggle(
      'is-calling',
      this.contacts.some(({ unread }) => unread),
    );
  }

  /** To the one who has written, or to the list. */
  private openFromTray(): void {
    const caller = this.contacts.find(({ unread }) => unread);
    if (caller) void this.openChat(caller);
    else void this.open();
  }

  // ── Talking ──

  formatMessageText(text: string): string {
    return linkedText(text, /https?:\/\/\S+/g, (found) => {
      const address = escape(found);
      return `<a class="pingle-chat-link" data-url="${address}" title="${t('pingle.openInVoyant', address)}">${address}</a>`;
    });
  }

  /** Answers false when there is no way out for the message. */
  send(contact: PingleContact, text: string): boolean {
    if (!this.isOnline) return false;
    this.catchUp();
    this.keepMessage(contact, 'me', text);
    this.saveContacts();
    this.showHistory(contact.id);
    void this.answer(contact, text);
    return true;
  }

  private memoryOf(id: string): ChatMemory {
    return (this.memory[id] ??= { flags: [], told: {} });
  }

  draftTo = (id: string): string => this.memoryOf(id).draft ?? '';

  keepDraft(id: string, draft: string): void {
    this.catchUp();
    this.memoryOf(id).draft = draft;
    this.keepMemory();
  }

  /** What the contact says to a text, one message after the other. */
  private async answer(contact: PingleContact, text: string): Promise<void> {
    // The assistant speaks for itself, as it does on the desktop.
    const own = contact.id === 'pinnet' ? await window.appPinnet?.answerMessage?.(text) : undefined;
    if (own) {
      this.sayLater(contact.id, [own], this.delayOf(contact));
      return;
    }
    const [{ answerTo }, { otherReplies }] = await Promise.all([import('./conversation.ts'), import('./talk.ts')]);
    this.catchUp();
    const replies = contact.replies.length > 0 ? contact.replies : (otherReplies[contact.id] ?? []);
    const { said, file } = answerTo(contact.id, replies, this.memoryOf(contact.id), text);
    this.keepMemory();
    this.sayLater(contact.id, this.messagesOf(contact.id, said), this.delayOf(contact), file);
  }

  /** A stroke divides what is said into several messages. */
  private messagesOf(id: string, text: string): string[] {
    const { name = this.profile.nick, said } = this.memoryOf(id);
    const time = clock().slice(0, 5);
    const parts = text.split('|').filter((part) => part && (said || !part.includes('{said}')));
    return parts.map((part) => filled(part, { name, said: said ?? '', time }));
  }

  /** Somebody who is away needs a while to come back. */
  private delayOf({ status }: PingleContact): number {
    const absence = isReachable(status) ? (status === 'away' ? 6000 : 0) : 25_000 + this.random() * 50_000;
    return absence + 900 + this.random() * 1500;
  }

  /** What somebody is going to say; it also waits for a lost connection and for the next start. */
  sayLater(id: string, messages: readonly string[], delay: number, file?: string): void {
    this.catchUp();
    const memory = this.memoryOf(id);
    for (const text of messages) this.promised.add({ id, text });
    memory.owed = [...(memory.owed ?? []), ...messages.map((text) => ({ text })), ...(file ? [{ file }] : [])];
    this.keepMemory();
    this.talk(id, delay);
  }

  /** One thing after the other, and each only while there is a line. */
  private talk(id: string, delay: number): void {
    const next = this.memoryOf(id).owed?.[0];
    if (!next || this.talking.has(id)) return;
    this.talking.add(id);
    const stop = () => {
      this.talking.delete(id);
      this.setTyping(id, false);
    };
    setTimeout(() => {
      const contact = this.contact(id);
      if (!contact) delete this.memoryOf(id).owed;
      if (!contact || !this.isOnline) return stop();
      if (!isReachable(contact.status)) this.setContactStatus(id, 'online', inLanguage(['только что', 'just now']));
      this.setTyping(id, next.text !== undefined);
      const length = next.text?.length ?? 0;
      setTimeout(
        () => {
          stop();
          this.catchUp();
          const memory = this.memoryOf(id);
          const [first] = memory.owed ?? [];
          const isSaid = first?.text !== next.text || first?.file !== next.file; // In another window.
          if (!this.isOnline || isSaid) return;
          memory.owed = memory.owed?.slice(1);
          this.keepMemory();
          if (next.text !== undefined) this.receiveMessage(id, next.text);
          else if (next.file) void this.receiveFile(id, next.file);
          this.talk(id, 500);
        },
        600 + length * 45,
      );
    }, delay);
  }

  private takeUpTalks(): void {
    if (!this.isOnline) return;
    for (const id of Object.keys(this.memory)) this.talk(id, 3000 + this.random() * 5000);
  }

  private setTyping(id: string, isTyping: boolean): void {
    if (isTyping) this.typing.add(id);
    else this.typing.delete(id);
    this.showHistory(id);
  }

  private async receiveFile(id: string, key: string): Promise<void> {
    const { sentFiles } = await import('./talk.ts');
    const file = sentFiles[key];
    const contact = this.contact(id);
    const name = file && contact && vfs.keepFile(paths.downloads, file.name, file.text);
    if (!name) return;
    this.catchUp();
    this.keepMessage(contact, 'file', t('pingle.fileCame', name));
    this.saveContacts();
    this.showHistory(id);
    if (this.soundEnabled) window.soundSys?.playPingleFileDone();
  }

  /** Sends a file of the disk; the contact looks into it. */
  sendFile(contact: PingleContact, name: string, content: string): boolean {
    if (!this.isOnline) return false;
    this.catchUp();
    this.keepMessage(contact, 'file', t('pingle.fileSent', name));
    this.saveContacts();
    this.showHistory(contact.id);
    if (this.soundEnabled) window.soundSys?.playPingleFileDone();
    this.sayLater(contact.id, reactionTo(name, content), this.delayOf(contact));
    return true;
  }

  // ── Life of the others ──

  /** Somebody comes or goes; seldom, somebody writes first. */
  private liveOn(): void {
    if (!this.isOnline) return;
    const friends = this.contacts.filter(({ id }) => id !== 'pinnet');
    const contact = friends[Math.floor(this.random() * friends.length)];
    if (!contact) return;
    if (Date.now() - this.openedAt >= openerEvery && isReachable(contact.status)) void this.writeFirst(contact);
    else this.wander(contact);
  }

  private wander(contact: PingleContact): void {
    if (contact.unread) return; // Whoever has written waits for an answer.
    const next = (['online', 'online', 'away', 'dnd', 'offline'] as const)[Math.floor(this.random() * 5)] ?? 'online';
    const known = firstContacts.find(({ id }) => id === contact.id);
    const note = next === known?.status || next === 'online' ? (known?.statusNote ?? '') : '';
    const comes = !isReachable(contact.status) && isReachable(next);
    this.setContactStatus(contact.id, next, note);
    if (comes && this.soundEnabled && this.view) window.soundSys?.playPingleKnock();
  }

  private async writeFirst(contact: PingleContact): Promise<void> {
    const { openers } = await import('./talk.ts');
    this.catchUp();
    const memory = this.memoryOf(contact.id);
    const isPossible = ([first]: readonly [string, string?]) =>
      !memory.told[first] && (memory.said !== undefined || !first.includes('{said}'));
    const opener = openers[contact.id]?.find(isPossible);
    if (!opener || contact.unread) return;
    const [first, next] = opener;
    const [message = '', ...rest] = this.messagesOf(contact.id, first);
    this.openedAt = Date.now();
    memory.told[first] = 1;
    memory.next = next;
    this.keepMemory();
    this.receiveMessage(contact.id, message);
    this.sayLater(contact.id, rest, 900);
  }

  // ── People one does not know yet ──

  /** The directory's entries that fit, and what is said of their number. */
  search(directory: readonly DirectoryEntry[], query: string): { found: readonly DirectoryEntry[]; label: string } {
    const wanted = query.trim().toLowerCase();
    if (!wanted) return { found: directory, label: t('pingle.listed', directory.length) };
    const found = directory.filter(({ nick, uin, city, interests = '' }) =>
      [nick, uin, city, interests].some((text) => text.toLowerCase().includes(wanted)),
    );
    return { found, label: t('pingle.found', found.length) };
  }

  /** Takes somebody of the directory into the list, if it can be kept; he or she answers the first words. */
  meet({ replies, ...entry }: DirectoryEntry, firstWords: string): PingleContact | undefined {
    const [greeting = '', ...others] = replies;
    const contact = this.ensureContact({ ...entry, id: `uin_${entry.uin}`, group: newGroup, replies: others });
    if (!contact) return undefined;
    if (firstWords) this.keepMessage(contact, 'me', firstWords);
    if (!this.saveContacts()) {
      this.contacts = this.contacts.filter((each) => each !== contact);
      this.showContacts();
      return undefined;
    }
    this.sayLater(contact.id, [greeting], 3500 + this.random() * 4000);
    return contact;
  }

  // ── Windows ──

  async open(): Promise<WindowRecord> {
    return (await import('./window.ts')).openContacts(this);
  }

  async openChat(contact: PingleContact): Promise<void> {
    (await import('./chat.ts')).openChat(this, contact);
  }

  /** A contact's messages have been seen. */
  markSeen(contact: PingleContact): void {
    if (!contact.unread) return;
    this.catchUp();
    contact.unread = false;
    this.saveContacts();
  }

  openAboutDialog(): void {
    const { uin, nick, email } = this.profile;
    winManager.openDialog({
      title: inLanguage(['О программе Pingle 98a', 'About Pingle 98a']),
      icon: 'pingle-online',
      message: [
        '<b>Tockwell Pingle 98a (alpha)</b>',
        inLanguage([
          'Революционный интернет-пейджер эпохи Orvane.',
          'The revolutionary Internet pager of the age of Orvane.',
        ]),
        '',
        `${inLanguage(['Ваш номер', 'Your number'])}: ${escape(uin)}`,
        `${inLanguage(['Пользователь', 'User'])}: ${escape(nick)} (${escape(email)})`,
        inLanguage(['Сервер: login.pingle.firm, порт 5190', 'Server: login.pingle.firm, port 5190']),
        '',
        '© Tockwell, 1996–1998',
      ].join('<br>'),
    });
  }
}

function reactionTo(name: string, content: string): string[] {
  const ending = name.slice(name.lastIndexOf('.') + 1).toLowerCase();
  if (/^data:image/.test(content)) return ['о, картинка', 'распечатаю и повешу. принтер чёрно-белый, но душа видна'];
  if (ending === 'bas') return [`запускаю ${name}`, 'работает! или так и задумано'];
  if (content.length > 1500) return ['ого, большой', 'читаю. это минут на десять, не теряй меня'];
  const [first = ''] = content.split('\n').filter((line) => line.trim() && !line.startsWith('<'));
  return first
    ? [`получил: «${first.trim().slice(0, 60)}»`, 'хорошее начало']
    : ['получил, но внутри пусто', 'это намёк?'];
}
