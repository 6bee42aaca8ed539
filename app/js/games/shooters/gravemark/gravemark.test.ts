/*
 * Tests the game from its tables and painted pictures up to the whole interface, driven by keys.
 * The drawing tests share one renderer, painted once, and one game, so they clear the frame buffer
 * or mark what they spawned as removed before the next one looks. The tests under "The window"
 * open an interface of their own, let time run, press keys, and read the outcome from its fields,
 * its spies or localStorage. A full disk is played by making `Storage.prototype.setItem` throw.
 */
import { expect, test, vi } from 'vitest';
import { openGame } from '../../../testing/driver.ts';
import { unasked } from '../../../testing/unasked.ts';
import { playSound } from './front/hearing.ts';
import { TEXTS } from './front/texts.ts';
import { UI } from './front/ui.ts';
import { MAPS } from './levels/maps.ts';
import { Game } from './rules/game.ts';
import { spawn } from './rules/life.ts';
import type { Command } from './rules/records.ts';
import { THINGS } from './rules/things.ts';
import { WEAPONS } from './rules/weapons/table.ts';
import { EFFECTS } from './sound/effects.ts';
import { parseRiff, TRACKS } from './sound/riffs.ts';
import { SR, sweepFilter, tone } from './sound/samples.ts';
import { blitHud, line, num } from './view/hud.ts';
import { deathFrames } from './view/paint/human.ts';
import { blob, edge } from './view/paint/marks.ts';
import { vnoise } from './view/paint/noise.ts';
import { R } from './view/paint/palette.ts';
import { Pic } from './view/paint/pic.ts';
import { Renderer } from './view/renderer.ts';
import { sharedGraphics, spriteWork } from './view/sprites.ts';
import { drawSprites, spriteFor } from './view/things.ts';

// ── The picture ──

// Painted once for all tests: this takes longer than the rest of them together.
const renderer = new Renderer(640, 400, sharedGraphics());
/**
 * Both lists of paint jobs are run here to the end, so the sprite and HUD maps are filled before
 * the first test asks for a name in them.
 */
const { first, later } = spriteWork(renderer.G);
for (const paint of [...first, ...later]) paint();
const { sprites, hud } = renderer.G;

// Gaps are collected in a set instead of failing at the first one, so a single run names
// everything that is absent, and names each gap once however many frames share it.
test('there is a picture and a sound for everything that tables name', () => {
  const missing = new Set<string>();
  const need = (isThere: boolean, name: string) => isThere || missing.add(name);
  for (const [type, { st, sprite, sounds, speed, flags }] of Object.entries(THINGS)) {
    for (const { frame } of Object.values(st).flat()) {
      const name = sprite + frame;
      // A frame counts as painted if it has a picture without a view or one with the view F.
      // Things whose `sprite` is empty need no picture.
      need(!sprite || ['', 'F'].some((view) => sprites.has(name + view)), `picture ${name} of ${type}`);
    }
    for (const sound of Object.values(sounds)) need(sound in EFFECTS, `sound ${sound} of ${type}`);
    if (flags & (1 << 2)) need(`got_${type}` in TEXTS, `text got_${type}`);
    if (speed && flags & 2) need(type in TEXTS, `what ${type} says`);
  }
  for (const { sprite, flash, st } of Object.values(WEAPONS)) {
    for (const [label, list] of Object.entries(st)) {
      for (const { frame } of list) {
        // Frames listed under the label `flash` take their name from the weapon's `flash`, those
        // under other labels from its `sprite`.
        const name = (label === 'flash' ? flash : sprite) + frame;
        need(hud.has(name), `picture ${name}`);
      }
    }
  }
  expect([...missing]).toEqual([]);
});

test('every foe, weapon and thing is met somewhere', () => {
  // The sources are read as raw text. The tables of things and the tests are left out, because a
  // name standing there does not show that a level or a rule makes use of it.
  const written = import.meta.glob<string>(['./{levels,rules}/**/*.ts', '!./rules/things/*.ts', '!./**/*.test.ts'], {
    query: '?raw',
    import: 'default',
    eager: true,
  });
  expect(unasked([...Object.keys(THINGS), ...Object.keys(WEAPONS)], written)).toEqual([]);
});

/**
 * Shared by the drawing tests below. What one of them spawns has to be marked as removed, or it
 * would turn up in the next picture.
 */
const shown = new Game({ maps: MAPS });
const { mo } = shown.player;

