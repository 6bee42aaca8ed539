import { expect, test } from 'vitest';
import { Aside, answerWith, handOver } from './aside.ts';
import { Lifetime } from './lifetime.ts';

/** Adds up in steps; also a worker's own text, so it uses nothing from outside. */
function* add(numbers: Float64Array): Generator<number, number> {
  let sum = 0;
  for (const [at, number] of numbers.entries()) {
    if (number < 0) throw new Error('below zero on purpose');
    sum += number;
    yield (at + 1) / numbers.length;
  }
  return sum;
}

const workerOf = (text: string) =>
  new Worker(URL.createObjectURL(new Blob([text], { type: 'text/javascript' })), { type: 'module' });
const lib = new URL('./aside.ts', import.meta.url).href;
const inThread = () => workerOf(`import { ${answerWith.name} } from '${lib}'; ${answerWith.name}(${add});`);

const starts: [string, number, () => Worker][] = [
  ['in another thread', 1, inThread],
  [
    'where no thread can be had',
    0,
    () => {
      throw new Error('no threads');
    },
  ],
  ['where the thread cannot begin', 0, () => workerOf('import "/nothing-there.js";')],
];
for (const [where, threads, start] of starts) {
  test(`work ${where} tells its shares and its end, and what fails is told, too`, async () => {
    const life = new Lifetime();
    const aside = new Aside({ start, alone: add }, life);
    const shares: number[] = [];
    const numbers = Float64Array.of(1, 2, 3, 4);
    const given = Float64Array.of(5);
    const answers = [
      aside.ask(numbers, (share) => shares.push(share)),
      aside.ask(threads ? handOver(given, [given.buffer]) : given),
    ];
    expect([await Promise.all(answers), shares]).toEqual([
      [10, 5],
      [0.25, 0.5, 0.75, 1],
    ]);
    expect([aside.threads, given.length]).toEqual([threads, threads ? 0 : 1]);
    await expect(aside.ask(Float64Array.of(1, -1))).rejects.toThrow('on purpose');
    life.end();
  });

  test(`nothing arrives from work ${where} after the end`, async () => {
    const [life, longer] = [new Lifetime(), new Lifetime()];
    const heard: unknown[] = [];
    const aside = new Aside({ start, alone: add }, life);
    const hear = (news: unknown) => {
      heard.push(news);
      life.end();
    };
    void aside.ask(Float64Array.of(1, 2), hear).then(hear);
    const other = new Aside({ start, alone: add }, longer);
    await expect.poll(() => heard).toEqual([0.5]);
    void aside.ask(Float64Array.of(1), hear);
    expect(await other.ask(Float64Array.of(1))).toBe(1);
    expect(heard).toEqual([0.5]);
    longer.end();
  });
}
