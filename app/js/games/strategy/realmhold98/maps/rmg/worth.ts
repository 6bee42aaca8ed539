/*
 * Turns an object type, a tier and a ground into a full description of what to place: its
 * properties, its worth and perhaps a guard. specFor drives the rest: propsFor draws the details,
 * worthOf prices the result, and guardOf turns a share of that price into a number of units. The
 * random choices come from g.rng, so adding, dropping or reordering a draw changes what later
 * draws give for the same seed. The short number tables are indexed by tier, offer or circle.
 */
import { valuable } from '../../rules/map-file.ts';
import type { MapObject, Mood, Quest } from '../../rules/types.ts';
import { vaultPrize } from '../../rules/visits.ts';
import { ARTIFACTS } from '../../tables/artifacts.ts';
import { TOWN } from '../../tables/constants.ts';
import { FACTION_ORDER, FACTIONS } from '../../tables/factions.ts';
import { OBJ } from '../../tables/objects.ts';
import { SPELLS } from '../../tables/spells.ts';
import { STONES } from '../../tables/stones.ts';
import { UNITS } from '../../tables/units.ts';
import type { Generator } from './record.ts';

// What things are worth, and who guards them.

const mineWorth: Readonly<Record<string, number>> = {
  gold: 7000,
  wood: 1500,
  ore: 1500,
  moonsilver: 3500,
  amber: 3500,
  salt: 3500,
  ember: 3500,
};
const chestWorth = [1000, 1500, 2500, 5000];
const shrineWorth = [0, 800, 1600, 3000];
/**
 * Indexed by tier, like ratioOf below: the chance that a thing is guarded though valuable() does
 * not demand it. At tier 0 it is 0, so there only valuable things get a guard.
 */
const chanceOf = [0, 0.25, 0.45, 0.7];
const ratioOf = [0, 0.7, 0.95, 1.2];
/** What must be beaten to go through a pass. */
export const passValue = [0, 2600, 5200, 11000];

/**
 * Kept out of guards below tier 3, whatever the value to be guarded.
 */
const top = ['moondrake', 'windmills', 'ogres'];
/** Who is at home on which ground. */
const homes: Readonly<Record<string, readonly string[]>> = {
  forest: ['bears', 'boars', 'willowisps', 'poachers', 'moonmoths'],
  swamp: ['toads', 'swamphags', 'willowisps'],
  steppe: ['nomads', 'saltcamels', 'eagles', 'boars'],
  saltflat: ['saltcamels', 'saltminers', 'golems'],
  sand: ['saltcamels', 'nomads', 'mimics'],
  highland: ['eagles', 'golems', 'ogres', 'bears'],
  cave: ['golems', 'mimics', 'saltminers', 'willowisps'],
  fungal: ['toads', 'moonmoths', 'swamphags'],
  ash: ['golems', 'landsknechts', 'ogres'],
  palegrass: ['moonmoths', 'hermits', 'eagles'],
  meadow: ['poachers', 'landsknechts', 'hermits', 'windmills'],
};

const pickOf = <T>(g: Generator, list: readonly T[]): T => list[Math.floor(g.rng() * list.length)]!;

let pool: string[] | null = null;
/** Whoever may stand guard: all neutral ones, and each people up to the fifth tier. */
export function guardPool(): string[] {
  // Built at the first call and then shared by all maps, so it must depend on the tables alone and
  // callers must not change it. Tiers count from 0 here, so tier < 5 keeps the first five with all
  // their forms.
  pool ??= [
    ...Object.values(UNITS)
      .filter(({ faction }) => faction === 'neutral')
      .map(({ id }) => id),
    ...FACTION_ORDER.flatMap((faction) =>
      FACTIONS[faction].units.flatMap((forms, tier) => (tier < 5 ? [...forms] : [])),
    ),
  ].filter((id) => UNITS[id] !== undefined);
  return pool;
}

export interface Guard {
  unit: string;
  count: number;
}
/**
 * Buys units of one kind for the value: 1425 at power 1 and a unit cost of 100 gives 14.25, so 14
 * of them. The value never falls below 120 and the count never below 1. Wet things skip the draw
 * and get one of two sea units by value.
 */
