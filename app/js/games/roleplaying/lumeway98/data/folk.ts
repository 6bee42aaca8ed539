import { type Person, people, person } from '../../kit/lumeway/people.ts';

export interface Folk {
  /** They give no names: how somebody would describe them. */
  seen: string;
  look: Person['look'];
  /** Large enough in the story for a portrait of their own. */
  hasSplash?: boolean;
  /** No person at all: a foe that can be spoken to, or a thing. */
  foe?: string;
  thing?: string;
  /** The share of light that falls on them. */
  light?: number;
}

type Build = Parameters<typeof person>[0]['body'];
const folk = (seen: string, build: Build, colours: string, things = ''): Folk => ({
  seen,
  look: person({ name: '', seen, about: '', body: build, colours, things }).look,
});
const inDark = (one: Folk, light: number): Folk => ({ ...one, light });
const big = (one: Folk): Folk => ({ ...one, hasSplash: true });
const foe = (seen: string, id: string): Folk => ({
  ...folk(seen, ['m', 'fair', 'crop'], '888888 444444 666666 aaaaaa 333333'),
  foe: id,
});

const strangers: Readonly<Record<string, Folk>> = {
  // Coach 7
  cherry: big(folk('Женщина с вишнями', ['f', 'fair', 'bun'], '7a4a3a 4a6a3a a82c4a f4e0d0 4a2a3a', 'shawl')),
  sewing: big(folk('Женщина со спицами', ['f', 'tan', 'braid'], 'b0846a 5a4a7a 4a6a8a f0c8a0 3a4a5a', 'glasses scarf')),
  accordion: big(
    folk('Баянист без баяна', ['m', 'fair', 'mop', 'broad'], '8a5a2a 3a5a8a 9a3a2a e8d090 3a2a24', 'cap moustache'),
  ),
  bride: big(folk('Невеста', ['f', 'pale', 'wave', 'slim'], '4a2c20 3a8a8a fafaff f0c0d0 e8e8f4', 'veil flower')),
  groom: folk('Жених', ['m', 'fair', 'crop', 'slim'], '2c2420 5a4a3a 24242c f8f8f8 1c1c24', 'bowtie'),
  nosleep: folk('Мужчина, который не спит', ['m', 'pale', 'sweep'], '5a5a6a 8a3a3a 5a6a5a c8c8a8 3a3a3a', 'glasses'),
  // Coach 8
  upper: folk('Голос с верхней полки', ['m', 'brown', 'mop'], '2a2420 4a3a2a 6a7a9a e0e0f0 4a4a5a'),
  twinsisters: folk(
    'Две сестры, которые не разговаривают',
    ['f', 'fair', 'braid'],
    'b87a3a 4a7a4a 7a8a4a f0f0d0 4a4a3a',
    'kerchief',
  ),
  pram: big(folk('Женщина с пустой коляской', ['f', 'tan', 'bob'], '3a2c28 4a5a8a d8a0a0 f8f0f0 6a4a5a')),
  halfsleep: folk(
    'Человек, который вышел из сна покурить',
    ['m', 'ash', 'wave', 'slim'],
    'a8a8c8 7a8ae0 5a5a8a c8c8f0 3a3a5a',
  ),
  // Dining car
  singer: big(folk('Певица в отпуске', ['f', 'dark', 'puff'], '1c1420 e0a040 a82c5a f8d060 5a1c3a', 'earrings')),
  arguers: folk(
    'Двое, которые спорят',
    ['m', 'fair', 'bald'],
    '8a7a6a 5a5a4a 7a5a3a d8c8a0 3a342c',
    'moustache glasses',
  ),
  professor: big(
    folk('Профессор чего-то', ['m', 'tan', 'puff'], 'f0f0f0 4a4a5a 4a5a4a e0d8b0 34382c', 'glasses bowtie'),
  ),
  waiter: big(
    folk(
      'Официант, который всё помнит',
      ['m', 'pale', 'sweep', 'slim'],
      '1c1c24 4a6a6a f8f8fa 2c2c34 1c1c24',
      'bowtie +tray',
    ),
  ),
  // Luggage
  boxed: big(
    folk(
      'Человек, который едет в ящике',
      ['m', 'fair', 'spiky', 'slim'],
      'c8803a 4a8a5a 9a7a4a d8c090 5a4630',
      'freckles',
    ),
  ),
  // Platform
  pies: big(
    folk(
      'Продавщица пирожков',
      ['f', 'fair', 'bun', 'broad'],
      'c88a4a 4a6a9a f0f0f4 e05a4a 4a5a7a',
      'kerchief apron +tray',
    ),
  ),
  soldier: big(folk('Солдат с цветами', ['m', 'fair', 'crop'], 'a87a4a 4a7a9a 6a7a4a c8b060 4a5634', 'cap freckles')),
  clockman: big(
    folk('Часовщик при часах', ['m', 'pale', 'curls', 'slim'], 'd0d0d8 5a4a3a 5a3a2a e0b850 34261c', 'monocle +watch'),
  ),
  dog: { ...folk('Собака дежурного', ['m', 'tan', 'mop'], 'a87a4a 2a1c14 a87a4a e8d8b0 6a4a2a'), thing: 'dog' },
  // Stores and control
  storekeeper: folk(
    'Кладовщик',
    ['m', 'brown', 'bald', 'broad'],
    '3a2a20 3a2a20 5a6a7a e0c050 3a4450',
    'moustache +keys',
  ),
  dispatcher: big(folk('Диспетчерша', ['f', 'fair', 'puff'], '7a3a2a 4a8a4a 3a5a7a f0f0f4 2c3c50', 'phones')),
  voice: folk('Трубка, в которой кто-то есть', ['f', 'pale', 'wave'], 'd8c8b0 6a8ac8 4a4a5a c8c8d8 34343c'),
  umbrellaman: folk(
    'Мужчина, который забыл, что забыл',
    ['m', 'fair', 'sweep'],
    '8a8a94 4a4a6a 6a6a5a c8c0a0 3c3c34',
    'fedora +cane',
  ),
  mycase: { ...folk('Чемодан', ['m', 'tan', 'bald'], '000000 000000 8a5a38 d8b050 5a3820'), thing: 'suitcase' },
  // Whitmarrow
  queuelast: big(folk('Последний в очереди', ['m', 'pale', 'mop'], '9a8a7a 5a6a5a 7a7a6a d0d0b0 4a4a40', 'scarf')),
  queuemid: folk('Человек из середины', ['m', 'tan', 'crop', 'broad'], '3a3028 4a3a2a 8a5a4a d8b890 40302c'),
  queueask: folk(
    'Женщина, которой только спросить',
    ['f', 'fair', 'sweep'],
    'b05a3a 3a6a5a 5a8a6a f0e8c0 344c3c',
    'beret',
  ),
  queuefirst: big(
    folk('Первый в очереди', ['m', 'pale', 'long', 'slim'], 'e0e0e0 6a7a8a 5a5a70 b8b8c8 34344a', 'beard'),
  ),
  newspaper: folk(
    'Газетчик',
    ['m', 'brown', 'curls', 'child'],
    '2a1c14 4a3a2a a86a3a f0e0b0 5a4a3a',
    'cap satchel +letters',
  ),
  bench: folk('Женщина на скамейке', ['f', 'dark', 'bob'], 'c8c8d0 3a2c24 7a4a6a e8c8d8 4a3040', 'glasses'),
  janitor: big(folk('Уборщица', ['f', 'tan', 'tail', 'broad'], '5a4038 4a6a4a 4a7a9a f0d060 34546a', 'kerchief apron')),
  archivist: folk('Архивариус', ['m', 'ash', 'bald', 'slim'], '8a8a9a 5a5a7a 6a5a4a c0b090 3c342c', 'monocle beard'),
  windowgirl: big(
    folk('Девушка из окна № 3', ['f', 'pale', 'bob', 'slim'], 'e8c860 4a8ac8 4a5a8a f0f4fa 30405c', 'glasses'),
  ),
  inventor: folk(
    'Изобретатель скрепки',
    ['m', 'fair', 'puff'],
    'd8783a 3a7a8a 4a6a5a e8e0b0 34483c',
    'goggles +wrench',
  ),
  // Palace
  maid: big(folk('Горничная баронессы', ['f', 'pale', 'bun', 'slim'], '4a4a5a 6a6a8a 24242c f8f8fc 1c1c24', 'apron')),
  keeper: big(folk('Гардеробщик', ['m', 'pale', 'bald'], 'dcd8d2 5a6a8a 6a3a4a e0b850 3a2830', 'glasses +keys')),
  // Terminus
  stationmaster: big(
    folk(
      'Начальник станции, которой нет',
      ['m', 'ash', 'sweep', 'broad'],
      'b8b8d0 8a8ae0 34346a d8c070 24244a',
      'cap moustache +watch',
    ),
  ),
  granny: big(folk('Бабушка на скамейке', ['f', 'fair', 'bun'], 'f0f0f4 4a9a6a d84a4a ffe0a0 5a3a4a', 'glasses shawl')),
  cowgirl: folk('Женщина с козой', ['f', 'tan', 'tails'], 'c8843a 4a6a4a a85a3a f0e0a0 3c4a58', 'hat'),
  trainvoice: big(
    folk('Та, что объявляет станции', ['f', 'ash', 'long', 'slim'], 'c8d0f0 a0a8f0 4a5080 e0e4ff 30345c', 'phones'),
  ),
  // Whoever speaks in the dark
  dark: inDark(folk('Голос в темноте', ['f', 'dark', 'long', 'slim'], '05050c 0a0a18 08080f 10101e 05050c'), 0.16),
  echo: inDark(folk('Другой голос', ['m', 'dark', 'mop', 'broad'], '05050c 0a0a18 08080f 10101e 05050c', 'cap'), 0.16),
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
  if (id === 'train') return 'Поезд объявляет';
  if (id === 'me') return '';
  const known = (people as Record<string, Person>)[id];
  return known && knows(id) ? known.name : (FOLK[id]?.seen ?? '');
}
