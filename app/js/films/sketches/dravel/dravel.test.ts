/*
 * Checks the timed behaviour of the act without drawing anything: it asks gazeAt and stage for
 * moments on either side of a change and compares the numbers. The times come from the script, so
 * retiming a line or a moment moves these checks along with it.
 */
import { expect, test } from 'vitest';
import { duration, moments, speech } from './script.ts';
import { gazeAt, SHOTS, stage } from './stage.ts';

test('he reads every answer from his card, until he looks up', () => {
  for (const { who, at, end } of speech.filter((line) => line.who === 'mark' && line.end < moments.wakes)) {
    const seen = Array.from({ length: 20 }, (_, index) => gazeAt(at + ((end - at) * index) / 20));
    // Down means y above 0.5. More than 8 of the 20 samples are enough, since gazeAt sends the
    // eyes into the distance between 7.5 and 10.1 even if he is still speaking.
    const down = seen.filter(([, y]) => y > 0.5);
    expect(`${who} ${down.length > 8}`).toBe('mark true');
    // Both signs of x have to occur, so a stare at one spot of the card would fail.
    expect(new Set(down.map(([x]) => Math.sign(x))).size).toBeGreaterThan(1);
  }
  expect(Math.abs(gazeAt(moments.wakes + 1)[1])).toBeLessThan(0.1);
});

test('the card shows its other side after it was turned', () => {
  expect(stage(moments.turns[0] - 0.1).card.side).toBe(1);
  expect(stage(moments.turns[1] + 0.1).card.side).toBe(-1);
  // Three seconds after the start the run is long over: 34 - 1050 gives -1016.
  expect(stage(moments.runs + 3).away).toBeLessThan(-900);
});

test('shots follow each other, and times outside are the ends', () => {
  // stage takes the last shot that has begun, which works only while the starts ascend.
  expect(SHOTS.map(({ from }) => from)).toEqual(SHOTS.map(({ from }) => from).toSorted((a, b) => a - b));
  expect(stage(-1)).toEqual(stage(0));
  expect(stage(duration + 1)).toEqual(stage(duration));
});
