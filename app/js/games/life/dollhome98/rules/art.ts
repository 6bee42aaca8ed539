/*
 * Carries paintings and novels from the first minute of work to money, and handles the upgrades
 * built into household items. Unfinished work is shared state: a canvas lies on the lot under the
 * index of its easel, a novel on the sim, and the tick functions add minutes until they return
 * true. Finished work goes through `keep` as a thing, which `itemMenu` offers and `use` sells,
 * publishes or reads. Published books stay in `world.books`, where `payRoyalties` must be called
 * from time to time to pay them out. `pack` and `apply` write and restore canvases, upgrades and
 * books, while a novel comes back through `unpackSim`.
 */
import { GENRES, PAINT_STYLES, TITLE_WORDS, UPGRADES, type Upgrade } from '../tables/hobbies.ts';
import { KINDS } from '../tables/objects.ts';
import { choose, money, roll } from './core.ts';
import { coupon, earn, give, keep, type Option, pickKey, take, item as thing, value } from './econ.ts';
import { addMood } from './moods.ts';
import { adAct } from './queue.ts';
import { bump, hasPerk, level, setStat, stat, statOf, tally } from './stats.ts';
import {
  type Act,
  type Canvas,
  has,
  type Item,
  isAtLeast,
  type Lot,
  nowOf,
  post,
  type Sim,
  type Stored,
  type Thing,
  type World,
} from './types.ts';
import { giveBack } from './upkeep.ts';

/**
 * This and the next three factors multiply the minutes worked, so a finished piece comes sooner
 * but is worth no more.
 */
const ARTISTIC = 1.3;
const BRUSH = 1.3;
const PROCESSOR = 1.35;
const MANY_GENRES = 1.25;
/**
 * The lowest price at which a sale reaches the news; exactly 300 counts.
 */
const BIG_SALE = 300;
/**
 * The advance is this many times the weekly royalty.
 */
const ADVANCE = 6;
const PROLIFIC = 1.5;
const ROYALTY_WEEKS = 6;

/**
 * Holds at most 60 entries: the 61st pushes out the oldest.
 */
export const news = (world: World, text: string): void => {
  world.news.push({ day: world.day, text });
  if (world.news.length > 60) world.news.shift();
};

// Painting.

export function paintWhy(sim: Sim, id: string): string | null {
  // The id must stand in PAINT_STYLES, as the level check below reads the style without a guard.
  const style = PAINT_STYLES.find((one) => one.id === id)!;
  if (!isAtLeast(sim, 'child')) return 'Рисуют с детского возраста';
  if (level(sim, 'painting') < style.level) return `Нужно рисование ${style.level}`;
  // Level alone does not open a style to a child: before the teens just these two ids pass.
  return !isAtLeast(sim, 'teen') && !['doodle', 'abstract'].includes(id)
    ? 'Детям пока только рисунки и абстракция'
    : null;
}
/** Canvases with the minutes they take, and how much more they are worth than a small one. */
export const SIZES = [
  { id: 'small', name: 'Малый холст', mins: 150, worth: 1 },
  { id: 'medium', name: 'Средний холст', mins: 260, worth: 1.8 },
  { id: 'large', name: 'Большой холст', mins: 420, worth: 3 },
] as const;
/**
 * An unknown size counts as small, so a canvas with an odd size can still be finished and priced.
 */
const sizeOf = (size: string) => SIZES.find(({ id }) => id === size) ?? SIZES[0];

/**
 * Starts a canvas if the easel is empty, otherwise goes on with the one there, whoever began it.
 * False means either that work remains or that no style was open to start with. The sim who works
 * the last minute gets the painting and its counters; `by` just records who began.
 */
export function paintTick(world: World, sim: Sim, act: Act, minutes: number): boolean {
  const lot = world.lots[act.lot]!;
  const canvases = (lot.canvases ??= new Map());
  let canvas = canvases.get(act.item);
  if (!canvas) {
    // The pick reads "style:size": "abstract:medium" gives both, "abstract" alone means a small
    // canvas, and no pick leaves the style empty.
    const [style, size = 'small'] = (act.pick ?? '').split(':');
    // Without a picked style the last allowed one in table order is taken. Copies are left out, so
    // they come about by an explicit pick.
    const usual = PAINT_STYLES.filter(({ id }) => id !== 'copy' && !paintWhy(sim, id)).at(-1);
    if (!usual && !style) return false;
    // The minutes needed are fixed here and saved with the canvas, so later ticks and reloads do
    // not look the size up again for them.
    canvas = { size, style: style || usual!.id, done: 0, need: sizeOf(size).mins, by: sim.id };
    canvases.set(act.item, canvas);
  }
  // The bonuses are those of the sim at work in this tick. With both, a minute counts as 1.3 × 1.3
  // = 1.69, so a small canvas of 150 takes about 89 minutes.
  canvas.done += minutes * (has(sim, 'artistic') ? ARTISTIC : 1) * (hasPerk(sim, 'brush') ? BRUSH : 1);
  if (canvas.done < canvas.need) return false;
  // The easel is freed before the painting is handed out, so the next tick there begins a new
  // canvas.
  canvases.delete(act.item);
  finishPainting(world, sim, canvas);
  return true;
}

