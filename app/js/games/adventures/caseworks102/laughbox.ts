/*
 * Gathers the rooms, talks, items, pictures and sounds of the case into the one record that the
 * stage plays from. A new game builds the cast first, sets the two partners in the office and then
 * starts the opening scene. What can be worked out from the flags, such as the colour of the
 * hero's words, is set again in dress and not kept as state of its own.
 */
import { drovikCostume } from '../kit/cast/drovik.ts';
import { flat } from '../kit/cast/figure.ts';
import { C } from '../kit/paint/palette.ts';
import type { Case, Costume } from '../kit/records.ts';
import { assemble, rejoin } from '../kit/stage/company.ts';
import { partner } from '../kit/stage/deeds.ts';
import { manhole } from './chase.ts';
import { credits } from './credits.ts';
import { generic } from './generic.ts';
import { items } from './items.ts';
import { cookingRoom } from './rooms/cooking.ts';
import { corridorRoom } from './rooms/corridor.ts';
import { idolRoom } from './rooms/idol.ts';
import { officeRoom, opening } from './rooms/office.ts';
import { practiceRoom } from './rooms/practice.ts';
import { quizRoom } from './rooms/quiz.ts';
import { shopRoom, thieves } from './rooms/shop.ts';
import { sitcomRoom } from './rooms/sitcom.ts';
import { streetRoom } from './rooms/street.ts';
import { talkshowRoom } from './rooms/talkshow.ts';
import { sounds } from './sounds.ts';
import { director, postDirector } from './stage.ts';
import { talks } from './talks.ts';
import { themes } from './themes.ts';
import { dark } from './view/dark.ts';
import { icons, polaroid } from './view/icons.ts';
import { press, snapshot } from './view/prints.ts';
import { tv2 } from './view/telly.ts';
import { title } from './view/title.ts';

/**
 * Ids and the names shown for them. The rats of the shop are not here: newGame adds them one by
 * one under a shared name.
 */
const cast = {
  vottle: 'Воттл',
  quenna: 'Квенна',
  nibbet: 'Ниббет',
  ratcar: 'Крысы на машине',
  director: 'Режиссёр',
  mulva: 'Мульва',
  tamsel: 'Тамзел',
  oddrick: 'Оддрик',
  tavra: 'Тавра',
  bear: 'Плюшевый медведь',
} as const;

/** With mint foam round the mouth, when art demands it. */
const drovik: Costume = {
  ...drovikCostume,
  draw(pen, pose, art) {
    drovikCostume.draw(pen, pose, art);
    // The foam needs both the foam variant and a visible face, so nothing is added when he is seen
    // from behind.
    if (pose.v !== 'foam' || pose.dir === 'n') return;
    // The mouth moves 10 to the side in profile. Facing west, the main blob sits at -10 and its
    // neighbours at -14 and -6.
    const x = pose.dir === 'e' ? 10 : pose.dir === 'w' ? -10 : 0;
    const blobs = pen
      .ell(x, -41, 5, 3)
      .or(pen.ell(x - 4, -40, 3, 3), pen.ell(x + 4, -39, 3, 3.4), pen.ell(x, -36, 3, 3));
    pen.part(blobs, C.mint, { ...flat(4), sh: 1 });
  },
};

/** Case 102: two exercises, a cow, a sauce, a song, a defeat, and a bear who does not blink. */
export const laughbox: Case = {
  ROOMS: {
    office: officeRoom,
    street: streetRoom,
    vottle: shopRoom,
    quenna: practiceRoom,
    warp: corridorRoom,
    sitcom: sitcomRoom,
    cooking: cookingRoom,
    idol: idolRoom,
    quiz: quizRoom,
    tavra: talkshowRoom,
  },
  TALK: talks,
  ITEMS: items,
  ACTORS: {
    plimb: {
      ...partner,
      look: [
        'Плимб. Готов к славе. Готов ко всему, в этом и беда.',
        'Репетирует автограф. На моём рукаве.',
        'Если его выключить из розетки, он не выключится. Проверено морально.',
      ],
      // Written after the spread of partner, so this conversation and the looks above replace
      // whatever the shared record holds under those keys.
      talkTo: (g) => g.talkTo('plimb'),
    },
    director,
  },
  GENERIC: generic,
  COSTUMES: { drovik, manhole },
  ICONS: {
    ...icons,
    ...Object.fromEntries(
      ['blue', 'red', 'green', 'yellow', 'purple'].map((colour) => [`polaroid${colour}`, polaroid(colour)]),
    ),
  },
  CLOSEUPS: { tv2, press, snapshot, dark },
  COLORS: {
    director: C.green[4],
    tamsel: C.lilac[4],
    mulva: C.pink[4],
    tavra: C.orchid[4],
    bear: C.oak[4],
    rat1: C.rat[4],
    rat2: C.rat[4],
    rat3: C.rat[4],
    fan: C.rose[4],
    pit: C.slime[4],
    lump: C.slime[4],
    answerer: C.rose[4],
  },
  THEMES: themes,
  SOUNDS: sounds,
  TITLE: title,
  SAVE_KEY: 'orvane_caseworks102_saves',
  CREDITS: credits,
  CREDITS_MUSIC: 'credits',
  newGame(g) {
    assemble(g, cast);
    // No room of this case has the id nowhere, so the thieves exist from the start without
    // standing on any stage.
    for (const id of thieves) g.addActor(id, { name: 'Крыса', room: 'nowhere', costume: 'nibbet' });
    g.setRoom('office', { x: 160, y: 170, dir: 's' });
    g.place('plimb', 'office', 192, 148, 'n');
    // Comes last, because the scene starts from the office with the cast assembled and both
    // partners in place.
    g.run(opening(g), { name: 'opening' });
  },
  dress(g) {
    postDirector(g);
    // Yellow while he has the high voice won in the kitchen, orange otherwise. The flag is the
    // source, so repeating this changes nothing.
    g.hero.color = g.flags.high ? C.yellow[4] : C.orange[4];
    // The company is not gathered in Tavra's studio; every other room does it.
    if (g.roomId !== 'tavra') rejoin(g);
  },
};
