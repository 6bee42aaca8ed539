/*
 * Turns short descriptions of floor opponents into full fighter definitions. A caller asks goonDef
 * for a kind: the cache answers first, then the table is tried, and a key missing from the table
 * is handed to bossOf, which derives a boss from a roster fighter. For a table entry, the move
 * string is parsed into ids, the shared move list is filtered by them and the result is compiled.
 * The finished definition stays in the cache, so later requests for the same kind get the same
 * object.
 */
import { ROSTER } from '../roster/roster.ts';
import { COMMON } from './common-moves.ts';
import type { FighterDef, Look } from './definition.ts';
import { compileMoves } from './moves.ts';

interface Kind {
  name: string;
  hp: number;
  score: number;
  /**
   * Not copied into the fighter definition; goonLevel reads it straight from the table.
   */
  level: number;
  /** The few moves that he has. */
  moves: string;
  look: Look;
  /**
   * Spread last when the definition is built, so whatever stands here wins over the defaults, such
   * as the voice 'm1'.
   */
  more?: Partial<FighterDef>;
}

/** Who works on the floors. */
export const GOONS: Readonly<Record<string, Kind>> = {
  trainee: {
    name: 'Стажёр',
    hp: 16,
    score: 100,
    level: 1,
    moves: '1 2 d+1',
    look: {
      top: '#c8d0d8',
      pants: '#4a5058',
      sleeves: true,
      cut: 'mop tie',
      cloth: 'collar',
      face: 'wide freckles',
      accent: '#3a6aa8',
      hair: '#c88a4a',
    },
    more: { walk: 0.9, stance: 'soldier', voice: 'm3' },
  },
  porter: {
    name: 'Вахтёр',
    hp: 30,
    score: 150,
    level: 2,
    moves: '1 1,2 2 b+2 3',
    look: {
      top: '#3a4a6a',
      pants: '#26304a',
      sleeves: 'long',
      cut: 'balding cap moustache',
      cloth: 'double',
      face: 'old grim',
      accent: '#2a3856',
      hair: '#8a8a8a',
      trim: '#d0b050',
    },
    more: { walk: 0.8, stance: 'postal', voice: 'old' },
  },
  courier: {
    name: 'Курьер',
    hp: 20,
    score: 160,
    level: 2,
    moves: 'f+3 f,f+3 3 u+3',
    look: {
      top: '#f0a018',
      pants: '#303034',
      shorts: true,
      sleeves: true,
      cut: 'short headband bag',
      cloth: 'zip',
      face: 'narrow smile',
      accent: '#1c1c20',
      belt: '#c02c20',
    },
    more: { walk: 1.5, run: 1.3, stance: 'kicker', voice: 'm3' },
  },
  clerk: {
    name: 'Бухгалтер',
    hp: 34,
    score: 200,
    level: 3,
    moves: '1 b+1 df+1 df+1,2 d+2',
    look: {
      top: '#7a6a8a',
      pants: '#3a3444',
      sleeves: 'long',
      cut: 'bun glasses miniskirt',
      cloth: 'buttons collar',
      face: 'f narrow grim',
      hair: '#4a3a34',
      accent: '#c0a040',
    },
    more: { stance: 'chess', voice: 'w1' },
  },
  personnel: {
    name: 'Кадровик',
    hp: 30,
    score: 220,
    level: 3,
    moves: '1+3 2+4 d+1 1+2',
    look: {
      top: '#4a3428',
      pants: '#2c2420',
      sleeves: 'long',
      cut: 'parting tie',
      cloth: 'lapels',
      face: 'smile narrow',
      accent: '#b02828',
    },
    more: { walk: 1.1, stance: 'wrestler', voice: 'm5' },
  },
  plumber: {
    name: 'Сантехник',
    hp: 38,
    score: 210,
    level: 2,
    moves: 'd+3 d+4 db+3 db+4 2',
    look: {
      top: '#d8d0b8',
      pants: '#2c5a8a',
      sleeves: true,
      cut: 'crew wrench',
      cloth: 'overall',
      face: 'stubble bushy',
      accent: '#a02c20',
    },
    more: { body: { belly: 1.3, bulk: 1.08 }, stance: 'lift', voice: 'm2' },
  },
  canteen: {
    name: 'Буфетчица',
    hp: 52,
    score: 260,
    level: 2,
    moves: '2 f+2 b+2 1+2',
    look: {
      top: '#f0d0d8',
      pants: '#a04860',
      sleeves: true,
      cut: 'curly apron skirt',
      cloth: 'apron',
      face: 'f bushy lips',
      accent: '#f4f4f0',
      hair: '#e0a040',
      lip: '#d02840',
    },
    more: {
      body: { bulk: 1.2, bust: 1.1, belly: 1.25, seat: 1.15 },
      walk: 0.75,
      weight: 1.15,
      stance: 'cook',
      voice: 'w3',
    },
  },
  counter: {
    name: 'Счётчик',
    hp: 26,
    score: 190,
    level: 3,
    moves: '1 1,1 1,2 1,2,3 f,f+1',
    look: {
      top: '#2a6a5a',
      pants: '#1c3a34',
      sleeves: 'long',
      cut: 'crew shades',
      cloth: 'number',
      face: 'grim',
      accent: '#f0f0e0',
      trim: '#f0f0e0',
    },
    more: { stance: 'boxer', voice: 'm1' },
  },
  inspector: {
    name: 'Инспектор',
    hp: 40,
    score: 320,
    level: 4,
    moves: '1 2 4 b+4 df+2 f+4 3',
    look: {
      top: '#54584a',
      pants: '#34382e',
      sleeves: 'long',
      cut: 'parting coat glasses beret',
      cloth: 'double',
      face: 'narrow angry',
      accent: '#34382e',
    },
    more: { stance: 'fencer', voice: 'm5' },
  },
  bell: {
    name: 'Звонарь',
    hp: 24,
    score: 240,
    level: 2,
    moves: '3+4 u+3 air 4',
    look: {
      top: '#8a5a1c',
      pants: '#4a3418',
      sleeves: 'long',
      cut: 'long headband',
      cloth: 'star',
      face: 'wide',
      accent: '#e8c040',
      hair: '#3a2418',
    },
    more: { walk: 1.2, jump: 1.1, stance: 'drunk', voice: 'm3' },
  },
  storekeeper: {
    name: 'Завхоз',
    hp: 74,
    score: 420,
    level: 3,
    moves: '2 f+2 1+2 1+3 df+2 f,f+2',
    look: {
      top: '#5a5a5a',
      pants: '#3a3a3a',
      sleeves: true,
      cut: 'balding beard pads',
      cloth: 'braces ribs',
      face: 'bushy angry',
      accent: '#c87820',
    },
    more: {
      body: { bulk: 1.3, size: 1.12, belly: 1.2, chest: 1.2 },
      weight: 1.2,
      walk: 0.8,
      stance: 'statue',
      voice: 'm4',
    },
  },
  night: {
    name: 'Ночная смена',
    hp: 44,
    score: 360,
    level: 4,
    moves: '4 b+3 ss 3 ss 4 d+4 f+3 2,1',
    look: {
      top: '#14141c',
      pants: '#14141c',
      sleeves: 'long',
      cut: 'tail headband sash',
      cloth: 'kimono',
      face: 'f mask narrow',
      accent: '#6a2c8a',
      skin: '#d0b0a0',
      trim: '#6a2c8a',
    },
    more: { walk: 1.25, ss: 1.3, stance: 'dancer', voice: 'w2' },
  },
};
/**
 * In the order in which the table is written. The bosses are not among them, as they have no entry
 * there.
 */