export function guardOf(g: Generator, value: number, ground: string, tier: number, wet = false): Guard {
  const v = Math.max(120, value * g.power);
  const number = (unit: string): Guard => ({ unit, count: Math.max(1, Math.round(v / UNITS[unit]!.cost)) });
  if (wet) return number(v > 6000 ? 'seaserpent' : 'pirates');
  const usable = guardPool().filter((id) => !UNITS[id]!.sea && (tier >= 3 || !top.includes(id)));
  // Keeps units that would come in stacks of 3 to 60, so that neither a lone giant nor an endless
  // crowd stands guard. If none fits, the choice falls back to all usable units.
  const fitting = usable.filter((id) => {
    const share = v / UNITS[id]!.cost;
    return share >= 3 && share <= 60;
  });
  // Compares the base of the unit, so upgraded forms are at home where their base form is. A
  // ground without an entry in homes likes nobody.
  const liked = fitting.filter((id) => homes[ground]?.includes(UNITS[id]!.base));
  // Natives are taken in about 70 percent of cases. With no native the draw is skipped altogether,
  // as && stops early.
  const list = liked.length > 0 && g.rng() < 0.7 ? liked : fitting.length > 0 ? fitting : usable;
  return number(pickOf(g, list));
}

export function worthOf(object: Pick<MapObject, 't'> & Partial<MapObject>): number {
  const type = OBJ[object.t]!;
  switch (type.kind) {
    case 'resource': {
      const [from, to] = type.span ?? [0, 0];
      // Without a set amount the middle of the span counts: a span of 4 to 8 is priced as 6
      // pieces.
      return (object.amount ?? (from + to) / 2) * TOWN.value[type.res!];
    }
    case 'mine':
      return mineWorth[type.res!] ?? 3000;
    case 'chest':
      return chestWorth[object.offer ?? 0] ?? 1000;
    case 'campfire':
      return 1000;
    case 'artifact':
      return ARTIFACTS[object.art ?? '']?.cost ?? 1500;
    case 'scroll':
      return 1200;
    case 'shrine':
      return shrineWorth[type.circle ?? 1] ?? 800;
    case 'dwelling': {
      const unit = UNITS[object.unit ?? type.unit ?? 'militia']!;
      return unit.growth * unit.cost * 1.5;
    }
    case 'vault':
      return vaultPrize(object.tier ?? 0).gold * 1.6;
    default:
      return type.worth ?? 500;
  }
}

const ofRank = (rank: string) => Object.values(ARTIFACTS).filter((art) => art.rank === rank && !art.scroll);
/** What a thing of this tier is like. */
export function propsFor(g: Generator, t: string, tier: number): Partial<MapObject> {
  const { kind, circle = 1 } = OBJ[t]!;
  if (kind === 'artifact') return { art: pickOf(g, ofRank(tier >= 3 ? 'relic' : tier === 2 ? 'rare' : 'plain')).id };
  // Tiers 0 and 1 both give offer 0. Tier 3 gives offer 2, which worthOf prices at 2500.
  if (kind === 'chest') return { offer: Math.max(0, tier - 1) };
  if (kind === 'shrine')
    return {
      spell: pickOf(
        g,
        Object.values(SPELLS).filter((spell) => spell.circle === circle),
      ).id,
    };
  if (kind === 'vault') return { tier: Math.min(3, tier) };
  if (kind === 'prison') return { hid: '', level: 3 + 2 * tier };
  if (kind === 'lore') return { text: pickOf(g, STONES) };
  if (kind === 'quest') {
    // At tier 2 the ask is 10 wood, 10 ore or one foe, and the reward is 3500 gold with 1500 xp.
    const asks: readonly Quest[] = [
      { kind: 'res', res: { wood: 6 + 2 * tier } },
      { kind: 'res', res: { ore: 6 + 2 * tier } },
      { kind: 'foes', count: 1 },
    ];
    return { quest: { ...pickOf(g, asks) }, reward: { gold: 1500 + 1000 * tier, xp: 500 + 500 * tier } };
  }
  return {};
}

export const moodOf = (tier: number): Mood => (['calm', 'wary', 'hostile', 'hostile'] as const)[Math.min(3, tier)]!;

export interface Spec {
  t: string;
  extra: Partial<MapObject>;
  worth: number;
  guard: (Guard & { mood: Mood }) | null;
}
export function specFor(g: Generator, t: string, tier: number, ground: string, more: Partial<MapObject> = {}): Spec {
  // The caller's values win over the drawn ones and are merged before pricing, so worth and guard
  // fit the final object.
  const extra = { ...propsFor(g, t, tier), ...more };
  const described = { t, ...extra } as MapObject;
  const worth = worthOf(described);
  // Vaults get no guard here. For valuable things the chance is not drawn, since || stops early.
  const isGuarded = OBJ[t]!.kind !== 'vault' && (valuable(described) || g.rng() < chanceOf[Math.min(3, tier)]!);
  // The ratio sets how much of the worth the guard costs: a chest of tier 2 is worth 1500, times
  // 0.95 is 1425. The floor of 300 matters at tier 0, where the ratio is 0.
  const guard = isGuarded
    ? {
        ...guardOf(g, Math.max(300, worth * ratioOf[Math.min(3, tier)]!), ground, tier, OBJ[t]!.wet),
        mood: moodOf(tier),
      }
    : null;
  return { t, extra, worth, guard };
}
