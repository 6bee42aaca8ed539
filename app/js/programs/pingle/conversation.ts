import { cycled, isEnglish, isQuestion, type Subject, topicsAbout, wordsOf } from '#lib/small-talk.ts';
import { chooseTopics, keywords, nameIn, nextText, type TalkMemory, tellTopic, topicKey } from '#lib/talk.ts';
import { acquaintances } from './acquaintances.ts';
import { type SmallTalk, smallTalk } from './small-talk.ts';
import { type ChatTopic, talks } from './talk.ts';

/** What a contact remembers of the user. */
export interface ChatMemory extends TalkMemory {
  /** What the user has begun to write and not sent yet. */
  draft?: string;
  name?: string | undefined;
  /** What the user has told last, to come back to it one day. */
  said?: string | undefined;
  /** What is said to the answer, whatever it is. */
  next?: string | undefined;
  /** What is still to be said, and files that are still to come. */
  owed?: { text?: string; file?: string }[] | undefined;
  /** When they last talked. */
  day?: string;
}

/** What somebody says to what everybody is asked; the people of the directory are known by their numbers. */
const smallTalkOf = (id: string): SmallTalk | undefined => smallTalk[id] ?? acquaintances[id.replace(/^uin_/, '')];

/** Everything one can talk about with somebody: first what only he or she knows. */
export function topicsOf(id: string): ChatTopic[] {
  const own = talks[id] ?? [];
  const known = new Set(own.map(topicKey));
  const answers = smallTalkOf(id) ?? {};
  const common = smallTalk[id] ? topicsAbout(answers) : [...topicsAbout(answers), ...topicsAbout(answers, 1)];
  return [...own, ...common.filter((topic) => !known.has(topicKey(topic)))];
}

const shortest = 14;

const manners = ['greeting', 'how', 'thanks', 'bye'] as const;

const keyOf = (subject: Subject, language: 0 | 1 = 0) => keywords(wordsOf(subject, language))[0] ?? '';
/** Whoever says this is not answering a question of before. */
const urgent = new Set(['меня зовут', 'my name is', keyOf('bye'), keyOf('sad'), 'груст']);

/** Greetings and thanks count from the beginning on every new day. */
function beginDay(memory: ChatMemory): void {
  const today = new Date().toDateString();
  if (memory.day !== today) {
    for (const subject of manners) {
      delete memory.told[keyOf(subject)];
      delete memory.told[keyOf(subject, 1)];
    }
  }
  memory.day = today;
}

const unmemorable =
  /https?:|^(?:расскажи|скажи|дай|пришли|скинь|помоги|давай|посовет|привет|здравств|добр|меня зовут|спасибо|пока)/i;
/** A sentence that is worth remembering: news, no wish and no greeting. */
const memorable = (text: string): string | undefined =>
  /^[^?\n<>]{18,70}$/.test(text) && !unmemorable.test(text) ? text.replace(/[.!)\s]+$/, '') : undefined;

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
  const { questions = [], short, english } = smallTalkOf(id) ?? {};
  const isForeign = english !== undefined && isEnglish(text);
  const known = topicsOf(id).filter(({ say }) => !(isForeign && /[а-яё]/i.test(say.join(''))));
  const [topic] = chooseTopics(known, memory, text, { most: 1 });
  const isAnswer = !isQuestion(text) && !(topic && urgent.has(topicKey(topic)));
  if (next && isAnswer && !(isForeign && /[а-яё]/i.test(next))) return { said: next, file: undefined };
  const told = topic && tellTopic(topic, memory);
  if (told && topic?.lasting) told.text ??= topic.say.at(-1);
  if (told?.text !== undefined) {
    memory.next = told.isFirst ? topic?.next : undefined;
    return { said: told.text, file: told.isFirst ? topic?.file : undefined };
  }
  const lists: [key: string, fits: boolean, texts: readonly string[] | undefined][] = [
    ['english', isForeign, english],
    ['questions', isQuestion(text), smallTalk[id] ? questions : [...questions, ...replies]],
    ['short', text.length < shortest, short],
  ];
  const [key, , texts] = lists.find(([, fits, list]) => fits && list?.length) ?? [];
  if (key && texts) return { said: cycled(texts, memory, key), file: undefined };
  return { said: replies.length > 0 ? nextText(replies, memory, 'replies') : '', file: undefined };
}
