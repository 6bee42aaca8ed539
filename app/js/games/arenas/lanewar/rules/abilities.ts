import { damage } from './damage.ts';
import type { Game } from './game.ts';
import { angleTo, canSee, dist, enemyTargets, has, isInvuln, isStunned, isWardLike, unitsIn } from './query.ts';
import { hasScepter, isArcane, recalc } from './stats.ts';
import { addStatus } from './status.ts';
import type { Ability, Projectile, Unit } from './types.ts';

export const ability = (hero: Unit, slot: number): Ability => hero.def.abilities[slot]!;
export const rank = (hero: Unit, slot: number): number => hero.ranks[slot] ?? 0;

const atRank = (list: readonly number[] | undefined, hero: Unit, slot: number) =>
  list?.[Math.min(Math.max(1, rank(hero, slot)), list.length) - 1] ?? 0;

const talented = (hero: Unit, slot: number, key: string) =>
  hero.def.talents.reduce((sum, pair, at) => {
    const side = pair[(hero.talents[at] ?? -1) as 0 | 1];
    return side && side.ab === slot && side.k === key ? sum + side.v : sum;
  }, 0);

/** What a value of an ability is for this hero. */
export const av = (hero: Unit, slot: number, key: string): number =>
  atRank(ability(hero, slot).v[key], hero, slot) + (ability(hero, slot).v[key] ? talented(hero, slot, key) : 0);

export const abCd = (hero: Unit, slot: number): number =>
  Math.max(0, (atRank(ability(hero, slot).cd, hero, slot) + talented(hero, slot, 'cd')) * (isArcane(hero) ? 0.7 : 1));

export const abMana = (hero: Unit, slot: number): number => atRank(ability(hero, slot).mana, hero, slot);

export function abRange(hero: Unit, slot: number): number {
  const { castRange } = hero.stats;
  if (hero.heroId === 'farsel' && slot === 3) return 2500 + 500 * Math.max(1, rank(hero, 3)) + castRange;
  if (hero.heroId === 'gorehook' && slot === 0) return av(hero, 0, 'len');
  if (hero.heroId === 'minewright' && slot === 3 && hasScepter(hero)) return 700 + castRange;
  const { range } = ability(hero, slot);
  return range ? range + castRange : 0;
}

export const isUltimate = (slot: number): boolean => slot === 3;
export const mostRanks = (slot: number): number => (isUltimate(slot) ? 3 : 4);
/** Levels at which one may choose a talent. */
export const talentLevels = [10, 15, 20, 25] as const;

export function canLearn(hero: Unit, slot: number): boolean {
  const next = rank(hero, slot) + 1;
  return hero.points > 0 && next <= mostRanks(slot) && hero.level >= (isUltimate(slot) ? next * 6 : next * 2 - 1);
}

export function levelAbility(game: Game, hero: Unit, slot: number): boolean {
  if (!canLearn(hero, slot)) return false;
  hero.ranks[slot] = rank(hero, slot) + 1;
  hero.points--;
  game.sfx('learn', hero.x, hero.y, { unit: hero, local: true });
  const { charges } = ability(hero, slot);
  if (charges && rank(hero, slot) === 1) hero.charges[slot] = charges;
  hero.def.kit?.onLearn?.(game, hero, slot);
  recalc(game, hero);
  return true;
}

/** The pair that waits for a choice, −1 for none. */
export const openTalent = (hero: Unit): number =>
  talentLevels.findIndex((level, at) => hero.level >= level && (hero.talents[at] ?? -1) < 0);

export function chooseTalent(game: Game, hero: Unit, pair: number, side: 0 | 1): boolean {
  if (hero.level < talentLevels[pair]! || (hero.talents[pair] ?? -1) >= 0) return false;
  hero.talents[pair] = side;
  recalc(game, hero);
  game.sfx('learn', hero.x, hero.y, { unit: hero, local: true });
  return true;
}

/** Why an ability cannot be cast now, or nothing. */
export function refusal(hero: Unit, slot: number): 'silenced' | 'cooldown' | 'notEnoughMana' | 'unlearned' | undefined {
  const { tgt, charges } = ability(hero, slot);
  if (tgt === 'passive' || rank(hero, slot) === 0) return 'unlearned';
  if (isStunned(hero) || has(hero, 'silence') || has(hero, 'hex')) return 'silenced';
  if (charges ? !hero.charges[slot] : (hero.cds[slot] ?? 0) > 0) return 'cooldown';
  return abMana(hero, slot) > hero.mp ? 'notEnoughMana' : undefined;
}

