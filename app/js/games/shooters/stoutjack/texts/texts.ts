/** What menus and screens say. */
export const t = {
  failed: ['Не удалось запустить 3D-графику (WebGL). ', 'Could not start 3D graphics (WebGL). '],
  motto: ['ОДНА НОЧЬ. ОДИН СТОРОЖ. ДЕСЯТЬ ТЫСЯЧ ГОСТЕЙ.', 'ONE NIGHT. ONE WATCHMAN. TEN THOUSAND GUESTS.'],
  continue: ['Продолжить', 'Continue'],
  newGame: ['Новая игра', 'New game'],
  levels: ['Уровни', 'Levels'],
  options: ['Настройки', 'Options'],
  controls: ['Управление', 'Controls'],
  report: ['Сообщить об ошибке', 'Report a problem'],
  quit: ['Выход', 'Exit'],
  back: ['Назад', 'Back'],
  skill: ['Кто вы в этом фильме?', 'Who are you in this film?'],
  paused: ['Пауза', 'Paused'],
  resume: ['Продолжить', 'Resume'],
  restart: ['Начать уровень заново', 'Restart the level'],
  log: ['Что кричала Кортекса', 'What Cortexa cried'],
  emptyLog: ['Она набирает воздух.', 'She is drawing breath.'],
  title: ['В главное меню', 'Main menu'],
  effects: ['Звук', 'Sound'],
  music: ['Музыка', 'Music'],
  mouse: ['Скорость обзора', 'Look speed'],
  light: ['Яркость', 'Brightness'],
  res: ['Разрешение', 'Resolution'],
  low: ['низкое', 'low'],
  middle: ['среднее', 'medium'],
  high: ['высокое', 'high'],
  full: ['полное', 'full'],
  shadows: ['Тени', 'Shadows'],
  invert: ['Мышь наоборот', 'Invert the mouse'],
  calm: ['Спокойная картинка', 'Calm picture'],
  left: ['Для левши', 'Left-handed'],
  yes: ['да', 'yes'],
  no: ['нет', 'no'],
  clickToPlay: ['Щёлкните, чтобы продолжить', 'Click to go on'],
  died: ['ДЖЕК НЕ УМИРАЕТ!', 'JACK NEVER DIES!'],
  again: ['Пробел или щелчок', 'Space or a click'],
  againTouch: ['Коснитесь экрана', 'Tap'],
  props: ['РЕКВИЗИТОРЫ ПОДБРОСИЛИ ПАТРОНОВ И БРОНИ!', 'THE PROPERTY MEN HAVE ADDED AMMUNITION AND ARMOUR!'],
  oneTake: ['СНЯТО С ПЕРВОГО ДУБЛЯ! БЕЗ ДУБЛЁРА!', 'SHOT IN A SINGLE TAKE! NO STUNTMAN!'],
  levelDone: ['ЗАЛ ВСТАЁТ!', 'A STANDING OVATION!'],
  kills: ['Сражено', 'Slain'],
  secrets: ['Тайники', 'Secrets'],
  time: ['Время', 'Time'],
  score: ['Очки', 'Score'],
  streak: ['Без передышки', 'Without a breath'],
  aim: ['Меткость', 'Accuracy'],
  best: ['ВЕЛИЧАЙШИЙ РЕЗУЛЬТАТ В ИСТОРИИ УРОВНЯ!', 'THE GREATEST SCORE IN THE HISTORY OF THIS LEVEL!'],
  next: ['Пробел или щелчок: дальше', 'Space or a click: go on'],
  nextTouch: ['Коснитесь экрана: дальше', 'Tap to go on'],
  notSaved: ['Записать не удалось: нет места. Прежняя запись цела.', 'Couldn’t save: there’s no room. The old record is intact.'], // biome-ignore format: one text
  secretFound: ['Тайник', 'Secret'],
  firstHint: [
    'ЛЕВАЯ КНОПКА СТРЕЛЯЕТ! ПРАВАЯ БЬЁТ ЛОПАТОЙ! Герой отступает спиной вперёд: так видно его лицо!',
    'THE LEFT BUTTON FIRES! THE RIGHT ONE SWINGS THE SHOVEL! A hero retreats backwards: everybody must see his face!',
  ],
  quiet: ['ТИХО. СЛИШКОМ ТИХО.', 'QUIET. TOO QUIET.'],
  gateOpen: ['ВОРОТА ОТКРЫТЫ!', 'A GATE HAS OPENED!'],
  cheatOn: ['ДЖЕК БЕССМЕРТЕН! Он так и думал!', 'JACK IS IMMORTAL! He always thought so!'],
  cheatOff: ['ДЖЕК СМЕРТЕН! Только ему не говорите!', 'JACK IS MORTAL! Don’t tell him!'],
  cheatAll: ['ВСЁ ОРУЖИЕ МИРА! В ОДНИХ РУКАХ!', 'ALL THE GUNS IN THE WORLD! IN ONE PAIR OF HANDS!'],
  cheatKill: ['ОН ПОСМОТРЕЛ, И ОНИ УПАЛИ!', 'HE LOOKED AT THEM, AND THEY FELL!'],
  debug: ['За кадром', 'Behind the scenes'],
  dbgPlayer: ['Джек', 'Jack'],
  dbgGame: ['Уровень', 'Level'],
  dbgGod: ['Бессмертие (zqv)', 'Immortal (zqv)'],
  dbgAll: ['Всё оружие (stockup)', 'All weapons (stockup)'],
  dbgKill: ['Убрать гостей (purgeit)', 'Remove the guests (purgeit)'],
  dbgFly: ['Полёт сквозь стены', 'Fly through walls'],
  dbgSpeed: ['Скорость', 'Speed'],
  dbgHp: ['Здоровье', 'Health'],
  dbgLevel: ['Перейти на уровень', 'Go to level'],
  dbgWave: ['Ворота открыть, волны начать', 'Open gates, start waves'],
  dbgEnd: ['Закончить уровень', 'Finish the level'],
  dbgClose: ['Закрыть', 'Close'],
  done: ['Сделано.', 'Done.'],
  hintTitle: ['Пальцы вместо мыши', 'Fingers for a mouse'],
  hints: [
    ['Левый палец идёт! Правый смотрит!', 'The left thumb walks! The right one looks!'],
    ['Круг справа СТРЕЛЯЕТ! Держи его и целься!', 'The circle on the right FIRES! Hold it and aim!'],
    ['ЛОПАТА возвращает всё, что в Джека бросили!', 'THE SHOVEL returns whatever they throw at Jack!'],
  ],
  gotIt: ['Понятно', 'Got it'],
  victory: [
    ['ПИР ОТМЕНЁН!', 'THE FEAST IS CANCELLED!'],
    ['Одна ночь. Один сторож. НИ ОДНОГО ГОСТЯ.', 'One night. One watchman. NOT ONE GUEST.'],
    ['— Счёт, пожалуйста, — сказал Джек. Он готовил эту фразу с третьего уровня.', '“Waiter! The bill!” said Jack. He had been saving that line since level three.'], // biome-ignore format: one text
    ['Солнце взошло посмотреть, кто это. ЭТО БЫЛ ДЖЕК СТАУТ.', 'The sun came up to see who it was. IT WAS JACK STOUT.'],
    ['СКОРО НА ВСЕХ ЭКРАНАХ: «ЗАВТРАК»!', 'COMING SOON: “BREAKFAST”!'],
  ],
} as const;

