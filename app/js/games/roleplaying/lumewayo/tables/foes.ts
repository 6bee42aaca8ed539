/*
 * Describes the foes: their measures, the attacks they announce on the floor, the troubles they
 * leave on a hero, and what they drop. Small helpers fill in the usual numbers, and FOES is put
 * together from them when the module loads, so the helpers and the presets for elites and bosses
 * have to stand above it. A foe points to its troubles by key, through `touch` for plain blows and
 * `leaves` for announced attacks. FOE_RT and FOE_SCALE are smaller views worked out from FOES, so
 * a number is changed only there.
 */
import type { AuraDef } from './abilities.ts';

/** What foes leave on whom they hit. Shares of `amt` are of the foe's own attack. */
export interface Trouble {
  name: string;
  about: string;
  sign: string;
  /**
   * Has the same form as the aura of an ability, but here the foe is the source, so ticks are
   * measured by its attack.
   */
  aura: AuraDef;
}
/**
 * Takes the loss as a positive share and turns the sign itself: slow(0.35, 4) gives v -0.35, which
 * is 35% off the speed for 4 seconds. A negative argument would make the hero faster.
 */
const slow = (v: number, secs: number): AuraDef => ({ k: 'stat', stat: 'moveP', v: -v, secs });
/**
 * The tick is fixed at 2 seconds, so `secs` decides the total: burn(0.3, 6) makes about three
 * ticks, 0.9 of the foe's attack together, and burn(0.2, 8) about four, 0.8 together.
 */
const burn = (amt: number, secs: number): AuraDef => ({ k: 'dot', elem: 'heat', amt, every: 2, secs });
/**
 * `satisfies` checks the form of each entry without widening the keys to string. TroubleId relies
 * on that: with a plain Record annotation it would accept any string.
 */
export const TROUBLES = {
  t_steam: { name: 'Ошпарило', about: 'жжёт. подуйте, если есть кому', sign: 'drop', aura: burn(0.3, 6) },
  t_check: { name: 'Проверка билета', about: 'стойте, где стоите', sign: 'disc', aura: { k: 'root', secs: 2.5 } },
  t_wheel: { name: 'Отдавили ногу', about: 'колёсиком. оно не нарочно', sign: 'ring', aura: slow(0.35, 4) },
  t_clip: { name: 'Скрепка', about: 'подшили к делу за край куртки', sign: 'thread', aura: slow(0.45, 4) },
  t_hug: { name: 'Объятия', about: 'не пускают. и немного не хочется', sign: 'heart', aura: { k: 'root', secs: 3 } },
  t_halt: { name: 'Стой!', about: 'послушались раньше, чем подумали', sign: 'bolt', aura: { k: 'stun', secs: 1.2 } },
  t_garland: { name: 'Гирлянда', about: 'обмотало. нарядно, но медленно', sign: 'star', aura: slow(0.5, 5) },
  t_yawn: { name: 'Зевота', about: 'заразная. всё из рук валится', sign: 'zzz', aura: { k: 'stun', secs: 1.5 } },
  t_paper: { name: 'Порез бумагой', about: 'маленький, а сколько разговоров', sign: 'leaf', aura: burn(0.2, 8) },
} as const satisfies Record<string, Trouble>;
/**
 * The exact union of the keys above, so a misspelt trouble in `touch`, `leaves` or a call of
 * leaving does not compile.
 */
export type TroubleId = keyof typeof TROUBLES;

/** What a foe paints onto the floor before it hurts. */
export interface PrepDef {
  /**
   * Decides which further fields count: `arc` comes with 'cone', `count` with 'circles'. 'all' has
   * no helper, so the two bosses that use it write the object out, with r 40.
   */
  kind: 'around' | 'cone' | 'circles' | 'all';
  name: string;
  r: number;
  arc?: number;
  count?: number;
  /** Seconds to the next one, and seconds in which one may step out. */
  every: number;
  cast: number;
  power: number;
  /** What stays on whoever did not step out. */
  leaves?: TroubleId;
  /** Only in the second half of a long fight. */
  isLate?: boolean;
}
/**
 * What one word of a drop text turns into. `chance` runs from 0 to 1, while the text counts in
 * hundredths.
 */
