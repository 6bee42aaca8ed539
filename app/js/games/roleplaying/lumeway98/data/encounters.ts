/*
 * Lists who fights whom, where and to what music, in three forms that treat levels differently.
 * ENCOUNTERS writes each foe as id and level, as in `dashkin:3`, and gives either one group in
 * `enemies` or several in `waves`. The stages in FH and the meetings in GLENDOR name foes without
 * a level, which stands apart in the stage's `lvl` or in GLENDOR_TIERS. Stages are written as
 * short strings, and the `stage` helper splits them into nested lists while the module loads.
 */
import type { Encounter, StatId } from '../rules/types.ts';

/** Backgrounds and tunes of fights. */
export const battleGrounds = [
  'coach',
  'diner',
  'luggage',
  'platform',
  'store',
  'control',
  'palace',
  'office',
  'terminus',
  'sim',
] as const;
/**
 * Taken from the list itself, so a background added there belongs to the type at once and the two
 * cannot drift apart.
 */
export type BattleGround = (typeof battleGrounds)[number];
/**
 * The `music` of an encounter is one of these names. Many entries set none, so whoever starts a
 * fight has to be ready for a missing tune.
 */
export const battleTunes = ['battle', 'boss', 'palace', 'terminus'] as const;

/** Fights that a place on a map begins; `+N` on a map adds to the level. */
export const ENCOUNTERS: Readonly<Record<string, Encounter>> = {
  // Three lessons: order, fear, a broken guard.
  lesson1: { isFresh: true, enemies: ['dashkin:1'], bg: 'coach', noFlee: true, allyBuff: [['def', 2]] },
  lesson2: { isFresh: true, enemies: ['punch:1', 'punch:1'], bg: 'coach', noFlee: true, allyBuff: [['def', 2]] },
  lesson3: { isFresh: true, enemies: ['glove:1', 'overcoat:1'], bg: 'diner', noFlee: true, allyBuff: [['def', 1.5]] },

  sleep_low: { enemies: ['snore:2', 'yawn:2'], bg: 'coach' },
  dash_a: { enemies: ['dashkin:3', 'dashkin:3'], bg: 'coach' },
  dash_b: { enemies: ['dashkin:4', 'cartkin:4'], bg: 'luggage' },
  dash_c: { enemies: ['twins:9', 'aunt:9', 'dashkin:9'], bg: 'luggage', music: 'boss', noFlee: true },
  kettle_a: { enemies: ['kettle:3', 'teabag:3'], bg: 'diner' },
  kettle_b: { enemies: ['kettle:5', 'holder:5', 'kettle:5'], bg: 'diner' },
  aunt: { enemies: ['dashkin:3', 'aunt:4', 'dashkin:3'], bg: 'luggage', music: 'boss' },
  // Whoever waits for a word can be left, and met again with somebody who knows it.
  elder: { enemies: ['elder:5'], boss: true, bg: 'luggage', music: 'boss' },
  samovar: { enemies: ['samovar:8'], boss: true, bg: 'diner', music: 'boss' },

  clerk_a: { enemies: ['punch:9', 'turnstile:9'], bg: 'platform' },
  clerk_b: { enemies: ['punch:10', 'tannoy:10', 'punch:10'], bg: 'platform' },
  clerk_c: { enemies: ['turnstile:12', 'inspector:11', 'tannoy:12'], bg: 'control', music: 'boss' },
  store_a: { enemies: ['cartkin:10', 'twins:10', 'holder:10'], bg: 'store' },
  store_b: { enemies: ['titan:12', 'kettle:11', 'kettle:11'], bg: 'store', music: 'boss' },
  coat_a: { enemies: ['glove:13', 'glove:13', 'muffler:13'], bg: 'store' },
  coat_b: { enemies: ['overcoat:14', 'muffler:14', 'overcoat:14'], bg: 'store' },
  coat_c: { enemies: ['glove:15', 'mannequin:15', 'glove:15'], bg: 'store', music: 'boss' },
  revizor: { enemies: ['revizor:13'], boss: true, bg: 'control', music: 'boss' },
  furcoat: { enemies: ['furcoat:16'], boss: true, bg: 'store', music: 'boss' },

  paper_a: { enemies: ['folder:18', 'form:18', 'folder:18'], bg: 'office' },
  paper_b: { enemies: ['stamp:20', 'form:20', 'stamp:20'], bg: 'office' },
  paper_c: { enemies: ['folder:21', 'archive:21', 'stamp:21'], bg: 'office', music: 'boss' },
  spider_a: { enemies: ['spiderling:20', 'spider:20', 'spiderling:20'], bg: 'palace', music: 'palace' },
  spider_endless: {
    waves: [
      ['spiderling:22', 'spiderling:22', 'spiderling:22'],
      ['spider:22', 'spider:22'],
      ['spiderling:22', 'matriarch:23', 'spiderling:22'],
    ],
    bg: 'palace',
    music: 'palace',
  },
  guard_a: { enemies: ['guard:21', 'guard:21'], bg: 'palace', music: 'palace' },
  guard_b: { enemies: ['guard:22', 'herald:22', 'guard:22'], bg: 'palace', music: 'palace' },
  guard_c: { enemies: ['banner:23', 'sergeant:23', 'herald:23'], bg: 'palace', music: 'palace' },
  captain: { enemies: ['captain:24'], boss: true, bg: 'palace', music: 'boss' },
  window7: { enemies: ['window7:26'], boss: true, bg: 'office', music: 'boss' },

  sleep_a: { enemies: ['snore:28', 'yawn:28', 'snore:28'], bg: 'terminus', music: 'terminus' },
  sleep_b: { enemies: ['fellow:30', 'yawn:30', 'fellow:30'], bg: 'terminus', music: 'terminus' },
  sleep_c: { enemies: ['fellow:31', 'berth:31', 'snore:31'], bg: 'terminus', music: 'terminus' },
  last_clerks: { enemies: ['inspector:31', 'tannoy:31', 'inspector:31'], bg: 'terminus', music: 'terminus' },
  schedule: { enemies: ['schedule:32'], boss: true, bg: 'terminus', music: 'boss' },
  lastone: { enemies: ['lastone:35'], boss: true, bg: 'coach', music: 'boss' },

  // Whoever runs errands for others.
  baian_run: { enemies: ['cartkin:12', 'twins:12', 'dashkin:12'], bg: 'platform', noFlee: true },
  hush_files: { enemies: ['folder:22', 'archive:22', 'stamp:22'], bg: 'office', music: 'boss', noFlee: true },
  apple_snore: { enemies: ['snore:29', 'berth:29', 'snore:29'], bg: 'terminus', music: 'terminus' },

  hat_run: { enemies: ['twins:15', 'aunt:15', 'cartkin:15'], bg: 'store', music: 'boss', noFlee: true },
  burdens: { enemies: ['overcoat:25', 'mannequin:25', 'muffler:25'], bg: 'palace', music: 'boss', noFlee: true },
  report_raid: { enemies: ['turnstile:31', 'inspector:31', 'tannoy:31'], bg: 'terminus', music: 'terminus' },

  // The nights between the stations.
  dark_a: { enemies: ['snore:17', 'yawn:17', 'snore:17'], bg: 'coach' },
  dark_b: { enemies: ['yawn:18', 'berth:18', 'yawn:18'], bg: 'diner', music: 'boss' },
  sweet_a: { enemies: ['teabag:26', 'kettle:26', 'teabag:26'], bg: 'coach' },
  cake_tea: { enemies: ['holder:27', 'titan:27', 'kettle:27'], bg: 'diner', music: 'boss' },

  // Fights of the test range and of Glendor that no map has.
  family: {
    waves: [['dashkin:30', 'twins:30', 'dashkin:30'], ['cartkin:30', 'aunt:30', 'cartkin:30'], ['elder:32']],
    boss: true,
    bg: 'luggage',
    music: 'boss',
  },
  forty: {
    waves: [
      ['guard:40', 'guard:40', 'guard:40', 'guard:40'],
      ['herald:40', 'guard:40', 'guard:40', 'banner:40'],
      ['sergeant:40', 'captain:42'],
    ],
    boss: true,
    bg: 'palace',
    music: 'palace',
  },
  teaparty: {
    waves: [['kettle:35', 'holder:35', 'teabag:35'], ['titan:35', 'kettle:35'], ['samovar:37']],
    boss: true,
    bg: 'diner',
    music: 'boss',
  },
};

