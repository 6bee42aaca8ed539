// A fight: five stances, a foe with habits, and some five rounds.
import { settleDuel } from './arena.ts';
import { makeItem, removeItem } from './gear.ts';
import { advanceContract, awardXp } from './growth.ts';
import { arriveAtGate } from './homecoming.ts';
import { here, isFighting, isHeavy } from './places.ts';
import type { Combat, GameState, Item, Origin, Stance, Terrain } from './records.ts';
import {
  addEvent,
  heroStats,
  itemOf,
  itemTitle,
  keepWithin,
  nextRandom,
  oneOf,
  refresh,
  refuse,
  saveState,
  setFlash,
  slots,
  succeed,
} from './state.ts';
import { FOES } from './tables/foes.ts';
import { ITEMS } from './tables/items.ts';
import { RIVALS, type Rival } from './tables/people.ts';
import { STANCES, stanceIds } from './tables/stances.ts';

/**
 * Breath that one stance costs. Foes are priced here too, with isPlayer false, so that the hero's
 * origin gives them no discount.
 */
export function moveCost(
  stance: Stance,
  isSlowed: boolean,
  terrain: Terrain,
  originId: Origin | undefined,
  isPlayer: boolean,
): number {
  let cost = STANCES[stance].stamCost;
  if (stance === 'thrust' && isPlayer && originId === 'dragoon') cost -= 3;
  // Narrow ground and slowness touch the cleave alone. A slowed hero in a narrow place pays 4 + 10
  // = 14 above the table, a miner there only 10.
  if (stance !== 'cleave') return cost;
  if (terrain === 'narrow' && !(isPlayer && originId === 'miner')) cost += 4;
  return isSlowed ? cost + 10 : cost;
}
/**
 * A net or a heavy load slows the hero on the road; in the arena neither counts.
 */
export const isSlowed = (state: GameState): boolean =>
  state.combat?.mode === 'road' && (state.combat.netted || isHeavy(state));
/**
 * Without a fight this falls back to open ground and no slowness, so a price can be asked for at
 * any time.
 */
export const costOf = (state: GameState, stance: Stance): number =>
  moveCost(stance, isSlowed(state), state.combat?.terrain ?? 'open', state.hero.originId, true);

// ── What the foe is up to ──

interface Habits {
  /**
   * A cycle of stances, walked by combat.step and begun again at its end.
   */
  habit: readonly Stance[];
  /**
   * The chance in percent that a move is masked as another one.
   */
  cunning: number;
}
/**
 * The meaning of foeId depends on the mode: a rival's id in the arena, a key of FOES on the road.
 * An id found in neither place gets the habits of the first rival.
 */
const habitsOf = ({ mode, foeId }: Combat): Habits =>
  (mode === 'arena' ? RIVALS.find(({ id }) => id === foeId) : FOES[foeId]) ?? RIVALS[0]!;

/**
 * Chance in percent to see through the foe, kept within 5 and 95 so that neither side is ever
 * certain. With read 20 and cunning 50 it is 30 + 20 - 30 = 20.
 */
export const readChance = (state: GameState): number => {
  const cunning = state.combat?.foe.cunning ?? 0;
  return Math.round(Math.max(5, Math.min(95, 30 + heroStats(state).read - cunning * 0.6)));
};

/** What the hero sees of the next move, now that there is light. */
export function relightIntent(state: GameState): void {
  const { combat } = state;
  if (!combat) return;
  const { intent } = combat;
  intent.dark = false;
  intent.chance = readChance(state);
  // This roll is made once per call and its result stored, so showing the intent again does not
  // change what the hero sees.
  intent.read = nextRandom(state) * 100 < intent.chance;
  // A failed reading differs by mode: in the arena the move is hidden altogether, on the road the
  // hero is shown a stance that may be a feint.
  intent.hidden = combat.mode === 'arena' && !intent.read;
  // Without a feint even a failed reading shows the true stance; the hero just isn't told that it
  // is certain.
  intent.seenStance = intent.read ? intent.move.stance : (intent.move.fakeAs ?? intent.move.stance);
}

/** Somebody keeps to his habits as long as he has breath, but not always. */
const whim = 0.12;
/**
 * Picks the foe's next move and replaces the whole intent. It needs state.combat, so begin has to
 * run first.
 */
