/*
 * Checks the cat at three levels: the pure functions for angles, edges and pictures, the life of a
 * bare cat, and the desktop cat with its window and stored memory. The bare cat runs on a clock
 * that the test moves by hand, with seeded random numbers, so an hour passes at once and in the
 * same way each time. The desktop cat is one shared object, stopped after each test, which keeps
 * its settings and counts between them.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { Cat } from './cat.ts';
import { compileFrames, pictureOf } from './pictures.ts';
import { directionOf, sideToScratch } from './places.ts';
import { postureOf } from './posture.ts';
import { AppPurrlet } from './purrlet.ts';
import { emptyMemory, type Mode, modes, readMemory, readSettings } from './settings.ts';

const settings = (mode: Mode) => ({ ...readSettings(), mode });

test.each([
  [0, 'e'],
  [22.4, 'e'],
  [22.5, 'se'],
  [90, 's'],
  [247.4, 'nw'],
  [337.4, 'ne'],
  [337.5, 'e'],
  [-90, 'n'],
  [405, 'se'],
])('an angle of %d degrees faces %s', (degrees, direction) => {
  expect(directionOf(degrees)).toBe(direction);
});

/**
 * Serves both the table of edges and the window that TestCat sees, so a change here moves the
 * expected numbers in both.
 */
const page = { left: 200, top: 200, right: 400, bottom: 350 };
test.each([
  [500, 24, 'n'],
  [500, 718, 's'],
  [24, 400, 'w'],
  [1000, 400, 'e'],
  [300, 182, 's'],
  [300, 368, 'n'],
  [182, 300, 'e'],
  [418, 300, 'w'],
  [300, 275, null],
  [300, 181, null],
])('at %i, %i the edge lies to the %s', (x, y, side) => {
  expect(sideToScratch({ x, y }, { width: 1024, ground: 740 }, [page])).toBe(side);
});

test('a picture becomes one rectangle for each run of a colour', () => {
  // The empty row yields no run but still counts, so the last letters lie at y 2. The line breaks
  // around the picture do not count.
  expect(compileFrames(['\n.aab\n\n b.bb\n'])).toEqual([
    [
      ['a', 1, 0, 2],
      ['b', 3, 0, 1],
      ['b', 1, 2, 1],
      ['b', 3, 2, 2],
    ],
  ]);
});

/**
 * A cat whose clock, windows and assistant are fixed here; its screen is not overridden.
 */
class TestCat extends Cat {
  time = 1_000_000;
  override now = () => this.time;
  override getWindowEdges = () => [{ id: 'page', ...page }];
  override getPinnetAnchor = () => ({ x: 970, y: 690, left: 942, top: 646, right: 998, bottom: 732 });
  /** Lets so many seconds go by while the pointer goes its way. */
  liveFor(seconds: number, move: (seconds: number) => [number, number] | undefined): Map<string, number> {
    const end = this.time + seconds * 1000;
    const seen = new Map<string, number>();
    while (this.time < end) {
      // The path is given the seconds that are left, not those gone by, so it is walked from its
      // end to its start.
      const place = move((end - this.time) / 1000);
      if (place) Object.assign(this.pointer, { x: place[0], y: place[1], movedAt: this.time });
      this.live();
      // The clock advances by the cat's own pace after each step. The map therefore counts steps,
      // not time, and a slow pace gives fewer of them.
      this.time += this.pace;
      seen.set(this.state, (seen.get(this.state) ?? 0) + 1);
      const isInView = this.x >= 0 && this.x <= 1024 && this.y >= 0 && this.y <= 740;
      // A cat off the screen or without a picture is noted under a key of its own, which names the
      // state it happened in.
      if (!isInView || pictureOf(postureOf(this)).length === 0) seen.set(`lost while ${this.state}`, 1);
    }
    return seen;
  }
}
/**
 * The memory is copied, so that counts made by one cat do not reach the next.
 */
const catIn = (mode: Mode) => new TestCat(settings(mode), { ...emptyMemory }, mulberry32(5));

test.each(modes)('in an hour of %s it is always in view, sleeps, and does something in between', (mode) => {
  const cat = catIn(mode);
  cat.setMode(mode);
  // The pointer moves for eight seconds in every two minutes and rests in between, which leaves
  // the cat time to fall asleep.
  const wandering = (seconds: number): [number, number] | undefined =>
    seconds % 120 < 8 ? [512 + Math.sin(seconds) * 400, 370 + Math.cos(seconds * 1.3) * 300] : undefined;
  const seen = cat.liveFor(3600, wandering);
  expect([...seen.keys()].filter((state) => state.startsWith('lost'))).toEqual([]);
  for (const state of ['running', 'sleeping', 'washing']) expect(seen.get(state)).toBeGreaterThan(0);
});

