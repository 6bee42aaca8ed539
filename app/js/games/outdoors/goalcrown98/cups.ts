/*
 * Keeps begun championships in five slots of the browser's storage and gives them readable names.
 * openCups makes the store and at once lets takeOver move in a championship left under the old
 * key, so callers find it like any other.
 */
import { createSaves, type Saves } from '#kits/games/saves.ts';
import { isRecord } from '#lib/records.ts';
import { readStored, writeText } from '#lib/stored.ts';
import { teamOf } from './rules/teams.ts';
import { stageNames, type TournamentRecord } from './rules/tournament.ts';

type Cups = Saves<Partial<TournamentRecord>>;
/** Where the one championship lay before there could be several. */
const oldKey = 'orvane_goalcrown98_tournament';

/**
 * Matchdays count from 0, so matchday 0 reads «день 1»; missing fields give a fresh Russian cup.
 */
export const nameOf = ({ playerTeamId = 'RUS', stage = 'group', matchday = 0 }: Partial<TournamentRecord>): string =>
  `${teamOf(playerTeamId).name}, ${stageNames[stage].toLowerCase()}${stage === 'group' ? `, день ${matchday + 1}` : ''}`;

function takeOver(cups: Cups): void {
  const text = localStorage.getItem(oldKey);
  if (text === null) return;
  const record = readStored<Partial<TournamentRecord>>(oldKey, {}, (_, stored) => ({ ...Object(stored) }));
  localStorage.removeItem(oldKey); // There may be no room for both.
  // An empty record or one with a champion is dropped, as nothing is left to play.
  const isOn = Object.keys(record).length > 0 && !record.knockout?.champion;
  // If saving fails, the untouched text goes back for the next opening.
  if (isOn && !cups.auto(record, nameOf(record))) writeText(oldKey, text);
}

/** Championships that somebody has begun. */
export function openCups(): Cups {
  const cups = createSaves<Partial<TournamentRecord>>('goalcrown98', { store: 'web', slots: 5, check: isRecord });
  takeOver(cups);
  return cups;
}
