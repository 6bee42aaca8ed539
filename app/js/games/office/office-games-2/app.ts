// The second disc of small games for the office: a lift, cables, a rally, a shooting range, stacks.
import { addIcons } from '#shell/icons.ts';
import { registerProgram } from '#shell/programs.ts';
import { registerSavedKeys } from '#shell/saved-keys.ts';
import { addTexts } from '#shell/texts.ts';
import { addGame, type GameEntry, Og2 } from './frame/og2.ts';
import { roundPrefix, scorePrefix } from './frame/scores.ts';
import { icon, icons } from './icon.ts';

const disc = 'office_games_2';
/**
 * Found at build time by path: a folder with an `entry.ts` joins the disc without a change here.
 */
const entries = import.meta.glob<GameEntry>('./*/entry.ts', { import: 'entry', eager: true });

/**
 * The launcher is loaded only when someone opens it.
 */
const open = async () => (await import('./frame/launcher.ts')).openLauncher();

export function register(): void {
  window.Og2 = Og2;
  window.appOg2Launcher = { open };
  addIcons({ 'office-games-2': icon, ...icons });
  addTexts({ 'og2.title': ['Офисные игры 2', 'Office Games 2'] });
  registerSavedKeys(disc, {
    title: ['Офисные игры 2', 'Office Games 2'],
    group: 'games',
    prefixes: [scorePrefix, roundPrefix],
  });
  registerProgram({
    id: 'og2_launcher',
    title: 'og2.title',
    icon: 'office-games-2',
    file: 'LAUNCHER.EXE',
    disc,
    open,
  });
  // All names follow from the entry's id: `archive` gives the program `og2_archive`, the text
  // `og2_archive.title` and the icon `og2-archive`, with a hyphen. The text and icon keys must
  // match those added elsewhere.
  for (const entry of Object.values(entries)) {
    const id = `og2_${entry.id}`;
    addGame(entry);
    addTexts({ [`${id}.title`]: entry.title });
    registerProgram({
      id,
      title: `${id}.title`,
      icon: `og2-${entry.id}`,
      file: entry.file,
      disc,
      // Must be the id with its `og2_` prefix, the same as the program's.
      open: () => Og2.openApp(id),
    });
  }
}
