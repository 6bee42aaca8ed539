type Stats = Readonly<Record<string, unknown>>;

/** The item tables of Duskmire II, once the game is loaded. */
export interface Duskmire2Neighbour {
  /** Id, name, required level, and the stats that a rune gives in a weapon, an armour and a shield. */
  RUNES?: readonly (readonly [id: string, name: string, level: number, weapon: Stats, armour: Stats, shield: Stats])[];
  RUNEWORDS?: readonly {
    id: string;
    name: string;
    runes: readonly string[];
    types: readonly string[];
    stats: Stats;
  }[];
  statText?(key: string, value: unknown): string;
  statLines?(stats: Stats): string[];
}
declare global {
  interface Window {
    Duskmire2?: Duskmire2Neighbour;
  }
}