interface Drop {
  item: string;
  chance: number;
  /** Only for those who look for it. */
  isQuest?: boolean;
}
/**
 * One kind of foe, complete with all defaults. Entries are written through foe, which needs only
 * the name, family, shape and drop text.
 */
export interface FoeDef {
  name: string;
  family: string;
  /** The model. */
  shape: string;
  scale: number;
  /**
   * Bosses have this set as well, so whoever wants elites only must also check that isBoss is
   * false.
   */
  isElite: boolean;
  isBoss: boolean;
  /** Times what its level gives. */
  hp: number;
  atk: number;
  def: number;
  range: number;
  speed: number;
  sight: number;
  r: number;
  h: number;
  isStill: boolean;
  flees: boolean;
  /**
   * May be empty, as it is for foes that know nothing but plain blows, such as paper_fly. Several
   * entries each have their own `every`, so a boss has more than one rhythm.
   */
  preps: readonly PrepDef[];
  /** What a plain blow leaves now and then. */
  touch?: TroubleId;
  drops: readonly Drop[];
  /**
   * `id` has to be a key of FOES. It is a plain string, so the compiler does not notice when a foe
   * is renamed and its summoner is forgotten.
   */
  summons?: { id: string; every: number; count: number; lives: number; isLate?: boolean };
  /** What is said when the second half begins. */
  phase2?: string;
  leavesChest?: boolean;
  /** What it says when it notices somebody. */
  cry?: string;
}

/**
 * The numbers go by position as radius, seconds between, power and, if wanted, seconds to step
 * out. around('КИПИТ', 4, 10, 2) is a ring of radius 4 every 10 seconds, with the default 2
 * seconds of warning.
 */
const around = (name: string, r: number, every: number, power: number, cast = 2): PrepDef => ({
  kind: 'around',
  name,
  r,
  every,
  power,
  cast,
});
/**
 * `arc` stands before `cast`, so a cone with another warning time has to spell out its arc too.
 */
const cone = (name: string, r: number, every: number, power: number, arc = 0.6, cast = 2): PrepDef => ({
  kind: 'cone',
  name,
  r,
  every,
  power,
  arc,
  cast,
});
/**
 * Here the fifth number is `count` and the sixth `cast`. circles('ВОЗВРАТ ОТПРАВИТЕЛЮ', 3, 8, 2,
 * 9, 2.8) means nine circles of radius 3, every 8 seconds, power 2, with 2.8 seconds to get out.
 */
const circles = (name: string, r: number, every: number, power: number, count = 3, cast = 2.2): PrepDef => ({
  kind: 'circles',
  name,
  r,
  every,
  power,
  count,
  cast,
});

/**
 * Wraps any of the helpers above and returns a copy, so that they need no further parameter for
 * the trouble.
 */
const leaving = (leaves: TroubleId, prep: PrepDef): PrepDef => ({ ...prep, leaves });

/** `item` always for whoever looks for it, `item?40` for anybody in 40 of 100 cases. */
const drops = (text: string): Drop[] =>
  text.split(' ').map((word) => {
    // 'handle?30' falls into 'handle' and '30', 'flag' into 'flag' alone with no chance. Words are
    // parted by exactly one space: a doubled one would add a drop with an empty item.
    const [item = '', chance] = word.split('?');
    // '30' becomes 0.3 and '100' becomes 1. A word without a number becomes a quest drop with
    // chance 0.8. The test is on the text, so '?0' still counts as a number and gives an ordinary
    // drop with chance 0.
    return chance ? { item, chance: Number(chance) / 100 } : { item, chance: 0.8, isQuest: true };
  });

/**
 * `rest` goes last and may replace any default, even the parsed drops. paper_fly states hp, range
 * and speed, and keeps atk 1, sight 7.5 and height 1.5 from here. A new required field of FoeDef
 * needs a default here or the helper no longer compiles.
 */
