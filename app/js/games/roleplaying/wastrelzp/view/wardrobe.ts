/*
 * Holds the tables of clothes and works out how an actor looks in what he wears. Outfits describe
 * how a garment is built, while the apparel table says which fields of a look an item replaces.
 * The last function starts from the actor's own look, lays the worn items over it and keeps the
 * result until the items or the base look change. The top named in the result is a key of the
 * outfits, which is how the tables meet.
 */
import type { Actor } from '../rules/actor.ts';
import type { Look, Triple3 } from '../rules/records.ts';
import { item } from '../tables/items.ts';

export interface Outfit {
  /**
   * Material of the cloth, also used by trims that keep to the garment's own stuff and by the
   * sleeves in first person.
   */
  mat: string;
  fit: number;
  /** How far down the sleeves come; 1.5 is none. */
  sleeve: number;
  /** A skirt of the coat down to this height. */
  hem?: number;
  /**
   * Given only together with a hem in the table below.
   */
  flare?: number;
  open?: boolean;
  legs?: string;
  boots?: Triple3;
  belt?: Triple3;
  collar?: boolean;
  /** What is sewn on it: a name in `trim.ts`. */
  trim?: string;
  /** Sleeves of a shirt that show under it. */
  under?: Triple3;
  armor?: boolean;
}
/**
 * The extras are spread last, so they would win over the three fixed values if they named the same
 * field.
 */
const outfit = (mat: string, fit: number, sleeve: number, more: Partial<Outfit> = {}): Outfit => ({
  mat,
  fit,
  sleeve,
  ...more,
});
/**
 * The keys are the values of top in a look. The first-person hands fall back to shirt for a name
 * that is not here, so that entry has to stay.
 */
export const OUTFITS: Readonly<Record<string, Outfit>> = {
  shirt: outfit('cloth', 0.007, 1.22, { collar: true, trim: 'shirt' }),
  checked: outfit('checked', 0.008, 0.97, { collar: true, trim: 'shirt' }),
  telnik: outfit('striped', 0.006, 0.97),
  vyshivanka: outfit('embroidery', 0.01, 0.96, { belt: [150, 40, 44] }),
  sweater: outfit('knit', 0.012, 0.96, { trim: 'sweater' }),
  track: outfit('cloth', 0.011, 0.95, { legs: 'track', collar: true, trim: 'track' }),
  jacket: outfit('leather', 0.018, 0.95, { collar: true, trim: 'jacket' }),
  pidzhak: outfit('cloth', 0.016, 0.95, { hem: 0.84, flare: 0.004, trim: 'lapels' }),
  vest: outfit('canvas', 0.018, 1.5, { belt: [70, 60, 48], trim: 'vest', under: [176, 166, 146] }),
  vatnik: outfit('canvas', 0.026, 0.95, { hem: 0.82, flare: 0.01, collar: true, trim: 'quilt' }),
  coat: outfit('cloth', 0.022, 0.95, {
    hem: 0.46,
    flare: 0.05,
    belt: [70, 54, 38],
    collar: true,
    boots: [34, 30, 28],
    trim: 'coat',
  }),
  zhupan: outfit('cloth', 0.018, 0.95, {
    hem: 0.5,
    flare: 0.06,
    belt: [196, 160, 60],
    boots: [120, 40, 36],
    collar: true,
    trim: 'braid',
  }),
  labcoat: outfit('cloth', 0.015, 0.95, { hem: 0.52, flare: 0.03, trim: 'lapels' }),
  halat: outfit('knit', 0.02, 0.96, { hem: 0.4, flare: 0.04, belt: [120, 110, 130], trim: 'robe' }),
  dress: outfit('cloth', 0.007, 1.28, { hem: 0.42, flare: 0.09, legs: 'bare', trim: 'dress' }),
  sarafan: outfit('checked', 0.008, 1.2, { hem: 0.26, flare: 0.12, legs: 'bare', belt: [190, 80, 60] }),
  apron: outfit('cloth', 0.01, 1.2, { trim: 'apron', hem: 0.5, flare: 0.06, legs: 'bare' }),
  overall: outfit('canvas', 0.013, 0.96, { trim: 'overall', boots: [40, 36, 32] }),
  ozk: outfit('rubber', 0.026, 0.95, { legs: 'ozk', hem: 0.78, flare: 0.02, boots: [60, 66, 52], trim: 'jacket' }),
  armor: outfit('robotPaint', 0.03, 0.95, { legs: 'armor', armor: true, boots: [60, 60, 62] }),
};
export const SKINS: readonly Triple3[] = [
  [206, 162, 134],
  [218, 178, 150],
  [190, 142, 112],
  [170, 124, 96],
  [224, 186, 162],
];

