import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  review: {
    title: 'Wastrel 2',
    author: 'Василиса К.',
    score: '9',
    lead: 'Послали того, кого не жалко. Наконец-то игра, которая не врёт с первой минуты.',
    text: [
      'Маяк сдох, лампа за хребтом. Ласковых слов тут не держат, вода дороже. Бить можно в жало, в клешни или сразу в глаза, и я, женщина мирная, била в глаза.',
      'Перед последней дверью сидит старик. Я подняла острогу. Он подвинул мне чай и сказал, что убивать будем потом. Стою с острогой, чай стынет.',
      'Совет начинающим: пейте.',
    ],
    plus: 'четыре конца, плакаты на стенах не врут',
    minus: 'я теперь так разговариваю в очереди',
  },
  article: {
    id: 'wastrel',
    aliases: ['wastrel2'],
    ru: {
      title: 'Wastrel 2',
      lead: `<b>Wastrel 2</b> — ролевая игра про погасший маяк, старика с чаем и ответственность за обоих.`,
      sections: [
        {
          title: 'Аттестатор',
          content: `Железный ящик в святилище задаёт три вопроса по гражданской обороне. Ответы висят на стенах. Игроки принимают их за украшения, как и в жизни.`,
        },
        {
          title: 'Старик Воссли',
          content: `С ним можно подраться, а можно поговорить. Опрос [[joypit|Joypit]]: подрались 71%, загрузили старое сохранение и поговорили 70%. Один процент сказал, что ни о чём не жалеет, и долго молчал в теме.`,
        },
      ],
    },
    en: {
      title: 'Wastrel 2',
      lead: `<b>Wastrel 2</b> is a role-playing game about a dark lighthouse, an old man with tea, and the responsibility for both. 71% of players fought the old man. 70% loaded an earlier game and talked to him.`,
      sections: [],
    },
    caption: ['Маяк. Старик внутри, чай тоже', 'The lighthouse. The old man is inside, so is the tea'],
  },
  remark: {
    text: [
      'Пустыня, жара, ни одного канцелярского магазина. Возьмите меня с собой.',
      'A desert, heat, and not one stationer’s. Take me with you.',
    ],
    excuse: ['Я в командировке', 'I am on a business trip'],
  },
};
