/*
 * Holds the wardrobe, the hair, the colours and the heights for lying and sitting, and makes a
 * random but plausible look out of them. `makeLook` draws from the rng, asks `hairsFor` which hair
 * suits the gender and age, builds each outfit through `outfit`, and lets `base` override the
 * result. The tables are keyed by plain strings, and `outfit` looks up sleeves by the key of the
 * top. The two height tables use furniture keys; a sofa is in both, because people lie on it
 * slightly higher than they sit.
 */
import { type Age, ageIdx, type Gender, type Rng } from '../rules/core.ts';

export interface Outfit {
  top: string;
  tc: string;
  bottom: string;
  bc: string;
  shoes: string;
  /** 0 short, 1 long. */
  sleeves: number;
  tie?: string;
  hat?: string;
}

/**
 * The order is that of the list only; the union type of these words is what limits the keys of
 * `Look.outfits`.
 */
const OUTFIT_KINDS = ['everyday', 'formal', 'sleep', 'athletic', 'swim', 'work'] as const;
export const OUTFIT_NAMES: Readonly<Record<string, string>> = {
  everyday: 'На каждый день',
  formal: 'На выход',
  sleep: 'Спать',
  athletic: 'Бегать',
  swim: 'Плавать',
  work: 'На работу',
};

/**
 * A complete appearance. `makeLook` fills every field, while `Partial<Look>` is used where only
 * some traits are fixed in advance.
 */
export interface Look {
  skin: string;
  hair: string;
  hairColor: string;
  eyes: string;
  /**
   * A whole number drawn by rng.int(0, 3), unlike nose, mouth and jaw, which are fractions.
   */
  brows: number;
  nose: number;
  mouth: number;
  jaw: number;
  beard: string;
  glasses: string;
  fat: number;
  fit: number;
  /**
   * Partial on purpose: `makeLook` fills five of the six kinds and leaves out `work`, so readers
   * must expect undefined.
   */
  outfits: Partial<Record<(typeof OUTFIT_KINDS)[number], Outfit>>;
}

/**
 * `makeLook` draws from the first five only. The last two can come in through `base`, and a new
 * entry placed early would push another one out of the draw.
 */
export const SKINS = ['#f6d7c0', '#f0c8a8', '#e4b48e', '#d29c74', '#b87d56', '#94603e', '#6e442c'] as const;
/**
 * Position carries meaning: `makeLook` gives elders the entries from index 6 on and everybody else
 * the six before them. Insert a new colour before the two greys and that boundary has to move too.
 */
export const HAIR_COLORS = [
  '#241a16',
  '#4a2e1c',
  '#7a4a28',
  '#b07a3c',
  '#e0bc74',
  '#a8452a',
  '#8a8a8e',
  '#d8d8dc',
] as const;
export const EYES = ['#4a6a9a', '#5a7a4a', '#6a4a2c', '#3a2a20', '#7a8a90'] as const;
export const CLOTHES = [
  '#b83a3a',
  '#3a6ab8',
  '#4a8a4a',
  '#e8b840',
  '#6a4a8a',
  '#e89ab8',
  '#3a3a40',
  '#c87a3a',
  '#f0ece4',
  '#2a8a8a',
  '#8a5a3a',
  '#9ab0c8',
] as const;

type Who = 'm' | 'f' | 'u';
/** Heads of hair: for whom they are, and what they are called. */
export const HAIRS: Readonly<Record<string, readonly [who: Who, name: string]>> = {
  short: ['u', 'Коротко'],
  crew: ['m', 'Ёжик'],
  side: ['m', 'Пробор набок'],
  slick: ['m', 'Зализано'],
  curly_short: ['u', 'Кудри коротко'],
  afro: ['u', 'Облако'],
  bald: ['m', 'Ничего'],
  crown: ['m', 'Венчик'],
  comb_over: ['m', 'Начёс через поле'],
  quiff: ['m', 'Кок'],
  mullet: ['m', 'Спереди работа, сзади праздник'],
  long_m: ['m', 'До плеч'],
  tail_m: ['m', 'Хвостик'],
  mohawk: ['u', 'Гребень'],
  bowl: ['u', 'Под горшок'],
  spikes: ['m', 'Иглы'],
  wave_m: ['m', 'Волна'],
  beret_hair: ['m', 'Как у художника'],
  widow: ['m', 'Мысом'],
  shaggy: ['u', 'Как проснулся'],
  bob: ['f', 'Каре'],
  bob_bangs: ['f', 'Каре с чёлкой'],
  long: ['f', 'Длинные'],
  long_wavy: ['f', 'Длинные волной'],
  long_curly: ['f', 'Кудри до лопаток'],
  tail: ['f', 'Хвост'],
  tail_high: ['f', 'Хвост высоко'],
  tails: ['f', 'Два хвостика'],
  braid: ['f', 'Коса'],
  braids: ['f', 'Две косы'],
  crown_braid: ['f', 'Коса вокруг головы'],
  bun: ['f', 'Пучок'],
  bun_high: ['f', 'Дулька'],
  beehive: ['f', 'Башня'],
  pixie: ['f', 'Почти мальчик'],
  perm: ['f', 'Химия'],
  curlers: ['f', 'Бигуди. Навсегда'],
  scarf: ['f', 'Под косынкой'],
  flip: ['f', 'Концы наружу'],
  fluff: ['u', 'Пушок'],
};
/**
 * Taken once from HAIRS when the module loads, in the order written there.
 */
