/*
 * Carries the turns of family life: conceiving, birth, marriage, divorce, moving house and growing
 * up. Each function changes the people and households directly, then leaves moods, memories and a
 * notice behind. Bonds hold the flags for a couple, while membership is written both in the
 * person's hh and in the household's members, and moving has to keep the two in step. The played
 * household gets sounds and dialogs where others have things settled by chance.
 */
import { bySex } from '#lib/by-sex.ts';
import { makeLook } from '../tables/looks.ts';
import { OBJECTS } from '../tables/objects.ts';
import { AGE_INFO } from '../tables/traits.ts';
import { layDown, leaveCrib, putDown, takeInArms } from './arms.ts';
import { AGES, ageIdx, isAdultish } from './core.ts';
import type { Game } from './game.ts';
import { ltwOptions, pickTraits, randomSim, vacate } from './people.ts';
import type { Sim } from './sim.ts';
import type { Ob } from './world.ts';

export function tryForBaby(game: Game, a: Sim, b: Sim): boolean {
  // If a is not a woman, b is taken for the mother, and the next line refuses when b is not one
  // either.
  const [mother, father] = a.gender === 'f' ? [a, b] : [b, a];
  if (mother.gender !== 'f' || mother.preg || a.age === 'elder' || b.age === 'elder') return false;
  // Together with the test for elders this leaves 'ya' and 'adult'.
  if (!isAdultish(a.age) || !isAdultish(b.age)) return false;
  const isFertile = a.hasReward('fertility') || b.hasReward('fertility');
  // The chance is 0.55, or 0.85 when either has the fertility reward, which also raises that of
  // twins from 0.1 to 0.35.
  if (!game.rng.chance(0.55 + (isFertile ? 0.3 : 0))) return false;
  mother.preg = { father: father.id, t: game.t, days: 0, labor: false, twins: game.rng.chance(isFertile ? 0.35 : 0.1) };
  if (game.isActive(a) || game.isActive(b)) game.sound('chime', mother);
  return true;
}

export const pregnancyDays = 3;

/** New people take after both parents. */
export function birth(game: Game, mother: Sim): void {
  const { preg } = mother;
  if (!preg) return;
  // Cleared before anything is born, so a second call finds nothing to do.
  mother.preg = null;
  // May be missing; then the looks come from the mother alone, and she is the one parent recorded.
  const father = game.dollhome.get(preg.father);
  const hh = game.hh(mother);
  for (let count = preg.twins ? 2 : 1; count > 0; count--) {
    const gender = game.rng.chance(0.5) ? 'm' : 'f';
    // A coin is tossed for each feature and each child, so one baby may have the father's eyes and
    // the mother's skin, and twins may differ.
    const from = (key: 'skin' | 'hairColor' | 'eyes') => (father && game.rng.chance(0.5) ? father : mother).look[key];
    const look = makeLook(game.rng, gender, 'baby', {
      skin: from('skin'),
      hairColor: from('hairColor'),
      eyes: from('eyes'),
    });
    const baby = randomSim(game.rng, { gender, age: 'baby', last: mother.last, look });
    baby.npc = mother.npc;
    game.addSim(baby, hh);
    baby.ageDays = 0;
    baby.parents = [mother.id, ...(father ? [father.id] : [])];
    baby.goAlong(mother);
    // Her arms hold one; a baby born while they are full is not taken up here.
    if (mother.carry === null) takeInArms(mother, baby);
    for (const parent of [mother, father]) {
      if (!parent) continue;
      parent.addMood('new_baby', game.t);
      game.bonds.of(parent, baby).flags.st_friend = true; // Nobody tells that they have made friends.
      game.bonds.add(parent, baby, 40);
      game.note(parent, { k: 'birth', who: baby.id });
    }
    game.notify(
      `${mother.first} и ${father?.first ?? 'её секрет'}: ${bySex(baby, 'у них мальчик', 'у них девочка')}! Глаза, говорят, в почтальона. Шутят.`,
      { sim: mother, icon: 'm_baby', kind: 'birth' },
    );
    if (game.isActive(mother)) {
      game.sound('chime', mother);
      game.hooks.dialog?.('name', baby);
    }
  }
  layDown(game, mother);
}

