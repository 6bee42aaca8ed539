import type { Article } from '../article.ts';

export const life: Record<string, Article> = {
  phone: {
    category: 'hardware',
    ru: {
      title: 'Телефон',
      lead: `<b>Телефон</b> — прибор, который занимает [[modem|модем]]. До появления Интернета использовался для разговоров.`,
      sections: [
        {
          title: 'Параллельный аппарат',
          content: `Второй телефон в той же квартире. Если снять с него трубку во время соединения, слышно море. Если сказать в море «Ты скоро?», соединение обрывается на 97%.

В 1997 году семья Пановых (Иваново) составила график: с шести до девяти говорит мама, с девяти до полуночи папа, после полуночи модем. График висит до сих пор, хотя сын вырос, женился и живёт отдельно.`,
        },
        {
          title: 'Ночной тариф',
          content: `С полуночи до восьми линия дешевле вдвое. Учителя информатики узнают пользователей ночного тарифа по рассадке: ближе к стене, чтобы было к чему прислониться.`,
        },
      ],
    },
    en: {
      title: 'Telephone',
      lead: `A <b>telephone</b> is the device that a [[modem]] occupies. Before the Internet it was used for talking.`,
      sections: [
        {
          title: 'The second receiver',
          content: `If somebody lifts it during a connection, one can hear the sea. If that somebody asks the sea "Will you be long?", the line drops at 97%.`,
        },
      ],
    },
    talk: [
      {
        author: 'Панова Л.',
        subject: 'Наш график',
        message: 'Откуда вы знаете про график???',
        english: ['Panova L.', 'Our schedule', 'How do you know about the schedule???'],
        date: '08.11.1998 20:15',
      },
      {
        author: 'Сова_12',
        subject: 'Re: Наш график',
        message: 'Ваш сын написал. Он передаёт привет и просит позвонить. После девяти.',
        english: [
          'Owl_12',
          'Re: Our schedule',
          'Your son wrote it. He sends his love and asks you to ring. After nine.',
        ],
        date: '08.11.1998 23:59',
      },
    ],
  },
  keyboard: {
    category: 'hardware',
    ru: {
      title: 'Клавиатура',
      lead: `<b>Клавиатура</b> — сто одна клавиша, из которых человек знает сорок, а кошка все.`,
      sections: [
        {
          title: 'Малоизученные клавиши',
          content: `<table class="knowlary-box"><tr><th>Клавиша</th><th>Что делает</th></tr><tr><td>Scroll Lock</td><td>зажигает лампочку</td></tr><tr><td>Pause</td><td>удивляет</td></tr><tr><td>Insert</td><td>стирает то, что вы ещё не дочитали</td></tr><tr><td>F12</td><td>никто не вернулся, чтобы рассказать</td></tr></table>`,
        },
        {
          title: 'Археология',
          content: `Перевёрнутая клавиатура хранит историю хозяина послойно: сверху печенье, ниже сухари, в основании семечки 1995 года. Студенты истфака МГУ по одной клавиатуре восстановили рацион лаборатории за три года и защитили по нему курсовую{{ref|1}}.`,
        },
      ],
      references: ['Оценка «хорошо». Снизили за поедание источника.'],
    },
    en: {
      title: 'Keyboard',
      lead: `A <b>keyboard</b> has 101 keys, of which a person knows forty and a cat knows all.`,
      sections: [
        {
          title: 'Little-known keys',
          content: `<ul><li><b>Scroll Lock</b> lights a lamp.</li><li><b>Pause</b> surprises.</li><li><b>Insert</b> erases what you had not finished reading.</li></ul>`,
        },
      ],
    },
  },
  cdrom: {
    category: 'hardware',
    aliases: ['cd-rom'],
    ru: {
      title: 'Компакт-диск',
      lead: `<b>Компакт-диск</b> вмещает 650 мегабайт, или 451 [[floppy|дискету]], или всё, что вы напишете за жизнь, и останется место для музыки.`,
      sections: [
        {
          title: 'Выдвижная подставка',
          content: `Легенда о пользователе, который принял лоток дисковода за подставку для кофе, рассказывается во всех странах. Служба поддержки Quorvex проверила: это был один и тот же человек, он много путешествовал.`,
        },
        {
          title: 'Диск из журнала',
          content: `К журналам об играх прилагают диск. Читатели покупают диск, к которому приложен журнал. На дисках к [[playmoor|Playmoor]] в 1998 году издано сорок демоверсий, две заставки и, по ошибке, фотография [[чебурек]]а.`,
        },
        {
          title: 'Если поцарапан',
          content: `Народные средства: зубная паста, банановая кожура, доброе слово. Помогает третье, потому что после него диск перестают тереть первыми двумя.`,
        },
      ],
    },
    en: {
      title: 'Compact disc',
      lead: `A <b>compact disc</b> holds 650 megabytes, or 451 [[floppy|floppy disks]], or everything you will write in your life with room left for music.`,
      sections: [
        {
          title: 'The cup holder',
          content: `The legend of the user who took the tray for a cup holder is told in every country. Quorvex support has checked: it was the same man; he travelled a lot.`,
        },
      ],
    },
  },
  bios: {
    category: 'hardware',
    ru: {
      title: 'BIOS',
      lead: `<b>BIOS</b> — первое, что просыпается в компьютере. Считает память, ищет диски, здоровается писком. До первого чая не разговаривает.`,
      sections: [
        {
          title: 'Язык писков',
          content: `<ul><li><b>один короткий:</b> всё хорошо;</li><li><b>один длинный, два коротких:</b> видеокарта обиделась;</li><li><b>длинные без конца:</b> память вынули протереть и не вернули;</li><li><b>тишина:</b> см. [[tarvik|Тарвик]].</li></ul>`,
        },
        {
          title: 'Пароль',
          content: `Ставят, чтобы брат не играл. Брат вынимает батарейку, пароль исчезает, время становится 1 января 1980 года. Так в России возникло поколение, для которого праздник наступает, когда захочешь.`,
        },
      ],
    },
    en: {
      title: 'BIOS',
      lead: `The <b>BIOS</b> is the first to wake up in a computer. It counts the memory, looks for disks and greets with a beep. It does not talk before its first tea.`,
      sections: [],
    },
  },
  homepage: {
    category: 'internet',
    ru: {
      title: 'Домашняя страница',
      lead: `<b>Домашняя страница</b> — комната, которую человек построил себе в Сети. Обои выбирает сам, поэтому читать её трудно, а забыть невозможно.`,
      sections: [
        {
          title: 'Обязательные части',
          content: `<ol><li>Огонь, полоска.</li><li>Надпись «Страница в разработке». Разработка не заканчивается, как и человек.</li><li>Счётчик. Первые сто посетителей хозяин, следующие пятьдесят мама.</li><li>Гостевая книга, где друг написал «Прикольно».</li><li>Раздел «Ссылки», из которого когда-то ушли и не вернулись.</li></ol>`,
        },
        {
          title: 'Значение',
          content: `Исследователи будущего станут изучать по этим страницам, как жили обычные люди{{ref|1}}. Обычные люди просят предупредить за неделю, чтобы прибраться.`,
        },
      ],
      references: ['Если страницы сохранятся. Пожалуйста, сохраните.'],
    },
    en: {
      title: 'Home page',
      lead: `A <b>home page</b> is a room that somebody has built on the Net. He chose the wallpaper himself, so it is hard to read and impossible to forget.`,
      sections: [
        {
          title: 'Required parts',
          content: `A line of fire. A sign "under construction". A counter whose first hundred visitors are the owner and the next fifty his mother. A guestbook in which a friend has written "cool".`,
        },
      ],
    },
  },
  webring: {
    category: 'internet',
    ru: {
      title: 'Веб-кольцо',
      lead: `<b>Веб-кольцо</b> — хоровод сайтов. Каждый держит за руку следующего, и если идти всё время «Дальше», вернёшься туда, откуда вышел, но поздно.`,
      sections: [
        {
          title: '«Маленький Интернет»',
          content: `Кольцо из восьми сайтов: поисковик, библиотека, журнал, эхи, фильм, конец света, музыка и пейджер. Составители уверяют, что порядок случайный. Философы возражают.`,
        },
        {
          title: 'Рекорд',
          content: `Пенсионер Г. Н. Ухов обходит кольцо каждое утро вместо прогулки. Врач доволен пульсом, но просит открывать форточку.`,
        },
      ],
    },
    en: {
      title: 'Web ring',
      lead: `A <b>web ring</b> is a round dance of sites. Each holds the hand of the next; whoever keeps choosing "next" comes back to where he started, only later.`,
      sections: [],
    },
  },
  shareware: {
    category: 'software',
    ru: {
      title: 'Условно-бесплатная программа',
      lead: `<b>Условно-бесплатная программа</b> работает тридцать дней, после чего смотрит на вас.`,
      sections: [
        {
          title: 'Тридцать первый день',
          content: `Появляется окно: «Вы пользуетесь программой 31 день. Зарегистрируйтесь!» Окно закрывают. На 400-й день закрывают не читая. Архиватор одного из редакторов Knowlary показывает «Вы пользуетесь программой 1612 дней» и, судя по тону, уже не надеется.`,
        },
        {
          title: 'Кто платит',
          content: `В 1996 году заплатил один человек, бухгалтер из Орла. Автор программы приехал с ним познакомиться. Теперь они соседи.`,
        },
      ],
    },
    en: {
      title: 'Shareware',
      lead: `<b>Shareware</b> works for thirty days and then looks at you. In 1996 one person paid. The author came to meet him; they are neighbours now.`,
      sections: [],
    },
  },
  illegal: {
    category: 'os',
    ru: {
      title: 'Недопустимая операция',
      lead: `«<b>Программа выполнила недопустимую операцию и будет закрыта</b>» — самая короткая повесть на русском языке: есть герой, проступок и наказание.`,
      sections: [
        {
          title: 'Толкования',
          content: `Бабушки, увидев окно впервые, выключают компьютер из розетки и проверяют, заперта ли дверь. Юристы отмечают, что обвиняемой не дали слова. Кнопка «Подробнее» содержит подробности, но на языке суда.`,
        },
        {
          title: 'В литературе',
          content: `<blockquote>Я выполнил недопустимую операцию.<br>Закрой меня. Не спрашивай зачем.<br><i>Вадим Лирик, «Касса и модем», 1998</i></blockquote>`,
        },
      ],
    },
    en: {
      title: 'Illegal operation',
      lead: `"<b>This program has performed an illegal operation and will be shut down</b>" is the shortest crime novel: a hero, a deed, a punishment. Lawyers note that the accused was not heard.`,
      sections: [],
    },
  },
  screensaver: {
    category: 'software',
    ru: {
      title: 'Заставка',
      lead: `<b>Заставка</b> включается, когда вы ушли, чтобы экран не скучал. Бережёт люминофор, выдаёт начальству длину обеда.`,
      sections: [
        {
          title: 'Любимые сюжеты',
          content: `Трубы, звёзды, лабиринт. За трубами наблюдают в надежде, что они когда-нибудь соединятся. По данным опроса, 8% пользователей видели чайник. Остальные им завидуют.`,
        },
        {
          title: 'Этикет',
          content: `Увидев у коллеги заставку, двигать его мышь нельзя: может открыться то, что он спрятал под трубами. Чаще всего там [[solitaire|Косынка]]. Реже заявление об уходе, написанное и не отправленное в марте.`,
        },
      ],
    },
    en: {
      title: 'Screen saver',
      lead: `A <b>screen saver</b> starts when you have left, so that the screen does not get bored. Eight per cent of users say they have seen the teapot. The others envy them.`,
      sections: [],
    },
  },
  club: {
    category: 'culture',
    aliases: ['brennhold'],
    ru: {
      title: 'Компьютерный клуб «Brennhold»',
      lead: `<b>«Brennhold»</b> — подвал с двенадцатью компьютерами, одним окном и историей.`,
      sections: [
        {
          title: 'Обстановка',
          content: `Открыт в 1996 году в бывшей овощной лавке. Пахнет картошкой и адреналином. На стене правила: не бить мышью, не кричать «он за тобой», сменную обувь ставить на вешалку.`,
        },
        {
          title: 'Ночь с пятницы на субботу',
          content: `Дверь запирают в 22:00, отпирают в 8:00. Внутри двенадцать мест и девятнадцать человек. Утром из клуба выходят бледные люди, щурятся, здороваются с дворником и рассказывают ему, как всё было. Дворник [[Ринат]] знает все карты [[voltgrave|Voltgrave II]], не сыграв ни разу.`,
        },
        {
          title: 'Команда «Рассада»',
          content: `Утренняя группа пенсионерок, действующий чемпион района. Тренируются по средам, когда привозят рассаду и можно сразу к метро.`,
        },
        {
          title: 'Доска почёта',
          content: `Под ней тумбочка с потерянным. За два года накоплены: 14 шарфов, один сапог (левый, пришёл сам, с болота) и записка «Мама, я у Серёжи, уроки сделал». Серёжа просит забрать.`,
        },
      ],
    },
    en: {
      title: 'Computer club Brennhold',
      lead: `<b>Brennhold</b> is a cellar with twelve computers, one window and a history. On Friday nights it holds nineteen people.`,
      sections: [],
    },
    talk: [
      {
        author: 'Ариадна Львовна',
        subject: 'Неточность',
        message: 'Рассаду привозят по четвергам. В остальном верно, 30:4.',
        english: ['Ariadna Lvovna', 'An inaccuracy', 'The seedlings come on Thursdays. The rest is right, 30:4.'],
        date: '25.11.1998 08:10',
      },
    ],
  },
  voltgrave: {
    category: 'games',
    ru: {
      title: 'Voltgrave II',
      lead: `<b>Voltgrave II</b> — игра, где все бегают, прыгают и не дружат. Породила школьные сборные, шнурованные мыши и слово «рельса» в значении «беда».`,
      sections: [
        {
          title: 'Первая карта',
          content: `Симметричная, с балкой посередине. На балке обычно сидит Дима из 11-Б. Об этом знают все, кроме тех, кто сейчас бежит под ней.`,
        },
        {
          title: 'Прыжок на ракете',
          content: `Способ подняться наверх, потеряв здоровье и друзей. Физики из Дубны подсчитали силу отдачи и попросили не повторять на даче.`,
        },
        {
          title: 'Ночной чемпионат',
          content: `Проходит в клубе «[[club|Brennhold]]». В 1998 году финал выиграл человек, который спал лицом на пробеле. Он прыгал сорок минут, и никто не попал.`,
        },
      ],
    },
    en: {
      title: 'Voltgrave II',
      lead: `<b>Voltgrave II</b> is a game in which everybody runs, jumps and makes no friends. On the first map somebody is always sitting on the beam.`,
      sections: [],
    },
  },
  admin: {
    category: 'culture',
    ru: {
      title: 'Системный администратор',
      lead: `<b>Системный администратор</b> — человек, при котором всё работает. Уходит, и перестаёт. Причину ищут физики.`,
      sections: [
        {
          title: 'Приметы',
          content: `Свитер, борода, связка ключей от комнат, которых нет на плане. Питается тем, что принесли извиняясь. Отвечает на вопрос вопросом: «А что вы нажали?»`,
        },
        {
          title: 'Ничего не нажимали',
          content: `Фраза произносится в 100% случаев. Статистика нажатий с ней не согласна, но администратор её никому не показывает: он добрый.`,
        },
        {
          title: 'Праздник',
          content: `Своего дня у профессии нет{{ref|1}}. Поздравляют обычно в момент, когда что-нибудь упало.`,
        },
      ],
      references: ['На ноябрь 1998 года. Предлагаем последнюю пятницу июля: тепло и все в отпуске.'],
    },
    en: {
      title: 'System administrator',
      lead: `A <b>system administrator</b> is a person in whose presence everything works. Physicists are looking into it. He answers a question with a question: "What did you press?"`,
      sections: [],
    },
  },
};
