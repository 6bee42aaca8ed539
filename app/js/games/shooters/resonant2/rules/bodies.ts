/*
 * Derives points and boxes from the positions of players and NPCs, and gathers the boxes a moving
 * body may run into. Positions lie at the feet, so boxes grow upwards from them. They are built
 * anew for players and NPCs at each call, while props, doors, surfaces and vehicles lend the box
 * they already have, which callers therefore share.
 */
import type { Game } from './game.ts';
import { aimAt, type Vec, vec } from './math.ts';
import type { Box, Npc, Player } from './records.ts';
import { bodyHeight, duckedHeight, NPCS, type NpcType, PR } from './tables.ts';

/**
 * Flying types are aimed at in their position itself, others at 72 % of their height.
 */
export const chestOf = ({ pos, type }: Npc): Vec =>
  vec(pos.x, pos.y + NPCS[type].height * (NPCS[type].flying ? 0 : 0.72), pos.z);

export const heightOf = ({ ducked }: Player): number => (ducked ? duckedHeight : bodyHeight);

export const eye = (player: Player): Vec => {
  const { vehicle, pos, ducked } = player;
  if (vehicle) return vec(vehicle.pos.x, vehicle.pos.y + (vehicle.type === 'airboat' ? 1.5 : 1.45), vehicle.pos.z);
  return vec(pos.x, pos.y + (ducked ? 0.92 : 1.62), pos.z);
};

export const aimDir = ({ yaw, pitch }: Player): Vec => aimAt(yaw, pitch);

/**
 * The reference leads from a touched box back to its owner; the index of −1 goes with boxes built
 * here for bodies.
 */
export const playerBox = (player: Player): Box => {
  const { x, y, z } = player.pos;
  return {
    x1: x - PR,
    x2: x + PR,
    y1: y,
    y2: y + heightOf(player),
    z1: z - PR,
    z2: z + PR,
    solid: true,
    tex: '',
    index: -1,
    ref: player,
  };
};

/** Boxes of all that moves and is near enough to be in the way. */
export function obstaclesFor(game: Game, self: { pos: Vec }, o: ObstacleOptions): Box[] {
  // The body itself is recognised by identity, so the very object has to be passed, not a copy, or
  // it would block its own way.
  const { pos } = self;
  const { reach = 3.5 } = o;
  // Nearness is judged on the ground plan only; height plays no part, so boxes far above or below
  // are returned as well.
  const isNear = ({ x1, x2, z1, z2 }: Box) =>
    x1 < pos.x + reach && x2 > pos.x - reach && z1 < pos.z + reach && z2 > pos.z - reach;
  const out: Box[] = [];
  for (const prop of game.props)
    if (
      prop !== self &&
      !prop.dead &&
      !prop.held &&
      !(o.skipLight && prop.mass < 8) &&
      prop.mass >= 1 &&
      isNear(prop.box)
    )
      out.push(prop.box);
  for (const door of game.doors)
    if (door.solid && !(o.dominion && !door.blocksDominion) && isNear(door.box)) out.push(door.box);
  for (const { boxes } of game.surfaces) for (const box of boxes) if (isNear(box)) out.push(box);
  for (const vehicle of game.vehicles)
    if (vehicle !== self && vehicle !== o.skipVehicle && isNear(vehicle.box)) out.push(vehicle.box);
  if (o.npcs)
    for (const npc of game.npcs) {
      const { radius = 0.34, height, flying } = rowOf(npc.type);
      // The dead, the flying, the held and the very small block nobody. A row without a radius
      // counts as 0.34 and so does block.
      if (npc === self || !npc.alive || flying || npc.held || radius <= 0.3 || height <= 0.5) continue;
      // Friends who follow let one through.
      if (self === game.player && npc.inSquad) continue;
      const box = boxOf(npc.pos, radius, height, npc);
      if (isNear(box)) out.push(box);
    }
  // In a vehicle the player has no box of his own here, since the vehicle's box already stands for
  // him.
  if (o.player && !game.player.dead && !game.player.vehicle && !game.menu) {
    const box = playerBox(game.player);
    if (isNear(box)) out.push(box);
  }
  return out;
}

export const boxOf = ({ x, y, z }: Vec, radius: number, height: number, ref: object): Box => ({
  x1: x - radius,
  x2: x + radius,
  y1: y,
  y2: y + height,
  z1: z - radius,
  z2: z + radius,
  solid: true,
  tex: '',
  index: -1,
  ref,
});

export interface ObstacleOptions {
  /** Small things are no obstacle. */
  skipLight?: boolean;
  /** Force fields let the Concord through. */
  dominion?: boolean;
  skipVehicle?: object | undefined;
  npcs?: boolean;
  player?: boolean;
  /** How far away things may be to matter. */
  reach?: number;
}

export const rowOf = (type: NpcType) => NPCS[type];
