/*
 * Tests the flying game in three layers: plain functions of land, camera and frames, then a
 * simulated flight, then the game itself opened in a page. The plain functions are compared with
 * numbers that can be worked out by hand. The flight tests move a Flyer in steps of a sixtieth of
 * a second without drawing, so minutes of flight cost no real waiting. The last tests send clicks
 * and keys to a game from openGame, read its state and its page, and finish with end().
 */
import { expect, test } from 'vitest';
import { mulberry32 } from '#lib/random.ts';
import { openGame } from '../../../testing/driver.ts';
import { cameraBasis, makeCamera, sub, type Vec, wrapAngle } from './core.ts';
import { Flyer, type Wish } from './flight.ts';
import { crossed, type Frame, makeFrames, momentOf } from './frames.ts';
import { ALBUM_KEY, Greenmere, Pace } from './game.ts';
import {
  buildBirds,
  busAt,
  distToPolyline,
  groundHeight,
  H,
  makeCloud,
  road,
  roadFrom,
  roadPolyline,
  thermals,
  WORLD,
} from './world.ts';

/**
 * Rounding to thousandths hides the small errors of sine and cosine. Adding 0 turns −0 into 0,
 * which toEqual would count as different.
 */
const near = (numbers: readonly number[]) => numbers.map((value) => Math.round(value * 1000) / 1000 + 0);

test('the ground is the one that is drawn, and the road has its points', () => {
  const { hmN, hmStep, hmHalf } = WORLD;
  const heights = new Float32Array(hmN * hmN);
  // The first cell has the corners 10 and 20, then 30 and 50. Its middle lies on the diagonal from
  // 10 to 50, hence 30; cut along the other diagonal it would be 25. The terrain mesh is cut the
  // same way, so both must change together.
  heights.set([10, 20], 0);
  heights.set([30, 50], hmN);
  const at = (i: number, j: number) => groundHeight(i * hmStep - hmHalf, j * hmStep - hmHalf, heights);
  expect([at(0, 0), at(1, 0), at(0, 1), at(0.5, 0.5)]).toEqual([10, 20, 30, 30]);
  // Beyond the stored grid the height has to come from H.
  expect(at(hmN, 0)).toBe(H(hmN * hmStep - hmHalf, -hmHalf));
  const line = roadPolyline([
    [0, 0],
    [10, 0],
    [20, 5],
    [30, 5],
  ]);
  expect([line.length, line[0], line.at(-1)]).toEqual([61, [0, 0], [30, 5]]);
  // From the end (30, 5) to (33, 9) it is 3 across and 4 along, hence 5. A line of one point has
  // no stretch to measure, so 1e9 comes back even on the point itself.
  expect([distToPolyline(line, 10, 0), distToPolyline(line, 33, 9), distToPolyline([[1, 1]], 1, 1)]).toEqual([
    0, 5, 1e9,
  ]);
});

test('the road is whole from end to end, and the bus is in its picture', () => {
  const inner = road.slice(2, -2).map(([x, z]) => roadFrom(x, z));
  expect(inner.filter((far) => far > 3.9)).toEqual([]);
  const frame = makeFrames().find(({ id }) => id === 'bus')!;
  const { x, z } = busAt(momentOf(frame)!);
  expect(Math.hypot(x - frame.pos[0], z - frame.pos[2])).toBeLessThan(40);
});

test('clouds and birds are the same on every flight', () => {
  for (const [size, puffs] of [
    [70, 20],
    [35, 15],
  ] as const)
    expect(makeCloud(mulberry32(1), 0, 0, 0, size, false).puffs).toHaveLength(puffs);
  // Two separate calls must agree, so nothing in them may draw on unseeded chance.
  expect(buildBirds(thermals)).toEqual(buildBirds(thermals));
});

test('the camera looks along −z, and +x lies on its right', () => {
  const { f, r, u } = cameraBasis(0, 0, 0);
  expect([near(f), near(r), near(u)]).toEqual([
    [0, 0, -1],
    [1, 0, 0],
    [0, 1, 0],
  ]);
  expect(near(cameraBasis(0, Math.PI / 2, 0).f)).toEqual([0, 1, 0]);
  // Rolled by a quarter turn, the right side points up and the upper side points left.
  const tilted = cameraBasis(0, 0, Math.PI / 2);
  expect([near(tilted.r), near(tilted.u)]).toEqual([
    [0, 1, 0],
    [-1, 0, 0],
  ]);
  const { planes } = makeCamera({ pos: [0, 0, 0], yaw: 0, pitch: 0, aspect: 1.5 });
  const inside = ([x, y, z]: Vec) =>
    planes.every((plane) => plane[0] * x + plane[1] * y + plane[2] * z + plane[3] >= 0);
  // The third point lies about 72 degrees to the right of the view, too far for this camera.
  expect([inside([0, 0, -10]), inside([0, 0, 10]), inside([30, 0, -10])]).toEqual([true, false, false]);
  // Turned to the right, one comes to lie further right.
  const flyer = new Flyer();
  Object.assign(flyer, { pos: [0, 300, 0], yaw: 0 });
  for (let step = 0; step < 60; step++) flyer.step(1 / 60, { turn: 1, climb: 0, beat: false, brake: false });
  expect(flyer.pos[0]).toBeGreaterThan(2);
});

