/*
 * Settles blows in both directions on a tile grid, along with the steps and projectiles that lead
 * to them. Harm to monsters goes through damageMonster, which wakes the target and, once its life
 * is gone, hands over to kill for corpse, experience and loot; harm to the hero goes through
 * damageHero. A monster's swing is stored as an action whose callback lands later, while
 * projectiles strike whoever holds the tile they reach. An actor's tx and ty name the tile it
 * holds already, and x and y glide after them. Dice come from game.rng, so adding or reordering a
 * roll changes what later rolls receive.
 */
import type { Place } from '#lib/cells.ts';
import { clamp } from '#lib/numbers.ts';
import { type Kind, MONSTERS } from '../tables/monsters.ts';
import { gainXP } from './character.ts';
import type { Game } from './game.ts';
import { makeUnique, newItem, randomItem } from './items.ts';
import { cheb, DIRS8, lineClear } from './level.ts';
import { createMonster } from './monsters.ts';
import { dropItem, wear } from './pack.ts';
import type { Actor, Element, Monster, Owner, Projectile, Range } from './types.ts';

export const face = (actor: Actor, x: number, y: number): void => {
  // The actor's own tile gives a length of zero, and dividing by it would turn the direction into
  // NaN; the old facing stays instead.
  if (x === actor.tx && y === actor.ty) return;
  const length = Math.hypot(x - actor.tx, y - actor.ty);
  actor.dirX = (x - actor.tx) / length;
  actor.dirY = (y - actor.ty) / length;
};

// ── The hero's blows ──

export const hitChance = ({ hero }: Game, monster: Monster): number =>
  clamp(hero.stats.toHit - monster.ac + (monster.stoneT > 0 ? 50 : 0), 5, 95);

export function heroMelee(game: Game, monster: Monster): void {
  // The chance is a percentage: toHit 60 against ac 40 gives 20, or 70 while stoneT runs. Its
  // clamp to 5 and 95 leaves neither a sure hit nor a sure miss.
  strikeAt(game, monster, hitChance(game, monster), 25);
}

/** Arrows fly by the same rules, less surely from afar, and a bow wears more slowly. */
function heroArrow(game: Game, monster: Monster, dist: number): void {
  // Distance is taken off the chance after its first clamp, so a capped 95 at distance 10 becomes
  // 80 however high toHit was. The second clamp is needed because 5 less 15 would fall below zero.
  strikeAt(game, monster, clamp(hitChance(game, monster) - dist * 1.5, 5, 95), 40);
}

/**
 * A miss returns before damage, stealing and wear, so a weapon wears only on blows that land.
 */
function strikeAt(game: Game, monster: Monster, chance: number, wearing: number): void {
  const { hero, rng } = game;
  const { dmgMin, dmgMax, fireDmg, lightDmg, knockback, steal } = hero.stats;
  if (rng.int(0, 99) >= chance) {
    game.sfx('miss');
    return;
  }
  let damage = rng.int(dmgMin, dmgMax);
  // The warrior's level is his percentage for a double blow: at level 10, rolls 0 to 9 succeed.
  // Doubling here also doubles what steal gives back.
  if (hero.cls === 'warrior' && rng.int(0, 99) < hero.level) {
    damage *= 2;
    game.emit('crit', { x: monster.tx, y: monster.ty });
  }
  game.sfx('hit');
  damageMonster(game, monster, damage, 'phys', { hero: true, knockback });
  // Steal is a percentage of the rolled damage, before the target's resistance and regardless of
  // how little life it had left: 5 percent of 40 returns 2.
  if (steal) hero.life = Math.min(hero.stats.maxLife, hero.life + (damage * steal) / 100);
  // Fire and light are dealt apart from the blow so that each meets its own resistance. Testing
  // dead first also spares the roll once an earlier part has killed.
  for (const [most, element] of [
    [fireDmg, 'fire'],
    [lightDmg, 'light'],
  ] as const)
    if (most && !monster.dead) damageMonster(game, monster, rng.int(1, most), element, { hero: true, quiet: true });
  wear(game, 'weapon', wearing);
}

