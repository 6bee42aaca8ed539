/*
 * Puts a hero's speciality into one Russian phrase, chosen by its kind. Names are looked up in the
 * tables by key, and a key absent from its table throws here. There is no default branch, so a new
 * kind needs its own case.
 */
import { RESOURCES } from './constants.ts';
import type { HeroEntry } from './records.ts';
import { SKILLS } from './skills.ts';
import { SPELLS } from './spells.ts';
import { UNITS } from './units.ts';

/** What a hero is good at beyond his people and his skills. */
export function tellSpeciality({ spec }: Pick<HeroEntry, 'spec'>): string {
  switch (spec.kind) {
    case 'spell':
      return `Своё заклинание: ${SPELLS[spec.spell]!.name}, сильнее с каждым уровнем`;
    case 'unit':
      return `Свои люди: ${UNITS[spec.unit]!.many.toLowerCase()}, бьют сильнее с каждым уровнем`;
    case 'gold':
      return `Приносит ${spec.gold} золотых в день`;
    case 'res':
      return `Приносит каждый день: ${RESOURCES.find(({ id }) => id === spec.res)!.name.toLowerCase()}`;
    case 'skill':
      // The one and a half times is fixed text, not worked out from the skill.
      return `Своё умение: ${SKILLS[spec.skill]!.name.toLowerCase()}, даёт в полтора раза больше`;
  }
}