/** What stands on the clapperboard. */
export const clapper = (scene: number, falls: number) =>
  [`СЦЕНА ${scene + 1}, ДУБЛЬ ${falls + 1}`, `SCENE ${scene + 1}, TAKE ${falls + 1}`] as const;

/**
 * When a scene is finished and retakes will begin after it. The number is printed as given, while
 * `clapper` adds 1 to its own: `clapper(0, 0)` reads SCENE 1, TAKE 1, and it takes `sceneOver(1)`
 * to call that same scene SCENE 1 here. So this wants the count of scenes finished, which is also
 * the zero-based index of the next one; the index of the finished scene would read one too low.
 * Russian comes first and English second, as in `t`, and `as const` keeps the result a readonly
 * pair instead of a `string[]` of unknown length.
 */
export const sceneOver = (scene: number) =>
  [`СЦЕНА ${scene} СНЯТА! ТЕПЕРЬ ВСЕ ДУБЛИ ОТСЮДА!`, `SCENE ${scene} IS IN THE CAN! RETAKES START HERE!`] as const;

/** How often he fell, for the end of a level. */
export const fallsOf = (falls: number) =>
  falls
    ? ([`Смертей Джека: ${falls}. ПОСЛЕ МОНТАЖА: 0!`, `Jack’s deaths: ${falls}. AFTER EDITING: 0!`] as const)
    : t.oneTake;