/** The deed itself: mana and patience are spent. */
export function perform(
  game: Game,
  hero: Unit,
  slot: number,
  aim: { x: number; y: number; target?: Unit | undefined },
): void {
  if (refusal(hero, slot)) return;
  const one = ability(hero, slot);
  hero.mp -= abMana(hero, slot);
  if (one.charges) {
    hero.charges[slot]!--;
    if (!hero.cds[slot]) hero.cds[slot] = abCd(hero, slot);
  } else hero.cds[slot] = abCd(hero, slot);
  hero.status = hero.status.filter(({ invis }) => !invis);
  hero.anim.kind = 'cast';
  hero.anim.t = 0;
  game.emit({ type: 'cast', unit: hero, key: one.key });
  game.sfx(`cast_${one.use}`, hero.x, hero.y, { unit: hero });
  one.cast?.(game, hero, aim, slot);
  hero.def.kit?.onCast?.(game, hero, slot);
  for (const other of game.heroes) {
    // A wand remembers what others cast before its eyes.
    if (other.team === hero.team || other.dead || dist(other, hero) > 1200) continue;
    const stick = other.items.find((item) => item && (item.id === 'stick' || item.id === 'wand'));
    if (stick) stick.charges = Math.min(stick.id === 'wand' ? 20 : 10, stick.charges + 1);
  }
}

export function tendAbilities(hero: Unit, seconds: number): void {
  for (let slot = 0; slot < hero.cds.length; slot++) {
    const left = hero.cds[slot]!;
    if (left <= 0) continue;
    // With honours one is ready a quarter sooner.
    const pace = isUltimate(slot) && hasScepter(hero) ? 4 / 3 : 1;
    hero.cds[slot] = Math.max(0, left - seconds * pace);
    const { charges } = ability(hero, slot);
    if (!charges || hero.cds[slot]) continue;
    hero.charges[slot] = Math.min(charges, (hero.charges[slot] ?? 0) + 1);
    if (hero.charges[slot]! < charges) hero.cds[slot] = abCd(hero, slot);
  }
}

/** One more flame on her heels. */
export function blazeSpirit(game: Game, hero: Unit): void {
  const before = hero.status.find(({ tag }) => tag === 'blaze_spirit')?.n ?? 0;
  const n = Math.min(av(hero, 2, 'stacks'), before + 1);
  const t = av(hero, 2, 'dur');
  addStatus(game, hero, {
    tag: 'blaze_spirit',
    t,
    n,
    attackSpeed: n * av(hero, 2, 'attackSpeed'),
    walkSpeed: n * av(hero, 2, 'walkSpeed'),
    buff: true,
  });
}

export function chainLightning(game: Game, src: Unit, first: Unit, dmg: number, n: number): void {
  const hit = new Set<Unit>();
  let from = src;
  let current: Unit | undefined = first;
  game.sfx('chain', first.x, first.y);
  for (let bounce = 1; current && bounce <= n; bounce++) {
    const target: Unit = current;
    hit.add(target);
    game.fx('lightning', { x: from.x, y: from.y, x2: target.x, y2: target.y });
    damage(game, src, target, dmg, 'mag', { item: 'chain' });
    from = target;
    if (bounce === n) return;
    current = unitsIn(game, target.x, target.y, 650).find(
      (one) =>
        one.team !== src.team &&
        !hit.has(one) &&
        !one.structure &&
        !isWardLike(one) &&
        one.kind !== 'courier' &&
        !isInvuln(game, one) &&
        canSee(game, src.team, one),
    );
  }
}

interface Wave extends Partial<Omit<Projectile, 'onHit'>> {
  length: number;
  width: number;
  speed: number;
  onHit(unit: Unit, projectile: Projectile): void;
}

/** Something that rolls over all in its way, over each once. */
export function wave(
  game: Game,
  hero: Unit,
  towards: { x: number; y: number },
  { length, width, speed, onHit, ...more }: Wave,
): Projectile {
  const met = new Set<Unit>();
  const projectile: Projectile = {
    kind: 'wave',
    team: hero.team,
    src: hero,
    x: hero.x,
    y: hero.y,
    speed,
    ang: angleTo(hero, towards),
    left: length,
    width,
    onStep: (one) => {
      for (const unit of enemyTargets(game, hero, one.x, one.y, width / 2 + 30)) {
        if (met.has(unit) || one.isOver) continue;
        met.add(unit);
        onHit(unit, one);
      }
    },
    ...more,
  };
  game.projectiles.push(projectile);
  return projectile;
}

/** Something that flies after somebody. */
export function missile(
  game: Game,
  hero: Unit,
  target: Unit,
  kind: string,
  speed: number,
  onHit: (target: Unit) => void,
): void {
  const { x, y } = hero;
  game.projectiles.push({ kind, team: hero.team, src: hero, x, y, speed, target, ang: 0, left: 9000, width: 0, onHit });
}