// The offsets are those of the onlooker, seen from a monster that faces along positive x; positive
// y is its left. Both sides use the same picture IMPSAS, and the left one differs only by being
// mirrored.
test.each([
  ['ahead', 300, 0, 'IMPSAF', false],
  ['on its left', 0, 300, 'IMPSAS', true],
  ['on its right', 0, -300, 'IMPSAS', false],
  ['behind', -300, 0, 'IMPSAB', false],
])('who stands %s of a monster sees its picture', (_name, dx, dy, name, mirrored) => {
  const imp = spawn(shown, 'imp', 200, 200);
  const seen = spriteFor({ G: renderer.G, vx: 200 + dx, vy: 200 + dy }, imp);
  expect([seen?.picture === sprites.get(name), seen?.mirrored]).toEqual([true, mirrored]);
  imp.removed = true;
});

test('things are drawn from four units on, and near ones wherever their floor is', () => {
  const draws = (distance: number) => {
    renderer.renderView(shown, 1);
    const thing = spawn(shown, 'barrel', mo.x + distance, mo.y);
    // With no floor marked as visited, only nearness can get a thing drawn: the barrel at 100
    // still shows and the one at 170 does not. The one at 3.9 fails for the other reason, being
    // closer than four units.
    renderer.visited.fill(0);
    // The copy is taken after the view is drawn and before the sprites, so a pixel that differs
    // from it can only come from `drawSprites`.
    const before = renderer.fb.slice();
    drawSprites(renderer, shown);
    thing.removed = true;
    return renderer.fb.some((pixel, at) => pixel !== before[at]);
  };
  // Everything but the player goes first, since another thing in sight would change pixels too and
  // pass for the barrel.
  for (const thing of shown.mobjs) thing.removed ||= !thing.player;
  expect([3.9, 100, 170].map(draws)).toEqual([false, true, false]);
});

test('the HUD lies at twice its place in the large picture; 0 is a figure, and nothing is less', () => {
  const dot = { w: 1, h: 1, cols: Uint8Array.of(15), ox: 0, oy: 0, dx: 0, dy: 0 };
  renderer.fb.fill(0);
  blitHud(renderer, dot, 10, 20);
  // Place 10, 20 becomes column 20, row 40 in a picture 640 wide. The one pixel grows to two by
  // two, so rows 40 and 41 are painted, while 39 above and 42 below stay empty.
  expect([39 * 640 + 20, 40 * 640 + 20, 41 * 640 + 21, 42 * 640 + 20].map((at) => renderer.fb[at] !== 0)).toEqual([
    false,
    true,
    true,
    false,
  ]);
  const drawn = (value: number) => {
    renderer.fb.fill(0);
    num(renderer, value, 50, 10, 'STTNUM', 14);
    return renderer.fb.slice();
  };
  const zero = drawn(0);
  // A negative value gives the same pixels as 0, with no minus sign and no odd figure.
  expect(drawn(-5).every((pixel, at) => pixel === zero[at])).toBe(true);
  renderer.fb.fill(0);
  // A line this long is dropped whole, not cut off at the edge of the picture: not one pixel of
  // row 5 may change.
  line(renderer, 0, 5, 4001, 5, 1, 400);
  expect(renderer.fb.every((pixel) => pixel === 0)).toBe(true);
});

test('noise joins at its edges, outlines keep their colour, the dead lie flat', () => {
  const noise = vnoise(64, 64, 16, 5);
  // The noise is 64 wide, so column 64 has to equal column 0, or a seam would show where the
  // pattern repeats.
  expect(noise(64, 9)).toBeCloseTo(noise(0, 9));
  const ball = new Pic(20, 20);
  blob(ball, 10, 10, 8, 8, R.GREEN, 8);
  const before = ball.copy();
  edge(ball);
  // The outline may change a colour only within its group of sixteen, which is what `>> 4`
  // compares. The second half holds the shape: an empty pixel stays empty and a filled one stays
  // filled.
  expect(ball.px.every((colour, at) => colour >> 4 === before.px[at]! >> 4 && !colour === !before.px[at])).toBe(true);
  // Counts from the first row with a filled pixel down to the bottom. The standing figure starts
  // in row 0 and so measures 50. In an empty picture `findIndex` gives -1 and the result is h + 1,
  // more than the picture has.
  const height = (pic: Pic) => pic.h - Math.floor(pic.px.findIndex((colour) => colour > 0) / pic.w);
  const standing = new Pic(20, 50).rect(6, 0, 8, 48, 200);
  const fall = deathFrames(standing, 5);
  expect(height(fall[0]!)).toBeLessThan(50);
  expect(height(fall[4]!)).toBeLessThan(16);
});

