/*
 * Holds what can be said in this case: each conversation is a set of options, with `when` deciding
 * whether an option is offered and `run` giving the answer as a line, a list or a script. Progress
 * is shared through `g.flags`, which the options read and one of them sets, and through `used`,
 * keyed by conversation and option. Longer scenes come from the room modules and are hooked in
 * directly or by way of `then`, which closes the conversation first. The table at the end gives
 * each conversation the name by which it is opened.
 */
import type { Conversation, Script } from '../kit/records.ts';
import { bye } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { advice } from './advice.ts';
import { cookTalk } from './rooms/cooking.ts';
import { auditionCry, auditionRabid, kindWord } from './rooms/corridor.ts';
import { songTalk } from './rooms/idol.ts';
import { colourTalk, comfortTalk, play, quizTalk, rhymeTalk, takePhoto } from './rooms/quiz.ts';
import { cut, wrap } from './rooms/sitcom.ts';
import { rideTalk } from './rooms/street.ts';
import { faint } from './rooms/talkshow.ts';
import { laugh } from './stage.ts';

/** Leaves this conversation for whatever comes next. */
const then = (script: (g: Game) => Script) =>
  function* (g: Game): Script {
    // The old dialogue is closed before the script begins, because the script may open one of its
    // own, as Oddrick's `colour` does with `talkTo('colours')`.
    g.endDialog();
    yield* script(g);
  };

/**
 * The texts here name acts and not words the detective speaks, hence `say: false` on each option.
 * In the last one `...bye` stands first, so that the fields after it replace those it brings; put
 * at the end, it could overwrite them.
 */
const phone: Conversation = {
  options: [
    {
      id: 'chief',
      text: 'Позвонить комиссару.',
      icon: 'phone',
      say: false,
      *run(g: Game): Script {
        // The state of the bear decides before chance does: with `bearFried` set there is one
        // fixed greeting, and only without it does the random generator pick among the three
        // others. News of the ending therefore can't be drawn too early.
        yield g.line(
          'chief',
          g.flags.bearFried
            ? 'Комиссар. Быстро говорите: жена звонила, едет домой. Я прячу крошки.'
            : g.rng.pick([
                'Комиссар. Ем бутерброд. Третий день.',
                'Комиссар слушает. Тут тихо и некому гладить.',
                'Комиссар. Нет, жена ещё в телевизоре.',
              ]),
        );
        // The hint follows whichever greeting was given. `advice(g)` works from the present game
        // and returns separate wordings: the rat in hospital passes on this same `chief` text,
        // while the partner has his own under `plimb`. A change to the `chief` wording is thus
        // heard from two mouths.
        yield g.line('chief', advice(g).chief);
      },
    },
    {
      id: 'station',
      text: 'Позвонить в телецентр.',
      icon: 'q',
      say: false,
      run: [
        lines`
          answerer: Вы позвонили в телецентр. Если вы звезда, нажмите звёздочку.
          drovik: У меня диск.
          answerer: Тогда вы зритель. Оставайтесь с нами.
        `,
        lines`
          answerer: Ваш звонок очень важен для нас. Ха-ха-ха. Ха-ха.
        `,
        'answerer: Ваше место в очереди: третий ряд, середина.',
      ],
    },
    {
      id: 'mother',
      text: 'Позвонить маме.',
      icon: 'phone',
      say: false,
      run: [
        lines`
          mother: Ты ел?
          drovik: Мама, я иду на телевидение.
          mother: Надень свежую шляпу.
        `,
        lines`
          mother: Обезьяна твоя хорошо кушает. По субботам бьёт в тарелки, соседи подпевают.
          drovik: Спасибо, что взяла.
          mother: Она хотя бы звонит.
        `,
        lines`
          mother: Тамзел в комедии играет? Ах, какой мужчина. А рядом с ним такая видная женщина…
          drovik: Мама, это…
          mother: Не порти.
        `,
        lines`
          mother: Сын соседки в телевизоре не был. Я ей сказала. Трижды.
        `,
      ],
    },
    { ...bye, text: 'Положить трубку.', say: false, run: (g: Game) => g.sfx('hangup') },
  ],
};

