// node app/js/games/roleplaying/wastrelzp/land/make-geo.mjs: lays the land out anew and keeps it in geo.json.
import { writeFileSync } from 'node:fs';
import { rolldown } from 'rolldown';

const here = new URL('.', import.meta.url).pathname;
const bundle = await rolldown({ input: `${here}lay-out.ts` });
const { output } = await bundle.generate({ format: 'esm' });
const { layOut } = await import(`data:text/javascript,${encodeURIComponent(output[0].code)}`);
writeFileSync(`${here}geo.json`, `${JSON.stringify(layOut())}\n`);
