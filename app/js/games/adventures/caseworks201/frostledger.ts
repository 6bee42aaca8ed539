/*
 * Binds the parts of the case into the one record that the stage plays. The rooms are joined with
 * the answers by answering, while talks, items, costumes, icons and themes are passed on as they
 * are. A new game assembles the company, corrects some costumes, enters the office and starts the
 * opening, in that order; dress only brings the company together again. Ids tie the parts to each
 * other: the same actor id turns up in the cast, in the colours and at the head of spoken lines.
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
import { officeRoom, opening } from './rooms/office.ts';
import { poleRoom } from './rooms/pole.ts';
import { streetRoom } from './rooms/street.ts';
import { garageRoom, grombleRoom, vottleRoom } from './rooms/town.ts';
import { pastRoom, santaRoom } from './rooms/upstairs.ts';
import { workshopRoom } from './rooms/workshop.ts';
import { talks } from './talks.ts';
import { THEMES } from './theme.ts';
import { globe21, titlecard21 } from './view/closeups.ts';
import { icons } from './view/icons.ts';
import { costumes } from './view/people.ts';
import { title } from './view/title.ts';

/**
 * The keys are the ids by which scripts and g.actor find somebody, the values are the names in
 * Russian. A key can't be changed here alone. COLORS below also has ids that are absent here, such
 * as betty or tvcook.
 */
const cast = {
  nibbet: 'Ниббет',
  vottle: 'Воттл',
  quenna: 'Квенна',
  gavelton: 'Гэвелтон',
  brommet: 'Бромет',
  gromble: 'Громбл',
  bug: 'Жук',
  santa: 'Санта',
  elf1: 'Эльф',
  elf2: 'Плачущий эльф',
  demon: 'Демон',
  gpast: 'Дух прошлого',
  gpres: 'Дух настоящего',
  gfut: 'Дух будущего',
  ynibbet: 'Маленький Ниббет',
  mary: 'Мэри',
  timmy: 'Тимми',
  robotv: 'Робот',
  machine: 'Дарило',
  fplimb: 'Старый Плимб',
  roach: 'Сержант',
  ofrey: 'Офри',
  zenock: 'Зенок',
  tollup: 'Толлап',
} as const;

/** Case 201: a toy as high as a house, four riders, three Christmases, and a saint whom nobody has asked about his knee. */
export const frostledger: Case = {
  ROOMS: answering(
    {
      office: officeRoom,
      street: streetRoom,
      vottle: vottleRoom,
      gromble: grombleRoom,
      garage: garageRoom,
      pole: poleRoom,
      workshop: workshopRoom,
      santa: santaRoom,
      past: pastRoom,
    },
    answers,
  ),
  TALK: talks,
  ITEMS: items,
  ACTORS: {
    plimb: {
      ...partner,
      // A function and not a fixed pair, so that the flag is read at each look and the description
      // follows his cold.
      look: ({ flags }) =>
        flags.sick
          ? ['Плимб. Нос красный, гордость тоже.', 'Чихает с поклоном.']
          : ['Плимб. Надел шарф на одно ухо. «Второе закаляется».', 'Верит в Санту. Санта об этом не просил.'],
      talkTo: (g) => g.talkTo('plimb'),
    },
  },
  GENERIC: generic,
  COSTUMES: costumes,
  ICONS: icons,
  CLOSEUPS: { globe21, titlecard21 },
  COLORS: {
    santa: C.red[4],
    santav: C.red[4],
    robotv: C.sky[4],
    tillv: C.mint[4],
    dorry: C.olive[4],
    machine: C.slime[4],
    record: C.gold[4],
    tvcook: C.cream[4],
    fplimb: C.grey[5],
    gromble: C.yellow[4],
    bug: C.teal[4],
    betty: C.pink[4],
    elf1: C.green[4],
    elf2: C.sky[4],
    demon: C.slime[4],
    gpast: C.sand[4],
    gpres: C.pistachio[4],
    gfut: C.lilac[4],
    ynibbet: C.rat[4],
    mary: C.rose[4],
    timmy: C.rat[3],
  },
  THEMES,
  TITLE: title,
  SAVE_KEY: 'orvane_caseworks201_saves',
  CREDITS: credits,
  CREDITS_MUSIC: 'credits',
  // assemble has to come first, since the lines after it look actors up by id and change them.
  newGame(g) {
    assemble(g, cast);
    g.actor('brommet').costume = 'copbrommet';
    // These three wear costumes of this case, named after the id with 21 added: mary becomes
    // 'mary21'. The costume table must have an entry under that name.
    for (const id of ['mary', 'timmy', 'fplimb']) g.actor(id).costume = `${id}21`;
    g.setRoom('office', { x: 170, y: 166, dir: 's' });
    // Started after setRoom, so the opening finds the office already set and the hero in place.
    g.run(opening(g), { name: 'opening' });
  },
  // Unlike newGame it neither changes the room nor starts a scene, so the story stays where it is.
  dress(g) {
    rejoin(g, { act: '', keepAct: false });
  },
};