interface Blow {
  /** The hero's doing: it earns experience. */
  hero?: boolean;
  /**
   * Read only as yes or no; the push is one step whatever the number.
   */
  knockback?: number;
  /** Neither staggers nor sounds. */
  quiet?: boolean;
}

/**
 * Works in a fixed order: resist, wake, report, then either death or stagger and push. Waking
 * comes before death, so even a blow that kills at once rouses the pack.
 */
export function damageMonster(game: Game, monster: Monster, amount: number, element: Element, blow: Blow = {}): void {
  if (monster.dead) return;
  const kind = MONSTERS[monster.id]!;
  // Resistance is a fraction: 0.5 turns 15 into 8 after rounding, and 1 leaves nothing. Unlike the
  // hero's wounds there is no minimum, yet a blow of zero still wakes the monster and is reported.
  const dealt = Math.round(amount * (1 - (kind.resists?.[element] ?? 0)));
  monster.life -= dealt;
  wake(game, monster);
  game.emit('hurt', { monster, amount: dealt, element });
  if (monster.life <= 0) {
    kill(game, monster, blow.hero ?? false);
    return;
  }
  if (blow.quiet) return;
  // With maxLife 100 a common monster staggers from 13 and a boss from 21, since the share itself
  // is not enough.
  const isHeavy = dealt > monster.maxLife * (kind.boss ? 0.2 : 0.12);
  // Replacing the action throws away a swing whose callback has not fired, so a stagger cancels
  // the attack. A stagger already running is not restarted, so quick blows cannot prolong it.
  if (isHeavy && monster.action?.kind !== 'hit') monster.action = { kind: 'hit', t: 0, dur: 0.28, hitAt: 1 };
  // A monster in mid-step has already claimed its next tile, so it is not pushed until it has
  // arrived.
  if (blow.knockback && !kind.boss && !monster.moving) stepAway(game, monster, game.hero);
}

function kill(game: Game, monster: Monster, isHeros: boolean): void {
  const { level } = game;
  const kind = MONSTERS[monster.id]!;
  // Set before anything else, so that further damage to this monster returns early and neither
  // experience nor loot is given twice.
  monster.dead = true;
  monster.life = 0;
  level.unplace(monster);
  // A new array replaces the old one, so loops over the earlier list are not disturbed. The fear
  // loop below therefore no longer meets the fallen monster.
  level.monsters = level.monsters.filter((other) => other !== monster);
  const isBig = (kind.size ?? 1) > 1.2;
  level.corpses.push({ x: monster.tx, y: monster.ty, color: kind.color, ...(isBig && { big: true }) });
  // Numbers from zero upward are given when a floor is populated, with 9000 for a quest boss; a
  // negative one is not recorded.
  if (monster.sid >= 0) level.deadSids.add(monster.sid);
  game.sfx('death', { look: monster.look });
  game.emit('kill', { monster });
  if (isHeros) gainXP(game, monster.xp);
  if (!monster.summoned) leaveLoot(game, monster, kind);
  // Active cowards up to five tiles away take fright, diagonals counting as one.
  for (const other of level.monsters)
    if (other.ai === 'coward' && other.active && cheb(other, monster) < 6) other.fear = 1.6;
  if (kind.boss) game.bossFell(monster);
}

function leaveLoot(game: Game, monster: Monster, kind: Kind): void {
  const { level, rng, hero } = game;
  const depth = Math.max(1, level.index);
  const { tx: x, ty: y } = monster;
  if (kind.boss) {
    // Bosses missing from this table get undefined here and leave no named gift, only the three
    // pieces and the gold below.
    const gift = { butcher: 'butchers', osgrave: 'oscrown' }[monster.id];
    if (gift) dropItem(level, { ...makeUnique(game, gift), identified: true }, x, y);
    for (let count = 0; count < 3; count++)
      dropItem(level, randomItem(game, depth + 2, { equip: true, magicBonus: 1, uniqueChance: 0.15 }), x, y);
  }
  if (monster.mod) dropItem(level, randomItem(game, depth + 1, { equip: true, magicBonus: 1 }), x, y);
  // One roll decides between gold below 0.32, an item below 0.55 and nothing above, which is 32,
  // 23 and 45 percent. Bosses always leave gold, but the roll is made for them too.
  const luck = rng.next();
  if (kind.boss || luck < 0.32)
    dropGold(game, Math.round(rng.int(depth * 4 + 4, depth * 12 + 12) * (1 + hero.stats.gold / 100)), x, y);
  else if (luck < 0.55) dropItem(level, randomItem(game, depth), x, y);
}

