import { expect, test } from 'vitest';
import { INTERIORS } from '../story/interiors.ts';
import { ahead } from './core.ts';
import { Game } from './game.ts';
import type { NavGrid } from './nav.ts';

/** Everywhere one gets to on foot from a place. */
function flood(nav: NavGrid, x: number, z: number): (x: number, z: number, within: number) => boolean {
  const { cols, rows, size } = nav;
  const seen = new Uint8Array(cols * rows);
  const [c, r] = nav.cellOf(...nav.nearest(x, z)!);
  const open = [r * cols + c];
  seen[open[0]!] = 1;
  const [walk, gone] = [1, [1, -1, cols, -cols]];
  while (open.length > 0) {
    const at = open.pop()!;
    for (const by of gone) {
      const next = at + by;
      if (next < 0 || next >= seen.length || seen[next]) continue;
      seen[next] = 1;
      if (nav.isWalkable(next % cols, Math.floor(next / cols))) open.push(next);
      else seen[next] = 2;
    }
  }
  return (px, pz, within) => {
    const [pc, pr] = nav.cellOf(px, pz);
    const most = Math.ceil(within / size);
    for (let dr = -most; dr <= most; dr++)
      for (let dc = -most; dc <= most; dc++) if (seen[(pr + dr) * cols + pc + dc] === walk) return true;
    return false;
  };
}

test("from the doctor's door one gets everywhere", () => {
  const game = new Game({ seed: 1 });
  const { ext } = game;
  const missed: string[] = [];
  const door = game.doorTo('poliklinika')!;
  const [dx, dz] = ahead(door.yaw);
  const gets = flood(game.navOf(ext), door.x + dx * 2, door.z + dz * 2);
  for (const { id, x, z, r = 40 } of game.locations) if (!gets(x, z, Math.min(r, 16))) missed.push(`place ${id}`);
  for (const { id, x, z, yaw, to } of ext.objects) {
    const [ax, az] = to ? ahead(yaw) : [0, 0];
    if (!gets(x + ax * 1.6, z + az * 1.6, 2)) missed.push(id);
  }
  for (const { id, x, z, cdef } of ext.actors) if (!cdef && !gets(x, z, 2)) missed.push(id);
  for (const { id: cellId } of Object.values(INTERIORS)) {
    if (!game.doorTo(cellId)) missed.push(`no door to ${cellId}`);
    const cell = game.loadCell(cellId);
    // Gratings open, and then there is a way.
    for (const { type, solidRef } of cell.objects) if (type === 'bars' && solidRef) solidRef.disabled = true;
    const way = cell.objects.find(({ to }) => to === 'ext')!;
    const [ax, az] = ahead(way.yaw);
    // Whoever comes in stands before the door, and no wall before him.
    if (!cell.cw.los(way.x + ax * 0.5, 1, way.z + az * 0.5, way.x + ax * 1.6, 1, way.z + az * 1.6))
      missed.push(`${cellId} is walled up`);
    const inside = flood(game.navOf(cell), way.x + ax * 1.1, way.z + az * 1.1);
    for (const { id, x, z, type } of cell.objects)
      if (!['pillar', 'wagon'].includes(type) && !inside(x, z, 1)) missed.push(`${cellId} ${id}`);
    for (const { id, x, z } of cell.actors) if (!inside(x, z, 1)) missed.push(`${cellId} ${id}`);
  }
  expect(missed).toEqual([]);
});
