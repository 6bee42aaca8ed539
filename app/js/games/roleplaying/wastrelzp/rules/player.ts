/*
 * Turns one step's input into the player's attacks and movement, and runs radiation and slow
 * healing over time. For the hands, a changed or freshly drawn weapon first adds cooldown; then
 * come reloading, the trigger rules and the attack. Movement settles velocity and action points
 * before moveBody is called. Healing draws on the healOver and radOver pools that using items
 * fills, while outdoor doses add up in rads until 1000 kills.
 */
import { BLAST } from '../land/sites.ts';
import { attack, canAttack, reload } from './combat.ts';
import { approach, DRAW_COOL, SWAP_COOL } from './core.ts';
import type { Game } from './game.ts';
import { addRads, applyRadSickness, handleDeath } from './harm.ts';
import { discover } from './quests.ts';
import type { Input } from './records.ts';
import { moveBody, onGround, waterSwim } from './walk.ts';

/** What the player's hands do in one step. */
export function playerActions(game: Game, input: Input): void {
  const { player } = game;
  if (!player || player.dead) return;
  const entry = player.equip.weapon ?? null;
  if (entry !== player.wieldEntry) {
    // undefined means no weapon was ever noted, while null means empty hands, so the first look
    // costs no swap delay.
    const isFirst = player.wieldEntry === undefined;
    if (!isFirst && !player.quickSwap && !player.sheet.has('quickSwap')) player.cool = Math.max(player.cool, SWAP_COOL);
    player.wieldEntry = entry;
  }
  // The press that draws the weapon does nothing more: the step ends here either way.
  if (player.holstered) {
    if (input.fire || input.reload || input.aimPressed) {
      player.holstered = false;
      player.cool = Math.max(player.cool, DRAW_COOL);
    }
    return;
  }
  if (input.reload) reload(game, player);
  const weapon = player.weapon();
  // These need a fresh press for each attack. A melee swing may begin with the button already
  // held, but after it lastSwingHeld asks for a new press until the button is let go.
  const wantsPress =
    weapon.thrown ||
    weapon.mine ||
    (weapon.wtype === 'melee' && player.lastSwingHeld) ||
    (!weapon.auto && !!weapon.mag);
  if (!input.fire) {
    player.lastSwingHeld = false;
    return;
  }
  if (wantsPress && !input.firePressed) return;
  // Pressing fire with nothing loaded starts a reload; dry is sent only if that can't begin.
  if (weapon.mag && (player.equip.weapon?.loaded ?? 0) <= 0 && input.firePressed && player.reloading <= 0) {
    if (!reload(game, player)) game.ev.emit('dry', { a: player });
    return;
  }
  if (!canAttack(player) || player.swim) return;
  const done = attack(game, player, {
    aim: !!input.aim,
    ...(input.origin && { origin: input.origin }),
    ...(input.dir && { dir: input.dir }),
    ...(input.muzzle && { muzzle: input.muzzle }),
  });
  if (!done) return;
  player.lastSwingHeld = weapon.wtype === 'melee';
  game.ev.emit('playerAttack', { wd: weapon });
}

export const speeds = { sneak: 1.9, walk: 4.4, sprint: 5.72 };

