import type { Place } from '#lib/cells.ts';
import { MISSILES } from '../tables/skills.ts';
import { sfx, vfx } from './events.ts';
import { areaDamage, avoids, damage, hitChance } from './fights.ts';
import { enemiesNear } from './figures.ts';
import { losLine } from './land/area.ts';
import { scalePack } from './power.ts';
import { angleTo } from './space.ts';
import type { Damage, Ent, Game, GroundEffect, Missile } from './types.ts';

interface SpawnOptions {
  target?: Ent | undefined;
  tx?: number;
  ty?: number;
  arPct?: number;
}

export function spawn(
  game: Game,
  look: string,
  shooter: Ent,
  { x, y }: Place,
  angle: number,
  pack: Damage,
  options: SpawnOptions = {},
): Missile {
  const def = MISSILES[look]!;
  const missile: Missile = {
    id: ++game.nid,
    look,
    def,
    x,
    y,
    z: 1,
    ang: angle,
    vx: Math.cos(angle) * def.spd,
    vy: Math.sin(angle) * def.spd,
    t: 0,
    life: def.life ?? 2,
    team: shooter.team,
    src: shooter.id,
    pack,
    hit: new Set(),
    hitCd: new Map(),
    target: options.target,
    sx: x,
    sy: y,
    lvl: shooter.lvl || 1,
    arPct: options.arPct ?? 0,
    pierce: def.pierce ?? false,
    emitT: 0,
    seed: game.rng.range(0, 1000),
  };
  if (def.arc) {
    missile.tx = options.tx ?? x + Math.cos(angle) * 6;
    missile.ty = options.ty ?? y + Math.sin(angle) * 6;
    missile.life = def.flight!;
  }
  if (def.spiral) Object.assign(missile, { ox: x, oy: y, a0: angle });
  game.missiles.push(missile);
  return missile;
}

/** The shooter, though it may have died since. */
export const srcOf = (game: Game, id: number): Ent | undefined => game.ents.find((one) => one.id === id);

export function splitBolts(game: Game, missile: Missile, struck: Ent): void {
  const others = enemiesNear(game, struck.x, struck.y, 7, missile.team, { exclude: new Set([struck.id]) });
  const shooter = srcOf(game, missile.src) ?? game.hero;
  for (const other of others.slice(0, missile.split))
    spawn(game, 'lbolt', shooter, struck, angleTo(struck, other.x, other.y), missile.splitPack ?? missile.pack, {
      target: other,
    }).hit.add(struck.id);
  vfx(game, { k: 'spark', x: struck.x, y: struck.y, z: 1, dur: 0.4, c: '#c0d0ff' });
  sfx(game, 'hit_light', struck.x, struck.y);
}

export function blast(game: Game, missile: Missile, r: number): void {
  const { x, y, team } = missile;
  vfx(game, { k: 'blast', x, y, z: 0.5, dur: 0.45, r, el: missile.def.el ?? 'fire' });
  sfx(game, 'blast', x, y);
  areaDamage(game, srcOf(game, missile.src), x, y, r, missile.pack, team);
  if (missile.webPack) lay(game, missile, 'cloud', x, y, { r, dur: 3, tick: 0.5, el: 'poison', pack: missile.webPack });
}

export function arrive(game: Game, missile: Missile): void {
  missile.x = missile.tx!;
  missile.y = missile.ty!;
  if (missile.look === 'bomb') blast(game, missile, 2.2);
  else if (missile.look === 'rock') blast(game, missile, 1.3);
  else if (missile.look === 'web')
    lay(game, missile, 'web', missile.x, missile.y, {
      r: 1.2,
      dur: 3.2,
      tick: 0.35,
      el: 'poison',
      pack: scalePack(missile.webPack ?? missile.pack, 0.35),
    });
}

type Layer = Pick<Missile, 'team' | 'src'>;

export function lay(
  game: Game,
  by: Layer,
  k: GroundEffect['k'],
  x: number,
  y: number,
  more: Pick<GroundEffect, 'r' | 'dur' | 'tick' | 'pack'> & Partial<GroundEffect>,
): void {
  game.effects.push({ k, x, y, t: 0, tt: 0, team: by.team, src: by.src, ...more });
}

export const layer = (one: Ent): Layer => ({ team: one.team, src: one.id });

function strikeWith(game: Game, missile: Missile, struck: Ent): void {
  const shooter = srcOf(game, missile.src);
  missile.hit.add(struck.id);
  if (missile.rolls && shooter) {
    const rating =
      shooter.kind === 'hero' ? { ...shooter, act: { t: 0, dur: 0, fired: 0, arPct: missile.arPct } } : shooter;
    if (!game.rng.chance(hitChance(rating as Ent, struck))) return;
  }
  if (avoids(game, struck)) return;
  if (missile.blast) blast(game, missile, missile.blast);
  else damage(game, shooter, struck, missile.pack, { missile: true });
  if (missile.split) splitBolts(game, missile, struck);
  if (missile.look === 'twister' || !missile.pierce) missile.life = 0;
}

