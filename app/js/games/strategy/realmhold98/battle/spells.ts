/*
 * Decides what a spell costs, how strong it is and whom it reaches, and then carries it out. A
 * hero's spell enters through cast, which asks castBlock and castOptions, runs applySpell and
 * afterwards takes the mana and marks the side as having acted. applySpell checks neither payment
 * nor permission, so creatures with charms can use it too. Strength comes from spellAmount and
 * spellScale, and nearly all harm passes through magicHit or scorch to dealDamage. Effects are
 * written to the stacks, while bushes, walls and burning ground are kept in battle.temp and
 * battle.zones.
 */
import type { Battle, BattleHero, BattleStack, Fx } from '../rules/types.ts';
import { MOONS } from '../tables/moons.ts';
import type { Spell } from '../tables/records.ts';
import { SPELLS } from '../tables/spells.ts';
import { fits, occupancy, stacksIn } from './field.ts';
import { dealDamage, type Events, healStack, moveTo, roll, setFx, summonStack } from './harm.ts';
import { BT, cellOf, Hex, isInside } from './hex.ts';
import {
  alive,
  cells,
  fail,
  fxHas,
  heroOf,
  hpOf,
  initOf,
  isBeside,
  isMachine,
  onSide,
  total,
  unitOf,
} from './stacks.ts';

// What a spell costs, whom it reaches, and what it does.

export const schoolRank = (hero: BattleHero, spell: Spell): number => hero.ranks?.[spell.school] ?? 0;

const favours = (battle: Battle, spell: Spell): boolean =>
  MOONS.some(({ id, school }) => id === battle.moon?.id && school === spell.school);

/**
 * The reductions add up and the floor of 1 comes last. A spell of 8 mana at rank 3 on holy ground
 * costs 8 - 2 - 1 = 5.
 */
export function spellCost(battle: Battle, hero: BattleHero, spell: Spell): number {
  const rank = schoolRank(hero, spell);
  const { school } = spell;
  const moon = battle.moon?.id;
  // Rank 1 saves nothing, rank 2 saves 1 and rank 3 saves 2.
  let cost = spell.mana - (rank >= 2 ? rank - 1 : 0);
  if ((moon === 'white' && school === 'yasna') || (moon === 'silver' && school === 'morok')) cost--;
  if (school === 'morok' && hero.perks?.includes('shade')) cost--;
  cost -= hero.manaCut ?? 0;
  if (favours(battle, spell)) cost -= hero.moonMana ?? 0;
  if (battle.field === 'holyground') cost -= BT.holyMana;
  return Math.max(1, cost);
}

/** By how much rank, sorcery and the moon make a spell stronger. */
export function spellScale(battle: Battle, hero: BattleHero, spell: Spell): number {
  // The convergence helps every school by 0.15 and is not added to the 0.2 of a favourable moon.
  const moon = battle.moon?.id === 'convergence' ? 0.15 : favours(battle, spell) ? 0.2 : 0;
  const special = hero.specSpell === spell.id ? 0.15 + 0.01 * (hero.level ?? 1) : 0;
  // Rank multiplies, while sorcery, moon and speciality are first added together. Rank 2 with
  // sorcery 0.1 under a favourable moon gives 1.24 * 1.3 = 1.612.
  return (1 + 0.12 * schoolRank(hero, spell)) * (1 + (hero.sorcery ?? 0) + moon + special);
}

/**
 * The pair is a base and a gain for each point of power; heals, zones and health limits pass their
 * own pair through the same formula. With [20, 5], power 4 and a scale of 1 the result is 40. It
 * is not rounded here.
 */
export const spellAmount = (
  battle: Battle,
  hero: BattleHero,
  spell: Spell,
  [base, each]: readonly [number, number] = spell.dmg ?? [0, 0],
): number => (base + each * (hero.power ?? 0)) * spellScale(battle, hero, spell);

/**
 * Every fourth point of power adds a round: power 7 gives 4 and power 8 gives 5.
 */
export const spellRounds = (hero: BattleHero): number => 3 + Math.floor((hero.power ?? 0) / 4);

/**
 * Fireproof is asked first, so a fireproof unit of the thicket still takes 0.4.
 */
export const fireMul = (stack: BattleStack): number => {
  const { fireproof, faction } = unitOf(stack);
  return fireproof ? 0.4 : faction === 'thicket' ? 1.25 : 1;
};

