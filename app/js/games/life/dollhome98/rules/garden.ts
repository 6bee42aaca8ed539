/*
 * Runs the garden beds and the finds that lie about the town. Menus offer options, use turns a
 * thing in the bag into an act, and tend carries a deed out on the plant, which is stored in the
 * lot's garden map under the item index of its bed. As time passes stepGarden dries, ripens or
 * kills those plants. Finds go round in a circle: spots lays the places out, stepSpots fills them,
 * groundMenu offers one and collect empties it. Both halves are saved as bare arrays, so the order
 * of fields and of spots matters.
 */
import { clamp } from '#lib/numbers.ts';
import { FINDS, PERFECT, type PlantKind, plantOf, QUALITY, SETS } from '../tables/hobbies.ts';
import { KINDS } from '../tables/objects.ts';
import { METRICS, placeHash, roll } from './core.ts';
import { findPicked, give, name, type Option, pickKey, take, item as thing } from './econ.ts';
import * as House from './house.ts';
import { addMood } from './moods.ts';
import { adAct } from './queue.ts';
import { bump, hasPerk, level, stat } from './stats.ts';
import { heightAt, PAINT, paintAt } from './terrain.ts';
import {
  type Act,
  has,
  type Item,
  isAtLeast,
  type Lot,
  nowOf,
  owns,
  type Plant,
  post,
  type Sim,
  type Spot,
  type Stored,
  type Thing,
  type World,
} from './types.ts';

/**
 * At or below this much water a plant loses health; its status says so only below it.
 */
const DRY = 30;
const SPOT_STEP = 11;
const SPOT_LIMIT = 240;
const DAY = 1440;

const bedsOf = (lot: Lot | null): Item[] => lot?.house.items.filter((one) => KINDS[one.kind]!.base === 'garden') ?? [];
export const plantAt = (lot: Lot | undefined | null, bed: number): Plant | undefined => lot?.garden?.get(bed);
/**
 * Produce counts as seed too. The plantOf filter is what lets bedMenu assert that each seed has a
 * plant kind.
 */
const seedsOf = (sim: Sim): Thing[] =>
  sim.bag?.filter(({ k, id }) => (k === 'seed' || k === 'produce') && plantOf(id)) ?? [];
export const why = (sim: Sim, plant: PlantKind): string | null =>
  !isAtLeast(sim, 'child')
    ? 'Сажают с детского возраста'
    : level(sim, 'gardening') < plant.level
      ? `Нужно садоводство ${plant.level}`
      : null;

/**
 * A planted bed offers nothing here. Without seeds the option is still shown, but closed with the
 * reason.
 */
export function bedMenu(_world: World, sim: Sim, lot: Lot, bed: Item): Option[] {
  if (plantAt(lot, bed.index)) return [];
  const seeds = seedsOf(sim);
  if (seeds.length === 0) return [{ label: 'Посадить…', icon: 'leaf', closed: 'Нужны семена или плод в инвентаре' }];
  // Things alike in id, quality and sort share one row. The map keeps the last of them, which is
  // enough because the option names its seed by pickKey and not by a place in the bag.
  const known = new Map(seeds.map((seed) => [`${seed.id}${seed.q}${seed.k}`, seed]));
  return [
    {
      label: 'Посадить…',
      icon: 'leaf',
      section: [...known.values()].map((seed) => ({
        label: `${name(seed).replace('Семена: ', '')} (${QUALITY[seed.q]!.toLowerCase()})`,
        ad: 'garden_plant',
        lot,
        item: bed.index,
        pick: pickKey(seed),
        closed: why(sim, plantOf(seed.id)!),
      })),
    },
  ];
}

/**
 * Death hides all other news of the plant. Growth is rounded down, so 0.567 reads as 56 % and a
 * plant short of ripe never shows 100 %.
 */
export function status(_world: World, lot: Lot, bed: Item): string {
  const plant = plantAt(lot, bed.index);
  if (!plant) return 'Пустая грядка';
  const kind = plantOf(plant.id)!;
  if (plant.dead) return `${kind.name}: засохло`;
  return [
    kind.name,
    plant.fruit ? 'урожай готов' : `растёт ${Math.floor(plant.grow * 100)} %`,
    plant.water < DRY ? 'сохнет' : '',
    plant.weeds ? 'сорняки' : '',
  ]
    .filter(Boolean)
    .join(', ');
}

