/*
 * Runs fishing from choosing a spot to what becomes of the catch. A menu turns a clicked place
 * into an act with a standing spot or a pond item. While the act runs, tick rolls for bites, and
 * hook picks a fish from those that live in that water, then puts it in the bag. From there a fish
 * can be freed, kept in a tank or released into a pond, where its species joins the later
 * candidates. Tanks and ponds live in lot.fish, which appears at the first write and is saved and
 * restored at the end.
 */
import { clamp } from '#lib/numbers.ts';
import { FISH, type Fish } from '../tables/hobbies.ts';
import { KINDS } from '../tables/objects.ts';
import { lower, roll } from './core.ts';
import { findPicked, give, type Option, packThing, pickKey, take, item as thing, unpack } from './econ.ts';
import { addMood } from './moods.ts';
import { adAct } from './queue.ts';
import { bump, hasPerk, level, stat, tally } from './stats.ts';
import { PAINT, paintAt } from './terrain.ts';
import {
  type Act,
  type FishState,
  has,
  type Item,
  isAtLeast,
  type Lot,
  nowOf,
  post,
  type Sim,
  type Stored,
  type World,
} from './types.ts';

/** Bites an hour. */
const BITE_BASE = 1.3;
const BITE_PER_LEVEL = 0.28;
const ANGLER_BITE = 1.4;
const CATCH_PERK = 1.35;
const BAIT_BITE = 1.3;
const SCAN_LEVEL = 2;

/**
 * The first pair is the middle of the tile to stand on, the second a point in the water to face.
 */
interface Shore {
  x: number;
  z: number;
  fx: number;
  fz: number;
}

const seaAt = ({ terrain }: World, x: number, z: number): boolean => paintAt(terrain, x, z) === PAINT.seabed;

/** Where to stand to fish at a place in the water. */
function shoreSpot(world: World, px: number, pz: number): Shore | null {
  const [tx, tz] = [Math.floor(px), Math.floor(pz)];
  // Searches growing squares and stops at the first that has a usable tile, so the cost stays
  // small near the shore. Beyond four tiles it gives up and the caller gets null.
  for (let r = 1; r <= 4; r++) {
    let best: (Shore & { away: number }) | null = null;
    for (let z = tz - r; z <= tz + r; z++)
      for (let x = tx - r; x <= tx + r; x++) {
        if (!world.ground.isFree(0, x, z) || seaAt(world, x, z)) continue;
        // Water must touch the tile on one of its four sides; a diagonal isn't enough. The facing
        // point lies two tiles that way: standing on tile 10, 5 with water at 11, 5 gives 10.5,
        // 5.5 and facing 12.5, 5.5.
        const side = [
          [1, 0],
          [-1, 0],
          [0, 1],
          [0, -1],
        ].find(([dx, dz]) => seaAt(world, x + dx!, z + dz!));
        if (!side) continue;
        const away = Math.hypot(x + 0.5 - px, z + 0.5 - pz);
        if (!best || away < best.away)
          best = { x: x + 0.5, z: z + 0.5, fx: x + 0.5 + 2 * side[0]!, fz: z + 0.5 + 2 * side[1]!, away };
      }
    if (best) return best;
  }
  return null;
}

export const why = (sim: Sim): string | null => (isAtLeast(sim, 'child') ? null : 'Рыбачат с детского возраста');

export function groundMenu(world: World, sim: Sim, x: number, z: number): Option[] {
  if (!seaAt(world, x, z)) return [];
  const shore = shoreSpot(world, x, z);
  if (!shore) return [{ label: 'Рыбачить здесь', closed: 'До берега отсюда не дойти', icon: 'fish' }];
  // The facing point travels as tx and tz, and waterOf later reads these to tell which water it
  // is.
  const spot = { x: shore.x, z: shore.z, floor: 0, tx: shore.fx, tz: shore.fz };
  const main: Option = { label: 'Рыбачить здесь', ad: 'fish_here', spot, icon: 'fish', closed: why(sim) };
  // Whoever has seen all waters knows at once who lives where.
  if (hasPerk(sim, 'allWaters'))
    main.tip = { title: main.label, text: residents(world, { ...adAct('fish_here', null), spot }) };
  return [
    main,
    ...baitOptions(sim, main),
    { label: 'Посмотреть, кто здесь живёт', ad: 'fish_look', spot, icon: 'eye', closed: why(sim) },
  ];
}

