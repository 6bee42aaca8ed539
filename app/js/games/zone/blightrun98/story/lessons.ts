import type { Text } from '../rules/records.ts';

/** What somebody says by radio when one first comes to a place: a hint at the right moment, and only once. */
export const lessons: Readonly<Record<string, { from?: Text; text: Text }>> = {
  z_kettle: {
    text: [
      'Луг гудит. Стой. Болт в руку ({bolt}), кидай вперёд. Треснет, считай до трёх и беги. Секунда у тебя.',
      'The meadow hums. Stop. Take a bolt ({bolt}), throw it ahead. It cracks, count to three and run. You have one second.',
    ],
  },
  z_button: {
    text: [
      'Лощина. Пищит детектор, это беда. Гудит само, это она. Встань и слушай. Пыль поползла, за ней не ходи.',
      'The hollow. The detector beeps, that’s trouble. It hums by itself, that’s the one. Stand and listen. If dust moves, don’t follow it.',
    ],
  },
  z_strays: {
    text: [
      'По кустам псы бродят, трое. Сперва рычат, потом едят. Пока рычат, решай: кинуть им поесть или стрелять.',
      'Dogs in those bushes, three of them. First they growl, then they eat. While they growl, decide: throw them some food, or shoot.',
    ],
  },
  z_dogs: {
    from: ['Мельник', 'The Miller'],
    text: [
      'Стой. Одна не ходит. Спиной к стене, и пяться. Колбаса есть? Кинь. Только не в белоухую стреляй.',
      'Stop. There’s never just one. Back to a wall, and retreat. Any sausage? Throw it. And don’t shoot the one with the white ear.',
    ],
  },
  z_depot: {
    from: ['Шпала', 'Sleeper'],
    text: [
      'Ближе не надо. Ворота одни. Дыр в заборе две. Крыша плоская. Подойди, решим.',
      'Close enough. One gate. Two holes in the fence. Flat roof. Come over, we’ll decide.',
    ],
  },
  z_ford: {
    from: ['Кеша Полтора', 'Kesha One-and-a-Half'],
    text: [
      'Ты у запруды, что ли? Там камни скользкие и в воде гудит! Болты кидай! Ну ты даёшь, я б ни в жизнь!',
      'You at the weir? The stones are slippery and the water hums! Throw bolts! You’re mad, I’d never!',
    ],
  },
  z_bog: {
    from: ['Пост № 4', 'Post No. 4'],
    text: [
      'Четвёртый, всем на болоте. Увидите ровный асфальт и услышите музыку, не вставать. Приём.',
      'Post Four to anyone in the bog. If you see smooth asphalt and hear music, do not step on it. Over.',
    ],
  },
  z_farm: {
    from: ['Мурашкин', 'Murashkin'],
    text: [
      'Ты на ферме? Кабан, значит, сперва топнет, потом прямо побежит. Ты вбок. Он поворачивать не умеет.',
      'You’re at the farm? A boar stamps first, then it runs straight. You jump aside. It can’t turn.',
    ],
  },
  z_echo: {
    from: ['Устав', 'Ustav'],
    text: [
      'Овраг задаёт вопросы. Отвечать запрещено, пункт три. Пункт три написан после Сидорчука.',
      'The ravine asks questions. Answering is forbidden, clause three. Clause three was written after Sidorchuk.',
    ],
  },
  z_post: {
    from: ['Устав', 'Ustav'],
    text: [
      'Почтальон передвигается при отсутствии наблюдения. Наблюдайте. Моргать разрешается одним глазом.',
      'The Postman moves in the absence of observation. Observe. You may blink with one eye.',
    ],
  },
};
