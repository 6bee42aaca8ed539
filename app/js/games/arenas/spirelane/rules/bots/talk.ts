import { BOT_CHAT, mannerOf } from '../../tables/chat.ts';
import type { Game } from '../game.ts';
import type { Unit } from '../types.ts';

const spoken = new WeakMap<Game, Set<number>>();

/**
 * A bot says something that fits. Nobody talks much: each has a pause, and no line comes twice in a match. What is said
 * never touches the match's own chance, so that a quiet match ends like a loud one.
 */
export function say(game: Game, unit: Unit | undefined, about: string, { isAll = false, isSure = false } = {}): void {
  const brain = unit?.brain;
  if (!unit || !brain || game.isQuiet || (!isSure && game.time < brain.chatT)) return;
  let known = spoken.get(game);
  if (!known) spoken.set(game, (known = new Set()));
  const manner = mannerOf(unit.name);
  const fits = BOT_CHAT.map((line, index) => ({ line, index })).filter(
    ({ line, index }) => line.about === about && (!line.by || line.by === manner) && !known.has(index),
  );
  const own = fits.filter(({ line }) => line.by);
  const list = own.length && Math.random() < 0.7 ? own : fits;
  const one = list[Math.floor(Math.random() * list.length)];
  if (!one) return;
  known.add(one.index);
  brain.chatT = game.time + 25 + Math.random() * 30;
  game.later(0.6 + Math.random() * 1.6, () => game.emit({ type: 'chat', unit, text: one.line.text, isAll }));
}