/** Some who live in a pond want bait. */
export function pondMenu(world: World, sim: Sim, lot: Lot, item: Item): Option[] {
  // A template without a label: baitOptions copies it for each bait and fills in the name. With no
  // bait in the bag and no perk the pond menu is empty.
  const option: Option = { label: '', ad: 'pond_fish', lot, item: item.index, icon: 'fish', closed: why(sim) };
  const known: Option = {
    label: residents(world, adAct('pond_fish', lot, item.index)),
    icon: 'eye',
    closed: 'Видно сразу',
  };
  return [...baitOptions(sim, option), ...(hasPerk(sim, 'allWaters') ? [known] : [])];
}

const baitOptions = (sim: Sim, option: Option): Option[] => {
  // Keeps each species in the bag once, and of those just the ones some other entry in the table
  // names as its bait.
  const baits = [...new Set((sim.bag ?? []).filter(({ k }) => k === 'fish').map(({ id }) => id))].filter((id) =>
    FISH.some(({ bait }) => bait === id),
  );
  if (baits.length === 0) return [];
  // Here pick is the species id, so any fish of that species will serve as bait. The acts made by
  // use carry a pickKey instead, which points at a certain fish.
  const named = baits.map((id) => ({ ...option, label: FISH.find((one) => one.id === id)!.name, pick: id }));
  return [{ label: 'С наживкой…', icon: 'fish', section: named }];
};

/**
 * Night runs from 20:30 to 5:30. It crosses midnight, so the two halves are joined with or.
 */
const isNight = ({ clock }: World): boolean => clock >= 1230 || clock < 330;

/**
 * An item means a pond on a lot. Otherwise the facing point decides, with the sea tested first: z
 * above 262 is sea, x between 120 and 260 is river, the rest is pond. An act without a spot counts
 * as 0, 0 and so as pond.
 */
function waterOf(world: World, act: Act): Fish['water'] {
  if (act.item >= 0) return 'pond';
  const { tx = 0, tz = 0 } = act.spot ?? {};
  return tz > 262 ? 'sea' : Math.abs(tx - 190) < 70 && world ? 'river' : 'pond';
}
/**
 * Creates the state when missing, so use it for writing. Plain reads go through stockOf or tankOf,
 * which leave a lot without fish untouched.
 */
const stateOf = (lot: Lot): FishState => (lot.fish ??= { tanks: {}, ponds: {} });
const stockOf = (lot: Lot | undefined, item: number): string[] => lot?.fish?.ponds[item] ?? [];

/**
 * Released species are added to those native to the water, so a pond can hold fish from elsewhere.
 */
const livesHere = (world: World, act: Act): Fish[] => {
  const water = waterOf(world, act);
  const stocked = stockOf(world.lots[act.lot], act.item);
  return FISH.filter(({ id, water: home }) => home === water || stocked.includes(id));
};

/**
 * A fish that wants bait is out of reach unless that very bait is in use. The order of the table
 * is kept, and hook depends on it.
 */
export const candidates = (world: World, sim: Sim, act: Act): Fish[] =>
  livesHere(world, act).filter(
    (fish) =>
      fish.level <= level(sim, 'fishing') && (!fish.night || isNight(world)) && (!fish.bait || fish.bait === act.pick),
  );

export function tick(world: World, sim: Sim, act: Act, minutes: number): void {
  // The hourly rate is scaled to the step: level 4 gives 1.3 + 4 * 0.28 = 2.42 bites an hour,
  // about 0.04 for one minute, and the bonuses multiply it. There is one roll per call, so a long
  // step still hooks one fish at most.
  const odds =
    ((BITE_BASE + BITE_PER_LEVEL * level(sim, 'fishing')) / 60) *
    minutes *
    (has(sim, 'angler') ? ANGLER_BITE : 1) *
    (hasPerk(sim, 'bigCatch') ? CATCH_PERK : 1) *
    (act.pick ? BAIT_BITE : 1);
  if (roll(world) < odds) hook(world, sim, act);
}

