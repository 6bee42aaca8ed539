import '../css/base.css';
import '../css/controls.css';

/** `/?start=desktop` goes straight to the usable desktop: for tests, for measuring and for those in a hurry. */
const toDesktop = new URLSearchParams(location.search).get('start') === 'desktop';
if (toDesktop) document.getElementById('bios-post-screen')?.classList.remove('active');
else import('./shell/power-on.ts').then(({ powerOn }) => powerOn());

await import('./shell/shell.ts');
performance.mark('desktop-ready');
document.body.classList.add('desktop-ready');

const { loadPrograms } = await import('./shell/load-programs.ts');
setTimeout(loadPrograms); // The desktop is painted first.
if (toDesktop) import('./shell/power-on.ts'); // Its setup utility is there all the same.
