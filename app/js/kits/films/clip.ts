import type { ScoreReader } from '#lib/music/score.ts';
import type { Film } from './film-player.ts';

/** A place where a clip was filmed, and when it comes. */
export interface Location {
  id: string;
  name: string;
  at: number;
}

/** What a film's folder tells the clip site. The film itself comes when somebody opens its page. */
export interface Clip {
  /** The page's name in addresses. */
  id: string;
  title: string;
  band: string;
  /** The year's and label's line under the title. */
  credits: string;
  about: string;
  /** When it came to the site, day, month and year: the newest stands first. */
  added: string;
  /** In seconds, as long as its film. */
  duration: number;
  locations: readonly Location[];
  /** Where the sound lies; a clip without one runs silently. */
  sound?: string;
  /** Three moments that become its pictures. The first one waits in the player. */
  stills: readonly [number, number, number];
  /** What an English machine says of it; its places in the same order. */
  english: { band: string; title: string; about: string; credits: string; locations: readonly string[] };
  load(): Promise<{ film: Film; music?: ScoreReader }>;
}
