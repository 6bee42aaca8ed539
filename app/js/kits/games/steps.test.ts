import { expect, test } from 'vitest';
import { Between, Steps } from './steps.ts';

test.each([60, 75, 144, 30])('sixty steps a second on a display of %i pictures', (rate) => {
  for (const isWhole of [true, false]) {
    const steps = new Steps(60, { isWhole });
    let count = 0;
    for (let picture = 0; picture < rate; picture++) count += steps.due(1 / rate);
    expect(Math.abs(count - 60)).toBeLessThanOrEqual(1);
  }
});

test('things are shown between two steps, jumps are not, and all is put back even when drawing fails', () => {
  const walker = { x: 0, turn: 3 };
  const jumper = { x: 0, turn: 0 };
  const between = new Between(['x', 'turn'], { angles: ['turn'], jump: 5 });
  between.remember([walker, jumper]);
  Object.assign(walker, { x: 2, turn: -3 });
  jumper.x = 40;
  const seen: number[] = [];
  const draw = () => {
    seen.push(walker.x, Math.abs(walker.turn), jumper.x);
    throw new Error('The picture failed');
  };
  expect(() => between.show([walker, jumper], 0.5, draw)).toThrow('The picture failed');
  expect(seen.map((value) => value.toFixed(2))).toEqual(['1.00', '3.14', '40.00']);
  expect([walker, jumper]).toEqual([
    { x: 2, turn: -3 },
    { x: 40, turn: 0 },
  ]);
});