test('it hunts the pointer, but keeps out of its way', () => {
  const cat = catIn('chase');
  cat.liveFor(6, () => [700, 500]);
  const away = Math.hypot(cat.x - 700, cat.y - 500);
  expect(away).toBeGreaterThan(30);
  expect(away).toBeLessThan(60);
});

test('it does not follow the pointer under the taskbar', () => {
  const cat = catIn('chase');
  // The pointer is at 765, below the ground at 740, while the cat's middle may come no lower than
  // 740 - 16 = 724.
  cat.liveFor(8, (seconds) => [500 + seconds, 765]);
  expect(cat.y).toBeLessThanOrEqual(724);
  expect(cat.state).not.toBe('running');
});

test('on a window it goes along, and falls when that closes', () => {
  const cat = catIn('wander');
  // The cat reads this very array, so changing or removing its entry below is moving or closing
  // the window.
  const windows = [{ id: 'page', ...page }];
  cat.getWindowEdges = () => windows;
  Object.assign(cat, { x: 300, y: 186, targetX: 300, targetY: 186 });
  cat.triggerAlert();
  cat.liveFor(0.7, () => undefined);
  Object.assign(windows[0]!, { left: 230, top: 190, right: 430 });
  cat.liveFor(0.2, () => undefined);
  // The window went 30 to the right and 10 up, and the cat from 300, 186 went with it.
  expect([cat.x, cat.y]).toEqual([330, 176]);
  windows.pop();
  cat.liveFor(1.6, () => undefined);
  expect([cat.x, cat.y]).toEqual([330, 724]);
});

test('the pointer cannot corner it', () => {
  const cat = catIn('runaway');
  // The cat starts between the corner and the pointer, about 57 pixels from it, and has to get
  // past.
  Object.assign(cat, { x: 60, y: 60 });
  cat.liveFor(2, () => [100, 100]);
  expect(Math.hypot(cat.x - 100, cat.y - 100)).toBeGreaterThan(120);
});

class PageCat extends AppPurrlet {
  anchor = { x: 500, y: 400, left: 472, top: 357, right: 528, bottom: 443 };
  override getPinnetAnchor = () => this.anchor;
}
const purrlet = new PageCat();
afterEach(() => purrlet.stop());

test.each([
  [88, 'purring'],
  [89, 'sitting'],
])('dropped %i pixels from the assistant it is %s', (away, state) => {
  const told = vi.fn();
  window.pinnetSystem = { onPurrkinDroppedOnPinnet: told };
  purrlet.start();
  // Sets the state of a finished drag by hand. The assistant's middle is at 500, 400, so the
  // distance is exactly the number in the table.
  Object.assign(purrlet, { isDragging: true, dragMoved: true, x: 500 - away, y: 400 });
  purrlet.finishDragging();
  expect(purrlet.state).toBe(state);
  expect(told).toHaveBeenCalledTimes(state === 'purring' ? 1 : 0);
  delete window.pinnetSystem;
});

test('it remembers a hand even when the machine is switched off with the cat out', () => {
  // The count is compared with what was stored before, as earlier tests may have stroked the cat
  // too.
  const { petted } = readMemory();
  purrlet.pet();
  expect(readMemory().petted).toBe(petted + 1);
});

test('a word puts the hidden coat on, and takes it off again', () => {
  const basket = window.winManager.createWindow({ id: purrlet.basketWinId });
  const type = (word: string) => {
    for (const letter of word) purrlet.onSecretKey(new KeyboardEvent('keydown', { key: letter }));
  };
  purrlet.setCoat('ginger');
  type('pepem');
  expect(purrlet.settings.coat).toBe('ginger');
  type('ppembo'); // The second letter of a pair counts as the word's first.
  expect(purrlet.settings.coat).toBe('pembo');
  type('pembo');
  expect(purrlet.settings.coat).toBe('ginger');
  // The word works only while the basket is open, so the coat stays as it was.
  window.winManager.closeWindow(basket.id);
  type('pembo');
  expect(purrlet.settings.coat).toBe('ginger');
});

test('a cat with nothing to do goes to bed on a sheep, and falls off when that gets up', () => {
  const cat = catIn('chase');
  const still = (): [number, number] | undefined => undefined;
  let wool: { x: number; y: number } | null = { x: 700, y: 710 };
  // Reads the variable at each call, so setting it to null later takes the sheep away from under
  // the cat.
  cat.getWool = () => wool;
  cat.liveFor(20, still);
  expect([cat.state, cat.x, cat.y]).toEqual(['sleeping', 700, 710]);
  wool = null;
  expect([...cat.liveFor(1, still).keys()]).toContain('falling');
  expect(cat.y).toBe(724);
});
