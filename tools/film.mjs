// node tools/film.mjs FILM OUT.png [--at 12.5,40] [--every 10] [--height 288] [--columns 4]: pictures of a film.
// node tools/film.mjs FILM OUT.jpg --at 12.5 --plain: one picture without a caption, as a site shows it.
// node tools/film.mjs FILM FOLDER --strip 25 [--from 12 --to 14]: so many pictures a second, each a file of its own.
// node tools/film.mjs FILM --bench: processor time and draw calls of a frame, 288 and 540 lines high.
//   --english: as somebody sees it whose machine speaks English.
// node tools/film.mjs FILM --prove: the same time always gives the same picture, and no two of five are alike.
//   FILM is the name of a folder `app/js/films/*/FILM` with a `film.ts`, or a path to a module that exports `film`.
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { openCinema } from './cinema.mjs';
import { withOwnPage, withPage } from './pages.mjs';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    at: { type: 'string' },
    every: { type: 'string', default: '10' },
    strip: { type: 'string' },
    from: { type: 'string', default: '0' },
    to: { type: 'string' },
    height: { type: 'string', default: '288' },
    columns: { type: 'string', default: '4' },
    plain: { type: 'boolean', default: false },
    english: { type: 'boolean', default: false },
    bench: { type: 'boolean', default: false },
    prove: { type: 'boolean', default: false },
  },
});
const [name, target = 'film.png'] = positionals;
const height = Number(values.height);

const inCinema = (act) =>
  withPage({}, async (page) => {
    await openCinema(page, name, values.english ? 'en' : 'ru');
    return act(page, await page.evaluate(() => globalThis.cinema.duration));
  });

const takeSheet = async (page, sheet) =>
  Buffer.from(await page.evaluate((wanted) => globalThis.cinema.sheet(wanted), sheet), 'base64');

async function saveSheet(page, duration) {
  const step = Number(values.every);
  const times = values.at
    ? values.at.split(',').map(Number)
    : Array.from({ length: Math.ceil(duration / step) }, (_, at) => at * step);
  const type = target.endsWith('.jpg') ? 'image/jpeg' : 'image/png';
  const columns = Number(values.columns);
  writeFileSync(target, await takeSheet(page, { times, height, columns, isPlain: values.plain, type }));
  console.log(`${target} shows ${name}`);
}

async function saveStrip(page, duration) {
  const [from, to, rate] = [values.from, values.to ?? duration, values.strip].map(Number);
  const count = Math.ceil((to - from) * rate);
  mkdirSync(target, { recursive: true });
  for (let at = 0; at < count; at++) {
    const sheet = { times: [from + at / rate], height, columns: 1, isPlain: true, type: 'image/jpeg' };
    writeFileSync(join(target, `${String(at).padStart(5, '0')}.jpg`), await takeSheet(page, sheet));
  }
  console.log(`${target} has ${count} pictures of ${name}`);
}

const middle = (numbers) => numbers.toSorted((one, other) => one - other)[Math.floor(numbers.length / 2)];

/** Others may be at work on the same machine: the time of the processor does not count them. */
const bench = () =>
  withOwnPage({}, async (page, processorTime) => {
    await openCinema(page, name);
    const run = (lines, frames) =>
      page.evaluate(([high, count]) => globalThis.cinema.run(high, count), [lines, frames]);
    const frames = 40;
    for (const lines of [288, 540]) {
      await run(lines, 3);
      const begun = await processorTime();
      const { width, start, ...rows } = await run(lines, frames);
      const spent = (await processorTime()) - begun;
      const show = (key, digits = 0) =>
        `${middle(rows[key]).toFixed(digits)} (up to ${Math.max(...rows[key]).toFixed(digits)})`;
      console.log(
        `${name} ${width}x${lines}: start ${start.toFixed(0)} ms, a frame ${(spent / frames).toFixed(1)} ms of the ` +
          `processor, its script ${show('script', 1)} ms, ${show('draws')} draw calls, ${show('polys')} polygons`,
      );
    }
  });

async function prove() {
  const shares = [0.06, 0.27, 0.49, 0.71, 0.9];
  const print = (order) =>
    inCinema((page, duration) =>
      page.evaluate(
        (times) => globalThis.cinema.prints(times, 144),
        order.map((share) => share * duration),
      ),
    );
  const first = await print([...shares, ...shares.toReversed()]);
  const again = await print(shares);
  const faults = [];
  shares.forEach((share, at) => {
    const [seen, colours] = first[at];
    const moment = `${Math.round(100 * share)}% of the film`;
    if (seen !== first[9 - at][0]) faults.push(`${moment} differs when drawn in another order`);
    if (seen !== again[at][0]) faults.push(`${moment} differs after a reload`);
    if (colours < 20) faults.push(`${moment} is blank`);
  });
  if (new Set(first.slice(0, 5).map(([seen]) => seen)).size < 5) faults.push('two times look alike');
  console.log(faults.length ? `${name}: ${faults.join('; ')}` : `${name}: five times proved`);
  if (faults.length) process.exitCode = 1;
}

if (values.bench) await bench();
else if (values.prove) await prove();
else await inCinema(values.strip ? saveStrip : saveSheet);
