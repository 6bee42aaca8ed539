/** What monsters and the hero's companions do. */

import { ALLIES } from '../tables/allies.ts';
import { startAct } from './acts.ts';
import { sfx, vfx } from './events.ts';
import { areaDamage, meleeHit } from './fights.ts';
import { freshStatus, makeMonster } from './figures.ts';
import { losLine, nearestWalkable, walkable } from './land/area.ts';
import { lay } from './missiles.ts';
import { moveTo, setPace, walkOn } from './moves.ts';
import { monShoot, petShoot, trapShoot } from './shots.ts';
import { nova } from './spells.ts';
import type { Ally, Ent, Game, Monster } from './types.ts';
import { alertPack, away, wake } from './waking.ts';

/** How far a monster notices anybody. */
export const AGGRO = 9;
const sees = (game: Game, one: Ent, other: Ent) => losLine(game.area, one.x, one.y, other.x, other.y);

/**
 * An act under way, frost or a stun holds back all thinking. The pace is set last, and only if
 * thinking neither started an act nor ended the figure's life, so a fresh act is not overlaid with
 * walking or idling.
 */
export function update(game: Game, one: Monster | Ally, dt: number): void {
  if (one.act || one.fx.freeze > 0 || one.fx.stun > 0) return;
  if (one.anim.n === 'appear' && one.anim.t < one.anim.dur) {
    one.anim.t += dt;
    return;
  }
  if (one.kind === 'mon') think(game, one, dt);
  else accompany(game, one, dt);
  if (!one.act && !one.dead) setPace(one, one.path?.length ? 'walk' : 'idle', dt);
}

/* Monsters */

export function pickTarget(game: Game, monster: Monster): Ent | undefined {
  const notice = monster.boss ? 14 : AGGRO;
  let best: Ent | undefined;
  let least = Number.POSITIVE_INFINITY;
  for (const one of game.ents) {
    if (one.team !== 0 || one.dead || one.untargetable) continue;
    const far = away(monster, one);
    // A decoy feels 6 nearer than it is: at 8 it counts as 2 and beats a hero at 3. The notice
    // range still goes by the true distance, so it draws nobody from farther off.
    const felt = one.kind === 'pet' && one.unit === 'decoy' ? far - 6 : far;
    if (far > notice || felt >= least || !sees(game, monster, one)) continue;
    best = one;
    least = felt;
  }
  return best;
}

/**
 * Aims 3 away from the threat, up to half a radian off the straight line. Only the end point is
 * tested for walking; if it is blocked, whoever has an ai heads for home instead.
 */
export function flee(game: Game, one: Ent, threat: Ent, dt: number): void {
  const angle = Math.atan2(one.y - threat.y, one.x - threat.x) + game.rng.range(-0.5, 0.5);
  const [x, y] = [one.x + Math.cos(angle) * 3, one.y + Math.sin(angle) * 3];
  if (walkable(game.area, Math.floor(x), Math.floor(y))) {
    one.path = [{ x, y }];
    walkOn(game, one, dt);
  } else if (one.ai) moveTo(game, one, one.ai.home.x, one.ai.home.y, dt);
}

