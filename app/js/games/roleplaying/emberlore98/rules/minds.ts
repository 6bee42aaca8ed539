/*
 * Decides what each creature does next, usually by setting an order or asking for one through a
 * command. decide is the entry for a single creature and branches by faction: party members go
 * through partyThink, their rows of tactics and then their temper, while foes and fighting allies
 * go through foeThink. Separately, checkAwareness lets hostile creatures notice the party, and
 * until then they do not act. Orders given here carry an ai mark, which tells them from the
 * player's own; partyThink leaves unmarked ones alone.
 */
import { AB } from '../tables/abilities.ts';
import { ITEMS } from '../tables/items.ts';
import { mainWeapon, style } from './character.ts';
import type { Game } from './game.ts';
import { wanderAbout } from './moving.ts';
import { nearestWalkable, sightLine } from './nav.ts';
import { isAlive } from './states.ts';
import type { Creature, Tactic } from './types.ts';

/** Cells at which somebody awake notices the party. */
export const SIGHT = 9;
const asleepSight = 4;
/**
 * Whoever sneaks is noticed within this distance, and the same holds for somebody in mouse form.
 */
const stealthSight = 2.5;
const partySight = 20;

const away = (a: Creature, b: { x: number; z: number }) => Math.hypot(a.x - b.x, a.z - b.z);

export const sees = (game: Game, c: Creature, { x, z }: { x: number; z: number }): boolean =>
  sightLine(game.L!.nav, c.x, c.z, x, z);

/**
 * The limit itself is excluded, and at equal distance the one listed first wins. The filter is
 * asked only about foes nearer than the best so far.
 */
export function nearestFoe(
  game: Game,
  c: Creature,
  most = 999,
  filter: (foe: Creature) => boolean = () => true,
): Creature | null {
  let best = most;
  let found: Creature | null = null;
  for (const foe of game.ents) {
    if (!isAlive(foe) || !game.isFoeOf(c, foe)) continue;
    // The party and its friends overlook hostile creatures that have not noticed anybody yet, so
    // nobody starts a fight with them unasked.
    if (foe.faction === 'hostile' && !foe.aware && c.faction !== 'hostile') continue;
    const distance = away(c, foe);
    if (distance >= best || !filter(foe)) continue;
    best = distance;
    found = foe;
  }
  return found;
}

// ── Rows of tactics ──

const share = (c: Creature) => c.hp / c.stats.hpMax;

/** Whom a condition is about, when it holds. */
function whom(game: Game, c: Creature, condition: string): Creature | null {
  const foes = () => game.ents.filter((foe) => isAlive(foe) && foe.aware && game.isFoeOf(c, foe) && away(c, foe) < 16);
  const weakest = (below: number) => {
    // The one who asks counts himself only below the stricter limit: at 0.2 of his health
    // 'ally-low' may choose him, but 'ally-hurt' never does.
    const hurt = game.party.filter((one) => !one.dead && share(one) < below && (one !== c || below < 0.5));
    return hurt.sort((one, other) => share(one) - share(other))[0] ?? null;
  };
  if (condition === 'ally-low') return weakest(0.25);
  if (condition === 'ally-hurt') return weakest(0.5);
  if (condition === 'self-low') return share(c) < 0.5 ? c : null;
  if (condition === 'foe-near') return game.nearestFoe(c, 2.6);
  // This takes the first match in the order of the entities, not the nearest.
  if (condition === 'foe-caster') return foes().find((foe) => foe.cls === 'mage' || foe.cast) ?? null;
  if (condition === 'foe-many') return foes().length >= 3 ? game.nearestFoe(c, 14) : null;
  if (condition === 'foe-strong') return foes().find((foe) => foe.rank === 'boss' || foe.lvl > c.lvl + 1) ?? null;
  // Any other condition leaves the choice to temper.
  return game.choosesFoe(c);
}

const bestPotion = (game: Game) =>
  ['poultice_great', 'poultice', 'poultice_lesser', 'pie', 'soup_fish', 'soup_beet'].find((id) => game.count(id) > 0);

