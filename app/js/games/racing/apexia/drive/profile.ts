/*
 * Builds, reads and stores the player's game as one JSON text in localStorage. A fresh profile
 * supplies the defaults; what is read back is laid over them, and then cars, place, clock, results
 * and level are mended one by one. Loading answers null when there is no text or it cannot be
 * used, and saving stamps the profile with a time that grows with each kept write.
 */
import { isRecord } from '#lib/records.ts';
import { layOver, writeText } from '#lib/stored.ts';
import { BY_ID, STARTER } from '../cars/catalogue.ts';
import { clamp } from '../core/math.ts';
import { MAP_VERSION } from '../world/world.ts';

/** Backups, problem reports and the edition for telephones know this name. */
export const PROFILE_KEY = 'apxh_riga_profile_v1';

export interface CarEntry {
  uid: number;
  id: string;
  up: Record<string, number>;
  c1: string;
  c2: string;
  livery: string;
  metal: boolean;
  dirt: number;
  odo: number;
  /** Taken for a ride, and given back with the next one. */
  lent?: boolean;
}
/** The best that one has done in an event, and how often one has tried. */
export interface Result {
  place: number;
  time: number;
  pts: number;
  n: number;
}

export const defaultSettings = () => ({
  diff: 1,
  abs: true,
  tcs: true,
  stm: true,
  auto: true,
  steer: 'std',
  line: 'full',
  dmg: 'full',
  units: 'kmh',
  cam: 'chase',
  vol: 0.8,
  music: 0.6,
  engine: 0.9,
  sfx: 0.8,
  ambient: 0.8,
  radio: 0,
  res: 0,
  dither: false,
  gfx: 'ultra',
  draw: 900,
  flora: 2,
  mirror: true,
  traffic: 1,
  fov: 0,
  mlook: 'hold',
  msens: 1,
  minv: false,
  mret: 'fast',
});
export type Settings = ReturnType<typeof defaultSettings>;

/** What the new-game screens ask about the driver, and what nobody needs to own. */
export const LOOK_KEYS = ['sex', 'skin', 'face', 'hair', 'hairCol', 'beard', 'height', 'build'] as const;
export const START_ITEMS = ['tee', 'jeans', 'kedy'] as const;

export interface Profile {
  v: number;
  map: number;
  name: string;
  credits: number;
  xp: number;
  level: number;
  sp: number;
  perks: string[];
  cars: CarEntry[];
  /**
   * The uid of the car in use, not its index in cars.
   */
  current: number;
  nextUid: number;
  band: number;
  pts: number;
  results: Record<string, Result>;
  stunts: Record<string, number>;
  boards: string[];
  barns: string[];
  outposts: string[];
  roads: number[];
  settings: Settings;
  stats: Record<
    'dist' | 'drift' | 'top' | 'wins' | 'races' | 'smashed' | 'near' | 'air' | 'bestChain' | 'time',
    number
  >;
  prologue: boolean;
  finale: boolean;
  /**
   * Hours of the day; reading brings it into 0 up to, but not including, 24.
   */
  clock: number;
  weather: string;
  pos: { x: number; z: number; yaw: number } | null;
  ftCount: number;
  driver: Record<string, unknown> | null;
  wardrobe: string[];
  outfits: unknown[];
  wardrobeSeen: string[];
  gifts: number[];
  /** Of the festival; each race takes one. */
  day: number;
  /** What chains have left towards the next point. */
  spAcc: number;
  photoLm: string[];
  photoAll: boolean;
  photoOpt: Record<string, unknown> | null;
  photoN: number;
  /** In milliseconds since 1970. */
  savedAt: number;
}

/**
 * An id that the catalogue lacks gives the starter car, so the entry's id can differ from the one
 * asked for. A car without a second colour repeats its first.
 */
export function entryOf(id: string, uid: number): CarEntry {
  const car = BY_ID[id] ?? BY_ID[STARTER]!;
  return {
    uid,
    id: car.id,
    up: {},
    c1: car.col,
    c2: car.col2 ?? car.col,
    livery: car.livery ?? 'none',
    metal: false,
    dirt: 0,
    odo: 0,
  };
}

/**
 * Each call makes new arrays and objects, so changing one profile leaves the next untouched. The
 * starter car takes uid 1, which is why current is 1 and nextUid is 2.
 */
