/*
 * Plays one scenario with computer players for a given seed and tells the outcome in one line of
 * text. The seed picks the document and also goes into the play itself, so successive seeds walk
 * through the whole list.
 */
import * as MapFile from '../rules/map-file.ts';
import type { MapDocument } from '../rules/types.ts';
import { chasha } from './chasha.ts';
import { DRAWS } from './scenarios.ts';
import { TITLES } from './titles.ts';
import { playOut, readScenes } from './trial.ts';

// Computers play each scenario until somebody has won.
// node tools/matches.mjs app/js/games/strategy/realmhold98/maps/outcomes.ts --matches 15 [--level MOST_DAYS]

const docs: readonly (readonly [id: string, draw: () => MapDocument])[] = [
  ...TITLES.map(({ id, ...words }) => [id, () => DRAWS[id]!(words)] as const),
  ['chasha', () => MapFile.fromMade({ name: 'Чаша', about: '' }, chasha())],
];

export function playMatch(seed: number, days: number): string {
  // Seeds count from 1: with n documents, seed n takes the last and seed n + 1 the first again.
  const [id, draw] = docs[(seed - 1) % docs.length]!;
  const begun = performance.now();
  try {
    const doc = draw();
    const wrong = readScenes(doc);
    // Limits under 10 days are not taken at their word but become 250.
    const state = playOut(doc, days < 10 ? 250 : days, false, seed);
    const towns = state.players.map(
      ({ id: owner }) => state.map.objs.filter((object) => object.t === 'town' && object.owner === owner).length,
    );
    const end = state.over ? `player ${state.over.winner} won (${state.over.why})` : 'NOBODY has won';
    return `${id}: ${end} by day ${state.day}, towns ${towns.join('/')}, ${Math.round(performance.now() - begun)} ms ${wrong.join('; ')}`;
  } catch (error) {
    // A failing match becomes a line too, so the matches after it can still run.
    return `${id}: ${(error as Error).stack?.slice(0, 400)}`;
  }
}
export const report = (lines: readonly string[]): string => lines.join('\n');
