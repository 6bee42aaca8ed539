/*
 * Holds the talks that bring the three parts of the partner home. A `wrong` option only brings an
 * answer and leaves the talk open; a `right` one plays its exchange, closes the talk and then runs
 * the homecoming. Red and green are parked and handed to `partBack` here, while blue leaves all of
 * that to `takeTail`.
 */
import type { Conversation, DialogOption, Handler, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { takeTail } from './rooms/moon.ts';
import { park, partBack } from './vices.ts';

// Each of them has a reason not to go home, and a better one to go. One has to find it.

const wrong = (id: string, text: string, run: Handler): DialogOption => ({ id, text, run });
/** The word that was missing. */
const right = (id: string, text: string, said: (g: Game) => Script, home: (g: Game) => Script): DialogOption => ({
  id,
  text,
  end: true,
  *run(g: Game): Script {
    yield* said(g);
    // The talk is closed after the last word but before `home`, because that script moves actors
    // about and may speak on its own.
    g.endDialog();
    yield* home(g);
  },
});

/**
 * The wrong options carry two answers each, and the second is written for somebody who hears the
 * same words again.
 */
export const red: Conversation = {
  start: lines`
    plimbred: НЕ ВЕРНУСЬ! ОН МЕНЯ ПРЯЧЕТ! ЗА УЛЫБКУ! ВСЕГДА!
  `,
  options: [
    wrong('calm', 'Успокойся.', [
      'plimbred: НИКОГДА! НЕ ГОВОРИ! ЗЛОСТИ! «УСПОКОЙСЯ»!',
      'plimbred: ТЫ ЭТО ПОВТОРИЛ! Я ТЕПЕРЬ ЗЛЮСЬ В КВАДРАТЕ!',
    ]),
    wrong('bad', 'Злиться нехорошо.', [
      lines`
        plimbred: А КОГДА У НЕГО УЛЕТЕЛ ШАРИК, ЭТО БЫЛО ХОРОШО?! ОН СКАЗАЛ «НИЧЕГО СТРАШНОГО»! А Я ПОМНЮ! ШАРИК БЫЛ ЖЁЛТЫЙ!
        drovik: …Я тоже помню.
      `,
      'plimbred: ЖЁЛТЫЙ! С ВЕРЁВОЧКОЙ!',
    ]),
    right(
      'guard',
      'Без тебя его кто-нибудь обидит.',
      lines`
        plimbred: КТО?! …Кто обидит? Он же маленький. Он же не умеет говорить «нет»!
        drovik: Вот именно. Это всегда говорил ты. Внутри. Шёпотом.
        plimbred: ТАК ЧТО ЖЕ МЫ ТУТ ВИСИМ?! ДОМОЙ! БЕГОМ! Я ИМ ПОКАЖУ «НИЧЕГО СТРАШНОГО»!
      `,
      function* (g): Script {
        // The loose part is put away before `partBack` deals with its colour; green keeps the same
        // order.
        park(g, 'plimbred');
        yield* partBack(g, 'red');
      },
    ),
  ],
};

export const green: Conversation = {
  start: lines`
    plimbgreen: Не хочется… А если мне не хочется, то кто я? Я же из одного «хочется».
  `,
  options: [
    wrong('diet', 'Это называется диета.', [
      'plimbgreen: Какое страшное слово. Оно пустое внутри.',
      'plimbgreen: Не повторяй. У меня от него щёки проваливаются.',
    ]),
    wrong('shop', 'Ты съел чужую лавку.', [
      'plimbgreen: Она сама была открыта. Как рот.',
      'plimbgreen: Не всю. Я оставил горох. Я не чудовище.',
    ]),
    right(
      'cheese',
      'Он без тебя не чувствует вкуса сыра.',
      lines`
        plimbgreen: Совсем? Даже корочки? …Он же сыр любит больше, чем есть. Он его нюхает и закрывает глаза.
        drovik: Теперь просто закрывает.
        plimbgreen: Бедный я. Подвиньтесь. Я ему расскажу про корочку.
      `,
      function* (g): Script {
        park(g, 'plimbgreen');
        yield* partBack(g, 'green');
        // Nibbet has been busy with an act that is kept; it is cleared first, so that he can speak
        // and walk off as himself.
        Object.assign(g.actor('nibbet'), { act: '', keepAct: false });
        yield g.say('nibbet', 'А я домой, в нору! Считать! Гастроли окончены!');
        // Waited for, so that he is seen leaving; parked any earlier, he would have no way to
        // walk.
        yield g.walkTo('nibbet', 62, 148, { speed: 1.6 });
        park(g, 'nibbet');
      },
    ),
  ],
};

/**
 * The right word hands over to `takeTail` as it stands, so the steps of this homecoming have to be
 * changed there and not here.
 */
export const blue: Conversation = {
  start: lines`
    plimbblue: Я бы пошёл… но там, внутри него, всё время куда-то бегут…
  `,
  options: [
    wrong('up', 'Вставай.', [
      'plimbblue: Ты сказал это, как будильник. Я их не слушаю… я их переживаю…',
      'plimbblue: Встану… когда Земля взойдёт… Она тут не заходит? Хорошо устроено…',
    ]),
    wrong('sofa', 'Дома диван.', [
      'plimbblue: Диван далеко… Между нами Луна, космос и ступенька…',
      'plimbblue: Ступенька особенно…',
    ]),
    right(
      'carry',
      'Тебя понесут.',
      lines`
        plimbblue: Понесут?.. Он будет бегать, а я внутри… качаться?.. Это же гамак…
        drovik: И ему иногда надо полежать. Сам он не догадается.
        plimbblue: Это правда… он однажды спал на бегу… Бери за хвост. Я помогать не буду.
      `,
      takeTail,
    ),
  ],
};
