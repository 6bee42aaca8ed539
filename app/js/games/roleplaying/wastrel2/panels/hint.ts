/*
 * Works out the hint for the tile under the pointer: the chance to hit while attacking, else the
 * length of the way during the player's turn, else the plain description.
 */
import type { Place } from '#lib/cells.ts';
import { say } from '../rules/words.ts';
import type { WastrelUI } from '../ui.ts';

/** What lies on a tile, what a click there would do, and the way it would lead. */
export function hintFor(ui: WastrelUI, { x, y }: Place): { text: string; route: readonly Place[] } {
  const { combat, temple, journey, char } = ui;
  const described = journey.describe(x, y) ?? '';
  const enemy = temple.getEnemyAt(x, y);
  if (enemy && !enemy.isDead && ui.isAttacking) {
    const chance = combat.chanceToHit(enemy);
    return {
      text: `${described} ${chance === undefined ? say('Не достать.') : say`Попадание ${chance} %.`}`,
      route: [],
    };
  }
  const isStep = combat.inCombat && combat.turn === 'player' && temple.isWalkable(x, y);
  const route = isStep ? (combat.routeTo(x, y) ?? []) : [];
  if (!route.length) return { text: described, route };
  // A step costs one action point, so a way of 5 with 4 points left is reported as too far and its
  // route is withheld.
  const isTooFar = route.length > char.ap;
  return { text: say`Шагов: ${route.length}${isTooFar ? ', не хватает ОД' : ''}`, route: isTooFar ? [] : route };
}