export const GOON_KINDS = Object.keys(GOONS);

/**
 * Knows one key by name, 'strazh5'. Whatever else arrives here becomes the genzo boss, so a
 * misspelt kind gives a boss with 190 hp and not an error.
 */
function bossOf(kind: string): FighterDef {
  if (kind === 'strazh5') {
    // The assertion relies on the roster holding this id; without it, the spreads below would
    // quietly yield a fighter with most fields absent.
    const strazh = ROSTER.find(({ id }) => id === 'strazh')!;
    // A new object, so that the recolouring does not reach the look of the roster fighter. Colours
    // that are not named here stay as they were.
    const look: Look = {
      ...strazh.look,
      top: '#7a5a3a',
      pants: '#5a4028',
      skin: '#6a4a30',
      accent: '#ffb020',
      eye: '#ffb020',
    };
    // The roster entry comes first and the fields after it override it. Setting compiled to null
    // drops whatever the spread brought along, and costumes holds just the recoloured look, so no
    // roster costume can bring the old colours back.
    return {
      ...strazh,
      id: 'f_strazh5',
      name: 'Страж-5',
      short: 'СТРАЖ-5',
      hp: 160,
      boss: true,
      score: 3000,
      compiled: null,
      look,
      costumes: [look],
    };
  }
  // Keeps the id, name and look of the roster entry; hp, boss and score are replaced.
  return { ...ROSTER.find(({ id }) => id === 'genzo')!, hp: 190, boss: true, score: 5000 };
}

/**
 * One definition per kind, shared by everybody who asks. A change made to a returned object is
 * seen by all later callers.
 */
const made = new Map<string, FighterDef>();
/** Somebody who works on one of the floors. */
export function goonDef(kind: string): FighterDef {
  let def = made.get(kind);
  if (def) return def;
  const goon = GOONS[kind];
  // Both branches set def, so bosses are cached in the same way as table entries.
  if (!goon) def = bossOf(kind);
  else {
    const { name, hp, score, moves, look, more } = goon;
    // Ids are split at blanks, but 'ss 3' and 'air 4' contain one themselves. It is turned into an
    // underscore before the split and back afterwards: 'b+3 ss 3 ss 4' becomes 'b+3 ss_3 ss_4' and
    // then the three ids 'b+3', 'ss 3' and 'ss 4'. A new prefix with a blank has to be added to
    // the pattern.
    const known = new Set(
      moves
        .replace(/(ss|air) /g, '$1_')
        .split(' ')
        .map((id) => id.replace('_', ' ')),
    );
    // The moves come out in the order of COMMON, not in that of the string, and an id that COMMON
    // lacks adds nothing.
    const own = COMMON.filter(({ id }) => known.has(id));
    def = {
      id: `f_${kind}`,
      name,
      short: name.toUpperCase(),
      en: name,
      bio: '',
      hp,
      score,
      moves: own,
      compiled: compileMoves(own, []),
      stage: 'gate',
      voice: 'm1',
      look,
      costumes: [look],
      ...more,
    };
  }
  made.set(kind, def);
  return def;
}
/**
 * Kinds outside the table, the bosses among them, count as 4, as high as the hardest entries in
 * it.
 */
export const goonLevel = (kind: string): number => GOONS[kind]?.level ?? 4;
