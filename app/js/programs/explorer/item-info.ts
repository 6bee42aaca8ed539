/*
 * Answers what lists, panes and menus ask about an item: its size, date, type and ending. Each
 * answer starts from what the record says and falls back on tables or on values derived from the
 * name or content, so partial records work too. Byte counts serve for sorting and sums, while the
 * text for display prefers the size as written and uses the count only when there is none. Type
 * and size texts depend on the current language and have to be asked for again after it changes.
 */
import { twoDigits } from '#lib/clock-text.ts';
import { type FileNode, vfs } from '#shell/files.ts';
import { i18n, inLanguage, type TextPair, t } from '#shell/texts.ts';
import './texts.ts';

/** An item of a folder: its record with the key under which the folder holds it. */
export type Item = FileNode & { key: string };
/** A bare file name is enough for some questions. */
export type ItemLike = Partial<Item>;

/**
 * The key wins over the name. An item with neither becomes an empty string, which matches no
 * drive.
 */
const keyOf = (item: ItemLike): string => item.key ?? item.name ?? '';
const driveBytes: Record<string, number> = { 'A:': 1457664, 'C:': 2147483648, 'D:': 681574400 };
const units: Record<string, number> = { B: 1, KB: 1024, MB: 1048576 };

/**
 * The mere presence of `children` makes a folder, even an empty one and whatever its type.
 */
export const isFolder = (item: ItemLike): boolean =>
  ['folder', 'drive', 'special', 'briefcase'].includes(item.type ?? '') || item.children !== undefined;

/** Folders and places have no size: -1. */
export function getItemSizeBytes(item: ItemLike): number {
  // Drives are known by key alone and come first; otherwise a drive with `children` would end up
  // as -1 below.
  const drive = driveBytes[keyOf(item)];
  if (drive !== undefined) return drive;
  if (['folder', 'special', 'action'].includes(item.type ?? '') || item.children) return -1;
  // Finds the first number with a unit, in any case: `1.5 MB` is 1.5 × 1048576 = 1572864. A size
  // such as `2 GB` does not match and goes on to the fallbacks.
  const [, count, unit = ''] = /(\d+(?:\.\d+)?)\s*(KB|MB|B)/i.exec(item.size ?? '') ?? [];
  if (count) return Math.round(Number(count) * (units[unit.toUpperCase()] ?? 1));
  // Counts characters, with 1024 as the least, so even empty content has a size.
  if (typeof item.content === 'string') return Math.max(1024, item.content.length);
  return item.type === 'executable' ? 65536 : 4096;
}

const russianUnits: Record<string, string> = { B: 'байт', KB: 'КБ', MB: 'МБ', GB: 'ГБ' };

/** Sizes are kept in English; Russian has units of its own and a comma. */
export function localizeSize(text: string): string {
  if (i18n.currentLang === 'en') return text;
  // `1.44 MB` becomes `1,44 МБ`: the gap is kept and the comma appears only when there is a
  // fraction. The unit is raised to capitals because the table has no other keys.
  return text.replace(/(\d+)(?:\.(\d+))?(\s*)(KB|MB|GB|B)\b/gi, (_, whole, part, gap, unit) => {
    return `${whole}${part ? `,${part}` : ''}${gap}${russianUnits[unit.toUpperCase()]}`;
  });
}

export function getItemSizeStr(item: ItemLike): string {
  return localizeSize(sizeText(item));
}

function sizeText(item: ItemLike): string {
  const key = keyOf(item);
  if (key === 'A:') return '1.44 MB';
  if (key === 'C:') return '2.00 GB';
  // The text depends on the disc, the byte count does not, so sorting by size is the same with or
  // without one.
  if (key === 'D:') return vfs.isCdRomInserted() ? '650 MB' : '';
  const bytes = getItemSizeBytes(item);
  if (bytes < 0) return '';
  // A written size is shown as it is. Otherwise kilobytes are rounded up: 5000 / 1024 is 4.88 and
  // shows as `5 KB`.
  return item.size ?? `${Math.max(1, Math.ceil(bytes / 1024))} KB`;
}

/** A date made up from the name, the same at every look. Kept as a big number: it may leave 32 bits. */
function madeUpDate(name: string): string {
  let hash = 0n;
  for (let index = 0; index < name.length; index++) {
    // Times 32 minus the hash is times 31. The product is cut to 32 bits but the difference is
    // not, so the hash itself can grow beyond them.
    const shifted = BigInt.asIntN(32, BigInt.asIntN(32, hash) * 32n);
    hash = shifted - hash + BigInt(name.charCodeAt(index));
  }
  const wrapped = Number(BigInt.asIntN(32, hash));
  // The day comes from the uncut hash, the rest from the wrapped one; swapping them would change
  // the dates of long names. The ranges are day 1 to 27, month 1 to 11, hour 8 to 21, so the date
  // exists in any month. `abc` hashes to 96354: 96354 % 27 is 18, hence day 19, and the whole is
  // `19.11.98 15:08`.
  const day = (Math.abs(Number(hash)) % 27) + 1;
  const month = (Math.abs(wrapped >> 3) % 11) + 1;
  const hour = (Math.abs(wrapped >> 6) % 14) + 8;
  const minute = Math.abs(wrapped >> 9) % 60;
  const [dd, mm, hh, min] = [day, month, hour, minute].map(twoDigits);
  return `${dd}.${mm}.98 ${hh}:${min}`;
}

