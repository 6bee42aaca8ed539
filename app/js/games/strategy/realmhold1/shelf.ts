import type { Shelf } from '#kits/games/bookmark.ts';
import { newestOf, type Save, type Slot, timeAfter } from '#kits/games/saves.ts';
import { namedSlots } from '#kits/games/spared.ts';
import { isRecord } from '#lib/records.ts';
import { readStored, writeStored, writeText } from '#lib/stored.ts';
import { joinChronicles } from './rules/new-game.ts';
import { type Chronicle, World } from './rules/world.ts';

/** What a save by hand is answered with. */
export const savedText = 'Игра успешно сохранена (F5).';

export const nameOfWar = ({ map, totalDays }: World): string => `«${map.name}», день ${totalDays}`;

const keyOf = (slot: Slot) =>
  `orvane_realmhold1_${slot === 'quick' ? 'save' : slot === 'auto' ? 'evening' : `war_${slot}`}`;
/** Beside the wars, which are texts as `World` writes them: when each was kept, and how long it had been played. */
const aboutKey = 'orvane_realmhold1_wars';
type About = Record<Slot, Pick<Save, 'name' | 'time' | 'played'>>;
/** Small enough to find room when a whole war finds none. */
const chronicleKey = 'orvane_realmhold1_chronicle';

/** The war that goes on lies beside the one that the player has saved himself, and beside those he had to leave for another. */
export class Wars implements Shelf<string> {
  private readonly unreadable = new Set<Slot>();

  isKept(slot: Slot): boolean {
    return localStorage.getItem(keyOf(slot)) !== null;
  }

  private get about(): About {
    return readStored<About>(aboutKey, {}, (none, stored) => (isRecord(stored) ? (stored as About) : none));
  }

  get list(): Save[] {
    const { about } = this;
    return namedSlots
      .filter((slot) => this.isKept(slot))
      .map((slot) => ({
        slot,
        name: about[slot]?.name ?? '',
        time: about[slot]?.time ?? 0,
        played: about[slot]?.played,
        ...(this.unreadable.has(slot) && { isDamaged: true }),
      }));
  }

  /** Older records do not tell their time. Whoever saves by hand ends the evening: one that is there is newer. */
  get newest(): Save | undefined {
    return newestOf(this.list);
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

  save(slot: Slot, name: string, text: string, _picture?: string, played?: number): boolean {
    const key = keyOf(slot);
    const time = timeAfter(this.list);
    // Another release may read what this one cannot.
    if (this.unreadable.has(slot) && !writeText(`${key}_unreadable`, localStorage.getItem(key) ?? '')) return false;
    this.unreadable.delete(slot);
    return writeText(key, text) && writeStored(aboutKey, { ...this.about, [slot]: { name, time, played } });
  }

  remove(slot: Slot): void {
    localStorage.removeItem(keyOf(slot));
    const { [slot]: _, ...others } = this.about;
    writeStored(aboutKey, others);
  }

  /** Answers whether it lies there now; else it is where it was. */
  move(from: Slot, to: Slot): boolean {
    const text = localStorage.getItem(keyOf(from));
    if (text === null) return false;
    const { [from]: own, ...others } = this.about;
    localStorage.removeItem(keyOf(from)); // There may be no room for both.
    if (writeText(keyOf(to), text)) return writeStored(aboutKey, { ...others, ...(own && { [to]: own }) });
    writeText(keyOf(from), text);
    return false;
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
