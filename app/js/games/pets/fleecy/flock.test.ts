/*
 * Runs the flock by hand: the tests build one with a seeded random source, write a sheep's fields
 * directly to set a scene, then pass in the milliseconds and the windows themselves. The short
 * tests pin single rules such as landing, riding and leaping, with pixel numbers worked out for a
 * sheep 40 wide. A long one lets five sheep live freely and looks for any that get lost. The last
 * goes through the installed app instead of a bare flock.
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { Flock } from './flock.ts';
import { type MotionName, motionOf, motions } from './motions.ts';
import { defaultSettings } from './settings.ts';
import type { Platform } from './surfaces.ts';
import { tileCount } from './tiles.ts';

/**
 * createSheep() is protected, so a subclass has to open it to the tests.
 */
class TestFlock extends Flock {
  add = () => this.createSheep();
}
/**
 * The seed makes a run repeatable; a change in how often the flock draws a random number shifts
 * all later choices.
 */
const flockOf = (patch = {}, seed = 1) => new TestFlock({ ...defaultSettings, ...patch }, mulberry32(seed));

const back: Platform = { id: 'back', left: 100, top: 300, right: 500, bottom: 600, zIndex: 1 };
/**
 * Overlaps the back window from 300 to 500 and has the higher zIndex, so the top of that one is
 * hidden there.
 */
const front: Platform = { id: 'front', left: 300, top: 200, right: 800, bottom: 500, zIndex: 2 };
const edge: Platform = { id: 'maximised', left: 0, top: 0, right: 1024, bottom: 740, zIndex: 0, isCover: true };

// A sheep is 40 high and wide, the ground lies at 740.
const falls = [
  ['on a window', 120, 250, 262, { id: 'back', y: 260, left: 86, right: 474 }],
  ['on one that it has passed by 8 pixels', 120, 268, 275, { id: 'back', y: 260 }],
  ['not on one it has passed by 9', 120, 269, 275, null],
  ['not where a window in front lies over the place', 300, 250, 262, null],
  ['beside that window', 270, 250, 262, { id: 'back' }],
  ['on the window in front', 300, 150, 165, { id: 'front', y: 160 }],
  ['beside all windows', 40, 250, 262, null],
  ['on the ground', 40, 690, 701, { id: 'taskbar', y: 700, left: 0, right: 984 }],
] as const;
for (const [where, x, from, to, expected] of falls) {
  test(`a sheep lands ${where}`, () => {
    // Here from and to are the heights before and after one step of a fall. The back window's top
    // is at 300, so a sheep 40 high stands at y 260.
    const surface = flockOf().findLandingSurface({ x }, from, to, [back, front, edge]);
    // Compares just the fields a row names, so most rows can leave out left and right.
    if (expected) expect(surface).toMatchObject(expected);
    else expect(surface).toBeNull();
  });
}

test('a sheep goes with the window it stands on, not while the user holds it', () => {
  const flock = flockOf();
  const [riding, held, other] = [flock.add(), flock.add(), flock.add()];
  Object.assign(riding, { x: 200, y: 260, surfaceId: 'back' });
  Object.assign(held, { x: 250, y: 260, surfaceId: 'back' });
  Object.assign(other, { x: 400, y: 160, surfaceId: 'front' });
  flock.draggingSheep = held;
  // With the windows still in their old place, this gives the next call something to measure the
  // move against: 10 to the right and 5 up.
  flock.applyWindowDragDeltas([back, front]);
  flock.applyWindowDragDeltas([{ ...back, left: 110, top: 295 }, front]);
  expect([riding, held, other].map(({ x, y }) => [x, y])).toEqual([
    [210, 255],
    [250, 260],
    [400, 160],
  ]);
});

test('a sheep whose window leaves the screen stays in view, and drops when there is nothing under it', () => {
  const flock = flockOf();
  const sheep = flock.add();
  Object.assign(sheep, { x: 120, y: 260, surfaceId: 'back' });
  flock.advance(16, [back]);
  // The window moves 300 to the left, which would take the sheep from 120 to -180. keepFooting()
  // holds it at 0, where its middle, 20, is still over the window.
  flock.advance(16, [{ ...back, left: -200, right: 200 }]);
  expect([sheep.x, sheep.surfaceId]).toEqual([0, 'back']);
  // Now the window ends at -20, left of the sheep's middle, so it loses its footing.
  flock.advance(16, [{ ...back, left: -420, right: -20 }]);
  expect([sheep.x, sheep.surfaceId]).toEqual([0, null]);
});

