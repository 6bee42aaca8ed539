import { fitsRule } from '../../lib/talk-rules.ts';
import { addressOf } from './addresses.ts';
import { ownText, replySubject } from './quoting.ts';
import type { LaterLetter, Letter, MailData, Memory, Person, Template, Topic } from './types.ts';

export type Variables = Readonly<Record<string, string | number>>;

/** A letter and how long it takes to come, in milliseconds. */
export interface Scheduled {
  letter: Letter;
  delay: number;
}

export const noSubject = '(без темы)';
const mostTopics = 3;
const minute = 60_000;

/** Puts values in place of their names in braces; other braces stay. */
export const filled = (template: string, values: Variables): string =>
  template.replace(/\{(\w+)\}/g, (whole, name) => (Object.hasOwn(values, name) ? String(values[name]) : whole));

export const freshMemory = (): Memory => ({ flags: [], told: {}, letters: 0, name: '' });

/** "Меня зовут Игорь" and the like. */
export function nameIn(text: string): string | undefined {
  const found = /(?:меня зовут|зовут меня|моё имя|мое имя|my name is)[\s:—-]+([А-ЯЁа-яёA-Za-z]{2,20})/i.exec(text)?.[1];
  if (!found || /^(не|никак|просто|как|по|not)$/i.test(found)) return undefined;
  return found.charAt(0).toUpperCase() + found.slice(1).toLowerCase();
}

/** The sentence that made somebody think of a subject, to quote it. */
function sentenceFor(topic: Topic, text: string): string | undefined {
  const sentences = text.split(/(?<=[.!?…])\s+|\n+/).map((sentence) => sentence.trim());
  const context = { flags: topic.need ? [topic.need] : [], length: Number.POSITIVE_INFINITY };
  return sentences.find((sentence) => sentence.length < 200 && topic.k?.length && fitsRule(topic, context, sentence));
}

export interface Conversation {
  person: Person;
  memory: Memory;
  /** The name that friends have heard from each other. */
  knownName: string;
  me: string;
  events: MailData['events'];
  random: () => number;
}

/** What a person answers. The memory is changed: it now knows this letter, too. */
export function answerOf({ person, memory, knownName, me, events, random }: Conversation, sent: Letter): Scheduled[] {
  const text = ownText(sent.body);
  const subject = /^(re|fw):/i.test(sent.subject) ? '' : sent.subject;
  const heard = `${subject}\n${text}`;
  const introduced = nameIn(text);
  if (introduced) memory.name = introduced;
  const name = memory.name || knownName || person.calls;
  const values = { name, subject: sent.subject || noSubject, count: memory.letters + 1 };

  const topics = chooseTopics(person, memory, heard, text.length);
  const isForeign = person.latin && topics.length === 0 && /[a-z]{3}/i.test(text) && !/[а-яё]/i.test(text);
  const parts: string[] = [];
  for (const topic of topics) {
    const quote = person.quotes ? sentenceFor(topic, text) : undefined;
    parts.push(`${quote ? `> ${quote}\n\n` : ''}${tell(person, memory, topic)}`);
    memory.flags = memory.flags.filter((flag) => flag !== topic.clear && flag !== topic.set);
    if (topic.set) memory.flags.push(topic.set);
  }
  if (parts.length === 0) parts.push(isForeign ? turn(person.latin!, memory, 'latin') : turn(person.otherwise, memory));
  const greeting = person.hello[memory.letters === 0 ? 0 : 1 + ((memory.letters - 1) % (person.hello.length - 1 || 1))];
  const ending = person.bye[memory.letters % person.bye.length] ?? '';
  memory.letters++;

  const body = [isForeign ? '' : greeting, ...parts, ending].filter(Boolean).join('\n\n');
  const [from, to] = person.wait;
  const letter: Letter = {
    from: `${person.name} <${person.addr}>`,
    to: me,
    subject: replySubject(sent.subject || noSubject),
    body: filled(body, values),
    act: topics.find(({ act }) => act)?.act,
  };
  const delay = (from + random() * (to - from)) * 1000;
  const later = topics.flatMap((topic) => topic.later ?? []);
  return [
    { letter, delay },
    ...later.map((entry) => ({
      letter: laterLetter(person, entry, values, { me, events }),
      delay: delay + entry.after * minute,
    })),
  ];
}

