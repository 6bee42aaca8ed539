/*
 * Checks the film by asking its parts what they show at chosen moments and comparing the data they
 * return. Times are seconds from the start of the film and are passed in as arguments, so a moment
 * can be tested without playing what comes before it. Several of them stand in pairs, just before
 * and just after a change. The last two tests cover the whole length: one collects surface names
 * from sampled stages and measures the shots, the other compares neighbouring lines of speech.
 */
import { expect, test, vi } from 'vitest';
import { M4 } from '#lib/gpu/matrices.ts';
import { surfaces, texSize, textureKeys } from './art.ts';
import { mouthAt } from './dromik.ts';
import { cupPlace, handFromScreen } from './hands.ts';
import { DURATION, speech } from './lines.ts';
import { treeLights } from './props.ts';
import {
  fryState,
  keyed,
  project,
  STOVE_CAM,
  sauceState,
  shotH1,
  shotH2,
  shotH3,
  shotH4,
  shotH10,
  steamOver,
} from './script.ts';
import { roundRect } from './shapes.ts';
import { SHOTS, stageAt } from './shots.ts';
import type { Stage } from './stage.ts';
import { shotBoard, shotJarTable, soupIn } from './table.ts';
import { FPS, HANDS, Track } from './track.ts';

test('keys hold at their ends; words change half way; what only one side knows holds at once', () => {
  const at = keyed<Record<string, unknown>>([
    [1, { x: 0, grip: 'cup' }],
    [3, { x: 4, grip: 'open', off: true }],
  ]);
  expect([at(0), at(9)]).toEqual([
    { x: 0, grip: 'cup' },
    { x: 4, grip: 'open', off: true },
  ]);
  // The keys stand at 1 and 3, so 2 is half way: x has got from 0 to 2 there, while grip is still
  // 'cup' at 1.9 and already 'open' at 2.1.
  expect([at(1.9).grip, at(2).x, at(2.1).grip]).toEqual(['cup', 2, 'open']);
  expect(at(1.1)).toHaveProperty('off', true);
});

test('the hands of the stove come and go when they should', () => {
  const count = (stage: Stage) => stage.hands.length;
  expect([27.7, 28.5, 31.6].map((t) => count(shotH1(t)))).toEqual([0, 1, 0]);
  expect([26.1, 26.2].map((t) => shotH1(t).overlay)).toEqual([null, 'store']);
  // At 41.3 the list of hands is empty, and the optional chaining turns that into undefined
  // instead of an error.
  expect([39.4, 41.3, 43.3].map((t) => shotH2(t).hands[0]?.side)).toEqual(['L', undefined, 'R']);
  expect(shotH10(121).fry?.hide).toBe(true);
  const held = (stage: Stage) => stage.hands.find(({ side }) => side === 'L')!.props[0]!;
  // The second value is about 0.167. Without a precision, closeTo accepts a difference below
  // 0.005.
  expect([held(shotH3(56)).fill, held(shotH4(74)).fill]).toEqual([expect.closeTo(0.21), expect.closeTo(1 - 15 / 18)]);
});

test.each([
  [89, []],
  [
    100,
    [
      ['water', 1],
      ['bubbles', 0.3],
    ],
  ],
  [
    114,
    [
      ['water', 1],
      ['bubbles', 0.3],
      ['broth', 0.2],
    ],
  ],
  [116, [['broth', 0.6]]],
] as const)('in the saucepan at %s', (t, expected) => {
  // Rounding to thousandths removes floating-point noise from the alphas. The order of the pairs
  // is compared too, so swapped layers fail.
  expect(sauceState(t, 'stove').layers!.map(({ tex, alpha }) => [tex, Math.round(alpha * 1e3) / 1e3])).toEqual(
    expected,
  );
});

test('the soup rises, is another one for a while, and is itself again', () => {
  expect(soupIn(160.5)).toEqual({ layers: [] });
  expect([166.75, 173, 400].map((t) => soupIn(t).y)).toEqual([0.026, 0.048, 0.048].map((y) => expect.closeTo(y, 6)));
  expect([405.4, 405.5, 460, 476.6].map((t) => soupIn(t).layers.map(({ tex }) => tex))).toEqual([
    ['soup'],
    ['potatoSoup'],
    ['potatoSoup', 'creamy'],
    ['soup'],
  ]);
});

test('a lid comes off, steam fades at both ends, potatoes stay where they are', () => {
  const lid = (t: number) => shotJarTable(t).hands[0]!.props[0]!.lid;
  expect([lid(248.3), lid(248.4)]).toEqual([true, false]);
  const puffs = steamOver([0, 0, 0], 0, 4);
  expect(puffs[0]!.a).toBe(0);
  expect(Math.max(...puffs.map(({ a }) => a))).toBeCloseTo(puffs[2]!.a);
  expect(shotBoard(151).board).toEqual(shotBoard(159).board);
  expect(shotBoard(151).board!.chunks).toHaveLength(18);
  expect(roundRect(1, 1, 0.1, 5)).toHaveLength(24);
  // Two calls have to agree, so the lights can't be placed by fresh random numbers.
  expect(treeLights()).toEqual(treeLights());
  expect(treeLights()).toHaveLength(90);
  expect(fryState(60).chunks).toHaveLength(8);
});

