// Home, the morning after: a town that has changed a little too much, and a promise that is fifty-five years late.
import type { Handler, Room, Script } from '../kit/records.ts';
import { shown } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines, sayAll } from '../kit/stage/lines.ts';
import { play as film } from './cine/play.ts';
import { answer, exchange, gave, gift, looks } from './speech.ts';
import { card, setChapter } from './story.ts';

/** Whoever comes home finds out what he has done. */
export function* homecoming(g: Game): Script {
  g.music('highway');
  yield* film(g, 'homeward');
  // Set after the flight and before the mall is entered, so arrival already counts as being home.
  // From here on the texts in `later` apply and Vorn accepts the letter and the tie; nothing below
  // sets it back.
  g.flags.home = true;
  g.place('vorn', 'mall', 330, 404, 'w');
  yield* g.goRoom('mall', { x: 250, y: 410, dir: 'e' });
  yield* lines`
    vorn: Восемьдесят шестой! Пахнет плёнкой и жареным! Считаем убытки! Ноги четыре! Годы на месте!
    Ворн. Вывеска.
  `(g);
  // The fir in the yard reads the same flag in `later`, so these two endings and its two looks
  // have to tell the same story.
  if (g.flags.planted)
    yield* lines`
      vorn: «Пара елей»! Всё как было!
      Правая моложе.
      vorn: На одну ночь! Кто её посадил?
      Карман.
    `(g);
  else
    yield* lines`
      vorn: «Последняя ель». Всегда была… Постой. Их было две!
      Велосипед летел низко.
      vorn: Одна ель! За одного меня! Я бы не торговался!
    `(g);
  yield* lines`
    А «Супы Бракнера. С тысяча девятьсот тридцать первого»?
    vorn: Суп?! Мы отправили бандита за решётку!
    Мы отправили его в стог. Он там, видимо, задумался.
  `(g);
  // The bicycle is heard before anybody names it: bell, 0.8 s, rush of air, 0.5 s, crash with a
  // shaken picture. A bare number yielded is a wait in seconds; without these waits the three
  // sounds would fall together.
  g.sfx('ding');
  yield 0.8;
  g.sfx('whoosh');
  yield 0.5;
  g.sfx('crash');
  g.fx.shake = 0.5;
  yield* lines`
    vorn: Ложись!
    Это он. Велосипед. Летел за нами.
    vorn: Пятьдесят пять лет порожняком! И ни царапины! Вот что значит смазывать вовремя!
    Я обещал вернуть.
    vorn: Кому?
    Соседке.
  `(g);
  // Kettrin carries it through the night. The house in the yard takes it in `later`, which starts
  // ringBell, and that drops it again.
  g.give('bicycle');
  yield* lines`
    vorn: Утром! Сейчас спать! Во сне время бесплатное! …Кеттрин.
    Что?
    vorn: Почему у Луны ценник?
    Утром, Ворн.
  `(g);
  yield* card(g, '27 октября 1986', [
    'Кеттрин спит четыре часа и просыпается сам. Будильник остался в часоходе и впервые в жизни промолчал.',
  ]);
  setChapter(g, 8);
  // Somebody has put the judge back.
  g.flags.bustMoved = false;
  // The cast of the morning is set out before goRoom opens the lab, so everybody is in place when
  // the picture comes. breldaOld gets the very spot in brelda86, 420 by 372, to which ringBell
  // sends her back.
  g.place('vorn', 'lab', 500, 404, 'w');
  g.place('gorvey', 'lab', 236, 352, 's');
  g.place('grell', 'labback', 470, 380, 'w');
  g.place('breldaOld', 'brelda86', 420, 372, 's');
  g.place('woffle', 'yard', 250, 436, 'e');
  g.drop('keys');
  yield* g.goRoom('lab', { x: 90, y: 420, dir: 'e' });
  yield* lines`
    gorvey: Сел. Ешь.
    Который год?
    gorvey: Понедельник.
    vorn: Кеттрин! Ничего не продаётся! Я проверил! Даже твой отец!
    gorvey: И газета у тебя в кармане. Шуршит. Дата сегодняшняя. Почитай, там странно.
    Мне надо кое-что вернуть.
  `(g);
}