export function chatMeet(game: Game, sim: Sim): void {
  const strangers = [...game.dollhome.values()].filter(
    (other) =>
      other !== sim &&
      !other.dead &&
      !other.svc &&
      !other.isKid &&
      other.hh !== sim.hh &&
      !game.bonds.peek(sim, other)?.met,
  );
  // Once everybody suitable has been met, the chat passes without effect.
  if (strangers.length === 0) return;
  const other = game.pickLuck(strangers);
  game.bonds.meet(sim, other);
  game.bonds.add(sim, other, 10);
  game.notify(`${sim.first} познакомил${bySex(sim, 'ся', 'ась')} в чате с ${other.first} ${other.last}.`, {
    sim,
    icon: 'm_computer',
    minor: true,
  });
}

export function findBedFor(game: Game, a: Sim, b: Sim): Ob | null {
  let best: Ob | null = null;
  let least = Number.POSITIVE_INFINITY;
  // Looks through the lot a is on for the nearest double bed whose places are free or held by
  // these two. Distance is measured flat, without regard to floors, and null means there is no
  // such bed.
  for (const ob of game.world.eachInLot(a.lot)) {
    const def = OBJECTS[ob.t]!;
    if (
      def.bed === undefined ||
      !def.double ||
      def.crib ||
      Object.values(ob.use).some((id) => id !== a.id && id !== b.id)
    )
      continue;
    const away = Math.hypot(ob.x - a.x, ob.y - a.y);
    if (away < least) [best, least] = [ob, away];
  }
  return best;
}

export function marry(game: Game, a: Sim, b: Sim): void {
  const { flags } = game.bonds.of(a, b);
  delete flags.engaged;
  Object.assign(flags, { married: true, romance: true, steady: true });
  for (const [one, other] of [
    [a, b],
    [b, a],
  ] as const) {
    one.addMood('just_married', game.t);
    game.note(one, { k: 'married', who: other.id });
  }
  if (a.hh !== b.hh) {
    // The played partner keeps the house and the other moves in; if a is not played, a moves to b.
    // The last argument holds back the notice of the move, since the wedding has its own.
    const [first, second] = game.isActive(a) ? [a, b] : [b, a];
    moveIn(game, second, first, true);
  }
  // Asked after the move, because a move without a household to go to changes nothing, and then
  // the names stay as well.
  if (a.gender !== b.gender && a.hh === b.hh) {
    const [wife, husband] = a.gender === 'f' ? [a, b] : [b, a];
    wife.last = husband.last;
  }
  game.notify(`${a.first} и ${b.first} поженились! Горько!`, {
    sim: game.isActive(a) ? a : b,
    icon: 'm_ring',
    kind: 'wedding',
  });
  for (const one of [a, b]) game.fx('sparkle', one);
  if (game.isActive(a) || game.isActive(b)) game.sound('wedding', a);
}

export function divorce(game: Game, a: Sim, b: Sim): void {
  const { flags } = game.bonds.of(a, b);
  // Clears the bonds that would otherwise count somebody as taken. Both keep their household;
  // nobody is moved out here.
  for (const flag of ['married', 'romance', 'steady', 'engaged', 'crush']) delete flags[flag];
  flags.ex = true;
  for (const one of [a, b]) one.addMood('divorced', game.t);
  game.notify(`${a.first} и ${b.first} развелись.`, { sim: game.isActive(a) ? a : b, icon: 'm_broken' });
}

/** One joins the other's house; when nobody grown-up stays behind, all come, with money. */
export function moveIn(game: Game, mover: Sim, other: Sim, marriage = false): void {
  const [from, to] = [game.hh(mover), game.hh(other)];
  // Nothing happens without a household to join or when both live in it already.
  if (!to || from === to) return;
  const rest = from ? game.members(from).filter((sim) => sim !== mover) : [];
  const children = rest.filter((sim) => sim.isKid && sim.parents.includes(mover.id));
  // If mother, father and their child live together and the mother goes, the child comes along and
  // the father stays. If only children would remain, all of them come, also those who are not
  // hers.
  const leaves = [mover, ...(rest.some((sim) => sim.isGrown && !children.includes(sim)) ? children : rest)];
  for (const sim of leaves) {
    // Whatever he was doing is stopped while he still belongs to the old household and place.
    game.agenda.hardStop(sim);
    if (from) from.members = from.members.filter((id) => id !== sim.id);
    to.members.push(sim.id);
    Object.assign(sim, { hh: to.id, visitor: null, npc: other.npc });
    // A household without a lot has lot -1, and then he stays where he is.
    if (to.lot >= 0 && sim.lot !== to.lot) game.placeAtHome(sim, to);
  }
  // The money moves only when the old household is empty. Its lot is vacated before the record is
  // deleted, and the player's control passes on, or it would point to a household that no longer
  // exists.
  if (from && from.members.length === 0) {
    to.funds += from.funds;
    vacate(game, from.lot);
    game.households.delete(from.id);
    if (game.activeHH === from.id) game.activeHH = to.id;
  }
  if (!marriage)
    game.notify(`${mover.first} теперь живёт с семьёй ${to.name}. Зубных щёток стало больше.`, {
      sim: mover,
      icon: 'm_house',
      force: game.isActive(other),
    });
}

