/*
 * Holds reading matter as plain data: journal pages looked up by key, and a list of credits.
 * Nothing runs here, and the import is a type that vanishes when compiled. Each text is a pair,
 * Russian first and English second, so both halves have to be edited together. The pages share one
 * title and follow on from one another: the first breaks off after the 04:00 entry, the second
 * takes up that entry again at greater length and ends on a blank for a signature, and the third
 * has the signature in place. Keys are typed as plain strings, so the compiler will not reject a
 * misspelt one.
 */
import type { Line } from '#kits/games/words.ts';

/** What can be read at leisure: a heading, and lines that the watchman has written. */
export const pages: Readonly<Record<string, { title: Line; lines: readonly Line[] }>> = {
  journal: {
    title: ['Журнал дежурств. Коридор «Б»', 'Duty journal. Corridor B'],
    lines: [
      ['21:00. Заступил. Гудит как всегда. Чайник пустой.', '21:00. On duty. It hums as always. Kettle empty.'],
      [
        '22:15. Шкаф в 41-й взял ля. Кира Львовна плакала. Сказала, от счастья.',
        '22:15. The cupboard in 41 has struck an A. Kira Lvovna was crying. For joy, she said.',
      ],
      ['23:40. Сергей трогал образец. Говорит, тёплый.', '23:40. Sergei touched the sample. Says it is warm.'],
      [
        '01:10. Лампа мигает иначе. Три коротких, пауза. Записываю. Вдруг это кому-то.',
        '01:10. The lamp blinks differently. Three short, a pause. Writing it down. It may be for somebody.',
      ],
      [
        '02:30. Кто-то сидел на моём стуле. Я с него не вставал.',
        '02:30. Somebody has been sitting on my chair. I never got up from it.',
      ],
      [
        '03:56. Лаборант вышел за чаем. Сказал, четыре минуты.',
        '03:56. The assistant went out for tea. Four minutes, he said.',
      ],
      ['04:00. Авария. Виноват лаборант.', '04:00. Accident. The lab assistant did it.'],
      ['Последняя строка давно высохла. Четырёх часов ещё нет.', 'The last line dried long ago. It is not yet four.'],
    ],
  },
  accident: {
    title: ['Журнал дежурств. Коридор «Б»', 'Duty journal. Corridor B'],
    lines: [
      [
        '04:00. Авария. Виноват лаборант. Нажал кнопку… (дальше перо прорвало бумагу).',
        '04:00. Accident. The lab assistant did it. He pressed… (here the pen has gone through the paper).',
      ],
      [
        '04:01. Гул пропал. За тридцать лет первый раз. Не знал, что бывает так тихо.',
        '04:01. The hum is gone. First time in thirty years. I did not know it could be so quiet.',
      ],
      [
        '04:02. Мимо прошёл халат. Я по привычке поздоровался. Он остановился.',
        '04:02. A coat walked past. I said good evening, out of habit. It stopped.',
      ],
      ['С аварией ознакомлен: ____________', 'I have taken note of the accident: ____________'],
    ],
  },
  signed: {
    title: ['Журнал дежурств. Коридор «Б»', 'Duty journal. Corridor B'],
    lines: [
      ['С аварией ознакомлен: ваша подпись.', 'I have taken note of the accident: your signature.'],
      ['Выше, той же рукой: 14.03.1987.', 'Further up, in the same hand: 14 March 1987.'],
    ],
  },
};

/**
 * Each entry is a whole line, with role and name in one string, so there is nothing to sort or
 * group by and the array order carries the sense. The line about the fume cupboard says "his, too"
 * and means the consultant just above it: move one without the other and it points at somebody
 * else.
 */
export const credits: readonly Line[] = [
  ['RESONANT, демоверсия', 'RESONANT, a demo'],
  ['Студия Ostler, Майрфорд, бывшая конюшня', 'Ostler, Mireford, formerly a stable'],
  ['Руководитель проекта: Ада Уздечка', 'Project lead: Ada Uzdechka'],
  ['Отдел объяснений: Гидеон Стремя', 'Department of explanations: Gideon Stremya'],
  ['Звук: Пётр. Три недели тишины', 'Sound: Pyotr. Three weeks of silence'],
  ['«После обеда»: Марфа и Ингвар', '"After Lunch": Marfa and Ingvar'],
  ['Консультант: физик из Тарвинского института', 'Consultant: a physicist of the Tarvin Institute'],
  ['Вытяжной шкаф: его же', 'The fume cupboard: his, too'],
  ['Пятна на потолке: студент из Томска, одиннадцать дней', 'Stains on the ceiling: a student from Tomsk, eleven days'],
  ['Комната за насосной: никто', 'The room behind the pumps: nobody'],
];
