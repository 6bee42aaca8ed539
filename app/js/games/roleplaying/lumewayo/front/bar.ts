/*
 * Holds the hero's ability bar: which ability sits in which place, what is being dragged, and
 * where the places were last drawn. The bar is loaded by heroUi() on first need and cached; the
 * methods that change it alter that cached object and then save it. A drag starts with carry() and
 * ends in dropAt() or putBack(), and dropAt() can find only places that standsAt() has recorded
 * before.
 */
import { ABILITIES } from '../tables/abilities.ts';
import type { UI } from '../ui.ts';
import { type HeroUi, loadHeroUi, placeOnBar, uiKey } from './keys.ts';

/** A place on the screen, in its own pixels. */
export type Slot = { x: number; y: number; w: number; h: number };

/** The twelve places below, and what is carried there. */
export class ActionBar {
  private drag: { id: string; from: number } | undefined;
  private readonly slots: Slot[] = [];
  private uiState: (HeroUi & { key: string }) | undefined;
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  heroUi(): HeroUi {
    const { sheet, path, race } = this.ui.hero;
    const id = this.ui.debug || !sheet.id ? 'debug' : sheet.id;
    const key = [id, path, race].join(':');
    // A change of hero, path or race changes the key and forces a new load. In debug mode the
    // storage stand-by answers null, so nothing saved is read, and saveHeroUi() writes nothing
    // either.
    if (this.uiState?.key !== key)
      this.uiState = { key, ...loadHeroUi(this.ui.debug ? { getItem: () => null } : this.ui.storage, id, path, race) };
    return this.uiState;
  }
  saveHeroUi(): void {
    const { bar, untracked } = this.heroUi();
    if (!this.ui.debug) this.ui.keeper.write(uiKey(this.ui.hero.sheet.id ?? 'debug'), { bar, untracked });
  }
  track(id: string, isShownNow: boolean): void {
    const state = this.heroUi();
    // The list names what is hidden, so showing removes the id and hiding appends it.
    state.untracked = isShownNow ? state.untracked.filter((other) => other !== id) : [...state.untracked, id];
    this.saveHeroUi();
  }
  useSlot(at: number): void {
    const id = this.heroUi().bar[at];
    const ability = id ? ABILITIES[id] : undefined;
    if (!ability) return;
    const { hero, world } = this.ui;
    let uid = hero.target;
    const target = world.byUid(uid);
    // A spell for friends falls back to the hero himself when the target is no living hero and no
    // ward. One for enemies keeps a living foe and otherwise asks aim for one in range. The cast
    // is sent even if none was found.
    if (ability.target === 'ally') {
      const isFriend = (target?.kind === 'hero' && !target.dead) || (target?.kind === 'npc' && target.ward);
      uid = isFriend ? uid : hero.uid;
    } else if (ability.target === 'enemy' && !(target?.kind === 'foe' && !target.dead))
      uid = this.ui.aim.inReach(ability.range);
    this.ui.cmd({ t: 'cast', ab: ability.id, uid });
    if (ability.target === 'enemy' && uid && !hero.attacking) this.ui.cmd({ t: 'attack', on: true });
  }
  /** Another hero has another bar. */
  forget(): void {
    this.uiState = undefined;
  }

  /** Where a place was drawn last. */
  standsAt(at: number, slot: Slot): void {
    this.slots[at] = slot;
  }
  get places(): readonly Slot[] {
    return this.slots;
  }
  /** From another place of the bar, or from the book of abilities. */
  carry(id: string, from = -1): void {
    this.drag = { id, from };
  }
  get carried(): Readonly<{ id: string; from: number }> | undefined {
    return this.drag;
  }
  putBack(): void {
    this.drag = undefined;
  }
  dropAt(x: number, y: number): void {
    const { drag } = this;
    // Cleared before the early returns, so no way out leaves something in the hand.
    this.drag = undefined;
    if (!drag) return;
    const state = this.heroUi();
    // Edges count as inside, and the first match wins. Outside the bar this gives -1: an ability
    // taken from a place is then removed from it, while one from the book changes nothing.
    const slot = this.slots.findIndex((one) => x >= one.x && x <= one.x + one.w && y >= one.y && y <= one.y + one.h);
    if (slot >= 0) placeOnBar(state, slot, drag.id, drag.from);
    else if (drag.from >= 0) state.bar[drag.from] = null;
    else return;
    this.saveHeroUi();
    this.ui.ears.play('shuffle');
  }
}