/**
 * What he has heard about Tavra prepares the end of the case: the damp that she keeps from her
 * desk belongs to the step that sets `wet`, and the fainting at farm matters to the one where the
 * cow is named. If that puzzle changes, these answers have to change with it.
 */
const nibbet: Conversation = {
  options: [
    {
      id: 'why',
      text: 'Зачем вам была пена?',
      icon: 'cream',
      once: true,
      run: lines`
        nibbet: Написано «мятная». Написано «взбитая». Мы решили, десерт.
        drovik: Это для бритья.
        nibbet: Теперь знаем. Брат до сих пор чихает пузырями.
      `,
    },
    {
      id: 'car',
      text: 'Откуда у вас машина?',
      icon: 'key',
      once: true,
      run: lines`
        nibbet: Лизинг. У Воттла с витрины. Он ещё не в курсе, что это лизинг.
        plimb: А можно мне пламя на дверцу?
        nibbet: У вас нет дверцы.
        plimb: А на меня?
      `,
    },
    {
      id: 'family',
      text: 'Кто были остальные двое?',
      icon: 'nibbet',
      once: true,
      run: lines`
        nibbet: Двоюродные. Один отвечает за мотор. Он и есть мотор.
      `,
    },
    {
      id: 'tavra',
      text: 'Что слышно в стенах про Тавру?',
      icon: 'q',
      run: [
        lines`
          nibbet: Стены в телецентре тонкие. Говорят, ведущая боится двух вещей: позора и сырости.
          drovik: Сырости?
          nibbet: Проводка. Медведь у неё на проводе. Воду возле стола держит крепко.
        `,
        lines`
          nibbet: Ещё слышал: она падает в обморок, если рядом что-нибудь сельское.
        `,
        'nibbet: Остальное за сыр. У меня диета: ем только за информацию.',
      ],
    },
    {
      id: 'hint',
      text: 'Что бы ты сделал на моём месте?',
      icon: 'duck',
      *run(g: Game): Script {
        // Both openings break off in the middle of a thought, and the hint on the next line
        // completes it. A new opening should also end so that any advice can follow.
        yield g.say('nibbet', g.rng.pick(['Переехал бы. А так…', 'На вашем месте я бы ел. Но раз вы работаете…']));
        yield g.say('nibbet', advice(g).chief);
      },
    },
    { ...bye, text: 'Выздоравливай.', run: 'nibbet: Сыр для больных принимают у входа. Галстук не верну.' },
  ],
};

const plimb: Conversation = {
  options: [
    {
      id: 'idea',
      text: 'Что нам теперь делать, по-твоему?',
      icon: 'plimb',
      *run(g: Game): Script {
        yield g.say('plimb', advice(g).plimb);
      },
    },
    {
      id: 'fame',
      text: 'Что ты сделаешь, когда прославишься?',
      icon: 'q',
      run: [
        lines`
          plimb: Куплю холодильник! И положу в него тебя, чтобы ты отдохнул!
        `,
        lines`
          plimb: Буду ходить в тёмных очках! Чтобы меня не узнавал я!
        `,
        lines`
          plimb: Напишу книгу! Я уже придумал последнюю букву! «Я»!
        `,
        'plimb: Ничего! Мне и так всё нравится! Но буду делать это ЗНАМЕНИТО!',
      ],
    },
    {
      id: 'song',
      text: 'Ты помнишь ту песню?',
      icon: 'lyrics',
      // Asks for the flag and not for the sheet in the inventory, so the question doesn't depend
      // on still carrying the lyrics, which the walkthrough puts into the quiz slot.
      when: ({ flags }) => flags.lyricsTaken,
      run: lines`
        plimb: «Куда уходит свет из ламп, когда мы гасим свет? И почему на сто вопросов сто один ответ?»
        plimb: «Зачем коту четыре лапы, если он лежит? И кто ответит за носок, когда другой сбежит?»
        drovik: Рифмуется. Жаль.
      `,
    },
    {
      id: 'cow',
      text: 'Как тебе Мульва?',
      icon: 'cloud',
      when: ({ flags }) => flags.sitcomDone,
      run: [
        'plimb: Она сказала мне «му»! Лично мне! Я записал, вот: «м», «у»!',
        'plimb: Мы переписываемся! Я пишу, она ест!',
      ],
    },
    { ...bye, text: 'Хорошо. Пойдём.', run: 'plimb: Пойдём! Куда? Не говори! Пусть будет сюрприз!' },
  ],
};

