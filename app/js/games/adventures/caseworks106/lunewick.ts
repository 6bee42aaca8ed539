/*
 * Puts the whole case together: rooms, talks, items, looks and sounds go into one record, and
 * newGame starts it. dress derives the look and gait of the pair from the flags and the room
 * instead of storing them, so it can run again after any change of room. The sanctum is the
 * exception, where part of the state is left to the fight.
 */
import { C } from '../kit/paint/palette.ts';
import type { Case } from '../kit/records.ts';
import { assemble, rejoin } from '../kit/stage/company.ts';
import { partner } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { credits } from './credits.ts';
import { EARTH, greenmered, husk } from './facts.ts';
import { fighting } from './fight.ts';
import { generic } from './generic.ts';
import { items } from './items.ts';
import { blisterRoom } from './rooms/blister.ts';
import { giftRoom } from './rooms/gift.ts';
import { moonRoom } from './rooms/moon.ts';
import { officeRoom, opening } from './rooms/office.ts';
import { practiceRoom } from './rooms/quenna.ts';
import { sanctumRoom } from './rooms/sanctum.ts';
import { streetRoom } from './rooms/street.ts';
import { vestRoom } from './rooms/vest.ts';
import { shopRoom } from './rooms/vottle.ts';
import { talks } from './talks.ts';
import { THEMES } from './theme.ts';
import { closeups } from './view/closeups.ts';
import { icons } from './view/icons.ts';
import { costumes } from './view/people.ts';
import { title } from './view/title.ts';

const cast = {
  plimbred: 'Злость Плимба',
  plimbgreen: 'Обжорство Плимба',
  plimbblue: 'Лень Плимба',
  vottle: 'Мама Воттла',
  quenna: 'Квенна Первая',
  gavelton: 'Голова Гэвелтона',
  harnic: 'Агент Харник',
  dorrin: 'Доррин',
  roach: 'Сержант Таракан',
  oddrick: 'Гуру Оддрик',
  nibbet: 'Ниббет',
  brommet: 'Бромет',
  tessick: 'Сержант Тессик',
  vessin: 'Вессин',
} as const;

/** What follows from the flags, after the `setup` of every room. */
export function dress(g: Game): void {
  const plimb = g.actor('plimb');
  const isHusk = husk(g);
  // First letters of the parts still missing. With only redDone set this is g and b, so the empty
  // rabbit gets the variant "gb".
  const out = (['red', 'green', 'blue'] as const).filter((part) => !g.flags[`${part}Done`]).map((part) => part[0]);
  Object.assign(plimb, {
    costume: isHusk ? 'plimbgreenmere6' : 'plimb',
    v: isHusk ? out.join('') : '',
    speed: isHusk ? 54 : 70,
  });
  // Any room not listed in EARTH counts as light: both walkers get a fixed frame and a longer
  // stride. On Earth frame goes back to undefined, or the Moon's would stick.
  const isLight = !EARTH.includes(g.roomId);
  Object.assign(plimb, { frame: isLight ? 1 : undefined, stride: isLight ? 44 : 26 });
  Object.assign(g.hero, { frame: isLight ? 1 : undefined, stride: isLight ? 54 : 34 });
  for (const id of ['vottle', 'quenna']) g.actor(id).hypno = greenmered(g);
  // Needs both the flag state and an Earth room; null takes the tint off again on the Moon.
  g.fx.tint = greenmered(g) && EARTH.includes(g.roomId) ? [255, 150, 230, 0.13] : null;
  // Returns before the resets below, so the hero's scale, height, costume and the frozen flag keep
  // what they have in this room. During the fight the partner is not called back either.
  if (g.roomId === 'sanctum') {
    if (!fighting(g)) rejoin(g);
    return;
  }
  g.flags.frozen = false;
  // Undoes whatever the sanctum may have left on the hero once he is in another room.
  Object.assign(g.hero, { scale: null, upside: false, z: 0, costume: 'drovik' });
  rejoin(g, { scale: null });
}

/** Case 106: a guru calms the Earth from the Moon, and a white rabbit turns out to be three others. */
export const lunewick: Case = {
  ROOMS: {
    office: officeRoom,
    street: streetRoom,
    vottle: shopRoom,
    quenna: practiceRoom,
    moon: moonRoom,
    shop: giftRoom,
    blister: blisterRoom,
    vest: vestRoom,
    sanctum: sanctumRoom,
  },
  TALK: talks,
  ITEMS: items,
  ACTORS: {
    plimb: {
      ...partner,
      look: (g) =>
        husk(g)
          ? [
              'Напарник. Глаза закрыты, улыбка ровная. Вокруг головы летают цветные точки: те, кого не хватает.',
              'Белый и пустой, как лист для жалоб.',
            ]
          : ['Плимб. Белый. Если присмотреться, в этом белом всё намешано.', 'Ухо вверх, ухо вниз. Настроение вверх.'],
      // Spread from partner above and then overridden; the ordinary case still goes to partner's
      // own use, with the game as both `this` and argument.
      use: (g) => (husk(g) ? 'plimb: Ты меня толкнул. Хорошо.' : partner.use.call(g, g)),
      talkTo: (g) => g.talkTo('plimb'),
      items: items.plimb?.on ?? {},
    },
  },
  GENERIC: generic,
  COSTUMES: costumes,
  ICONS: icons,
  CLOSEUPS: closeups,
  COLORS: {
    guide: C.lilac[4],
    internet: C.slime[4],
    anchor: C.teal[4],
    closet: C.green[4],
    plimbred: C.red[4],
    plimbgreen: C.slime[4],
    plimbblue: C.sky[4],
    plimbvox: C.white,
    nibbethole: C.rat[4],
    tessick: C.slime[4],
    brommet: C.sand[4],
    vessin: C.oak[4],
  },
  THEMES,
  SOUNDS: { gulp: 'gulp' },
  TITLE: title,
  SAVE_KEY: 'orvane_caseworks106_saves',
  CREDITS: credits,
  CREDITS_MUSIC: 'credits',
  newGame(g) {
    // The cast is assembled before the room is set, since dress and the room's setup look actors
    // up by id.
    assemble(g, cast);
    g.setRoom('office', { x: 170, y: 166, dir: 's' });
    g.run(opening(g), { name: 'opening' });
  },
  dress,
};
