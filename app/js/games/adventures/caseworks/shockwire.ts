/*
 * Bundles one adventure case into a single record: rooms, talks, items, colours, credits and the
 * hooks the game kit calls. newGame sets the stage by assembling the cast, placing people, moving
 * to the office and starting the opening script. dress then derives from the story flags and the
 * current room whether the partner follows, whether the hero counts as hypnotised and which tint
 * covers the screen. away depends on that work, since it picks its remarks by the hypno value
 * dress writes on the hero.
 */
import { C } from '../kit/paint/palette.ts';
import type { Case } from '../kit/records.ts';
import { assemble, rejoin } from '../kit/stage/company.ts';
import { partner } from '../kit/stage/deeds.ts';
import { credits } from './credits.ts';
import { generic } from './generic.ts';
import { items } from './items.ts';
import { dreamRoom } from './rooms/dream.ts';
import { dreamTestRoom } from './rooms/dreamtest.ts';
import { gateRoom } from './rooms/gate.ts';
import { officeRoom, opening } from './rooms/office.ts';
import { practiceRoom } from './rooms/practice.ts';
import { shopRoom } from './rooms/shop.ts';
import { streetRoom } from './rooms/street.ts';
import { studioRoom } from './rooms/studio.ts';
import { talks } from './talks.ts';
import { entranced, lonely, remarks } from './trance.ts';
import { blotCloseup } from './view/blots.ts';
import { title } from './view/title.ts';

/**
 * These ids are also the speaker prefixes in dialogue, as in "nibbet: …". vottle and quenna name
 * rooms as well as people, so place('zenock', 'vottle', 120, 176, 's') stands Zenock in the shop.
 */
const cast = {
  vottle: 'Воттл',
  quenna: 'Квенна',
  nibbet: 'Ниббет',
  ofrey: 'Офри',
  zenock: 'Зенок',
  tollup: 'Толлап',
  flinder: 'Флиндер',
  van: 'Фургон без окон',
  monkey: 'Обезьяна с тарелками',
  head: 'Голова Плимба',
  bplimb: 'Плимб с чужой головой',
  bcheese: 'Сыр Флиндер',
  bulb: 'Лампочка',
} as const;

/** Case 101: a presenter on tape, three former children, and a rat on the telephone. */
export const shockwire: Case = {
  ROOMS: {
    office: entranced(officeRoom, 'phone'),
    street: entranced(streetRoom, 'car'),
    vottle: entranced(shopRoom, 'toilet', 'tapes', 'bargains', 'cheese'),
    quenna: entranced(practiceRoom),
    homegate: entranced(gateRoom),
    studio: studioRoom,
    dream: dreamRoom,
    dreamtest: dreamTestRoom,
  },
  TALK: talks,
  ITEMS: items,
  ACTORS: {
    plimb: {
      ...partner,
      look: [
        'Плимб. Напарник. Уши длинные, мысли короткие, сердце на месте.',
        'Он заметил, что я смотрю. Теперь он счастлив до вечера.',
        'Если его почесать, он раскрывает дела. Не те, но раскрывает.',
      ],
      talkTo: (g) => g.talkTo('plimb'),
    },
  },
  GENERIC: generic,
  CLOSEUPS: { blot: blotCloseup },
  COLORS: {
    bird: C.sky[4],
    driver: C.sand[4],
    anchor: C.rose[4],
    clock: C.grey[4],
    closet: C.rose[4],
    chair: C.rose[3],
    tvb: C.yellow[4],
    bulb: C.yellow[4],
    bcheese: C.cheese[4],
    bplimb: C.yellow[4],
    head: C.white,
    monkey: C.red[4],
  },
  TITLE: title,
  SAVE_KEY: 'orvane_caseworks_saves',
  CREDITS: credits,
  CREDITS_MUSIC: 'credits',
  away: ({ flags, hero }) => (flags.plimbAway ? { who: 'plimb', said: hero.hypno ? remarks : lonely } : null),
  newGame(g) {
    // The cast goes in first because the lines below look actors up and place them by its ids.
    assemble(g, cast);
    Object.assign(g.actor('bcheese'), { costume: 'flindercheese' });
    g.place('ofrey', 'street', 364, 147, 'n');
    g.place('zenock', 'vottle', 120, 176, 's');
    g.place('tollup', 'quenna', 204, 162, 's');
    g.setRoom('office', { x: 200, y: 166, dir: 's' });
    g.run(opening(g), { name: 'opening' });
  },
  dress(g) {
    // The partner rejoins only when he is neither away nor in the toilet; the dream is the one
    // room he is kept out of, so he still comes along to dreamtest.
    const isWithUs = !g.flags.plimbAway && !g.flags.plimbInToilet && g.roomId !== 'dream';
    if (isWithUs) rejoin(g);
    if (g.flags.plimbAway) g.actor('plimb').follow = null;
    const isBewitched = Boolean(g.flags.drovikHypno) && g.roomId !== 'dream';
    g.hero.hypno = isBewitched;
    // Hypnosis outranks the room: with drovikHypno set, homegate gets the 0.16 tint and not its
    // own 0.08 one. The final null wipes a tint left by the previous room.
    g.fx.tint = isBewitched ? [214, 60, 220, 0.16] : g.roomId === 'homegate' ? [90, 40, 150, 0.08] : null;
  },
};
