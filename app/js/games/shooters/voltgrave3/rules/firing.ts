/*
 * Takes a player's command through changing weapons and shooting. `handleWeapon` settles a change
 * first and calls `fire` only when none is under way and the reload is over; `fire` spends the
 * ammo, sets the next time and hands over to a missile, a beam, bullets or the gauntlet. The state
 * between calls lies on the player: `nextWeapon`, `switchT`, `ready` and `ammo`.
 */
import { axesOf, TICK, vma, vscale } from './core.ts';
import type { Game } from './game.ts';
import { bullet, damage, hitBody, missile, shotTrace } from './harm.ts';
import { bestWeapon } from './items.ts';
import type { Command, Player, Vec } from './records.ts';
import { countRail } from './score.ts';
import { WEAPONS, WP } from './tables.ts';

const switchTime = 0.34;
const quadFactor = 4;

export const eyeOf = ({ ps }: Player): Vec => [ps.origin[0], ps.origin[1], ps.origin[2] + ps.viewheight];

/** Puts one weapon away, takes another, and shoots. */
export function handleWeapon(game: Game, p: Player, { weapon: wanted, attack }: Command): void {
  const { time } = game;
  // Only exactly 0 counts as empty. A negative count passes here and is never lowered in `fire`,
  // so it lasts for ever.
  const isAble = (wp: number) => p.weapons[wp] && (wp === WP.GAUNTLET || p.ammo[wp] !== 0);
  if (wanted && wanted !== p.weapon && isAble(wanted)) p.nextWeapon = wanted;
  // Nothing is fired during a change, but a wish for another weapon is already noted above. Once
  // the time is up the same call goes on and may shoot.
  if (p.switchT > 0) {
    p.firing = false;
    if (time < p.switchT) return;
    p.switchT = 0;
  }
  // Waiting for `ready` keeps a player from cutting a reload short by changing weapons.
  if (p.nextWeapon && time >= p.ready) {
    if (p.nextWeapon !== p.weapon) {
      p.weapon = p.nextWeapon;
      p.switchT = time + switchTime;
      game.emit({ t: 'switch', p });
    }
    p.nextWeapon = 0;
    return;
  }
  p.firing = attack && (p.weapon === WP.GAUNTLET || p.ammo[p.weapon] !== 0);
  // Half a step of tolerance, so that rounding in the summed times does not push a shot to the
  // next step.
  if (!attack || time < p.ready - TICK / 2) return;
  if (!p.firing) {
    game.emit({ t: 'noammo', p });
    p.ready = time + 0.5;
    // The change itself waits until the half second set above has passed.
    p.nextWeapon = bestWeapon(p);
    return;
  }
  fire(game, p);
}

/**
 * A shot less than one step late counts from when it was due: due at 2.00, fired at 2.01 with a
 * reload of 0.05, the next is due at 2.05. After a longer pause it counts from now.
 */
function fire(game: Game, p: Player): void {
  const { time } = game;
  const def = WEAPONS[p.weapon]!;
  const quad = p.powerups.quad > time;
  const factor = quad ? quadFactor : 1;
  const isInstagib = game.mod === 'instagib';
  // Rates are kept over many shots, even when they are no whole number of steps.
  p.ready = (time - p.ready < TICK ? p.ready : time) + def.reload;
  if (p.weapon !== WP.GAUNTLET && p.ammo[p.weapon]! > 0) p.ammo[p.weapon]!--;
  p.lastFired = time;
  const axes = axesOf(p.ps.yaw, p.ps.pitch);
  const eye = eyeOf(p);
  // Only missiles start here, 14 ahead of the eye and 4 below; the other weapons trace from the
  // eye itself.
  const muzzle = vma(vma(eye, 14, axes.fwd), -4, axes.up);
  if (p.weapon === WP.GAUNTLET) {
    cut(game, p, eye, axes.fwd, def.dmg * factor);
    return;
  }
  p.stats.shots[p.weapon]! += 1;
  game.emit({ t: 'fire', p, weapon: p.weapon, quad });
  if (def.kind) {
    const vel = vscale(axes.fwd, def.speed!);
    // Added straight up in the world, whatever the pitch of the view.
    if (def.kind === 'grenade') vel[2] += 170;
    const { kind, mod } = def;
    const force = { dmg: def.dmg * factor, splash: def.splash! * factor, radius: def.radius! };
    missile(game, p, { kind, start: muzzle, vel, ...force, mod });
  } else if (p.weapon === WP.RAILGUN) rail(game, p, eye, axes.fwd, isInstagib ? 1000 : def.dmg * factor);
  else if (p.weapon === WP.LIGHTNING) bolt(game, p, eye, axes.fwd, def.dmg * factor);
  else {
    const before = p.stats.hits[p.weapon]!;
    const { pellets = 1, mod } = def;
    const load = { start: eye, axes, spread: def.spread!, dmg: def.dmg * factor, mod };
    for (let at = 0; at < pellets; at++) bullet(game, p, load);
    // A load of shot counts as one hit, however much of it arrives.
    if (pellets > 1) p.stats.hits[p.weapon] = before + (p.stats.hits[p.weapon]! > before ? 1 : 0);
  }
}

