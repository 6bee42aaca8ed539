/*
 * Turns the running town into a plain record and back again. Going out, file packs the world and
 * its people into one cloned state. Coming in, apply lifts the record to the present version with
 * migrate, lets read check it and prepare its parts, and then lets change write them into the
 * world. Lots, people and things are named by their place in their lists, so a record fits only a
 * town in the same order; townSum boils that order down to one number.
 */
import * as Art from './art.ts';
import * as Econ from './econ.ts';
import * as Fish from './fish.ts';
import * as Food from './food.ts';
import type { Game } from './game.ts';
import * as Garden from './garden.ts';
import { packBorn, withBorn } from './growth.ts';
import * as Jobs from './jobs.ts';
import { unpackMoods, unpackTraits } from './moods.ts';
import * as Opps from './opps.ts';
import * as Services from './services.ts';
import * as Skills from './skills.ts';
import * as Social from './social.ts';
import type { Act, Order, Sim, Stored, World } from './types.ts';
import * as Upkeep from './upkeep.ts';
import * as Wishes from './wishes.ts';

const VERSION = 4;
/** Under each version the step that makes its file into one of the next. */
const MIGRATIONS: Readonly<Record<number, (file: Stored) => Stored>> = {
  // Easels, workbenches and ponds have come to the town. They stand last in their lots: nothing has another place.
  1: (file) => file,
  // Some have bought another armchair, which stands where the old one stood.
  2: (file) => file,
  // A punchbag hangs at the baths, after all that was there.
  3: (file) => file,
};
/** Changes whenever lots, people or things stand in another order: then old saves need a step. */
export const TOWN_SUM = 3129166487;

export interface SaveFile {
  version: number;
  state: Stored;
  view: Stored;
}

export function migrate(file: Stored, table = MIGRATIONS, target = VERSION): SaveFile {
  if (!file || !Number.isInteger(file.version)) throw new Error('это не файл сохранения');
  if (file.version > target) throw new Error('файл записан более новой версией игры');
  let now = file;
  // A file of version 1 passes through steps 1, 2 and 3 and comes out as 4. A version without a
  // step in the table, such as 0, is refused.
  while (now.version < target) {
    const step = table[now.version];
    if (!step) throw new Error(`нет перехода с версии ${now.version}`);
    // The version is written after the step's own fields, so a step need not raise it and the loop
    // is sure to move on.
    now = { ...step(now), version: now.version + 1 };
  }
  return now;
}

// People.

const packOrder = (order: Order | null): unknown => {
  if (!order) return null;
  const { x, z, floor, lot, enter, run, car, item, pose } = order;
  // An order to an item has four values, any other order seven, and unpackOrder tells them apart
  // by that length alone. The place is left out because it follows from the lot and the item.
  if (item) return [lot?.index ?? -1, item.index, Number(run ?? false), pose ?? ''];
  // The last value is 1 only when car is exactly false. An order that says nothing about a car
  // gives 0 and comes back without the field.
  return [x, z, floor, lot?.index ?? -1, enter?.index ?? -1, Number(run ?? false), Number(car === false)];
};
function unpackOrder(world: World, stored: Stored): Order | null {
  if (!Array.isArray(stored)) return null;
  if (stored.length === 4) {
    // A lot or item that the town lacks throws in these lines, while the file is still being read.
    const lot = world.lots[stored[0]]!;
    const item = lot.house.items[stored[1]]!;
    return {
      x: lot.x + item.x,
      z: lot.z + item.z,
      floor: item.floor,
      lot,
      enter: null,
      run: !!stored[2],
      pose: stored[3],
      item,
    };
  }
  // A lot written as -1 finds nothing in the list and becomes null again.
  const [x, z, floor, lot, enter, run, isOnFoot] = stored;
  return {
    x,
    z,
    floor,
    lot: world.lots[lot] ?? null,
    enter: world.lots[enter] ?? null,
    run: !!run,
    ...(isOnFoot && { car: false }),
  };
}

