/*
 * Turns an article id into a block of HTML: a picture with a short caption beneath it in the
 * reader's language. A fixed table gives each id an icon name and two captions. The path runs from
 * the id to its entry, from the icon name to the markup kept in the shared `Icons`, and from there
 * into the finished block. Nothing is stored between calls, and where no picture is found the
 * answer is an empty string, so a caller can put the result into a page without a check.
 */
import { escape } from '../../lib/escape.ts';
import { Icons } from '../../shell/icons.ts';
import type { WikiLanguage } from './article.ts';

/**
 * The order matters, since entries are read by position. Both captions are plain strings, so
 * swapping them would compile and show the wrong language. The icon is a name to look up, not
 * markup; a misspelt one compiles too, and the whole figure then disappears. Articles may share an
 * icon, as `quorvex` and `mouse` do.
 */
type Figure = readonly [icon: string, russian: string, english: string];

/** The picture of an article, by its id. */
const figures: Readonly<Record<string, Figure>> = {
  orvane98: ['start-logo', 'Флаг системы. Ветер прилагается', 'The flag of the system. Wind included'],
  quorvex: ['mouse', 'Самый прибыльный товар лежит под ней', 'The best seller lies underneath'],
  pinnet: ['pinnet', 'Смотрит на вас. Да, сейчас', 'Looking at you. Yes, now'],
  defrag: ['defrag', 'Лучшие места в первом ряду', 'Front row seats are the best'],
  floppy: ['drive-floppy', 'Дискета ныряет', 'A floppy disk, diving'],
  mouse: ['mouse', 'Самец. Хвост уходит за стол', 'A male. The tail goes behind the desk'],
  modem: ['modem', 'Модем. Молчит, значит занято', 'A modem. Its silence means engaged'],
  phone: ['gif-phone', 'До модема', 'Before the modem'],
  keyboard: ['keyboard', 'Крошки в масштаб не попали', 'Crumbs are not to scale'],
  cdrom: ['cd-rom', 'Подставка убрана', 'The cup holder is in'],
  bios: ['my-computer', 'Просыпается', 'Waking up'],
  harddisk: ['drive-c', 'Вид снаружи. Внутрь не смотреть, обидится', 'From outside. It takes offence when opened'],
  monitor: ['display', 'Кактус за кадром', 'The cactus is out of the picture'],
  soundcard: ['speaker', 'Соседи слева', 'The neighbours are on the left'],
  printer: ['printer', 'Делает вид, что готов', 'Pretending to be ready'],
  joystick: ['gif-joystick', 'Среднее положение. По мнению джойстика', 'The middle position, in its own opinion'],
  pager: ['gif-pager', 'Просит перезвонить', 'Asks to be called back'],
  recyclebin: ['recycle-bin', 'Полная. Там реферат', 'Full. There is an essay in it'],
  bluescreen: ['error', 'До синего', 'Before the blue'],
  anykey: ['question', 'Фоторобот', 'An artist’s impression'],
  wallpaper: ['display', 'Обои. Под ними старые обои', 'Wallpaper. Under it, older wallpaper'],
  startbutton: ['start-logo', 'Вход. Он же выход', 'The way in. Also the way out'],
  clipboard: ['clipboard-viewer', 'Карман системы', 'The pocket of the system'],
  safemode: ['warning', 'Тапочки не показаны', 'Slippers not shown'],
  registry: ['regedit', 'Снимать обувь здесь', 'Take off your shoes here'],
  newfolder: ['folder-new', 'Новая папка. Старая рядом', 'A new folder. The old one is beside it'],
  backupcopy: ['backup', 'Надежда', 'Hope'],
  notepad: ['notepad', 'Больше ничего не умеет и счастлив', 'Can do nothing else, and is happy'],
  skyglass: ['skyglass', 'Версия 6. Пятая не пришла на съёмку', 'Version 6. The fifth did not turn up'],
  stepbasic: ['stepbasic', '10 СМОТРЕТЬ. 20 ИДТИ К 10', '10 LOOK. 20 GOTO 10'],
  tracker: ['patternmill', 'Музыка столбиком', 'Music in columns'],
  archiver: ['cratewise', 'Ящик меньше вещей', 'The crate is smaller than the things'],
  twopanes: ['paneward', 'Слева то, что есть. Справа то, куда', 'On the left what there is, on the right where to'],
  antivirus: ['sentrel', 'Марфа на дежурстве', 'Marfa on duty'],
  tarvik: ['file-virus', 'Экземпляр Кошкина. Не открывать', 'Koshkin’s specimen. Do not open'],
  spreadsheet: ['cellwright', 'Графа «Премия» справа', 'The bonus column is on the right'],
  email: ['mail', 'Вложение забыли', 'The attachment was forgotten'],
  provider: ['dialup', 'Занято', 'Engaged'],
  voyant: ['voyant', 'Шар крутится для вас', 'The globe turns for you'],
  pingle: ['pingle', 'О-оу', 'Uh-oh'],
  homepage: ['gif-construction', 'Скоро!', 'Soon!'],
  lanternroom: ['gif-bulb', 'Не гаснет с 1996 года', 'Burning since 1996'],
  mp3: ['file-music', 'Песня в сложенном виде', 'A song, folded'],
  gantry: ['gantry', 'Полка снаружи', 'The shelf from outside'],
  keepraid: ['keepraid3d', 'Третья стена слева ездит', 'The third wall on the left moves'],
  wastrel: ['wastrel2', 'Маяк. Старик внутри, чай тоже', 'The lighthouse. The old man is inside, so is the tea'],
  minesweeper: ['minesweeper', 'Она там была', 'It was there'],
  solitaire: ['solitaire', 'Освоение мыши, урок 1', 'Training with the mouse, lesson 1'],
  freecell: ['freecell', 'Король старается не подавать вида', 'The king tries not to show it'],
  hearts: ['hearts', 'Дама пик не пришла. Придёт', 'The queen of spades is late. She will come'],
  pinball: ['pinball', 'Шарик всё решил', 'The ball has decided'],
  cartridge: ['emulator', 'Дуть сверху', 'Blow here'],
  screensaver: ['screensaver', 'Все ушли обедать', 'Everybody has gone to lunch'],
  tea: ['gif-coffee', 'Слева от клавиатуры', 'To the left of the keyboard'],
  club: ['network-group', 'Двенадцать мест, девятнадцать человек', 'Twelve seats, nineteen people'],
  illegal: ['error', 'Обвиняемая. Слова не дали', 'The accused. She was not heard'],
  playmoor: ['playmoor', 'Диск, к которому прилагается журнал', 'A disc that comes with a magazine'],
  1420: ['gif-moon', '3:47', '3:47'],
  y2k: ['date-time', 'Ничего не случилось. Пока', 'Nothing has happened. So far'],
};

/**
 * For 'tea' and 'en' the entry yields the icon name 'gif-coffee' and the caption 'To the left of
 * the keyboard'; if `Icons` has that name, both end up in one div.
 */
export function figureOf(id: string, language: WikiLanguage): string {
  // `Object.hasOwn` keeps ids such as 'constructor' from finding what every object inherits, which
  // could not be taken apart as an entry. An unknown id gives an empty list, so all three parts
  // fall back to empty strings and no exception is thrown.
  const [icon = '', russian = '', english = ''] = Object.hasOwn(figures, id) ? figures[id]! : [];
  const picture = Icons[icon];
  // The picture decides whether there is a figure at all: an entry whose icon is not found loses
  // its caption as well, so no text is left standing without its image.
  if (!picture) return '';
  // The picture goes in as it is because it is markup already, while the caption is plain text and
  // has to be escaped. Only 'en' selects English; any other language value gets the Russian
  // caption.
  return `<div class="knowlary-figure">${picture}<small>${escape(language === 'en' ? english : russian)}</small></div>`;
}
