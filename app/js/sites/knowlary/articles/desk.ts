import type { Article } from '../article.ts';

/** The system as its users know it. */
export const desk: Record<string, Article> = {
  recyclebin: {
    category: 'os',
    aliases: ['trash'],
    ru: {
      title: 'Корзина',
      lead: `<b>Корзина</b> — место на рабочем столе [[orvane98|Orvane]], куда файл уходит подумать. Если передумали вы, его можно вернуть.`,
      sections: [
        {
          title: 'Что там лежит',
          content: `Перепись корзин 1998 года (опрошено 640 дворов и один институт):
<table class="knowlary-box"><tr><td>41%</td><td>«Новая папка», «Новая папка (2)», «Новая папка (3)»</td></tr><tr><td>30%</td><td>письма, которые не стоило писать</td></tr><tr><td>18%</td><td>игра, удалённая перед сессией</td></tr><tr><td>11%</td><td>она же, снова</td></tr></table>`,
        },
        {
          title: 'Мимо корзины',
          content: `Если удалять с нажатым Shift, файл исчезает сразу. Система спросит, уверены ли вы. Рука отвечает «да» раньше головы, и в тишине слышно, как [[harddisk|винчестер]] сочувствует.`,
        },
        {
          title: 'Этикет',
          content: `Чужую корзину не очищают. Это всё равно что выбросить с чужого стола записку, на которой написано «важно», потому что она мятая.`,
        },
      ],
    },
    en: {
      title: 'Recycle Bin',
      lead: `The <b>Recycle Bin</b> is where a file goes to think. If you change your mind first, it comes back.`,
      sections: [
        {
          title: 'What is in there',
          content: `New Folder, New Folder (2), New Folder (3). Letters that should not have been written. A game deleted before the exams, and the same game deleted again. One does not empty another person's bin: there may be a note in it that says "important".`,
        },
      ],
    },
    talk: [
      {
        author: 'Лавочкин',
        subject: 'Сумма',
        message: 'Проверил: 41+30+18+11 = 100. Подозрительно. В жизни так не бывает.',
        english: ['Lavochkin', 'The sum', 'I have checked: 41+30+18+11 = 100. Suspicious. Life is not like that.'],
        date: '17.11.1998 10:05',
      },
      {
        author: 'Институт',
        subject: 'Re: Сумма',
        message: 'Мы один процент вынули и положили на место.',
        english: ['The Institute', 'Re: The sum', 'We took one per cent out and put it back.'],
        date: '17.11.1998 10:40',
      },
    ],
  },
  bluescreen: {
    category: 'os',
    ru: {
      title: 'Синий экран',
      lead: `<b>Синий экран</b> — способ [[orvane98|системы]] попросить тишины. Белые буквы, синий фон, предложение нажать любую клавишу (см. [[anykey|Клавиша Any]]).`,
      sections: [
        {
          title: 'Почему синий',
          content: `В 1989 году [[quorvex|Quorvex]] опросила двести человек, какой цвет их успокаивает. Сто двенадцать сказали «синий», восемьдесят семь «выходной», один попросил не отвлекать: у него всё пропало{{ref|1}}.`,
        },
        {
          title: 'Что делать',
          content: `<ol><li>Не кричать. Он этого и добивался.</li><li>Прочитать вслух буквы и цифры. Помочь это не поможет, но [[admin|администратор]] потом спросит.</li><li>Нажать клавишу. Программа, которая всё начала, закроется, остальные сделают вид, что не знакомы с ней.</li><li>Сохранить то, что открыто. Сейчас, а не после чая.</li></ol>`,
        },
        {
          title: 'В быту',
          content: `Оттенок продают в строительных магазинах под названием «Небо над отчётом». Берут в спальни.`,
        },
      ],
      references: ['Сектор психологии труда Quorvex, анкета № 7. Последний опрошенный был бухгалтером.'],
    },
    en: {
      title: 'Blue screen',
      lead: `The <b>blue screen</b> is how the [[orvane98|system]] asks for silence. In 1989 Quorvex asked two hundred people which colour calms them. A hundred and twelve said blue, eighty-seven said "a day off".`,
      sections: [
        {
          title: 'What to do',
          content: `Do not shout. Read the letters aloud: it will not help, but your [[admin|administrator]] will ask. Press a key. Then save what is open, now and not after tea.`,
        },
      ],
    },
  },
  anykey: {
    category: 'culture',
    ru: {
      title: 'Клавиша Any',
      lead: `<b>Клавиша Any</b> — единственная клавиша, о которой просит каждая программа и которой нет ни на одной [[keyboard|клавиатуре]].`,
      sections: [
        {
          title: 'Поиски',
          content: `Экспедиция политехнического института (Омск, 1996) осмотрела сорок клавиатур. Найдены: две клавиши Shift, три Enter, кнопка от пальто. Any не обнаружена. Руководитель предположил, что она под [[tea|чаем]].`,
        },
        {
          title: 'Решение',
          content: `«Press any key» означает «нажмите любую». Служба поддержки [[quorvex|Quorvex]] объясняет это с 1985 года и сама уже нажимает пробел с особым выражением лица.`,
        },
        {
          title: 'Самая любая',
          content: `По статистике, на просьбу нажать любую клавишу 61% нажимают пробел, 30% Enter, 8% спрашивают: «А эту можно?», и один процент нажимает Reset.`,
        },
      ],
    },
    en: {
      title: 'The Any key',
      lead: `The <b>Any key</b> is asked for by every program and found on no [[keyboard]]. An expedition of the Omsk Polytechnic (1996) examined forty of them and discovered three Enters and a coat button.`,
      sections: [
        {
          title: 'Statistics',
          content: `Asked to press any key, 61% press the space bar, 30% Enter, 8% ask "may I take this one?", and one per cent presses Reset.`,
        },
      ],
    },
  },
  wallpaper: {
    category: 'os',
    ru: {
      title: 'Обои (рабочий стол)',
      lead: `<b>Обои</b> — картинка, на которой лежат значки. Выбирают её сорок минут, видят две секунды в день, между закрытием отчёта и открытием пасьянса.`,
      sections: [
        {
          title: 'По обоям о человеке',
          content: `<ul><li><b>водопад:</b> сидит спиной к окну;</li><li><b>кот:</b> работает, чтобы у кота всё было;</li><li><b>машина:</b> водит троллейбус;</li><li><b>бирюзовый цвет без картинки:</b> всё поставил сам, ничему не удивляется;</li><li><b>фотография самого рабочего стола:</b> не пускайте его к начальнику.</li></ul>`,
        },
        {
          title: 'Где брать',
          content: `Обои раздаёт Decorama, а любую картинку из Сети ставят правой кнопкой. Мелкий рисунок лучше повторить плиткой, крупный растянуть. Если растянуть мелкий, получится искусство.`,
        },
        {
          title: 'Шутка первого апреля',
          content: `Снять картинку со стола коллеги, поставить её обоями и спрятать настоящие значки. Коллега щёлкает. Отдел не дышит. Рекорд, 55 минут, принадлежит человеку, который потом стал очень хорошим тестировщиком.`,
        },
      ],
    },
    en: {
      title: 'Wallpaper',
      lead: `<b>Wallpaper</b> is the picture on which the icons lie. People choose it for forty minutes and see it for two seconds a day, between closing the report and opening the patience.`,
      sections: [
        {
          title: 'What it tells',
          content: `A waterfall: sits with the back to the window. A cat: works so that the cat may lack nothing. A car: drives a trolleybus. Plain teal: has installed everything himself and is surprised by nothing.`,
        },
      ],
    },
  },
  startbutton: {
    category: 'os',
    aliases: ['start'],
    ru: {
      title: 'Кнопка «Пуск»',
      lead: `<b>«Пуск»</b> — кнопка в левом нижнем углу. Через неё входят, через неё же выходят. Так же устроена коммунальная квартира.`,
      sections: [
        {
          title: 'Меню',
          content: `Меню растёт. Новая программа добавляет себя, ярлык «Удалить себя» и ярлык «Прочти меня». Третий ярлык за всю историю наблюдений открыли одиннадцать раз, девять из них случайно.`,
        },
        {
          title: '«Выполнить»',
          content: `Пункт для тех, кто помнит имена. Наберите <i>calc</i>, и придёт калькулятор, <i>notepad</i>, и придёт [[notepad|Блокнот]]. Наберите <i>мама</i>, и система ответит, что не может найти файл. Детям этого лучше не показывать.`,
        },
        {
          title: 'Выключение',
          content: `После слов «Теперь питание компьютера можно отключить» дедушка Н. из Коломны не отключал компьютер три месяца. «Написано же: можно. Не написано, что нужно».`,
        },
      ],
    },
    en: {
      title: 'Start button',
      lead: `<b>Start</b> is a button in the lower left corner. One enters through it and leaves through it, as in a communal flat.`,
      sections: [
        {
          title: 'Run',
          content: `For those who remember names. Type <i>calc</i> and the calculator comes; type <i>mum</i> and the system cannot find the file. Better not to show this to children.`,
        },
      ],
    },
  },
  clipboard: {
    category: 'os',
    ru: {
      title: 'Буфер обмена',
      lead: `<b>Буфер обмена</b> — карман [[orvane98|системы]]. Помещается одна вещь. Кладёшь вторую, первая пропадает без объявления.`,
      sections: [
        {
          title: 'Трагедия кармана',
          content: `Вырезал главу диссертации. Увидел смешное слово. Скопировал смешное слово. Этим способом в 1998 году отечественная наука потеряла девять глав и приобрела слово «выхухоль»{{ref|1}}.`,
        },
        {
          title: 'Ctrl+C и Ctrl+V',
          content: `Две клавиши, на которых держится высшее образование. Историки будущего найдут реферат «Пётр I», а в середине абзац про тюленей, и поймут, что студент был человек увлекающийся.`,
        },
        {
          title: 'Посмотреть, что в кармане',
          content: `Наберите в окне «Выполнить» <i>clipbrd</i>. Там может оказаться то, что вы считали отправленным.`,
        },
      ],
      references: ['Диссертация защищена. Выхухоль внесена в список литературы.'],
    },
    en: {
      title: 'Clipboard',
      lead: `The <b>clipboard</b> is the pocket of the [[orvane98|system]]. It holds one thing. Put in a second, and the first is gone without notice. In this way science lost nine chapters in 1998 and gained the word "desman".`,
      sections: [
        {
          title: 'Looking into the pocket',
          content: `Type <i>clipbrd</i> into the Run box. You may find something there that you believed you had sent.`,
        },
      ],
    },
  },
  safemode: {
    category: 'os',
    ru: {
      title: 'Безопасный режим',
      lead: `<b>Безопасный режим</b> — [[orvane98|Orvane]] в халате и тапочках: крупно, серо, без музыки, зато на ногах.`,
      sections: [
        {
          title: 'Как попасть',
          content: `Пока [[bios|BIOS]] считает память, нажмите F8. Появится меню, в нём есть режим безопасный, режим пошаговый (система спрашивает про каждый шаг, как новобранец) и командная строка, где не спрашивают ничего.`,
        },
        {
          title: 'Кому помогает',
          content: `Тем, кто поставил драйвер «от похожего». Тем, кто поставил тему с черепами и не видит кнопок. И тем, кому просто хочется, чтобы хоть где-то было безопасно.`,
        },
      ],
    },
    en: {
      title: 'Safe mode',
      lead: `<b>Safe mode</b> is [[orvane98|Orvane]] in slippers: large, grey, without music, but on its feet. Press F8 while the [[bios|BIOS]] counts the memory. It helps after a driver "for something similar", and it helps anybody who would like there to be a safe place somewhere.`,
      sections: [],
    },
  },
  registry: {
    category: 'os',
    ru: {
      title: 'Реестр',
      lead: `<b>Реестр</b> — место, где система помнит всё: цвет окон, скорость [[mouse|мыши]] и программу, которую вы удалили в марте.`,
      sections: [
        {
          title: 'Кто туда ходит',
          content: `<ul><li>установщики: оставляют записку и уходят;</li><li>школьники: прочитали в [[glitchpress|журнале]];</li><li>[[admin|администраторы]]: ночью, с фонариком, снимая обувь.</li></ul>`,
        },
        {
          title: 'Правило двух рук',
          content: `Правят реестр одной рукой. Второй держат резервную копию. Кто правит обеими, тот потом держится за голову, и на клавиатуру рук уже не остаётся.`,
        },
      ],
    },
    en: {
      title: 'Registry',
      lead: `The <b>registry</b> is where the system remembers everything: the colour of the windows, the speed of the [[mouse]] and the program that you removed in March. It is edited with one hand. The other one holds a backup.`,
      sections: [],
    },
  },
  newfolder: {
    category: 'culture',
    ru: {
      title: 'Новая папка (2)',
      lead: `<b>Новая папка (2)</b> — самое распространённое место жительства документов. Находится рядом с «Новой папкой», отличается содержанием. Каким, неизвестно.`,
      sections: [
        {
          title: 'Происхождение имён',
          content: `Человек создаёт папку, чтобы положить в неё файл. Пока он придумывает имя, система уже предложила. Спорить с машиной неудобно.

Развитие вида: «Новая папка», «Новая папка (2)», «Разобрать», «Разобрать срочно», «Диплом», «Диплом последний», «Диплом ТОЧНО последний», «фывфыв».`,
        },
        {
          title: 'Археологи',
          content: `«фывфыв» считается именем забытого божества порядка. Ему приносят в жертву рефераты{{ref|1}}.`,
        },
      ],
      references: ['На клавиатурах Запада божество зовут asdf. Жертвы те же.'],
    },
    en: {
      title: 'New Folder (2)',
      lead: `<b>New Folder (2)</b> is where most documents live. It lies beside New Folder and differs from it in content; in which, nobody knows.`,
      sections: [
        {
          title: 'Development of the species',
          content: `New Folder, New Folder (2), Sort this, Sort this urgently, Thesis, Thesis final, Thesis REALLY final, asdf. The last is held to be the name of a forgotten god of order.`,
        },
      ],
    },
  },
  backupcopy: {
    category: 'software',
    ru: {
      title: 'Резервная копия',
      lead: `Люди делятся на тех, кто ещё не делает <b>резервные копии</b>, и тех, кто уже делает.`,
      sections: [
        {
          title: 'Переход из первых во вторые',
          content: `Занимает около секунды. Сопровождается звуком «кр-р-рк» и словами, которых нет в орфографическом словаре.`,
        },
        {
          title: 'Три места',
          content: `Одна копия здесь, одна [[floppy|на дискетах]], одна у тёти. Тётя надёжнее всех: у неё до сих пор лежит ваш рисунок танка 1984 года, и она может его показать.`,
        },
        {
          title: 'Проверка',
          content: `Копия, которую ни разу не открывали, называется <i>надежда</i>. Программа «Архивация данных» складывает настройки, письма и достижения в один файл. Откройте её сегодня. Мы подождём.`,
        },
      ],
    },
    en: {
      title: 'Backup',
      lead: `People are divided into those who do not make <b>backups</b> yet and those who already do. The change takes about a second and sounds like "crrk".`,
      sections: [
        {
          title: 'Three places',
          content: `One copy here, one on [[floppy|floppy disks]], one with your aunt. She is the most reliable: she still has your drawing of a tank. A copy that nobody has ever opened is called a <i>hope</i>.`,
        },
      ],
    },
  },
};