/**
 * Runs when the bicycle is used on the yard's house and home is true; withLater sees to both. It
 * borrows breldaOld from her room, takes the bicycle, and ends by setting the flag that shelter
 * and tea wait for.
 */
function* ringBell(g: Game): Script {
  const old = g.actor('breldaOld');
  g.sfx('ding');
  yield* lines`
    Дзынь.
    breldaOld: Закрыто. Навсегда. И после.
  `(g);
  yield 0.6;
  g.sfx('ding');
  yield 1.4;
  g.sfx('door');
  // Her former pose is cleared before she is moved to the yard, and scripted marks her as held by
  // this scene. The actor object lives on afterwards, so the mark has to come off again below.
  Object.assign(old, { act: '', keepAct: false, scripted: true });
  g.place('breldaOld', 'yard', 124, 352, 's');
  yield* lines`
    breldaOld: Это мой звонок.
    Верну. Сказал. Вот.
    breldaOld: Ты не переоделся.
    Спешил.
    breldaOld: Пятьдесят пять лет спешил.
    Простите. Задержался.
  `(g);
  if (g.flags.promised)
    yield* lines`breldaOld: «Верну». Мелом, на щите. Дождь смыл в тридцать втором. Я обводила. Каждую весну.`(g);
  g.drop('bicycle');
  // The coin returns to Kettrin if he once gave it away. Otherwise the whole exchange is skipped
  // and nothing later in the scene depends on it.
  if (gave(g, 'coin')) {
    yield* lines`
      breldaOld: И ты держи. Пять центов. Восемьдесят шестого. Наконец-то не опечатка.
      Вы их хранили?
      breldaOld: Я всё храню. Это хранила ближе.
    `(g);
    g.give('coin');
  }
  yield* lines`
    breldaOld: «Просьба не завидовать». Надо же. Я тогда думала, есть чему.
    Есть.
    breldaOld: Заходи. Чай. Чайник холодный, спичек нет. Но заходи.
  `(g);
  // The hinge of the last day. Until this is true, shelter and tea put the player off and return
  // before they take their item, and the vane still says the bicycle is on its way.
  g.flags.returned = true;
  // Released first, then sent home before goRoom, so that she is already standing there when
  // Kettrin comes in.
  old.scripted = false;
  g.place('breldaOld', 'brelda86', 420, 372, 's');
  yield* g.goRoom('brelda86', { x: 120, y: 410, dir: 'e' });
  yield* lines`breldaOld: Не смотри на меня. Краска щиплет. Газетная.`(g);
}

/** An umbrella for the rain inside. */
export function* shelter(g: Game): Script {
  if (!g.flags.returned) {
    yield* answerOnce(g, 'breldaOld', 'Спрячь. Рано.|-Вы знаете, что это?|Я не промокшая. Я старая. Разное.');
    return;
  }
  yield* gift(
    g,
    'umbrella',
    'breldaOld',
    'Это что?|-Зонт. Для дождя изнутри.|Тут сухо.|-Подержите.|…|Ох. Тихо как.|-Ворн сшил. Ночью. Сказал, поймёшь.|Глупый мальчик. Криво-то как. Полвека под это шил. Не забирай.',
  );
}