function hook(world: World, sim: Sim, act: Act): void {
  const list = candidates(world, sim, act);
  // The better somebody fishes, the rarer are the small ones.
  const fish = list[Math.floor(roll(world) ** 0.8 * list.length)];
  if (!fish) return;
  // Size against the usual weight, from 0.6 up to 1.5. It also sets the worth: a fish of 2 kg and
  // value 40 at a share of 1 weighs 2 and is worth 40 * 1.1 = 44.
  const share = 0.6 + 0.9 * roll(world);
  // Level 4 with a roll of 0.5 gives 1 + 1.4 + 1.2 - 0.8 = 2.8, so quality 3.
  const q = clamp(Math.round(1 + level(sim, 'fishing') * 0.35 + 2.4 * roll(world) - 0.8), 0, 6);
  const w = Math.round(fish.kg * share * 100) / 100;
  // Bait is used up before the catch is handed over, so the place it frees can take the new fish
  // even if the bag was full. When the last one is gone the pick is cleared, and the next ticks
  // fish without bait or its bonus.
  if (act.pick) {
    const bait = sim.bag?.findIndex(({ k, id }) => k === 'fish' && id === act.pick) ?? -1;
    if (bait >= 0) take(sim, bait);
    if (!sim.bag?.some(({ k, id }) => k === 'fish' && id === act.pick)) act.pick = undefined;
  }
  const kept = give(
    world,
    sim,
    thing('fish', fish.id, { q, w, v: Math.round(fish.value * (0.6 + share * 0.5)), at: nowOf(world) }),
  );
  // A catch counts even when the bag had no room for it; kept in the message tells the two apart.
  stat(sim, 'fishCaught');
  bump(sim, 'fish');
  bump(sim, `fish_${fish.id}`);
  if (share > 1.35 || fish.value > 100) addMood(world, sim, 'bigCatch');
  const size = share > 1.35 ? '. Руки разведены шире плеч' : '';
  post(world, 'catch', `${sim.name} ловит: ${lower(fish.name)}, ${String(w).replace('.', ',')} кг${size}`, {
    sim: sim.id,
    kept,
  });
}

export function scan(world: World, sim: Sim, act: Act): void {
  if (level(sim, 'fishing') < SCAN_LEVEL) {
    post(world, 'catch', `${sim.name}: пока ничего не разглядеть. Нужна рыбалка ${SCAN_LEVEL}`, { sim: sim.id });
    return;
  }
  const water = waterOf(world, act);
  // Each kind of water counts towards the statistic once per sim, however often it is looked at.
  if (!tally(sim, 'waters', water)) {
    tally(sim, 'waters', water, 1);
    stat(sim, 'watersSeen');
  }
  post(world, 'catch', residents(world, act), { sim: sim.id });
}
/**
 * Lists everything that lives here, whatever the level of the sim. The night note comes before the
 * bait note, and one note is shown at most.
 */
function residents(world: World, act: Act): string {
  const names = livesHere(world, act).map(
    ({ name, night, bait }) => `${name.toLowerCase()}${night ? ' (ночью)' : bait ? ' (на наживку)' : ''}`,
  );
  return `Здесь водятся: ${names.join(', ')}`;
}

const itemsOf = (lot: Lot | null, base: string): Item[] =>
  lot?.house.items.filter((one) => KINDS[one.kind]!.base === base && !one.gone) ?? [];
export const tankOf = (lot: Lot | undefined, index: number) => lot?.fish?.tanks[index];

