import { MF } from '../measures.ts';
import type { ThingType } from '../records.ts';
import { states } from '../states.ts';

type Measures = Partial<Omit<ThingType, 'st' | 'flags'>> & { flags?: number; st: Readonly<Record<string, string>> };

const usual = { radius: 20, height: 16, speed: 0, health: 1000, pain: 0, mass: 100, damage: 0, sounds: {} };

export const thing = ({ st, flags = 0, ...measures }: Measures): ThingType => ({
  ...usual,
  ...measures,
  flags,
  st: states(st),
});

export const monster = ({ flags = 0, ...measures }: Measures): ThingType =>
  thing({ height: 56, ...measures, flags: flags | MF.SOLID | MF.SHOOTABLE | MF.COUNTKILL });
