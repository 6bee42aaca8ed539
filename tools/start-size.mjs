// Adds up what the browser must fetch before the desktop is usable, packed as the host sends it. Pieces that need each
// other fail: a key pressed during the self-test would load them in the wrong order, and no desktop would come.
import { readFileSync } from 'node:fs';
import { brotliCompressSync } from 'node:zlib';

const limit = 150; // Kilobytes of script.
const folder = 'build/app/';
const manifest = JSON.parse(readFileSync(`${folder}.vite/manifest.json`, 'utf8'));

const chunks = new Set();
const circles = [];
function follow(key, way = []) {
  if (way.includes(key)) circles.push([...way, key].map((each) => manifest[each].file).join(' needs '));
  if (chunks.has(key)) return;
  chunks.add(key);
  for (const next of manifest[key].imports ?? []) follow(next, [...way, key]);
}
for (const key of Object.keys(manifest)) if (/(^|\/)index\.html$|shell\/(shell|power-on)\.ts$/.test(key)) follow(key);

const weigh = (file) => brotliCompressSync(readFileSync(folder + file)).length / 1000;
const rows = [...chunks].map((key) => [manifest[key].file, weigh(manifest[key].file)]).sort((a, b) => b[1] - a[1]);
const sum = rows.reduce((total, [, size]) => total + size, 0);
console.log(`the start loads ${sum.toFixed(0)} kB of script (at most ${limit})`);
const strangers = rows.filter(([file]) => file.includes('/apps/'));
for (const [file, size] of sum > limit ? rows : strangers) console.log(`  ${size.toFixed(1)} kB ${file}`);
for (const circle of circles) console.log(`  in a circle: ${circle}`);
process.exit(sum > limit || strangers.length || circles.length ? 1 : 0);
