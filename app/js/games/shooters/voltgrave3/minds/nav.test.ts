/*
 * Checks the navigation graph on small worlds built by hand, then on each arena with bots playing
 * in it. The small world is shared by the first tests and has one ledge that a jump reaches, one
 * that is too high and an island that nothing leads to. The arena tests need a node near each item
 * and start, and let no living bot linger.
 */
import { expect, test } from 'vitest';
import { ARENAS, buildWorld } from '../arenas/arenas.ts';
import { Game } from '../rules/game.ts';
import type { Vec } from '../rules/records.ts';
import { World } from '../rules/world.ts';
import { botKeys } from '../texts/cast.ts';
import { Nav } from './nav.ts';

/** A floor, ledges of 30 and 45 on it, and an island beyond a gap. */
const world = new World((b) => {
  b.box(-400, -400, -20, 400, 400, 0, 'floor');
  b.box(200, -100, 0, 320, 0, 30, 'low');
  // Its top puts a player 47 above the floor, beyond the 42 that a jump link may climb.
  b.box(200, 100, 0, 320, 200, 47, 'high');
  b.box(900, -100, -20, 1100, 100, 0, 'island');
  b.box(-300, -200, 0, -280, 200, 200, 'wall');
});
const nav = new Nav(world);
const at = (x: number, y: number, z = 24) => nav.nearest([x, y, z]);

test('ways lead up what one can jump, and nowhere else', () => {
  // Links that climb more than 19, which is more than a plain step.
  const up = nav.nodes.flatMap(({ pos, links }) => links.filter(({ to }) => nav.nodes[to]!.pos[2] - pos[2] > 19));
  expect(new Set(up.map(({ kind }) => kind))).toEqual(new Set(['jump']));
  // The low ledge ends at y 0 and the high one begins at 100, so no climb may lead to the latter.
  expect(up.every(({ to }) => nav.nodes[to]!.pos[1] < 20)).toBe(true);
  expect(at(260, -50, 54)).toBeGreaterThan(-1);
  const way = nav.path(at(-380, 0), at(260, -50, 54))!;
  expect(nav.nodes[way.at(-1)!]!.pos[2]).toBeCloseTo(54, 0);
});

test('the nearest node, the way to oneself and to nowhere', () => {
  const home = at(0, 0);
  expect(nav.path(home, home)).toEqual([home]);
  expect([nav.nearest([4000, 0, 24]), nav.path(home, -1)]).toEqual([-1, undefined]);
  expect(nav.dijkstra(-1).dist.every((far) => far === Number.POSITIVE_INFINITY)).toBe(true);
  const { dist, prev } = nav.dijkstra(home);
  expect(dist[home]).toBe(0);
  expect(nav.pathFrom(prev, at(-380, 0))[0]).toBe(home);
});

test('two places are one when they are near in every direction', () => {
  const bare = new Nav(world, true);
  const place: Vec = [0, 0, 24];
  // Ten aside at the same height is the same place and gives -1; 25 higher is a new one and gets
  // the next id, 1.
  expect([bare.addNode(place), bare.addNode([10, 0, 24]), bare.addNode([10, 0, 49])]).toEqual([0, -1, 1]);
});

test('whoever has fallen into slime finds the steps out of it', () => {
  const pit = new World((b) => {
    b.box(-400, -400, -80, 400, 400, -52, 'floor');
    b.box(100, -400, -52, 400, 400, 0, 'floor');
    b.stairs(20, 200, 100, 280, -52, 0, 'x+', 'floor');
    b.lava(-500, -500, -52, 100, 500, -36, 'slime');
  });
  // The search for a way out asks the world alone, so a graph without nodes is enough.
  const way = new Nav(pit, true).wayOut([70, 60, -28])!;
  expect([way.length > 4, way.at(-1)![2] > -20]).toEqual([true, true]);
});

// Half a minute of each arena; `measure.mjs` plays long matches.
for (const { map } of ARENAS)
  test(`eight bots live in ${map}`, () => {
    const arena = buildWorld(map);
    const ways = new Nav(arena);
    for (const { key, pos } of arena.items) {
      const node = ways.nodes[ways.nearest(pos, 60)];
      expect(node && Math.hypot(node.pos[0] - pos[0], node.pos[1] - pos[1]), `${key} at ${pos}`).toBeLessThan(45);
    }
    for (const { pos } of arena.spawns) expect(ways.nearest(pos, 60), `the start at ${pos}`).toBeGreaterThan(-1);
    // Skills go round from 1 to 5, so the sixth bot starts again at 1.
    const bots = botKeys.slice(0, 8).map((bot, place) => ({ bot, skill: 1 + (place % 5) }));
    const game = new Game({ world: arena, nav: ways, bots, fraglimit: 0, timelimit: 0, seed: 3 });
    const rest = game.players.map((player) => ({ player, pos: player.ps.origin, since: 0 }));
    for (let tick = 0; tick < 30 * 60; tick++) {
      game.tick();
      game.events = [];
      for (const one of rest) {
        const { ps, alive } = one.player;
        const moved = Math.hypot(...ps.origin.map((part, axis) => part - one.pos[axis]!));
        // Death or more than 40 units of way starts the clock anew.
        if (!alive || moved > 40) Object.assign(one, { pos: ps.origin, since: game.time });
        expect(game.time - one.since, `${one.player.name} stands at ${one.pos.map(Math.round)}`).toBeLessThan(5);
      }
    }
    expect(game.players.reduce((sum, { deaths }) => sum + deaths, 0)).toBeGreaterThan(1);
  });