const foe = (name: string, family: string, shape: string, found: string, rest: Partial<FoeDef> = {}): FoeDef => ({
  name,
  family,
  shape,
  scale: 1,
  isElite: false,
  isBoss: false,
  hp: 1,
  atk: 1,
  def: 1,
  range: 2.2,
  speed: 5,
  sight: 7.5,
  r: 0.5,
  h: 1.5,
  isStill: false,
  flees: false,
  preps: [],
  drops: drops(found),
  ...rest,
});
/**
 * Spread into an entry before that entry's own numbers, since the later value wins. The wardrobe
 * gets height 2.4 from here and then sets 3; with the spread behind it, the 3 would be lost.
 */
const elite = { isElite: true, hp: 24, atk: 3, r: 1, h: 2.4, sight: 8 } as const;
/**
 * Works like the elite preset but repeats nothing from it, so a change there does not reach
 * bosses. Bosses stay in place and reach 3 unless the entry says otherwise: the chandelier sets
 * range 9, the sorter raises hp from 30 to 48.
 */
const boss = {
  isElite: true,
  isBoss: true,
  hp: 30,
  atk: 2.8,
  r: 1.9,
  h: 4,
  sight: 12,
  isStill: true,
  range: 3,
} as const;

/**
 * The keys are the ids by which summons refer to foes. Preps marked isLate and the phase2 line
 * belong together: the three bosses have both, and no other foe has either. To put isLate on a
 * prep from a helper, the sorter spreads the result into a new object.
 */
