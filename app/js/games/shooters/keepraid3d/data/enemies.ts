/**
 * Fixed figures for every opponent and for what some of them throw: health, speeds, points, sounds
 * and the timing of attacks. Nothing is computed here; `ENEMIES` is keyed by this union, so a name
 * added to it does not compile without a row. Most rows spread a shared base first and then set
 * their own fields, and the later value wins. Rows also point onward by name: `throws` to an entry
 * of `PROJECTILES`, `spawn` to another row.
 */
export type EnemyType =
  | 'guard'
  | 'officer'
  | 'ss'
  | 'mutant'
  | 'dog'
  | 'mecha'
  | 'ghost'
  | 'brunwald'
  | 'vorschak'
  | 'tyrannor'
  | 'haldrik'
  | 'grisla'
  | 'morgrath';

export interface Enemy {
  /** Hit points for each skill. */
  hp: readonly [number, number, number, number];
  /** Tiles a second. */
  patrol: number;
  /**
   * Also tiles a second, and above `patrol` in every row: a guard goes from 1.1 to 2.3, about
   * 0.033 tiles a tic at 70 tics a second.
   */
  chase: number;
  points: number;
  /** Death cries, one of which is drawn. */
  die: readonly string[];
  /**
   * Left out for the mutant and the ghost, so code that plays it must allow for undefined.
   */
  alert?: string;
  fireSnd?: string;
  /** Tics of aiming, firing and resting in one attack. */
  attack: readonly [aim: number, fire: number, rest: number];
  /** Further shots that may follow the first at once. */
  burst?: number;
  /** Thrown in place of a shot that hits at once. */
  throws?: ProjectileKind;
  /** Keeps away from the player instead of closing in. */
  shy?: boolean;
  /**
   * `clip2` is a key of `PICKUPS`, but `ssdrop` is not, so this value cannot be looked up there
   * without a case of its own.
   */
  drop?: string;
  invulnerable?: boolean;
  /**
   * The ghost sets this too, with 1 hit point and without the shared `boss` base, so the flag
   * alone does not mean a large health pool.
   */
  boss?: boolean;
  ghost?: boolean;
  /**
   * The mecha goes without it, while the tyrannor that its `spawn` names has it.
   */
  deathcam?: boolean;
  spawn?: EnemyType;
  sharp?: boolean;
  /** Has pictures for eight view rotations. */
  rot?: boolean;
}

export type ProjectileKind = 'fireball' | 'flask' | 'rocket';

/**
 * Each kind is used by one row: fireball by haldrik, flask by vorschak, rocket by grisla.
 */
export const PROJECTILES: Record<ProjectileKind, { speed: number; damage: readonly [least: number, more: number] }> = {
  fireball: { speed: 7, damage: [4, 15] },
  flask: { speed: 8.5, damage: [12, 20] },
  rocket: { speed: 10, damage: [22, 24] },
};

/**
 * Spread replaces whole arrays and never joins them: officer, ss and mutant give their own `die`,
 * so only the guard keeps the three cries.
 */
const soldier = { rot: true, drop: 'clip2', die: ['e_die1', 'e_die2', 'e_die3'] } as const;
const boss = { boss: true, patrol: 1.2 } as const;

/**
 * The place in `hp` is the skill, 0 to 3. An attack adds up from its three parts: the guard's 22 +
 * 18 + 20 is 60 tics, about 0.86 seconds.
 */
