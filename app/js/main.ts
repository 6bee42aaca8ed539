import './shell/bugreport/watch-errors.ts'; // First, so that it sees what fails while the rest loads.
import '../css/base.css';
import '../css/controls.css';
import { bringIntoOrder, isJobWaiting } from './shell/backup/at-start.ts';
import { countStart, failedStarts } from './shell/boot/failed-starts.ts';

// The desktop measures its names with the machine's font, which nothing shows yet.
for (const font of ['11px "Orvane Interface"', 'bold 11px "Orvane Interface"'])
  document.fonts.load(font).catch(() => {});

const inOrder = bringIntoOrder();
if (isJobWaiting()) await inOrder; // Otherwise the self-test can begin meanwhile.

if (failedStarts() > 2) await (await import('./shell/boot/way-back.ts')).offerWayBack();

/** `/?start=desktop` goes straight to the usable desktop: for tests, for measuring and for those in a hurry. */
const toDesktop = new URLSearchParams(location.search).get('start') === 'desktop';
if (toDesktop) document.getElementById('bios-post-screen')?.classList.remove('active');
else {
  const { powerOn } = await import('./shell/power-on.ts');
  powerOn();
  await painted(); // Or the desktop's scripts would keep the self-test from the screen.
}

await inOrder;
countStart();
await import('./shell/shell.ts');
performance.mark('desktop-ready');
document.body.classList.add('desktop-ready');

const { loadPrograms } = await import('./shell/load-programs.ts');
setTimeout(loadPrograms); // The desktop is painted first.
if (toDesktop) import('./shell/power-on.ts'); // Its setup utility is there all the same.

function painted(): Promise<void> {
  return new Promise((done) => {
    requestAnimationFrame(() => setTimeout(done));
    setTimeout(done, 200); // A page in the background is not painted.
  });
}
