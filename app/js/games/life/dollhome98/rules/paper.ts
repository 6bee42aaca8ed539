import type { Career } from '../tables/careers.ts';
import { COUPONS } from '../tables/hobbies.ts';
import { JOKES, LETTERS, REVIEWS, SMALL_ADS, TOWN_NEWS, WEATHER } from '../tables/paper.ts';
import { type Dice, roll } from './core.ts';
import { dailyOffers } from './jobs.ts';
import type { Sim, World } from './types.ts';

export interface Paper {
  news: { text: string }[];
  vacancies: { job: Career }[];
  coupons: string[];
  review: { title: string; text: string } | null;
  joke: string;
  letter: (typeof LETTERS)[number];
  ads: string[];
  weather: string;
}

/** Today's paper: what the household did yesterday, and what the town has to say to it. The same all day. */
export function paperOf(world: World, sim: Sim): Paper {
  const { day } = world;
  const dice: Dice = { rs: (world.seed * 31 + day * 7919) >>> 0 };
  const own = world.news.filter((one) => one.day === day || one.day === day - 1).toReversed();
  const filler = Array.from(
    { length: 5 },
    (_, at) => TOWN_NEWS[(day * 3 + at * 7 + Math.floor(roll(dice) * 2)) % TOWN_NEWS.length]!,
  );
  const texts = [...new Set([...own.map(({ text }) => text), ...filler])].filter(Boolean);
  const ids = Object.keys(COUPONS);
  const first = Math.floor(roll(dice) * ids.length);
  return {
    news: texts.slice(0, 9).map((text) => ({ text })),
    vacancies: dailyOffers(world, sim).map((job) => ({ job })),
    coupons: [ids[first]!, ids[(first + 1 + Math.floor(roll(dice) * (ids.length - 1))) % ids.length]!],
    review: day % 3 === 2 ? null : REVIEWS[(day * 2 + Math.floor(roll(dice) * 2)) % REVIEWS.length]!,
    joke: JOKES[(day * 11 + 5) % JOKES.length]!,
    letter: LETTERS[(day * 7) % LETTERS.length]!,
    ads: [0, 1, 2].map((at) => SMALL_ADS[(day * 5 + at * 7) % SMALL_ADS.length]!),
    weather: WEATHER[(day * 5) % WEATHER.length]!,
  };
}
