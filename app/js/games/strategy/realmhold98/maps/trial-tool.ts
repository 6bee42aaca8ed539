/*
 * Draws each scenario and mission whose id begins with the given text, reads its scenes, lets the
 * computer play it for some days, and returns one entry per map.
 */
import { drawMission, MISSIONS } from './missions.ts';
import { DRAWS } from './scenarios.ts';
import { TITLES } from './titles.ts';
import { playOut, readScenes } from './trial.ts';

/** What the trials say of maps whose name begins so. */
export function report(start: string, days: number): string {
  // Pairs each id with a function instead of a drawn map, so the drawing falls inside the timer
  // and the try below.
  const docs = [
    ...TITLES.flatMap(({ id, ...words }) =>
      id.startsWith(start) && DRAWS[id] ? [[id, () => DRAWS[id]!(words)] as const] : [],
    ),
    ...MISSIONS.flatMap((id) => (id.startsWith(start) ? [[id, () => drawMission(id)] as const] : [])),
  ];
  return docs
    .map(([id, draw]) => {
      const begun = performance.now();
      try {
        const doc = draw();
        const wrong = readScenes(doc);
        const state = playOut(doc, days, true);
        const towns = state.players.map(
          (player) => state.map.objs.filter(({ t, owner }) => t === 'town' && owner === player.id).length,
        );
        return `${id}: day ${state.day}, ${state.over ? `over ${state.over.winner} ${state.over.why}` : 'goes on'}, towns ${towns.join('/')}, ${Math.round(performance.now() - begun)} ms ${wrong.join('; ')}`;
      } catch (error) {
        // A map that throws yields the start of its stack, and the remaining maps are still tried.
        return `${id}: ${(error as Error).stack?.slice(0, 300)}`;
      }
    })
    .join('\n');
}
