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
  gravemark: {
    category: 'games',
    aliases: ['gravemark98'],
    ru: {
      title: 'Gravemark 98',
      lead: `<b>Gravemark 98</b> — стрельба по бесам в плохо освещённых помещениях. Отличается умными врагами и дробовиком со звуком подъездной двери.`,
      sections: [
        {
          title: 'Пятый уровень',
          content: `Самое известное место игры. Выход открывает рычаг за левой статуей, причём за другой левой. На поиски рычага в среднем уходит 3 часа 20 минут, после чего игрок звонит тому, кто подсказал, и молчит в трубку.`,
        },
        {
          title: 'Коды',
          content: `Код VOKRZ набирают прямо в игре. Бесы, как сообщает сама игра, очень разочарованы. См. также [[keepraid]].`,
        },
        {
          title: 'Кто такие бесы',
          content: `Ночная смена, не вернувшаяся наверх. Известно тринадцать видов. Издают звуки, которые при включённом переводе оказываются словами: «домой», «посвети», «ещё пять минут». Автор статьи просил передать, что раздел он больше дополнять не будет.`,
        },
        {
          title: 'Перевод',
          content: `Русскую версию выпустила фирма Vordex. Главного беса озвучил Коля Насморкин, и бес получился такой расстроенный, что некоторые игроки опускают дробовик. Тогда он показывает дверь. Это считается прохождением.`,
        },
      ],
    },
    en: {
      title: 'Gravemark 98',
      lead: `<b>Gravemark 98</b> is about shooting demons in badly lit rooms. The lever on level five is behind the statue. You are welcome.`,
      sections: [],
    },
    talk: [
      {
        author: 'Sergeant_Pixel',
        subject: 'СТАТУЯ',
        message: 'СПАСИБО!!!! три часа двадцать минут это точно я',
        date: '22.11.1998 19:48',
      },
    ],
  },
  keepraid: {
    category: 'games',
    aliases: ['keepraid3d'],
    ru: {
      title: 'Keepraid 3D',
      lead: `<b>Keepraid 3D</b> — шестьдесят глав о бегстве бывшего юнги Браннока из замка Кронварт. Идёт под DOS на всём, что включается.`,
      sections: [
        {
          title: 'Тайники',
          content: `Часть стен отодвигается, если нажать пробел. Герой при этом клянётся якорем. Игроки, прошедшие замок, ещё неделю толкают стены в подъезде. В доме 14 по улице Мира таким образом найдена кладовка с велосипедом 1961 года.`,
        },
        {
          title: 'Собаки',
          content: `Слышны раньше, чем видны. Опытный игрок по лаю определяет породу, расстояние и есть ли за стеной дверь. Один такой игрок работает теперь почтальоном и доволен{{ref|1}}.`,
        },
      ],
      references: ['Участок № 7. Собаки ставят ему пять из пяти.'],
    },
    en: {
      title: 'Keepraid 3D',
      lead: `<b>Keepraid 3D</b> is a walk through a castle with a gun and a suspicious mind. Some walls move. Players keep pushing walls at home for about a week.`,
      sections: [],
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
  minesweeper: {
    category: 'games',
    ru: {
      title: 'Сапёр',
      lead: `<b>Сапёр</b> — логическая игра, в которой логика заканчивается за одну клетку до победы.`,
      sections: [
        {
          title: 'Значение',
          content: `Научила целое поколение левому и правому щелчку, арифметике до восьми и смирению. Жёлтое лицо наверху — единственный начальник, который радуется вместе с вами.`,
        },
        {
          title: 'Техника',
          content: `Первый щелчок безопасен: мины раскладывают после него. Цифра говорит, сколько мин рядом. Если вокруг цифры уже стоят все флажки, нажмите на ней обе кнопки мыши, и остальные клетки откроются сами.`,
        },
        {
          title: 'Последние две клетки',
          content: `Там везение. Сапёры настоящие просят передать, что у них так не бывает, и стучат по дереву.`,
        },
      ],
    },
    en: {
      title: 'Minesweeper',
      lead: `<b>Minesweeper</b> is a game of logic in which logic ends one square before victory. The yellow face above is the only superior who rejoices with you.`,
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
    talk: [{ author: 'Гость из Твери', subject: 'ротестую', message: 'равда же!', date: '18.11.1998 21:30' }],
  },
};