const letter = [
  'Милостивый государь! Позвольте начать с извинения за почерк, который, если моё предположение верно, Вам придётся терпеть ещё полвека.',
  'Я не знаю, кто Вы, и потому буду откровенен, как бывают откровенны только с незнакомыми людьми и с собой.',
  'Сегодня я сказал отцу, кто я. Он молчал четыре минуты, я засёк. Потом сказал: «Надень шарф». Я до сих пор ищу в этой фразе приговор и не нахожу.',
  'Есть одна барышня, которой я всё время что-нибудь объясняю. Если в Ваши годы Вы всё ещё объясняете, умоляю Вас: замолчите и возьмите зонт.',
  'Я боялся, что проживу жизнь шумно и бестолково. Теперь не боюсь. Оказывается, можно опаздывать решительно всюду, и всё же за тобой кто-нибудь приедет.',
  'Остаюсь, и, по-видимому, надолго, Ваш В.',
];
/** A letter, paragraph after paragraph, on its own paper. */
export const readSheet = (g: Game, paragraphs: readonly string[]): Script =>
  shown(g, { kind: 'letter' }, function* () {
    for (const text of paragraphs) {
      // A new close-up for each paragraph, with t0 taken afresh, so a sheet's age counts from its
      // own start and not from the first one's. The time it stays comes from textDur of the
      // paragraph, since the «…» spoken beside it tells nothing of how much there is to read.
      g.closeup = { kind: 'letter', t0: g.time, text };
      // It stands on the paper; what is said beside it only asks to go on.
      yield g.line('card', '…', { x: 600, y: 466, dur: g.textDur(text) });
    }
  });
export function* readLetter(g: Game): Script {
  if (!g.flags.home) {
    yield* answerOnce(g, 'vorn', 'Мне? От кого? Нет! Потом! Дома! Хорошие письма читают дома!');
    return;
  }
  g.drop('letter');
  // The flag bears the item's name, as in ear and hang. In tea, gave(g, 'letter') decides whether
  // Vorn mentions the young man's advice.
  g.flags.gave_letter = true;
  yield* sayAll(g, ['Тебе. От тебя. Донёс.']);
  yield* readSheet(g, letter);
  yield 0.8;
  yield* lines`
    vorn: …Какой многословный мальчик.
    Ты плачешь.
    vorn: Я протекаю! Это разные процессы! …«Замолчите и возьмите зонт». Кеттрин. Где мой зонт?
    В прихожей. Сорок лет.
  `(g);
}
export function* wearTie(g: Game): Script {
  if (!g.flags.home) {
    yield* answerOnce(g, 'vorn', 'Галстук! Обыкновенный! Не при мне! Потом! Когда я буду сидеть!');
    return;
  }
  yield* gift(
    g,
    'tie',
    'vorn',
    'Синий! Ровный! Без пропеллера! Кто это купил?|-Ты. Вчера. Сам, без отца.|…Он меня боялся?|-Почти нет.|А я его боялся! Он так прямо стоял! Завяжи. Я не умею.|-И я.|Тогда на узел! Главное, чтобы не летал!',
  );
}
/**
 * One written exchange with a single speaker, as a script to be played with yield*. The generators
 * above may use this const although it stands below them, because their bodies run after the whole
 * module has loaded.
 */
const answerOnce = (g: Game, who: string, text: string): Script => sayAll(g, exchange(who, text));

