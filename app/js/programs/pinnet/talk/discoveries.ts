/*
 * Points the user to things worth finding on this machine, one at a time, with a button that opens
 * what was told of. Entering the discovery node drops the entries whose file is gone, takes one of
 * those told least often, marks it in the talk's seen counts and remembers it in a module
 * variable. The options are then built from that variable, so the text has to be worked out before
 * them.
 */
import { vfs } from '#shell/files.ts';
import { openVfsItem } from '#shell/start-menu/commands.ts';
import type { PinnetTalk } from '../companions/talk.ts';
import { close, type NodeTable, type TalkOption } from './nodes.ts';

/**
 * An entry has a file, an act, or neither. With neither it is a mere piece of advice, and its
 * button does nothing further.
 */
interface Discovery {
  text: string;
  label: string;
  /** A path on the disk; only what is still there is told of. */
  file?: string;
  /** Or anything else. */
  act?: () => unknown;
}

/**
 * Where the C: drive sits in the shell's tree. It takes the place of the drive letter when a path
 * is split.
 */
const drive = ['My Computer', 'C:'];

/** What one may miss on this machine. */
const discoveries: readonly Discovery[] = [
  {
    text: 'Проверка диска однажды нашла на нём потерянный кусочек и не знала, куда деть. А это половина маминого письма.',
    label: 'Прочитать',
    file: 'C:\\LOST0001.TXT',
  },
  {
    text: 'Кот ведёт дневник. Записано с его слов, за точность отвечает Катя.',
    label: 'Открыть дневник кота',
    file: 'C:\\My Documents\\Катя НЕ ТРОГАТЬ\\Дневник Байта.txt',
  },
  {
    text: 'Ночью 2 ноября модем разговаривал сам. Журнал сохранился. Я бы на вашем месте обратил внимание на паузы.',
    label: 'Открыть журнал',
    file: 'C:\\ORVANE\\NETLOG.TXT',
  },
  {
    text: 'На диске лежит настоящая ёлка. Сама на Бейсике, а мигает как живая.',
    label: 'Найти ёлку',
    file: 'C:\\My Documents\\Институт\\ЁЛКА.BAS',
  },
  {
    text: 'Один человек пять раз начинал письмо. Я знаю, чем кончилось, но лучше прочтите сами. Начните с первого.',
    label: 'Открыть папку',
    file: 'C:\\My Documents\\Письма\\Оле',
  },
  {
    text: 'Есть файл, где человек объясняет маме, как включить компьютер. По-моему, это лучшая инструкция к нашей системе.',
    label: 'Прочитать инструкцию',
    file: 'C:\\My Documents\\Мама\\КАК ВКЛЮЧИТЬ.txt',
  },
  {
    text: 'Папа переписывается с соседом шахматными ходами. Кто выигрывает, не понимают оба.',
    label: 'Посмотреть партию',
    file: 'C:\\My Documents\\Папа\\Шахматы с Борисом.txt',
  },
  {
    text: 'В системной папке лежит список советов. Первые шесть полезные, седьмой главный, восьмой на всякий случай.',
    label: 'Открыть советы',
    file: 'C:\\ORVANE\\TIPS.TXT',
  },
  {
    text: 'Если закрыть глаза на беспорядок, в «Приколах» лежит гороскоп пользователя. Скрепкам там обещают встречу.',
    label: 'Узнать судьбу',
    file: 'C:\\My Documents\\Приколы\\Гороскоп пользователя.txt',
  },
  {
    text: 'На рабочий стол можно пустить овцу. Она ходит по краям окон, падает, отряхивается и никого не торопит.',
    label: 'Пустить овцу',
    // Unlike a file, an act is not checked beforehand. The entry is told of even when the app is
    // absent, and the press then does nothing.
    act: () => window.appFleecy?.open?.(),
  },
  {
    text: 'Щёлкните по буквам «Ru» у часов, и вся система заговорит по-английски. И я тоже, с акцентом.',
    label: 'Показать часы',
    act: () => window.taskbar?.hiding?.reveal(),
  },
  {
    text: 'Если при включении во время проверки памяти нажать Del, откроется настройка BIOS. Там сине, строго и можно всё испортить. Очень рекомендую.',
    label: 'Запомню',
  },
];

/**
 * Turns a written path into the folder list and name that the shell works with. C:\ORVANE\TIPS.TXT
 * becomes My Computer, C:, ORVANE and the name TIPS.TXT, while a file in the root leaves just the
 * drive. The first part is dropped unread, so only paths on C: fit.
 */
const splitPath = (file: string) => {
  const parts = file.split('\\');
  return { folder: [...drive, ...parts.slice(1, -1)], name: parts.at(-1) ?? '' };
};

/**
 * Entries without a file always count as there. That keeps the choice in nextDiscovery from
 * running empty, even if every file has been deleted.
 */
const isThere = ({ file }: Discovery): boolean => {
  if (!file) return true;
  const { folder, name } = splitPath(file);
  return vfs.exists(folder, name);
};

/**
 * The file wins if an entry has both. The path is split just as in isThere, so what was checked is
 * what gets opened.
 */
function open({ file, act }: Discovery): void {
  if (!file) {
    act?.();
    return;
  }
  const { folder, name } = splitPath(file);
  openVfsItem(folder, name);
}

/** One it has not told of yet; when all are told, it begins again. */
function nextDiscovery(talk: PinnetTalk): Discovery {
  const there = discoveries.filter(isThere);
  // The key holds the entry's place in the full list, not in the filtered one, so a deleted file
  // does not shift the counts of the rest. Reordering the list would hand old counts to other
  // entries, so new ones belong at the end.
  const told = (discovery: Discovery) => talk.state.seen[`found:${discoveries.indexOf(discovery)}`] ?? 0;
  const least = Math.min(...there.map(told));
  // With counts 1, 1 and 0 only the third remains. Once all stand at 1, all are open again.
  const fresh = there.filter((discovery) => told(discovery) === least);
  const chosen = fresh[Math.floor(Math.random() * fresh.length)] as Discovery;
  talk.markSeen(`found:${discoveries.indexOf(chosen)}`);
  return chosen;
}

/**
 * Carries the choice from the text to the options of the same showing.
 */
let shown: Discovery | undefined;

export const discoveryNodes: NodeTable = {
  discovery: {
    text: (talk) => {
      shown = nextDiscovery(talk);
      return shown.text;
    },
    mood: '🔎',
    options: (): TalkOption[] => {
      // A copy of its own for the button: «А ещё?» replaces the shared variable, but a button
      // already made still opens the entry it was made for.
      const found = shown;
      return [
        ...(found ? [{ text: `▶ ${found.label}`, run: () => open(found) }] : []),
        { text: '• А ещё?', to: 'discovery' },
        close('Спасибо'),
      ];
    },
  },
};