/**
 * True means that the row has used this turn; false lets runTactics try the next row.
 */
function follow(game: Game, c: Creature, { act }: Tactic, about: Creature): boolean {
  if (act === 'potion') {
    if (share(c) > 0.5 || (c.cds.potion ?? 0) > game.time) return false;
    const id = bestPotion(game);
    // An answer other than empty from useItem is a refusal, and then the wait of 8 seconds does
    // not begin.
    if (!id || ITEMS[id]!.quest || game.useItem(c, id)) return false;
    c.cds.potion = game.time + 8;
    return true;
  }
  if (act === 'switch') {
    if (!c.set2.main || (c.cds.switch ?? 0) > game.time) return false;
    c.cds.switch = game.time + 12;
    return game.switchSet(c);
  }
  if (act === 'retreat') return c.behavior !== 'aggressive' && game.retreat(c);
  if (act === 'attack') {
    // When the row was about a friend, the attack turns to the nearest foe instead.
    const foe = game.isFoeOf(c, about) ? about : game.nearestFoe(c, partySight);
    if (!foe) return false;
    // An attack already aimed at this foe is left alone, so it does not start over at every
    // thought.
    if (c.order?.type !== 'attack' || c.order.uid !== foe.uid) game.cmdAttack(c, foe, true);
    return true;
  }
  // The ability's id follows a prefix of three characters.
  const id = act.slice(3);
  const ability = AB[id];
  if (!ability || c.sustained.includes(id)) return false;
  const wantsFoe = ability.tgt === 'foe' || ability.tgt === 'ground';
  // The subject of the row may not suit the ability: one for oneself ignores it, and one meant for
  // foes swaps a friend for the nearest foe within 14.
  const target = ability.tgt === 'self' ? c : wantsFoe && !game.isFoeOf(c, about) ? game.nearestFoe(c, 14) : about;
  if (!target || (ability.tgt === 'ally' && game.isFoeOf(c, target))) return false;
  // canUse answers with an obstacle, so an empty answer means the way is clear.
  if (game.canUse(c, id, target)) return false;
  if (ability.fx.special === 'taunt' && !game.nearestFoe(c, ability.fx.r)) return false;
  // Lasting modes need a reserve beyond their price: one that costs 20 waits for 32 mana.
  if (ability.kind === 'sus' && c.mp < ability.cost * 1.6) return false;
  return game.cmdAbility(c, id, target, true);
}

/** The first row that holds and can be followed. */
export function runTactics(game: Game, c: Creature): boolean {
  // An ability under way, or one already ordered by the tactics, counts as a turn used, so nothing
  // replaces it halfway.
  if (c.cast || (c.order?.type === 'ability' && c.order.ai)) return true;
  return (
    c.tacticsOn &&
    c.tactics.some((row) => {
      const about = whom(game, c, row.cond);
      return about !== null && follow(game, c, row, about);
    })
  );
}

/** A few steps away from whoever is nearest. */
export function retreat(game: Game, c: Creature): boolean {
  const foe = game.nearestFoe(c, 3.2);
  if (!foe || (c.cds.retreat ?? 0) > game.time) return false;
  // Two creatures on the same spot would divide by zero without the 1.
  const distance = away(c, foe) || 1;
  const [dx, dz] = [(c.x - foe.x) / distance, (c.z - foe.z) / distance];
  const to = nearestWalkable(game.L!.nav, c.x + dx * 5, c.z + dz * 5, 3);
  // The step must gain at least one cell. From a foe 2 cells away, a spot 2.8 from it is refused
  // and one at 3 is taken, so nobody runs into a corner for nothing.
  if (!to || Math.hypot(to[0] - foe.x, to[1] - foe.z) < distance + 1) return false;
  c.order = { type: 'move', x: to[0], z: to[1], ai: 1 };
  // The old path led elsewhere and would be followed if it stayed.
  c.path = null;
  c.cds.retreat = game.time + 4;
  return true;
}

