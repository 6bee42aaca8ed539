/*
 * Holds the numbers that balance a day: patience, fines, bonuses, prices and the habits of each
 * kind of guest. The tables are plain data, keyed by the item and guest types, so a new id in
 * those types does not compile until it has its row here. Two small helpers write out sums of
 * money and round them.
 */
import type { ItemId, TypeId } from '../rules/records.ts';

/**
 * Decay is taken from `hearts`: at 0.062 a second, five hearts last about 81 seconds in the queue
 * before any other factor. Raising a rate therefore shortens the wait in inverse proportion.
 */
export const TUNE = {
  hearts: 5,
  queueMax: 5,
  /** Hearts a second. */
  decay: { queue: 0.062, courier: 0.058, waitOrder: 0.066, waitFood: 0.058, waitPay: 0.05 },
  angryPerHead: 30,
  vipFail: 150,
  courierFail: 60,
  comboWindow: 6,
  comboMax: 5,
  comboStep: 10,
  fastPct: 0.25,
  fastBase: 16,
  fastItem: 3,
  eatBase: 7,
  eatItem: 0.8,
  bonus: { order: 1.2, eat: 2 },
} as const;

export const ITEMS: Readonly<Record<ItemId, { name: string; price: number }>> = {
  plov: { name: 'плов', price: 60 },
  teaBlack: { name: 'чёрный чай', price: 20 },
  teaGreen: { name: 'зелёный чай', price: 20 },
  compote: { name: 'компот', price: 30 },
  samsa: { name: 'самса', price: 40 },
  non: { name: 'лепёшка', price: 20 },
  salad: { name: 'салат', price: 50 },
};
export const DRINKS: readonly ItemId[] = ['teaBlack', 'teaGreen', 'compote'];
export const EXTRAS: readonly ItemId[] = ['samsa', 'non'];

interface TypeRow {
  /** Patience and time at the table, as factors. */
  decay: number;
  /**
   * Left out for `family`, so readers of the row must supply a factor themselves.
   */
  eat?: number;
  /**
   * Weights against each other, not chances: 3 and 1 mean three parts to one. With a single drink
   * in the row, its number makes no difference.
   */
  drinks: Partial<Record<ItemId, number>>;
  /** How likely each of them wants plov, and something beside it. */
  plov: number;
  drink: number;
  extra: number;
}
export const TYPES: Readonly<Record<TypeId, TypeRow>> = {
  worker: { decay: 1, eat: 0.8, drinks: { teaBlack: 3, compote: 1 }, plov: 1, drink: 0.25, extra: 0.25 },
  aunt: { decay: 0.8, eat: 1.3, drinks: { teaGreen: 3, teaBlack: 2 }, plov: 0.15, drink: 1, extra: 0.2 },
  student: { decay: 1.15, eat: 0.7, drinks: { compote: 3 }, plov: 0.7, drink: 0.4, extra: 0.4 },
  elder: { decay: 0.7, eat: 1.5, drinks: { teaGreen: 4 }, plov: 0.9, drink: 0.6, extra: 0.3 },
  family: { decay: 0.95, drinks: { compote: 2, teaBlack: 1 }, plov: 0.85, drink: 0.4, extra: 0.3 },
  merchant: { decay: 1.25, eat: 0.8, drinks: { teaBlack: 2, teaGreen: 2 }, plov: 0.9, drink: 0.6, extra: 0.4 },
  pupil: { decay: 1.05, eat: 0.7, drinks: { compote: 4 }, plov: 0.45, drink: 0.35, extra: 0.5 },
  bride: { decay: 0.85, eat: 1.2, drinks: { teaGreen: 1, compote: 2 }, plov: 1, drink: 0.4, extra: 0.2 },
};

/** Money is told in tens. */
export const money = (amount: number): string => `${String(amount).replace(/\B(?=(\d{3})+$)/g, ' ')} сум`;
/**
 * Halves go up: 124 gives 120, 125 gives 130.
 */
export const roundToTens = (amount: number): number => Math.floor(amount / 10 + 0.5) * 10;
