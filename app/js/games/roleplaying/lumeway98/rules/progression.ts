/*
 * Spends credits and items on levels, phases, abilities and cones, and writes the outcome straight
 * into the game's state. A paid step first works out its price and reasons for refusal, then goes
 * through `pay`, and touches the roster entry or cone only once that has succeeded. A refusal
 * comes back as undefined or false with nothing spent. Characters and cones share `judge` and
 * `costOf`, so their phases are refused in the same order. Saves without phases or cone levels are
 * filled in by `fixAscension` and `coneFix`.
 */
import { CONES } from '../data/cones.ts';
import {
  type AscRow,
  ascCap,
  ascPhase,
  bossThingOf,
  CHAR_ASC,
  CONE_ASC,
  expFor,
  familyOf,
  mostTrace,
  TL_ASC_ITEMS,
  TRACES,
  TUNING,
} from '../data/costs.ts';
import { ITEMS } from '../data/items.ts';
import type { Game } from './game.ts';
import type { ConeItem } from './state.ts';

export type Items = Readonly<Record<string, number>>;
export interface AscCost {
  /** The phase that it buys. */
  to: number;
  credits: number;
  tl: number;
  items: Items;
}
export interface AscInfo {
  asc: number;
  cost: AscCost | undefined;
  atCap: boolean;
  /** Why it cannot be done; nothing when it can. */
  why?: 'max' | 'lvl' | 'tl' | 'mats' | 'credits';
  /**
   * Ids of the items of which too few are owned, not how many are lacking.
   */
  short: string[];
  /** Some things are missing, and could be made of others. */
  synth: boolean;
}
export type Picks = Readonly<Record<string, number>>;

export const books = Object.keys(ITEMS).filter((id) => ITEMS[id]!.kind === 'book');

/**
 * Keeps out fractions and negatives: a pick of -1 would pass the test against the stock, and `pay`
 * would then add a book instead of taking one.
 */
const isWhole = (count: number) => Number.isInteger(count) && count >= 0;

export const canPay = (game: Game, items: Items): boolean =>
  Object.entries(items).every(([id, count]) => game.itemCount(id) >= count);

/** All or nothing. */
export function pay(game: Game, items: Items, credits = 0): boolean {
  // Both tests stand before the first deduction, so a failure leaves credits and items as they
  // were.
  if (game.state.credits < credits || !canPay(game, items)) return false;
  game.state.credits -= credits;
  for (const [id, count] of Object.entries(items)) game.addItem(id, -count);
  return true;
}

// ── Characters ──

export function useExp(game: Game, key: string, picks: Picks) {
  const entry = game.state.roster[key];
  if (!entry || entry.guest || entry.lvl >= game.levelCap(key)) return undefined;
  let gain = 0;
  // One bad pick refuses the whole lot, and nothing has been taken by then.
  for (const [id, count] of Object.entries(picks)) {
    if (!books.includes(id) || !isWhole(count) || count > game.itemCount(id)) return undefined;
    gain += count * ITEMS[id]!.value!;
  }
  const cost = game.expCredits(gain);
  // Kept now, because `to` is read from the same entry after the experience has been added.
  const from = entry.lvl;
  if (gain <= 0 || !pay(game, picks, cost)) return undefined;
  game.addExp(key, gain);
  return { from, to: entry.lvl, gain, cost };
}

/**
 * The row at index `phase` is the price of leaving that phase: row 0 buys phase 1.
 */
const costOf = (row: AscRow, phase: number, items: Record<string, number>): AscCost => ({
  to: phase + 1,
  credits: Math.round(row.cr * TUNING.upCredit),
  tl: row.tl,
  items,
});

/**
 * Past the last row there is no cost, which `judge` reports as 'max'.
 */
export function ascCost(key: string, phase: number): AscCost | undefined {
  const row = CHAR_ASC[key.startsWith('trail') ? 'trail' : 'usual'][phase];
  if (!row) return undefined;
  const items = { [`${familyOf(key)}${row.foe[0]}`]: row.foe[1] };
  if (row.boss) items[bossThingOf(key)] = row.boss;
  return costOf(row, phase, items);
}