export function meleeAct(game: Game, one: Monster | Ally, target: Ent): void {
  const swing = one.atk ?? 1;
  startAct(one, {
    anim: 'attack',
    dur: swing,
    fireAt: one.kind === 'mon' ? (one.mon.hitAt ?? 0.5) : 0.5,
    target,
    x: target.x,
    y: target.y,
    run: () => {
      sfx(game, one.kind === 'mon' ? 'mswing' : 'swing', one.x, one.y);
      // The blow is settled when the act fires, not when it starts, with 0.3 of extra reach for a
      // target that has shifted: 1.1 becomes 1.4. A miss ends here, so it neither chills nor
      // heals.
      if (!meleeHit(game, one, target, { reach: (one.range ?? 1.1) + 0.3 })) return;
      if (one.kind === 'mon' && one.slows) {
        // A longer chill already running is kept, but its strength is set to 0.35 either way.
        target.fx.chill = Math.max(target.fx.chill, 2);
        target.fx.chillPct = 0.35;
      }
      if (one.kind !== 'mon' && one.unit === 'bloodgolem') {
        // Half the average damage, whatever the blow really dealt: with 10 to 20 the golem gains
        // 30 / 4 = 7.5 and the hero 2.25, each capped at full health.
        const healed = (one.dmg![0] + one.dmg![1]) / 4;
        one.hp = Math.min(one.hpMax, one.hp + healed);
        game.hero.hp = Math.min(game.hero.hpMax, game.hero.hp + healed * 0.3);
      }
    },
  });
  const [least, more] = one.kind === 'mon' ? [0.35, 0.6] : [0.1, 0.25];
  // The cooldown counts from the start of the swing, so it includes the swing itself. For a swing
  // of 1 a monster waits at least 1.35, a companion at least 1.1.
  one.ai!.cd = game.time + swing + least + game.rng.next() * more;
}

/** Everybody gets up once: whoever has taught all he knew stays down. */
const mayRise = (one: Ent): one is Monster =>
  one.kind === 'mon' && one.dead && !one.noCorpse && !one.boss && one.xp > 0;

export function revive(game: Game, corpse: Ent): void {
  // A raiser picks its corpse when the cast begins, but this runs when it fires. If two chose the
  // same corpse, the second finds it alive and leaves it alone.
  if (!corpse.dead || corpse.noCorpse || corpse.kind !== 'mon') return;
  corpse.dead = false;
  corpse.hp = corpse.hpMax;
  corpse.deathT = 0;
  corpse.fx = freshStatus();
  corpse.xp = 0; // It has taught all it knew.
  corpse.anim = { n: 'appear', t: 0, dur: 0.6 };
  corpse.ai.st = 'hunt';
  corpse.ai.target = game.hero;
  vfx(game, { k: 'summon', x: corpse.x, y: corpse.y, dur: 0.6, el: 'fire' });
  sfx(game, 'revive', corpse.x, corpse.y);
}

function think(game: Game, monster: Monster, dt: number): void {
  // `ai.t` is shared by the states: the wait between looks when idle, the time left when fleeing,
  // and the wait before choosing a target again when hunting. Any state other than idle, home or
  // flee counts as hunting.
  const { ai, mon } = monster;
  if (ai.st === 'idle') {
    ai.t -= dt;
    if (ai.t > 0) return;
    ai.t = 0.25; // Whoever waits looks up four times a second.
    // A stone mind does not look at all until the hero is within 2.6.
    const target = mon.mind === 'stone' && away(monster, game.hero) > 2.6 ? undefined : pickTarget(game, monster);
    if (!target) return;
    wake(monster, target);
    sfx(game, `wake_${monster.type}`, monster.x, monster.y);
    alertPack(game, monster, target);
    return;
  }
  if (ai.st === 'home') {
    // A failed move also ends the walk, so a monster whose way home is barred settles where it
    // stands.
    if (
      !moveTo(game, monster, ai.home.x, ai.home.y, dt) ||
      Math.hypot(monster.x - ai.home.x, monster.y - ai.home.y) < 1
    ) {
      ai.st = 'idle';
      monster.path = null;
    }
    return;
  }
  ai.t -= dt;
  if (ai.st === 'flee') {
    flee(game, monster, ai.target ?? game.hero, dt);
    if (ai.t <= 0) ai.st = 'hunt';
    return;
  }
  if (ai.t <= 0 || !ai.target || ai.target.dead) {
    ai.t = 0.8;
    // With nobody in notice, a living target is kept, so the hunt goes on past AGGRO until the
    // distance exceeds 24. A dead one is dropped, which sends the monster home below.
    ai.target = pickTarget(game, monster) ?? (ai.target?.dead ? undefined : ai.target);
  }
  const { target } = ai;
  if (!target || away(monster, target) > 24) {
    ai.st = 'home';
    ai.target = undefined;
    return;
  }
  if (monster.boss && trick(game, monster, target)) return;
  fight(game, monster, target, dt);
}