/** Damage of a spell to this target, after all that keeps it off. */
export function spellDamage(
  _battle: Battle,
  _hero: BattleHero,
  spell: Spell,
  target: BattleStack,
  raw: number,
): number {
  // Only the school zhar counts as fire here. From 30 raw damage one of the thicket takes 37 and a
  // fireproof unit 12, and any hit takes at least 1.
  const school = spell.school === 'zhar' ? fireMul(target) : 1;
  return Math.max(1, Math.floor(raw * school));
}

/**
 * One matching reason is enough. A ward stops spells up to its own circle, so a ward of 2 lets
 * circle 3 through.
 */
export function resists(stack: BattleStack, spell: Spell): boolean {
  const unit = unitOf(stack);
  const { school } = spell;
  return Boolean(
    unit.spellproof ||
      (unit.moonproof && (school === 'yasna' || school === 'morok')) ||
      (unit.oath && school === 'morok') ||
      stack.fx.some((fx) => (fx.ward ?? 0) >= spell.circle) ||
      (unit.stone && school === 'glub') ||
      (spell.poison && (unit.spirit || unit.stone || unit.mech)) ||
      (unit.mech && (school === 'tlen' || spell.fx?.morale !== undefined)) ||
      (spell.noSpirit && (unit.spirit || unit.mech)),
  );
}

/** Somebody in a bush of his own side is seen only by those beside it. */
export function concealed(battle: Battle, stack: BattleStack, from: number): boolean {
  // A side sees its own stacks wherever they stand.
  if (stack.side === from) return false;
  // For a stack on several cells one cell in a bush is enough to hide it.
  const isInBush = cells(stack).some(([c, r]) =>
    battle.temp.some((one) => one.brush === stack.side && one.c === c && one.r === r),
  );
  return isInBush && !onSide(battle, from).some((other) => isBeside(other, stack));
}

/**
 * An aim that is neither hostile nor friendly leaves both sides in the list. Machines are not
 * offered for any spell aimed at a stack.
 */
export function stackTargets(battle: Battle, spell: Spell, side: number): BattleStack[] {
  const hero = heroOf(battle, side);
  const { aim, limit } = spell;
  const isHostile = aim === 'foe' || aim === 'push';
  const isFriendly = aim === 'own';
  return alive(battle).filter((stack) => {
    if (isMachine(stack) || (isHostile && stack.side === side) || (isFriendly && stack.side !== side)) return false;
    if (concealed(battle, stack, side) || resists(stack, spell)) return false;
    if (limit) {
      // The limit is compared with the health of the whole stack, so large stacks are out of reach
      // until they are worn down. Lullaby widens it for sleep alone.
      const more = spell.fx?.sleep ? 1 + (hero.lullaby ?? 0) : 1;
      if (total(stack) > spellAmount(battle, hero, spell, limit) * more) return false;
    }
    // Raising needs a stack below its starting health; a full one is not offered.
    if (spell.raise && total(stack) >= stack.start * hpOf(stack)) return false;
    if ((spell.heal || spell.raise) && unitOf(stack).noHeal) return false;
    if (spell.heal && !spell.raise && total(stack) >= stack.start * hpOf(stack)) return false;
    // Going back makes sense only if the last remembered state had more creatures than there are
    // now.
    return !spell.rewind || (stack.was.at(-1)?.count ?? 0) > stack.count;
  });
}

/** Whether a spell for a cell may be aimed at this one. */
export function cellOkay(battle: Battle, spell: Spell, c: number, r: number): boolean {
  if (!isInside(c, r)) return false;
  // An aim of cell accepts any place on the board, occupied or not, while free asks for an empty
  // one.
  if (spell.aim !== 'free') return true;
  const taken = occupancy(battle);
  return taken[cellOf(c, r)] === -1;
}

export interface CastOption {
  target?: number;
  c?: number;
  r?: number;
}
export function castOptions(
  battle: Battle,
  spell: Spell,
  side = battle.stacks[battle.active]?.side ?? 0,
): CastOption[] {
  const { aim } = spell;
  // One empty option means that the spell can be cast without aiming. An empty list would mean
  // that it cannot be cast at all, and castBlock reads it so.
  if (aim === 'none' || aim === 'foes' || aim === 'owns') return [{}];
  if (aim !== 'cell' && aim !== 'free') return stackTargets(battle, spell, side).map(({ id }) => ({ target: id }));
  const found: CastOption[] = [];
  for (let r = 0; r < BT.rows; r++)
    for (let c = 0; c < BT.cols; c++) if (cellOkay(battle, spell, c, r)) found.push({ c, r });
  return found;
}