/** What speaks against a phase, in the order in which one would mind it. */
function judge(game: Game, asc: number, cost: AscCost | undefined, atCap: boolean, isGuest = false): AscInfo {
  const short = Object.entries(cost?.items ?? {}).flatMap(([id, count]) => (game.itemCount(id) < count ? [id] : []));
  // The first reason that fits wins: whoever lacks both items and credits hears 'mats'. A guest
  // gets 'lvl' even at the cap, unless no phase is left.
  const why = !cost
    ? 'max'
    : isGuest || !atCap
      ? 'lvl'
      : game.trailLevel() < cost.tl
        ? 'tl'
        : short.length
          ? 'mats'
          : game.state.credits < cost.credits
            ? 'credits'
            : undefined;
  return { asc, cost, atCap, short, synth: short.length > 0 && game.ascSynthCovers(cost!.items), ...(why && { why }) };
}

export function ascInfo(game: Game, key: string): AscInfo | undefined {
  const entry = game.state.roster[key];
  if (!entry) return undefined;
  const asc = game.ascOf(key);
  return judge(game, asc, ascCost(key, asc), entry.lvl >= ascCap(asc), entry.guest);
}

/** Every other phase brings a pass for somebody new. */
const passAt = (phase: number): number => phase % 2;

export function ascend(game: Game, key: string) {
  const info = ascInfo(game, key);
  if (!info?.cost || info.why || !pay(game, info.cost.items, info.cost.credits)) return undefined;
  const { to } = info.cost;
  game.state.roster[key]!.asc = to;
  // 1 for an odd phase, 0 for an even one: going from 0 to 1 brings a pass, from 1 to 2 none.
  const pass = passAt(to);
  if (pass) game.addItem('pass', 1);
  game.clampHp(key);
  return { from: info.asc, to, cap: ascCap(to), pass };
}

export interface LevelPlan {
  ok: boolean;
  from: number;
  to: number;
  asc: number;
  /**
   * Experience still to be gained, less what the character already holds.
   */
  exp: number;
  credits: number;
  /**
   * Materials of the phases and books together, in one bill.
   */
  items: Items;
  pass: number;
}

/** What it takes to come to a level, with all phases on the way. */
export function planUp(game: Game, key: string, target: number): LevelPlan | undefined {
  const entry = game.state.roster[key];
  if (!entry) return undefined;
  // Whole levels between the present one and 80: 12.7 becomes 12, 95 becomes 80. A target below
  // the present level becomes the present level, and the plan is then not `ok`.
  const to = Math.max(entry.lvl, Math.min(80, Math.floor(target)));
  const from = game.ascOf(key);
  // A phase already reached is never planned away, even if the level would do with a lower one.
  const asc = Math.max(from, ascPhase(to));
  const items: Record<string, number> = {};
  // Starts below zero so that experience in hand counts: with 30 held and two levels costing 100
  // and 120, 190 remain. With no level to climb it would stay at -30, hence the floor of 0 below.
  let exp = -entry.exp;
  let credits = 0;
  let pass = 0;
  let tl = 0;
  for (let level = entry.lvl; level < to; level++) exp += expFor(level);
  exp = Math.max(0, exp);
  for (let phase = from; phase < asc; phase++) {
    const cost = ascCost(key, phase)!;
    credits += cost.credits;
    pass += passAt(cost.to);
    // The strictest phase decides; trail levels are not added up.
    tl = Math.max(tl, cost.tl);
    for (const [id, count] of Object.entries(cost.items)) items[id] = (items[id] ?? 0) + count;
  }
  const picks = game.expBooks(exp);
  // Without fitting books `picks` is undefined, so the bill lists the phases' materials alone and
  // `ok` is false.
  for (const [id, count] of Object.entries(picks ?? {})) items[id] = (items[id] ?? 0) + count;
  credits += game.expCredits(exp);
  const ok =
    to > entry.lvl &&
    !entry.guest &&
    picks !== undefined &&
    tl <= game.trailLevel() &&
    game.state.credits >= credits &&
    canPay(game, items);
  return { ok, from: entry.lvl, to, asc, exp, credits, items, pass };
}