/** Whom somebody takes on when no row tells him: that is his temper. */
export function choosesFoe(game: Game, c: Creature): Creature | null {
  const foes = game.ents.filter(
    (foe) => isAlive(foe) && foe.aware && game.isFoeOf(c, foe) && away(c, foe) < partySight,
  );
  if (c.behavior === 'aggressive') {
    // The strongest goes first, and the bonus puts bosses ahead: one with 200 health weighs 1200
    // and comes before a common foe with 900. Distance settles ties.
    const weight = (foe: Creature) => foe.stats.hpMax + (foe.rank === 'boss' ? 1000 : 0);
    return foes.sort((a, b) => weight(b) - weight(a) || away(c, a) - away(c, b))[0] ?? null;
  }
  const threatens = (foe: Creature) => game.party.some(({ uid }) => uid === foe.target);
  if (c.behavior === 'defensive') {
    // Friends are gone through from the worst hurt upward, and the first who is somebody's target
    // gets help.
    const friends = game.party.filter((one) => one !== c && isAlive(one)).sort((a, b) => share(a) - share(b));
    for (const { uid } of friends) {
      const bully = game.nearestFoe(c, partySight, ({ target }) => target === uid);
      if (bully) return bully;
    }
  } else {
    const { leader } = game;
    // Everybody else joins the leader's fight, if his target is among the foes in reach.
    const aimed = leader && c !== leader ? foes.find(({ uid }) => uid === leader.target) : undefined;
    if (aimed) return aimed;
  }
  return game.nearestFoe(c, partySight, threatens) ?? game.nearestFoe(c, partySight);
}

/**
 * A player's order is never replaced. Outside a fight, or for the passive, leftover orders of
 * one's own are dropped, except a walk, which may finish.
 */
export function partyThink(game: Game, c: Creature): void {
  if (c.order && !c.order.ai) return;
  if (!game.combat && game.holdPos && c !== game.leader) return;
  if (game.combat && c.behavior !== 'passive') {
    if (game.runTactics(c)) return;
    if (c.order && !c.order.ai) return;
    const foe = game.choosesFoe(c);
    if (foe && (c.order?.type !== 'attack' || c.order.uid !== foe.uid)) game.cmdAttack(c, foe, true);
    else if (!foe && c.order?.ai) c.order = null;
  } else if (c.order?.ai && c.order.type !== 'move') c.order = null;
}

// ── Foes ──

function chooseTarget(game: Game, c: Creature): Creature | null {
  // Starting from zero means that threat must be positive to count. Sneaking targets beyond
  // stealthSight are passed over however much threat they have built up, and without any threat
  // the nearest visible one within 30 is taken.
  let best = 0;
  let found: Creature | null = null;
  for (const one of game.ents) {
    if (!isAlive(one) || !game.isFoeOf(c, one)) continue;
    const threat = c.threat[one.uid] ?? 0;
    const hidden = one.sustained.includes('stealth') && away(c, one) > stealthSight;
    if (threat > best && !hidden) [best, found] = [threat, one];
  }
  return found ?? game.nearestFoe(c, 30, (one) => !one.sustained.includes('stealth') || away(c, one) < stealthSight);
}

function foeAbility(game: Game, c: Creature, target: Creature): boolean {
  for (const id of c.abilities) {
    const { fx, tgt, range } = AB[id]!;
    // Each usable ability is skipped about one time in three, so foes do not always open with the
    // first in their list.
    if (game.canUse(c, id) || game.rng.next() < 0.35) continue;
    const hurt = () =>
      game.ents.find((one) => one.faction === c.faction && isAlive(one) && share(one) < 0.6 && away(c, one) < 10);
    const aim = tgt === 'self' ? c : tgt === 'ally' ? hurt() : target;
    // Two cells beyond the range are allowed; a range of zero is not checked at all.
    if (!aim || (range && away(c, aim) > range + 2)) continue;
    if (tgt === 'self' && fx.special === 'around' && away(c, target) > (fx.r ?? 2)) continue;
    if (game.cmdAbility(c, id, aim, true)) return true;
  }
  return false;
}

