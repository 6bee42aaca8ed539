/*
 * Creates units and finds them by place. mkUnit fills in a complete record and enters it both in
 * game.units and in a grid of square cells; near and firstNear then look through the cells around
 * a point instead of the whole list. The grid holds positions as of the last rebuildHash, so it
 * has to be rebuilt after units have moved, while distances are measured from current coordinates.
 */
import { HASH, HASH_N, MAP } from '../tables/constants.ts';
import type { Game } from './game.ts';
import type { ChampDef, Kind, Stats, Unit } from './types.ts';

/**
 * A shared template: copy it for each unit, as mkUnit does, because recalculation writes into st.
 */
export const baseStats: Readonly<Stats> = {
  ad: 0,
  ap: 0,
  armor: 0,
  mr: 0,
  as: 0.625,
  range: 125,
  ms: 325,
  crit: 0,
  critMul: 2,
  ls: 0,
  sv: 0,
  cdr: 0,
  mpen: 0,
  hpReg: 0,
  mpReg: 0,
  ten: 0,
};

/** A unit as it comes into the match; what is given takes the place of what is usual. */
export function mkUnit(game: Game, kind: Kind, team: number, x: number, y: number, given: Partial<Unit> = {}): Unit {
  // Arrays, maps and objects are made anew in each call, so no two units share the defaults. What
  // is given comes last and replaces whole fields: a given st must be complete. def is really
  // undefined unless given, whatever its type says.
  const unit: Unit = {
    id: ++game.nextId,
    kind,
    team,
    x,
    y,
    px: x,
    py: y,
    r: 50,
    hp: 100,
    maxHp: 100,
    mp: 0,
    maxMp: 0,
    dead: false,
    st: { ...baseStats },
    status: [],
    shields: [],
    atkCd: 0,
    windup: 0,
    target: undefined,
    face: 1,
    vis: [team === 0, team === 1],
    hitBy: new Map(),
    z: 0,
    anim: { walk: 0, atk: 0, cast: 0, moving: false },
    lastDmgT: -99,
    lastChampDmgT: -99,
    k: {},
    passives: {},
    order: undefined,
    path: undefined,
    dash: undefined,
    baseMs: 325,
    baseAs: 0.625,
    baseAd: 0,
    struck: undefined,
    cid: '',
    def: undefined as unknown as ChampDef,
    name: '',
    level: 1,
    xp: 0,
    gold: 0,
    ranks: [],
    cds: [],
    items: [],
    buys: [],
    spells: [],
    spellCds: [],
    bonusAd: 0,
    reviving: false,
    skinId: '',
    lookFx: { proj: '', aura: '' },
    stealth: false,
    respawnT: 0,
    kills: 0,
    deaths: 0,
    assists: 0,
    cs: 0,
    streak: 0,
    dealt: 0,
    casts: [],
    apen: 0,
    mtype: '',
    aggro: false,
    lane: undefined,
    along: 0,
    home: [x, y],
    gives: 0,
    xpGives: 0,
    structure: false,
    heat: 0,
    life: 0,
    sight: 0,
    trueR: 0,
    pink: false,
    armT: 0,
    trigger: 0,
    champsOnly: false,
    ...given,
  };
  game.units.push(unit);
  // Entered at once, so that a search in the same step can find the newcomer before the next
  // rebuild.
  bucketOf(game, x, y).push(unit);
  return unit;
}

/**
 * Positions beyond the map fall into the cells at its edge, which keeps the index valid.
 */
const clampCell = (value: number) => Math.max(0, Math.min(HASH_N - 1, Math.floor(value / HASH)));
/**
 * Cells lie row by row, so game.hash needs HASH_N times HASH_N buckets.
 */
const bucketOf = (game: Game, x: number, y: number) => game.hash[clampCell(y) * HASH_N + clampCell(x)]!;

/** Whether some test holds for anybody near: without a list, for what is asked at every step. */
export function firstNear(
  game: Game,
  x: number,
  y: number,
  r: number,
  test: (unit: Unit) => boolean,
): Unit | undefined {
  const [left, right, top, bottom] = [clampCell(x - r), clampCell(x + r), clampCell(y - r), clampCell(y + r)];
  for (let row = top; row <= bottom; row++) {
    for (let column = left; column <= right; column++) {
      for (const unit of game.hash[row * HASH_N + column]!) {
        // The distance is tested before the callback, which therefore sees living units within
        // reach and nobody else.
        if (unit.dead || (unit.x - x) ** 2 + (unit.y - y) ** 2 > (r + unit.r / 2) ** 2) continue;
        // Returns the first match in the order of the cells, which need not be the nearest.
        if (test(unit)) return unit;
      }
    }
  }
  return undefined;
}

export function rebuildHash(game: Game): void {
  // Empties the buckets in place and reuses them. Don't call this from within a search, which
  // walks these same arrays.
  for (const bucket of game.hash) if (bucket.length) bucket.length = 0;
  for (const unit of game.units) if (!unit.dead) bucketOf(game, unit.x, unit.y).push(unit);
}

/**
 * Gives a new list, so the caller may create units while going through it. The order follows the
 * cells, not the distance.
 */
export function near(game: Game, x: number, y: number, r: number, test?: (unit: Unit) => boolean): Unit[] {
  const found: Unit[] = [];
  const [left, right, top, bottom] = [clampCell(x - r), clampCell(x + r), clampCell(y - r), clampCell(y + r)];
  for (let row = top; row <= bottom; row++) {
    for (let column = left; column <= right; column++) {
      for (const unit of game.hash[row * HASH_N + column]!) {
        if (unit.dead) continue;
        // Half of the unit's own radius counts as reach: with r 100 and a unit of radius 50, its
        // centre may be 125 away. Squares are compared to save the root.
        const reach = r + unit.r / 2;
        const [dx, dy] = [unit.x - x, unit.y - y];
        if (dx * dx + dy * dy <= reach * reach && (!test || test(unit))) found.push(unit);
      }
    }
  }
  return found;
}

/** All of other teams who can be hurt. */
export const enemiesIn = (game: Game, x: number, y: number, r: number, team: number): Unit[] =>
  near(game, x, y, r, (one) => one.team !== team && !one.structure && one.kind !== 'ward' && one.kind !== 'trap');

/**
 * From centre to centre; unlike near, it leaves the radii out.
 */
export const distance = (one: { x: number; y: number }, other: { x: number; y: number }): number =>
  Math.hypot(one.x - other.x, one.y - other.y);

/**
 * Keeps a coordinate at least 1 away from the edge of the map.
 */
export const inside = (value: number): number => Math.max(1, Math.min(MAP - 1, value));
