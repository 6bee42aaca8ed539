import type { Handler, Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { director } from '../stage.ts';
import { warp, warpSet } from '../view/corridor.ts';

/** Both exercises done: two careers begin, and one of them is a cow's. */
function* hired(g: Game): Script {
  yield* lines`
    director: Стоп! Беру! Обоих! Собаку с бешенством и кролика с прошлым!
    director: У меня комедия горит. Снимаем прямо сейчас, за первой дверью.
  `(g);
  g.hero.v = '';
  g.f.hired = true;
  g.sfx('click');
  const actor = g.actor('director');
  actor.scripted = true;
  yield g.walkTo('director', 190, 150);
  g.place('director', 'sitcom', 282, 176, 'w');
  actor.scripted = false;
  yield* lines`
    plimb: Нас взяли! Нас взяли на работу! На вторую! За первую нам тоже не платят!
    drovik: Он ушёл в стену.
    plimb: Талантливые люди не ходят через дверь!
  `(g);
}

/** The first exercise. The foam does most of it. */
export function* auditionRabid(g: Game): Script {
  if (g.f.audRabid) {
    yield g.say('director', 'Бешенство снято! Второй дубль по бешенству только с прививкой!');
    return;
  }
  if (!g.has('cream')) {
    yield* lines`
      drovik: Гав.
      director: Собака есть. Бешенства не вижу. Где искра? Где пена?!
      drovik: Пена была у Воттла.
    `(g);
    return;
  }
  yield g.anim('drovik', 'reach', 0.6);
  g.sfx('spray');
  g.hero.v = 'foam';
  yield 0.4;
  g.fx.shake = 0.3;
  yield* lines`
    drovik: Р-р-р-р. Гав. Р-р.
    director: А-А-А! ВЕРЮ! УБЕРИТЕ ЕГО! НЕТ, ОСТАВЬТЕ!
    drovik: Мятная. Дыхание у бешенства сегодня свежее.
  `(g);
  g.f.audRabid = true;
  if (g.f.audCry) yield* hired(g);
  else {
    yield* lines`
      director: Первое упражнение сдано! Второе: кролик. Пусть плачет! Крупно, мокро, на весь зал!
      drovik: Пену можно стереть?
      director: НЕТ! Вы в образе!
    `(g);
  }
}

/** The second exercise: what makes somebody cry who likes everything. */
export function* auditionCry(g: Game): Script {
  if (g.f.audCry) {
    yield g.say('director', 'Хватит! Паркет вздулся!');
    return;
  }
  yield* lines`
    director: Кролик! Свет! Мотор! Рыдай!
    plimb: Ура! Я готов! Ха-ха-ха!
    director: Это что?
    drovik: Это он старается.
  `(g);
  yield g.talkTo('cry');
}

/** Said once in a lifetime, and by a detective not even that. */
export function* kindWord(g: Game): Script {
  yield* lines`
    drovik: Плимб.
    plimb: Да?
    drovik: Ты… мешаешь мне… меньше, чем другие.
    plimb: Ого! Меньше!
    director: Не верю! Глубже!
    drovik: Ты хороший. Ты лучший напарник, какой у меня был.
  `(g);
  g.sfx('swell');
  Object.assign(g.actor('plimb'), { act: 'cry', keepAct: true });
  yield 1;
  yield* lines`
    plimb: А-А-А! О-О-О! ОН СКАЗАЛ! У-У-У!
    director: ГЕНИАЛЬНО! Осветители плачут! Осветители никогда не плачут, им нельзя, ток!
    drovik: Ты был единственный. Так что и худший тоже.
    plimb: У-У-У! Я и то и другое!
  `(g);
  g.endDialog();
  Object.assign(g.actor('plimb'), { act: '', keepAct: false });
  g.f.audCry = true;
  if (g.f.audRabid) yield* hired(g);
  else yield g.say('director', 'Кролик сдан! Теперь собака! Бешеная! С пеной, с душой!');
}

const done = ({ f }: Game) => [f.proofPaper, f.contractWon, f.proofPhoto].filter(Boolean).length;

/** A guest of Tavra has three things; the last one opens the door. */
function* proved(g: Game, flag: 'proofPaper' | 'proofPhoto'): Script {
  g.f[flag] = true;
  g.sfx('click');
  yield* checkInvitation(g);
}

export function* checkInvitation(g: Game): Script {
  const count = done(g);
  if (count < 3) {
    yield g.say(
      'director',
      count === 2 ? 'Две галочки! Ещё одна, и вы звёзды. Потом обратно.' : 'Одна галочка. Звезда пока размером с прыщ.',
    );
    return;
  }
  if (g.f.invited) return;
  g.f.invited = true;
  g.sfx('fanfare');
  yield* lines`
    director: Три галочки! Вы в списке! Тавра ждёт! Пятая дверь!
    director: Один совет. Если она скажет «сидеть», сидите.
    plimb: А если она скажет «лежать»?
    director: Тогда рейтинг упал.
  `(g);
}

const showPaper: Handler = function* (g: Game): Script {
  if (!g.f.sitcomDone) yield g.say('director', 'Сначала сыграйте, потом пишите о себе. Критики делают наоборот.');
  else {
    yield* lines`
      director: «Неизвестный в шляпе»! Мелко, криво, с опечаткой. Это слава!
      director: Оставлю в деле. Туда же, где мои молодые фотографии.
    `(g);
    g.drop('paper');
    yield* proved(g, 'proofPaper');
  }
};

const wrongColours: Readonly<Record<string, string>> = {
  polaroid: 'director: Обычный цвет лица. Он за вас просто рад. Это не зависть, это соседи.',
  polaroidblue: 'director: Синий. Он не завидует, он замёрз. Завидуют зелёные!',
  polaroidred: 'director: Красный! Ему за вас стыдно. Мне тоже, но в списке не это.',
  polaroidyellow: 'director: Жёлтый. Это печень или пресса. Зависть другого цвета!',
  polaroidpurple: 'director: Фиолетовый. Ему всё фиолетово! Где же тут зависть?',
};

function* greenFriend(g: Game): Script {
  yield* lines`
    director: Зелёный! От зависти! Какой сочный, какой искренний!
    drovik: Он правда старался.
  `(g);
  g.drop('polaroidgreen');
  yield* proved(g, 'proofPhoto');
}

const studioDoor = (id: 'cooking' | 'idol' | 'quiz', looks: readonly string[], spot: { x: number; y: number }) => ({
  id,
  ...warp[id],
  name: { cooking: 'Студия 2: «Кухня»', idol: 'Студия 3: «Талант»', quiz: 'Студия 4: «Вопрос»' }[id],
  look: looks,
  talk: 'Из-за двери шикнули. Хором.',
  *exit(g: Game): Script {
    if (!g.f.sitcomDone) {
      yield g.say(
        'drovik',
        g.f.hired
          ? 'На двери: «Только для артистов с фильмографией». Сначала комедия, первая дверь.'
          : 'На двери: «Только для артистов». Мы пока граждане.',
      );
      return;
    }
    g.sfx('door');
    yield* g.goRoom(id, { ...spot, dir: 's' });
  },
  items: { gun: 'Прострелить дверь студии? Там решат, что это овация.' },
});

export const corridorRoom: Room = {
  ...warpSet(() => ({})),
  name: 'Телецентр',
  music: 'station',
  *enter(g, from): Script {
    if (g.first('warp102')) {
      g.f.auditionKnown = true;
      yield* lines`
        director: Стоп! Вы опоздали на кастинг! Или пришли рано! В любом случае сильно!
        drovik: Нам нужно к Тавре.
        director: Всем нужно к Тавре. А мне нужны бешеная собака и рыдающий кролик. Дуэт. Сегодня. Сейчас.
        plimb: Дровик! У нас как раз половина и половина!
        director: Два упражнения. Сдадите, и вы артисты. Не сдадите, и вы зрители. А зрители у нас… не расходятся.
      `(g);
    } else if (g.f.sitcomDone && g.first('list102'))
      yield* lines`
        drovik: Теперь мы артисты. Нас пустят к Тавре?
        director: Артистов много, кресло одно! У гостя Тавры должно быть три вещи. Список на двери.
        drovik: Вы опять обогнали нас.
        director: Продюсирую.
      `(g);
    else if (g.f.bearFried && from === 'tavra' && g.first('freeHall'))
      yield g.say('plimb', 'Слышишь? Никто не смеётся! Как красиво никто не смеётся!');
  },
  actors: {
    director: {
      dist: 34,
      talk: (g: Game) => g.talkTo('director'),
      items: {
        cream: auditionRabid,
        plimb: ({ f }: Game) => (f.audCry ? director.items.plimb : auditionCry),
        paper: showPaper,
        polaroidgreen: greenFriend,
        ...wrongColours,
      },
    },
  },
  hot: [
    {
      id: 'exit',
      ...warp.exit,
      name: 'К машине',
      look: ['Стеклянные двери. Снаружи жизнь, внутри её пересказывают.', 'На двери: «Вы уходите? А титры?»'],
      talk: 'Двери разъехались. Им нечего скрывать.',
      *exit(g: Game): Script {
        g.sfx('engine');
        yield* g.goRoom('street', { x: 436, y: 178, dir: 'w' }, { fade: 3 });
      },
    },
    {
      id: 'poster',
      ...warp.poster,
      name: 'Плакат Тавры',
      look: [
        '«ТАВРА. Останьтесь». Глаза на плакате крутятся. Дорогая печать.',
        'Мелким шрифтом: «Передача не является удержанием граждан».',
        'Волосы лилового цвета стоят вверх. Это не причёска, это антенна моды.',
      ],
      use: 'Прикрыл ей глаза ладонью. Ладонь захотела остаться.',
      talk: lines`
        drovik: Мы скоро придём.
        plimb: Она кивнула! Или это у меня голова кивает!
      `,
      items: {
        cream: 'Усы и борода из мяты. Освежил бы образ, но пена нужна мне самому.',
        gun: 'Афишу? У неё и так тяжёлая неделя.',
        lampshade: 'Примерил на плакат. Отдельные волосы торчат сквозь ткань.',
      },
    },
    {
      id: 'cooler',
      ...warp.cooler,
      name: 'Кулер',
      look: [
        'Вода «Звёздная». Добывается из-под крана звёзд.',
        'Кран горячий и кран холодный. Из обоих тёплая. Компромисс по-телевизионному.',
      ],
      use: ({ f }: Game) =>
        f.high
          ? 'Нет. Запью, и голос вернётся на место. А он мне нужен на чужом.'
          : [
              'Буль. Выпил стаканчик. Почувствовал себя массовкой.',
              'Буль. Второй. Теперь массовка с репликой.',
              'Хватит. В кадре нет туалета.',
            ],
      talk: 'Буль. Самый содержательный разговор в этом здании.',
      items: {
        plate: 'Налил воды в тарелку. Вылил. Суп телевизионный.',
        coin: 'Бросил бы на счастье, но счастье нынче стоит газету.',
        plimb: 'plimb: Я внутри пузыря! Нет? А похоже!',
        cream: 'Пену не запивают. Её играют.',
      },
    },
    {
      id: 'directorChair',
      ...warp.directorChair,
      name: 'Кресло режиссёра',
      look: [
        'На спинке написано «Я». Скромно, но исчерпывающе.',
        'Складное. Складывается, когда садится кто-то, кроме «Я».',
      ],
      use: lines`
        drovik: Присяду.
        director: ЭТО МОЁ «Я»!
      `,
      talk: 'Здравствуйте, «Я». Это я.',
      items: {
        plimb: 'plimb: Я тоже «Я»! Всё сходится!',
        paper: 'Положил газету на кресло. Газета почувствовала себя главным редактором.',
      },
    },
    {
      id: 'stars',
      ...warp.stars,
      name: 'Стена славы',
      look: [
        'Пять золотых звёзд и одна серая. На серой написано «место сдаётся».',
        'Звезда Флиндера. Снята, но след остался. Как и от него самого.',
        'Звезда Мульвы. Самая блестящая. Её вылизывают.',
      ],
      use: 'Потёр серую. Стала чуть менее серой. Карьера пошла.',
      talk: 'Звёзды далеко, разговор долгий.',
      items: {
        gun: 'Сбивать звёзды принято критикой.',
        coin: 'Приложил монету к серой звезде. Блестит. Купить звезду можно, но не за столько.',
      },
    },
    {
      id: 'plant',
      ...warp.plant,
      name: 'Пальма',
      look: [
        'Пластмассовая. Получает зарплату выше нашей.',
        'Играла джунгли в семи фильмах. Говорит, устала от типажа.',
      ],
      use: 'Лист отвалился. Вставил обратно. Никто не видел. Пальма видела.',
      talk: 'Шурх. Это она или сквозняк, но реплику отработали.',
      items: {
        cream: 'Снег на пальме. Рождественский выпуск.',
        plimb: 'plimb: Я обезьянка! Я в ветках! Ветки в меня!',
      },
    },
    {
      id: 'sitcom',
      ...warp.sitcom,
      name: 'Студия 1: «Комедия»',
      look: ['«Тихо! Идёт смех». Под дверью сено. Декорация, наверное.', 'Изнутри кто-то мычит с хорошей дикцией.'],
      talk: lines`
        drovik: Можно?
        mulva: Му.
        drovik: Это «да» или реплика?
      `,
      *exit(g: Game): Script {
        if (!g.f.hired) {
          yield* lines`
            director: Куда?! Туда только артисты! А вы пока объявление!
          `(g);
          return;
        }
        g.sfx('door');
        yield* g.goRoom('sitcom', { x: 48, y: 152, dir: 's' });
      },
      items: { gun: 'В комедии стреляют только холостыми и только глазами.' },
    },
    studioDoor(
      'cooking',
      ['«Шеф вслепую». Пахнет так, что запах видно.', 'Под дверь подсунута записка: «Соус жив. Не выпускать».'],
      { x: 38, y: 152 },
    ),
    studioDoor('idol', ['Кто-то поёт. Всплеск. Больше никто не поёт.', '«Победителю контракт. Остальным полотенце».'], {
      x: 46,
      y: 152,
    }),
    studioDoor(
      'quiz',
      [
        'На табличке «Вопрос». Под ней приписано: «Какой?»',
        'За дверью гонг. Потом тишина. Потом тишина, но с ударением.',
      ],
      { x: 44, y: 152 },
    ),
    {
      id: 'tavra',
      ...warp.tavra,
      name: 'Студия 5: «Тавра»',
      look: ({ f }: Game) =>
        f.invited
          ? 'Дверь приоткрыта. Оттуда тянет духами и послушанием.'
          : lines`
              drovik: Список. «Гость Тавры обязан иметь. Первое: славу, заметную в печати».
              drovik: «Второе: контракт победителя. Третье: фотографию друга, зелёного от зависти».
              drovik: «Показывать режиссёру. Подделки узнаём, мы сами подделки».
            `,
      talk: lines`
        drovik: Эй, в зале! Вы в порядке?
        fan: В по-ряд-ке! Нам хо-ро-шо!
      `,
      *exit(g: Game): Script {
        if (!g.f.sitcomDone) {
          yield g.say(
            'drovik',
            'На двери цепь и табличка: «Только гости». Гостями становятся артисты. Артистами становятся через пробы.',
          );
          return;
        }
        if (!g.f.invited) {
          yield* lines`
            director: Стоять! Слава в печати, контракт победителя, друг, зелёный от зависти! Где?
          `(g);
          const missing = [
            !g.f.proofPaper && 'славы в печати',
            !g.f.contractWon && 'контракта',
            !g.f.proofPhoto && 'зелёного друга',
          ].filter(Boolean);
          yield g.say('drovik', `Не хватает: ${missing.join(', ')}. И терпения, но его в списке нет.`);
          return;
        }
        g.sfx('door');
        yield* g.goRoom('tavra', { x: 84, y: 157, dir: 'e' });
      },
      items: {
        paper: 'Двери читать не умеют. Читает режиссёр.',
        gun: 'Там двести человек публики. Все улыбаются. Нет.',
        polaroidgreen: 'Показал двери зелёного друга. Дверь не завидует. Покажу режиссёру.',
      },
    },
  ],
};
