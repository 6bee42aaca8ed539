/** Whoever fights at the hero's side. `hp`, `dmg`: at the skill's first level, and what each further one adds. */
export interface AllyDef {
  name: string;
  model: string;
  tint?: string;
  size?: number;
  speed: number;
  range: number;
  atk: number;
  r: number;
  /**
   * Two numbers stand here, not a finished value: the skeleton's [26, 15] gives 26 life at the
   * first level and 26 + 2 * 15 = 56 at the third.
   */
  hp: readonly [number, number];
  /**
   * One `more` serves both ends of the range; the skeleton's [3, 5, 2.4] opens at 3 to 5.
   */
  dmg: readonly [low: number, high: number, more: number];
  /**
   * A trap says `true` and the rest leave the field out, since `false` does not fit the type.
   * Speed 0 cannot stand in for it: the decoy does not move either, yet carries no mark.
   */
  isTrap?: true;
}

/**
 * `more` is spread last, so whatever it names replaces the default: the mercenary's speed of 4
 * wins over 3.6, while her `r` stays 0.32.
 */
const ally = (
  name: string,
  model: string,
  hp: AllyDef['hp'],
  dmg: AllyDef['dmg'],
  more: Partial<AllyDef> = {},
): AllyDef => ({ name, model, speed: 3.6, range: 1.1, atk: 0.9, r: 0.32, hp, dmg, ...more });

/**
 * The keys are plain strings to the compiler, so a misspelt one is not caught when it is looked
 * up. Allies that share a model, as the three golems do, differ to the eye by `tint`.
 */
export const ALLIES: Readonly<Record<string, AllyDef>> = {
  merc: ally('Наёмница', 'merc', [0, 0], [0, 0, 0], { speed: 4, range: 8.5, atk: 1 }),
  skeleton: ally('Скелет', 'skeleton', [26, 15], [3, 5, 2.4], { tint: '#c8d8b0' }),
  skelmage: ally('Скелет-маг', 'skelmage', [20, 11], [2, 4, 2.2], { range: 8, atk: 1.3, tint: '#b0c8e0' }),
  claygolem: ally('Глиняный голем', 'golem', [90, 34], [3, 6, 2.2], { r: 0.44, atk: 1.2 }),
  bloodgolem: ally('Кровавый голем', 'golem', [110, 38], [5, 9, 3.2], { r: 0.44, atk: 1.2, tint: '#a02020' }),
  firegolem: ally('Огненный голем', 'golem', [140, 44], [8, 14, 4.4], { r: 0.44, atk: 1.1, tint: '#e06020' }),
  decoy: ally('Соломенная сестра', 'huntress', [40, 22], [0, 0, 0], { speed: 0, tint: '#e0d090' }),
  spectre: ally('Валькирия', 'spectre', [160, 42], [9, 15, 4], { speed: 4.2, atk: 0.8, range: 1.6 }),
  spiritwolf: ally('Дух волка', 'wolf', [36, 16], [4, 7, 2.4], { speed: 4.4, atk: 0.8, tint: '#a0c0e0' }),
  bearfriend: ally('Медведь Степан', 'bear', [170, 48], [9, 16, 4.2], { r: 0.46, atk: 1.1 }),
  raven: ally('Ворон', 'bat', [30, 10], [2, 5, 1.8], { speed: 4.6, atk: 0.6, r: 0.2, tint: '#202028' }),
  squire: ally('Оруженосец', 'squire', [70, 28], [4, 8, 2.6], { atk: 0.9 }),
  cbsentry: ally('Страж искр', 'sentry', [1, 0], [2, 5, 2], {
    speed: 0,
    range: 8,
    atk: 0.8,
    r: 0.2,
    isTrap: true,
  }),
  lightsentry: ally('Башня грозы', 'sentry', [1, 0], [4, 16, 5], {
    speed: 0,
    range: 8,
    atk: 1,
    r: 0.2,
    isTrap: true,
    tint: '#80a0ff',
  }),
  firesentry: ally('Башня пламени', 'sentry', [1, 0], [5, 9, 4], {
    speed: 0,
    range: 7,
    atk: 0.8,
    r: 0.2,
    isTrap: true,
    tint: '#ff8040',
  }),
};

export const MERC_NAMES = [
  'Аксинья',
  'Веснуша',
  'Дарёна',
  'Ждана',
  'Забава',
  'Ингрид',
  'Кира',
  'Люта',
  'Мирна',
  'Нежка',
  'Олёна',
  'Пава',
  'Рогнеда',
  'Сойка',
  'Тильда',
  'Ульяна',
] as const;