function nextIntent(state: GameState, isDark: boolean): void {
  const combat = state.combat!;
  const { habit, cunning } = habitsOf(combat);
  let stance = habit[combat.step % habit.length]!;
  // A whim does not move the step on, so the habit goes on afterwards from where it was broken
  // off.
  if (nextRandom(state) < whim) stance = oneOf(state, stanceIds);
  else combat.step++;
  // A move the foe has no breath for becomes a guard, which also gives the most breath back. The
  // step has already moved on by then, so the move that was too dear is not tried again next
  // round.
  if (moveCost(stance, false, combat.terrain, undefined, false) > combat.foe.stam) stance = 'guard';
  const fakes = stanceIds.filter((one) => one !== stance);
  const fakeAs = nextRandom(state) * 100 < cunning ? oneOf(state, fakes) : undefined;
  // The intent starts out dark and unread; relightIntent fills in the rest unless the hero is to
  // see nothing this round.
  combat.intent = { move: { stance, ...(fakeAs && { fakeAs }) }, chance: 0, read: false, dark: true, hidden: false };
  if (!isDark) relightIntent(state);
}

/**
 * Sets the fields with which every fight starts. The guard put in here merely fills the place
 * until the caller runs nextIntent, which reads state.combat and so cannot go first.
 */
function begin(
  state: GameState,
  combat: Omit<Combat, 'intent' | 'finished' | 'round' | 'step' | 'netted' | 'whetted'>,
): void {
  const intent: Combat['intent'] = { move: { stance: 'guard' }, chance: 0, read: false, dark: true, hidden: false };
  state.combat = { ...combat, intent, finished: false, round: 1, step: 0, netted: false, whetted: 0 };
}

/** How much stronger each point of heat makes those who wait. */
const stirs = 0.045;
export function startRoadCombat(state: GameState, foeId: string, isAmbush = false): void {
  const foe = FOES[foeId]!;
  const node = here(state);
  // Heat raises health and harm, but not breath, guard or cunning. At heat 10 the factor is 1.45,
  // so a foe of 40 health comes with 58.
  const stirred = 1 + state.road.heat * stirs;
  // Whoever comes towards you at the end of the road bears your own name, from the other side.
  const foeName = foeId === 'double' ? [...state.hero.handle].reverse().join('') : foe.name;
  const maxHp = Math.round(foe.hp * stirred);
  begin(state, {
    mode: 'road',
    foeId,
    foeName,
    terrain: node.terrain,
    foe: {
      hp: maxHp,
      maxHp,
      stam: foe.stam,
      maxStam: foe.stam,
      harm: foe.harm * stirred,
      guard: foe.guard ?? 0,
      cunning: foe.cunning,
    },
    log: [`${foeName}: встреча у места «${node.name}».`],
  });
  // Notes the foe as met without counting a victory; winOnRoad adds those.
  state.met[foeId] ??= 0;
  // An ambush hides just the first move, while dark ground hides the later ones as well, since
  // strike asks about the terrain again.
  nextIntent(state, isAmbush || node.terrain === 'dark');
}

/**
 * A rival's strength comes from the level alone. Level 5 gives 108 health, 61 breath, 18 harm and
 * 5 guard.
 */
export function startArenaCombat(state: GameState, rival: Rival): void {
  const { id, handle, level, cunning, before } = rival;
  const maxHp = 58 + level * 10;
  begin(state, {
    mode: 'arena',
    foeId: id,
    foeName: handle,
    terrain: 'open',
    foe: { hp: maxHp, maxHp, stam: 56 + level, maxStam: 56 + level, harm: 8 + level * 2, guard: level, cunning },
    log: [`${handle}: «${before}»`],
  });
  nextIntent(state, false);
}

/**
 * An unknown rival is turned down without a word; a running fight or a place other than the gate
 * is refused with a message.
 */
export function challenge(state: GameState, rivalId: string): boolean {
  const rival = RIVALS.find(({ id }) => id === rivalId);
  if (!rival) return false;
  if (isFighting(state)) return refuse(state, 'Сначала закончите этот бой.');
  if (here(state).type !== 'gate') return refuse(state, 'Арена на Заставе. Вернитесь с тракта.');
  startArenaCombat(state, rival);
  saveState(state);
  return true;
}

// ── A round ──

