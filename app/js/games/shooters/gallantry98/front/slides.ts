import type { Text } from '../rules/records.ts';

/** How it all began, in five pictures without pictures. */
export const slides: readonly { title: Text; text: Text }[] = [
  {
    title: ['Бюро особых поручений', 'The Bureau of Particular Errands'],
    text: [
      'Третий этаж, дверь с табличкой «Ремонт зонтов». Зонты здесь тоже чинят: так надёжнее.',
      'Third floor, a door with a plate that says “Umbrella Repairs”. They do repair umbrellas. It is safer that way.',
    ],
  },
  {
    title: ['Вы', 'You'],
    text: [
      'Лейтенант Оуэн Тарроу. Три языка, две медали, одно взыскание за спор с генералом о зонте. Вы были правы.',
      'Lieutenant Owen Tarrow. Three languages, two medals, one reprimand for arguing with a general about an umbrella. You were right.',
    ],
  },
  {
    title: ['Они', 'They'],
    text: [
      'По ту сторону пролива строят машину, которая летает быстрее собственного звука и падает на города.',
      'Beyond the strait they are building a machine that outruns its own sound and comes down on cities.',
    ],
  },
  {
    title: ['План', 'The Plan'],
    text: [
      'Восемь поездок. Высадиться, осмотреться, испортить, вывести людей, вернуться. Шуметь не запрещено, но потом самому придётся бежать.',
      'Eight journeys. Land, look round, spoil things, bring people out, come back. Noise is not forbidden, but you will be the one who runs.',
    ],
  },
  {
    title: ['Последнее', 'One More Thing'],
    text: [
      'Первый выстрел чаще всего лишний. Второй уже нет.',
      'The first shot is usually a mistake. The second one no longer is.',
    ],
  },
];