/**
 * Needs, moods, skill, bag, wish, novel and acts are written just for people who have needs, and
 * readSim takes the presence of needs as the mark that somebody is not free. An order to an item
 * is written in place of the goal. Path, seat, clip and the like are left out, since readSim
 * resets them.
 */
function packSim(sim: Sim): unknown {
  const { x, y, z, floor, lot, yaw, inside, car, ride, goal, after, thenGo, order, home, townHome } = sim;
  return {
    at: [x, y, z, floor, lot?.index ?? -1, yaw, inside?.index ?? -1],
    home: home?.index ?? -1,
    look: sim.look,
    age: sim.age,
    born: packBorn(sim),
    car,
    ride,
    goal: packOrder(order?.item ? order : goal),
    after: after && [after.line, packOrder(after.goal), after.ride],
    thenGo: packOrder(thenGo),
    state: sim.state,
    dayIndex: sim.dayIndex,
    town: townHome ? [townHome.index, sim.townDay, sim.townRest] : null,
    plan: sim.free ? null : [sim.day, sim.rest],
    traits: [sim.traits, sim.knows, sim.traitState],
    social: Social.packSim(sim),
    job: Jobs.pack(sim),
    ...(sim.needs && {
      needs: sim.needs,
      moods: sim.moods,
      skill: sim.skill,
      bag: sim.bag?.map(Econ.packThing) ?? null,
      wish: Wishes.pack(sim),
      novel: sim.novel && [sim.novel.genre, sim.novel.done, sim.novel.need, sim.novel.title],
      acts: [sim.act, ...sim.queue],
    }),
  };
}

/** Everything that a person's record says, checked before anybody is changed. */
function readSim(world: World, stored: Stored): Partial<Sim> {
  // All seven numbers must be there and finite. NaN or Infinity turns into null in JSON, so it is
  // refused here as well.
  if (!Array.isArray(stored?.at) || stored.at.length !== 7 || !stored.at.every(Number.isFinite))
    throw new Error('повреждён житель');
  const [x, y, z, floor, lot, yaw, inside] = stored.at;
  const [traits, knows, traitState] = unpackTraits(stored.traits);
  const wish = Wishes.unpack(stored.wish);
  const goal = unpackOrder(world, stored.goal);
  const acts: (Act | null)[] = stored.acts ?? [];
  // Older games wrote down people who stood at home and had a car on the road: they never moved again.
  const isDriving = stored.car && ['board', 'drive'].includes(stored.state);
  // after survives only beside a car on the road or something in goal. An order to an item counts
  // for this test, though further down it does not come back as a goal.
  const after = isDriving || goal ? stored.after : null;
  return {
    x,
    y,
    z,
    floor,
    yaw,
    lot: world.lots[lot] ?? null,
    inside: world.lots[inside] ?? null,
    home: world.lots[stored.home] ?? null,
    look: { ...stored.look },
    ...(stored.age && { age: stored.age }),
    car: isDriving ? structuredClone(stored.car) : null,
    ride: isDriving ? (stored.ride ?? null) : null,
    goal: goal && !goal.item ? goal : null,
    order: null,
    after: after && { line: after[0], goal: unpackOrder(world, after[1])!, ride: after[2] },
    keepAfter: null,
    thenGo: unpackOrder(world, stored.thenGo),
    trip: null,
    path: [],
    wp: 0,
    seat: null,
    seatW: 0,
    wantUp: false,
    hold: 0,
    holdClip: null,
    useClip: null,
    live: false,
    state: isDriving ? stored.state : 'idle',
    clip: 'idle',
    dayIndex: stored.dayIndex,
    traits,
    knows,
    traitState,
    ...Social.unpackSim(stored.social),
    ...Jobs.unpack(stored.job),
    needs: stored.needs ? { ...stored.needs } : null,
    moods: unpackMoods(stored.moods),
    skill: Skills.unpack(stored.skill),
    bag: Econ.unpack(stored.bag),
    novel: Art.unpackSim(stored.novel),
    wish: wish?.wish ?? null,
    happy: wish?.happy ?? 0,
    dream: wish?.dream ?? null,
    rewards: wish?.rewards ?? null,
    free: !stored.needs,
    // What was being done is begun anew: the way there is found again.
    act: acts[0] ? restart(acts[0]) : null,
    queue: acts.slice(1).flatMap((act) => (act ? [restart(act)] : [])),
    townHome: stored.town ? (world.lots[stored.town[0]] ?? null) : null,
    townDay: stored.town?.[1] ?? null,
    townRest: stored.town?.[2] ?? null,
    ...(stored.plan && { day: stored.plan[0], rest: stored.plan[1] }),
  };
}
/**
 * An act starts again from its first phase with no tries spent, while a listener goes straight to
 * run. An act that was running and has no go takes its remainder along: with left at 12, kept
 * becomes 12.
 */
