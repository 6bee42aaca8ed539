/*
 * Stages a short scene in a room: one person walks in with a melon, and two talk about it. The
 * lines of `speech` set the clock, and moods and cuts are timed by hand to them, so moving a line
 * means moving those too.
 */
import { carry } from '../acting/reactions.ts';
import { before, follow, twoShot } from '../cameras.ts';
import { dialogue, voice } from '../speech.ts';
import { between, stagedFilm } from '../staged.ts';
import { put } from '../things/build.ts';
import { sofa, table } from '../things/furniture.ts';
import { food } from '../things/household.ts';
import { room, roomLight } from '../things/room.ts';

const speech = dialogue({ lev: voice('youth'), olya: voice('woman') }, [
  [2.6, 'lev', 'Приве́т! Я принёс тебе́ арбу́з.', { en: 'Hi! I have brought you a melon.' }],
  [5.4, 'olya', 'В январе́? Ты с ума́ сошёл.', { en: 'In January? You are out of your mind.' }],
  [8.2, 'lev', 'Он то́же так ду́мает.', { en: 'So it thinks, too.' }],
]);
/**
 * Both the walls and the light are made from this, so that they agree on where the window is.
 */
const home = { windows: [{ wall: 'back', at: 1.6 }], door: { wall: 'left', at: -0.6 }, curtains: 0xc86a50 } as const;

/**
 * Cuts come just before a line: 2.5, 5.3 and 8 for lines at 2.6, 5.4 and 8.2. The first shot
 * follows a point that moves one unit a second and reaches −0.5 at 2.4, just as Lev does by his
 * marks.
 */
export const film = stagedFilm({
  duration: 12,
  speech,
  cast: {
    lev: {
      look: { skin: 0xe8b898, hair: ['short', 0x5a3a1e], top: { colour: 0x3a6ab0 }, legs: { colour: 0x333c55 } },
      marks: [
        [0, -2.9, 0.6],
        [2.4, -0.5, 0.3, 0.95],
      ],
      moods: [
        [0, 'happy'],
        [5.6, 'shy'],
      ],
      doing: [[-1, 13, carry(0.34)]],
    },
    olya: {
      look: {
        size: 'woman',
        skin: 0xf0c8a8,
        hair: ['bob', 0x8a3a1e],
        top: { colour: 0xd8a03a },
        legs: { colour: 0x2a2a3a },
      },
      marks: [[0, 0.8, 0.3, -0.95]],
      moods: [
        [0, 'calm'],
        [2.6, 'happy'],
        [5.2, 'surprised'],
        [9.4, 'laughing'],
      ],
    },
  },
  sets: {
    home: (b) => {
      room(b, home);
      put(b, [-0.9, -2], () => sofa(b));
      put(b, [2, 0], () => table(b));
    },
  },
  light: (r) => roomLight(r, home),
  things: { melon: food.melon },
  // Drawn anew from Lev's pose, so the melon goes where his hands go.
  props: ({ people: { lev } }, { draw }) => draw('melon', between(lev!.m, 0.13)),
  shots: [
    [0, ({ t }) => follow((at) => [Math.max(-2.9, -2.9 + at), 1.5, 0.5], t, { from: 0, eye: [0.4, 0, 3] })],
    [2.5, ({ people }) => twoShot(people.lev!.head, people.olya!.head)],
    [5.3, ({ people: { olya } }) => before(olya!.head, olya!.yaw)],
    [8, ({ people }) => twoShot(people.lev!.head, people.olya!.head, { air: 0.9 })],
  ],
});
