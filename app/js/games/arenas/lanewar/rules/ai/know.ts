/*
 * Gives the bots their view of the game and the small tools with which they act on it. A situation
 * is gathered around one hero and then read by the strength estimate and by the casting and moving
 * code. Other helpers turn positions into aim points, find the next building to attack or tell how
 * far a lane has been pushed. Lane progress rises in the direction team 0 advances, so comparisons
 * are mirrored for team 1. The ordering helpers hand back the answer of the order call, which
 * callers use to decide whether to try something else.
 */
import { ability, abRange, av, refusal } from '../abilities.ts';
import { armorMul } from '../damage.ts';
import type { Game } from '../game.ts';
import { hash2 } from '../map.ts';
import { LANES, type LaneName } from '../numbers.ts';
import { order } from '../orders.ts';
import { canSee, dist, isCreep, isInvuln, isWardLike, unitsIn } from '../query.ts';
import type { Order, Status, Unit } from '../types.ts';

/** Seconds between two thoughts, and how well they are thought. */
export const DIFF = [
  { think: 0.85, aim: 0.35, nerve: 1.5, harass: 0.08 },
  { think: 0.5, aim: 0.65, nerve: 1.2, harass: 0.25 },
  { think: 0.32, aim: 0.85, nerve: 1.05, harass: 0.45 },
  { think: 0.2, aim: 1, nerve: 1, harass: 0.65 },
] as const;

/** Beside a newcomer stand people who can play a little better than those against him. */
export function skillOf(game: Game, hero: Unit): (typeof DIFF)[number] {
  const isFriend = game.humanTeam === hero.team;
  // Friends of the human are moved towards the middle: at difficulty 0 they use row 1, at 3 they
  // use row 2, while the other side keeps rows 0 and 3. At 1 and 2 both sides are alike.
  return DIFF[isFriend && game.diff === 0 ? 1 : isFriend && game.diff === 3 ? 2 : game.diff]!;
}

/**
 * What one bot remembers from thought to thought. A camp of -1 means that none is chosen.
 */
export interface Brain {
  nextThink: number;
  lane: LaneName;
  isHealing: boolean;
  build: readonly string[];
  /** Where he farms in the wood, as the number of a camp. */
  camp: number;
  nextWard: number;
  saved: number;
}

export interface TeamMind {
  /**
   * The unit to be defended and how many bots should go to it; undefined when there is no call.
   */
  defend: { s: Unit; n: number } | undefined;
  plan: 'lane' | 'push' | 'boss' | 'rest';
  lane: LaneName;
  until: number;
}

/**
 * Enemies are those the team can see and who can be harmed, illusions included. Allies leave out
 * illusions and the hero himself.
 */
export interface Situation {
  enemies: Unit[];
  allies: Unit[];
  tower: Unit | undefined;
  towerThreat: boolean;
}

export const mindOf = (game: Game, team: number): TeamMind => game.minds[team] as TeamMind;

/** An order that changes nothing is not given again. */
export function cmd(game: Game, hero: Unit, o: Order): boolean {
  // An order close enough to the running one counts as given and answers true. A move goal that
  // shifts by 80 keeps the old order, one that shifts by 100 replaces it. Kinds not named here,
  // such as hold, are passed on each time.
  const now = hero.order;
  if (now?.type === o.type) {
    const away = Math.hypot((now.x ?? 0) - (o.x ?? 0), (now.y ?? 0) - (o.y ?? 0));
    if (o.type === 'move' && away <= 90) return true;
    if (o.type === 'amove' && away <= 150) return true;
    if (o.type === 'attack' && now.target === o.target) return true;
    if (o.type === 'pickup' && now.rune === o.rune && now.drop === o.drop) return true;
  }
  return order(game, hero, o);
}