export function itemMenu(_world: World, sim: Sim, seed: Thing, index: number): Option[] {
  const kind = plantOf(seed.id);
  if (!kind) return [];
  const beds = bedsOf(sim.home);
  const isHome = sim.lot === sim.home && !sim.inside;
  // The first obstacle that holds is the one shown: being away or indoors, having no beds, having
  // no free bed, and last the sim's own age or skill.
  const closed = !isHome
    ? 'Сажают дома'
    : beds.length === 0
      ? 'Дома нет грядок'
      : beds.every((bed) => plantAt(sim.home, bed.index))
        ? 'Все грядки заняты'
        : why(sim, kind);
  return [
    ...(seed.k === 'produce'
      ? [
          {
            label: 'Съесть',
            bag: index,
            use: 'eat',
            icon: 'food',
            closed: isAtLeast(sim, 'toddler') ? null : 'Пока рано',
          },
          ...(kind.juicy ? [{ label: 'Выжать сок', bag: index, use: 'juice', icon: 'drop' }] : []),
        ]
      : []),
    { label: 'Посадить', bag: index, use: 'plant', icon: 'leaf', closed },
  ];
}

/**
 * Eating and juicing need no item, hence the -1. Planting takes the first free bed at home and
 * gives null if there is none, so the caller gets no act.
 */
export function use(_world: World, sim: Sim, index: number, how: string): Act | null {
  const seed = sim.bag?.[index];
  if (!seed) return null;
  if (how !== 'plant')
    return adAct(how === 'eat' ? 'produce_eat' : 'produce_juice', sim.home, -1, { pick: pickKey(seed) });
  const bed = bedsOf(sim.home).find((one) => !plantAt(sim.home, one.index));
  return bed ? adAct('garden_plant', sim.home, bed.index, { pick: pickKey(seed) }) : null;
}

/**
 * With seed quality 2, skill 5, one feeding, health 100 and a roll of 0.5 the sum is 0.7 + 1.25 +
 * 0.6 + 1 + 0.6 - 0.6 = 3.55, which rounds to 4 before the clamp. Health below 60 counts against
 * the harvest.
 */
export function quality(world: World, sim: Sim, { q, fed, health }: Plant): number {
  const sum =
    0.35 * q +
    0.25 * level(sim, 'gardening') +
    0.6 * fed +
    (health - 60) / 40 +
    1.2 * roll(world) -
    0.6 +
    (has(sim, 'greenThumb') ? 0.5 : 0) +
    (hasPerk(sim, 'perfectHarvest') ? 0.5 : 0);
  return clamp(Math.round(sum), 0, PERFECT);
}

export function heldMoods(_world: World, sim: Sim): string[] {
  const { home, lot } = sim;
  if (
    !home?.garden ||
    lot !== home ||
    sim.inside ||
    sim.floor > 0 ||
    House.roomAt(home.house, 0, sim.x - home.x, sim.z - home.z) > 0
  )
    return [];
  // Beds are placed relative to the lot and sims relative to the town, so the lot's corner is
  // added. At least three living plants, grown to 0.35 or more, must stand within five tiles.
  const near = bedsOf(home).filter((bed) => {
    const plant = plantAt(home, bed.index);
    return (
      plant && !plant.dead && plant.grow >= 0.35 && Math.hypot(home.x + bed.x - sim.x, home.z + bed.z - sim.z) <= 5
    );
  });
  return near.length >= 3 ? ['garden'] : [];
}

