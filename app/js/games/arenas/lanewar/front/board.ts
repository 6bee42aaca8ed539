/*
 * Carries the player's wishes from keys and pictures to the rules of the game. Without a running
 * game or a player, as when one only watches, the functions that act on the rules do nothing.
 */
import { ability, levelAbility, refusal } from '../rules/abilities.ts';
import { buy as buyItem } from '../rules/economy.ts';
import { glyph } from '../rules/objectives.ts';
import { order } from '../rules/orders.ts';
import type { UI } from '../ui.ts';
import { beginTarget } from './hands.ts';

/** A key or a picture of an ability. */
export function press(ui: UI, slot: number): void {
  const { g, player } = ui;
  if (!g || !player || player.dead) return;
  const reason = refusal(player, slot);
  if (reason) {
    // A passive ability cannot be cast, so pressing it is ignored without a message.
    if (ability(player, slot).tgt !== 'passive') ui.refuse(reason);
    return;
  }
  if (ability(player, slot).tgt === 'none')
    order(g, player, { type: 'cast', slot, x: player.x, y: player.y, target: player });
  else beginTarget(ui, 'ability', slot);
}

export function learn(ui: UI, slot: number): void {
  const { g, player, lesson } = ui;
  // Without a lesson the answer is undefined, which passes; only a plain false from the lesson
  // forbids learning.
  if (g && player && lesson?.mayLearn(slot) !== false) levelAbility(g, player, slot);
}

export function buy(ui: UI, id: string): void {
  const { g, player } = ui;
  if (g && player) buyItem(g, player, id);
}

export function buyNext(ui: UI): void {
  // Runs the action of the drawn button, and does nothing while that button is not on the screen.
  const region = ui.R.blocks.regions.find(({ id }) => id === 'nextBuy');
  region?.act?.();
}

export function useGlyph(ui: UI): void {
  const { g, player } = ui;
  if (g && player && !glyph(g, player.team)) ui.refuse('cooldown');
}
