// node tools/render-music.mjs: plays the tunes that lie as files in app/content/music, and packs them with `lame`.
import { spawnSync } from 'node:child_process';
import { mkdirSync } from 'node:fs';
import { runnerImport } from 'vite';

const sampleRate = 44100;
/** File, tune, length in seconds, kilobits a second. */
const files = [
  ['Intro', 'intro', 5, 96],
  ['Tillrattle', 'tillrattle', 228, 64],
];
const folder = 'app/content/music';

const load = async (path) => (await runnerImport(new URL(`../${path}`, import.meta.url).pathname)).module;
const { songs } = await load('app/js/shell/music/songs.ts');
const { renderSong } = await load('app/js/lib/music/performance.ts');
const { writeWav } = await load('app/js/lib/wav.ts');

mkdirSync(folder, { recursive: true });
for (const [name, song, seconds, rate] of files) {
  const frames = seconds * sampleRate;
  const fade = sampleRate;
  const sides = renderSong(songs[song], sampleRate).map((side) => {
    const whole = new Float32Array(frames);
    whole.set(side.subarray(0, frames));
    for (let at = 0; at < fade; at++) whole[frames - 1 - at] *= at / fade;
    return whole;
  });
  const path = `${folder}/${name}.mp3`;
  const words = ['--quiet', '-q', '0', '-b', String(rate), '--resample', '32', '--tt', songs[song].title, '-', path];
  const { status, error, stderr } = spawnSync('lame', words, {
    input: writeWav(sides, sampleRate),
    maxBuffer: 1 << 28,
  });
  if (status !== 0) throw new Error(`lame could not write ${path}: ${error?.message ?? stderr}`);
  console.log(`${path}, ${seconds} s`);
}
