/*
 * Holds the fixed data of the character rules, with names and descriptions in Russian: attributes,
 * skills, classes, feats and powers. Nothing is worked out here; the records are looked up by id.
 * Classes point to feats and powers by their keys in the tables below, and skills point to
 * attributes. Attribute, skill and save ids are checked by their types, but feat and power ids are
 * plain strings, so a misspelt one compiles.
 */
import type { Attribute, SaveId, SkillId } from '../rules/types.ts';

/**
 * The type asks for every Attribute, so a new one does not compile until it has a name here.
 */
export const ATTRIBUTES: Readonly<Record<Attribute, string>> = {
  str: 'Сила рук',
  dex: 'Ловкость',
  con: 'Выносливость',
  int: 'Интеллект',
  wis: 'Мудрость',
  cha: 'Обаяние',
};

/**
 * Complete by type as well. n is the name, t the description, and attr the attribute the skill
 * belongs to: four of them lean on int or cha, two on wis.
 */
export const SKILLS: Readonly<Record<SkillId, { n: string; attr: Attribute; t: string }>> = {
  sec: { n: 'Безопасность', attr: 'int', t: 'Замки, сейфы и двери без ручек. Слушать ухом, поворачивать медленно.' },
  dem: { n: 'Взрывчатка', attr: 'int', t: 'Найти мину раньше, чем она найдёт вас, и уговорить её остаться целой.' },
  per: {
    n: 'Убеждение',
    attr: 'cha',
    t: 'Слово, сказанное вовремя и глядя в глаза. В этом городе им открывают больше, чем отмычкой.',
  },
  awa: {
    n: 'Внимательность',
    attr: 'wis',
    t: 'Видеть, куда человек смотрит, когда врёт, и что под песком провалилось.',
  },
  tre: { n: 'Лечение', attr: 'wis', t: 'Те же бинты, но в руках, которые знают, где болит. Аптечки лечат сильнее.' },
  rep: { n: 'Ремонт', attr: 'int', t: 'Моторы, колокола и старые роботы. Сначала выслушать, потом браться за ключ.' },
};

/**
 * Used for player classes and townspeople alike; the latter have an empty description and no feats
 * or powers.
 */
export interface ClassDef {
  n: string;
  t: string;
  good: readonly SaveId[];
  cskills: readonly SkillId[];
  /** Points of health for a level, power points for a level, and the share of the level that counts as attack. */
  hp: number;
  /**
   * Zero for citizen, bruiser and machine, who have no powers to spend it on.
   */
  fp: number;
  /**
   * With 0.75 a character of level 4 counts as 3, with 1 as the full 4. At level 5 the share is
   * 3.75, so whoever uses it has to settle the fraction.
   */
  bab: number;
  points: number;
  /**
   * All six must be given. The player classes come to nearly the same sum: 75 for sentinel and
   * broker, 74 for wayfarer.
   */
  attrs: Readonly<Record<Attribute, number>>;
  /**
   * Keys of FEATS. The compiler does not compare them, so renaming a feat means changing it here,
   * too.
   */
  feats: readonly string[];
  /**
   * Keys of POWERS, unchecked in the same way. Those listed in the classes are all of level 1.
   */
  powers: readonly string[];
}

/** The first three can be chosen; the others are what people of the city are. */
export const CLASSES: Readonly<Record<string, ClassDef>> = {
  sentinel: {
    n: 'Смотритель',
    t: 'Детство на маяке и привычка стоять, когда все бегут. Крепкая рука, бой вблизи, спина, за которой тихо.',
    good: ['fort', 'will'],
    cskills: ['awa', 'tre', 'dem'],
    hp: 10,
    fp: 4,
    bab: 1,
    points: 4,
    attrs: { str: 15, dex: 12, con: 14, int: 10, wis: 12, cha: 12 },
    feats: ['conditioning', 'power_attack', 'toughness', 'dueling'],
    powers: ['swell'],
  },
  wayfarer: {
    n: 'Ходок',
    t: 'Сухое дно пройдено пешком, от порта до порта. Быстрые ноги, меткий глаз, и все двери на «ты».',
    good: ['ref'],
    cskills: ['sec', 'dem', 'awa', 'rep'],
    hp: 8,
    fp: 3,
    bab: 1,
    points: 6,
    attrs: { str: 10, dex: 16, con: 12, int: 14, wis: 12, cha: 10 },
    feats: ['rapid_shot', 'two_weapon', 'scoundrel_luck', 'sniper'],
    powers: ['undertow'],
  },
  broker: {
    n: 'Маклер',
    t: 'Из ярмарочной семьи, где умели продать дождь и отговорить от драки. Сильное слово и Сила прилива.',
    good: ['will', 'ref'],
    cskills: ['per', 'sec', 'tre', 'awa'],
    hp: 6,
    fp: 7,
    bab: 0.75,
    points: 7,
    attrs: { str: 8, dex: 12, con: 12, int: 13, wis: 14, cha: 16 },
    feats: ['silver_tongue', 'scoundrel_luck', 'deep_tide', 'conditioning'],
    powers: ['ripple', 'lull'],
  },
  citizen: {
    n: 'Горожанин',
    t: '',
    good: ['will'],
    cskills: ['per'],
    hp: 6,
    fp: 0,
    bab: 0.75,
    points: 3,
    attrs: { str: 10, dex: 10, con: 10, int: 10, wis: 10, cha: 10 },
    feats: [],
    powers: [],
  },
  bruiser: {
    n: 'Громила',
    t: '',
    good: ['fort'],
    cskills: ['awa'],
    hp: 9,
    fp: 0,
    bab: 1,
    points: 2,
    attrs: { str: 14, dex: 11, con: 13, int: 8, wis: 9, cha: 8 },
    feats: [],
    powers: [],
  },
  machine: {
    n: 'Механизм',
    t: '',
    good: ['fort'],
    cskills: ['rep', 'sec'],
    hp: 8,
    fp: 0,
    bab: 0.75,
    points: 4,
    attrs: { str: 12, dex: 12, con: 14, int: 14, wis: 10, cha: 8 },
    feats: [],
    powers: [],
  },
};
/**
 * Each id has to be a key of CLASSES, which the compiler does not check because that table is
 * keyed by plain strings. as const keeps the order and the exact names, so a type can be taken
 * from them.
 */
