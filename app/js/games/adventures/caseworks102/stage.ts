import { C } from '../kit/paint/palette.ts';
import type { Handler, Hot, Script, Spot, Wait } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** A line in the voice that one has after the sauce "Siren". */
export function squeak(g: Game, text: string): Wait {
  g.sfx('squeak');
  return g.say('drovik', text.toUpperCase(), { color: C.yellow[4] });
}

/** What is so once the bear is silent and people have gone home, and what was so before. */
export const freed =
  (after: Handler, before: Handler): Handler =>
  ({ flags }: Game) =>
    flags.bearFried ? after : before;

/** The public laughs, whatever the joke was; nobody waits for it. */
export const laugh = (g: Game): void => {
  g.sfx('laughtrack');
  g.fx.flash = Math.max(g.fx.flash, 0.1);
};

/** Somebody in the third row. */
export const fan = (g: Game, text: string): Wait => g.say(null, text, { key: 'fan', x: 150, y: 186 });

/** Where the director is when one comes in: always already there. */
const posts: Readonly<Record<string, Spot>> = {
  warp: { x: 172, y: 164, dir: 'e' },
  sitcom: { x: 282, y: 176, dir: 'w' },
  cooking: { x: 280, y: 178, dir: 'w' },
  idol: { x: 278, y: 150, dir: 'w' },
};

export function postDirector(g: Game): void {
  const post = posts[g.roomId];
  const isShooting = g.roomId === 'warp' && g.flags.hired && !g.flags.sitcomDone;
  if (!post || isShooting) return;
  g.place('director', g.roomId, post.x, post.y, post.dir);
  Object.assign(g.actor('director'), { visible: true, scripted: false });
}

/** The director, as he can be treated everywhere. */
export const director = {
  name: 'Режиссёр',
  look: [
    'Режиссёр. Берет, тёмные очки, мегафон. Под очками, говорят, ещё одни.',
    'Он смотрит на меня через рамку из пальцев. Я в кадр не помещаюсь. Он не сдаётся.',
    'Шарф у него длиннее сценария.',
  ],
  use: [
    'director: Деталь: чужая рука на моём рукаве. Вырезать.',
    'director: Ещё раз, но с нежностью. Нет. Теперь верю ещё меньше.',
    'director: Оставьте. Это было искренне. Вырежем.',
  ],
  items: {
    gun: lines`
      director: Боевик? Не сезон. Сейчас все хотят корову.
      drovik: А если комедия с пистолетом?
      director: Это новости.
    `,
    plimb: lines`
      director: Крупно: уши. Не помещаются. Отъезд. Не помещаются. Кто ваш агент?
      plimb: Я сам агент! Тайный! Ой.
    `,
    coin: 'director: Деталь: монета на ладони. Это весь бюджет? Работаем.',
    lampshade: 'director: Торшер входит в кадр одетым, выходит раздетым. Я этого не снимал. Верните даме шляпку.',
    plate: 'director: Ужин по сценарию. Поэтому пустая.',
    lyrics: 'director: Слова хорошие. Непонятные. Народ любит угадывать, за что плачет.',
    cards: 'director: Карточки гуру. Без них он начнёт отвечать. Конец жанра. Дождь. Титры.',
    tape: 'director: Моя комедия. Я её ещё не видел. Я её только снял.',
    banjo: 'director: Звук: банджо. Зачёркиваю. Звук: тишина. Обвожу.',
  },
} satisfies Hot;

/** Somebody who says the same in every studio. */
export function* teleport(g: Game): Script {
  if (!g.flags.hired || !g.first('dirTeleport')) return;
  yield* lines`
    drovik: Вы же были в коридоре. Как вы оказались тут раньше нас?
    director: Продюсирую.
  `(g);
}

/** While the detective stands behind something high, his partner waits before it, where he can be seen. */
export function waitInFront(g: Game, { x, y }: Spot, isBehind: boolean): void {
  const plimb = g.actor('plimb');
  if (plimb.scripted === isBehind) return;
  plimb.scripted = isBehind;
  if (isBehind) g.walkTo('plimb', x, y);
}
