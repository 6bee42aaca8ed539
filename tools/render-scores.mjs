// node tools/render-scores.mjs [FILM…]: plays the scores of films and packs them into app/content/SITE/FILM.mp3.
//   A film with a sound of its own has a `score.ts` beside its `film.ts`, which exports `score`.
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync } from 'node:fs';
import { runnerImport } from 'vite';

const sampleRate = 44100;
const wanted = process.argv.slice(2);
const load = async (path) => (await runnerImport(new URL(`../${path}`, import.meta.url).pathname)).module;
const { performScore } = await load('app/js/lib/music/perform-score.ts');
const { writeWav } = await load('app/js/lib/wav.ts');

for (const site of readdirSync('app/js/apps')) {
  const films = `app/js/apps/${site}/films`;
  for (const film of existsSync(films) ? readdirSync(films) : []) {
    if (!existsSync(`${films}/${film}/score.ts`) || (wanted.length > 0 && !wanted.includes(film))) continue;
    const { score } = await load(`${films}/${film}/score.ts`);
    const folder = `app/content/${site}`;
    const path = `${folder}/${film}.mp3`;
    mkdirSync(folder, { recursive: true });
    const input = writeWav(performScore(score, sampleRate), sampleRate);
    const words = ['--quiet', '-q', '2', '-b', '80', '--resample', '32', '--tt', score.song.title, '-', path];
    const { status, error, stderr } = spawnSync('lame', words, { input, maxBuffer: 1 << 28 });
    if (status !== 0) throw new Error(`lame could not write ${path}: ${error?.message ?? stderr}`);
    console.log(`${path}, ${score.duration} s`);
  }
}
