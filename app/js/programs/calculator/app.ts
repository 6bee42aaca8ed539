// The calculator: standard and scientific, memory, number systems, statistics, digit grouping.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { keepTicks } from '#shell/ticks.ts';
import { AppCalculator } from './calculator.ts';
import { icon } from './icon.ts';

/**
 * Builds one calculator and gives the same one to the ticks, to `window` and to the program's
 * `open`. What it holds, such as the number, the memory and the statistics, therefore outlives any
 * window that shows it.
 */
export function register(): void {
  const appCalculator = new AppCalculator();
  keepTicks(appCalculator, 'calculator', ['mode', 'grouping']);
  window.appCalculator = appCalculator;
  addIcons({ calculator: icon });
  registerProgram({
    id: 'calculator',
    title: 'calc.title',
    icon: 'calculator',
    menu: 'accessories',
    file: 'CALC.EXE',
    commands: ['calc', 'calculator'],
    open: () => appCalculator.open(),
  });
}