/**
 * Every shape is cut off at the edge of the board, so fewer cells may come back. The side matters
 * for the cone alone.
 */
export function areaCells(area: string | undefined, c: number, r: number, side: number): [number, number][] {
  // The ring leaves out its own centre, unlike hex1.
  if (area === 'ring') return Hex.near(c, r);
  if (area === 'hex1') return [[c, r], ...Hex.near(c, r)];
  if (area === 'hex2') {
    const found: [number, number][] = [];
    for (let y = r - 2; y <= r + 2; y++)
      for (let x = c - 2; x <= c + 2; x++) if (isInside(x, y) && Hex.dist(c, r, x, y) <= 2) found.push([x, y]);
    return found;
  }
  if (area === 'cone') {
    // The neighbour in the given row that lies further towards the enemy. From column 5, row 4,
    // side 0 takes column 5 of row 3 and side 1 takes column 4. At the edge there may be none,
    // hence the filter below.
    const ahead = (row: number) =>
      Hex.near(c, r)
        .filter(([, y]) => y === row)
        .sort((a, b) => (side === 0 ? b[0] - a[0] : a[0] - b[0]))[0];
    return [[c, r], ahead(r - 1), ahead(r + 1)].filter((cell) => cell !== undefined) as [number, number][];
  }
  // Any other area, also a missing one, is the cell with those above and below it in the same
  // column.
  return (
    [
      [c, r],
      [c, r - 1],
      [c, r + 1],
    ] as [number, number][]
  ).filter(([x, y]) => isInside(x, y));
}

// ── Effects ──

const PCT: readonly string[] = ['initPct', 'atkPct', 'defPct', 'dmgPct', 'shotPct', 'thorns', 'burn', 'regen'];

/**
 * Builds the effect from the spell's table entry. Percentages grow with spellScale, other numbers
 * keep their value, and half weakens both kinds.
 */
export function addFx(
  battle: Battle,
  hero: BattleHero,
  spell: Spell,
  target: BattleStack,
  side: number,
  events: Events,
  half = false,
): void {
  const fx: Record<string, unknown> = {
    spell: spell.id,
    until: battle.round + spellRounds(hero) - 1,
    bad: target.side !== side,
  };
  for (const [key, value] of Object.entries(spell.fx ?? {})) {
    // Wards, hit modes and anything that is not a number are copied as they are, since scaling or
    // halving them would change their meaning.
    if (typeof value !== 'number' || key === 'ward' || key === 'hitMode') fx[key] = value;
    else if (PCT.includes(key)) {
      // Clamped before halving: 0.8 at a scale of 1.24 is cut to 0.9, and half of it is 0.45.
      const scaled = Math.max(-0.9, Math.min(0.9, value * spellScale(battle, hero, spell)));
      fx[key] = half ? scaled / 2 : scaled;
    } else fx[key] = half ? value / 2 : value;
  }
  // Added after scaling, clamping and halving, so the extra tenth is the same for every caster
  // with coldwater.
  if (spell.control && hero.coldwater) fx.defPct = ((fx.defPct as number | undefined) ?? 0) - 0.1;
  setFx(target, fx as unknown as Fx, events);
}

// ── Damage ──

export const weakest = (battle: Battle, side: number): BattleStack | undefined =>
  onSide(battle, side)
    .filter((stack) => !isMachine(stack) && total(stack) < stack.start * hpOf(stack))
    .sort((a, b) => total(a) / (a.start * hpOf(a)) - total(b) / (b.start * hpOf(b)))[0];

/** A part that is thrown back hits one of the caster's own. */
function mirrorBack(battle: Battle, side: number, damage: number, events: Events): void {
  const own = onSide(battle, side).filter((stack) => !isMachine(stack));
  // With no own stack left the index finds nothing, and the thrown-back part simply vanishes.
  const victim = own[Math.floor(roll(battle) * own.length)];
  if (victim) dealDamage(battle, victim, damage, { by: -1, kind: 'mirror' }, events);
}

/**
 * Splits the damage between the target and the caster's side, then adds what the hero's perks
 * give. The returned value is the part sent at the target, without what was thrown back.
 */