export const FOES: Readonly<Record<string, FoeDef>> = {
  kettle_tin: foe('Чайник ничей', 'kettle', 'foe_kettle', 'lid whistle', {
    touch: 't_steam',
    hp: 0.55,
    atk: 0.12,
    scale: 0.75,
    sight: 1,
    speed: 3.5,
    h: 1,
    cry: 'ПШ-Ш-Ш.',
  }),
  dash_pup: foe('Дашкин младший', 'dashkin', 'foe_dash', 'flag handle?30 mitten?15 lost_sock?10', {
    hp: 0.75,
    atk: 0.6,
    scale: 0.8,
    speed: 5.5,
    flees: true,
    h: 1.2,
    sight: 4.5,
    cry: 'моё! а чьё?',
  }),
  clerk_punch: foe('Компостер', 'clerk', 'foe_clerk', 'ticket confetti?40 spring?15', {
    atk: 0.85,
    speed: 4,
    preps: [leaving('t_check', cone('КОНТРОЛЬ', 5, 11, 1.8))],
    cry: 'ПРЕДЪЯВИТЕ.',
  }),
  dash_cart: foe('Дашкин с тележкой', 'dashkin', 'foe_dash', 'blanket price_tag handle?35 castor?20', {
    touch: 't_wheel',
    hp: 1.1,
    speed: 6,
    flees: true,
    cry: 'я только подержать!',
  }),
  kettle_urn: foe('Титан', 'kettle', 'foe_kettle', 'gasket scale_stone?40 tap?20 jar?12', {
    touch: 't_steam',
    hp: 1.35,
    scale: 1.25,
    speed: 3.6,
    h: 1.8,
    preps: [leaving('t_steam', around('КИПИТ', 4, 10, 2))],
    cry: 'ВОДА ГОТОВА.',
  }),
  paper_fly: foe('Накладная', 'paper', 'foe_paper', 'invoice receipt clip?35 blot?20 postcard?12', {
    touch: 't_clip',
    hp: 0.75,
    range: 9,
    speed: 5.5,
    cry: 'Подпись. Ещё подпись.',
  }),
  coat_duffel: foe('Ватник', 'coat', 'foe_coat', 'tag_warm lining?30 pocket_sand?25 old_photo?12', {
    touch: 't_hug',
    hp: 1.25,
    atk: 0.9,
    h: 1.8,
    preps: [leaving('t_hug', cone('ОБЪЯТИЯ', 5, 12, 2, 0.8))],
    cry: 'хозяин?.. нет',
  }),
  clerk_guard: foe('Контролёр старой службы', 'clerk', 'foe_clerk', 'badge spring?30 confetti?20 broken_watch?10', {
    touch: 't_halt',
    hp: 1.2,
    scale: 1.15,
    h: 1.8,
    preps: [leaving('t_check', cone('ШТРАФ', 6, 10, 2.1))],
    cry: 'ВАШ БИЛЕТ СТАРОГО ОБРАЗЦА.',
  }),
  spider_lamp: foe('Люстровый паук', 'spider', 'foe_spider', 'bulb pendant?30 cobweb?25 choir_note?10', {
    touch: 't_garland',
    speed: 6,
    range: 8,
    preps: [leaving('t_garland', circles('ГИРЛЯНДА', 2.2, 12, 1.9))],
    cry: 'дзынь',
  }),
  dash_porter: foe('Дашкин-носильщик', 'dashkin', 'foe_dash', 'waybill ear_size handle?30 castor?25 umbrella_rib?12', {
    hp: 1.2,
    scale: 1.2,
    h: 1.8,
    speed: 6,
    flees: true,
    cry: 'занято! несу!',
  }),
  coat_fur: foe('Шуба баронессы', 'coat', 'foe_coat', 'button lining?30 moth?30', {
    hp: 1.4,
    scale: 1.2,
    h: 2,
    preps: [leaving('t_hug', around('ЗАПАХНУЛАСЬ', 4.5, 11, 2.1))],
    cry: 'вы не баронесса',
  }),
  guard_helm: foe('Караульный шлем', 'guard', 'foe_clerk', 'helmet plume?30 spring?25 tin_medal?10', {
    touch: 't_halt',
    hp: 1.3,
    def: 2,
    h: 1.8,
    preps: [leaving('t_halt', cone('СТОЙ', 6, 10, 2.2, 0.5))],
    cry: 'СТОЙ!',
  }),
  sleeper_pale: foe('Попутчик', 'sleeper', 'foe_sleeper', 'dream sheet?30 sand_eye?25 chess_horse?10', {
    touch: 't_yawn',
    range: 10,
    speed: 4,
    preps: [leaving('t_yawn', circles('ПРИСНИЛОСЬ', 2.4, 11, 2))],
    cry: 'это какая станция?',
  }),
  sleeper_deep: foe('Проспавший', 'sleeper', 'foe_sleeper', 'pillow sheet?30 sand_eye?30 sock_note?12', {
    touch: 't_yawn',
    hp: 1.25,
    scale: 1.2,
    range: 10,
    speed: 4.2,
    preps: [leaving('t_yawn', around('ЗЕВАЕТ', 5, 10, 2.1))],
    cry: 'ещё пять минут',
  }),
  paper_swarm: foe('Дело в трёх экземплярах', 'paper', 'foe_paper', 'folder clip?35 blot?30 stamp_dry?12', {
    touch: 't_clip',
    hp: 1.1,
    scale: 1.3,
    range: 9,
    preps: [leaving('t_paper', circles('ПРИЛОЖЕНИЕ', 2, 10, 1.8, 4))],
    cry: 'Копия верна.',
  }),
  hatch: foe('Вылупок', 'egg', 'foe_hatch', 'shell fluff?40 warm_stone?20 baby_shoe?8', {
    hp: 0.9,
    speed: 6.5,
    h: 1,
    preps: [around('ПИЩИТ', 3.5, 12, 1.6)],
    cry: 'мам?',
  }),

  trolley: foe('Тележка без тормозов', 'trolley', 'elite_trolley', 'brake castor?90', {
    touch: 't_wheel',
    ...elite,
    speed: 7,
    preps: [leaving('t_wheel', cone('РАЗГОНЯЕТСЯ', 9, 9, 2, 0.35)), around('РАЗВОРОТ', 5, 9, 1.8)],
    cry: 'СКРИ-И-ИП',
  }),
  samovar: foe('Самовар-старшина', 'kettle', 'elite_samovar', 'string tap?90', {
    ...elite,
    speed: 4,
    preps: [leaving('t_steam', around('ПАР', 6, 10, 2.1)), circles('ПО СТАКАНЧИКУ', 2.5, 9, 2, 4)],
    cry: 'КТО ВЗЯЛ ЛОЖКУ?',
  }),
  wardrobe: foe('Шкаф', 'coat', 'elite_wardrobe', 'hanger moth?90', {
    ...elite,
    h: 3,
    speed: 3.8,
    preps: [cone('ДВЕРЦА', 7, 8, 2.1, 0.9), leaving('t_hug', around('ХЛОПАЕТ', 5, 10, 2))],
    summons: { id: 'coat_duffel', every: 22, count: 1, lives: 30 },
    cry: 'ЗАНЯТО.',
  }),
  conductor: foe('Проводник без поезда', 'sleeper', 'elite_conductor', 'timetable plume?50 sheet?90', {
    ...elite,
    range: 9,
    preps: [cone('ОТПРАВЛЕНИЕ', 10, 9, 2.2, 0.4), leaving('t_check', circles('СТОЯНКА', 3, 9, 2, 5))],
    cry: 'ПОСАДКА ОКОНЧЕНА. ТРИ ГОДА НАЗАД.',
  }),

  sorter: foe('Сортировочная машина', 'machine', 'boss_sorter', 'sorter_core spring?100 castor?100', {
    ...boss,
    hp: 48,
    preps: [
      cone('ПОСЫЛКА', 12, 9, 2, 0.45),
      leaving('t_paper', circles('ШТЕМПЕЛЬ', 2.8, 9, 2, 5)),
      leaving('t_wheel', around('ЛЕНТА', 7, 10, 2)),
      { ...circles('ВОЗВРАТ ОТПРАВИТЕЛЮ', 3, 8, 2, 9, 2.8), isLate: true },
    ],
    summons: { id: 'paper_fly', every: 26, count: 2, lives: 25 },
    phase2: 'ПЕРЕГРУЗКА. СОРТИРУЮ ВСЁ.',
    cry: 'ОТПРАВИТЕЛЬ НЕ УКАЗАН.',
  }),
  chandelier: foe('Большая Люстра', 'spider', 'boss_chandelier', 'crystal pendant?100 cobweb?100', {
    ...boss,
    hp: 40,
    range: 9,
    preps: [
      circles('ХРУСТАЛЬ', 2.6, 8, 2, 6),
      leaving('t_garland', around('РАСКАЧАЛАСЬ', 8, 10, 2.2, 2.4)),
      cone('ЛУЧ', 14, 9, 2.1, 0.3),
      { kind: 'all', name: 'ВСЕ ТАНЦУЮТ', r: 40, every: 11, cast: 3, power: 0.8, isLate: true },
    ],
    summons: { id: 'spider_lamp', every: 28, count: 2, lives: 30 },
    phase2: 'дзынь. дзынь. ДЗЫНЬ',
    cry: 'дзы-ы-ынь',
  }),
  incubator: foe('Инкубатор', 'egg', 'boss_incubator', 'warm_stone?100 fluff?100', {
    ...boss,
    hp: 44,
    r: 2.6,
    h: 5,
    preps: [
      around('ПОДОГРЕВ', 9, 9, 2, 2.6),
      circles('ЛОТКИ', 2.8, 9, 2, 6),
      leaving('t_steam', cone('ПАР', 14, 9, 2.1, 0.5)),
      { kind: 'all', name: 'ПОЛНОЕ ТЕПЛО', r: 40, every: 12, cast: 3, power: 1.1, isLate: true },
    ],
    summons: { id: 'hatch', every: 20, count: 2, lives: 24 },
    phase2: 'ТЕМПЕРАТУРА ПАДАЕТ. ЯЙЦО НЕ ОТДАМ.',
    leavesChest: true,
    cry: 'ПОСТОРОННИМ ХОЛОДНО.',
  }),
};
/**
 * Just reach and pace by foe id, defaults already filled in: kettle_tin names no range and so
 * appears with 2.2 and 3.5. It is computed once at load and must stay below FOES.
 */
export const FOE_RT: Readonly<Record<string, { range: number; speed: number }>> = Object.fromEntries(
  Object.entries(FOES).map(([id, { range, speed }]) => [id, { range, speed }]),
);
/**
 * The drawn size by foe id. Foes that set no scale appear with 1, which includes elites and
 * bosses, as their presets change `r` and `h` but not `scale`.
 */
export const FOE_SCALE: Readonly<Record<string, number>> = Object.fromEntries(
  Object.entries(FOES).map(([id, { scale }]) => [id, scale]),
);
