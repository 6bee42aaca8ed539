import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** The partner is white. White is all colours at once, and a crystal can tell them apart. */
export type Part = 'red' | 'green' | 'blue';
export const PARTS: readonly Part[] = ['red', 'green', 'blue'];

/** Nobody home, and no act left from the last visit. */
export function park(g: Game, id: string): void {
  g.place(id, 'nowhere');
  Object.assign(g.actor(id), { act: '', keepAct: false, upside: false, scale: null, z: 0 });
}

const home: Readonly<Record<Part, (g: Game) => Script>> = {
  red: lines`
    plimb: Ой. Я рассердился. На комара. Прошлым летом. Он был неправ!
    drovik: С возвращением, злость. Без тебя он со всеми соглашался.
  `,
  green: lines`
    plimb: Дровик, я хочу есть! Я ХОЧУ ЕСТЬ! Как же хорошо хотеть!
    drovik: С возвращением, аппетит. Тебя кормить дороже, чем слушать.
  `,
  blue: lines`
    plimb: Можно мы никуда не пойдём? Хотя бы минутку? Я соскучился по минутке!
    drovik: С возвращением, лень. Мы с тобой давно знакомы.
  `,
};

/** A vice returns into him; with the last one he is whole. */
export function* partBack(g: Game, part: Part): Script {
  g.flags[`${part}Done`] = true;
  g.sfx('whoosh');
  g.fx.flash = 0.4;
  g.ep.dress?.(g);
  yield* home[part](g);
  if (!PARTS.every((one) => g.flags[`${one}Done`])) return;
  g.flags.plimbWhole = true;
  g.sfx('chime');
  g.fx.flash = 0.8;
  g.ep.dress?.(g);
  yield* lines`
    plimb: ДРОВИК! Я ВЕСЬ! Я злой, голодный и никуда не хочу! ПОЕХАЛИ!
    drovik: Вот это мой напарник. Собран, как чемодан: сидя сверху.
    plimb: И мне больше не хорошо! Мне ОТЛИЧНО! Это другое, там внутри щекотно!
    drovik: На Луну. К гуру. Спросим, чем ему мешал цельный кролик.
  `(g);
}
