import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  article: {
    aliases: ['lanewar98'],
    ru: {
      title: 'Lanewar 98',
      lead: `<b>Lanewar 98</b> — игра, в которой пятеро против пятерых ходят по трём дорогам. После партии устанавливают виновного. Это пятый.`,
      sections: [
        {
          title: 'Проблема пятого',
          content: `По переписи 1998 года пятым не считает себя никто. Команда, таким образом, состоит из четырёх человек и вины.`,
        },
        {
          title: 'Филипп',
          content: `Ослик, носит покупки. Единственный участник партии, который оборачивается, если написать ему в чат по имени.`,
        },
      ],
    },
    en: {
      title: 'Lanewar 98',
      lead: `<b>Lanewar 98</b> sends five against five along three lanes. Afterwards it is established who was to blame. It was the fifth.`,
      sections: [],
    },
    caption: ['Слева направо: четверо', 'From left to right: four'],
    outside: ['ostler'],
  },
  remark: {
    text: [
      'Пятеро в команде, и виноват пятый. Давайте я буду шестым.',
      'Five in a team, and the fifth is to blame. Let me be the sixth.',
    ],
    excuse: ['Командная работа', 'It is teamwork'],
  },
};
