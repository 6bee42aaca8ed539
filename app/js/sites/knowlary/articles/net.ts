/*
 * Holds encyclopedia entries about the Net and its culture as plain data, with nothing computed
 * here. Each entry pairs a Russian text with an English one, and the English is often a shorter
 * retelling with fewer sections, not a line-by-line translation. Texts are strings that mix HTML
 * tags with wiki marks: double square brackets name another entry by key, with an optional label
 * after the bar, and a ref mark points to a footnote. Some linked keys, such as smiley and y2k,
 * are defined in this record, while others, such as guestbook and modem, are not. The type-only
 * import leaves no run-time dependency behind.
 */
import type { Article } from '../article.ts';

/**
 * Keys are what links use, so renaming smiley means changing [[smiley]] in the lanternroom text
 * too; Record<string, Article> accepts any string key, so the compiler won't notice a stale link.
 * Footnotes count from one: {{ref|1}} in the Russian y2k text goes with the first string in that
 * same language block's references, so reordering the list shifts the notes. An entry with nothing
 * beyond its lead keeps an empty sections array. In talk, english is positional: author, subject,
 * message. The markup sample in knowlary writes its square brackets as &#91; and &#93;, so the
 * source has no literal link there.
 */
export const net: Record<string, Article> = {
  voyant: {
    category: 'software',
    ru: {
      title: 'Voyant',
      lead: `<b>Voyant</b> — браузер, входящий в [[orvane98|Orvane]]. Показывает страницы маленькой Сети целиком, а большую уступает программе [[skyglass|Skyglass]].`,
      sections: [
        {
          title: 'Крутящийся шар',
          content: `Шар в углу окна вращается, пока грузится страница. Он не ускоряет загрузку{{ref|1}}, но без него люди уходят.`,
        },
        {
          title: 'Статистика',
          content: `Самая нажимаемая кнопка — «Назад». Психологи просят не искать в этом смысла.`,
        },
        {
          title: 'Закладки',
          content: `Называются «Избранное». Обычно в нём лежат: страница провайдера, страница, которую открыли случайно, и рецепт. Раз в год человек решает навести порядок, создаёт папку «Разное» и ложится отдыхать.`,
        },
        {
          title: 'Страница не найдена',
          content: `Ошибка 404 появляется, когда страница ушла. Куда, Voyant не знает, но предлагает поискать. Отнеситесь к ней мягко: она тоже кого-нибудь ждала.`,
        },
      ],
      references: ['Проверено: шар остановили, скорость не изменилась, тестировщик расстроился.'],
    },
    en: {
      title: 'Voyant',
      lead: `<b>Voyant</b> is the browser that comes with [[orvane98|Orvane]]. It shows the pages of the small web whole.`,
      sections: [
        {
          title: 'The globe',
          content: `The globe in the corner turns while a page loads. It does not make it load faster, but without it people leave.`,
        },
      ],
    },
  },
  domains: {
    category: 'internet',
    ru: {
      title: 'Имена в Сети',
      lead: `<b>Имена сайтов</b> оканчиваются на слово, по которому видно хозяина. Окончания предложил комитет в 1997 году, и в нашей Сети они прижились.`,
      sections: [
        {
          title: 'Окончания',
          content: `<table class="knowlary-box"><tr><th>Имя</th><th>Для кого</th><th>Пример</th></tr><tr><td>.firm</td><td>фирмы и магазины</td><td>[[quorvex|quorvex.firm]]</td></tr><tr><td>.arts</td><td>культура и пресса</td><td>[[knowlary|knowlary.arts]]</td></tr><tr><td>.rec</td><td>отдых и увлечения</td><td>[[lanternroom|lanternroom.rec]]</td></tr><tr><td>.nom</td><td>люди</td><td>dima-web.nom</td></tr></table>`,
        },
        {
          title: 'Споры',
          content: `Комитет полгода решал, куда отнести сайт о коллекционировании фирменных ручек, которые рисуют люди на отдыхе. Сайт за это время закрылся.`,
        },
        {
          title: 'Редкие имена',
          content: `Самое короткое имя в нашей Сети состоит из одной буквы и принадлежит человеку, который встал в очередь первым, потому что перепутал её с очередью за колбасой. Предлагали обменять на машину. Отказался: «А колбаса?»`,
        },
      ],
    },
    en: {
      title: 'Names on the Net',
      lead: `The <b>name of a site</b> ends in a word that tells who owns it: <i>.firm</i> for business, <i>.arts</i> for culture, <i>.rec</i> for recreation, <i>.nom</i> for people. A committee proposed them in 1997; here they were actually adopted.`,
      sections: [],
    },
  },
  lanternroom: {
    category: 'internet',
    ru: {
      title: "Lanternroom '98",
      lead: `<b>Lanternroom '98</b> — чат из шести комнат, освещённых одним фонарём. Фонарь не гас с 1996 года.`,
      sections: [
        {
          title: 'Обитатели',
          content: `Постояльцев десять, гостей бывает до сорока. Порядок держит Admin_Tarkun, которого никто не видел. Сторонники теории, что Таркун это программа, не могут объяснить, куда деваются пряники.`,
        },
        {
          title: 'Журфикс',
          content: `По пятницам чат встречается вживую. Люди узнают друг друга по тому, что первые десять минут молчат и ищут, где тут смайлики ([[smiley]]).`,
        },
      ],
    },
    en: {
      title: "Lanternroom '98",
      lead: `<b>Lanternroom '98</b> is a chat of six rooms lit by one lantern, which has been burning since 1996. Its administrator has never been seen; his gingerbread has never been found.`,
      sections: [],
    },
  },
  smiley: {
    category: 'internet',
    ru: {
      title: 'Смайлик',
      lead: `<b>Смайлик</b> — лицо, лежащее на боку. Состоит из двоеточия и скобки, выражает всё, чего не хватило словам.`,
      sections: [
        {
          title: 'Разновидности',
          content: `<table class="knowlary-box"><tr><td>:)</td><td>рад</td></tr><tr><td>:(</td><td>пришёл счёт за телефон</td></tr><tr><td>;)</td><td>это была шутка, не сообщайте в деканат</td></tr><tr><td>8)</td><td>в очках, или съел восемь скобок</td></tr></table>`,
        },
        {
          title: 'Русская школа',
          content: `В русской традиции двоеточие опускают, а радость измеряют числом скобок. Рекорд, 214 скобок, установлен в Перми в день стипендии.`,
        },
        {
          title: 'Спор о носе',
          content: `Сторонники носа пишут :-) и говорят, что без носа лицо неполное. Противники экономят байты. В 1997 году стороны встретились в эхоконференции и неделю обменивались доводами; победила женщина, приславшая просто (.`,
        },
      ],
    },
    en: {
      title: 'Smiley',
      lead: `A <b>smiley</b> is a face lying on its side. The Russian school leaves out the eyes and measures joy in brackets; the record stands at 214.`,
      sections: [],
    },
  },
  echomoss: {
    category: 'internet',
    ru: {
      title: 'Эхоконференция',
      lead: `<b>Эхоконференция</b> — разговор, где ответ приходит завтра. Письма ходят по ночам, от узла к узлу, по дешёвому тарифу. Шлюз в Сеть держит <b>Echomoss</b>.`,
      sections: [
        {
          title: 'Нравы',
          content: `Нарушителю ставят плюс. Три плюса отключают на месяц. Иностранцам долго объясняют, почему плюс это плохо, и они остаются жить в России, чтобы понять.`,
        },
        {
          title: 'Ориджин',
          content: `Последняя строка письма, где автор шутит. Некоторые письма состоят только из неё и читаются лучше остальных.`,
        },
      ],
    },
    en: {
      title: 'Echo conference',
      lead: `An <b>echo conference</b> is a conversation in which the answer comes tomorrow. Letters travel at night, from node to node, at the cheap rate. <b>Echomoss</b> keeps the gate to the Net.`,
      sections: [
        {
          title: 'Manners',
          content: `Whoever breaks the rules gets a plus. Three pluses, and he is off for a month. Foreigners have it explained to them why a plus is bad, and stay in Russia to understand.`,
        },
      ],
    },
  },
  netdays: {
    category: 'internet',
    ru: {
      title: 'Дни Сети',
      lead: `<b>Дни Сети</b> — явление, при котором на соседних сайтах стоят разные числа. Происходит от устройства серверов, а не читателя.`,
      sections: [
        {
          title: 'Причина',
          content: `Дату посетителю сообщает сервер. Сервер берёт её у батарейки на материнской плате. Батарейка служит три года, после чего день на сайте больше не меняется{{ref|1}}. Хозяин узнаёт об этом весной, когда [[guestbook|гостевая книга]] продолжает поздравлять всех с ноябрём.`,
        },
        {
          title: 'Почему не исправляют',
          content: `Исправляли один раз, на форуме [[joypit|Joypit]]. Сообщения встали по новым датам, и ответы оказались раньше вопросов. Споров стало вдвое меньше, но участники потребовали вернуть всё как было.`,
        },
        {
          title: 'Переписка',
          content: `Письмо с сайта, где декабрь, на сайт, где ещё август, приходит вовремя: почта ходит по проводам, а не по числам. Тем не менее поздравлять с Новым годом принято дважды.`,
        },
        {
          title: 'Наблюдения',
          content: `Полную таблицу ведёт комитет «Час Ноль», который готовится к [[y2k|двухтысячному году]]. Раньше всех его встретит альманах «Quirebook», позже всех — [[burrowtown|Burrowtown]], где об этом ещё не знают.`,
        },
      ],
      references: ['Отсюда выражение «застрять в Сети».'],
    },
    en: {
      title: 'Days of the Net',
      lead: `<b>Days of the Net</b> are the reason why neighbouring sites show different dates. The servers are to blame, not the reader.`,
      sections: [
        {
          title: 'Cause',
          content: `A server asks the battery on its board what day it is. The battery lasts for three years. After that the day stays, and the [[guestbook|guest book]] goes on wishing everybody a happy November.`,
        },
        {
          title: 'Observations',
          content: `The committee for the [[y2k|year 2000]] keeps a table of all days. It was checked by hand, by the committee's only hand with a watch on it.`,
        },
      ],
    },
  },
  y2k: {
    category: 'internet',
    aliases: ['year2000'],
    ru: {
      title: 'Проблема 2000 года',
      lead: `<b>Проблема 2000 года</b> в том, что программисты семидесятых экономили две цифры и не собирались жить так долго.`,
      sections: [
        {
          title: 'Суть',
          content: `Год хранят двумя цифрами. После 99 наступит 00, и компьютер решит, что сейчас 1900 год. Удивится отсутствию лошадей, начислит проценты.`,
        },
        {
          title: 'Прогнозы',
          content: `<ul><li><b>мрачный:</b> погаснет всё;</li><li><b>умеренный:</b> погаснет не всё;</li><li><b>бабушкин:</b> свечи в буфете, второй ящик.</li></ul>

Ко времени написания статьи ни один прогноз не сбылся{{ref|1}}.`,
        },
      ],
      references: ['Статья написана в ноябре 1998 года.'],
    },
    en: {
      title: 'Year 2000 problem',
      lead: `The <b>year 2000 problem</b> is that the programmers of the seventies saved two digits and did not expect to live that long.`,
      sections: [
        {
          title: 'Forecasts',
          content: `The gloomy one: everything goes dark. The moderate one: not everything. Grandmother's: candles, second drawer.`,
        },
      ],
    },
  },
  mp3: {
    category: 'culture',
    ru: {
      title: 'MP3',
      lead: `<b>MP3</b> — способ сложить песню так, чтобы она прошла в телефонный провод. Выбрасывают то, чего человек не слышит. Соседи слышат всё.`,
      sections: [
        {
          title: 'Наука',
          content: `Тихий звук рядом с громким незаметен, и его можно не хранить. Открытие сделали физики; родители знали об этом всегда.`,
        },
        {
          title: 'Коллекции',
          content: `Средняя коллекция состоит из 212 песен, из которых слушают девять. Остальные «пусть будут».`,
        },
        {
          title: 'Как качают',
          content: `Ставят на ночь. К утру приходит 97% песни. Последний припев домысливают, и у целого поколения любимые песни обрываются на слове «лю».

Чтобы докачать, нужна программа, которая помнит, где остановилась. Соседи, которые помнят, где остановились вы, раздаются бесплатно.`,
        },
      ],
    },
    en: {
      title: 'MP3',
      lead: `<b>MP3</b> folds a song so that it fits through a telephone wire. What people cannot hear is thrown away. The neighbours still hear everything.`,
      sections: [],
    },
  },
  quipstack: {
    category: 'culture',
    ru: {
      title: 'Сетевой анекдот',
      lead: `<b>Сетевой анекдот</b> отличается от обычного тем, что его рассказывают одновременно сорока тысячам человек, и каждый из них его уже знает.`,
      sections: [
        {
          title: 'Жизненный цикл',
          content: `Рождение в курилке, расцвет на Quipstack, старость в письме от дяди с пометкой «Читал и плакал!!!». После этого анекдот отдыхает три года и возвращается про другого президента.`,
        },
      ],
    },
    en: {
      title: 'Joke (on the Net)',
      lead: `A <b>joke on the Net</b> differs from an ordinary one in that it is told to forty thousand people at once, and each of them knows it already.`,
      sections: [
        {
          title: 'Life',
          content: `It is born in a smoking room, flourishes on Quipstack and grows old in a letter from an uncle, marked "Read this and wept!!!". Then it rests for three years and comes back about another president.`,
        },
      ],
    },
  },
  knowlary: {
    category: 'project',
    ru: {
      title: 'Knowlary',
      lead: `<b>Knowlary</b> — энциклопедия, которую пишут читатели. Вы читаете её сейчас. Через минуту можете исправить.`,
      sections: [
        {
          title: 'Правила',
          content: `<ol><li>Пишите то, что знаете.</li><li>Если не знаете, ставьте ссылку на того, кто знает.</li><li>Если не знает никто, это отличная тема для статьи.</li></ol>`,
        },
        {
          title: 'Надёжность',
          content: `Скептики говорят, что энциклопедия, которую может править любой, не проживёт и года. Эту фразу они внесли в статью сами, воспользовавшись вкладкой «Править».`,
        },
        {
          title: 'Разметка',
          content: `<pre>'''жирно'''   ''наклонно''

== Заголовок ==
* пункт списка
&#91;&#91;modem|ссылка с подписью&#93;&#93;</pre>`,
        },
      ],
    },
    en: {
      title: 'Knowlary',
      lead: `<b>Knowlary</b> is an encyclopedia written by its readers. You are reading it. In a minute you may correct it.`,
      sections: [
        {
          title: 'Reliability',
          content: `Sceptics say that an encyclopedia anybody can edit will not last a year. They added this sentence themselves.`,
        },
      ],
    },
    talk: [
      {
        author: 'Скептик',
        subject: 'Это не может работать',
        message: 'Придёт кто угодно и напишет что угодно.',
        english: ['Sceptic', 'This cannot work', 'Anybody will come and write anything.'],
        date: '01.09.1998 10:00',
      },
      {
        author: 'Сова_12',
        subject: 'Re: Это не может работать',
        message: 'Вот вы и пришли. Чай в статье [[lanternroom]].',
        english: ['Owl_12', 'Re: This cannot work', 'And here you are. The tea is in the article [[lanternroom]].'],
        date: '01.09.1998 10:03',
      },
    ],
  },
};