/** What a worn thing changes of somebody's look. */
export const APPAREL_LOOK: Readonly<Record<string, Partial<Look>>> = {
  telnik: { top: 'telnik', topCol: [130, 130, 132] },
  rubaha: { top: 'checked', topCol: [160, 110, 84] },
  vyshivanka: { top: 'vyshivanka', topCol: [134, 132, 128] },
  pidzhak: { top: 'pidzhak', topCol: [82, 78, 84] },
  olimpiika: { top: 'track', topCol: [70, 90, 150], legsCol: [60, 76, 130] },
  vatnik: { top: 'vatnik', topCol: [104, 106, 92] },
  kozhanka: { top: 'jacket', topCol: [64, 54, 48] },
  shinel: { top: 'coat', topCol: [124, 118, 104] },
  zhupan: { top: 'zhupan', topCol: [150, 48, 54], legs: 'sharovary' },
  specovka: { top: 'overall', topCol: [84, 100, 130] },
  labcoat: { top: 'labcoat', topCol: [136, 136, 134] },
  doktor: { top: 'labcoat', topCol: [138, 138, 136] },
  halat: { top: 'halat', topCol: [128, 92, 128] },
  kamuflyazh: { top: 'vatnik', topCol: [92, 112, 62] },
  ozk: { top: 'ozk', topCol: [104, 116, 86] },
  bronik: { top: 'vest', topCol: [94, 100, 84] },
  stalevar: { top: 'armor', topCol: [118, 104, 88] },
  zhilet: { top: 'vest', topCol: [140, 126, 92] },
  konvoi: { top: 'coat', topCol: [66, 108, 112] },
  kozhuh: { top: 'vatnik', topCol: [168, 140, 104] },
  frak: { top: 'pidzhak', topCol: [44, 42, 48] },
  plashpalatka: { top: 'coat', topCol: [110, 112, 84] },
  sportkostyum: { top: 'track', topCol: [130, 44, 56], legsCol: [120, 40, 50] },
  rybak: { top: 'ozk', topCol: [150, 130, 70] },
  kazak: { top: 'shirt', topCol: [190, 178, 150], legs: 'sharovary' },
  kepka: { hat: 'cap', hatCol: [100, 92, 80] },
  panama: { hat: 'panama', hatCol: [190, 180, 156] },
  ushanka: { hat: 'ushanka', hatCol: [96, 84, 74] },
  kaska: { hat: 'helmet', hatCol: [200, 150, 50] },
  shlem: { hat: 'helmet', hatCol: [86, 96, 76] },
  papaha: { hat: 'papaha', hatCol: [70, 62, 58] },
  kosynka: { hat: 'kerchief', hatCol: [170, 60, 60] },
  svarka: { hat: 'helmet', hatCol: [70, 70, 74], mask: 'welder' },
  bersirka: { hat: 'sailor', hatCol: [50, 56, 80] },
  gasmask: { mask: 'gas' },
  respirator: { mask: 'lepestok' },
  ochki: { mask: 'glasses' },
  chernye: { mask: 'shades' },
  monokl: { mask: 'loupe' },
  plavat: { mask: 'swim' },
};

interface Dressed {
  /**
   * The worn ids joined in slot order; with the base it decides whether the kept look still holds.
   */
  ids: string;
  base: Look;
  look: Look;
}
/**
 * Weak keys let an entry go together with its actor, so nothing has to be removed by hand.
 */
const dressed = new WeakMap<Actor, Dressed>();
/** Somebody's look under what he wears. */
export function dressedLook(actor: Actor): Look | null {
  const base = actor.look;
  if (!base) return null;
  // The order matters, as later slots win. With svarka on the head and gasmask on the eyes, the
  // mask is first welder and then gas.
  const worn = (['body', 'head', 'eyes'] as const).map((slot) => actor.equip[slot]?.id ?? '');
  const ids = worn.join('|');
  const known = dressed.get(actor);
  // The base is compared by identity, so a look changed in place is not noticed while the same
  // things are worn. The same object is handed out each time, and callers must not write to it.
  if (known?.ids === ids && known.base === base) return known.look;
  // A copy, so that clothes never alter the actor's own look and taking them off brings it back.
  // It is shallow: the colour arrays are shared with the base and the table.
  const look: Look = { ...base };
  // An item without an entry changes nothing, because Object.assign skips undefined.
  for (const id of worn) Object.assign(look, APPAREL_LOOK[item(id)?.model ?? '']);
  dressed.set(actor, { ids, base, look });
  return look;
}
