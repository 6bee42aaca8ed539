/*
 * Keeps the records of the party: who is in it, at what level, with which skills. Levels come from
 * gain, are taken away by forget and partly restored by remember; the maxima are worked out anew
 * from HEROES each time. The state is changed in place. The flags forgot and remembers decide
 * whether a new level teaches Ciriel anything, and old_level carries her former level from forget
 * to remember.
 */
import { BASIC_SKILLS, HEROES } from '../tables/heroes.ts';
import { MEMORIES } from '../tables/memories.ts';
import type { Member, State } from './state.ts';

/** Experience at which a level begins. */
export const needed = (level: number): number => 20 * (level - 1) * level;
/**
 * Level 2 begins at 40, level 3 at 120 and this one at 7600. Experience beyond that still adds up
 * but raises nobody in gain.
 */
export const highest = 20;

const learnt = (id: string, level: number): string[] =>
  Object.entries(HEROES[id]!.skills)
    .filter(([, from]) => from <= level)
    .map(([skill]) => skill);

/**
 * Writes into the record it is given and leaves hp and fp alone, so the callers must settle those
 * afterwards.
 */
function measured(record: Member): Member {
  const { hp, hpPerLevel, fp, fpPerLevel } = HEROES[record.id]!;
  record.maxhp = Math.round(hp + hpPerLevel * (record.level - 1));
  record.maxfp = Math.round(fp + fpPerLevel * (record.level - 1));
  return record;
}

export function member(id: string, level = 1): Member {
  // Experience starts at the threshold of the level, so that the next level is as far off as for
  // one who climbed there.
  const record: Member = { id, level, xp: needed(level), hp: 0, maxhp: 0, fp: 0, maxfp: 0, skills: learnt(id, level) };
  measured(record);
  record.hp = record.maxhp;
  record.fp = record.maxfp;
  return record;
}

const heroine = ({ party }: State) => party.find(({ id }) => id === 'ciriel');

/** Whoever joins has not been idle either. */
export function addMember(state: State, id: string): void {
  if (state.party.some((one) => one.id === id)) return;
  // Takes the heroine's level, or 1 when she is not there, which is also how ensure brings her in.
  state.party.push(member(id, Math.max(1, heroine(state)?.level ?? 1)));
}

export function ensure(state: State): void {
  if (state.party.length === 0) addMember(state, 'ciriel');
}

export function rest(state: State): void {
  for (const one of state.party) Object.assign(one, { hp: one.maxhp, fp: one.maxfp });
}

/** What faded in the palace no level teaches again. */
const isFaded = (state: State, who: string, skill: string): boolean =>
  who === 'ciriel' && state.faded.some((id) => MEMORIES[id]?.skill === skill);

/** A lesson gives back what has faded. */
export function relearn(state: State, skill: string | undefined): void {
  const skills = heroine(state)?.skills;
  if (skill && state.flags.remembers && skills && !skills.includes(skill)) skills.push(skill);
}

/** Answers who has reached a new level. */
export function gain(state: State, xp: number): string[] {
  const risen: string[] = [];
  for (const one of state.party) {
    // A negative xp can take experience away, down to 0, but levels are never lost here.
    one.xp = Math.max(0, one.xp + xp);
    const before = one.level;
    // Several levels may come at once: from level 1, a total of 130 leads straight to 3.
    while (one.level < highest && one.xp >= needed(one.level + 1)) one.level++;
    if (one.level === before) continue;
    // The old maximum has to be kept before measured overwrites it. Wounds stay as they were: 30
    // of 50 becomes 38 of 58.
    const { maxhp } = one;
    measured(one);
    one.hp += one.maxhp - maxhp;
    // Between forget and remember she still rises in level, but levels teach her nothing.
    const isForgetful = one.id === 'ciriel' && state.flags.forgot === true && state.flags.remembers !== true;
    const taught = isForgetful ? [] : learnt(one.id, one.level).filter((skill) => !isFaded(state, one.id, skill));
    one.skills = [...new Set([...one.skills, ...taught])];
    risen.push(one.id);
  }
  return risen;
}

/** All is gone but what hands do by themselves. */
export function forget(state: State): { level: number; lost: string[] } {
  const before = heroine(state) ?? member('ciriel', 15);
  const skills = before.skills ?? Object.keys(HEROES.ciriel!.skills);
  // The whole party is replaced, so companions go too. before still holds the old record for the
  // answer below.
  state.party = [{ ...member('ciriel', 1), skills: [] }];
  state.items = {};
  state.flags.forgot = true;
  for (const name of Object.keys(state.flags)) if (name.startsWith('mem_')) delete state.flags[name];
  state.flags.old_level = before.level;
  return { level: before.level, lost: skills.filter((skill) => !BASIC_SKILLS.includes(skill)) };
}

/** What the palace gives back: the years that were found again, and what they have taught. */
export function remember(state: State, skills: readonly string[], share: number): void {
  const record = heroine(state);
  if (!record) return;
  // With an old level of 15 and half the memories held, 15 × 0.875 rounds to 13; with none it is
  // 11. It never falls below what she has now.
  const level = Math.max(record.level, Math.round(Number(state.flags.old_level ?? 12) * (0.75 + 0.25 * share)));
  const { xp } = record;
  // member fills hp and fp and brings all skills of the level, so the next line must cut them down
  // to the basic ones and those passed in. Experience already earned is kept if it is more.
  Object.assign(record, member('ciriel', level), { xp: Math.max(xp, needed(level)) });
  record.skills = record.skills.filter((skill) => BASIC_SKILLS.includes(skill) || skills.includes(skill));
  state.flags.remembers = true;
}
