import type { Article } from '../article.ts';

/** What is inside the computer, and what hangs on its wires. */
export const parts: Record<string, Article> = {
  harddisk: {
    category: 'hardware',
    aliases: ['hdd', 'winchester'],
    ru: {
      title: 'Винчестер',
      lead: `<b>Винчестер</b>, он же жёсткий диск, — коробка, в которой вращается всё, что вы не успели записать на [[floppy|дискету]]. Шуршит, когда думает. Когда перестаёт шуршать, начинаете думать вы.`,
      sections: [
        {
          title: 'Устройство',
          content: `Внутри крутятся блестящие блины, над ними летает головка. Расстояние между ними меньше пылинки. Если увеличить головку до размеров самолёта, она летела бы в миллиметре над полем и на ходу пересчитывала колоски{{ref|1}}.

Поэтому по компьютеру не стучат. Даже ласково. Даже если помогло в прошлый раз.`,
        },
        {
          title: 'Куда девается место',
          content: `Место на винчестере убывает само. Наблюдения 1998 года:
<table class="knowlary-box"><tr><th>День</th><th>Свободно</th><th>Что поставили</th></tr><tr><td>понедельник</td><td>900 Мб</td><td>ничего</td></tr><tr><td>вторник</td><td>610 Мб</td><td>ничего</td></tr><tr><td>среда</td><td>12 Мб</td><td>«пусть полежит»</td></tr></table>

В папке «Разное» обычно лежит папка «Разное старое», а в ней программа, ради которой всё и затевалось.`,
        },
        {
          title: 'Примета',
          content: `Диск, на который «точно хватит на всю жизнь», живёт до Нового года. Продавцы знают об этом и не спорят: они тоже так говорили.`,
        },
      ],
      references: ['Считал кружок авиамоделистов, г. Жуковский. Самолёт им так и не дали.'],
    },
    en: {
      title: 'Hard disk',
      lead: `A <b>hard disk</b> is a box in which everything turns that you had no time to copy to a [[floppy]]. It rustles when it thinks. When it stops rustling, you start thinking.`,
      sections: [
        {
          title: 'How it works',
          content: `Shining plates spin inside, and a head flies above them closer than a speck of dust. Blown up to the size of an aeroplane it would travel a millimetre over a field and count the ears of wheat as it went. This is why one does not knock on a computer. Not even kindly.`,
        },
        {
          title: 'Where the space goes',
          content: `Nobody knows. On Monday there were 900 megabytes free, on Wednesday 12, and nothing had been installed. A disk that "will do for a lifetime" does until New Year.`,
        },
      ],
    },
    talk: [
      {
        author: 'Розен',
        subject: 'Таблица',
        message: 'Что значит «пусть полежит»? Это не название программы.',
        english: ['Rosen', 'The table', 'What does "let it lie" mean? That is not the name of a program.'],
        date: '14.11.1998 12:20',
      },
      {
        author: 'Кошкин, Тверь',
        subject: 'Re: Таблица',
        message: 'У меня так папка называется. 588 Мб.',
        english: ['Koshkin, Tver', 'Re: The table', 'I have a folder of that name. 588 MB.'],
        date: '14.11.1998 12:31',
      },
    ],
  },
  monitor: {
    category: 'hardware',
    ru: {
      title: 'Монитор',
      lead: `<b>Монитор</b> — ящик, который смотрит на вас с другой стороны стола. Бывает на 14 дюймов, на 15 и «у начальника».`,
      sections: [
        {
          title: 'Размагничивание',
          content: `Если поднести к экрану магнит, появится радуга. Если нажать кнопку «Degauss», раздастся «БОММ», картинка вздрогнет, и радуга уйдёт. Нажимать второй раз необязательно, но все нажимают.

Магнит с холодильника кладут обратно на холодильник. Дискету с него снимают заранее.`,
        },
        {
          title: 'Защита от излучения',
          content: `<ul><li><b>кактус.</b> Стоит сбоку, ничего не защищает, зато цветёт раз в семь лет, и весь отдел ходит смотреть;</li><li><b>стеклянный фильтр.</b> Снимает статическое электричество и тысячу рублей;</li><li><b>перерыв.</b> Десять минут каждый час. Единственное средство с доказанным действием и без инструкции.</li></ul>`,
        },
        {
          title: 'Мерцание',
          content: `При 60 герцах экран моргает шестьдесят раз в секунду, человек реже. Частоту меняют в свойствах экрана. Если после этого стало темно, подождите пятнадцать секунд: система вернёт всё назад и сделает вид, что вы не трогали.`,
        },
      ],
    },
    en: {
      title: 'Monitor',
      lead: `A <b>monitor</b> is a box that looks at you from the other side of the table. It comes in 14 inches, in 15, and in the size of the manager's.`,
      sections: [
        {
          title: 'Protection from rays',
          content: `A cactus protects from nothing, but flowers once in seven years. A glass filter removes static electricity and money. Ten minutes away from the screen every hour are the only remedy that was ever proved to work.`,
        },
        {
          title: 'The Degauss button',
          content: `It says BONG, the picture shivers, the rainbow in the corner is gone. Pressing it again does nothing. Everybody presses it again.`,
        },
      ],
    },
  },
  cpu: {
    category: 'hardware',
    aliases: ['processor'],
    ru: {
      title: 'Процессор',
      lead: `<b>Процессор</b> складывает числа. Больше он ничего не умеет, но складывает так быстро, что никто не замечает.`,
      sections: [
        {
          title: 'Мегагерцы',
          content: `Мегагерц это миллион раз в секунду. Процессор на 300 мегагерц успевает за секунду триста миллионов раз подождать, пока вы найдёте букву «ф».

Скорость печати среднего пользователя равна 0,000003 мегагерца. Учёные предлагают не вешать эту цифру в офисах.`,
        },
        {
          title: 'Разгон',
          content: `Переставив перемычку, можно заставить процессор работать быстрее, чем он согласился на заводе. Первые полчаса он рад. Потом пахнет.

Подробности собирают на Solderhall; там же обсуждают, считается ли форточка системой охлаждения. Считается, если открыта в сторону корпуса.`,
        },
        {
          title: 'Закон удвоения',
          content: `Каждые полтора года процессоры становятся вдвое быстрее. Программы узнают об этом за неделю до выхода и толстеют заранее{{ref|1}}.`,
        },
      ],
      references: [
        'Поэтому [[notepad|Блокнот]] открывается одинаково долго с 1990 года. Он просто не читает новостей.',
      ],
    },
    en: {
      title: 'Processor',
      lead: `A <b>processor</b> adds numbers. It can do nothing else, but it adds so fast that nobody has noticed.`,
      sections: [
        {
          title: 'Megahertz',
          content: `At 300 megahertz it manages to wait three hundred million times a second for you to find the letter Q. Every eighteen months processors become twice as fast; programs hear of it a week earlier and put on weight in time.`,
        },
      ],
    },
  },
  soundcard: {
    category: 'hardware',
    ru: {
      title: 'Звуковая карта',
      lead: `<b>Звуковая карта</b> нужна, чтобы все в квартире знали: письмо пришло.`,
      sections: [
        {
          title: 'До неё',
          content: `Раньше в компьютере жил один динамик, размером с пуговицу, и умел одну ноту за раз. На нём исполняли Баха. Бах выдержал, соседи нет.

Динамик до сих пор внутри. Он просыпается, если включить компьютер без клавиатуры, и жалуется [[bios|BIOS]].`,
        },
        {
          title: 'Три гнезда',
          content: `Зелёное, синее и розовое. Колонки подходят ко всем трём, звук идёт из одного. Проверено: если воткнуть наугад, попадаешь с третьего раза, сколько бы раз ни втыкал до этого.`,
        },
        {
          title: 'Запись голоса',
          content: `Услышав свой голос в записи, человек спрашивает: «Это я?» Да. Остальные слышат его таким всегда и ничего, здороваются.`,
        },
      ],
    },
    en: {
      title: 'Sound card',
      lead: `A <b>sound card</b> exists so that everybody in the flat may know: a letter has arrived.`,
      sections: [
        {
          title: 'Before it',
          content: `There was one loudspeaker the size of a button, and it knew one note at a time. People played Bach on it. Bach withstood this. The speaker is still there; it complains to the [[bios|BIOS]] when the keyboard is missing.`,
        },
      ],
    },
  },
  printer: {
    category: 'hardware',
    ru: {
      title: 'Принтер',
      lead: `<b>Принтер</b> чувствует, когда вы торопитесь.`,
      sections: [
        {
          title: 'Виды',
          content: `<table class="knowlary-box"><tr><th>Вид</th><th>Звук</th><th>Характер</th></tr><tr><td>матричный</td><td>пила и комар</td><td>честный, но только ночью</td></tr><tr><td>струйный</td><td>вздох</td><td>чёрный кончается вместе с розовым</td></tr><tr><td>лазерный</td><td>у соседнего отдела</td><td>там и печатает</td></tr></table>`,
        },
        {
          title: 'Зажевало',
          content: `Порядок действий установлен ГОСТом, которого никто не видел:
<ol><li>Потянуть на себя.</li><li>Остановиться с половиной листа в руке.</li><li>Открыть крышку, на которой написано «не открывать».</li><li>Позвать человека, при котором он заработает (см. [[admin|Системный администратор]]).</li></ol>`,
        },
        {
          title: 'Последний лист',
          content: `Бумага кончается на предпоследней странице диплома. Диплом из 61 страницы и диплом из 60 печатают поэтому одинаково: с паузой, бегом в киоск и чужими обоями на обороте.`,
        },
      ],
    },
    en: {
      title: 'Printer',
      lead: `A <b>printer</b> can feel that you are in a hurry.`,
      sections: [
        {
          title: 'When the paper is stuck',
          content: `<ol><li>Pull.</li><li>Stop with half of the sheet in your hand.</li><li>Open the lid that says "do not open".</li><li>Fetch the [[admin|person]] in whose presence it will work.</li></ol>`,
        },
      ],
    },
    talk: [
      {
        author: 'Дипломница',
        subject: 'Правда',
        message: 'Последняя страница у меня на обоях в цветочек. Комиссия встала.',
        english: ['Graduate', 'True', 'My last page is on flowered wallpaper. The board rose to its feet.'],
        date: '02.11.1998 15:47',
      },
    ],
  },
  joystick: {
    category: 'hardware',
    ru: {
      title: 'Джойстик',
      lead: `<b>Джойстик</b> — ручка, которая поворачивает самолёт, если наклониться вместе с ней.`,
      sections: [
        {
          title: 'Калибровка',
          content: `«Поставьте ручку в среднее положение и нажмите кнопку». Среднее положение у каждого джойстика своё, обычно слева внизу. Причина в хлебной крошке, реже в семечке. Научное описание составил лифтёр на пенсии с [[joypit|форума Joypit]].`,
        },
        {
          title: 'Наклон игрока',
          content: `Человек наклоняется вместе с самолётом, задерживает дыхание на посадке и уворачивается от пуль головой. Измерения показали, что самолёт от этого не поворачивает{{ref|1}}. Измерявший при этом наклонился. См. также [[центробежная сила]].`,
        },
      ],
      references: ['Кафедра физкультуры, Казань. Стул сломался на втором вираже.'],
    },
    en: {
      title: 'Joystick',
      lead: `A <b>joystick</b> is a handle that turns the aeroplane if you lean over with it. Measurements show that the leaning has no effect. The person who measured was leaning.`,
      sections: [],
    },
  },
  upgrade: {
    category: 'hardware',
    ru: {
      title: 'Апгрейд',
      lead: `<b>Апгрейд</b> — замена одной детали компьютера, после которой приходится заменить остальные.`,
      sections: [
        {
          title: 'Цепочка',
          content: `Новой [[blazecard|видеокарте]] нужна новая плата. Плате новая память. Памяти новый корпус, потому что старый не закрывается. Через месяц от прежнего компьютера остаётся наклейка и [[mouse|мышь]]. Мышь проводом не достаёт.

Философы спрашивают, тот ли это компьютер. Мама спрашивает, сколько это стоило. На первый вопрос ответить легче.`,
        },
        {
          title: 'Лишний винтик',
          content: `После сборки остаётся всегда. Его кладут в баночку. Когда баночка полна, из неё можно собрать ещё один компьютер, но опять останется винтик.`,
        },
      ],
    },
    en: {
      title: 'Upgrade',
      lead: `An <b>upgrade</b> is the replacement of one part of a computer, after which all the others have to be replaced.`,
      sections: [
        {
          title: 'The spare screw',
          content: `There is always one left. It goes into a jar. From a full jar one can build another computer, and then there will be a screw left.`,
        },
      ],
    },
  },
  pager: {
    category: 'hardware',
    ru: {
      title: 'Пейджер',
      lead: `<b>Пейджер</b> — прибор на поясе, который сообщает, что вам надо найти телефон.`,
      sections: [
        {
          title: 'Девушка-оператор',
          content: `Сообщение диктуют оператору голосом. Оператор за смену узнаёт о человечестве всё и никому не рассказывает. «Скучаю, купи картошки» она набирает сорок раз в день и каждый раз без запятой, чтобы вышло теплее.

В 1997 году в Екатеринбурге абонент продиктовал предложение руки и сердца, оператор переспросила: «Точно отправлять?» Он подумал, купил цветы и пошёл сам. Оператор была на свадьбе{{ref|1}}.`,
        },
        {
          title: 'Наследники',
          content: `Компьютерный пейджер называется [[pingle|Pingle]]. Его на пояс не повесишь, зато он пищит «о-оу» и будит всю квартиру сразу.`,
        },
      ],
      references: ['Тамадой. Текст тостов занял шесть сообщений по 80 знаков.'],
    },
    en: {
      title: 'Pager',
      lead: `A <b>pager</b> is a device on your belt that tells you to go and find a telephone.`,
      sections: [
        {
          title: 'The operator',
          content: `Messages are dictated to an operator. In 1997 a subscriber in Yekaterinburg dictated a proposal of marriage; the operator asked: "Shall I really send this?" He thought it over, bought flowers and went himself.`,
        },
      ],
    },
  },
};