export function dropGold(game: Game, amount: number, x: number, y: number): void {
  dropItem(game.level, { ...newItem(game, 'gold'), qty: amount }, x, y);
}

/** Packs wake together. */
export function wake(game: Game, monster: Monster): void {
  // This guard makes the message, the quest change and the boss event happen at most once per
  // waking.
  if (monster.active) return;
  monster.active = true;
  if (monster.waits) game.message('«Не твой черёд!» — и все они обернулись.');
  // Neighbours are switched on directly rather than through wake, so the alarm does not run on
  // from one to the next. Sleepers stay asleep, and those that wait rise only if the struck one
  // was waiting too.
  const reach = game.level.theme.id === 'caves' ? 4 : 3;
  for (const other of game.level.monsters)
    if (!other.active && !other.asleep && (!other.waits || monster.waits) && cheb(other, monster) <= reach)
      Object.assign(other, { active: true, waits: false });
  // Cleared only now, because the loop above still reads it to decide whether waiting neighbours
  // join.
  monster.waits = false;
  // For a common monster, or a boss without a quest entry, this is not zero and nothing changes.
  // Only an exact 0 moves to 1, so a quest already further on is not set back.
  const quest = MONSTERS[monster.id]!.boss && game.quests[monster.id as keyof typeof game.quests];
  if (quest === 0) game.quests[monster.id as keyof typeof game.quests] = 1;
  if (MONSTERS[monster.id]!.boss) game.emit('boss', { monster });
}

// ── Blows at the hero ──

export function monsterHitHero(game: Game, monster: Monster, isMissile: boolean): void {
  const { hero, rng } = game;
  if (hero.dead) return;
  const { ac, block, thorns } = hero.stats;
  // With toHit 40, a monster of level 8, a hero of level 5 and ac 50 this gives 30 + 40 + 6 - 50 =
  // 26. The floor of 15 means armour cannot shut out every blow.
  const chance = clamp(30 + monster.toHit + 2 * (monster.mlvl - hero.level) - ac, 15, 95);
  if (rng.int(0, 99) >= chance) {
    game.sfx('miss');
    return;
  }
  // Only a hero who stands still and is idle or already blocking can raise the shield. Block 30 at
  // hero level 5 against monster level 8 becomes 24, and the chance stops at 75.
  const mayBlock = block > 0 && (!hero.action || hero.action.kind === 'block') && !hero.moving;
  if (mayBlock && rng.int(0, 99) < clamp(block + 2 * (hero.level - monster.mlvl), 0, 75)) {
    hero.action = { kind: 'block', t: 0, dur: 0.2, hitAt: 1 };
    face(hero, monster.tx, monster.ty);
    game.sfx('block');
    wear(game, 'shield', 10);
    return;
  }
  damageHero(game, rng.int(monster.dmg[0], monster.dmg[1]), 'phys', monster);
  // A separate wound, so that fire resistance applies to it alone. A hero killed by the first one
  // is left alone by damageHero.
  if (monster.mod === 'fire') damageHero(game, rng.int(1, Math.max(2, monster.mlvl)), 'fire', monster);
  // Thorns answer only blows from close by. No blow details are passed, so a monster that dies of
  // them gives no experience.
  if (!isMissile && thorns && !monster.dead) damageMonster(game, monster, rng.int(1, thorns * 3), 'phys');
}

