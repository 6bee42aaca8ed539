/*
 * Holds encyclopedia entries about an operating system, its maker, its desktop helpers and common
 * hardware, as one constant object keyed by slug. An entry carries its category, optional aliases,
 * a Russian and an English body, and sometimes a discussion thread. The bodies refer to other
 * entries through [[slug|label]] marks and to their own footnotes through {{ref|n}}, so the
 * meaning of a string depends on the keys and lists around it. The links form loops, as orvane98
 * leads to quorvex and back, and no entry can be treated as the root of a tree.
 */
import type { Article } from '../article.ts';

/**
 * Footnotes count from 1 and belong to one language: in orvane98 the Russian {{ref|2}} means
 * references[1], while the English body has its own list with a single item. Inserting a reference
 * at the front therefore means renumbering the marks in that body. Section positions differ too,
 * as the criticism of orvane98 sits at index 2 in Russian and index 1 in English. Talk messages
 * are stored oldest first, and their dates are day-first strings, so sorting them as text would
 * not follow time. Replies carry no parent field; only a "Re:" subject ties them to a message.
 */
export const system: Record<string, Article> = {
  orvane98: {
    category: 'os',
    aliases: ['orvane'],
    ru: {
      title: 'Orvane',
      lead: `<b>Orvane</b> — операционная система корпорации [[quorvex|Quorvex]] для домашних и учрежденческих компьютеров. Известна кнопкой «Пуск», бирюзовым рабочим столом и привычкой спрашивать, уверены ли вы.

По оценке производителя, установлена на девяти компьютерах из десяти{{ref|1}}. Десятый в ремонте.`,
      sections: [
        {
          title: 'История',
          content: `Первая версия вышла в 1985 году на трёх [[floppy|дискетах]] и требовала четвёртую, чистую, «на всякий случай». Окна в ней не перекрывались: разработчики считали невежливым загораживать одно другим.

Версия 1995 года принесла панель задач, длинные имена файлов и очередь у магазинов. Вторая редакция (1998) узнаёт цифровые камеры и [[mouse|мыши]] с колёсиком.

<table class="knowlary-box"><tr><th>Год</th><th>Версия</th><th>Запомнилась</th></tr><tr><td>1985</td><td>1.0</td><td>часами в углу</td></tr><tr><td>1990</td><td>3.0</td><td>пасьянсом</td></tr><tr><td>1995</td><td>95</td><td>кнопкой «Пуск»</td></tr><tr><td>1998</td><td>98</td><td>этой статьёй</td></tr></table>`,
        },
        {
          title: 'Устройство',
          content: `Система делит внимание процессора между программами. Программы делят внимание пользователя. Если внимания не хватает, появляется синий экран: он успокаивает.

За порядком следят:
<ul><li><b>Корзина</b>, где лежит то, что вы удалили по ошибке;</li><li><b>[[defrag|дефрагментация]]</b>, которую никто не досмотрел до конца;</li><li><b>[[pinnet|Pinnet]]</b>, который видел всё.</li></ul>`,
        },
        {
          title: 'Критика',
          content: `Противники упрекают систему в том, что для выключения нужно нажать «Пуск». Сторонники отвечают, что так же устроена жизнь{{ref|2}}.`,
        },
      ],
      references: [
        'Пресс-релиз Quorvex от 25 июня 1998 года. Считали в здании Quorvex.',
        'М. Тишинский. «Пока грузится», [[eveningmodem|Вечерний Модем]], 1998.',
      ],
    },
    en: {
      title: 'Orvane',
      lead: `<b>Orvane</b> is an operating system for home and office computers by [[quorvex|Quorvex]]. It is known for the Start button, a teal desktop and a habit of asking whether you are sure.

According to its maker it runs on nine computers out of ten{{ref|1}}. The tenth is being repaired.`,
      sections: [
        {
          title: 'History',
          content: `The first version (1985) came on three [[floppy|floppy disks]] and asked for a fourth, empty one, "just in case". Its windows did not overlap: the developers found it impolite to stand in front of one another.

The release of 1995 brought the taskbar, long file names and queues outside shops. The Second Edition of 1998 recognises digital cameras and mice with wheels.`,
        },
        {
          title: 'Criticism',
          content: `Opponents point out that one presses "Start" to stop. Supporters reply that most things in life work this way.`,
        },
      ],
      references: ['Quorvex press release, 25 June 1998. The counting took place inside the Quorvex building.'],
    },
    talk: [
      {
        author: 'Лавочкин',
        subject: 'Десятый компьютер',
        message: 'Уточните, что с ним. Читатели волнуются.',
        english: ['Lavochkin', 'The tenth computer', 'Please tell what is wrong with it. Readers worry.'],
        date: '12.10.1998 14:02',
      },
      {
        author: 'Сова_12',
        subject: 'Re: Десятый компьютер',
        message: 'Блок питания. К пятнице обещают.',
        english: ['Owl_12', 'Re: The tenth computer', 'The power supply. They promise it for Friday.'],
        date: '12.10.1998 16:40',
      },
      {
        author: 'Лавочкин',
        subject: 'Пятница прошла',
        message: 'И что?',
        english: ['Lavochkin', 'Friday is over', 'Well?'],
        date: '19.10.1998 09:15',
      },
    ],
  },
  quorvex: {
    category: 'os',
    ru: {
      title: 'Quorvex',
      lead: `<b>Quorvex</b> — корпорация, выпускающая [[orvane98|Orvane]], [[voyant|Voyant]] и коврики для [[mouse|мыши]]. Коврики прибыльнее всего.`,
      sections: [
        {
          title: 'Основание',
          content: `Фирму основали в 1981 году в гараже двое студентов, поспоривших, поместится ли туда третий. Третий поместился и стал финансовым директором.

Название составили из букв, которые реже всего стирались на клавиатуре.`,
        },
        {
          title: 'Корпоративные традиции',
          content: `Каждую пятницу сотрудники пользуются собственными программами. По понедельникам пишут исправления.

<blockquote>Мы не делаем ошибок. Мы делаем версии.<br><i>Из речи на двухлетии компании</i></blockquote>`,
        },
        {
          title: 'Здание',
          content: `Главное здание построено в форме буквы Q. В хвостике столовая. Новички первую неделю ходят по кругу и считают, что идут на совещание; к пятнице так оно и оказывается.

На крыше стоит тарелка. Официально для спутниковой связи, неофициально под неё в дождь встают курильщики.`,
        },
        {
          title: 'Служба поддержки',
          content: `Принимает четыре тысячи звонков в день. Половина решается словами «а теперь включите». Сотрудница Мэрион работает с 1985 года, отвечает тем же голосом и, по слухам, знает, где лежит исходный текст пасьянса{{ref|1}}.`,
        },
      ],
      references: ['Лежит. Мы спросили. Она вздохнула.'],
    },
    en: {
      title: 'Quorvex',
      lead: `<b>Quorvex</b> is the corporation behind [[orvane98|Orvane]], [[voyant|Voyant]] and a line of mouse pads. The mouse pads earn the most.`,
      sections: [
        {
          title: 'Origins',
          content: `Founded in 1981 in a garage by two students who argued whether a third would fit. He did, and became head of finance. The name consists of the keys that wear out last.`,
        },
      ],
    },
  },
  pinnet: {
    category: 'software',
    ru: {
      title: 'Pinnet',
      lead: `<b>Pinnet</b> — помощник в виде скрепки, живущий на рабочем столе [[orvane98|Orvane]]. Вид дружелюбный. Происхождение канцелярское.`,
      sections: [
        {
          title: 'Поведение',
          content: `Следит глазами за курсором, моргает раз в шесть секунд, даёт советы. Наблюдения энтузиастов показали, что молчит он чаще, чем говорит, но запоминают его за остальное{{ref|1}}.

Если помощника спрятать, он прячется. Если позвать, приходит и делает вид, что ничего не было.`,
        },
        {
          title: 'В культуре',
          content: `Скрепке посвящены [[pinnet-fans|страница поклонников]], два анекдота и один развод.`,
        },
      ],
      references: ['Отчёт кружка «Юный ассистентовед», Рыбинск, 1998.'],
    },
    en: {
      title: 'Pinnet',
      lead: `<b>Pinnet</b> is an assistant in the shape of a paper clip that lives on the [[orvane98|Orvane]] desktop. Friendly by character, stationery by origin.`,
      sections: [
        {
          title: 'Behaviour',
          content: `It follows the pointer with its eyes, blinks every six seconds and offers advice. When hidden it hides; when called it returns and acts as if nothing had happened.`,
        },
      ],
    },
    talk: [
      {
        author: 'Розен',
        subject: 'Нейтральность',
        message: 'Статья явно написана скрепкой.',
        english: ['Rosen', 'Neutrality', 'This article was plainly written by a paper clip.'],
        date: '03.11.1998 11:11',
      },
      {
        author: 'Гость',
        subject: 'Re: Нейтральность',
        message: 'Похоже, вы пишете комментарий. Вам помочь?',
        english: ['Guest', 'Re: Neutrality', 'It looks like you are writing a comment. Would you like help?'],
        date: '03.11.1998 11:12',
      },
    ],
  },
  defrag: {
    category: 'software',
    ru: {
      title: 'Дефрагментация диска',
      lead: `<b>Дефрагментация</b> — перекладывание квадратиков на винчестере из беспорядка в порядок. Вторая по популярности телепередача в домах с компьютером.`,
      sections: [
        {
          title: 'Как это работает',
          content: `Файлы хранятся кусками, где нашлось место. Программа собирает куски вместе, и головка диска меньше бегает.

<pre>до:     КО ...  Т НА ..  КЛ .. АВИ

после:  КОТ НА КЛАВИ ..............</pre>

Недостающее «АТУРЕ» ищите в конце диска.`,
        },
        {
          title: 'Влияние на человека',
          content: `Наблюдение за квадратиками снижает давление. В санатории «Сосновый бор» процедуру прописывают через день, по сорок минут, с чаем.`,
        },
      ],
    },
    en: {
      title: 'Disk defragmentation',
      lead: `<b>Defragmentation</b> is the moving of little squares on a hard disk from disorder into order. It is the second most watched programme in homes with a computer.`,
      sections: [
        {
          title: 'Effects',
          content: `Watching the squares lowers blood pressure. Nobody knows how it ends: everybody has gone to make tea.`,
        },
      ],
    },
  },
  floppy: {
    category: 'hardware',
    aliases: ['diskette'],
    ru: {
      title: 'Дискета',
      lead: `<b>Дискета</b> — квадратный предмет, на который помещается 1,44 мегабайта, одна курсовая или одна десятая песни.`,
      sections: [
        {
          title: 'Свойства',
          content: `<ul><li>читается там, где записана;</li><li>не читается там, где нужна;</li><li>приклеенная к холодильнику магнитом, становится украшением.</li></ul>

Шторка защищает от пыли и от размышлений: щёлкать ею можно часами.`,
        },
        {
          title: 'Будущее',
          content: `Специалисты уверены, что значок «Сохранить» всегда будет выглядеть как дискета и что дети всегда будут знать почему{{ref|1}}.`,
        },
      ],
      references: ['Сборник «Компьютер 2010: прогнозы», глава 4. В главе 5 описан летающий модем.'],
    },
    en: {
      title: 'Floppy disk',
      lead: `A <b>floppy disk</b> is a square object that holds 1.44 megabytes, one term paper, or a tenth of a song. It is not floppy.`,
      sections: [
        {
          title: 'Properties',
          content: `It can be read where it was written and cannot be read where it is needed. Fixed to a refrigerator with a magnet, it becomes a decoration.`,
        },
      ],
    },
  },
  mouse: {
    category: 'hardware',
    ru: {
      title: 'Мышь (устройство)',
      lead: `<b>Мышь</b> — манипулятор с двумя кнопками и хвостом. Левая кнопка для дела, правая для любопытства.`,
      sections: [
        {
          title: 'Шарик',
          content: `Внутри живёт резиновый шарик. Он собирает со стола пыль, крошки и характер хозяина. Раз в месяц шарик вынимают, моют и теряют под шкафом.

Споры о шарике ведутся в эхе RU.FLAME.MOD по понедельникам, см. [[echomoss|Echomoss]].`,
        },
        {
          title: 'Единица измерения',
          content: `Путь мыши измеряют в <i>микки</i>. За рабочий день бухгалтер проходит мышью около двухсот метров, в конце квартала до километра.`,
        },
      ],
    },
    en: {
      title: 'Mouse (device)',
      lead: `A <b>mouse</b> is a pointing device with two buttons and a tail. The left button is for business, the right one for curiosity.`,
      sections: [
        {
          title: 'The ball',
          content: `Inside lives a rubber ball that collects dust, crumbs and its owner's temper. Once a month it is taken out, washed, and lost under the cupboard.`,
        },
      ],
    },
  },
  modem: {
    category: 'hardware',
    ru: {
      title: 'Модем',
      lead: `<b>Модем</b> — прибор, который поёт в телефон, чтобы компьютеры поняли друг друга. Слово составлено из «модулятор» и «демодулятор»; третье слово, которое говорят при обрыве связи, в название не вошло.`,
      sections: [
        {
          title: 'Песня',
          content: `Соединение длится около двадцати секунд и состоит из набора номера, приветствия, спора о скорости и шипения, означающего согласие. Опытный пользователь по звуку узнаёт провайдера, погоду и чем кончится вечер.`,
        },
        {
          title: 'Скорости',
          content: `<table class="knowlary-box"><tr><th>Бит/с</th><th>Страница</th><th>Песня</th></tr><tr><td>14 400</td><td>чай</td><td>ночь</td></tr><tr><td>33 600</td><td>полчашки</td><td>обед</td></tr><tr><td>56 000</td><td>глоток</td><td>слухи</td></tr></table>

О скорости 56 000 известно в основном со слов Барона из чата [[lanternroom|Lanternroom]].`,
        },
        {
          title: 'Семья и модем',
          content: `Модем занимает [[phone|телефон]]. Телефон один. Дальнейшее описано в классической литературе.`,
        },
      ],
    },
    en: {
      title: 'Modem',
      lead: `A <b>modem</b> sings into a telephone so that computers may understand each other. The word is made of "modulator" and "demodulator"; the third word, said when the line drops, was left out.`,
      sections: [
        {
          title: 'The song',
          content: `A connection takes about twenty seconds: dialling, greeting, an argument about speed, and a hiss that means consent.`,
        },
      ],
    },
    talk: [
      {
        author: 'Elektra',
        subject: 'Слухи',
        message: 'В таблице у 56000 надо писать «33600». Скоро объясню почему.',
        english: ['Elektra', 'Rumours', 'In the table, 56000 should read "33600". I shall soon explain why.'],
        date: '20.11.1998 23:10',
      },
      {
        author: 'Baron_56K',
        subject: 'Re: Слухи',
        message: 'Требую источник!',
        english: ['Baron_56K', 'Re: Rumours', 'I demand a source!'],
        date: '20.11.1998 23:11',
      },
    ],
  },
};
