import { beforeAll, expect, test } from 'vitest';
import type { World } from '../move/world.ts';
import { start } from '../play/start.ts';
import { EXP } from '../tables/weapons.ts';
import { country, duel } from './duels.ts';
import { Dweller, live } from './dweller.ts';

let W: World;
beforeAll(() => {
  W = country();
});

test('two days end alike, whether the game was kept and loaded in between or not', () => {
  const one = live(W, 'elf', 2);
  expect(one.diary).toEqual([]);
  expect(one.deeds).toMatchObject({
    hunted: expect.any(Number),
    skinned: expect.any(Number),
    sold: expect.any(Number),
    lost: 1,
    fitted: 1,
    slept: 2,
  });
  expect(live(W, 'elf', 2, true).end).toBe(one.end);
});

test.each(['elf', 'guard', 'villain'] as const)(
  'the first morning of the %s leads from the straw men to a full bowl',
  (team) => {
    const one = new Dweller(W, start(W, { side: team, hero: `${team}.m`, seed: 4 }));
    expect([one.morning(), one.S.tale.marks.strawSides, one.diary]).toEqual([6, 7, []]);
  },
);

test('without hands and silver, and with a quarrel in town, one comes to a hand again', () => {
  const S = start(W, { side: 'elf', hero: 'elf.m', seed: 5 });
  S.player.bag = [];
  S.player.kit.cut = { lFore: 'healed', rFore: 'healed' };
  Object.assign(S.player.fight, { weapon: null, shield: false });
  S.law = { fault: 14, day: 1 };
  const one = new Dweller(W, S);
  for (let day = 0; day < 5 && !one.deeds.fitted; day++) one.day();
  expect([one.diary, one.deeds.fitted]).toEqual([[], 1]);
});

test('whoever guards the side from which the blow comes beats whoever guards any', () => {
  Object.assign(EXP, { sure: { ...EXP.soldier, reads: 1 }, any: { ...EXP.soldier, reads: 0 } });
  const fights = [1, 2, 3, 4, 5, 6, 7, 8];
  const won = fights.reduce(
    (sum, seed) => sum + duel({ weapon: 'sword', exp: 'sure' }, { weapon: 'sword', exp: 'any' }, seed),
    0,
  );
  expect(won).toBeGreaterThan(4);
});
