import { t } from '#shell/texts.ts';

export interface ReportedProgram {
  /** The app's name in its address, else the window's id, else `shell`. */
  key: string;
  /** The id of its window, or empty. */
  id: string;
  name: string;
}

const plain = (id: string) => id.replaceAll('-', '_');

/** The program that a script belongs to; without an address, the one that the user has before him. */
export function programOf(address = ''): ReportedProgram {
  const segment = /js\/apps\/([^/?#]+)/
    .exec(address)?.[1]
    ?.replace(/\.[jt]s$/, '')
    .replace(/-app$/, '');
  const windows = window.winManager?.windows ?? new Map();
  const ids = [...windows.keys()];
  const wanted = segment && plain(segment);
  const id =
    (wanted && (ids.find((each) => each === `app_${wanted}`) ?? ids.find((each) => plain(each).includes(wanted)))) ||
    (window.winManager?.activeWindowId ?? '');
  const opened = windows.get(id);
  return { key: segment ?? (id || 'shell'), id, name: opened?.title || t('bugreport.shell') };
}
