// Experience, points and contracts.
import type { GameState, Stat } from './records.ts';
import { addEvent, heroStats, refresh, refuse, saveState, succeed } from './state.ts';
import { CONTRACTS, type Contract } from './tables/contracts.ts';

/** At most so many papers fit into a pocket. */
export const pocket = 5;

/**
 * Other modules report deeds here by type and target. One deed can advance several papers; those
 * not taken or already paid are skipped, and "any" fits every target.
 */
export function advanceContract(state: GameState, type: string, target: string, amount = 1): void {
  for (const { id, targetType, targetId, required } of CONTRACTS) {
    const own = state.contracts[id];
    if (!own || own.claimed || targetType !== type || (targetId !== target && targetId !== 'any')) continue;
    // A haul counts by its best single run: after 120, a run of 80 leaves 120. Other deeds add up.
    const reached = type === 'bank_haul' ? Math.max(own.progress, amount) : own.progress + amount;
    own.progress = Math.min(required, reached);
  }
}

/** Paths are cleared once and for ever: those that were open before a paper was taken count as well. */
export const progressOf = ({ contracts, road }: GameState, { id, targetType, required }: Contract): number => {
  // Shortcuts are counted from the road itself, not from the stored progress, so claimContract has
  // to ask progressOf as well.
  const cleared = targetType === 'shortcut' ? Object.values(road.shortcuts).filter(Boolean).length : 0;
  return Math.min(required, Math.max(contracts[id]?.progress ?? 0, cleared));
};

/**
 * A paid paper keeps its entry in contracts, so it is not offered again.
 */
export const openContracts = ({ hero, contracts }: GameState): Contract[] =>
  CONTRACTS.filter(({ id, level }) => !contracts[id] && level <= hero.level);
export const takenContracts = ({ contracts }: GameState): Contract[] =>
  CONTRACTS.filter(({ id }) => contracts[id] && !contracts[id].claimed);

export function takeContract(state: GameState, id: string): boolean {
  // Searching among the open papers checks level and repetition in one go.
  const contract = openContracts(state).find((one) => one.id === id);
  if (!contract) return false;
  if (takenContracts(state).length >= pocket) return refuse(state, 'В кармане уже пять бумажек. Сдайте хоть одну.');
  state.contracts[id] = { progress: 0, claimed: false };
  return succeed(state, `Взято: «${contract.name}».`);
}

export function claimContract(state: GameState, id: string): boolean {
  const contract = CONTRACTS.find((one) => one.id === id);
  const own = state.contracts[id];
  if (!contract || !own || own.claimed) return false;
  if (progressOf(state, contract) < contract.required) return refuse(state, 'Ещё не всё сделано.');
  // Marked as paid before the reward is given, so a second call stops at the check above.
  own.claimed = true;
  const { groshi = 0, iron = 0, tokens = 0, xp } = contract.reward;
  state.hero.groshi += groshi;
  state.hero.iron += iron;
  state.hero.tokens += tokens;
  const isHigher = awardXp(state, xp);
  // Rewards of zero stay as 0 here and are dropped by filter(Boolean) below.
  const paid = [groshi && `${groshi} гр.`, iron && `${iron} жел.`, tokens && `жетоны: ${tokens}`, `опыт: ${xp}`];
  addEvent(state, `${state.hero.handle} сдал бумагу «${contract.name}».`);
  return succeed(
    state,
    `${contract.from}: «Спасибо!» Получено: ${paid.filter(Boolean).join(', ')}.${isHigher ? ' И новый уровень!!!' : ''}`,
  );
}

/**
 * Tells whether at least one level was gained, so that callers can add it to their message.
 */
export function awardXp(state: GameState, amount: number): boolean {
  const { hero } = state;
  hero.xp += amount;
  const before = hero.level;
  // One award can bring several levels. With 260 points and 100 needed, 160 remain, then 145 are
  // taken: two levels, 15 points left, 210 needed next and 4 stat points.
  while (hero.xp >= hero.xpNext) {
    hero.xp -= hero.xpNext;
    hero.level++;
    hero.xpNext = Math.round(hero.xpNext * 1.45);
    hero.statPoints += 2;
  }
  if (hero.level === before) return false;
  refresh(state);
  addEvent(state, `${hero.handle} получил ${hero.level}-й уровень.`);
  return true;
}

const stats: readonly string[] = ['vigor', 'grit', 'focus'] satisfies Stat[];
export function allocStat(state: GameState, stat: string): boolean {
  const { hero } = state;
  // The name comes in as a plain string, so the list keeps other fields of the hero from being
  // raised.
  if (hero.statPoints < 1 || !stats.includes(stat)) return false;
  const before = heroStats(state);
  hero[stat as Stat]++;
  hero.statPoints--;
  const after = heroStats(state);
  // Health and breath grow with their maximums, so a wounded hero lacks as much as before.
  hero.hp += after.maxHp - before.maxHp;
  hero.stam += after.maxStam - before.maxStam;
  saveState(state);
  return true;
}
