/*
 * Shows what the character owns, with the details of one chosen item and the button that uses it.
 * `chosen` lives as long as the panel; the rest is read from the character at each `draw`. A deed
 * changes the character first, then the HUD and the panel are drawn again, so labels such as take
 * and put away follow the new state.
 */
import { ITEMS_DB } from '../rules/items.ts';
import { say } from '../rules/words.ts';
import type { WastrelUI } from '../ui.ts';
import { playerLook } from '../view/figures/cast.ts';
import { itemPicture, standingPicture } from '../view/items.ts';
import { button, make, redraw } from './make.ts';

/**
 * The grid is sorted by position in this list; a kind missing from it would get -1 and come first.
 */
const order = ['weapon', 'ammunition', 'clothes', 'aid', 'thing'];

export function inventory(ui: WastrelUI): HTMLElement {
  const { char, combat } = ui;
  let chosen = char.weapon;
  const who = make('div', 'wa-who');
  const grid = make('div', 'wa-items');
  const about = make('div', 'wa-about');

  // Ammunition, plain things and fists have no deed and so get no button. Taking and putting away
  // both go through the same `equip` call; only the label differs.
  const deedOf = (id: string): [string, () => void] | undefined => {
    const { kind } = ITEMS_DB[id]!;
    if (kind === 'weapon' && id !== 'fists')
      return [char.weapon === id ? 'Убрать' : 'Взять в руку', () => char.equip(id)];
    if (kind === 'clothes') return [char.clothes === id ? 'Снять' : 'Надеть', () => char.equip(id)];
    if (kind === 'aid') return [combat.inCombat ? 'Использовать (2 ОД)' : 'Использовать', () => combat.useAid(id)];
    return undefined;
  };
  const factsOf = (id: string): string => {
    const { damage, cost, reach, armour, padding, cures } = ITEMS_DB[id]!;
    // Facts that do not apply are falsy and get filtered out. Armour is compared with undefined so
    // that a value of 0 is still shown. A reach of 1.5 reads as close up, one of 6.5 as up to 6
    // tiles.
    const facts = [
      damage && say`Урон ${damage.join('–')}`,
      cost && say`${cost} ОД`,
      reach && (reach < 2 ? say('вплотную') : say`до ${Math.floor(reach)} клеток`),
      armour !== undefined && say`Броня +${armour}`,
      padding && say`смягчает ${padding}`,
      cures && say('снимает яд'),
    ];
    return facts.filter(Boolean).join(', ');
  };

  const draw = () => {
    who.replaceChildren(
      standingPicture(playerLook(char)),
      make('b', '', char.name),
      say`${char.hp} / ${char.maxHp} ОЗ`,
    );
    const owned = Object.keys(char.items).sort(
      (one, other) => order.indexOf(ITEMS_DB[one]!.kind) - order.indexOf(ITEMS_DB[other]!.kind),
    );
    // The chosen item may be gone, for instance after the last dose was used; the choice then
    // falls to the first owned item, or to fists when the pack is empty.
    if (!owned.includes(chosen)) chosen = owned[0] ?? 'fists';
    redraw(
      grid,
      ...owned.map((id) => {
        const cell = button(itemPicture(id), () => choose(id), 'wa-item');
        cell.title = say(ITEMS_DB[id]!.name);
        cell.classList.toggle('is-pressed', id === chosen);
        cell.classList.toggle('is-worn', id === char.weapon || id === char.clothes);
        if (char.count(id) > 1) cell.append(make('i', '', `${char.count(id)}`));
        cell.addEventListener('dblclick', () => act(id));
        return cell;
      }),
    );
    const deed = deedOf(chosen);
    redraw(
      about,
      make('b', '', ITEMS_DB[chosen]!.name),
      make('p', '', ITEMS_DB[chosen]!.about),
      make('p', 'wa-facts', factsOf(chosen)),
      ...(deed ? [button(deed[0], () => act(chosen))] : []),
    );
  };
  const choose = (id: string) => {
    // Besides saving work, this keeps the cell in place between the two clicks of a double click
    // on the chosen item, since `draw` replaces the cells.
    if (id === chosen) return;
    chosen = id;
    ui.audio.playUI('click');
    draw();
  };
  const act = (id: string) => {
    // The deed is looked up again at the click, so it acts on the present state. A double click on
    // an item without one does nothing but click and redraw.
    deedOf(id)?.[1]();
    ui.audio.playUI('click');
    ui.updateHUD();
    draw();
  };
  draw();
  return make('div', 'wa-inventory', who, make('div', 'wa-pack', grid, about));
}
