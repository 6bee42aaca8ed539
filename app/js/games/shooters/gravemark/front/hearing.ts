import type { Game } from '../rules/game.ts';
import { normAng } from '../rules/measures.ts';
import type { GameEvent } from '../rules/records.ts';
import type { UI } from './ui.ts';

/** Map units: as far as this a sound is full, from there on nothing is heard. */
const NEAREST = 160;
const FARTHEST = 1200;

/** Plays, shows and follows what happened in a tic. */
export function hearEvents(ui: UI, game: Game): void {
  const { events } = game;
  game.events = [];
  for (const event of events) {
    if (event.kind === 'sound') playSound(ui, event);
    else if (game !== ui.game) continue;
    else if (event.kind === 'msg') ui.lines.tell(ui.t(event.text));
    else if (event.kind === 'speech') translate(ui, event.text);
    else if (event.kind === 'exit') ui.leaveLevel(event);
    else ui.beginAgain();
  }
}

/** Demons speak one at a time, and a watch that wakes man by man says its words once; the chief is not interrupted. */
function translate(ui: UI, key: string): void {
  const isChief = key.startsWith('chief');
  const words = ui.t(key);
  if (!ui.options.subtitles || (!isChief && (ui.lines.speech || ui.lines.isInTheEar(words)))) return;
  ui.lines.say(words, isChief ? 1000 : 0);
}

/** A sound from its place, as loud as it is near and on its side. */
export function playSound(ui: UI, { name, origin, own }: Extract<GameEvent, { kind: 'sound' }>): void {
  const listener = (ui.game ?? ui.demo)?.player.mo;
  const id = origin && 'id' in origin ? origin.id : undefined;
  if (own || !listener || !origin || origin === listener) {
    ui.audio.play(name, 1, 0, own ? undefined : id);
    return;
  }
  const distance = Math.hypot(origin.x - listener.x, origin.y - listener.y);
  if (distance >= FARTHEST) return;
  const volume = distance <= NEAREST ? 1 : (FARTHEST - distance) / (FARTHEST - NEAREST);
  const bearing = Math.atan2(origin.y - listener.y, origin.x - listener.x);
  ui.audio.play(name, volume, -0.75 * Math.sin(normAng(bearing - listener.angle)), id);
}
