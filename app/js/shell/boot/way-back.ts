import '../backup/restore-screen.css';
import { make } from '../../lib/make.ts';
import { keepSet } from '../backup/archive.ts';
import { databaseNames, deleteDatabase, dumpDatabase } from '../backup/databases.ts';
import { newSetId, type SetData } from '../backup/set.ts';
import { ownDatabaseNames, ownKeys } from '../backup/untouched.ts';
import { storageIsSafe } from '../safe-storage.ts';
import { failuresKey } from './failed-starts.ts';

// None of the system's own texts: whatever keeps it from starting may begin with them.
const isEnglish = localStorage.getItem('orvane_language') === 'en';
const say = (russian: string, english: string) => (isEnglish ? english : russian);

/** Asks what to do when the desktop has not come up several times in a row. Settles when it shall be tried once more. */
export function offerWayBack(): Promise<void> {
  return new Promise((tryAgain) => {
    const again = make('button', '', say('Запустить как обычно', 'Start as usual'));
    const afresh = make('button', '', say('Начать с чистой системы', 'Begin with a clean system'));
    const screen = make(
      'div',
      'restore-screen',
      say(
        'Orvane несколько раз подряд не запустилась до конца.\n\nМожно начать с чистой системы. Всё, что сохранено сейчас, ляжет в архив: программа «Архивация данных» вернёт оттуда то, что вы выберете.\n\n',
        'Orvane has not started completely several times in a row.\n\nYou can begin with a clean system. All that is stored now is put into an archive: the Backup program brings back from there whatever you choose.\n\n',
      ),
      again,
      ' ',
      afresh,
    );
    again.onclick = () => {
      screen.remove();
      tryAgain();
    };
    afresh.onclick = async () => {
      again.disabled = afresh.disabled = true;
      try {
        await archiveAll();
        location.reload();
      } catch (error) {
        console.error('What is stored could not be put into an archive', error);
        afresh.replaceWith(say('На диске нет места для архива.', 'There is no room on the disk for the archive.'));
        again.disabled = false;
      }
    };
    document.body.append(screen);
    again.focus();
  });
}

/** Nothing is removed before its copy is safe. Whose it is, is worked out when the programs are there to say so. */
async function archiveAll(): Promise<void> {
  const ls = Object.fromEntries(Object.entries(localStorage).filter(([key]) => !ownKeys.includes(key)));
  const data: SetData = { ls, idb: {} };
  for (const name of await databaseNames()) {
    if (ownDatabaseNames.includes(name)) continue;
    const dump = await dumpDatabase(name).catch((error) => void console.error(`${name} stays as it is`, error));
    if (dump) data.idb[name] = dump;
  }
  const created = new Date().toISOString();
  const size = JSON.stringify(data).length;
  const label = say('До чистой системы', 'Before the clean system');
  await keepSet({ id: newSetId(), label, created, components: [], sizes: {}, size }, data);
  for (const key of Object.keys(ls)) if (key !== 'orvane_language') localStorage.removeItem(key);
  localStorage.removeItem(failuresKey);
  await storageIsSafe();
  for (const name of Object.keys(data.idb)) await deleteDatabase(name);
}
