/**
 * Holds what is known of one concert: the sectors of the square with their stories, the list of
 * songs, and a character grid whose marks point to the sectors. A sector's id ties the parts
 * together, being used by the pins and by the sector parameter in addresses, while its code is the
 * short label shown to visitors. Songs are written as pairs of time and title and get their
 * numbers from their place, so inserting one renumbers those after it. The order of the sectors
 * matters as well, because the text archive numbers them by position.
 */
export const manezhkaMap = {
  sectors: [
    {
      id: 'stage',
      code: 'СЦ',
      title: 'Сцена',
      story:
        'Доски клали ночью, утром проверяли на Клайве: он прыгал, прораб слушал. Левый край скрипит в до-диез, и Рон на проверке звука подстроил под него бас. Площадь, значит, тоже играла.',
    },
    {
      id: 'flowers',
      code: 'КЛ',
      title: 'Клумба (мы)',
      story:
        'Двадцать три человека, девять астр. Весь концерт стояли так, чтобы астры видели. К концу астр было девять. Сотрудник зеленхоза пожал каждому руку.',
    },
    {
      id: 'kefir',
      code: 'БК',
      title: 'Бабушка с кефиром',
      story:
        'Шла через площадь домой. Обойти не могла, осталась. На «Broom Handle» сказала: «Так я тоже могу», и правда могла. Кефир к финалу стал маслом, показывала всем.',
    },
    {
      id: 'militia',
      code: 'МО',
      title: 'Оцепление',
      story:
        'Сорок курсантов спиной к сцене, лицом к народу. Приказ был не оборачиваться. Не обернулся никто. Но спины танцевали.',
    },
    {
      id: 'lamp',
      code: 'ФН',
      title: 'Фонарь № 112',
      story:
        'На фонаре сидел человек в шарфе. Как залез, не помнит. Снимали пожарные после бисов. Теперь работает в Мосгорсвете.',
    },
    {
      id: 'van',
      code: 'ФГ',
      title: 'Фургон миссис Свиттак',
      story:
        'Чай наливали всем, кто подходил со своей кружкой. Без кружки наливали в мегафон, закрыв узкий конец. Дот потом пела с привкусом бергамота.',
    },
    {
      id: 'echo',
      code: 'ЭХ',
      title: 'Эхо',
      story:
        'Здесь каждый удар слышно дважды: от сцены и от стены напротив. Восемь человек протанцевали весь концерт вдвое быстрее остальных. Один до сих пор.',
    },
  ],
  setlist: [
    ['18:55', 'Проверка: «раз, раз, чай, раз»'],
    ['19:00', 'Doors Closing Please'],
    ['19:06', 'Sugar Route'],
    ['19:11', 'Ants In The Mains'],
    ['19:17', 'Broom Handle'],
    ['19:23', 'Kettle Logic (с чайником зрителя из сектора БК)'],
    ['19:31', 'Geoffrey Is Lost'],
    ['19:40', 'Дот говорит по-русски'],
    ['19:43', 'Through The Wall'],
    ['19:50', 'Loud Neighbour'],
    ['19:58', 'Выбило пробки. Площадь поёт бас ртом, 4 минуты'],
    ['20:02', 'Loud Neighbour (с того же места)'],
    ['20:07', 'Come In Then'],
    ['20:13', 'Бис: «Подмосковный чайник»'],
  ].map(([time = '', title = ''], index) => ({ num: index + 1, time, title })),
};

/**
 * One marked cell of the map. A sector may have several: the stage has four, the cordon two, the
 * echo one.
 */
interface Pin {
  /**
   * Counted from 0, so with a height of 13 the last possible row is 12.
   */
  row: number;
  column: number;
  /**
   * Must equal the id of a sector in manezhkaMap. The type is a plain string, so the compiler does
   * not notice a misspelt one.
   */
  sector: string;
  /**
   * A single character. Longer labels are spelled out over neighbouring columns, as [СЦ] is over
   * 20 to 23.
   */
  mark: string;
}

/**
 * The pins run from top to bottom and from left to right, no cell is used twice, and each of the
 * seven sectors has at least one.
 */
export const mapGrid: { width: number; height: number; pins: readonly Pin[] } = {
  width: 46,
  height: 13,
  pins: [
    { row: 0, column: 34, sector: 'echo', mark: 'Э' },
    { row: 2, column: 20, sector: 'stage', mark: '[' },
    { row: 2, column: 21, sector: 'stage', mark: 'С' },
    { row: 2, column: 22, sector: 'stage', mark: 'Ц' },
    { row: 2, column: 23, sector: 'stage', mark: ']' },
    { row: 4, column: 39, sector: 'van', mark: 'Ф' },
    { row: 5, column: 12, sector: 'militia', mark: 'М' },
    { row: 5, column: 30, sector: 'militia', mark: 'М' },
    { row: 7, column: 8, sector: 'flowers', mark: '*' },
    { row: 7, column: 9, sector: 'flowers', mark: '*' },
    { row: 9, column: 27, sector: 'kefir', mark: 'К' },
    { row: 10, column: 41, sector: 'lamp', mark: '!' },
  ],
};
