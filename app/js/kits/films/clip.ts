import type { ScoreReader } from '#lib/music/score.ts';
import type { Film } from './film-player.ts';

/** A place where a clip was filmed, and when it comes. */
export interface Location {
  id: string;
  name: string;
  at: number;
}

/** What the site's lists know of a clip. Its film comes when somebody opens its page. */
export interface Clip {
  /** The page's name in addresses. */
  id: string;
  title: string;
  band: string;
  /** The year's and label's line under the title. */
  credits: string;
  about: string;
  /** In seconds. */
  duration: number;
  locations: readonly Location[];
  /** Where the sound lies; a clip without one runs silently. */
  sound?: string;
  load(): Promise<{ film: Film; music?: ScoreReader }>;
}
