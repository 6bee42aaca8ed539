/*
 * Works out the letters that come back after one is sent. `answerOf` picks topics from what was
 * written, joins their texts between a greeting and an ending, and returns the answer together
 * with any later letters, each with its delay. It changes the `Memory` it is given, on which the
 * choice of texts in the next answer depends. `bounceFor` writes the reply for an address that
 * leads nowhere. Sending and waiting are left to the caller.
 */
import { cycled, isEnglish } from '#lib/small-talk.ts';
import { chooseTopics, filled, fitsRule, nameIn, nextText, tellTopic, topicKey } from '#lib/talk.ts';
import { i18n, inLanguage } from '#shell/texts.ts';
import { nameOf } from './addresses.ts';
import { ownText, replySubject } from './quoting.ts';
import type { LaterLetter, Letter, MailData, Memory, Person, Template, Topic } from './types.ts';

export type Variables = Readonly<Record<string, string | number>>;

/** A letter and how long it takes to come, in milliseconds. */
export interface Scheduled {
  letter: Letter;
  delay: number;
}

export const noSubject = (): string => inLanguage(['(без темы)', '(no subject)']);
const minute = 60_000;

/**
 * Zero letters selects the first greeting, and a topic without an entry in `told` counts as not
 * yet told.
 */
export const freshMemory = (): Memory => ({ flags: [], told: {}, letters: 0, name: '' });

/** The sentence that made somebody think of a subject, to quote it. */
function sentenceFor(topic: Topic, text: string): string | undefined {
  // The lookbehind keeps the closing mark with its sentence: "Hi. How are you?" gives "Hi." and
  // "How are you?".
  const sentences = text.split(/(?<=[.!?…])\s+|\n+/).map((sentence) => sentence.trim());
  // The topic has been chosen already, so its need is passed as a flag that is set and the length
  // as unlimited; the sentence itself is what remains to be tested.
  const context = { flags: topic.need ? [topic.need] : [], length: Number.POSITIVE_INFINITY };
  return sentences.find((sentence) => sentence.length < 200 && topic.k?.length && fitsRule(topic, context, sentence));
}

const englishWords =
  /\b(?:the|is|are|was|i|you|your|my|we|it|of|and|for|how|what|who|hello|hi|hey|thanks?|please|help)\b/i;

/** Who speaks Russian, too, may mean a lone name or a code word in Latin letters for one of his usual subjects. */
function isEnglishLetter(text: string, person: Person, memory: Memory): boolean {
  // Links are taken out first, as their Latin letters say nothing about the language of the
  // letter.
  if (!person.latin || !isEnglish(text.replace(/https?:\S+/g, ''))) return false;
  const isSure = i18n.getLanguage() === 'en' || englishWords.test(text);
  return isSure || chooseTopics(person.topics, memory, text).length === 0;
}

/**
 * With two texts in `say`, a topic is fresh at counts 0 and 1, and used up at 2.
 */
