/*
 * Lets glyphs rain down a black screen, one drop to a column. An atlas with the glyphs in each
 * shade is painted once, so that a frame copies small squares instead of setting text. `cells`
 * remembers what each place shows, and a frame redraws only places whose shade or glyph has
 * changed; the canvas must therefore keep its contents between frames.
 */
import { createSurface } from '#lib/canvas.ts';
import { between, pick } from '#lib/random.ts';
import type { Saver } from '../stage.ts';

const glyphs = [...'АБВГДЖЗИКЛМНПРСТУФЦЧШЫЭЮЯ0123456789ΔΛΞΠΣΦΨΩ<>+*='];
const shades = ['#02180a', '#043c16', '#076c28', '#0ba83e', '#22dc5c', '#7dffa4', '#e8fff0'];
/** What the rain spells now and then, from top to bottom. */
const words = ['ORVANE', '1420МГЦ', 'KELP47', 'ПРОСНИСЬ', 'СОХРАНИСЬ', 'ОВЦА', 'НЕ СПИ', '21СМ'];

/** All glyphs in all shades, drawn once. */
function buildAtlas(cell: number) {
  // The words bring letters that `glyphs` lacks, and the Set drops doubles. A space gets no place
  // in the atlas and so no index.
  const known = [...new Set([...glyphs, ...words.join('')])].filter((glyph) => glyph !== ' ');
  const { canvas, context } = createSurface(known.length * cell, shades.length * cell);
  context.font = `bold ${Math.round(cell * 0.86)}px "Courier New", "Liberation Mono", monospace`;
  context.textAlign = 'center';
  context.textBaseline = 'middle';
  shades.forEach((shade, row) => {
    context.fillStyle = shade;
    known.forEach((glyph, column) => {
      context.save();
      // Some stand mirrored: that makes letters of nobody's alphabet.
      context.translate((column + 0.5) * cell, (row + 0.5) * cell);
      // Columns 1, 4, 7 and so on are flipped about the centre of their square, to which the
      // origin has just moved; digits stay readable.
      if (column % 3 === 1 && !/\d/.test(glyph)) context.scale(-1, 1);
      context.fillText(glyph, 0, 0);
      context.restore();
    });
  });
  return { canvas, indexOf: new Map(known.map((glyph, index) => [glyph, index])) };
}

interface Drop {
  head: number;
  speed: number;
  length: number;
  word: string;
}

export const glyphrain: Saver = ({ context, width, height, random }) => {
  const cell = Math.max(5, Math.round(height / 44));
  const columns = Math.ceil(width / cell);
  const rows = Math.ceil(height / cell);
  const atlas = buildAtlas(cell);
  // Stored column by column, at `column * rows + row`. A shade of -1 is a black cell.
  const cells = Array.from({ length: columns * rows }, () => ({ glyph: 0, shade: -1 }));
  // First drops start up to 1.6 screens above the top, so the columns do not set in together;
  // later ones wait 12 rows at most.
  const newDrop = (isFirst = false): Drop => ({
    head: isFirst ? -random() * rows * 1.6 : -random() * 12,
    speed: 7 + random() * 17,
    length: between(random, 8, 30),
    word: random() < 0.06 ? pick(random, words) : '',
  });
  const drops = Array.from({ length: columns }, () => newDrop(true));
  const randomGlyph = () => atlas.indexOf.get(pick(random, glyphs)) ?? 0;
  context.fillStyle = '#000';
  context.fillRect(0, 0, width, height);

  const draw = (column: number, row: number) => {
    const { glyph, shade } = cells[column * rows + row]!;
    const [x, y] = [column * cell, row * cell];
    // Wipes the old glyph with the black that the frame function has set as fill; a shade of -1
    // needs nothing more.
    context.fillRect(x, y, cell, cell);
    if (shade >= 0) context.drawImage(atlas.canvas, glyph * cell, shade * cell, cell, cell, x, y, cell, cell);
  };

  return (seconds) => {
    context.fillStyle = '#000';
    drops.forEach((drop, column) => {
      const before = Math.floor(drop.head);
      drop.head += drop.speed * Math.min(seconds, 0.1);
      const head = Math.floor(drop.head);
      // Goes through each row the head has passed since the last frame, as a fast drop can pass
      // more than one.
      for (let row = Math.max(0, before + 1); row <= Math.min(head, rows - 1); row++) {
        // Words begin at row 4. Before, after and at a space the lookup finds nothing, and a
        // random glyph steps in.
        const letter = drop.word.charAt(row - 4);
        cells[column * rows + row]!.glyph = atlas.indexOf.get(letter) ?? randomGlyph();
      }
      // A drop moves less than 24 * 0.1 = 2.4 rows a frame, so at most 3 whole rows leave its
      // tail. Starting 2 rows beyond the tail's end blackens them all.
      for (let row = Math.max(0, head - drop.length - 2); row <= Math.min(head, rows - 1); row++) {
        const each = cells[column * rows + row]!;
        const behind = (head - row) / drop.length;
        // The head is brightest. With a length of 10, the cell right behind it gets floor(0.9 *
        // 5.6) = 5 and the ninth gets 0.
        const shade = head === row ? 6 : behind >= 1 ? -1 : Math.floor((1 - behind) * 5.6);
        // Drops that carry a word keep their glyphs, or the word would fall apart.
        const isChanging = shade >= 0 && !drop.word && random() < 0.012;
        if (shade === each.shade && !isChanging) continue;
        each.shade = shade;
        if (isChanging) each.glyph = randomGlyph();
        draw(column, row);
      }
      if (head - drop.length > rows + 2) drops[column] = newDrop();
    });
  };
};