/**
 * Two answers here point elsewhere: the talk of foam tells where the canister stands, and the
 * refused loan says that losers are consoled with small change at the studios, which is how the
 * walkthrough comes by its coin.
 */
const vottle: Conversation = {
  options: [
    {
      id: 'foam',
      text: 'Расскажите про мятную пену.',
      icon: 'cream',
      // The later event is tested first. After the chase both `ratsFled` and `chaseWon` may be
      // set, and in the opposite order he would go on shouting that the rats must be caught. The
      // result is either a plain line or a script made by `lines`, and `run` accepts both.
      run: ({ flags }: Game) =>
        flags.chaseWon
          ? 'vottle: Была моя, стала ваша. Это называется экономика.'
          : flags.ratsFled
            ? 'vottle: Догоните их! Они в моей машинке! Она стоила… сейчас придумаю!'
            : lines`
                vottle: Последний баллон, вон на подставке! Один артист сыграл с ней бешеного! Ему дали премию и уколы!
              `,
    },
    {
      id: 'tv',
      text: 'Вы тоже смотрите Тавру?',
      icon: 'q',
      run: [
        lines`
          vottle: Я слушаю! Смотреть дорого: пока смотришь, не продаёшь!
        `,
        lines`
          vottle: Они приходят, стоят, улыбаются! Я одному продал стену, а он спросил, нет ли второй! Гражданин, я испугался!
        `,
        'vottle: Ведущая хорошая. Но медведь у неё, я вам скажу, оптовый.',
      ],
    },
    {
      id: 'bear',
      text: 'Оптовый медведь?',
      icon: 'q',
      // The key is the conversation's name in `talks`, a dot and the option's id. If either is
      // renamed without changing this string, the lookup finds nothing and the question stays
      // hidden.
      when: ({ used }) => used['vottle.tv'],
      run: lines`
        vottle: Таких привозили ящиками. Я не взял. Они сами открыли ящик и попросили их взять. Я ТЕМ БОЛЕЕ не взял.
      `,
    },
    {
      id: 'coin',
      text: 'Одолжите пятьдесят центов.',
      icon: 'coin',
      run: [
        lines`
          vottle: Под какой процент?
          drovik: Без.
          vottle: Без?! Гражданин, при детях!
        `,
        'vottle: Говорят, в телецентре за проигрыш утешают мелочью. Вы же умеете проигрывать?',
      ],
    },
    { ...bye, text: 'Я просто смотрю.', run: 'vottle: Моргать по тарифу!' },
  ],
};

/** Three sorrows, of which none stays. */
const sorrow = (id: string, text: string, answer: string) => ({
  id,
  text,
  icon: 'cloud',
  once: true,
  // A sorrow is on offer only between two moments: after Quenna has been asked for lessons, and
  // before the lesson has succeeded. The second test also withdraws it when `knowTears` is set.
  when: ({ flags, used }: Game) => Boolean(used['quenna.tears']) && !flags.knowTears,
  *run(g: Game): Script {
    yield g.say('plimb', answer);
    // Counts which of the three sorrows have been told, not how many times, so their order is
    // free: balloon, rain, station works as well as the order of the list. The option now running
    // must already be marked in `g.used`, since the reply below is chosen by `told - 1` and needs
    // a count of at least 1.
    const told = ['station', 'rain', 'balloon'].filter((one) => g.used[`quenna.${one}`]).length;
    if (told < 3) {
      // With one sorrow told the index is 0 and she asks for another try; with two it is 1 and she
      // announces the last. A third makes `told` 3, which skips this branch, so two replies are
      // enough.
      yield g.say(
        'quenna',
        ['Он сияет. Ещё одна попытка.', 'Я преподаю слёзы, а плакать хочется мне. Последняя.'][told - 1]!,
      );
      // Without this return the lesson below would be given after the first sorrow already.
      return;
    }
    // `lines` gives back a function of the game. Inside a generator it has to be called with `g`
    // and delegated to, while elsewhere the function itself is handed over as `run`.
    yield* lines`
      quenna: Стойте. Я поняла. Горе в нём не держится. Сквозняк.
      quenna: Но у слёз два входа. Второй называется счастье. Скажите, детектив, вы его когда-нибудь хвалили?
      drovik: Однажды я его не ругал.
      plimb: Это был вторник! Я обвёл его в календаре!
      quenna: Скажите ему доброе слово. Вслух. При свидетелях. И отойдите, чтобы не залило.
      drovik: А полегче упражнения нет?
    `(g);
    // Set last, when the whole lesson has been heard. From then on `tears` and the sorrows are
    // gone here, `again` takes their place, and the `kind` option appears in `cry`.
    g.flags.knowTears = true;
  },
});

