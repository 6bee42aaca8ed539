import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Snapshot } from '../tree.ts';
import { createRenderer, evaluate, MAX_CONCURRENT } from './skyglass-renderer.ts';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** Answers or fails with what the list says, one after the other. */
const tab = (...answers: unknown[]) => ({
  send: vi.fn(async () => {
    const answer = answers.length > 1 ? answers.shift() : answers[0];
    if (answer instanceof Error) throw answer;
    return answer;
  }),
});

test('a script waits until the page has a place for it', async () => {
  const busy = new Error('Cannot find CONTEXT with specified id');
  const page = tab(busy, busy, busy, busy, { result: { value: 7 } });
  const answer = evaluate(page, '7');
  await vi.advanceTimersByTimeAsync(999);
  expect(page.send).toHaveBeenCalledTimes(4);
  await vi.advanceTimersByTimeAsync(1);
  expect(await answer).toBe(7);
  const parameters = { expression: '7', returnByValue: true, awaitPromise: false };
  expect(page.send).toHaveBeenLastCalledWith('Runtime.evaluate', parameters);
});

test('it does not wait for ever, nor after other failures', async () => {
  const page = tab(new Error('no target'));
  const answer = expect(evaluate(page, '')).rejects.toThrow('no target');
  await vi.runAllTimersAsync();
  await answer;
  expect(page.send).toHaveBeenCalledTimes(13);
  const other = tab(new Error('closed'));
  await expect(evaluate(other, '')).rejects.toThrow('closed');
  expect(other.send).toHaveBeenCalledTimes(1);
  const failing = tab({ exceptionDetails: { text: 'Uncaught' } });
  await expect(evaluate(failing, '')).rejects.toThrow('Ошибка сценария отрисовки: Uncaught');
});

test('pages are drawn a few at a time and in order; then the engine may go', async () => {
  const drawn: string[] = [];
  const endings = new Map<string, (error?: Error) => void>();
  const close = vi.fn(async () => {});
  const renderer = createRenderer(
    {
      close,
      renderOnce: (url) => {
        drawn.push(url);
        return new Promise((resolve, reject) => {
          endings.set(url, (error) => (error ? reject(error) : resolve({ url } as Snapshot)));
        });
      },
    },
    1000,
  );
  const gone = new AbortController();
  const ask = (url: string, signal = new AbortController().signal) =>
    renderer.render(url, { signal, javascript: true });
  const first = Array.from({ length: MAX_CONCURRENT }, (_, index) => ask(`${index}`));
  const abandoned = ask('abandoned', gone.signal);
  const next = ask('next');
  gone.abort();
  expect(drawn).toHaveLength(MAX_CONCURRENT);

  endings.get('0')?.(new Error('torn'));
  await expect(first[0]).rejects.toThrow('torn');
  await expect(abandoned).rejects.toThrow('abort');
  await vi.advanceTimersByTimeAsync(0);
  expect(drawn.slice(MAX_CONCURRENT)).toEqual(['next']);

  for (const end of endings.values()) end();
  await next;
  await vi.advanceTimersByTimeAsync(999);
  expect(close).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect(close).toHaveBeenCalledOnce();
});
