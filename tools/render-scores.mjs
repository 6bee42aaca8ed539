// node tools/render-scores.mjs [FILM…]: plays the scores of films and packs them into app/content/SITE/FILM.mp3.
//   A film with a sound of its own has a `score.ts` beside its `film.ts`, which exports `score`; songs without a film
//   stand in `app/js/apps/SITE/sung/NAME.ts` and export theirs.
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readdirSync } from 'node:fs';
import { runnerImport } from 'vite';

const sampleRate = 44100;
const wanted = process.argv.slice(2);
const load = async (path) => (await runnerImport(new URL(`../${path}`, import.meta.url).pathname)).module;
const { performScore } = await load('app/js/lib/music/perform-score.ts');
const { writeWav } = await load('app/js/lib/wav.ts');

/** What a site has to be played: names with the files of their scores. */
function scoresOf(site) {
  const folder = `app/js/apps/${site}`;
  const list = (name) => (existsSync(`${folder}/${name}`) ? readdirSync(`${folder}/${name}`) : []);
  const films = list('films').map((film) => [film, `${folder}/films/${film}/score.ts`]);
  return [...films, ...list('sung').map((file) => [file.replace('.ts', ''), `${folder}/sung/${file}`])];
}

for (const site of readdirSync('app/js/apps')) {
  for (const [name, file] of scoresOf(site)) {
    if (!existsSync(file) || (wanted.length > 0 && !wanted.includes(name))) continue;
    const { score } = await load(file);
    const folder = `app/content/${site}`;
    const path = `${folder}/${name}.mp3`;
    mkdirSync(folder, { recursive: true });
    const input = writeWav(performScore(score, sampleRate), sampleRate);
    const words = ['--quiet', '-q', '2', '-b', '80', '--resample', '32', '--tt', score.song.title, '-', path];
    const { status, error, stderr } = spawnSync('lame', words, { input, maxBuffer: 1 << 28 });
    if (status !== 0) throw new Error(`lame could not write ${path}: ${error?.message ?? stderr}`);
    console.log(`${path}, ${score.duration} s`);
  }
}
