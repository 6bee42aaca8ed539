// A benchmark: measures processor, memory, disk and graphics in four stages, and compares the results.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { AppBenchmoor, resultsKey } from './benchmoor.ts';
import { icon } from './icon.ts';

/**
 * Creates the one instance and announces it to the shell. Saved results are read at this point,
 * but the window module is loaded only when `open` runs.
 */
export function register(): void {
  const bench = new AppBenchmoor();
  window.appBenchmoor = bench;
  addIcons({ benchmoor: icon });
  addTexts({ 'app.benchmoor': ['Benchmoor 98', 'Benchmoor 98'] });
  // The same constant that the class writes its results under, so the two cannot drift apart.
  registerSavedKeys('benchmoor', { title: ['Результаты Benchmoor', 'Benchmoor results'], keys: [resultsKey] });
  registerProgram({
    id: 'benchmoor',
    title: 'app.benchmoor',
    purpose: ['Измеряет быстродействие', 'Measures how fast the computer is'],
    icon: 'benchmoor',
    menu: 'system-tools',
    file: 'BENCHMR.EXE',
    commands: ['benchmoor', 'benchmr'],
    open: () => bench.open(),
  });
}

/**
 * Optional, because the property exists only after `register` has run.
 */
declare global {
  interface Window {
    appBenchmoor?: AppBenchmoor;
  }
}
