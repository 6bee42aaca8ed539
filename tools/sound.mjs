// Plays music that is written down, and packs it with `lame`.
import { spawnSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { runnerImport } from 'vite';

const sampleRate = 44100;

/** A module of the page, run here. */
export const load = async (path) => (await runnerImport(new URL(`../${path}`, import.meta.url).pathname)).module;

/** A film's `sound.ts` exports `renderSound`. */
export async function playSound(path, title) {
  const { renderSound } = await load(path);
  return { title, sides: renderSound(sampleRate) };
}

/** A `score.ts` exports `score`. */
export async function playScore(path) {
  const { performScore } = await load('app/js/lib/music/perform-score.ts');
  const { score } = await load(path);
  return { title: score.song.title, sides: performScore(score, sampleRate) };
}

export async function packSound({ title, sides }, path) {
  const { writeWav } = await load('app/js/lib/wav.ts');
  mkdirSync(dirname(path), { recursive: true });
  const words = ['--quiet', '-q', '2', '-b', '80', '--resample', '32', '--tt', title, '-', path];
  const { status, error, stderr } = spawnSync('lame', words, {
    input: writeWav(sides, sampleRate),
    maxBuffer: 1 << 28,
  });
  if (status !== 0) throw new Error(`lame could not write ${path}: ${error?.message ?? stderr}`);
  console.log(`${path}, ${(sides[0].length / sampleRate).toFixed(1)} s`);
}
