/*
 * Gathers everybody the player can talk to into one table and decides what a speaker is called.
 * The cast from the kit is cut down to a description and a look, while the strangers are drawn
 * here through the kit's person function and then marked by small wrappers for a portrait,
 * darkness or a foe. Both sets are merged by id, with the strangers laid on top. speakerName goes
 * back to the kit's own records for a real name, since the merged table does not carry names, and
 * otherwise falls back on the description.
 */
import { type Person, people, person } from '../../kit/lumeway/people.ts';

/**
 * Only the description and the look are required. The optional fields are added by wrappers or by
 * hand, and are absent rather than false where they don't apply.
 */
export interface Folk {
  /** They give no names: how somebody would describe them. */
  seen: string;
  /**
   * Tied to whatever the kit's person function produces. Even the dog, the suitcase and the foes
   * carry one, because the field is required.
   */
  look: Person['look'];
  /** Large enough in the story for a portrait of their own. */
  hasSplash?: boolean;
  /** No person at all: a foe that can be spoken to, or a thing. */
  foe?: string;
  /**
   * Set by hand for the dog and the suitcase, after spreading a drawn figure. No entry here has
   * both this and foe.
   */
  thing?: string;
  /** The share of light that falls on them. */
  light?: number;
}

/**
 * Derived from the parameter of person, so the accepted bodies, colours and things follow the kit
 * without being listed again.
 */
type Drawn = Pick<Parameters<typeof person>[0], 'seen' | 'body' | 'colours' | 'things'>;
/**
 * person also wants a name and a text about the character. Strangers have neither, so blanks are
 * passed, and only the look is kept from the result. A missing things becomes an empty string
 * before the call.
 */
const folk = ({ seen, body, colours, things = '' }: Drawn): Folk => ({
  seen,
  look: person({ name: '', seen, about: '', body, colours, things }).look,
});
/**
 * Returns a copy, so it can wrap any finished entry, including one made by foe, as shade does. The
 * smaller the number, the less light: 0.16 for the two voices, 0.6 for shade.
 */
const inDark = (one: Folk, light: number): Folk => ({ ...one, light });
/**
 * Each wrapper sets a different field on a copy, so their order makes no difference when they are
 * combined.
 */
const big = (one: Folk): Folk => ({ ...one, hasSplash: true });
const foe = (seen: string, id: string): Folk => ({
  ...folk({ seen, body: ['m', 'fair', 'crop'], colours: '888888 444444 666666 aaaaaa 333333' }),
  foe: id,
});

/**
 * The helpers above are constants and run while this table is being built, so they must stay
 * declared before it. A key is the id of a talk and need not equal the foe it leads to: shade and
 * lastone both point at 'lastone'. Avoid 'train' and 'me' as keys, because speakerName answers
 * those two before it looks anything up.
 */
