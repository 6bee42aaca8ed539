// A racing game through six nights of a rainy city: drifts, traffic, a garage, and a radio that talks to the driver.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'neon_racer',
    title: 'Duskrun',
    targetExe: 'DUSKRUN.EXE',
    icon,
    size: () => [Math.min(900, innerWidth - 40), Math.min(600, innerHeight - 90)],
    smallest: [640, 420],
    load: async () => (await import('./game.ts')).Game,
    developer: ['Ночная частота', 'Night Frequency'],
    price: 12.95,
    genre: ['Гонки', 'Racing'],
    about: [
      'Ты не спишь. Радио тоже. За окном шесть районов, неон и мокрый асфальт, и в каждом кто-то уверен, что ночь его.\nТы садишься за руль. Двадцать четыре заезда, восемь машин, девять имён. Полиция только свистит.\nГолос в приёмнике знает, куда ты повернёшь. Поверни иначе.',
      'You are not asleep. Neither is the radio. Outside are six districts, neon and wet asphalt, and in each of them somebody is sure the night is theirs.\nYou take the wheel. Twenty-four races, eight cars, nine names. The police only whistle.\nThe voice on the air knows where you will turn. Turn somewhere else. (The game itself speaks Russian.)',
    ],
    shots: [
      ['Дождь сзади. Дождь впереди. Ты между.', 'Rain behind. Rain ahead. You are in between.'],
      ['Улица поворачивается сама. Ты только просишь.', 'The street turns by itself. You only ask.'],
      ['За мостом темнее. Ты туда.', 'It is darker past the bridge. That is your way.'],
      ['Она ждёт тебя в гараже. Не опаздывай.', 'She waits for you in the garage. Don’t be late.'],
    ],
    sizeKB: 88_000,
  });
