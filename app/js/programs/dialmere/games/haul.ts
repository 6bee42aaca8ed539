/*
 * Plays a trading game: buy goods, fly them to another crater, sell them there, and compare the
 * money with a fixed table. `trade` and `fly` return a new state and leave the old one alone,
 * while the functions that take a Call do the asking and printing. Trading takes no time; a flight
 * moves the day on and sets new prices. Chance comes in as a function, so a caller can fix it.
 */
import { pick } from '#lib/random.ts';
import type { Call } from '../session.ts';

/** "Лунный извоз": ten days, a small rocket, and tea that is dearer on the far side. */
export const goods = ['чай', 'сыр', 'лампочки', 'валенки'] as const;
export type Good = (typeof goods)[number];
/**
 * A place is an index into this list and into the rows of `shares`, so their orders must agree.
 */
const craters = ['Тихий', 'Кулибин', 'Ферма', 'Обратная сторона'] as const;

/** What each thing costs where it is neither missed nor made. */
const usual: Readonly<Record<Good, number>> = { чай: 12, сыр: 30, лампочки: 55, валенки: 90 };
/** Where it is made it is cheap, where it is cold and dark it is dear. */
const shares: Readonly<Record<Good, readonly number[]>> = {
  чай: [1, 0.7, 0.6, 2.2],
  сыр: [1.3, 1, 0.5, 1.6],
  лампочки: [0.9, 0.6, 1.2, 1.9],
  валенки: [0.7, 1.2, 0.9, 1.8],
};
/**
 * The greeting in `playHaul` spells out the ten days, the 24 places and the 200 coins, so a change
 * here needs one there.
 */
export const days = 10;
export const room = 24;

interface Haul {
  day: number;
  place: number;
  money: number;
  hold: Record<Good, number>;
  prices: Record<Good, number>;
}

const pricesAt = (place: number, random: () => number): Record<Good, number> =>
  Object.fromEntries(
    goods.map((good) => [good, Math.max(2, Math.round(usual[good] * shares[good][place]! * (0.75 + random() * 0.5)))]),
  ) as Record<Good, number>;

export const startHaul = (random: () => number): Haul => ({
  day: 1,
  place: 0,
  money: 200,
  hold: { чай: 0, сыр: 0, лампочки: 0, валенки: 0 },
  prices: pricesAt(0, random),
});

export const loadOf = ({ hold }: Haul): number => goods.reduce((sum, good) => sum + hold[good], 0);

/** Buys, or with a negative count sells, as much as there is money, room and goods for. */
export function trade(haul: Haul, good: Good, count: number): Haul {
  const price = haul.prices[good];
  // The smaller of what the money pays for and what still fits. With 200 coins, tea at 12 and an
  // empty hold it is min(16, 24) = 16, which leaves 8 coins.
  const most = Math.min(Math.floor(haul.money / price), room - loadOf(haul));
  // A sale is a negative count, held back by what is in the hold: −50 with 20 aboard becomes −20,
  // and the money grows as `moved` is negative.
  const moved = Math.trunc(Math.max(-haul.hold[good], Math.min(count, most)));
  return { ...haul, money: haul.money - moved * price, hold: { ...haul.hold, [good]: haul.hold[good] + moved } };
}

interface Event {
  text: string;
  /**
   * Gives just the fields that change; `fly` lays them over the state after the flight.
   */
  change(haul: Haul): Partial<Haul>;
}
const events: readonly Event[] = [
  {
    text: 'В трюме нашёлся кот. Мыши сдались, сыр цел. Премия от склада: 25.',
    change: ({ money }) => ({ money: money + 25 }),
  },
  {
    text: 'Метеорит размером с горошину. Дырку заткнули чаем.',
    change: ({ hold }) => ({ hold: { ...hold, чай: Math.floor(hold.чай / 2) } }),
  },
  {
    text: 'Подвезли старушку до кратера. Расплатилась валенками, тремя. Третий про запас.',
    change: ({ hold }) => ({ hold: { ...hold, валенки: hold.валенки + 1 } }),
  },
  { text: 'Штраф за превышение первой космической: 30.', change: ({ money }) => ({ money: Math.max(0, money - 30) }) },
  { text: 'Радио играло всю дорогу. Ничего не случилось, но хорошо.', change: () => ({}) },
];