export function damageHero(game: Game, amount: number, element: Element, source?: Monster): void {
  const { hero } = game;
  if (hero.dead || game.isBlessed) return;
  const { resFire, resLight, maxLife } = hero.stats;
  const resist = { phys: 0, fire: resFire, light: resLight }[element];
  // Resistance is a percentage: 20 at 75 becomes 5. At least 1 remains even at full resistance.
  let left = Math.max(1, Math.round(amount * (1 - resist / 100)));
  game.emit('wound', { amount: left, element });
  // Mana pays point for point before life does. With 20 mana, a wound of 30 takes it all, ends the
  // shield and leaves 10 for life; the event above has already told the full 30.
  if (hero.manaShield > 0) {
    const taken = Math.min(hero.mana, left);
    hero.mana -= taken;
    left -= taken;
    if (hero.mana <= 0) hero.manaShield = 0;
  }
  hero.life -= left;
  // Armour takes its share of what comes through.
  if (element === 'phys') wear(game, game.rng.chance(0.3) ? 'head' : 'body', 18);
  if (hero.life > 0) {
    // Only a wound above 12 percent of maxLife staggers, counted after the mana shield. The pause
    // of 1.2 seconds keeps a crowd from holding the hero in one endless stagger.
    if (left > maxLife * 0.12 && game.time > game.steadyUntil && !hero.moving) {
      hero.action = { kind: 'hit', t: 0, dur: 0.25, hitAt: 1 };
      game.steadyUntil = game.time + 1.2;
    }
    game.sfx('wound');
    return;
  }
  // Reaching exactly zero is death. Order, action and mode are cleared so that no half-finished
  // swing or walk outlives him.
  hero.life = 0;
  hero.dead = true;
  hero.order = null;
  hero.action = null;
  hero.mode = null;
  game.falls++;
  game.sfx('fall');
  game.emit('death', { level: game.level.index, by: source?.name ?? '' });
}

/**
 * Only starts the swing; Game.act calls fn once 0.6 of atkTime has passed.
 */
export function monsterMelee(game: Game, monster: Monster): void {
  const { hero } = game;
  face(monster, hero.tx, hero.ty);
  monster.action = {
    kind: 'attack',
    t: 0,
    dur: monster.atkTime,
    hitAt: 0.6,
    // Death and reach are checked again when the swing lands, so a hero who has stepped away in
    // time is not struck.
    fn: () => {
      if (hero.dead) return;
      if (cheb(monster, hero) <= 1) {
        monsterHitHero(game, monster, false);
        game.sfx('mattack', { look: monster.look });
      }
      if (monster.ai === 'bat') monster.retreat = 0.7;
    },
  };
}

export function teleportMonster(game: Game, monster: Monster): boolean {
  const { hero, level, rng } = game;
  for (let attempt = 0; attempt < 30; attempt++) {
    const x = hero.tx + rng.int(-6, 6);
    const y = hero.ty + rng.int(-6, 6);
    // Accepts free tiles three to six steps from the hero with a clear line to him.
    if (cheb({ tx: x, ty: y }, hero) < 3 || !level.free(x, y) || !lineClear(level, x, y, hero.tx, hero.ty)) continue;
    game.effect('teleport', monster.tx, monster.ty, 0.4);
    // The old tile is given up before the new one is taken, and the flash above had to come first
    // to show where the monster stood.
    level.unplace(monster);
    level.place(monster, x, y);
    monster.cool = 1;
    monster.path = null;
    game.sfx('teleport');
    return true;
  }
  // With no fitting tile after thirty tries the monster swings instead, and false tells the caller
  // it has not moved.
  monsterMelee(game, monster);
  return false;
}

export function stepAway(game: Game, monster: Monster, threat: Actor): boolean {
  const { level } = game;
  const { tx, ty } = monster;
  const away = (x: number, y: number) => Math.hypot(x - threat.tx, y - threat.ty);
  let best: readonly [number, number] | undefined;
  // Starting from the present distance admits only tiles that lie farther off. With the threat one
  // tile west, straight east gives 2 and a diagonal east about 2.24, so the diagonal wins if it is
  // open; a tie keeps the earlier direction.
  let most = away(tx, ty);
  for (const [dx, dy] of DIRS8) {
    if (away(tx + dx, ty + dy) <= most) continue;
    if (!level.free(tx + dx, ty + dy) || !level.cornerOk(tx, ty, dx, dy)) continue;
    best = [tx + dx, ty + dy];
    most = away(...best);
  }
  if (best) beginStep(game, monster, best[0], best[1], monster.speed);
  return best !== undefined;
}

