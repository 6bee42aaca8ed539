/*
 * Runs the weapon in hand as a short animation that attacks on certain frames. weaponFrame is 0 at
 * rest and 1 to 4 in action; weaponTic counts weaponTics down and moves on, and showWeapon attacks
 * on the frames listed in def.shots. Guns spend ammo, make noise and weaken with distance, while
 * the knife does none of this.
 */
import { PLAYER } from '../data/constants.ts';
import { WEAPONS, type Weapon } from '../data/things.ts';
import { damageActor } from './actors.ts';
import { tileDistance } from './attacks.ts';
import type { Game } from './game.ts';
import type { Actor, Input } from './records.ts';
import { lineClear } from './sight.ts';

// What the player holds, and whom it hits.

export function weaponTic(game: Game, { fire = false, weapon }: Input): void {
  if (weapon !== undefined && game.weapons[weapon]) {
    // The choice is stored at once, but the weapon in hand changes only at rest; during a shot,
    // restWeapon takes it up at the end.
    game.chosen = weapon;
    if (game.weaponFrame === 0) takeUpWeapon(game);
  }
  const isPressed = fire && !game.firePressed;
  // Stored before the early returns, or a held trigger would count as a fresh press later.
  game.firePressed = fire;
  const def = WEAPONS[game.weapon]!;
  if (game.weaponFrame === 0) {
    if (isPressed || (fire && def.repeat > 0)) showWeapon(game, def, 1);
    return;
  }
  if (--game.weaponTics > 0) return;
  if (game.weaponFrame < 4) showWeapon(game, def, game.weaponFrame + 1);
  else if (fire && def.repeat > 0 && hasAmmo(game)) showWeapon(game, def, def.repeat);
  else restWeapon(game);
}

function restWeapon(game: Game): void {
  game.weaponFrame = 0;
  takeUpWeapon(game);
}

function hasAmmo(game: Game): boolean {
  return game.ammo > 0 || game.infiniteAmmo;
}

/** The chosen weapon, or the knife when there is nothing to shoot with. */
export function takeUpWeapon(game: Game): void {
  game.weapon = hasAmmo(game) ? game.chosen : 0;
}

function showWeapon(game: Game, def: Weapon, frame: number): void {
  game.weaponFrame = frame;
  game.weaponTics = def.pace[frame - 1]!;
  if (!def.shots.includes(frame)) return;
  if (def.id === 'knife') knifeAttack(game, def);
  else if (hasAmmo(game)) {
    if (!game.infiniteAmmo) game.ammo--;
    gunAttack(game, def);
  }
}

function knifeAttack(game: Game, def: Weapon): void {
  game.snd(def.snd);
  const target = findTarget(game, PLAYER.knifeReach);
  if (target) damageActor(game, target.actor, game.rand() >> 4);
}

function gunAttack(game: Game, def: Weapon): void {
  game.snd(def.snd);
  game.madenoise = true;
  const actor = findTarget(game, 64)?.actor;
  if (!actor) return;
  // From 4 tiles on, a first roll decides whether the shot hits: rand() / 12 comes to 21 at most,
  // so at 10 tiles a roll of 120 or more hits, and beyond 21 none does.
  const dist = tileDistance(game, actor);
  if (dist < 2) damageActor(game, actor, game.rand() >> 2);
  else if (dist < 4) damageActor(game, actor, Math.floor(game.rand() / 6));
  else if (Math.floor(game.rand() / 12) >= dist) damageActor(game, actor, Math.floor(game.rand() / 6));
}

/** The nearest enemy in the widening cone of the aim, with a clear line to it. */
function findTarget(game: Game, maxDist: number): { actor: Actor; fwd: number } | undefined {
  const cos = Math.cos(game.angle);
  const sin = Math.sin(game.angle);
  let best: { actor: Actor; fwd: number } | undefined;
  for (const actor of game.actors) {
    if (actor.state === 'dead' || actor.state === 'die' || actor.def.invulnerable) continue;
    const dx = actor.x - game.px;
    const dy = actor.y - game.py;
    // The offset turned into the view: fwd is the depth along the aim, side the distance from it.
    const fwd = dx * cos + dy * sin;
    const side = -dx * sin + dy * cos;
    if (fwd <= 0.05 || fwd > maxDist || Math.abs(side) > fwd * PLAYER.aimTan + 0.18) continue;
    // Compared before lineClear, so that the grid is walked only for an actor that would be the
    // new nearest.
    if (best && fwd >= best.fwd) continue;
    if (lineClear(game, game.px, game.py, actor.x, actor.y)) best = { actor, fwd };
  }
  return best;
}
