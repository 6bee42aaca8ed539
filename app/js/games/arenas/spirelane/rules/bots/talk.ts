import type { TextPair } from '#shell/texts.ts';
import { Lines } from '../../../kit/lines.ts';
import { BOT_CHAT, mannerOf } from '../../tables/chat.ts';
import { placeNames } from '../../tables/places.ts';
import type { Game } from '../game.ts';
import type { Unit } from '../types.ts';

/** All matches of an evening draw from the same lines, so that none comes back soon. */
const lines = new Lines();

/**
 * A bot says something that fits. Nobody talks much: each has a pause. What is said never touches the match's own chance,
 * so that a quiet match ends like a loud one.
 */
export function say(game: Game, unit: Unit | undefined, about: string, { isAll = false, isSure = false } = {}): void {
  const brain = unit?.brain;
  if (!unit || !brain || game.isQuiet || (!isSure && game.time < brain.chatT)) return;
  if (about === 'help' && Math.random() < 0.8) return; // Most people flee without a word.
  const manner = mannerOf(unit.name);
  const own = BOT_CHAT.filter((line) => line.about === about && line.by === manner);
  const common = BOT_CHAT.filter((line) => line.about === about && !line.by);
  const isOwn = own.length > 0 && Math.random() < own.length / (own.length + common.length * 0.4);
  const line = isOwn ? lines.pick(`${about} ${manner}`, own) : lines.pick(about, common);
  if (!line) return;
  brain.chatT = game.time + 25 + Math.random() * 30;
  const place = about === 'help' && placeNames.find(({ at, r }) => Math.hypot(at[0] - unit.x, at[1] - unit.y) < r);
  const text: TextPair = place
    ? [`${line.text[0]} (${place.name[0]})`, `${line.text[1]} (${place.name[1]})`]
    : line.text;
  game.later(0.6 + Math.random() * 1.6, () => game.emit({ type: 'chat', unit, text, isAll }));
}