// Growing up.

/** «Взрослый», «взрослая»; a child is a child. */
const ageWord = (sim: Sim): string => {
  const word = AGE_INFO[sim.age].name.toLowerCase();
  return bySex(sim, word, word.replace(/[оы]й$/, 'ая'));
};

export function growUp(game: Game, sim: Sim): void {
  // The last age has no successor, so an elder is left as he is.
  const next = AGES[ageIdx(sim.age) + 1];
  if (!next) return;
  const before = sim.look;
  // Read before the age changes, as it asks about the stage that is ending.
  const wasCradled = sim.isBaby || sim.isToddler;
  sim.age = next;
  sim.ageLen = game.stageLength(next);
  sim.ageDays = 0;
  const fresh = makeLook(game.rng, sim.gender, next);
  const keepsHair = !wasCradled && next !== 'elder';
  // A new look is made for the age, then the inherited features are laid over it. Hair style is
  // kept from childhood on, but an elder gets new hair and a new colour.
  sim.look = {
    ...fresh,
    skin: before.skin,
    eyes: before.eyes,
    hairColor: next === 'elder' ? fresh.hairColor : before.hairColor,
    hair: keepsHair ? before.hair : fresh.hair,
    nose: before.nose,
    mouth: before.mouth,
    jaw: before.jaw,
  };
  // Who leaves the cradle must end up on his own feet: out of the crib, out of the arms of whoever
  // carries him, and on a tile where one can stand.
  if (wasCradled) {
    if (sim.carriedBy === null) game.agenda.hardStop(sim);
    leaveCrib(game, sim);
    if (sim.carriedBy !== null) {
      const carrier = game.dollhome.get(sim.carriedBy);
      if (carrier) putDown(game, carrier);
    }
    if (!game.world.walkable(Math.floor(sim.x), Math.floor(sim.y), sim.lv)) game.rescue(sim);
    sim.move('idle');
  }
  const slots = AGE_INFO[next].traits;
  // For the played person the dialog is told how many traits are missing, and none are added here.
  // For others they are drawn at once, starting from those they have.
  if (sim.traits.length < slots) {
    if (game.isActive(sim) && game.hooks.dialog) game.hooks.dialog('trait', { sim, count: slots - sim.traits.length });
    else sim.traits = pickTraits(game.rng, next, slots, sim.traits);
  }
  if (next === 'teen' && !sim.ltw) {
    const opts = ltwOptions(sim.traits, game.rng);
    if (game.isActive(sim) && game.hooks.dialog) game.hooks.dialog('ltw', { sim, opts });
    else sim.ltw = opts[0]!;
  }
  // A teen keeps the record from childhood, because it is created only where there is none. At
  // every other age it is removed.
  if (next === 'child' || next === 'teen') sim.school ??= { perf: 10, grade: 'C', day: -1 };
  else sim.school = null;
  if (next === 'elder' && sim.job) {
    // Worked out before the job is cleared, since it needs the level: level 5 gives 40 + 60 = 100.
    sim.flags.pension = 40 + sim.job.lvl * 12;
    sim.job = null;
  }
  sim.addMood('birthday', game.t);
  game.note(sim, { k: 'birthday', age: next });
  game.notify(`${sim.first}: день рождения! Теперь ${ageWord(sim)}. Свечей не считали, торт считали.`, {
    sim,
    icon: 'm_cake',
    kind: 'birthday',
  });
  if (game.isActive(sim)) game.fx('sparkle', sim), game.sound('birthday', sim);
}
