/*
 * Lists the closing credits in the order of the array, as data for whatever shows them.
 */
import type { Line } from '#kits/games/words.ts';

/**
 * A line is a bare string where both languages read the same, as the title does, and otherwise a
 * pair with Russian first. The stool's name also turns up in a bark under stool in barks.ts, in
 * both languages, so change the two together.
 */
export const credits: readonly Line[] = [
  'RESONANT²',
  ['Сделано в конюшне Ostler, Майрфорд', 'Made in the Ostler stable, Mireford'],
  ['Руководитель проекта: Ада Уздечка', 'Project lead: Ada Uzdechka'],
  ['Объяснения: Гидеон Стремя', 'Explanations: Gideon Stremya'],
  ['Звук: Пётр', 'Sound: Pyotr'],
  [
    'Голос быстрых зомби: Юджин. Живой, здоров, в соседней комнате',
    'Voice of the fast zombies: Eugene. Alive and well, next door',
  ],
  [
    'Голос Согласия: женщина, которая попросила её не называть',
    'Voice of the Concord: a woman who asked not to be named',
  ],
  ['«После обеда»: Марфа и Ингвар. Гонорар взяли дровами', '"After Lunch": Marfa and Ingvar. Paid in firewood'],
  ['Глава 9: неизвестно', 'Chapter 9: unknown'],
  ['Физика: учебник, стр. 81. Учитель и весь класс', 'Physics: the textbook, page 81. The teacher and his whole class'],
  ['Вытяжной шкаф: вытяжной шкаф', 'Fume cupboard: the fume cupboard'],
  ['Табуретка: Варвара', 'The Stool: Barbara'],
  ['Пиппет: Пиппет', 'Pippet: Pippet'],
  ['Суп: Костя, 9 лет, и его бабушка', 'Soup: Kostya, aged 9, and his gran'],
  ['Тем, кто ушёл за хлебом', 'For those who went out for bread'],
  ['Стойло № 3: никто', 'Stall no. 3: nobody'],
  ['Магде: морковь', 'For Magda: carrots'],
  ['Свет в коридоре не гасите', 'Leave the hall light on'],
];