const strangers: Readonly<Record<string, Folk>> = {
  // Coach 7
  cherry: big(
    folk({
      seen: 'Женщина с вишнями',
      body: ['f', 'fair', 'bun'],
      colours: '7a4a3a 4a6a3a a82c4a f4e0d0 4a2a3a',
      things: 'shawl',
    }),
  ),
  sewing: big(
    folk({
      seen: 'Женщина со спицами',
      body: ['f', 'tan', 'braid'],
      colours: 'b0846a 5a4a7a 4a6a8a f0c8a0 3a4a5a',
      things: 'glasses scarf',
    }),
  ),
  accordion: big(
    folk({
      seen: 'Баянист без баяна',
      body: ['m', 'fair', 'mop', 'broad'],
      colours: '8a5a2a 3a5a8a 9a3a2a e8d090 3a2a24',
      things: 'cap moustache',
    }),
  ),
  bride: big(
    folk({
      seen: 'Невеста',
      body: ['f', 'pale', 'wave', 'slim'],
      colours: '4a2c20 3a8a8a fafaff f0c0d0 e8e8f4',
      things: 'veil flower',
    }),
  ),
  groom: folk({
    seen: 'Жених',
    body: ['m', 'fair', 'crop', 'slim'],
    colours: '2c2420 5a4a3a 24242c f8f8f8 1c1c24',
    things: 'bowtie',
  }),
  nosleep: folk({
    seen: 'Мужчина, который не спит',
    body: ['m', 'pale', 'sweep'],
    colours: '5a5a6a 8a3a3a 5a6a5a c8c8a8 3a3a3a',
    things: 'glasses',
  }),
  // Coach 8
  upper: folk({
    seen: 'Голос с верхней полки',
    body: ['m', 'brown', 'mop'],
    colours: '2a2420 4a3a2a 6a7a9a e0e0f0 4a4a5a',
  }),
  twinsisters: folk({
    seen: 'Две сестры, которые не разговаривают',
    body: ['f', 'fair', 'braid'],
    colours: 'b87a3a 4a7a4a 7a8a4a f0f0d0 4a4a3a',
    things: 'kerchief',
  }),
  pram: big(
    folk({
      seen: 'Женщина с пустой коляской',
      body: ['f', 'tan', 'bob'],
      colours: '3a2c28 4a5a8a d8a0a0 f8f0f0 6a4a5a',
    }),
  ),
  halfsleep: folk({
    seen: 'Человек, который вышел из сна покурить',
    body: ['m', 'ash', 'wave', 'slim'],
    colours: 'a8a8c8 7a8ae0 5a5a8a c8c8f0 3a3a5a',
  }),
  // Dining car
  singer: big(
    folk({
      seen: 'Певица в отпуске',
      body: ['f', 'dark', 'puff'],
      colours: '1c1420 e0a040 a82c5a f8d060 5a1c3a',
      things: 'earrings',
    }),
  ),
  arguers: folk({
    seen: 'Двое, которые спорят',
    body: ['m', 'fair', 'bald'],
    colours: '8a7a6a 5a5a4a 7a5a3a d8c8a0 3a342c',
    things: 'moustache glasses',
  }),
  professor: big(
    folk({
      seen: 'Профессор чего-то',
      body: ['m', 'tan', 'puff'],
      colours: 'f0f0f0 4a4a5a 4a5a4a e0d8b0 34382c',
      things: 'glasses bowtie',
    }),
  ),
  waiter: big(
    folk({
      seen: 'Официант, который всё помнит',
      body: ['m', 'pale', 'sweep', 'slim'],
      colours: '1c1c24 4a6a6a f8f8fa 2c2c34 1c1c24',
      things: 'bowtie +tray',
    }),
  ),
  // Luggage
  boxed: big(
    folk({
      seen: 'Человек, который едет в ящике',
      body: ['m', 'fair', 'spiky', 'slim'],
      colours: 'c8803a 4a8a5a 9a7a4a d8c090 5a4630',
      things: 'freckles',
    }),
  ),
  // Platform
  pies: big(
    folk({
      seen: 'Продавщица пирожков',
      body: ['f', 'fair', 'bun', 'broad'],
      colours: 'c88a4a 4a6a9a f0f0f4 e05a4a 4a5a7a',
      things: 'kerchief apron +tray',
    }),
  ),
  soldier: big(
    folk({
      seen: 'Солдат с цветами',
      body: ['m', 'fair', 'crop'],
      colours: 'a87a4a 4a7a9a 6a7a4a c8b060 4a5634',
      things: 'cap freckles',
    }),
  ),
  clockman: big(
    folk({
      seen: 'Часовщик при часах',
      body: ['m', 'pale', 'curls', 'slim'],
      colours: 'd0d0d8 5a4a3a 5a3a2a e0b850 34261c',
      things: 'monocle +watch',
    }),
  ),
  dog: {
    ...folk({ seen: 'Собака дежурного', body: ['m', 'tan', 'mop'], colours: 'a87a4a 2a1c14 a87a4a e8d8b0 6a4a2a' }),
    thing: 'dog',
  },
  // Stores and control
  storekeeper: folk({
    seen: 'Кладовщик',
    body: ['m', 'brown', 'bald', 'broad'],
    colours: '3a2a20 3a2a20 5a6a7a e0c050 3a4450',
    things: 'moustache +keys',
  }),
  dispatcher: big(
    folk({
      seen: 'Диспетчерша',
      body: ['f', 'fair', 'puff'],
      colours: '7a3a2a 4a8a4a 3a5a7a f0f0f4 2c3c50',
      things: 'phones',
    }),
  ),
  voice: folk({
    seen: 'Трубка, в которой кто-то есть',
    body: ['f', 'pale', 'wave'],
    colours: 'd8c8b0 6a8ac8 4a4a5a c8c8d8 34343c',
  }),
  umbrellaman: folk({
    seen: 'Мужчина, который забыл, что забыл',
    body: ['m', 'fair', 'sweep'],
    colours: '8a8a94 4a4a6a 6a6a5a c8c0a0 3c3c34',
    things: 'fedora +cane',
  }),
  mycase: {
    ...folk({ seen: 'Чемодан', body: ['m', 'tan', 'bald'], colours: '000000 000000 8a5a38 d8b050 5a3820' }),
    thing: 'suitcase',
  },
  // Whitmarrow
  queuelast: big(
    folk({
      seen: 'Последний в очереди',
      body: ['m', 'pale', 'mop'],
      colours: '9a8a7a 5a6a5a 7a7a6a d0d0b0 4a4a40',
      things: 'scarf',
    }),
  ),
  queuemid: folk({
    seen: 'Человек из середины',
    body: ['m', 'tan', 'crop', 'broad'],
    colours: '3a3028 4a3a2a 8a5a4a d8b890 40302c',
  }),
  queueask: folk({
    seen: 'Женщина, которой только спросить',
    body: ['f', 'fair', 'sweep'],
    colours: 'b05a3a 3a6a5a 5a8a6a f0e8c0 344c3c',
    things: 'beret',
  }),
  queuefirst: big(
    folk({
      seen: 'Первый в очереди',
      body: ['m', 'pale', 'long', 'slim'],
      colours: 'e0e0e0 6a7a8a 5a5a70 b8b8c8 34344a',
      things: 'beard',
    }),
  ),
  newspaper: folk({
    seen: 'Газетчик',
    body: ['m', 'brown', 'curls', 'child'],
    colours: '2a1c14 4a3a2a a86a3a f0e0b0 5a4a3a',
    things: 'cap satchel +letters',
  }),
  bench: folk({
    seen: 'Женщина на скамейке',
    body: ['f', 'dark', 'bob'],
    colours: 'c8c8d0 3a2c24 7a4a6a e8c8d8 4a3040',
    things: 'glasses',
  }),
  janitor: big(
    folk({
      seen: 'Уборщица',
      body: ['f', 'tan', 'tail', 'broad'],
      colours: '5a4038 4a6a4a 4a7a9a f0d060 34546a',
      things: 'kerchief apron',
    }),
  ),
  archivist: folk({
    seen: 'Архивариус',
    body: ['m', 'ash', 'bald', 'slim'],
    colours: '8a8a9a 5a5a7a 6a5a4a c0b090 3c342c',
    things: 'monocle beard',
  }),
  windowgirl: big(
    folk({
      seen: 'Девушка из окна № 3',
      body: ['f', 'pale', 'bob', 'slim'],
      colours: 'e8c860 4a8ac8 4a5a8a f0f4fa 30405c',
      things: 'glasses',
    }),
  ),
  inventor: folk({
    seen: 'Изобретатель скрепки',
    body: ['m', 'fair', 'puff'],
    colours: 'd8783a 3a7a8a 4a6a5a e8e0b0 34483c',
    things: 'goggles +wrench',
  }),
  // Palace
  maid: big(
    folk({
      seen: 'Горничная баронессы',
      body: ['f', 'pale', 'bun', 'slim'],
      colours: '4a4a5a 6a6a8a 24242c f8f8fc 1c1c24',
      things: 'apron',
    }),
  ),
  keeper: big(
    folk({
      seen: 'Гардеробщик',
      body: ['m', 'pale', 'bald'],
      colours: 'dcd8d2 5a6a8a 6a3a4a e0b850 3a2830',
      things: 'glasses +keys',
    }),
  ),
  // Terminus
  stationmaster: big(
    folk({
      seen: 'Начальник станции, которой нет',
      body: ['m', 'ash', 'sweep', 'broad'],
      colours: 'b8b8d0 8a8ae0 34346a d8c070 24244a',
      things: 'cap moustache +watch',
    }),
  ),
  granny: big(
    folk({
      seen: 'Бабушка на скамейке',
      body: ['f', 'fair', 'bun'],
      colours: 'f0f0f4 4a9a6a d84a4a ffe0a0 5a3a4a',
      things: 'glasses shawl',
    }),
  ),
  cowgirl: folk({
    seen: 'Женщина с козой',
    body: ['f', 'tan', 'tails'],
    colours: 'c8843a 4a6a4a a85a3a f0e0a0 3c4a58',
    things: 'hat',
  }),
  trainvoice: big(
    folk({
      seen: 'Та, что объявляет станции',
      body: ['f', 'ash', 'long', 'slim'],
      colours: 'c8d0f0 a0a8f0 4a5080 e0e4ff 30345c',
      things: 'phones',
    }),
  ),
  // Whoever speaks in the dark
  dark: inDark(
    folk({
      seen: 'Голос в темноте',
      body: ['f', 'dark', 'long', 'slim'],
      colours: '05050c 0a0a18 08080f 10101e 05050c',
    }),
    0.16,
  ),
  echo: inDark(
    folk({
      seen: 'Другой голос',
      body: ['m', 'dark', 'mop', 'broad'],
      colours: '05050c 0a0a18 08080f 10101e 05050c',
      things: 'cap',
    }),
    0.16,
  ),
  shade: inDark(foe('Человек на вашем месте', 'lastone'), 0.6),
  // Foes who can be spoken to first
  dashkin: foe('Кто-то маленький, бегом', 'dashkin'),
  guard: foe('Сорок человек хором', 'guard'),
  elder: foe('Старик с вашим чемоданом', 'elder'),
  revizor: foe('Кто-то очень большой в фуражке', 'revizor'),
  furcoat: foe('Шуба', 'furcoat'),
  captain: foe('Капитан караула', 'captain'),
  window7: foe('Окно № 7', 'window7'),
  schedule: foe('Расписание', 'schedule'),
  lastone: foe('Последний пассажир', 'lastone'),
};

/** Everybody whom one can speak to, by the id of their talk. */
export const FOLK: Readonly<Record<string, Folk>> = {
  ...Object.fromEntries(Object.entries(people).map(([id, { seen, look }]): [string, Folk] => [id, { seen, look }])),
  ...strangers,
};

/** How the one who speaks is called: a name only once somebody travels along. */
export function speakerName(id: string, knows: (id: string) => boolean): string {
  // Settled before any lookup, so knows is never asked about the train.
  if (id === 'train') return 'Поезд объявляет';
  // Answered here so that the result does not depend on either table ever gaining such a key.
  if (id === 'me') return '';
  // Reads people and not FOLK, because the merged table drops the name. The cast permits any
  // string as a key, but it also hides that the result may be undefined, which is why the next
  // line tests it.
  const known = (people as Record<string, Person>)[id];
  // knows is called only for ids found in people. Someone from there whom the player does not know
  // yet is shown by the description in FOLK, and by name as soon as knows returns true. An id
  // found in neither table gives an empty string instead of an error.
  return known && knows(id) ? known.name : (FOLK[id]?.seen ?? '');
}
