/*
 * Checks the rules on small levels drawn as text, the real levels by replaying their recorded
 * runs, and the screens through an opened game. The helpers at the top build a `Game` from a
 * drawing and step it with fixed keys, with no screen involved. Events pile up in the game until a
 * test empties them, which lets a test ask afterwards what has happened. The later tests open the
 * whole interface, press keys and read the screen or the save; each closes what it opened.
 */
import { describe, expect, test, vi } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { FISH } from './levels/fish.ts';
import { lay } from './levels/lay.ts';
import { levels } from './levels/levels.ts';
import { join } from './levels/text.ts';
import runs from './make/runs.json';
import { heldOf, movesOf } from './make/solve.ts';
import { enemies, hitEnemy } from './rules/bodies.ts';
import { Game } from './rules/game.ts';
import { type Held, type LevelDef, nothing, STEP, T } from './rules/records.ts';
import { openLevels, reachedIn, skinsOf } from './save.ts';
import type { Play } from './screens/play.ts';
import { climbing, remarks } from './texts.ts';
import { UI } from './ui.ts';
import { orangeFur } from './view/assets.ts';
import { coversOf, numberRegions } from './view/regions.ts';

/**
 * `more` is spread last, so a test can replace any field, even the grid.
 */
const levelOf = (text: string, more: Partial<LevelDef> = {}): LevelDef => ({
  id: 'test',
  name: '',
  theme: 'meadow',
  grid: lay('meadow', text),
  ...more,
});
const start = (text: string, more?: Partial<LevelDef>): Game => new Game(levelOf(text, more));
/**
 * Steps the given game itself and returns it for chaining. A part of a step counts as a whole one,
 * so the time played is at least `seconds`.
 */
function play(game: Game, seconds: number, held: Partial<Held> = {}): Game {
  for (let step = 0; step < seconds / STEP; step++) game.step({ ...nothing, ...held });
  return game;
}
const said = (game: Game) => game.events.map(({ type }) => type);

describe('every level can be won, with its fish', () => {
  test.for(levels)('$id', (def) => {
    const game = new Game(def);
    for (const [keys, steps] of movesOf(runs[def.id as keyof typeof runs]))
      for (let step = 0; step < steps; step++) game.step(heldOf(keys));
    // The run must win with all nine lives. A level without a fish expects `false` for it, so the
    // same line serves both kinds.
    expect([game.state, game.lives, game.fish]).toEqual(['won', 9, game.hasFish]);
    expect(game.t).toBeGreaterThan(40);
    expect(game.t).toBeLessThan(180);
  });
  test('each fish lives in one level', () => {
    // Both lists are sorted but not freed of doubles, so a fish living in two levels fails as
    // surely as one living in none.
    expect(levels.flatMap(({ fish }) => fish ?? []).toSorted()).toEqual(FISH.map(({ id }) => id as string).toSorted());
    for (const def of levels) expect(def.grid.join('').includes('F')).toBe(def.fish !== undefined);
  });
});

