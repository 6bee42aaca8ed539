import { C } from '../kit/paint/palette.ts';
import type { Case } from '../kit/records.ts';
import { assemble, rejoin } from '../kit/stage/company.ts';
import { partner } from '../kit/stage/deeds.ts';
import { sergeant } from './bug.ts';
import { board } from './chase.ts';
import { credits } from './credits.ts';
import { generic } from './generic.ts';
import { items } from './items.ts';
import { backroomRoom } from './rooms/backroom.ts';
import { casinoRoom } from './rooms/casino.ts';
import { factoryRoom } from './rooms/factory.ts';
import { officeRoom, opening } from './rooms/office.ts';
import { playlandRoom } from './rooms/playland.ts';
import { practiceRoom } from './rooms/practice.ts';
import { shopRoom } from './rooms/shop.ts';
import { streetRoom } from './rooms/street.ts';
import { talks } from './talks.ts';
import { THEMES } from './theme.ts';
import { littleBoss } from './view/boss.ts';
import { icons } from './view/icons.ts';
import { monitorsCloseup } from './view/monitors.ts';
import { costumes, portraits } from './view/people.ts';
import { title } from './view/title.ts';

const cast = {
  nibbet: 'Ниббет',
  vottle: 'Воттл',
  quenna: 'Квенна',
  wembric: 'Вембрик',
  cuddly: 'Кадли',
  guard: 'Гард',
  lovey: 'Лави',
  pabbet: 'Пабет',
  borrel: 'Дон Боррель',
  hbear: 'Бракованный мишка',
  dorrin: 'Доррин',
  banda: 'Банда',
} as const;

/** Case 103: a casino of toys, three jobs for the family, and a boss who has never asked for what he wants. */
export const fumblecrate: Case = {
  ROOMS: {
    office: officeRoom,
    street: streetRoom,
    vottle: shopRoom,
    quenna: practiceRoom,
    playland: playlandRoom,
    casino: casinoRoom,
    backroom: backroomRoom,
    factory: factoryRoom,
  },
  TALK: talks,
  ITEMS: items,
  ACTORS: {
    plimb: {
      ...partner,
      look: [
        'Плимб. Хочет в мафию, потому что там обнимают.',
        'Он единственный в городе, на кого мишки смотрят с опаской.',
        'Уши торчком. Значит, или опасность, или обед.',
      ],
      talkTo: (g) => g.talkTo('plimb'),
    },
  },
  GENERIC: generic,
  COSTUMES: { ...costumes, littleBoss, board },
  ICONS: { ...portraits, ...icons },
  CLOSEUPS: { monitors: monitorsCloseup },
  COLORS: {
    banda: C.orange[3],
    hbear: C.slime[4],
    mob: C.sky[4],
    slotvoice: C.slime[4],
    vbox: C.slime[4],
    townbears: C.slime[4],
    bears: C.red[4],
    shopbear: C.red[4],
    prizebear: C.red[4],
    tvbear: C.pink[4],
    ads: C.red[4],
    cam: C.blue[4],
    portrait: C.gold[3],
    hole: C.yellow[4],
    mouth: C.fur[4],
    pit: C.sky[4],
    dark: C.grey[4],
    closet: C.green[4],
    safe: C.green[4],
    irondoor: C.red[4],
    hopper: C.orange[4],
    crate: C.red[4],
    hotline: C.pink[4],
  },
  THEMES,
  TITLE: title,
  SAVE_KEY: 'orvane_caseworks103_saves',
  CREDITS: credits,
  CREDITS_MUSIC: 'credits',
  newGame(g) {
    assemble(g, cast);
    g.setRoom('office', { x: 170, y: 166, dir: 's' });
    g.run(opening(g), { name: 'opening' });
  },
  dress(g) {
    rejoin(g, { act: '', keepAct: false });
    sergeant.listen(g);
  },
};
