/** What a text must be like for an answer to fit it. An empty rule fits everything. */
export interface TalkRule {
  /** A flag that must be set. */
  need?: string | undefined;
  /** A flag that must not be set. */
  not?: string | undefined;
  /** The least length of what was written. */
  min?: number | undefined;
  /** The text holds a web address. */
  url?: boolean | undefined;
  /** One of these words: anywhere in the text, or with `=` in front as a whole word. */
  k?: readonly string[] | undefined;
}

/** What is known of the one who writes. */
interface TalkContext {
  flags: readonly string[];
  /** The length of what was really written, without quotations. */
  length: number;
}

const plain = (text: string): string => text.toLowerCase().replaceAll('ё', 'е');
const hasAddress = (text: string): boolean => /\bhttps?:\/\/\S|\bwww\.\S/i.test(text);

export function fitsRule(rule: TalkRule | undefined, { flags, length }: TalkContext, text: string): boolean {
  if (!rule) return false;
  if (rule.need && !flags.includes(rule.need)) return false;
  if (rule.not && flags.includes(rule.not)) return false;
  if (rule.min && length < rule.min) return false;
  if (rule.url && !hasAddress(text)) return false;
  if (!rule.k?.length) return true;
  const heard = plain(text);
  const words = heard.split(/[^a-zа-я0-9]+/);
  return rule.k.some((keyword) => {
    const wanted = plain(keyword);
    return wanted.startsWith('=') ? words.includes(wanted.slice(1)) : heard.includes(wanted);
  });
}

/** `'модем, =сеть'`: keywords as one text. */
export const keywords = (list: string): string[] =>
  list
    .split(',')
    .map((word) => word.trim())
    .filter(Boolean);

/** Something one can talk about with somebody. */
export interface Topic extends TalkRule {
  /** What is said the first time, the second, and so on. */
  say: readonly string[];
  /** A flag that is set or taken away by it. */
  set?: string | undefined;
  clear?: string | undefined;
  /** Nothing else is answered together with it. */
  alone?: boolean | undefined;
}

/** `topic('модем, =связь', 'Answer', 'Second answer', { set: 'modem' })` */
export function topic<More extends object = object>(
  words: string,
  ...rest: (string | (Omit<Topic, 'say' | 'k'> & More))[]
): Topic & Partial<More> {
  const say = rest.filter((part) => typeof part === 'string');
  const rules = rest.filter((part) => typeof part === 'object');
  return Object.assign({ say, ...(words && { k: keywords(words) }) }, ...rules);
}

/** What somebody remembers of the user. */
export interface TalkMemory {
  flags: string[];
  /** How often each subject has been answered. */
  told: Record<string, number>;
}

/** Under which a subject is remembered; it must be the only one of its kind with a person. */
export const topicKey = ({ k, need, set }: Topic): string => k?.[0] ?? need ?? set ?? 'any';
const timesTold = (memory: TalkMemory, about: Topic): number => memory.told[topicKey(about)] ?? 0;

/**
 * The subjects of a text that get an answer, in the order in which the text comes to them: at most `most`, the first of
 * the list before the others, and what has not been said before what has.
 */
export function chooseTopics<T extends Topic>(
  topics: readonly T[],
  memory: TalkMemory,
  text: string,
  { length = text.length, most = 3 } = {},
): T[] {
  const context = { flags: memory.flags, length };
  const fitting = topics.filter((each) => fitsRule(each, context, text));
  const fresh = fitting.filter((each) => timesTold(memory, each) < each.say.length);
  const alone = fresh.find((each) => each.alone);
  if (alone) return [alone];
  if (fresh.length === 0) return fitting.filter(({ k }) => k).slice(0, 1);
  return fresh.slice(0, most).sort((one, other) => placeOf(one, text) - placeOf(other, text));
}

function placeOf({ k = [] }: Topic, text: string): number {
  const heard = plain(text);
  const places = k.map((keyword) => heard.indexOf(plain(keyword).replace(/^=/, ''))).filter((place) => place >= 0);
  return Math.min(...places, k.length > 0 ? heard.length : 0);
}

/** Says what comes next about a subject; `isFirst` when it was never spoken of. Without a text all has been said. */
export function tellTopic(about: Topic, memory: TalkMemory): { text: string | undefined; isFirst: boolean } {
  const times = timesTold(memory, about);
  memory.told[topicKey(about)] = times + 1;
  memory.flags = memory.flags.filter((flag) => flag !== about.clear && flag !== about.set);
  if (about.set) memory.flags.push(about.set);
  return { text: about.say[times], isFirst: times === 0 };
}

/** The next of several texts; after the last one they begin again with the second, for the first is for strangers. */
export function nextText(texts: readonly string[], memory: TalkMemory, key: string): string {
  const times = memory.told[key] ?? 0;
  memory.told[key] = times + 1;
  const index = times < texts.length ? times : 1 + ((times - 1) % (texts.length - 1 || 1));
  return texts[index] ?? texts[0] ?? '';
}

/** "Меня зовут Игорь" and the like. */
export function nameIn(text: string): string | undefined {
  const found = /(?:меня зовут|зовут меня|моё имя|мое имя|my name is)[\s:—-]+([а-яёa-z]{2,20})/i.exec(text)?.[1];
  if (!found || /^(не|никак|просто|как|по|not)$/i.test(found)) return undefined;
  return found.charAt(0).toUpperCase() + found.slice(1).toLowerCase();
}

/** Puts values in place of their names in braces; other braces stay. */
export const filled = (template: string, values: Readonly<Record<string, string | number>>): string =>
  template.replace(/\{(\w+)\}/g, (whole, name) => (Object.hasOwn(values, name) ? String(values[name]) : whole));