/** Conditions of a stage of the halls. */
interface Turbulence {
  /**
   * The sentence for players repeats by hand what the pairs below do: «на 5%» stands beside 0.05.
   * Whoever changes a number has to change the words with it.
   */
  text: string;
  /**
   * Changes for the crew alone, as pairs of stat and fraction: ['brk', 0.3] goes with a crew that
   * breaks guards 30% better.
   */
  ally?: readonly (readonly [StatId, number])[];
  /**
   * Changes for both sides at once, crew and foes. A negative fraction lowers the stat: the steep
   * climb has ['spd', -0.08] and slows everybody by 8%, whereas 0.15 on vuln makes both sides take
   * blows worse.
   */
  field?: readonly (readonly [StatId, number])[];
}
/**
 * One stage after `stage` has split its strings. It cuts first at ` / ` into fights, then at ` | `
 * into waves, then at single blanks into foes: 'aunt dashkin | elder' becomes one fight with the
 * waves ['aunt', 'dashkin'] and ['elder']. The blanks around the marks count, since 'a|b' would
 * stay a single foe, and a doubled blank would make a foe with an empty id. As the stages are
 * written now, each node is one fight.
 */
interface Stage {
  /**
   * One level for the whole stage, because the foes in `nodes` carry none of their own, unlike
   * those in ENCOUNTERS. It climbs from 12 to 76 in the order of the list. `TUN.hp` has ten
   * numbers, as many as there are stages, so the two lists should be lengthened or reordered
   * together.
   */
  lvl: number;
  /** Cycles that all of its fights may take together. */
  budget: number;
  /**
   * Just one per stage, standing outside `nodes`, so both nodes share the same conditions.
   */
  turb: Turbulence;
  /** Two nodes, each with fights one after the other. */
  nodes: readonly (readonly { waves: readonly (readonly string[])[] }[])[];
}

