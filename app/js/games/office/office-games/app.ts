// A disc of small games for the office: beads, bricks, chairs, gems, a snake, a hunt.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { roundPrefix, scorePrefix } from './frame/scores.ts';
import { games } from './games.ts';
import { icon, icons } from './icon.ts';

const disc = 'office_games_98';
const open = async () => (await import('./frame/launcher.ts')).appOfficeLauncher.open();

export function register(): void {
  window.appOfficeLauncher = { open }; // The whole launcher takes its place with the first opening.
  addIcons({ 'office-games': icon, ...icons });
  addTexts({ 'officeGames.title': ['Офисные игры ’98', 'Office Games ’98'] });
  registerSavedKeys(disc, {
    title: ['Офисные игры ’98', 'Office Games ’98'],
    group: 'games',
    prefixes: [scorePrefix, roundPrefix],
  });
  registerProgram({
    id: 'office_launcher',
    title: 'officeGames.title',
    icon: 'office-games',
    file: 'LAUNCHER.EXE',
    disc,
    open,
  });
  for (const { global, appId, titles, icon, file, open } of games) {
    Object.assign(window, { [global]: { open } });
    addTexts({ [`${appId}.title`]: titles });
    registerProgram({ id: appId, title: `${appId}.title`, icon, file, disc, open });
  }
}
