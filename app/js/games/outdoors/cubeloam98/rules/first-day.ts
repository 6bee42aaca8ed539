import type { Game } from './game.ts';

/** Hours of the first day at which somebody without a house still has time to do something about it. */
const signs: Readonly<Record<number, string>> = {
  9000: 'Солнце ниже. За вечером ночь, и не пустая.',
  10500: 'Четыре стены и крыша, хотя бы из земли.',
  12600: 'Темнота. Яма в три блока, четвёртый над головой.',
};
/** The night is long for whoever has one. */
const underRoof: Readonly<Record<number, string>> = { 13600: 'Тихо. До утра восемь минут, внизу камень.' };
const readable = 9;

/** By the second evening all of it is known. */
export function tellOfNight(game: Game): void {
  const { player, world, time, mode } = game;
  if (!(signs[time] ?? underRoof[time]) || mode === 'creative' || player.dead) return;
  const light = world.getSky(Math.floor(player.x), Math.floor(player.eye), Math.floor(player.z));
  const text = (light < 8 ? underRoof : signs)[time];
  if (text) game.message(text, readable);
}

/** Whoever comes back for the first time does not know yet that nothing is lost. */
export function tellOfReturn(game: Game): void {
  if (game.stats.deaths === 1) game.message('Вещи там, где всё кончилось.', readable);
  if (game.isFirstDay && game.isNight()) game.message('До утра: яма в три блока, четвёртый над головой.', readable);
}