/**
 * Draws from the world's generator, so a call moves `world.rs` on, and a change in the number of
 * draws shifts later luck.
 */
export function title(world: World, sim: Sim, style: string): string {
  const { still, abstract, classic, things, places } = TITLE_WORDS;
  // The painter is added after the rest of the family, so the list is not empty even for someone
  // who lives alone, and then the portrait is of himself.
  if (style === 'portrait')
    return `${choose(world, [...world.family.filter((one) => one !== sim), sim]).name}, портрет`;
  if (style === 'stilllife') return choose(world, still);
  if (style === 'abstract' || style === 'cubism')
    return `${choose(world, abstract)} № ${1 + Math.floor(roll(world) * 40)}`;
  if (style === 'doodle') return choose(world, abstract);
  if (style === 'copy') return `${choose(world, classic)}, копия`;
  return `${choose(world, things)} ${choose(world, places)}`;
}

function finishPainting(world: World, sim: Sim, { size, style }: Canvas): void {
  const kind = PAINT_STYLES.find(({ id }) => id === style)!;
  // Luck gives a factor from 0.7 to 1.3 and a level adds 6 %. A style worth 100 on a medium
  // canvas, with a roll of 0.5 at level 5, makes 100 × 1.8 × 1 × 1.3 = 234.
  const v = Math.round(
    kind.value * sizeOf(size).worth * (0.7 + 0.6 * roll(world)) * (1 + 0.06 * level(sim, 'painting')),
  );
  const n = title(world, sim, style);
  // The value is frozen in the thing now, so later levels do not change `v`. A false answer from
  // `keep` adds the words about the shared bag to the message.
  const place = keep(world, sim, thing('painting', style, { v, n, at: nowOf(world) })) ? '' : '. Она в общей сумке';
  stat(sim, 'paintingsDone');
  bump(sim, 'painted');
  bump(sim, `paint_${style}`);
  post(world, 'skill', `${sim.name} ставит подпись: «${n}»${place}`, { sim: sim.id });
}
export const paintingLine = ({ id }: Thing): string =>
  PAINT_STYLES.find((one) => one.id === id)?.name.toLowerCase() ?? '';
/**
 * The royalty is shown when `x.r` is there and not zero; a book made by `publish` carries no `x`,
 * so it shows its genre alone.
 */
export const bookLine = ({ id, x }: Thing): string =>
  `${GENRES.find((one) => one.id === id)?.name.toLowerCase() ?? ''}${x?.r ? `, §${x.r} в неделю` : ''}`;

/**
 * An empty slot gives 0 and changes nothing. The price is worked out while the painting is still
 * in the bag, and `take` comes before the money is booked.
 */
function sellPainting(world: World, sim: Sim, index: number): number {
  const painting = sim.bag?.[index];
  if (!painting) return 0;
  const price = value(world, sim, painting);
  take(sim, index);
  earn(world, price, `Продана картина ${painting.n}: +§${money(price)}`, sim);
  stat(sim, 'paintingsSold');
  // Keeps the highest price so far, so a cheaper sale leaves the record alone.
  setStat(sim, 'priciest', Math.max(price, statOf(sim, 'priciest')));
  addMood(world, sim, 'paintingSold');
  bump(sim, 'paintingSold');
  if (price >= BIG_SALE) {
    bump(sim, 'paintingBig');
    // Empty parts of the name are dropped before joining, so a sim without a surname leaves no
    // double space.
    news(world, `${[sim.name, sim.surname].filter(Boolean).join(' ')} продаёт картину за §${price}.`);
  }
  return price;
}

// Writing.

const novelWhy = (sim: Sim, id: string): string | null => {
  const genre = GENRES.find((one) => one.id === id)!;
  if (!isAtLeast(sim, 'teen')) return 'Романы пишут с подросткового возраста';
  return level(sim, 'writing') < genre.level ? `Нужно сочинительство ${genre.level}` : null;
};
export const novelHours = (_sim: Sim, id: string): number => GENRES.find((one) => one.id === id)!.hours;

