import { expect, test, vi } from 'vitest';
import { AcornDuo } from './cartridges/acornduo/acornduo.ts';
import { BladeClash } from './cartridges/bladeclash/bladeclash.ts';
import { BlockDash } from './cartridges/blockdash/blockdash.ts';
import { DropStack } from './cartridges/dropstack/dropstack.ts';
import { InkPanel } from './cartridges/inkpanel/inkpanel.ts';
import { IsleHop } from './cartridges/islehop/islehop.ts';
import { JungleGuns } from './cartridges/jungleguns/jungleguns.ts';
import { RingRush } from './cartridges/ringrush/ringrush.ts';
import type { Tank } from './cartridges/tankyard/tanks.ts';
import { TankYard } from './cartridges/tankyard/tankyard.ts';
import { emptyPad } from './kit/cartridge.ts';
import { drawPixelSprite, type Particle, stepFxList } from './kit/sprites.ts';
import { EmuAudioEngine } from './sound/engine.ts';
import { accompany, melody } from './sound/notes.ts';
import { solve } from './testing/solve.ts';

// ── What all cartridges draw with ──

test('a particle lives 24 steps unless it says otherwise, and falls from rest', () => {
  const list: Particle[] = [
    { kind: 'debris', x: 0, y: 0, vy: 0, gravity: 1, color: '' },
    { kind: 'spark', x: 0, y: 0, maxTimer: 2, color: '' },
  ];
  for (let step = 0; step < 3; step++) stepFxList(list);
  // Each step moves first and speeds up after, so y goes 0, 1, 3. A `vy` of 0 must still count as
  // given, or the debris would hang in the air. The spark went on its second step.
  expect(list.map(({ kind, y }) => [kind, y])).toEqual([['debris', 3]]);
  for (let step = 3; step < 24; step++) stepFxList(list);
  expect(list).toEqual([]);
});

test('cells of a fractional size leave no gaps', () => {
  const fillRect = vi.fn();
  drawPixelSprite(
    { fillRect, fillStyle: '' } as unknown as CanvasRenderingContext2D,
    ['ab.a'],
    { a: 'red', b: 'blue' },
    0,
    0,
    1.75,
  );
  // Cells start at 0, 1.75 and 5.25, rounded to 0, 2 and 5, and are two pixels wide. The dot has
  // no colour and paints nothing.
  expect(fillRect.mock.calls).toEqual([
    [0, 0, 2, 2],
    [2, 0, 2, 2],
    [5, 0, 2, 2],
  ]);
});

const records = [
  [TankYard, 'mode stage score lives tankTier cheatUnlocked enemiesLeft player grid brickMask'],
  [BlockDash, 'mode world stage lastLostWorld score coins lives cheatUnlocked scrollX brindo'],
  [RingRush, 'mode zoneIndex score rings emeralds superZephro cheatUnlocked levelSelectUnlocked scrollX zephro'],
] as const;
for (const [Game, fields] of records) {
  test(`${Game.name} writes down exactly what stored states hold`, () => {
    // The order of the keys is compared as well as their names, so a field that is added, dropped
    // or moved fails here.
    expect(Object.keys(new Game().serializeState())).toEqual(fields.split(' '));
  });
}

// ── The tank battle ──

test('enemies come in their order, never a fifth at once, never a twenty-first', () => {
  const game = new TankYard();
  for (let count = 0; count < 5; count++) game.spawnEnemy();
  // Five calls give four tanks. The places go round, 16, 112, 208 and 16 again, and of these four
  // the first alone carries a bonus.
  expect(game.enemies.map(({ kind, x, bonus }) => [kind, x, bonus])).toEqual([
    ['fast', 16, true],
    ['power', 112, false],
    ['armor', 208, false],
    ['basic', 16, false],
  ]);
  Object.assign(game, { enemies: [], enemiesLeft: 0 });
  game.spawnEnemy();
  expect(game.enemies).toEqual([]);
});

const shots = [
  ['up', 0, 1, 3, 1],
  ['right', 1, 1, 10, 1],
  ['down', 2, 1, 12, 1],
  ['left', 3, 1, 5, 1],
  ['up, of the third tier', 0, 3, 0, 0],
] as const;
// 15 is a whole brick, one bit for each quarter. A shot going up takes 12 and leaves 3, one going
// down takes 3 and leaves 12. The third tier breaks all of it at once.
for (const [name, direction, power, mask, cell] of shots) {
  test(`a shot travelling ${name} takes its part of a brick`, () => {
    const game = new TankYard();
    game.grid[5]![5] = 1;
    game.brickMask[5]![5] = 15;
    game.damageBrickTile(5, 5, direction, power);
    expect([game.brickMask[5]![5], game.grid[5]![5]]).toEqual([mask, cell]);
    // The same shot again takes what was left and empties the cell; on a cell that is already
    // empty it must change nothing.
    game.damageBrickTile(5, 5, direction, power);
    expect(game.grid[5]![5]).toBe(0);
  });
}