test('a sheep on the wall leaps onto a window within reach', () => {
  const flock = flockOf();
  const sheep = flock.add();
  Object.assign(sheep, { x: 0, y: 150, dir: -1, surfaceId: null });
  flock.setAnim(sheep, 'climb');
  // One round of climbing, six steps of 3 pixels, brings it to 132; then it has to decide, and the
  // window is near enough to leap to.
  sheep.times = 1;
  for (let frame = 0; frame < 200 && sheep.surfaceId === null; frame++) flock.advance(16, [back]);
  expect(sheep.surfaceId).toBe('back');
});

test('a sheep leaps over one that sleeps, and comes down behind it', () => {
  for (const scale of [1, 2]) {
    const flock = flockOf({ scale });
    const [sleeper, other] = [flock.add(), flock.add()];
    const y = 740 - flock.spriteSize;
    Object.assign(sleeper, { x: 500, y, surfaceId: 'taskbar' });
    flock.setAnim(sleeper, 'sleep');
    // It starts 1.5 sizes before the sleeper, outside the 0.8 to 1.1 sizes at which beCounted()
    // makes it leap.
    Object.assign(other, { x: 500 - 1.5 * flock.spriteSize, y, surfaceId: 'taskbar', dir: 1 });
    flock.setAnim(other, 'walk');
    // Enough rounds that the walk does not end before the sleeper is reached.
    other.times = 20;
    for (let frame = 0; frame < 600 && (other.x < 500 || other.surfaceId === null); frame++) flock.advance(16, []);
    expect(sleeper.counted).toBe(1);
    expect(other.x).toBeGreaterThan(500 + 0.8 * flock.spriteSize);
  }
});

test.each([1, 2])('at speed %i a daisy has 31 steps', (speed) => {
  const flock = flockOf({ speed });
  flock.spawnDaisyProp(flock.add());
  // This method takes real milliseconds, so at speed 2 a step of 180 is over after 90. Thirty
  // steps leave the daisy standing, the next one removes it.
  for (let step = 1; step < 31; step++) flock.updatePropsAndParticles(180 / speed);
  expect(flock.propsList).toHaveLength(1);
  flock.updatePropsAndParticles(180 / speed);
  expect(flock.propsList).toHaveLength(0);
});

test('every motion leads to another one, and shows tiles that exist', () => {
  for (const name of Object.keys(motions) as MotionName[]) {
    const { steps, next } = motionOf(name);
    // The type of next is a plain string, so the compiler would let a misspelt name pass.
    if (next) expect(motions).toHaveProperty(next);
    if (name !== 'aboard') for (const [tile] of steps) expect(tile).toBeLessThan(tileCount);
  }
});

test('in an hour a flock does all it can, and stays in view and on its feet', () => {
  const flock = flockOf({}, 7);
  for (let count = 0; count < 5; count++) flock.add();
  const seen = new Set<MotionName>();
  const inAir = new Map<number, number>();
  const lost = new Set<string>();
  // 72,000 frames of 50 milliseconds are 3,600 seconds.
  for (let frame = 0; frame < 72_000; frame++) {
    flock.advance(50, [back, front]);
    for (const { id, anim, x, y, surfaceId } of flock.sheepList) {
      seen.add(anim);
      // Counts frames in a row without a surface; 1,200 of them are a minute, far longer than a
      // fall or a climb takes.
      inAir.set(id, surfaceId === null ? (inAir.get(id) ?? 0) + 1 : 0);
      // A sheep can stand from 0 to 984, with 20 to spare on either side; y 700 is the ground.
      const isInView = anim === 'aboard' || (x >= -20 && x <= 1004 && y <= 700);
      if (!isInView || inAir.get(id)! > 1200) lost.add(`${anim} at ${x}, ${y}`);
    }
  }
  expect([...lost]).toEqual([]);
  const never = Object.keys(motions).filter((name) => !seen.has(name as MotionName));
  expect(never).toEqual(['held', 'ride']); // For these it takes a hand.
});

test('uninstalled, the flock no longer comes with the desktop', async () => {
  const { register } = await import('./app.ts');
  const { appFleecy } = await import('./fleecy.ts');
  const { gameManager } = await import('#shell/catalogue.ts');
  register();
  // Without autoStart, a flock that stays away would prove nothing about uninstalling.
  appFleecy.changeSettings({ autoStart: true });
  gameManager.finishInstallation('fleecy');
  gameManager.uninstallGame('fleecy');
  window.dispatchEvent(new Event('desktop-shown'));
  expect(appFleecy.enabled).toBe(false);
});