/**
 * With a novel under way the menu offers to go on with it and no genre list, since a sim holds one
 * novel at a time.
 */
export function computerMenu(_world: World, sim: Sim, lot: Lot, item: Item): Option[] {
  const base = { ad: 'write_novel', lot, item: item.index, icon: 'pen' };
  if (sim.novel) {
    const { done, need, title: name, genre } = sim.novel;
    const text = `${GENRES.find(({ id }) => id === genre)!.name}. Пишется, пока есть силы, потом можно продолжить.`;
    // Rounded down, so 599 of 600 minutes shows 99 % and not a finished book. No pick is sent,
    // because `writeTick` reads it just when a novel begins.
    return [{ ...base, label: `Писать роман: ${Math.floor((100 * done) / need)} %`, tip: { title: name, text } }];
  }
  return [
    {
      label: 'Писать роман…',
      icon: 'pen',
      section: GENRES.map(({ id, name }) => ({
        ...base,
        label: name,
        pick: id,
        closed: novelWhy(sim, id),
        tip: { title: name, text: `Около ${Math.round(novelHours(sim, id))} ч работы.` },
      })),
    },
  ];
}

/**
 * The novel belongs to the sim and not to the computer, so it can be continued at another one; the
 * processor bonus follows the machine used in this tick.
 */
export function writeTick(world: World, sim: Sim, act: Act, minutes: number): boolean {
  if (!sim.novel) {
    const allowed = GENRES.filter(({ id }) => !novelWhy(sim, id));
    // A genre that is missing or not allowed falls back to the last allowed one in table order. If
    // none is allowed, nothing starts.
    const genre = allowed.find(({ id }) => id === act.pick) ?? allowed.at(-1);
    if (!genre) return false;
    const { novel, novelTail } = TITLE_WORDS;
    sim.novel = {
      genre: genre.id,
      done: 0,
      need: novelHours(sim, genre.id) * 60,
      title: `${choose(world, novel)} ${choose(world, novelTail)}`,
    };
  }
  const item = world.lots[act.lot]?.house.items[act.item];
  const isFast = item?.up?.includes('processor');
  // With both bonuses a minute counts as 1.35 × 1.25 = 1.6875, so a ten-hour novel of 600 minutes
  // takes about 356.
  sim.novel.done += minutes * (isFast ? PROCESSOR : 1) * (hasPerk(sim, 'manyGenres') ? MANY_GENRES : 1);
  if (sim.novel.done < sim.novel.need) return false;
  finishNovel(world, sim);
  return true;
}

function finishNovel(world: World, sim: Sim): void {
  // Genre and title are read out before the field is cleared; clearing it lets the next
  // `writeTick` begin a new novel.
  const { genre, title: n } = sim.novel!;
  sim.novel = null;
  const { royalty } = GENRES.find(({ id }) => id === genre)!;
  // Luck gives 0.8 to 1.2 and a level adds 7 %: a royalty of 100 with a roll of 0.5 at level 5
  // makes 135 a week. The manuscript is then valued at 270 and carries the 135 in `x.r` for
  // `publish`.
  const r = Math.round(royalty * (0.8 + 0.4 * roll(world)) * (1 + 0.07 * level(sim, 'writing')));
  const isInBag = keep(world, sim, thing('manuscript', genre, { n, v: r * 2, at: nowOf(world), x: { r } }));
  stat(sim, 'novelsDone');
  // The tally is read before it is raised; the other way round a first novel in a genre would not
  // count as a new genre.
  if (!tally(sim, 'genres', genre)) stat(sim, 'genresDone');
  tally(sim, 'genres', genre, 1);
  bump(sim, 'novel');
  post(
    world,
    'skill',
    `${sim.name} ставит точку. «${n}» лежит в ${isInBag ? 'сумке' : 'общей сумке'} и ждёт издателя`,
    { sim: sim.id },
  );
}

/**
 * Trades the manuscript for an advance, a royalty entry and a printed copy. An empty slot ends it
 * before anything is paid.
 */
