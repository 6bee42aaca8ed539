// The modem terminal: dialling bulletin boards, and the stations that answer.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { keepTicks } from '#shell/ticks.ts';
import { AppDialmere } from './dialmere.ts';
import { icon } from './icon.ts';

/**
 * One AppDialmere serves both ways in: `open` starts the program by itself, `openFile` starts a
 * session from a file.
 */
export function register(): void {
  const appDialmere = new AppDialmere();
  keepTicks(appDialmere, 'dialmere', ['speaker']);
  window.appDialmere = appDialmere;
  addIcons({ dialmere: icon });
  registerSavedKeys('dialmere', {
    title: ['Dialmere: память станций', 'Dialmere: what the stations remember'],
    keys: ['orvane_dialmere', 'orvane_bounds_app_dialmere'],
  });
  registerProgram({
    id: 'dialmere',
    title: 'app.dialmere',
    purpose: ['Связь с электронными досками (BBS)', 'Calls bulletin boards (BBS)'],
    icon: 'dialmere',
    menu: 'communications',
    file: 'DIALMERE.EXE',
    commands: ['dialmere'],
    open: () => appDialmere.open(),
    openFile: ({ key, node }) => {
      // The node's own stationId comes first; otherwise a line of the content is searched,
      // wherever it stands. "Station= north " gives "north" after trimming, and a file without
      // such a line passes undefined on to openSession.
      const station = node.stationId ?? /^Station=(.*)$/m.exec(node.content ?? '')?.[1]?.trim();
      return appDialmere.openSession(node.name ?? key, station);
    },
  });
}
