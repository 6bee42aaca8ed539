// node app/js/games/roleplaying/lumewayo/make/make.mjs
// Makes all models, pictures and moves anew, into app/content/lumewayo.
import { mkdirSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { crc32, deflateSync } from 'node:zlib';
import { playAside } from '../../../../../../tools/workers.mjs';

const room = dirname(dirname(fileURLToPath(import.meta.url)));
const content = resolve(room, '../../../../content/lumewayo');

const table = Uint32Array.from({ length: 256 }, (_, byte) => {
  let value = byte;
  for (let bit = 0; bit < 8; bit++) value = value & 1 ? 0xedb88320 ^ (value >>> 1) : value >>> 1;
  return value;
});
const sum = crc32 ?? ((bytes) => ~bytes.reduce((old, byte) => table[(old ^ byte) & 255] ^ (old >>> 8), -1) >>> 0);
/**
 * A PNG chunk is length, type, data and checksum. The length counts the data alone, while the
 * checksum covers type and data, so an empty IEND still has one.
 */
function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type), data]);
  const ends = Buffer.alloc(8);
  ends.writeUInt32BE(data.length, 0);
  ends.writeUInt32BE(sum(body) >>> 0, 4);
  return Buffer.concat([ends.subarray(0, 4), body, ends.subarray(4)]);
}

/** Red, green, blue and what it covers; of two ways to write a row the one with the smaller differences. */
function png({ width, height, bytes }) {
  // If every fourth byte is 255 the alpha is left out: three bytes per pixel and colour type 2 in
  // the header, otherwise four and type 6.
  const isFull = bytes.every((value, at) => at % 4 !== 3 || value === 255);
  const parts = isFull ? 3 : 4;
  const wide = width * parts;
  const rows = Buffer.alloc((wide + 1) * height);
  let above = new Uint8Array(wide);
  for (let y = 0; y < height; y++) {
    const row = new Uint8Array(wide);
    for (let at = 0; at < wide; at++) {
      const pixel = (y * width + Math.floor(at / parts)) * 4;
      // Pixels that cover nothing are written as zeros, so colours hidden in them do not spoil the
      // compression.
      row[at] = bytes[pixel + 3] ? bytes[pixel + (at % parts)] : 0;
    }
    // The typed array wraps differences at 256, as PNG filters ask: 3 minus 5 is kept as 254.
    const left = row.map((value, at) => value - (at < parts ? 0 : row[at - parts]));
    const up = row.map((value, at) => value - above[at]);
    // Counts a byte as a signed difference, so 254 weighs 2 and not 254.
    const size = (line) => line.reduce((total, value) => total + Math.min(value, 256 - value), 0);
    const isUp = size(up) < size(left);
    // Each row begins with its filter number, 1 for the left neighbour and 2 for the row above.
    rows[y * (wide + 1)] = isUp ? 2 : 1;
    rows.set(isUp ? up : left, y * (wide + 1) + 1);
    above = row;
  }
  const head = Buffer.alloc(13);
  head.writeUInt32BE(width, 0);
  head.writeUInt32BE(height, 4);
  head.set([8, isFull ? 2 : 6], 8);
  const start = Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]);
  return Buffer.concat([
    start,
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(rows, { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

const source = `import { everything } from '${room}/make/files.ts'; export const play = () => everything();`;
const { results } = await playAside(source, [0], 1);
// The old folder goes only after everything has been built, so an error while building leaves the
// last content in place.
rmSync(content, { recursive: true, force: true });
let size = 0;
for (const { path, text, bytes, picture } of results[0]) {
  const file = join(content, path);
  mkdirSync(dirname(file), { recursive: true });
  const made = text ?? bytes ?? png(picture);
  writeFileSync(file, made);
  size += made.length;
}
console.log(`${results[0].length} files, ${Math.round(size / 1024)} KB`);
