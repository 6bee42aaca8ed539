// node tools/render-sheep.mjs [OUT.png [MOTION...]]: draws the sheep of the desktop into app/content/fleecy/sprites.png.
//   Given another file, it draws these motions there, enlarged, to look at.
import { mkdirSync, writeFileSync } from 'node:fs';
import { crc32, deflateSync } from 'node:zlib';
import { runnerImport } from 'vite';
import { Grid } from './icon-draw/grid.mjs';
import { motions } from './sheep/motions.mjs';
import { colours } from './sheep/parts.mjs';
import { size } from './sheep/sheep.mjs';

const [target = 'app/content/fleecy/sprites.png', ...chosen] = process.argv.slice(2);
const columns = 16;

const { firstTile } = (await runnerImport(new URL('../app/js/games/pets/fleecy/tiles.ts', import.meta.url).pathname))
  .module;

let count = 0;
const tiles = [];
for (const [name, frames] of Object.entries(motions)) {
  if (!chosen.length || chosen.includes(name)) tiles.push(...frames);
  if (firstTile[name] !== count) console.log(`tiles.ts must say that ${name} begins at ${count}`);
  count += frames.length;
}
const sheet = new Grid(columns * size, Math.ceil(tiles.length / columns) * size);
tiles.forEach((tile, index) => {
  sheet.put(tile, (index % columns) * size, Math.floor(index / columns) * size);
});

mkdirSync('app/content/fleecy', { recursive: true });
writeFileSync(target, chosen.length ? picture(sheet, 3, '#50988c') : picture(sheet));

/** A picture with a colour table, its first colour clear unless another one is given. */
function picture(grid, scale = 1, clear = undefined) {
  const letters = Object.keys(colours);
  const rgb = (colour) => [1, 3, 5].map((at) => Number.parseInt(colour.slice(at, at + 2), 16));
  const [width, height] = [grid.width * scale, grid.height * scale];
  const rows = Buffer.alloc((width + 1) * height);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      rows[y * (width + 1) + x + 1] = letters.indexOf(grid.at(Math.floor(x / scale), Math.floor(y / scale))) + 1;
    }
  }
  const head = Buffer.alloc(13);
  head.writeUInt32BE(width, 0);
  head.writeUInt32BE(height, 4);
  head.set([8, 3, 0, 0, 0], 8);
  const table = [clear ?? '#000000', ...Object.values(colours)].flatMap(rgb);
  return Buffer.concat([
    Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]),
    part('IHDR', head),
    part('PLTE', Buffer.from(table)),
    ...(clear ? [] : [part('tRNS', Buffer.from([0]))]),
    part('IDAT', deflateSync(rows, { level: 9 })),
    part('IEND', Buffer.alloc(0)),
  ]);
}

function part(name, content) {
  const body = Buffer.concat([Buffer.from(name), content]);
  const whole = Buffer.alloc(body.length + 8);
  whole.writeUInt32BE(content.length, 0);
  body.copy(whole, 4);
  whole.writeUInt32BE(crc32(body), body.length + 4);
  return whole;
}
