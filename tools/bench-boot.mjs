// node tools/bench-boot.mjs GAME [--until "EXPRESSION"]: prints how long each stage of a game's start takes.
//   The game notes them itself as performance measures whose names begin with `start: `. EXPRESSION says in the page when
//   the start is over; without it, that is when no new stage has come for two seconds.
import { parseArgs } from 'node:util';
import { withGame } from './game-page.mjs';
import { withOwnPage } from './pages.mjs';

const { values, positionals } = parseArgs({ allowPositionals: true, options: { until: { type: 'string' } } });
const [game] = positionals;
if (!game) {
  console.error('node tools/bench-boot.mjs GAME [--until "EXPRESSION"]');
  process.exit(2);
}

await withGame(game, { open: withOwnPage }, async (page) => {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const readOf = (place) =>
    place.evaluate(() =>
      performance
        .getEntriesByType('measure')
        .filter(({ name }) => name.startsWith('start: '))
        .map(({ name, duration }) => ({ name: name.slice(7), duration })),
    );
  const read = async () => (await Promise.all([page, ...page.workers()].map(readOf))).flat();
  if (values.until) await page.waitForFunction(values.until, undefined, { timeout: 120_000 });
  let stages = await read();
  for (let quiet = 0; !values.until && quiet < 4; quiet++) {
    await page.waitForTimeout(500);
    const now = await read();
    if (now.length !== stages.length || now.length === 0) quiet = -1;
    stages = now;
  }
  for (const { name, duration } of stages) console.log(`${duration.toFixed(0).padStart(6)} ms  ${name}`);
  // While others build on the same machine, clocks run on: the thread's own time does not.
  const { metrics } = await session.send('Performance.getMetrics');
  const own = 1000 * metrics.find(({ name }) => name === 'TaskDuration').value;
  const whole = stages.reduce((sum, { duration }) => sum + duration, 0);
  console.log(`${whole.toFixed(0).padStart(6)} ms  ${game} in all`);
  console.log(`${own.toFixed(0).padStart(6)} ms  the thread's own time until now`);
});
