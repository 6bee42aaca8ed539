/*
 * Turns the wishes for one tick into motion of the player. walkPlayer works out a wanted direction
 * from the yaw, then either hands it to ride, which steers the mount and carries the player along,
 * or changes the velocity, lets physics move the body and counts the way for hunger and steps.
 * Speeds are set before physics runs, and the distance is taken from where the body really ended
 * up.
 */
import { BLOCKS } from './blocks.ts';
import type { Game } from './game.ts';

/** What the player wants in this tick. */
export interface Wishes {
  forward: number;
  right: number;
  jump: boolean;
  sneak: boolean;
  sprint: boolean;
  attack: boolean;
}
export const still: Wishes = { forward: 0, right: 0, jump: false, sneak: false, sprint: false, attack: false };

const walking = 4.3;
/** Who falls into water faster than this is heard. */
const splashes = 5;

/** Nobody who walks carefully falls off an edge. */
function holdEdge(game: Game, dt: number): void {
  const { player, world } = game;
  // Tries the four corners of the feet, 0.1 and 0.6 down, so a drop of half a block still counts
  // as ground: from 10.5 it looks into cells 10 and 9.
  const hasGround = (dx: number, dz: number) =>
    [-0.28, 0.28].some((sx) =>
      [-0.28, 0.28].some((sz) => {
        const [x, z] = [Math.floor(player.x + dx + sx), Math.floor(player.z + dz + sz)];
        return [0.1, 0.6].some((down) => BLOCKS[world.getBlock(x, Math.floor(player.y - down), z)]!.solid);
      }),
    );
  if (!hasGround(player.vx * dt, 0)) player.vx = 0;
  if (!hasGround(0, player.vz * dt)) player.vz = 0;
  // Either direction alone may be fine while both together lead over an outer corner.
  if (!hasGround(player.vx * dt, player.vz * dt)) player.vx = player.vz = 0;
}

/** One tick of the player's body. */
export function walkPlayer(game: Game, wishes: Wishes, dt: number): void {
  const { player, world } = game;
  // Shortens only wishes longer than 1: forward and right together give 0.71 each, half a push
  // stays half.
  const size = Math.max(1, Math.hypot(wishes.forward, wishes.right));
  const [forward, right] = [wishes.forward / size, wishes.right / size];
  const [sin, cos] = [Math.sin(player.yaw), Math.cos(player.yaw)];
  const wantX = -sin * forward + cos * right;
  const wantZ = -cos * forward - sin * right;
  player.sneaking = wishes.sneak && !player.flying;
  if (game.riding) {
    ride(game, wishes, wantX, wantZ);
    return;
  }
  const feet = BLOCKS[world.getBlock(Math.floor(player.x), Math.floor(player.y + 0.1), Math.floor(player.z))]!;
  const isWet = player.inWater || player.inLava;
  let speed = player.sneaking ? 1.4 : wishes.sprint && wishes.forward > 0 && player.food > 5 ? 5.9 : walking;
  if (player.flying) speed = wishes.sprint ? 18 : 9;
  else if (isWet) speed *= 0.55;
  // Share of the missing speed made up in one call, whatever dt is: from rest, walking on ground
  // reaches about 2.8 after the first.
  const grip = player.onGround || player.flying ? 0.65 : isWet ? 0.3 : 0.16;
  player.vx += (wantX * speed - player.vx) * grip;
  player.vz += (wantZ * speed - player.vz) * grip;
  if (player.flying) player.vy = (Number(wishes.jump) - Number(wishes.sneak)) * 8;
  else if (isWet && wishes.jump) player.vy = player.isBlocked ? 5.5 : Math.min(3.2, player.vy + 1.9);
  else if (feet.climb)
    player.vy = wishes.jump || player.isBlocked ? 3 : wishes.sneak ? 0.0001 : Math.max(player.vy, -2.6);
  else if (wishes.jump && player.onGround) {
    player.vy = 9;
    game.hunger(wishes.sprint ? 0.04 : 0.01);
  }
  if (player.sneaking && player.onGround) holdEdge(game, dt);
  // Taken before the move: physics may change vy and inWater, and the way is what was really
  // covered, so pushing against a wall costs no hunger.
  const { x, z, vy, inWater } = player;
  player.physics(world, dt, {
    steps: true,
    noFall: player.flying || feet.climb,
    weight: player.flying || feet.climb ? 0 : 1,
  });
  if (player.inWater && !inWater && vy < -splashes) game.sound('splash', player.x, player.y, player.z);
  const way = Math.hypot(player.x - x, player.z - z);
  game.hunger(way * (wishes.sprint ? 0.004 : 0.0012));
  if (player.onGround || feet.climb) step(game, way);
  if (player.flying && player.onGround) player.flying = false;
}

function step(game: Game, way: number): void {
  const { player, world } = game;
  game.stride += way;
  game.walked += way;
  if (game.stride < 1.9) return;
  game.stride = 0;
  const below = BLOCKS[world.getBlock(Math.floor(player.x), Math.floor(player.y - 0.2), Math.floor(player.z))]!;
  if (below.id !== 0 && !player.sneaking)
    game.sound(`step_${player.inWater ? 'water' : below.sound}`, player.x, player.y, player.z);
}

function ride(game: Game, wishes: Wishes, wantX: number, wantZ: number): void {
  const { player } = game;
  const mount = game.riding!;
  const isBoat = mount.def.gait === 'boat';
  const speed = isBoat ? (mount.isAfloat(game.world) ? 7 : 0.8) : 6.2;
  if (wantX || wantZ) mount.yaw = Math.atan2(wantX, wantZ);
  mount.vx += (wantX * speed - mount.vx) * (isBoat ? 0.08 : 0.5);
  mount.vz += (wantZ * speed - mount.vz) * (isBoat ? 0.08 : 0.5);
  if (!isBoat && wishes.jump && mount.onGround) mount.vy = 9.4;
  // The player's own physics does not run while riding, so speed and fall are cleared here by
  // hand.
  Object.assign(player, {
    x: mount.x,
    y: mount.y + (isBoat ? 0.1 : 0.75),
    z: mount.z,
    vx: 0,
    vy: 0,
    vz: 0,
    fallen: 0,
    landed: 0,
  });
  player.inWater = player.inLava = false;
  if (!wishes.sneak && !mount.dead && mount.hp > 0) return;
  game.riding = null;
  // Set down on top of the mount, not inside it.
  player.y = mount.y + mount.height;
}