/**
 * The lesson runs in three stages: `tears` opens it, the sorrows follow in whatever order the
 * player likes, and the third of them teaches the secret. The stages are kept apart by the `when`
 * tests alone, not by the order of the options.
 */
const quenna: Conversation = {
  options: [
    {
      id: 'job',
      text: 'Вы же были психологом.',
      icon: 'q',
      once: true,
      run: lines`
        quenna: Люди приходили, плакали и уходили. Я подумала: зачем мне их проблемы? Оставлю главное.
      `,
    },
    {
      id: 'tears',
      text: 'Научите кролика плакать.',
      icon: 'plimb',
      // Needs a reason to ask, which is `auditionKnown`, and disappears once the secret is known
      // or the rabbit has wept.
      when: ({ flags }) => flags.auditionKnown && !flags.audCry && !flags.knowTears,
      run: [
        lines`
          quenna: Кролика? С такими щеками? Вызов! Расскажите ему что-нибудь ужасное. Начнём с малого.
          plimb: Ура! Ужасное!
        `,
        'quenna: Ещё ужаснее. Он держится. Он не держится, он пляшет.',
      ],
    },
    sorrow(
      'station',
      'Плимб, представь: тебя забыли на вокзале.',
      'На вокзале! Там поезда! Я бы всех встречал! Все бы думали, что я их!',
    ),
    sorrow(
      'rain',
      'Представь: дождь, ночь, зонта нет.',
      'Я бы стал мокрый и гладкий! Как тюлень! Я всегда хотел быть тюлень!',
    ),
    sorrow(
      'balloon',
      'Твой шарик улетел. Навсегда.',
      'Молодец! Он теперь выше всех! Я бы ему махал! Шарик, я в тебя верю!',
    ),
    {
      id: 'again',
      text: 'Напомните, как заставить его плакать?',
      icon: 'plimb',
      // Takes over from `tears`: `knowTears` decides which of the two is offered, so they never
      // stand side by side, and after `audCry` neither does.
      when: ({ flags }) => flags.knowTears && !flags.audCry,
      run: 'quenna: Доброе слово! Вслух! Вы сможете. Семь букв, начинается на «хо». Не «холодильник».',
    },
    {
      id: 'me',
      text: 'А я смог бы заплакать?',
      icon: 'cloud',
      run: [
        lines`
          quenna: Подумайте о детстве.
          drovik: Подумал.
          quenna: И?
          drovik: Там тоже не было холодильника.
        `,
        lines`
          quenna: Вы плачете внутрь. Поэтому шляпа такая тяжёлая.
        `,
        'quenna: Для вас есть курс «Одна слеза за год». Рассрочка.',
      ],
    },
    {
      ...bye,
      text: 'Спасибо. Мы пойдём.',
      run: 'quenna: Уходите медленно. Обернитесь в дверях. Вот! Ком в горле! Пять долларов.',
    },
  ],
};

/**
 * The two auditions are independent: each stays on offer until its own flag is set, and the player
 * may begin with either. Both go through `then`, because they leave this conversation for a scene.
 */
