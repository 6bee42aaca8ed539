/*
 * Answers what the other rules ask about units: who is near, who can be seen, hurt or attacked,
 * and whom to pick. The searches go through `unitsIn`, which reads the buckets in `game.hash`, and
 * `canAttack` joins `isInvuln`, `canSee` and `canDeny` into one verdict. The answers are as fresh
 * as those buckets and the `vis` flags, which `look` renews. Nearly everything here just reads;
 * `drawAggro` is the one that writes to units.
 */
import type { Game } from './game.ts';
import { HASH, HN, MAP, TOWER_RANGE } from './numbers.ts';
import type { Status, Unit } from './types.ts';

export const dist = (a: { x: number; y: number }, b: { x: number; y: number }): number =>
  Math.hypot(a.x - b.x, a.y - b.y);

export const angleTo = (a: { x: number; y: number }, b: { x: number; y: number }): number =>
  Math.atan2(b.y - a.y, b.x - a.x);

/**
 * One status with the flag is enough, however many others lack it.
 */
export function has(unit: Unit, flag: keyof Status): boolean {
  for (const status of unit.status) if (status[flag]) return true;
  return false;
}

/**
 * A point beyond the map falls into the bucket at its edge, so the index stays within the grid.
 */
export const bucketOf = (x: number, y: number): number =>
  Math.max(0, Math.min(HN - 1, Math.floor(y / HASH))) * HN + Math.max(0, Math.min(HN - 1, Math.floor(x / HASH)));

/** All living units around a point, row by row of the buckets; of buildings it is the edge that counts. */
export function unitsIn(game: Game, x: number, y: number, r: number, fn?: (unit: Unit) => boolean): Unit[] {
  const found: Unit[] = [];
  // Buckets go by a unit's middle, while a building counts from its edge. The 200 extra keeps such
  // a building in the search, which holds for radii up to 200.
  const low = (value: number) => Math.max(0, Math.floor((value - r - 200) / HASH));
  const high = (value: number) => Math.min(HN - 1, Math.floor((value + r + 200) / HASH));
  const [x0, x1, y0, y1] = [low(x), high(x), low(y), high(y)];
  for (let row = y0; row <= y1; row++) {
    for (let column = x0; column <= x1; column++) {
      for (const unit of game.hash[row * HN + column]!) {
        if (unit.dead) continue;
        // With `r` = 300, a building of radius 100 is found up to 400 away, a creep up to 300.
        const reach = unit.structure ? r + unit.r : r;
        const [dx, dy] = [unit.x - x, unit.y - y];
        // `fn` comes last, so it gets living units within reach and no others.
        if (dx * dx + dy * dy <= reach * reach && (!fn || fn(unit))) found.push(unit);
      }
    }
  }
  return found;
}

export interface Enemies {
  structures?: boolean;
  wards?: boolean;
  heroesOnly?: boolean;
  anyVis?: boolean;
  noImmune?: boolean;
}

/**
 * Neutrals count as enemies of both teams. Without options, buildings, wards and unseen units are
 * left out; couriers and the invulnerable are left out whatever the options say.
 */
export function enemiesIn(game: Game, team: number, x: number, y: number, r: number, o: Enemies = {}): Unit[] {
  return unitsIn(
    game,
    x,
    y,
    r,
    (unit) =>
      unit.team !== team &&
      (!o.heroesOnly || unit.kind === 'hero') &&
      (o.structures || !unit.structure) &&
      (o.wards || !isWardLike(unit)) &&
      unit.kind !== 'courier' &&
      !isInvuln(game, unit) &&
      (o.anyVis || canSee(game, team, unit)) &&
      !(o.noImmune && isImmune(unit)),
  );
}

export const isWardLike = ({ kind }: Unit): boolean =>
  kind === 'ward' || kind === 'mine' || kind === 'sign' || kind === 'hward';
export const isImmune = (unit: Unit): boolean => has(unit, 'immune');
/**
 * A hex is not among these, though it too interrupts.
 */
export const isStunned = (unit: Unit): boolean => unit.status.some(({ stun, cyclone, maw }) => stun || cyclone || maw);
export const isCreep = ({ kind }: Unit): boolean => kind === 'creep' || kind === 'neutral' || kind === 'voidling';
/** Neither a copy nor anything but a hero. */
export const isTrueHero = ({ kind, illusion }: Unit): boolean => kind === 'hero' && !illusion;

export function isInvuln(game: Game, unit: Unit): boolean {
  // For a building, statuses play no part: the glyph's time and the fall of earlier towers decide.
  if (unit.structure) return unit.glyphUntil > game.time || !structureVulnerable(game, unit);
  return unit.status.length > 0 && has(unit, 'invuln');
}

