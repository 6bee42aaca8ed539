import type { Interior } from '../tables/interior.ts';

const list: Interior[] = [
  {
    ...{
      id: 'poliklinika',
      name: 'Поликлиника',
      house: 'poliklinika',
      sign: 'ПОЛИКЛИНИКА',
      wall: 'tile',
      floor: 'lino',
      light: [0.95, 1, 0.96],
    },
    plan: [
      '##W##W##W##W##',
      '#b..b.#s.d..s#',
      '#.....#..h...#',
      '#.P......1...#',
      '#.....#......#',
      '#b..i.#..z..l#',
      '####.###..####',
      '#u.......u..##',
      '#....D...z..##',
      '##############',
    ],
    npcs: [{ id: 'doctor', mark: '1' }],
  },
];
export const INTERIORS: Readonly<Record<string, Interior>> = Object.fromEntries(list.map((one) => [one.id, one]));
