import type { Game } from '../rules/game.ts';
import type { Creature } from '../rules/types.ts';
import { ITEMS } from '../tables/items.ts';
import type { UI } from '../ui.ts';

/** Places in a row: the first answers to the digits, the second to Shift and the digits. */
export const quickRow = 10;

/** All that one knows, drinks and throws: nothing learnt is left out. */
export function quickbarFor(g: Game, c: Creature): string[] {
  const bombs =
    c.look.kind === 'dog' ? [] : Object.keys(ITEMS).filter((id) => ITEMS[id]!.type === 'bomb' && g.count(id) > 0);
  const potion = ['poultice_lesser', 'poultice', 'poultice_great'].find((id) => g.count(id) > 0);
  const mouse = c === g.pc && g.count('mouse_form') > 0 ? ['mouse'] : [];
  return [
    'attack',
    ...mouse,
    ...c.abilities.map((id) => `ab:${id}`),
    ...(potion ? [`item:${potion}`] : []),
    ...bombs.map((id) => `item:${id}`),
  ];
}

export function useSlot(ui: UI, index: number): void {
  const { g } = ui;
  const { leader } = g ?? {};
  const slot = g && leader && quickbarFor(g, leader)[index];
  if (!slot || g.mode !== 'play') return;
  if (slot === 'attack') {
    const foe = g.nearestFoe(leader, 20);
    if (!foe) return;
    g.cmdAttack(leader, foe);
    leader.target = foe.uid;
  } else if (slot === 'mouse') {
    g.setMouse(!leader.mouse);
    ui.toast(leader.mouse ? 'Вы принимаете облик мыши' : 'Вы снова в своём теле', 'plain');
  } else {
    const [kind = '', id = ''] = slot.split(':');
    ui.pointer.aimFor(kind, id);
  }
}