test('a frame counts from both sides, and a little beside its edge', () => {
  const frame = { pos: [0, 0, 0] as Vec, yaw: 0, pitch: 0, w: 10, h: 6 };
  // With half a width of 5, a pass at 7 still counts and one at 9 does not. Touching the plane at
  // the start or the end of a move is enough, but standing still on it is not a pass.
  for (const [x, y, from, to, isThrough] of [
    [0, 0, 5, -5, true],
    [0, 0, -5, 5, true],
    [7, 0, 5, -5, true],
    [9, 0, 5, -5, false],
    [0, 5.5, 5, -5, true],
    [0, 0, 5, 0, true],
    [0, 0, 0, -5, true],
    [0, 0, 5, 2, false],
    [0, 0, 0, 0, false],
  ] as const)
    expect(crossed(frame, [x, y, from], [x, y, to]), `${x} ${y} ${from} ${to}`).toBe(isThrough);
});

test('quality follows the time of a frame', () => {
  const pace = new Pace(1);
  let seconds = 0;
  // Counts the simulated seconds until the condition holds, starting from zero at each call, and
  // gives up after 60.
  const run = (frame: number, until: () => boolean) => {
    for (seconds = 0; !until() && seconds < 60; seconds += frame / 1000) pace.adaptQuality(frame, frame / 1000);
  };
  pace.frameAvg = 30;
  run(30, () => pace.level === 2);
  // With 0 digits toBeCloseTo allows less than half a second of difference.
  expect(seconds).toBeCloseTo(2, 0);
  run(30, () => pace.level === 4);
  expect(seconds).toBeCloseTo(4, 0);
  // Slow frames go on for up to a minute, to show that level 4 is the end. Had the level risen
  // further, the way back to 3 would not fit the time expected below.
  run(30, () => pace.level > 4);
  pace.frameAvg = 10;
  run(10, () => pace.level === 3);
  expect(seconds).toBeCloseTo(6, 0);
});

/** Steers at a point as a player would, with the air as it is. */
function aim(flyer: Flyer, goal: Vec): void {
  // Yaw 0 looks along −z and grows to the left, so the heading is atan2(−x, −z), and the minus
  // before wrapAngle makes a goal on the right a positive turn.
  const way = sub(goal, flyer.pos);
  const far = Math.hypot(way[0], way[2]);
  const turn = -wrapAngle(Math.atan2(-way[0], -way[2]) - flyer.yaw) * 2.4;
  // Takes off about seven tenths of the height that the present lift would add on the way, so that
  // rising air does not carry the flyer over the goal.
  const climb = Math.atan2(way[1] - flyer.lift * (far / flyer.speed) * 0.7, far) / 1.25;
  flyer.step(1 / 60, { turn, climb, beat: flyer.speed < 24 || climb > 0.1, brake: far < 160 && flyer.speed > 34 });
}
/** First to a point before the frame, then through it. */
function fetch(flyer: Flyer, frame: Frame): number {
  const { f } = cameraBasis(frame.yaw, frame.pitch, 0);
  // The approach starts 90 behind the frame on its own axis, so that the flyer arrives facing it
  // and not along its plane.
  const before: Vec = [frame.pos[0] - f[0] * 90, frame.pos[1] - f[1] * 90, frame.pos[2] - f[2] * 90];
  const after: Vec = [frame.pos[0] + f[0] * 12, frame.pos[1] + f[1] * 12, frame.pos[2] + f[2] * 12];
  let isThere = false;
  for (let step = 0; step < 60 * 400; step++) {
    // The old position is kept for crossed(). This needs step() to put a new array in its place;
    // changed in place, both ends of the move would be the same.
    const { pos } = flyer;
    const far = Math.hypot(...sub(before, pos));
    isThere ||= far < 26;
    // More than 150 away means that he missed, so he goes back for another approach. The switch to
    // the far point happens at most about 116 from the frame, which leaves room.
    if (isThere && Math.hypot(...sub(frame.pos, pos)) > 150) isThere = false;
    aim(flyer, isThere ? after : before);
    if (crossed(frame, pos, flyer.pos)) return step / 60;
  }
  throw new Error(`${frame.id} was not reached`);
}

