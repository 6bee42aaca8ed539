// node app/js/sites/tarnlock/make.mjs: lets everybody of Lumeway 98 fight on the bench and writes tier-data.ts.
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { withPage } from '../../../../tools/pages.mjs';

await withPage({ viewport: { width: 640, height: 480 } }, async (page) => {
  await page.goto('?start=desktop&programs=voyant,tarnlock,lumeway98');
  await page.waitForFunction(() => document.body?.matches('.programs-ready'));
  const text = await page.evaluate(async () => {
    await globalThis.appVoyant.open('tarnlock.rec');
    while (!globalThis.tarnlockSite) await new Promise((done) => setTimeout(done, 50));
    return globalThis.tarnlockSite.measure();
  });
  const { rules, scores } = JSON.parse(text);
  const inner = (table) =>
    Object.entries(table)
      .map(([id, score]) => `        ${id}: ${score},`)
      .join('\n');
  const modes = Object.entries(scores).map(
    ([mode, cones]) =>
      `    ${mode}: {\n${Object.entries(cones)
        .map(([cone, table]) => `      ${cone}: {\n${inner(table)}\n      },`)
        .join('\n')}\n    },`,
  );
  const head = `import type { Scores } from './tiers.ts';

/** Written by \`make.mjs\`, after some ten thousand fights. \`rules\` names the rules that they were fought by. */
export const TIERS: { rules: string; scores: Scores } = {
  rules: '${rules}',
  scores: {\n`;
  writeFileSync(fileURLToPath(new URL('tier-data.ts', import.meta.url)), `${head}${modes.join('\n')}\n  },\n};\n`);
  console.log(`rules ${rules}, ${Object.keys(scores.hall.std).length} heroes`);
});
process.exit(0);
