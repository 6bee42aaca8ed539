// Who comes on a day: the plan gives how many and of what kind, the seed who exactly.
import { type Random, weighted } from '#lib/random.ts';
import type { Arrival, Level, TypeId } from './records.ts';

const firstAt = 2;

export function makeSchedule(level: Level, random: Random): Arrival[] {
  const { length, groups, couriers = 0, fixed = [], sizes, types } = level;
  const kinds = Object.keys(types) as TypeId[];
  const gap = length / groups;
  const arrivals: Arrival[] = [...fixed];
  for (let at = 0; at < groups; at++) {
    const type = weighted(random, kinds, (kind) => types[kind]!)!;
    const size = weighted(
      random,
      sizes.map((weight, index) => ({ weight, size: index + 1 })),
      (one) => one.weight,
    )!.size;
    // Nobody comes at the same moment as the last one: a third of the gap is chance.
    arrivals.push({
      at: firstAt + gap * (at + random() * 0.34),
      size: type === 'aunt' ? Math.min(size, 2) : size,
      type,
    });
  }
  for (let at = 0; at < couriers; at++) {
    const share = (at + 0.4 + random() * 0.4) / couriers;
    arrivals.push({ at: 10 + share * (length - 20), size: 1, type: 'worker', courier: true });
  }
  return arrivals.sort((one, other) => one.at - other.at);
}
