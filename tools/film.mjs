// node tools/film.mjs FILM OUT.png [--at 12.5,40] [--every 10] [--height 288] [--columns 4]: pictures of a film.
// node tools/film.mjs FILM OUT.jpg --at 12.5 --plain: one picture without a caption, as a site shows it.
// node tools/film.mjs FILM --bench: milliseconds and draw calls of a frame, 288 and 540 lines high.
// node tools/film.mjs FILM --prove: the same time always gives the same picture, and no two of five are alike.
//   FILM is the name of a folder `app/js/films/*/FILM` with a `film.ts`, or a path to a module that exports `film`.
import { writeFileSync } from 'node:fs';
import { parseArgs } from 'node:util';
import { withPage } from './pages.mjs';
import { findRoom } from './rooms.mjs';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    at: { type: 'string' },
    every: { type: 'string' },
    height: { type: 'string', default: '288' },
    columns: { type: 'string', default: '4' },
    plain: { type: 'boolean', default: false },
    bench: { type: 'boolean', default: false },
    prove: { type: 'boolean', default: false },
  },
});
const [name, picture = 'film.png'] = positionals;

/** The module of a film by its name, as the page asks for it. */
export function findFilm(wanted) {
  if (wanted?.endsWith('.ts')) return `/${wanted.replace(/^app\//, '')}`;
  const room = findRoom(wanted, 'films');
  if (!room) throw new Error(`no film is called ${wanted}`);
  return `/${room.slice('app/'.length)}/film.ts`;
}

/** Opens a page that can load films. Its functions stand as `globalThis.cinema`. */
const inCinema = (act) =>
  withPage({}, async (page) => {
    await page.goto('controls.html'); // For its fonts.
    await page.evaluate(prepare, findFilm(name));
    return act(page);
  });

/** Runs in the page. */
async function prepare(path) {
  const { film } = await import(path);
  const { Renderer } = await import('/js/lib/gpu/renderer.ts');
  await document.fonts.ready;
  const open = (height) => {
    const canvas = document.createElement('canvas');
    canvas.height = height;
    canvas.width = Math.round((height * (film.aspect ?? 16 / 9)) / 2) * 2;
    const renderer = new Renderer(canvas);
    const begun = performance.now();
    const scene = film.create(renderer);
    scene.warm?.();
    return { canvas, renderer, scene, begun, ready: performance.now() };
  };
  const draw = ({ scene, renderer }, time) => {
    const facts = scene.render(time);
    if (facts.fade) renderer.darken(facts.fade);
    return facts;
  };
  globalThis.cinema = {
    duration: film.duration,
    sheet({ times, height, columns, isPlain, type }) {
      const cinema = open(height);
      const { width } = cinema.canvas;
      const gap = isPlain ? 0 : 14;
      const across = Math.min(columns, times.length);
      const sheet = document.createElement('canvas');
      sheet.width = across * width;
      sheet.height = Math.ceil(times.length / across) * (height + gap);
      const pen = sheet.getContext('2d');
      pen.font = '11px Arial';
      times.forEach((time, at) => {
        const facts = draw(cinema, time);
        const [x, y] = [(at % across) * width, Math.floor(at / across) * (height + gap)];
        pen.drawImage(cinema.canvas, x, y + gap);
        if (isPlain) return;
        const { scene = '', cam = '' } = Object(facts.shot);
        pen.fillStyle = '#000';
        pen.fillText(`${time.toFixed(2)}  ${scene} ${cam}  ${facts.polys} polygons`, x + 3, y + 11);
      });
      cinema.renderer.dispose();
      return sheet.toDataURL(type, 0.86).split(',')[1];
    },
    prints(times, height) {
      const cinema = open(height);
      const { gl } = cinema.renderer;
      const pixels = new Uint8Array(cinema.canvas.width * height * 4);
      const prints = times.map((time) => {
        draw(cinema, time);
        gl.readPixels(0, 0, cinema.canvas.width, height, gl.RGBA, gl.UNSIGNED_BYTE, pixels);
        let print = 0;
        for (const part of pixels) print = (Math.imul(print, 16777619) ^ part) >>> 0;
        const colours = new Set(new Uint32Array(pixels.buffer)).size;
        return [print, colours];
      });
      cinema.renderer.dispose();
      return prints;
    },
    bench(height, frames) {
      const cinema = open(height);
      const { renderer } = cinema;
      const pixel = new Uint8Array(4);
      const [script, whole, draws, polys] = [[], [], [], []];
      for (let frame = 0; frame < frames; frame++) {
        renderer.draws = 0;
        const begun = performance.now();
        const facts = draw(cinema, (film.duration * (frame + 0.5)) / frames);
        script.push(performance.now() - begun);
        renderer.gl.readPixels(0, 0, 1, 1, renderer.gl.RGBA, renderer.gl.UNSIGNED_BYTE, pixel); // Waits for the picture.
        whole.push(performance.now() - begun);
        draws.push(renderer.draws);
        polys.push(facts.polys);
      }
      renderer.dispose();
      return { width: cinema.canvas.width, start: cinema.ready - cinema.begun, script, whole, draws, polys };
    },
  };
}

