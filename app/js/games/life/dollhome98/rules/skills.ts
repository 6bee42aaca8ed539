/*
 * Minutes of practice become experience here, and experience becomes levels, moods, news,
 * certificates, recipes and finished challenges. practice scales its gain through rate and calls
 * levelUp for each level crossed; levelUp updates counters and then runs check against the
 * challenge table. chessGame and socialStats write their own counters before calling check, since
 * it sees only what is already stored. A sim whose skill is null gains nothing from any of this.
 */
import {
  BAD_RATE,
  CHESS_RANKS,
  FAST_LEARNER,
  GOOD_MOOD,
  GOOD_RATE,
  LEVEL_XP,
  NOW,
  SKILL_CHALLENGES,
  SKILLS,
  TOP,
  TRAIT_RATES,
} from '../tables/skills.ts';
import { roll } from './core.ts';
import { certificate } from './econ.ts';
import { learnRecipes } from './food.ts';
import { addMood, moodOf } from './moods.ts';
import { friendsOf, isKin, listOf, MET, other, statusOf } from './rel.ts';
import { blank, bump, hasPerk, level, levelOf, setStat, stat, statOf } from './stats.ts';
import { isAtLeast, owns, post, type Sim, type SkillRecord, type World } from './types.ts';

export const can = (sim: Sim, skill: string): boolean =>
  sim.skill !== null && SKILLS[skill] !== undefined && isAtLeast(sim, 'child');

/**
 * All factors multiply, and a rate missing from a trait's row counts as 1. A mood from zero up to
 * just below GOOD_MOOD leaves the speed alone.
 */
export function rate(_world: World, sim: Sim, skill: string, base: number, isBook: boolean): number {
  let factor = base;
  for (const trait of sim.traits) {
    const rates = TRAIT_RATES[trait];
    if (rates) factor *= (rates[skill] ?? 1) * (isBook ? (rates.book ?? 1) : 1) * (rates.all ?? 1);
  }
  const mood = moodOf(sim);
  factor *= mood >= GOOD_MOOD ? GOOD_RATE : mood < 0 ? BAD_RATE : 1;
  return factor * (owns(sim, 'fastLearner') ? FAST_LEARNER : 1);
}

/**
 * A given cap marks learning from a book: it turns on the book rates and stops progress at that
 * level. False means nothing was learned.
 */
export function practice(world: World, sim: Sim, skill: string, base: number, minutes: number, cap?: number): boolean {
  const before = level(sim, skill);
  if (!can(sim, skill) || (cap !== undefined && before >= cap)) return false;
  const { xp } = sim.skill!;
  const isNew = xp[skill] === undefined;
  // Experience is cut at the threshold of the cap level, so one long session can reach that level
  // but not pass it.
  const most = Math.min(LEVEL_XP[TOP], cap === undefined ? LEVEL_XP[TOP] : LEVEL_XP[cap]!);
  xp[skill] = Math.min(most, (xp[skill] ?? 0) + rate(world, sim, skill, base, cap !== undefined) * minutes);
  if (isNew)
    post(world, 'skill', `${sim.name}: начат навык «${SKILLS[skill]!.name}»`, {
      sim: sim.id,
      skill,
      level: levelOf(xp[skill]),
    });
  // Going from level 2 to 4 in one call runs levelUp for 3 and then 4, so no reward in between is
  // lost.
  for (let reached = before + 1; reached <= levelOf(xp[skill]); reached++) levelUp(world, sim, skill, reached);
  return true;
}

function levelUp(world: World, sim: Sim, skill: string, reached: number): void {
  const { name } = SKILLS[skill]!;
  addMood(world, sim, reached >= TOP ? 'mastery' : 'skillUp');
  post(world, 'skill', `${sim.name}: «${name}», уровень ${reached}`, { sim: sim.id, skill, level: reached });
  bump(sim, 'level');
  bump(sim, `level_${skill}`);
  if (reached >= TOP && !sim.skill!.certs.includes(skill)) {
    sim.skill!.certs.push(skill);
    post(world, 'skill', `${sim.name} получает сертификат мастера: «${name}»`, { sim: sim.id, skill, cert: true });
    certificate(world, sim, skill);
  }
  if (skill === 'cooking') learnRecipes(world, sim);
  // The level counters above must be bumped first, because challenges may count them.
  check(world, sim);
}