const director: Conversation = {
  options: [
    {
      id: 'dog',
      text: 'Я готов быть бешеной собакой.',
      icon: 'cream',
      when: ({ flags }) => !flags.audRabid,
      run: then(auditionRabid),
    },
    {
      id: 'rabbit',
      text: 'Кролик готов рыдать.',
      icon: 'plimb',
      // There is no test of `knowTears` here, so the rabbit may be presented before he can weep.
      // The condition comes later, at the `kind` option of `cry`; whoever arrives too early
      // doesn't find it there.
      when: ({ flags }) => !flags.audCry,
      run: then(auditionCry),
    },
    {
      id: 'foam',
      text: 'Где взять бешенство?',
      icon: 'q',
      when: ({ flags }) => !flags.audRabid,
      run: [
        lines`
          director: Внутри. А снаружи пена. Крупно: рот, пена, белая, густая. Прошлый брал мятную, в лавке на вашей улице.
        `,
        'director: Без пены это не бешенство, а плохое настроение. У меня такого целый штат.',
      ],
    },
    {
      id: 'list',
      text: 'Что нужно, чтобы попасть к Тавре?',
      icon: 'q',
      // Offered from the end of the comedy until the invitation, the stretch in which the three
      // proofs are collected.
      when: ({ flags }) => flags.sitcomDone && !flags.invited,
      *run(g: Game): Script {
        // The flags are read anew at each asking, and the three tests stand apart instead of
        // forming a chain, so every missing proof is named. With only `contractWon` set, one hears
        // the first and the third. The ordinals belong to the lines and aren't counted again.
        const { proofPaper, contractWon, proofPhoto } = g.flags;
        if (!proofPaper)
          yield g.say(
            'director',
            'Первое. Слава в печати. Купите газету на своей улице, там уже пишут. Мелко, но резко.',
          );
        if (!contractWon)
          yield g.say('director', 'Второе. Контракт. Студия три, вы поёте, крупно: мой стакан вздрагивает.');
        if (!proofPhoto)
          yield g.say(
            'director',
            'Третье. Фотография друга, зелёного от зависти. В четвёртой студии один человек меняет цвет по просьбе.',
          );
      },
    },
    {
      id: 'where',
      text: 'Как вы всюду успеваете?',
      icon: 'q',
      when: ({ flags }) => flags.hired,
      run: [
        'director: Продюсирую.',
        'director: Нас несколько. Шучу. Бюджет один.',
        lines`
          director: Между студиями есть щель. Я в неё вхожу худым, выхожу великим.
        `,
      ],
    },
    {
      id: 'film',
      text: 'О чём ваш главный фильм?',
      icon: 'cloud',
      run: [
        'director: О человеке, который снимает фильм о человеке. В финале они встречаются и не здороваются.',
        'director: Я его ещё не снял. Но уже обиделся на критику.',
        'director: Продолжение будет раньше начала. Начало дорогое.',
      ],
    },
    { ...bye, text: 'Мы пройдёмся.', run: 'director: Уходят влево. Уносят мысль. Мысль потом допишем.' },
  ],
};

/**
 * The rabbit turns each misfortune into good news, so the first three options lead nowhere on
 * purpose. What moves him is `kind`, which is absent until Quenna has explained that tears can
 * also come from happiness.
 */
const cry: Conversation = {
  options: [
    {
      id: 'fridge',
      text: 'Плимб, у нас никогда не будет холодильника.',
      icon: 'cloud',
      run: [
        'plimb: Зато будет место для него! Это ещё больше, чем холодильник!',
        'plimb: Ты уже говорил! Мне и во второй раз не грустно!',
      ],
    },
    {
      id: 'step',
      text: 'Наступить ему на лапу.',
      icon: 'glove',
      say: false,
      run: ['plimb: Ой! Ты встал ко мне поближе!', 'plimb: Это танец! Я знаю этот танец!'],
    },
    {
      id: 'onion',
      text: 'Думай о луке!',
      icon: 'q',
      run: [
        'plimb: Лук хороший! Он в сто рубашек одет, а никому не хвастается!',
        'director: Общий план: зал. Зал сухой.',
      ],
    },
    {
      id: 'kind',
      text: 'Плимб. Я должен тебе кое-что сказать.',
      icon: 'plimb',
      // Handed over without `then`: the conversation isn't closed from here, and whatever has to
      // happen to it is left to `kindWord`.
      when: ({ flags }) => flags.knowTears,
      run: kindWord,
    },
    {
      ...bye,
      text: 'Нам надо порепетировать.',
      // Without `knowTears` the farewell is also a hint, sending the player to the teacher in his
      // own street. With it that errand is done, and the director merely complains of the dryness.
      run: ({ flags }: Game) =>
        flags.knowTears
          ? 'director: Репетиция убивает свежесть. Но сухость убивает меня.'
          : 'director: Титр: «Три часа спустя». За эти три часа найдите ему учителя. На вашей улице, говорят, учат плакать за деньги.',
    },
  ],
};

