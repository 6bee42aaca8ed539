interface Chapter {
  short: string;
  name: string;
  done: string;
  after: string;
  next: string;
  stage: string;
}

const chapter = (short: string, title: string, next = ''): Chapter => ({
  short,
  name: `${short}. «${title}»`,
  done: `${short} окончена`,
  after: 'Сапоги сушатся у печи. Просили не трогать.',
  next,
  stage: 'следующем',
});

export const CHAPTERS: Readonly<Record<string, Chapter>> = {
  pro: chapter('Пролог', 'Сапоги без хозяина', 'Первая глава'),
  ch1: chapter('Глава первая', 'Камера на две ложки', 'Вторая глава'),
  ch2: chapter('Глава вторая', 'Дом у воды', 'Интермедия'),
  inter: chapter('Интермедия', 'Та же ночь, вид снизу', 'Третья глава'),
  ch3: chapter('Глава третья', 'Лампы к четвергу', 'Четвёртая глава'),
  ch4: chapter('Глава четвёртая', 'Кто открыл дверь, тот и дует', 'Пятая глава'),
  ch5: chapter('Глава пятая', 'Как тебя зовут?', 'Шестая глава'),
  ch6: chapter('Глава шестая', 'Хлеб под площадками', 'Седьмая глава'),
  ch7: chapter('Глава седьмая', 'Сухая река', 'Эпилог'),
};
