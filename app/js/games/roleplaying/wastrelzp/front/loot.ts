/*
 * Shows a two-column page for moving things between the player and a box or another actor. Clicks
 * on the left take, clicks on the right put back, and both then redraw from the inventories as
 * they are now. A body can be emptied but not filled.
 */
import { make } from '#lib/make.ts';
import { Actor } from '../rules/actor.ts';
import { putToObject, rummage, takeFromObject } from '../rules/objects.ts';
import type { WorldObject } from '../rules/records.ts';
import { item } from '../tables/items.ts';
import type { UI } from '../ui.ts';
import type { OpenPage } from './pages.ts';
import { layOut, row } from './trade.ts';

/** What lies in a box or in somebody's pockets. */
export function openLoot(ui: UI, from: WorldObject | Actor, name: string): void {
  const game = ui.game!;
  const isBody = from instanceof Actor;
  // Comes before the first drawing, so that whatever this does to the box is already in the lists.
  if (!isBody) rummage(game, from);
  const el = ui.pages.make(
    'zp-trade',
    '<h2></h2><div class="zp-two"><section></section><section></section></div><div class="zp-row"></div>',
  );
  el.querySelector('h2')!.textContent = name;
  const panel: OpenPage = {
    el,
    key(code) {
      // The answer tells whether the key was used here.
      if (code === 'KeyE') ui.pages.close(panel);
      if (code === 'KeyR') takeAll();
      return code === 'KeyE' || code === 'KeyR';
    },
  };
  const [left, right] = [...el.querySelectorAll('section')] as [HTMLElement, HTMLElement];
  const takeAll = () => {
    // Loops over a copy, so that taking entries out of the list can't make the loop skip any.
    for (const entry of [...(from.inv ?? [])]) takeFromObject(game, from, entry);
    ui.pages.close(panel);
  };
  const draw = () => layOut(el, lists);
  const lists = () => {
    const list = from.inv ?? [];
    left.replaceChildren(
      make('h3', '', list.length > 0 ? 'Там' : 'Там пусто. Кто-то был быстрее'),
      ...list.map((entry) =>
        row(entry, '', (isAll) => {
          // Small stacks go at once: 5 pieces move together, while of 6 or more a plain click
          // takes one.
          takeFromObject(game, from, entry, isAll || entry.n < 6 ? entry.n : 1);
          draw();
        }),
      ),
    );
    right.replaceChildren(
      make('h3', '', `У вас: ${Math.round(game.player.weight(game.hardcore))} из ${game.player.sheet.carry} кг`),
      ...(isBody
        ? []
        : game.player.inv
            .filter(({ id }) => !item(id)?.currency)
            .map((entry) =>
              row(
                entry,
                '',
                (isAll) => {
                  putToObject(game, from, entry, isAll ? entry.n : 1);
                  draw();
                },
                { isWorn: Object.values(game.player.equip).includes(entry) },
              ),
            )),
    );
  };
  const button = (text: string, act: () => void) => {
    const one = make('button', 'zp-btn', text);
    one.type = 'button';
    one.addEventListener('click', act);
    return one;
  };
  el.querySelector('.zp-row')!.append(
    button('Забрать всё (R)', takeAll),
    button('Закрыть (E)', () => ui.pages.close(panel)),
  );
  draw();
  ui.pages.open(panel);
}
