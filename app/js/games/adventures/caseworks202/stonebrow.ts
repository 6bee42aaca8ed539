/*
 * Gathers the rooms, talks, items, pictures and colours of the case into the one record the game
 * runs from. Starting a new game creates the cast, dresses it, sets the hero and Plimb in the
 * office and then runs the opening. The dress method puts back what a scene may have left on the
 * hero, the partner or the screen, and picks the tint from the current room.
 */
import { C } from '../kit/paint/palette.ts';
import type { Case } from '../kit/records.ts';
import { answering } from '../kit/stage/answers.ts';
import { assemble, rejoin } from '../kit/stage/company.ts';
import { partner } from '../kit/stage/deeds.ts';
import { answers } from './answers.ts';
import { credits } from './credits.ts';
import { generic } from './generic.ts';
import { items } from './items.ts';
import { grombleRoom, officeRoom, opening, quennaRoom, streetRoom, vottleRoom } from './rooms/city.ts';
import { beachRoom, cavernRoom, fountainRoom, volcanoRoom } from './rooms/island.ts';
import { triangleRoom } from './rooms/triangle.ts';
import { talks } from './talks.ts';
import { THEMES } from './theme.ts';
import { closeups } from './view/closeups.ts';
import { icons } from './view/icons.ts';
import { costumes } from './view/people.ts';
import { title } from './view/title.ts';

const cast = {
  nibbet: 'Ниббет',
  vottle: 'Воттл',
  quenna: 'Квенна',
  gromble: 'Громбл',
  billy: 'Билли',
  bernie: 'Берни',
  mort: 'Морт',
  vottle22: 'ВОТТЛ-98',
  gavelton22: 'Гэвелтон',
  quenna22: 'Квенна в отпуске',
  bnibbet22: 'Большой Ниббет',
  mary22: 'Мэри',
  ggromble22: 'Громбл-старший',
  gosha: 'Гоша',
  fishv: 'Спатула',
  volcano: 'Вулкан',
} as const;
/**
 * Only those whose costume differs from their id are listed. The keys must be ids from cast, since
 * newGame looks each one up as an actor.
 */
const dressed = {
  gromble: 'gromble22',
  billy: 'moai_billy',
  bernie: 'moai_bernie',
  mort: 'moai_mort',
  fishv: 'spatula22',
} as const;
const tints: Readonly<Record<string, readonly [number, number, number, number]>> = {
  beach: [255, 230, 180, 0.08],
  volcano: [255, 120, 60, 0.18],
  cavern: [90, 110, 140, 0.15],
  triangle: [120, 240, 255, 0.12],
};

/** Case 202: a postcard that says thank you for what nobody has done yet. */
export const stonebrow: Case = {
  ROOMS: answering(
    {
      office: officeRoom,
      street: streetRoom,
      vottle: vottleRoom,
      quenna: quennaRoom,
      gromble: grombleRoom,
      triangle: triangleRoom,
      beach: beachRoom,
      fountain: fountainRoom,
      cavern: cavernRoom,
      volcano: volcanoRoom,
    },
    answers,
  ),
  TALK: talks,
  ITEMS: items,
  ACTORS: {
    plimb: {
      ...partner,
      look: ['Плимб. Пытается сделать каменное лицо. Получается праздник.', 'Ухо показывает время. Вчерашнее.'],
      // Stands after the spread of partner, so this talkTo and the look above win over whatever
      // partner brings under those names.
      talkTo: (g) => g.talkTo('plimb'),
    },
  },
  GENERIC: generic,
  COSTUMES: costumes,
  ICONS: icons,
  CLOSEUPS: closeups,
  COLORS: {
    billy: C.stone[4],
    bernie: C.sand[4],
    mort: C.steel[4],
    volcano: C.orange[4],
    fishv: C.neonA[4],
    gromble: C.yellow[4],
    ggromble22: C.grey[5],
    vottle22: C.mint[4],
    quenna22: C.rose[4],
    bnibbet22: C.gold[4],
    mary22: C.rose[4],
    gavelton22: C.orange[4],
    postmanv: C.blue[4],
    plimbv: C.grey[5],
    drovikv: C.orange[3],
    gosha: C.lilac[4],
    mortv: C.steel[4],
    wembricv: C.green[4],
  },
  THEMES,
  TITLE: title,
  SAVE_KEY: 'orvane_caseworks202_saves',
  CREDITS: credits,
  CREDITS_MUSIC: 'credits',
  newGame(g) {
    // Must come before the costumes, which are set on actors looked up by id. The opening runs
    // last, when the room is set and both heroes are in their places.
    assemble(g, cast);
    for (const [id, costume] of Object.entries(dressed)) g.actor(id).costume = costume;
    g.setRoom('office', { x: 150, y: 164, dir: 's' });
    g.place('plimb', 'office', 118, 156, 'w');
    g.run(opening(g), { name: 'opening' });
  },
  /** Whoever was shrunk, lifted or held up is himself again. */
  dress(g) {
    // A room without an entry gets null, so walking from the beach back into the office clears the
    // beach's tint instead of keeping it.
    g.fx.tint = tints[g.roomId] ?? null;
    Object.assign(g.hero, { scale: null, z: 0 });
    rejoin(g, { act: '', keepAct: false, scale: null });
    // Lowered here so that a scene which froze the game and was left halfway does not carry the
    // flag along.
    g.flags.frozen = false;
  },
};