test('riffs and filters', () => {
  // The list has one entry for each step: 1 + 1 + 2 + 3 = 7. A note of length 3 is followed by two
  // held entries, so an index into the list is also a position in time. The x comes out as a muted
  // 57, the pitch of the a3 before it.
  expect(parseRiff('a3 - x:2 c3:3')).toEqual([
    { n: 57, len: 1, mute: false },
    { rest: true },
    { n: 57, len: 2, mute: true },
    { held: true },
    { n: 48, len: 3, mute: false },
    { held: true },
    { held: true },
  ]);
  for (const { riffs, leads, order } of Object.values(TRACKS)) {
    // A negative lead means that the riff plays alone. Otherwise both must have the same length,
    // or they would drift apart.
    for (const [riff, lead] of order) if (lead >= 0) expect(leads[lead]).toHaveLength(riffs[riff]!.length);
  }
  // `Number.isFinite` refuses NaN as well as infinity, so a single sample at which the filter runs
  // away fails the test.
  expect(sweepFilter(tone(0.1, 200, 400), 'lp', 100, SR).every(Number.isFinite)).toBe(true);
});

// ── The window ──

const still: Command = { forward: 0, side: 0, run: false, turn: 0, look: 0, fire: false, use: false };

const leaveWorks = (game: UI) => game.leaveLevel({ kind: 'exit', secret: false, spared: false });

/** On its first level, past the menu. */
function begin(size?: { width: number; height: number }) {
  // The short run lets the title and its menu come up before keys are sent. The two presses then
  // accept what is already selected, which starts the game on skill 2.
  const opened = openGame(UI, size);
  opened.run(0.1);
  opened.press('Enter', 'Enter');
  return opened;
}

test('from the title into the works: walked, cheated, saved, ended, loaded again, and gone without a trace', () => {
  const { game, run, press, end } = begin();
  expect([game.state, game.game?.skill]).toEqual(['play', 2]);
  const { x } = game.game!.player.mo;
  // The key goes down without coming up again, so the player keeps walking for the whole second.
  // The release is sent by hand afterwards.
  game.view.parentElement!.dispatchEvent(new KeyboardEvent('keydown', { code: 'KeyW', key: 'w', bubbles: true }));
  run(1);
  expect(game.game!.player.mo.x).toBeGreaterThan(x + 40);
  window.dispatchEvent(new KeyboardEvent('keyup', { code: 'KeyW', key: 'w' }));
  press('KeyV', 'KeyO', 'KeyK', 'KeyR', 'KeyZ');
  expect([game.game!.player.god, game.game!.player.weapons.bfg]).toEqual([true, true]);
  // F2 opens the list at slot 0 and one step down is slot 1, hence the ending of the storage key
  // checked next.
  press('F2', 'ArrowDown', 'Enter');
  expect(JSON.parse(localStorage.getItem('orvane_gravemark_slot1')!)).toMatchObject({
    name: expect.stringMatching(/^Проходная \d\d\.\d\d \d\d:\d\d$/),
    data: { map: 'gatehouse' },
  });
  game.showTitle();
  run(0.1);
  expect([game.game, game.menu?.id]).toEqual([undefined, 'main']);
  // The order inside the array matters: slot 5 is empty and refused, slot 1 is loaded, and only
  // then is `god` read, from the loaded game. That it is true shows that the cheat was saved too.
  expect([game.loadSlot(5), game.loadSlot(1), game.game?.player.god]).toEqual([false, true, true]);
  end();
});

test('behind another window the shift waits, the menu keeps it, and a key does what it was given to', () => {
  const { game, run, press, host } = begin();
  host.isActive = false;
  run(0.1);
  host.isActive = true;
  run(0.1);
  expect(game.menu?.id).toBe('main');
  press('Escape', 'KeyM');
  expect([game.menu, game.chart.isOpen]).toEqual([undefined, true]);
  // KeyM belonged to the chart until now. Given to `run`, it must no longer close the chart, so
  // the press after this leaves it open.
  game.input.rebind('run', 'KeyM');
  press('KeyM');
  expect(game.chart.isOpen).toBe(true);
  // `chance` has to come back unchanged from the menu, so that the shift goes on with the same
  // luck as if it had not been interrupted.
  const { chance } = game.game!.serialize();
  game.endShift();
  game.bookmark.goOn();
  expect(game.game!.serialize().chance).toBe(chance);
});

