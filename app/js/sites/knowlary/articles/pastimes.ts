import type { Article } from '../article.ts';

/** Games, papers, and the people behind the screens. */
export const pastimes: Record<string, Article> = {
  solitaire: {
    category: 'games',
    aliases: ['klondike'],
    ru: {
      title: 'Косынка',
      lead: `<b>Косынка</b> — пасьянс, ради которого в учреждениях купили компьютеры. В документах это называется «освоение манипулятора [[mouse|мышь]]».`,
      sections: [
        {
          title: 'Польза',
          content: `Учит брать, тащить и отпускать. Эти три движения составляют 90% работы за компьютером и, если подумать, вообще всей работы.`,
        },
        {
          title: 'По одной или по три',
          content: `По одной сдают себе люди уставшие, по три — люди гордые. Начальник, застигнутый за раздачей по одной, обычно добрый: просите отпуск.`,
        },
        {
          title: 'Финал',
          content: `Победившие карты прыгают по экрану. Кассир вокзала в Муроме выиграла при очереди в сорок человек. Очередь досмотрела, похлопала и вела себя потом на редкость вежливо{{ref|1}}.`,
        },
      ],
      references: ['Книга отзывов, запись № 1. Других в ней нет.'],
    },
    en: {
      title: 'Solitaire',
      lead: `<b>Solitaire</b> is the reason why offices have bought computers. On paper it is called "training in the use of the [[mouse]]".`,
      sections: [
        {
          title: 'The end',
          content: `When you win, the cards leap over the screen. A ticket clerk in Murom won with forty people in the queue. The queue watched to the end and applauded.`,
        },
      ],
    },
  },
  freecell: {
    category: 'games',
    ru: {
      title: 'FreeCell',
      lead: `<b>FreeCell</b> — пасьянс, где все карты видны с самого начала. Проиграть в нём обиднее, чем в [[solitaire|Косынке]]: нельзя сказать, что не повезло.`,
      sections: [
        {
          title: 'Четыре клетки',
          content: `Слева вверху четыре свободные места. Новичок занимает их сразу. Мастер держит пустыми и ходит мимо, как мимо закрытого буфета. Совет: сначала ищите тузы и двойки, потом решайте, кого потревожить.`,
        },
        {
          title: '32 000 раскладов',
          content: `Каждый расклад имеет номер. Пенсионер В. из Самары решает их подряд с 1995 года, дошёл до 4 118-го, ведёт тетрадь. На вопрос, что будет после последнего, ответил: «Поеду к морю». По расчётам, в 2021 году.`,
        },
        {
          title: 'Король',
          content: `Смотрит туда, куда вы кладёте карту. Посмотрите на него, когда ошиблись. Он старается не подавать вида.`,
        },
      ],
    },
    en: {
      title: 'FreeCell',
      lead: `<b>FreeCell</b> is a patience in which all cards lie open from the start. Losing at it hurts more than losing at [[solitaire]]: you cannot blame your luck.`,
      sections: [
        {
          title: '32,000 deals',
          content: `Each has a number. A pensioner in Samara has been solving them in order since 1995 and keeps a notebook. Asked what he will do after the last one, he said: "Go to the sea." That should be in 2021.`,
        },
      ],
    },
  },
  pinball: {
    category: 'games',
    ru: {
      title: 'Пинбол',
      lead: `<b>Пинбол</b> — игра, в которой шарик всё решил заранее, но вы можете его отговорить.`,
      sections: [
        {
          title: 'Стол «Глубина»',
          content: `Входит в [[orvane98|Orvane]]. Медузы, горка, рыба-удильщик с фонариком. Если медузы зажглись, а рыба улыбается, проверьте, держите ли вы клавиши.`,
        },
        {
          title: 'Толчок',
          content: `Стол можно толкнуть. Три раза он потерпит. На четвёртый обидится, и лапки повиснут, как рукава у пальто. В настоящих автоматах за этим следил грузик, в настоящих домах следит бабушка.`,
        },
      ],
    },
    en: {
      title: 'Pinball',
      lead: `In <b>pinball</b> the ball has decided everything beforehand, but you may talk it out of it. The table can be pushed three times. At the fourth it takes offence.`,
      sections: [],
    },
  },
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
  wastrel: {
    category: 'games',
    aliases: ['wastrel2'],
    ru: {
      title: 'Wastrel 2',
      lead: `<b>Wastrel 2</b> — ролевая игра про погасший маяк, старика с чаем и ответственность за обоих.`,
      sections: [
        {
          title: 'Аттестатор',
          content: `Железный ящик в святилище задаёт три вопроса по гражданской обороне. Ответы висят на стенах. Игроки принимают их за украшения, как и в жизни.`,
        },
        {
          title: 'Старик Воссли',
          content: `С ним можно подраться, а можно поговорить. Опрос [[joypit|Joypit]]: подрались 71%, загрузили старое сохранение и поговорили 70%. Один процент сказал, что ни о чём не жалеет, и долго молчал в теме.`,
        },
      ],
    },
    en: {
      title: 'Wastrel 2',
      lead: `<b>Wastrel 2</b> is a role-playing game about a dark lighthouse, an old man with tea, and the responsibility for both. 71% of players fought the old man. 70% loaded an earlier game and talked to him.`,
      sections: [],
    },
  },
  hearts: {
    category: 'games',
    ru: {
      title: 'Червы',
      lead: `<b>Червы</b> — карточная игра, в которой побеждает тот, кому ничего не досталось. Одобрена философами, отвергнута снабженцами.`,
      sections: [
        {
          title: 'Дама пик',
          content: `Стоит тринадцать очков, приходит в самом конце и всегда с извинениями. Совет: пока не вышла, не кладите короля и туза пик, даже если очень просят.`,
        },
        {
          title: 'Забрать всё',
          content: `Если собрать все червы и даму, наказаны будут остальные. Так же устроены генеральная уборка и воскресный обед у тёщи{{ref|1}}.`,
        },
      ],
      references: ['Тёща просила передать, что обед был хороший.'],
    },
    en: {
      title: 'Hearts',
      lead: `<b>Hearts</b> is a card game won by whoever gets nothing. Approved by philosophers. The queen of spades costs thirteen points, comes last, and always with an apology.`,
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
        date: '26.11.1998 19:12',
      },
      { author: 'мама Костыля', subject: 'Re: МАМА!!!', message: 'Остынет.', date: '26.11.1998 19:13' },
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
        date: '12.11.1998 03:59',
      },
      { author: 'Розен', subject: 'Источники', message: 'Прошу источники.', date: '12.11.1998 11:00' },
      { author: 'Розен', subject: 'Источники не нужны', message: 'Мне позвонили.', date: '14.11.1998 03:48' },
    ],
  },
};