function fight(game: Game, monster: Monster, target: Ent, dt: number): void {
  const { ai, mon } = monster;
  const far = away(monster, target);
  const isReady = game.time >= ai.cd;
  // Without a fitting corpse of its own type within 8, the raiser goes on to fight as usual in the
  // same step.
  if (mon.mind === 'raiser' && isReady && game.rng.chance(0.3)) {
    const corpse = game.ents.find((one) => mayRise(one) && one.type === monster.type && away(one, monster) < 8);
    if (corpse) {
      startAct(monster, { anim: 'cast', dur: 0.9, x: corpse.x, y: corpse.y, run: () => revive(game, corpse) });
      ai.cd = game.time + 3;
      return;
    }
  }
  // Chargers use `ai.trick` as the time of their next rush, the field bosses use for their tricks.
  // There is no return, so the monster moves or strikes in this same step.
  if (mon.mind === 'charger' && far > 3 && far < 8 && game.time >= (ai.trick ?? 0)) {
    ai.trick = game.time + 5;
    monster.fx.buffs.rush = { t: 1.1 };
    sfx(game, 'growl', monster.x, monster.y);
  }
  const isShooter = Boolean(mon.missile) && monster.range > 3;
  if (isShooter) {
    // `ai.t` falls from 0.8 to 0 between target choices, so a shooter pressed closer than 2.6
    // backs off only for the first 0.3 or so and may shoot during the rest. A shaman holds its
    // ground.
    if (far < 2.6 && ai.t > 0.5 && mon.mind !== 'shaman') {
      flee(game, monster, target, dt);
      return;
    }
    if (far <= monster.range && sees(game, monster, target)) {
      // In range and in sight it stands still, even while the cooldown runs.
      monster.path = null;
      if (!isReady) return;
      startAct(monster, {
        anim: mon.missile === 'marrow' || mon.missile === 'quill' ? 'attack' : 'cast',
        dur: monster.atk,
        target,
        run: () => monShoot(game, monster, target),
      });
      ai.cd = game.time + monster.atk + 0.6 + game.rng.next() * 1.1;
      return;
    }
  } else if (far <= monster.range + target.r + 0.1) {
    monster.path = null;
    if (isReady) meleeAct(game, monster, target);
    return;
  }
  // Dropping the path after a failed move makes update show the figure idle instead of walking.
  if (!moveTo(game, monster, target.x, target.y, dt)) monster.path = null;
}

