/*
 * Turns a running game into a versioned record, raises stored records to the present format and
 * hands records to a store. On the way out, `pack` copies the state and `write` splits off the
 * picture. On the way in, `upgrade` applies one step per version, each relying on the shape the
 * step before it left. It merely casts its result, so `isSave` is the test of whether a usable
 * record came out.
 */
import { isRecord } from '#lib/records.ts';
import { type Bond, newState, type State } from './state.ts';
import { emptyStage } from './story.ts';

/**
 * Raising this needs an entry in `UPGRADES` for the version left behind, since the loop in
 * `upgrade` calls that entry unasked.
 */
export const FORMAT = 3;

export interface SaveRecord {
  v: number;
  /** When it was written, in milliseconds since 1970. */
  at: number;
  kind: string;
  meta: { chapter: string; place: string; time: number; thumb: string | null };
  S: State;
}

/** A snapshot: play goes on without touching it. */
export const pack = (
  state: State,
  { place, thumb }: { place?: string; thumb?: string | null },
  kind: string,
): SaveRecord => ({
  v: FORMAT,
  at: Date.now(),
  kind,
  meta: { chapter: state.chapter, place: place ?? '', time: state.time ?? 0, thumb: thumb ?? null },
  S: JSON.parse(JSON.stringify(state)) as State,
});

type Old = Record<string, unknown>;
/**
 * Anything that is not a record becomes an empty one, so the upgrades can read fields without
 * asking first.
 */
const asObject = (value: unknown): Old => (isRecord(value) ? value : {});

/** Where the prologue goes on for somebody who stood on that map. */
const oldLabels: Readonly<Record<string, string>> = {
  velkar_market: 'pro_velkar',
  kessan_tunnels: 'pro_velkar',
  kessan_mine: 'pro_brenn_glitter',
};

function fromBare(old: Old): Old {
  const field = isRecord(old.field) ? old.field : null;
  // A missing or unlisted map leads to the garden, while `kessan_mine` leads to
  // `pro_brenn_glitter`.
  const label = oldLabels[String(field?.map)] ?? 'pro_garden';
  const state = {
    ...newState(),
    party: old.party ?? [],
    items: old.items ?? {},
    dark: old.dark ?? 0,
    field,
    chapter: 'pro',
    scene: { pc: { label, i: 0 }, vn: { ...emptyStage(), music: 'ossaret' }, done: false },
    resume: field?.map ? null : 'pro_garden',
  };
  // Marked as 2, not as the newest, so that the loop goes on to `withBonds`.
  return { v: 2, at: old.at ?? 0, kind: 'auto', meta: { chapter: 'pro', place: '', time: 0, thumb: null }, S: state };
}

function withBonds(record: Old): Old {
  const state = { ...asObject(record.S) };
  const bonds: Record<string, Bond> = {};
  // A bond used to be a bare number. For `haldi` it turns into a rank of at most 1, for others
  // into points: a 3 becomes rank 1 with no points there, and rank 0 with 3 points elsewhere. What
  // is not a number counts as 0, and bonds that are records already are kept.
  for (const [who, bond] of Object.entries(asObject(state.bonds))) {
    if (isRecord(bond)) bonds[who] = bond as unknown as Bond;
    else if (who === 'haldi') bonds[who] = { rank: Math.min(1, Number(bond) || 0), pts: 0, letgo: 0 };
    else bonds[who] = { rank: 0, pts: Number(bond) || 0, letgo: 0 };
  }
  const flags = { ...asObject(state.flags) };
  // The old flag moves into the bond as a count of at least 1; a higher count stays. The flag is
  // deleted from the copy, not from the stored record.
  if (flags.dremm_letgo) {
    const bond = bonds.dremm ?? { rank: 0, pts: 0, letgo: 0 };
    bonds.dremm = { ...bond, letgo: Math.max(1, bond.letgo) };
    delete flags.dremm_letgo;
  }
  const added = { faded: state.faded ?? [], palace: state.palace ?? null, respite: state.respite ?? null };
  // Later spreads win: defaults fill the gaps, stored values cover them, and the converted parts
  // come last. `version` must follow `state`, or the old number would return.
  return { ...record, v: 3, S: { ...newState(), ...state, ...added, bonds, flags, version: 3 } };
}

/** From each older format to the next one. */
export const UPGRADES: Readonly<Record<number, (record: Old) => Old>> = { 1: fromBare, 2: withBonds };

/** Any record of this game as one of today; a bare one without a version is the oldest. */
export function upgrade(stored: unknown): SaveRecord {
  let record = asObject(stored);
  // A version that is no number, or one newer than `FORMAT`, skips the loop and passes through
  // unchanged.
  let version = Number(record.v ?? 1);
  for (; version < FORMAT; version++) record = UPGRADES[version]!(record);
  return record as unknown as SaveRecord;
}

export const isSave = (value: unknown): value is SaveRecord =>
  isRecord(value) && value.v === FORMAT && isRecord(value.S) && isRecord(value.S.flags) && Array.isArray(value.S.party);

interface Store {
  save(slot: number | string, name: string, data: SaveRecord, picture?: string, played?: number): boolean;
}
export function write(store: Store, key: number | string, record: SaveRecord, name: string, played?: number): void {
  // The picture goes to the store as an argument of its own, and the record keeps null in its
  // place, so it is not stored twice.
  const { thumb, ...meta } = record.meta;
  const isKept = store.save(key, name, { ...record, meta: { ...meta, thumb: null } }, thumb ?? undefined, played);
  if (!isKept) throw new Error('the save was refused');
}

export const Save = { pack, write, upgrade, UPGRADES };
