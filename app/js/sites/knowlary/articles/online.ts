import type { Article } from '../article.ts';

/** Life on the line. */
export const online: Record<string, Article> = {
  email: {
    category: 'internet',
    aliases: ['mail'],
    ru: {
      title: 'Электронная почта',
      lead: `<b>Электронная почта</b> доставляет письмо за минуту. Ответ приходит через неделю, потому что отвечает по-прежнему человек.`,
      sections: [
        {
          title: 'Адрес',
          content: `Состоит из имени, собаки и дома. «Собакой» знак @ называют в России, в других странах он улитка, обезьянка и рулет с селёдкой. Диктовать адрес по [[phone|телефону]] умеет один человек на подъезд: «вася, собака, нет, имя вася, а собака отдельно».`,
        },
        {
          title: 'Вложение',
          content: `Письмо «Во вложении отчёт» приходит без вложения в 34% случаев. Следом идёт письмо «Вот теперь во вложении отчёт», в нём вложение есть, но это фотография дачи.`,
        },
        {
          title: 'Письма счастья',
          content: `«Перешли десяти друзьям, и будет тебе удача. Один пастух из Перу не переслал…» Пастух найден. Живёт хорошо, компьютера нет{{ref|1}}.`,
        },
      ],
      references: ['М. Тишинский, [[eveningmodem|Вечерний Модем]]. Командировку не оплатили.'],
    },
    en: {
      title: 'E-mail',
      lead: `<b>E-mail</b> delivers a letter in a minute. The answer comes in a week, since it is still written by a human being.`,
      sections: [
        {
          title: 'Attachments',
          content: `"The report is attached" arrives without a report in 34% of cases. It is followed by "now it really is attached", with a photograph of somebody's garden.`,
        },
        {
          title: 'Chain letters',
          content: `"Send this to ten friends. A shepherd in Peru did not..." The shepherd has been found. He is well. He has no computer.`,
        },
      ],
    },
  },
  encoding: {
    category: 'internet',
    aliases: ['koi8'],
    ru: {
      title: 'Кодировка',
      lead: `<b>Кодировка</b> решает, увидите вы «Привет» или «оПХБЕР». Русских букв тридцать три, а способов их записать пять. Примирить способы пытались, получился шестой.`,
      sections: [
        {
          title: 'Опознавание',
          content: `<table class="knowlary-box"><tr><th>Вы видите</th><th>Вам прислали</th></tr><tr><td>оПХБЕР</td><td>буквы Windows, а читаете вы как КОИ-8</td></tr><tr><td>рТЙЧЕФ</td><td>наоборот</td></tr><tr><td>Ïðèâåò</td><td>по-русски, но через Францию</td></tr><tr><td>??????</td><td>это уже навсегда</td></tr></table>`,
        },
        {
          title: 'Письмо Сергею',
          content: `В 1996 году студентка из Новосибирска получила признание в любви, записанное не той кодировкой, и решила, что это адрес на болгарском. Почтальон расшифровал. У него был опыт: дома стоял [[modem|модем]] на 2400{{ref|1}}.`,
        },
        {
          title: 'Что делать',
          content: `Искать на странице слова «Windows | КОИ-8 | Latin» и нажимать по очереди. Latin переводит russkiy tekst v latinskiy, i ego pochemu-to srazu chitaesh vsluh.`,
        },
      ],
      references: ['Сергей и студентка женаты. Почтальону пишут на бумаге.'],
    },
    en: {
      title: 'Encoding',
      lead: `An <b>encoding</b> decides whether you see "Привет" or "оПХБЕР". There are thirty-three Russian letters and five ways to write them down. Somebody tried to reconcile the ways; that was the sixth.`,
      sections: [
        {
          title: 'A letter',
          content: `In 1996 a student in Novosibirsk received a declaration of love in the wrong encoding and took it for a Bulgarian address. The postman deciphered it. He had a [[modem]] at home.`,
        },
      ],
    },
  },
  provider: {
    category: 'internet',
    ru: {
      title: 'Провайдер',
      lead: `<b>Провайдер</b> — люди в соседнем районе, у которых занято.`,
      sections: [
        {
          title: 'Дозвон',
          content: `Набор, короткие гудки, снова набор. Программа повторяет сама, человек не отходит, чтобы не пропустить. Среднее время дозвона в пятницу вечером равно одной серии любого сериала. В 23:40 все ложатся, и [[modem|модем]] поёт с первого раза, уже никому.`,
        },
        {
          title: 'Карточка',
          content: `Интернет продают в киоске, на карточке, между жвачкой и батарейками. Под серебряной полоской пароль. Стирать монеткой, не ключом: ключ стирает ещё и пароль.`,
        },
        {
          title: 'Служба поддержки',
          content: `Спросит, выключали ли вы модем. Выключите, включите. Если помогло, скажите спасибо. Если не помогло, всё равно скажите: человек там один, ночью, и у него тоже [[tea|чай]] остыл.`,
        },
      ],
    },
    en: {
      title: 'Provider',
      lead: `A <b>provider</b> is a group of people in the next district whose line is engaged.`,
      sections: [
        {
          title: 'Getting through',
          content: `On Friday night it takes one episode of any series. At 23:40 everybody goes to bed, and the [[modem]] sings at the first try, to nobody.`,
        },
      ],
    },
  },
  nickname: {
    category: 'internet',
    ru: {
      title: 'Ник',
      lead: `<b>Ник</b> — имя, которое человек выбрал сам, в четырнадцать лет, за три секунды, навсегда.`,
      sections: [
        {
          title: 'Строение',
          content: `Хищник, цвет, год рождения: Black_Wolf_83. Если занято, добавляют подчёркивания. В чате [[lanternroom|Lanternroom]] одновременно сидели Black_Wolf, Black__Wolf и B_l_a_c_k_Wolf. Все трое оказались бухгалтерами, третий женщиной.`,
        },
        {
          title: 'Встреча в реале',
          content: `На встречах зовут друг друга никами, потому что «Виктор Семёнович» к этому человеку не подходит, а Пупсик_2000 очень даже.`,
        },
        {
          title: 'Юридическая сторона',
          content: `В 1998 году загс города Мышкин отказался записать ребёнка как Admin. Родители согласились на Адам и заходят под ним в Сеть.`,
        },
      ],
    },
    en: {
      title: 'Nickname',
      lead: `A <b>nickname</b> is a name that people choose for themselves, at fourteen, in three seconds, for ever. It consists of a beast of prey, a colour and a year of birth. Black_Wolf, Black__Wolf and B_l_a_c_k_Wolf met in a chat once. All three were accountants.`,
      sections: [],
    },
  },
  netiquette: {
    category: 'internet',
    ru: {
      title: 'Сетевой этикет',
      lead: `<b>Сетевой этикет</b> — правила, которые все знают и которые поэтому приходится писать красным.`,
      sections: [
        {
          title: 'Основы',
          content: `<ol><li>Не пишите ЗАГЛАВНЫМИ. Вас слышно.</li><li>Прежде чем спросить, поищите. Прежде чем ответить «поищи», вспомните себя.</li><li>Не цитируйте письмо целиком, чтобы добавить «+1».</li><li>По ту сторону экрана тоже человек. Иногда [[quipstack|кошка]], но чаще человек.</li><li>Если хочется написать грубость, напишите её в [[notepad|Блокнот]]. Он никому не скажет.</li></ol>`,
        },
        {
          title: 'Закон спора',
          content: `Любой спор в Сети заканчивается одним из трёх способов: пришёл модератор, пришла мама, кончилась [[provider|карточка]]{{ref|1}}.`,
        },
      ],
      references: ['Четвёртый способ, «один из спорящих согласился», описан в 1994 году, повторить опыт не удалось.'],
    },
    en: {
      title: 'Netiquette',
      lead: `<b>Netiquette</b> is a set of rules that everybody knows and that therefore have to be written in red.`,
      sections: [
        {
          title: 'Basics',
          content: `Do not write IN CAPITALS; you can be heard. Search before you ask; before you answer "go and search", remember yourself. There is a person on the other side of the screen. Every argument ends in one of three ways: a moderator comes, mother comes, or the card runs out.`,
        },
      ],
    },
  },
  counter: {
    category: 'internet',
    ru: {
      title: 'Счётчик посещений',
      lead: `<b>Счётчик посещений</b> стоит внизу страницы и показывает, сколько раз её автор проверил, работает ли счётчик.`,
      sections: [
        {
          title: 'Начальное значение',
          content: `Начинать с нуля неловко. Поэтому счётчик заводят с 1000, иногда с 31337. Самый честный счётчик Рунета, на странице кружка макраме из Кинешмы, показывает 4 и не стесняется{{ref|1}}.`,
        },
        {
          title: 'Юбилейный посетитель',
          content: `«Вы тысячный! Напишите мне!» Тысячным чаще всего бывает тот, кто нажал «Обновить». Редко это незнакомец, и тогда автор отвечает на его письмо в ту же секунду, длинно, с фотографиями.`,
        },
      ],
      references: ['Зайдите к ним. Пусть будет 5.'],
    },
    en: {
      title: 'Hit counter',
      lead: `A <b>hit counter</b> shows how often its owner has checked whether the counter works. To begin at zero is embarrassing, so counters start at a thousand. The most honest one stands on the page of a macramé circle: it says 4.`,
      sections: [],
    },
  },
  guestbook: {
    category: 'internet',
    ru: {
      title: 'Гостевая книга',
      lead: `<b>Гостевая книга</b> — место, где прохожий оставляет слово «Прикольно» и адрес своей страницы. Хозяин отвечает «Спасибо!!!» и идёт туда писать «Прикольно».`,
      sections: [
        {
          title: 'Жанры записи',
          content: `<ul><li>«Классный сайт! Заходите ко мне»;</li><li>«Кто знает пароль от этой игры???»;</li><li>«Проверка связи» и ниже «Связь есть»;</li><li>«Ищу Олю, отдыхали в Анапе в 1989»;</li><li>тишина на полгода, и потом одна запись, из-за которой хозяин не закрывает сайт.</li></ul>`,
        },
        {
          title: 'Оля',
          content: `Нашлась. Написала в ту же книгу, строчкой ниже, через одиннадцать месяцев{{ref|1}}.`,
        },
      ],
      references: ['Страница «Всё о карбюраторах», запись 212 и 213. Хозяин сайта перекрасил их в золотой.'],
    },
    en: {
      title: 'Guestbook',
      lead: `A <b>guestbook</b> is where a passer-by leaves the word "cool" and the address of his own page. The owner thanks him and goes there to write "cool".`,
      sections: [
        {
          title: 'Olya',
          content: `"Looking for Olya, we were on holiday in Anapa in 1989" stood in the guestbook of a page about carburettors. She answered one line below, eleven months later. The owner has painted both lines gold.`,
        },
      ],
    },
    talk: [
      {
        author: 'Карбюраторщик',
        subject: 'Уточнение',
        message: 'Золотой у меня получился жёлтый. Но они сказали, что видно.',
        english: ['Carburettor man', 'Correction', 'My golden one came out yellow. But they said one can see it.'],
        date: '21.11.1998 19:03',
      },
    ],
  },
  banner: {
    category: 'internet',
    ru: {
      title: 'Баннер',
      lead: `<b>Баннер</b> — картинка 468 на 60, которая мигает, чтобы вы не дочитали.`,
      sections: [
        {
          title: 'Виды',
          content: `<ul><li><b>«Нажми меня»:</b> честный;</li><li><b>окно с кнопкой «ОК»:</b> прикидывается системой;</li><li><b>обезьяна, которую надо догнать:</b> догнавшие не рады;</li><li><b>88 на 31:</b> маленький, дружеский, вешается внизу [[homepage|страницы]] в знак любви.</li></ul>`,
        },
        {
          title: 'Обменная сеть',
          content: `Вы показываете чужой баннер тысячу раз, ваш показывают девятьсот. Куда деваются сто показов, знает только сеть. Говорят, на них греется сторож.`,
        },
      ],
    },
    en: {
      title: 'Banner',
      lead: `A <b>banner</b> is a picture of 468 by 60 that blinks so that you may not finish reading. You show a stranger's banner a thousand times, yours is shown nine hundred. Where the hundred go, only the network knows.`,
      sections: [],
    },
  },
  search: {
    category: 'internet',
    aliases: ['lookwell'],
    ru: {
      title: 'Поисковая машина',
      lead: `<b>Поисковая машина</b> знает, где лежит всё, и находит рядом.`,
      sections: [
        {
          title: 'Что ищут',
          content: `Журнал запросов Lookwell за одну ночь, без имён:
<pre>рефераты
рефераты бесплатно
рефераты бесплатно хорошие
как объяснить маме что такое интернет
мама что такое интернет
погода
почему не грузится погода</pre>`,
        },
        {
          title: 'Искусство вопроса',
          content: `Машина понимает слова, но не вздохи. Вместо «ну это, с лысым, где они едут» напишите «кино дорога». Если не помогло, спросите на форуме [[flickcellar|Flickcellar]]: там отвечают именно на вздохи.`,
        },
      ],
    },
    en: {
      title: 'Search engine',
      lead: `A <b>search engine</b> knows where everything lies and finds what lies beside it. It understands words, but not sighs.`,
      sections: [],
    },
  },
  pingle: {
    category: 'internet',
    ru: {
      title: 'Pingle',
      lead: `<b>Pingle</b> — компьютерный [[pager|пейджер]]. У каждого абонента номер. Чем короче номер, тем раньше человек перестал спать.`,
      sections: [
        {
          title: 'Статусы',
          content: `<table class="knowlary-box"><tr><th>Написано</th><th>Значит</th></tr><tr><td>На месте</td><td>ушёл, забыл выключить</td></tr><tr><td>Отошёл</td><td>смотрит на экран и ждёт одного человека</td></tr><tr><td>Занят</td><td>раскладывает пасьянс</td></tr><tr><td>Невидимый</td><td>все знают, что он тут</td></tr></table>`,
        },
        {
          title: 'Шестизначные',
          content: `Обладатели шестизначных номеров здороваются кивком. Номер дарят на свадьбу, завещают и один раз обменяли на мотоцикл с коляской{{ref|1}}.`,
        },
      ],
      references: ['Коляску потом выкупали отдельно.'],
    },
    en: {
      title: 'Pingle',
      lead: `<b>Pingle</b> is a [[pager]] inside the computer. Every subscriber has a number; the shorter it is, the earlier its owner stopped sleeping. "Away" means: is looking at the screen and waiting for one person.`,
      sections: [],
    },
  },
  burrowtown: {
    category: 'internet',
    ru: {
      title: 'Burrowtown',
      lead: `<b>Burrowtown</b> — город из [[homepage|домашних страничек]]. Десять кварталов, ключ под ковриком, свободные участки есть всегда.`,
      sections: [
        {
          title: 'Достопримечательности',
          content: `<ul><li>музей одиноких перчаток: воссоединил одиннадцать пар;</li><li>стройка Вадима, «скоро!», с марта 1997 года; приезжают посмотреть на забор;</li><li>маяк, который набирает на клавиатуре почтальонша Люба.</li></ul>`,
        },
        {
          title: 'Перепись',
          content: `В 1998 году администрация обошла все дома. В шести шёл ремонт, в двух спали, в одном налили супа. Население решено считать в тарелках.`,
        },
      ],
    },
    en: {
      title: 'Burrowtown',
      lead: `<b>Burrowtown</b> is a town made of [[homepage|home pages]]: ten quarters, the key under the mat, always a free plot. Its sights are a museum of single gloves and a building site that has been opening "soon" since March 1997.`,
      sections: [],
    },
  },
  joypit: {
    category: 'games',
    ru: {
      title: 'Joypit',
      lead: `<b>Joypit</b> — форум, где игроки помогают друг другу, отвлекаясь на то, кто у кого взял диск.`,
      sections: [
        {
          title: 'Диск',
          content: `История диска с [[keepraid|Keepraid 3D]] тянется с августа 1998 года, по объёму приближается к эпосу и изучается на вечернем отделении. Главный герой, Бабай, диск отдал. Но не тому.`,
        },
        {
          title: 'Дед с джойстиком',
          content: `Лифтёр на пенсии, знает ответы на все вопросы, кроме собственного пароля. Пароль ему напоминает внук.`,
        },
      ],
    },
    en: {
      title: 'Joypit',
      lead: `<b>Joypit</b> is a forum where players help each other and then return to the question of who has whose disc. The story of one of them has been going on since August and is by now an epic.`,
      sections: [],
    },
  },
};
