/*
 * Turns a running game into a plain record and builds a game up again from one. Of an actor only
 * the differences from what `known` can work out are written, and `thicken` lays those differences
 * over the same base; so whatever `known` yields must depend on `person`, `kind` and `id` alone,
 * which are kept for this. Anomalies are not written but laid out anew on the way back, with the
 * stored emission count. `isCalm` stands apart and only tells whether the player is out of danger.
 */
import type { Actor, GroundItem, Item, SaveData, Stash } from '../records.ts';
import { FIELDS } from '../story/fields.ts';
import { populateField } from './anomalies.ts';
import { away } from './clock.ts';
import { type Game, newPlayer } from './game.ts';
import { firstStanding, MUTANTS } from './kinds.ts';
import { personOf } from './people.ts';
import { normalizeWeather } from './weather.ts';

/** Two decimals are a centimetre: saves are short, and there are many of them. */
const short = <T>(value: T): T =>
  typeof value === 'number' && !Number.isInteger(value) && Number.isFinite(value)
    ? ((Math.round(value * 100) / 100) as T)
    : value;

/** For everybody else ten centimetres will do. */
const near = <T>(value: T): T => (typeof value === 'number' ? ((Math.round(value * 10) / 10) as T) : value);

const blank = {
  person: null,
  dialog: null,
  vx: 0,
  vy: 0,
  dead: false,
  deadT: 0,
  friendly: false,
  immortal: false,
  angry: false,
  forgave: false,
  angryAt: null,
  target: null,
  alert: 0,
  lastSeen: null,
  static: false,
  sit: null,
  talk: true,
  anim: 'idle',
  animT: 0,
  guard: false,
  stationGuard: false,
  goal: null,
  online: false,
  invis: false,
  visibleT: 0,
  attackCd: 0,
  lair: null,
  weapon: null,
  mag: 0,
  flashT: 0,
  hurtT: 0,
  items: [],
  money: 0,
  searched: false,
  plan: -1,
  says: null,
  saysT: 0,
} satisfies Partial<Actor>;

/** What the tables say of a person or a beast need not be kept. */
function known({ person, kind, id }: Thin): Partial<Actor> {
  // A person from the tables outweighs the kind: such an actor is made human whatever `kind` says.
  // Missing flags become false and missing health 100.
  if (person) {
    const { name, look, body, faction, dialog, weapon = null, ...rest } = personOf(person);
    const { immortal = false, guard = false, stationGuard = false, fixed = false, hp = 100 } = rest;
    return {
      ...blank,
      kind: 'human',
      name,
      look,
      body,
      faction,
      dialog,
      weapon,
      immortal,
      guard,
      stationGuard,
      static: fixed,
      hp,
      maxHp: hp,
    } as Partial<Actor>;
  }
  // No kind at all counts as human. The look hangs on the id, so number 12 is `loner#12` at each
  // load, without the look being stored.
  if (!kind || kind === 'human')
    return { ...blank, kind: 'human', look: `loner#${id}`, hp: 80, maxHp: 80 } as Partial<Actor>;
  const { name, hp } = MUTANTS[kind];
  return {
    ...blank,
    name,
    look: kind,
    body: kind,
    faction: 'monster',
    talk: false,
    invis: kind === 'bloodsucker',
    hp,
    maxHp: hp,
  } as Partial<Actor>;
}

/**
 * The stored form: differences only, but with the id, which the look of a nameless human is made
 * from.
 */
type Thin = Partial<Actor> & Pick<Actor, 'id'>;
/**
 * These are dropped even when they differ from the base. Each has a resting value in `blank`, and
 * that is what it starts from after loading.
 */
const passing = new Set<string>([
  'online',
  'vx',
  'vy',
  'flashT',
  'hurtT',
  'animT',
  'says',
  'saysT',
  'attackCd',
  'visibleT',
]);

/** Plain values are compared as they are: there are thousands of them, and the game waits meanwhile. */
const isSame = (one: unknown, other: unknown): boolean =>
  one === other ||
  (typeof one === 'object' && typeof other === 'object' && JSON.stringify(one) === JSON.stringify(other));

function thin(actor: Actor): Thin {
  const base = known(actor) as Record<string, unknown>;
  const { home, id, kind, person } = actor;
  // Values are compared first and rounded afterwards, so a small difference from the base is still
  // stored. Rounding touches plain numbers only: 12.34 becomes 12.3, while nested objects pass
  // through whole.
  const entries = Object.entries(actor)
    .filter(([key, value]) => !passing.has(key) && !isSame(value, base[key]))
    .map(([key, value]) => [key, near(value)]);
  // A home that lies where he stands, with the usual radius of 5 and the same yaw, is left out,
  // since `thicken` makes just such a home from his position.
  const isHome = Math.hypot(home.x - actor.x, home.y - actor.y) < 0.1 && home.r === 5;
  return {
    ...Object.fromEntries(entries),
    id,
    kind,
    person: person ?? undefined,
    home:
      isHome && home.yaw === actor.yaw
        ? undefined
        : { x: short(home.x), y: short(home.y), z: short(home.z), yaw: short(home.yaw), r: home.r },
  } as unknown as Thin;
}

/**
 * Later spreads win: blank, tables, made-up home, then what was stored. The fresh `items` array
 * keeps actors from sharing the one in `blank`, and `person` comes last so that a missing one is
 * null and not undefined.
 */
const thicken = (stored: Thin): Actor => {
  const { x = 0, y = 0, z = 0, yaw = 0, person = null } = stored;
  return { ...blank, ...known(stored), items: [], home: { x, y, z, yaw, r: 5 }, ...stored, person } as Actor;
};