test('the player fires every sixteen steps at first, every eight in the end', () => {
  const game = new TankYard();
  const tank: Tank = game.player;
  const rests = [1, 2, 3].map((tier) => {
    Object.assign(game, { tankTier: tier });
    // The wait is cleared first, so that each tier is measured from a tank that is ready.
    tank.cd = 0;
    game.fireTank(tank, true);
    return tank.cd;
  });
  expect(rests).toEqual([16, 12, 8]);
});

test('restored tanks: no lives become three, no enemies stay none', () => {
  const game = new TankYard();
  // The two zeros are read differently: a game can't go on without lives, but a yard may well have
  // no enemies left to come. A common default for every zero would break the second.
  game.restoreState({ lives: 0, enemiesLeft: 0 });
  expect([game.mode, game.lives, game.enemiesLeft]).toEqual(['play', 3, 0]);
});

test('the cheat of the last yard leads to the first, and on the title to the choice of yards', () => {
  const game = new TankYard();
  game.stage = 35;
  expect(game.activateCheat()).toBe('STAGE 1 / 35 + Тяжёлый танк 3-го ранга и бетонный штаб');
  expect([game.mode, game.player.shield, game.grid[11]![6]]).toEqual(['stage_select', 360, 2]);
});

// ── The others ──

const worlds = [
  [8, 0, 2],
  [3, 6, 6],
  [3, 0, 4],
] as const;
for (const [world, lost, next] of worlds) {
  test(`the bricklayer's cheat leads from world ${world} to world ${next}`, () => {
    const game = new BlockDash();
    // A lost world of 0 means none, so 3 leads on to 4. A lost world of 6 takes precedence over
    // the current 3. After 8 comes 2, not 1.
    Object.assign(game, { world, lastLostWorld: lost });
    expect(game.activateCheat()).toContain(`WORLD ${next}-1 `);
    expect([game.brindo.power, game.lives]).toEqual([2, 5]);
  });
}

test('the first turret hits who stands still, and misses who lies down in time', () => {
  for (const [down, mode] of [
    [false, 'dying'],
    [true, 'play'],
  ] as const) {
    const game = new JungleGuns(null);
    game.mode = 'play';
    // The loop ends as soon as the mode changes. Whoever lies down has to last all 200 steps,
    // since `down` is held from the first.
    for (let step = 0; step < 200 && game.mode === 'play'; step++) game.step({ ...emptyPad(), down });
    expect(game.mode).toBe(mode);
  }
});

test('a fighter finishes from either side, and so does the second player', () => {
  // From x 60 away is left, from 190 it is right. By the manual's keys the second player's D, D, A
  // arrive as pad buttons z, z, x, which is away from a first player at 60 and back towards him.
  const ends = [
    [1, 60, 'left left right a'],
    [1, 190, 'right right left a'],
    [2, 60, 'z z x c'],
  ] as const;
  for (const [players, x, keys] of ends) {
    const game = new BladeClash();
    Object.assign(game, { mode: 'play', phase: 'finish', players, rounds: players === 2 ? [0, 2] : [2, 0] });
    game.player.x = x;
    for (const key of keys.split(' ')) game.onButtonPress(key as 'a', emptyPad());
    // The keys stand on both sides only so that a failure shows which row it was.
    expect([keys, game.finished]).toEqual([keys, true]);
  }
});

test('a draw is a round for nobody', () => {
  const game = new BladeClash();
  Object.assign(game, { mode: 'play', phase: 'fight', clock: 0 });
  game.step(emptyPad());
  expect([game.phase, game.rounds]).toEqual(['down', [0, 0]]);
});

test('the postman reaches the end of the cliffs on foot, without chameleon and cape', () => {
  const game = new IsleHop();
  game.course = 6;
  game.initStage();
  game.mode = 'play';
  Object.assign(game.hero, { rides: false, flies: false, safe: 99_999 });
  const { won } = solve(game, {
    moves: [['right', 'b'], ['right', 'b', 'a'], ['right'], ['right', 'a'], [], ['left']],
    steps: 8,
    isWon: ({ mode }) => mode === 'clear',
    isLost: ({ mode }) => mode === 'falling',
    progress: ({ hero, timer }) => hero.x - timer * 0.05,
    // Puts nearby states under one name: x 100 and 103 both give 12, speeds are rounded, and time
    // counts in blocks of 64 steps. Finer names would tell many more states apart.
    place: ({ hero: { x, y, vx, vy }, timer }) =>
      [x >> 3, y >> 3, Math.round(vx), Math.round(vy / 2), timer >> 6].join(),
  });
  expect(won).toBe(true);
});

