// node tools/render-scores.mjs [NAME…]: plays scores and packs them as files into app/content.
//   A clip has a `score.ts` beside its `film.ts`, which exports `score`, and its `clip.ts` names the file. Songs without a
//   film stand in `app/js/sites/SITE/sung/NAME.ts`, export theirs and become SITE/NAME.mp3.
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync } from 'node:fs';
import { dirname } from 'node:path';
import { runnerImport } from 'vite';
import { nameOf, roomsOf } from './rooms.mjs';

const sampleRate = 44100;
const wanted = process.argv.slice(2);
const load = async (path) => (await runnerImport(new URL(`../${path}`, import.meta.url).pathname)).module;
const { performScore } = await load('app/js/lib/music/perform-score.ts');
const { writeWav } = await load('app/js/lib/wav.ts');

const isWanted = (name) => wanted.length === 0 || wanted.includes(name);

async function render(scorePath, path) {
  const { score } = await load(scorePath);
  mkdirSync(dirname(path), { recursive: true });
  const input = writeWav(performScore(score, sampleRate), sampleRate);
  const words = ['--quiet', '-q', '2', '-b', '80', '--resample', '32', '--tt', score.song.title, '-', path];
  const { status, error, stderr } = spawnSync('lame', words, { input, maxBuffer: 1 << 28 });
  if (status !== 0) throw new Error(`lame could not write ${path}: ${error?.message ?? stderr}`);
  console.log(`${path}, ${score.duration} s`);
}

for (const room of roomsOf('films')) {
  if (!isWanted(nameOf(room)) || !existsSync(`${room}/score.ts`) || !existsSync(`${room}/clip.ts`)) continue;
  const { clip } = await load(`${room}/clip.ts`);
  await render(`${room}/score.ts`, `app/${clip.sound}`);
}
for (const room of roomsOf('sites')) {
  const songs = existsSync(`${room}/sung`) ? readdirSync(`${room}/sung`).map((file) => file.replace('.ts', '')) : [];
  for (const song of songs.filter(isWanted)) {
    await render(`${room}/sung/${song}.ts`, `app/content/${nameOf(room)}/${song}.mp3`);
  }
}
