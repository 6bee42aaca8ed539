export const weapons = ['N', 'S', 'L', 'M', 'F'] as const;
export type Weapon = (typeof weapons)[number];

interface Gun {
  speed: number;
  /** Steps until it fires again. */
  rest: number;
  damage: number;
  /** How far beside the aim each of its shots flies. */
  spread: readonly number[];
}

export const guns: Record<Weapon, Gun> = {
  N: { speed: 4.4, rest: 11, damage: 1, spread: [0] },
  M: { speed: 4.8, rest: 6, damage: 1, spread: [0] },
  S: { speed: 4, rest: 15, damage: 1, spread: [-0.3, -0.15, 0, 0.15, 0.3] },
  L: { speed: 6, rest: 24, damage: 4, spread: [0] },
  F: { speed: 3.2, rest: 17, damage: 3, spread: [0] },
};