export function check(world: World, sim: Sim): void {
  if (!sim.skill) return;
  for (const { id, skill, stat: of, n, name, perk, stage } of SKILL_CHALLENGES) {
    // Written as a negated comparison so that a skill never started, whose experience is
    // undefined, is skipped too.
    if (stage > NOW || sim.skill.done.includes(id) || !(sim.skill.xp[skill]! > 0) || statOf(sim, of) < n) continue;
    sim.skill.done.push(id);
    bump(sim, 'challenge');
    post(world, 'skill', `${sim.name}: вызов «${name}» пройден. ${perk}`, { sim: sim.id, skill, challenge: id });
  }
}

export function chessRank(sim: Sim): string {
  let rank: string = CHESS_RANKS[0]![1];
  for (const [wins, name] of CHESS_RANKS) {
    // Stopping at the first rank not reached needs CHESS_RANKS sorted by rising wins. The top
    // title also asks for full logic.
    if (wins > statOf(sim, 'chessWins') || (name === 'Гроссмейстер' && level(sim, 'logic') < TOP)) break;
    rank = name;
  }
  return rank;
}

export function chessGame(world: World, sim: Sim): void {
  if (!sim.skill) return;
  const before = chessRank(sim);
  // Logic 5 gives 0.3 + 0.3 = 0.6, and the champion perk makes it 0.7.
  const odds = 0.3 + 0.06 * level(sim, 'logic') + (hasPerk(sim, 'champion') ? 0.1 : 0);
  const hasWon = roll(world) < odds;
  stat(sim, 'chessGames');
  if (hasWon) {
    stat(sim, 'chessWins');
    bump(sim, 'chessWins');
  }
  const after = chessRank(sim);
  const news = after === before ? '' : `. Новый разряд: ${after}`;
  post(world, 'skill', `${sim.name}: партия ${hasWon ? 'выиграна' : 'проиграна'}${news}`, {
    sim: sim.id,
    skill: 'logic',
  });
  check(world, sim);
}

export function socialStats(world: World, sim: Sim): void {
  const rels = listOf(world, sim);
  const friends = friendsOf(world, sim).length;
  const hasFoe = rels.some((rel) => ['enemy', 'oldEnemy'].includes(statusOf(rel)));
  // These three are set, not added to, so they can fall again when friends are lost. A single foe
  // brings friendsNoFoes to zero.
  setStat(sim, 'friendsNow', friends);
  setStat(sim, 'peopleMet', rels.filter((rel) => rel.f & MET && !isKin(sim, other(world, rel, sim))).length);
  setStat(sim, 'friendsNoFoes', hasFoe ? 0 : friends);
  check(world, sim);
}

export function unpack(stored: unknown): SkillRecord | null {
  if (stored === null || stored === undefined) return null;
  const { xp, stats, done, certs } = Object(stored) as SkillRecord;
  if (!xp || !stats || !Array.isArray(done) || !Array.isArray(certs)) throw new Error('повреждены навыки жителя');
  for (const [id, amount] of Object.entries(xp))
    if (!SKILLS[id] || !Number.isFinite(amount)) throw new Error(`неизвестный навык в файле: ${id}`);
  for (const id of done)
    if (!SKILL_CHALLENGES.some((one) => one.id === id)) throw new Error(`неизвестный вызов в файле: ${id}`);
  // Blank counters go in first, so any missing from the save still get a starting value.
  return { xp: { ...xp }, stats: { ...blank(), ...structuredClone(stats) }, done: [...done], certs: [...certs] };
}
