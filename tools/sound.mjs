// Plays what is written down for ears, and packs it with `lame`.
import { spawnSync } from 'node:child_process';
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { runnerImport } from 'vite';

/** Files of 64 kilobits a second have no room for what lies above 15 kilohertz: why reckon it? */
export const sampleRate = 32000;
const packing = ['--quiet', '-q', '2', '-m', 'j', '--abr', '64', '--lowpass', '15'];

// Entries of films are written in two languages, and the page's texts ask for the kept one when they are loaded.
globalThis.window ??= globalThis;
globalThis.addEventListener ??= () => {};
globalThis.localStorage ??= { getItem: () => null };

/** A module of the page, run here. */
export const load = async (path) => (await runnerImport(new URL(`../${path}`, import.meta.url).pathname)).module;

/** A film's `sound.ts` exports `sound`, which the kit plays, or `renderSound`. */
export async function playSound(path) {
  const { sound, renderSound } = await load(path);
  if (!sound) return renderSound(sampleRate);
  return (await load('app/js/kits/films/soundtrack.ts')).renderFilmSound(sound, sampleRate);
}

/** A `score.ts` exports `score`. */
export async function playScore(path) {
  const { performScore } = await load('app/js/lib/music/perform-score.ts');
  return performScore((await load(path)).score, sampleRate);
}

/** Writes a file for the site, or a plain one whose name ends in `.wav`. */
export async function writeSound(sides, path, title) {
  const { writeWav } = await load('app/js/lib/wav.ts');
  const input = writeWav(sides, sampleRate);
  mkdirSync(dirname(path), { recursive: true });
  if (path.endsWith('.wav')) {
    writeFileSync(path, input);
    return;
  }
  const { status, error, stderr } = spawnSync('lame', [...packing, '--tt', title, '-', path], { input });
  if (status !== 0) throw new Error(`lame (apt install lame) could not write ${path}: ${error?.message ?? stderr}`);
}
