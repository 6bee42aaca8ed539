/*
 * Drives the household game: `start` sets up a new family or `resume` picks up a loaded world, and
 * after that `step` lets time pass. Time is cut into slices of at most half a minute; the town,
 * the family's acts and the jobs move in each slice, while slower matters wait for counters of a
 * minute and of a quarter of an hour. The slow round also notices a new hour and, through it,
 * midnight. All state lies in the shared `world`, apart from the view's focus and the two
 * counters. New events of a slice are handed to the paper at its end.
 */
import { FAMILIES } from '../tables/families.ts';
import * as Acts from './acts.ts';
import { payRoyalties } from './art.ts';
import { roll } from './core.ts';
import { item } from './econ.ts';
import { stepFires } from './food.ts';
import * as Garden from './garden.ts';
import { growOlder, stepGrowth } from './growth.ts';
import * as Jobs from './jobs.ts';
import { addMood, bubble, needMoods, stepMoods } from './moods.ts';
import * as Opps from './opps.ts';
import { noteDown } from './paper.ts';
import * as Rel from './rel.ts';
import * as Services from './services.ts';
import { atRest } from './sim.ts';
import { socialStats } from './skills.ts';
import * as Social from './social.ts';
import * as Town from './town.ts';
import { nowOf, post, type Sim, type World } from './types.ts';
import * as Upkeep from './upkeep.ts';
import * as Wishes from './wishes.ts';

/** Households that one may begin with: the family's name, its money, and how hard it is. */
export const STARTS = [
  { family: 'Ершов', funds: 640, hint: 'Четверо, одно яйцо, счёт уже в пути' },
  { family: 'Мышкин', funds: 1400, hint: 'Трое тихих. Слышно, как копится пыль' },
  { family: 'Абрикосов', funds: 2600, hint: 'Рояль, краски, соседи с петицией' },
  { family: 'Крошкин', funds: 900, hint: 'Семеро. Сосчитайте сами' },
  { family: 'Карасёв', funds: 3100, hint: 'Наука, рыба и подросток' },
] as const;

/** Owns the world and lets its time pass; whatever happens lies in `world.events`. */
export class Game {
  world: World;
  /** Where the view is: around it people are seen. */
  focus = { x: 190, z: 190 };
  /**
   * Game minutes gathered since the last `eachMinute` and the last `now`. They live outside the
   * world, so a new `Game` starts both from zero.
   */
  private minute = 0;
  private slow = 0;

  constructor(world: World) {
    this.world = world;
  }

  /**
   * The order matters: `settle` and `firstMorning` read `world.family`, and the latter writes
   * needs and bags without asking whether they exist, so everybody is awakened first. At least one
   * member must match the name. Events are emptied last, so that nothing from the set-up is
   * reported.
   */
  start(family: string, funds: number): void {
    const { world } = this;
    const members = world.dollhome.filter(({ kinOf, home }) => kinOf === family && home?.kind === 'home');
    for (const sim of members) {
      // Newcomers begin low, whatever they were in the town's list.
      if (sim.work) Object.assign(sim.work, { level: Math.min(2, sim.work.level), branch: null });
      Social.awaken(world, sim);
      sim.day = null;
      sim.rest = null;
    }
    world.family = members;
    world.funds = funds;
    this.settle();
    this.firstMorning();
    world.events.length = 0;
  }

