/*
 * Plays a telephone call as three questions, each with one right answer. callQuenna shows the
 * close-up, asks the first question and opens the conversation, whose options are built from the
 * table asked for the current dialog.stage. A right answer moves the stage on or, at the last,
 * leads to succeed; a wrong one leads to failCall. Every way out calls both endDialog and endCall,
 * since one closes the choices and the other the picture.
 */
import type { Conversation, DialogOption, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

// A call from the Moon to a queen who likes walls. It can fail in five ways, and all of them hang on her own wall.

export const quennaReply = (g: Game, text: string) => g.say(null, text, { key: 'quenna', x: 160, y: 186, width: 290 });

/** The picture of her goes; the room comes back. */
export function endCall(g: Game): void {
  g.closeup = null;
}

/** She hangs up, and the marble takes it hard. */
export function* failCall(g: Game, reply: string): Script {
  if (g.closeup) g.closeup.mood = 'angry';
  yield quennaReply(g, reply);
  g.sfx('hangup');
  g.endDialog();
  endCall(g);
  // The first failure points to the rules in her office; from the second on he says outright where
  // the answers are.
  const n = g.count('callFail');
  yield g.say('gavelton', 'Она бросила трубку. Мрамор не краснеет. Но я близок.');
  yield g.say(
    'drovik',
    n === 1
      ? 'Королевы обидчивы. У неё в кабинете висят правила. Стоило прочесть.'
      : 'Я знаю шесть её профессий и до сих пор не знаю, что она хочет услышать. Хотя нет, знаю: то, что написано у неё на стене.',
  );
}

/** Thursday. */
function* succeed(g: Game): Script {
  if (g.closeup) g.closeup.mood = 'smile';
  yield quennaReply(g, 'В четверг. Хорошо. Пусть стена не сутулится. …Она высокая? Не отвечайте. Мы любим сюрпризы.');
  g.sfx('hangup');
  g.flags.gastroGot = true;
  g.endDialog();
  endCall(g);
  g.actor('gavelton').v = '';
  yield* lines`
    gavelton: В четверг. В ЧЕТВЕРГ! У меня нет ничего надеть! У меня нет НА ЧТО надеть!
    drovik: Вы обещали талисман.
    gavelton: Берите. Он жал мне то, чего нет.
  `(g);
  g.give('gastro');
  g.sfx('pickup');
  yield g.say('drovik', '«Гастроталисман. Всё, что внутри, просится наружу». Держать подальше от обеда.');
}

interface Try {
  id: string;
  text: string;
  /** What she answers before she hangs up; nothing, when it was right. */
  fail?: string;
}
/**
 * The position in this table is the stage. A try without fail is the right one, so each stage
 * needs exactly one of those.
 */
const asked: readonly { ask: string; tries: readonly Try[] }[] = [
  {
    ask: 'Мы слушаем. Кто это «мы» у вас?',
    tries: [
      { id: 'me', text: 'Алло, это я, Дровик.', fail: '«Я»? Это кто-то один? Мы с одиночками не разговариваем.' },
      { id: 'we', text: 'Мы. Нам не спится.' },
      {
        id: 'majesty',
        text: 'Ваше Величество! Ваше Высочество!',
        fail: 'Сначала большая, потом длинная? Размеры наши вас не касаются!',
      },
    ],
  },
  {
    ask: 'Нам тоже. Остров маленький, скала одна, и та молчит. Чего хотим?',
    tries: [
      {
        id: 'politician',
        text: 'Познакомить нас с одним политиком.',
        fail: 'Политики отменены указом номер два. Указом номер один мы отменили указы.',
      },
      { id: 'wall', text: 'Мы нашли нам стену. Каменную. Говорит.' },
      {
        id: 'half',
        text: 'У нас тут полмужчины. Верхняя половина.',
        fail: 'Половинчатых не берём! Мы ждали целого или стену!',
      },
    ],
  },
  {
    ask: 'Говорящая стена… Нам нравится. И когда она хочет нас видеть?',
    tries: [
      {
        id: 'now',
        text: 'Прямо сейчас. Она сохнет.',
        fail: 'Сейчас мы правим! Приём по четвергам! Стена, а нетерпеливая!',
      },
      { id: 'thursday', text: 'В четверг.' },
    ],
  },
];

const tryOf =
  (stage: number) =>
  ({ id, text, fail }: Try): DialogOption => ({
    id,
    text,
    *run(g: Game): Script {
      // At stage 0 the right answer sets stage 1 and asks question 1; at stage 2, the last of
      // three, it succeeds.
      if (fail) yield* failCall(g, fail);
      else if (stage === asked.length - 1) yield* succeed(g);
      else {
        // Moves on before she speaks, so the options built next belong to the question being
        // asked.
        if (g.dialog) g.dialog.stage = stage + 1;
        yield quennaReply(g, asked[stage + 1]!.ask);
      }
    },
  });

export const queenCall: Conversation = {
  options: (_, dialog) => {
    // A fresh dialog has no stage yet and starts with the first question, so a failed call begins
    // again from the top.
    const stage = Number(dialog.stage ?? 0);
    return [
      ...asked[stage]!.tries.map(tryOf(stage)),
      {
        id: 'bye',
        text: 'Ошиблись номером.',
        icon: 'bye',
        *run(g: Game): Script {
          yield quennaReply(g, 'Мы не номер!');
          g.sfx('hangup');
          g.endDialog();
          endCall(g);
        },
      },
    ];
  },
};

export function* callQuenna(g: Game): Script {
  g.sfx('dial');
  yield 0.8;
  // The picture has to be there before her first line, which is placed to suit it.
  g.closeup = { kind: 'queen', t0: g.time, words: { x: 160, y: 186 } };
  yield quennaReply(g, asked[0]!.ask);
  yield g.talkTo('queen');
}
