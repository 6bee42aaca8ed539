// A strategy game of heroes in turns: towns, mines and armies on a map, battles on a small field, a campaign of eight maps.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'realmhold1',
    title: 'Realmhold Classic 98',
    icon,
    size: [640, 480],
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Девятый замок', 'Ninth Castle'],
    price: 12.95,
    genre: ['Стратегия', 'Strategy'],
    about: [
      'Эй, народ честной, подходи, не стой! Дядя оставил замок пустой, меч, сундучок да соседей рой!\nШесть народов — и каждый с норовом, дюжина карт — и каждая с боровом, сфинкс с сорока загадками, герои с повадками! Правила — на десять минут, а соседи всё лезут, и лезут, и прут. Сел на часок — а уже восток!',
      'Roll up, roll up, good people all! Your uncle has left you a castle wall, a sword, and neighbours who come to call!\nSix peoples, each with a bone to pick, twelve maps, and each with a different trick, and a sphinx with forty riddles, quick! Ten minutes to learn it, a life to lose it, and never a neighbour who won’t abuse it! (The game itself speaks Russian, in rhyme, and it does so all the time.)',
    ],
    shots: [
      [
        'Чей забор, того и тень. Спорим с соседом который день!',
        'Whose is the fence and whose is the shade? That’s how a war with a neighbour is made!',
      ],
      [
        'Тук-тук, отворите мост! Не спешат. Бей в ворота, солдат!',
        'Knock, knock, let down the bridge, my lord! They won’t? Then knock it with a sword!',
      ],
      [
        'В день — один дом, таков закон. Сперва стрелки, потом балкон!',
        'One house a day, and that’s the law: first archers, then a balcony floor!',
      ],
      [
        'Угадал — богат. Не угадал — ни героя, ни солдат.',
        'Guess it right, and you are rich. Guess it wrong — lie in a ditch.',
      ],
      [
        'Семь островов, четыре лорда. Лодка мала, а плывёт гордо!',
        'Seven islands, and lords but four: small is the boat, but hear it roar!',
      ],
    ],
    targetExe: 'REALM1.EXE',
    sizeKB: 4_120,
  });
