import { readdirSync } from 'node:fs';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { gamePages } from '../tools/game-pages.mjs';
import { Machine } from './machine.ts';
import { countRunning } from './running.ts';

const machine = new Machine();
beforeAll(() => machine.start());
afterAll(() => machine.stop());

/** Text that can be read, or a canvas with something on it. */
const showsSomething = (): boolean => {
  const isPainted = (canvas: HTMLCanvasElement) => {
    const small = Object.assign(document.createElement('canvas'), { width: 40, height: 30 });
    const pen = small.getContext('2d')!;
    pen.drawImage(canvas, 0, 0, 40, 30);
    return new Set(new Uint32Array(pen.getImageData(0, 0, 40, 30).data.buffer)).size > 3;
  };
  const canvases = [...document.querySelectorAll('canvas')].filter(({ width, height }) => width && height);
  return document.body.innerText.trim().length > 20 || canvases.some(isPainted);
};

/** Ends the game twice, as a window and its page may do, and tells what is left. */
const endGame = (id: string) => {
  const { running, ...shown } = window as unknown as Record<string, { destroy(): void }> & {
    running(): Record<string, number>;
  };
  const game = shown[id]!;
  game.destroy();
  game.destroy();
  const { intervals, frames, sounds, workers } = running();
  return { intervals, frames, sounds, workers, elements: document.getElementById('game')!.childElementCount };
};

/** A button keeps the machine's own text colour on a dark page: the sheets' layers stand in their order. */
const buttonColour = (): string => {
  const dark = document.body.appendChild(document.createElement('p'));
  dark.style.color = 'rgb(255, 0, 0)';
  const { color } = getComputedStyle(dark.appendChild(document.createElement('button')));
  dark.remove();
  return color;
};

async function openPage(name: string, isGame: boolean): Promise<string[]> {
  const visitor = await machine.visitor();
  await visitor.addInitScript(countRunning);
  const troubles: string[] = [];
  const page = await machine.open(visitor, name, troubles);
  await page.waitForFunction(showsSomething, undefined, { polling: 'raf' });
  if (name === 'index.html' && (await page.evaluate(buttonColour)) !== 'rgb(0, 0, 0)')
    troubles.push('buttons take the colour of their page');
  if (isGame) {
    const left = await page.evaluate(endGame, name.replace('.html', ''));
    for (const [kind, count] of Object.entries(left)) if (count) troubles.push(`the game leaves ${count} ${kind}`);
  }
  await visitor.close();
  return troubles.map((trouble) => `${name}: ${trouble}`);
}

test('every built page shows something, and every game on a page of its own ends without a trace', async () => {
  const games = new Set(gamePages().map(({ name }) => name));
  const names = readdirSync('build/app').filter((name) => name.endsWith('.html'));
  expect(names).toEqual(expect.arrayContaining(['index.html', ...games]));
  const problems: string[] = [];
  const work = async () => {
    for (let name = names.pop(); name; name = names.pop()) problems.push(...(await openPage(name, games.has(name))));
  };
  await Promise.all([1, 2, 3, 4].map(work));
  expect(problems).toEqual([]);
});