export function playerMove(game: Game, input: Input, dt: number): void {
  const { player } = game;
  if (player.dead) return;
  player.yaw = input.yaw;
  player.pitch = input.pitch;
  player.sneak = !!input.sneak && !player.swim;
  const [right, forward] = input.move;
  // Keeps diagonals from being faster: 1 and 1 are divided by 1.41. A half push of 0.5 is divided
  // by 1 and stays slow.
  const length = Math.max(1, Math.hypot(right, forward));
  const { sheet } = player;
  const isHeavy = player.weight(game.hardcore) > sheet.carry;
  const isSprinting = !!input.sprint && forward > 0 && !player.sneak && player.ap > 1 && !isHeavy && !input.aim;
  let speed = player.sneak ? speeds.sneak : isSprinting ? speeds.sprint : speeds.walk;
  if (sheet.has('runner')) speed *= 1.1;
  // Hindrances multiply: overloaded and with a hurt leg, walking falls to 4.4 × 0.4 × 0.65, about
  // 1.14. Two hurt legs cost no more than one.
  if (isHeavy) speed *= 0.4;
  if (player.crippled.rleg || player.crippled.lleg) speed *= 0.65;
  if (input.aim) speed *= 0.55;
  if (player.swim) speed *= 0.5;
  const [c, s] = [Math.cos(player.yaw), Math.sin(player.yaw)];
  const wanted = [((right * c + forward * s) / length) * speed, ((right * s - forward * c) / length) * speed] as const;
  const isStanding = onGround(game, player) || player.swim;
  const grip = isStanding ? 34 : 6;
  player.vx = approach(player.vx, wanted[0], grip * dt);
  player.vz = approach(player.vz, wanted[1], grip * dt);
  if (input.jump && isStanding && !player.swim && player.ap >= 6) {
    player.vy = 4.9;
    player.ap -= 6;
  }
  const isMoving = Math.hypot(right, forward) > 0.1;
  // Action points a second: sprinting spends 13, reloading slows recovery to 4, and otherwise 11
  // come back.
  const calm = isSprinting && isMoving ? -13 : player.reloading > 0 ? 4 : 11;
  player.ap = Math.min(sheet.apMax, Math.max(0, player.ap + calm * dt));
  moveBody(game, player, dt);
}

/** How far from the middle of the crater the ground still ticks. */
const hot = 75;
/** What a second costs here: the river glows, and so does the place of the blast. */
function doseAt({ player, cell }: Game): number {
  if (!cell.exterior) return 0;
  const away = Math.hypot(player.x - BLAST[0], player.z - BLAST[1]);
  // Swimming outdoors costs 2 anywhere. The blast adds 6 at its middle, about 2.1 halfway out at
  // 37.5, and nothing from 75 on.
  return (player.swim ? 2 : 0) + (away < hot ? 6 * (1 - away / hot) ** 1.5 : 0);
}

export function stepPlayerState(game: Game, dt: number): void {
  const { player } = game;
  if (!player || player.dead) return;
  const dose = doseAt(game);
  if (dose > 0) {
    // Time gathers only where there is a dose. Once it passes a second, the dose of the spot where
    // the player is at that moment is charged in one go.
    player.radT += dt;
    if (player.radT > 1) {
      player.radT = 0;
      addRads(game, player, dose);
      if (!player.swim && !game.flags.craterTold) {
        game.flags.craterTold = true;
        game.msg('Счётчик «Пионера» застрекотал. Давно его никто так не радовал.', 'warn');
      }
    }
  }
  if (player.rads < 1000) return;
  player.applyDamage(9999, { rads: true, pierce: 999 });
  if (player.dead) handleDeath(game, player, { rads: true });
}

export function stepHealing({ player, hardcore }: Game, dt: number): void {
  if (player.dead) return;
  if (player.healOver > 0) {
    // The smaller value keeps the last step from paying out more than the pool holds.
    const n = Math.min(player.healOver, player.healRate * (hardcore ? 0.35 : 1) * dt);
    player.heal(n);
    player.healOver -= n;
  }
  if (player.radOver > 0) {
    const n = Math.min(player.radOver, player.radRate * dt);
    player.rads = Math.max(0, player.rads - n);
    player.radOver -= n;
    applyRadSickness(player);
  }
}

export function debugTeleport(game: Game, x: number, z: number): void {
  // The change of cell must come first, since cell is read from game just below.
  if (!game.cell.exterior) game.enterCell('ext');
  const { player, cell } = game;
  Object.assign(player, { x, z, vx: 0, vy: 0, vz: 0 });
  player.y = cell.cw.groundAt(x, z, 300);
  player.y = waterSwim(game, player) ?? player.y;
  for (const place of game.locations)
    if (Math.hypot(place.x - x, place.z - z) <= (place.r ?? 40)) discover(game, place.id, true);
}
