/*
 * Resolves shots, flying missiles and blasts, and turns them into lost health and deaths. Bullets
 * and missiles share one trace that finds the nearest wall, living player or corpse; a struck
 * player goes to `damage`, a struck corpse to `hitBody`. Missiles wait in `game.projectiles`, are
 * moved by `stepMissiles` and burst in `explode`, which deals the direct hit first and the splash
 * after it. `damage` decides on knockback, protection and armour, in that order, and hands over to
 * `die` once health is zero or less.
 */
import {
  type Axes,
  clamp,
  MASK_SHOT,
  PMF,
  rayBoxNormal,
  TICK,
  vadd,
  vdist,
  vlen,
  vma,
  vnorm,
  vscale,
  vsub,
} from './core.ts';
import type { Game } from './game.ts';
import { dropBelongings } from './items.ts';
import { makeBody } from './life.ts';
import type { Corpse, Missile, Player, Vec } from './records.ts';
import { countFrag, praise } from './score.ts';

export interface DamageFlags {
  noProtect?: boolean;
  noKnock?: boolean;
  noArmor?: boolean;
}
export interface Blow {
  attacker?: Player | undefined;
  dir?: Vec | undefined;
  point?: Vec | undefined;
  amount: number;
  flags?: DamageFlags;
  mod: string;
}
const far = 8192;
/**
 * The limit holds for a player at the moment of death and for a corpse shot later, whose health
 * starts at zero or below.
 */
const gibHealth = -40;
/**
 * A corpse is hit in a flat box 18 units high that lies wholly below its position, so a level shot
 * at the height of that position passes over it.
 */
const bodyMins: Vec = [-18, -18, -24];
const bodyMaxs: Vec = [18, 18, -6];

// ── Shots ──

export interface ShotHit {
  fraction: number;
  endpos: Vec;
  normal: Vec;
  mat: string;
  player?: Player;
  body?: Corpse;
}

/** What a shot meets first: a wall, somebody, or what is left of somebody. */
export function shotTrace(
  { world, players, bodies }: Pick<Game, 'world' | 'players' | 'bodies'>,
  start: Vec,
  end: Vec,
  shooter?: Player,
): ShotHit {
  const wall = world.trace(start, end, undefined, undefined, MASK_SHOT);
  // A trace that begins inside something solid counts as a hit on the spot, with fraction 0 at the
  // start point.
  const hit: ShotHit = {
    fraction: wall.startSolid ? 0 : wall.fraction,
    endpos: wall.startSolid ? start : wall.endpos,
    normal: wall.normal ?? [0, 0, 1],
    mat: wall.mat,
  };
  const way = vsub(end, start);
  const meet = (pos: Vec, mins: Vec, maxs: Vec, who: Pick<ShotHit, 'player' | 'body'>) => {
    // Whatever is found replaces the earlier hit with no comparison here, so nearness rests on the
    // best fraction so far, which is handed over as the limit.
    const found = rayBoxNormal(start, way, vadd(pos, mins), vadd(pos, maxs), hit.fraction);
    if (!found) return;
    // Both keys go first, or a corpse found in front of a player would leave both set, and callers
    // look at `player` before `body`.
    delete hit.player;
    delete hit.body;
    Object.assign(hit, { fraction: found.f, normal: found.normal, endpos: vma(start, found.f, way), mat: '' }, who);
  };
  for (const player of players)
    if (player !== shooter && player.alive) meet(player.ps.origin, player.ps.mins, player.ps.maxs, { player });
  for (const body of bodies) if (!body.gibbed) meet(body.pos, bodyMins, bodyMaxs, { body });
  return hit;
}

interface Bullet {
  start: Vec;
  axes: Axes;
  /**
   * A sideways distance at the far end of the trace, not an angle: an offset of 500 over 8192
   * units is about 3.5 degrees.
   */
  spread: number;
  dmg: number;
  mod: string;
}

/** Out of the weapon that he holds. */
export function bullet(game: Game, p: Player, { start, axes, spread, dmg, mod }: Bullet): ShotHit {
  const { fwd, right, up } = axes;
  const { rng } = game;
  const angle = rng() * 2 * Math.PI;
  const [c1, c2] = [rng.crandom(), rng.crandom()];
  const aside = vma(vma(start, far, fwd), spread * Math.sin(angle) * c1, right);
  const hit = shotTrace(game, start, vma(aside, spread * Math.cos(angle) * c2, up), p);
  if (hit.player) {
    // One hit is counted per call, so a weapon that fires several bullets at once can count
    // several.
    p.stats.hits[p.weapon]!++;
    damage(game, hit.player, { attacker: p, dir: fwd, point: hit.endpos, amount: dmg, mod });
    game.emit({ t: 'blood', pos: hit.endpos, p: hit.player, n: 1 });
  } else if (hit.body) hitBody(game, hit.body, dmg, hit.endpos);
  else if (hit.fraction < 1 && hit.mat !== 'sky')
    game.emit({ t: 'bullet', pos: hit.endpos, normal: hit.normal, mat: hit.mat });
  return hit;
}