/** A kettle that has waited since the last match, and a neighbour who has forty years to go as far as the gate. */
export function* tea(g: Game): Script {
  if (!g.flags.returned) {
    yield* lines`Рано. Одна спичка.`(g);
    return;
  }
  // Dropped after the check above, so a try made too early leaves the match in the pocket.
  g.drop('match');
  yield* lines`Спичка Сулко. Он терпел. Она терпела. Чирк.`(g);
  g.sfx('hiss');
  yield 1;
  yield* lines`
    Пш-ш-ш…
    breldaOld: Не кривляйся.
    Это не я.
    breldaOld: …Поёт. Сам.
  `(g);
  g.sfx('door');
  g.place('vorn', 'brelda86', 76, 360, 's');
  const inventor = g.actor('vorn');
  // Held by the scene and not given back, as the function runs straight on to the end of the game.
  inventor.scripted = true;
  yield g.walkTo('vorn', 320, 420, { free: true });
  // 420 is the x at which ringBell left breldaOld; he stops at 320 and turns towards her.
  g.faceTo('vorn', 420);
  // The inserted value has to be a whole line with its own speaker in front, like the lines around
  // it. He takes the umbrella either way; the letter only adds who advised it.
  yield* lines`
    vorn: Доброе… утро. Брельда.
    breldaOld: Доброе утро, Ворн.
    vorn: Обещали дождь! Я могу объяснить, отчего он…
    ${gave(g, 'letter') ? 'vorn: Нет. Мне тут один юноша посоветовал замолчать. Я взял зонт.' : 'vorn: Нет. Я взял зонт.'}
    breldaOld: Пятьдесят пять лет.
    vorn: Я считал! Там минус!
    breldaOld: Садись. Не на сорок четвёртый. На сегодня.
  `(g);
  // yield* binds more loosely than the question mark, so the ticket first picks one of the two
  // scripts and that one is then played. With it Kettrin hands over a ticket, without it he gives
  // up his seat, and both lead to the same card.
  yield* g.has('ticket')
    ? lines`
        Ворн. Кино. В семь.
        vorn: Кеттрин! Я помню! Девятое и десятое! Только…
        Девятое вот. Отдай ей. Я уже всё видел.
        breldaOld: Меня звали однажды. Пошёл дождь.
        vorn: Сегодня пойдёт! Я проверил! Нам понадобится ЗОНТ!
      `(g)
    : lines`
        Ворн. Кино. В семь. У тебя два билета.
        vorn: Второй твой!
        Был. Отдай ей. Я уже всё видел.
      `(g);
  yield* card(g, '27 октября 1986, вечер', [
    'Фильм назывался «Обратно будет быстрее». Дождь пошёл на второй минуте. Никто никому ничего не объяснял.',
    'Кеттрин и Вуффл сидели на заборе. Над забором стояла Луна. На Луне висел ценник.',
  ]);
  // Dark first, ended second: the flag is the last thing the script does, after all has been said
  // and shown.
  yield g.fadeOut(1);
  g.ended = true;
}

// ── What the rooms of 1986 tell, now that the day is another one ──

interface Told {
  /**
   * A verb left out is no empty answer: withLater then keeps what the room itself has. A handler
   * may be a plain text, a function that picks a text, or a generator such as hang.
   */
  look?: Handler;
  use?: Handler;
  talk?: Handler;
  items?: Readonly<Record<string, Handler>>;
}
function* ear(g: Game): Script {
  g.drop('ear');
  g.flags.gave_ear = true;
  yield* lines`
    Ваша честь. Ухо.
    breldaOld: Криво. Ближе к дверям. Вот. Теперь слушай, старый.
    breldaOld: Сын твой. Дома он. Хорошо у него.
  `(g);
}
function* hang(g: Game): Script {
  g.drop('nail');
  g.flags.gave_nail = true;
  yield* lines`
    Рамка падает. Гвоздь есть. Один. Честный.
    breldaOld: Из лавки? По одному на человека? Я свой в тридцать втором согнула.
    Висит.
    breldaOld: Ровно. По линейке.
  `(g);
}

/**
 * Room id, then hotspot id, then verb or item. withLater finds both ids by exact match, so a
 * mistyped one raises no error at run time and the old text simply stays.
 */