/**
 * Returns null when no free tile lies near. The summoned flag makes kill skip the loot.
 */
export function summonAt(game: Game, kind: Kind, x: number, y: number): Monster | null {
  const { level, rng } = game;
  const place = level.near(x, y, (column, row) => level.free(column, row), 3);
  if (!place) return null;
  const monster = createMonster(kind, Math.max(1, level.index), rng, { summoned: true });
  monster.xp = 0; // Nobody grows by letting others be called.
  level.place(monster, place.x, place.y);
  level.monsters.push(monster);
  game.effect('summon', place.x, place.y, 0.6);
  return monster;
}

// ── Steps ──

export function beginStep({ level }: Game, actor: Actor, x: number, y: number, speed: number): void {
  // Must come before tx and ty change: afterwards the target would be the actor's own tile and
  // face would do nothing.
  face(actor, x, y);
  level.claim(actor, x, y);
  // The actor counts as standing on the new tile from this moment, for reach and aim alike, while
  // advanceMove brings x and y after it.
  Object.assign(actor, { fx: actor.tx, fy: actor.ty, tx: x, ty: y, moving: true, moveT: 0, speedNow: speed });
}

export function advanceMove(actor: Actor, dt: number): void {
  if (!actor.moving) return;
  const { fx, fy, tx, ty, speedNow } = actor;
  const isDiagonal = fx !== tx && fy !== ty;
  // moveT is the share of the step already covered. At speed 4 a straight step takes 0.25 seconds
  // and a diagonal one 0.3.
  actor.moveT += (dt * speedNow) / (isDiagonal ? 1.2 : 1);
  if (actor.moveT >= 1) Object.assign(actor, { moveT: 1, moving: false, x: tx, y: ty });
  else {
    actor.x = fx + (tx - fx) * actor.moveT;
    actor.y = fy + (ty - fy) * actor.moveT;
  }
}

// ── What flies ──

const speeds: Readonly<Record<string, number>> = {
  arrow: 12,
  firebolt: 11,
  fireball: 9,
  lightning: 22,
  nova: 9,
  acid: 8,
  magma: 8,
  bolt: 16,
  bloodstar: 8,
};

export function spawnProj(
  { hero, level }: Game,
  kind: string,
  { x, y }: Place,
  target: Place,
  owner: Owner,
  options: Partial<Projectile> = {},
): Projectile {
  let [dx, dy] = [target.x - x, target.y - y];
  // A target on top of the starting point gives no direction, so the hero's facing is used.
  if (Math.hypot(dx, dy) < 0.01) [dx, dy] = [hero.dirX, hero.dirY];
  const length = Math.hypot(dx, dy) || 1;
  const speed = speeds[kind] ?? 10;
  // Scaling by length makes speed independent of distance: an arrow aimed 3 across and 4 down
  // flies at 7.2 and 9.6.
  const [vx, vy] = [(dx / length) * speed, (dy / length) * speed];
  // Options are spread last and so override any default, such as range. Each shot gets its own set
  // of those it has struck.
  const shot: Projectile = {
    kind,
    x,
    y,
    vx,
    vy,
    owner,
    dist: 0,
    range: 14,
    hits: new Set(),
    t: 0,
    ...options,
  };
  level.projectiles.push(shot);
  return shot;
}

