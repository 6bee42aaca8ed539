/**
 * Lists the quests of the game as data: what each is called, the steps that lead through it and
 * what it pays at the end. Each step joins a sentence for the player to a place, written compactly
 * as map and mark and split by a small helper when the module loads. Rewards stay as unparsed
 * strings for whoever hands them out. No progress is kept here, so a reader has to remember for
 * itself which step of which quest has been reached.
 */
export interface Quest {
  /**
   * Shown to the player only. The key in QUESTS is what identifies a quest, so a name can be
   * reworded freely while a key cannot.
   */
  name: string;
  /**
   * Left out for side quests and not set to false, so test whether it is truthy; a comparison with
   * false would find none of them.
   */
  isMain?: boolean;
  /**
   * Sets the scene at the start and does not change as steps are done, so it should not give away
   * what a later step reveals.
   */
  about: string;
  /**
   * The order is the order of play. A place does not identify a step, because a quest may come
   * back to it: ticket sends the player to coach7:a first and again third, and stop20 visits
   * platform:e both before and after the flag is found. Use the position in the array to tell
   * steps apart.
   */
  steps: readonly { text: string; map: string; mark: string }[];
  /** As a chest would hold it. */
  reward: readonly string[];
}

/**
 * Keeps the table readable by letting a place be one short string. The result has exactly the
 * shape that a step of Quest asks for.
 */
const step = (text: string, place: string) => {
  // For coach7:a this gives the map coach7 and the mark a. Without a colon the mark becomes an
  // empty string, and anything after a second colon is dropped, so a mistyped place raises no
  // error here. The case of a mark is kept, and both cases occur: luggage has E and b.
  const [map = '', mark = ''] = place.split(':');
  // All three are plain strings. Neither the map nor the mark is compared with a real map at this
  // point, so renaming a map or moving a mark means searching this table as well.
  return { text, map, mark };
};

/**
 * Main quests come first in the order of the story, then the side quests; object keys like these
 * keep the order in which they are written. Quest ids are separate from item ids even where they
 * are equal, as with ticket, suitcase, lemon and letter. In a reward the part after the colon is
 * usually an amount, so book1:2 is two books, but after cone it is the name of the cone, as in
 * cone:umbrella. Currencies such as credits and jade stand in the same list as items, though they
 * have no entry in ITEMS.
 */