/** A building opens when the one before it has fallen. */
export function structureVulnerable(game: Game, unit: Unit): boolean {
  // Without a lane, a standing tower of that tier in any lane counts.
  const stands = (tier: number, lane?: string) =>
    game.structs.some(
      (one) =>
        one.kind === 'tower' &&
        one.team === unit.team &&
        !one.dead &&
        one.tier === tier &&
        (!lane || one.lane === lane),
    );
  // Looks for a dead tower, so fallen buildings must stay in `game.structs`.
  const hasFallen = (tier: number) =>
    game.structs.some((one) => one.kind === 'tower' && one.team === unit.team && one.dead && one.tier === tier);
  switch (unit.kind) {
    case 'fountain':
      return false;
    case 'tower':
      if (unit.tier === 1) return true;
      // Tiers 2 and 3 wait for the tower before them in their own lane. Tier 4 opens as soon as
      // one tier 3 has fallen, no matter where.
      return unit.tier === 4 ? hasFallen(3) : !stands(unit.tier - 1, unit.lane);
    case 'rax':
      return !stands(3, unit.lane);
    case 'ancient':
      // Closed as long as a single tier 4 tower stands.
      return !stands(4);
    default:
      return true;
  }
}

/**
 * Reads what `notice` wrote at the last look, so a unit that has just turned invisible counts as
 * seen until then.
 */
export const canSee = (_game: Game, team: number, unit: Unit): boolean =>
  team > 1 || unit.team === team || unit.vis[team] === true;

export function slotVisible(game: Game, team: number, x: number, y: number): boolean {
  if (x < 0 || y < 0 || x >= MAP || y >= MAP) return false;
  return game.vis[team]![game.map.slotAt(x, y)] === 1;
}

/** From middle to middle. */
export const atkRange = (unit: Unit, target: Unit): number =>
  unit.stats.range + target.r * (target.structure ? 1 : 0.5) + 24;

export function canDeny(unit: Unit, target: Unit): boolean {
  // Units of other kinds cannot strike their own side at all.
  if (unit.kind !== 'hero' && unit.kind !== 'voidling') return false;
  if (target.kind === 'creep') return target.hp < 0.5 * target.maxHp;
  // The limit itself does not count: a tower of 1000 health can be denied at 99, not at 100.
  if (target.kind === 'tower') return target.hp < 0.1 * target.maxHp;
  if (target.kind === 'ward') return true;
  return target.kind === 'hero' && has(target, 'deniable');
}

export function canAttack(game: Game, unit: Unit, target: Unit | undefined): target is Unit {
  if (!target || target.dead || target === unit) return false;
  // Goes for friend and foe alike: a creep under a glyph cannot be denied either.
  if (isInvuln(game, target) || !canSee(game, unit.team, target)) return false;
  if (target.team !== unit.team) return true;
  return target.kind !== 'courier' && canDeny(unit, target);
}

/** Whom a unit attacks by itself: creeps before heroes, anybody before a building. */
export function acquire(game: Game, unit: Unit, extra = 0, inRange = false): Unit | undefined {
  const reach = unit.stats.range + extra + 80;
  let best: Unit | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const one of unitsIn(game, unit.x, unit.y, reach + 60)) {
    if (one.team === unit.team || one.kind === 'courier' || one.kind === 'fountain' || isWardLike(one)) continue;
    // A neutral is left alone unless it is roused against this team. A hero may still pick a
    // peaceful one, but not with `inRange`.
    if (one.team === 2 && one.aggroTeam !== unit.team && (inRange || unit.kind !== 'hero')) continue;
    const away = dist(unit, one) - one.r;
    // The extra is a handicap, not a ban: a creep 200 away beats a hero 100 away (250), but a
    // creep 260 away loses to him.
    const score = away + (one.kind === 'hero' ? 150 : 0) + (one.structure ? 300 : 0);
    // On equal scores the first one found stays.
    if (score >= least || (inRange && away > atkRange(unit, one) + 20) || !canAttack(game, unit, one)) continue;
    least = score;
    best = one;
  }
  return best;
}

/** Whoever attacks somebody before the eyes of his friends has them against him. */
export function drawAggro(game: Game, unit: Unit, victim: Unit): void {
  const { time } = game;
  // Searched around the attacker, not the victim: friends who stand far from him do not join in.
  for (const one of unitsIn(game, unit.x, unit.y, 800)) {
    if (one.team !== victim.team) continue;
    const isTower = one.kind === 'tower';
    if (isTower ? dist(one, unit) > TOWER_RANGE + 100 : one.kind !== 'creep' || one.aggroCd > time) continue;
    // Creeps turn for 2 seconds and cannot be turned again for 2.3, which leaves a short gap.
    // Towers have no such wait, so each new attack renews their 3 seconds.
    one.forced = { target: unit, until: time + (isTower ? 3 : 2) };
    if (!isTower) one.aggroCd = time + 2.3;
  }
}

/** Those around a point whom the hero's spells may hit. */
export const enemyTargets = (game: Game, hero: Unit, x: number, y: number, r: number): Unit[] =>
  enemiesIn(game, hero.team, x, y, r, { noImmune: true });

/** Whose deed it was, when a mine or a spawn did it. */
export const heroBehind = (game: Game, src: Unit | undefined): Unit | undefined =>
  src?.kind === 'hero' && !src.illusion ? src : src?.owner ? (game.unitById(src.owner) as Unit | undefined) : undefined;

/**
 * Those who are dead at the moment are included.
 */
export const truePlayers = (game: Game, team: number): Unit[] =>
  game.heroes.filter((hero) => hero.team === team && isTrueHero(hero));
