/*
 * Carries out deeds, the small tuples by which maps say what should happen. runDeeds() takes a
 * list in order, and runDeed() chooses by the first element; most deeds then go to the sectors
 * that bear the tag in the second. The boolean passed back says whether a deed took effect.
 * Monsters are brought in by spawnPlaced(), which both the loading of a level and callWave() use,
 * so they are set up alike.
 */
import { damage } from './damage.ts';
import type { Game } from './game.ts';
import { remove, setState, spawn } from './life.ts';
import { DEG, MF, TICRATE } from './measures.ts';
import { startDoor, startLift, startPlane } from './movers.ts';
import { placeThing } from './moving.ts';
import { thingsNear } from './near.ts';
import type { Deed, Placed, Sector, Thing } from './records.ts';

/** Does all that a line or a place sets going; answers whether anything came of it. */
export function runDeeds(game: Game, deeds: readonly Deed[], thing?: Thing): boolean {
  let worked = false;
  // The deed stands before the ||, so it is run even when an earlier one has worked. Without a
  // thing the player's body stands in.
  for (const deed of deeds) worked = runDeed(game, deed, thing ?? game.player.mo) || worked;
  return worked;
}

const tagged = ({ L }: Game, tag: string): Sector[] => L.sectors.filter((sector) => sector.tag === tag);

function runDeed(game: Game, deed: Deed, thing: Thing): boolean {
  // filter() visits each tagged sector, where some() would stop at the first success: one open
  // deed has to reach three cabin doors. A tag that no sector bears gives false.
  const each = (tag: string, act: (sector: Sector) => boolean) => tagged(game, tag).filter(act).length > 0;
  switch (deed[0]) {
    case 'door':
      return each(deed[1], ({ index }) => startDoor(game, index, 'normal'));
    case 'open':
      return each(deed[1], ({ index }) => startDoor(game, index, 'open'));
    case 'close':
      return each(deed[1], ({ index }) => startDoor(game, index, 'close'));
    case 'lift':
      return each(deed[1], ({ index }) => startLift(game, index));
    case 'floor':
    case 'ceil':
      return each(deed[1], ({ index }) => startPlane(game, index, deed[0], deed[2], deed[3]));
    case 'light':
      return each(deed[1], ({ index }) => setLight(game, index, deed[2]));
    case 'hurt':
      return each(deed[1], ({ index }) => setHurt(game, index, deed[2]));
    case 'wake':
    case 'rest':
      return each(deed[1], ({ index }) => address(game, index, deed[0]));
    case 'wave':
      return callWave(game, deed[1]);
    case 'teleport':
      return teleport(game, thing, deed[1]);
    case 'say':
      game.msg(deed[1]);
      if (deed[2]) game.sound(deed[2], thing, true);
      return true;
    // Takes exit and secretexit alike; only the secret mark tells them apart.
    default:
      game.emit({ kind: 'exit', secret: deed[0] === 'secretexit', spared: isChiefSpared(game) });
      return true;
  }
}

function setLight(game: Game, index: number, light: number): boolean {
  // A flickering or pulsing light left running here could write over the new value.
  game.thinkers = game.thinkers.filter((thinker) => thinker.kind !== 'light' || thinker.sector !== index);
  game.L.sectors[index]!.light = light;
  return true;
}

/** Steam that is turned off takes its clouds with it. */
function setHurt(game: Game, index: number, hurt: number): boolean {
  game.L.sectors[index]!.hurt = hurt;
  if (hurt === 0) {
    for (const thing of game.mobjs) if (thing.type === 'steamjet' && thing.sector === index) remove(game, thing);
  }
  return true;
}

function address(game: Game, index: number, what: 'wake' | 'rest'): boolean {
  for (const thing of game.mobjs) {
    if (thing.sector !== index || thing.removed) continue;
    // Resting is for whoever has such a state. Waking touches only those still in their spawn
    // state, and passes over the chief.
    if (what === 'rest') {
      if (thing.info.st.rest) setState(game, thing, 'rest');
    } else if (thing.state.label === 'spawn' && thing.info.st.see && thing.type !== 'chief') {
      thing.target = game.player.mo;
      setState(game, thing, 'see');
    }
  }
  return true;
}

/** He sits there, and nobody has hurt him. */
function isChiefSpared({ mobjs }: Game): boolean {
  // Health must equal the full amount, so a single point of hurt spoils it; a level without a
  // chief gives false.
  return mobjs.some(({ type, health, info, removed }) => type === 'chief' && health === info.health && !removed);
}

// ── Those who come later ──

export function spawnPlaced(game: Game, placed: Placed): Thing {
  const { type, x, y, angle = 0, ambush } = placed;
  const thing = spawn(game, type, x, y, undefined, angle * DEG);
  // indexOf() compares by identity, so placed must be the very object from info.things, not a
  // copy. The angle kept is already in radians.
  thing.spawnPoint = { index: game.info.things.indexOf(placed), type, x, y, angle: thing.angle };
  if (ambush) thing.flags |= MF.AMBUSH;
  return thing;
}

function callWave(game: Game, name: string): boolean {
  // The name is noted before anybody is spawned, and each wave comes once in a level.
  if (game.waves.includes(name)) return false;
  game.waves.push(name);
  for (const placed of game.placed(name)) {
    const thing = spawnPlaced(game, placed);
    spawn(game, 'tfog', thing.x, thing.y, thing.z);
    game.sound('telept', thing);
    // Ammunition and other things without speed get their fog and sound, but no target to hunt.
    if (!thing.info.speed) continue;
    thing.target = game.player.mo;
    setState(game, thing, 'see');
  }
  return true;
}

function teleport(game: Game, thing: Thing, tag: string): boolean {
  const sectors = new Set(tagged(game, tag).map(({ index }) => index));
  // The first landing found in a tagged sector is taken. If there is none, the thing stays where
  // it is and the deed counts as not worked.
  const landing = game.mobjs.find(({ type, sector }) => type === 'landing' && sectors.has(sector));
  if (!landing) return false;
  for (const other of thingsNear(game, landing.x, landing.y, thing.radius)) {
    const reach = other.radius + thing.radius;
    // Squares are compared, not circles: with radii of 16 and 20, both distances must be under 36.
    const isThere = Math.abs(other.x - landing.x) < reach && Math.abs(other.y - landing.y) < reach;
    if (other !== thing && isThere) damage(game, other, thing, thing, 10_000); // Two cannot stand in one place.
  }
  spawn(game, 'tfog', thing.x, thing.y, thing.z);
  // Given as bare coordinates because the event holds on to its origin, and the thing itself is
  // about to be elsewhere.
  game.sound('telept', { x: thing.x, y: thing.y });
  placeThing(game, thing, landing.x, landing.y);
  const { floor, ceil } = game.L.sectors[thing.sector]!;
  thing.z = thing.floorz = floor;
  thing.ceilingz = ceil;
  // The p fields are brought along, so that they do not still hold the place just left.
  [thing.px, thing.py, thing.pz] = [thing.x, thing.y, thing.z];
  thing.angle = landing.angle;
  thing.momx = thing.momy = thing.momz = 0;
  thing.reactiontime = TICRATE / 2;
  // Fog at the arrival goes 20 units ahead of the thing, along the landing's angle set above.
  spawn(game, 'tfog', thing.x + 20 * Math.cos(thing.angle), thing.y + 20 * Math.sin(thing.angle), thing.z);
  game.sound('telept', thing);
  return true;
}