const restart = (act: Act): Act => ({
  ...structuredClone(act),
  phase: 'start',
  tries: 0,
  ...(act.listen
    ? { ad: act.ad ?? 'sim_chat', listen: true, phase: 'run' as const }
    : act.phase === 'run' && !act.go && { kept: act.left }),
});

// The whole.

export const file = ({ world }: Game, view: unknown): SaveFile => ({ version: VERSION, state: pack(world), view });

function pack(world: World): Stored {
  // The clone cuts the record loose from the world. Looks, needs and acts are put in by reference,
  // and the running game would otherwise go on changing them in the file. Doors become a text such
  // as 0110, one sign for each door in order.
  return structuredClone({
    clock: world.clock,
    day: world.day,
    tickLeft: world.tickLeft,
    levelsLeft: world.levelsLeft,
    rs: world.rs,
    seed: world.seed,
    focus: [world.focusX, world.focusZ],
    doors: world.doors.map(({ open }) => Number(open)).join(''),
    dollhome: world.dollhome.map(packSim),
    rels: [...world.rels.values()].map(({ a, b, v, f, last, by }) => [a, b, Math.round(v * 100) / 100, f, last, by]),
    party: Social.packParty(world),
    family: world.family.map(({ id }) => id),
    socialDay: world.socialDay,
    kitchen: Food.pack(world),
    funds: world.funds,
    garden: Garden.pack(world),
    fish: Fish.pack(world),
    spots: Garden.packSpots(world),
    art: Art.pack(world),
    upkeep: Upkeep.pack(world),
    service: Services.pack(world),
    purse: Econ.packWorld(world),
    opps: Opps.pack(world),
  });
}

/** First every block is read; only when all are sound the town is changed. A bad file leaves the running game as it is. */
export function apply(game: Game, stored: Stored): SaveFile {
  const file = migrate(stored);
  const { world } = game;
  const { dollhome } = world;
  // Taken before anything is touched: this is the state that the second catch goes back to.
  const before = pack(world);
  let blocks: ReturnType<typeof read>;
  try {
    // The list of people has to fit the file already here, because read compares its length and
    // looks up family and relations in it.
    world.dollhome = withBorn(world, file.state?.dollhome);
    blocks = read(world, file.state);
  } catch (error) {
    world.dollhome = dollhome;
    throw error;
  }
  try {
    change(game, file.state, blocks);
  } catch (error) {
    // What no reader had noticed: the town is put back as it was.
    console.warn(error);
    world.dollhome = dollhome;
    // The old list had to return first, since read checks the old state against it. That state
    // then takes the same path as a loaded one. The caller gets a general error; the exact one is
    // in the console.
    change(game, before, read(world, before));
    throw new Error('повреждены вещи города');
  }
  // The migrated file is handed back whole, with the view in it, which nothing here has used.
  return file;
}

/**
 * Kitchen, garden, fish and art are not read here. They go straight to their own apply in change,
 * and an error there makes the caller put the town back.
 */
