import type { Shelf } from '#kits/games/bookmark.ts';
import type { Save, Slot } from '#kits/games/saves.ts';
import { readStored, writeStored, writeText } from '#lib/stored.ts';
import { joinChronicles } from './rules/new-game.ts';
import { type Chronicle, World } from './rules/world.ts';

/** What a save by hand is answered with. */
export const savedText = 'Игра успешно сохранена (F5).';

const keyOf = (slot: Slot) => `orvane_realmhold1_${slot === 'quick' ? 'save' : 'evening'}`;
/** Small enough to find room when a whole war finds none. */
const chronicleKey = 'orvane_realmhold1_chronicle';

/** The war that goes on lies beside the one that the player has saved himself; both are texts as `World` writes them. */
export class Wars implements Shelf<string> {
  private readonly unreadable = new Set<Slot>();

  isKept(slot: Slot): boolean {
    return localStorage.getItem(keyOf(slot)) !== null;
  }

  /** Whoever saves by hand ends the evening: one that is there is newer. */
  get newest(): Save | undefined {
    const slot = ['auto', 'quick'].find((one) => this.isKept(one) && !this.unreadable.has(one));
    return slot === undefined ? undefined : { slot, name: '', time: 0 };
  }

  read(slot: Slot): World | undefined {
    const text = localStorage.getItem(keyOf(slot));
    if (text === null) return undefined;
    try {
      return World.deserialize(text);
    } catch {
      this.unreadable.add(slot);
      return undefined;
    }
  }

  load(slot: Slot): string | undefined {
    return this.read(slot) && localStorage.getItem(keyOf(slot))!;
  }

  save(slot: Slot, _name: string, text: string): boolean {
    const key = keyOf(slot);
    // Another release may read what this one cannot.
    if (this.unreadable.has(slot) && !writeText(`${key}_unreadable`, localStorage.getItem(key) ?? '')) return false;
    this.unreadable.delete(slot);
    return writeText(key, text);
  }

  remove(slot: Slot): void {
    localStorage.removeItem(keyOf(slot));
  }

  /** What was reached so far. Older games kept it in their wars only. */
  readChronicle(): Chronicle {
    const own = readStored<Chronicle>(chronicleKey, { opened: 1, scores: {} }, (usual, stored) => {
      const { opened, scores, veteran } = Object(stored) as Partial<Chronicle>;
      return Number.isInteger(opened) && scores ? { opened: opened!, scores, veteran } : usual;
    });
    return ['quick', 'auto'].reduce((all, slot) => joinChronicles(all, this.read(slot)?.chronicle), own);
  }

  keepChronicle(chronicle: Chronicle): boolean {
    return writeStored(chronicleKey, chronicle);
  }
}