export function magicHit(
  battle: Battle,
  hero: BattleHero,
  spell: Spell,
  target: BattleStack,
  raw: number,
  events: Events,
  side: number,
): number {
  const full = spellDamage(battle, hero, spell, target, raw);
  const isFoe = target.side !== side;
  // With a spellBack of 0.2, 50 damage becomes 40 for the target and 10 for one of the caster's
  // own. Nothing is thrown back when the target is on the caster's side.
  const back = isFoe ? Math.floor(full * (heroOf(battle, target.side).spellBack ?? 0)) : 0;
  const damage = full - back;
  // Read before the damage, so the burning ground lies where the target stood when it was hit.
  const place = cells(target);
  dealDamage(battle, target, damage, { by: -1, kind: 'spell', spell: spell.id }, events);
  if (spell.school === 'zhar' && hero.blaze) {
    // A tenth of the damage dealt, at least 1, burning through the next round.
    battle.zones.push({ cells: place, until: battle.round + 1, dmg: Math.max(1, Math.floor(damage * 0.1)) });
    events.push({ t: 'field' });
  }
  if (spell.school === 'tlen' && hero.reap) {
    // A quarter of the damage heals the own stack with the smallest share of its starting health,
    // without raising anyone.
    const patient = weakest(battle, side);
    if (patient) healStack(battle, patient, damage / 4, false, events);
  }
  if (back > 0) mirrorBack(battle, side, back, events);
  return damage;
}

/** A blow of heat that nobody deals. Answers whether the stack died of it. */
export function scorch(
  battle: Battle,
  stack: BattleStack,
  damage: number,
  kind: 'fire' | 'heat',
  events: Events,
): boolean {
  // False also for a stack that was dead before the call, so true means that this very blow killed
  // it.
  if (stack.count === 0 || damage <= 0) return false;
  dealDamage(battle, stack, Math.floor(damage), { by: -1, kind }, events);
  return stack.count === 0;
}

export function burnAt(battle: Battle, stack: BattleStack, events: Events): void {
  if (unitOf(stack).fixed) return;
  for (const zone of battle.zones) {
    const stands = cells(stack).some(([c, r]) => zone.cells.some((cell) => cell[0] === c && cell[1] === r));
    // Overlapping zones burn one after another, and the stack may die in an earlier one, so its
    // count is asked again each time.
    if (stands && stack.count > 0) scorch(battle, stack, Math.floor(zone.dmg * fireMul(stack)), 'fire', events);
  }
}

// ── Casting ──

/** Why the hero whose stack is acting cannot cast it; an empty text when he can. */
export function castBlock(battle: Battle, id: string, side = battle.stacks[battle.active]?.side): string {
  // The first obstacle found gives the text, so the order of the tests decides what a player is
  // told when several apply.
  const spell = SPELLS[id];
  if (side === undefined || !spell) return 'Сейчас не ваш ход';
  const hero = battle.sides[side]?.hero;
  if (!hero) return 'Без героя не колдуют';
  if (spell.school === 'road') return 'Только на карте';
  if (battle.sides[side]!.acted === battle.round) return 'Герой уже действовал в этом раунде';
  // Circles 3 and above are closed on cursed ground.
  if (spell.circle > 2 && battle.field === 'cursedground') return 'Проклятая земля не даёт';
  if ((hero.mana ?? 0) < spellCost(battle, hero, spell)) return 'Не хватает маны';
  return castOptions(battle, spell, side).length === 0 ? 'Не на кого' : '';
}

/**
 * What applySpell needs to know about the caster. The hero need not belong to a side: charm passes
 * one that has nothing but power.
 */
export interface Cast {
  hero: BattleHero;
  side: 0 | 1;
  target?: BattleStack | undefined;
  /** The second one of a spell for two. */
  other?: BattleStack | undefined;
  c?: number | undefined;
  r?: number | undefined;
}