  /** Everybody has just got up and stands by his bed, wherever the town behind the menu had sent him. */
  private settle(): void {
    const { world } = this;
    for (const [at, sim] of world.family.entries()) {
      const home = sim.home!;
      const beds = home.house.items.filter(({ kind }) => ['bed', 'crib'].includes(Acts.baseOfKind(kind)));
      // Beds are dealt out in turn. With 3 beds the fourth person (`at` 3) gets bed 0 again and
      // stands 2 tiles aside. In a home without beds everybody gathers at its first item, each 2
      // tiles further on, so there must be at least one item.
      const spot = beds[at % Math.max(1, beds.length)] ?? home.house.items[0]!;
      const aside = 2 * Math.floor(at / Math.max(1, beds.length)); // Two sleep in a wide one.
      const node = home.nav.nearestFree(spot.floor, Math.floor(spot.x) + aside, Math.floor(spot.z));
      const [x, z] = home.nav.tileOf(node);
      // Tiles of `nav` count from the corner of the lot, so the lot's place is added, and 0.5 for
      // the middle of the tile.
      Object.assign(sim, {
        x: home.x + x + 0.5,
        z: home.z + z + 0.5,
        floor: spot.floor,
        lot: home,
        ...atRest(),
      } satisfies Partial<Sim>);
      sim.y = home.house.base + home.house.lift + spot.floor * 2.6;
    }
    this.focus = { x: home(world).x + home(world).w / 2, z: home(world).z + home(world).d / 2 };
    Town.syncLevels(world, this.focus.x, this.focus.z);
  }

  /** The alarm clock, one egg, a bus that will not wait, and a letter about money. */
  private firstMorning(): void {
    const { world } = this;
    // The clock counts minutes of the day: 6 * 60 + 38 = 398, or 6:38.
    Object.assign(world, { day: 0, clock: 6 * 60 + 38, tickLeft: 0 });
    for (const [at, { needs, traitState }] of world.family.entries()) {
      Object.assign(needs!, { hunger: 38, bladder: 46, energy: 96, hygiene: 52 });
      // The player gives the first order, and not everybody runs to the stove at once.
      traitState.idle = -8 - 6 * at;
    }
    world.service.mail.bills.push({ amount: 96, day: 0, red: 0, from: 'Переезд и вид из окна', paid: 0 });
    world.service.mail.letters.push('Письмо о деньгах: «Дорогие новосёлы! Вид из окна платный. Целуем, ратуша».');
    world.family[0]!.bag!.push(item('seed', 'cucumber', { q: 1, v: 4 }), item('seed', 'tomato', { q: 1, v: 4 }));
    world.news.push(
      {
        day: 0,
        text: `В дом на краю заехали ${world.family.length} человека и один будильник. Будильник встал первым.`,
      },
      { day: 0, text: FAMILIES.find(({ name }) => name === world.family[0]!.kinOf)?.about ?? '' },
      { day: 0, text: 'Поправка. Вчера мы писали, что Сомов утонул. Сомов просит уточнить: в долгах.' },
    );
  }

  /** After a load: bodies for whoever is close, and ways for whoever was on his way. */
  resume(): void {
    // Levels are forgotten before they are synced around the saved focus. Everybody with a goal
    // who is neither in a car nor inside is set to `trip` before `goOn` is called for the first of
    // them. Held moods are worked out anew at once, as the next `eachMinute` may be a while off.
    const { world } = this;
    this.focus = { x: world.focusX, z: world.focusZ };
    Town.forgetLevels(world);
    for (const sim of world.dollhome) if (sim.goal && !sim.car && !sim.inside) sim.state = 'trip';
    for (const sim of world.dollhome) Town.goOn(world, sim);
    Town.syncLevels(world, world.focusX, world.focusZ);
    for (const sim of world.family) sim.held = heldMoods(world, sim);
  }

  /** Lets game minutes pass. */
  step(minutes: number): void {
    // 1.2 minutes become slices of 0.5, 0.5 and 0.2. A remainder of a millionth or less is
    // dropped, so rounding never causes an extra slice.
    for (let left = minutes; left > 1e-6; ) {
      const dt = Math.min(left, 0.5);
      this.pass(dt);
      left -= dt;
    }
  }

