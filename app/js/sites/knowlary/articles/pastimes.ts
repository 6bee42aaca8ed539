import type { Article } from '../article.ts';

/** Games, papers, and the people behind the screens. */
export const pastimes: Record<string, Article> = {
  cartridge: {
    category: 'games',
    aliases: ['romstead', 'console'],
    ru: {
      title: 'Картридж',
      lead: `<b>Картридж</b> — пластмассовая коробочка с игрой. Перед употреблением дуть.`,
      sections: [
        {
          title: 'Почему дуют',
          content: `Контакты окисляются, пыль садится, а вдуваемый воздух ничего из этого не исправляет. Исправляет то, что картридж при этом вынули и вставили снова. Учёные объявили об этом в 1997 году. Дуть продолжают, и учёные тоже{{ref|1}}.`,
        },
        {
          title: '999 в 1',
          content: `На этикетке обещано 999 игр. Внутри четыре: «Танки», «Танки быстро», «Танки с конца» и «Гонки», в которых, если присмотреться, танк.`,
        },
        {
          title: 'Новая жизнь',
          content: `Дампы картриджей собирает Romstead, играют в них на приставке без приставки. Пыль в комплект не входит, поэтому ощущения неполные.`,
        },
      ],
      references: ['Один дунул прямо на докладе, в микрофон. Микрофон заработал.'],
    },
    en: {
      title: 'Cartridge',
      lead: `A <b>cartridge</b> is a plastic box with a game in it. Blow before use. Blowing does not help; what helps is that the cartridge was taken out and put in again. Scientists announced this in 1997. They keep blowing, too.`,
      sections: [],
    },
  },
  eveningmodem: {
    category: 'culture',
    ru: {
      title: 'Вечерний Модем',
      lead: `<b>«Вечерний Модем»</b> — сетевая газета. Выходит вечером, потому что утром занято.`,
      sections: [
        {
          title: 'Редакция',
          content: `Семь журналистов, одна линия, два стула. Лавочкин пишет о системах, Вера Дозор о сетях, М. Тишинский обо всём, что долго грузится. Колонка [[Тишинский|Тишинского]] «Пока грузится» ровно такой длины, чтобы успеть.`,
        },
        {
          title: 'Опечатка',
          content: `3 марта 1998 года вместо «модемы» напечатали «мадамы». Заметка «Мадамы на 56 000 бит поступили в продажу» принесла газете четыре тысячи читателей и одно письмо от мадам с вопросом, почему так дёшево{{ref|1}}.`,
        },
      ],
      references: ['Ответ редакции: «Без корпуса».'],
    },
    en: {
      title: 'The Evening Modem',
      lead: `<b>The Evening Modem</b> is a newspaper on the Net. It comes out in the evening, because in the morning the line is engaged. Seven journalists, two chairs.`,
      sections: [],
    },
  },
  playmoor: {
    category: 'culture',
    ru: {
      title: 'Playmoor',
      lead: `<b>Playmoor</b> — журнал об играх с диском. Читатели спорят, что к чему приложено.`,
      sections: [
        {
          title: 'Оценки',
          content: `Ставят от одного до десяти. Девятку получает игра, из-за которой номер вышел позже. Десятку пока не получил никто: рецензент, собиравшийся её поставить, ещё играет.`,
        },
        {
          title: 'Диск',
          content: `Кладут в дисковод, щёлкают, выбирают демоверсию. Мастер установки сам скопирует игру в C:\\Games. На одном из [[cdrom|дисков]] нашли фотографию чебурека. Редакция объявила её пасхальным яйцом; чебурек не возражал.`,
        },
        {
          title: 'Пророчества',
          content: `Рецензент Горошко написал про игру из кубиков: «У такой игры нет будущего». Вырезку просил не хранить.`,
        },
      ],
    },
    en: {
      title: 'Playmoor',
      lead: `<b>Playmoor</b> is a games magazine with a disc, or a disc with a magazine; readers disagree. Of a game made of cubes its reviewer wrote: "This has no future." He asks you not to keep the cutting.`,
      sections: [],
    },
  },
  'pinnet-fans': {
    category: 'culture',
    ru: {
      title: 'Общество друзей скрепки',
      lead: `<b>Общество друзей скрепки</b> объединяет людей, которые хоть раз сказали [[pinnet|Pinnet]] «спасибо» вслух.`,
      sections: [
        {
          title: 'Устав',
          content: `Пункт первый и последний: листы не мять. Вступительный взнос составляет одну скрепку, выгнутую обратно.`,
        },
        {
          title: 'Раскол 1998 года',
          content: `Часть общества считает, что скрепка моргает левым глазом раньше. Обе стороны предъявили записи. Помощник, увидев спорящих, предложил составить письмо.`,
        },
      ],
    },
    en: {
      title: 'Society of Friends of the Clip',
      lead: `The <b>Society of Friends of the Clip</b> unites people who have at least once thanked [[pinnet|Pinnet]] aloud. The fee is one paper clip, bent back into shape.`,
      sections: [],
    },
  },
  glitchpress: {
    category: 'culture',
    ru: {
      title: 'Glitchpress',
      lead: `<b>Glitchpress</b> — подпольный журнал трёх школьников, о котором знают хакеры, мамы и АТС.`,
      sections: [
        {
          title: 'Дела',
          content: `Редакция взломала домофон (нажав звонок), написала вирус (он извиняется) и проследила звонок, которого не было. Последнее принесло журналу славу и двойку по физике.`,
        },
        {
          title: 'Конспирация',
          content: `Настоящие имена редакторов тщательно скрываются. Костя, суп на плите.`,
        },
      ],
    },
    en: {
      title: 'Glitchpress',
      lead: `<b>Glitchpress</b> is an underground magazine by three schoolboys, known to hackers, mothers and the telephone exchange. The real names of the editors are kept strictly secret. Kostya, your soup is ready.`,
      sections: [],
    },
    talk: [
      {
        author: 'Kostyl',
        subject: 'МАМА!!!',
        message: 'Удалите последнее предложение. Нас теперь вычислят.',
        english: ['Kostyl', 'MOM!!!', 'Delete the last sentence. They will find us now.'],
        date: '26.11.1998 19:12',
      },
      {
        author: 'мама Костыля',
        subject: 'Re: МАМА!!!',
        message: 'Остынет.',
        english: ['Kostyl’s mother', 'Re: MOM!!!', 'It is getting cold.'],
        date: '26.11.1998 19:13',
      },
    ],
  },
  flickcellar: {
    category: 'culture',
    ru: {
      title: 'Flickcellar',
      lead: `<b>Flickcellar</b> — журнал о кино, который делают в подвале, потому что там уже темно.`,
      sections: [
        {
          title: 'Система оценок',
          content: `Фильму дают от нуля до пяти билетов: столько раз редакция готова заплатить снова. «Дом с одним окном» получил пять. Шестой рецензент купила маме.`,
        },
        {
          title: 'Стул № 14',
          content: `Достался редакции от видеосалона «Космос». Скрипит на интересных местах. На премьере «Лифта 13» молчал до монолога монтёра.`,
        },
      ],
    },
    en: {
      title: 'Flickcellar',
      lead: `<b>Flickcellar</b> is a film magazine made in a cellar, since it is dark there anyway. A film gets as many tickets as the editors would pay for again.`,
      sections: [],
    },
  },
  beginner: {
    category: 'culture',
    aliases: ['kettle', 'lamer'],
    ru: {
      title: 'Чайник (человек)',
      lead: `<b>Чайник</b> — человек, который сегодня в первый раз включил компьютер. Почётное звание, присваивается всем, снимается незаметно.`,
      sections: [
        {
          title: 'Стадии',
          content: `<ol><li>Боится сломать.</li><li>Не боится сломать.</li><li>Сломал.</li><li>Починил. С этого дня его зовут соседи.</li></ol>

Между второй и третьей стадией проходит один вечер.`,
        },
        {
          title: 'Чайник и ламер',
          content: `Чайник говорит «я не умею» и учится. Ламер говорит «да я лучше вас знаю» и тоже учится, но дольше. Обоим нужен [[tea|чай]].`,
        },
        {
          title: 'Советы начинающему',
          content: `Щёлкайте правой кнопкой: она показывает, что можно. Нажимайте F1: там кто-то старался. Спросите [[pinnet|скрепку]]: она ждала. И помните, что за всю историю никто не сломал компьютер словом «Отмена».`,
        },
      ],
    },
    en: {
      title: 'Beginner',
      lead: `A <b>beginner</b> has switched on a computer for the first time today. In Russian he is called a <i>kettle</i>. It is an honorary title, given to everybody and lost without notice.`,
      sections: [
        {
          title: 'Stages',
          content: `Is afraid of breaking it. Is not afraid of breaking it. Has broken it. Has repaired it; from that day on the neighbours call him. Nobody in history has ever broken a computer with the word "Cancel".`,
        },
      ],
    },
  },
  itlesson: {
    category: 'culture',
    ru: {
      title: 'Урок информатики',
      lead: `<b>Урок информатики</b> — сорок пять минут, из которых тридцать включаются машины.`,
      sections: [
        {
          title: 'Сменная обувь',
          content: `Обязательна. Наука не установила, как ботинки вредят процессору, но в школе № 9 города Кимры один ученик вошёл в сапогах, и погас весь ряд. Рубильник нашли под сапогом{{ref|1}}.`,
        },
        {
          title: 'Программа',
          content: `Первая четверть: техника безопасности. Вторая: устройство [[keyboard|клавиатуры]], на плакате. Третья: черепашка ползёт. Четвёртая: учитель вышел, все играют. Из людей, запомнивших четвёртую четверть, выросла отечественная отрасль.`,
        },
      ],
      references: ['Сапог хранится в школьном музее, между гербарием и пионерским горном.'],
    },
    en: {
      title: 'Computer lesson',
      lead: `A <b>computer lesson</b> lasts forty-five minutes, for thirty of which the machines are starting. In the last term the teacher leaves the room and everybody plays. The national industry has grown out of those who remember that term.`,
      sections: [],
    },
  },
  videopirate: {
    category: 'culture',
    ru: {
      title: 'Диск «Всё на одном»',
      lead: `<b>Диск «Всё на одном»</b> продают с лотка. На нём сорок программ, сто игр, один реферат и вирус, про которого на обложке честно написано «бонус».`,
      sections: [
        {
          title: 'Обложка',
          content: `Солдат с одной игры, дракон с другой, шрифт с конфет. Название переведено дважды: сначала на русский, потом обратно, для солидности. Фирма Vordex собирает такие обложки и утверждает, что среди них попадаются её лучшие работы.`,
        },
        {
          title: 'Мораль',
          content: `За хорошую программу лучше заплатить тому, кто её написал. Он обрадуется так, что приедет познакомиться (см. [[shareware|Условно-бесплатная программа]]).`,
        },
      ],
    },
    en: {
      title: 'The "All in One" disc',
      lead: `The <b>"All in One" disc</b> is sold from a tray: forty programs, a hundred games, one essay, and a virus that the cover honestly calls "bonus". It is better to pay whoever wrote a program. He will be so glad that he comes to meet you.`,
      sections: [],
    },
  },
  signal1420: {
    category: 'internet',
    aliases: ['1420'],
    ru: {
      title: 'Звонок 3:47',
      lead: `<b>Звонок 3:47</b> — явление, о котором у редакции есть папка, но нет статьи.`,
      sections: [
        {
          title: 'Что известно',
          content: `В разные ночи ноября разные [[modem|модемы]] сами снимали трубку без тринадцати четыре. Соединение длилось тринадцать секунд, скорость 1420. Такой скорости в таблицах нет.

Телефонная станция подтверждает, что никто не звонил. Тётя Рая с АТС подтверждает, что звонил, и просит говорить потише.`,
        },
        {
          title: 'Версии',
          content: `<ul><li>помехи. Помехи не ждут ответа;</li><li>шутка школьников. Школьники спали, у них контрольная;</li><li>кто-то очень далеко проверял, слышно ли его{{ref|1}}.</li></ul>`,
        },
        {
          title: 'Просьба',
          content: `Если позвонит вам, не кладите трубку первыми.`,
        },
      ],
      references: ['Слышно.'],
    },
    en: {
      title: 'The call at 3:47',
      lead: `<b>The call at 3:47</b> is something of which the editors have a folder, but no article.`,
      sections: [
        {
          title: 'What is known',
          content: `On several nights of November, [[modem|modems]] picked up the telephone by themselves at thirteen minutes to four. The connection lasted thirteen seconds, at a speed of 1420, which is in no table. The exchange says that nobody called. If somebody calls you, do not hang up first.`,
        },
      ],
    },
    talk: [
      {
        author: 'Walt, Brennhold',
        subject: 'Same here',
        message: 'Mine too. It sounded polite.',
        english: ['Walt, Brennhold', 'Same here', 'Mine too. It sounded polite.'],
        date: '12.11.1998 03:59',
      },
      {
        author: 'Розен',
        subject: 'Источники',
        message: 'Прошу источники.',
        english: ['Rosen', 'Sources', 'Sources, please.'],
        date: '12.11.1998 11:00',
      },
      {
        author: 'Розен',
        subject: 'Источники не нужны',
        message: 'Мне позвонили.',
        english: ['Rosen', 'No sources needed', 'They rang me up.'],
        date: '14.11.1998 03:48',
      },
    ],
  },
};
