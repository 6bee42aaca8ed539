import type { PageKey } from '#shell/sites/hosts.ts';
import type { TextPair } from '#shell/texts.ts';

/** What the magazine Playmoor prints. */
export interface Review {
  title: string;
  /** The game's id in the catalogue, where that is not the folder's name. */
  game?: string;
  author: string;
  score: string;
  lead: string;
  text: readonly string[];
  plus: string;
  minus: string;
}

export interface ArticleText {
  title: string;
  /** Wiki markup, as the contents of sections. */
  lead: string;
  sections: readonly { title: string; content: string }[];
  /** What `{{ref|1}}` and its like point to. */
  references?: readonly string[];
}

export interface ArticleComment {
  author: string;
  subject: string;
  message: string;
  date: string;
  english?: readonly [author: string, subject: string, message: string];
}

/** What stands in the encyclopaedia Knowlary. */
export interface GameArticle {
  /** The name in its address, where that is not the folder's. */
  id?: string;
  /** Other ids under which it is found. */
  aliases?: readonly string[];
  ru: ArticleText;
  en: ArticleText;
  /** What was said on its talk page before the visitor came. */
  talk?: readonly ArticleComment[];
  /** Stands under its picture, the game's icon. */
  caption?: TextPair;
  /** Where one reads on. */
  outside?: readonly [site: PageKey, path?: string];
}

/** What the assistant says when the game opens. */
export interface GameRemark {
  text: TextPair;
  /** What it says the next times. */
  more?: readonly TextPair[];
  /** What one can say to whoever comes in. */
  excuse: TextPair;
}

/** What others tell of a game. It brings this as `told` in a `told.ts`, which only those load who show it. */
export interface Told {
  review?: Review;
  article?: GameArticle;
  remark?: GameRemark;
}

/** The game in whose folder a file lies. */
export const gameOf = (path: string): string => path.split('/').at(-2)!;
