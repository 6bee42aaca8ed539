/*
 * Works out a blast in one go: first the blocks in a cube around the centre, then the mobs, then
 * the player, and last the sound and the sparks. Harm depends on distance alone, so a wall gives
 * no cover.
 */
import { type Entity, PrimedTnt } from './entity.ts';
import type { Game } from './game.ts';
import { Mob } from './mobs.ts';

/** Breaks what is near, lights other kegs, and hurts whoever stands there; water takes the force out of it. */
export function explode(game: Game, x: number, y: number, z: number, power: number, source?: Entity): void {
  const { world, rng } = game;
  const reach = Math.ceil(power);
  const isDamped = world.kindAt(Math.floor(x), Math.floor(y), Math.floor(z)).liquid;
  for (let dx = -reach; !isDamped && dx <= reach; dx++)
    for (let dy = -reach; dy <= reach; dy++)
      for (let dz = -reach; dz <= reach; dz++) {
        const [bx, by, bz] = [Math.floor(x) + dx, Math.floor(y) + dy, Math.floor(z) + dz];
        const kind = world.kindAt(bx, by, bz);
        // With power 4 the first part lies between 2.8 and 4.2. A block of hardness 2 takes 0.35
        // off, so it goes at up to 2.45 to 3.85 cells away, and the random part frays the edge of
        // the crater.
        const force = power * rng.range(0.7, 1.05) - Math.hypot(dx, dy, dz) - Math.max(0, kind.hard - 1) * 0.35;
        if (kind.id === 0 || kind.hard < 0 || kind.hard > 8 || force < 0) continue;
        if (kind.key === 'tnt') {
          world.setBlock(bx, by, bz, 0);
          const keg = new PrimedTnt(bx, by, bz);
          // Lit kegs go off later and one by one, not inside this loop.
          keg.fuse = rng.range(0.3, 0.9);
          game.entities.push(keg);
        } else if (rng.chance(0.3)) world.breakBlock(bx, by, bz, true);
        else world.setBlock(bx, by, bz, 0);
      }
  const hurtAt = (body: Entity) => {
    const away = Math.hypot(body.x - x, body.y + body.height / 2 - y, body.z - z);
    // With power 4 the harm is 28 at the centre, 10 at distance 4, and 0 from 8 on.
    return away > power * 2 ? 0 : Math.round((1 - away / (power * 2)) ** 1.5 * power * 7);
  };
  for (const entity of game.entities)
    if (entity instanceof Mob && entity !== source && hurtAt(entity) > 0)
      game.hitEntity(entity, hurtAt(entity), [entity.x - x, 0, entity.z - z], 'explosion');
  const damage = hurtAt(game.player);
  if (damage > 0) game.damagePlayer(damage, 'explosion', { x, z });
  game.sound('explosion', x, y, z);
  game.events.push({ type: 'burst', x, y, z, id: 1, count: 60 });
}
