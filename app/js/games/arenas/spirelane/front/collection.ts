import { type Random, weighted } from '#lib/random.ts';
import { isRecord } from '#lib/records.ts';
import { readStored } from '#lib/stored.ts';
import { CHAMP_ORDER } from '../tables/champions.ts';
import { ALL_SKINS, baseId, get, type SkinEntry } from '../tables/skins.ts';

export const PROF_KEY = 'orvane_spirelane_profile';
export const COLL_KEY = 'orvane_spirelane_collection';

export interface Profile {
  wins: number;
  losses: number;
  champ: Record<string, { w: number; l: number }>;
}
const count = (value: unknown) => (Number.isSafeInteger(value) && (value as number) > 0 ? (value as number) : 0);

export function loadProfile(): Profile {
  const { wins, losses, champ } = readStored(PROF_KEY, { wins: 0, losses: 0, champ: {} as Record<string, unknown> });
  const known = Object.entries(champ).flatMap(([cid, record]) =>
    CHAMP_ORDER.includes(cid) && isRecord(record) ? [[cid, { w: count(record.w), l: count(record.l) }]] : [],
  );
  return { wins: count(wins), losses: count(losses), champ: Object.fromEntries(known) };
}

/** What the player owns, wears, and has not opened yet. */
export class Collection {
  /** For each unopened chest the champion with whom it was earned. */
  chests: string[];
  readonly owned: Set<string>;
  readonly worn: Record<string, string>;

  constructor(record: { chests?: unknown; owned?: unknown; worn?: unknown } = {}) {
    const texts = (list: unknown) =>
      Array.isArray(list) ? list.filter((one): one is string => typeof one === 'string') : [];
    this.chests = texts(record.chests).filter((cid) => CHAMP_ORDER.includes(cid));
    this.owned = new Set([...CHAMP_ORDER.map(baseId), ...texts(record.owned).filter((id) => get(id))]);
    this.chests.splice(this.left); // Older records hold chests that nothing is left for.
    this.worn = {};
    if (!isRecord(record.worn)) return;
    for (const [cid, id] of Object.entries(record.worn))
      if (typeof id === 'string' && this.owned.has(id) && get(id)?.cid === cid) this.worn[cid] = id;
  }

  private get left(): number {
    return ALL_SKINS.length - this.owned.size;
  }

  complete(): boolean {
    return this.left <= 0;
  }

  skinOf(cid: string): string {
    return this.worn[cid] ?? baseId(cid);
  }

  /** Most likely something for the champion with whom the chest was earned. */
  open(random: Random): SkinEntry | undefined {
    const left = ALL_SKINS.filter(({ id }) => !this.owned.has(id));
    const [cid] = this.chests;
    if (cid === undefined || !left.length) return undefined;
    this.chests.shift();
    const skin = weighted(random, left, (one) => (one.cid === cid ? 9 : 1))!;
    this.owned.add(skin.id);
    this.worn[skin.cid] = skin.id;
    return skin;
  }

  /** Answers with whom it was earned; nothing when those that wait hold all that is left. */
  addChest(cid: string): string | undefined {
    if (this.chests.length >= this.left) return undefined;
    this.chests.push(cid);
    return cid;
  }

  get record(): object {
    return { chests: this.chests, owned: [...this.owned], worn: this.worn };
  }
}
export const loadCollection = (): Collection =>
  new Collection(readStored(COLL_KEY, { chests: [] as string[], owned: [] as string[], worn: {} }));
