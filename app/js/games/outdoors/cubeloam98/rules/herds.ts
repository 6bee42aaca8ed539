import { BLOCKS } from './blocks.ts';
import { ckey } from './chunk.ts';
import type { Game } from './game.ts';
import { MOBS } from './mob-table.ts';
import { Mob } from './mobs.ts';
import { isFenced } from './paths.ts';
import { lightAt, type World } from './world.ts';

const counts = { easy: 7, normal: 10, hard: 14 };
/** How many walk in the open on the first night, when nobody has a door yet; no archers, and caves are as always. */
const firstCounts = { easy: 1, normal: 2, hard: counts.hard };

/** Height of the first place near `y` where somebody of that kind can stand. */
function standAt({ world }: Game, x: number, y: number, z: number): number | undefined {
  for (let height = Math.min(62, y); height > 1 && height > y - 14; height--) {
    const isFree = !BLOCKS[world.getBlock(x, height, z)]!.solid && !BLOCKS[world.getBlock(x, height + 1, z)]!.solid;
    const below = BLOCKS[world.getBlock(x, height - 1, z)]!;
    if (isFree && below.solid && below.opaque && !BLOCKS[world.getBlock(x, height, z)]!.liquid) return height;
  }
  return undefined;
}

function tryPlace(game: Game, isHostile: boolean, least: number): void {
  const { world, player, rng } = game;
  const angle = rng() * 2 * Math.PI;
  const away = least + rng() * (44 - least);
  const x = Math.floor(player.x + Math.cos(angle) * away);
  const z = Math.floor(player.z + Math.sin(angle) * away);
  const chunk = world.chunkAt(x, z);
  if (chunk?.stage !== 2) return;
  const surface = chunk.heights[(x & 15) * 16 + (z & 15)]!;
  const y = standAt(game, x, isHostile && rng() < 0.5 ? rng.int(surface) + 2 : surface, z);
  if (y === undefined) return;
  const light = Math.max(world.getBlockLight(x, y, z), world.getSky(x, y, z) - Math.round(11 * (1 - game.dayFactor())));
  if (isHostile ? light > 5 || world.getBlockLight(x, y, z) > 3 : light < 9) return;
  const isMild = isHostile && game.isFirstDay && game.difficulty !== 'hard' && isOpen(world, x, y, z);
  if (isMild && countOutside(game) >= firstCounts[game.difficulty]) return;
  const biome = world.gen.biomeAt(x, z);
  const kinds = Object.entries(MOBS).filter(
    ([type, { hostile, gait, lives }]) =>
      gait !== 'boat' && hostile === isHostile && (!lives || lives.includes(biome)) && !(isMild && type === 'archer'),
  );
  if (kinds.length === 0) return;
  let [type, { herd = 1 }] = rng.pick(kinds);
  if (type === 'archer') [type, { herd = 1 }] = rng.pick(kinds); // Who is hurt from afar wants to see something near as well.
  for (let one = 0; one < herd; one++) {
    const [mx, mz] = [x + (one ? rng.int(5) - 2 : 0), z + (one ? rng.int(5) - 2 : 0)];
    const height = one ? standAt(game, mx, y + 2, mz) : y;
    if (height !== undefined) game.entities.push(new Mob(type, mx + 0.5, height, mz + 0.5));
  }
}

const isOpen = (world: World, x: number, y: number, z: number) => world.getSky(x, y, z) > 0;

function countOutside({ entities, world }: Game): number {
  return entities.filter(
    (one) =>
      one instanceof Mob &&
      one.def.hostile &&
      isOpen(world, Math.floor(one.x), Math.floor(one.y + 0.5), Math.floor(one.z)),
  ).length;
}

/** Whether somebody has changed anything around there: without that nobody has built a fence. */
function isTouched({ edits }: World, x: number, z: number): boolean {
  for (let dx = -1; dx <= 1; dx++)
    for (let dz = -1; dz <= 1; dz++) if (edits.get(ckey((x >> 4) + dx, (z >> 4) + dz))?.size) return true;
  return false;
}

/** Animals that belong to nobody go on their way once they are far. */
function letGo({ world, player, renderDistance }: Game, mobs: readonly Mob[]): void {
  const far = Math.max(80, renderDistance * 16 + 16);
  let left = 2; // To walk around a whole farm takes a while.
  for (const mob of mobs) {
    if (mob.def.hostile || mob.isTended || mob.bag.length > 0 || mob.def.gait === 'boat') continue;
    if (Math.hypot(mob.x - player.x, mob.z - player.z) < far) continue;
    const [x, z] = [Math.floor(mob.x), Math.floor(mob.z)];
    if (!isTouched(world, x, z)) mob.dead = true;
    else if (world.chunkAt(x, z)?.stage === 2 && left-- > 0) {
      mob.isTended = isFenced(world, mob);
      mob.dead = !mob.isTended;
    }
  }
}

/** Animals by day, others in the dark; those who are far and wanted something have forgotten it. */
export function spawnMobs(game: Game): void {
  const { player } = game;
  const mobs = game.entities.filter((one): one is Mob => one instanceof Mob);
  for (const mob of mobs) {
    if (!mob.def.hostile) continue;
    const away = Math.hypot(mob.x - player.x, mob.z - player.z);
    // Whoever lies in bed is not kept awake by what walks about in a cave far below.
    const isElsewhere =
      away > 36 || (Math.abs(mob.y - player.y) > 10 && lightAt(game.world, mob.x, mob.y, mob.z)[0] === 0);
    if (away > 64 || (isElsewhere && game.rng() < 0.03)) mob.dead = true;
  }
  letGo(game, mobs);
  const near = mobs.filter((mob) => Math.hypot(mob.x - player.x, mob.z - player.z) < 64);
  const hostile = near.filter(({ def }) => def.hostile).length;
  if (hostile < counts[game.difficulty] && game.tickCount > 200) tryPlace(game, true, 20);
  if (near.length - hostile < 9 && game.tickCount % 60 === 0) tryPlace(game, false, 24);
}

/** A new land is not empty. */
export function settleAnimals(game: Game): void {
  for (let attempt = 0; attempt < 24 && game.entities.length < 9; attempt++) tryPlace(game, false, 9);
}