/** What becomes of a fish in the bag. */
export function use(world: World, sim: Sim, index: number, how: string): Act | null {
  const fish = sim.bag?.[index];
  if (!fish) return null;
  if (how === 'free') {
    take(sim, index);
    bump(sim, 'fishFreed');
    post(world, 'catch', `${sim.name} отпускает рыбу: ${FISH.find(({ id }) => id === fish.id)?.name ?? 'рыба'}`, {
      sim: sim.id,
    });
    return null;
  }
  const items = itemsOf(sim.home, how === 'tank' ? 'aquarium' : 'pond');
  // A tank holds one fish, so an empty one is sought. A pond takes any number of species, so the
  // first will do.
  const goal = how === 'tank' ? items.find((one) => !tankOf(sim.home!, one.index)) : items[0];
  // The fish stays in the bag until the act runs, and the bag may shift meanwhile, hence the key
  // instead of the index.
  return goal ? adAct(how === 'tank' ? 'tank_put' : 'pond_stock', sim.home, goal.index, { pick: pickKey(fish) }) : null;
}

export function tankAct(world: World, sim: Sim, act: Act, step: 'put' | 'take'): void {
  const lot = world.lots[act.lot];
  const item = lot?.house.items[act.item];
  if (!lot || !item) return;
  const { tanks } = stateOf(lot);
  if (step === 'put') {
    const at = findPicked(sim, act.pick);
    // Both tests come before take, so a fish whose tank got filled in the meantime stays in the
    // bag.
    if (at < 0 || tanks[act.item]) return;
    tanks[act.item] = take(sim, at)!;
    bump(sim, 'tank');
  } else {
    const fish = tanks[act.item];
    // A full bag leaves it where it swims.
    if (!fish || !give(world, sim, fish)) return;
    delete tanks[act.item];
  }
  dressTank(world, item, tanks[act.item] !== undefined);
}
const dressTank = (world: World, item: Item, isFull: boolean): void => {
  item.on = isFull;
  world.reskin.add(item);
};

export function stock(world: World, sim: Sim, act: Act): void {
  const lot = world.lots[act.lot];
  const at = findPicked(sim, act.pick);
  if (!lot || at < 0) return;
  // Just the species survives: weight, quality and worth are gone after this. The set keeps a
  // species from being listed twice, though the fish is spent either way.
  const { id } = take(sim, at)!;
  const { ponds } = stateOf(lot);
  ponds[act.item] = [...new Set([...(ponds[act.item] ?? []), id])];
  bump(sim, 'pond');
  post(world, 'catch', `В пруду теперь водится: ${FISH.find((one) => one.id === id)!.name.toLowerCase()}`, {
    sim: sim.id,
  });
}

export const pack = ({ lots }: World): unknown[] =>
  lots.flatMap(({ index, fish }) => {
    // Object keys are strings, so they are turned back into item numbers. Lots with neither tanks
    // nor ponds are left out.
    const tanks = Object.entries(fish?.tanks ?? {}).map(([item, one]) => [Number(item), packThing(one)]);
    const ponds = Object.entries(fish?.ponds ?? {}).map(([item, ids]) => [Number(item), ids]);
    return tanks.length + ponds.length > 0 ? [[index, tanks, ponds]] : [];
  });

export function apply(world: World, stored: readonly Stored[]): void {
  // Clears every lot first, since those missing from the save would otherwise keep their fish.
  // Tanks are emptied to the eye before lot.fish goes, because their indexes come from it.
  for (const lot of world.lots) {
    for (const index of Object.keys(lot.fish?.tanks ?? {})) dressTank(world, lot.house.items[Number(index)]!, false);
    lot.fish = undefined;
  }
  for (const [index, tanks, ponds] of stored) {
    const lot = world.lots[index]!;
    // The reader in econ.ts takes a list, so each fish is wrapped in one and taken out again; it
    // throws on a broken entry.
    lot.fish = {
      tanks: Object.fromEntries(tanks.map(([item, one]: Stored) => [item, unpack([one])![0]!])),
      ponds: Object.fromEntries(ponds),
    };
    for (const item of Object.keys(lot.fish.tanks)) dressTank(world, lot.house.items[Number(item)]!, true);
  }
}
