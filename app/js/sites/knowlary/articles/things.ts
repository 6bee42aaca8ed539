import type { Article } from '../article.ts';

export const things: Record<string, Article> = {
  fleecy: {
    category: 'software',
    aliases: ['sheep'],
    ru: {
      title: 'Овечка Fleecy',
      lead: `<b>Fleecy</b> — овца, живущая поверх окон. Пользы не приносит, поэтому её никогда не удаляют.`,
      sections: [
        {
          title: 'Питание',
          content: `Ромашки. Откуда на экране ромашки, ботаники спорят с весны. Одна овца съедает за рабочий день клумбу и не трогает ни одного документа, хотя многие просили.`,
        },
        {
          title: 'Стадо',
          content: `Больше шестнадцати овец система не пускает. Бухгалтерия НИИ «Гипромолоко» держала ровно шестнадцать и каждый вечер пересчитывала. Две сотрудницы засыпали на девятой{{ref|1}}.`,
        },
      ],
      references: ['Приказом директора пересчёт перенесён на утро. Стало хуже.'],
    },
    en: {
      title: 'Fleecy the sheep',
      lead: `<b>Fleecy</b> is a sheep that lives on top of windows. It is of no use, which is why nobody ever removes it.`,
      sections: [
        {
          title: 'The flock',
          content: `The system admits sixteen sheep. One accounting office counted them every evening. Two of the staff never got past nine.`,
        },
      ],
    },
    talk: [
      {
        author: 'Валентина, бухгалтерия',
        subject: 'Поправка',
        message: 'Не на девятой, а на одиннадцатой. И я просто моргнула.',
        english: ['Valentina, accounts', 'Correction', 'Not the ninth, the eleventh. And I only blinked.'],
        date: '17.11.1998 18:02',
      },
    ],
  },
  purrlet: {
    category: 'software',
    aliases: ['cat'],
    ru: {
      title: 'Purrlet',
      lead: `<b>Purrlet</b> — кот для тех, у кого аллергия, хозяйка квартиры или уже есть кот.`,
      sections: [
        {
          title: 'Поведение',
          content: `Ложится на то окно, которое вам нужно. Учёные проверяли: открывали двенадцать окон и загадывали одно. Кот угадал двенадцать раз из двенадцати, на тринадцатый лёг на учёного.`,
        },
        {
          title: 'Слово',
          content: `Говорят, кот знает одно слово из пяти букв. Он его никому не говорит, но если вы наберёте, поднимет ухо.`,
        },
      ],
    },
    en: {
      title: 'Purrlet',
      lead: `<b>Purrlet</b> is a cat for people with an allergy, a landlady, or a cat already. It lies down on the window you need.`,
      sections: [
        {
          title: 'The word',
          content: `The cat is said to know one word of five letters. It tells nobody, but it lifts an ear when you type it.`,
        },
      ],
    },
  },
  clock: {
    category: 'os',
    ru: {
      title: 'Часы в углу экрана',
      lead: `<b>Часы в углу экрана</b> — самая читаемая часть [[orvane98|системы]]. В пятницу после обеда её читают раз в две минуты.`,
      sections: [
        {
          title: 'Ход',
          content: `Утром часы спешат, после обеда стоят. Метрологи приезжали, ничего не нашли, но сами досидели до шести с трудом.`,
        },
        {
          title: 'Опыт Зимина',
          content: `В 1997 году инженер Зимин перевёл часы всего отдела на час вперёд. Отдел ушёл в пять. Начальник тоже. Опыт признан удачным, и повторять его запретили.`,
        },
      ],
    },
    en: {
      title: 'Clock in the corner',
      lead: `The <b>clock in the corner</b> is the most widely read part of the [[orvane98|system]]. It runs fast in the morning and stands still after lunch.`,
      sections: [],
    },
  },
  shortcut: {
    category: 'os',
    ru: {
      title: 'Ярлык',
      lead: `<b>Ярлык</b> — картинка, которая знает, где лежит программа, но сама ею не является. Узнаётся по стрелочке и по тому, что на чужом компьютере не работает.`,
      sections: [
        {
          title: 'Игра на дискете',
          content: `Каждый пользователь один раз в жизни приносит другу [[floppy|дискету]] с игрой в один килобайт. Игра остаётся дома. Друг вежливо смотрит на стрелочку.

Подсчитано, что в 1998 году по стране ходит 40 000 дискет с дорогой к игре, которая стоит у Серёжи.`,
        },
        {
          title: 'Удаление',
          content: `Удалить ярлык и удалить программу не одно и то же. Разницу обычно узнают, когда кончается место на диске.`,
        },
      ],
    },
    en: {
      title: 'Shortcut',
      lead: `A <b>shortcut</b> is a picture that knows where a program lives. Everybody once brings a friend a [[floppy]] with a game of one kilobyte on it. The game stays at home.`,
      sections: [],
    },
    talk: [
      {
        author: 'Серёжа',
        subject: 'Ко мне приходят',
        message: 'Теперь понятно, почему ко мне всё время кто-то приходит. Заходите, игра хорошая.',
        english: [
          'Seryozha',
          'They come to me',
          'Now I know why somebody keeps coming to see me. Come in, it is a good game.',
        ],
        date: '14.11.1998 16:40',
      },
    ],
  },
  controlpanel: {
    category: 'os',
    ru: {
      title: 'Панель управления',
      lead: `<b>Панель управления</b> — комната с рубильниками, куда заходят поменять [[wallpaper|обои]], а выходят через три часа с другим курсором и без звука.`,
      sections: [
        {
          title: 'Правило возвращения',
          content: `Чтобы вернуть как было, надо помнить, как было. Поэтому опытные люди перед входом рисуют экран карандашом. Один такой рисунок висит в Третьяковке, в гардеробе.`,
        },
      ],
    },
    en: {
      title: 'Control Panel',
      lead: `The <b>Control Panel</b> is a room full of levers. People go in to change the [[wallpaper]] and come out three hours later with another pointer and no sound.`,
      sections: [],
    },
  },
  prompt: {
    category: 'os',
    ru: {
      title: 'Командная строка',
      lead: `<b>Командная строка</b> — чёрное окно, в котором компьютер молчит и ждёт, что вы скажете что-нибудь умное.`,
      sections: [
        {
          title: 'Словарь',
          content: `<table class="knowlary-box"><tr><th>Говорят</th><th>Имеют в виду</th></tr><tr><td>DIR</td><td>что у нас есть</td></tr><tr><td>CD ..</td><td>я не туда зашёл</td></tr><tr><td>CLS</td><td>ничего не было</td></tr><tr><td>HELP</td><td>сначала было смешно</td></tr></table>`,
        },
        {
          title: 'Влияние на окружающих',
          content: `Человек с чёрным окном на экране считается занятым. [[admin|Администраторы]] держат его открытым даже в отпуске, на пляже, нарисованным на полотенце.`,
        },
      ],
    },
    en: {
      title: 'Command prompt',
      lead: `The <b>command prompt</b> is a black window in which the computer waits for you to say something clever. Whoever has one on the screen is taken to be busy.`,
      sections: [],
    },
  },
  password: {
    category: 'culture',
    ru: {
      title: 'Пароль',
      lead: `<b>Пароль</b> — слово, которое знают все, кроме того, кто его придумал.`,
      sections: [
        {
          title: 'Где хранят',
          content: `<ul><li>на бумажке под [[keyboard|клавиатурой]] (61%);</li><li>на бумажке на [[monitor|мониторе]] (30%);</li><li>в голове, но потом всё равно на бумажке (9%).</li></ul>`,
        },
        {
          title: 'Случай в Саратове',
          content: `Сотрудник выбрал паролем дату свадьбы. Через год он не смог войти в компьютер, а вечером и домой.`,
        },
      ],
    },
    en: {
      title: 'Password',
      lead: `A <b>password</b> is a word known to everybody except the one who thought of it. It is kept under the [[keyboard]].`,
      sections: [
        {
          title: 'The Saratov case',
          content: `A clerk chose the date of his wedding. A year later he could not get into the computer, nor, that evening, into the house.`,
        },
      ],
    },
  },
  mousemat: {
    category: 'hardware',
    ru: {
      title: 'Коврик для мыши',
      lead: `<b>Коврик для мыши</b> — единственная часть компьютера, которую можно постирать. Остальные тоже пробовали.`,
      sections: [
        {
          title: 'Край',
          content: `[[mouse|Мышь]] доходит до края коврика ровно тогда, когда стрелке остаётся сантиметр. Новички просят коврик подлиннее. В Туле одному сшили трёхметровый. Он дошёл до окна, увидел весну и уволился.`,
        },
        {
          title: 'Заменители',
          content: `Журнал, тетрадь брата, сам брат. Лучше всех скользит дневник: его всё равно никто не хочет открывать.`,
        },
      ],
    },
    en: {
      title: 'Mouse mat',
      lead: `A <b>mouse mat</b> is the only part of a computer that can be washed. The others have been tried. The [[mouse]] reaches its edge when the pointer has one centimetre to go.`,
      sections: [],
    },
  },
  sysop: {
    category: 'internet',
    ru: {
      title: 'Сисоп',
      lead: `<b>Сисоп</b> — человек, к которому по ночам приходят в [[modem|модем]]. Гостей не видит, но знает, кто сколько скачал и кто не попрощался.`,
      sections: [
        {
          title: 'Быт',
          content: `Спит рядом с телефоном, просыпается от тишины. Жена сисопа умеет голосом ответить на 2400.`,
        },
        {
          title: 'Вызов',
          content: `На каждой станции есть команда «Позвать сисопа». Она звенит у него над ухом. Вежливые люди нажимают её один раз, чтобы сказать спасибо. В три часа ночи это особенно дорого.`,
        },
      ],
    },
    en: {
      title: 'Sysop',
      lead: `A <b>sysop</b> is a person whose [[modem]] has visitors at night. Every board has a command that rings a bell by his ear. Polite people use it once, to say thank you.`,
      sections: [],
    },
  },
  chainletter: {
    category: 'internet',
    ru: {
      title: 'Письмо счастья',
      lead: `<b>Письмо счастья</b> — письмо, которое надо отправить десяти друзьям, чтобы их стало девять.`,
      sections: [
        {
          title: 'Образец',
          content: `<pre>Это письмо обошло Землю 7 раз.
Инженер К. отправил его и нашёл рубль.
Инженер П. не отправил и потерял рубль.
Инженеры сидят в одной комнате.</pre>`,
        },
        {
          title: 'Исследование',
          content: `Редакция проследила одно письмо до конца. Обойдя Землю, оно вернулось к автору, и тот испугался и разослал его снова.`,
        },
      ],
    },
    en: {
      title: 'Chain letter',
      lead: `A <b>chain letter</b> must be sent to ten friends, so that there are nine. We followed one to the end: it came back to its author, who took fright and sent it on.`,
      sections: [],
    },
  },
  demoscene: {
    category: 'culture',
    ru: {
      title: 'Демосцена',
      lead: `<b>Демосцена</b> — люди, которые пишут программу, чтобы она три минуты была красивой. Другого дела у программы нет.`,
      sections: [
        {
          title: 'Размер',
          content: `Чем меньше файл, тем больше уважения. Рекорд у программы в ноль байт под названием «Тишина». Жюри плакало, потом проверило, запущена ли она.`,
        },
        {
          title: 'Приветы',
          content: `В конце бежит строка с приветами всем, кого автор знает. В 1998 году у одного вологодского автора приветы заняли больше места, чем демо. Мама стоит первой.`,
        },
      ],
    },
    en: {
      title: 'Demoscene',
      lead: `The <b>demoscene</b> is people who write a program so that it may be beautiful for three minutes. The smaller the file, the greater the respect. The record is held by a file of no bytes called "Silence".`,
      sections: [],
    },
  },
};
