/*
 * Turns auction units into roubles and, for a won lot, composes a plain text receipt that is
 * handed to saveText.
 */
import { saveText, textOfLines } from '#kits/sites/documents.ts';
import type { LotView } from './auction.ts';

const roublesPerUnit = 20.5;

/** Kopecks are written with two digits, or not at all. */
export function roubles(units: number): string {
  // Rounding to whole kopecks comes first, so that the integer test can choose the digits: 3 units
  // make 61.5 and get two decimals, 10 units make 205 and get none.
  const sum = Math.round(units * roublesPerUnit * 100) / 100;
  return sum.toLocaleString('ru', { minimumFractionDigits: Number.isInteger(sum) ? 0 : 2 });
}

const ways = {
  hammer: 'АУКЦИОН (ваша ставка оказалась последней)',
  blitz: 'БЛИЦ-ЦЕНА («Купить сейчас»)',
};
export type WayOfWinning = keyof typeof ways;

const meetings = [
  'В центре зала метро. У продавца в руках лот, у вас волнение.',
  'Почтой. Коробку из-под сапог просим вернуть, она любимая.',
  'Поездом 84, вагон 7. Проводницу зовут Нина, она в курсе.',
  'Самовывоз после 19:00. Звонок не работает, стучите ритмично.',
  'Продавец передаст через общего знакомого. Знакомого найдём.',
];

const line = '-'.repeat(62);

/** Puts a receipt into My Documents; answers whether it is there. */
export function writeReceipt(lot: LotView, way: WayOfWinning, round: number): boolean {
  // Round 7 and a lot with the id ab1 give 007-AB1.
  const number = `${String(round).padStart(3, '0')}-${lot.id.toUpperCase()}`;
  // The meeting place is computed from the lot, so a repeated receipt names the same one: an id of
  // 4 characters and a blitz price of 120 give 124 % 5 = 4, the last entry.
  const text = textOfLines([
    'GAVELRY. Раз. Два. Ваше.',
    line,
    `КВИТАНЦИЯ № ${number}`,
    ways[way],
    line,
    `Лот:        ${lot.title}`,
    `Состояние:  ${lot.cond}`,
    `Цена:       ${lot.bid} у.е. (${roubles(lot.bid)} р.)`,
    `Продавец:   ${lot.seller}, ${lot.city}`,
    `Как забрать: ${meetings[(lot.id.length + lot.blitz) % meetings.length]}`,
    line,
    'Удар молотка обжалованию не подлежит.',
    'Платон Гвоздев, аукционист',
  ]);
  return saveText(`GAVELRY_${lot.id.toUpperCase()}.TXT`, text) !== undefined;
}