const HAIR_KEYS = Object.keys(HAIRS);
export const hairsFor = (gender: Gender, age: Age): string[] => {
  // The smallest get a fixed list and skip the filter. This is also the only way to `fluff`, which
  // the filter below refuses although its 'u' would let it pass for everybody.
  if (ageIdx(age) < 2) return ['fluff', 'short', 'curly_short', ...(gender === 'f' ? ['tails', 'bun_high'] : [])];
  // The two sets change places at age index 5. At 4 a `mohawk` is allowed and `bald` is not; at 5
  // it is the other way round, so no age can draw from both.
  const old = new Set(['bald', 'crown', 'comb_over', 'curlers', 'beehive', 'scarf', 'widow']);
  const young = new Set(['tails', 'braids', 'mohawk', 'spikes', 'bowl']);
  return HAIR_KEYS.filter((key) => {
    const [who] = HAIRS[key]!;
    if (key === 'fluff' || (who !== 'u' && who !== gender)) return false;
    return !(old.has(key) && ageIdx(age) < 5) && !(young.has(key) && ageIdx(age) > 4);
  });
};

/**
 * Name first, then who, then sleeves. HAIRS has who before the name, so do not copy a row from one
 * table to the other. `outfit` reads the sleeves by index 2.
 */
export const TOPS: Readonly<Record<string, readonly [name: string, who: Who, sleeves: number]>> = {
  tshirt: ['Футболка', 'u', 0],
  shirt: ['Рубашка', 'u', 1],
  polo: ['Рубашка поло', 'u', 0],
  sweater: ['Свитер', 'u', 1],
  vest: ['Свитер с жилеткой', 'u', 1],
  hoodie: ['Кофта с капюшоном', 'u', 1],
  jacket: ['Пиджак', 'u', 1],
  blouse: ['Блузка', 'f', 1],
  dress: ['Платье', 'f', 0],
  gown: ['Платье в пол', 'f', 0],
  robe: ['Халат', 'u', 1],
  tank: ['Майка', 'u', 0],
  apron: ['Фартук поверх всего', 'u', 1],
  swimsuit: ['Купальник', 'f', 0],
  none: ['Ничего', 'm', 0],
};
export const BOTTOMS: Readonly<Record<string, readonly [name: string, who: Who]>> = {
  jeans: ['Джинсы', 'u'],
  trousers: ['Брюки', 'u'],
  shorts: ['Шорты', 'u'],
  skirt: ['Юбка', 'f'],
  skirt_long: ['Юбка в пол', 'f'],
  sweatpants: ['Треники', 'u'],
  pyjamas: ['Пижамные', 'u'],
  trunks: ['Плавки', 'm'],
};
export const BEARDS = ['', 'stubble', 'moustache', 'goatee', 'full', 'long'] as const;
export const GLASSES = ['', 'round', 'square', 'sun'] as const;

/**
 * Sleeves follow from the top: `shirt` gives 1, `dress` 0, and a key that TOPS lacks falls back to
 * 0. `more` comes last, so it can add a tie or overrule the sleeves.
 */
const outfit = (
  top: string,
  tc: string,
  bottom: string,
  bc: string,
  shoes = '#3a2a1a',
  more: Partial<Outfit> = {},
): Outfit => ({
  top,
  tc,
  bottom,
  bc,
  shoes,
  sleeves: TOPS[top]?.[2] ?? 0,
  ...more,
});

