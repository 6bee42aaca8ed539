/**
 * Builds the display texts of the chapters from a short label and a title, and keys them by
 * chapter id. Each entry also carries the heading that comes next and a stage string, both empty
 * unless given.
 */
interface Chapter {
  short: string;
  name: string;
  done: string;
  after: string;
  next: string;
  stage: string;
}

/**
 * 'Пролог' with 'Сапоги без хозяина' gives the name 'Пролог. «Сапоги без хозяина»'. The after text
 * is one and the same for all chapters.
 */
const chapter = (short: string, title: string, next = '', stage = ''): Chapter => ({
  short,
  name: `${short}. «${title}»`,
  done: `${short} окончена`,
  after: 'Сапоги сушатся у печи. Просили не трогать.',
  next,
  stage,
});

export const CHAPTERS: Readonly<Record<string, Chapter>> = {
  pro: chapter('Пролог', 'Сапоги без хозяина', 'Первая глава', '2'),
  ch1: chapter('Глава первая', 'Камера на две ложки', 'Вторая глава', '3'),
  ch2: chapter('Глава вторая', 'Дом у воды', 'Интермедия', '4'),
  inter: chapter('Интермедия', 'Та же ночь, вид снизу', 'Третья глава', '5'),
  ch3: chapter('Глава третья', 'Лампы к четвергу', 'Четвёртая глава', '6'),
  ch4: chapter('Глава четвёртая', 'Кто открыл дверь, тот и дует', 'Пятая глава', '7'),
  ch5: chapter('Глава пятая', 'Как тебя зовут?', 'Шестая глава', '8'),
  ch6: chapter('Глава шестая', 'Хлеб под площадками', 'Седьмая глава', '9'),
  ch7: chapter('Глава седьмая', 'Сухая река', 'Эпилог', '10'),
};