/** Does what the spell says; who pays and who may cast is settled before. */
export function applySpell(battle: Battle, spell: Spell, cast: Cast, events: Events): void {
  const { hero, side, target } = cast;
  // Swaps, changes of the field and leaping fire are complete in themselves and return, so nothing
  // further down is applied to them.
  if (spell.swap) {
    changePlaces(battle, cast, events);
    return;
  }
  if (spell.bush || spell.wall || spell.zone) {
    changeField(battle, spell, cast, events);
    return;
  }
  if (spell.strikes && target) {
    leapingFire(battle, spell, cast, events);
    return;
  }
  const reached = victims(battle, spell, cast);
  for (const stack of reached) {
    // An earlier hit of the same spell may already have emptied a stack in the list.
    if (stack.count === 0) continue;
    // Damage comes before the effect, so that the dead receive none. Machines cannot be blinded.
    if (spell.dmg) magicHit(battle, hero, spell, stack, spellAmount(battle, hero, spell), events, side);
    if (spell.fx && stack.count > 0 && !(spell.fx.blind && isMachine(stack)))
      addFx(battle, hero, spell, stack, side, events);
  }
  // From here on the spell works on one chosen stack. Spells for a cell or a whole side normally
  // come without one and end here.
  if (!target) return;
  if (spell.dispel) {
    // Only effects that came from a spell are removed; marks set by traits, such as being held,
    // stay.
    target.fx = target.fx.filter((fx) => !fx.spell);
    events.push({ t: 'fx', id: target.id, spell: spell.id, bad: false });
  }
  if (spell.heal) healStack(battle, target, spellAmount(battle, hero, spell, spell.heal), spell.raise ?? false, events);
  // Puts the gauge one tick's gain above the threshold, ahead of a stack that has just reached it.
  // A gauge that is already higher is kept.
  if (spell.order) target.ready = Math.max(target.ready, BT.full + initOf(target));
  if (spell.phantom) double(battle, cast, events);
  if (spell.rewind) rewind(target, events);
  if (spell.push) push(battle, spell.push, target, side, events);
}

/**
 * Spells on a whole side skip machines and whoever resists. A spell on a cell takes whatever
 * stands in its area, friends included. A single target is passed on unchecked, because the
 * callers have tested it.
 */
const victims = (battle: Battle, spell: Spell, { side, target, c, r }: Cast): BattleStack[] => {
  if (spell.aim === 'foes' || spell.aim === 'owns') {
    const own = spell.aim === 'owns';
    return alive(battle).filter(
      (stack) => (stack.side === side) === own && !isMachine(stack) && !resists(stack, spell),
    );
  }
  if (spell.aim === 'cell' && c !== undefined && r !== undefined)
    return stacksIn(battle, areaCells(spell.area, c, r, side)).filter((stack) => !resists(stack, spell));
  return target ? [target] : [];
};

/** Jumps from the first victim to the nearest other one, and on. */
function leapingFire(battle: Battle, spell: Spell, { hero, side, target }: Cast, events: Events): void {
  const struck: BattleStack[] = [];
  let next = target;
  // The strikes include the first victim, and struck keeps any stack from being hit twice. The
  // chain ends early when no other foe can be reached.
  for (let strike = 0; strike < spell.strikes! && next; strike++) {
    struck.push(next);
    const here = next;
    magicHit(battle, hero, spell, next, spellAmount(battle, hero, spell), events, side);
    // Distance is measured from the last victim, which may already be dead, and there is no limit
    // to the length of a jump. Each strike deals its full damage.
    next = alive(battle)
      .filter((one) => one.side !== side && !struck.includes(one) && !isMachine(one) && !resists(one, spell))
      .sort((a, b) => Hex.dist(a.c, a.r, here.c, here.r) - Hex.dist(b.c, b.r, here.c, here.r))[0];
  }
}

function changePlaces(battle: Battle, { target, other }: Cast, events: Events): void {
  if (!target || !other || target === other) {
    fail('two stacks are needed');
    return;
  }
  const [a, b] = [
    [target.c, target.r],
    [other.c, other.r],
  ] as const;
  const before = [target.count, other.count];
  // Both stacks are emptied for a moment so that occupancy does not count their cells as taken.
  // The counts must be back before anything else reads them.
  [target.count, other.count] = [0, 0];
  const taken = occupancy(battle);
  [target.count, other.count] = before as [number, number];
  // Both are tested before either moves, so a refused swap leaves the field as it was.
  if (!fits(taken, target, ...b) || !fits(taken, other, ...a)) {
    fail('no room to swap');
    return;
  }
  [target.c, target.r] = b;
  [other.c, other.r] = a;
  events.push({ t: 'swap', a: target.id, b: other.id });
}

