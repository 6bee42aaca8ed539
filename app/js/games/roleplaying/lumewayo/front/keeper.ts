import { Bookmark } from '#kits/games/bookmark.ts';
import type { Hero, Sheet } from '../rules/records.ts';
import { isResting } from '../rules/services.ts';
import { safeSpot } from '../rules/session.ts';
import type { World } from '../rules/world.ts';
import type { UI } from '../ui.ts';

/** Keeps the hero who is out there. Each is a life of his own, so that nothing has to make room for another. */
export class Keeper {
  readonly bookmark: Bookmark<Sheet>;
  private readonly ui: UI;
  private hasTold = false;

  constructor(ui: UI) {
    this.ui = ui;
    const { store, storage } = ui;
    this.bookmark = new Bookmark(ui.stage, {
      saves: {
        get newest() {
          const sheet = store.last === undefined ? undefined : store.load(store.last);
          return sheet && { slot: sheet.id, name: sheet.name, time: sheet.savedAt ?? 0 };
        },
        get list() {
          return store.list().map(({ id, name, savedAt = 0 }) => ({ slot: id, name, time: savedAt }));
        },
        load: (id) => store.load(String(id)),
        save(id, _name, sheet) {
          const { savedAt = 0 } = store.load(String(id)) ?? {};
          if (!store.save(sheet)) return false;
          if (!storage.isWaiting?.()) return true;
          store.save({ ...sheet, savedAt }); // A time that is not on the disk would look like another window's.
          return false;
        },
        remove: (id) => store.remove(String(id)),
        /** Whom two windows have led is two heroes from then on. */
        move(id) {
          const sheet = store.load(String(id));
          return sheet !== undefined && store.save({ ...sheet, id: store.nextId() });
        },
      },
      slot: () => ui.hero.sheet.id ?? '',
      panels: ui.panels,
      here: () => (ui.debug || ui.mode !== 'world' ? undefined : { data: this.sheetOf(ui.world, ui.hero) }),
      open: (sheet) => ui.enterWorld(sheet),
    });
  }

  /** The player's heroes, also those of whom the disk would not hear. */
  heroes(): (Sheet & { id: string })[] {
    return this.ui.store.list().map((hero) => ({ ...hero, ...this.bookmark.waiting(hero.id) }));
  }

  private sheetOf(world: World, hero: Hero): Sheet {
    const at = world.state.zone === 'greybox' ? undefined : safeSpot(world, hero);
    const fallen = at && hero.corpse && { ...hero.corpse, isGhost: hero.ghost };
    const sheet = { ...structuredClone(hero.sheet), ...(at && { at }), ...(fallen && { fallen }) };
    return { ...sheet, savedAt: Date.now(), restOnSave: isResting(world, hero) };
  }

  /** Settings and the like; where there is no room for them, they count as long as the game is open. */
  write(key: string, value: unknown): void {
    try {
      this.ui.storage.setItem(key, JSON.stringify(value));
      this.hasTold = false;
    } catch {
      if (this.hasTold) return;
      this.hasTold = true;
      const [text, under] = ['Диск полон', 'Новое помнится, пока игра открыта. Прежние герои на месте'];
      this.ui.announce({ text, under, colour: '#ff8a7a' });
    }
  }
}
