/**
 * Gives each hero starting numbers, growth per level and a list of skills with the level that
 * brings them. The tables only describe; the level itself is not kept here. BASIC_SKILLS repeats
 * two of Ciriel's skills from level 1, so renaming either means changing both places.
 */
export interface Hero {
  name: string;
  look: string;
  weapon: string;
  mig: number;
  wil: number;
  agi: number;
  sta: number;
  hp: number;
  hpPerLevel: number;
  fp: number;
  /**
   * May be a fraction: Haldi's 1.5 adds 3 over two levels but 1.5 over one.
   */
  fpPerLevel: number;
  /** Each skill with the level at which it is learnt. */
  skills: Readonly<Record<string, number>>;
}

/**
 * Each hero has something at level 1, so nobody starts with empty hands. Levels may be skipped:
 * Ciriel learns at 8 and 10, and nothing at 9.
 */
export const HEROES: Readonly<Record<string, Hero>> = {
  ciriel: {
    name: 'Сириэль',
    look: 'ciriel',
    weapon: 'blade',
    mig: 6,
    wil: 8,
    agi: 8,
    sta: 4,
    hp: 60,
    hpPerLevel: 8,
    fp: 20,
    fpPerLevel: 2,
    skills: {
      strike: 1,
      quick: 1,
      push: 1,
      warm: 2,
      pull: 3,
      deflect: 4,
      arc: 5,
      instinct: 6,
      fling: 7,
      hush: 8,
      breath: 10,
      wave: 12,
    },
  },
  haldi: {
    name: 'Халди',
    look: 'haldi',
    weapon: 'ladle',
    mig: 7,
    wil: 6,
    agi: 4,
    sta: 7,
    hp: 86,
    hpPerLevel: 11,
    fp: 14,
    fpPerLevel: 1.5,
    skills: { ladle: 1, soup: 1, shelter: 1, scold: 3 },
  },
  dremm: {
    name: 'Дремм',
    look: 'dremm',
    weapon: 'staff',
    mig: 9,
    wil: 4,
    agi: 5,
    sta: 6,
    hp: 76,
    hpPerLevel: 10,
    fp: 10,
    fpPerLevel: 1,
    skills: { pole: 1, trip: 1, rewire: 1, stand: 3 },
  },
  kestor: {
    name: 'Кестор',
    look: 'kestor',
    weapon: 'rapier',
    mig: 7,
    wil: 5,
    agi: 9,
    sta: 4,
    hp: 62,
    hpPerLevel: 8,
    fp: 12,
    fpPerLevel: 1,
    skills: { lunge: 1, feint: 1, parry: 2 },
  },
  mirval: {
    name: 'Мирваль',
    look: 'mirval',
    weapon: 'blaster',
    mig: 7,
    wil: 5,
    agi: 10,
    sta: 3,
    hp: 58,
    hpPerLevel: 7,
    fp: 12,
    fpPerLevel: 1,
    skills: { shot: 1, volley: 1, hop: 1 },
  },
};

/** Hands remember these by themselves. */
export const BASIC_SKILLS: readonly string[] = ['strike', 'quick'];