test('every frame can be flown through, and nobody falls through the grass', () => {
  const flyer = new Flyer();
  const left = makeFrames();
  let seconds = 0;
  while (left.length) {
    // Sorted anew before each leg, since the nearest frame depends on where the last one left him.
    left.sort((one, other) => Math.hypot(...sub(one.pos, flyer.pos)) - Math.hypot(...sub(other.pos, flyer.pos)));
    seconds += fetch(flyer, left.shift()!);
    expect(flyer.pos[1]).toBeGreaterThan(groundHeight(flyer.pos[0], flyer.pos[2]));
  }
  // Four flights of ten minutes at most.
  expect(seconds).toBeLessThan(2400);
  expect(distToPolyline(road, ...([makeFrames()[0]!.pos[0], makeFrames()[0]!.pos[2]] as const))).toBeLessThan(1);
});

test('whoever only looks flies through the first frame within ten seconds', () => {
  const flyer = new Flyer();
  const first = makeFrames().find(({ id }) => id === 'flock')!;
  const passes = Array.from({ length: 600 }, () => {
    const before = flyer.pos;
    flyer.step(1 / 60, { turn: 0, climb: 0, beat: false, brake: false });
    return crossed(first, before, flyer.pos);
  });
  expect(passes).toContain(true);
});

test('F1 tells the keys: in flight it leads back there, in the pause it stays', () => {
  const { game, root, press, end } = openGame(Greenmere);
  const isTold = () => root.textContent!.includes('Упасть нельзя');
  const seen = (...codes: string[]) => {
    press(...codes);
    return [game.state, isTold()];
  };
  root.querySelector<HTMLElement>('.gnm-start')!.click();
  game.hint(['', ''], 1);
  // The array is evaluated from left to right on one game, so each entry starts from the state
  // that the one before left behind.
  expect([seen('F1'), seen('F1'), seen('Escape'), seen('F1'), seen('F1'), seen('Escape')]).toEqual([
    ['paused', true],
    ['flying', false],
    ['paused', false],
    ['paused', true],
    ['paused', false],
    ['flying', false],
  ]);
  press('Escape');
  game.hint(['Совет', 'Совет'], 1); // One that was due while he already sat there.
  expect(root.querySelector('.gnm-hint')!.classList.contains('is-shown')).toBe(false);
  end();
});

test('keys lead where they point, as the mouse does', () => {
  const { game, root, end } = openGame(Greenmere);
  root.querySelector<HTMLElement>('.gnm-start')!.click();
  const { element } = game.stage;
  const climbs = ['ArrowUp', 'KeyW', 'ArrowDown', 'KeyS'].map((code) => {
    element.dispatchEvent(new KeyboardEvent('keydown', { code, bubbles: true }));
    const { climb } = (game as unknown as { steer(seconds: number): Wish }).steer(0.02);
    // The key is let go before the next one, or opposite keys would be held together.
    element.dispatchEvent(new KeyboardEvent('keyup', { code, bubbles: true }));
    return Math.sign(climb);
  });
  expect(climbs).toEqual([1, 1, -1, -1]);
  end();
});

test('a picture taken in a forgotten window joins those that were taken in another one', () => {
  const { game, end } = openGame(Greenmere);
  const [here, ...others] = game.frames;
  const there = others.slice(0, 2).map(({ id }) => id);
  // Written behind the back of the open game, as another window would do. capture() must read the
  // store again before it writes, or these two would be lost.
  localStorage.setItem(ALBUM_KEY, JSON.stringify({ found: there }));
  game.capture(here!);
  expect(JSON.parse(localStorage.getItem(ALBUM_KEY)!)).toEqual({ found: [here!.id, ...there] });
  end();
});

test('whoever has no mouse reads all postcards, and reaches their buttons', () => {
  // Stored before the game opens, so that the album has two postcards from the start.
  localStorage.setItem(ALBUM_KEY, JSON.stringify({ found: ['bus', 'down'] }));
  const { game, root, press, end } = openGame(Greenmere);
  const menu = root.querySelector('.gnm-menu')!;
  const lit = () => (document.activeElement as HTMLElement).dataset.id;
  const seen = ['Tab', 'Tab', 'Tab'].map((code) => {
    press(code);
    // Drawing the album again must leave the focus on the same postcard, or the next Tab would
    // start over.
    game.renderAlbum(); // One more picture has come.
    return lit();
  });
  expect(seen).toEqual(['bus', 'down', undefined]);
  press('Tab', 'Space', 'Tab', 'Tab');
  expect(root.querySelector('.gnm-toast')!.classList.contains('is-shown')).toBe(true);
  // Moving the focus may already have scrolled the menu, so PageDown is measured from the top.
  menu.scrollTop = 0;
  press('PageDown');
  expect(menu.scrollTop).toBeGreaterThan(0);
  press('Space');
  expect(game.state).toBe('flying');
  end();
});
