import type { Game } from './game.ts';
import { remove, setState } from './life.ts';
import { lightThink } from './lights.ts';
import { stepButtons } from './lines.ts';
import { MF } from './measures.ts';
import { nightmareRespawn } from './monsters/walking.ts';
import { moverThink } from './movers.ts';
import { xyMovement, zMovement } from './moving.ts';
import { playerThink } from './player.ts';
import type { Command, Thing } from './records.ts';

/** One step of the whole game. */
export function tic(game: Game, command: Command): void {
  for (const thing of game.mobjs) {
    thing.px = thing.x;
    thing.py = thing.y;
    thing.pz = thing.z;
  }
  game.player.lastViewz = game.player.viewz;
  playerThink(game, command);
  const { mobjs } = game;
  const count = mobjs.length; // Who comes now begins with the next tic.
  for (let at = 0; at < count; at++) if (!mobjs[at]!.removed && !mobjs[at]!.player) thingThink(game, mobjs[at]!);
  moveWorks(game);
  stepButtons(game);
  if (mobjs.some(({ removed }) => removed)) game.mobjs = mobjs.filter(({ removed }) => !removed);
  game.leveltime++;
  game.episodeTime++;
}

function moveWorks(game: Game): void {
  const before = game.thinkers;
  for (const thinker of before) {
    if (thinker.kind === 'light') lightThink(game, thinker);
    else if (!moverThink(game, thinker)) game.thinkers = game.thinkers.filter((other) => other !== thinker);
  }
}

function thingThink(game: Game, thing: Thing): void {
  if (thing.momx || thing.momy) {
    xyMovement(game, thing);
    if (thing.removed) return;
  }
  if (thing.z !== thing.floorz || thing.momz || thing.flags & MF.FLOAT) {
    zMovement(game, thing);
    if (thing.removed) return;
  }
  if (thing.tics === -1) {
    if (game.sk.respawn && thing.flags & MF.CORPSE) nightmareRespawn(game, thing);
    return;
  }
  if (--thing.tics > 0) return;
  const { next } = thing.state;
  if (next) setState(game, thing, next.label, next.index);
  else remove(game, thing);
}
