/*
 * Holds two stations and the replies for numbers that lead nowhere. speakingClock only talks and
 * then ends. theOther counts out the start of a series, has the caller carry it on in turns, and
 * closes with farewell if he manages. Only farewell keeps anything between calls.
 */
import { twoDigits } from '#lib/clock-text.ts';
import type { Call, Station } from '../session.ts';

/** The speaking clock, which does not hold with modems. */
export const speakingClock: Station = {
  id: 'time',
  name: 'Точное время',
  number: '100',
  speed: 8,
  connect: '(женский голос, без модема)',
  isVoice: true,
  async serve(call) {
    // Read once, so the time spoken and the check for the small hours agree.
    const now = new Date();
    const time = `${now.getHours()} ч ${twoDigits(now.getMinutes())} мин`;
    await call.print('', `|15«Точное время ${time}.`, '|15 Сейчас вы этого времени больше не услышите.»', '');
    await call.pause(1600);
    if (now.getHours() < 6) await call.print('|15«И ложитесь уже спать.»', '');
    await call.pause(900);
  },
};

/**
 * From the third on, each number is the sum of the two before it.
 */
const steps = [1, 1, 2, 3, 5, 8, 13, 21, 34, 55];

/** The number that one should not call. It counts, and waits for somebody to go on. */
export const theOther: Station = {
  id: '1420',
  name: '1420',
  number: '1420',
  speed: 4,
  connect: 'CONNECT 1420',
  async serve(call) {
    call.screen.clear();
    await call.pause(1500);
    let at = 0;
    for (; at < 5; at++) {
      await call.pause(Math.min(steps[at]! * 600, 3000));
      await call.print(`|15${steps[at]}`);
    }
    let misses = 0;
    // The caller owes 8, 21 and 55, and the station replies 13 and 34. After 55 no number is left
    // to say, and the loop ends with at at 11.
    for (; at < steps.length; at += 2) {
      const answer = (await call.ask('|08_ |15')).trim();
      if (answer !== `${steps[at]}`) {
        misses++;
        // The loop's += 2 undoes this, so the same number is awaited again.
        at -= 2;
        await call.pause(1200);
        // Misses add up over the whole call, and the fourth one ends the game.
        if (misses > 3) break;
        // at is already two lower, so at + 1 is the last number the station said: while waiting
        // for 21 it repeats 13.
        await call.print(/[а-яa-z]/i.test(answer) ? '|15?' : `|15${steps[at + 1] ?? 5}`);
        continue;
      }
      await call.pause(700);
      if (steps[at + 1]) await call.print(`|15${steps[at + 1]}`);
    }
    await call.pause(1800);
    if (misses > 3) await call.print('|08...', '|15ничего', '|15я подожду');
    else await farewell(call);
    await call.pause(1500);
  },
};

async function farewell(call: Call): Promise<void> {
  const guest = call.recall({ times: 0 });
  // Saved before the lines are typed, so hanging up midway still counts.
  call.remember({ times: guest.times + 1 });
  const first = ['слышу', 'тринадцать лет держу трубку', 'у вас хорошие голоса', 'особенно у того, который мурлыкал'];
  const later = ['слышу', 'ты снова', 'я досчитал до 6765, пока ждал', 'не торопись'];
  for (const line of guest.times === 0 ? first : later) {
    await call.type(line, '|15');
    await call.pause(900);
  }
  await call.ask('|08_ |15');
  await call.type('спокойной ночи', '|15');
}

/** Whom one gets under all the other numbers. */
export const wrongNumbers: readonly string[] = [
  '«Алло! Алло! Валя, это опять факс!»',
  '«Прачечная слушает». (Пауза.) «Нет, это прачечная».',
  '«Не кладите трубку, суп убежит… Всё, убежал. Что вы хотели?»',
  '«Алло? Дышите ровнее, молодой человек. Или это модем? Вы модем?»',
  '«Вы позвонили по номеру, которого нет. Но я всё равно рад».',
  '(Долгие гудки. Где-то далеко лает собака и знает почему.)',
];
