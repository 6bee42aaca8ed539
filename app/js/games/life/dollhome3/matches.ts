/*
 * Runs the town without a window, to measure it. One part lets a settled town live for days and
 * counts hunger, missed work, quarrels and deaths, which are then put into a line of text for each
 * run. The other sends three people to the things in town and tells which kinds none of them could
 * use. Both drive the game by its own half-minute step.
 */
import './acts/index.ts';
import { DAY, HOUR, Rng } from './rules/core.ts';
import type { Game } from './rules/game.ts';
import { randomSim } from './rules/people.ts';
import { settle } from './rules/settle.ts';
import type { Sim } from './rules/sim.ts';
import { buildTown, type Town } from './rules/town.ts';
import { currentShift } from './rules/work.ts';
import { adjTiles, type Ob, overTiles } from './rules/world.ts';
import { OBJECTS } from './tables/objects.ts';

function raise(): Town {
  const work = buildTown();
  let step = work.next();
  while (!step.done) step = work.next();
  return step.value;
}

interface Month {
  seed: number;
  /** Who starved although there was a fridge, stood for three hours, or stayed away from work. */
  starved: string[];
  stuck: string[];
  absent: number;
  shifts: number;
  unused: string[];
  enemies: number;
  weddings: number;
  born: number;
  died: string[];
  troubles: string[];
}

/** The town lives by itself, for `level` days; two stand for a month. */
export function playMatch(seed: number, level: number): Month {
  const game = settle({ town: raise(), seed });
  const days = level === 2 ? 30 : level;
  const people = game.dollhome.size;
  // Kinds of things in town at the start that offer a deed; those never used by the end are listed
  // as unused.
  const usable = new Set([...game.world.objects.values()].map(({ t }) => t).filter((t) => OBJECTS[t]!.acts.length > 0));
  const month: Month = {
    seed,
    starved: [],
    stuck: [],
    absent: 0,
    shifts: 0,
    unused: [],
    enemies: 0,
    weddings: 0,
    born: 0,
    died: [],
    troubles: [],
  };
  const stood = new Map<Sim, { at: string; since: number }>();
  const due = new Map<Sim, number>();
  for (let minute = 0; minute < days * DAY; minute += 0.5) {
    game.step(0.5);
    // The town moves every half minute, but people are looked at once in thirty.
    if (minute % 30) continue;
    for (const sim of game.dollhome.values()) {
      if (sim.dead || sim.svc || sim.isBaby || sim.isToddler) continue;
      if (sim.needs.hunger < -95) month.starved.push(sim.name);
      const shift = currentShift(game, sim);
      // Judged only when more than an hour of the shift has gone, so a late start is forgiven. The
      // day noted in due keeps a shift from being counted again.
      if (shift && game.t > shift.start + HOUR && due.get(sim) !== shift.day) {
        due.set(sim, shift.day);
        month.shifts++;
        if (!sim.job?.inShift && sim.job?.doneDay !== shift.day) month.absent++;
      }
      const at = `${sim.x.toFixed(1)},${sim.y.toFixed(1)}`;
      const before = stood.get(sim);
      // Moving by a tenth of a tile, doing something or being away starts the wait anew.
      if (before?.at !== at || sim.anim !== 'idle' || !sim.isThere) stood.set(sim, { at, since: game.t });
      else if (game.t - before.since === 3 * HOUR) month.stuck.push(`${sim.name} at ${at}`);
    }
  }
  const rels = [...game.bonds.rels.values()];
  // Names repeat at each look, so they are made unique here. The dead stay in dollhome, so deaths
  // do not lower the number of births.
  return {
    ...month,
    starved: [...new Set(month.starved)],
    unused: [...usable].filter((t) => !game.agenda.lastUse.has(t)),
    enemies: rels.filter(({ v }) => v <= -40).length,
    weddings: rels.filter(({ flags }) => flags.married).length,
    born: game.dollhome.size - people,
    died: [...game.dollhome.values()].filter(({ dead }) => dead).map(({ name, flags }) => `${name} (${flags.cause})`),
    troubles: [...new Set(game.troubles)],
  };
}

export const report = (months: readonly Month[]): string =>
  months
    .map(
      ({ seed, shifts, absent, ...month }) =>
        `${seed}: ${shifts - absent} of ${shifts} shifts, ${JSON.stringify(month)}`,
    )
    .join('\n');

/** Lets people of four ages try everything that stands in town; gives what nobody can use, and why. */
export function rehearse(game: Game): string[] {
  const { world } = game;
  const rng = new Rng(4);
  // Rich enough to pay for what they try, and at first without a house.
  const hh = game.addHousehold('Проба', -1, 1_000_000);
  const people = (['adult', 'child', 'teen'] as const).map((age) =>
    game.addSim(randomSim(rng, { age, traits: ['calm'] }), hh),
  );
  for (const sim of people) sim.npc = false;
  game.activeHH = hh.id;
  const kinds = new Map<string, Ob[]>();
  for (const ob of world.objects.values())
    if (OBJECTS[ob.t]!.acts.length > 0) kinds.set(ob.t, [...(kinds.get(ob.t) ?? []), ob]);
  const tryOut = (sim: Sim, key: string, ob: Ob): boolean => {
    // From the door, if there is one: it must be possible to get there.
    const lot = game.lots[ob.lot];
    // Things on no lot, or on one without a door, are approached from a tile beside or above them.
    const [at] = lot?.doorIn ? [lot.doorIn] : [...adjTiles(world, ob), ...overTiles(world, ob)];
    if (!at) return false;
    game.agenda.hardStop(sim);
    Object.assign(sim.needs, { hunger: 20, bladder: 20, energy: 40, social: 40, hygiene: 20, fun: 20 });
    // Forgets failed routes, or one attempt could spoil the next.
    sim.noRoute.clear();
    game.putAt(sim, at[0], at[1], at[2]);
    const action = game.agenda.queue(sim, key, ob, { user: true, call: 'chat' });
    // At most 400 steps, 200 minutes. Deeds without an end of their own are cancelled after about
    // 35.
    for (let minute = 0; action && !action.done && minute < 400; minute++) {
      game.step(0.5);
      if (minute === 70) action.cancel();
    }
    return action?.ok === true && action.done;
  };
  const morning = game.t;
  return [...kinds].flatMap(([type, all]) => {
    for (const hour of [12, 21])
      for (const ob of all.slice(0, 3))
        for (const key of OBJECTS[type]!.acts)
          for (const sim of people) {
            // Each attempt is set back to noon or nine in the evening of the same day, however
            // long the last one took; lastHour moves along with the clock.
            game.t = morning + hour * HOUR;
            game.lastHour = game.t / HOUR;
            // The three become the residents of the lot on which the thing stands.
            hh.lot = ob.lot >= 0 ? ob.lot : 0;
            // One success by anybody clears the whole kind. A kind is reported when three
            // examples, two hours and all three people have failed.
            if (tryOut(sim, key, ob)) return [];
          }
    return [type];
  });
}
