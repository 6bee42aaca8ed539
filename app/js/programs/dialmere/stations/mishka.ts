/*
 * Plays out a call to a station that may not pick up: silence settles that by a random draw, and
 * serve holds the conversation. One guest record carries the visit count, the endings found and
 * the places reached in both lists of texts. The count is saved at once, the rest after each round
 * of the menu. leaveNote stores nothing and hands its reply to window.appPingle.
 */
import { playLift } from '../games/lift.ts';
import type { Call, Station } from '../session.ts';

const advice = [
  'Не чини то, что работает. Но если очень хочется, сначала запомни, как было.',
  'Лишних винтиков не бывает. Бывают винтики, которые пригодятся следующей ночью.',
  'Термопаста это не крем. Проверено один раз.',
  'Если искрит, отойди. Если красиво искрит, отойди и позови меня.',
  'Корпус без крышки охлаждается лучше. Кот в корпусе без крышки греется лучше. Выбирай.',
  'Любой кабель подходит к любому разъёму, если верить. Не верь.',
  'Перед разгоном поешь. После разгона может быть не на чем разогреть.',
];
const jokes = [
  '— Миша, вынеси мусор. — Какой именно? — Тот, который ты называешь запчастями.',
  'Подарили мне часы. Разобрал, собрал. Идут. Осталось шесть деталей. Значит, были лишние, экономлю.',
  'Спор физиков о том, что быстрее: свет или звук. Включил мой компьютер, сначала звук. Света до сих пор нет.',
  'Лёха: «У тебя корпус открыт». Я: «Зато душа». Лёха: «Душа тоже пыльная».',
];

/** The node upstairs: it answers when its owner has not forgotten to plug in the wire. */
export const mishkaNode: Station = {
  id: 'mishka',
  name: 'Узел Мишки',
  number: '555-18-47',
  speed: 22,
  connect: 'CONNECT 28800 (шуршит)',
  // About one call in four gets this text; undefined means that the station answers.
  silence: (random) =>
    random() < 0.25
      ? 'NO ANSWER\n|07Сверху топнули два раза. Это значит: «Забыл провод, сейчас воткну!» Позвоните ещё раз.'
      : undefined,
  async serve(call) {
    const guest = call.recall({ calls: 0, endings: [] as string[], advice: 0, joke: 0 });
    guest.calls++;
    // Saved before the greeting, so a caller who hangs up during the banner is still counted and
    // is greeted as number 2 next time.
    call.remember(guest);
    call.screen.clear();
    await call.print(
      '|14 ╔════════════════════════════════════════╗',
      '|14 ║ |15УЗЕЛ МИШКИ.|07 Работает от розетки и идеи |14║',
      '|14 ╚════════════════════════════════════════╝',
      guest.calls === 1
        ? '|07О! Посетитель! Я счётчик специально поставил. Ты первый. Или первая!'
        : `|07Ты уже ${guest.calls}-й посетитель! И все предыдущие тоже ты!`,
      '',
    );
    for (;;) {
      await call.print(
        '  |151|07 Совет',
        '  |152|07 Анекдот',
        '  |153|07 Игра «Лифт»',
        '  |154|07 Оставить записку',
        '  |150|07 Выход (аккуратно, порог)',
      );
      const choice = await call.choose('|10мишка> |15', [
        ['1', 'Совет'],
        ['2', 'Анекдот'],
        ['3', 'Лифт'],
        ['4', 'Записка'],
        ['0', 'Выход'],
      ]);
      if (choice === '0') break;
      // advice and joke are separate counters that keep growing. The eighth request for advice
      // gives 7 % 7, which is 0, so the list starts again.
      if (choice === '1') await call.print('', `|15${advice[guest.advice++ % advice.length]}`, '');
      if (choice === '2') await call.print('', `|15${jokes[guest.joke++ % jokes.length]}`, '');
      if (choice === '3') {
        // The Set drops an ending that was found before: 'a' and 'b' with another 'a' stay two. If
        // the line goes dead inside playLift, the await throws and the list is left as it was.
        guest.endings = [...new Set([...guest.endings, await playLift(call)])];
        await call.print(`|07Найдено концов: |15${guest.endings.length}|07 из 8. Остальные я сам ищу.`, '');
      }
      if (choice === '4') await leaveNote(call);
      call.remember(guest);
    }
    await call.print('|07Пока! Если что-то упало, это подшипник.');
  },
};

/** He reads his notes, and answers where he sits anyway. */
async function leaveNote(call: Call): Promise<void> {
  const note = await call.ask('|10Записка: |15', [{ cmd: '', label: 'Передумать' }]);
  // A blank line, which is also what the quick key stands for, means no note and no reply.
  if (!note.trim()) return;
  await call.print('|07Приклеил на корпус. Прочту, отвечу в Pingle.', '');
  // One question mark anywhere in the note is enough for the first reply.
  const answer = note.includes('?')
    ? 'видел записку на узле. отвечаю: да. а какой был вопрос, я её уже на чай поставил'
    : 'нашёл твою записку! она держалась на термопасте. спасибо, мне давно не писали на корпусе';
  // Optional chaining makes this do nothing when appPingle or sayLater is missing.
  window.appPingle?.sayLater?.('mishka', [answer], 40_000);
}
