import type { Line } from '#kits/games/words.ts';

/** What can be read at leisure: a heading, and lines that the watchman has written. */
export const pages: Readonly<Record<string, { title: Line; lines: readonly Line[] }>> = {
  journal: {
    title: ['Журнал дежурств. Коридор «Б»', 'Duty journal. Corridor B'],
    lines: [
      ['21:00. Дежурство принял. Чайник пустой.', '21:00. On duty. The kettle is empty.'],
      [
        '22:15. Вытяжной шкаф гудит в ля миноре. Жильцы напротив просят что-нибудь повеселее.',
        '22:15. The fume cupboard hums in A minor. People across the road ask for something more cheerful.',
      ],
      [
        '23:40. Сергей трогал образец. Говорит, что образец первый начал.',
        '23:40. Sergei touched the sample. He says the sample started it.',
      ],
      [
        '01:10. Лампа мигает по расписанию. Расписание составляет лампа.',
        '01:10. The lamp blinks to schedule. The lamp makes the schedule.',
      ],
      [
        '02:30. Садились на мой стул. Стул узнал не меня.',
        "02:30. Somebody has sat on my chair. The chair knew it wasn't me.",
      ],
      [
        '03:56. Лаборант вышел за чаем. На четыре минуты.',
        '03:56. The lab assistant went for tea. Four minutes, he said.',
      ],
      ['04:00. Авария. Виноват лаборант.', '04:00. Accident. The lab assistant did it.'],
      ['Чернила последней строки высохли ещё вчера.', 'The ink of the last line dried yesterday.'],
    ],
  },
  accident: {
    title: ['Журнал дежурств. Коридор «Б»', 'Duty journal. Corridor B'],
    lines: [
      [
        '04:00. Авария. Виноват лаборант. Какую нажал кнопку, не записано: ручка кончилась от волнения.',
        '04:00. Accident. The lab assistant did it. Which button he pressed is not on record: the pen was overcome.',
      ],
      [
        '04:01. Образцы вышли без пропусков. Замечание образцам.',
        '04:01. The samples left without passes. They have been reprimanded.',
      ],
      [
        '04:02. Один халат ушёл сам. Это называется халатность.',
        '04:02. One lab coat left by itself. There is a word for gross negligence, and it hung on that hanger.',
      ],
      ['С аварией ознакомлен: ____________', 'I have taken note of the accident: ____________'],
    ],
  },
  signed: {
    title: ['Журнал дежурств. Коридор «Б»', 'Duty journal. Corridor B'],
    lines: [
      ['С аварией ознакомлен: ваша подпись.', 'I have taken note of the accident: your signature.'],
      ['Ниже, другим почерком: «Чай был?»', 'Below, in another hand: "Was there any tea?"'],
    ],
  },
};

export const credits: readonly Line[] = [
  ['RESONANT, демоверсия', 'RESONANT, a demo'],
  ['Студия Ostler, Майрфорд, бывшая конюшня', 'Ostler, Mireford, formerly a stable'],
  ['Руководитель проекта: Ада Уздечка', 'Project lead: Ada Uzdechka'],
  ['Отдел объяснений: Гидеон Стремя', 'Department of explanations: Gideon Stremya'],
  ['Звук: Пётр, три недели', 'Sound: Pyotr, three weeks'],
  [
    'Тишина «После обеда»: Марфа и Ингвар. Гонорар дровами',
    'Silence, "After Lunch": Marfa and Ingvar. Paid in firewood',
  ],
  ['Физик: Тарвинский институт. Узнал свой шкаф', 'Physicist: of the Tarvin Institute. He recognised his cupboard'],
  ['Вытяжной шкаф: в роли вытяжного шкафа', 'Fume cupboard: as itself'],
  ['Пятна на потолке: студент из Томска, одиннадцать дней', 'Stains on the ceiling: a student from Tomsk, eleven days'],
  ['Комната за насосной: никто', 'The room behind the pumps: nobody'],
];