test('in the Russian layout the code does nothing', () => {
  const { game } = begin();
  // Each pair holds the letter typed and the key it sits on: 'мv' becomes key м with code KeyV.
  // These are the five keys of the cheat above, so a check by `code` would wrongly accept them.
  for (const [key, code] of ['мv', 'щo', 'лk', 'кr', 'яz'].map((pair) => [pair[0]!, `Key${pair[1]!.toUpperCase()}`])) {
    game.view.parentElement!.dispatchEvent(new KeyboardEvent('keydown', { key, code, bubbles: true }));
  }
  expect(game.game!.player.god).toBe(false);
});

test('a save that is refused is told, a damaged one is not loaded, and neither harms the game', () => {
  const { game } = begin();
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(game.saveSlot(0)).toBe(true);
  const refuse = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  const show = vi.spyOn(game.lines, 'tell');
  // After the refused save `quickSlot` still points to slot 0, the last one that was really
  // written.
  expect([game.saveSlot(3), game.quickSlot]).toEqual([false, 0]);
  refuse.mockRestore();
  // Readable JSON, but its map does not exist, so the failure comes while the game is being built
  // and not while the text is parsed. The game that was running must remain the very same object.
  localStorage.setItem('orvane_gravemark_slot4', '{"name":"x","data":{"map":"gone","mobjs":[],"player":{}}}');
  const before = game.game;
  expect([game.loadSlot(4), game.game === before]).toEqual([false, true]);
  expect(show.mock.calls.flat()).toEqual(['НЕ СОХРАНЕНО! Нет места!', 'Load failed']);
  expect(warn).toHaveBeenCalled();
  warn.mockRestore();
});

test('continue: the tally, the next level, the last page, the title', () => {
  const { game, run, press } = begin();
  const leave = () => {
    game.game!.emit({ kind: 'exit', secret: false, spared: true });
    run(0.1);
  };
  leave();
  expect([game.state, game.tally.rows]).toEqual(['inter', 0]);
  // The first press fills in the tally at once, from 0 rows to 5, and the second one moves on to
  // the next level.
  press('Space');
  expect([game.state, game.tally.rows]).toEqual(['inter', 5]);
  press('Space');
  run(0.1);
  expect([game.state, game.game!.info.id]).toEqual(['play', 'lockers']);
  game.game!.startMap('greatlift');
  leave();
  press('Space', 'Space');
  expect(game.state).toBe('finale');
  press('Space');
  // The last page takes two presses as well: after the first it is still there, and the second
  // leads to the title.
  expect(game.state).toBe('finale');
  press('Space');
  run(0.1);
  expect([game.state, game.menu?.id, game.demo?.player.notarget]).toEqual(['title', 'main', true]);
});

// Each row gives a map, what happens before the window is closed, and the state and map found on
// return. The tally of `gatehouse` leads on to `lockers`; `greatlift` has nothing after it, so
// there the tally itself comes back. In no case is the player dead on return, not even after
// dying.
test.each([
  ['in a shift', 'gatehouse', () => {}, ['play', 'gatehouse']],
  ['dead', 'gatehouse', (game: UI) => void (game.game!.player.dead = true), ['play', 'gatehouse']],
  ['at the tally', 'gatehouse', leaveWorks, ['play', 'lockers']],
  ['at the last tally', 'greatlift', leaveWorks, ['inter', 'greatlift']],
  [
    'on the last page',
    'greatlift',
    (game: UI) => [leaveWorks(game), game.advance(), game.advance()],
    ['inter', 'greatlift'],
  ],
])(
  'who closes the window %s goes on there, and a new game leaves the old one in the list',
  (_name, map, act, there) => {
    const first = begin();
    first.game.game!.startMap(map);
    first.game.enterLevel();
    first.run(0.1);
    act(first.game);
    first.end();
    const { game, run, press } = openGame(UI);
    run(0.1);
    press('Enter');
    expect([game.state, game.game?.info.id, game.game?.player.dead]).toEqual([...there, false]);
    game.bookmark.step(600);
    game.endShift();
    game.bookmark.begin(() => game.newGame(1));
    expect(game.saves.list.map(({ slot }) => slot)).toEqual(['auto', 'spared1']);
  },
);

