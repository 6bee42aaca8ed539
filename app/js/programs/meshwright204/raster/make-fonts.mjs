// node app/js/programs/meshwright204/raster/make-fonts.mjs: writes font-data.ts. The large fonts are the machine's own, whose
// letters are made of pixels; the small one is drawn in small-font.txt.
import { readFileSync, writeFileSync } from 'node:fs';
import { chromium } from 'playwright-core';
import { findChromium } from '../../../../../tools/browser.mjs';

/**
 * Paths are resolved against the script's own folder, so it can be started from any working
 * directory.
 */
const here = new URL('.', import.meta.url);
const fontFile = (name) => readFileSync(new URL(`../../../../css/fonts/${name}.woff2`, here)).toString('base64');
/**
 * Turns a slot of a one-byte Cyrillic table into its Unicode character. Slots from 0xc0 move up by
 * 0x350, so 0xc0 becomes 0x410 (А) and 0xff becomes 0x44f (я). The two forms of Ё lie outside that
 * run and are named singly; other slots keep their own code.
 */
const cyrillic = (slot) => {
  if (slot === 0xa8) return 'Ё';
  if (slot === 0xb8) return 'ё';
  return slot >= 0xc0 ? String.fromCharCode(slot + 0x350) : String.fromCharCode(slot);
};
/**
 * The place in this list is the slot minus 32, and the glyph lists keep that order. Slots 127 to
 * 159 hold an empty string, which ends as an empty glyph, so that later slots do not move.
 */
const characters = Array.from({ length: 224 }, (_, at) => (at + 32 > 126 && at + 32 < 160 ? '' : cyrillic(at + 32)));

/** From a set of "x,y" (y up from the baseline) and an advance to the suite's own form of a glyph. */
function glyphText(pixels, advance) {
  // A blank such as the space has no bounds to measure, but its advance must survive.
  if (pixels.length === 0) return `${advance},0,0,0,0,`;
  const xs = pixels.map(([x]) => x);
  const ys = pixels.map(([, y]) => y);
  const [left, right, low, high] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
  const set = new Set(pixels.map(([x, y]) => `${x},${y}`));
  let bits = '';
  for (let y = high; y >= low; y--) for (let x = left; x <= right; x++) bits += set.has(`${x},${y}`) ? 1 : 0;
  // The bits run on from row to row without a break, and only the last digit is filled up with
  // zeros on the right: a 3 × 2 glyph with bits 101101 gives 1011 and 0100, so "b4".
  const digits = bits.match(/.{1,4}/g).map((four) => Number.parseInt(four.padEnd(4, '0'), 2).toString(16));
  return [advance, right - left + 1, high - low + 1, left, low, digits.join('')].join(',');
}

/**
 * Blocks in the text file are parted by an empty line and the first is skipped. A block's first
 * line names its characters; the lines below hold their drawings side by side, parted by single
 * spaces.
 */
function drawnFont() {
  const letters = new Map([[' ', [[], 3]]]);
  for (const block of readFileSync(new URL('small-font.txt', here), 'utf8').trim().split('\n\n').slice(1)) {
    const [head, ...rows] = block.split('\n');
    const cells = rows.map((row) => row.split(' '));
    head.split(' ').forEach((character, at) => {
      // The sixth row of a drawing stands on the baseline (y = 0), so a seventh would be at −1.
      // The advance is the width of the first row and one empty column.
      const pixels = cells.flatMap((row, y) => [...row[at]].flatMap((mark, x) => (mark === '#' ? [[x, 5 - y]] : [])));
      letters.set(character, [pixels, cells[0][at].length + 1]);
    });
  }
  // Pairs of a Cyrillic letter and the Latin one whose drawing it borrows. The Latin letter must
  // have been drawn, or unpacking its missing entry below would throw.
  const alike = 'АAВBЕEКKМMНHОOРPСCТTХXаaеeоoрpсcуyхx';
  for (let at = 0; at < alike.length; at += 2) letters.set(alike[at], letters.get(alike[at + 1]));
  return characters.map((character) => (letters.has(character) ? glyphText(...letters.get(character)) : ''));
}

const browser = await chromium.launch({ executablePath: findChromium(), args: ['--disable-gpu'] });
async function pixelFont(file, size) {
  const page = await browser.newPage();
  // The callback runs inside the page and cannot see this module's variables, so the font, the
  // size and the characters travel as its argument.
  const glyphs = await page.evaluate(
    async ({ data, size, characters }) => {
      const face = new FontFace('Pixels', `url(data:font/woff2;base64,${data})`);
      document.fonts.add(await face.load());
      const canvas = new OffscreenCanvas(40, 40);
      const context = canvas.getContext('2d', { willReadFrequently: true });
      context.font = `${size}px Pixels`;
      return characters.map((character) => {
        if (!character) return null;
        context.clearRect(0, 0, 40, 40);
        // The origin at (10, 25) leaves room for pixels left of the pen and below the baseline.
        // The loop takes it off again: column 10 of row 24 becomes (0, 0), the first pixel above
        // the baseline.
        context.fillText(character, 10, 25);
        const { data } = context.getImageData(0, 0, 40, 40);
        const pixels = [];
        // An alpha above 127 counts as a set pixel, which turns softened edges into hard ones.
        for (let at = 0; at < 1600; at++)
          if (data[at * 4 + 3] > 127) pixels.push([(at % 40) - 10, 24 - Math.floor(at / 40)]);
        return [pixels, Math.round(context.measureText(character).width)];
      });
    },
    { data: fontFile(file), size, characters },
  );
  await page.close();
  return glyphs.map((glyph) => (glyph ? glyphText(...glyph) : ''));
}

const fonts = {
  helv12: { ascent: 9, descent: 2, glyphs: await pixelFont('orvane-interface', 11) },
  helv8: { ascent: 6, descent: 2, glyphs: drawnFont() },
  screen12: { ascent: 10, descent: 3, glyphs: await pixelFont('orvane-fixed', 14) },
  screen15: { ascent: 12, descent: 4, glyphs: await pixelFont('orvane-screen', 16) },
};
await browser.close();
/**
 * The first replacement breaks the table at spaces, after at most 108 characters. The last glyph
 * has no space behind it and is passed over, so the second replacement indents it.
 */
const entries = Object.entries(fonts).map(
  ([name, { ascent, descent, glyphs }]) =>
    `  ${name}: {\n    ascent: ${ascent},\n    descent: ${descent},\n    // biome-ignore format: a table\n    glyphs: [\n${glyphs
      .map((glyph) => `'${glyph}',`)
      .join(' ')
      .replace(/(.{1,108}) /g, '      $1\n')
      .replace(/\n(?! )/g, '\n      ')}\n    ],\n  },\n`,
);
writeFileSync(
  new URL('font-data.ts', here),
  `// Written by make-fonts.mjs. A glyph: advance, width, height, x, y, and its pixels, four to a digit.\n` +
    `export const FONT_DATA: Record<string, { ascent: number; descent: number; glyphs: string[] }> = {\n${entries.join('')}};\n`,
);
