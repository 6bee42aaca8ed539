/*
 * Turns the areas of the inventory into clickable slots and passes clicks on to the inventory
 * rules. `open` remembers the game and has the slots built, each of which registers itself in
 * `slots`. After a click or a key the rules change the game, and `refreshSlots` paints again from
 * it. The slots keep no things of their own: `stackFor` looks them up each time. `close` lets go
 * of the game, and without one the handlers do nothing.
 */
import { make } from '#lib/make.ts';
import { ITEMS } from './rules/blocks.ts';
import type { Game } from './rules/game.ts';
import {
  type Area,
  addToInventory,
  clickSlot,
  creativeTake,
  type Stack,
  slotArea,
  stackOf,
  takeResult,
  updateCraftResult,
} from './rules/inventory.ts';
import { drawers, paintSlot, pockets, type SlotElement } from './slots.ts';
import type { IconCache } from './view/icons.ts';

interface PocketTasks {
  /** The sound of a slot. */
  click(): void;
  pointOf(event: PointerEvent): { x: number; y: number };
}

/** Everything one has, in slots that can be clicked: pockets, table, furnace and chest. */
export class Pockets {
  hoverSlot: SlotElement | undefined;
  /** What the pointer carries, and the name of what it is on. */
  readonly cursor = make('div', 'cubeloam98-cursor', make('canvas'), make('b'));
  readonly tooltip = make('div', 'cubeloam98-tip');
  private game: Game | undefined;
  private slots: SlotElement[] = [];
  private readonly icons: IconCache;
  private readonly tasks: PocketTasks;

  constructor(icons: IconCache, tasks: PocketTasks) {
    this.icons = icons;
    this.tasks = tasks;
    // The width and height of the canvas itself, not its style: it is the area that `refreshSlots`
    // wipes and draws on.
    Object.assign(this.cursor.firstElementChild!, { width: 32, height: 32 });
    this.cursor.hidden = this.tooltip.hidden = true;
  }

  /** Slots for what is open, or drawers with everything there is. */
  open(game: Game, isShelf: boolean): HTMLElement {
    // Has to be set before the slots are made, since `slotEl` paints each one at once and
    // `stackFor` finds nothing without a game.
    this.game = game;
    this.slots = [];
    const makeSlot = (area: Area, i: number) => this.slotEl(area, i);
    return isShelf ? drawers(makeSlot) : pockets(game, makeSlot);
  }

  close(): void {
    this.game = this.hoverSlot = undefined;
    this.cursor.hidden = this.tooltip.hidden = true;
    this.slots = [];
  }

  /** The thing under the pointer and the one on the belt change places. */
  press(code: string): void {
    const { game, hoverSlot } = this;
    const digit = /^Digit([1-9])$/.exec(code);
    // Only pockets and chest may be swapped freely; a result, a worn piece or a furnace slot has
    // rules that a plain exchange would pass over.
    if (!game || !digit || !hoverSlot || !['inv', 'chest'].includes(hoverSlot.area)) return;
    const slots = slotArea(game, hoverSlot.area)!;
    const belt = Number(digit[1]) - 1;
    // The right side is read in full before anything is written, so no third place is needed, and
    // a belt slot swapped with itself stays as it is. Empty places become null, not undefined.
    [slots[hoverSlot.index], game.inventory[belt]] = [game.inventory[belt] ?? null, slots[hoverSlot.index] ?? null];
    this.refreshSlots();
  }

  slotEl(area: Area, i: number): SlotElement {
    const canvas = make('canvas');
    Object.assign(canvas, { width: 32, height: 32 });
    const element = Object.assign(make('div', 'cubeloam98-slot', canvas, make('b'), make('u')), {
      area,
      index: i,
    }) as SlotElement;
    element.addEventListener('mousedown', (event) => {
      // Keeps the browser from selecting text or starting a drag while things are moved.
      event.preventDefault();
      this.slotClick(area, i, event.button, event.shiftKey);
    });
    element.addEventListener('pointerenter', () => {
      this.hoverSlot = element;
      this.showTip();
    });
    element.addEventListener('pointerleave', () => {
      this.hoverSlot = undefined;
      this.tooltip.hidden = true;
    });
    this.slots.push(element);
    paintSlot(element, this.stackFor(area, i), this.icons);
    return element;
  }

  slotClick(area: Area, i: number, button: number, shift: boolean): void {
    const { game } = this;
    if (!game) return;
    this.tasks.click();
    if (area === 'creative') {
      // With shift a whole stack goes straight into the pockets, 64 or a single one of what does
      // not stack; without it the pointer takes the thing.
      if (shift) addToInventory(game, stackOf(i, ITEMS[i]!.stack === 1 ? 1 : 64));
      else creativeTake(game, i, button);
    } else if (area === 'result') takeResult(game, shift);
    else clickSlot(game, area, i, button, shift);
    this.refreshSlots();
  }

  stackFor(area: Area, i: number): Stack | null {
    const { game } = this;
    if (!game) return null;
    if (area === 'inv') return game.inventory[i] ?? null;
    if (area === 'armor') return game.armor[i] ?? null;
    // The grid is stored three wide even when only two by two are in use: with `craftSize` 2, slot
    // 2 is place 3 and slot 3 is place 4.
    if (area === 'craft') return game.craft[Math.floor(i / game.craftSize) * 3 + (i % game.craftSize)] ?? null;
    if (area === 'creative') return stackOf(i);
    if (area === 'result') {
      // The result follows from the grid, so it is worked out anew at each look and cannot lag
      // behind a click.
      updateCraftResult(game);
      return game.craftResult;
    }
    const open = game.container?.be;
    // Slots of a kind other than the open container are shown empty rather than with its things.
    return open?.type === area ? (open.slots[i] ?? null) : null;
  }

  refreshSlots(): void {
    const { game } = this;
    // Shelf slots that have left the page are dropped, so the list does not grow as drawers
    // change. The others stay even while they are not yet on the page.
    this.slots = this.slots.filter((slot) => slot.isConnected || slot.area !== 'creative');
    // A shelf slot shows the same thing for good, so it is not painted again.
    for (const slot of this.slots)
      if (slot.area !== 'creative') paintSlot(slot, this.stackFor(slot.area, slot.index), this.icons);
    const held = game?.cursor;
    this.cursor.hidden = !held;
    if (held) {
      const [canvas, count] = this.cursor.children as unknown as [HTMLCanvasElement, HTMLElement];
      const pen = canvas.getContext('2d')!;
      pen.clearRect(0, 0, 32, 32);
      pen.drawImage(this.icons.icon(held.id), 0, 0);
      count.textContent = held.count > 1 ? String(held.count) : '';
    }
    this.showTip();
  }

  private showTip(): void {
    const stack = this.hoverSlot && this.stackFor(this.hoverSlot.area, this.hoverSlot.index);
    // While the pointer carries something, the name would lie over it.
    this.tooltip.hidden = !stack || !!this.game?.cursor;
    if (stack) this.tooltip.textContent = ITEMS[stack.id]!.name;
  }
  followPointer(event: PointerEvent): void {
    if (!this.game) return;
    const { x, y } = this.tasks.pointOf(event);
    for (const one of [this.cursor, this.tooltip]) Object.assign(one.style, { left: `${x}px`, top: `${y}px` });
  }
}
