import type { Actor } from './actor.ts';
import type { Game } from './game.ts';

/** For `newGame`: the two, everybody else by id and name off the stage, and what is always in the pockets. */
export function assemble(game: Game, others: Readonly<Record<string, string>>): void {
  game.visit = {};
  game.addActor('drovik', { name: 'Дровик', speed: 62, stride: 34 });
  game.addActor('plimb', { name: 'Плимб', speed: 70, stride: 26, follow: 'drovik' });
  for (const [id, name] of Object.entries(others)) game.addActor(id, { name, room: 'nowhere' });
  game.give('plimb');
  game.give('gun');
}

/** For `dress`: the partner is here again, and free to follow. */
export function rejoin(game: Game, changes: Partial<Omit<Actor, 'id'>> = {}): void {
  const plimb = game.actor('plimb');
  Object.assign(plimb, { follow: 'drovik', scripted: false, visible: true, ...changes });
  const { room, x, y } = game.hero;
  if (room === game.roomId && plimb.room !== room) game.place('plimb', room, x + (x > 160 ? -28 : 28), y + 3, 's');
}