  private pass(dt: number): void {
    const { world } = this;
    // Remembers how many events there were, so that `noteDown` gets only those of this slice. It
    // holds as long as nothing shortens the list in between.
    const told = world.events.length;
    Town.step(world, dt, this.focus.x, this.focus.z);
    // Goes over a copy, so the loop stays steady if an act changes the family.
    for (const sim of [...world.family]) Acts.step(world, sim, dt);
    Jobs.step(world, dt);
    this.minute += dt;
    if (this.minute >= 1) {
      // Hands over the time really gathered, for instance 1.2 after three slices of 0.4, so
      // resetting to 0 loses nothing. The slow counter below drops its surplus, as `now` takes no
      // minutes.
      this.eachMinute(this.minute);
      this.minute = 0;
    }
    this.slow += dt;
    if (this.slow >= 15) {
      this.slow = 0;
      this.now(world);
    }
    noteDown(world, world.events.slice(told));
  }

  private eachMinute(minutes: number): void {
    const { world } = this;
    const lot = home(world);
    Services.step(world, minutes);
    Opps.step(world, minutes);
    Social.stepVisits(world);
    Social.stepParty(world, nowOf(world), minutes);
    stepFires(world, lot, minutes);
    Garden.stepGarden(world, lot, minutes);
    Upkeep.stepLeaks(world);
    for (const sim of world.family) {
      if (!sim.needs) continue;
      // Refreshed before `stepMoods`, so that moods move on from what holds at this minute.
      sim.held = heldMoods(world, sim);
      stepMoods(sim, minutes);
      Wishes.step(world, sim, minutes);
      if (!sim.bubble && !Acts.isAsleep(sim) && roll(world) < 0.02) this.think(sim);
    }
  }

  /** What somebody lacks stands over his head. */
  private think(sim: Sim): void {
    const needs = sim.needs!;
    // On a tie the need that comes first in `NEED_ORDER` wins, as only a smaller value replaces
    // it. Even the lowest need stays unspoken from 45 up.
    const lowest = Acts.NEED_ORDER.reduce((worst, need) => (needs[need] < needs[worst] ? need : worst));
    const icon = { hunger: 'food', bladder: 'wc', energy: 'moon', hygiene: 'shower', social: 'talk', fun: 'star' }[
      lowest
    ];
    if (needs[lowest] < 45) bubble(sim, icon);
  }

  private now(world: World): void {
    Garden.stepSpots(world);
    Opps.luck(world);
    stepGrowth(world);
    payRoyalties(world);
    // Hours run on over the days, so 48 % 24 = 0 is a midnight too. `socialDay` holds this hour
    // count, despite its name, and lets the part below run once an hour although `now` comes about
    // four times.
    const hour = Math.floor(nowOf(world) / 60);
    if (world.socialDay === hour) return;
    world.socialDay = hour;
    for (const sim of world.family) socialStats(world, sim);
    if (hour % 24 === 0) this.midnight();
  }

  /**
   * A bond not renewed for more than 3 * 1440 = 4320 minutes, three days, moves by one point a
   * night. Dislikes fade as well, from below, and spouses are exempt.
   */
  private midnight(): void {
    const { world } = this;
    growOlder(world);
    // Friendships that nobody keeps up cool down.
    for (const rel of world.rels.values())
      if (!(rel.f & Rel.SPOUSE) && nowOf(world) - rel.last > 3 * 1440) rel.v += rel.v > 0 ? -1 : 1;
    // Falls on days 30, 60 and so on; day 0 would also divide evenly, so it is shut out.
    for (const sim of world.family)
      if (sim.rewards && world.day % 30 === 0 && world.day > 0) addMood(world, sim, 'niceChat');
    // Posted while `pass` is still running, so it is part of the slice that goes to `noteDown`.
    post(world, 'day', '', { quiet: true, day: world.day });
  }
}

/**
 * Without a family the first lot stands in, so callers always get a lot as long as the world has
 * one.
 */
const home = (world: World) => world.family[0]?.home ?? world.lots[0]!;

/**
 * Several sources may name the same mood; the set keeps it once, at the place where it first came
 * up.
 */
const heldMoods = (world: World, sim: Sim): string[] => [
  ...new Set([
    ...needMoods(sim),
    ...Jobs.heldMoods(world, sim),
    ...Social.heldMoods(world, sim),
    ...Upkeep.heldMoods(world, sim),
    ...Garden.heldMoods(world, sim),
  ]),
];
