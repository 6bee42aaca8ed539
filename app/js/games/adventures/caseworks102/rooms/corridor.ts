/*
 * Serves as the hub between the studios and decides who gets through which door. Two auditions,
 * done in either order, lead to the hiring, which opens the comedy; finishing the comedy opens
 * studios two to four. The director then collects three proofs, and the last of them opens the
 * fifth door. All progress lives in the flags, so the doors and replies read the same facts that
 * the scenes write.
 */
import type { Handler, Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { director } from '../stage.ts';
import { warp, warpSet } from '../view/corridor.ts';

/** Both exercises done: two careers begin, and one of them is a cow's. */
function* hired(g: Game): Script {
  yield* lines`
    director: Стоп. Снято. Беру обоих: собаку с бешенством и кролика с прошлым. Музыка.
    director: Склейка. Мы уже за первой дверью и снимаем комедию. Почему вы ещё здесь?
  `(g);
  // Wipes off the foam, which has stayed on his face since the rabid audition.
  g.hero.v = '';
  // This is the flag the first studio's door asks for.
  g.flags.hired = true;
  g.sfx('click');
  const actor = g.actor('director');
  // Stays raised across both the walk and the change of room, and is lowered once he stands in the
  // comedy studio.
  actor.scripted = true;
  yield g.walkTo('director', 190, 150);
  // Puts him straight into the other room from the middle of the corridor, without using a door.
  // The lines that follow joke about exactly that.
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
  // A repeat gets a refusal and changes nothing, so the hiring cannot be started again from here.
  if (g.flags.audRabid) {
    yield g.say('director', 'Бешенство у меня уже есть: анфас и в профиль. Второй дубль только с прививкой.');
    return;
  }
  // Without the foam the attempt fails with a hint about where to get it. No flag is set, so he
  // can come back and try again.
  if (!g.has('cream')) {
    yield* lines`
      drovik: Гав.
      director: Средний план: собака. Рот сухой. Бешенства в кадре нет. Где пена?
      drovik: Пена была у Воттла.
    `(g);
    return;
  }
  yield g.anim('drovik', 'reach', 0.6);
  g.sfx('spray');
  // Not cleared at the end of this scene: he walks about foaming until both auditions are done.
  // The can itself is not dropped either, and it stays useful later.
  g.hero.v = 'foam';
  yield 0.4;
  g.fx.shake = 0.3;
  yield* lines`
    drovik: Р-р-р-р. Гав. Р-р.
    director: А-А-А! ВЕРЮ! УБЕРИТЕ ЕГО! НЕТ, ОСТАВЬТЕ!
    drovik: Мятная. Дыхание у бешенства сегодня свежее.
  `(g);
  // Recorded before looking at the other audition. kindWord does the same from its side, so
  // whichever comes second starts the hiring, and it runs once.
  g.flags.audRabid = true;
  if (g.flags.audCry) yield* hired(g);
  else {
    yield* lines`
      director: Первое упражнение снято. Перебивка: я пью капли. Второе: кролик. Слеза. Во весь экран.
      drovik: Пену можно стереть?
      director: НЕ ТРОГАТЬ! Это лучшее, что есть в вашем лице!
    `(g);
  }
}

/** The second exercise: what makes somebody cry who likes everything. */
export function* auditionCry(g: Game): Script {
  // Guards against a second take, for callers that do not check the flag themselves.
  if (g.flags.audCry) {
    yield g.say('director', 'Деталь: вздувшийся паркет. Хватит.');
    return;
  }
  yield* lines`
    director: Кролик в рост. Свет сбоку. Мотор. Рыдай.
    plimb: Ура! Я готов! Ха-ха-ха!
    director: Это что?
    drovik: Это он старается.
  `(g);
  // Opens the conversation but decides nothing. The audition counts as passed only when kindWord
  // sets its flag.
  yield g.talkTo('cry');
}

/** Said once in a lifetime, and by a detective not even that. */
export function* kindWord(g: Game): Script {
  yield* lines`
    drovik: Плимб.
    plimb: Да?
    drovik: Ты… мешаешь мне… меньше, чем другие.
    plimb: Ого! Меньше!
    director: Не верю. Камера ближе. Детектив, вы тоже.
    drovik: Ты хороший. Ты лучший напарник, какой у меня был.
  `(g);
  g.sfx('swell');
  // The crying and the request to keep it are set together here and cleared together after the
  // lines, so he sobs through the whole exchange.
  Object.assign(g.actor('plimb'), { act: 'cry', keepAct: true });
  yield 1;
  yield* lines`
    plimb: А-А-А! О-О-О! ОН СКАЗАЛ! У-У-У!
    director: Стоп! Нет! НЕ стоп! Осветители плачут! А им нельзя, у них ТОК!
    drovik: Ты был единственный. Так что и худший тоже.
    plimb: У-У-У! Я и то и другое!
  `(g);
  // Closes the conversation that auditionCry opened before the hiring scene can begin, since that
  // scene has the director walking off.
  g.endDialog();
  Object.assign(g.actor('plimb'), { act: '', keepAct: false });
  // Set before the test below, which needs just the other flag to know that both are done.
  g.flags.audCry = true;
  if (g.flags.audRabid) yield* hired(g);
  else yield g.say('director', 'Кролик снят. В кадр входит собака. Бешеная. С пеной. Её пока нет, я её вижу.');
}

/**
 * Counts how many of the three proofs are in, from 0 to 3, treating a missing flag as not done.
 * The paper and the photo without the contract give 2.
 */
const done = ({ flags }: Game) => [flags.proofPaper, flags.contractWon, flags.proofPhoto].filter(Boolean).length;

/** A guest of Tavra has three things; the last one opens the door. */
function* proved(g: Game, flag: 'proofPaper' | 'proofPhoto'): Script {
  // Must come before the check, so that the count already includes this proof. The contract is not
  // recorded through here; its flag has the same weight in the count.
  g.flags[flag] = true;
  g.sfx('click');
  yield* checkInvitation(g);
}

/**
 * Announces the tally or, at three, issues the invitation. Call it after a proof has been
 * recorded: below three the wording knows two ticks and otherwise speaks of one. It is also the
 * one place in this room that sets the invitation, whatever order the proofs arrive in.
 */
export function* checkInvitation(g: Game): Script {
  const count = done(g);
  if (count < 3) {
    yield g.say(
      'director',
      count === 2
        ? 'Две галочки. Наезд на пустую клеточку. Тревожный барабан.'
        : 'Одна галочка. На общем плане её не видно, но она есть.',
    );
    return;
  }
  // Keeps the fanfare to a single time if the check is run again with all three in.
  if (g.flags.invited) return;
  g.flags.invited = true;
  g.sfx('fanfare');
  yield* lines`
    director: Три галочки. Фанфары. Пятая дверь открывается сама. Её тянет ассистент.
    director: Шёпотом, за кадром: если она скажет «сидеть», сидите.
    plimb: А если она скажет «лежать»?
    director: Тогда рейтинг упал.
  `(g);
}

/**
 * Gives the director the newspaper as proof of fame. Before the comedy is finished he turns it
 * down and the paper stays in the inventory.
 */
const showPaper: Handler = function* (g: Game): Script {
  if (!g.flags.sitcomDone) yield g.say('director', 'Рецензия раньше фильма. Смело. Но сначала всё-таки фильм.');
  else {
    yield* lines`
      director: Крупно: газета. Ещё крупнее: чьё-то плечо. Это слава.
      director: Номер оставлю себе. На обороте кроссворд.
    `(g);
    // He keeps the paper, so it cannot be handed in twice.
    g.drop('paper');
    yield* proved(g, 'proofPaper');
  }
};

/**
 * Replies to every picture that is not the green one. They are plain lines, so a wrong picture
 * stays with the player and sets no flag. The table is spread after the green entry in the
 * director's items, so a green key added here would replace the scene that accepts it.
 */
const wrongColours: Readonly<Record<string, string>> = {
  polaroid: 'director: Цвет лица естественный. Он за вас рад. Это не зависть, это недодержка.',
  polaroidblue: 'director: Синий фильтр. Ночь, метель, друг замёрз. Завидуют через зелёный.',
  polaroidred: 'director: Красный фильтр. Ему за вас стыдно. Стыд в списке был, я его вырезал.',
  polaroidyellow: 'director: Жёлтый. Закат, печень, ретроспектива. Зависть снимают через зелёный.',
  polaroidpurple: 'director: Фиолетовый. Ему всё равно. Камере тоже. Зритель вышел покурить.',
};

/**
 * Accepts the one right picture, takes it away and records the proof. The photo may complete the
 * set, in which case the invitation follows in the same scene.
 */
function* greenFriend(g: Game): Script {
  yield* lines`
    director: Зелёный. Без фильтра. Он вас ненавидит. Вот что значит друг!
    drovik: Он правда старался.
  `(g);
  g.drop('polaroidgreen');
  yield* proved(g, 'proofPhoto');
}

/**
 * Builds the doors of studios two to four, which share one rule. The id does several jobs: it
 * names the hotspot, finds its shape in the picture, chooses the title and is the room to enter.
 * The spot is where the hero stands on arrival, facing the viewer. The first and the fifth door
 * are written out separately because they ask for other flags.
 */
const studioDoor = (id: 'cooking' | 'idol' | 'quiz', looks: readonly string[], spot: { x: number; y: number }) => ({
  id,
  ...warp[id],
  name: { cooking: 'Студия 2: «Кухня»', idol: 'Студия 3: «Талант»', quiz: 'Студия 4: «Вопрос»' }[id],
  look: looks,
  talk: 'Из-за двери шикнули. Хором.',
  *exit(g: Game): Script {
    // All three wait for the finished comedy. The refusal differs by stage: once hired he is sent
    // to the first door, before that he is told he is still an ordinary citizen.
    if (!g.flags.sitcomDone) {
      yield g.say(
        'drovik',
        g.flags.hired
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
  // Plays at most one scene per entry. The first arrival explains the two auditions, the first one
  // after the comedy explains the list on the fifth door, and the return from Tavra with the bear
  // beaten gets a single remark. The story flags are tested before the once-only keys, so a visit
  // that comes too early does not use a scene up.
  *enter(g, from): Script {
    if (g.first('warp102')) {
      // Notes that the auditions have been explained, apart from the once-only key of the scene
      // itself.
      g.flags.auditionKnown = true;
      yield* lines`
        director: Общий план. Коридор. Входят двое, на час позже, чем нужно. Титр: «Судьба».
        drovik: Нам нужно к Тавре.
        director: К Тавре хотят все. Наплыв. Крупно: я. Мне нужны бешеная собака и рыдающий кролик. Сегодня.
        plimb: Дровик! У нас как раз половина и половина!
        director: Два упражнения. Сдали: вы артисты. Не сдали: вы зрители. Зрители у нас третий день не расходятся. Затемнение.
      `(g);
    } else if (g.flags.sitcomDone && g.first('list102'))
      yield* lines`
        drovik: Теперь мы артисты. Нас пустят к Тавре?
        director: Артистов много, кресло одно. Панорама по пятой двери. На двери список, в списке три вещи.
        drovik: Вы опять обогнали нас.
        director: Продюсирую.
      `(g);
    else if (g.flags.bearFried && from === 'tavra' && g.first('freeHall'))
      yield g.say('plimb', 'Слышишь? Никто не смеётся! Как красиво никто не смеётся!');
  },
  actors: {
    director: {
      dist: 34,
      talk: (g: Game) => g.talkTo('director'),
      items: {
        cream: auditionRabid,
        // Returns a reply and does not play one: the audition script while it is still to be done,
        // the director's usual answer to Plimb afterwards.
        plimb: ({ flags }: Game) => (flags.audCry ? director.items.plimb : auditionCry),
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
      talk: lines`
        plimb: Сезам! Работает! Сезам! Работает! Сезам!
        drovik: Плимб, они автоматические.
        plimb: Не говори им.
      `,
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
        'Волосы на плакате лиловые и стоят вверх. Мама бы сказала: «Пусть пригладит, простудится».',
      ],
      use: 'Прикрыл ей глаза ладонью. И простоял так, говорят, минут двадцать.',
      talk: lines`
        drovik: Мы скоро придём.
        plimb: Она кивнула! Или это у меня голова кивает!
      `,
      items: {
        cream: 'Усы и борода из мяты. Освежил бы образ, но пена нужна мне самому.',
        gun: 'Стрелять в афишу поздно. Она уже везде.',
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
      // While he has the high voice he refuses to drink, so the cooler cannot cost him what the
      // talent contest needs. Without it the three sips are offered as usual.
      use: ({ flags }: Game) =>
        flags.high
          ? 'Нет. Запью, и голос вернётся на место. А он мне нужен на чужом.'
          : [
              'Буль. Выпил стаканчик. Почувствовал себя массовкой.',
              'Буль. Второй. Теперь массовка с репликой.',
              'Хватит. В кадре нет туалета.',
            ],
      talk: 'Буль, говорит. Вот и первый, кто меня дослушал.',
      items: {
        plate: 'Налил воды в тарелку. Так в армии кормили по воскресеньям.',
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
        'Складное кресло с надписью «Я». Если сесть, становишься виноват в фильме.',
        'Складное. Складывается, когда садится кто-то, кроме «Я».',
      ],
      use: lines`
        drovik: Присяду.
        director: ЭТО МОЁ «Я»!
      `,
      talk: 'Здравствуйте, «Я». Это я.',
      items: {
        plimb: 'plimb: Я тоже «Я»! Всё сходится!',
        paper: 'director: Деталь: газета на моём кресле. Убрать. Статью обо мне оставить. Её нет? Убрать.',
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
      use: 'Потёр серую рукавом. Под пылью оказалась фамилия. Человек был, видно, хороший, раз забыли.',
      talk: 'plimb: Я посчитал звёзды! Пять! А если сощуриться, десять! Я щурюсь!',
      items: {
        gun: 'plimb: В звёзды не надо! Там внутри, наверное, люди! Маленькие! Знаменитые!',
        coin: 'Приложил монету к серой звезде. Блестит. Купить звезду можно, но не за столько.',
      },
    },
    {
      id: 'plant',
      ...warp.plant,
      name: 'Пальма',
      look: [
        'Пластмассовая пальма. В штате с основания канала, видела семь директоров и пережила всех.',
        'Играла джунгли в семи фильмах. Говорит, устала от типажа.',
      ],
      use: 'plimb: Лист сам отвалился! До меня! Меня тут не было! Я в это время отрывал другой!',
      talk: 'Мама держала такую же. Тридцать лет поливала. Мы ей так и не сказали.',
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
        // Being hired is enough here, unlike the other studios, because the comedy is the work
        // that opens them.
        if (!g.flags.hired) {
          yield* lines`
            director: Рука тянется к двери. Голос за кадром: «Только для артистов». Рука опускается.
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
      // Until the invitation this reads out the list, which names the same three things the count
      // above looks for: fame in print, the winner's contract and the photo of a green friend.
      look: ({ flags }: Game) =>
        flags.invited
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
      // Two gates in order: the finished comedy first, then the invitation. The proofs are not
      // mentioned until the first is passed, so the player is not sent after them too soon.
      *exit(g: Game): Script {
        if (!g.flags.sitcomDone) {
          yield g.say(
            'drovik',
            'На двери цепь и табличка: «Только гости». Гостями становятся артисты. Артистами становятся через пробы.',
          );
          return;
        }
        if (!g.flags.invited) {
          yield* lines`
            director: Стоп-кадр. Крупно: пустые руки. Где слава в печати, контракт победителя и друг, зелёный от зависти?
          `(g);
          // Each entry is either a phrase or false, and the filter leaves the phrases. With just
          // the paper shown, the line names the contract and the green friend. The list has
          // something in it as long as checkInvitation runs after the last proof, since that sets
          // the flag tested above.
          const missing = [
            !g.flags.proofPaper && 'славы в печати',
            !g.flags.contractWon && 'контракта',
            !g.flags.proofPhoto && 'зелёного друга',
          ].filter(Boolean);
          yield g.say('drovik', `Не хватает: ${missing.join(', ')}. И терпения, но его в списке нет.`);
          return;
        }
        g.sfx('door');
        yield* g.goRoom('tavra', { x: 84, y: 157, dir: 'e' });
      },
      items: {
        paper: 'Двери читать не умеют. Читает режиссёр.',
        gun: 'Там двести человек, и каждый из них уже никуда не спешит. С пистолетом туда не входят. Туда входят с бульоном.',
        polaroidgreen: 'Зелёного друга надо показать режиссёру. Дверь его видела только в профиль.',
      },
    },
  ],
};