/** Of each node: fights between slashes, waves between lines, foes between blanks. */
const stage = ({ nodes, ...rest }: Omit<Stage, 'nodes'> & { nodes: readonly [string, string] }): Stage => ({
  ...rest,
  nodes: nodes.map((node) =>
    node.split(' / ').map((fight) => ({ waves: fight.split(' | ').map((wave) => wave.split(' ')) })),
  ),
});

/** Ten stages of the halls «Нечётный путь». Two crews are needed: nobody rides in both nodes. */
export const FH: { STAGES: readonly Stage[]; TUN: { hp: readonly number[]; atkRamp: number } } = {
  STAGES: [
    stage({
      lvl: 12,
      budget: 20,
      turb: { text: 'Вагон качает: все быстрее на 5%.', field: [['spd', 0.05]] },
      nodes: ['dashkin twins dashkin | cartkin twins', 'punch turnstile punch | tannoy punch'],
    }),
    stage({
      lvl: 18,
      budget: 20,
      turb: { text: 'Тёплый чай: отряд бьёт сильнее на 10%.', ally: [['atk', 0.1]] },
      nodes: ['kettle holder kettle | titan', 'glove muffler glove | overcoat overcoat'],
    }),
    stage({
      lvl: 24,
      budget: 20,
      turb: { text: 'Сквозняк: отряд пробивает защиту на 30% сильнее.', ally: [['brk', 0.3]] },
      nodes: ['folder form folder | stamp stamp', 'spiderling spider spiderling | lacer spider'],
    }),
    stage({
      lvl: 31,
      budget: 22,
      turb: { text: 'Хорошая видимость: в больное место на 10% чаще.', ally: [['cr', 0.1]] },
      nodes: ['guard herald guard | sergeant', 'turnstile inspector turnstile'],
    }),
    stage({
      lvl: 38,
      budget: 22,
      turb: { text: 'Крутой подъём: все медленнее на 8%.', field: [['spd', -0.08]] },
      nodes: ['aunt dashkin | elder', 'titan kettle | samovar'],
    }),
    stage({
      lvl: 45,
      budget: 22,
      turb: { text: 'Свежая пресса: энергия прибывает на 15% быстрее.', ally: [['ener', 0.15]] },
      nodes: ['snore yawn snore | berth', 'archive stamp | window7'],
    }),
    stage({
      lvl: 52,
      budget: 24,
      turb: { text: 'Тонкие стены: враги и отряд уязвимее на 15%.', field: [['vuln', 0.15]] },
      nodes: ['mannequin glove glove | furcoat', 'matriarch spiderling spiderling | lacer matriarch'],
    }),
    stage({
      lvl: 60,
      budget: 24,
      turb: { text: 'Праздничный вагон: отряд наносит на 20% больше урона.', ally: [['dmg', 0.2]] },
      nodes: ['inspector tannoy | revizor', 'sergeant banner | captain'],
    }),
    stage({
      lvl: 68,
      budget: 26,
      turb: { text: 'Ночь: в больное место бьют на 40% сильнее.', ally: [['cd', 0.4]] },
      nodes: ['berth fellow fellow | schedule', 'aunt twins twins | elder dashkin'],
    }),
    stage({
      lvl: 76,
      budget: 28,
      turb: { text: 'Последний перегон: все быстрее на 10%.', field: [['spd', 0.1]] },
      nodes: ['captain | revizor', 'samovar | lastone'],
    }),
  ],
  TUN: { hp: [3, 2.8, 4, 3.6, 2, 3.2, 4, 4, 3.6, 3.8], atkRamp: 0.06 },
};