const spread = (state: GameState): number => 0.9 + nextRandom(state) * 0.25;
/** Whoever has no breath left strikes half as hard. */
const tired = 0.5;

/**
 * Plays one round: both pay breath, blows are exchanged, breath returns, and then the fight ends
 * or the foe plans anew. A stance that is unknown, or a fight that is over, changes nothing.
 */
export function strike(state: GameState, stance: string): boolean {
  const { combat, hero } = state;
  if (!combat || combat.finished || !stanceIds.includes(stance as Stance)) return false;
  const own = stance as Stance;
  const theirs = combat.intent.move.stance;
  const stats = heroStats(state);
  const cost = costOf(state, own);
  // Compared before the breath is taken away. A stance that costs more than is left can still be
  // played, at half power, and leaves the hero at zero.
  const ownPower = hero.stam >= cost ? 1 : tired;
  hero.stam = Math.max(0, hero.stam - cost);
  combat.foe.stam = Math.max(0, combat.foe.stam - moveCost(theirs, false, combat.terrain, undefined, false));
  const why = STANCES[own].beats[theirs];
  const alas = STANCES[theirs].beats[own];
  const isEven = own === theirs;
  // Equal stances hurt both sides at half power. Otherwise a side lands its blow only if its
  // stance beats the other one.
  const given = why || isEven ? hitFoe(state, own, ownPower * (isEven ? 0.5 : 1), stats.harm) : 0;
  const taken = alas || isEven ? hitHero(state, theirs, isEven ? 0.5 : 1, stats.guard) : 0;
  if (why) advanceContract(state, 'read', combat.foeId);
  const moves = `${STANCES[own].name} против «${STANCES[theirs].name}»`;
  const told = why
    ? `${why}. Вы попали на ${given}`
    : alas
      ? `${alas}. Вам досталось ${taken}`
      : `поровну. Вы попали на ${given}, вам досталось ${taken}`;
  combat.log.unshift(`${combat.round}. ${moves}: ${told}.${ownPower < 1 ? ' Вы запыхались!' : ''}`);
  // Breath comes back before the end is checked, so the breath kept in combat.left already
  // includes this round's gain.
  breathe(state, own, theirs);
  // The foe's fall is asked about first, so if both drop in one round the hero has won.
  if (hero.hp <= 0 || combat.foe.hp <= 0) finish(state, combat.foe.hp <= 0 ? 'won' : 'lost');
  else {
    combat.round++;
    // On dark ground playTrick is not even called, so no net is thrown there. Elsewhere it may net
    // the hero or hide the next move.
    nextIntent(state, combat.terrain === 'dark' || playTrick(state, Boolean(alas)));
  }
  saveState(state);
  return true;
}

/**
 * The foe's guard is subtracted, half of it, after all factors. With harm 12, weight 1, full
 * power, a spread of 1 and guard 6 that makes 12 - 3 = 9. A blow that lands takes at least 1.
 */
function hitFoe(state: GameState, stance: Stance, power: number, harm: number): number {
  const { foe, whetted } = state.combat!;
  const hit = Math.max(
    1,
    Math.round((harm + whetted) * STANCES[stance].weight * power * spread(state) - foe.guard / 2),
  );
  foe.hp = Math.max(0, foe.hp - hit);
  return hit;
}
/**
 * The hero's guard divides instead of subtracting, so more of it helps less and less. Guard 20
 * leaves 60/80 of a blow, turning 16 into 12; guard 60 halves it.
 */
function hitHero(state: GameState, stance: Stance, power: number, guard: number): number {
  const { foe } = state.combat!;
  const hit = Math.max(1, Math.round((foe.harm * STANCES[stance].weight * power * spread(state) * 60) / (60 + guard)));
  state.hero.hp = Math.max(0, state.hero.hp - hit);
  return hit;
}

function breathe(state: GameState, own: Stance, theirs: Stance): void {
  const { hero, combat } = state;
  const gain = (stance: Stance) => (stance === 'guard' ? 16 : 2);
  hero.stam = Math.min(heroStats(state).maxStam, hero.stam + gain(own));
  combat!.foe.stam = Math.min(combat!.foe.maxStam, combat!.foe.stam + gain(theirs));
  // This runs before playTrick, so guarding sheds an old net, but a net thrown in the same round
  // stays.
  if (own === 'guard') combat!.netted = false;
}

