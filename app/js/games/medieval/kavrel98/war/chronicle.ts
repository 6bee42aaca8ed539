/*
 * Keeps a list of who carried whom during the campaign and turns it, with the rosters, into the
 * closing account by name. noteRescues adds to S.campaign.rescues as events come in, and chronicle
 * later reads that list from the player's side.
 */
import type { GameEvent, State } from '../types.ts';

/**
 * Of 14 names, 12 are written out and the rest becomes «и ещё 2».
 */
const most = 12;
const namesOf = (list: readonly string[]): string =>
  `${list.slice(0, most).join(', ')}${list.length > most ? ` и ещё ${list.length - most}` : ''}`;

/** Who has carried whom: it is told at the end, and meanwhile one owes the other something. */
export function noteRescues(S: State, heard: readonly GameEvent[]): void {
  if (!S.campaign) return;
  for (const event of heard) {
    const p = S.people.find(({ id }) => id === event.who);
    const rescues = (S.campaign.rescues ??= []);
    // by is 0 when the player did the healing. The healed one then owes him, so debt goes up;
    // being rescued lowers it again, and it may fall below zero.
    if (event.kind === 'healed' && !event.dead && event.by === 0 && p) {
      rescues.push({ by: 'вы', who: p.name ?? 'кого-то', day: S.day });
      p.debt = (p.debt ?? 0) + 1;
    } else if (event.kind === 'rescued') {
      rescues.push({ by: String(event.by ?? 'свой'), who: 'вас', day: S.day });
      if (p) p.debt = (p.debt ?? 0) - 1;
    }
  }
}

/** What two weeks have cost and left, by name. */
export function chronicle(S: State): string[] {
  const { team } = S.player;
  const { ending, rescues = [] } = S.campaign ?? {};
  const rows = { elf: S.village, guard: S.guard, villain: S.army }[team]?.people ?? [];
  // Deserters are listed separately and kept out of the fallen, so nobody is named under both.
  const left = new Set(S.army?.people.filter(({ deserted }) => deserted));
  const fallen = rows.filter((row) => !row.alive && !left.has(row as never)).map(({ name }) => name);
  const gone = team === 'villain' ? [...left].map(({ name }) => name) : [];
  // Names stored with the ending come first. Without them only the guard has a list, of those with
  // ten set who are still alive.
  const beside = Array.isArray(ending?.names)
    ? (ending.names as string[])
    : team === 'guard'
      ? (S.guard?.people.filter(({ ten, alive }) => ten && alive).map(({ name }) => name) ?? [])
      : [];
  // The Set names somebody once, however often he was carried.
  const carried = [...new Set(rescues.filter(({ by }) => by === 'вы').map(({ who }) => who))];
  const carriers = [...new Set(rescues.filter(({ who }) => who === 'вас').map(({ by }) => by))];
  const { oak = [] } = (team === 'elf' && S.village) || {};
  // An empty list leaves the number 0 in its place, not a sentence, and the filter at the end
  // removes it by keeping strings only.
  return [
    fallen.length ? `Не вернулись: ${namesOf(fallen)}.` : 'Вернулись все.',
    gone.length && `Ушли ночью, не простясь: ${namesOf(gone)}.`,
    beside.length && `Рядом стоят: ${namesOf(beside)}.`,
    carried.length && `Вы вынесли на себе: ${namesOf(carried)}.`,
    carriers.length && `Вас выносили: ${namesOf(carriers)}.`,
    oak.length && `На коре Старшего Дуба ваши зарубки: ${oak.slice(-6).join('; ')}.`,
  ].filter((line) => typeof line === 'string');
}