function cut(game: Game, p: Player, eye: Vec, fwd: Vec, amount: number): void {
  const { range } = WEAPONS[WP.GAUNTLET]!;
  const hit = shotTrace(game, eye, vma(eye, range! + 14, fwd), p);
  if (!hit.player) {
    // Takes back the reload that `fire` has just set, so the next step can try again. A miss
    // counts as no shot.
    p.ready = game.time; // It goes on looking for somebody.
    if (hit.body) hitBody(game, hit.body, 4, hit.endpos);
    return;
  }
  p.stats.shots[WP.GAUNTLET]!++;
  p.stats.hits[WP.GAUNTLET]!++;
  game.emit({ t: 'fire', p, weapon: WP.GAUNTLET, quad: false });
  game.emit({ t: 'blood', pos: hit.endpos, p: hit.player, n: 2 });
  damage(game, hit.player, { attacker: p, dir: fwd, point: hit.endpos, amount, mod: 'gauntlet' });
}

/** Goes through everybody on its way. */
function rail(game: Game, p: Player, eye: Vec, fwd: Vec, amount: number): void {
  // The world alone sets the end of the beam; players and bodies are then looked for up to there.
  const end = game.world.trace(eye, vma(eye, 8192, fwd), undefined, undefined, 1);
  const struck = new Set<Player>();
  let from = eye;
  for (let at = 0; at < 4; at++) {
    // Whoever is struck is left out of the next trace, which starts at the hit and would otherwise
    // find him again. Four rounds mean four players at most, and a body ends the search.
    const hit = shotTrace(
      { world: game.world, bodies: game.bodies, players: game.players.filter((one) => !struck.has(one)) },
      from,
      end.endpos,
      p,
    );
    if (!hit.player) {
      if (hit.body) hitBody(game, hit.body, amount, hit.endpos);
      break;
    }
    struck.add(hit.player);
    from = hit.endpos;
    game.emit({ t: 'blood', pos: hit.endpos, p: hit.player, n: 2 });
  }
  game.emit({ t: 'rail', p, from: vma(eye, 10, fwd), to: end.endpos });
  if (end.fraction < 1 && end.mat !== 'sky')
    game.emit({ t: 'bullet', pos: end.endpos, normal: end.normal ?? [0, 0, 1], mat: end.mat });
  // One hit for the shot, however many were struck, so hits cannot outnumber shots.
  if (struck.size > 0) p.stats.hits[WP.RAILGUN]!++;
  // Damage waits until the search is done, so its effects cannot change who is struck.
  for (const target of struck)
    damage(game, target, { attacker: p, dir: fwd, point: target.ps.origin, amount, mod: 'railgun' });
  countRail(game, p, struck.size > 0);
}

function bolt(game: Game, p: Player, eye: Vec, fwd: Vec, amount: number): void {
  const hit = shotTrace(game, eye, vma(eye, WEAPONS[WP.LIGHTNING]!.range!, fwd), p);
  game.emit({ t: 'bolt', p, from: eye, to: hit.endpos });
  if (hit.player) {
    p.stats.hits[WP.LIGHTNING]!++;
    damage(game, hit.player, { attacker: p, dir: fwd, point: hit.endpos, amount, mod: 'lightning' });
    game.emit({ t: 'blood', pos: hit.endpos, p: hit.player, n: 1 });
  } else if (hit.body) hitBody(game, hit.body, amount, hit.endpos);
}
