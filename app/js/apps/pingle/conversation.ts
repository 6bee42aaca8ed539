import { chooseTopics, keywords, nameIn, nextText, type TalkMemory, tellTopic, topicKey } from '../../lib/talk.ts';
import { acquaintances } from './acquaintances.ts';
import { lasting, type SmallTalk, smallTalk, subjects } from './small-talk.ts';
import { bye, type ChatTopic, greeting, how, talks, thanks } from './talk.ts';

/** What a contact remembers of the user. */
export interface ChatMemory extends TalkMemory {
  name?: string | undefined;
  /** What the user has told last, to come back to it one day. */
  said?: string | undefined;
  /** What is said to the answer, whatever it is. */
  next?: string | undefined;
  /** When they last talked. */
  day?: string;
}

/** Everything one can talk about with somebody: first what only he or she knows, then what everybody is asked. */
export function topicsOf(id: string): ChatTopic[] {
  const own = talks[id] ?? [];
  const stranger = acquaintances[id.replace(/^uin_/, '')];
  const common: Partial<SmallTalk> = smallTalk[id] ?? stranger ?? {};
  const asked = Object.entries(subjects).flatMap(([subject, words]) => {
    const say = common[subject as keyof typeof subjects];
    return say ? [{ k: keywords(words), say: [say].flat(), lasting: lasting.includes(subject) }] : [];
  });
  const manners = stranger
    ? [
        { k: keywords(`${how}, ${greeting}, hello, =hi, =hey, how are you`), say: [stranger.how], lasting: true },
        { k: keywords(`${bye}, =bye, good night`), say: [stranger.bye], lasting: true },
      ]
    : [];
  const known = new Set(own.map(topicKey));
  return [...own, ...[...asked, ...manners].filter((topic) => !known.has(topicKey(topic)))];
}

const isQuestion = (text: string) =>
  /\?|^(?:что|как|где|когда|кто|куда|сколько|какой|какая|какие|чей|а ты|а вы)(?![а-яё])/i.test(text);
const isEnglish = (text: string) => /[a-z]{2}/i.test(text) && !/[а-яё]/i.test(text) && !/https?:/i.test(text);
const shortest = 14;

/** Greetings and thanks count from the beginning on every new day. */
function beginDay(memory: ChatMemory): void {
  const today = new Date().toDateString();
  if (memory.day !== today)
    for (const words of [greeting, how, thanks, bye]) delete memory.told[keywords(words)[0] ?? ''];
  memory.day = today;
}

/** The texts one after the other, and again from the first. */
function cycled(texts: readonly string[], memory: ChatMemory, key: string): string {
  const times = memory.told[key] ?? 0;
  memory.told[key] = times + 1;
  return texts[times % texts.length] ?? '';
}

/** A sentence that is worth remembering. */
const memorable = (text: string): string | undefined =>
  /^[^?\n<>]{18,70}$/.test(text) && !/https?:/.test(text) ? text.replace(/[.!)\s]+$/, '') : undefined;

/** What a contact says to a text, and the key of a file that comes with it. Changes the memory. */
export function answerTo(
  id: string,
  replies: readonly string[],
  memory: ChatMemory,
  text: string,
): { said: string; file: string | undefined } {
  beginDay(memory);
  const { next } = memory;
  memory.next = undefined;
  memory.name = nameIn(text) ?? memory.name;
  memory.said = memorable(text) ?? memory.said;
  if (next && !isQuestion(text)) return { said: next, file: undefined };

  const [topic] = chooseTopics(topicsOf(id), memory, text, { most: 1 });
  const told = topic && tellTopic(topic, memory);
  if (told && topic?.lasting) told.text ??= topic.say.at(-1);
  if (told?.text !== undefined) {
    memory.next = told.isFirst ? topic?.next : undefined;
    return { said: told.text, file: told.isFirst ? topic?.file : undefined };
  }
  const { questions = [], short, english } = smallTalk[id] ?? acquaintances[id.replace(/^uin_/, '')] ?? {};
  const lists: [key: string, fits: boolean, texts: readonly string[] | undefined][] = [
    ['english', isEnglish(text), english],
    ['questions', isQuestion(text), smallTalk[id] ? questions : [...questions, ...replies]],
    ['short', text.length < shortest, short],
  ];
  const [key, , texts] = lists.find(([, fits, list]) => fits && list?.length) ?? [];
  if (key && texts) return { said: cycled(texts, memory, key), file: undefined };
  return { said: replies.length > 0 ? nextText(replies, memory, 'replies') : '', file: undefined };
}
