/*
 * Finds the one thing the player can use and then carries out the use. findUsable walks the items,
 * artifacts, stashes, places and nearby actors of the shared Game, scores each candidate by angle
 * and distance, and returns the best with the thing itself attached. use takes that record back
 * and branches on its kind, so it must be given a record that findUsable made. Reach and sight are
 * tested while searching and not again on use.
 */
import type { Actor, Artifact, GroundItem, Stash, Usable } from '../records.ts';
import { fillPockets, hostileToPlayer } from './actors.ts';
import { isSeen, pickArtifact } from './anomalies.ts';
import { addInstance, hasItem, takeMoney } from './bag.ts';
import { wrapAngle } from './clock.ts';
import type { Game } from './game.ts';
import { ARTIFACTS, ITEMS } from './items.ts';
import { startDialog } from './story.ts';

/** Something of the story that stands somewhere and can be used. */
export interface Place {
  id: string;
  label: string;
  x: number;
  y: number;
  z: number;
  /** Metres from which it can be reached; 2.6 if left out. */
  r?: number;
  when?(game: Game): boolean;
  act(game: Game): void;
}

type Thing = GroundItem | Stash | Actor | Artifact | Place;
type Found = Usable & { thing: Thing };

/** Neither in the same room nor to be seen from here. */
function isWalledOff(game: Game, { x, y, z }: { x: number; y: number; z: number }, height: number): boolean {
  const { player, world } = game;
  // Points 0.3 above the floor are compared, and one shared zone settles it without casting a ray.
  if (world.zoneAt(x, y, z + 0.3) === world.zoneAt(player.x, player.y, player.z + 0.3)) return false;
  const eye = game.eyeZ();
  const [dx, dy, dz] = [x - player.x, y - player.y, z + height - eye];
  // The ray ends half a metre short: at 2 m the share is 0.75, and within 0.5 m it is 0, leaving a
  // ray without length.
  const share = Math.max(0, 1 - 0.5 / Math.hypot(dx, dy, dz)); // Boxes stand in what they are seen in.
  return !world.lineOfSight(player.x, player.y, eye, player.x + dx * share, player.y + dy * share, eye + dz * share);
}

/** The nearest to the middle of the eye, among what the hands reach. */
export function findUsable(game: Game): Found | undefined {
  const { player } = game;
  let best: Found | undefined;
  let least = Number.POSITIVE_INFINITY;
  const look = (
    kind: Usable['kind'],
    thing: Thing & { x: number; y: number; z: number },
    reach: number,
    label: () => string,
    height = 0.3,
  ) => {
    const dx = thing.x - player.x;
    const dy = thing.y - player.y;
    if (Math.abs(dx) > reach || Math.abs(dy) > reach) return;
    const far = Math.hypot(dx, dy);
    const rise = thing.z + height - game.eyeZ();
    if (far > reach || Math.abs(thing.z - player.z) > 2.2) return;
    // Closer than 0.7 m the bearing swings with the smallest step, so a fixed 0.2 stands in and
    // things underfoot stay usable whichever way the player faces.
    const aside = far < 0.7 ? 0.2 : Math.abs(wrapAngle(Math.atan2(dy, dx) - player.yaw));
    if (aside > 0.95) return;
    const up = Math.abs(Math.atan2(rise, Math.max(0.4, far)) - player.pitch);
    // The lowest sum wins. With the pitch matched, a thing 2 m straight ahead costs 0.5, while one
    // at 1 m but 0.3 rad aside costs 0.85 and loses.
    const worth = aside * 2 + up * 0.7 + far * 0.25;
    // The sight test comes last, so rays are cast just for candidates that would beat the best so
    // far.
    if (worth >= least || isWalledOff(game, thing, height)) return;
    least = worth;
    best = { kind, label: label(), x: thing.x, y: thing.y, z: thing.z + height, thing };
  };
  for (const one of game.items)
    look(
      'item',
      one,
      2.3,
      () => `Поднять: ${ITEMS[one.item.id]!.name}${one.item.count > 1 ? ` × ${one.item.count}` : ''}`,
    );
  for (const one of game.artifacts)
    if (isSeen(game, one)) look('artifact', one, 2.3, () => `Взять: ${ARTIFACTS[one.id]!.name}`);
  for (const one of game.stashes)
    look('stash', one, 2.3, () => (one.opened ? `Открыть: ${one.name}` : `Обыскать: ${one.name}`));
  for (const one of game.usables)
    if (!one.when || one.when(game)) look('place', one, one.r ?? 2.6, () => one.label, 0.8);
  for (const actor of game.near) {
    if (actor.dead) {
      // A searched body is offered again as long as it still holds items or money.
      if (!actor.searched || actor.items.length || actor.money)
        look('body', actor, 2.3, () => `Обыскать: ${actor.name}`);
    } else if (actor.talk && actor.dialog && !hostileToPlayer(game, actor) && actor.target === null)
      look('talk', actor, 4.2, () => `Говорить: ${actor.name}`, 1.4);
  }
  return best;
}

export function use(game: Game, usable: Usable): void {
  const { kind, thing } = usable as Found;
  if (kind === 'item') pickUp(game, thing as GroundItem);
  else if (kind === 'artifact') pickArtifact(game, thing as Artifact);
  else if (kind === 'stash') open(game, thing as Stash);
  else if (kind === 'place') (thing as Place).act(game);
  else if (kind === 'talk') startDialog(game, thing as Actor);
  else {
    const body = thing as Actor;
    fillPockets(game, body);
    takeMoney(game, body);
    game.sound2d('search', 0.7);
    game.emit({ type: 'loot', target: body });
  }
}

function pickUp(game: Game, lying: GroundItem): void {
  const place = game.items.indexOf(lying);
  // A lying item that has already left the list is ignored, so using a stale record twice can't
  // hand out the same instance twice.
  if (place < 0) return;
  game.items.splice(place, 1);
  addInstance(game, lying.item);
  const { type, name } = ITEMS[lying.item.id]!;
  game.sound2d('take');
  game.msg(`Подобрано: ${name}`, '#c8d0a8');
  if (type === 'quest') game.emit({ type: 'questItem', id: lying.item.id });
}

function open(game: Game, stash: Stash) {
  // The lock holds the id of the item that opens it. Once cleared to null, later visits skip the
  // check.
  if (stash.locked) {
    if (!hasItem(game, stash.locked)) {
      game.sound2d('locked');
      return game.msg(`${stash.name} заперт. Нужен ${ITEMS[stash.locked]!.name.toLowerCase()}.`, '#e8905a');
    }
    stash.locked = null;
    game.sound2d('unlock');
  }
  // Counts a stash in the statistics on its first opening; the loot event below goes out on each
  // later one too.
  if (!stash.opened) {
    stash.opened = true;
    game.stats.stashes++;
  }
  takeMoney(game, stash);
  game.sound2d('open', 0.8);
  game.emit({ type: 'loot', target: stash });
}
