/*
 * Loads the player's progress and last difficulty from storage and rebuilds the profile field by
 * field, so that values of a wrong type or out of range do not get into the game. Without a stored
 * record a fresh profile is taken; otherwise numbers pass through whole and flags through marks.
 */
import { HeldRecord } from '#kits/games/held-record.ts';
import { clamp } from '#lib/numbers.ts';
import { isRecord } from '#lib/records.ts';
import { readStored } from '#lib/stored.ts';
import type { ItemId, Profile } from '../rules/records.ts';
import { freshProfile, ITEMS, SKILLS } from '../rules/tables.ts';

export interface UserData {
  profile: Profile;
  /** The difficulty that was chosen last. */
  diff: number;
}
const key = 'orvane_hexrider98_data';

/**
 * Number.isFinite converts nothing, so the text "5" gives 0, as NaN does; 3.7 gives 3.
 */
const whole = (value: unknown, most: number) =>
  Number.isFinite(value) ? Math.floor(clamp(value as number, 0, most)) : 0;
const marks = (value: unknown): Record<string, boolean> =>
  Object.fromEntries(Object.entries(isRecord(value) ? value : {}).filter(([, is]) => is === true)) as Record<
    string,
    boolean
  >;

/**
 * Items and skills are listed from the tables: an unknown id is dropped, and a missing item counts
 * 0.
 */
function readProfile(stored: unknown): Profile {
  const fresh = freshProfile();
  if (!isRecord(stored)) return fresh;
  const items = isRecord(stored.items) ? stored.items : {};
  const skills = marks(stored.skills);
  const best = isRecord(stored.best) ? stored.best : {};
  return {
    orbs: whole(stored.orbs, 9_999_999),
    souls: whole(stored.souls, 9_999_999),
    items: Object.fromEntries(
      (Object.keys(ITEMS) as ItemId[]).map((id) => [id, whole(items[id], ITEMS[id].most)]),
    ) as Profile['items'],
    ravok: stored.ravok === true,
    frags: whole(stored.frags, 400),
    took: marks(stored.took),
    skills: Object.fromEntries(SKILLS.filter(({ id }) => skills[id]).map(({ id }) => [id, true])),
    open: Math.max(1, whole(stored.open, 11)),
    best: Object.fromEntries(Object.entries(best).map(([mission, grade]) => [mission, whole(grade, 6)])),
  };
}

export const loadData = (): UserData =>
  readStored<UserData>(key, { profile: freshProfile(), diff: 1 }, (_, stored) => {
    // A missing difficulty becomes 1; one that is there is held between 0 and 3, so 7 becomes 3.
    const record = isRecord(stored) ? stored : {};
    return { profile: readProfile(record.profile), diff: 'diff' in record ? whole(record.diff, 3) : 1 };
  });

export const holdData = (data: UserData): HeldRecord => new HeldRecord(key, data, ['diff']);