test('every bowl of milk stands on a floor', () => {
  for (const { id, grid } of levels)
    for (const [y, row] of grid.entries())
      for (const [x, cell] of [...row].entries())
        if (cell === 'C') expect('#%=R-c<>', `${id} ${x}`).toContain(grid[y + 1]![x]);
  // The drawing leaves an empty row between bowl and floor. Read downwards, column 2 must still
  // show `C` right above `#`, so `lay` has to let the bowl down.
  expect(
    lay('meadow', '  C\n.\n#####')
      .map((row) => row[2])
      .join(''),
  ).toMatch(/^\.+C#+$/);
});

test('whoever jumps over a bowl has found it; a floor between hides it', () => {
  for (const [between, isFound] of [
    ['.', true],
    ['----------', false],
  ] as const) {
    const game = start(`    P\n${between}\n    C\n##########`);
    game.step(nothing);
    expect(game.milk >= 0, between).toBe(isFound);
  }
});

test('pieces of one height are joined, each filled up with how its rows end', () => {
  // Each piece is filled to its own width: `#` becomes `##` and `~` becomes `~~`, while `b` and
  // the empty row are filled with air.
  expect(join(['..', '#', '~'], ['a#', 'b', ''])).toEqual(['..a#', '##b.', '~~..']);
  expect(() => join(['a', 'b'], ['a'])).toThrow('chunk height 1 != 2');
});

test('a cat who stands still stays on the ground', () => {
  // Half a second lets the cat settle first. After that the ground is checked at every step, since
  // a flicker between two steps would not show at the end.
  const game = play(start(' P\n#####'), 0.5);
  for (let step = 0; step < 200; step++) {
    game.step(nothing);
    expect(game.player.onGround).toBe(true);
  }
});

test('jumps: late, early, high, low, and down through a bough', () => {
  const late = play(start(' P\n###\n\n        \n\n###########'), 0.2);
  // Walks until the floor ends, then falls for 0.05 seconds more; a jump pressed that late must
  // still count.
  while (late.player.onGround) late.step({ ...nothing, right: true });
  play(late, 0.05, { right: true });
  late.step({ ...nothing, right: true, jump: true });
  expect(said(late)).toContain('jump');
  // Gives the height of a jump in cells for a key held so long. `y` grows downwards, so the top is
  // the least `y`; the 90 steps after letting go follow the rest of the rise.
  const height = (hold: number) => {
    const game = play(start('.\n.\n.\n P\n#####'), 0.2);
    const from = game.player.y;
    play(game, hold, { jump: true });
    let top = game.player.y;
    for (let step = 0; step < 90; step++) {
      game.step(nothing);
      top = Math.min(top, game.player.y);
    }
    return (from - top) / T;
  };
  expect(height(0.5)).toBeGreaterThan(2.8);
  expect(height(0.05)).toBeLessThan(2);
  const bough = play(start('   P\n ------\n.\n.\n##########'), 0.3);
  const { y } = bough.player;
  play(bough, 0.02, { down: true, jump: true });
  // The floor lies three rows below the bough, so a fall of more than two cells shows that the cat
  // went through.
  expect(play(bough, 0.8).player.y).toBeGreaterThan(y + 2 * T);
});

test('a ledge shakes, falls, and does not come back into a cat', () => {
  const game = play(start('   P\n  ccc\n.\n.\n#########'), 0.1);
  play(game, 0.6);
  expect(said(game)).toContain('crumble');
  const [cell, entry] = [...game.crumble][0]!;
  // Puts the cat into the fallen cell just as its time runs out. The return must then be put off
  // by 0.2 seconds, and happen once the cat stands at `x` 0, outside the ledge.
  Object.assign(game.player, { x: (cell % game.lv.w) * T + 2, y: Math.floor(cell / game.lv.w) * T + 1 });
  entry.gone = 0.001;
  game.updateCrumble(STEP);
  expect(game.crumble.get(cell)?.gone).toBe(0.2);
  Object.assign(game.player, { x: 0 });
  for (let step = 0; step < 30; step++) game.updateCrumble(STEP);
  expect(game.crumble.has(cell)).toBe(false);
});

test.for([
  ['spikes', ' P\n##^^^^##\n########', 'hurt', 'play'],
  ['water', ' P\n##~~~~##\n##wwww##', 'drown', 'dying'],
  ['a fall', ' P\n##......', 'die', 'dying'],
] as const)('%s cost a life', ([, text, event, state]) => {
  const game = start(text);
  // Stops at the first life lost, so the state is read at that moment: spikes let play go on,
  // while water and a fall lead to `dying`.
  for (let step = 0; step < 400 && game.lives === 9; step++) game.step({ ...nothing, right: true });
  expect([game.lives, game.deaths, game.state]).toEqual([8, 1, state]);
  expect(said(game)).toContain(event);
});

test('the last life ends the game without a knock', () => {
  const game = new Game(levelOf(' P\n####'), { lives: 1 });
  const { vx } = game.player;
  game.hurt(0, 'spike');
  // The list of events is compared whole, so a `hurt` beside `over` would fail, and the speed must
  // be the one from before the blow.
  expect([game.state, game.lives, game.player.vx, said(game)]).toEqual(['over', 0, vx, ['over']]);
});

test('a dropper lets one brick fall at every round', () => {
  const game = start('    q\n.\n.\n P\n############');
  let bricks = 0;
  for (let step = 0; step < 41 / STEP; step++) {
    // Emptied before each step, so that no brick is counted twice. Twenty bricks in 41 seconds are
    // about one every two seconds.
    game.events = [];
    game.step(nothing);
    bricks += said(game).filter((type) => type === 'brickfall').length;
  }
  expect(bricks).toBe(20);
});

test('a dog barks before it runs, and does not see behind itself', () => {
  const seen = (x: number, dir: 1 | -1) => {
    const game = start('      P        \n################');
    game.add({ ...game.mover(1, 1, 'h') });
    const dog = start('       d\n ###############').ents[0]!;
    // The dog comes from a drawing of its own and takes the place of all other bodies, so distance
    // and direction alone differ between the cases.
    game.ents = [Object.assign(dog, { x: game.player.x + x, y: game.player.y - 1, dir })];
    play(game, 0.05);
    return game.ents[0]!.st;
  };
  // The dog stands to the right of the cat. At 60 it barks when facing left and walks on when
  // facing right; at 120 it is too far away to notice.
  expect([seen(60, -1), seen(60, 1), seen(120, -1)]).toEqual(['alert', 'walk', 'walk']);
});

test('a platform waits at its ends, and carries who stands on it', () => {
  const game = play(start('      P\n.\n  :   H    :\n.\n##############'), 0.5);
  const [plat] = game.ents;
  expect(game.player.ride).toBe(plat);
  const between = game.player.x - plat!.x;
  const places = new Set<number>();
  for (let step = 0; step < 12 / STEP; step++) {
    game.step(nothing);
    places.add(Math.round(plat!.x / T + 1));
  }
  // The colons stand in columns 2 and 11 of the drawing, and the platform must reach both but pass
  // neither.
  expect([Math.min(...places), Math.max(...places)]).toEqual([2, 11]);
  // After twelve seconds of riding to and fro, the cat must stand where it stood on the platform,
  // to within 0.0005.
  expect(game.player.x - plat!.x).toBeCloseTo(between, 3);
});

test('hidden places that touch at a corner only are two; what lies inside is hidden with them', () => {
  // Five columns by four rows: a ring of `X` around an `o`, and two more `X` below that touch the
  // ring at one corner. Cell 6 is the `o`: it belongs to no region itself, yet is covered by
  // region 0.
  const lv = { w: 5, h: 4, tiles: [...'XXX..XoX..XXX.....XX'] };
  const { region, count } = numberRegions(lv);
  expect(count).toBe(2);
  expect([region[6], coversOf(lv, region)[6]]).toEqual([-1, 0]);
});

test('fur turns orange by its lightness; colours stay', () => {
  expect([orangeFur(0, 0, 0), orangeFur(255, 255, 255), orangeFur(40, 40, 40), orangeFur(215, 215, 215)]).toEqual([
    [18, 8, 6],
    [255, 246, 228],
    [150, 62, 22],
    [255, 190, 106],
  ]);
  // A colour that is not to be turned gives `undefined`, not the same colour again.
  expect(orangeFur(90, 200, 90)).toBeUndefined();
});

test('a level opens the next one, and fish bring coats', () => {
  expect(openLevels({ won: [] }).map(({ id }) => id)).toEqual(['fence']);
  expect(openLevels({ won: ['fence', 'boughs'] }).map(({ id }) => id)).toEqual(['fence', 'sausage', 'boughs', 'pack']);
  // The made-up fish all have the same name, so the coats go by how many entries there are: 2, 3
  // and 6 for 0, 2 and 12.
  expect([0, 2, 12].map((count) => skinsOf({ fish: Array.from({ length: count }, String) }).length)).toEqual([2, 3, 6]);
});

test.each([
  [960, 716, 716],
  [1000, 740, 720],
  [640, 500, 480],
])('the picture fills its window (%i × %i)', (width, height, lines) => {
  const { root, end } = openGame(UI, { width, height });
  expect(Math.round(root.querySelector('canvas')!.getBoundingClientRect().height)).toBe(lines);
  end();
});

async function openQuillon() {
  const opened = openGame(UI);
  // The title comes up some time after opening, and a key pressed earlier would not reach it.
  await vi.waitFor(() => expect(opened.game.name).toBe('title'));
  return opened;
}
/**
 * Holds while the play screen is shown; on another screen the cast would hide that there is no
 * such game.
 */
const playOf = (game: UI): Game => (game.screen as Play).game;
/** Puts the cat on the next thing of a kind, and lets it take it. */
function fetch({ game, run }: Awaited<ReturnType<typeof openQuillon>>, thing: string): void {
  const { lv, taken, player } = playOf(game);
  // Taken cells are passed over, so asking for `o` three times gives three different coins.
  const cell = lv.tiles.findIndex((one, at) => one === thing && !taken.has(at));
  Object.assign(player, { x: (cell % lv.w) * T + 2, y: Math.floor(cell / lv.w) * T + 2, vx: 0, vy: 0 });
  run(0.1);
}

test('a bowl of milk is a promise: whoever closes the page comes back to it, and a new start spares it', async () => {
  const first = await openQuillon();
  first.press('Enter');
  expect([first.game.state, playOf(first.game).def.id]).toEqual(['play', 'fence']);
  const begun = playOf(first.game);
  const hen = begun.ents.find(({ type }) => type === 'hen')!;
  hitEnemy(begun, hen, 'stomp');
  begun.hurt(0, 'spike');
  // The bowl comes last because it is what keeps the walk. Three coins and the bowl make four
  // things taken, and the hurt before them leaves eight lives.
  for (const thing of 'oooC') fetch(first, thing);
  const { kept } = begun;
  expect([kept.lives, kept.taken.length, kept.beaten.length, begun.coins]).toEqual([8, 4, 1, 3]);
  first.end();

  const second = await openQuillon();
  second.press('Enter');
  const again = playOf(second.game);
  // One body fewer than at first: the beaten hen must stay away after the page is opened again.
  expect([again.kept, again.coins, again.ents.length]).toEqual([kept, 3, begun.ents.length - 1]);
  expect([again.player.x, again.player.y]).toEqual([begun.checkpoint.x, begun.checkpoint.y]);
  second.game.walks.begin('fence');
  for (const thing of 'oC') fetch(second, thing);
  // The new start has its own coin and bowl, two things, and the older walk still has its four.
  expect(second.game.walks.of('fence').map(({ walk }) => walk.taken.length)).toEqual([4, 2]);
  second.end();
});

test('the end of a way takes its milk along', async () => {
  const opened = await openQuillon();
  opened.game.walks.begin('boughs');
  fetch(opened, 'C');
  expect(opened.game.walks.of('boughs')).toHaveLength(1);
  fetch(opened, 'E');
  // Reaching the end writes the win and removes the kept walk, so there is no bowl left to come
  // back to.
  expect([opened.game.save.won, opened.game.walks.of('boughs')]).toEqual([['boughs'], []]);
  opened.end();
});

test('a second window writes nothing away', () => {
  const [there, here] = [
    { won: ['fence', 'sausage'], fish: ['koi'], coins: { fence: 9 } },
    { won: ['fence'], fish: ['moor'], coins: { fence: 4, sausage: 2 } },
  ];
  // Wins and fish are united without doubles, and coins take the higher count of each level: 9
  // over 4 for `fence`, while `sausage` is known to one side alone.
  expect(reachedIn(there, here)).toEqual({
    won: ['fence', 'sausage'],
    fish: ['koi', 'moor'],
    coins: { fence: 9, sausage: 2 },
  });
});

test('whatever costs a life has its own line', () => {
  for (const why of [...enemies, 'spike', 'drown', 'fall', 'pack']) expect(remarks, why).toHaveProperty(why);
});

test('whoever only hangs on a wall is told once how to climb it', async () => {
  const { game, end } = await openQuillon();
  game.go('play', 'fence');
  const screen = game.screen as Play;
  const told = vi.spyOn(screen as unknown as { say(text: string): void }, 'say');
  const hang = (seconds: number) => {
    for (let time = 0; time < seconds; time += 0.05) {
      // The cat is pinned to the wall again each round, because the screen's update may move it.
      // The update gets no time; the 0.05 seconds go to `teachClimbing` alone.
      Object.assign(screen.game.player, { x: 71 * T, y: -9 * T, vy: 0, wall: 1 });
      screen.update(0);
      (screen as unknown as { teachClimbing(dt: number): void }).teachClimbing(0.05);
    }
  };
  hang(2);
  hang(2);
  // Four seconds of hanging in two goes must give a single line, so the second go shows that it is
  // not repeated.
  expect(told.mock.calls.map(([text]) => text)).toEqual([climbing]);
  end();
});

test('F1 tells the keys in a pause as well, and leads back to the way', async () => {
  const { game, press, end } = await openQuillon();
  game.go('play', 'fence');
  const pages = ['Escape', 'F1', 'F1', 'F1', 'Escape'].map((code) => {
    press(code);
    return (game.screen as unknown as { page: string }).page;
  });
  // The first `F1` comes out of the pause and the third out of play. Closing the keys leads back
  // to the way both times, once by `F1` and once by `Escape`.
  expect(pages).toEqual(['pause', 'keys', 'none', 'keys', 'none']);
  end();
});
