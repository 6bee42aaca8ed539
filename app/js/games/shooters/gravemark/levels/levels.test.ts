/*
 * Checks the levels from bare geometry up to whole games played by a bot. Small hand-made shapes
 * pin down how segments are cut and which room owns a point; then every map in MAPS is built and
 * the names it uses are looked up among textures, sounds, texts and things. The later tests start
 * a Game on a map, let the play helpers steer it with fixed seeds, and judge the exit, the secrets
 * or the saved state that comes out. The trap test plays nothing: it sets sectors to their final
 * heights and floods a walking grid.
 */
import { expect, test } from 'vitest';
import { Bot } from '../bot/bot.ts';
import { Grid } from '../bot/grid.ts';
import { playEpisode, playLevel, playWithSaves } from '../bot/play.ts';
import { TEXTS } from '../front/texts.ts';
import { Game } from '../rules/game.ts';
import { remove } from '../rules/life.ts';
import { MAXSTEP, MF } from '../rules/measures.ts';
import { doorTop } from '../rules/movers.ts';
import type { Seg, Thing } from '../rules/records.ts';
import { SWITCHES } from '../rules/switches.ts';
import { THINGS } from '../rules/things.ts';
import { EFFECTS } from '../sound/effects.ts';
import { TRACKS } from '../sound/riffs.ts';
import { Graphics } from '../view/graphics.ts';
import { buildLevel, pointInSectorExact, pointSector } from './build.ts';
import { classify, innermost, outlineOf, segBox, splitSeg } from './geometry.ts';
import { MAPS } from './maps.ts';

/**
 * Runs north through the origin, so its right-hand side is where x is positive. In the cases below
 * 1 stands for that side, -1 for the other, and 0 for a segment that has to be cut.
 */
const north = { x: 0, y: 0, dx: 0, dy: 10 };
const seg = (x1: number, y1: number, x2: number, y2: number): Seg => ({
  x1,
  y1,
  x2,
  y2,
  sector: 0,
  other: -1,
  offset: 5,
  side: 0,
});

test.each([
  ['on the line, the same way', [0, 2, 0, 8], 1],
  ['on the line, the other way', [0, 8, 0, 2], -1],
  ['touching it at one end', [0, 5, 9, 5], 1],
  ['touching it from behind', [-9, 5, 0, 5], -1],
  ['across it', [-3, 5, 3, 5], 0],
] as const)('a segment %s', (_name, [x1, y1, x2, y2], side) => {
  expect(classify(seg(x1, y1, x2, y2), north)).toBe(side);
});

// The cut falls at x = 0, three units from the start at -3, so the second half's offset is 5 + 3 =
// 8. The last box case has both ends outside and still counts, because the way from (5, 0) to (0,
// 5) clips the corner at (4, 4). Around (1, 1) the squares of size 4 beat the one of size 9, and
// index 2 wins their tie.
test('segments are cut with their textures, boxes count their borders, the later of equal rooms wins', () => {
  const [first, second] = splitSeg(seg(-3, 5, 9, 5), north);
  expect([first.x2, second.x1, second.offset]).toEqual([0, 0, 8]);
  const box = { x1: 0, y1: 0, x2: 4, y2: 4 };
  expect([segBox(-5, 4, 9, 4, box), segBox(-5, 5, 9, 5, box), segBox(5, 0, 0, 5, box)]).toEqual([true, false, true]);
  const square = (size: number) =>
    outlineOf([
      [0, 0],
      [size, 0],
      [size, size],
      [0, size],
    ]);
  expect(innermost([square(9), square(4), square(4)], 1, 1)).toBe(2);
});

test('a pillar is no part of the room around it', () => {
  const map = MAPS[0]!;
  const look = { floor: 0, ceil: 128, light: 160, wall: 'BRICK', ground: 'F_TILE', roof: 'SKY' };
  const room = (from: number, to: number, floor = 0) => ({
    ...look,
    floor,
    pts: [
      [from, from],
      [to, from],
      [to, to],
      [from, to],
    ] as const,
  });
  // The inner room spans 96 to 160, so (128, 128) lies within both outlines. It must belong to
  // sector 1, and the exact test must also deny it to sector 0.
  const level = buildLevel({ ...map, areas: [room(0, 256), room(96, 160, 40)], plates: [], things: [] });
  expect([pointSector(level, 20, 20), pointSector(level, 128, 128)]).toEqual([0, 1]);
  expect([pointInSectorExact(level, 0, 20, 20), pointInSectorExact(level, 0, 128, 128)]).toEqual([true, false]);
});

