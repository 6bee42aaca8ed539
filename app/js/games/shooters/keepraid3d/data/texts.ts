import type { TextPair } from '#shell/texts.ts';

/** All texts of the interface, Russian and English. */
export const STR: Readonly<Record<string, TextPair>> = {
  mouseHint: ['Щёлкните по картинке, чтобы управлять мышью', 'Click the picture to use the mouse'],

  continueGame: ['Продолжить', 'Continue'],
  newGame: ['Новая игра', 'New Game'],
  sound: ['Звук', 'Sound'],
  control: ['Управление', 'Control'],
  view: ['Размер окна', 'View Size'],
  loadGame: ['Загрузить игру', 'Load Game'],
  saveGame: ['Сохранить игру', 'Save Game'],
  readThis: ['Прочтите это!', 'Read This!'],
  highScores: ['Лучшие бойцы', 'High Scores'],
  backToGame: ['Вернуться в игру', 'Back to Game'],
  backToDemo: ['Смотреть демо', 'Watch Demo'],
  endGame: ['Закончить игру', 'End Game'],
  quit: ['Выход', 'Quit'],
  options: ['Keepraid 3D', 'Keepraid 3D'],

  episode: ['Эпизод', 'Episode'],
  whichEpisode: ['Куда идём?', 'Which Episode?'],
  howTough: ['Насколько вы смелы?', 'How Bold Are You?'],
  skill0: ['Мамочка, я боюсь', 'Is it dark in there?'],
  skill1: ['Я просто посмотреть', 'I am only looking'],
  skill2: ['Открывайте, свои!', 'Open up, it is me!'],
  skill3: ['Замок мне мал', 'This castle is too small'],

  on: ['вкл', 'on'],
  off: ['выкл', 'off'],
  sfx: ['Эффекты', 'Effects'],
  sfx_off: ['нет', 'none'],
  sfx_pc: ['динамик', 'PC speaker'],
  sfx_adlib: ['звуковая карта', 'sound card'],
  digi: ['Записанные выстрелы', 'Sampled shots'],
  music: ['Музыка', 'Music'],
  volSfx: ['Громкость эффектов', 'Effects volume'],
  volMusic: ['Громкость музыки', 'Music volume'],

  mouseEnabled: ['Мышь', 'Mouse'],
  mouseSens: ['Чувствительность', 'Sensitivity'],
  mouseMove: ['Ходить мышью', 'Move with the mouse'],
  alwaysRun: ['Всегда бегом', 'Always run'],
  customize: ['Клавиши...', 'Keys...'],
  resetKeys: ['Вернуть прежние', 'Restore defaults'],
  pressNewKey: ['нажмите...', 'press...'],
  viewHint: ['← → размер, Enter готово', '← → size, Enter done'],

  forward: ['Вперёд', 'Forward'],
  back: ['Назад', 'Backward'],
  turnLeft: ['Поворот влево', 'Turn left'],
  turnRight: ['Поворот вправо', 'Turn right'],
  strafeLeft: ['Шаг влево', 'Step left'],
  strafeRight: ['Шаг вправо', 'Step right'],
  strafe: ['Боком (держать)', 'Sideways (hold)'],
  run: ['Бег', 'Run'],
  fire: ['Огонь', 'Fire'],
  use: ['Открыть, нажать', 'Open, push'],
  weapon1: ['Нож', 'Knife'],
  weapon2: ['Пистолет', 'Pistol'],
  weapon3: ['Автомат', 'Machine gun'],
  weapon4: ['Многостволка', 'Chain gun'],

  emptySlot: ['— пусто —', '— empty —'],
  damagedSlot: ['— не читается —', '— unreadable —'],
  floorStart: ['Начало', 'Beginning'],
  againFloor: [
    'Начать этот этаж заново,\nсо всем, что было при себе?\n\nEnter — да, Esc — нет',
    'Begin this floor again\nwith all that you carried?\n\nEnter — yes, Esc — no',
  ],
  saved: ['Игра сохранена', 'Game saved'],
  saveFailed: [
    'Сохранить не удалось: на диске нет места.\nПрежняя запись цела.',
    'The game could not be saved: the disk is full.\nThe old record is intact.',
  ],
  floorNotSaved: ['Начало этажа не сохранено: нет места', 'Floor not saved: the disk is full'],
  scoresFailed: ['Таблицу не удалось сохранить.', 'The table could not be saved.'],
  noQuickSave: ['Сначала сохраните игру через меню.', 'Save the game from the menu first.'],

  floor: ['Этаж', 'Floor'],
  barFloor: ['ЭТАЖ', 'FLOOR'],
  barScore: ['ОЧКИ', 'SCORE'],
  barLives: ['ЖИЗНИ', 'LIVES'],
  barHealth: ['ЗДОРОВЬЕ', 'HEALTH'],
  barAmmo: ['ПАТРОНЫ', 'AMMO'],

  paused: ['Пауза', 'Paused'],
  getPsyched: ['Проверьте шнурки!', 'Check your laces!'],
  demoBanner: ['ДЕМО: нажмите любую клавишу', 'DEMO: press any key'],
  deathCam: ['ПОСЛЕДНИЙ КАДР', 'THE LAST FRAME'],
  deathCamText: ['Ещё раз,\nпомедленнее!', 'Once more,\nslowly!'],
  gameOver: ['Конец игры', 'Game Over'],
  pressKey: ['Нажмите клавишу', 'Press a key'],
  confirmEnd: ['Закончить эту игру?\n\nEnter — да, Esc — нет', 'End this game?\n\nEnter — yes, Esc — no'],
  confirmQuit: [
    'Уже уходите?\nСтража только начала скучать.\n\nEnter — да, Esc — нет',
    'Leaving already?\nThe guards have just begun to miss you.\n\nEnter — yes, Esc — no',
  ],
  needsKey1: ['Нужен золотой ключ', 'The gold key is needed'],
  needsKey2: ['Нужен серебряный ключ', 'The silver key is needed'],
  secretFound: ['Тайник!', 'A secret!'],
  heldCheat: [
    'В сапоге нашлись оба ключа,\nаптечка и многостволка.\n\nВ таблицу лучших с таким\nсапогом не пускают.',
    'There were both keys, bandages\nand a chain gun in your boot.\n\nBoots like that are not allowed\nin the table of the best.',
  ],

  floorDone: ['Этаж пройден', 'Floor Completed'],
  secretDone: ['Тайный этаж!', 'Secret Floor!'],
  time: ['Время', 'Time'],
  par: ['Норма', 'Par'],
  bonus: ['Премия', 'Bonus'],
  killRatio: ['Враги', 'Enemies'],
  secretRatio: ['Тайники', 'Secrets'],
  treasureRatio: ['Сокровища', 'Treasure'],
  secretBonus: ['Премия за любопытство: 15000', 'Bonus for curiosity: 15000'],

  youWin: ['Победа!', 'You Win!'],
  totalTime: ['Общее время', 'Total time'],
  average: ['В среднем по этажам', 'Average of all floors'],
  scoreName: ['Имя', 'Name'],
  scoreFloor: ['Этаж', 'Floor'],
  scorePoints: ['Очки', 'Score'],
  enterName: ['Впишите имя и нажмите Enter', 'Type your name and press Enter'],

  creditsTitle: ['Keepraid 3D', 'Keepraid 3D'],
  credits: [
    'Замок строили: бригада «Северная башня».\nСтражу кормила тётя Вера.\nСобак никто не обижал, они сами начали.\n\nМузыка звучит, пока карта тёплая.\nШесть эпизодов, шестьдесят этажей,\nтайников больше, чем мы помним.',
    'Built by the crew of the North Tower.\nGuards fed by Aunt Vera.\nNobody hurt the dogs, they started it.\n\nThe music plays while the card is warm.\nSix episodes, sixty floors,\nmore secrets than we remember.',
  ],
};