export function getItemModifiedStr(item: ItemLike): string {
  if (item.date) return item.date;
  if (['drive', 'special', 'action'].includes(item.type ?? '')) return '';
  // The name goes before the key here, the other way round than in `keyOf`.
  return madeUpDate(item.name ?? item.key ?? '');
}

/**
 * Endings are in lower case with single spaces between them. An ending listed twice would take the
 * later description.
 */
const kinds: readonly [endings: string, description: TextPair][] = [
  ['txt me 1st diz nfo asc', ['Текстовый документ', 'Text Document']],
  ['log', ['Журнал', 'Log File']],
  ['ini inf cfg', ['Параметры настройки', 'Configuration Settings']],
  ['doc', ['Документ Quilldesk', 'Quilldesk Document']],
  ['rtf wri', ['Документ в формате RTF', 'Rich Text Document']],
  ['bmp', ['Точечный рисунок', 'Bitmap Image']],
  ['jpg jpeg', ['Рисунок JPEG', 'JPEG Image']],
  ['png', ['Рисунок PNG', 'PNG Image']],
  ['gif', ['Рисунок GIF', 'GIF Image']],
  ['pcx', ['Рисунок PCX', 'PCX Image']],
  ['wav', ['Звукозапись', 'Wave Sound']],
  ['mp3', ['Звук в формате MP3', 'MP3 Audio']],
  ['mid', ['Последовательность MIDI', 'MIDI Sequence']],
  ['m3u', ['Список воспроизведения', 'Playlist']],
  ['avi mov mpg', ['Видеоклип', 'Movie Clip']],
  ['zip arj rar', ['Архив', 'Archive']],
  ['cab', ['Файл CAB', 'Cabinet File']],
  ['htm html', ['Документ HTML', 'HTML Document']],
  ['url', ['Ярлык Интернета', 'Internet Shortcut']],
  ['ttf fon', ['Файл шрифта', 'Font File']],
  ['hlp', ['Файл справки', 'Help File']],
  ['exe', ['Приложение', 'Application']],
  ['com', ['Приложение DOS', 'DOS Application']],
  ['bat', ['Пакетный файл', 'Batch File']],
  ['sys vxd drv', ['Системный файл', 'System File']],
  ['dll ocx', ['Компонент приложения', 'Application Extension']],
  ['bfc', ['Портфель', 'Briefcase']],
  ['lnk', ['Ярлык', 'Shortcut']],
  ['xls', ['Электронная таблица', 'Spreadsheet']],
  ['mwb', ['Сцена Meshwright', 'Meshwright Scene']],
  ['clp', ['Содержимое буфера обмена', 'Clipboard Contents']],
  ['bas', ['Программа на Бейсике', 'BASIC Program']],
  ['pas', ['Исходный текст на Паскале', 'Pascal Source']],
  ['dat', ['Файл данных', 'Data File']],
  ['tmp', ['Временный файл', 'Temporary File']],
  ['swp', ['Файл подкачки', 'Swap File']],
  ['dmt', ['Сеанс Dialmere', 'Dialmere Session']],
];
const kindOfEnding = new Map(kinds.flatMap(([endings, text]) => endings.split(' ').map((ending) => [ending, text])));

const types: Readonly<Record<string, TextPair>> = {
  folder: ['Папка с файлами', 'File Folder'],
  special: ['Системная папка', 'System Folder'],
  shortcut: ['Ярлык', 'Shortcut'],
  briefcase: ['Портфель', 'Briefcase'],
  action: ['Элемент панели управления', 'Control Panel Item'],
  executable: ['Приложение', 'Application'],
  app: ['Приложение', 'Application'],
};
const drives: Readonly<Record<string, TextPair>> = {
  'A:': ['Диск 3,5', '3½ Inch Floppy Disk'],
  'C:': ['Локальный диск', 'Local Disk'],
  'D:': ['Компакт-диск', 'CD-ROM Disc'],
};

/**
 * A dot at the very start does not count, so `.txt` has no ending, and neither has `notes.`. The
 * case is kept; lookups have to lower it.
 */
export const endingOf = (name: string): string => {
  const dot = name.lastIndexOf('.');
  return dot > 0 ? name.slice(dot + 1) : '';
};

/** The description of an item's type, also of a bare `{ name }`. */
export function getItemTypeDesc(item: ItemLike): string {
  const key = keyOf(item);
  // `Object.hasOwn` keeps a file named like a built-in property, such as `constructor`, from being
  // found in the table.
  if (Object.hasOwn(drives, key)) return inLanguage(drives[key] as TextPair);
  if (item.type !== 'action' && (item.isShortcut || item.app === 'shortcut'))
    return inLanguage(types.shortcut as TextPair);
  // Programs are put off until after the ending, so an executable ending in `com` is called a DOS
  // application. The general word is used further down, when the ending is unknown.
  if (item.type && item.type !== 'executable' && item.type !== 'app' && Object.hasOwn(types, item.type)) {
    return inLanguage(types[item.type] as TextPair);
  }
  if (item.children) return inLanguage(types.folder as TextPair);
  const ending = endingOf(item.name ?? key);
  const known = kindOfEnding.get(ending.toLowerCase());
  if (known) return inLanguage(known as TextPair);
  if (item.type && Object.hasOwn(types, item.type)) return inLanguage(types[item.type] as TextPair);
  // An unknown ending is named in capitals; without any ending it is just a file.
  return ending ? t('explorer.fileOfType', ending.toUpperCase()) : t('explorer.file');
}

/**
 * A name without an ending gives an empty string, which is not in the map, so the answer is false.
 */
export const knowsEnding = (name: string): boolean => kindOfEnding.has(endingOf(name).toLowerCase());
