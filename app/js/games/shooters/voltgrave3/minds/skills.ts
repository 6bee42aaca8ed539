import { DEG } from '../rules/core.ts';

export interface Skill {
  /** Seconds until he shoots at somebody whom he has just noticed. */
  react: number;
  /** How much of the way of a moving target he foresees. */
  lead: number;
  /** How far he aims wrong, in radians. */
  error: number;
  /** Radians a second. */
  turn: number;
  /** How often the finger is on the trigger while the aim is good. */
  eager: number;
  /** How much he dances while he shoots. */
  dodge: number;
  /** Half of the angle in which he notices anybody. */
  sight: number;
  /** How well he thinks of armour and of what comes back when. */
  sense: number;
}

/** The first one loses to whoever plays for the first time; the last one misses like a person. */
export const SK: readonly Skill[] = [
  { react: 1.25, lead: 0, error: 13 * DEG, turn: 2.2, eager: 0.3, dodge: 0.2, sight: 50 * DEG, sense: 0.2 },
  { react: 0.7, lead: 0.4, error: 8.5 * DEG, turn: 3.6, eager: 0.5, dodge: 0.4, sight: 60 * DEG, sense: 0.45 },
  { react: 0.45, lead: 0.65, error: 6 * DEG, turn: 5.5, eager: 0.65, dodge: 0.65, sight: 70 * DEG, sense: 0.7 },
  { react: 0.3, lead: 0.85, error: 4.2 * DEG, turn: 7.5, eager: 0.78, dodge: 0.85, sight: 85 * DEG, sense: 0.9 },
  { react: 0.2, lead: 0.95, error: 3 * DEG, turn: 9.5, eager: 0.88, dodge: 1, sight: 100 * DEG, sense: 1 },
];

/** From where to where a weapon is worth its shots. */
export const RANGE: readonly (readonly [closest: number, farthest: number])[] = [
  [0, 0],
  [0, 50],
  [0, 1400],
  [0, 420],
  [160, 620],
  [130, 1300],
  [0, 740],
  [200, 9000],
  [0, 1100],
  [200, 2000],
];
export const PREF: readonly number[] = [0, 30, 34, 55, 48, 82, 80, 84, 68, 100];
