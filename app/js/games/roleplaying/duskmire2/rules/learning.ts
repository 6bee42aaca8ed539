import { SKILL_LIST } from '../tables/skills.ts';
import { skillById, skillLevel } from './character.ts';
import { sfx } from './events.ts';
import { recalc } from './recalc.ts';
import type { ClassId, Game, Skill, SkillKind, StatKey } from './types.ts';

const rowLevels = [1, 6, 12, 18, 24, 30];

export const skillNeeds = (skill: Skill): number => rowLevels[skill.row] ?? 1;

export const MOST_POINTS = 20;

export function canLearn({ char }: Game, id: string): boolean {
  const skill = skillById(id);
  if (!skill || skill.cls !== char.cls || (char.skills[id] ?? 0) >= MOST_POINTS) return false;
  const least = skillNeeds(skill) + (char.skills[id] ?? 0);
  return char.level >= least && (skill.needs ?? []).every((other) => (char.skills[other] ?? 0) > 0);
}

export function learnSkill(game: Game, id: string): boolean {
  const { char } = game;
  if (char.skillPts <= 0 || !canLearn(game, id)) return false;
  const skill = skillById(id)!;
  const isFirst = !char.skills[id];
  char.skills[id] = (char.skills[id] ?? 0) + 1;
  char.skillPts--;
  if (isFirst && skill.kind !== 'passive') {
    if (char.right === 'attack' && skill.kind !== 'strike') char.right = id;
    else if (char.left === 'attack' && (skill.kind === 'strike' || skill.kind === 'shot')) char.left = id;
  }
  recalc(game);
  sfx(game, 'learn');
  return true;
}

export const LEFT_OK: readonly SkillKind[] = ['strike', 'shot', 'throw', 'bolt', 'stream'];

export const classSkills = (cls: ClassId): readonly Skill[] => SKILL_LIST.filter((skill) => skill.cls === cls);

export function skillChoices(game: Game, side: 'left' | 'right'): string[] {
  const { char, hero } = game;
  const mayBe = (skill: Skill) => skill.kind !== 'passive' && (side === 'right' || LEFT_OK.includes(skill.kind));
  const list = ['attack'];
  if (hero.st.throwable) list.push('throw');
  for (const skill of classSkills(char.cls)) if (mayBe(skill) && skillLevel(hero, skill.id) > 0) list.push(skill.id);
  for (const key of Object.keys(hero.st.sums)) {
    const skill = key.startsWith('sk:') ? skillById(key.slice(3)) : undefined;
    if (skill && mayBe(skill) && !list.includes(skill.id)) list.push(skill.id);
  }
  if (side === 'left') return list;
  for (const [id, tome] of [
    ['tp', 'tp_tome'],
    ['id', 'id_tome'],
  ] as const)
    if (char.inv.some(({ item }) => item.base === tome && (item.qty ?? 0) > 0)) list.push(id);
  return list;
}

/** Binds a skill to a button; auras shine while they are bound to the right one. */
export function bindSkill(game: Game, side: 'left' | 'right', id: string): boolean {
  if (!skillChoices(game, side).includes(id)) return false;
  game.char[side] = id;
  recalc(game);
  return true;
}

export function addStatPoint(game: Game, key: StatKey): boolean {
  if (game.char.statPts <= 0) return false;
  game.char.statPts--;
  game.char[key]++;
  recalc(game);
  sfx(game, 'learn');
  return true;
}
