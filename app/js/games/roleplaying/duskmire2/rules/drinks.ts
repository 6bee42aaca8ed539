import { beltAccept, beltCompact, beltRows, invGrid } from './character.ts';
import { overhead, sfx } from './events.ts';
import { baseOf } from './items.ts';
import { gridOf } from './pack.ts';
import { castTownPortal } from './quests.ts';
import { recalc } from './recalc.ts';
import { imbue } from './services.ts';
import type { Game, Item } from './types.ts';

export function beltPut(game: Game, cell: number): boolean {
  const { char, held } = game;
  if (!held || !beltAccept(baseOf(held))) return false;
  const below = char.belt[cell];
  if (below) {
    char.belt[cell] = held;
    game.held = below;
    return true;
  }
  for (let row = 0; row < beltRows(char); row++) {
    const at = row * 4 + (cell % 4);
    if (char.belt[at]) continue;
    char.belt[at] = held;
    game.held = null;
    sfx(game, 'item_down');
    return true;
  }
  return false;
}

export function drink(game: Game, item: Item): void {
  const { hero } = game;
  const { rejuv, heal, mana } = baseOf(item);
  if (rejuv) {
    hero.hp = Math.min(hero.hpMax, hero.hp + rejuv * hero.hpMax);
    hero.mp = Math.min(hero.mpMax, hero.mp + rejuv * hero.mpMax);
  } else if (heal) hero.pots.push({ hp: heal, dur: 4, t: 4 });
  else if (mana) hero.pots.push({ mp: mana, dur: 3, t: 3 });
  sfx(game, 'potion', hero.x, hero.y);
}

/** A right click: drink, read, put on. */
export function useItem(game: Game, item: Item, where: 'inv' | 'belt' | 'stash'): boolean {
  const base = baseOf(item);
  const { char, hero } = game;
  if (hero.dead) return false;
  const spend = () => {
    if (where === 'belt') {
      char.belt[char.belt.indexOf(item)] = undefined;
      beltCompact(char);
    } else gridOf(game, where).remove(item);
  };
  if (base.type.endsWith('pot')) {
    drink(game, item);
    spend();
    return true;
  }
  if (base.type !== 'scroll' && base.type !== 'tome') return false;
  if (base.type === 'tome' && !item.qty) {
    overhead(game, 'Страницы иссякли!');
    return false;
  }
  if (base.spell === 'id') {
    game.cursorMode = { k: 'identify', item };
    return true;
  }
  if (!castTownPortal(game)) return false;
  if (base.type === 'tome') item.qty!--;
  else spend();
  return true;
}

export function useBelt(game: Game, column: number): boolean {
  const item = game.char.belt[column];
  return item !== undefined && useItem(game, item, 'belt');
}

export function identifyWith(game: Game, target: Item | undefined): boolean {
  const mode = game.cursorMode;
  if (mode?.k !== 'identify') return false;
  game.cursorMode = null;
  if (!target || target.idf) return false;
  target.idf = true;
  const { item } = mode;
  if (baseOf(item).type === 'tome') item.qty = (item.qty ?? 1) - 1;
  else if (!invGrid(game.char).remove(item)) {
    const cell = game.char.belt.indexOf(item);
    if (cell >= 0) game.char.belt[cell] = undefined;
    beltCompact(game.char);
  }
  sfx(game, 'identify');
  recalc(game);
  return true;
}

/** A click on a thing while the cursor bears a question mark. */
export function chooseItem(game: Game, item: Item | undefined): boolean {
  if (game.cursorMode?.k === 'identify') return identifyWith(game, item);
  if (game.cursorMode?.k !== 'imbue') return false;
  game.cursorMode = null;
  return item !== undefined && imbue(game, item);
}