/** What somebody has done to a bed. */
export function tend(world: World, sim: Sim, act: Act, deed: string): void {
  const lot = world.lots[act.lot];
  if (!lot) return;
  const item = lot.house.items[act.item];
  const plant = plantAt(lot, act.item);
  if (deed === 'plant') {
    // Both checks come before take, so a seed is not lost when the bed was planted in the
    // meantime.
    const at = findPicked(sim, act.pick);
    if (at < 0 || plant) return;
    const seed = take(sim, at)!;
    (lot.garden ??= new Map()).set(act.item, {
      id: seed.id,
      q: seed.q,
      grow: 0,
      water: 70,
      weeds: false,
      fed: 0,
      health: 60,
      fruit: false,
      harvests: 0,
      dead: false,
      planted: nowOf(world),
      by: sim.id,
    });
    // Every deed below needs a plant, so an empty bed ends the call here, without a redraw.
    bump(sim, 'planted');
  } else if (!plant) return;
  else if (deed === 'water') {
    // Whoever has the can in his hands waters what stands beside it, too.
    for (const bed of bedsOf(lot)) {
      const one = plantAt(lot, bed.index);
      // The watered bed is at distance 0 from itself and so is always among them.
      if (one && Math.hypot(bed.x - item!.x, bed.z - item!.z) < 3.2) one.water = 100;
    }
    bump(sim, 'watered');
  } else if (deed === 'weed') {
    plant.weeds = false;
    // Feeding stops counting at 2; each harvest uses up one.
    bump(sim, 'weeded');
  } else if (deed === 'feed') plant.fed = Math.min(2, plant.fed + 1);
  else if (deed === 'digOut') lot.garden!.delete(act.item);
  else if (deed === 'harvest' && plant.fruit) harvest(world, sim, plant);
  if (item) world.reskin.add(item);
}

/**
 * Yields two to four pieces, all of the same quality, since quality is rolled once for the whole
 * harvest.
 */
function harvest(world: World, sim: Sim, plant: Plant): void {
  const kind = plantOf(plant.id)!;
  const q = quality(world, sim, plant);
  const count = 2 + Math.floor(roll(world) * 3);
  for (let at = 0; at < count; at++)
    give(world, sim, thing('produce', kind.id, { q, v: kind.value, at: nowOf(world) }));
  // The plant stays and regrows from 0.45, so the next harvest needs only 55 % of the full time.
  // This must follow the quality roll, which still counts the feeding that is taken off here.
  Object.assign(plant, { fruit: false, grow: 0.45, harvests: plant.harvests + 1, fed: Math.max(0, plant.fed - 1) });
  stat(sim, 'harvested');
  if (q >= PERFECT) stat(sim, 'perfectPlants');
  bump(sim, 'harvest');
  post(
    world,
    'catch',
    `${sim.name} собирает урожай: ${kind.name.toLowerCase()} × ${count}, ${QUALITY[q]!.toLowerCase()}`,
    { sim: sim.id },
  );
  if (hasPerk(sim, 'farmer')) photograph(world, sim, kind.produce);
}

/** A garden that is famous is in the paper, and its gardener is proud for the day. */
function photograph(world: World, sim: Sim, produce: string): void {
  addMood(world, sim, 'thrilled');
  // The mood comes with each harvest, but the paper and the message only once a day.
  if (world.service.done.photo === world.day) return;
  world.service.done.photo = world.day;
  world.news.push({
    day: world.day,
    text: `На снимке: ${produce.toLowerCase()}. За кадром: ${sim.name} ${sim.surname} и очередь соседей с фотоаппаратами.`,
  });
  post(world, 'catch', 'Соседи фотографируют грядку. Грядка просит слева', { sim: sim.id });
}

