/*
 * Stages a talent contest in which Drovik sings four lines and is then either given a contract or
 * dropped through a trapdoor. The microphone starts perform, which resets the song and opens its
 * menu; the verses count themselves in flags.songLine, and the fourth one hands over to judge. The
 * verdict is really settled on the first line sung, by whether flags.high is set at that moment,
 * and highSang carries the answer to the end. Story progress is kept in g.flags, while the hatch
 * uses g.visit.open, which the set reads to draw it. The microphone opens no song until the first
 * entry has set idolSeen.
 */
import { C } from '../../kit/paint/palette.ts';
import type { Conversation, Room, Script } from '../../kit/records.ts';
import { greet, reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { director, squeak, teleport } from '../stage.ts';
import { idol, idolSet } from '../view/idol.ts';
import { checkInvitation } from './corridor.ts';

/** Tollup's song: four questions, two rhymes, no answer. */
export const VERSES = [
  'Куда... уходит... свет из ламп, когда мы гасим свет?',
  'И почему... на сто вопросов... сто один ответ?',
  'Зачем коту... четыре лапы, если он лежит?',
  'И кто ответит... за носок, когда другой сбежит?',
] as const;

/**
 * Strips the sung pauses, so 'Куда... уходит... свет' becomes 'Куда уходит свет'. Only three
 * separate dots match; a single ellipsis character would stay in.
 */
export const plain = (verse: string): string => verse.replaceAll('...', '');

/** Through the trapdoor, into what the budget allows. */
export function* dropDrovik(g: Game): Script {
  // The song menu has to be gone before the fall, and this script is exported, so it closes the
  // dialog itself and does not count on the caller having done so.
  g.endDialog();
  g.sfx('trapdoor');
  // The set draws the hatch from this value, so it stays true over both the shout and the gurgle
  // below.
  g.visit.open = true;
  yield g.say('director', 'ЛЮК!');
  // Hidden before the splash and shown again only after he has been placed at the pool exit, so he
  // is not seen jumping across the stage.
  g.hero.visible = false;
  g.sfx('splash');
  g.fx.shake = 0.5;
  yield 1;
  yield g.say(null, 'Буль-буль. Следующий.', { key: 'pit', color: C.slime[4], x: 136, y: 160 });
  g.visit.open = false;
  g.place('drovik', 'idol', 44, 180, 'e');
  g.hero.visible = true;
  // The first fall gets the full exchange; from the second on, one of three remarks is drawn at
  // random and may repeat.
  if (g.count('pitfall') === 1)
    yield* lines`
      drovik: Там кислота. С акулами. Кислота лимонная, акулы надувные.
      plimb: Можно я тоже? Я спою плохо! Я спою ужасно! Дровик, подвинься!
    `(g);
  else
    yield g.say(
      'drovik',
      g.rng.pick([
        'Левая акула подвинулась. Там теперь моё место.',
        'Плыву и думаю: а ведь я мог стать стоматологом.',
        'Шляпа сухая. Это главное.',
      ]),
    );
}

/**
 * Serves the microphone's use and talk and the lyrics item alike, so the song starts the same way
 * from all three. A won contract ends it with a remark.
 */
export function* perform(g: Game): Script {
  if (g.flags.contractWon) {
    yield g.say('director', 'Первое мнение: он уже победил. Второе: пусть ещё. Третье: где мой стакан?');
    return;
  }
  // Leaves silently until the first-entry scene has introduced the contest.
  if (!g.flags.idolSeen) return;
  yield g.walkTo('drovik', 136, 166);
  g.face('drovik', 's');
  yield* g.exec(
    [
      'director: На сцене участник, которого вы знаете по комедии с загадочной дамой! Он стоял слева!',
      'director: На сцене снова он! Он высох! Он вырос! Он ничему не научился!',
      'director: Встречайте человека, которого уже знают акулы!',
    ],
    'announced',
  );
  // A finished song leaves songLine at 4. Without this reset the next performance would go to the
  // verdict after a single verse, and that verse could not count as the first, so a high voice
  // would be missed. highSang is cleared for the same reason: an old success must not decide a new
  // song.
  Object.assign(g.flags, { songLine: 0, highSang: false });
  yield g.talkTo('song');
}

/**
 * Gives the verdict on a completed song from highSang alone; which verses came in which order has
 * no effect. A low voice ends in the pool and leaves the contest open for another try, a high one
 * wins the contract.
 */
function* judge(g: Game): Script {
  yield 0.5;
  if (!g.flags.highSang) {
    yield* g.exec(
      [
        lines`
          director: Первое мнение: слова хорошие. Второе: я прослезился.
          director: Третье: это был не голос, это была жалоба соседей снизу.
          plimb: А мне понравилось! Я плакал! Потому что прищемил ухо пюпитром!
        `,
        lines`
          director: Первое мнение: уже слышали. Второе: уже плакали. Третье ищет беруши и не находит.
          plimb: Я подпевал! Про себя! Но громко!
        `,
        'director: Три мнения встали, взялись за руки и попросили тоньше. Гораздо тоньше.',
      ],
      'judged',
    );
    yield* dropDrovik(g);
    // The plain hint about a thin voice comes after the first failure only, once he is back on the
    // stage.
    if (g.first('needVoice'))
      yield g.say(
        'director',
        'Все три мнения хотят одного: тонкого голоса. Чтобы стекло лопалось! Был тут один шеф-повар, вот он пел!',
      );
    return;
  }
  g.sfx('glass');
  g.fx.flash = 0.4;
  yield* lines`
    director: Стакан! Мой стакан треснул! Сам! От чувства!
    plimb: А у меня выпрямилось ухо! Второе! Впервые!
    director: Первое мнение: да. Второе: да! Третье… ты что, плачешь? Третье плачет! КОНТРАКТ!
  `(g);
  g.sfx('fanfare');
  // Set before checkInvitation runs below, so that the win is already recorded by then. From here
  // on perform, the director's talk and the greeting take their winner's branch.
  g.flags.contractWon = true;
  // The high voice is used up by winning, which is why Drovik's next line has his own voice back.
  g.flags.high = false;
  yield* lines`
    drovik: Кхм. Голос вернулся. Мой. Жаль, я успел привыкнуть.
    drovik: «Победитель обязуется побеждать». Подписал. Мелкий шрифт просил его не читать.
  `(g);
  yield* checkInvitation(g);
}

/**
 * Builds one menu option from a verse. The menu and the squeaked version use the text without
 * pauses, while the normal voice sings it with them; run speaks the line itself in both cases.
 */
const verse = (text: string, at: number) => ({
  id: `v${at}`,
  text: plain(text),
  line: text,
  icon: 'lyrics',
  say: false,
  // Hides a verse already sung in this dialog. The marks live in the dialog's own data, not in the
  // flags, so they belong to one performance.
  when: (g: Game) => !g.dialog?.data[`v${at}`],
  *run(g: Game): Script {
    // Counts verses sung so far, whatever their place in VERSES. Picking the third, first, fourth
    // and second verse still gives i as 0, 1, 2, 3.
    const i = Number(g.flags.songLine ?? 0);
    if (g.dialog) g.dialog.data[`v${at}`] = true;
    // Only the opening line is tested for the high voice, and it may be any of the four verses.
    // Later lines fall through to the normal voice even while flags.high is set.
    if (i === 0 && g.flags.high) {
      g.flags.highSang = true;
      yield squeak(g, plain(text));
      g.fx.shake = 0.2;
    } else yield g.say('drovik', text);
    g.flags.songLine = i + 1;
    // With four verses, i of 0, 1 and 2 return here and leave the menu open for the next pick; i
    // of 3 gives 4 and goes on to the verdict.
    if (i + 1 < VERSES.length) return;
    g.endDialog();
    yield* judge(g);
  },
});
/**
 * The index passed by map becomes the number in the option ids, v0 to v3, so the ids follow the
 * order of VERSES.
 */
export const songTalk: Conversation = { options: VERSES.map(verse) };

/**
 * Works once: lyricsTaken guards against a second sheet, and the same flag clears the sheet from
 * the drawn stand and changes the stand's name and description.
 */
export function* takeLyrics(g: Game): Script {
  if (g.flags.lyricsTaken) {
    yield g.say('drovik', 'Пюпитр пуст. Слова я помню. Рад бы забыть.');
    return;
  }
  yield g.walkTo('drovik', 90, 148);
  g.face('drovik', 'w');
  yield reach(g);
  g.give('lyrics');
  g.flags.lyricsTaken = true;
  g.sfx('pickup');
  yield* lines`
    drovik: Слова Толлапа. Того, из кресла. Четыре строчки, и все вопросы.
    drovik: Ни одного ответа. Где-то в этом здании ведущий тоже только спрашивает. Они бы спелись.
  `(g);
}

/**
 * Greetings for a return visit, used by enter once idolSeen is set. The type is taken from greet's
 * own second parameter, so the list follows its signature.
 */
const encores: Parameters<typeof greet>[1] = [
  {
    key: 'idolFree',
    when: ({ flags }) => flags.bearFried,
    say: lines`
      ofrey: Буль! Мы с акулами собрали группу! Буль! Синхронную!
      director: Они лучшие! Они одни!
    `,
  },
  {
    key: 'idolHigh',
    // The voice may be high again after the win, so the contract is checked too; otherwise he
    // would be sent to a contest that is over.
    when: ({ flags }) => flags.high && !flags.contractWon,
    *say(g): Script {
      yield squeak(g, 'Я насчёт конкурса.');
      yield* lines`
        director: Стакан вздрогнул! Первое мнение бежит за тряпкой! К микрофону!
      `(g);
    },
  },
  {
    key: 'idolWon',
    when: ({ flags }) => flags.contractWon,
    say: lines`
      director: Наш победитель! Вот ваш портрет в зале славы! Мы уже сняли! Место нужно!
    `,
  },
];

/**
 * The set is given a function, not fixed values, so the sheet and the hatch are worked out from
 * the current flags and visit. An unset visit.open is turned into false.
 */
export const idolRoom: Room = {
  ...idolSet(({ flags, visit }) => ({ lyrics: !flags.lyricsTaken, open: Boolean(visit.open) })),
  name: 'Талант',
  music: 'talent',
  // dropDrovik hides the hero partway through, so setting up the room makes sure he can be seen.
  setup(g) {
    g.hero.visible = true;
  },
  // Arrives by teleport, then either greets a returning visitor or plays the first audition. That
  // scene opens and shuts the hatch for another singer, which shows the player what the trapdoor
  // does before he sings himself.
  *enter(g): Script {
    yield* teleport(g);
    if (g.flags.idolSeen) {
      yield* greet(g, encores);
      return;
    }
    yield* lines`
      ofrey: …и мама нарисовала на ма-а-аме… ма-а-а-ку!
      director: ЛЮК!
    `(g);
    g.visit.open = true;
    g.sfx('splash');
    yield* lines`
      ofrey: Буль! Спасибо жюри! Буль!
      director: Следующий! Правила: вышел, спел, победил! Или вышел, спел, уплыл!
    `(g);
    g.visit.open = false;
    // Set once the rules have been explained; from now on perform responds and later entries skip
    // to the greetings.
    g.flags.idolSeen = true;
    yield* lines`
      drovik: А где остальное жюри?
      director: Жюри перед вами. У меня три мнения, и мы не дружим.
    `(g);
  },
  actors: {
    director: {
      ...director,
      walk: [236, 166],
      face: 'e',
      // Once the contract is won, a single line about the bill replaces the two that point to the
      // microphone.
      talk: ({ flags }: Game) =>
        flags.contractWon
          ? 'director: Победителей не судят! Им выставляют счёт за стакан!'
          : [
              lines`
                drovik: Что нужно для победы?
                director: Голос! Первая же строка должна резать стекло! Всё остальное дорежет монтаж!
              `,
              'director: К микрофону! Или к люку! Это, кстати, одно место!',
            ],
      items: { ...director.items, cream: 'director: Пена на сцене? Пузырьки лопнули в позапрошлом сезоне!' },
    },
  },
  hot: [
    {
      id: 'door',
      ...idol.door,
      name: 'В коридор',
      look: [
        'Дверь из простой фанеры. Выросла в сарае. Никто не верил, что она будет дверью. Сегодня она дверь.',
        'Отпечаток лба, под ним ещё один, повыше. Человек вернулся через год и подрос.',
      ],
      talk: lines`
        plimb: ♪ Две-е-ерь! Ты моя две-е-ерь! ♪
        drovik: Хватит.
        plimb: ♪ Ты моя хва-а-атит! ♪
      `,
      *exit(g: Game): Script {
        g.sfx('door');
        yield* g.goRoom('warp', { x: 415, y: 150, dir: 's' });
      },
    },
    {
      id: 'hatch',
      ...idol.hatch,
      name: 'Выход из бассейна',
      look: ['Лесенка. По ней поднимаются бывшие надежды.', 'Мокрые следы. Ластами. Кто-то готовился.'],
      use: 'Спуститься туда добровольно? У меня для этого есть голос.',
      talk: lines`
        drovik: Офри, вы там?
        ofrey: Да! Тут хорошая акустика! Буль!
      `,
      items: {
        plimb: 'plimb: Я нырну! Я быстро! Ой, мелко. Я постоял!',
        gun: 'Надувные акулы и пули. Бюджет канала такого не вынесет.',
        plate: 'Спустил тарелку на воду. Поплыла. Теперь у акул есть сервиз. Забрал.',
      },
    },
    {
      id: 'stand',
      ...idol.stand,
      name: ({ flags }) => (flags.lyricsTaken ? 'Пустой пюпитр' : 'Пюпитр со словами'),
      look: ({ flags }: Game) =>
        flags.lyricsTaken
          ? 'Пюпитр. Всю жизнь держал чужие слова. Своих так никто и не положил.'
          : 'Слова песни. Автор Толлап. Все строчки кончаются вопросительным знаком.',
      use: takeLyrics,
      talk: 'Ничего, парень. И меня никто не слушал.',
      items: {
        cards: 'Карточки гуру на пюпитр? Никто не споёт «Как вы себя нашли?»',
        paper: 'Спеть газету? ♪ Погода за окно-о-ом… ♪ Нет. Хотя красиво.',
      },
    },
    {
      id: 'star',
      ...idol.star,
      name: 'Звезда «Голос»',
      look: [
        'Эта лампочка приехала без гроша, с одной спиралью. Её отец был фонарём. Он смотрит с улицы.',
        'Двадцать перегорели. Их фамилий никто не спросил.',
      ],
      use: 'plimb: Подсади меня! Я поглажу лампочку! Скажу ей, что папа видит!',
      talk: 'plimb: Дровик, не рассказывай больше про лампочку. Я всю ночь буду думать про её папу.',
      items: { gun: 'Погасить звезду умеет и публика.' },
    },
    {
      id: 'microphone',
      ...idol.microphone,
      name: 'Микрофон',
      look: [
        'Микрофон стоит точно на крышке люка. Удобно всем, кроме того, кто поёт.',
        'Микрофону сорок лет. Он помнит всех, кто пел, и каждого узнаёт по тому, как тот не попал.',
      ],
      use: perform,
      talk: perform,
      items: {
        lyrics: perform,
        cream: 'Микрофон с мятной пеной похож на мороженое. Плимб уже смотрит. Нельзя.',
        banjo: 'Мама просила: только не на людях.',
        gun: 'Раз, раз. Нет, так меня уже снимали. С должности.',
        plimb: 'plimb: РАЗ! РАЗ! Это я, но везде!',
      },
    },
    {
      id: 'trapdoor',
      ...idol.trapdoor,
      name: 'Люк',
      look: [
        'Крышка в жёлто-чёрную полоску. Как оса, только справедливее.',
        'Щель. Оттуда булькает что-то вроде музыкальной критики.',
      ],
      use: 'Постоял рядом. На меня посмотрели снизу, с надеждой и в ластах.',
      talk: lines`
        drovik: Что там внизу?
        pit: Буль.
      `,
      items: {
        coin: 'Бросил бы на счастье, да в этот фонтан желания падают сами.',
        gun: 'Она и так открывается по любому поводу.',
      },
    },
    {
      id: 'piano',
      ...idol.piano,
      name: 'Пианино',
      look: [
        'Пианино. Росло в маленьком городе, на пятом этаже. Его спускали восемь человек. Двое потом стали музыкантами.',
        'Не хватает двух клавиш. Говорят, они вместе, и у них всё хорошо.',
      ],
      use: [
        'Блям. Я умею одну ноту. Это была она.',
        'Блям. Повторил на бис.',
        'plimb: Моя очередь! БЛЯМ-ПЛЯМ-БРЯК! Это песня про меня!',
      ],
      talk: 'Ты приехало сюда за мечтой, а на тебе стоит чья-то кружка.',
      items: {
        plate: 'Сыграл тарелкой. Ниббет сказал бы, что это чайка. Чайки сказали бы, что это Ниббет.',
        plimb: 'plimb: Я хожу по клавишам! Они пугаются по очереди!',
      },
    },
    {
      id: 'jury',
      ...idol.jury,
      name: 'Стол жюри',
      look: ['Оценки: два, ноль и один. Один человек, три лица.', 'Кнопка красная, большая, натёртая. Любимая.'],
      use: 'director: КНОПКУ НЕ ДАМ! Я ради неё учился!',
      talk: 'Уважаемое жюри! Первое кивнуло. Второе спит. Третье меня не узнаёт, а ведь мы вместе сидели.',
      items: { coin: 'director: Взятка жюри! Пятьдесят центов на три мнения! Каждому по обиде!' },
    },
    {
      id: 'levers',
      ...idol.levers,
      name: 'Рычаги',
      look: [
        '«Аплодисменты», «Люк», «Сожаление». Третий ни разу не трогали.',
        'Рычаги натёрты до блеска. Тот, что посередине, на ощупь как рука друга.',
      ],
      // The first pull gives applause; later pulls open the hatch for the length of the director's
      // complaint and shut it again. dropDrovik is not called, so nobody falls and the pitfall
      // count stays as it was.
      *use(g: Game): Script {
        yield reach(g);
        if (g.first('lever')) {
          g.sfx('cheer');
          yield g.say('drovik', 'Аплодисменты. Мне. Ни за что. Приятно, как всегда.');
        } else {
          g.visit.open = true;
          g.sfx('trapdoor');
          yield g.say('director', 'Не трогайте люк! Он возбуждается!');
          g.visit.open = false;
        }
      },
      talk: 'Самый маленький рычаг, «Сожаление», в детстве хотел быть дверной ручкой. Его мама сегодня в зале.',
    },
  ],
};