test('whatever the levels name is there: pictures, sounds, things, words, places', () => {
  const graphics = new Graphics();
  const missing = new Set<string>();
  // Collects names instead of failing at once, so a failed run lists all that is missing; the set
  // keeps a texture used on many walls to one entry.
  const need = (isThere: boolean, name: string) => isThere || missing.add(name);
  for (const map of MAPS) {
    const { sides, sectors, specials, sky } = buildLevel(map);
    for (const { mid, upper, lower } of sides) {
      for (const name of [mid, upper, lower]) need(!name || graphics.has(name), `texture ${name}`);
    }
    for (const { floorTex, ceilTex } of sectors) {
      for (const name of [floorTex, ceilTex]) need(name === 'SKY' || graphics.has(name), `texture ${name}`);
    }
    need(graphics.has(sky), `sky ${sky}`);
    need(map.music in TRACKS, `track ${map.music}`);
    for (const next of [map.next, map.secretNext]) need(!next || MAPS.some(({ id }) => id === next), `map ${next}`);
    for (const { type } of map.things) need(type in THINGS, `thing ${type}`);
    const tags = new Set(sectors.map(({ tag }) => tag));
    const waves = new Set(map.things.map(({ wave }) => wave));
    // What the second field means depends on the deed: a text for 'say', a wave for 'wave',
    // otherwise a sector tag. A deed without a name, such as ['exit'], needs nothing.
    for (const [deed, name, sound] of [
      ...specials.flatMap(({ deeds }) => deeds),
      ...Object.values(map.events ?? {}).flat(),
    ]) {
      if (deed === 'say') {
        need(name! in TEXTS, `text ${name}`);
        need(!sound || String(sound) in EFFECTS, `sound ${sound}`);
      } else if (deed === 'wave') need(waves.has(name), `wave ${name} of ${map.id}`);
      else if (name) need(tags.has(name), `place ${name} of ${map.id}`);
    }
  }
  for (const name of Object.keys(SWITCHES)) need(graphics.has(name), `texture ${name}`);
  expect([...missing]).toEqual([]);
});

/** Cells among which one can walk both ways. */
function plateau(grid: Grid, start: number): Set<number> {
  // A set also visits members added while it is being walked, so this loop is a flood fill that
  // ends when no neighbour is new. Floors may differ by MAXSTEP at most, up or down, which is what
  // makes the way walkable in both directions.
  const found = new Set([start]);
  for (const cell of found) {
    for (const step of [1, -1, grid.width, -grid.width]) {
      if (!grid.cells[cell + step] || Math.abs(grid.floorOf(cell + step) - grid.floorOf(cell)) > MAXSTEP) continue;
      found.add(cell + step);
    }
  }
  return found;
}

test.each(MAPS.filter(({ id }) => id !== 'greatlift').map((map) => [map.id, map] as const))(
  'nobody who falls down somewhere in %s has to stay there',
  (_id, map) => {
    const game = new Game({ maps: MAPS, map: map.id });
    const { L, player } = game;
    Object.assign(player.keys, { blue: true, yellow: true, red: true });
    // As it is when everything has been pressed.
    for (const [deed, tag, height] of [...L.specials, { deeds: map.events?.cyber ?? [] }].flatMap(
      ({ deeds }) => deeds,
    )) {
      // Heights are written straight into the sectors, so no mover has to run. Several sectors may
      // share a tag, and all of them are set; ['floor', 'first', 0, 1] puts each part of that
      // causeway at 0.
      for (const sector of L.sectors.filter((one) => one.tag === tag)) {
        if (deed === 'floor') sector.floor = height;
        if (deed === 'open') sector.ceil = doorTop(game, sector.index);
      }
    }
    // Made after the heights are set, so that it describes the raised floors and opened doors.
    const grid = new Grid(game);
    const { x1, y1, dx, dy } = L.lines.find(({ special }) => special?.deeds.some(([deed]) => deed === 'exit'))!;
    const length = Math.hypot(dx, dy);
    // Steps 20 units from the middle of the exit line to its right-hand side; for a line running
    // north that is (20, 0), due east.
    const exit = grid.cellAt(x1 + dx / 2 + (dy / length) * 20, y1 + dy / 2 - (dx / length) * 20);
    grid.flood(grid.cellAt(map.start.x, map.start.y));
    // The reached cells are copied out first, because the loop below floods again and reads new
    // costs. A negative cost means not reached.
    const left = new Set(grid.cells.flatMap((_, cell) => (grid.costs[cell]! >= 0 ? [cell] : [])));
    const traps: string[] = [];
    for (const cell of left) {
      grid.flood(cell);
      if (grid.costs[exit]! < 0) traps.push(String(grid.pointOf(cell)));
      // Cells of one plateau can walk to each other and so share the answer. Deleting them makes
      // the loop skip them, which saves a flood for each and reports a trap once per plateau.
      for (const near of plateau(grid, cell)) left.delete(near);
    }
    expect(traps).toEqual([]);
  },
);

