import { expect, test, vi } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { HulmarArt } from '../kit/art.ts';
import { GlimmetCast } from '../kit/cast.ts';
import { EYEWEAR, HATS } from '../kit/cast-hats.ts';
import { DRAW, tex } from './art.ts';
import { floor, Groups, plankFence } from './building.ts';
import { valueCards } from './cards.ts';
import { project } from './film.ts';
import { garageDuo, pins } from './garage.ts';
import { leap, moonShot, pile } from './lair.ts';
import { beamM, irisCards, pages, sitOnCrate } from './lessons.ts';
import { DURATION } from './lines.ts';
import { PILE, setKeys } from './places.ts';
import { lin } from './scene.ts';
import { CHAT, PAGES } from './script.ts';
import { buildSet } from './sets.ts';
import { CROWD, card, dustLogo, hud, zippetLoop } from './stage.ts';
import { THINGS } from './things.ts';
import { SHOTS, sceneAt } from './timeline.ts';

/**
 * Three digits allow a difference below 0.0005, which absorbs rounding in computed places.
 */
const near = (value: number, digits = 3) => expect.closeTo(value, digits);
/**
 * The extra 0.01 keeps samples off the cuts themselves. A shot of 1.2 is looked at 0.01, 0.51 and
 * 1.01 after its start.
 */
const moments = SHOTS.flatMap(([start, end]) =>
  Array.from({ length: Math.ceil((end - start) / 0.5) }, (_, at) => start + 0.01 + at * 0.5),
);

test('the timeline has no gap, and all that it shows is there', () => {
  // Each start must equal the end before it exactly, so times have to be written or computed alike
  // on both sides of a cut.
  expect(SHOTS.map(([start]) => start)).toEqual([0, ...SHOTS.slice(0, -1).map(([, end]) => end)]);
  expect(SHOTS.at(-1)![1]).toBe(DURATION);
  const { GUNS, PROPS } = GlimmetCast;
  const unknown = new Set<string>();
  // A missing key is fine, an unlisted one is noted. The set keeps each name once, however many
  // moments show it.
  const ask = (kind: string, key: string | undefined, ...tables: object[]) => {
    if (key && !tables.some((table) => Object.hasOwn(table, key))) unknown.add(`${kind} ${key}`);
  };
  for (const t of moments) {
    const { actors = [], props = [], things = [], cards = [] } = sceneAt(t);
    for (const { hat, eyewear, gun, itemR } of actors) {
      // The small extra table lets the word 'none' through as a choice of no hat.
      ask('hat', hat, HATS, { none: 0 });
      ask('eyewear', eyewear, EYEWEAR, { none: 0 });
      ask('gun', gun, GUNS);
      // Whatever is held in the right hand, a soda cup or a wrench included, is looked up among
      // GUNS.
      ask('item', itemR, GUNS);
    }
    for (const { kind, tex: label } of props) {
      // Accepts the same two tables that drawProps draws from, where an unknown kind would vanish
      // silently.
      ask('prop', kind, PROPS, GUNS);
      ask('label', label, DRAW);
    }
    for (const { thing } of things) ask('thing', thing, THINGS);
    for (const { tex: picture } of cards) ask('card', picture, DRAW, HulmarArt.DRAW);
  }
  // The builder gets an empty mesh each time, because the names of the surfaces are all that is
  // wanted here.
  const surfaces = setKeys.flatMap((set) => buildSet({ mesh: () => ({}) as never }, set, new Groups()));
  for (const { tex: surface } of surfaces) ask('surface', surface ?? undefined, DRAW);
  expect([...unknown]).toEqual([]);
});

test('nobody who stands has his feet in the floor', () => {
  // Looks at those who are exactly upright, have a placed foot and keep their shadow. Leaning or
  // flying people, and those in the heap, are left out.
  const sunk = moments.flatMap((t) => {
    const { actors = [], set } = sceneAt(t);
    return actors
      .filter(({ pose, shadow }) => pose?.fLw && pose.up?.[1] === 1 && shadow !== false)
      .filter(({ cls, pose }) => {
        const { ankleL, ankleR } = GlimmetCast.solve(cls, pose!).pts;
        // The lower ankle counts. The ledge has its floor at 1.7, so the limit is higher there.
        return Math.min(ankleL[1], ankleR[1]) < (set === 'ledge' ? 1.7 : 0.04);
      })
      .map(({ cls }) => `${t.toFixed(2)} ${cls}`);
  });
  expect(sunk).toEqual([]);
});

test('tracks, runners, papers and pages keep their times', () => {
  // Before the first key and after the last the value holds; at 2, halfway between keys 1 and 3,
  // it is halfway too.
  const track = lin([
    [1, [0, 2]],
    [3, [4, 2]],
    [4, [0, 0]],
  ]);
  expect([0, 2, 3, 9].map(track)).toEqual([
    [0, 2],
    [2, 2],
    [4, 2],
    [0, 0],
  ]);
  expect([76, 79.3].map(zippetLoop)).toEqual([
    { zippet: null, corpses: [0] },
    { zippet: null, corpses: [0, 1, 2] },
  ]);
  // The comparison is strict, so a paper is not yet there at its own time.
  expect([429, 429.01, 437.61].map((t) => pins(t).length)).toEqual([0, 1, 4]);
  const [[, t0]] = PAGES;
  expect(pages(t0)).toHaveLength(1);
  // The page is almost gone after 8.6 and dropped from the list by 8.7.
  expect(pages(t0 + 8.6)[0]!.alpha).toEqual(near(0.082));
  expect(pages(t0 + 8.7)).toEqual([]);
  // With nothing to show the result is null, but an empty chat that was asked for is kept.
  expect([hud(0), hud(0, { chat: [] })]).toEqual([null, { chat: [] }]);
  // A chat line shows from its first moment up to, but not including, its last.
  const [from, to] = CHAT[0]!;
  expect([from - 0.01, from, to].map((t) => hud(t)!.chat!.length)).toEqual([0, 1, 0]);
});