/** Bosses know two tricks each, and wait a while between them. */
function trick(game: Game, boss: Monster, target: Ent): boolean {
  const { ai, mon } = boss;
  const far = away(boss, target);
  if (game.time < (ai.trick ?? 0) || far > 11 || !sees(game, boss, target)) return false;
  const name = game.rng.pick(mon.tricks ?? []);
  // Copied once, so slam, spikes and firewall land where the target stood when the trick began,
  // even if it has moved on.
  const { x, y } = target;
  // Set before the deed runs, so a rush or blink that finds no spot still costs the wait of at
  // least 4.5.
  ai.trick = game.time + 4.5 + game.rng.next() * 3;
  const force = boss.dmg[1];
  const act = (anim: 'cast' | 'attack', dur: number, run: () => void) => startAct(boss, { anim, dur, x, y, run });
  const by = { team: boss.team, src: boss.id };
  // `speed` is the length of the act, so a smaller number is a faster leap. It ends one step short
  // of the target along the boss's facing, and the damage is centred on wherever the boss is when
  // the act fires.
  const rush = (speed: number) => {
    const spot = nearestWalkable(game.area, x - Math.cos(boss.dir), y - Math.sin(boss.dir), 3);
    if (!spot) return;
    act('attack', speed, () => areaDamage(game, boss, boss.x, boss.y, 1.7, { ph: force * 1.3 }));
    // Must follow act(), since startAct puts the new act on the boss and these fields are added to
    // it.
    Object.assign(boss.act!, { leap: true, sx: boss.x, sy: boss.y, wx: spot.x, wy: spot.y, fireAt: 0.9 });
  };
  const deeds: Record<string, () => void> = {
    fan: () =>
      act('cast', 0.8, () => {
        boss.mods = ['multishot'];
        monShoot(game, boss, target);
        boss.mods = [];
      }),
    call: () =>
      act('cast', 1, () => {
        const helpers = game.ents.filter(
          (one) => one.kind === 'mon' && !one.dead && one !== boss && away(one, boss) < 9,
        );
        // Counted when the cast fires: six living monsters nearby still allow two more, seven
        // allow none.
        if (helpers.length > 6) return;
        for (let left = 2; left > 0; left--) {
          const spot =
            nearestWalkable(game.area, boss.x + game.rng.range(-2, 2), boss.y + game.rng.range(-2, 2), 3) ?? boss;
          const helper = makeMonster(game, mon.type === 'jailer' ? 'prisoner' : 'sneak', boss.lvl - 1, spot.x, spot.y);
          // Zero xp also makes mayRise refuse the helper once it has died.
          helper.xp = 0;
          helper.anim = { n: 'appear', t: 0, dur: 0.6 };
          wake(helper, target);
          game.ents.push(helper);
          vfx(game, { k: 'summon', x: spot.x, y: spot.y, dur: 0.6, el: 'magic' });
        }
      }),
    swoop: () => rush(0.7),
    rush: () => rush(0.6),
    raise: () =>
      act('cast', 0.9, () => {
        // Takes the first three in list order, not the nearest, and of any type, unlike a raiser's
        // choice.
        for (const corpse of game.ents.filter((one) => mayRise(one) && away(one, boss) < 9).slice(0, 3))
          revive(game, corpse);
      }),
    slam: () => {
      // The harm sits in the blast of the laid mark; the act itself only plays the sound. With a
      // top damage of 20 the blast is 30.
      lay(game, by, 'warn', x, y, { r: 2, dur: 0.9, tick: 9, pack: {}, blast: { ph: force * 1.5, stun: 0.6 } });
      act('attack', 1, () => sfx(game, 'slam', boss.x, boss.y));
    },
    firewall: () =>
      act('cast', 0.8, () => {
        // A right angle to the line from boss to target, so the wall stands across the target's
        // way. Fires of radius 0.65 set 0.8 apart overlap, and spots that cannot be walked are
        // left out.
        const across = Math.atan2(y - boss.y, x - boss.x) + Math.PI / 2;
        for (let at = -2.4; at <= 2.4; at += 0.8) {
          const [px, py] = [x + Math.cos(across) * at, y + Math.sin(across) * at];
          if (walkable(game.area, Math.floor(px), Math.floor(py)))
            lay(game, by, 'firewall', px, py, {
              r: 0.65,
              dur: 4,
              tick: 0.25,
              el: 'fire',
              pack: { fire: [force * 0.1, force * 0.16] },
            });
        }
        sfx(game, 'firewall', x, y);
      }),
    blink: () => {
      // Lands about 2 from the target on a random side. No act is started, so the boss is free to
      // fight on its next step.
      const angle = game.rng.range(0, Math.PI * 2);
      const spot = nearestWalkable(game.area, x + Math.cos(angle) * 2, y + Math.sin(angle) * 2, 2);
      if (!spot) return;
      vfx(game, { k: 'tele', x: boss.x, y: boss.y, dur: 0.4 });
      Object.assign(boss, spot);
      vfx(game, { k: 'tele', x: boss.x, y: boss.y, dur: 0.4 });
      sfx(game, 'teleport', boss.x, boss.y);
    },
    nova: () => act('cast', 1, () => nova(game, boss, 'poison', [force * 2.2, force * 3])),
    spikes: () => {
      act('cast', 0.9, () => sfx(game, 'slam', boss.x, boss.y));
      for (const [dx, dy] of [
        [0, 0],
        [2, 1],
        [-1, 2],
        [1, -2],
      ] as const)
        lay(game, by, 'warn', x + dx, y + dy, {
          r: 1.2,
          dur: 1,
          tick: 9,
          pack: {},
          blast: { ph: force * 1.2 },
          el: 'poison',
        });
    },
  };
  deeds[name ?? '']?.();
  return true;
}

