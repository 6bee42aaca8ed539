import { COMPANION_PERKS, perkDef, SKILLS, STATS, TRAITS } from '../tables/person.ts';
import { clamp } from './core.ts';
import type { Mods } from './records.ts';

export interface SheetRecord {
  stats: Record<string, number>;
  points: Record<string, number>;
  tags: string[];
  traits: string[];
  perks: Record<string, number>;
  xp: number;
  level: number;
  pendingSkill: number;
  pendingPerk: number;
  radSick?: Mods;
}

/** What somebody can do: what he was born with, has learnt, wears and suffers from. */
export class Sheet {
  stats: Record<string, number> = Object.fromEntries(STATS.map(({ id }) => [id, 5]));
  /** What was learnt in each skill. */
  points: Record<string, number> = {};
  tags: string[] = [];
  traits: string[] = [];
  perks: Record<string, number> = {};
  mods: Mods[] = [];
  glasses = false;
  xp = 0;
  level = 1;
  pendingSkill = 0;
  pendingPerk = 0;

  constructor(record?: Partial<SheetRecord>) {
    if (!record) return;
    const { radSick, ...plain } = structuredClone(record);
    Object.assign(this, plain);
    if (radSick) this.mods.push(radSick);
  }

  /** What everything together adds to one value. */
  extra(id: string): number {
    let sum = 0;
    const add = (mods: Mods | undefined, times = 1) => {
      const value = mods?.[id];
      if (typeof value === 'number') sum += value * times;
    };
    for (const mods of this.mods) add(mods);
    for (const trait of this.traits) add(TRAITS.find((one) => one.id === trait)?.mods);
    for (const [perk, rank] of Object.entries(this.perks))
      add((perkDef(perk) ?? COMPANION_PERKS.find((one) => one.id === perk))?.mods, rank);
    return sum;
  }
  stat(id: string): number {
    return Math.max(1, (this.stats[id] ?? 5) + this.extra(id));
  }
  skill(id: string): number {
    const def = SKILLS.find((one) => one.id === id);
    if (!def) return 0;
    const base = 5 + this.stat(def.stat) * 3 + Math.floor(this.stat('luck') / 2);
    return clamp(base + (this.tags.includes(id) ? 15 : 0) + (this.points[id] ?? 0) + this.extra(id), 0, 100);
  }
  has(perk: string): boolean {
    return (this.perks[perk] ?? 0) > 0;
  }
  get xpMult(): number {
    return this.traits.includes('bookworm') ? 1.1 : 1;
  }
  get skillPointsPerLevel(): number {
    return 10 + Math.floor((this.stats.int ?? 5) / 2);
  }
  get carry(): number {
    return 60 + this.stat('str') * 12 + this.extra('carry');
  }
  get radRes(): number {
    return clamp(this.extra('rr') + (this.stat('end') - 5) * 2, 0, 100);
  }
  get apMax(): number {
    return 60 + this.stat('agi') * 4 + this.extra('ap');
  }

  /** Timed effects and garments are added again by whoever restores them. */
  serialize(): SheetRecord {
    const { stats, points, tags, traits, perks, xp, level, pendingSkill, pendingPerk } = this;
    const radSick = this.mods.find((mods) => mods.radSick);
    return structuredClone({
      stats,
      points,
      tags,
      traits,
      perks,
      xp,
      level,
      pendingSkill,
      pendingPerk,
      ...(radSick && { radSick }),
    });
  }
}
