/*
 * Brings children into the household and makes the young older. When the stork's time has come,
 * stepGrowth calls arrive, which builds a sim, enters it in the town list and the family, and
 * introduces it to everyone at home. At midnight growOlder counts days and moves sims to their
 * next age. Since ids are places in the town list, saved births are rebuilt in the same order
 * behind the townspeople.
 */
import { bySex } from '#lib/by-sex.ts';
import { FIRST_F, FIRST_M } from '../../kit/names.ts';
import { choose, roll } from './core.ts';
import { learnRecipes } from './food.ts';
import { addMood, randomTraits } from './moods.ts';
import { createSim, lookOf } from './people.ts';
import * as Rel from './rel.ts';
import { awaken, FAMILY_LIMIT, grewUp } from './social.ts';
import { type Age, nowOf, post, type Sim, type Stored, type World } from './types.ts';

/** After so many days at home somebody is of the next age. */
const DAYS: Partial<Readonly<Record<Age, readonly [days: number, next: Age]>>> = {
  baby: [3, 'toddler'],
  toddler: [7, 'child'],
  child: [14, 'teen'],
  teen: [14, 'adult'],
};

function arrive(world: World, mother: Sim, father: Sim): void {
  // The stork is cleared before any check, so a full house or a missing home ends the wait for
  // good instead of trying again each step.
  const { stork, storkWith, ...rest } = mother.traitState;
  mother.traitState = rest;
  const home = mother.home;
  if (!home || world.family.length >= FAMILY_LIMIT) return;
  const sex = roll(world) < 0.5 ? 'm' : 'f';
  const taken = new Set(world.family.map(({ name }) => name));
  const name = choose(
    world,
    (sex === 'm' ? FIRST_M : FIRST_F).filter((one) => !taken.has(one)),
  );
  // Look and skin come from the same parent.
  const like = roll(world) < 0.5 ? mother.look : father.look;
  const look = { ...lookOf(world, sex, 'toddler', like), skin: like.skin };
  // The id must equal the place the child gets by the push below; nobody may be added in between.
  const child = born(world.dollhome.length, [name, sex, mother.kinOf, [mother.id, father.id]]);
  const [x, z] = home.doorOut;
  Object.assign(child, { look, home, x, z, lot: home, inside: null, traits: randomTraits(world, 'toddler') });
  child.surname = surnameOf(father.surname, sex);
  world.dollhome.push(child);
  awaken(world, child);
  world.family.push(child);
  for (const one of world.family) {
    if (one === child) continue;
    Object.assign(Rel.make(world, one, child), { v: 55, f: Rel.MET, last: nowOf(world) });
    addMood(world, one, 'newHome');
  }
  const came = bySex({ gender: sex }, 'родился', 'родилась');
  post(world, 'baby', `${name}: ${came}! Аист просит прощения за опоздание на три года`, { sim: child.id });
}
/** Like the father, with the ending that belongs to the child. */
const surnameOf = (surname: string, sex: Sim['sex']): string => {
  // Strips a feminine ending first: Иванова gives Иванов for a son and Иванова again for a
  // daughter. Surnames without such an ending pass unchanged.
  const root = surname.replace(/(ов|ев|ёв|ин|ын)а$/, '$1');
  return sex === 'f' && /(ов|ев|ёв|ин|ын)$/.test(root) ? `${root}а` : root;
};

export function stepGrowth(world: World): void {
  // A copy, because arrive adds to the family during the loop.
  for (const sim of [...world.family]) {
    const { stork, storkWith } = sim.traitState;
    const other = world.dollhome[storkWith ?? -1];
    if (stork && other && nowOf(world) >= stork) arrive(world, sim, other);
  }
}

/** At midnight everybody young is a day older. */
export function growOlder(world: World): void {
  for (const sim of world.family) {
    const step = DAYS[sim.age];
    if (!step) continue;
    const days = (sim.traitState.days ?? 0) + 1;
    sim.traitState.days = days;
    // A toddler needs 7 midnights to become a child, then 14 and 14 more: 35 until adult, where
    // counting stops.
    if (days < step[0]) continue;
    // The age is set before the calls below, so they see the new one.
    sim.age = step[1];
    sim.traitState.days = 0;
    grewUp(world, sim);
    addMood(world, sim, 'party');
    learnRecipes(world, sim);
    const now = { toddler: 'умеет ходить', child: 'идёт в школу', teen: 'хлопает дверью', adult: 'ищет работу' };
    post(world, 'birthday', `${sim.name}: день рождения! Теперь ${now[sim.age as keyof typeof now]}`, { sim: sim.id });
  }
}

// Saves: who was born in the household follows the people of the town.

type Born = [name: string, sex: Sim['sex'], kinOf: string, parents: number[]];

/**
 * The look of zeros is a filler; arrive replaces it at once.
 */
function born(id: number, [name, sex, kinOf, parents]: Born): Sim {
  const look = { skin: 0, hair: 0, cut: 0, eyes: 0, top: 0, legs: 0, shoes: 0, extra: 0, build: 0 };
  return Object.assign(createSim(id, name, kinOf, 'toddler', look, null), {
    sex,
    parents,
    isBorn: true,
    about: 'Родом отсюда. Аист подтверждает.',
  });
}
export const packBorn = ({ isBorn, name, sex, kinOf, parents }: Sim): Born | undefined =>
  isBorn ? [name, sex, kinOf, parents] : undefined;

/** The people of the town, and those whom a record tells about. */
export function withBorn({ dollhome }: World, stored: Stored): Sim[] {
  // With 40 townspeople and 42 records, the last two are births and get ids 40 and 41. A record
  // there without a name throws.
  const town = dollhome.filter(({ isBorn }) => !isBorn);
  const more = Array.isArray(stored) ? stored.slice(town.length) : [];
  if (more.some((one) => !Array.isArray(one?.born) || typeof one.born[0] !== 'string'))
    throw new Error('повреждён город');
  return [...town, ...more.map((one, at) => born(town.length + at, one.born))];
}
