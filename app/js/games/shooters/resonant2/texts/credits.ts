import type { Line } from '#kits/games/words.ts';

export const credits: readonly Line[] = [
  'RESONANT²',
  ['Сделано в конюшне Ostler, Майрфорд', 'Made in the Ostler stable, Mireford'],
  ['Руководитель проекта: Ада Уздечка', 'Project lead: Ada Uzdechka'],
  ['Объяснения: Гидеон Стремя', 'Explanations: Gideon Stremya'],
  ['Звук: Пётр', 'Sound: Pyotr'],
  ['Голос быстрых зомби: Юджин, бухгалтерия', 'Voice of the fast zombies: Eugene, accounts'],
  ['Отчёт Юджин сдал', 'Eugene has handed in the report'],
  ['«После обеда»: Марфа и Ингвар. Гонорар взяли дровами', '"After Lunch": Marfa and Ingvar. Paid in firewood'],
  ['Глава 9: неизвестно. Охранник закрыл тетрадь', 'Chapter 9: unknown. The guard has closed his notebook'],
  ['Физика: учебник, стр. 81. Учитель и весь класс', 'Physics: the textbook, page 81. The teacher and his whole class'],
  ['Вытяжной шкаф: снова как он сам', 'Fume cupboard: again as itself'],
  ['В главной роли: Табуретка. Её зовут Варвара', 'Starring: the Stool. Her name is Barbara'],
  ['Пиппет: Пиппет', 'Pippet: Pippet'],
  [
    'Холодильники: сорок один. Суп: Костя, 9 лет, советовал',
    'Refrigerators: forty-one. Soup: as advised by Kostya, aged 9',
  ],
  ['Полку починили. На одну больше', 'The shelf has been mended. For one more'],
  ['Стойло № 3: никто. Подкова на месте', 'Stall no. 3: nobody. The horseshoe is where it was'],
  ['Магде: морковь', 'For Magda: carrots'],
  [
    'Спасибо, что положили всё на место. Вы же положили?',
    'Thank you for putting everything back. You did, did you not?',
  ],
];
