// node tools/icon-draw.mjs DRAWING.mjs app/js/programs/clock/icon.ts: writes a program's icon from a drawing made by code.
//   The drawing is a scratch file; what counts afterwards is the text art, which may be touched up by hand.
//
//   import { Grid, ball, textArt } from '…/tools/icon-draw/grid.mjs';
//   import { disc } from '…/tools/icon-draw/parts.mjs';
//   export const icon = {
//     large: disc(new Grid(32), 15.5, 15.5, 14.5).oval(18, 18, 12, 12, ball(['q', 'r', 'X'], 24, 24, 6), '0'),
//     small: textArt(`…`), // 16 × 16: drawn anew with fewer things, not shrunk.
//   };
//   export const icons = { 'clock-alarm': { large: …, small: … } }; // If the program has more than one.
//
// Then look: node tools/icon-sheet.mjs OUT.png clock
import { writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { pathToFileURL } from 'node:url';

const [drawing, target] = process.argv.slice(2);
if (!drawing || !target) {
  console.error('node tools/icon-draw.mjs DRAWING.mjs FOLDER/icon.ts');
  process.exit(2);
}
const { icon, icons } = await import(pathToFileURL(resolve(drawing)).href);

const drawn = (art) => `\`\n${art}\n\``;
const both = ({ large, small }) => `{ large: ${drawn(large)}, ${small ? `small: ${drawn(small)} ` : ''}}`;
const others = Object.entries(icons ?? {}).map(([key, art]) => `  '${key}': ${both(art)},\n`);

writeFileSync(
  target,
  `import type { IconArt } from '#shell/icons.ts';

export const icon: IconArt = ${both(icon)};
${others.length ? `\n/** The other pictures of this program, by their keys. */\nexport const icons: Record<string, IconArt> = {\n${others.join('')}};\n` : ''}`,
);
console.log(`${target} is written; npm run check -- ${target} puts its layout in order`);
