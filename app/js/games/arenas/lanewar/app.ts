import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'lanewar',
    title: 'Lanewar 98',
    icon,
    size: [800, 600],
    smallest: [480, 360],
    maps: ['lwr_forest'],
    load: async () => (await import('./game.ts')).Lanewar98.UI,
    developer: ['Ostler', 'Ostler'],
    price: 19.95,
    genre: ['Стратегия', 'Strategy'],
    about: [
      'Три дороги, десять героев, виноват всегда пятый.\nДве команды идут навстречу друг другу, пока у одной не упадёт древо, а у другой башня. Двенадцать героев, шестьдесят шесть вещей, лес, в котором кто-нибудь заблудился, и ослик Филипп, который всё доставит. Товарищи по команде есть всегда, даже если модема нет. Партия длится сорок минут.',
      'Three lanes, ten heroes, and the fifth one is always to blame.\nTwo teams march at each other until one side’s ancient falls. Twelve heroes, sixty-six items, a forest in which somebody is lost, and Philip the donkey, who delivers everything. There are always team-mates, even without a modem. A match takes forty minutes.',
    ],
    shots: [
      [
        'Средняя дорога. Кто-то пошёл один. Кто-то всегда идёт один.',
        'The middle lane. Somebody went alone. Somebody always goes alone.',
      ],
      ['Лес. Здесь тихо. Уже не тихо.', 'The forest. It is quiet here. Not any more.'],
      [
        'Крепость. Её ещё можно спасти, если перестать печатать.',
        'The fortress. It can still be saved, if everybody stops typing.',
      ],
    ],
    sizeKB: 214_000,
  });