/** The cow speaks, and one interprets. Whoever says a word of the farm, is heard. */
const ident: Conversation = {
  // The options are a function here, because the list depends on how far the talk has come. Each
  // of the three stages has one right answer and two that spoil the take: `cook`, then `surprise`,
  // then `taste`, the same path the walkthrough takes.
  options: (_, dialog) => {
    // A dialogue that carries no stage yet begins at 0. Progress is kept on the dialogue and not
    // in `g.flags`, so it belongs to this one take.
    const stage = Number(dialog.stage ?? 0);
    // Makes the script of a right answer. `asked` is the question Tamsel puts next, and the
    // options of the following stage have to answer it.
    const next = (asked: string) =>
      function* (g: Game): Script {
        laugh(g);
        // `stage` is the number that held when this list was made, so the sum is fixed: `cook`
        // writes 1 and `surprise` writes 2, even if the options are worked out again while the
        // lines play.
        dialog.stage = stage + 1;
        // The cow's own line is the same whatever was answered; the sense comes from the
        // interpreter. So `cook` leads to the question about supper, which the list of stage 1
        // answers, and `surprise` to the one about chewing, for the last list.
        yield* lines`
          mulva: Му.
          tamsel: ${asked}
        `(g);
      };
    // Makes the script of a wrong answer: `said` is Tamsel's outburst and `why` the director's
    // reason, which goes on to `cut`. The stage isn't advanced, and the sequel of a spoiled take
    // is left to `cut`.
    const fails = (said: string, why: string) =>
      function* (g: Game): Script {
        yield g.say('tamsel', said);
        yield* cut(g, why);
      };
    if (stage === 0)
      return [
        {
          id: 'aunt',
          text: 'Это моя тётя. Из деревни.',
          run: fails('Из ДЕРЕВНИ? Там же… ЖИВОТНЫЕ!', 'Ни слова о деревне! У него сыпь на сельское хозяйство!'),
        },
        {
          id: 'cook',
          text: 'Это наш новый повар.',
          run: next('Голос грудной, школа старая! Что же у нас сегодня на ужин?'),
        },
        {
          id: 'sofa',
          text: 'Это мебель.',
          run: fails('Мебель? Тогда я сяду!', 'Он сел на примадонну! Скорую! Ей! Нет, ему!'),
        },
      ];
    if (stage === 1)
      return [
        {
          id: 'steak',
          text: 'Говядина.',
          run: fails('Почему повар упал в обморок?', 'При ней! Такое слово! Она же вегетарианка по рождению!'),
        },
        {
          id: 'grass',
          text: 'Сено.',
          run: fails(
            'Сено?! Я что, ЛОШАДЬ? Я играл лошадь! Больше никогда!',
            'Сено в кадре не называть! Его едят молча!',
          ),
        },
        { id: 'surprise', text: 'Она говорит: сюрприз.', run: next('Обожаю! А почему она всё время что-то жуёт?') },
      ];
    // No test is needed for the last list, as it serves whatever is neither 0 nor 1. None of its
    // answers uses `next`, so the stage doesn't rise above 2; the right one hands over to `wrap`
    // instead.
    return [
      { id: 'taste', text: 'Снимает пробу.', run: wrap },
      {
        id: 'cud',
        text: 'Это она ещё вчерашнее.',
        run: fails(
          'ВЧЕРАШНЕЕ? ОПЯТЬ? Так делают только… КОРОВЫ!',
          'Догадался! Своим умом! Впервые за карьеру, и в мой дубль!',
        ),
      },
      {
        id: 'gum',
        text: 'Мой сценарий.',
        run: fails('МОЙ МОНОЛОГ! ОНА ЕСТ МОЙ МОНОЛОГ!', 'Сценарий! Единственный! Ладно, она его хотя бы переварит!'),
      },
    ];
  },
};

