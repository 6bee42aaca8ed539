import type { Game } from './game.ts';

/** Hours of the first day at which somebody without a house still has time to do something about it. */
const signs: Readonly<Record<number, string>> = {
  9000: 'Солнце ниже. За вечером ночь, и не пустая.',
  10500: 'Четыре стены и крыша, хотя бы из земли.',
  12600: 'Темнота. Яма, блок над головой, тишина.',
};
const readable = 9;

/** Tells whoever stands outside what comes; by the second evening it is known. */
export function tellOfNight(game: Game): void {
  const { player, world, time, mode } = game;
  const text = signs[time];
  if (!text || mode === 'creative' || player.dead) return;
  const light = world.getSky(Math.floor(player.x), Math.floor(player.eye), Math.floor(player.z));
  if (light >= 8) game.message(text, readable);
}

/** Whoever comes back for the first time does not know yet that nothing is lost. */
export function tellOfReturn(game: Game): void {
  if (game.stats.deaths === 1) game.message('Вещи там, где всё кончилось.', readable);
  if (game.isFirstDay && game.isNight()) game.message('До утра: яма и блок над головой.', readable);
}
