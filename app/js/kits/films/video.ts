import type { ZevvoVideo } from '#shell/neighbours/zevvo.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import type { Film } from './film-player.ts';

export interface Comment {
  user: string;
  /** Day, month and year. */
  date: string;
  text: string;
  /** Belongs to the comment before it. */
  isAnswer?: boolean;
}

export interface EnglishWords {
  title: string;
  description: string;
  chapters?: readonly string[];
  /** The assistant's `notes`. */
  line: string;
  end: string;
  draft: string;
}

/** What a film's folder tells the video site, long before anybody watches it. */
export interface VideoEntry extends ZevvoVideo {
  /** Eleven letters and digits. */
  id: string;
  description: string;
  tags: readonly string[];
  /** Id of its category. */
  category: Category;
  /** Day, month and year, all of 1999: `'06.11.1999'`. The list is in this order. */
  added: string;
  /** In seconds, as long as its film. */
  duration: number;
  /** How many hold it among their favourites. */
  favorited: number;
  /** What others did before this viewer came. */
  views: number;
  rating: { average: number; count: number };
  comments: readonly Comment[];
  chapters?: readonly (readonly [start: number, title: string])[];
  /** Name of its sound among the site's content. */
  sound?: string;
  /** What an English machine says of it, and its assistant: as many chapters as above. */
  english: EnglishWords;
  /** Three moments that become its pictures. */
  stills: readonly [number, number, number];
  load(): Promise<Film>;
}

export interface Video extends VideoEntry {
  /** A larger number is newer. */
  order: number;
}

/** In the order in which the site shows them; one without a video is not shown. */
export const categories = {
  animals: ['Животные и природа', 'Animals and nature'],
  cinema: ['Кино и пародии', 'Films and parodies'],
  television: ['Записано с телевизора', 'Taped off the television'],
  music: ['Музыка и танцы', 'Music and dance'],
  humour: ['Юмор', 'Humour'],
  games: ['Игры', 'Games'],
  people: ['Люди и дневники', 'People and diaries'],
  kitchen: ['Кухня и хозяйство', 'Kitchen and household'],
} as const;
export type Category = keyof typeof categories;

/** `comment('zoo_vahta', '05.11.1999', 'Это я кормил.')` */
export const comment = (user: string, date: string, text: string): Comment => ({ user, date, text });
export const answer = (user: string, date: string, text: string): Comment => ({ user, date, text, isAnswer: true });

/** What is read along from one time to another: a text, or one for Russian and one for English machines. */
export type Subtitle = readonly [from: number, to: number, text: string | TextPair];
/** A film whose words can be read along. */
export type SpokenFilm = Film & { lines?: readonly Subtitle[] };

/** What is read along at a time, in the language of the machine. */
export function subtitleAt(lines: readonly Subtitle[] | undefined, time: number): string {
  const text = lines?.findLast(([from, to]) => time >= from && time < to)?.[2] ?? '';
  return typeof text === 'string' ? text : inLanguage(text);
}