export function newProfile(name = ''): Profile {
  return {
    v: 1,
    map: MAP_VERSION,
    name: name || 'Гонщик',
    credits: 5000,
    xp: 0,
    level: 1,
    sp: 0,
    perks: [],
    cars: [entryOf(STARTER, 1)],
    current: 1,
    nextUid: 2,
    band: 0,
    pts: 0,
    results: {},
    stunts: {},
    boards: [],
    barns: [],
    outposts: ['hub'],
    roads: [],
    settings: defaultSettings(),
    stats: { dist: 0, drift: 0, top: 0, wins: 0, races: 0, smashed: 0, near: 0, air: 0, bestChain: 0, time: 0 },
    prologue: false,
    finale: false,
    clock: 11.5,
    weather: 'clear',
    pos: null,
    ftCount: 0,
    driver: null,
    wardrobe: [...START_ITEMS],
    outfits: [null, null, null],
    wardrobeSeen: [],
    gifts: [],
    day: 1,
    spAcc: 0,
    photoLm: [],
    photoAll: false,
    photoOpt: null,
    photoN: 0,
    savedAt: 0,
  };
}

/** Nothing when there is none, or none that can be read: then it is set aside, not written over. */
export function loadProfile(): Profile | null {
  const text = localStorage.getItem(PROFILE_KEY);
  if (text === null) return null;
  try {
    return readProfile(JSON.parse(text));
  } catch (error) {
    console.warn('The profile could not be read', error);
    // Copied to a key of its own, because the next save writes over the main one.
    writeText(`${PROFILE_KEY}_unreadable`, text);
    return null;
  }
}

/**
 * Throws on anything but a record; loadProfile turns that into null.
 */
export function readProfile(stored: unknown): Profile {
  if (!isRecord(stored)) throw new Error('It is no record');
  const fresh = newProfile();
  const profile = layOver(fresh, stored);
  const more = Object.fromEntries(Object.entries(stored).filter(([key]) => !(key in fresh))); // Later additions of their writers.
  // An entry is dropped when the catalogue lacks its id or its uid is no whole number. Object()
  // lets null and bare values be taken apart without throwing.
  const cars = (profile.cars as unknown[]).flatMap((entry): CarEntry[] => {
    const { id, uid, lent } = Object(entry);
    // A new entry has no lent field, so it is added by hand, and only when it is set.
    return BY_ID[id] && Number.isInteger(uid)
      ? [{ ...layOver(entryOf(id, uid), entry), ...(lent && { lent: true }) }]
      : [];
  });
  // A missing or null place becomes an empty object here, fails the test for finite numbers below
  // and ends as null.
  const pos = Object(stored.pos);
  // The order of the spreads matters: unknown keys come first, and the mended fields overwrite
  // what was merely laid over. nextUid must exceed each uid in use: with uids 3 and 7 and a stored
  // 5 it becomes 8. The clock wraps both ways, so 25.5 gives 1.5 and −1 gives 23.
  return {
    ...more,
    ...profile,
    cars: cars.length ? cars : fresh.cars,
    current: cars.some(({ uid }) => uid === profile.current) ? profile.current : (cars[0]?.uid ?? 1),
    nextUid: Math.max(profile.nextUid, 1 + Math.max(1, ...cars.map(({ uid }) => uid))),
    // The telephone's own settings stay in the record.
    settings: { ...Object(stored.settings), ...layOver(defaultSettings(), stored.settings) },
    stats: layOver(fresh.stats, stored.stats),
    clock: Number.isFinite(profile.clock) ? ((profile.clock % 24) + 24) % 24 : 11.5,
    pos: [pos.x, pos.z, pos.yaw].every(Number.isFinite) ? { x: pos.x, z: pos.z, yaw: pos.yaw } : null,
    driver: isRecord(stored.driver) ? stored.driver : null,
    results: Object.fromEntries(
      Object.entries(profile.results).flatMap(([id, result]) => {
        const { place, time, pts, n } = Object(result);
        // A result without finite place, time and points is dropped; a missing or zero count of
        // tries becomes 1.
        return [place, time, pts].every(Number.isFinite) ? [[id, { place, time, pts, n: n || 1 }]] : [];
      }),
    ),
    photoOpt: isRecord(stored.photoOpt) ? stored.photoOpt : null,
    level: clamp(profile.level, 1, 60),
  };
}

/** Answers whether it is kept; a refused write leaves the old one whole. */
export function saveProfile(profile: Profile): boolean {
  // At least a millisecond after the last one, even if the clock was set back: with 1000 kept and
  // the clock at 400 it is 1001. The profile itself gets the new time only after the write has
  // worked.
  const savedAt = Math.max(Date.now(), profile.savedAt + 1);
  if (!writeText(PROFILE_KEY, JSON.stringify({ ...profile, savedAt }))) return false;
  profile.savedAt = savedAt;
  return true;
}
export const wipeProfile = (): void => localStorage.removeItem(PROFILE_KEY);