export function context(game: Game, hero: Unit): Situation {
  const near = unitsIn(game, hero.x, hero.y, 1400, ({ kind }) => kind === 'hero');
  const tower = game.structs.find(
    (one) =>
      !one.dead &&
      one.team !== hero.team &&
      (one.kind === 'tower' || one.kind === 'fountain') &&
      dist(one, hero) <= 800 + one.r,
  );
  // The tower is taken for granted here, so this may be called only after the check that there is
  // one, as towerThreat does below.
  const isCovered = () =>
    unitsIn(
      game,
      tower!.x,
      tower!.y,
      750,
      ({ kind, team }) => team === hero.team && (kind === 'creep' || kind === 'voidling'),
    ).length > 0;
  // A tower is a threat when it already aims at the hero, or when no friendly creep stands within
  // 750 of it to draw its fire.
  return {
    enemies: near.filter((one) => one.team !== hero.team && canSee(game, hero.team, one) && !isInvuln(game, one)),
    allies: near.filter((one) => one.team === hero.team && one !== hero && !one.illusion),
    tower,
    towerThreat: tower !== undefined && !isInvuln(game, hero) && (tower.target === hero || !isCovered()),
  };
}

/**
 * Scores each lane by the first enemy building still standing there and takes the highest. Mid is
 * the answer when no lane has a tower or barracks left.
 */
export function pickPushLane(game: Game, team: number): LaneName {
  let best: LaneName = 'mid';
  let most = Number.NEGATIVE_INFINITY;
  for (const lane of LANES) {
    const left = game.structs.filter((one) => !one.dead && one.team !== team && one.lane === lane);
    // Barracks come into play once the lane's towers are gone, and then count as tier 3.2.
    const first =
      left.filter(({ kind }) => kind === 'tower').sort((a, b) => a.tier - b.tier)[0] ??
      left.find(({ kind }) => kind === 'rax');
    if (!first) continue;
    const tier = first.kind === 'tower' ? first.tier : 3.2;
    // A tier 1 tower with 1500 health gives -100 - 30 = -130, in mid -100, plus up to 40 by
    // chance. The chance keeps the choice from being the same each time.
    const score = -100 * tier - first.hp / 50 + (lane === 'mid' ? 30 : 0) + 40 * game.rng();
    if (score <= most) continue;
    most = score;
    best = lane;
  }
  return best;
}

/**
 * Lists what still stands on the way to the ancient and returns the first that can be harmed or is
 * under a glyph. If nothing qualifies the first of the list is returned, so a caller must still
 * ask whether it can be attacked. An empty list gives undefined.
 */
export function nextEnemyObjective(game: Game, team: number, lane: LaneName): Unit | undefined {
  // Smaller comes first: the lane's towers by tier, barracks at 3.5, towers of the base at 10, the
  // rest at 20.
  const key = (one: Unit) =>
    one.kind === 'tower' ? (one.lane === lane ? one.tier : 10) : one.kind === 'rax' ? 3.5 : 20;
  const list = game.structs
    .filter(
      (one) =>
        !one.dead &&
        one.team !== team &&
        one.kind !== 'fountain' &&
        (one.lane === lane || one.lane === 'base' || one.kind === 'ancient'),
    )
    .sort((a, b) => key(a) - key(b));
  // Whoever waits for a glyph to end does not walk past the tower.
  return list.find((one) => one.glyphUntil > game.time || !isInvuln(game, one)) ?? list[0];
}

/**
 * The furthest living creep sets the front. With creeps at 0.42 and 0.47 team 0 gets 0.47 and team
 * 1 gets 0.42; without creeps the answer is undefined, and the caller must choose a place itself.
 */
export function laneFront(game: Game, team: number, lane: LaneName): number | undefined {
  let front: number | undefined;
  for (const unit of game.units) {
    if (unit.kind !== 'creep' || unit.team !== team || unit.lane !== lane || unit.dead) continue;
    const [t] = game.map.laneProgress(lane, unit.x, unit.y);
    if (front === undefined || (team === 0 ? t > front : t < front)) front = t;
  }
  return front;
}

/**
 * A hero who is channelling or in the middle of a cast can do nothing new, even if the ability
 * itself is ready.
 */