test('a button held from the last piece leaves the new one a moment', () => {
  const game = new DropStack();
  game.mode = 'play';
  const down = { ...emptyPad(), down: true };
  // A piece starts on row 0, so the step has to come before the test. The loop ends when the next
  // piece appears at the top with `down` still held.
  do game.step(down);
  while (game.piece.row > 0);
  game.step(down);
  expect(game.piece.row).toBe(0);
  for (let step = 0; step < 20; step++) game.step(down);
  expect(game.piece.row).toBeGreaterThan(3);
});

test('who dies in the second half of a course goes on from its middle', () => {
  const game = new BlockDash();
  game.mode = 'play';
  Object.assign(game.brindo, { x: 2000, y: 240 });
  for (let step = 0; step < 200; step++) game.step(emptyPad());
  expect([game.mode, game.lives]).toEqual(['intro', 2]);
  expect(game.brindo.x).toBeGreaterThan(game.width / 2 - 1);
});

test("a yard of one's own takes the place of the first; an empty one does not", () => {
  const game = new TankYard();
  // The rows are copied, so that nothing the game does to its own grid can reach the yard kept for
  // comparison.
  const first = game.grid.map((row) => [...row]);
  const press = (keys: string) => {
    for (const key of keys.split(' ')) game.onButtonPress(key as 'a', emptyPad());
  };
  // Up chooses the construction, the first `a` enters it, and the two after `right` turn one cell
  // into concrete, 2. One `start` finishes the yard, the next begins the game.
  press('up a right a a start start');
  expect([game.mode, game.grid[5]![5], game.grid.flat().filter((cell) => cell === 2).length]).toEqual([
    'curtain',
    2,
    1,
  ]);
  // The yard drawn above must be forgotten here, or its concrete cell would show up in the last
  // comparison.
  game.reset();
  press('up a start start');
  expect(game.grid).toEqual(first);
});

test('a friend who is shot stands still, and lives', () => {
  const game = new TankYard();
  game.mode = 'play';
  game.grid = game.grid.map((row) => row.map(() => 0));
  game.ally.active = true;
  // Direction 1 is right. The yard was emptied so that no wall stops the shell, and without a
  // shield the ally can be hit.
  Object.assign(game.player, { dir: 1 });
  Object.assign(game.ally, { shield: 0 });
  for (let step = 0; step < 40; step++) game.step({ ...emptyPad(), a: step === 0 });
  expect([game.stunned.ally > 0, game.lives]).toEqual([true, 3]);
});

for (const [Game, on] of [
  [AcornDuo, 'card'],
  [JungleGuns, 'briefing'],
  [RingRush, 'card'],
] as const) {
  test(`${Game.name}: after the last life one may go on three times`, () => {
    const game = new Game();
    const modes = [1, 2, 3, 4].map(() => {
      // Each press leads out of `over`, so it is set anew; the game itself counts how often one
      // has gone on.
      Object.assign(game, { mode: 'over', timer: 100 });
      game.onButtonPress('start', emptyPad());
      return game.mode;
    });
    expect(modes).toEqual([on, on, on, 'title']);
  });
}

test('on ice a tank goes on for a while', () => {
  const game = new TankYard();
  game.mode = 'play';
  game.grid = game.grid.map((row) => row.map(() => 5));
  game.step({ ...emptyPad(), up: true });
  const { y } = game.player;
  for (let step = 0; step < 60; step++) game.step(emptyPad());
  // Measured after the one driven step, so the 26 pixels are sliding alone.
  expect(y - game.player.y).toBe(26);
});

test('throwing with empty hands does nothing; the cheat throws the partner, which counts twice', () => {
  const game = new AcornDuo();
  game.throwHeldObject();
  expect([game.partner.thrown, game.partnerThrows]).toEqual([false, 0]);
  game.activateCheat();
  expect([game.partner.thrown, game.partnerThrows, game.hero.fizzTimer]).toEqual([true, 2, 360]);
});

