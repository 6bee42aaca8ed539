/*
 * Lets the partner speak up by himself. An endless script looks every 21 seconds whether the room
 * is quiet and he is visible, and then gives him the next line for that room, or a calm one while
 * `husk` holds.
 */
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { husk } from './facts.ts';

/** What the partner remarks on the Moon when nobody asks; and what is left of that while he is a husk. */
const remarks: Readonly<Record<string, readonly string[]>> = {
  moon: [
    'Я подпрыгнул и забыл, зачем спускаться!',
    'Мой след похож на булочку! А твой на жалобу!',
    'Тут тихо! Слышно, как у меня растут уши!',
    'Я бросил камушек! Он ещё летит! Я ему помахал!',
    'Дровик, а тень у меня настоящая или лунная?',
    'Если лечь, то видно всех! Если встать, то тебя!',
  ],
  shop: [
    'Можно я куплю открытку и пошлю её на кассу?',
    'Камень подмигнул! Или я!',
    'Тут всё про Луну! А Луна про нас что-нибудь продаёт?',
  ],
  blister: [
    'Я попробовал дышать как все! Сбился! У меня свой ритм, он вприпрыжку!',
    'Курица открыла один глаз! Увидела меня! Закрыла!',
    'Фонарики одинаковые, а я нашёл любимый! Жёлтый! Нет, следующий!',
    'Они сидят уже давно! Им кто-нибудь сказал, что можно пойти поиграть?',
  ],
  vest: ['Дверь молчит! Я ей рассказал про всё, а она молчит!', 'Ниббет в шляпе чешется! Магия!'],
};
const calm = [
  'Хорошо тут. Везде хорошо.',
  'Я хотел что-то спросить. Расхотел. Хорошо.',
  'Пылинка летит. Пусть.',
  'Дровик. …Ничего. Просто Дровик.',
];

/** For `ambient` in the rooms on the Moon. */
export function* chatter(g: Game): Script {
  for (;;) {
    // The wait comes before the `continue`, so a busy room gives control back instead of looping
    // forever. A missed turn is not made up for: he waits another 21.
    yield 21;
    const isFree = !g.busy && !g.dialog && !g.closeup && g.mode === 'room' && !g.speech.length;
    if (!isFree || !g.actor('plimb').visible) continue;
    const [key, said] = husk(g) ? ['calm', calm] : [g.roomId, remarks[g.roomId] ?? []];
    // With six lines, counts 1 and 7 both pick index 0. A room without lines is skipped, since a
    // remainder by 0 is NaN.
    if (said.length) g.say('plimb', said[(g.count(`chatter.${key}`) - 1) % said.length]!);
  }
}
