/*
 * Checks how the chat breaks and stands, that face textures are reused, and which face, glow and
 * head movement belong to a moment. Nothing is painted: an empty pen and renderer take the calls.
 * The face cases run the real rules of two films against one small set of tables, so a change to
 * those films can fail here too.
 */
import { expect, test } from 'vitest';
import * as gribbon from '../../gribbon/script.ts';
import * as harnik from '../../harnik/script.ts';
import * as plosket from '../../plosket/script.ts';
import * as tronk from '../../tronk/script.ts';
import { CHAT_W, type ChatEntry, drawChat, endOf, wrap } from './chat.ts';
import { build } from './set.ts';
import { type FaceTables, faceRules } from './stage.ts';

/** Writes nothing, and each letter is six units wide. */
const pen = new Proxy({} as CanvasRenderingContext2D, {
  // Any other property reads as a function that does nothing. `set` has to return true, since
  // modules are strict and a refused assignment would throw.
  get: (_, name) => (name === 'measureText' ? (text: string) => ({ width: text.length * 6 }) : () => {}),
  set: () => true,
});

// 'сова летит' is 10 letters, 60 units, and just fits, as only a wider line breaks. The long word
// measures 126 and stays whole.
test('a message breaks at its spaces, and long words are not cut', () => {
  expect(wrap(pen, 'сова летит к нему', 60, 100)).toEqual(['сова летит', 'к нему']);
  expect(wrap(pen, 'достопримечательность', 20, 30)).toEqual(['достопримечательность']);
  expect(wrap(pen, '', 20, 30)).toEqual(['']);
});

// Rows are 17 high and start at 4, so row 2 ends at 55: 400 visible units push it down by 345, and
// 10 by nothing.
test('a short chat stands at the bottom, a long one stays where it is', () => {
  const list: ChatEntry[] = Array.from({ length: 5 }, (_, at) => ['анна', '#fff', `раз ${at}`]);
  const [low, plain] = [400, 10].map((visible) => drawChat(pen, CHAT_W, 400, 2, visible, list).rows);
  expect(endOf(low![2]!)).toBe(400);
  expect(plain![0]!.y).toBe(4);
});

// `toBe` compares identity, and the renderer here makes a new object per call, so equality proves
// the reuse.
test('the same face is always the same texture', () => {
  const r = { build: () => ({}), mesh: () => ({}), texture: () => ({}) } as never;
  const { faceTex } = build(r);
  expect(faceTex('open|up|a1|0|0')).toBe(faceTex('open|up|a1|0|0'));
  expect(faceTex('open|up|a1|0|0')).not.toBe(faceTex('open|up|a2|0|0'));
});

/**
 * The spans overlap on purpose: teeth begin within the round lips and the pout within the smirk,
 * which shows who wins.
 */
const tables: FaceTables = {
  BLINKS: [3],
  EYES: [[0, 'open']],
  BROWS: [[0, 'plain']],
  ROUND_SPANS: [[5, 6]],
  TEETH_SPANS: [[5.5, 6]],
  SMIRK_SPANS: [[7, 9]],
  POUT_SPANS: [[8, 9]],
  SPEECH_SPANS: [[4, 6]],
};
const { rules: damped } = gribbon.reaction;
const { rules: plain } = harnik.reaction;

// Columns: name, rules, time, voice, yaw, and the parts of the face that matter.
test.each([
  // Outside of his lines a loud voice hardly moves the mouth.
  ['damped, loud', damped, 1, 0.7, 0, { mouth: 'a1' }],
  ['damped, less loud', damped, 1, 0.68, 0, { mouth: 'shut' }],
  ['round, whatever he says', damped, 5, 0, 0, { mouth: 'round' }],
  ['round needs a voice', plain, 5, 0.14, 0, { mouth: 'a1' }],
  ['teeth win over round lips', plain, 5.5, 0.5, 0, { mouth: 'teeth', spread: 1 }],
  ['a pout wins over a smirk', damped, 8.5, 0, 0, { mouth: 'pout' }],
  ['the lids are still open when a blink begins', plain, 3, 0, 0, { eyes: 'open' }],
  ['a blink', plain, 3.05, 0, 0, { eyes: 'shut' }],
  ['eyes stay on the screen', damped, 1, 0, 0.12, { gaze: -1 }],
  ['to the other side', damped, 1, 0, -0.1, { gaze: 1 }],
  ['only when the head turns far', plain, 1, 0, 0.3, { gaze: 0 }],
] as const)('faces: %s', (_, rules, t, voice, yaw, expected) => {
  const faceAt = faceRules(
    () => voice,
    rules === damped ? tables : ({ ...tables, SPEECH_SPANS: undefined } as FaceTables),
    rules,
  );
  expect(faceAt(t, yaw)).toMatchObject(expected);
});

test('screens glow as their films do', () => {
  expect(tronk.glow(4.8)).toBe(0);
  expect(tronk.glow(7)).toBe(1);
  expect(plosket.glow(2)).toBeCloseTo(0.2);
  expect(plosket.glow(7)).toBeCloseTo(1);
  expect(gribbon.glow(14)).toBeCloseTo(0.84);
  expect([...Array(150).keys()].every((at) => gribbon.glow(at / 10) <= 1)).toBe(true);
});

// 5.6 lies between the outbursts. Times beyond either end give the stage of that end.
test('his head shakes in both outbursts only, and the ends of a film stay still', () => {
  const { jolt } = gribbon.reaction;
  expect([3.5, 3.7, 5.6, 9.31, 14.05, 14.2].map((t) => jolt!(t) !== 0)).toEqual([
    false,
    true,
    false,
    true,
    true,
    false,
  ]);
  expect(gribbon.stage(99)).toEqual(gribbon.stage(gribbon.DURATION));
  expect(gribbon.stage(-1)).toEqual(gribbon.stage(0));
});
