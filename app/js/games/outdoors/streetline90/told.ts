import type { Told } from '#kits/games/desktop/told.ts';

export const told: Told = {
  review: {
    title: 'Streetline 90',
    author: 'Тимур Горошко',
    score: '9',
    lead: 'Игра про город, в котором звонит телефон, и вы почему-то подходите.',
    text: [
      'Камера висит на уровне четвёртого этажа. Я живу на четвёртом этаже. Первый час я искал на экране себя в окне.',
      'Вам дают работу люди, которых слышно только наполовину. Одна просит вернуть в кино вторую половину фильма, другой потерял трамвай. Ни одно слово не объяснено, всё понятно. Через неделю я поймал себя на том, что так же разговариваю с женой.',
      'Полиция не стреляет, пока её не попросят. Она выходит из машины, придерживает фуражку и бежит. Её жалко. Я сдался ей один раз просто из вежливости.',
      'Минусы: тёща в багажнике считает банки. Девятка. Десятку отдам, когда найду второй конец улицы Ленина.',
    ],
    plus: 'в каждой чужой машине играет чужое радио',
    minus: 'трамвай всегда прав, и с этим надо жить',
  },
  article: {
    id: 'streetline90',
    aliases: ['streetline'],
    ru: {
      title: 'Streetline 90',
      lead: '<b>Streetline 90</b>: компьютерная игра студии «Четвёртый этаж» о Свердловске 1990 года, каким его видно с балкона.',
      sections: [
        {
          title: 'Сюжет',
          content:
            'Герой должен за радиоприёмник, получает в подарок кинотеатр до утра и ищет того, кто продал трамвай № 4. Между этими событиями он отвечает на звонки.',
        },
        {
          title: 'Город',
          content:
            'Девяносто улиц, из них две Ленина. Тридцать таксофонов. Шестьдесят домов, о которых кто-нибудь что-нибудь помнит. Пруд не продаётся.',
        },
        {
          title: 'Транспорт',
          content: 'Тридцать видов. «Клоп» переворачивается на поворотах и считает это манёвром.',
        },
      ],
    },
    en: {
      title: 'Streetline 90',
      lead: '<b>Streetline 90</b>: a computer game by the studio Fourth Floor about Sverdlovsk in 1990, as seen from a balcony.',
      sections: [
        {
          title: 'Plot',
          content:
            'The hero owes for a radio set, is given a cinema until the morning, and looks for whoever has sold tram number 4. In between he answers the telephone.',
        },
        {
          title: 'The city',
          content:
            'Ninety streets, two of them Lenin Street. Thirty payphones. Sixty houses of which somebody remembers something. The pond is not for sale.',
        },
        { title: 'Transport', content: 'Thirty kinds. The «Klop» turns over in bends and calls it a manoeuvre.' },
      ],
    },
    caption: ['Машина милиции, вид с балкона', 'A militia car, seen from a balcony'],
  },
  remark: {
    text: [
      'Там на углу звонил телефон. Я снял трубку. Меня попросили не трясти. Теперь я стою очень ровно.',
      'A telephone rang on a corner there. I picked it up. I was asked not to shake it. Now I am standing very still.',
    ],
    excuse: ['Жду звонка. Он сказал: на углу', 'I am waiting for a call. It said: at the corner'],
  },
};
