import { type Save, Saves, type Slot } from '#kits/games/saves.ts';
import { isRecord } from '#lib/records.ts';
import { writeText } from '#lib/stored.ts';
import { loadProfile, PROFILE_KEY, type Profile, readProfile, saveProfile, wipeProfile } from './profile.ts';

export const titleOf = ({ name, day, level }: Profile): string => `${name}, день ${day}, уровень ${level}`;

/** The game that is on lies where backups and telephones look for it, without a record around it; others lie beside it. */
export class Shelf extends Saves<Profile> {
  constructor() {
    super('apexia', {
      check: (data): data is Profile => isRecord(data),
      key: (slot) => (slot === 'auto' ? PROFILE_KEY : `apxh_riga_save_${slot}`),
    });
  }

  override get list(): Save[] {
    return super.list.map((save) => {
      const own = save.slot === 'auto' && loadProfile();
      return own ? { slot: 'auto', name: titleOf(own), time: own.savedAt, played: own.stats.time } : save;
    });
  }

  override load(slot: Slot): Profile | undefined {
    if (slot === 'auto') return loadProfile() ?? undefined;
    const stored = super.load(slot);
    return stored && readProfile(stored);
  }

  override save(slot: Slot, name: string, profile: Profile, picture?: string): boolean {
    if (slot !== 'auto') return super.save(slot, name, profile, picture);
    // Newer than what F5 has kept, even if the clock was set back.
    const { savedAt } = profile;
    profile.savedAt = Math.max(savedAt, ...super.list.map(({ time }) => time));
    const isKept = saveProfile(profile);
    if (!isKept) profile.savedAt = savedAt;
    return isKept;
  }

  override move(from: Slot, to: Slot): boolean {
    const own = from === 'auto' && loadProfile();
    if (!own) return super.move(from, to);
    const text = localStorage.getItem(PROFILE_KEY)!;
    wipeProfile(); // There may be no room for both.
    if (this.save(to, titleOf(own), own)) return true;
    writeText(PROFILE_KEY, text);
    return false;
  }
}
