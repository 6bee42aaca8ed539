/** What a newcomer is told, once, when it matters. */
import { msg } from './events.ts';
import type { Game } from './types.ts';

const texts = {
  heath: 'Орсела кричит вслед: «Кнопку на враге не отпускай, и рука сама пойдёт!»',
  level: 'Вы выросли. Качества и умения ждут, пока вы их выберете',
  unknown: 'Вещь молчит о себе. Прочтите свиток опознания и щёлкните по ней',
  sockets: 'В этой вещи есть гнёзда: для камней и рун',
  tired: 'Запыхались. Шагом тоже ходят, и бодрость возвращается',
  wp: 'Путевая точка вас запомнила: теперь сюда можно вернуться прямо из города',
  potions: 'Зелья на поясе под рукой, в мешке нет',
  broken: 'Сломанное не выбрасывают: Кельмра чинит',
} as const;

export function hint(game: Game, id: keyof typeof texts): void {
  const { seen } = game.char;
  if (seen[`hint:${id}`]) return;
  seen[`hint:${id}`] = 1;
  msg(game, texts[id], 'tan');
}