/** Whoever goes away under a red sky comes back to the siren: nobody wakes up in the middle of a storm. */
function skyOf({ emission, time }: Game): SaveData['emission'] {
  // A storm under way is put back to its beginning: `next` is the present time, so it is due at
  // once after loading.
  if (emission.phase !== 'none') return { ...emission, phase: 'none', t: 0, next: time };
  // JSON writes Infinity as null, so "no storm planned" travels as -1, and `restore` turns any
  // negative number back.
  return { ...emission, next: Number.isFinite(emission.next) ? emission.next : -1 };
}

export function serialize(game: Game): SaveData {
  const { player } = game;
  const data = {
    version: 1,
    difficulty: game.difficulty,
    chance: game.rng.state(),
    time: game.time,
    realTime: game.realTime,
    tickN: game.tickN,
    player: Object.fromEntries(
      Object.entries(player).map(([key, value]) => [key, short(value)]),
    ) as unknown as SaveData['player'],
    actors: game.actors.map(thin) as Actor[],
    items: game.items,
    stashes: game.stashes,
    traderStock: game.traderStock,
    anomalies: [],
    artifacts: game.artifacts.filter(({ taken }) => !taken),
    emission: skyOf(game),
    weather: game.weather,
    quests: [...game.quests],
    flags: game.flags,
    rep: game.rep,
    relations: game.relations,
    safeWarnings: game.safeWarnings,
    encyclopedia: [...game.encyclopedia],
    places: [...game.places],
    pda: game.pda,
    told: [...game.told],
    stats: game.stats,
    ...(game.unread && { unread: game.unread }),
  } satisfies SaveData;
  // The round trip cuts the record loose from the live lists it was built of. It also drops keys
  // that are undefined, and `thicken` needs that: an explicit undefined `home` would overwrite the
  // one it makes up.
  return JSON.parse(JSON.stringify(data)) as SaveData;
}

/** The highest number that anything in it has: whatever is made from now on must not take one of them. */
function highest(data: SaveData): number {
  const lists: readonly Item[][] = [
    data.player.inv,
    data.items.map(({ item }: GroundItem) => item),
    ...data.stashes.map(({ items }: Stash) => items),
    ...Object.values(data.traderStock),
    ...data.actors.map(({ items }) => items ?? []),
  ];
  const numbers = [
    ...lists.flat().map(({ uid }) => uid),
    ...data.actors.map(({ id }) => id),
    ...data.artifacts.map(({ uid }) => uid),
  ];
  // A fold copes with any length, where spreading thousands of numbers into one call can fail.
  // With nothing numbered it gives 0.
  return numbers.reduce((most, uid) => Math.max(most, uid), 0);
}

/** What a game takes back as it was written. */
const asTheyAre = [
  'time',
  'realTime',
  'tickN',
  'items',
  'stashes',
  'traderStock',
  'artifacts',
  'flags',
  'rep',
  'safeWarnings',
  'pda',
  'stats',
  'weather',
] as const;

export function restore(game: Game, stored: SaveData): void {
  // Checked before the game is touched, so a foreign record leaves it as it was.
  if (stored?.version !== 1 || !Array.isArray(stored.player?.inv) || !Array.isArray(stored.actors))
    throw new Error('Это не сохранение «Фенмарка».');
  // Play goes on changing these objects, and the caller's record must not change with them.
  const data = structuredClone(stored);
  // A field that the record lacks keeps the value of a new player; `relations` is filled up from
  // its first values likewise.
  game.player = { ...newPlayer(), ...data.player };
  game.actors = data.actors.map((actor) => thicken(actor));
  game.emission = { ...data.emission, next: data.emission.next < 0 ? Number.POSITIVE_INFINITY : data.emission.next };
  for (const field of asTheyAre) Object.assign(game, { [field]: data[field] });
  game.relations = { ...firstStanding, ...data.relations };
  game.quests = new Map(data.quests);
  game.encyclopedia = new Set(data.encyclopedia);
  game.places = new Set(data.places);
  game.told = new Set(data.told);
  // If 57 is the highest number in use, the next new thing gets 58.
  game.uid = highest(data) + 1;
  // Fields lie where their seed puts them.
  for (const field of FIELDS) {
    if (!game.world.places[field.place]) continue;
    // Fields that never move get 0; the others get the count of storms, so they are asked for with
    // the same number until another storm has been counted.
    populateField(game, field, field.noRespawn || field.fixedMarker ? 0 : game.emission.count);
  }
  normalizeWeather(game);
  // Set after the fields and the weather, so that nothing drawn there can shift the stored
  // sequence.
  game.rng.setState(data.chance);
  game.newsAt = game.time + 12;
  game.unread = data.unread;
}

/** Nobody comes back into a fight, a deep fall, or to his last breath. */
export function isCalm({ player, near, dead, unread }: Game): boolean {
  if (unread?.type === 'end') return true; // Whatever comes running, the tale has been told.
  const { hp, healT, bleed, rad, vz } = player;
  // What bleeding and radiation will still take. Bleeding of 1 costs 3.2; radiation counts only
  // above 55, so 65 costs 10² / 2 = 50. With 60 health and that radiation 10 would be left, which
  // is under the 12 asked for below.
  const willLose = 3.2 * bleed ** 2 + Math.max(0, rad - 55) ** 2 / 2;
  if (dead || vz < -8 || hp + healT - willLose < 12) return false;
  return !near.some((actor) => actor.target === 'player' && !actor.dead && away(actor, player) < 60);
}