export const QUESTS: Readonly<Record<string, Quest>> = {
  ticket: {
    name: 'Билет без даты',
    isMain: true,
    about: 'Вы едете. Куда и когда, в билете не сказано. Напротив сидит женщина и ест вишни.',
    steps: [
      step('Поговорить с женщиной напротив', 'coach7:a'),
      step('Найти проводницу в конце вагона', 'coach7:j'),
      step('Вернуться в своё купе за чемоданом', 'coach7:a'),
      step('Догнать того, кто ушёл с чемоданом', 'coach7:1'),
    ],
    reward: ['credits:80', 'book1:2'],
  },
  suitcase: {
    name: 'Чемодан',
    isMain: true,
    about: 'Чемодан ушёл в сторону ресторана. Ручка осталась у вас.',
    steps: [
      step('Пройти мимо компостеров', 'coach7:2'),
      step('Пройти через вагон-ресторан', 'diner:1'),
      step('Спросить повара, не пробегал ли чемодан', 'diner:h'),
      step('Найти старика в багажном вагоне', 'luggage:E'),
    ],
    reward: ['credits:200', 'book1:4', 'pass:1'],
  },
  stop20: {
    name: 'Стоянка двадцать минут',
    isMain: true,
    about: 'Поезд стоит у станции «Vessmark». Без зелёного флажка он не тронется. Флажок изъят для проверки.',
    steps: [
      step('Спросить дежурного, почему стоим', 'platform:b'),
      step('Поговорить с девушкой с флажками', 'platform:e'),
      step('Найти флажок в диспетчерской', 'control:7'),
      step('Вернуть флажок', 'platform:e'),
    ],
    reward: ['credits:320', 'book1:5', 'pass:2'],
  },
  storage: {
    name: 'Камера хранения',
    isMain: true,
    about: 'Ваш чемодан сдан на хранение. Кем и когда, квитанция не помнит.',
    steps: [
      step('Предъявить квитанцию хозяйке потерянных вещей', 'storage:a'),
      step('Узнать, кто не пускает к дальним полкам', 'storage:f'),
      step('Забрать чемодан', 'storage:Y'),
      step('Вернуться в вагон к проводнице', 'coach7:j'),
    ],
    reward: ['credits:400', 'book2:2', 'pass:2'],
  },
  until6: {
    name: 'До шести',
    isMain: true,
    about: 'Во дворце сорок человек кричат одно слово. Дама с номерком не понимает ни одного.',
    steps: [
      step('Поговорить с дамой на лестнице', 'palace:a'),
      step('Узнать у капитана, чего они хотят', 'palace:c'),
      step('Успеть в гардероб', 'wardrobe:a'),
    ],
    reward: ['credits:600', 'book2:3', 'pass:3', 'cone:umbrella'],
  },
  date: {
    name: 'Поставить дату',
    isMain: true,
    about: 'Чемодан откроется в день, который стоит в билете. В билете пусто. Даты ставят в Whitmarrow, окно № 7.',
    steps: [
      step('Занять очередь на площади', 'whit:c'),
      step('Спросить в канцелярии, где окно № 7', 'offices:c'),
      step('Принести справку из дворца', 'wardrobe:a'),
      step('Подойти к окну № 7', 'offices:w'),
      step('Вернуться в вагон к проводнице', 'coach7:j'),
    ],
    reward: ['credits:700', 'book2:4', 'pass:3'],
  },
  terminus: {
    name: 'Конечная',
    isMain: true,
    about: 'Станции нет в расписании. Поезд пришёл на неё вовремя.',
    steps: [
      step('Найти кого-нибудь на перроне', 'terminus:a'),
      step('Посмотреть расписание', 'terminus:c'),
      step('Пройти к вагону, который отцепили', 'terminus:Y'),
    ],
    reward: ['credits:900', 'book3:1', 'pass:3'],
  },
  last: {
    name: 'Вагон 14',
    isMain: true,
    about: 'Ваше место в этом вагоне. На нём кто-то сидит.',
    steps: [step('Спросить ту, что объявляет станции', 'lastcoach:d'), step('Подойти к своему месту', 'lastcoach:e')],
    reward: ['credits:1500', 'jade:200', 'book3:3', 'pass:5'],
  },

  lemon: {
    name: 'Последний лимон',
    about: 'В поезде остался один лимон. На него двое претендентов, и один из них самовар.',
    steps: [
      step('Узнать у официанта, где лимон', 'diner:f'),
      step('Спросить у того, кто едет в ящике', 'luggage:b'),
      step('Отнести лимон повару', 'diner:h'),
    ],
    reward: ['credits:180', 'soup:2', 'cone:sugarcube'],
  },
  letter: {
    name: 'Письмо девяти лет',
    about: 'Почтальон опаздывает с одним письмом. Адресат всё это время стоял на том же перроне.',
    steps: [step('Отнести письмо женщине с телескопом', 'platform:j'), step('Рассказать почтальону', 'platform:d')],
    reward: ['credits:240', 'cone:sealedletter', 'pass:1'],
  },
  kite: {
    name: 'Змей отстаёт',
    about: 'Змею не хватает верёвки метров на двести. Примерно столько шерсти у женщины в седьмом вагоне.',
    steps: [
      step('Попросить шерсти у женщины со спицами', 'coach7:c'),
      step('Отнести клубок девочке со змеем', 'platform:g'),
    ],
    reward: ['credits:200', 'book1:3', 'pass:1'],
  },
  rabbit: {
    name: 'Кролик работает один',
    about: 'Фокусник ищет кролика. Кролик, по слухам, открыл своё дело.',
    steps: [
      step('Поискать кролика там, где нужны помощники', 'supply:a'),
      step('Передать фокуснику, что сказал кролик', 'coach8:d'),
    ],
    reward: ['credits:260', 'cone:showtime', 'pass:1'],
  },
  grandma: {
    name: 'К бабушке',
    about: 'Пеллин едет к бабушке третий год. Адрес простой: «там, где поезд уже не едет».',
    steps: [step('Найти бабушку', 'terminus:e')],
    reward: ['jade:80', 'book2:3', 'cone:chalkline'],
  },
  fortyone: {
    name: 'Сорок первый',
    about: 'В карауле сорок человек. Один стражник пересчитал и получил лишнего: себя.',
    steps: [step('Узнать у горничной, кого пересчитывали', 'palace:m'), step('Вернуться к сорок первому', 'palace:d')],
    reward: ['credits:350', 'book2:2', 'pass:1'],
  },
  notela: {
    name: 'Нота «ля»',
    about: 'Рояль едет по частям. Нота «ля» вышла на предыдущей станции и где-то звучит.',
    steps: [step('Прислушаться в диспетчерской', 'control:d'), step('Принести ноту настройщице', 'offices:d')],
    reward: ['credits:380', 'jade:40', 'cone:concert'],
  },
  chess: {
    name: 'Партия по переписке',
    about: 'Часовщик ждёт хода с прошлого лета. Противница едет в вагоне, которого нет.',
    steps: [step('Найти женщину в серебряном', 'lastcoach:a'), step('Передать ход часовщику', 'platform:h')],
    reward: ['jade:100', 'book3:1', 'cone:chessclock'],
  },
};
