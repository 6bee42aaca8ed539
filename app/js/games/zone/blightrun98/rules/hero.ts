/*
 * Places the player's eyes and settles what harm does to him. `hurtPlayer` weighs a blow against
 * what is worn, takes it from health and suit, and calls `killPlayer` when nothing is left.
 */
import { yawTo } from '#kits/games/minds.ts';
import { clamp } from '#lib/numbers.ts';
import { inSlot, worn } from './bag.ts';
import type { Game } from './game.ts';
import type { Effects } from './items.ts';
import type { Player } from './records.ts';

/** Where the eyes are. With +z ahead, the right hand lies at −x. */
export function eye({ x, y, z, yaw, lean, crouch, dead }: Player): [number, number, number] {
  // Standing eyes are at 1.66, fully crouched at 1.04. Leaning fully lowers them by 0.07 and moves
  // them half a metre aside.
  const height = dead ? 0.35 : 1.66 - 0.62 * crouch - Math.abs(lean) * 0.07;
  return [x - Math.cos(yaw) * lean * 0.5, y + height, z + Math.sin(yaw) * lean * 0.5];
}

/**
 * From the kind of harm to the shield that counts against it. Kinds that are not listed, such as a
 * fall, meet no shield.
 */
const shields: Readonly<Record<string, keyof Effects>> = {
  bullet: 'bullet',
  blast: 'bullet',
  bite: 'bite',
  shock: 'shock',
  burn: 'burn',
  acid: 'acid',
};

export function hurtPlayer(game: Game, dmg: number, type: string, from?: { x: number; z: number }, bleed = 0): void {
  const { player, sk } = game;
  if (player.dead) return;
  // At most 85% is kept off, and a negative shield makes things worse. With a shield of 0.3, 40
  // damage becomes 28 before the skill's factor, which falls and water do without.
  const shield = shields[type] ? clamp(worn(game)[shields[type]!], -0.5, 0.85) : 0;
  const hurt = dmg * (1 - shield) * (type === 'fall' || type === 'water' ? 1 : sk.hurt);
  const suit = inSlot(game, 'suit');
  if (suit?.cond !== undefined && shield > 0) suit.cond = Math.max(0.05, suit.cond - hurt * 0.0008);
  // An invulnerable player loses no health, yet his suit still wears and the hurt is still
  // announced.
  if (!game.invulnerable) {
    player.hp -= hurt;
    player.bleed = Math.min(4, player.bleed + bleed * (1 - shield) * sk.hurt);
  }
  player.hurtT = 0.35;
  if (hurt > 1) game.emit({ t: 'hurt', dmg: hurt, type, dir: from && yawTo(player, from) });
  if (hurt > 4) game.sound('pain');
  if (player.hp <= 0) killPlayer(game);
}

export function killPlayer(game: Game): void {
  if (game.player.dead || game.invulnerable) return;
  Object.assign(game.player, { dead: true, hp: 0, aim: 0, lean: 0 });
  game.focus = null;
  game.sound('death');
}