/** Nets and dust after a blow that landed; answers whether the next move cannot be seen. */
function playTrick(state: GameState, hasHit: boolean): boolean {
  const combat = state.combat!;
  // Rivals are not in FOES, so tricks belong to the road.
  const trick = combat.mode === 'road' ? FOES[combat.foeId]!.trick : undefined;
  // The dice are rolled only for a foe with a trick whose blow landed; about four times in ten the
  // trick then works.
  if (!trick || !hasHit || nextRandom(state) > 0.4) return false;
  combat.log.unshift(
    trick === 'net'
      ? 'На вас сеть: размах теперь стоит дорого. Закройтесь, и она спадёт.'
      : 'Пыль в глаза!!! Не видно, что он задумал.',
  );
  if (trick === 'net') combat.netted = true;
  // Only dust hides the next move. A net works through the price of a cleave instead.
  return trick === 'dust';
}

export function useBelt(state: GameState): boolean {
  const { combat, hero } = state;
  const item = itemOf(state, state.equipped.belt);
  const use = item && ITEMS[item.itemId]?.use;
  if (!item || !use) return refuse(state, 'На поясе пусто.');
  // All refusals stand before removeItem, so a thing that cannot be used now is not spent.
  if ((use.light || use.free || use.harm || use.smoke) && (!combat || combat.finished))
    return refuse(state, 'Это пригодится в бою.');
  if (use.smoke && combat?.mode === 'arena') return refuse(state, 'С арены в дыму не уходят. Публика кашляет.');
  // This also empties the belt slot, which is why a new uid is looked for below.
  removeItem(state, item.uid);
  hero.hp += use.hp ?? 0;
  hero.stam += use.stam ?? 0;
  keepWithin(state);
  if (combat && !combat.finished) {
    combat.log.unshift(`С пояса: ${itemTitle(item)}.`);
    combat.whetted += use.harm ?? 0;
    if (use.free) combat.netted = false;
    if (use.light) {
      // Light turns dark ground into open ground for the rest of the fight, so later moves are no
      // longer hidden by the terrain. Other ground stays as it is.
      combat.terrain = combat.terrain === 'dark' ? 'open' : combat.terrain;
      // A move that was already visible is not rolled again, so light gives no second try at
      // reading it.
      if (combat.intent.dark) relightIntent(state);
    }
    // Smoke costs nothing from the bag, whereas retreat on the road pays a third.
    if (use.smoke) return leave(state, 0);
  }
  // The next thing of the same kind moves up to the belt; if there is none, the slot stays empty.
  const next = state.inventory.find(({ itemId }) => itemId === item.itemId);
  state.equipped.belt = next?.uid ?? null;
  return succeed(state, `С пояса: ${itemTitle(item)}.`);
}

// ── How it ends ──

const leftOf = ({ hero: { hp, stam } }: GameState): Combat['left'] => ({ hp, stam });

/** Whoever runs throws a third of the bag behind himself. */
export function retreat(state: GameState): boolean {
  const { combat } = state;
  if (!combat || combat.finished) return false;
  if (combat.mode === 'road') return leave(state, 1 / 3);
  // In the arena there is nowhere to run to, so giving up counts as a lost duel.
  finish(state, 'lost');
  return succeed(state);
}
function leave(state: GameState, price: number): boolean {
  const { road, combat } = state;
  const { groshi, iron } = road.lootBag;
  // Losses are rounded up, so even a small bag pays: of 10 groshi and 1 iron a third costs 4 and
  // 1, leaving 6 and 0.
  const lost = { groshi: Math.ceil(groshi * price), iron: Math.ceil(iron * price) };
  road.lootBag = { groshi: groshi - lost.groshi, iron: iron - lost.iron };
  Object.assign(combat!, { finished: true, result: 'fled', left: leftOf(state) });
  // The step before the last has to be read before pop shortens the trail. A trail with no such
  // step leads to the gate.
  const back = road.trail.at(-2) ?? 'gate';
  road.trail.pop();
  road.currentNodeId = back;
  // The trail keeps at least the gate, so later steps have a place to count from.
  if (road.trail.length === 0) road.trail = ['gate'];
  const thrown = lost.groshi + lost.iron > 0 ? ` По дороге выброшено: ${lost.groshi} гр. и ${lost.iron} жел.` : '';
  combat!.log.unshift(`Вы ушли.${thrown}`);
  if (back === 'gate') return arriveAtGate(state, `Вы добежали до Заставы.${thrown}`);
  return succeed(state, `Вы отступили туда, откуда пришли.${thrown}`);
}

