/*
 * Gives the player's point and direction of view and carries out what wounds do to him. Damage
 * passes from the skill factor through the statistics and health to the events shown, and at zero
 * health on to death, which fails the mission.
 */
import { yawTo } from '#kits/games/minds.ts';
import type { Game } from './game.ts';
import type { Player } from './records.ts';

/** Where the eyes are. With +z ahead, the right hand lies at −x. */
export function eye({ x, y, z, yaw, lean, crouch, dead }: Player): [number, number, number] {
  // Standing gives 1.62 above the feet, fully crouched 1.02.
  const height = dead ? 0.35 : 1.62 - 0.6 * crouch - Math.abs(lean) * 0.06;
  return [x - Math.cos(yaw) * lean * 0.5, y + height, z + Math.sin(yaw) * lean * 0.5];
}

export function forward({ yaw, pitch }: { yaw: number; pitch: number }): [number, number, number] {
  return [Math.sin(yaw) * Math.cos(pitch), Math.sin(pitch), Math.cos(yaw) * Math.cos(pitch)];
}

// ── Wounds ──

export function hurtPlayer(
  game: Game,
  dmg: number,
  type: string,
  from?: { x?: number; z?: number },
  dir?: number,
): void {
  const { player, stats, sk } = game;
  if (player.dead || game.done) return;
  // A fall costs the same at any skill.
  const damage = type === 'fall' ? dmg : dmg * sk.dmgIn;
  if (!game.invulnerable) {
    // Counts only health that was there to lose: 30 damage at 10 hp adds 10.
    stats.dmgTaken += Math.max(0, Math.min(player.hp, damage));
    player.hp -= damage;
  }
  player.hurtT = 0.3;
  stats.minHp = Math.max(0, Math.min(stats.minHp, player.hp));
  const hasPlace = from?.x !== undefined && from.z !== undefined;
  // A given direction wins over one worked out from the place.
  const source = dir ?? (hasPlace ? yawTo(player, from as { x: number; z: number }) : undefined);
  game.emit({ t: 'hurt', dmg: damage, dir: source, type });
  if (damage > 4) game.sound('pain', undefined, 0.8);
  if (player.hp <= 0) killPlayer(game);
}

export function killPlayer(game: Game): void {
  game.player.dead = true;
  game.player.hp = 0;
  game.planting = undefined;
  game.fail(true);
}
