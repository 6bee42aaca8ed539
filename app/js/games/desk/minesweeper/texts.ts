import { addTexts } from '#shell/texts.ts';

addTexts({
  'mine.beginner': ['Новичок', 'Beginner'],
  'mine.intermediate': ['Любитель', 'Intermediate'],
  'mine.expert': ['Профессионал', 'Expert'],
  'mine.custom': ['Особые...', 'Custom...'],
  'mine.marks': ['Метки (?)', 'Marks (?)'],
  'mine.color': ['Цвет', 'Color'],
  'mine.sound': ['Звук', 'Sound'],
  'mine.best': ['Чемпионы...', 'Best Times...'],
  'mine.menuAbout': ['О программе', 'About'],
  'mine.aboutText': [
    'Сапёр<br>Все мины учебные. Лицо наверху настоящее.',
    'Minesweeper<br>All mines are for practice. The face above is real.',
  ],
  'mine.customTitle': ['Особое поле', 'Custom Field'],
  'mine.rows': ['Высота:', 'Height:'],
  'mine.cols': ['Ширина:', 'Width:'],
  'mine.mines': ['Число мин:', 'Mines:'],
  'mine.bestTitle': ['Чемпионы по сапёру', 'Fastest Mine Sweepers'],
  'mine.seconds': ['{0} с', '{0} s'],
  'mine.nobody': ['Неизвестный', 'Anonymous'],
  'mine.reset': ['Сбросить', 'Reset'],
  'mine.nameTitle': ['Новый рекорд', 'New Record'],
  'mine.nameText': [
    'Это лучшее время на уровне «{0}».<br>Введите своё имя:',
    'This is the best time on the {0} field.<br>Please type your name:',
  ],
});