export function hitBody(game: Game, body: Corpse, amount: number, point: Vec): void {
  body.health -= amount;
  game.emit({ t: 'blood', pos: point, p: game.player(body.owner)!, n: 1 });
  // A corpse at -10 that takes 30 stands at -40 and bursts. It stays in the list, but `shotTrace`
  // passes over it from then on.
  if (body.health > gibHealth || body.gibbed) return;
  body.gibbed = true;
  game.emit({ t: 'gib', pos: body.pos });
}

// ── What flies ──

interface Launch extends Pick<Missile, 'kind' | 'vel' | 'dmg' | 'splash' | 'radius' | 'mod'> {
  start: Vec;
}

export function missile(game: Game, p: Player, { start, ...launch }: Launch): Missile {
  const [x, y, z] = p.ps.origin;
  // The way from the eye to the muzzle is checked first, since a muzzle can poke through a wall he
  // stands against. If something is in between, the missile starts one unit short of it, measured
  // back along its flight.
  const way = shotTrace(game, [x, y, z + p.ps.viewheight], start, p);
  const pos = way.fraction < 1 ? vma(way.endpos, -1, vnorm(launch.vel)) : start;
  // Position and velocity are copied, because `fly` changes a grenade's velocity in place and the
  // caller's vector must not change with it.
  const made: Missile = {
    ...launch,
    id: game.nextId++,
    owner: p.id,
    ownerRef: p,
    pos: [...pos],
    vel: [...launch.vel],
    born: game.time,
    quad: p.powerups.quad > game.time,
    resting: false,
  };
  game.projectiles.push(made);
  return made;
}

const grenadeTime = 2.5;
const longestFlight = 12;

export function stepMissiles(game: Game): void {
  // A copy is walked, so a missile launched during the loop waits for the next call.
  for (const m of [...game.projectiles]) {
    const age = game.time - m.born;
    // Age is tested before `resting`, so a grenade that lies still goes off as well.
    if (m.kind === 'grenade' ? age > grenadeTime : age > longestFlight) explode(game, m);
    else if (!m.resting) fly(game, m);
  }
}

function fly(game: Game, m: Missile): void {
  if (m.kind === 'grenade') m.vel[2] -= 800 * TICK;
  // The owner is left out of the trace and cannot be struck directly by his own missile; its
  // splash can still reach him.
  const hit = shotTrace(game, m.pos, vma(m.pos, TICK, m.vel), m.ownerRef);
  m.pos = hit.endpos;
  if (hit.fraction === 1) return;
  // What flies into the sky vanishes without an explosion.
  if (hit.mat === 'sky') {
    game.projectiles = game.projectiles.filter((one) => one !== m);
    return;
  }
  // Only a grenade survives contact, and only with a wall or a corpse; a living player sets it
  // off.
  if (m.kind !== 'grenade' || hit.player) {
    explode(game, m, hit.player, hit.normal, hit.mat, hit.body);
    return;
  }
  // The speed into the surface is turned round and all of it damped: a grenade falling at 200 onto
  // a level floor has `into` -200, is mirrored to +200 and leaves at 124.
  const into = m.vel[0] * hit.normal[0] + m.vel[1] * hit.normal[1] + m.vel[2] * hit.normal[2];
  m.vel = vscale(vma(m.vel, -2 * into, hit.normal), 0.62);
  // Half a unit off the surface, so that the next trace does not begin on it.
  m.pos = vma(m.pos, 0.5, hit.normal);
  if (Math.abs(into) > 60) game.emit({ t: 'bounce', pos: m.pos });
  // Steep walls cannot hold a grenade. Once resting, it is no longer moved, so gravity does not
  // wake it again.
  if (hit.normal[2] > 0.2 && vlen(m.vel) < 45) m.resting = true;
}

export function explode(game: Game, m: Missile, hitPlayer?: Player, normal: Vec = [0, 0, 1], mat = '', body?: Corpse) {
  game.projectiles = game.projectiles.filter((one) => one !== m);
  // Looked up by id. If nobody is found, the blast still hurts, but without an attacker and
  // without counting hits.
  const owner = game.player(m.owner);
  if (hitPlayer) {
    if (owner) owner.stats.hits[game.wpOfKind(m.kind)]!++;
    if (owner && m.kind === 'rocket' && !hitPlayer.ps.onGround) praise(game, owner, 'midair');
    damage(game, hitPlayer, { attacker: owner, dir: vnorm(m.vel), point: m.pos, amount: m.dmg, mod: m.mod });
    game.emit({ t: 'blood', pos: m.pos, p: hitPlayer, n: 2 });
  } else if (body) hitBody(game, body, m.dmg, m.pos);
  // On a wall or corpse the centre moves one unit outwards, so that the sight lines in `canDamage`
  // do not start in the surface.
  const point = hitPlayer ? m.pos : vma(m.pos, 1, normal);
  // Whoever was hit directly is left out of the splash and so is not hurt twice by one missile.
  radiusDamage(game, point, owner, { damage: m.splash, radius: m.radius, ignore: hitPlayer, mod: `${m.mod}_splash` });
  game.emit({ t: 'explode', kind: m.kind, pos: point, normal, mat, quad: m.quad, direct: hitPlayer !== undefined });
}

