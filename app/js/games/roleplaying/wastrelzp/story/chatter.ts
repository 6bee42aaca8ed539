/*
 * Lets two neighbours of one faction exchange a few scripted lines when the player is near. The
 * text is parsed once on load into rows of a faction key and its lines. After a first call the
 * exported function keeps itself going through game.later, and when it finds a pair and a row it
 * emits the lines as 'bark' events, the two speakers taking turns. The flags chatterT and chatterN
 * hold the earliest time of the next talk and a running count.
 */
import type { Actor } from '../rules/actor.ts';
import { apart } from '../rules/core.ts';
import type { Game } from '../rules/game.ts';

/** What neighbours say to each other when somebody passes: one begins, the other answers. */
const text = `
vozn|Дождь будет?|А вы его звали?
vozn|Вы не видели мою лестницу?|Видела. Дима на ней.
vozn|Хлеб свежий?|Вчера был. Сегодня опытный.
vozn|Как спалось?|Громко.
vozn|У вас что, опять гости?|Какие гости, это шкаф упал.
vozn|А муж где?|Думает. Третий день. Я уже и суп перелила.
vozn|Слышали, воду починили?|Она обиделась?
vozn|Я вам ведро верну.|Вы мне прошлое верните, с ручкой.
vozn|Почём нынче лук?|Смотря кто плачет.
vozn|Красивый закат.|Это завод. Но красивый.
vozn|Опять Аркадий не играл.|Я весь вечер слушала. До мурашек.
vozn|Кто этот, с сумкой без сумки?|Тише. Это курьер. Он всё передаст.
vozn|Ты куда такой нарядный?|Мусор выносить. Там Лида бельё вешает.
vozn|Стрельбу слышали?|Нет, я сплю на другом боку.
vozn|Коза в подъезде!|Так пропусти, она с третьего.
komendatura|Почему стоим?|А почему идём?
komendatura|Вы последний?|Я предпоследний. Последний ушёл обедать, очередь помнит.
komendatura|Ваш номер?|Шесть. Или девять. Смотря как стою.
komendatura|Форму проверил?|Проверил. Круглая.
komendatura|Что дают?|Ответы. Отрицательные.
komendatura|Лапша сегодня добрый?|Моргнул два раза. Один раз мне.
komendatura|Пост сдал.|Пост принял. Там подуло, я записал.
sich|Чья сабля?|Общая. Точит кто не спит.
sich|Каша пригорела!|Это с характером каша!
sich|Кто кричал «воля»?|Все. Потом отбой.
sich|Ты чего хмурый?|Побрился, а усы остались. Не пойму, рад ли.
sich|Пойдём на рыбу?|Она светится. Пойдём ночью, лампу не бери.
sich|Атаман встал?|Сел. Думает встать.
sich|Бей тревогу!|По какому поводу?!|Не знаю, давно не били!
coop|Скидка есть?|Есть. Но не про вас, вы и так улыбаетесь.
coop|Это что, настоящее?|Настоящее будет завтра. Это нынешнее.
coop|Весы врут!|Весы шутят. Врёт покупатель, что худеет.
coop|Почём кавун?|Для красивых десять.|А для меня?|Вот я и говорю, десять. Торгуйтесь, вы что, заболели?
coop|Правые есть?|Напротив. Но мы туда не смотрим.
coop|Меняю зонт!|На что?|На дождь. Второй год не пригодился.
coop|Деньги вперёд.|А товар?|А он сам догонит.
planner|Сколько процентов?|Сто один. По-семейному.
planner|Лампочка мигает.|Это она вам.
`;
const talks = text
  .trim()
  .split('\n')
  .map((line) => line.split('|'));

/** Two neighbours near the player, not too often. */
export function chatter(game: Game): void {
  // Rescheduling comes before the early returns, so a quiet check does not end the chain; a second
  // outside call would start a second chain.
  game.later(4, () => chatter(game));
  const { player, cell, flags, realT } = game;
  if (realT < Number(flags.chatterT ?? 0) || player.dead) return;
  const near = cell.actors.filter(
    (one) => one.canTalk && !one.dead && !one.hidden && !one.combat && !one.companion && apart(one, player) < 11,
  );
  // Pairs are ordered, so either neighbour may begin: three of one faction standing close together
  // give six pairs.
  const pairs = near.flatMap((a) =>
    near.filter((b) => b !== a && b.faction === a.faction && apart(a, b) < 9).map((b): [Actor, Actor] => [a, b]),
  );
  // Math.max keeps the divisor above zero: with no pairs the index is 0 and the result undefined.
  const pair = pairs[Math.floor(realT) % Math.max(1, pairs.length)];
  if (!pair) return;
  const known = talks.filter(([faction]) => faction === pair[0].faction);
  const told = Number(flags.chatterN ?? 0);
  // One count serves all factions: with 7 komendatura rows and a count of 9, index 2 is told, «Ваш
  // номер?».
  const lines = known[told % Math.max(1, known.length)]?.slice(1);
  if (!lines) return;
  // Written only once lines are found, so a faction without rows does not use up the pause.
  Object.assign(flags, { chatterT: realT + 24, chatterN: told + 1 });
  for (const [at, line] of lines.entries())
    game.later(at * 3.2 + 0.1, () => {
      const one = pair[at % 2]!;
      // Checked again when the line is due, since a speaker may have died, begun a fight or left
      // the current cell meanwhile.
      if (!one.dead && !one.combat && one.cell === game.cell.id) game.ev.emit('bark', { a: one, text: line });
    });
}
