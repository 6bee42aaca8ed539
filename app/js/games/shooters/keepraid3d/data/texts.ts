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
  highScores: ['Доска отважных', 'The Bold and Brave'],
  backToGame: ['Вернуться в игру', 'Back to Game'],
  backToDemo: ['Смотреть демо', 'Watch Demo'],
  endGame: ['Закончить игру', 'End Game'],
  quit: ['Выход', 'Quit'],
  options: ['Keepraid 3D', 'Keepraid 3D'],

  episode: ['Эпизод', 'Episode'],
  whichEpisode: ['Какой том откроем?', 'Which Volume?'],
  howTough: ['Кто идёт на приступ?', 'Who Storms the Castle?'],
  skill0: ['Юнга, первый рейс', 'Cabin boy, first voyage'],
  skill1: ['Матрос, видал шторм', 'Sailor, has seen a storm'],
  skill2: ['Боцман, якорь ему в бок!', 'Bosun, blast his anchor!'],
  skill3: ['Капитан, гроза акул', 'Captain, feared by sharks'],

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
  next: ['Следующее оружие', 'Next weapon'],
  last: ['Предыдущее оружие', 'Previous weapon'],
  leftButton: ['левая кнопка мыши', 'left mouse button'],
  rightButton: ['правая кнопка мыши', 'right mouse button'],
  mouseKeys: [
    'МЫШЬ: ЛЕВАЯ ОГОНЬ, ПРАВАЯ ОТКРЫТЬ, КОЛЕСО ОРУЖИЕ',
    'MOUSE: LEFT FIRES, RIGHT OPENS, WHEEL TAKES A WEAPON',
  ],
  resetKeys: ['Вернуть прежние', 'Restore defaults'],
  pressNewKey: ['нажмите...', 'press...'],
  viewHint: ['← → или колесо: размер, Enter: готово', '← → or wheel: size, Enter: done'],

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
  autoSlot: ['Где были', 'Where you were'],
  quickSlot: ['F5', 'F5'],
  sparedSlot: ['Отложено', 'Set aside'],
  yesNo: ['Enter — да, Esc — нет', 'Enter — yes, Esc — no'],
  againFloor: [
    'Отважный не сдаётся! Начать этот\nэтаж снова, со всем, что было при себе?\n\nEnter — да, Esc — нет',
    'The brave do not yield! Begin this\nfloor again, with all that you carried?\n\nEnter — yes, Esc — no',
  ],
  saved: ['Игра сохранена', 'Game saved'],
  saveFailed: [
    'Сохранить не удалось: на диске нет места.\nПрежняя запись цела.',
    'The game could not be saved: the disk is full.\nThe old record is intact.',
  ],
  scoresFailed: ['Таблицу не удалось сохранить.', 'The table could not be saved.'],
  noQuickSave: ['Возвращаться некуда: сначала F5', 'There is no way back: press F5 first'],

  floor: ['Этаж', 'Floor'],
  barFloor: ['ЭТАЖ', 'FLOOR'],
  barScore: ['ОЧКИ', 'SCORE'],
  barLives: ['ЖИЗНИ', 'LIVES'],
  barHealth: ['ЗДОРОВЬЕ', 'HEALTH'],
  barAmmo: ['ПАТРОНЫ', 'AMMO'],

  paused: ['Пауза', 'Paused'],
  getPsyched: ['Перелистываем страницу…', 'Turning the page…'],
  demoBanner: ['ДЕМО: нажмите любую клавишу', 'DEMO: press any key'],
  deathCam: ['ТАК ПАЛ ЗЛОДЕЙ!', 'THUS FELL THE VILLAIN!'],
  deathCamText: ['Читатель просит\nповторить!', 'The reader begs\nto see it again!'],
  gameOver: ['Конец игры', 'Game Over'],
  pressKey: ['Нажмите клавишу', 'Press a key'],
  confirmEnd: [
    'Бросить героя посреди главы?\n\nEnter — да, Esc — нет',
    'Leave the hero in mid-chapter?\n\nEnter — yes, Esc — no',
  ],
  confirmQuit: [
    'Закрыть книгу на самом\nинтересном месте?\n\nEnter — да, Esc — нет',
    'Close the book at the most\nexciting part?\n\nEnter — yes, Esc — no',
  ],
  needsKey1: ['Нужен золотой ключ', 'The gold key is needed'],
  needsKey2: ['Нужен серебряный ключ', 'The silver key is needed'],
  secretFound: ['Клянусь якорем, тайник!', 'By my anchor, a secret!'],
  heldCheat: [
    'Тысяча каракатиц! В сапоге\nнашлись оба ключа, аптечка\nи многостволка.\n\nНо на доске отважных\nтаким сапогам не место.',
    'A thousand cuttlefish! There were\nboth keys, bandages and a chain gun\nin your boot.\n\nBut there is no room for such boots\namong the bold and brave.',
  ],

  floorDone: ['Этаж пройден', 'Floor Completed'],
  secretDone: ['Тайный этаж!', 'Secret Floor!'],
  time: ['Время', 'Time'],
  par: ['Норма', 'Par'],
  bonus: ['Награда', 'Reward'],
  killRatio: ['Враги', 'Enemies'],
  secretRatio: ['Тайники', 'Secrets'],
  treasureRatio: ['Сокровища', 'Treasure'],
  secretBonus: ['Награда за любопытство: 15000', 'Reward for curiosity: 15000'],

  youWin: ['Победа!', 'You Win!'],
  totalTime: ['Общее время', 'Total time'],
  scoreName: ['Имя', 'Name'],
  scoreFloor: ['Этаж', 'Floor'],
  scorePoints: ['Очки', 'Score'],
  enterName: ['Впишите имя и нажмите Enter', 'Type your name and press Enter'],

  creditsTitle: ['Keepraid 3D', 'Keepraid 3D'],
  credits: [
    'Роман в шести томах, с погонями,\nключами и потайными ходами.\n\nСочинила и выстроила артель\n«Северная башня».\n\nДочитать до ужина и никому\nне говорить, чем кончится!',
    'A novel in six volumes, with pursuits,\nkeys and hidden passages.\n\nWritten and built by the crew\nof the North Tower.\n\nTo be finished before supper.\nTell nobody how it ends!',
  ],
};