export const PLAYER_CLASSES = ['sentinel', 'wayfarer', 'broker'] as const;

/**
 * A feat without attack carries no numbers beyond its text. Changing the +2 in the description of
 * conditioning, for example, changes nothing but the words.
 */
export interface Feat {
  n: string;
  t: string;
  /** An attack that is ordered. */
  attack?: {
    /**
     * Added to the attack, so a negative number makes it harder to hit: power_attack trades −3
     * here for +5 damage.
     */
    ab: number;
    dmg: number;
    /**
     * Further attacks on top of the usual ones; flurry and rapid_shot each give one.
     */
    extra?: number;
    /**
     * Change to one's own defence, −2 for flurry and +4 for guard_strike. By the descriptions it
     * lasts until the middle of the round.
     */
    def: number;
    /**
     * The kind of weapon the attack is meant for; each attack in the table names one.
     */
    wt?: 'ranged' | 'melee';
    /** How many times as likely a critical hit is. */
    crit?: number;
    stun?: number;
  };
}
/**
 * Where a feat has an attack, its numbers stand twice, in the record and in the Russian text:
 * sniper says damage +1 and twice as likely, with dmg 1 and crit 2. Change both together.
 */
export const FEATS: Readonly<Record<string, Feat>> = {
  conditioning: { n: 'Закалка', t: '+2 ко всем спасброскам. Вас в детстве купали в ноябре.' },
  scoundrel_luck: {
    n: 'Везение',
    t: 'Защита +1 и ещё +1 за каждые пять уровней. Бабушка в рубашке родила, в отцовской.',
  },
  dueling: { n: 'Дуэлянт', t: 'Одно оружие в одной руке: +1 к атаке и к защите.' },
  two_weapon: { n: 'Две руки, два дела', t: 'Меньше штраф, когда оружие в обеих руках.' },
  toughness: { n: 'Толстая кожа', t: '+1 здоровья за уровень.' },
  deep_tide: { n: 'Глубокий прилив', t: '+2 очка Силы за уровень.' },
  silver_tongue: { n: 'Язык без костей', t: '+3 к Убеждению.' },
  sharp_eye: { n: 'Намётанный глаз', t: '+3 к Внимательности.' },
  light_fingers: { n: 'Лёгкие пальцы', t: '+3 к Безопасности.' },
  tinkerer: { n: 'Сам починю', t: '+3 к Ремонту и к Взрывчатке.' },
  medic: { n: 'Подорожник', t: '+3 к Лечению.' },
  quick_draw: { n: 'Первая рука', t: 'Первый раунд боя начинается сразу.' },
  melee_focus: { n: 'Рукопашник', t: '+1 к атаке вблизи.' },
  ranged_focus: { n: 'Меткость', t: '+1 к атаке на расстоянии.' },
  thrifty: { n: 'Бережливость', t: 'Покупать на десятую часть дешевле.' },
  power_attack: {
    n: 'Мощный удар',
    t: 'Атака −3, урон +5.',
    attack: { ab: -3, dmg: 5, def: 0, wt: 'melee' },
  },
  flurry: {
    n: 'Шквал',
    t: 'Лишний удар; атака −2, защита −2 до середины раунда.',
    attack: { ab: -2, dmg: 0, extra: 1, def: -2, wt: 'melee' },
  },
  rapid_shot: {
    n: 'Частая стрельба',
    t: 'Лишний выстрел; атака −2, защита −2 до середины раунда.',
    attack: { ab: -2, dmg: 0, extra: 1, def: -2, wt: 'ranged' },
  },
  sniper: {
    n: 'Точный выстрел',
    t: 'Урон +1, критический удар вдвое вероятнее, может оглушить; защита −2 до середины раунда.',
    attack: { ab: 0, dmg: 1, def: -2, wt: 'ranged', crit: 2, stun: 12 },
  },
  guard_strike: {
    n: 'Удар из-за щита',
    t: 'Атака −1, защита +4 до середины раунда.',
    attack: { ab: -1, dmg: 0, def: 4, wt: 'melee' },
  },
};