export const can = (_game: Game, hero: Unit, slot: number): boolean =>
  !refusal(hero, slot) && !hero.channel && !hero.casting;

export const castOn = (game: Game, hero: Unit, slot: number, target: Unit): boolean =>
  order(game, hero, { type: 'cast', slot, x: target.x, y: target.y, target });
export const castAt = (game: Game, hero: Unit, slot: number, x: number, y: number): boolean =>
  order(game, hero, { type: 'cast', slot, x, y });

/** Where somebody will be when he goes on as he goes now. */
export function lead(unit: Unit, seconds: number): [number, number] {
  // Whoever stands still is aimed at where he is. At speed 300 and half a second a walker is
  // expected 150 units further along his facing.
  if (!unit.anim.moving) return [unit.x, unit.y];
  const way = unit.stats.walkSpeed * seconds;
  return [unit.x + Math.cos(unit.anim.face) * way, unit.y + Math.sin(unit.anim.face) * way];
}

/**
 * Three plain blows reduced by armour, plus what each ready ability would add. With 50 to 60
 * damage, a bonus of 10 and an armour factor of 0.8 the blows give 65 * 0.8 * 3 = 156.
 */
export function estimateBurst(game: Game, hero: Unit, target: Unit): number {
  const { dmgMin, dmgMax, dmgBonus } = hero.stats;
  const left = 1 - target.stats.magicResist;
  let sum = ((dmgMin + dmgMax) / 2 + dmgBonus) * armorMul(target.stats.armor) * 3;
  hero.def.abilities.forEach(({ key, tgt, v }, slot) => {
    if (tgt === 'passive' || !hero.ranks[slot] || !can(game, hero, slot)) return;
    // An ability that lacks the named value counts as 0, so the sums below need no checks of their
    // own.
    const value = (name: string) => (v[name] ? av(hero, slot, name) : 0);
    if (key === 'headsman_swing') sum += value('threshold') + 100;
    else if (key === 'spite_ray') sum += (value('dmg') + 40 * hero.spiteKills) * left;
    else if (key === 'void_maw') sum += value('dmg') * 4;
    else if (key === 'whirl_cuts') sum += value('jumps') * (dmgMin + dmgBonus);
    else sum += (value('dmg') + 3 * value('dps')) * left;
  });
  return sum;
}

export interface Cluster {
  x: number;
  y: number;
  n: number;
  grp: Unit[];
}

/**
 * Tries each unit as a centre, gathers those within r of it and keeps the largest group; on a tie
 * the earlier one stays. An empty list, or none within reach, gives undefined.
 */
export function clusterAt(
  _game: Game,
  hero: Unit,
  list: readonly Unit[],
  r: number,
  maxRange: number,
): Cluster | undefined {
  let best: Unit[] = [];
  for (const centre of list) {
    // The centre may lie one radius beyond the range, since the area can still touch it from the
    // edge.
    if (dist(centre, hero) > maxRange + r) continue;
    const group = list.filter((one) => dist(one, centre) <= r);
    if (group.length > best.length) best = group;
  }
  if (!best.length) return undefined;
  // The aim is the mean of the group, not its centre unit. Units at x 0, 100 and 260 with r 160
  // are gathered around 100 and give x 120.
  const mean = (key: 'x' | 'y') => best.reduce((sum, one) => sum + one[key], 0) / best.length;
  return { x: mean('x'), y: mean('y'), n: best.length, grp: best };
}

/**
 * The slot of the disable by hero. Heroes not listed have none that castDisable knows of.
 */
const disables: Readonly<Record<string, number>> = { tharok: 0, malgrin: 1, frost_lady: 1, pyrelle: 1, voidcaller: 0 };

export function castDisable(game: Game, hero: Unit, target: Unit): boolean {
  // Slot 0 is a valid answer, so the test must be for undefined and not for falsehood.
  const slot = disables[hero.heroId];
  if (slot === undefined || !can(game, hero, slot) || dist(hero, target) > abRange(hero, slot) + 100) return false;
  // A point disable leads by a fixed half second, whatever the bot's skill.
  return ability(hero, slot).tgt === 'point'
    ? castAt(game, hero, slot, ...lead(target, 0.5))
    : castOn(game, hero, slot, target);
}

