import type { Game } from './game.ts';
import type { Actor } from './records.ts';
import { SKILLS } from './tables.ts';

/** Only the hero learns; one level at a time, and what is left over counts for the next. */
export function xp(g: Game, a: Actor, skill: string, n: number): void {
  if (!a.player) return;
  const level = a.skills[skill] ?? 0;
  const gathered = (a.skillXp[skill] ?? 0) + n;
  const needed = 8 + level * 0.5;
  if (level >= 100 || gathered < needed) {
    a.skillXp[skill] = gathered;
    return;
  }
  a.skillXp[skill] = gathered - needed;
  a.skills[skill] = level + 1;
  g.msg(`Навык «${SKILLS[skill]}» вырос до ${level + 1}.`, '#a0d0ff');
}
