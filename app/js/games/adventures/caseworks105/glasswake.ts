/*
 * Puts the whole case together into the one record that the kit plays: rooms, talks, things,
 * looks, colours and music come from their own modules and are joined here. Each room is wrapped
 * on the way in, so the goggles are added in one place. A new game builds the cast, sets the first
 * flags, enters the office and starts the opening; dress then keeps partner, Internet and hero in
 * line with the current room and world.
 */
import { C } from '../kit/paint/palette.ts';
import type { Case, Room } from '../kit/records.ts';
import { assemble, rejoin } from '../kit/stage/company.ts';
import { partner } from '../kit/stage/deeds.ts';
import { credits } from './credits.ts';
import { generic } from './generic.ts';
import { withGoggles } from './goggles.ts';
import { items } from './items.ts';
import { UNPAINTED } from './paints.ts';
import { barRoom } from './rooms/bar.ts';
import { office2Room } from './rooms/net-office.ts';
import { practice2Room } from './rooms/net-practice.ts';
import { roofRoom } from './rooms/net-roof.ts';
import { shop2Room } from './rooms/net-shop.ts';
import { street2Room } from './rooms/net-street.ts';
import { officeRoom, opening } from './rooms/office.ts';
import { practiceRoom } from './rooms/practice.ts';
import { shopRoom } from './rooms/shop.ts';
import { siteRoom } from './rooms/site.ts';
import { streetRoom } from './rooms/street.ts';
import { talks } from './talks.ts';
import { THEMES } from './theme.ts';
import { closeups } from './view/closeups.ts';
import { icons } from './view/icons.ts';
import { costumes } from './view/people.ts';
import { title } from './view/title.ts';
import { applyBody } from './world.ts';

/**
 * The keys are the ids by which scripts ask for an actor, and newGame passes this list to
 * assemble; the values are the names shown.
 */
const cast = {
  nibbet: 'Ниббет',
  vottle: 'Воттл',
  quenna: 'Квенна',
  internet: 'Интернет',
  tessick: 'Тессик',
  brommet: 'Бромет',
  vessin: 'Вессин',
  elf: 'Эльф',
  slime: 'Слизень',
  auntie: 'Тётушка',
  wizard: 'Оддрик Великий',
  harnic: 'Агент Харник',
  borrel: 'Дон Боррель',
  fairy: 'Феечка',
} as const;

/**
 * The keys are the room ids that setRoom and the goggles work with. A room added here gets the
 * button too, which decides for itself whether to show.
 */
const rooms: Readonly<Record<string, Room>> = {
  office: officeRoom,
  street: streetRoom,
  vottle: shopRoom,
  quenna: practiceRoom,
  skewbar: barRoom,
  office2: office2Room,
  street2: street2Room,
  vottle2: shop2Room,
  quenna2: practice2Room,
  roof2: roofRoom,
  site: siteRoom,
};

/** Case 105: a street that stands there twice, and somebody who is everywhere and never at home. */
export const glasswake: Case = {
  ROOMS: Object.fromEntries(Object.entries(rooms).map(([id, room]) => [id, withGoggles(room)])),
  TALK: talks,
  ITEMS: items,
  ACTORS: {
    plimb: {
      ...partner,
      look: ({ flags }) =>
        flags.vr
          ? ['Плимб в сети. Не изменился. Некуда было улучшать.', 'Вокруг него всплывает «Нравится». Много раз.']
          : ['Плимб. Версия первая, единственная.', 'Одно ухо принимает, другое передаёт.'],
      talkTo: (g) => g.talkTo('plimb'),
    },
    internet: {
      name: 'Интернет',
      // The spot to walk to is where the hero stands already, since one can't walk up to somebody
      // who floats above.
      walk: (g) => [g.hero.x, g.hero.y],
      look: ({ flags }) =>
        flags.infected
          ? 'Парит в шарфе. Капает на мостовую ссылками.'
          : 'Парит посреди всего. Ему кажется, что он занимает мало места.',
      use: 'Не достать. Он машет сверху. Пришлось помахать.',
      talkTo: (g) => g.talkTo('internet'),
      items: { '*': 'internet: Покажите поближе! У меня дома! Приезжайте!' },
    },
  },
  GENERIC: generic,
  COSTUMES: costumes,
  ICONS: icons,
  CLOSEUPS: closeups,
  COLORS: {
    internet: C.slime[4],
    sneeze: C.slime[4],
    narr: C.lamp,
    blog: C.rose[4],
    firewall: C.orange[4],
    closet: C.green[4],
    clip: C.grey[4],
    support: C.neonB[4],
    phone5: C.slime[4],
    clock5: C.lilac[4],
    biv: C.maroon[4],
    elf: C.gold[4],
    auntie: C.orchid[4],
    slime: C.slime[3],
    wizard: C.sky[4],
    fairy: C.pink[4],
  },
  THEMES,
  TITLE: title,
  SAVE_KEY: 'orvane_caseworks105_saves',
  CREDITS: credits,
  CREDITS_MUSIC: 'credits',
  // The order counts: the cast must exist before costumes are set on it, and the flags and the
  // room must be ready before the opening runs.
  newGame(g) {
    assemble(g, cast);
    // The costume name is made from the id, so tessick wears coptessick.
    for (const id of ['tessick', 'brommet', 'vessin']) g.actor(id).costume = `cop${id}`;
    g.actor('wizard').costume = 'netwiz';
    g.give('roach');
    Object.assign(g.flags, { car: UNPAINTED, bugOn: '' });
    g.setRoom('office', { x: 170, y: 166, dir: 's' });
    g.run(opening(g), { name: 'opening' });
  },
  dress(g) {
    rejoin(g);
    // Outside the site the Internet is only a passing guest: he is sent away and loses any scale a
    // scene gave him. Whoever wants him in a room has to place him after this.
    if (g.roomId !== 'site') {
      g.place('internet', 'nowhere');
      g.actor('internet').scale = null;
    }
    // A scene may have hidden the hero. He is shown again before the body of the current world is
    // applied to him.
    g.hero.visible = true;
    applyBody(g);
  },
};
