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
export interface TalkContext {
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
