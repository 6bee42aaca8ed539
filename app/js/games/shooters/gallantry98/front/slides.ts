import type { Text } from '../rules/records.ts';

/** How it all began, in five pictures without pictures. */
export const slides: readonly { title: Text; text: Text }[] = [
  {
    title: ['Бюро особых поручений', 'The Bureau of Particular Errands'],
    text: [
      'Третий этаж, вывеска портного. Здесь вам на шинель пришили пятую пуговицу. В ней компас. Пришили крепко: бывало, возвращалась она одна.',
      'Third floor, a tailor’s sign. They sewed a fifth button on your coat here. There is a compass in it. They sewed it on well: sometimes only the button has come back.',
    ],
  },
  {
    title: ['Вы', 'You'],
    text: [
      'Лейтенант Оуэн Тарроу. Был учителем географии. Дома Нора и слива под окном. Вы обещали вернуться к урожаю.',
      'Lieutenant Owen Tarrow. Taught geography. At home there is Nora, and a plum tree by the window. You promised to be back for the fruit.',
    ],
  },
  {
    title: ['Они', 'They'],
    text: [
      'По ту сторону пролива строят машину, которая обгоняет собственный звук. Те, на кого она упала, её не слышали.',
      'Beyond the strait they are building a machine that outruns its own sound. The people it fell on never heard it.',
    ],
  },
  {
    title: ['Пайк', 'Pike'],
    text: [
      'Сержант Пайк водит лодку, катер и всё, что держится на воде. «Восемь раз, лейтенант. Туда гребу я. Обратно, если что, ты».',
      'Sergeant Pike handles a boat, a launch and whatever else floats. “Eight trips, Lieutenant. I row us over. If it comes to it, you row us back.”',
    ],
  },
  {
    title: ['Последнее', 'One More Thing'],
    text: [
      'Можно не стрелять, не стреляйте. Их тоже кто-нибудь ждёт.',
      'If you need not shoot, don’t. Somebody is waiting for them, too.',
    ],
  },
];