export function hookClear(game: Game, hero: Unit, x: number, y: number, target: Unit): boolean {
  const length = Math.hypot(x - hero.x, y - hero.y);
  // Circles of radius 70 every 50 units overlap, so nobody slips between them. For a length of 300
  // they stand at 80, 130, 180 and 230. Below 140 the loop does not run and the path counts as
  // clear, which also avoids dividing by a length of zero.
  for (let at = 80; at <= length - 60; at += 50) {
    const [px, py] = [hero.x + ((x - hero.x) * at) / length, hero.y + ((y - hero.y) * at) / length];
    const isShut = unitsIn(
      game,
      px,
      py,
      70,
      (one) => one !== hero && one !== target && !one.structure && !isWardLike(one) && one.kind !== 'courier',
    );
    if (isShut.length) return false;
  }
  return true;
}

/** Where people walk who think that nobody knows. */
export function mineSpots(game: Game): (readonly [number, number])[] {
  const { map } = game;
  const spots: (readonly [number, number])[] = [];
  for (const path of map.paths) {
    for (let at = 1; at < path.length; at++) {
      const [[ax, ay], [bx, by]] = [path[at - 1]!, path[at]!];
      const length = Math.hypot(bx - ax, by - ay);
      // Two equal path points give length 0 and no step, so the division below is not reached.
      for (let along = 0; along < length; along += 350) {
        const [x, y] = [ax + ((bx - ax) * along) / length, ay + ((by - ay) * along) / length];
        // The spot must be off all lanes; one lane with a value of 520 or less rules it out.
        const isApart = LANES.every((lane) => map.laneProgress(lane, x, y)[1] > 520);
        if (isApart && map.walkable(x, y) && map.heightAt(x, y) < 2) spots.push([x, y]);
      }
    }
  }
  // These come after the path spots, and castIdle takes the first that fits, so the order of the
  // list is also an order of preference.
  for (const [x, y] of [...map.powerRunes, ...map.bountyRunes]) spots.push([x + 120, y + 60]);
  spots.push([map.grothak[0] - 250, map.grothak[1] + 250]);
  return spots;
}

/** How much somebody counts in a fight. */
export const power = (hero: Unit): number =>
  (hero.hp / hero.maxHp + 0.15) * (220 + hero.level * 75 + hero.goldEarned * 0.045) * (hero.illusion ? 0.35 : 1);

/** Above 1 our side is stronger here. */
export function odds(game: Game, hero: Unit, { enemies, allies, tower }: Situation): number {
  // A hero of level 10 at full health who has earned 4000 counts 1.15 * (220 + 750 + 180), about
  // 1322. A friendly tower close by adds 450.
  const own = power(hero) + allies.reduce((sum, one) => sum + power(one), 0) + guard(game, hero);
  const their = enemies.reduce((sum, one) => sum + power(one), 0) + (tower ? 350 : 0);
  // With nobody and no tower on the other side the division is avoided and 9 stands for a plain
  // advantage.
  return their ? own / their : 9;
}

/**
 * Several towers nearby count as one.
 */
const guard = (game: Game, hero: Unit) =>
  game.structs.some((one) => !one.dead && one.team === hero.team && one.kind === 'tower' && dist(one, hero) < 750)
    ? 450
    : 0;

/**
 * One flag on one status is enough; it need not be the same status for all flags.
 */
export const flagged = (unit: Unit, ...flags: (keyof Status)[]): boolean =>
  unit.status.some((status) => flags.some((flag) => status[flag]));

export const creepsNear = (game: Game, x: number, y: number, r: number, team: number): Unit[] =>
  unitsIn(game, x, y, r, (one) => isCreep(one) && one.team === team);

/** The same number for a bot all match long. */
export const habit = (hero: Unit, of: number): number => hash2(hero.id * 31, of);