test('the numbers of the sound test open the zones, then the emeralds', () => {
  const game = new RingRush();
  game.menuRow = 1;
  const play = (numbers: number[]) => {
    for (const number of numbers) {
      game.soundTest = number;
      game.onButtonPress('a', emptyPad());
    }
  };
  // The numbers for the emeralds must do nothing while the zones are still closed.
  play([37, 58, 13, 42]);
  expect([game.levelSelectUnlocked, game.cheatUnlocked]).toEqual([false, false]);
  play([28, 43, 71, 52, 37, 58, 13, 42]);
  expect([game.levelSelectUnlocked, game.cheatUnlocked]).toEqual([true, true]);
  Object.assign(game, { zoneIndex: 6, rings: 80 });
  game.activateCheat();
  // The zone goes round from 6 to 0. 80 rings are more than the 50 that the manual asks for, and
  // the cheat must not lower them.
  expect([game.zoneIndex, game.rings, game.emeralds]).toEqual([0, 80, 7]);
});

test('victories go on into the next match, those of the opponent do not', () => {
  const game = new BladeClash();
  Object.assign(game.player, { wins: 3 });
  Object.assign(game.opponent, { wins: 2 });
  game.initMatch();
  expect([game.player.wins, game.opponent.wins]).toEqual([3, 0]);
});

test('the secret sequence unlocks the finishing move', () => {
  const game = new BladeClash();
  for (const key of ['x', 'left', 'y', 'right', 'z', 'left', 'x', 'y'] as const) game.onButtonPress(key, emptyPad());
  expect(game.oneButtonFinish).toBe(true);
});

test('the comic begins again after its last page', () => {
  const game = new InkPanel();
  game.initPage(4);
  expect(game.mutant.maxHealth).toBe(80);
  game.initPage(6);
  game.activateCheat();
  expect([game.page, game.mutant.health, game.shout]).toEqual([1, 50, 'OH YEAH! СТРАНИЦА 1/6']);
});

test('a standing bar turns in column 8 but not in column 9', () => {
  const game = new DropStack();
  const turnAt = (column: number) => {
    game.piece = { kind: 1, cells: [[1], [1], [1], [1]], column, row: 4 };
    game.rotatePiece();
    return [game.piece.cells.length, game.piece.column];
  };
  // A lying bar needs four columns, and from column 8 it is pushed left to 6, where it just fits.
  // From 9 it would have to move by three, so it stays upright.
  expect([turnAt(8), turnAt(9)]).toEqual([
    [1, 6],
    [4, 9],
  ]);
});

test('a full stack empties the board and nothing else', () => {
  const game = new DropStack();
  Object.assign(game, { score: 500, lines: 12, level: 2 });
  for (const row of game.board) row.fill(3);
  // The new piece finds no room on a full board. This clears it without counting lines or points.
  game.spawnPiece();
  expect(game.board.flat().some(Boolean)).toBe(false);
  expect([game.score, game.lines, game.level]).toEqual([500, 12, 2]);
});

test('holding down drops a row on every step', () => {
  const game = new DropStack();
  game.onButtonPress('start');
  for (let step = 0; step < 5; step++) game.step({ ...emptyPad(), down: true });
  expect(game.piece.row).toBe(5);
});

// ── Sound ──

test('notes and chords are read as they are written', () => {
  // The octave comes before the note, a dot is a rest of 0, and the space adds nothing. In the
  // chord `r` is the root, and 3 becomes C because A is minor.
  expect(melody('4a.5c# 4a')).toEqual([440, 0, 554.37, 440]);
  expect(accompany('Am', 'r.35')).toEqual([110, 0, 130.81, 164.81]);
});

test('a tune keeps its place while it is muted, and starts no clock when it begins muted', () => {
  vi.useFakeTimers();
  const engine = new EmuAudioEngine();
  const tone = vi.spyOn(engine, 'tone').mockReturnValue();
  vi.spyOn(engine, 'getSongData').mockReturnValue({
    notes: [1, 2, 3, 4, 5, 6, 7, 8],
    bass: [11, 12, 13, 14, 15, 16],
    tempo: 100,
    wave: 'square',
  });
  engine.startMusic('any');
  vi.advanceTimersByTime(900);
  // Every second call is the bass. After eight notes of melody it starts over as well, so step 8
  // plays 11 and not 13, though its own row has six notes.
  expect(tone.mock.calls.filter((_, call) => call % 2).map(([pitch]) => pitch)).toEqual([
    11, 12, 13, 14, 15, 16, 11, 12, 11,
  ]);
  engine.muted = true;
  vi.advanceTimersByTime(500);
  // Nine steps were played in 900 ms; the 500 ms of silence add none.
  expect(engine.stepIndex).toBe(9);
  engine.startMusic('other');
  // Muted, the new song is noted and set to its start, but no timer runs yet.
  expect([engine.currentSong, engine.stepIndex, engine.timer]).toEqual(['other', 0, null]);
  vi.useRealTimers();
});