/** Plants grow by day, dry, and are overgrown. */
export function stepGarden(world: World, lot: Lot, dt: number): void {
  // One sim in the family with this reward halves the drying on every lot that is stepped.
  const drying = world.family.some((one) => owns(one, 'greenHand')) ? 0.5 : 1;
  for (const [bed, plant] of lot.garden ?? []) {
    if (plant.dead) continue;
    const isDay = world.clock > 330 && world.clock < 1260;
    // Rates are per hour and dt is in minutes. By day, from 5:30 to 21:00, a fresh plant falls
    // from 70 to 30 in eight hours; by night drying is much slower.
    plant.water = Math.max(0, plant.water - (dt * drying * (isDay ? 5 : 1.5)) / 60);
    // Weeds outweigh good watering: 0.7 - 1.2 loses half a point an hour. Dry and weedy together
    // cost 3.6, so a new plant with health 60 lasts under 17 hours in that state.
    plant.health = clamp(
      plant.health + ((plant.water > DRY ? 0.7 : -2.4) + (plant.weeds ? -1.2 : 0)) * (dt / 60),
      0,
      100,
    );
    // The look changes by quarters of growth. Going from 0.49 to 0.51 moves from step 1 to step 2
    // and asks for a redraw; smaller progress does not.
    const before = Math.floor(plant.grow * 4);
    // Growth stands still at 5 water or less and once there is fruit. Weeds stretch three days to
    // 4.8.
    if (plant.water > 5 && !plant.fruit)
      plant.grow = Math.min(1, plant.grow + dt / (plantOf(plant.id)!.days * DAY) / (plant.weeds ? 1.6 : 1));
    if (plant.grow >= 1) plant.fruit = true;
    if (!plant.weeds && roll(world) < (dt / 1440) * 0.5) plant.weeds = true;
    if (plant.health <= 0) plant.dead = true;
    if (plant.dead || Math.floor(plant.grow * 4) !== before) world.reskin.add(lot.house.items[bed]!);
  }
}

/**
 * Lots without plants are left out. The field order is the one apply reads back; change both
 * together.
 */
export const pack = ({ lots }: World): unknown[] =>
  lots.flatMap(({ index, garden }) =>
    garden?.size
      ? [
          [
            index,
            [...garden].map(([bed, p]) => [
              bed,
              p.id,
              p.q,
              p.grow,
              p.water,
              Number(p.weeds),
              p.fed,
              p.health,
              Number(p.fruit),
              p.harvests,
              Number(p.dead),
              p.planted,
              p.by,
            ]),
          ],
        ]
      : [],
  );

export function apply(world: World, stored: readonly Stored[]): void {
  for (const lot of world.lots) {
    // Old beds are marked before their plants go, so that beds which are empty in the save are
    // redrawn too.
    for (const bed of lot.garden?.keys() ?? []) world.reskin.add(lot.house.items[bed]!);
    lot.garden = undefined;
  }
  for (const [index, plants] of stored) {
    const lot = world.lots[index]!;
    lot.garden = new Map(
      plants.map(([bed, id, q, grow, water, weeds, fed, health, fruit, harvests, dead, planted, by]: Stored) => [
        bed,
        { id, q, grow, water, weeds: !!weeds, fed, health, fruit: !!fruit, harvests, dead: !!dead, planted, by },
      ]),
    );
    for (const bed of lot.garden.keys()) world.reskin.add(lot.house.items[bed]!);
  }
}

// What lies about the town.

const placeOf = (world: World, x: number, z: number): string => {
  if (!world.ground.isFree(0, x, z)) return '';
  const lot = world.ground.lotAt(x, z);
  if (lot) return lot.kind === 'park' ? 'park' : '';
  const paint = paintAt(world.terrain, x, z);
  if (paint === PAINT.rock) return 'rock';
  if (paint === PAINT.forest) return 'forest';
  if (paint === PAINT.meadow || paint === PAINT.sand) return 'meadow';
  if (paint !== PAINT.grass) return '';
  // Only plain grass can be a hill; meadow and sand keep their place whatever their height.
  return heightAt(world.terrain, x + 0.5, z + 0.5) > 7 ? 'hill' : 'meadow';
};

/** Follow from the town; saves name them by their place in this list. */
export function spots(world: World): Spot[] {
  if (world.spots.length > 0) return world.spots;
  const all: Spot[] = [];
  for (let z = SPOT_STEP / 2; z < METRICS.town; z += SPOT_STEP)
    for (let x = SPOT_STEP / 2; x < METRICS.town; x += SPOT_STEP) {
      // Each grid point is shifted by up to 4.4 tiles either way. The shift hangs on the grid
      // point alone, so the same town gives the same spots, as saves require.
      const tx = Math.floor(x + (placeHash(x, z, 1) - 0.5) * 0.8 * SPOT_STEP);
      const tz = Math.floor(z + (placeHash(x, z, 2) - 0.5) * 0.8 * SPOT_STEP);
      const place = placeOf(world, tx, tz);
      if (place) all.push({ x: tx + 0.5, z: tz + 0.5, place, find: '', next: 0 });
    }
  // Thins the list evenly rather than cutting off its end: 360 spots give a stride of 1.5 and keep
  // 0, 1, 3, 4, 6 and so on.
  const stride = all.length / SPOT_LIMIT;
  world.spots = stride <= 1 ? all : Array.from({ length: SPOT_LIMIT }, (_, at) => all[Math.floor(at * stride)]!);
  return world.spots;
}

