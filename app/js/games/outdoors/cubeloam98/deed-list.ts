import { make } from '#lib/make.ts';
import { ACHIEVEMENTS } from './rules/achievements.ts';
import type { Game } from './rules/game.ts';

/** All achievements, those that are done with a mark, and below them what the hands have done. */
export function deedList(game: Game): HTMLElement {
  const rows = Object.entries(ACHIEVEMENTS).map(([id, { name, desc }]) => {
    const isDone = game.achievements.has(id);
    return make(
      'div',
      `cubeloam98-deed ${isDone ? 'done' : 'todo'}`,
      `${isDone ? '✔ ' : ''}`,
      make('b', '', name),
      make('small', '', desc),
    );
  });
  const { mined, placed, kills, deaths, crafted } = game.stats;
  const line = `Добыто блоков: ${mined} · Поставлено: ${placed} · Убито: ${kills} · Смертей: ${deaths} · Скрафчено: ${crafted}`;
  return make('div', '', make('div', 'game-panel-rows', ...rows), make('p', '', line));
}
