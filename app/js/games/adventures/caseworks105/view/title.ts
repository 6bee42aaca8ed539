/*
 * Paints the title screen and tells which menu row a point falls on. Drawing, hit test and spot
 * share the geometry in menu and speak in indices into TITLE_ITEMS, so a change of order changes
 * what each index means to the caller.
 */
import { font } from '../../kit/paint/font.ts';
import { bigText } from '../../kit/paint/lettering.ts';
import { C } from '../../kit/paint/palette.ts';
import type { Title } from '../../kit/records.ts';
import { heroes, netSun, synth } from './net.ts';

export const TITLE_ITEMS = ['Новая игра', 'Продолжить', 'Загрузить', 'Настройки', 'Выход'] as const;
const menu = { x: 30, y: 86, h: 14 } as const;

/** The net by evening, and who lives there. */
export const title: Title = {
  draw(frame, time, hovered, enabled, art) {
    synth(frame, time, 124, 1);
    netSun(frame, 236, 124, 46);
    // Speaks for two seconds out of eight, and the mouth then flips eight times a second: shut at
    // time 2.0, open at 2.2.
    const isTalking = Math.floor(time * 0.5) % 4 === 1 && Math.floor(time * 8) % 2 === 1;
    art.spr(frame, 'internet', { dir: 's', talk: isTalking, anim: Math.floor(time * 6) % 8 }, 1.3, 236, 96);
    heroes(frame, art, time, 262, 206, 196, 1.4);
    bigText(frame, 'CASEWORKS', 108, 10, 3, C.orange[3], C.yellow[4], 2);
    bigText(frame, 'GLASSWAKE', 100, 40, 2, C.pink[3], C.pink[4], 1);
    font.drawCentered(frame, 'ЭПИЗОД 105', 100, 62, C.sky[4]);
    for (const [i, text] of TITLE_ITEMS.entries()) {
      const isHovered = enabled[i] && i === hovered;
      const colour = enabled[i] ? (isHovered ? C.yellow[4] : C.grey[5]) : C.grey[2];
      font.draw(frame, `${isHovered ? '» ' : '  '}${text}`, menu.x, menu.y + menu.h * i, colour);
    }
    font.draw(frame, 'Интернет заболел. Несите варенье.', 4, 190, C.grey[4]);
  },
  hit(x, y) {
    // The 2 starts a row just above its letters: y from 84 up to 98 is row 0. Disabled rows are
    // reported too; -1 means no row.
    const item = Math.floor((y - menu.y + 2) / menu.h);
    return x >= menu.x - 8 && x < menu.x + 110 && item >= 0 && item < TITLE_ITEMS.length ? item : -1;
  },
  spot: (item) => [menu.x + 2, menu.y + menu.h * item + 5],
};