const tamsel: Conversation = {
  options: [
    {
      id: 'roles',
      text: 'Где я мог вас видеть?',
      icon: 'q',
      run: [
        'tamsel: Везде! Я был принц, призрак принца и обе стороны занавеса!',
        'tamsel: «Голос за дверью», третий сезон. Дверь играла слабо, я её вытянул.',
        'tamsel: Реклама зубного порошка. Я был «До».',
      ],
    },
    {
      id: 'glasses',
      text: 'Почему вы не носите очки?',
      icon: 'cloud',
      run: [
        lines`
          tamsel: Очки? На ЭТОМ лице? Пусть лучше мир будет мягким.
          drovik: Вы говорите с торшером.
          tamsel: Он хотя бы слушает.
        `,
        'tamsel: Однажды я надел очки. И увидел критика. Снял.',
      ],
    },
    {
      id: 'lady',
      text: 'Что скажете о партнёрше?',
      icon: 'plate',
      // Before the comedy he is still waiting for a lady who cooks, and afterwards he praises her.
      // Both lines keep to his error, since without glasses he took the cow for a woman.
      run: ({ flags }: Game) =>
        flags.sitcomDone
          ? 'tamsel: Какая женщина! Смотрит в душу и молчит! Передайте ей: я свободен по четвергам!'
          : 'tamsel: Мне обещали повара! Даму! С тех пор как я тут, я слышу только трубы!',
    },
    { ...bye, text: 'Не буду мешать вам быть великим.', run: 'tamsel: Поздно, я уже!' },
  ],
};

/**
 * Oddrick speaks in questions only, even when he answers or says goodbye. A line added for him
 * should keep to this, for the director's joke about his cards rests on it.
 */
const guru: Conversation = {
  options: [
    { id: 'play', text: 'Сыграем в вашу викторину.', icon: 'cards', run: play },
    {
      id: 'colour',
      text: 'Говорят, вы меняете цвет?',
      icon: 'polaroid',
      run: then(function* (g): Script {
        yield g.say('oddrick', 'А какой вам нужен? А зачем? А мне пойдёт?');
        // The name must be a key of `talks`. By now `then` has closed Oddrick's own conversation,
        // so to ask for the photograph one has to address him again.
        yield g.talkTo('colours');
      }),
    },
    {
      id: 'photo',
      text: 'Сфотографируемся?',
      icon: 'polaroid',
      // The picture has to wait for the victory, though his colour may be discussed earlier. That
      // is why the walkthrough wins the quiz before it asks for green.
      when: ({ flags }) => flags.quizWon,
      run: then(takePhoto),
    },
    {
      id: 'lose',
      text: 'У вас кто-нибудь проигрывал?',
      icon: 'cloud',
      // A hint at the way to lose: consolation must be refused. The walkthrough does so by saying
      // `sad` up to three times, until `cardsIn` is set, and then the question has served its
      // purpose.
      when: ({ flags }) => !flags.cardsIn,
      run: lines`
        oddrick: Разве можно проиграть, если тебя утешили? Разве кто-нибудь отказывался от утешения?
        drovik: А если откажется?
        oddrick: …А разве так бывает?
      `,
    },
    {
      id: 'wise',
      text: 'В чём смысл жизни?',
      icon: 'q',
      run: ['oddrick: А вы по записи?', 'oddrick: А в чём смысл вопроса?', 'oddrick: А разве вам не к Квенне?'],
    },
    {
      id: 'tavra',
      text: 'Вы были у Тавры?',
      icon: 'q',
      run: [
        lines`
          oddrick: Был ли? Или ещё там? Почему у меня третий день затекает улыбка?
        `,
        'oddrick: Разве она выпускает карточки из рук? А разве хоть один ведущий выпускает?',
      ],
    },
    { ...bye, text: 'До свидания.', run: 'oddrick: До какого?' },
  ],
};

