/*
 * Checks that walls block deeds between a hero and whoever stands near him. The setup lays a bare
 * floor, with or without a wall from z -1.4 to -1, puts the hero at z 0 and everybody else at z
 * -2.4, so only the wall can make the difference. Commands go straight through World.apply and are
 * judged by the events they leave; a foe's blow needs a whole step.
 */
import { expect, test } from 'vitest';
import { addFoe } from './foe-minds.ts';
import type { Box, Command } from './records.ts';
import { World } from './world.ts';

/** A hero, a foe, a neighbour and a thing within arm's reach, with a wall between them or without. */
function meeting(isWalled: boolean) {
  const world = new World({ zone: 'base', foes: false, level: 7 });
  const hero = world.addHero(0, { path: 'bulwark' });
  const [npc, thing] = [world.npcs()[0]!, world.things().find(({ id }) => id === 'sack')!];
  const floor: Box = [-90, -1, -90, 90, 0, 90, 'floor'];
  const wall: Box = [-90, 0, -1.4, 90, 4, -1, 'wall'];
  // The cell cache goes together with the boxes, or around() could still answer with lists cut
  // from the zone's own boxes.
  Object.assign(world, { boxes: isWalled ? [floor, wall] : [floor], near: new Map() });
  Object.assign(hero, { x: 0, y: 0, z: 0, ground: true });
  for (const other of [npc, thing]) Object.assign(other, { x: 0, y: 0, z: -2.4 });
  hero.sheet.quests.potato = { prog: [0] };
  const foe = addFoe(world, 'clerk_punch', 1, { x: 0, y: 0, z: -2.4, yaw: 0 });
  const send = (command: Record<string, unknown>) => {
    // Emptied first, so the answer holds this command's events alone; a refusal shows up as its
    // reason, such as 'sight'.
    world.events.length = 0;
    world.apply({ seat: 0, ...command } as Command);
    return world.events.map(({ k, why }) => why ?? k);
  };
  return { world, hero, foe, npc, thing, send };
}

test.each([true, false])('hands, words and blows from both sides, a wall between them: %s', (isWalled) => {
  const { world, hero, foe, npc, thing, send } = meeting(isWalled);
  expect(send({ t: 'talk', uid: npc.uid }).includes('sight')).toBe(isWalled);
  expect(send({ t: 'use', uid: thing.uid }).includes('sight')).toBe(isWalled);
  // Whoever bursts on the one side of the wall is not felt on the other.
  hero.sheet.warned.around = true;
  // A radius of 6 easily covers the 2.4 metres to the hero, and until 0 is the tick a new world
  // starts with.
  const prep = { kind: 'around', x: 0, z: -2.4, r: 6, from: 0, until: 0, power: 1 } as const;
  Object.assign(foe, { state: 'fight', threat: { [hero.uid]: 1 }, prep, swingAt: 1e9 });
  const before = hero.hp;
  world.step();
  expect(hero.hp < before).toBe(!isWalled);
  Object.assign(foe, { dead: true, state: 'dead', loot: { [hero.uid]: [{ id: 'handle', n: 1 }] } });
  expect(send({ t: 'loot', uid: foe.uid }).includes('looted')).toBe(!isWalled);
});

test('what sweeps around a foe leaves out whoever stands behind a wall', () => {
  const { hero, foe, world, send } = meeting(true);
  // Stands on the hero's side, about 1.6 metres from him, to show that the sweep does land.
  const near = addFoe(world, 'clerk_punch', 1, { x: 1.5, y: 0, z: 0.5, yaw: 0 });
  hero.res = 99;
  send({ t: 'cast', ab: 'b_sweep', uid: near.uid });
  expect([near.hp < near.base.hp, foe.hp]).toEqual([true, foe.base.hp]);
});