/** A letter that comes by itself: an event of the mail data, or a text of the person's own. */
export function laterLetter(
  person: Person,
  entry: LaterLetter,
  values: Variables,
  { me, events }: Pick<Conversation, 'me' | 'events'>,
): Letter {
  const event = entry.event === undefined ? undefined : events[entry.event];
  const template: Template = event ?? { s: entry.s ?? '', r: entry.r ?? '' };
  return {
    from: event?.from ?? entry.from ?? `${person.name} <${person.addr}>`,
    to: me,
    subject: filled(template.s, values),
    body: filled(template.r, values),
    act: entry.act,
  };
}

/** The subjects that are answered: the most important ones for the person. */
function chooseTopics(person: Person, memory: Memory, heard: string, length: number): Topic[] {
  const context = { flags: memory.flags, length };
  const fitting = person.topics.filter((topic) => fitsRule(topic, context, heard));
  const fresh = fitting.filter((topic) => timesTold(memory, topic) < topic.say.length);
  const alone = fresh.find((topic) => topic.alone);
  if (alone) return [alone];
  if (fresh.length === 0) return fitting.filter(({ k }) => k).slice(0, 1);
  return fresh.slice(0, mostTopics).sort((one, other) => placeOf(one, heard) - placeOf(other, heard));
}

/** Where a letter comes to a subject: people answer in the order of the questions. */
function placeOf({ k = [] }: Topic, heard: string): number {
  const text = heard.toLowerCase();
  const places = k.map((keyword) => text.indexOf(keyword.replace(/^=/, ''))).filter((place) => place >= 0);
  return Math.min(...places, k.length > 0 ? text.length : 0);
}

/** Under which a subject is remembered; it must be the only one of its kind with a person. */
export const topicKey = ({ k, need, set }: Topic): string => k?.[0] ?? need ?? set ?? 'any';
const timesTold = (memory: Memory, topic: Topic): number => memory.told[topicKey(topic)] ?? 0;

function tell(person: Person, memory: Memory, topic: Topic): string {
  const times = timesTold(memory, topic);
  memory.told[topicKey(topic)] = times + 1;
  return topic.say[times] ?? turn(person.again, memory, 'again');
}

/** The next of several texts; after the last one they begin again with the second, for the first is for strangers. */
function turn(texts: readonly string[], memory: Memory, key = 'otherwise'): string {
  const times = memory.told[key] ?? 0;
  memory.told[key] = times + 1;
  const index = times < texts.length ? times : 1 + ((times - 1) % (texts.length - 1 || 1));
  return texts[index] ?? texts[0] ?? '';
}

/** The mail system's own answer to an address that leads nowhere. */
export function bounceFor(address: string, sent: Letter, data: MailData): Letter {
  const { bounce, domains, me } = data;
  const [user = '', domain = ''] = address.split('@');
  const subject = sent.subject || noSubject;
  const isKnown = Object.hasOwn(domains, domain);
  const suggest = isKnown ? (domains[domain] ?? '') : '';
  const values = { addr: address, domain, subject, user, suggest };
  const hint = suggest ? filled(bounce.hint, values) : '';
  const template = isKnown ? bounce.user : bounce.host;
  return {
    from: bounce.from,
    to: me.addr,
    subject: filled(template.s, values),
    body: filled(template.r, { ...values, hint }),
  };
}

export const isOwnAddress = (address: string, data: MailData): boolean => addressOf(data.me.addr) === address;