export function updateMissiles(game: Game, dt: number): void {
  for (const missile of game.missiles) {
    const { def } = missile;
    missile.t += dt;
    if (def.arc) {
      const share = Math.min(1, missile.t / missile.life);
      missile.x = missile.sx + (missile.tx! - missile.sx) * share;
      missile.y = missile.sy + (missile.ty! - missile.sy) * share;
      missile.z = 1 + Math.sin(share * Math.PI) * 2;
      if (missile.t >= missile.life) arrive(game, missile);
      continue;
    }
    if (def.spiral) {
      const angle = missile.a0! + missile.t * 5.2;
      const reach = 0.6 + missile.t * 1.5;
      missile.x = missile.ox! + Math.cos(angle) * reach;
      missile.y = missile.oy! + Math.sin(angle) * reach;
      missile.ang = angle + Math.PI / 2;
    } else fly(game, missile, dt);
    if (missile.t >= missile.life) {
      if (missile.look === 'frozenorb') burstOrb(game, missile, 12);
      continue;
    }
    const reach = def.r ?? 0.25 * (def.size ?? 1);
    for (const one of enemiesNear(game, missile.x, missile.y, reach, missile.team)) {
      if (missile.hit.has(one.id)) continue;
      strikeWith(game, missile, one);
      if (missile.life === 0) break;
    }
    if (missile.look !== 'frozenorb') continue;
    missile.emitT += dt;
    if (missile.emitT < 0.14) continue;
    missile.emitT = 0;
    burstOrb(game, missile, 1);
  }
  game.missiles = game.missiles.filter((missile) => missile.t < missile.life);
}

function fly(game: Game, missile: Missile, dt: number): void {
  const { target, def } = missile;
  if (def.homing && (!target || target.dead))
    missile.target = enemiesNear(game, missile.x, missile.y, 9, missile.team)[0];
  if (def.homing && missile.target && !missile.target.dead) {
    missile.ang = Math.atan2(missile.target.y - missile.y, missile.target.x - missile.x);
    missile.vx = Math.cos(missile.ang) * def.spd;
    missile.vy = Math.sin(missile.ang) * def.spd;
  } else if (missile.look === 'cbolt' || missile.look === 'twister') {
    const turn = Math.sin(missile.t * 9 + missile.seed) * 0.9;
    missile.vx = Math.cos(missile.ang + turn) * def.spd;
    missile.vy = Math.sin(missile.ang + turn) * def.spd;
  }
  const steps = Math.max(1, Math.ceil((def.spd * dt) / 0.45));
  for (let step = 0; step < steps; step++) {
    missile.x += (missile.vx * dt) / steps;
    missile.y += (missile.vy * dt) / steps;
    if (!losLine(game.area, missile.x, missile.y, missile.x, missile.y)) {
      if (missile.blast) blast(game, missile, missile.blast);
      missile.life = 0;
      return;
    }
    // Quick ones must not jump over anybody.
    if (step < steps - 1)
      for (const one of enemiesNear(game, missile.x, missile.y, 0.25, missile.team))
        if (!missile.hit.has(one.id)) {
          strikeWith(game, missile, one);
          if (missile.life === 0) return;
        }
  }
}

/** Icicles from a snowball: they strike with a share of it. */
function burstOrb(game: Game, missile: Missile, count: number): void {
  const shooter = srcOf(game, missile.src) ?? game.hero;
  const pack = scalePack(missile.pack, 0.4);
  for (let at = 0; at < count; at++) {
    const angle = count === 1 ? missile.t * 11 : (at / count) * Math.PI * 2;
    spawn(game, 'icebolt', shooter, missile, angle, pack).life = 0.5;
  }
}

export function updateEffects(game: Game, dt: number): void {
  for (const effect of game.effects) {
    effect.t += dt;
    effect.tt += dt;
    if (effect.k === 'warn') {
      if (effect.t < effect.dur) continue;
      vfx(game, { k: 'blast', x: effect.x, y: effect.y, z: 0.5, dur: 0.5, r: effect.r, el: effect.el ?? 'fire' });
      sfx(game, 'blast', effect.x, effect.y);
      areaDamage(game, srcOf(game, effect.src), effect.x, effect.y, effect.r, effect.blast ?? effect.pack, effect.team);
      continue;
    }
    while (effect.tt >= effect.tick) {
      effect.tt -= effect.tick;
      const source = srcOf(game, effect.src);
      for (const one of enemiesNear(game, effect.x, effect.y, effect.r, effect.team))
        damage(game, source, one, effect.pack, { isQuiet: true });
    }
  }
  game.effects = game.effects.filter((effect) => effect.t < effect.dur);
}
