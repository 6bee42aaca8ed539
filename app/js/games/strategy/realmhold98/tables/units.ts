import type { FactionId } from '../rules/types.ts';
import type { Unit } from './records.ts';
import { barrowsUnits } from './units/barrows.ts';
import { forgeUnits } from './units/forge.ts';
import { leagueUnits } from './units/league.ts';
import { machineUnits } from './units/machines.ts';
import { neutralUnits } from './units/neutral.ts';
import type { Row } from './units/row.ts';
import { thicketUnits } from './units/thicket.ts';
import { throneUnits } from './units/throne.ts';
import { tideUnits } from './units/tide.ts';
import { growths, worths } from './units/worth.ts';

const peoples: Readonly<Record<FactionId, readonly Row[]>> = {
  league: leagueUnits,
  barrows: barrowsUnits,
  thicket: thicketUnits,
  forge: forgeUnits,
  tide: tideUnits,
  throne: throneUnits,
};

const unitOf = (
  { id, name, many, numbers: { lowest, highest, shots = 0, ...numbers }, traits, about }: Row,
  place: Pick<Unit, 'faction' | 'tier' | 'form' | 'base'>,
): Unit => ({
  id,
  name,
  many,
  ...place,
  ...numbers,
  dmg: [lowest, highest],
  shots,
  growth: growths[place.tier - 1]!,
  cost: worths[id] ?? 1,
  ...traits,
  about,
});

/** Rows of three: the first form of a tier, and its two better ones. */
const ofPeople = (faction: FactionId): Unit[] =>
  peoples[faction].map((row, at) =>
    unitOf(row, {
      faction,
      tier: Math.floor(at / 3) + 1,
      form: (at % 3) as Unit['form'],
      base: peoples[faction][at - (at % 3)]!.id,
    }),
  );

/** All creatures and machines by key. */
export const UNITS: Readonly<Record<string, Unit>> = Object.fromEntries(
  [
    ...(Object.keys(peoples) as FactionId[]).flatMap(ofPeople),
    ...neutralUnits.map((row) => unitOf(row, { faction: 'neutral', tier: row.tier, form: 0, base: row.id })),
    ...machineUnits.map((row) => unitOf(row, { faction: 'machine', tier: 4, form: 0, base: row.id })),
  ].map((unit) => [unit.id, unit]),
);

/** The keys of a people's creatures by tier, each with its two better forms. */
export const unitsOf = (faction: FactionId): [string, string, string][] =>
  Array.from({ length: 7 }, (_, tier) => {
    const [first, a, b] = peoples[faction].slice(tier * 3, tier * 3 + 3);
    return [first!.id, a!.id, b!.id];
  });

/** The better form that a branch leads to; nothing for what is as good as it gets. */
export function upgradeOf(unit: string, branch: 'a' | 'b'): string | null {
  const { faction, form, tier } = UNITS[unit]!;
  if (form !== 0 || faction === 'neutral' || faction === 'machine') return null;
  return unitsOf(faction)[tier - 1]![branch === 'a' ? 1 : 2];
}
