import type { ZevvoVideo } from '#shell/neighbours/zevvo.ts';
import type { Film } from './film-player.ts';

export interface Comment {
  user: string;
  /** Day, month and year. */
  date: string;
  text: string;
  /** Belongs to the comment before it. */
  isAnswer?: boolean;
}

/** What the site knows of a video before it is watched. */
export interface Video extends ZevvoVideo {
  /** Eleven letters and digits. */
  id: string;
  description: string;
  tags: readonly string[];
  /** Id of its category. */
  category: string;
  /** A larger number is newer. */
  order: number;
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
  load(): Promise<Film>;
}

/** `comment('zoo_vahta', '05.11.1999', 'Это я кормил.')` */
export const comment = (user: string, date: string, text: string): Comment => ({ user, date, text });
export const answer = (user: string, date: string, text: string): Comment => ({ user, date, text, isAnswer: true });

/** A film whose words can be read along. */
export type SpokenFilm = Film & { lines?: readonly (readonly [from: number, to: number, text: string])[] };