/** A day's flight to another crater, and what happens on the way. */
export function fly(haul: Haul, place: number, random: () => number): { haul: Haul; news: string | undefined } {
  // The first draw decides whether anything happens, and the prices are drawn after the event. A
  // fixed sequence of chances depends on this order.
  const event = random() < 0.45 ? pick(random, events) : undefined;
  const moved = { ...haul, day: haul.day + 1, place, prices: pricesAt(place, random) };
  return { haul: { ...moved, ...event?.change(moved) }, news: event?.text };
}

const others = [
  ['Герман', 1240],
  ['Galina', 1055],
  ['BOBR', 700],
  ['Мишка', 47],
] as const;

/**
 * Takes the player's earlier best and returns the better of that and this game's money.
 */
export async function playHaul(call: Call, best: number): Promise<number> {
  let haul = startHaul(call.random);
  call.screen.clear();
  await call.print(
    '|14          Л У Н Н Ы Й   И З В О З',
    '',
    '|07Десять лунных суток, ракета на 24 места и 200 монет.',
    'Покупайте, где делают, продавайте, где мёрзнут.',
    '',
  );
  // A flight on day 10 makes it day 11 and ends the game, so what it carried can't be sold. Goods
  // left in the hold count for nothing.
  while (haul.day <= days) {
    await call.print(
      `|08${'─'.repeat(62)}`,
      `|15Сутки ${haul.day} из ${days}|07   кратер |11${craters[haul.place]}|07   монет |14${haul.money}|07   занято ${loadOf(haul)} из ${room}`,
      ...goods.map(
        (good, index) =>
          `  |15${index + 1}|07 ${good.padEnd(10)} цена |14${String(haul.prices[good]).padStart(4)}|07   в трюме ${haul.hold[good]}`,
      ),
    );
    const action = await call.choose('|10Купить, продать, лететь? ', [
      ['К', 'Купить'],
      ['П', 'Продать'],
      ['Л', 'Лететь'],
      ['Х', 'Хватит'],
    ]);
    if (action === 'Х') break;
    if (action === 'Л') haul = await askFlight(call, haul);
    else haul = await askTrade(call, haul, action === 'К' ? 1 : -1);
  }
  await call.print('', `|14Рейсы окончены. Монет: ${haul.money}.`, '', '|11Доска почёта:');
  const table = [
    ...others.map(([name, money]) => ({ name: `${name}`, money })),
    { name: 'Вы', money: Math.max(best, haul.money) },
  ];
  // Sorting keeps the order of equals, so a player who ties with a rival stands below him.
  table.sort((a, b) => b.money - a.money);
  await call.print(...table.map(({ name, money }, index) => `  ${index + 1}. ${name.padEnd(12, '.')} ${money}`), '');
  await call.waitForEnter();
  return Math.max(best, haul.money);
}

async function askTrade(call: Call, haul: Haul, direction: 1 | -1): Promise<Haul> {
  const choices = goods.map((good, index) => [`${index + 1}`, good] as const);
  const good = goods[Number(await call.choose('|10Что? ', choices)) - 1];
  if (!good) return haul;
  const answer = await call.ask('|10Сколько? [Enter] всё, что выйдет: ', [
    { cmd: '', label: 'Сколько выйдет' },
    { cmd: '5', label: '5' },
  ]);
  const wanted = answer === '' ? room : Number.parseInt(answer, 10);
  // Text that is no number, and a number below zero, both become 0. Without this, "-5" typed while
  // buying would sell.
  const next = trade(haul, good, direction * Math.max(0, wanted || 0));
  // Measured from the hold, because `trade` may have moved fewer than were asked for.
  const moved = Math.abs(next.hold[good] - haul.hold[good]);
  await call.print(
    moved > 0 ? `|10${direction > 0 ? 'Погружено' : 'Продано'}: ${good}, ${moved}.` : '|12Не вышло ни одной штуки.',
  );
  return next;
}

async function askFlight(call: Call, haul: Haul): Promise<Haul> {
  // Numbered before the present crater is left out, so the numbers stay the same everywhere: from
  // the first crater the choices are 2, 3 and 4.
  const choices = craters
    .map((name, index) => [`${index + 1}`, name] as const)
    .filter((_, index) => index !== haul.place);
  const place = Number(await call.choose('|10Куда? ', choices)) - 1;
  await call.print('|08. . * .   .   *  . .  .   *   .  . . *');
  const { haul: arrived, news } = fly(haul, place, call.random);
  if (news) await call.print(`|13${news}`);
  return arrived;
}