function read(world: World, state: Stored) {
  if (
    !state ||
    !Array.isArray(state.dollhome) ||
    state.dollhome.length !== world.dollhome.length ||
    ![state.clock, state.day, state.rs, state.funds].every(Number.isFinite)
  )
    throw new Error('повреждён город');
  const people = state.dollhome.map((one: Stored) => readSim(world, one)) as Partial<Sim>[];
  // An id serves as an index into dollhome, here and again in change.
  if (!Array.isArray(state.family) || state.family.some((id: number) => !world.dollhome[id]))
    throw new Error('повреждена семья');
  if (
    !Array.isArray(state.rels) ||
    state.rels.some((one: Stored) => !Array.isArray(one) || !world.dollhome[one[0]] || !world.dollhome[one[1]])
  )
    throw new Error('повреждены отношения');
  return {
    people,
    party: Social.unpackParty(world, state.party),
    spots: Garden.unpackSpots(world, state.spots),
    upkeep: Upkeep.unpack(world, state.upkeep),
    service: Services.unpack(world, state.service),
    purse: Econ.unpackWorld(state.purse),
    opps: Opps.unpack(world, state.opps),
  };
}

function change(game: Game, state: Stored, blocks: ReturnType<typeof read>): void {
  const { world } = game;
  const { people, party, spots, upkeep, service, purse, opps } = blocks;
  people.forEach((one, at) => {
    // People stay the same objects and just get new fields, so whatever already points at a person
    // keeps pointing at the right one.
    Object.assign(world.dollhome[at]!, one);
  });
  Object.assign(world, {
    clock: state.clock,
    day: state.day,
    tickLeft: state.tickLeft,
    levelsLeft: 0,
    rs: state.rs,
    seed: state.seed,
    focusX: state.focus[0],
    focusZ: state.focus[1],
    socialDay: state.socialDay,
    funds: state.funds,
    party,
    ...purse,
    family: state.family.map((id: number) => world.dollhome[id]!),
    live: [],
    cars: [],
    events: [],
    rels: new Map(state.rels.map(([a, b, v, f, last, by]: number[]) => [`${a},${b}`, { a, b, v, f, last, by }])),
  });
  world.doors.forEach((door, at) => {
    // A door beyond the end of the text reads as undefined and so counts as closed. Only doors
    // that really differ are entered in changed.
    const isOpen = state.doors[at] === '1';
    if (door.open !== isOpen) world.changed.add(door);
    Object.assign(door, { open: isOpen, left: 0.5 });
  });
  Food.apply(world, state.kitchen ?? []);
  Garden.apply(world, state.garden ?? []);
  Fish.apply(world, state.fish ?? []);
  Art.apply(world, state.art);
  Upkeep.apply(world, upkeep);
  Services.apply(world, service);
  Opps.apply(world, opps);
  spots?.forEach(([find, next], at) => {
    Object.assign(world.spots[at]!, { find, next });
  });
  // Comes last, when people, doors, things and services are all in place.
  game.resume();
}

/** Lots, people and things in their order: saves name them by it. */
export function townSum({ lots, dollhome, doors }: World): number {
  // The kind and floor of a thing count, its position does not: a chair moved across the room
  // leaves the text alone, while a chair and a lamp that swap places in the list change it.
  const text = [
    ...lots.map(({ id, house }) => `${id}:${house.items.map(({ kind, floor }) => kind + floor).join()}`),
    ...dollhome.map(({ name, kinOf }) => name + kinOf),
    doors.length,
  ].join('|');
  let sum = 2166136261;
  // Math.imul keeps the low 32 bits of the product; a plain multiplication would grow past what a
  // number holds exactly.
  for (let at = 0; at < text.length; at++) sum = Math.imul(sum ^ text.charCodeAt(at), 16777619);
  // imul gives signed numbers. The shift brings the sum into 0 to 4294967295, the range that
  // TOWN_SUM is written in.
  return sum >>> 0;
}