export function publish(world: World, sim: Sim, index: number): void {
  const paper = take(sim, index);
  const r = Number(paper?.x?.r ?? 0);
  if (!paper) return;
  // A weekly royalty of 135 gives an advance of 810, or 1215 with the perk. It is not deducted
  // from the weekly payments.
  const advance = Math.round(r * ADVANCE * (hasPerk(sim, 'prolific') ? PROLIFIC : 1));
  // The first payment falls due a week from now, counted in minutes of the game.
  world.books.push({ t: paper.n, by: sim.id, r, left: ROYALTY_WEEKS, next: nowOf(world) + 7 * 1440 });
  give(world, sim, thing('book', paper.id, { n: paper.n, at: nowOf(world) }));
  earn(world, advance, `«${paper.n}» у издателя: аванс +§${money(advance)}`, sim);
  addMood(world, sim, 'published');
  bump(sim, 'published');
  news(
    world,
    `В «Переплёте» новинка: ${sim.name} ${sim.surname}, «${paper.n}». Продавец дочитал до середины и ходит молча.`,
  );
}

/**
 * Pays a book at most once a call, so a long gap is made up over several calls.
 */
export function payRoyalties(world: World): void {
  for (const book of world.books) {
    if (book.next > nowOf(world)) continue;
    // Moves on from the due time and not from now, so a late call does not push the later payments
    // back.
    book.next += 7 * 1440;
    book.left--;
    earn(world, book.r, `«${book.t}»: отчисления +§${money(book.r)}`);
  }
  // Books that have run out are dropped after the loop, so the list is not changed while it is
  // walked.
  world.books = world.books.filter(({ left }) => left > 0);
}

// The bag.

export function itemMenu(world: World, sim: Sim, what: Thing, index: number): Option[] {
  // The `use` names given here are the ones that `use` below tells apart, so the two change
  // together.
  if (what.k === 'painting')
    return [{ label: `Продать за §${money(value(world, sim, what))}`, bag: index, use: 'sell', icon: 'coin' }];
  if (what.k === 'manuscript') {
    const r = Number(what.x?.r ?? 0);
    // The same sum as in `publish`; if one formula changes alone, the tip promises another advance
    // than the one paid.
    const advance = Math.round(r * ADVANCE * (hasPerk(sim, 'prolific') ? PROLIFIC : 1));
    const text = `Аванс §${money(advance)} сразу, потом §${money(r)} в неделю ${ROYALTY_WEEKS} недель.`;
    return [{ label: 'Отдать издателю', bag: index, use: 'publish', icon: 'pen', tip: { title: what.n, text } }];
  }
  if (what.k === 'book') return [{ label: 'Почитать', bag: index, use: 'read', icon: 'book' }];
  return what.k === 'guitar' ? guitarMenu(sim, index) : [];
}
/** A guitar plays anywhere, and goes back to its stand. */
const guitarMenu = (sim: Sim, index: number): Option[] => [
  {
    label: 'Играть за монеты',
    ad: 'music_concert',
    icon: 'note',
    closed: isAtLeast(sim, 'teen') ? null : 'Шапка пока велика',
  },
  {
    label: 'Поставить на место',
    bag: index,
    use: 'stand',
    icon: 'home',
    closed: sim.lot === sim.home && !sim.inside ? null : 'Подставка дома',
  },
];

/**
 * Selling, publishing and standing the guitar up are done at once and return null. Reading takes
 * time, so it returns an act, with -1 for the item because the book comes from the bag and not
 * from a shelf.
 */
export function use(world: World, sim: Sim, index: number, how: string): Act | null {
  const what = sim.bag?.[index];
  if (how === 'sell') sellPainting(world, sim, index);
  else if (how === 'publish') publish(world, sim, index);
  else if (how === 'stand' && sim.home) giveBack(world, sim.home, Number(take(sim, index)?.x?.item));
  else if (how === 'read' && what) return adAct('book_own', sim.home, -1, { pick: pickKey(what) });
  return null;
}

// Upgrades.

const upgradeCost = (world: World, { cost }: Upgrade): number => Math.round(cost * (coupon(world, 'parts') ?? 1));

function upgradesFor(
  world: World,
  sim: Sim,
  _lot: Lot,
  item: Item,
): (Upgrade & { price: number; closed: string | null })[] {
  // Upgrades are matched by the base of the kind, so variants of one object share them. The first
  // obstacle is the one shown: already installed, then age, then skill.
  return UPGRADES.filter(({ models }) => models.includes(KINDS[item.kind]!.base)).map((upgrade) => ({
    ...upgrade,
    price: upgradeCost(world, upgrade),
    closed: item.up?.includes(upgrade.id)
      ? 'Уже стоит'
      : !isAtLeast(sim, 'teen')
        ? 'Чинят и улучшают подростки и взрослые'
        : level(sim, 'handiness') < upgrade.level
          ? `Нужен ремонт ${upgrade.level}`
          : null,
  }));
}

