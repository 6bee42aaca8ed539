/*
 * Builds the inventory screens out of slots and paints what lies in them. The caller passes in a
 * makeSlot function, and pockets and drawers arrange the elements it returns into grids; paintSlot
 * later fills such an element from a stack. The tabs of the creative drawers are sorted once, when
 * the module loads. showFire finds the flame and the arrow again by the class names that workplace
 * gave them, so those names must change in both places.
 */
import { make } from '#lib/make.ts';
import { BLOCKS, ITEMS, idOf } from './rules/blocks.ts';
import { cookTime } from './rules/furnaces.ts';
import type { Game } from './rules/game.ts';
import type { Area, Stack } from './rules/inventory.ts';
import { wear } from './rules/kinds.ts';
import type { IconCache } from './view/icons.ts';

export interface SlotElement extends HTMLElement {
  area: Area;
  /**
   * Position within the area, except in 'creative', where it is the id of the item itself.
   */
  index: number;
}

/** Shows in a slot what lies there. */
export function paintSlot(element: SlotElement, stack: Stack | null, icons: IconCache): void {
  // The cast checks nothing: makeSlot has to give the element these three children in this order.
  const [canvas, count, worn] = element.children as unknown as [HTMLCanvasElement, HTMLElement, HTMLElement];
  const pen = canvas.getContext('2d')!;
  pen.clearRect(0, 0, 32, 32);
  if (stack) pen.drawImage(icons.icon(stack.id), 0, 0);
  else if (element.area === 'armor') {
    pen.globalAlpha = 0.22; // A shadow tells what is worn there.
    pen.drawImage(icons.icon(idOf(`leather_${wear[element.index]![0]}`)), 0, 0);
    // A canvas keeps one context with its state, so without this reset the next stack would be
    // painted faint too.
    pen.globalAlpha = 1;
  }
  count.textContent = stack && stack.count > 1 ? String(stack.count) : '';
  const durability = stack ? ITEMS[stack.id]!.durability : undefined;
  worn.hidden = !durability || !stack?.dmg;
  // Share of life left: with a durability of 250 and a dmg of 50 the bar gets 80%. An unworn item
  // shows no bar.
  if (!worn.hidden) worn.style.setProperty('--left', `${Math.round((1 - stack!.dmg / durability!) * 100)}%`);
}

/** What lies in the drawers of creative mode. */
export const CREATIVE_TABS: readonly { name: string; items: readonly number[] }[] = (() => {
  const plants =
    /sapling|leaves|grass|flower|mushroom|flax|bush|reed|lily|cactus|edelweiss|crystal|fulgurite|wheat_|beet_|hive/;
  // Full names are anchored so that stone does not draw stone_brick in here; that one falls
  // through to the first tab. Plants are tested before this, so a key matching both counts as a
  // plant.
  const land =
    /^(stone|dirt|sand|gravel|clay|snow|ice|old_ice|peat|sandstone|basalt|cobble|moss_stone|bedrock)$|_ore$|_log$|^log$|snow_block/;
  const tabs: { name: string; items: number[] }[] = ['Стройка', 'Земля', 'Растения', 'Инструменты', 'Вещи'].map(
    (name) => ({ name, items: [] }),
  );
  for (const item of ITEMS) {
    // The list may have gaps, and lit furnaces and lamps, water and lava are not offered.
    if (!item || item.id === 0 || ['furnace_lit', 'lamp_lit', 'water', 'lava'].includes(item.key)) continue;
    const isTool = item.tool || item.wears !== undefined || ['bow', 'lighter'].includes(item.key);
    const at = BLOCKS[item.id] ? (plants.test(item.key) ? 2 : land.test(item.key) ? 1 : 0) : isTool ? 3 : 4;
    tabs[at]!.items.push(item.id);
  }
  return tabs;
})();

type MakeSlot = (area: Area, i: number) => SlotElement;
/**
 * Slots count on from the given start: 9 and 27 give the indices 9 to 35.
 */
const grid = (className: string, makeSlot: MakeSlot, area: Area, from: number, count: number) =>
  make('div', `cubeloam98-grid ${className}`, ...Array.from({ length: count }, (_, at) => makeSlot(area, from + at)));

/**
 * Chest and furnace have their own layouts; anything else gets the crafting grid, 4 slots for size
 * 2 and 9 for size 3. The armour appears only beside the small grid.
 */
function workplace(game: Game, makeSlot: MakeSlot): HTMLElement {
  const open = game.container?.be;
  if (open?.type === 'chest') return grid('', makeSlot, 'chest', 0, 27);
  if (open?.type === 'furnace') {
    const below = make(
      'div',
      'cubeloam98-column',
      makeSlot('furnace', 0),
      make('i', 'cubeloam98-flame'),
      makeSlot('furnace', 1),
    );
    return make('div', 'cubeloam98-row', below, make('i', 'cubeloam98-arrow'), makeSlot('furnace', 2));
  }
  const size = game.craftSize;
  const craft = grid(size === 2 ? 'is-two' : 'is-three', makeSlot, 'craft', 0, size * size);
  const armour = size === 2 ? [grid('is-one', makeSlot, 'armor', 0, 4)] : [];
  return make('div', 'cubeloam98-row', ...armour, craft, make('i', 'cubeloam98-arrow'), makeSlot('result', 0));
}

/** Everything that one has with him, and above it what he stands at. */
export function pockets(game: Game, makeSlot: MakeSlot): HTMLElement {
  const bag = grid('', makeSlot, 'inv', 9, 27);
  const belt = grid('is-belt', makeSlot, 'inv', 0, 9);
  return make('div', 'cubeloam98-pockets', workplace(game, makeSlot), bag, belt);
}

/** Drawers with everything there is; one is open. */
export function drawers(makeSlot: MakeSlot): HTMLElement {
  const shelf = make('div', 'cubeloam98-shelf');
  const contents = CREATIVE_TABS.map(({ name, items }) => ({
    name,
    // Contents are made anew at each opening, so slots of a closed tab are detached and must not
    // be kept.
    fill: () => [make('div', 'cubeloam98-grid is-wide', ...items.map((id) => makeSlot('creative', id)))],
  }));
  contents.push({
    name: 'Карманы',
    fill: () => [grid('is-worn', makeSlot, 'armor', 0, 4), grid('', makeSlot, 'inv', 9, 27)],
  });
  const buttons = contents.map(({ name, fill }, at) => {
    const button = make('button', '', name);
    button.type = 'button';
    const open = () => {
      shelf.replaceChildren(...fill());
      for (const one of buttons) one.classList.toggle('is-open', one === button);
    };
    button.addEventListener('click', open);
    // Opening reads buttons, which is not yet assigned while map is running; a direct call here
    // would throw. The microtask waits until the whole row exists.
    if (at === 0) queueMicrotask(open);
    return button;
  });
  return make(
    'div',
    'cubeloam98-pockets',
    make('div', 'cubeloam98-tabs', ...buttons),
    shelf,
    grid('is-belt', makeSlot, 'inv', 0, 9),
  );
}

/** How far the fire and the work are. */
export function showFire(root: HTMLElement, game: Game): void {
  const open = game.container?.be;
  if (open?.type !== 'furnace') return;
  // With burnMax at 0 the division would give NaN, so an unlit furnace gets 0%.
  root
    .querySelector<HTMLElement>('.cubeloam98-flame')
    ?.style.setProperty('--share', `${(open.burnMax ? open.burn / open.burnMax : 0) * 100}%`);
  root
    .querySelector<HTMLElement>('.cubeloam98-arrow')
    ?.style.setProperty('--share', `${(open.cook / cookTime) * 100}%`);
}
