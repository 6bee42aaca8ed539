/*
 * Keeps the counters of a mission and turns them into a rating with medals. The counters start
 * from zero, except for the lowest health, which starts full and can only sink.
 */
import { clamp } from '#lib/numbers.ts';
import type { Objective, Text } from './records.ts';

export interface Stats {
  time: number;
  shots: number;
  hits: number;
  kills: number;
  headshots: number;
  dmgTaken: number;
  alarms: number;
  dishonor: number;
  minHp: number;
  /** Bullets did him nothing, if only on a part of the way. */
  isIronskinned?: boolean;
}

export const newStats = (): Stats => ({
  time: 0,
  shots: 0,
  hits: 0,
  kills: 0,
  headshots: 0,
  dmgTaken: 0,
  alarms: 0,
  dishonor: 0,
  minHp: 100,
});

export type Medal = 'bronze' | 'silver' | 'dsc' | 'purple' | 'shadow';

export const medalNames: Readonly<Record<Medal, { name: Text; about: Text }>> = {
  bronze: { name: ['Бронзовая пуговица', 'Bronze Button'], about: ['Вернулся', 'Came back'] },
  silver: { name: ['Серебряный свисток', 'Silver Whistle'], about: ['Вернулся целым', 'Came back in one piece'] },
  dsc: {
    name: ['Крест за чистую работу', 'Cross for Clean Work'],
    about: ['За то, о чём нельзя рассказать дома', 'For what cannot be told at home'],
  },
  purple: {
    name: ['Лиловый бинт', 'Purple Bandage'],
    about: ['Ранен. Дошёл', 'Wounded. Got there'],
  },
  shadow: { name: ['Тень', 'Shadow'], about: ['Вас там не было', 'You were never there'] },
};

const par = 600;
const skillFactors = [0.85, 1, 1.12];

/** From 0 to 100, with the medals that go with it. */
export function rateMission(stats: Stats, skill: number, objectives: readonly Objective[] = []) {
  // Whoever never fired gets half the points for accuracy.
  const acc = stats.shots > 0 ? stats.hits / stats.shots : 0.5;
  // Full marks up to 400 seconds, then falling to a fifth at 1200 and beyond.
  const time = clamp(1.4 - (stats.time / par) * 0.6, 0.2, 1);
  const health = clamp(1 - stats.dmgTaken / 300);
  // The weights add up to 100. Half the shots hitting, 400 seconds, no wounds, headshots or alarms
  // give 19 + 22 + 25 + 0 + 5 = 71.
  const raw = 38 * acc + 22 * time + 25 * health + 10 * Math.min(1, stats.headshots / 6) + (stats.alarms ? 0 : 5);
  const extra = objectives.filter(({ optional, state }) => optional && state === 'done').length * 4;
  // Optional aims and dishonor stay outside the skill factor. Those 71 points become 79.52 at
  // skill 2, which rounds to 80 and just earns "dsc"; at skill 0 they become 60.
  const sum = raw * (skillFactors[skill] ?? 1) + extra - 15 * stats.dishonor;
  // Products of such factors end a hair below the half that they mean.
  const rating = clamp(Math.floor(sum + 0.5 + 1e-9), 0, 100);
  const medals: Medal[] = ['bronze'];
  if (rating >= 55) medals.push('silver');
  if (rating >= 80 && skill >= 1 && stats.dishonor === 0) medals.push('dsc');
  // Goes by the lowest health reached, so later healing does not take it away.
  if (stats.minHp <= 20) medals.push('purple');
  if (objectives.some(({ type, state }) => type === 'stealth' && state === 'done')) medals.push('shadow');
  return { rating, acc, medals };
}
