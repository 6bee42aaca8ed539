/*
 * Aims player shots, launches missiles and settles what they do on impact. Both spawn functions
 * place a missile through launch, give it momentum and let checkMissileSpawn try a first half
 * step, which may already burst it. The missile's target field holds whoever fired it, so that
 * missileHit can spare the shooter's own kind and name the source of the damage. A burst ends the
 * flight by entering the death state, while radiusAttack spreads harm around a spot on its own.
 */
import { damage } from './damage.ts';
import type { Game } from './game.ts';
import { setState, spawn, spawnBlood } from './life.ts';
import { DEG, MF } from './measures.ts';
import { tryMove } from './moving.ts';
import { thingsNear } from './near.ts';
import type { Thing } from './records.ts';
import { aimLine, checkSight } from './sight.ts';

const AIM_RANGE = 1024;
/** How far beside a player's aim a target may stand. */
const AIM_TURN = 5.625 * DEG;
const MUZZLE = 32;

/** The slope to whoever stands in the way of a shot, straight ahead or a little beside. */
export function bulletSlope(game: Game, shooter: Thing): number {
  return aimAround(game, shooter).slope;
}

function aimAround(game: Game, shooter: Thing): { angle: number; slope: number } {
  // Straight ahead comes first, so a target there wins over one at either side. game.lineTarget
  // has to be read right after each aimLine, before the next try can change it.
  for (const turn of [0, AIM_TURN, -AIM_TURN]) {
    const angle = shooter.angle + turn;
    const slope = aimLine(game, shooter, angle, AIM_RANGE);
    if (game.lineTarget) return { angle, slope };
  }
  // With nobody found, a player's shot follows the pitch of the view; a shooter without a player
  // gets slope 0 and shoots level.
  return { angle: shooter.angle, slope: Math.tan(shooter.player?.pitch ?? 0) };
}

function launch(game: Game, source: Thing, type: string, angle: number): Thing {
  const missile = spawn(game, type, source.x, source.y, source.z + MUZZLE, angle);
  missile.target = source;
  if (missile.info.sounds.see) game.sound(missile.info.sounds.see, missile);
  return missile;
}

export function spawnPlayerMissile(game: Game, source: Thing, type: string): Thing {
  const { angle, slope } = aimAround(game, source);
  const missile = launch(game, source, type, angle);
  const { speed } = missile.info;
  missile.momx = speed * Math.cos(angle);
  missile.momy = speed * Math.sin(angle);
  // The slope is height per unit of ground, so speed 20 and slope 0.5 give a climb of 10 per tic.
  missile.momz = speed * slope;
  checkMissileSpawn(game, missile);
  return missile;
}

export function spawnMissile(game: Game, source: Thing, target: Thing, type: string): Thing {
  let angle = Math.atan2(target.y - source.y, target.x - source.x);
  // A target in shadow spoils the aim: a draw of 255 would turn the shot by 22.5 degrees.
  if (target.flags & MF.SHADOW) angle += (game.rng.sub() * 22.5 * DEG) / 255;
  const missile = launch(game, source, type, angle);
  const speed = missile.info.speed * (game.sk.fast && type !== 'rocket' ? 2 : 1);
  missile.momx = speed * Math.cos(angle);
  missile.momy = speed * Math.sin(angle);
  // Tics until arrival: 400 units at speed 10 take 40, so a target standing 80 higher gets a momz
  // of 2. The minimum of 1 keeps a very close target from making momz huge.
  const flight = Math.max(1, Math.hypot(target.x - source.x, target.y - source.y) / speed);
  missile.momz = (target.z - source.z) / flight;
  checkMissileSpawn(game, missile);
  return missile;
}

/** Half a step ahead, so that it may burst right at the muzzle. */
function checkMissileSpawn(game: Game, missile: Thing): void {
  missile.z += missile.momz / 2;
  if (!tryMove(game, missile, missile.x + missile.momx / 2, missile.y + missile.momy / 2))
    explodeMissile(game, missile);
}

export function missileHit(game: Game, missile: Thing, victim: Thing): void {
  if (missile.removed) return;
  const source = missile.target;
  // Monsters of one type do not hurt each other with missiles, though the missile still bursts on
  // them. Players are exempt from this rule.
  const isOwnKind = !!source && source.type === victim.type && !victim.player;
  if (victim.flags & MF.SHOOTABLE && !isOwnKind) {
    // One to eight times the base damage: a base of 3 gives 3 to 24.
    const hurt = ((game.rng.P() & 7) + 1) * missile.info.damage;
    if (!(victim.flags & MF.NOBLOOD)) spawnBlood(game, missile.x, missile.y, missile.z, hurt);
    damage(game, victim, missile, source, hurt);
  }
  explodeMissile(game, missile);
}

export function explodeMissile(game: Game, missile: Thing): void {
  // A missile already bursting is left alone, so sound and animation do not start over.
  if (missile.removed || missile.state.label === 'death') return;
  missile.momx = missile.momy = missile.momz = 0;
  missile.flags &= ~MF.MISSILE;
  if (missile.info.sounds.death) game.sound(missile.info.sounds.death, missile);
  // Up to 3 tics less, so that bursts do not all run in step; a missile that setState removed is
  // not touched.
  if (setState(game, missile, 'death')) missile.tics = Math.max(1, missile.tics - (game.rng.P() & 3));
}

/** Hurts everybody about a spot who can see it, less with distance. */
export function radiusAttack(game: Game, spot: Thing, source: Thing | undefined, hurt: number): void {
  // The same number serves as reach and as damage at the centre.
  for (const thing of thingsNear(game, spot.x, spot.y, hurt)) {
    if (!(thing.flags & MF.SHOOTABLE) || thing.removed || thing.type === 'cyber') continue;
    // The longer axis counts, less the thing's radius: with hurt 128, somebody 60 east and 40
    // north with radius 20 is 40 away and takes 88.
    const away = Math.max(Math.abs(thing.x - spot.x), Math.abs(thing.y - spot.y)) - thing.radius;
    const distance = Math.max(0, away);
    if (distance < hurt && checkSight(game, thing, spot)) {
      damage(game, thing, spot, source, Math.floor(hurt - distance));
    }
  }
}
