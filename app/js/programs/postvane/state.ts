import { layOver, writeStored, writeText } from '#lib/stored.ts';
import { inLanguage, localeTag } from '#shell/texts.ts';
import { addressOf, personAt } from './addresses.ts';
import type { Contact, Letter, Mail, MailData, MailState, Seed } from './types.ts';

export const storageKey = 'orvane_postvane';

const fresh = (): MailState => ({ next: 1, mails: [], people: {}, pending: [], book: [], seeded: [] });

/** Whom the book of a new mailbox knows. */
const firstBook: readonly Contact[] = [
  { name: 'Мишка', addr: 'mishka@mail98.nom' },
  { name: 'Dima Sokolov', addr: 'sokolov@mail98.nom' },
  { name: 'Компьютерный клуб «Brennhold»', addr: 'club@brennhold-club.rec' },
  { name: 'Mail98 Support', addr: 'support@mail98.nom' },
];

/** One entry that is none would keep the window from opening and every letter from arriving. */
function withoutSpoiled(state: MailState): MailState {
  const hasTexts = (record: object, ...fields: string[]) =>
    fields.every((field) => typeof Object(record)[field] === 'string');
  return {
    ...state,
    mails: state.mails.filter((mail) => hasTexts(mail, 'from', 'to', 'subject', 'body')),
    pending: state.pending.filter((each) => hasTexts(each, 'key') && hasTexts(each.letter, 'from', 'body')),
    book: state.book.filter((contact) => hasTexts(contact, 'name', 'addr')),
  };
}

/** The stored mailbox, or a new one. What cannot be read is set aside first: it may hold somebody's letters. */
export function loadState(): { state: MailState; isNew: boolean } {
  const text = localStorage.getItem(storageKey);
  try {
    const stored: unknown = JSON.parse(text ?? 'null');
    const isRecord = typeof stored === 'object' && stored !== null && !Array.isArray(stored);
    if (isRecord) return { state: withoutSpoiled(layOver(fresh(), stored)), isNew: false };
  } catch (error) {
    console.warn('The mailbox could not be read', error);
  }
  if (text !== null) writeText(`${storageKey}_unreadable`, text);
  return { state: { ...fresh(), book: [...firstBook] }, isNew: true };
}

/**
 * Takes up what another window has written. A letter that both know stays the same object, for lists and windows hold
 * on to it.
 */
export function takeUpStored(state: MailState): void {
  const known = new Map(state.mails.map((mail) => [mail.id, mail]));
  const { state: stored } = loadState();
  const mails = stored.mails.map((mail) => {
    const old = known.get(mail.id);
    if (old && !mail.fresh) delete old.fresh;
    return old ? Object.assign(old, mail) : mail;
  });
  Object.assign(state, stored, { mails });
}

/** `quietly` is for whoever tells of a refusal himself. */
export const saveState = (state: MailState, quietly = false): boolean => writeStored(storageKey, state, { quietly });

/** As the regional settings have it: "31.12.1998" or "12/31/1998". */
export const dayText = (moment: Date): string => moment.toLocaleDateString(localeTag());
export const dateText = (moment: Date): string => {
  const time = moment.toLocaleTimeString(localeTag(), { hour: 'numeric', minute: '2-digit' });
  return `${dayText(moment)} ${time.replace('\u202f', ' ')}`;
};

function momentOf(date: string): number {
  const [, day, month, year, hour, minute] = /^(\d+)\.(\d+)\.(\d+) (\d+):(\d+)$/.exec(date)?.map(Number) ?? [];
  return new Date(year ?? 1999, (month ?? 1) - 1, day ?? 1, hour ?? 0, minute ?? 0).getTime();
}

export function addMail(state: MailState, mail: Omit<Mail, 'id'>): Mail {
  const added = { id: state.next, ...mail };
  state.next++;
  state.mails.push(added);
  return added;
}

/** A letter with the date of this moment. */
export const writtenNow = ({ from, to, subject, body }: Letter, moment = new Date()) => ({
  from,
  to,
  subject,
  body,
  ts: moment.getTime(),
});

/** Delivers the letters that have lain in the mailbox from the beginning, each once. */
export function deliverSeeds(state: MailState, seeds: readonly Seed[]): boolean {
  const missing = seeds.filter(({ key }) => !state.seeded.includes(key));
  for (const { key, folder, from, to, subject, date, body } of missing) {
    state.seeded.push(key);
    addMail(state, { folder, from, to, subject, ts: momentOf(date), body, read: folder !== 'inbox' });
  }
  return missing.length > 0;
}

/** Letters of the first hour that exist in both languages follow the machine's, as long as they lie here. */
export function translateSeeds(state: MailState, seeds: readonly Seed[]): void {
  for (const { from, subject, body, english } of seeds) {
    const mail = english && state.mails.find((each) => each.body === body || each.body === english.body);
    if (!mail) continue;
    mail.from = inLanguage([from, english.from ?? from]);
    mail.subject = inLanguage([subject, english.subject]);
    mail.body = inLanguage([body, english.body]);
  }
}

/** Whoever is written to and known to the mail data or the messenger comes into the address book. */
export function growBook(state: MailState, recipients: readonly string[], data: MailData): void {
  for (const recipient of recipients) {
    const addr = addressOf(recipient);
    if (addr === data.me.addr || state.book.some((entry) => entry.addr.toLowerCase() === addr)) continue;
    const person = personAt(data.people, addr);
    const isFriend = window.appPingle?.contacts?.some(({ email }) => email?.toLowerCase() === addr);
    if (!person && !isFriend) continue;
    const written = /^([^<]+)</.exec(recipient)?.[1]?.trim();
    state.book.push({ name: written || person?.name || addr, addr });
  }
}
