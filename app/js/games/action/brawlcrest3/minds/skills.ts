export interface Skill {
  /** Frames until something is noticed. */
  react: number;
  /** How often an attack is guarded, and how often a low one on the right level. */
  guard: number;
  low: number;
  /** Chance to step aside or to duck instead. */
  evade: number;
  /** Chance of trying to break a throw. */
  brk: number;
  /** Chance of punishing a blocked move. */
  punish: number;
  /** Chance of going on with a string, and of hitting somebody who flies. */
  string: number;
  juggle: number;
  /** Frames between two ideas of his own. */
  rest: readonly [from: number, to: number];
  /** How much the harm of a move counts when one is chosen; without it, any will do. */
  choice: number;
  /** Chance of landing on one's feet. */
  tech: number;
  /** Remembers how the other one gets up. */
  remembers: boolean;
  /** Chance of ducking under somebody who only strikes high. */
  duck: number;
}

/** From somebody who forgets to guard low to somebody who has seen it all. */
const skills: readonly Skill[] = [
  {
    react: 26,
    guard: 0.3,
    low: 0,
    evade: 0.02,
    brk: 0.05,
    punish: 0.03,
    string: 0.2,
    juggle: 0.05,
    rest: [26, 70],
    choice: 0,
    tech: 0,
    remembers: false,
    duck: 0.06,
  },
  {
    react: 20,
    guard: 0.48,
    low: 0.25,
    evade: 0.04,
    brk: 0.18,
    punish: 0.15,
    string: 0.4,
    juggle: 0.2,
    rest: [16, 46],
    choice: 0.3,
    tech: 0.15,
    remembers: false,
    duck: 0.25,
  },
  {
    react: 15,
    guard: 0.62,
    low: 0.45,
    evade: 0.08,
    brk: 0.35,
    punish: 0.6,
    string: 0.6,
    juggle: 0.5,
    rest: [14, 44],
    choice: 0.6,
    tech: 0.4,
    remembers: false,
    duck: 0.5,
  },
  {
    react: 12,
    guard: 0.76,
    low: 0.6,
    evade: 0.12,
    brk: 0.55,
    punish: 0.8,
    string: 0.7,
    juggle: 0.75,
    rest: [10, 34],
    choice: 0.8,
    tech: 0.65,
    remembers: false,
    duck: 0.75,
  },
  {
    react: 9,
    guard: 0.88,
    low: 0.74,
    evade: 0.16,
    brk: 0.75,
    punish: 0.95,
    string: 0.8,
    juggle: 0.92,
    rest: [5, 20],
    choice: 1,
    tech: 0.85,
    remembers: true,
    duck: 0.95,
  },
];
export const skillOf = (level: number): Skill => skills[Math.max(1, Math.min(5, Math.round(level))) - 1]!;
