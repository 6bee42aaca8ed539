/*
 * A fixed table of who trades and on what terms. Each entry sets price factors beside the goods he
 * keeps and the kinds of goods he accepts, under a short key by which a trader can be looked up.
 * The lists are readonly, so a stock that runs down has to be counted elsewhere, starting from the
 * nominal numbers given here.
 */
import type { ItemType } from '../records.ts';

export interface TraderDef {
  /**
   * The name as shown, which need not resemble the key: `kassir` is shown as «Финик». The news in
   * turns.ts is signed with its own strings, so a change here does not reach those.
   */
  name: string;
  /** Ammunition in boxes. */
  stock: readonly (readonly [id: string, nominal: number])[];
  /** What he asks, and what he gives for goods and for artifacts. */
  sellK: number;
  /**
   * The tightest pair across traders is kardan's 0.55 against avdotya's sellK of 1. With a good
   * name he gives 0.55 × 1.1 = 0.605, and on the mildest level she asks 0.9, so the goods bring
   * back about 0.67 of their cost. Raising any buyK or lowering any sellK calls for this sum
   * again.
   */
  buyK: number;
  /**
   * Ranges from 0.35 to 0.8, highest with sovinsky and rozhkov, who both list 'artifact' in
   * `buys`.
   */
  artifactK: number;
  /**
   * Independent of `stock`: sovinsky keeps ammo_7.62 but does not list 'ammo'.
   */
  buys: readonly ItemType[];
}
/**
 * Shared by lukich and kassir. The compiler does not demand completeness here, so a new ItemType
 * has to be added by hand.
 */
const all: readonly ItemType[] = ['ammo', 'consumable', 'part', 'grenade', 'weapon', 'outfit', 'detector', 'artifact'];

/**
 * Whoever buys must never earn by selling the thing again. With a good name one gets a tenth more, on the mildest level
 * one pays a tenth less: what is given stays below 0.8 of what is asked.
 */
export const TRADERS: Readonly<Record<string, TraderDef>> = {
  lukich: {
    name: 'Лукич',
    sellK: 1.1,
    buyK: 0.5,
    artifactK: 0.45,
    buys: all,
    stock: [
      ['bread', 6],
      ['sausage', 4],
      ['conserva', 6],
      ['vobla', 6],
      ['tea', 5],
      ['kompot', 4],
      ['vodka', 5],
      ['sgushch', 2],
      ['pickles', 3],
      ['bandage', 6],
      ['medkit', 3],
      ['ammo_9x18', 5],
      ['ammo_12x70', 4],
      ['ammo_5.45', 3],
      ['baken', 1],
      ['twin', 1],
      ['rope', 2],
      ['tape', 3],
    ],
  },
  sovinsky: {
    name: 'Совинский',
    sellK: 1.15,
    buyK: 0.45,
    artifactK: 0.8,
    buys: ['artifact', 'detector', 'weapon', 'part'],
    stock: [
      ['shmel', 1],
      ['heronry', 1],
      ['ammo_7.62x54', 3],
      ['lotsman', 1],
      ['ammo_7.62', 3],
      ['lens', 1],
      ['antirad', 2],
      ['bliter', 1],
    ],
  },
  kardan: {
    name: 'Кардан',
    sellK: 1.1,
    buyK: 0.55,
    artifactK: 0.4,
    buys: ['part', 'weapon', 'outfit', 'ammo'],
    stock: [
      ['repair_kit', 3],
      ['oil', 4],
      ['tape', 5],
      ['wire', 3],
      ['spring_steel', 4],
      ['nails', 5],
      ['valve', 2],
      ['shurup', 1],
      ['pump', 1],
      ['kamysh', 1],
      ['ammo_5.45', 5],
      ['ammo_9x18', 4],
      ['ammo_12x76', 2],
      ['oilskin', 1],
      ['cleaver', 1],
    ],
  },
  solvane: {
    name: 'Солвейн',
    sellK: 1.05,
    buyK: 0.5,
    artifactK: 0.4,
    buys: ['consumable', 'part'],
    stock: [
      ['bandage', 8],
      ['medkit', 5],
      ['medkit_army', 2],
      ['iodine', 5],
      ['zelenka', 5],
      ['valerian', 4],
      ['antirad', 3],
      ['honey', 1],
    ],
  },
  avdotya: {
    name: 'Авдотья',
    sellK: 1,
    buyK: 0.5,
    artifactK: 0.35,
    buys: ['consumable', 'part', 'ammo', 'outfit'],
    stock: [
      ['bread', 9],
      ['vobla', 9],
      ['pickles', 6],
      ['honey', 2],
      ['kompot', 4],
      ['tea', 3],
      ['rope', 3],
      ['oilskin', 1],
      ['ammo_12x70', 5],
      ['bandage', 4],
      ['ammo_flare', 2],
    ],
  },
  rozhkov: {
    name: 'Профессор Рожков',
    sellK: 1.15,
    buyK: 0.5,
    artifactK: 0.8,
    buys: ['artifact', 'part', 'detector'],
    stock: [
      ['medkit_lab', 3],
      ['antirad', 5],
      ['lab_suit', 1],
      ['shmel', 1],
      ['energy', 4],
      ['iodine', 4],
      ['valve', 2],
      ['lens', 1],
    ],
  },
  pauza: {
    name: 'Пауза',
    sellK: 1.25,
    buyK: 0.5,
    artifactK: 0.6,
    buys: ['weapon', 'outfit', 'ammo', 'grenade', 'artifact'],
    stock: [
      ['osoka', 1],
      ['vydra', 1],
      ['sazan', 1],
      ['ammo_5.45', 6],
      ['ammo_5.45ap', 4],
      ['ammo_9x39', 4],
      ['ammo_7.62', 4],
      ['f1', 4],
      ['merc_suit', 1],
      ['armor_suit', 1],
      ['medkit_army', 4],
      ['energy', 4],
    ],
  },
  kassir: {
    name: 'Финик',
    sellK: 1.2,
    buyK: 0.55,
    artifactK: 0.6,
    buys: all,
    stock: [
      ['vodka', 9],
      ['sausage', 5],
      ['obrez', 1],
      ['shurup', 1],
      ['ammo_9x18', 6],
      ['ammo_12x70', 6],
      ['ammo_12x76', 3],
      ['f1', 3],
      ['bandit_coat', 1],
      ['baken_s', 1],
    ],
  },
};