/** A pillar saves whoever stands wholly behind it. */
export function canDamage({ world }: Game, targetPos: Vec, origin: Vec): boolean {
  const [x, y, z] = targetPos;
  const corners: Vec[] = [
    targetPos,
    [x + 15, y + 15, z],
    [x + 15, y - 15, z],
    [x - 15, y + 15, z],
    [x - 15, y - 15, z],
  ];
  // One free line to the middle or to any of the four points around it is enough for the blast to
  // count.
  return corners.some((corner) => world.sees(origin, corner, MASK_SHOT));
}

interface Blast {
  damage: number;
  radius: number;
  ignore?: Player | undefined;
  mod: string;
}
export function radiusDamage(game: Game, point: Vec, attacker: Player | undefined, blast: Blast): void {
  for (const target of game.players) {
    if (target === blast.ignore || !target.alive) continue;
    const { origin, mins, maxs } = target.ps;
    // Distance is taken to the nearest point of the box, not to its middle, so a blast touching
    // the feet has its full strength.
    const nearest = origin.map((at, axis) => clamp(point[axis]!, at + mins[axis]!, at + maxs[axis]!)) as Vec;
    const distance = vdist(nearest, point);
    if (distance >= blast.radius || !canDamage(game, origin, point)) continue;
    // Falls off evenly towards the edge: 100 damage with radius 120 at distance 30 gives 75. The
    // test above keeps the factor over zero.
    const amount = blast.damage * (1 - distance / blast.radius);
    // From a little below, so that it lifts.
    const dir = vnorm(vadd(vsub(origin, point), [0, 0, 24]));
    damage(game, target, { attacker, dir, point, amount, mod: blast.mod });
  }
}

// ── What it does ──

export function damage(game: Game, target: Player, { attacker, dir, amount, flags = {}, mod }: Blow): void {
  const { time } = game;
  if (!target.alive || game.state === 'over') return;
  const isOwn = attacker === target;
  // The push comes before any protection and before halving, so team mates and wearers of a
  // battlesuit are still thrown, and a player's own blast lifts him with full force.
  if (dir && !flags.noKnock) push(target, dir, amount);
  if (attacker && !isOwn && game.sameTeam(attacker, target) && !flags.noProtect) return;
  if (!flags.noProtect) {
    if (game.god && target === game.local) return;
    if (target.powerups.battlesuit > time) {
      game.emit({ t: 'battlesuit', p: target });
      // The suit stops splash and falls altogether; other harm is halved.
      if (/_splash$|^falling$/.test(mod)) return;
      amount *= 0.5;
    }
  }
  if (isOwn) amount *= 0.5;
  // At least one point is dealt, however small the share of a distant blast.
  let rest = Math.max(1, Math.round(amount));
  if (!flags.noArmor) {
    // Armour takes two thirds, rounded up, as far as it lasts: of 20 points with armour 50 it
    // takes 14, and health loses 6.
    const kept = Math.min(target.armor, Math.ceil(rest * 0.66));
    target.armor -= kept;
    rest -= kept;
  }
  target.health -= rest;
  target.lastHurt = time;
  // Capped, or one telefrag of 100000 would swamp the statistics.
  target.stats.taken += Math.min(rest, 200);
  if (attacker && !isOwn) {
    // `pusherOf` reads this to credit him if the victim soon ends in lava or a deadly box.
    target.lastAttacker = attacker;
    game.emit({ t: 'hit', p: attacker, victim: target, amount });
  }
  if (target.health <= 0) die(game, target, attacker, mod);
  else {
    game.emit({ t: 'pain', p: target, amount: rest });
    target.ai?.onDamaged(attacker);
  }
}

function push({ ps }: Player, dir: Vec, amount: number): void {
  // 100 points add 500 units per second along `dir`; from 200 points on it stays at 1000.
  const force = Math.min(200, amount);
  ps.velocity = vma(ps.velocity, 5 * force, dir);
  // A running timer is not prolonged. While the flag is set, ground friction is off and
  // acceleration weak, so the push is not braked at once.
  if (ps.pmTime) return;
  ps.pmTime = clamp(force * 2, 50, 200);
  ps.pmFlags |= PMF.TIME_KNOCKBACK;
}

function die(game: Game, p: Player, attacker: Player | undefined, mod: string): void {
  p.alive = p.firing = false;
  p.deaths++;
  p.deadTime = game.time;
  p.deathAnim = game.rng.int(3);
  p.gibbed = p.health <= gibHealth;
  p.ps.dead = true;
  p.wantsRespawn = false;
  p.lastAttacker = attacker;
  // The body copies the time of death, the animation and `gibbed`, so all of these have to be set
  // before this call.
  makeBody(game, p);
  dropBelongings(game, p);
  countFrag(game, p, attacker, mod);
  game.emit({ t: 'death', p, gibbed: p.gibbed });
  if (p.gibbed) game.emit({ t: 'gib', pos: [...p.ps.origin] });
  game.emit({ t: 'frag', victim: p, attacker, mod });
}
