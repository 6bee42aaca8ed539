// An arena shooter against computer opponents: tiers, skirmishes, servers, recordings of matches.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Nothing is registered until this is called. Texts come in pairs, Russian first and English
 * second, and each shot caption follows the same order, so a swapped pair would show the wrong
 * language without any type error here. The maps list repeats by hand the eight ids of MapId in
 * arenas.ts; a new arena has to be added in both places.
 */
export const register = () =>
  addGame({
    id: 'voltgrave3',
    title: 'Voltgrave III',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    // The dynamic import puts off loading the game's code until load is called, so registering it
    // stays cheap. It resolves to the UI member, not to the module.
    load: async () => (await import('./game.ts')).Voltgrave3.UI,
    developer: ['Цех «Предохранитель»', 'Fuse Works'],
    price: 34.95,
    genre: ['Арена', 'Arena'],
    about: [
      'ДОБРЫЙ ВЕЧЕР, БОЛЕЛЬЩИКИ! Полные трибуны! Восемь арен, двенадцать бойцов, и каждый друг друга терпеть не может! Рельса, плазма, ракеты, лава, КАКАЯ ЛАВА! На табло пять ступеней, а на последней соперница, которую никто ни разу не видел в игре! Живые серверы, повторы со всех камер, интервью проигравших! Мост левый! Я охрип, а мы ещё не начали!',
      'GOOD EVENING, SPORTS FANS! The stands are packed! Eight arenas, twelve fighters, and not two of them on speaking terms! Rail, plasma, rockets, lava, AND WHAT LAVA! Five tiers on the board, and on the last of them an opponent whom nobody has ever seen play! Live servers, replays from every camera, interviews with the losers! It’s the left bridge! I’ve lost my voice, and we haven’t even begun!',
    ],
    shots: [
      ['Зеркало! Дерби! На балке свободных мест нет!', 'The Mirror! Derby day! Standing room only on the beam!'],
      ['Два моста! Вся страна кричит: ЛЕВЫЙ!', 'Two Bridges! The whole country shouts: LEFT!'],
      ['Верхотура! Кто первый к рельсе, тот и чемпион!', 'The Top! First to the rail, first in the league!'],
      ['Сырая часовня! Болельщики молятся! Обе стороны!', 'The Damp Chapel! The fans are praying! Both ends!'],
      ['Задний двор! Здесь начинали все великие!', 'The Back Yard! All the great ones started here!'],
    ],
    sizeKB: 412_000,
    maps: ['vltdm1', 'vltdm2', 'vltdm3', 'vltdm4', 'vltdm5', 'vltdm6', 'vlttourney1', 'vlttourney2'],
  });