/** The pages of "Read This!"; the fourth shows enemies beside its text, the fifth things to pick up. */
export const PAGES: readonly { title: TextPair; text: TextPair }[] = [
  {
    title: ['Что случилось', 'What Happened'],
    text: [
      'Браннок, разведчик, сидит в седьмой камере замка Кронварт. Хозяева замка носят на мундирах ворона и собирают армию, о которой никто не должен узнать.\n\nОхранник зашёл забрать миску и оставил пистолет. Вернее, это вы оставили охранника.\n\nДальше сами.',
      'Brannoc, a scout, sits in cell seven of Castle Kronwarth. Its masters wear a raven on their coats and gather an army that nobody is meant to hear of.\n\nA guard came in for the bowl and left his pistol. To be exact, you left the guard.\n\nThe rest is up to you.',
    ],
  },
  {
    title: ['Руки и ноги', 'Hands and Feet'],
    text: [
      'Стрелки или W и S: идти. Shift: бежать.\nA и D: шаг вбок. Ctrl: огонь.\nПробел: открыть дверь, нажать рычаг, толкнуть стену.\n1, 2, 3, 4: оружие.\n\nP: пауза. F2 и F3: сохранить и загрузить. F8 и F9: то же, но сразу.\n\nВсё это можно переставить в меню «Управление».',
      'Arrows or W and S: walk. Shift: run.\nA and D: step aside. Ctrl: fire.\nSpace: open a door, pull a lever, push a wall.\n1, 2, 3, 4: weapons.\n\nP: pause. F2 and F3: save and load. F8 and F9: the same at once.\n\nAll of it can be changed under "Control".',
    ],
  },
  {
    title: ['Правила замка', 'Rules of the House'],
    text: [
      'Лифт с рычагом ведёт на следующий этаж. Запертые двери ждут ключ: золотой или серебряный.\n\nВыстрел слышат все, до кого доходит звук. Закрытая дверь его не пускает.\n\nКто вас не заметил, получает вдвое больше. Бегущего труднее подстрелить.\n\nНовая жизнь за каждые 40000 очков.',
      'The lift with the lever leads to the next floor. Locked doors wait for their key, gold or silver.\n\nA shot is heard wherever its sound can travel. A closed door keeps it in.\n\nAnyone who has not noticed you takes twice the damage. A runner is harder to hit.\n\nEvery 40000 points earn another life.',
    ],
  },
  {
    title: ['С кем говорить', 'Who Is Who'],
    text: [
      'Стражник: медлителен, но их много.\n\nПёс: ближе, чем кажется.\n\nГвардеец в синем: стреляет очередями и носит автомат.\n\nОфицер в белом: быстрее вас.\n\nМутант: молчит до самого выстрела.',
      'The guard: slow, but there are many.\n\nThe dog: closer than it looks.\n\nThe guardsman in blue: fires in bursts and carries a machine gun.\n\nThe officer in white: faster than you.\n\nThe mutant: silent up to the shot.',
    ],
  },
  {
    title: ['Что брать с собой', 'What to Take'],
    text: [
      'Еда и аптечки лечат, но здоровым их не выдают.\n\nОбойма: восемь патронов. С убитых меньше.\n\nСокровища: очки, а очки: жизни.\n\nШар с сердцем: новая жизнь, полное здоровье и 25 патронов.\n\nКлючи действуют до конца этажа.',
      'Food and bandages heal, but the healthy get none.\n\nA clip holds eight rounds, from the fallen fewer.\n\nTreasure is points, and points are lives.\n\nThe globe with a heart: a life, full health and 25 rounds.\n\nKeys last until the end of the floor.',
    ],
  },
  {
    title: ['Стены врут', 'Walls Tell Lies'],
    text: [
      'За некоторыми стенами есть комнаты. Толкните стену, и она уедет вглубь на два шага.\n\nИщите то, что висит не на месте: чужой герб, одинокий портрет, книжную полку без пыли.\n\nВ каждом эпизоде один рычаг ведёт туда, чего нет в плане замка.',
      'Some walls have rooms behind them. Push such a wall, and it slides two steps back.\n\nLook for what hangs in the wrong place: a strange crest, a lonely portrait, a shelf without dust.\n\nIn each episode one lever leads to a place that is on no plan of the castle.',
    ],
  },
];