function foeThink(game: Game, c: Creature): void {
  const target = chooseTarget(game, c);
  c.target = target?.uid ?? null;
  // With nobody left or the target too far off, a hostile creature forgets the party and has to
  // notice it anew.
  if (!target || away(c, target) > 34) {
    c.order = null;
    if (c.faction === 'hostile') c.aware = false;
    return;
  }
  const cries = c.npc?.barks ?? c.template?.cries;
  // At one thought every 0.45 seconds, 7 in 100 makes a cry about every 6 seconds.
  if (cries && game.rng.next() < 0.07) game.float(c, `«${game.rng.pick(cries)}»`, '#ffe');
  if (c.cast || c.order?.type === 'ability') return;
  // A quirk of one's own goes before the mind of the template.
  const mind = c.quirk ?? c.template?.mind ?? '';
  if (mind === 'coward' && share(c) < 0.4 && game.retreat(c)) return;
  const isFar = style(c) === 'bow' || style(c) === 'staff' || mainWeapon(c)?.bow;
  if (isFar && away(c, target) < 2.4 && game.rng.next() < 0.4 && game.retreat(c)) return;
  // A retreat has to run its course, or the next thought would turn it back into an attack.
  if (c.order?.type === 'move') return;
  if (foeAbility(game, c, target)) return;
  if (c.order?.type !== 'attack' || c.order.uid !== target.uid) {
    c.order = { type: 'attack', uid: target.uid, ai: 1 };
    c.path = null;
  }
}

/** What somebody does of his own will. */
export function decide(game: Game, c: Creature, dt: number): void {
  if (c.faction === 'party') {
    c.think -= dt;
    const index = game.party.indexOf(c);
    if (c.think <= 0) {
      c.think = 0.3;
      // Whoever is led fights by himself only when he has nothing to do.
      if (c !== game.leader || game.auto || (game.combat && !c.order && !c.dirMove)) game.partyThink(c);
    }
    // The passive keep following even during a fight.
    const isFree = !c.order && !c.cast && (!game.combat || c.behavior === 'passive');
    if (isFree && index > 0 && !game.holdPos && c !== game.leader) game.followLeader(c, slotOf(game, c), dt);
    else if (isFree && c !== game.leader && index === 0 && !game.holdPos) game.followLeader(c, slotOf(game, c), dt);
    return;
  }
  if (c.faction === 'neutral') {
    if (c.following && !game.combat) {
      // Followers outside the party take the places from 4 on, behind the usual ones.
      game.followLeader(c, 4 + game.ents.filter(({ following }) => following).indexOf(c), dt);
      return;
    }
    wanderAbout(game, c, dt);
    return;
  }
  if (c.faction === 'hostile' && !c.aware) return;
  if (c.faction === 'ally' && !game.combat) {
    if (c.following && game.leader) game.followLeader(c, 4, dt);
    c.order = null;
    return;
  }
  // Time is counted down at each call, but a new decision comes just every 0.45 seconds.
  c.think -= dt;
  if (c.think > 0) return;
  c.think = 0.45;
  foeThink(game, c);
}

/** Places behind the leader are given to all others in their order. */
function slotOf(game: Game, c: Creature): number {
  // With A, B and C in the party and B leading, A gets place 1 and C place 2.
  return 1 + game.party.filter((one) => one !== game.leader).indexOf(c);
}

export function checkAwareness(game: Game): void {
  for (const c of game.ents) {
    if (c.faction !== 'hostile' || c.aware || !isAlive(c)) continue;
    const range = c.asleep ? asleepSight : SIGHT;
    for (const one of game.party) {
      if (!isAlive(one)) continue;
      const distance = away(c, one);
      if (distance > range || (one.sustained.includes('stealth') && distance > stealthSight)) continue;
      if (one.mouse && distance > stealthSight) continue;
      if (!sightLine(game.L!.nav, c.x, c.z, one.x, one.z)) continue;
      // Called before the alarm is raised and only outside a fight, so the moment before it can
      // still be kept.
      if (!game.combat) game.beforeScene();
      game.alert(c, one);
      // One noticed member is enough for this creature; the search goes on with the next one.
      break;
    }
  }
}
