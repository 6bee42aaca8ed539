// Whom one can ring up before Christmas. One number has no button for the question that matters.
import type { Conversation, Script } from '../kit/records.ts';
import { bye, round } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { chiefHint } from './advice.ts';

/**
 * Every option sets say to false, and each brings its own run: a generator for the chief, a list
 * of scripts for the mother, a function that chooses by flag for Santa, and a single sound for
 * hanging up.
 */
export const phone: Conversation = {
  options: [
    {
      id: 'chief',
      text: 'Позвонить комиссару.',
      say: false,
      // A generator, because this call has two parts that must come in order: a greeting, then
      // advice.
      *run(g: Game): Script {
        // The greeting runs to its end here before the advice is asked for. It is kept under its
        // own key, apart from the keys of the Santa call.
        yield* g.exec(
          round(
            'chief',
            'chief: Комиссар. С наступающим. Наступает, кстати, мне на отчётность.',
            'chief: Комиссар. Я в бороде, говорите громче. Утренник у участка.',
            'chief: Комиссар. Бороду снял, она казённая. Что у вас?',
          ),
          'chief#',
        );
        // The hint is worked out only when the script gets this far, so it fits the state of the
        // game at that moment, not at the time the menu was opened.
        yield g.line('chief', chiefHint(g));
      },
    },
    {
      id: 'mother',
      text: 'Позвонить маме.',
      say: false,
      run: [
        lines`
          mother: Шарф надел?
          drovik: Надел.
          mother: Врёшь. Слышно, как дует.
        `,
        lines`
          mother: Тебе письмо из детства. Убирала антресоль. «Дорогой Санта, мне ничего».
          drovik: Выброси.
          mother: Ещё чего. Я его тридцать шесть лет не отправила, а ты «выброси».
          drovik: …Как не отправила? Мне же пришёл ответ.
          mother: Я знаю. Сама не пойму.
        `,
        lines`
          mother: Плимб приедет? Я ему носки связала. Четыре. Два на уши.
          plimb: Я слышал! Уши тоже слышали! Они плачут!
        `,
        lines`
          mother: Ёлку поставил?
          drovik: Нарисовали.
          mother: Молодцы. Иголок не будет. Только ты под неё не садись один, ладно?
          drovik: Я не один.
          mother: Вот и хорошо. Вот и ешьте.
        `,
        'mother: Оливье сама съем половину. Вторую вам. Третью тоже вам.',
      ],
    },
    {
      id: 'santa',
      text: 'Позвонить Санте.',
      say: false,
      // Once santaDown is set, the number is no longer offered.
      when: ({ flags }) => !flags.santaDown,
      // The flag demonOut decides who picks up. The key at the end carries the same choice, as
      // santaCall.true or santaCall.false, so the two sets of lines are counted apart. Boolean
      // makes an unset flag and a false one share a key; without it an unset flag would spell
      // undefined.
      run: (g: Game) =>
        g.exec(
          g.flags.demonOut
            ? [
                lines`
                  demon: Алло? Мастерская. Он на крыше, воюет со мной. То есть я вышел на минутку, телефон звонил.
                  drovik: Передайте, что звонили.
                  demon: Кто?
                  drovik: Просто. Узнать.
                  demon: …Он не поверит. Но я запишу красиво.
                `,
                'demon: Мастерская, у аппарата Мнорг. Хх… у. Нет, ещё не получается.',
              ]
            : [
                lines`
                  santav: Вы позвонили в мастерскую. Кукла, нажмите один. Машинка, два. Лошадка, три, но колёс у неё пять.
                  santav: Если вы хотите узнать, как у нас дела, такой кнопки нет. Никто не просил.
                `,
                lines`
                  drovik: А если нажать всё сразу?
                  santav: Кто-то нажал всё сразу. Наверное, маленький. Ну, дыши, дыши. …Дышит. Хорошо.
                `,
                lines`
                  plimb: Алло, Санта! Я ничего не хочу! Я просто так!
                  santav: Просто так не бывает. Это розыгрыш. Кладу трубку.
                  plimb: Он не кладёт! Дровик, он ещё десять секунд не клал!
                `,
                'santav: Линия перегружена. Миллиард человек говорит «а мне».',
              ],
          `santaCall.${Boolean(g.flags.demonOut)}`,
        ),
    },
    { ...bye, text: 'Положить трубку.', say: false, run: (g: Game) => g.sfx('hangup') },
  ],
};