const later: Readonly<Record<string, Readonly<Record<string, Told>>>> = {
  lab: {
    box: {
      look: 'Коробка. «Разное, юное». Зачёркнуто. «Разное. Наше».',
      use: 'Положил на место. Детство. Стоит.',
      talk: 'Коробка. Я опять дома.',
    },
    tags: {
      look: looks('Ценники. Сняли. Лежат горкой. Мельче, чем казались.', '«5 ц.» За всю нашу кухню. Папа волновался.'),
      use: 'Выбросил один. Легче на пять центов.',
      talk: 'Больше не торгуемся.',
    },
    clocks: {
      look: looks('Шесть штук. Одно мнение. Впервые.', 'Кот показывает хвостом: «завтрак».'),
      use: 'Завёл все. Никто не обиделся.',
      talk: 'Тик-так. Хором.',
    },
    screen: {
      look: 'Ширма. Сундук закрыт. Моль переехала в суд.',
      use: 'Не переодеваюсь. Меня так помнят.',
      talk: 'Кто там? Никто. Даже странно.',
    },
    poster: {
      look: looks(
        '«НЕ продаётся НИЧЕГО». Папа дописал «НЕ» и «НИ». Сверху дважды.',
        'Ниже: «кроме супа». Это уже не папа.',
      ),
      use: 'Оставлю. Повесим над кроватью.',
      talk: 'Читаю вслух. Приятно.',
    },
    window: {
      look: 'Двор. Покупателей нет. Один вернул дверь и плачет.',
      use: 'Открыл. Наше. Дует наше.',
      talk: 'Ветер. Просто ветер.',
    },
    phone: {
      look: 'Телефон. Гудок вернули. С бантиком.',
      use: answer(
        'bank',
        'Банк «Бекель и шляпа», доброе утро!|-Я насчёт долга.|Какого долга? Чаю?|-Спасибо.|Вам спасибо. За шляпу.',
      ),
      talk: 'Гудок. Мягкий. Домашний.',
    },
    ceiling: {
      look: 'Потолок. Привинтили обратно. Медведица Средняя. Узнаю.',
      use: 'Высоко. Наше.',
      talk: 'Эй! Эхо дома.',
    },
    coat: {
      look: 'Пальто Ворна. В рукаве Ворн побывал.',
      use: 'Тёплое. Значит, надевал.',
      talk: 'Он на кухне, пальто. Не волнуйся.',
    },
    lots: {
      look: looks(
        'Полка. Лоты вернулись. Чайник вспомнил меня.',
        'Лестница вниз нашла лестницу вверх. Обе молчат. Счастливы.',
      ),
      use: 'Поставил криво. Так и было.',
      talk: 'С возвращением.',
    },
  },
  labback: {
    speaker: {
      look: 'Усилитель. Деление «их соседи» стёрлось. Кто-то ночью пел про почтальона.',
      use: 'Тихо. Вполголоса. На «соседи».',
      talk: 'Раз. Раз. Двое.',
    },
    shelf: {
      look: looks('Полки. Всё на местах. Ложки нет. Устроилась.', 'Банка «Время, варёное». Пустая. Съели.'),
      use: 'Протёр пыль. Полугодовую. И сорокалетнюю.',
      talk: 'Тихо стоят. Счастливо.',
    },
    guitar: { look: 'Моя. Ценника нет. Есть записка: «Только не припев. Соседи».' },
  },
  yard: {
    van: {
      look: looks('Часоход. Стоит, где упал. Привык.', 'Кошачий след на капоте. В инее. Ехала с нами?'),
      use: 'Не сегодня. Он спит. Я бы тоже.',
      talk: 'Тик. Добрый. Домашний.',
    },
    fir: {
      // A function and not a text, because this table is built once, on loading, while the flag is
      // known only in play.
      look: (g) =>
        g.flags.planted
          ? 'Ёлка. Шишек много. Одной не хватает. Она на стоянке, выросла.'
          : 'Ёлка. Теперь одна на весь город. Почти.',
      use: 'Не трону. Мы и так ей должны.',
      talk: 'Передал привет. От тебя же.',
    },
    window: {
      look: 'Папа моет окно, в которое я смотрю.',
      use: 'Постучал. Папа постучал в ответ. Мысленно бы не догадался.',
      talk: 'Папа! Услышал. Машет тряпкой.',
    },
    vane: {
      look: (g) =>
        g.flags.returned ? 'Флюгер. Велосипед. Показывает на дверь.' : 'Флюгер. Велосипед. Едет сюда. Ветра нет.',
      use: 'Высоко. И уже незачем.',
      talk: 'Скрип. Почти «дзынь».',
    },
    house: { items: { bicycle: ringBell } },
  },
  brelda86: {
    kettle: {
      look: 'Чайник. Холодный. С семьдесят третьего. Спичка бы.',
      use: 'Шипеть не буду. Хватит обманывать чайник. Спичка нужна.',
      talk: 'Пш… Нет. Сам пусть.',
    },
    bust: {
      look: (g) =>
        gave(g, 'ear')
          ? 'Судья. С ухом. Слушает. Странно, как лицо меняется.'
          : 'Судья Клейвер. Мраморный. Повернули к окну. Чтобы видел ёлку.',
      use: 'Не двигаю. Он хорошо стоит.',
      talk: 'Ваша честь. Всё обошлось.',
      items: { ear },
    },
    june: {
      look: 'Июнь тридцать первого. Сверху закладка. Зелёная.',
      use: answer('breldaOld', 'Бери. Читай. Там теперь можно.'),
      talk: 'Привет, июнь.',
    },
    calendar: {
      look: 'Календарь. Двадцать седьмое октября. Оторвала. Двадцать тысяч листков. За одно утро.',
      use: 'Не трогаю. Пусть сама. Ей нравится.',
      talk: 'Понедельник. Хороший.',
    },
    window: {
      look: looks('Закат среди утра. Стекло-то то же.', 'На дорогу больше не смотрит. Пришли уже.'),
      use: 'Открыл. Один заголовок отклеился. «Ждать осталось недолго». 1974.',
      talk: 'Написал «привет». Правильно, наоборот.',
    },
    chair: {
      look: 'Кресло. Она подвинулась к краю. Полвека сидела посередине.',
      use: answer('breldaOld', 'Тут край занят.|-Кем?|Дойдёт.'),
      talk: 'Шуршит. Приглашает.',
    },
    photos: {
      // look and talk are left out, so the photos keep the room's own handlers for them in both
      // years.
      use: (g) => (gave(g, 'nail') ? 'Рамка на моём гвозде. Держится. Я тоже.' : 'Висят ровно. По линейке и по любви.'),
      items: { nail: hang },
    },
  },
};

