// node app/js/games/roleplaying/lumeway98/make/make.mjs pictures | tag | fights
//   pictures: paints the files of app/content/lumeway98; tag: writes data/board-tag.ts; fights: counts how many are
//   fought in a second.
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { deflateSync } from 'node:zlib';
import { playAside } from '../../../../../../tools/workers.mjs';

/**
 * Goes up from the script to its folder and on to the one above, so the paths hold from whatever
 * directory the command is run.
 */
const room = dirname(dirname(fileURLToPath(import.meta.url)));
const content = resolve(room, '../../../../content/lumeway98');
const [what] = process.argv.slice(2);

/**
 * For each byte the remainder of the usual CRC-32 after eight shifts, so that crc below needs one
 * lookup a byte.
 */
const table = Uint32Array.from({ length: 256 }, (_, byte) => {
  let value = byte;
  for (let bit = 0; bit < 8; bit++) value = value & 1 ? 0xedb88320 ^ (value >>> 1) : value >>> 1;
  return value;
});
/**
 * The final shift by 0 makes the number unsigned; writeUInt32BE would throw on a negative one.
 */
const crc = (bytes) => ~bytes.reduce((sum, byte) => table[(sum ^ byte) & 255] ^ (sum >>> 8), -1) >>> 0;
/**
 * The length counts the data alone, while the checksum covers type and data. The empty IEND is
 * thus 12 bytes long with a length of 0.
 */
function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type), data]);
  const ends = Buffer.alloc(8);
  ends.writeUInt32BE(data.length, 0);
  ends.writeUInt32BE(crc(body), 4);
  return Buffer.concat([ends.subarray(0, 4), body, ends.subarray(4)]);
}

/** Red, green and blue, eight bits each; of five ways to write a row the one with the smallest differences. */
function png(width, height, pixels) {
  const wide = width * 3;
  const rows = Buffer.alloc((wide + 1) * height);
  let above = new Uint8Array(wide);
  for (let y = 0; y < height; y++) {
    const row = new Uint8Array(wide);
    for (let x = 0; x < width; x++)
      for (let part = 0; part < 3; part++) row[x * 3 + part] = pixels[(y * width + x) * 4 + part];
    const left = (at) => (at < 3 ? 0 : row[at - 3]);
    const corner = (at) => (at < 3 ? 0 : above[at - 3]);
    // Takes whichever of left, above and corner is nearest to left + above - corner. Ties go in
    // that order, and a reader of PNG does the same, so the comparisons must stay as they are.
    const paeth = (at) => {
      const [a, b, c] = [left(at), above[at], corner(at)];
      const [pa, pb, pc] = [Math.abs(b - c), Math.abs(a - c), Math.abs(a + b - 2 * c)];
      return pa <= pb && pa <= pc ? a : pb <= pc ? b : c;
    };
    // The place in this list is written before the row as its PNG filter number, so the order is
    // fixed.
    const ways = [() => 0, left, (at) => above[at], (at) => (left(at) + above[at]) >> 1, paeth];
    // The rows are byte arrays, so differences wrap: 3 - 5 becomes 254, which size counts as 2.
    const written = ways.map((guess) => row.map((value, at) => value - guess(at)));
    const size = (bytes) => bytes.reduce((sum, byte) => sum + Math.min(byte, 256 - byte), 0);
    const best = written.reduce((one, _, at) => (size(written[at]) < size(written[one]) ? at : one), 0);
    rows[y * (wide + 1)] = best;
    rows.set(written[best], y * (wide + 1) + 1);
    // The next row is guessed from the plain values, not from the differences just written.
    above = row;
  }
  const head = Buffer.alloc(13);
  head.writeUInt32BE(width, 0);
  head.writeUInt32BE(height, 4);
  // Eight bits and colour type 2, which is RGB; the three bytes left at 0 are the standard
  // compression and filtering, without interlacing.
  head.set([8, 2], 8);
  return Buffer.concat([
    Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]),
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(rows, { level: 9 })),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}

const load = async (file, names) => {
  const path = JSON.stringify(join(room, 'make', file));
  const { game } = await playAside(`export { ${names} } from ${path}; export const play = () => 0;`, [], 0);
  return game;
};

if (what === 'pictures') {
  const { pictures } = await load('pictures.ts', 'pictures');
  let [count, size] = [0, 0];
  for (const { folder, name, width, height, bytes } of pictures()) {
    const file = png(width, height, bytes);
    mkdirSync(`${content}/${folder}`, { recursive: true });
    writeFileSync(`${content}/${folder}/${name}.png`, file);
    count++;
    size += file.length;
  }
  console.log(`${count} pictures, ${Math.round(size / 1024)} KB`);
} else if (what === 'tag') {
  const { simulationTexts } = await load('tag.ts', 'simulationTexts');
  const texts = Object.entries(simulationTexts()).map(([name, text]) => `export const ${name} = '${text}';`);
  const head = '/** Written by `make/make.mjs tag`: machines that play together compare these. */';
  writeFileSync(`${room}/data/board-tag.ts`, `${head}\n${texts.join('\n')}\n`);
  console.log(texts.join('\n'));
} else if (what === 'fights') {
  const { fightAll } = await load('fights.ts', 'fightAll');
  // One round goes unmeasured, so that loading and warming up do not lower the result. The clock
  // is looked at only between whole rounds, hence the division by the time really spent.
  fightAll();
  const begun = performance.now();
  let count = 0;
  while (performance.now() - begun < 3000) count += fightAll();
  console.log(`${Math.round((count / (performance.now() - begun)) * 1000)} fights a second`);
} else {
  console.error('make.mjs pictures | tag | fights');
  process.exit(2);
}
