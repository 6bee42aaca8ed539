// Whom one can ring up while the calendar is not quite sure of itself.
import type { Conversation, Script } from '../kit/records.ts';
import { bye, round } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { chiefHint } from './advice.ts';

/**
 * The run of an option comes in one of three shapes: a generator for the commissioner, whose last
 * line has to be worked out during the call; an array of talks and single lines for the mother,
 * oneself and the post; a plain function for hanging up. The lines blocks in the arrays are not
 * called with a game here, so nothing is played when the module loads. In the last option bye is
 * spread first, so the text, say and run written after it win.
 */
export const phone: Conversation = {
  options: [
    {
      id: 'chief',
      text: 'Позвонить комиссару.',
      say: false,
      *run(g: Game): Script {
        // Here yield* hands over to the greeting until it is done, so the advice below cannot cut
        // in. The key 'chief#' goes along with the script, distinct from the option's own id
        // 'chief'.
        yield* g.exec(
          round(
            'chief',
            'chief: Комиссар. Поздравляю, дело закрыто. Как не открывали? У меня ваш отчёт на столе.',
            'chief: Комиссар. Вы уже звонили. Или ещё позвоните. Отчёт тот же.',
            'chief: Комиссар. Не кладите трубку, дайте дочитать, интересно.',
          ),
          'chief#',
        );
        // The hint is worked out when this line is reached, after the greeting, so it goes by the
        // state of the game at that moment and not at dialling. That is why it cannot be a fixed
        // string in a list, as with the mother.
        yield g.line('chief', `Читаю: ${chiefHint(g)}`);
      },
    },
    {
      id: 'mother',
      text: 'Позвонить маме.',
      say: false,
      run: [
        lines`
          mother: Ты поел?
          drovik: Завтра, мама.
          mother: Вот и вчера ты так говорил.
        `,
        lines`
          mother: Открытку получила. Остров, три лица. Которое ты?
          drovik: Я её тебе ещё не посылал.
          mother: Так пошли. Раз я получила.
        `,
        lines`
          mother: Мне письмо пришло. От отца. Почта теряла, почта нашла.
          drovik: …Что пишет?
          mother: «Скоро буду». Я чай поставила. Знаю, что глупо. Просто поставила.
          drovik: Не глупо, мама.
        `,
        lines`
          mother: Плимбу привет. Он звонил.
          drovik: Когда?
          mother: В пятницу. Эту, следующую. Рассказал, как ты его из супа вынимал.
        `,
        'mother: Шарф надень. На острове надень. Я видела, там дует из горы.',
      ],
    },
    {
      id: 'self',
      text: 'Позвонить себе вчера.',
      say: false,
      run: [
        lines`
          drovikv: Бюро. Слушаю.
          drovik: Это ты. Не ешь бутерброд.
          drovikv: Какой бутер…
          drovik: Всё. Он посмотрел на холодильник. Сам виноват. Сам я.
        `,
        lines`
          drovikv: Кто это?
          drovik: Ты. Завтра.
          drovikv: Докажи.
          drovik: Ты сейчас закрыл глаза ладонью.
          drovikv: …Как там?
          drovik: Мокро снизу. Плимб цел.
          drovikv: Тогда справлюсь.
        `,
        lines`
          plimb: Дай мне! Алло! Вчерашний я! Ты где? А, ты под столом! Я помню! Там хорошо!
          drovik: О чём вы шепчетесь?
          plimb: О тебе! Мы оба за!
        `,
        'drovik: Занято. Вчера я с кем-то говорил. Судя по счёту, с собой.',
      ],
    },
    {
      id: 'post',
      text: 'Позвонить на почту.',
      say: false,
      run: [
        lines`
          postmanv: Почта. Ваше письмо доставлено.
          drovik: Какое?
          postmanv: А вы какое напишете?
        `,
        lines`
          drovik: Почему всё приходит раньше, чем отправлено?
          postmanv: Жаловались, что поздно. Мы учли.
        `,
        'postmanv: Отделение закрыто. Откроемся вчера. Занимайте очередь, вы в ней второй, за вами вы.',
      ],
    },
    { ...bye, text: 'Положить трубку.', say: false, run: (g: Game) => g.sfx('hangup') },
  ],
};