test('a followed hand is answered between its frames, and half a frame beyond them', () => {
  const { t0, R } = HANDS.h3!;
  // Moves the time of the last key onto the frame grid that starts at t0. With 10 frames a second,
  // an offset of 1.26 would become frame 13, which is 1.3.
  const last = t0 + Math.round((R!.at(-1)![0] - t0) * FPS) / FPS;
  const hand = (t: number) => Track.hand('h3', 'R', t);
  expect(hand(t0 - 0.49 / FPS)).toEqual(hand(t0));
  expect(hand(t0 - 0.51 / FPS)).toBeNull();
  expect(hand(last + 0.4 / FPS)?.tip).toEqual(hand(last)?.tip.map((part) => expect.closeTo(part, 2)));
  expect(hand(last + 1)).toBeNull();
  // Takes two neighbouring frames and the moment between them; the tip there must be the average
  // of both, so positions are blended and don't jump from frame to frame.
  const [a, b, middle] = [0, 1, 0.5].map((frame) => hand(48 + frame / FPS)!.tip[0]);
  expect(middle).toBeCloseTo((a! + b!) / 2, 3);
  expect(Track.hand('nowhere', 'R', t0)).toBeNull();
});

test('fingertips are seen where they were asked for, and a can that is shown stands upright in the picture', () => {
  const look = { sleeve: 'none', tint: 0xffffff } as const;
  const rig = handFromScreen(
    STOVE_CAM,
    'R',
    { tip: [0.6, 0.4], ent: [0.9, 1.2], depth: 0.4, shows: true, roll: Math.PI / 2 },
    { y: 0.1 },
    look,
  );
  expect(project(STOVE_CAM, rig.tip)).toEqual([expect.closeTo(0.6, 4), expect.closeTo(0.4, 4)]);
  const can = cupPlace(rig, 0.04, 0.06);
  const [low, high] = [0, 0.06].map((y) => project(STOVE_CAM, M4.point(can, [0, y, 0]))) as unknown as [
    readonly number[],
    readonly number[],
  ];
  expect(Math.abs(high[0]! - low[0]!)).toBeLessThan(0.05);
  // A smaller second coordinate is higher in the picture, so the top of the can must lie clearly
  // above its base.
  expect(high[1]).toBeLessThan(low[1]! - 0.1);
});

test('his mouth follows what is heard; only in silence it follows the spans', () => {
  expect(mouthAt(0.3, 1, [])).toBeGreaterThan(0.3);
  expect(mouthAt(0.1, 1, [])).toBe(0);
  expect(mouthAt(0.1, 1, [[0, 2]])).toBeGreaterThan(0.2);
});

test('every surface in use has its painter, and nobody is made to wait for longer than twenty seconds', () => {
  const warn = vi.spyOn(console, 'warn');
  const used = new Set<string>();
  // Walks through nested objects and arrays. Typed arrays are left out, since Object.entries would
  // list every number in them. A stage that contained itself would never come to an end here.
  const note = (value: unknown): void => {
    if (!value || typeof value !== 'object' || ArrayBuffer.isView(value)) return;
    for (const [name, part] of Object.entries(value)) {
      if (['tex', 'label', 'feltTex', 'overlay'].includes(name) && typeof part === 'string') used.add(part);
      else note(part);
    }
  };
  for (let t = 0; t < DURATION; t += 0.5) note(stageAt(t));
  expect([...used].filter((key) => !surfaces[key])).toEqual([]);
  expect(textureKeys.length).toBeGreaterThan(40);
  expect([texSize('canDromik'), texSize('whatever')]).toEqual([
    [1024, 256],
    [256, 256],
  ]);
  // A shot lasts until the next one starts, and the last one until DURATION.
  const lengths = SHOTS.map(([from], at) => (SHOTS[at + 1]?.[0] ?? DURATION) - from);
  expect(Math.min(...lengths)).toBeGreaterThan(1);
  expect(Math.max(...lengths)).toBeLessThan(14);
  expect(warn).not.toHaveBeenCalled();
});

test('nobody interrupts himself', () => {
  // The slice drops the first line but its index starts at 0 again, so speech[at] is the line
  // before. Speakers are not told apart: nobody may overlap anybody.
  for (const [at, line] of speech.slice(1).entries()) expect(line.at, line.text).toBeGreaterThan(speech[at]!.end);
});
