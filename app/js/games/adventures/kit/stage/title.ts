import type { Art } from '../art.ts';
import type { Buf } from '../paint/buffer.ts';
import { font } from '../paint/font.ts';
import { bigText } from '../paint/lettering.ts';
import { C } from '../paint/palette.ts';
import type { Title } from '../records.ts';

const entries = ['Новая игра', 'Продолжить', 'Загрузить', 'Настройки', 'Выход'] as const;
const menu = { x: 232, y: 112, w: 88, h: 13 };

interface TitleOptions {
  /** The name of the case, in large letters under that of the series. */
  name: string;
  /** A line below it. */
  motto?: string;
  /** All that lies behind the letters. */
  paint(frame: Buf, time: number, art: Art): void;
}

/** The first picture of a case: series, name, and five entries at the right. */
export const titleScreen = ({ name, motto, paint }: TitleOptions): Title => ({
  draw(frame, time, hovered, enabled, art) {
    paint(frame, time, art);
    bigText(frame, 'CASEWORKS', 160, 10, 3, C.orange[3], C.yellow[4], 2);
    bigText(frame, name, 160, 40, 2, C.red[3], C.orange[4], 1);
    if (motto) font.drawCentered(frame, motto, 160, 62, C.grey[5]);
    for (const [at, text] of entries.entries()) {
      const colour = enabled[at] ? (at === hovered ? C.yellow[4] : C.grey[5]) : C.grey[2];
      font.draw(frame, text, menu.x, menu.y + at * menu.h, colour);
    }
  },
  hit(x, y) {
    const entry = Math.floor((y - menu.y + 3) / menu.h);
    return x >= menu.x - 6 && entry >= 0 && entry < entries.length ? entry : -1;
  },
  spot: (entry) => [menu.x - 5, menu.y + entry * menu.h + 4],
});