export const ENEMIES: Record<EnemyType, Enemy> = {
  guard: {
    ...soldier,
    hp: [24, 24, 24, 24],
    patrol: 1.1,
    chase: 2.3,
    points: 100,
    alert: 'e_guard',
    fireSnd: 'e_pistol',
    attack: [22, 18, 20],
  },
  officer: {
    ...soldier,
    hp: [48, 48, 48, 48],
    patrol: 1.3,
    chase: 4.6,
    points: 400,
    die: ['e_officer_die'],
    alert: 'e_officer',
    fireSnd: 'e_pistol',
    attack: [8, 16, 12],
  },
  ss: {
    ...soldier,
    hp: [90, 95, 100, 100],
    patrol: 1.2,
    chase: 3.0,
    points: 500,
    die: ['e_ss_die'],
    alert: 'e_ss',
    fireSnd: 'e_rifle',
    attack: [18, 9, 9],
    burst: 3,
    drop: 'ssdrop',
    sharp: true,
  },
  mutant: {
    ...soldier,
    hp: [44, 52, 56, 64],
    patrol: 1.1,
    chase: 2.9,
    points: 700,
    die: ['e_mutant_die'],
    fireSnd: 'e_pistol',
    attack: [6, 14, 12],
    burst: 1,
  },
  dog: {
    hp: [1, 1, 1, 1],
    patrol: 2.6,
    chase: 5.2,
    points: 200,
    die: ['e_dog_die'],
    alert: 'e_dog',
    fireSnd: 'e_bite',
    attack: [10, 12, 16],
    rot: true,
  },
  ghost: {
    hp: [1, 1, 1, 1],
    patrol: 2.2,
    chase: 2.6,
    points: 0,
    die: ['e_die1'],
    attack: [10, 10, 10],
    invulnerable: true,
    boss: true,
    ghost: true,
  },
  brunwald: {
    ...boss,
    hp: [800, 900, 1000, 1150],
    chase: 2.8,
    points: 5000,
    die: ['e_brunwald_die'],
    alert: 'e_brunwald',
    fireSnd: 'e_chain',
    attack: [30, 9, 9],
    burst: 5,
    sharp: true,
    deathcam: true,
  },
  vorschak: {
    ...boss,
    hp: [800, 950, 1150, 1400],
    chase: 3.4,
    points: 5000,
    die: ['e_vorschak_die'],
    alert: 'e_vorschak',
    fireSnd: 'e_throw',
    attack: [26, 10, 12],
    burst: 1,
    throws: 'flask',
    shy: true,
    deathcam: true,
  },
  mecha: {
    ...boss,
    hp: [750, 850, 950, 1100],
    chase: 2.4,
    points: 5000,
    die: ['e_mecha_die'],
    alert: 'e_mecha',
    fireSnd: 'e_chain',
    attack: [34, 9, 9],
    burst: 7,
    sharp: true,
    spawn: 'tyrannor',
  },
  tyrannor: {
    ...boss,
    hp: [450, 550, 700, 850],
    chase: 4.4,
    points: 5000,
    die: ['e_tyrannor_die'],
    alert: 'e_tyrannor',
    fireSnd: 'e_chain',
    attack: [18, 8, 8],
    burst: 5,
    sharp: true,
    deathcam: true,
  },
  haldrik: {
    ...boss,
    hp: [850, 1000, 1200, 1400],
    chase: 3.2,
    points: 5000,
    die: ['e_haldrik_die'],
    alert: 'e_haldrik',
    fireSnd: 'e_fire',
    attack: [22, 8, 8],
    burst: 3,
    throws: 'fireball',
    deathcam: true,
  },
  grisla: {
    ...boss,
    hp: [850, 1000, 1150, 1350],
    chase: 3.0,
    points: 5000,
    die: ['e_grisla_die'],
    alert: 'e_grisla',
    fireSnd: 'e_rocket',
    attack: [26, 10, 14],
    burst: 1,
    throws: 'rocket',
    deathcam: true,
  },
  morgrath: {
    ...boss,
    hp: [1000, 1150, 1350, 1600],
    chase: 3.2,
    points: 5000,
    die: ['e_morgrath_die'],
    alert: 'e_morgrath',
    fireSnd: 'e_chain',
    attack: [30, 9, 10],
    burst: 6,
    sharp: true,
    deathcam: true,
  },
};