test('F9 brings back what F5 has kept, and a full disk loses nothing on the way to the menu', async () => {
  const { game, press } = begin();
  game.game!.player.health = 77;
  press('F5');
  game.game!.player.health = 5;
  // Keeps a bookmark with health 5, later than the quick save. F9 has to ignore it and fetch the
  // 77 that F5 wrote.
  game.bookmark.keep();
  press('F9');
  await vi.waitFor(() => expect(game.game!.player.health).toBe(77));
  game.game!.player.health = 33;
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const refuse = vi.spyOn(Storage.prototype, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError');
  });
  game.endShift();
  // Gives work waiting on a promise its turn while the storage still refuses; restoring it sooner
  // could let a late write succeed.
  await Promise.resolve();
  refuse.mockRestore();
  expect(game.panels.isOpen).toBe(true);
  press('Enter', 'Enter');
  expect(game.game?.player.health).toBe(33);
});

test('a moment out of which nobody comes alive is no dead end: the level begins again with what was brought along', () => {
  const { game, press } = begin();
  Object.assign(game.game!.player.weapons, { shotgun: true });
  game.game!.player.health = 40;
  game.game!.startMap('lockers');
  game.enterLevel();
  // A few tics with a turn move the level off its first moment, so that `leveltime` 0 at the end
  // proves a new beginning.
  for (let tic = 0; tic < 9; tic++) game.game!.tic({ ...still, turn: 0.1 });
  Object.assign(game.game!.player, { health: 1, weapons: { ...game.game!.player.weapons, ssg: true } });
  game.saveSlot(2);
  game.beginAgain();
  expect(game.game!.player.health).toBe(1);
  press('Escape', 'ArrowDown', 'ArrowDown', 'ArrowDown', 'Enter', 'Enter');
  const { player, info, leveltime } = game.game!;
  // The weapons return to those carried in: the shotgun stays, the ssg gained inside the level is
  // gone. Health is not treated so, for it becomes 100 and not the 40 of the arrival.
  expect([info.id, leveltime, player.health, player.mo.health]).toEqual(['lockers', 0, 100, 100]);
  expect(player.weapons).toMatchObject({ shotgun: true, ssg: false });
});

test('who wants to save after a death gets an answer', () => {
  const { game, press } = begin();
  game.game!.player.dead = true;
  for (const save of [() => press('F5'), () => press('F2', 'Enter')]) {
    // Clears the last answer, or the second way of saving could pass on the message left by the
    // first.
    game.lines.hush();
    save();
    expect(game.lines.message).toBe(game.t('deadSave'));
  }
  expect(game.saves.list.map(({ slot }) => slot)).not.toContain(0);
});

test('sounds come from their place, and not from farther than 1200', () => {
  const { game } = begin();
  const play = vi.spyOn(game.audio, 'play');
  const { mo } = game.game!.player;
  mo.angle = 0;
  const { x, y } = mo;
  const places = [
    [159, 0],
    [700, 0],
    [0, 100],
    [1200, 0],
  ] as const;
  for (const [ahead, aside] of places) {
    playSound(game, { kind: 'sound', name: 'pistol', origin: { x: x + ahead, y: y + aside }, own: false });
  }
  // Between 160 and 1200 the volume falls in a straight line: at 700 it is (1200 - 700) / (1200 -
  // 160) = 0.4808. Nearer than that it is full. The sound at 1200 is missing from the list because
  // `play` is not called for it at all. With the angle at 0 positive y is on the left, so the pan
  // is negative.
  const heard = play.mock.calls.map(([, volume, pan]) => [volume!.toFixed(4), pan!.toFixed(2)]);
  expect(heard).toEqual([
    ['1.0000', '0.00'],
    ['0.4808', '0.00'],
    ['1.0000', '-0.75'],
  ]);
});

test('the picture is 4:3 in any window', () => {
  const { game, root } = begin({ width: 800, height: 500 });
  // Here the height is the limit: 500 * 4 / 3 = 666.67, less than the 800 there are. With 700 of
  // height the width becomes the limit, and 800 * 3 / 4 gives 600.
  expect([game.stage.width, game.stage.height]).toEqual([expect.closeTo(666.67, 1), 500]);
  root.style.height = '700px';
  game.stage.show({});
  expect([game.stage.width, game.stage.height]).toEqual([800, 600]);
});
