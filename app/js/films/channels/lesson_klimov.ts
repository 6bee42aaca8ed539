import type { Channel } from '#kits/films/channel.ts';

export const channel: Channel = {
  user: 'lesson_klimov',
  name: 'Мистер Климов. Английский',
  about: 'English за 70 секунд. Good morning, садитесь.',
  subs: 1874,
  since: 'марта 1999',
  story:
    'Меня зовут mister Klimov. Двадцать лет преподаю English в техникуме водного транспорта. В Англии I have never been, но однажды в порту британский капитан спросил у меня time, и я ответил. He understood! С тех пор я живу ради этого дня.',
  notes: [
    ['22.12.1999', 'Lesson ten снимаем на вокзале. The actors сели не в тот train. Ждём postcard.'],
    ['18.12.1999', 'Урок nine готов. Кто смеётся над произношением, идёт отвечать.'],
    ['02.12.1999', 'Почему нет lesson eight? Because. Это слово мы пройдём в lesson eleven.'],
  ],
  avatar: { film: 'zindle', at: 34.9, x: 0.5, y: 0.1, width: 0.3 },
  banner: { film: 'zindle', at: 2, y: 0.16 },
};