/**
 * Upgrades are offered at the sim's own home alone. Lack of money is named last, when nothing else
 * stands in the way.
 */
export function upgradeMenu(world: World, sim: Sim, lot: Lot, item: Item): Option[] {
  const list = lot === sim.home ? upgradesFor(world, sim, lot, item) : [];
  if (list.length === 0) return [];
  return [
    {
      label: 'Улучшить…',
      icon: 'wrench',
      section: list.map(({ id, name, text, level: needed, price, closed }) => ({
        label: `${name} (§${price})`,
        ad: 'upgrade',
        lot,
        item: item.index,
        pick: id,
        closed: closed ?? (world.funds < price ? 'Не хватает денег' : null),
        tip: { title: name, text, line: `Нужен ремонт ${needed}, детали §${price}` },
      })),
    },
  ];
}

/**
 * Checks again what the menu checked, because funds, the coupon or the item may have changed while
 * the work went on. If a check fails it returns silently, with nothing paid.
 */
export function install(world: World, sim: Sim, act: Act): void {
  const item = world.lots[act.lot]?.house.items[act.item];
  const upgrade = UPGRADES.find(({ id }) => id === act.pick);
  if (!item || !upgrade || item.up?.includes(upgrade.id)) return;
  const price = upgradeCost(world, upgrade);
  if (world.funds < price) return;
  world.funds -= price;
  // A new array is made, so a list held elsewhere does not change under its holder.
  item.up = [...(item.up ?? []), upgrade.id];
  bump(sim, 'upgraded');
  post(world, 'skill', `${sim.name} ставит: «${upgrade.name}». ${upgrade.text}`, { sim: sim.id });
}

export const fireproof = (item: Item): boolean => item.up?.includes('fireproof') ?? false;

/**
 * Multiplies the factors of the upgrades that serve this need: 1.2 and 1.5 give 1.8. No act, an
 * item below 0 or no fitting upgrade gives 1, which changes nothing.
 */
export function boost(world: World, act: Act | null, need: string): number {
  const item = act && act.item >= 0 ? world.lots[act.lot]?.house.items[act.item] : undefined;
  return (item?.up ?? []).reduce((factor, id) => {
    const bonus = UPGRADES.find((one) => one.id === id)?.boost;
    return bonus?.[0] === need ? factor * bonus[1] : factor;
  }, 1);
}

// Saves.

export const pack = ({ lots, books }: World): unknown => ({
  canvases: lots.flatMap(({ index, canvases }) =>
    [...(canvases ?? [])].map(([item, c]) => [index, item, c.size, c.style, c.done, c.need, c.by]),
  ),
  upgrades: lots.flatMap(({ index, house }) =>
    house.items.filter(({ up }) => up?.length).map((item) => [index, item.index, item.up]),
  ),
  books: books.map(({ t, by, r, left, next }) => [t, by, r, left, next]),
});

/**
 * The order of the fields in these tuples must match `pack`. Items are found by position in
 * `house.items` under their saved index, so the two must agree.
 */
export function apply(world: World, stored: Stored): void {
  for (const lot of world.lots) {
    // Saves list just the lots and items that have something, so whatever is there now is cleared
    // first; otherwise old canvases and upgrades would survive a load.
    lot.canvases = undefined;
    for (const item of lot.house.items) delete item.up;
  }
  world.books = (stored?.books ?? []).map(([t, by, r, left, next]: Stored) => ({ t, by, r, left, next }));
  for (const [index, item, size, style, done, need, by] of stored?.canvases ?? [])
    (world.lots[index]!.canvases ??= new Map()).set(item, { size, style, done, need, by });
  for (const [index, item, up] of stored?.upgrades ?? []) world.lots[index]!.house.items[item]!.up = [...up];
}

/**
 * No saved novel gives null, while a damaged one throws instead of being dropped.
 */
export function unpackSim(stored: Stored): Sim['novel'] {
  if (stored === null || stored === undefined) return null;
  // The genre must be known, because the menu and `finishNovel` look it up without a guard.
  const isNovel =
    Array.isArray(stored) &&
    stored.length === 4 &&
    GENRES.some(({ id }) => id === stored[0]) &&
    Number.isFinite(stored[1]) &&
    Number.isFinite(stored[2]) &&
    typeof stored[3] === 'string';
  if (!isNovel) throw new Error('повреждена рукопись жителя');
  const [genre, done, need, name] = stored;
  return { genre, done, need, title: name };
}
