import { BANNERS, mostPatience } from '../data/banners.ts';
import { CONES } from '../data/cones.ts';
import { TUNING } from '../data/costs.ts';
import { GLENDOR, GLENDOR_TIERS } from '../data/encounters.ts';
import { DAILY } from '../data/extras.ts';
import { Battle } from './battle.ts';
import type { Game } from './game.ts';

// ── Extra coaches ──

export interface Meeting {
  kind: 'person' | 'cone';
  id: string;
  rarity: 3 | 4 | 5;
  /** Somebody whom one knows already: Solvarin paints. */
  isAgain?: boolean;
}

/** How likely the one named on the door gets on, when somebody with five stars does. */
export function featuredShare(key: string, party: readonly string[]): number {
  const { kind, party: friend } = BANNERS[key]!;
  const rates: Readonly<Record<string, number>> = {
    std: 0,
    sig: TUNING.sigFeatured,
    cone: TUNING.coneFeatured,
    forge: TUNING.forgeFeatured,
    conv: TUNING.convFeatured,
    guild: TUNING.guildFeatured,
    mid: TUNING.midFeatured,
    con: TUNING.conFeatured,
  };
  return Math.min(1, rates[kind]! + (friend && party.includes(friend) ? TUNING.guildParty : 0));
}

/** Cones that somebody in an extra coach brings along; the others lie on the seats. */
const carried = new Set(Object.values(BANNERS).flatMap(({ stars }) => Object.values(stars)));

/** One ride. Whoever has waited long enough meets somebody with five stars; after a wrong one, the right one. */
export function ride(game: Game, key: string): Meeting | undefined {
  const banner = BANNERS[key];
  if (!banner || game.itemCount('pass') < banner.pass) return undefined;
  game.addItem('pass', -banner.pass);
  const { random, state } = game;
  const [waited = 0, isSure = 0] = state.pity[key] ?? [];
  const pick = <T>(list: readonly T[]): T => list[Math.floor(random() * list.length)]!;
  const chance = waited + 1 >= mostPatience ? 1 : 0.025 + Math.max(0, waited - 25) * 0.05;
  const meet = (id: string, rarity: 4 | 5): Meeting => {
    const isAgain = game.has(id);
    game.join(id);
    return { kind: 'person', id, rarity, isAgain };
  };
  if (random() < chance) {
    const { featured, stars } = banner;
    const isRight = featured !== undefined && (isSure > 0 || random() < featuredShare(key, state.party));
    const who = isRight ? featured : pick(Object.keys(stars).filter((id) => id !== featured));
    state.pity[key] = [0, featured && !isRight ? 1 : 0];
    if (random() < 0.25) game.addCone(stars[who]!);
    return meet(who, 5);
  }
  state.pity[key] = [waited + 1, isSure];
  if (random() < 0.24) return meet(pick(banner.four), 4);
  const luck = random();
  const rarity = luck < 0.04 ? 5 : luck < 0.28 ? 4 : 3;
  const cone = pick(Object.keys(CONES).filter((id) => CONES[id]!.rarity === rarity && !carried.has(id)));
  game.addCone(cone);
  return { kind: 'cone', id: cone, rarity };
}

// ── Errands of a day ──

export function beginDay(game: Game, day: string): void {
  if (game.state.day === day) return;
  game.state.day = day;
  game.state.daily = {};
}
export const errandDone = (game: Game, id: string): boolean =>
  (game.state.daily[id] ?? 0) >= DAILY.find((one) => one.id === id)!.count;

/** Counts towards an errand; its reward comes at once. */
export function countErrand(game: Game, id: string, by = 1): void {
  const errand = DAILY.find((one) => one.id === id);
  if (!errand || by <= 0 || errandDone(game, id)) return;
  game.state.daily[id] = (game.state.daily[id] ?? 0) + by;
  if (!errandDone(game, id)) return;
  game.state.jade += 20;
  game.state.credits += 120;
  if (DAILY.every((one) => errandDone(game, one.id))) game.addItem('pass', 2);
  game.emit({ kind: 'errand', id });
}

// ── Second meetings ──

export function glendorBattle(game: Game, id: string, tier: number): Battle {
  const { waves } = GLENDOR.find((one) => one.id === id)!;
  const { lvl } = GLENDOR_TIERS[tier]!;
  const rows = waves.map((wave) => wave.map((foe) => `${foe}:${lvl}`));
  return new Battle({
    party: game.fhSpecs(),
    waves: rows,
    seed: Math.floor(game.random() * 1e9) + 1,
    boss: true,
    noFlee: true,
  });
}
/** What a second meeting brings beyond the spoils of any fight; the first time at each level also a pass, and the trail. */
export function glendorReward(game: Game, id: string, tier: number): Record<string, number> {
  const { reward } = GLENDOR.find((one) => one.id === id)!;
  const items = { [reward]: 1 + tier, book1: 2 + tier };
  for (const [item, count] of Object.entries(items)) game.addItem(item, count);
  game.state.credits += 200 * (tier + 1);
  const key = `glendor_${id}`;
  if ((game.state.flags[key] ?? 0) < tier + 1) {
    game.state.flags[key] = tier + 1;
    game.state.jade += 15;
    game.addItem('pass', 1);
    game.addTrailExp(90 * (tier + 1));
  }
  return items;
}