export function applyUp(game: Game, key: string, target: number): LevelPlan | undefined {
  // Planned afresh from the present state, so an older plan shown to the player is not what gets
  // paid.
  const plan = planUp(game, key, target);
  const entry = game.state.roster[key];
  if (!plan?.ok || !entry || entry.guest || !pay(game, plan.items, plan.credits)) return undefined;
  // The phase goes before the experience, as the planned level may lie beyond what the old phase
  // allows.
  entry.asc = plan.asc;
  game.addExp(key, plan.exp);
  game.clampHp(key);
  if (plan.pass) game.addItem('pass', plan.pass);
  return plan;
}

/** Teaches the next level of an ability: 0 to 3. */
export function learn(game: Game, key: string, which: 0 | 1 | 2 | 3): boolean {
  const entry = game.state.roster[key];
  const price = tracePrice(game, key, which);
  if (!entry || !price || price.isLocked || !pay(game, price.items, price.credits)) return false;
  entry.traces[which]++;
  return true;
}
export function tracePrice(game: Game, key: string, which: number) {
  const entry = game.state.roster[key];
  // An unknown character counts as fully taught and so gets no price.
  const level = entry?.traces[which] ?? mostTrace;
  if (!entry || entry.guest || level >= mostTrace) return undefined;
  const { path } = game.kitOf(key);
  // A locked ability still has its price. In phase 1 the cap is 3, so level 3 is locked until
  // phase 2.
  return { credits: TRACES.cost(level), items: TRACES.mats(path, level), isLocked: level >= traceCap(game.ascOf(key)) };
}
export const traceCap = (phase: number): number => Math.min(mostTrace, 2 + phase);

// ── Cones ──

/** Fills in what cones of old saves lack. */
export function coneFix(game: Game, cone: ConeItem, lvl?: number): ConeItem {
  // A missing level marks an old cone. It takes the level passed in, else its wearer's, else 1,
  // and its phase follows from that. A second call changes nothing.
  if (cone.lvl === undefined) {
    const wearer = game.coneWorn(cone.uid);
    cone.lvl = lvl ?? (wearer ? game.state.roster[wearer]!.lvl : 1);
    cone.asc = ascPhase(cone.lvl);
    cone.exp = 0;
  }
  cone.exp ??= 0;
  cone.asc ??= ascPhase(cone.lvl);
  cone.lock ??= false;
  return cone;
}

export const supOf = ({ sup = 1 }: ConeItem): number => sup;
export const mostSup = 5;

export function coneMerge(game: Game, cone: ConeItem | undefined, donor: ConeItem | undefined): ConeItem | undefined {
  if (!cone || !donor || cone === donor || cone.uid === donor.uid || cone.id !== donor.id) return undefined;
  // The counts add up: 2 and 3 make 5 and pass, 3 and 3 are refused. Only the donor must be
  // unlocked and unworn, since only the donor vanishes.
  if (donor.lock || game.coneWorn(donor.uid) || supOf(cone) + supOf(donor) > mostSup) return undefined;
  cone.sup = supOf(cone) + supOf(donor);
  game.state.inv.cones = game.state.inv.cones.filter(({ uid }) => uid !== donor.uid);
  return cone;
}

export function coneSalvageable(game: Game, cone: ConeItem, includeEnhanced = false): boolean {
  // An id without data counts as rarity 5 and is therefore kept.
  const rarity = CONES[cone.id]?.rarity ?? 5;
  return rarity < 5 && !cone.lock && !game.coneWorn(cone.uid) && (includeEnhanced || !game.coneIsEnhanced(cone));
}