// Who plays like a careful beginner falls now and then: one of these shifts must go well.
const SEEDS = [4, 2, 3, 1998, 1, 5];

test.each(MAPS.map(({ id }) => id))('%s can be played from the pistol on to its exit, with all its secrets', (map) => {
  const tales: unknown[] = [];
  for (const seed of SEEDS) {
    const game = new Game({ maps: MAPS, map, seed });
    const { exit, secrets, goal, seconds } = playLevel(game);
    // The first seed that reaches the ordinary exit with all secrets settles the test. Failed runs
    // leave a tale, and the tales are shown if no seed succeeds.
    if (exit && !exit.secret && game.player.secrets === game.totals.secrets) return;
    tales.push({ seed, exit, secrets, goal, seconds, health: game.player.health });
  }
  throw new Error(JSON.stringify(tales));
});

test.each(MAPS.map(({ id }) => id))('%s can be finished with what lies in the open, from the pistol on', (map) => {
  const game = new Game({ map, seed: 4 });
  // Both conditions must hold: a thing without the SPECIAL flag stays, even in a secret sector.
  const isHidden = (thing: Thing) => (thing.flags & MF.SPECIAL) > 0 && game.L.sectors[thing.sector]!.secret;
  for (const thing of game.mobjs.filter(isHidden)) remove(game, thing);
  const end = playWithSaves(game);
  expect(end.exit, JSON.stringify([end.falls, end.game.leveltime, end.game.player.ammo])).toBeDefined();
});

test('up to the usual skill less and less ammunition lies about, and never none', () => {
  const lying = (skill: number) => {
    const ammo = /^(clip|bulletbox|shells|shellbox|rocketone|rocketbox|cells|cellbox)$/;
    return MAPS.map(({ id }) => new Game({ maps: MAPS, map: id, skill }).mobjs.filter(({ type }) => ammo.test(type)));
  };
  const [much, less, least] = [0, 1, 2].map((skill) =>
    lying(skill)
      .slice(3)
      .map(({ length }) => length),
  );
  // The first three maps were sliced off, so index 0 is the fourth. Pickups are counted, not
  // rounds. The first two skills may tie, the third must have fewer, and at least four must
  // remain.
  much!.forEach((count, level) => {
    expect(count).toBeGreaterThanOrEqual(less![level]!);
    expect(less![level]).toBeGreaterThan(least![level]!);
    expect(least![level]).toBeGreaterThan(3);
  });
});

// The whole shift, on all skills: node tools/league.mjs app/js/games/shooters/gravemark/league.ts --seeds 3
test('the last levels in one go, with what was carried along, to the last page', () => {
  const { levels, exit } = playEpisode(new Game({ maps: MAPS, map: 'accounts', seed: 4 }));
  // The run has to end at greatlift, although seaside comes after it in MAPS.
  expect(levels).toEqual(['accounts', 'greatlift']);
  expect(exit?.spared).toBe(true);
});

test('the same seed gives the same end', () => {
  const [one, other] = [7, 7].map((seed) => {
    const game = new Game({ maps: MAPS, seed });
    playLevel(game, new Bot(game), 50);
    return JSON.stringify(game.serialize());
  });
  expect(one).toBe(other);
});

test('who does not shoot the chief may go; who does has to see it through', () => {
  const [peace, war] = [true, false].map((isPeaceful) => {
    const game = new Game({ maps: MAPS, map: 'greatlift', seed: 2 });
    game.player.god = true;
    return playLevel(game, new Bot(game, { isPeaceful })).exit;
  });
  // An unfinished run would give undefined, which is not equal to false, so the fighting bot must
  // reach an exit too.
  expect([peace?.spared, war?.spared]).toEqual([true, false]);
});
