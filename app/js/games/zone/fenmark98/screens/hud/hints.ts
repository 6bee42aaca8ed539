/*
 * Picks the key prompts that fit the present state of the game, keeping nothing between calls. The
 * order of the checks is the order of urgency, and the HUD shows just the first two, so moving a
 * check changes what the player gets to see.
 */
import { countItem, hasItem, inSlot, weaponStats } from '../../rules/bag.ts';
import { away } from '../../rules/clock.ts';
import type { Game } from '../../rules/game.ts';
import { activeWeapon } from '../../rules/hands.ts';
import { isStalked } from '../../rules/stalking.ts';
import type { Action } from '../front/controls.ts';

/** What would help just now, the most urgent first. */
export function hintsFor(game: Game, torch: boolean): [Action, string][] {
  const { player } = game;
  const hints: [Action, string][] = [];
  if (!torch && isStalked(game)) hints.push(['torch', 'Фонарь на дыхание']);
  const item = activeWeapon(game);
  // Bleeding counts even while healing runs; low health does not.
  const isHurt = player.bleed > 0.5 || (player.hp < 50 && player.healT <= 0);
  if (isHurt && ['bandage', 'medkit', 'medkit_army', 'medkit_lab'].some((id) => hasItem(game, id)))
    hints.push(['heal', 'Перевязаться']);
  if (item && player.reloadFor === null) {
    const { mag, melee } = weaponStats(item);
    // With a magazine of 30 the limit is 10.5, so the prompt starts at 10 rounds.
    const isEmpty = !melee && (item.mag ?? 0) <= mag * 0.35;
    if (isEmpty && countItem(game, `ammo_${item.ammoType}`) > 0) hints.push(['reload', 'Перезарядить']);
  }
  const isNearTrap = game.anomalies.some((one) => away(one, player) < one.r + 7);
  // The lesson ends once 12 bolts are counted.
  if (isNearTrap && game.stats.bolts < 12) hints.push(['bolt', 'Бросить болт']);
  if (isNearTrap && !player.detectorOut && inSlot(game, 'detector')) hints.push(['detector', 'Достать детектор']);
  const isFoe = game.near.some((one) => !one.dead && one.target === 'player' && away(one, player) < 40);
  if (isFoe && player.active === 'none')
    hints.push([player.slots.rifle === null ? 'pistol' : 'rifle', 'Достать оружие']);
  // Shown for the first 10 seconds of each minute, so it reminds without staying.
  if (!torch && game.daylight() < 0.12 && game.realTime % 60 < 10) hints.push(['torch', 'Включить фонарь']);
  if (player.food < 15 && game.realTime % 40 < 8) hints.push(['bag', 'Пора поесть']);
  return hints;
}
