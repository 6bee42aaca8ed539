// node app/js/games/outdoors/quillon/make/music.mjs: plays both tunes and packs them with `lame`.
import { spawnSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { runnerImport } from 'vite';

const here = new URL('.', import.meta.url).pathname;
/**
 * The folder's name holds spaces, which `pathname` would leave as %20; `fileURLToPath` turns them
 * back.
 */
const folder = fileURLToPath(new URL('../../../../../content/Quillon/Background music/', import.meta.url));
/**
 * Vite compiles the TypeScript module on the way. A path that is already absolute passes through
 * `new URL` with its place unchanged.
 */
const load = async (path) => (await runnerImport(new URL(path, import.meta.url).pathname)).module;
const { tunes } = await load(`${here}tunes.ts`);
const { renderSong } = await load('../../../../lib/music/performance.ts');
const { readSong } = await load('../../../../lib/music/notation.ts');
const { writeWav } = await load('../../../../lib/wav.ts');

const sampleRate = 44100;
mkdirSync(folder, { recursive: true });
for (const [name, tune] of Object.entries(tunes)) {
  const frames = Math.round(readSong(tune).seconds * sampleRate);
  // What rings on after the last bar sounds into the first: the tune goes round.
  const sides = renderSong(tune, sampleRate).map((side) => {
    // `slice` copies the first round, while `subarray` below only looks at the rest. A tail longer
    // than a round loses what lies beyond it, as a typed array ignores writes past its end.
    const round = side.slice(0, frames);
    side.subarray(frames).forEach((value, at) => {
      round[at] += value;
    });
    return round;
  });
  // The lone dash makes lame read the WAV from its standard input.
  const words = ['--quiet', '-q', '0', '-b', '80', '--resample', '32', '--tt', tune.title, '-', `${folder}${name}.mp3`];
  const { status, error, stderr } = spawnSync('lame', words, {
    input: writeWav(sides, sampleRate),
    maxBuffer: 1 << 28,
  });
  // If lame could not be started, `stderr` is null and `error` tells why.
  if (status !== 0) throw new Error(`lame could not write ${name}: ${error?.message ?? stderr}`);
  console.log(`${name}.mp3, ${Math.round(frames / sampleRate)} s`);
}
