import { loadCompanions } from './companions.ts';
import { learnEnglish } from './english.ts';
import { onWindowOpened } from './hooks.ts';
import type { AppPinnet } from './pinnet.ts';

const isCovered = (): boolean => {
  const boot = document.getElementById('boot-screen');
  return document.querySelector('.bios-screen.active') !== null || (boot !== null && boot.style.display === 'flex');
};

let watches = false;
function watchWindows(): void {
  if (watches) return;
  watches = true;
  onWindowOpened((id) => window.pinnetTips?.onWindowOpened(id));
}

/** Each time the desktop comes into view, the assistant flies out of its icon and greets. */
export function startWithDesktop(pinnet: AppPinnet): void {
  let hasStarted = false;
  const start = async () => {
    hasStarted = true;
    await Promise.all([loadCompanions(), learnEnglish()]); // Or its first words would be Russian.
    window.pinnetActors?.installFiles();
    window.pinnetSystem?.watchGames?.();
    watchWindows();
    window.pinnetOptions?.adoptRegistry();
    pinnet.annoyance = pinnet.opt('annoyance') ?? pinnet.annoyance;
    const isWanted = pinnet.opt('enabled') !== false && !document.body.classList.contains('safe-mode');
    if (isWanted) pinnet.show();
    pinnet.greetOnBoot();
    if (document.body.classList.contains('boot-logged')) window.pinnetSystem?.onBootLogged?.();
  };
  window.addEventListener('desktop-shown', start);
  // Those in a hurry skip the start of the machine, and some machines start faster than their programs load.
  const whenReady = () => {
    if (!hasStarted && !isCovered()) void start();
  };
  if (document.body.classList.contains('programs-ready')) whenReady();
  else window.addEventListener('programs-ready', whenReady, { once: true });
}