const isFresh = (about: Topic, { told }: Memory): boolean => (told[topicKey(about)] ?? 0) < about.say.length;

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
  // The subject of a reply or forward repeats an earlier one, so it must not set off topics again.
  const subject = /^(re|fw):/i.test(sent.subject) ? '' : sent.subject;
  const heard = `${subject}\n${text}`;
  const introduced = nameIn(text);
  if (introduced) memory.name = introduced;

  // The subject decides the language only if the letter has no text of its own.
  const isForeign = isEnglishLetter(text || subject, person, memory);
  const topics =
    !heard.trim() && person.blank
      ? [person.blank]
      : isForeign
        ? chooseTopics(person.englishTopics ?? [], memory, heard).filter((about) => isFresh(about, memory))
        : chooseTopics(person.topics, memory, heard, { length: text.length });
  const called = memory.name || knownName || person.calls;
  // A Cyrillic name would stand out in an English answer, so the name from the user's own address
  // line replaces it.
  const name = isForeign && /[а-яё]/i.test(called) ? nameOf(me) : called;
  // Values from `reads` come first, so they cannot override `name`, `subject` or `count`. The
  // count is taken before `letters` grows: 1 for the first letter.
  const values = {
    ...person.reads?.(text),
    name,
    subject: sent.subject || noSubject(),
    count: memory.letters + 1,
  };
  // Topics told for the first time. Only these bring an `act` or later letters, so a repeated
  // topic does not bring them again.
  const fresh: Topic[] = [];
  const parts = topics.map((topic) => {
    const quote = person.quotes ? sentenceFor(topic, text) : undefined;
    const { text: answer, isFirst } = tellTopic(topic, memory);
    if (isFirst) fresh.push(topic);
    return `${quote ? `> ${quote}\n\n` : ''}${answer ?? cycled(person.again, memory, 'again')}`;
  });
  const isFirstEnglish = isForeign && memory.told.latin === undefined; // One introduces oneself.
  // The introduction goes before the answers in the first English exchange, and stands in for them
  // when no English topic is left.
  if (isFirstEnglish || (isForeign && parts.length === 0)) parts.unshift(nextText(person.latin ?? [], memory, 'latin'));
  else if (parts.length === 0) parts.push(nextText(person.otherwise, memory, 'otherwise'));
  // The first greeting is used once and the others take turns: with three, letters 0, 1, 2, 3 give
  // 0, 1, 2, 1. With a single one, the index passes the end and later letters have no greeting.
  const hello = person.hello[memory.letters === 0 ? 0 : 1 + ((memory.letters - 1) % (person.hello.length - 1 || 1))];
  const greeting = filled(hello ?? '', values).replace(/^./, (first) =>
    person.smallLetters ? first : first.toUpperCase(),
  );
  const ending = (isForeign ? person.signs : undefined) ?? person.bye[memory.letters % person.bye.length] ?? '';
  // Raised only now, since the greeting and the ending are both chosen by the old number.
  memory.letters++;

  const body = [isForeign ? '' : greeting, ...parts, ending].filter(Boolean).join('\n\n');
  const [from, to] = person.wait;
  const letter: Letter = {
    from: `${person.name} <${person.addr}>`,
    to: me,
    subject: replySubject(sent.subject || noSubject()),
    body: filled(body, values),
    act: fresh.find(({ act }) => act)?.act,
  };
  // `wait` is in seconds: [20, 60] with a random value of 0.5 gives 40 s, or 40000 ms. A later
  // letter with `after` 2 then comes at 160000 ms, counted from the sending and not from the
  // answer.
  const delay = (from + random() * (to - from)) * 1000;
  const later = fresh.flatMap((topic) => topic.later ?? []);
  return [
    { letter, delay },
    ...later.map((entry) => ({
      letter: laterLetter(person, entry, values, { me, events }),
      delay: delay + entry.after * minute,
    })),
  ];
}

/** A letter that comes by itself: an event of the mail data, or a text of the person's own. */
function laterLetter(
  person: Person,
  entry: LaterLetter,
  values: Variables,
  { me, events }: Pick<Conversation, 'me' | 'events'>,
): Letter {
  // A name that the events lack gives undefined, and the entry's own `s` and `r` are used instead.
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

/** The mail system's own answer to an address that leads nowhere. */
export function bounceFor(address: string, sent: Letter, data: MailData): Letter {
  const { bounce, domains, me } = data;
  const [user = '', domain = ''] = address.split('@');
  const subject = sent.subject || noSubject();
  // Only own keys count, so a domain such as "constructor" is not taken for a known one.
  const isKnown = Object.hasOwn(domains, domain);
  const suggest = isKnown ? (domains[domain] ?? '') : '';
  const values = { addr: address, domain, subject, user, suggest };
  // The hint is filled before it goes into the letter as a value itself. An empty suggestion
  // leaves it out.
  const hint = suggest ? filled(bounce.hint, values) : '';
  const template = isKnown ? bounce.user : bounce.host;
  return {
    from: bounce.from,
    to: me.addr,
    subject: filled(template.s, values),
    body: filled(template.r, { ...values, hint }),
  };
}