function changeField(battle: Battle, spell: Spell, { hero, side, c = 0, r = 0 }: Cast, events: Events): void {
  // This round and the next two. A bush does not use it and stays.
  const until = battle.round + 2;
  const place = areaCells(spell.area, c, r, side);
  if (spell.bush) battle.temp.push({ c, r, brush: side, until: 999 });
  if (spell.zone)
    battle.zones.push({ cells: place, until, dmg: Math.round(spellAmount(battle, hero, spell, spell.zone)) });
  if (spell.wall) {
    const taken = occupancy(battle);
    // Occupied cells are skipped, so the wall may have gaps where stacks stand.
    for (const [x, y] of place) if (taken[cellOf(x, y)] === -1) battle.temp.push({ c: x, r: y, wall: true, until });
  }
  events.push({ t: 'field' });
}

function double(battle: Battle, { hero, side, target }: Cast, events: Events): void {
  if (!target) return;
  // Power 10 copies 70 percent of the creatures, and from power 25 on the copy is as large as its
  // model.
  const share = 0.5 + 0.02 * (hero.power ?? 0);
  const plan = { unit: target.unit, count: Math.max(1, Math.round(target.count * Math.min(1, share))) };
  const expire = battle.round + spellRounds(hero) - 1;
  // The copy joins the caster's side with half the gauge of its model, which keeps its own.
  summonStack(battle, side, plan, { phantom: true, expire, ready: target.ready / 2 }, [target.c, target.r], events);
}

function rewind(stack: BattleStack, events: Events): void {
  const then = stack.was.at(-1);
  if (!then) return;
  const raised = then.count - stack.count;
  // The health won back, counted over the whole stack. Ten creatures of 8 health with 5 on the
  // foremost are 77, so a stack now at 60 regains 17.
  const n = (then.count - 1) * hpOf(stack) + then.hp - total(stack);
  [stack.count, stack.hp] = [then.count, then.hp];
  events.push({ t: 'heal', id: stack.id, n, left: stack.count, raised });
}

/**
 * Drives the target straight along its row, away from the caster's side.
 */
export function push(battle: Battle, n: number, target: BattleStack, side: number, events: Events): void {
  if (target.count === 0 || isMachine(target)) return;
  const taken = occupancy(battle, target);
  const forward = side === 0 ? 1 : -1;
  let goal: [number, number] | undefined;
  // The first obstacle or the edge ends the slide, and goal keeps the last cell that fitted. If
  // not even one step is possible, nothing moves and no event is made.
  for (let step = 1; step <= n; step++) {
    const c = target.c + step * forward;
    if (!isInside(c, target.r) || !fits(taken, target, c, target.r)) break;
    goal = [c, target.r];
  }
  if (goal) moveTo(target, [[target.c, target.r], goal], events, { slide: true });
}

/** The hero of the acting side casts: pays, and has acted in this round. */
export function cast(
  battle: Battle,
  action: { spell: string; target?: number; other?: number; c?: number; r?: number },
  events: Events,
): void {
  const actor = battle.stacks[battle.active] ?? fail('nobody acts');
  const spell = SPELLS[action.spell] ?? fail('unknown spell');
  const side = actor.side;
  const why = castBlock(battle, spell.id, side);
  // No return follows, so the code below counts on fail not coming back.
  if (why) fail(why);
  const options = castOptions(battle, spell, side);
  // The target must match exactly, and the cell too when the option names one. A spell without aim
  // therefore refuses a target that was sent along.
  const isAllowed = options.some(
    (one) => one.target === action.target && (one.c === undefined || (one.c === action.c && one.r === action.r)),
  );
  if (!isAllowed) fail('cannot aim there');
  const hero = battle.sides[side].hero!;
  // The price is fixed before the spell works, since its effects may change what the cost depends
  // on.
  const cost = spellCost(battle, hero, spell);
  const target = action.target === undefined ? undefined : battle.stacks[action.target];
  const other = action.other === undefined ? undefined : battle.stacks[action.other];
  // Events are gathered apart and handed over at the end. If applySpell fails, as a swap without a
  // second stack does, no half-told cast is left in the list and no mana has been taken.
  const told: Events = [
    {
      t: 'cast',
      spell: spell.id,
      side,
      ...(target && { target: target.id }),
      ...(action.c !== undefined && { c: action.c, r: action.r! }),
    },
  ];
  applySpell(battle, spell, { hero, side, target, other, c: action.c, r: action.r }, told);
  hero.mana = (hero.mana ?? 0) - cost;
  battle.sides[side].acted = battle.round;
  events.push(...told);
}

/**
 * A blinded stack counts as asleep too.
 */
export const isAsleep = (stack: BattleStack): boolean => fxHas(stack, 'sleep') || fxHas(stack, 'blind');
