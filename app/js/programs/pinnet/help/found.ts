/*
 * Turns what is on the machine at this moment into help entries, so that programs, games, sites
 * and files can be asked for by name. `thingsHere` builds the whole list anew on each call, and so
 * a game just installed or a file just saved is in the next one. The entries share one pattern:
 * stems of the name before the bar, the words of `asking` after it. As they are marked `isExact`,
 * a question such as «открой ...» can match only because its verb is among those common words.
 */
import { escape } from '#lib/escape.ts';
import { gameManager } from '#shell/catalogue.ts';
import { type FileNode, type FilePath, paths, vfs } from '#shell/files.ts';
import { nameOfItem } from '#shell/item-name.ts';
import { allPrograms } from '#shell/programs.ts';
import { siteAddress, siteHosts } from '#shell/sites/hosts.ts';
import { allSites } from '#shell/sites/registry.ts';
import { openVfsItem } from '#shell/start-menu/commands.ts';
import { inLanguage, t } from '#shell/texts.ts';
import type { HelpEntry } from './entry.ts';
import { stemsOf } from './words.ts';

/** Words with which one asks for a thing by its name. */
const asking =
  'скол стои скач купи откро откры запус включ найти найд показ прочит играт поигр тако расска =про сайт игр программ файл папк документ open start run launch show play site game program';

/** Everything that stands in the start menu. */
const programs = (): HelpEntry[] =>
  allPrograms()
    .filter(({ menu }) => menu)
    .map(({ title, menu, commands = [], open }) => {
      // Menu titles may end in dots, as in «Найти...»; these are dropped before the name is quoted
      // and split into stems.
      const name = t(title).replace(/\.+$/, '');
      // Settings and search hang directly from the start menu, the other groups lie under
      // Programs. So `settings` gives two steps, Start and the group, and `programs` gives Start
      // and Programs without naming the group twice.
      const place = menu === 'settings' || menu === 'find' ? [] : [t('startmenu.programs')];
      const road = [t('taskbar.start'), ...place, ...(menu === 'programs' ? [] : [t(`startmenu.${menu}`)])];
      return {
        q: `Программа «${escape(name)}»`,
        answer: `Дорога к ней такая: ${road.map((step) => `<b>${step}</b>`).join(', ')}. Но раз уж мы тут, открою сам.`,
        words: `${stemsOf(name)} ${commands.join(' ')}|${asking}`,
        go: open,
        label: 'Открыть',
        isExact: true,
      };
    });

/**
 * Only the shown name is cut at the first dot followed by a space: "Name. Motto" is shown as
 * "Name", but the words of the motto still help to find the site.
 */
const sites = (): HelpEntry[] =>
  allSites().map(({ key, title, about, words = '' }) => ({
    q: `Сайт «${escape(title.replace(/\. .*/, ''))}»`,
    answer: `${escape(about)}<br>Адрес: <b>${siteHosts[key]}</b>.`,
    words: `${stemsOf(title)} ${stemsOf(words)}|${asking}`,
    go: `url:${siteAddress(key)}`,
    label: 'Открыть сайт',
    isExact: true,
  }));

const games = (): HelpEntry[] =>
  Object.values(gameManager.catalog)
    .filter(({ launch, isApp }) => launch && !isApp)
    .map(({ id, title, name, about, launch, price }) => {
      // Decides the text, the caption and the action together, so they agree: an installed game is
      // launched, another is shown in the store.
      const isHere = gameManager.isInstalled(id);
      // A price of 0 or none at all gives no price sentence; 19.5 is written as $19.50.
      const cost = price ? inLanguage([`Цена: $${price.toFixed(2)}.`, `Price: $${price.toFixed(2)}.`]) : '';
      return {
        q: `Игра «${escape(title ?? name ?? id)}»`,
        answer: `${escape(about ? inLanguage(about) : '')} ${isHere ? 'Она уже установлена.' : `${cost} Её можно взять в магазине Gantry.`}`,
        words: `${stemsOf(title ?? name ?? id)}|${asking}`,
        go: isHere ? launch : () => gameManager.showInGantry(id),
        label: isHere ? 'Играть' : 'Показать в магазине',
        isExact: true,
      };
    });

/**
 * Takes off one ending of two to four Latin letters, digits or underscores: `letter.txt` becomes
 * `letter`, `a.tar.gz` becomes `a.tar`.
 */
const withoutEnding = (name: string): string => name.replace(/\.\w{2,4}$/, '');

/**
 * Documents and folders of people; the system's own are of no interest to them. `place` is how one would say where the
 * folder is, `known` the words that it adds to what lies in it.
 */
function filesIn(folder: FilePath, place: readonly string[], known = ''): HelpEntry[] {
  // A folder that cannot be resolved counts as empty and adds no entries.
  const children: Record<string, FileNode> = vfs.resolvePath(folder)?.children ?? {};
  return Object.entries(children).flatMap(([key, node]) => {
    const { type, attrs, content, isShortcut } = node;
    const name = nameOfItem({ ...node, key });
    const isLink = isShortcut || /^(action|run):/.test(content ?? '');
    // Comes before the descent into folders, so a hidden folder takes everything inside it out of
    // the list too.
    if (attrs?.hidden || isLink || !['file', 'folder'].includes(type)) return [];
    const isFolder = type === 'folder';
    // Names of the folders above are carried along: a file `plan.txt` in the folder `Work` has the
    // stems of both, so it can also be asked for together with its folder.
    const words = `${known} ${stemsOf(withoutEnding(name))}`;
    const entry: HelpEntry = {
      q: `${isFolder ? 'Папка' : 'Файл'} «${escape(name)}»`,
      answer: `Нашёл! Лежит здесь: ${place.map((step) => `<b>${escape(step)}</b>`).join(', ')}.`,
      words: `${words}|${asking}`,
      // Opens by `key`, the name in the file tree; `name` is only for showing. The path is copied,
      // so the callee gets an array of its own.
      go: () => openVfsItem([...folder], key),
      label: 'Открыть',
      anim: 'search',
      isExact: true,
    };
    // The path grows by the key and the spoken place by the shown name. They must stay apart,
    // since one is resolved again and the other is read by people.
    return [entry, ...(isFolder ? filesIn([...folder, key], [...place, name], words) : [])];
  });
}

/** What is on the machine now, so that one may ask for it by its name. */
export const thingsHere = (): HelpEntry[] => [
  ...programs(),
  ...games(),
  ...sites(),
  ...filesIn(['Desktop'], ['рабочий стол']),
  ...filesIn(paths.documents, ['«Мои документы»']),
  ...filesIn(['My Computer', 'A:'], ['дискета A:']),
];