/**
 * One boss to be met again. In each entry the boss stands in the middle of a single wave, between
 * two lesser foes, and `id` and `boss` are the same word.
 */
export interface Glendor {
  id: string;
  /**
   * Key of the thing that the boss leaves: `b_` and the boss's id. costs.ts builds its keys for
   * ascension in the same way, so the spelling has to match in both places.
   */
  reward: string;
  /**
   * Bare foe ids without `:level`, since the same wave serves every tier. The shape is that of
   * `waves` in ENCOUNTERS, a list of groups, even though each entry has only one group.
   */
  waves: readonly (readonly string[])[];
  /**
   * Must also occur in `waves`: this field only says which of the foes there is the boss and does
   * not add another one to the fight.
   */
  boss: string;
}
/** Glendor deals in second meetings: bosses as they were, for whoever wants to talk or to fight once more. */
export const GLENDOR: readonly Glendor[] = [
  { id: 'elder', reward: 'b_elder', waves: [['dashkin', 'elder', 'dashkin']], boss: 'elder' },
  { id: 'revizor', reward: 'b_revizor', waves: [['punch', 'revizor', 'punch']], boss: 'revizor' },
  { id: 'samovar', reward: 'b_samovar', waves: [['kettle', 'samovar', 'holder']], boss: 'samovar' },
  { id: 'furcoat', reward: 'b_furcoat', waves: [['glove', 'furcoat', 'glove']], boss: 'furcoat' },
  { id: 'captain', reward: 'b_captain', waves: [['guard', 'captain', 'guard']], boss: 'captain' },
  { id: 'window7', reward: 'b_window7', waves: [['stamp', 'window7', 'form']], boss: 'window7' },
  { id: 'schedule', reward: 'b_schedule', waves: [['snore', 'schedule', 'yawn']], boss: 'schedule' },
  { id: 'lastone', reward: 'b_lastone', waves: [['fellow', 'lastone', 'fellow']], boss: 'lastone' },
];
/**
 * Five tiers that hold for all the bosses alike, from 20 to 80 in steps of 15. They do not follow
 * the levels on the maps: elder stands at 5 in ENCOUNTERS, below the lowest tier, while lastone
 * stands at 35, which is the second.
 */
export const GLENDOR_TIERS: readonly { lvl: number }[] = [20, 35, 50, 65, 80].map((lvl) => ({ lvl }));
