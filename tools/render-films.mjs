// node tools/render-films.mjs [reelvault]: films of the magazine's disc, or those of the video archive, as files in
//   app/content, packed with `ffmpeg`.
//   The machine draws these films itself; the files are for players that are given an address.
import { spawn } from 'node:child_process';
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { runnerImport } from 'vite';
import { withPage } from './pages.mjs';

const framesPerSecond = 15;
const sampleRate = 48000;
const [archive = 'playmoor'] = process.argv.slice(2);
const folder = `app/content/${archive}`;
const lists = { playmoor: '/js/shell/films/disc.ts', reelvault: '/js/sites/reelvault/clips.ts' };

const load = async (path) => (await runnerImport(new URL(`../${path}`, import.meta.url).pathname)).module;
const { songs } = await load('app/js/shell/music/songs.ts');
const { renderSong } = await load('app/js/lib/music/performance.ts');
const { writeWav } = await load('app/js/lib/wav.ts');

/** Draws one frame with its caption below; runs in the page. */
const drawFrame = ({ index, at }) => {
  const film = globalThis.films[index];
  const [small, large] = globalThis.surfaces;
  film.paint(small.getContext('2d'), at);
  const pen = large.getContext('2d');
  pen.imageSmoothingEnabled = false;
  pen.fillStyle = '#000';
  pen.fillRect(0, 0, 320, 224);
  pen.drawImage(small, 0, 0, 320, 200);
  pen.fillStyle = '#fff';
  pen.font = '11px "Orvane Interface"';
  pen.textAlign = 'center';
  pen.fillText(film.captions.findLast(([from]) => from <= at)?.[1] ?? '', 160, 216);
  return large.toDataURL('image/png').split(',')[1];
};

function pack(path, soundPath, seconds) {
  const words = [
    ['-y', '-loglevel', 'error', '-f', 'image2pipe', '-c:v', 'png', '-r', framesPerSecond, '-i', '-', '-i', soundPath],
    ['-t', seconds, '-c:v', 'libvpx-vp9', '-pix_fmt', 'yuv420p', '-crf', 40, '-b:v', 0, '-g', 45, '-row-mt', 1],
    ['-c:a', 'libopus', '-b:a', '40k', '-af', `afade=t=out:st=${seconds - 1}:d=1`, '-movflags', '+faststart', path],
  ];
  const packer = spawn('ffmpeg', words.flat().map(String), { stdio: ['pipe', 'inherit', 'inherit'] });
  const done = new Promise((resolve, reject) => {
    packer.on('error', reject);
    packer.on('close', (code) => (code === 0 ? resolve() : reject(new Error(`ffmpeg could not write ${path}`))));
  });
  return { input: packer.stdin, done };
}

const scratch = mkdtempSync(join(tmpdir(), 'orvane-films-'));
await withPage({}, async (page) => {
  await page.goto('controls.html'); // For its fonts.
  const films = await page.evaluate(
    async ([list, own]) => {
      const module = await import(list);
      const films = (module.discFilms ?? module.clips).filter(({ src }) => src.startsWith(own)); // Others are there.
      const surface = (width, height) => Object.assign(document.createElement('canvas'), { width, height });
      Object.assign(globalThis, { films, surfaces: [surface(160, 100), surface(320, 224)] });
      await document.fonts.load('11px "Orvane Interface"', 'Ж');
      return films.map(({ src, seconds, song }) => ({ src, seconds, song }));
    },
    [lists[archive], `content/${archive}/`],
  );
  mkdirSync(folder, { recursive: true });
  for (const [index, { src, seconds, song }] of films.entries()) {
    const soundPath = join(scratch, 'sound.wav');
    writeFileSync(soundPath, writeWav(renderSong(songs[song], sampleRate), sampleRate));
    const path = `app/${src}`;
    const { input, done } = pack(path, soundPath, seconds);
    for (let frame = 0; frame < seconds * framesPerSecond; frame++) {
      const picture = await page.evaluate(drawFrame, { index, at: frame / framesPerSecond });
      if (!input.write(Buffer.from(picture, 'base64'))) await new Promise((drained) => input.once('drain', drained));
    }
    input.end();
    await done;
    console.log(path);
  }
});
rmSync(scratch, { recursive: true, force: true });