/** How somebody looks whom chance has made; children take after `base`. */
export function makeLook(rng: Rng, gender: Gender, age: Age, base?: Partial<Look>): Look {
  const isOld = age === 'elder';
  const dark = ['#2c3a5a', '#3a3a40', '#4a4038', '#6a5a48', '#2a4a4a'];
  // Two independent draws that may give the same colour. `one` also settles the pastel of the baby
  // clothes: '#e89ab8' has index 5, and 5 % 4 picks the second pastel, '#d8e6f4'.
  const [one, two] = [rng.pick(CLOTHES), rng.pick(CLOTHES)];
  const isF = gender === 'f';
  const everyday = rng.pick(
    isF
      ? ['tshirt', 'blouse', 'sweater', 'dress', 'shirt', 'vest']
      : ['tshirt', 'shirt', 'polo', 'sweater', 'vest', 'hoodie'],
  );
  // The smallest wear what somebody has knitted for them.
  const soft = ['#f2d8dc', '#d8e6f4', '#e4f0d4', '#f6ecc4'][CLOTHES.indexOf(one) % 4]!;
  // A repeated entry is a weight. Jeans fill two of four slots for men, and from age index 4 on
  // trousers fill the other two.
  const bottom = isF
    ? rng.pick(['jeans', 'skirt', 'trousers', isOld ? 'skirt_long' : 'shorts'])
    : rng.pick(['jeans', 'trousers', 'jeans', ageIdx(age) < 4 ? 'shorts' : 'trousers']);
  // `base` is spread last and one level deep. The draws for overridden fields are still made, so a
  // base does not shift the later draws of the same rng.
  return {
    skin: rng.pick(SKINS.slice(0, 5)),
    hair: rng.pick(hairsFor(gender, age)),
    hairColor: isOld ? rng.pick(HAIR_COLORS.slice(6)) : rng.pick(HAIR_COLORS.slice(0, 6)),
    eyes: rng.pick(EYES),
    brows: rng.int(0, 3),
    nose: rng.range(0.2, 1),
    mouth: rng.range(0.2, 1),
    jaw: rng.range(0.2, 0.9),
    beard:
      !isF && ageIdx(age) > 3 ? rng.pick(['', '', 'stubble', 'moustache', 'goatee', 'full', isOld ? 'long' : '']) : '',
    glasses: ageIdx(age) > 1 && rng.chance(isOld ? 0.5 : 0.18) ? rng.pick(['round', 'square']) : '',
    fat: rng.range(0.1, ageIdx(age) > 4 ? 0.85 : 0.6),
    fit: rng.range(0.15, 0.8),
    outfits: {
      everyday:
        age === 'baby'
          ? outfit('sweater', soft, 'pyjamas', soft, soft)
          : outfit(everyday, one, bottom, rng.pick(dark), rng.pick(['#3a2a1a', '#f0ece4', '#5a3a2a', '#2a2a30'])),
      formal: isF
        ? outfit('gown', two, 'none', 'skin', '#2a2a30')
        : outfit('jacket', rng.pick(dark), 'trousers', rng.pick(dark), '#1c1c20', { tie: two }),
      sleep: isF
        ? outfit('robe', rng.pick(['#e8b8c8', '#b8c8e8', '#e8e0c8']), 'pyjamas', '#e8e0e8', '#c87a8a')
        : outfit('tank', '#e8e8e8', 'pyjamas', rng.pick(['#6a8ab8', '#8a6a6a', '#7a9a7a']), '#6a5a48'),
      athletic: outfit('tank', two, isF ? 'shorts' : 'sweatpants', '#3a3a48', '#f0f0f0'),
      swim: isF ? outfit('swimsuit', two, 'none', 'skin', 'skin') : outfit('none', 'skin', 'trunks', two, 'skin'),
    },
    ...base,
  };
}

/** Heights at which people lie, by kind of bed. */
export const BED_H: Readonly<Record<string, number>> = {
  bed_cot: 0.46,
  bed_single: 0.55,
  bed_iron: 0.55,
  bed_kid: 0.55,
  bed_double: 0.55,
  bed_double_old: 0.55,
  bed_double_lux: 0.59,
  bed_canopy: 0.61,
  bed_round: 0.54,
  crib: 0.38,
  crib_lux: 0.42,
  hammock: 0.56,
  sunlounger: 0.38,
  sofa: 0.46,
  sofa_long: 0.46,
  sofa_cheap: 0.46,
  sofa_floral: 0.46,
  sofa_leather: 0.46,
  sofa_lux: 0.46,
  sofa_futon: 0.45,
};
/** And those of seats, where they are not those of a chair. */
export const SEAT_H: Readonly<Record<string, number>> = {
  chair_bar: 0.7,
  chair_kid: 0.33,
  stool: 0.48,
  armchair: 0.45,
  armchair_lux: 0.45,
  armchair_granny: 0.45,
  armchair_bag: 0.34,
  armchair_egg: 0.46,
  sofa: 0.44,
  sofa_cheap: 0.44,
  sofa_floral: 0.44,
  sofa_leather: 0.44,
  sofa_lux: 0.44,
  sofa_long: 0.44,
  sofa_futon: 0.43,
  chess: 0.46,
  picnic_table: 0.46,
  chair_office: 0.48,
  chair_boss: 0.52,
  chair_throne: 0.48,
};