test('cards and cameras count in a frame of 960 by 540', () => {
  const [iris, left, right, top, bottom] = irisCards(480, 270, 1);
  expect([iris!.x, left!.w, right!.w, top!.h, bottom!.h]).toEqual([near(38.4), near(38.4), 0, 0, near(10.8)]);
  // Fully closed, the left and right cards are 480 wide each and meet at the middle.
  expect(
    irisCards(480, 270, 0)
      .slice(1, 3)
      .map(({ w }) => w),
  ).toEqual([480, 480]);
  expect(card('logo', 2, 4, { zoomDur: 1 }).cards![0]).toMatchObject({ x: 0, y: 0, w: 960, h: 540 });
  expect([1, 1.7].map((lt) => dustLogo(lt, false).props!.length)).toEqual([0, 2]);
  expect(moonShot(0)).toMatchObject({ post: { flash: 0.5 }, cards: [{}, { w: 330, h: 330 }] });
  // Not quite an identity: the last row copies z into w. A point at z 2 therefore gets w 2 and
  // lands in the centre, and z -1 counts as behind the camera.
  const identity = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 1, 0, 0, 0, 0];
  expect([project(identity, [0, 0, 2], 960, 540), project(identity, [0, 0, -1], 960, 540)]).toEqual([[480, 270], null]);
});

test('people stand where their builders say', () => {
  expect(CROWD).toHaveLength(20);
  // At 2.4 the fall is over and the height rests at 0.5; at 0.4 he has not jumped, and any number
  // will do.
  expect([0.4, 2.4].map((lt) => leap(lt).p![1])).toEqual([expect.any(Number), near(0.5)]);
  for (const { pose } of pile(0, true))
    expect(Math.hypot(pose!.p![0]! - PILE[0], pose!.p![2]! - PILE[1])).toBeCloseTo(2.2);
  // The heap moves its limbs with time, but the places on the ground must not move.
  const places = (t: number) => pile(t, false).map(({ pose }) => [pose!.p![0], pose!.p![2]]);
  expect(places(1)).toEqual(places(7));
  expect(garageDuo(0)[0]).toMatchObject({ grips: { L: 'grip', R: 'fist' }, face: { mouth: 'grin' } });
  expect(['hulmar', 'salvik'].map((cls) => sitOnCrate(cls as 'hulmar', 0, 0, 0, 0, 'guitar', {}).team)).toEqual([
    'red',
    'tarq',
  ]);
  // Elements 4 to 6 are the second axis of the matrix. Math.abs drops the sign, also that of -0,
  // which toEqual would tell from 0.
  expect([...beamM([1, 2, 3], [0, 0, -5], 14, 1)].slice(4, 7).map(Math.abs)).toEqual([0, 0, 2]);
});

test('floors are laid in tiles, fences of planks', () => {
  const quads = (fill: (b: Builder) => void) => {
    const b = new Builder();
    fill(b);
    return b.vertexCount / 4;
  };
  // A floor of 25 by 5 takes three quads, one of 10 by 10 a single one. A fence of 0.1 is too
  // short for a plank, and one of 3 has ten planks with six faces each.
  expect([
    quads((b) => floor(b, 0, 0, 25, 5, 0, 0)),
    quads((b) => floor(b, 0, 0, 10, 10, 0, 0)),
    quads((b) => plankFence(b, 0, 0, 0.1, 0, 1)),
    quads((b) => plankFence(b, 0, 0, 3, 0, 1)) / 6,
  ]).toEqual([3, 1, 0, 10]);
});

test('pictures are painted once, and a missing one is told once', () => {
  const texture = vi.fn(() => ({}));
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const cache = new Map();
  const r = { texture } as never;
  // The second turn must be answered from the cache, for the missing picture as well: one painting
  // and one warning in total.
  for (let turn = 0; turn < 2; turn++) {
    tex(r, cache, 'brick');
    expect(tex(r, cache, 'nobody')).toBeNull();
  }
  expect([texture.mock.calls.length, warn.mock.calls.length]).toEqual([1, 1]);
  warn.mockRestore();
});

test('displays show what they are given', () => {
  const written = (display: keyof typeof valueCards, value: number) => {
    // A real pen with its text call replaced, so the words are caught in the order they are
    // written and the other strokes still work.
    const pen = new OffscreenCanvas(96, 54).getContext('2d')! as unknown as CanvasRenderingContext2D;
    const words: string[] = [];
    pen.fillText = (text) => void words.push(text);
    valueCards[display](pen, 96, 54, value);
    return words;
  };
  // Values outside the range stop at its ends: -1 reads as 0 and 31 as 30. The game timer writes
  // 61.5 as 1:01 with the hundredths, 50, apart.
  expect([-1, 31].map((value) => written('stopwatch', value))).toEqual([['0.000'], ['30.000']]);
  expect([-1, 61.5].map((value) => written('gameTimer', value))).toEqual([
    ['0:00', '00'],
    ['1:01', '50'],
  ]);
});
