// node tools/zevvo-content.mjs [--sound] [--pictures] [FILM…]: the video site's content, made from its films.
//   Soundtracks are played by the film's `sound.ts` and packed with `lame`; pictures are taken out of the films at the
//   moments that app/js/sites/zevvo/pictures.ts names.
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { runnerImport } from 'vite';
import { withPage } from './pages.mjs';
import { nameOf, roomsOf } from './rooms.mjs';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { sound: { type: 'boolean' }, pictures: { type: 'boolean' } },
});
const everything = !values.sound && !values.pictures;
const content = 'app/content/Zevvo';
const rooms = roomsOf('films').filter(
  (room) => existsSync(`${room}/video.ts`) && (positionals.length === 0 || positionals.includes(nameOf(room))),
);
const load = async (path) => (await runnerImport(new URL(`../${path}`, import.meta.url).pathname)).module;
const put = (path, data) => {
  mkdirSync(join(content, path, '..'), { recursive: true });
  writeFileSync(join(content, path), data);
  console.log(join(content, path));
};

async function renderSounds() {
  const sampleRate = 44100;
  const { writeWav } = await load('app/js/lib/wav.ts');
  for (const room of rooms) {
    const { video } = await load(`${room}/video.ts`);
    const { renderSound } = await load(`${room}/sound.ts`);
    const input = writeWav(renderSound(sampleRate), sampleRate);
    const words = ['--quiet', '-q', '2', '-b', '80', '--resample', '32', '--tt', video.title, '-', '-'];
    const { status, error, stderr, stdout } = spawnSync('lame', words, { input, maxBuffer: 1 << 28 });
    if (status !== 0) throw new Error(`lame could not pack ${nameOf(room)}: ${error?.message ?? stderr}`);
    put(video.sound, stdout);
  }
}

/** Runs in the page: frames of a film as PNG, cut and sized. */
async function takePictures({ path, wanted }) {
  const { film } = await import(path);
  const { Renderer } = await import('/js/lib/gpu/renderer.ts');
  await document.fonts.ready;
  const canvas = document.createElement('canvas');
  canvas.height = 720;
  canvas.width = Math.round(720 * (film.aspect ?? 16 / 9));
  const renderer = new Renderer(canvas);
  const scene = film.create(renderer);
  scene.warm?.();
  const taken = wanted.map(({ at, cut: [x, y, w, h], width, height }) => {
    const facts = scene.render(at);
    if (facts.fade) renderer.darken(facts.fade);
    const picture = Object.assign(document.createElement('canvas'), { width, height });
    const pen = picture.getContext('2d');
    pen.imageSmoothingQuality = 'high';
    const unit = canvas.width;
    pen.fillRect(0, 0, width, height);
    // A part that is wider than asked for stands between black bars.
    const size = Math.min(width / w, height / h);
    pen.drawImage(
      canvas,
      x * unit,
      y * unit,
      w * unit,
      h * unit,
      (width - w * size) / 2,
      (height - h * size) / 2,
      w * size,
      h * size,
    );
    return picture.toDataURL('image/png').split(',')[1];
  });
  renderer.dispose();
  return taken;
}

async function renderPictures() {
  const { pictures } = await load('app/js/sites/zevvo/pictures.ts');
  await withPage({}, async (page) => {
    await page.goto('controls.html'); // For its fonts.
    for (const room of rooms) {
      const film = nameOf(room);
      const path = `/${room.slice('app/'.length)}/film.ts`;
      const { video } = await load(`${room}/video.ts`);
      const { aspect = 16 / 9 } = await page.evaluate(
        async (module) => ({ aspect: (await import(module)).film.aspect }),
        path,
      );
      const whole = [0, 0, 1, 1 / aspect];
      const wanted = (pictures.stills[film] ?? []).map((at, index) => ({
        name: `thumbs/${video.id}-${index + 1}.png`,
        at,
        cut: whole,
        width: 240,
        height: 180,
      }));
      for (const [user, [from, at, x, y, width]] of Object.entries(pictures.avatars)) {
        if (from === film)
          wanted.push({ name: `avatars/${user}.png`, at, cut: [x, y, width, width], width: 96, height: 96 });
      }
      for (const [user, [from, at, top]] of Object.entries(pictures.banners)) {
        if (from === film)
          wanted.push({ name: `banners/${user}.png`, at, cut: [0, top, 1, 0.16], width: 780, height: 125 });
      }
      const taken = await page.evaluate(takePictures, { path, wanted });
      for (const [index, data] of taken.entries()) put(wanted[index].name, Buffer.from(data, 'base64'));
    }
  });
}

if (everything || values.sound) await renderSounds();
if (everything || values.pictures) await renderPictures();