export interface SalvageOptions {
  sortKey?: string;
  sortDir?: number;
  dir?: number;
  includeEnhanced?: boolean;
}
export function coneSalvageList(
  game: Game,
  sort: string | SalvageOptions = 'rarity',
  dir = 1,
  options: SalvageOptions = {},
) {
  // With a sort name, `dir` and `options` apply; with an object, both are ignored. In either case
  // a `sortDir` wins over `dir`.
  const asked = typeof sort === 'string' ? { ...options, sortKey: sort, dir } : sort;
  const { sortKey = 'rarity', includeEnhanced = false } = asked;
  const list = game.state.inv.cones.filter((cone) => coneSalvageable(game, cone, includeEnhanced));
  return game.sortCones(list, sortKey, asked.sortDir ?? asked.dir ?? 1);
}

export function coneSalvage(game: Game, uids: readonly number[]) {
  const preview = game.coneSalvagePreview(uids);
  if (preview.count === 0) return undefined;
  // Goes by the uids of the preview, not those asked for, so that what is removed matches the
  // items given.
  const gone = new Set(preview.uids);
  game.state.inv.cones = game.state.inv.cones.filter(({ uid }) => !gone.has(uid));
  for (const [id, count] of Object.entries(preview.items)) game.addItem(id, count);
  return preview;
}

export function coneAscCost(cone: ConeItem, phase: number): AscCost | undefined {
  const { rarity, path } = CONES[cone.id] ?? {};
  const row = rarity && CONE_ASC[rarity][phase];
  if (!row || !path) return undefined;
  const [suffix, count] = row.path!;
  return costOf(row, phase, { [`${familyOf(cone.id)}${row.foe[0]}`]: row.foe[1], [`${path}${suffix}`]: count });
}

export function coneAscInfo(game: Game, cone: ConeItem): AscInfo {
  // Must come first: the phase and level read below may be missing until then.
  coneFix(game, cone);
  return judge(game, cone.asc!, coneAscCost(cone, cone.asc!), cone.lvl! >= ascCap(cone.asc!));
}

export function coneAscend(game: Game, cone: ConeItem) {
  const { asc, cost, why } = coneAscInfo(game, cone);
  if (!cost || why || !pay(game, cost.items, cost.credits)) return undefined;
  cone.asc = cost.to;
  return { from: asc, to: cost.to, cap: ascCap(cost.to) };
}

/** Books teach cones as well; what is too much for the phase is refused, not lost. */
export function coneUseExp(game: Game, cone: ConeItem, picks: Picks) {
  coneFix(game, cone);
  const cap = ascCap(cone.asc!);
  let gain = 0;
  for (const [id, count] of Object.entries(picks)) {
    if (!books.includes(id) || !isWhole(count) || count > game.itemCount(id)) return undefined;
    gain += count * ITEMS[id]!.value!;
  }
  const cost = game.expCredits(gain);
  if (gain <= 0 || cone.lvl! >= cap || !pay(game, picks, cost)) return undefined;
  const from = cone.lvl!;
  cone.exp! += gain;
  // Each round takes off the price of the level being left, then raises it: 250 experience against
  // prices of 100 and 120 gives two levels and leaves 30, if the cap allows.
  while (cone.lvl! < cap && cone.exp! >= expFor(cone.lvl!)) cone.exp! -= expFor(cone.lvl!++);
  if (cone.lvl === cap) cone.exp = 0;
  return { from, to: cone.lvl!, gain, cost };
}

/** Brings a save from before the phases up to date. */
export function fixAscension(game: Game, isOld = game.state.asv !== 1): void {
  const { state } = game;
  for (const entry of Object.values(state.roster)) entry.asc ??= ascPhase(entry.lvl);
  const average = game.avgLevel();
  for (const cone of state.inv.cones) {
    const wearer = game.coneWorn(cone.uid);
    // Worn cones take their wearer's level, the others the average; either counts only where a
    // cone has no level yet.
    coneFix(game, cone, wearer ? state.roster[wearer]!.lvl : average);
  }
  if (isOld) {
    // Hands over the items for trail levels already claimed. Setting `asv` below keeps the next
    // call with the default `isOld` from giving them again.
    for (const level of state.tlGot)
      for (const [id, count] of Object.entries(TL_ASC_ITEMS[level] ?? {})) if (count) game.addItem(id, count);
  }
  state.asv = 1;
}