/** The same places, read again. */
export const withLater = (rooms: Readonly<Record<string, Room>>): Record<string, Room> =>
  Object.fromEntries(
    Object.entries(rooms).map(([id, room]) => {
      const told = later[id];
      if (!told) return [id, room];
      const hot = room.hot.map((one) => {
        const now = told[one.id];
        if (!now) return one;
        // Chooses at the moment of the deed, since no game is at hand while the rooms are being
        // wrapped. An undefined verb gives {}, and spreading that leaves the hotspot as it was.
        // The text after ?? serves one case: before coming home, a verb that `later` has and the
        // hotspot lacks.
        const either = (verb: 'look' | 'use' | 'talk') =>
          now[verb] === undefined
            ? {}
            : { [verb]: (g: Game) => (g.flags.home ? now[verb] : one[verb]) ?? 'Обычное. Для своего года.' };
        // Items get the same late choice. The bicycle held to the house too early earns «Не
        // сейчас», and ringBell does not start.
        const items = Object.fromEntries(
          Object.entries(now.items ?? {}).map(([item, deed]) => [
            item,
            (g: Game) => (g.flags.home ? deed : 'Не сейчас. Всему свой год.'),
          ]),
        );
        // The order of the spreads matters: the hotspot first, the changed verbs over it, and its
        // other items kept. For an item named in both, the entry from `later` wins, even before
        // home.
        return { ...one, ...either('look'), ...either('use'), ...either('talk'), items: { ...one.items, ...items } };
      });
      return [id, { ...room, hot }];
    }),
  );
