import './shell/bugreport/watch-errors.ts'; // First, so that it sees what fails while the rest loads.
import '../css/base.css';
import '../css/controls.css';
import { finishJob, isJobWaiting } from './shell/backup/at-start.ts';

const whole = finishJob(); // Nothing may read what is stored before a restore has come to its end.
if (isJobWaiting()) await whole;

/** `/?start=desktop` goes straight to the usable desktop: for tests, for measuring and for those in a hurry. */
const toDesktop = new URLSearchParams(location.search).get('start') === 'desktop';
if (toDesktop) document.getElementById('bios-post-screen')?.classList.remove('active');
else {
  const { powerOn } = await import('./shell/power-on.ts');
  powerOn();
  await painted(); // Or the desktop's scripts would keep the self-test from the screen.
}

await whole;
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