/** Moves what flies in short stretches, so that nothing jumps over a wall or a body. */
export function advanceProjectiles(game: Game, dt: number): void {
  const { level } = game;
  const flying = level.projectiles;
  // Emptied first, so that shots spawned while others strike gather in a fresh list. They are not
  // moved until the next call, and survivors are put back ahead of them.
  level.projectiles = [];
  const left = flying.filter((shot) => {
    shot.t += dt;
    const way = Math.hypot(shot.vx, shot.vy) * dt;
    // A way of 1.2 tiles is cut into three parts of 0.4, none longer than 0.45. With no time
    // passed there are no parts and the shot simply stays.
    const parts = Math.ceil(way / 0.45);
    for (let part = 0; part < parts; part++) {
      shot.x += (shot.vx * dt) / parts;
      shot.y += (shot.vy * dt) / parts;
      shot.dist += way / parts;
      const [x, y] = [Math.round(shot.x), Math.round(shot.y)];
      // What only grazes a corner flies on: whoever is seen can be struck.
      const isInside = Math.abs(shot.x - x) < 0.36 && Math.abs(shot.y - y) < 0.36;
      // The order matters, because touch deals damage: a shot stopped by a wall or spent at its
      // range strikes nobody on that tile.
      if ((isInside && level.opaque(x, y)) || shot.dist >= shot.range || touch(game, shot, x, y)) {
        // The blast is centred 0.02 seconds back along the flight, or 0.18 of a tile at speed 9.
        if (shot.bursts && shot.dmg)
          explode(
            game,
            { x: shot.x - shot.vx * 0.02, y: shot.y - shot.vy * 0.02 },
            { radius: 1, damage: shot.dmg, element: shot.element ?? 'fire', owner: shot.owner, source: shot.source },
          );
        return false;
      }
    }
    return true;
  });
  level.projectiles.unshift(...left);
}

/** Answers whether the flight ends there. */
function touch(game: Game, shot: Projectile, x: number, y: number): boolean {
  const actor = game.level.actorAt(x, y);
  // A piercing shot spends several parts on one tile; the hits set keeps it from striking the same
  // body in each of them.
  if (!actor || actor.dead || actor.kind === 'npc' || shot.hits.has(actor)) return false;
  if (shot.owner === actor.kind) return false;
  shot.hits.add(actor);
  // A bursting shot deals nothing here, since explode will harm whoever is on this tile.
  if (shot.bursts) return true;
  const { element = 'phys', dmg = [1, 1] } = shot;
  // Among shots at monsters only arrows can miss. At the hero, a physical shot with a source rolls
  // against armour and shield and uses the monster's own damage, not the shot's; others wound him
  // without a roll to hit.
  if (actor.kind === 'monster') {
    const monster = actor as Monster;
    if (shot.kind === 'arrow') heroArrow(game, monster, shot.dist);
    else {
      game.sfx('hit');
      damageMonster(game, monster, game.rng.int(dmg[0], dmg[1]), element, { hero: shot.owner === 'hero' });
    }
  } else if (element === 'phys' && shot.source) monsterHitHero(game, shot.source, true);
  else damageHero(game, game.rng.int(dmg[0], dmg[1]), element, shot.source);
  // A shot that missed its roll ends here as well, unless it pierces.
  return !shot.pierces;
}

interface Blast {
  radius: number;
  damage: Range;
  element: Element;
  owner: Owner;
  source?: Monster | undefined;
}
/**
 * Covers a square, nine tiles at radius 1, without asking whether walls lie between, and rolls
 * damage anew for each body. A monster's blast spares monsters and the hero's spares him, while
 * any other owner harms both.
 */
export function explode(game: Game, { x, y }: Place, { radius, damage, element, owner, source }: Blast): void {
  const { level, rng } = game;
  const [middleX, middleY] = [Math.round(x), Math.round(y)];
  game.effect('explosion', middleX, middleY, 0.55, element === 'fire' ? '#ff7020' : '#a0c0ff');
  game.sfx('explode');
  for (let row = -radius; row <= radius; row++) {
    for (let column = -radius; column <= radius; column++) {
      const actor = level.actorAt(middleX + column, middleY + row);
      if (actor?.kind === 'monster' && owner !== 'monster')
        damageMonster(game, actor as Monster, rng.int(damage[0], damage[1]), element, { hero: owner === 'hero' });
      if (actor?.kind === 'hero' && owner !== 'hero') damageHero(game, rng.int(damage[0], damage[1]), element, source);
    }
  }
}
