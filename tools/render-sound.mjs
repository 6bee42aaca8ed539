// node tools/render-sound.mjs NAME…: plays the sound of films and of songs that are sung, and packs it into app/content.
//   A film is called like its folder, a song of a site like its file in `sung`. Without a name, all that there are.
//   A film has a `sound.ts` (see app/js/kits/films/soundtrack.ts) or a `score.ts`; its `video.ts` or `clip.ts` names the
//   file. --wav FILE.wav: unpacked, for listening and measuring. --from 12 --to 20: only that part of it.
import { spawn } from 'node:child_process';
import { existsSync, readdirSync, statSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { basename } from 'node:path';
import { fileURLToPath } from 'node:url';
import { parseArgs } from 'node:util';
import { nameOf, roomsOf } from './rooms.mjs';
import { load, playScore, playSound, sampleRate, writeSound } from './sound.mjs';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { wav: { type: 'string' }, from: { type: 'string', default: '0' }, to: { type: 'string' } },
});

/** What can be played: the file that says how it sounds, by its name. */
const scripts = new Map();
for (const room of roomsOf('films')) {
  const script = [`${room}/sound.ts`, `${room}/score.ts`].find((file) => existsSync(file));
  if (script) scripts.set(nameOf(room), script);
}
for (const room of roomsOf('sites')) {
  const songs = existsSync(`${room}/sung`) ? readdirSync(`${room}/sung`) : [];
  for (const file of songs) scripts.set(basename(file, '.ts'), `${room}/sung/${file}`);
}

/** Where the site looks for it. */
async function targetOf(name, script) {
  const room = script.slice(0, script.lastIndexOf('/'));
  if (room.endsWith('/sung')) return { path: `app/content/${room.split('/').at(-2)}/${name}.mp3`, title: name };
  const isClip = existsSync(`${room}/clip.ts`);
  const entry = isClip ? (await load(`${room}/clip.ts`)).clip : (await load(`${room}/video.ts`)).video;
  if (!entry.sound) throw new Error(`${room} does not name its \`sound\``);
  return { path: isClip ? `app/${entry.sound}` : `app/content/Zevvo/${entry.sound}`, title: entry.title };
}

async function render(name) {
  const begun = performance.now();
  const script = scripts.get(name);
  const { path, title } = values.wav ? { path: values.wav, title: name } : await targetOf(name, script);
  const whole = await (script.endsWith('/sound.ts') ? playSound(script) : playScore(script));
  const frame = (seconds) => Math.round(Number(seconds) * sampleRate);
  const sides = whole.map((side) => side.subarray(frame(values.from), values.to && frame(values.to)));
  await writeSound(sides, path, title);
  const { loudnessOf } = await load('app/js/lib/music/loudness.ts');
  const facts = [
    `${(sides[0].length / sampleRate).toFixed(1)} s`,
    `${Math.round(statSync(path).size / 1000)} kB`,
    `${loudnessOf(sides, sampleRate).toFixed(1)} LUFS`,
    `made in ${((performance.now() - begun) / 1000).toFixed(1)} s`,
  ];
  console.log(`${path}: ${facts.join(', ')}`);
}

/** Several are played side by side, each in a process of its own. */
async function renderAll(names) {
  const next = async () => {
    for (let name = names.shift(); name; name = names.shift()) {
      const player = spawn(process.execPath, [fileURLToPath(import.meta.url), name], { stdio: 'inherit' });
      if ((await new Promise((done) => player.on('close', done))) !== 0) process.exitCode = 1;
    }
  };
  await Promise.all(Array.from({ length: Math.max(1, availableParallelism() >> 1) }, next));
}

const unknown = positionals.filter((name) => !scripts.has(name));
if (unknown.length > 0) {
  console.error(`No sound is called ${unknown.join(', ')}. There are: ${[...scripts.keys()].join(' ')}`);
  process.exit(2);
}
if (positionals.length === 1) await render(positionals[0]);
else await renderAll(positionals.length > 0 ? positionals : [...scripts.keys()]);
