/*
 * Builds a companion's sheet from its table entry and dresses it by level and path alone.
 */
import { COMPANIONS } from '../tables/companions.ts';
import { PATH_CONE, PATH_CONE3, type PathId } from '../tables/paths.ts';
import type { Sheet } from './records.ts';
import { newSheet } from './sheet.ts';

/** What a companion of that level wears. */
export function compGear(level: number, path: PathId): Record<string, string> {
  // Level 8 wears grade 3 with a cone from PATH_CONE3; level 9 changes only the four armour pieces
  // to 3s.
  const grade = level >= 9 ? '3s' : level >= 6 ? '3' : '2';
  const cone = (level >= 6 ? PATH_CONE3 : PATH_CONE)[path];
  return { cone, head: `head${grade}`, hands: `hands${grade}`, body: `body${grade}`, feet: `feet${grade}` };
}

export function companionSheet(id: string, level: number, name?: string): Sheet {
  // An unknown id falls back to the first companion in the table.
  const companion = COMPANIONS[id] ?? Object.values(COMPANIONS)[0]!;
  const { path, race, sex } = companion;
  const sheet = newSheet({ name: name ?? companion.name, path, race, sex, level, knowsAll: true });
  const worn = Object.entries(compGear(level, path));
  return { ...sheet, gear: Object.fromEntries(worn.map(([slot, item]) => [slot, { id: item, dur: 100 }])) };
}
