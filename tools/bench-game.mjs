// node tools/bench-game.mjs GAME [--do "SCRIPT"] [--seconds 5] [--size 800x576]: prints a game's frame times.
//   The game runs on its own page. SCRIPT is JavaScript in it, with `await pause(ms)`, and leads past the menu.
import { parseArgs } from 'node:util';
import { runScript, withGame } from './game-page.mjs';
import { withOwnPage } from './pages.mjs';

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    do: { type: 'string' },
    seconds: { type: 'string', default: '5' },
    size: { type: 'string', default: '800x576' },
  },
});
const [game] = positionals;
if (!game) {
  console.error('node tools/bench-game.mjs GAME [--do "SCRIPT"] [--seconds 5] [--size 800x576]');
  process.exit(2);
}
const [width, height] = values.size.split('x').map(Number);

/** Notes how long the game's own work for each frame takes, and when frames come. */
function watchFrames() {
  const times = { work: [], gaps: [] };
  globalThis.frameTimes = times;
  const ask = globalThis.requestAnimationFrame.bind(globalThis);
  let frame = 0;
  let work = 0;
  globalThis.requestAnimationFrame = (draw) =>
    ask((now) => {
      if (now !== frame) {
        if (frame) {
          times.work.push(work);
          times.gaps.push(now - frame);
        }
        frame = now;
        work = 0;
      }
      const begun = performance.now();
      draw(now);
      work += performance.now() - begun;
    });
}

await withGame(game, { width, height, prepare: watchFrames, open: withOwnPage }, async (page) => {
  if (values.do) await runScript(page, values.do);
  await page.waitForTimeout(500);
  // While others build on the same machine, clocks run on and frames come late: the thread's own time does not.
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable', { timeDomain: 'threadTicks' });
  const ownTime = async () => {
    const { metrics } = await session.send('Performance.getMetrics');
    return 1000 * metrics.find(({ name }) => name === 'TaskDuration').value;
  };
  const begun = await ownTime();
  const { work, gaps } = await page.evaluate(async (seconds) => {
    Object.assign(globalThis.frameTimes, { work: [], gaps: [] });
    await globalThis.pause(seconds * 1000);
    return globalThis.frameTimes;
  }, Number(values.seconds));
  const show = (name, times) => {
    const sorted = times.toSorted((one, other) => one - other);
    const at = (share) => (sorted[Math.floor(share * (sorted.length - 1))] ?? Number.NaN).toFixed(2).padStart(8);
    console.log(`${name.padEnd(22)} median${at(0.5)} ms   95 of 100 under${at(0.95)} ms   longest${at(1)} ms`);
  };
  const spent = (await ownTime()) - begun;
  console.log(`${game}, ${width} × ${height}, ${work.length} frames in ${values.seconds} s`);
  console.log(`thread's own time        ${(spent / work.length).toFixed(2).padStart(8)} ms a frame`);
  show('script in a frame', work);
  show('from frame to frame', gaps);
});