function finish(state: GameState, result: 'won' | 'lost'): void {
  const combat = state.combat!;
  if (result === 'won') state.hero.hp = Math.max(1, state.hero.hp); // Of two who fall at once, the hero gets up.
  // Health and breath are copied here, before the settling below, so the fight keeps the numbers
  // it ended with. A hero raised to 1 above is noted with 1.
  Object.assign(combat, { finished: true, result, left: leftOf(state) });
  // A lost fight wears things twice as hard as a won one.
  wear(state, result === 'won' ? 1 : 2);
  if (combat.mode === 'arena') {
    combat.log.unshift(settleDuel(state, result === 'won'));
    refresh(state);
  } else if (result === 'won') winOnRoad(state, combat);
  else loseOnRoad(state, combat);
}

function wear(state: GameState, much: number): void {
  for (const slot of slots) {
    const item = itemOf(state, state.equipped[slot]);
    // Broken things are passed over, so each break is announced once. The others are worn in about
    // six cases of ten.
    if (!item || item.durability === 0 || nextRandom(state) > 0.6) continue;
    item.durability = Math.max(0, item.durability - much);
    if (item.durability === 0) addEvent(state, `${itemTitle(item)}: сломано. Громов вздохнул заранее.`);
  }
}

function winOnRoad(state: GameState, combat: Combat): void {
  const { road, hero } = state;
  const node = here(state);
  const { tier, beaten } = FOES[combat.foeId]!;
  // At tier 2 the roll lies between 8 and 16; heat 5 multiplies it by 1.3, which gives 10 to 21.
  // The heat is read before this victory raises it below.
  const groshi = Math.round((tier * 4 + nextRandom(state) * tier * 4) * (1 + road.heat * 0.06));
  // Iron falls in about four cases of ten: one piece at tiers 1 and 2, one or two at tier 4.
  const iron = nextRandom(state) < 0.4 ? 1 + Math.floor(nextRandom(state) * (tier / 2)) : 0;
  road.lootBag.groshi += groshi;
  road.lootBag.iron += iron;
  road.heat++;
  road.clearedNodes[node.id] = true;
  state.met[combat.foeId] = (state.met[combat.foeId] ?? 0) + 1;
  advanceContract(state, 'slay', combat.foeId);
  advanceContract(state, 'visit', node.id);
  // Experience grows faster than the tier: tier 1 gives 12, tier 2 gives 24.
  const xp = Math.round(8 * tier ** 1.3) + 4;
  const isHigher = awardXp(state, xp);
  // A winner gets his breath back up to 60 percent of the maximum; whoever has more keeps it.
  hero.stam = Math.max(hero.stam, Math.round(heroStats(state).maxStam * 0.6));
  combat.log.unshift(
    `${beaten} В мешок: ${groshi} гр. и ${iron} жел. Опыт: ${xp}.${isHigher ? ' Новый уровень!!!' : ''}`,
  );
  if (node.type === 'end' && !state.hasSeenEnd) {
    // The mark is set together with the gift, so the brick and the news come once per game.
    state.hasSeenEnd = true;
    state.inventory.push(makeItem(state, 'brick') as Item);
    addEvent(state, `${hero.handle} дошёл до края тракта. Первый!!!`);
  }
}

function loseOnRoad(state: GameState, combat: Combat): void {
  const { groshi, iron } = state.road.lootBag;
  // The amounts were copied out for the message first. The bag must be empty before arriveAtGate,
  // so that nothing lost is carried home.
  state.road.lootBag = { groshi: 0, iron: 0 };
  const bag = groshi + iron > 0 ? `Мешок остался там: ${groshi} гр. и ${iron} жел.` : 'Мешок был пустой, и то хорошо.';
  combat.log.unshift(`Темно. Потом Застава и голос лекаря: «Опять?» ${bag}`);
  addEvent(state, `${state.hero.handle} вернулся без мешка.`);
  arriveAtGate(state, `Дозор принёс вас домой. ${bag}`);
  setFlash(state, `Дозор принёс вас домой. ${bag}`, true);
}