/**
 * A power is put together from its optional fields, and several can apply at once: undertow has
 * damage of two five-sided dice, 2 to 10, a drain and a save. whole_sea rolls six six-sided dice,
 * 6 to 36, so a roll of 20 becomes 10 after a save.
 */
export interface Power {
  n: string;
  t: string;
  fp: number;
  /**
   * area is found only beside 'enemy' in this table; party powers need none, as they are for the
   * whole group.
   */
  target: 'enemy' | 'self' | 'party';
  /** Everybody so near the target is meant, too. */
  area?: number;
  /**
   * Points given back: 12 for ripple, 18 for spring_tide, which is for the whole party.
   */
  heal?: number;
  /** Dice and sides; a save halves it. */
  dmg?: readonly [number, number];
  /**
   * A name and how many seconds it lasts: the text of brine speaks of seven seconds and has 7,
   * that of fair_wind of half a minute and has 30.
   */
  effect?: readonly ['stim' | 'battle_med' | 'knockdown' | 'stun' | 'plague', number];
  /**
   * In this table each power against an enemy names a save, and those for oneself or the party
   * have none.
   */
  save?: SaveId;
  /** Only against machines. */
  mech?: true;
  /**
   * This flag and its neighbours are typed as true, so they are either there or left out; false
   * does not compile.
   */
  drain?: true;
  calm?: true;
  cure?: true;
  /**
   * Runs from 1 to 8, and the table is written in rising order of it.
   */
  level: number;
}
/** What the tide has left behind in people: on the planet it is simply called the Force of it. */
export const POWERS: Readonly<Record<string, Power>> = {
  ripple: { n: 'Рябь', t: 'Лечит одного, как прохладная ладонь.', fp: 4, target: 'self', heal: 12, level: 1 },
  swell: {
    n: 'Накат',
    t: 'Сбивает с ног, как первая волна приезжего.',
    fp: 5,
    target: 'enemy',
    effect: ['knockdown', 4],
    save: 'ref',
    dmg: [1, 6],
    level: 1,
  },
  undertow: {
    n: 'Отлив',
    t: 'Тянет силы из врага к вам, как отходящая вода тянет песок из-под пяток.',
    fp: 5,
    target: 'enemy',
    dmg: [2, 5],
    drain: true,
    save: 'fort',
    level: 1,
  },
  lull: {
    n: 'Штиль',
    t: 'Враг вспоминает что-то хорошее, опускает руки и больше не дерётся.',
    fp: 6,
    target: 'enemy',
    calm: true,
    save: 'will',
    level: 1,
  },
  hush: { n: 'Глубина', t: 'Оглушает.', fp: 6, target: 'enemy', effect: ['stun', 5], save: 'will', level: 2 },
  brine: {
    n: 'Рассол',
    t: 'Отрава на семь секунд, атака −2: морская вода помнит каждую ссадину.',
    fp: 5,
    target: 'enemy',
    effect: ['plague', 7],
    save: 'fort',
    level: 2,
  },
  salt_arc: {
    n: 'Солёная дуга',
    t: 'Соль по проводам. Только для механизмов.',
    fp: 5,
    target: 'enemy',
    dmg: [4, 6],
    mech: true,
    save: 'fort',
    level: 2,
  },
  fair_wind: {
    n: 'Попутный ветер',
    t: 'Силы и ловкости на полминуты.',
    fp: 6,
    target: 'self',
    effect: ['stim', 30],
    level: 3,
  },
  calm_water: {
    n: 'Ясная вода',
    t: 'Снимает с отряда отраву и оглушение. После неё хочется мириться.',
    fp: 4,
    target: 'party',
    cure: true,
    level: 3,
  },
  breaker: {
    n: 'Девятый вал',
    t: 'Сбивает всех рядом с врагом.',
    fp: 10,
    target: 'enemy',
    area: 4,
    effect: ['knockdown', 4],
    dmg: [2, 6],
    save: 'ref',
    level: 4,
  },
  sea_wall: {
    n: 'Мол',
    t: 'Отряд лучше бьёт и лучше держится.',
    fp: 9,
    target: 'party',
    effect: ['battle_med', 24],
    level: 4,
  },
  spring_tide: { n: 'Сизигия', t: 'Лечит весь отряд.', fp: 11, target: 'party', heal: 18, level: 5 },
  whirl: { n: 'Водоворот', t: 'Сильный урон одному.', fp: 9, target: 'enemy', dmg: [5, 6], save: 'ref', level: 6 },
  dead_calm: {
    n: 'Мёртвый штиль',
    t: 'Оглушает всех рядом с врагом.',
    fp: 13,
    target: 'enemy',
    area: 5,
    effect: ['stun', 5],
    save: 'will',
    level: 7,
  },
  whole_sea: {
    n: 'Всё море',
    t: 'Оно вспоминает себя целиком, на один миг. Урон всем врагам рядом.',
    fp: 16,
    target: 'enemy',
    area: 6,
    dmg: [6, 6],
    save: 'ref',
    level: 8,
  },
};