/**
 * Cheap finds are likelier: value 4 weighs 1/10 and value 44 weighs 1/50. The last entry catches a
 * rounding remainder, but each place needs at least one find that suits it.
 */
function rollFind(world: World, { place }: Spot): string {
  const list = Object.values(FINDS).filter(({ set }) => SETS[set]!.places.includes(place));
  const weights = list.map(({ value }) => 1 / (value + 6));
  let left = roll(world) * weights.reduce((sum, weight) => sum + weight, 0);
  return (list.find((_, at) => (left -= weights[at]!) <= 0) ?? list.at(-1)!).id;
}

export function stepSpots(world: World): void {
  const now = nowOf(world);
  const hour = Math.floor(now / 60);
  // Works once per game hour, however often it is called.
  if (world.spotHour === hour) return;
  world.spotHour = hour;
  for (const spot of spots(world)) {
    if (spot.find || spot.next > now) continue;
    spot.find = rollFind(world, spot);
    // The day runs from when the find was laid, not from when it was picked. One laid at minute
    // 600 and picked at 700 is replaced from minute 2040.
    spot.next = now + DAY;
  }
}

const nearSpot = (world: World, x: number, z: number): Spot | undefined =>
  spots(world).find((spot) => spot.find && Math.hypot(spot.x - x, spot.z - z) < 1.1);
export const shown = (world: World): Spot[] => spots(world).filter(({ find }) => find);

export function groundMenu(world: World, sim: Sim, x: number, z: number): Option[] {
  const spot = nearSpot(world, x, z);
  if (!spot) return [];
  const { name: found, set } = FINDS[spot.find]!;
  return [
    {
      label: `${SETS[set]!.verb}: ${found.toLowerCase()}`,
      icon: 'basket',
      ad: 'collect_pick',
      spot: { x: spot.x, z: spot.z, floor: 0, tx: spot.x, tz: spot.z + 1, id: world.spots.indexOf(spot) },
      closed: isAtLeast(sim, 'child') ? null : 'Собирают с детского возраста',
    },
  ];
}

export function collect(world: World, sim: Sim, act: Act): void {
  const spot = world.spots[act.spot?.id ?? -1];
  if (!spot?.find) return;
  const find = FINDS[spot.find]!;
  // The spot is emptied only after give succeeds; otherwise the find stays where it lies.
  if (!give(world, sim, thing('find', find.id, { v: find.value, at: nowOf(world) }))) return;
  spot.find = '';
  const isNew = !sim.wish?.memo.deeds[`find_${find.id}`];
  bump(sim, 'found');
  bump(sim, `find_${find.id}`);
  bump(sim, `set_${find.set}`);
  if (isNew) bump(sim, 'newFind');
  post(world, 'catch', `${sim.name} находит: ${find.name.toLowerCase()}${isNew ? '. Первый раз!' : ''}`, {
    sim: sim.id,
  });
}

/**
 * Positions are left out because they follow from the town; only the contents and the refill time
 * are kept.
 */
export const packSpots = (world: World): unknown[] => spots(world).map(({ find, next }) => [find, next]);
/**
 * Checks the record and hands it back without touching the world. A missing record gives null,
 * while a wrong count or an unknown find throws. An empty find is allowed.
 */
export function unpackSpots(world: World, stored: Stored): [string, number][] | null {
  if (stored === null || stored === undefined) return null;
  if (!Array.isArray(stored) || stored.length !== spots(world).length) throw new Error('повреждены находки');
  for (const one of stored)
    if (
      !Array.isArray(one) ||
      one.length !== 2 ||
      (one[0] && !FINDS[one[0]] && !plantOf(one[0])) ||
      !Number.isFinite(one[1])
    )
      throw new Error('неизвестная находка в файле');
  return stored as [string, number][];
}
