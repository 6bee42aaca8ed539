import type { Article } from '../article.ts';

export const games: Record<string, Article> = {
  gantry: {
    category: 'games',
    ru: {
      title: 'Gantry',
      lead: `<b>Gantry</b> — магазин игр без коробок, работающий с 1998 года. Принадлежит фирме Ostler, которая сначала хотела только обновлять собственные игры.`,
      sections: [
        {
          title: 'Принцип',
          content: `Игра покупается, загружается и остаётся в библиотеке. Библиотека растёт. Времени играть не прибавляется. Экономисты называют это <i>эффектом полки</i> и не смотрят на свои полки.`,
        },
        {
          title: 'Распродажи',
          content: `Пока не проводились. Если проведут, у человечества могут возникнуть сложности.`,
        },
        {
          title: 'Первый покупатель',
          content: `Житель Рыбинска, октябрь 1998 года. Взял [[keepraid|Keepraid 3D]] и спросил, можно ли пощупать. Ему прислали кусок картона. Картон хранится в рамке, игра пройдена дважды.`,
        },
        {
          title: 'Возврат',
          content: `Игру можно удалить и поставить снова: библиотека помнит. Это единственная библиотека, где с вас не спросят, почему просрочили и чья это котлета на странице 40.`,
        },
      ],
    },
    en: {
      title: 'Gantry',
      lead: `<b>Gantry</b> is a shop for games without boxes. The library grows, the time to play does not; economists call this the <i>shelf effect</i> and avoid looking at their own shelves.`,
      sections: [
        { title: 'Sales', content: `None have been held so far. If one ever is, mankind may be in difficulties.` },
      ],
    },
  },
  blazecard: {
    category: 'hardware',
    ru: {
      title: 'Blazecard',
      lead: `<b>Blazecard</b> — ускоритель трёхмерной графики. До него взрывы состояли из квадратов, после него из гладких квадратов.`,
      sections: [
        {
          title: 'Связка',
          content: `Две карты можно соединить проводом. Скорость удваивается, стоимость тоже, температура в комнате поднимается на два градуса. В Воркуте связку покупают семьями.`,
        },
        {
          title: 'Покупка',
          content: `Покупают её трое: тот, кто разбирается, тот, кто платит, и тот, кто объясняет дома. Часто это один человек, и ему тяжелее всех. Проверенная формулировка: «Для учёбы».`,
        },
        {
          title: 'Шум',
          content: `Вентилятор слышно в соседней комнате. Зато, когда он замолкает, слышно в соседнем доме.`,
        },
      ],
    },
    en: {
      title: 'Blazecard',
      lead: `<b>Blazecard</b> speeds up 3D graphics. Before it explosions were made of squares; since then they have been made of smooth squares.`,
      sections: [],
    },
  },
  tarvik: {
    category: 'software',
    ru: {
      title: 'Тарвик (вирус)',
      lead: `<b>Тарвик</b> — вирус, стирающий BIOS. Просыпается раз в месяц, как квартальный отчёт, только чаще.`,
      sections: [
        {
          title: 'Лечение',
          content: `Антивирус Sentrel находит его за минуту. Пользователь Кошкин из Твери находит его каждый месяц, потому что хранит «для коллекции» в папке «НЕ ОТКРЫВАТЬ».`,
        },
      ],
    },
    en: {
      title: 'Tarvik (virus)',
      lead: `<b>Tarvik</b> is a virus that erases the [[bios|BIOS]]. It wakes up once a month, like a report, only more punctually.`,
      sections: [
        {
          title: 'Cure',
          content: `The [[antivirus]] finds it in a minute. Mr Koshkin of Tver has it found every month, since he keeps it "for the collection" in a folder called DO NOT OPEN.`,
        },
      ],
    },
  },
  tea: {
    category: 'culture',
    ru: {
      title: 'Чай (при компьютере)',
      lead: `<b>Чай</b> — жидкость, без которой не загружается ничего длиннее двух минут. Главный естественный враг клавиатуры.`,
      sections: [
        {
          title: 'Расположение',
          content: `Слева, на расстоянии вытянутого локтя, в кружке, которую не жалко. Правило записано чаем на полях всех инструкций мира.`,
        },
        {
          title: 'Если пролили',
          content: `<ol><li>Выключите.</li><li>Переверните.</li><li>Сушите двое суток.</li><li>Клавиша «П» больше не работает. Живите без неё: ривет, ока, сасибо.</li></ol>`,
        },
      ],
    },
    en: {
      title: 'Tea (near a computer)',
      lead: `<b>Tea</b> is a liquid without which nothing longer than two minutes will load. It is the natural enemy of the keyboard.`,
      sections: [
        { title: 'If spilled', content: `Switch off, turn over, wait two days. The letter P will be gone. Ersevere.` },
      ],
    },
    talk: [
      {
        author: 'Гость из Твери',
        subject: 'ротестую',
        message: 'равда же!',
        english: ['A guest from Tver', 'rotest', 'ut it is true!'],
        date: '18.11.1998 21:30',
      },
    ],
  },
};
