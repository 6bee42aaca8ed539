/*
 * Sets buildings on fire and lets them burn down. A building goes from ok to fire in ignite and
 * from fire to ruin in stepFires, and its t is set to the game's clock at both changes; the
 * rebuilding on a new day counts from the second.
 */
import type { Game } from './game.ts';
import type { Actor } from './records.ts';
import { damagePart } from './wounds.ts';

const near: Actor[] = [];
const burningTime = 75;

export function ignite(g: Game, id: string, by: Actor | undefined): boolean {
  const building = g.world.burn[id];
  if (building?.state !== 'ok') return false;
  Object.assign(building, { state: 'fire', fire: 0, by: by?.id ?? null, t: g.time });
  g.emit('ignite', { id, by: by?.id ?? null });
  if (!by?.player) return true;
  g.stats.houses = (g.stats.houses ?? 0) + 1;
  // His own people mind only their own houses.
  if (g.pf === 'elf' && id.startsWith('elf_')) g.rep.elf -= 25;
  return true;
}

export function stepFires(g: Game, dt: number): void {
  for (const [id, building] of Object.entries(g.world.burn)) {
    if (building.state !== 'fire') continue;
    building.fire += dt;
    if (g.tick % 30 === 0) {
      const ground = g.world.height(building.x, building.z);
      // The culprit is kept as an id and looked up anew, so he may have left the game by now. If
      // he stands in his own fire, the harm is dealt with nobody to blame.
      const by = building.by === null ? undefined : g.byId.get(building.by);
      for (const a of g.near(building.x, building.z, 5, near).slice())
        if (!a.dead && a.y < ground + 8)
          damagePart(g, a, by === a ? undefined : by, 'torso', false, 4, { kind: 'fire' });
    }
    if (building.fire <= burningTime) continue;
    Object.assign(building, { state: 'ruin', t: g.time });
    g.emit('burned', { id });
  }
}