const middle = (numbers) => numbers.toSorted((one, other) => one - other)[Math.floor(numbers.length / 2)];

async function bench(page) {
  for (const height of [288, 540]) {
    const { width, start, ...rows } = await page.evaluate((lines) => globalThis.cinema.bench(lines, 40), height);
    const show = (key, digits = 0) =>
      `${middle(rows[key]).toFixed(digits)} (up to ${Math.max(...rows[key]).toFixed(digits)})`;
    console.log(
      `${name} ${width}x${height}: start ${start.toFixed(0)} ms, a frame ${show('whole', 1)} ms, of it script ` +
        `${show('script', 1)} ms, ${show('draws')} draw calls, ${show('polys')} polygons`,
    );
  }
}

async function prove() {
  const duration = await inCinema((page) => page.evaluate(() => globalThis.cinema.duration));
  const times = [0.06, 0.27, 0.49, 0.71, 0.9].map((share) => share * duration);
  const print = (order) => inCinema((page) => page.evaluate((list) => globalThis.cinema.prints(list, 144), order));
  const first = await print([...times, ...times.toReversed()]);
  const again = await print(times);
  const faults = [];
  times.forEach((time, at) => {
    const [seen, colours] = first[at];
    if (seen !== first[9 - at][0]) faults.push(`${time.toFixed(2)} s differs when drawn in another order`);
    if (seen !== again[at][0]) faults.push(`${time.toFixed(2)} s differs after a reload`);
    if (colours < 20) faults.push(`${time.toFixed(2)} s is blank`);
  });
  if (new Set(first.slice(0, 5).map(([seen]) => seen)).size < 5) faults.push('two times look alike');
  console.log(faults.length ? `${name}: ${faults.join('; ')}` : `${name}: five times proved`);
  if (faults.length) process.exitCode = 1;
}

async function takeSheet(page) {
  const duration = await page.evaluate(() => globalThis.cinema.duration);
  const step = Number(values.every ?? 10);
  const times = values.at
    ? values.at.split(',').map(Number)
    : Array.from({ length: Math.ceil(duration / step) }, (_, at) => at * step);
  const data = await page.evaluate((wanted) => globalThis.cinema.sheet(wanted), {
    times,
    height: Number(values.height),
    columns: Number(values.columns),
    isPlain: values.plain,
    type: picture.endsWith('.jpg') ? 'image/jpeg' : 'image/png',
  });
  writeFileSync(picture, Buffer.from(data, 'base64'));
  console.log(`${picture} shows ${name}`);
}

if (values.prove) await prove();
else await inCinema(values.bench ? bench : takeSheet);
