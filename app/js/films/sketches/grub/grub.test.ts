/*
 * Checks that script, stage and shapes of the sketch agree with one another. Most tests ask for
 * the state at a time taken from the script, so moving a moment there moves the check with it; a
 * few use a fixed time such as 100, which has to stay between the halt and the lifting of the
 * foot. The rest try single rules of line breaking, eye turning, fur and trees, without a real
 * canvas or renderer.
 */
import { expect, test } from 'vitest';
import { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { buildLimbFur, solveCat, TORSO, torsoProfile } from './cast.ts';
import { eyeFrame, lookRot } from './head.ts';
import { heroAt } from './people.ts';
import { duration, MENUS, moments, speech } from './script.ts';
import { catAt, painAt, stage, uiAt } from './stage.ts';
import { wrapLines } from './ui.ts';
import { tree } from './world.ts';

test('times outside the film are its ends', () => {
  expect(stage(-3)).toEqual(stage(0));
  expect(stage(duration + 9)).toEqual(stage(duration));
});

test('a menu that nobody has touched lights its first option, and none is there without a menu', () => {
  // The second hover of the first menu goes to option 3 at 13.5, which is where the 3 below comes
  // from.
  const { from, hover } = MENUS[0]!;
  expect(uiAt(from + 0.1)).toMatchObject({ hover: -1, gold: 0 });
  expect(uiAt(hover[1]![0])).toMatchObject({ hover: 3, gold: 3 });
  expect(uiAt(from - 0.1)).toMatchObject({ options: null, hover: -1, gold: -1 });
});

test('the right answer was there in every menu, and the cat asks for one thing only', () => {
  // Looks in the first text of each pair, the Russian one, so rewording that option there breaks
  // this test.
  for (const { options } of MENUS) expect(options.some(([text]) => text.includes('под ноги'))).toBe(true);
  expect(speech.filter(({ who }) => who === 'cat')).toHaveLength(15);
  expect(painAt(moments.halts - 0.1)).toBe(0);
  expect(painAt(100)).toBeGreaterThan(0);
  expect(painAt(moments.lifts + 0.1)).toBe(0);
});

test('the tail lies under the boot until it is lifted', () => {
  const [x, , z] = heroAt(100).m.pts.ankleR;
  // Distance over the floor only: height is left out, since the ankle is above the tail.
  const nearest = Math.min(...catAt(100).tail.map(([at]) => Math.hypot(at[0]! - x, at[2]! - z)));
  expect(nearest).toBeLessThan(0.12);
  expect(catAt(100).tail.some(([, pressed]) => pressed > 0)).toBe(true);
  expect(catAt(moments.lifts + 1).tail.some(([, pressed]) => pressed > 0)).toBe(false);
});

/**
 * Ten units for a character make widths easy to count: 80 holds the eight characters of the first
 * row's first line exactly. The asterisks must not count, or the third row would break earlier.
 */
const pen = { font: '', measureText: (text: string) => ({ width: text.length * 10 }) } as CanvasRenderingContext2D;
test.each([
  ['один два три', 80, ['один два', 'три']],
  ['неразрывнейшее', 50, ['неразрывнейшее']],
  ['сам *один два* три', 80, ['сам *один*', '*два* три']],
])('%s is broken where it is full, italics included', (text, width, lines) => {
  expect(wrapLines(pen, text, 20, width)).toEqual(lines);
});

test('an eye turns no further than it can, and never rolls up for what is behind it', () => {
  const eye = eyeFrame(1);
  expect(lookRot(eye, null, 0.5)).toEqual(M4.ident());
  // Three units behind the eye and slightly aside, given in the eye's own axes and carried into
  // the space of its frame.
  const behind = M4.point(eye, [0.01, 0, -3]);
  const ahead = M4.dir(lookRot(eye, behind, 0.5), [0, 0, 1]);
  expect(ahead[1]).toBeCloseTo(0, 2);
  // The limit is 0.5; the extra 0.001 leaves room for rounding.
  expect(Math.atan2(Math.abs(ahead[0]), ahead[2])).toBeLessThanOrEqual(0.501);
});

test('past its last row the torso keeps it, and legs without fluff have no fur', () => {
  // The first number of a row is its position along the torso, so it is cut off before comparing.
  expect(torsoProfile(1.4)).toEqual(TORSO.at(-1)!.slice(1));
  const bare = new Builder();
  buildLimbFur(bare, 0.1, 0.02, 0.01, [1, 1, 1, 0], 3, 0);
  expect(bare.vertexCount).toBe(0);
  expect(solveCat(catAt(20)).limbs).toHaveLength(2);
});

test('a place always has the same tree', () => {
  const grown = (x: number) => {
    const b = new Builder();
    tree(b, x, 1, 1, 0x448844);
    // Rounded to four places, so the trees are compared by shape and not by the last bits of their
    // numbers.
    return [...b.vertexData].map((part) => part.toFixed(4)).join();
  };
  expect(grown(2)).toBe(grown(2));
  expect(grown(2)).not.toBe(grown(3));
});