/** The pages of "Read This!"; the fourth shows enemies beside its text, the fifth things to pick up. */
export const PAGES: readonly { title: TextPair; text: TextPair }[] = [
  {
    title: ['Узник седьмой камеры', 'Prisoner of Cell Seven'],
    text: [
      'В ту бурную ночь в замке Кронварт томился Браннок, бывший юнга, а ныне лучший разведчик побережья. Он узнал тайну людей с вороном на мундирах: они собирают армию!\n\nВошёл тюремщик. На боку у него висел пистолет. О, неосторожный! Через минуту пистолет висел на боку у Браннока.\n\nЧитатель, за мной!',
      "That stormy night in Castle Kronwarth lay Brannoc, once a cabin boy, now the best scout on the coast. He had learnt the secret of the men with the raven on their coats: they are raising an army!\n\nThe gaoler came in, a pistol at his side. O rash man! A minute later it hung at Brannoc's side.\n\nReader, follow me!",
    ],
  },
  {
    title: ['Чему учат юнгу', 'What a Cabin Boy Learns'],
    text: [
      'Стрелки или W и S: идти. Shift: бежать.\nA и D: шаг вбок. Ctrl: огонь.\nПробел: открыть дверь, нажать рычаг, толкнуть стену.\n1, 2, 3, 4 или колесо: оружие.\n\nP: пауза. F2 и F3: сохранить и загрузить. F5 и F9: то же, но сразу.\n\nВсё это можно переставить в меню «Управление».',
      'Arrows or W and S: walk. Shift: run.\nA and D: step aside. Ctrl: fire.\nSpace: open a door, pull a lever, push a wall.\n1, 2, 3, 4 or the wheel: weapons.\n\nP: pause. F2 and F3: save and load. F5 and F9: the same at once.\n\nAll of it can be changed under "Control".',
    ],
  },
  {
    title: ['Законы замка', 'The Laws of the Castle'],
    text: [
      'Лифт с рычагом ведёт на следующий этаж. Запертые двери ждут ключ: золотой или серебряный.\n\nВыстрел слышат все, до кого доходит звук. Закрытая дверь его не пускает.\n\nКто вас не заметил, получает вдвое больше. Бегущего труднее подстрелить.\n\nНовая жизнь за каждые 40000 очков.',
      'The lift with the lever leads to the next floor. Locked doors wait for their key, gold or silver.\n\nA shot is heard wherever its sound can travel. A closed door keeps it in.\n\nAnyone who has not noticed you takes twice the damage. A runner is harder to hit.\n\nEvery 40000 points earn another life.',
    ],
  },
  {
    title: ['Злодеи и псы', 'Villains and Dogs'],
    text: [
      'Стражник: неповоротлив, но имя им легион.\n\nПёс: уже прыгнул!\n\nГвардеец в синем: палит очередями и носит автомат.\n\nОфицер в белом: проворнее мангуста.\n\nМутант: ни звука до самого выстрела!',
      'The guard: slow, but their name is legion.\n\nThe dog: already in the air!\n\nThe guardsman in blue: fires in bursts.\n\nThe officer in white: swifter than a mongoose.\n\nThe mutant: not a sound before the shot!',
    ],
  },
  {
    title: ['Добыча!', 'Plunder!'],
    text: [
      'Еда и аптечки лечат раны. Кто цел, пройдёт мимо.\n\nОбойма: восемь патронов. С убитых меньше.\n\nСокровища: очки, а очки: жизни!\n\nШар с сердцем: новая жизнь, полное здоровье и 25 патронов.\n\nКлючи служат до конца этажа.',
      'Food and bandages heal wounds. The hale pass them by.\n\nA clip holds eight rounds, from the fallen fewer.\n\nTreasure is points, and points are lives!\n\nThe globe with a heart: a life, full health and 25 rounds.\n\nKeys serve until the end of the floor.',
    ],
  },
  {
    title: ['Тайна старых стен', 'The Secret of the Walls'],
    text: [
      'Читатель, конечно, догадался: в замке есть потайные ходы! Толкните стену, и она со скрежетом уедет на два шага.\n\nЧужой герб, одинокий портрет, полка без пыли: вот приметы!\n\nА в каждом томе один рычаг ведёт туда, чего нет ни на одном плане…',
      'The reader has guessed it, of course: there are hidden passages! Push such a wall, and it grinds two steps back.\n\nA strange crest, a lonely portrait, a shelf without dust: those are the signs!\n\nAnd in each volume one lever leads to a place that is on no plan…',
    ],
  },
];
