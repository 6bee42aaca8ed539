/*
 * Puts together one day's newspaper and keeps the store of household lines it prints. noteDown
 * turns events into dated rows in world.news; paperOf reads the rows of today and yesterday and
 * fills up from the tables. Its dice are seeded afresh from the world's seed and the day, so
 * opening the paper again repeats the same draws.
 */
import type { Career } from '../tables/careers.ts';
import { COUPONS } from '../tables/hobbies.ts';
import { HEADLINES, JOKES, LETTERS, REVIEWS, SMALL_ADS, TOWN_NEWS, WEATHER } from '../tables/paper.ts';
import { type Dice, roll } from './core.ts';
import { dailyOffers } from './jobs.ts';
import { familyName } from './people.ts';
import type { Sim, World, WorldEvent } from './types.ts';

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
  // The household's lines stand first and the Set keeps the first of equal texts, so the cut to
  // nine drops town filler before own news.
  const texts = [...new Set([...own.map(({ text }) => text), ...filler])].filter(Boolean);
  const ids = Object.keys(COUPONS);
  // The second coupon lies 1 to n - 1 places after the first, so the two differ. With five
  // coupons, first 4 and a roll of 0.5 give 4 + 1 + 2 = 7, hence place 2.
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

const A_DAY = 5;
/** So many days pass before the paper says the same again. */
const AGAIN = 6;
const MOST = 60;

/** What happens in the household may stand in tomorrow's paper. */
export function noteDown(world: World, events: readonly WorldEvent[]): void {
  const { day, news } = world;
  for (const { type, text = '', sim, quiet } of events) {
    if (quiet || news.filter((one) => one.day === day).length >= A_DAY) continue;
    const found = HEADLINES.filter(([kind, part]) => kind === type && text.includes(part));
    const row = found[day % Math.max(1, found.length)];
    if (!row) continue;
    const who = world.dollhome[sim ?? world.family[0]?.id ?? 0]!;
    const line = row[2].replace('@', who.name).replace('#', familyName(world.family[0]?.kinOf ?? who.kinOf));
    // The longest piece between the placeholders identifies a headline, since the names in it
    // change from line to line.
    const turn = row[2].split(/[@#]/).reduce((most, part) => (part.length > most.length ? part : most), '');
    // A row of day 4 blocks its headline through day 9; on day 10 it may return.
    if (!news.some((one) => day - one.day < AGAIN && one.text.includes(turn))) news.push({ day, text: line });
    if (news.length > MOST) news.shift();
  }
}