/* Companions */

export function petTarget(game: Game, pet: Ally): Ent | undefined {
  const { hero } = game;
  const { order, act } = hero;
  // The hero's wishes come first: the target of a skill order if within 12 of the pet, then the
  // target of the hero's current act at any distance. Only after that does the pet look for the
  // nearest monster itself.
  const chosen = order?.k === 'skill' ? order.target : undefined;
  if (chosen && !chosen.dead && chosen.team === 1 && away(pet, chosen) <= 12) return chosen;
  if (act?.target && !act.target.dead && act.target.team === 1) return act.target;
  const reach = pet.kind === 'merc' || pet.unit === 'skelmage' ? 10 : 8;
  let best: Ent | undefined;
  for (const one of game.ents) {
    if (one.kind !== 'mon' || one.dead || one.untargetable) continue;
    const far = away(pet, one);
    // The limit of 11 from the hero keeps a pet from picking a fight far from its master, however
    // close the monster is to the pet.
    if (far > reach || away(hero, one) > 11 || (best && far >= away(pet, best)) || !sees(game, pet, one)) continue;
    best = one;
  }
  return best;
}

function accompany(game: Game, pet: Ally, dt: number): void {
  const { ai, unit } = pet;
  const { hero } = game;
  // An undefined life has no end. The countdown pauses while the pet acts or is frozen or stunned,
  // as update returns before coming here. It stands ahead of the decoy check so that decoys expire
  // too.
  if (pet.life !== undefined && (pet.life -= dt) <= 0) {
    pet.dead = true;
    pet.noCorpse = true;
    return;
  }
  if (unit === 'decoy') return;
  const fromHero = away(pet, hero);
  // A companion left more than 16 behind is set down beside the hero; traps stay where they were
  // laid.
  if (!ALLIES[unit]?.isTrap && fromHero > 16) {
    const spot = nearestWalkable(game.area, hero.x - 1, hero.y + 1, 3) ?? hero;
    pet.x = spot.x;
    pet.y = spot.y;
    pet.path = null;
    return;
  }
  ai.t -= dt;
  if (ai.t <= 0 || ai.target?.dead) {
    ai.t = 0.35;
    ai.target = petTarget(game, pet);
  }
  const { target } = ai;
  if (target && !target.dead) {
    const isReady = game.time >= ai.cd;
    const far = away(pet, target);
    if (ALLIES[unit]?.isTrap) {
      // Traps shoot without an act and never walk, so they simply wait while the target is out of
      // range.
      if (!isReady || far > (pet.range ?? 8)) return;
      trapShoot(game, pet, target);
      ai.cd = game.time + (pet.atk ?? 1);
      return;
    }
    const isShooter = pet.kind === 'merc' || unit === 'skelmage';
    const reach = isShooter ? (pet.range ?? 8) : (pet.range ?? 1.1) + target.r + 0.1;
    // Shooters also need a clear line; without one they walk closer, even when already within
    // range.
    if (far <= reach && (!isShooter || sees(game, pet, target))) {
      pet.path = null;
      if (!isReady) return;
      if (!isShooter) {
        // meleeAct sets the cooldown itself, hence the return before the one below.
        meleeAct(game, pet, target);
        return;
      }
      startAct(pet, { anim: 'attack', dur: pet.atk ?? 1, target, run: () => petShoot(game, pet, target) });
      ai.cd = game.time + (pet.atk ?? 1) + 0.1 + game.rng.next() * 0.25;
      return;
    }
    moveTo(game, pet, target.x, target.y, dt);
    return;
  }
  if (ALLIES[unit]?.isTrap) return;
  // Two distances stop a pet from jittering: it sets off beyond 3 and, once walking, goes on until
  // 1.6. At 2 a standing pet stays put while a walking one keeps coming.
  if (fromHero > 3 || (fromHero > 1.6 && pet.path?.length)) moveTo(game, pet, hero.x, hero.y, dt);
  else pet.path = null;
}