/**
 * `bearFried` divides this conversation in two. Before it there are four subjects and a farewell
 * in the manner of the show; after it only `after` and a quieter farewell remain. A new subject
 * needs the matching test, or she will speak in the wrong mood.
 */
const tavra: Conversation = {
  options: [
    {
      id: 'home',
      text: 'Отпустите публику домой.',
      icon: 'q',
      when: ({ flags }) => !flags.bearFried,
      run: [
        lines`
          tavra: Мои хорошие, кто хочет домой?
          fan: Ни-кто. Ни-ко-гда.
          tavra: Вот видите! Свобода выбора!
        `,
        'tavra: Они свободны! Двери открыты! Ноги вот только заняты!',
      ],
    },
    {
      id: 'bear',
      text: 'Какой у вас внимательный медведь.',
      icon: 'q',
      when: ({ flags }) => !flags.bearFried,
      run: [
        lines`
          tavra: Он меня понимает! Я ещё не подумала, а он уже решил!
          bear: Обними меня.
          drovik: Воздержусь.
        `,
        'tavra: Он подсказывает мне вопросы, улыбку и когда дышать!',
      ],
    },
    {
      id: 'career',
      text: 'Я расскажу о своей карьере.',
      icon: 'cloud',
      when: ({ flags }) => !flags.bearFried,
      run: [
        lines`
          drovik: Я родился без холодильника…
          tavra: Как трогательно! Реклама холодильников!
        `,
        'tavra: Короче! Но душевнее! Но короче!',
      ],
    },
    {
      id: 'cow',
      text: 'Хотите знать, кто был нашей партнёршей?',
      icon: 'lampshade',
      // Neither `handsFull` nor `wet` is asked for, and the option isn't marked `once`, so telling
      // her too early spoils nothing and it can be told again. The walkthrough fills her hands and
      // brings the water first, and only then names the cow, which ends with `bearFried`.
      when: ({ flags }) => !flags.bearFried,
      run: then(function* (g): Script {
        // `cowTold` is read here and not set. It is consulted before `faint` runs, so the line
        // fits what happened earlier: a first telling meets her guesses, a later one her lost
        // memory.
        yield g.say(
          'tavra',
          g.seen.cowTold
            ? 'Вы уже говорили? А я уже падала? Какая жалость, всё вылетело! Говорите, мой хороший!'
            : 'Та загадочная дама? О, весь город гадает! Графиня? Кинозвезда? Скажите первой мне!',
        );
        yield* faint(g);
      }),
    },
    {
      id: 'after',
      text: 'Как вы себя чувствуете?',
      icon: 'cloud',
      when: ({ flags }) => flags.bearFried,
      run: [
        'tavra: Как лампочка, которую забыли выключить. И тут выключили. Спасибо.',
        'tavra: Посмотрите медведя, детектив. Мне за него стыдно.',
      ],
    },
    {
      ...bye,
      text: 'Я помолчу.',
      run: ({ flags }: Game) =>
        flags.bearFried
          ? 'tavra: Какая роскошь. Тишина.'
          : 'tavra: Он молчит! Какой смелый гость! Аплодисменты молчанию!',
    },
  ],
};

/**
 * The keys are used as plain strings elsewhere: `talkTo('colours')` looks for one, and tests such
 * as `used['vottle.tv']` begin with one. Because the record accepts every string as a key, the
 * type checker won't notice when a renamed conversation leaves such a string behind. Some imported
 * talks have a key unlike their variable, as `quizTalk` under `quizq`.
 */
export const talks: Readonly<Record<string, Conversation>> = {
  phone,
  nibbet,
  plimb,
  vottle,
  quenna,
  director,
  cry,
  ident,
  tamsel,
  guru,
  tavra,
  ride: rideTalk,
  cook: cookTalk,
  song: songTalk,
  quizq: quizTalk,
  quizsong: rhymeTalk,
  comfort: comfortTalk,
  colours: colourTalk,
};
