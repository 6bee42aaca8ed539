/*
 * Puts the case together as one `Case` record: rooms, talks, items, pictures and sounds come from
 * their own modules, and the hooks here start a new game and dress the company. The musical number
 * has two halves, the painter `show` and the recording `score`, both entered under the key
 * `olvaris`. The flag `elected` changes the partner in two places, in what is said of him and in
 * how he is dressed.
 */
import { C } from '../kit/paint/palette.ts';
import type { Case } from '../kit/records.ts';
import { assemble, rejoin } from '../kit/stage/company.ts';
import { partner } from '../kit/stage/deeds.ts';
import { credits } from './credits.ts';
import { generic } from './generic.ts';
import { items } from './items.ts';
import { show } from './number/show.ts';
import { score } from './number/song.ts';
import { lawnRoom } from './rooms/lawn.ts';
import { officeRoom, opening } from './rooms/office.ts';
import { ovalRoom } from './rooms/oval.ts';
import { practiceRoom } from './rooms/practice.ts';
import { shopRoom } from './rooms/shop.ts';
import { streetRoom } from './rooms/street.ts';
import { warRoom } from './rooms/warroom.ts';
import { talks } from './talks.ts';
import { sergeant } from './tapes.ts';
import { THEMES } from './theme.ts';
import { closeups } from './view/closeups.ts';
import { icons } from './view/icons.ts';
import { costumes } from './view/people.ts';
import { title } from './view/title.ts';

/**
 * The partner is not in this list; he has an entry of his own under `ACTORS`.
 */
const cast = {
  nibbet: 'Ниббет',
  wembric: 'Вембрик',
  harnic: 'Агент Харник',
  gavelton: 'Гэвелтон',
  pabbet: 'Пабет',
  pres: 'Президент',
  zenock: 'Зенок',
  oddrick: 'Оддрик',
  vottle: 'Воттл',
  quenna: 'Квенна',
  voter1: 'Избиратель',
  voter2: 'Избиратель',
  voter3: 'Избиратель',
} as const;

/** Case 104: a president with strings, a candidate of marble, and a room that does not exist, in song. */
export const oathbreak: Case = {
  ROOMS: {
    office: officeRoom,
    street: streetRoom,
    vottle: shopRoom,
    quenna: practiceRoom,
    lawn: lawnRoom,
    oval: ovalRoom,
    warroom: warRoom,
  },
  TALK: talks,
  ITEMS: items,
  ACTORS: {
    plimb: {
      ...partner,
      // Stands after the spread of `partner` and so replaces any `look` from there. It is a
      // function, so the flag is read at the time of looking and not when the case is loaded.
      look: ({ flags }) =>
        flags.elected
          ? [
              'Президент Плимб. Лента ему велика. Он говорит, на вырост.',
              'Самый честный президент в истории. История к такому не готова.',
            ]
          : ['Плимб. Обещает только то, что уже сделал. Политиком не станет.', 'Одно ухо за, другое тоже.'],
      talkTo: (g) => g.talkTo('plimb'),
    },
  },
  GENERIC: generic,
  COSTUMES: costumes,
  ICONS: icons,
  CLOSEUPS: { ...closeups, olvaris: show },
  COLORS: {
    slogan: C.red[4],
    computer: C.slime[4],
    closet: C.green[4],
    pres: C.sand[4],
    phone: C.red[4],
    voter1: C.sky[4],
    voter2: C.rose[4],
    voter3: C.pistachio[4],
  },
  THEMES,
  SONGS: { olvaris: score },
  SOUNDS: { explosion: 'blast', gulp: 'gulp' },
  TITLE: title,
  SAVE_KEY: 'orvane_caseworks104_saves',
  CREDITS: credits,
  CREDITS_MUSIC: 'credits',
  newGame(g) {
    // The cast has to be there first, since the next line changes one of its actors.
    assemble(g, cast);
    g.actor('gavelton').speed = 50;
    g.give('bug');
    g.setRoom('office', { x: 170, y: 166, dir: 's' });
    // The opening is started last, with the bug already given and the office set as the room.
    g.run(opening(g), { name: 'opening' });
  },
  dress(g) {
    // The look is worked out from the saved flag each time, so it needs no state of its own.
    rejoin(g, { act: '', keepAct: false, v: g.flags.elected ? 'pres' : '' });
    sergeant.listen(g);
  },
};
