/*
 * Builds one fixed lot by hand: the house is created, gets a room, paint, a door, windows and a
 * few things, and is then wrapped in a Lot. The room has to come before the cuts, which look up
 * its walls, and the nav is made last, from the finished house.
 */
import { styleOf } from '../tables/styles.ts';
import * as House from './house.ts';
import { Nav } from './nav.ts';
import type { Lot } from './types.ts';

const [X, Z, W, D] = [169, 143, 20, 18];

/** A house with one room and a little of everything, to see how a house is drawn. */
export function sampleLot(): Lot {
  const house = House.create({
    id: 'next',
    x: X,
    z: Z,
    w: W,
    d: D,
    lift: 0.18,
    roof: { form: 'gable' },
    paints: {
      outside: styleOf('blue'),
      cap: styleOf('cap'),
      band: styleOf('band'),
      trim: styleOf('trim'),
      foundation: styleOf('brick'),
      flat: styleOf('gravel'),
      stair: styleOf('step'),
      roof: styleOf('slate'),
    },
  });
  House.addRoom(house, 0, 4, 4, 16, 12);
  // The point (10, 8) lies inside the room, whose walls stand at x 4 and 16 and at z 4 and 12.
  const hall = House.roomAt(house, 0, 10, 8);
  House.paintRoom(house, 0, hall, styleOf('paper7'));
  House.floorRoom(house, 0, hall, styleOf('wood1'));
  // doorOut below lies half a tile beyond the middle of this piece of wall, at 9.5 and 12.5 from
  // the lot's corner. Moving the door means moving both.
  House.cutWall(House.wallAt(house, 0, 9, 12, 10, 12), 'door');
  for (const [x, z] of [
    [6, 12],
    [12, 12],
    [7, 4],
    [12, 4],
  ] as const)
    House.cutWall(House.wallAt(house, 0, x, z, x + 1, z), 'window');
  for (const x of [4, 16]) House.cutWall(House.wallAt(house, 0, x, 7, x, 8), 'window');
  House.addItem(house, 'sofa', 0, 10.5, 4.5, 2);
  House.addItem(house, 'lamp', 0, 6.5, 6.5, 0);
  House.addLamp(house, 0, 6.5, 6.5);
  House.addItem(house, 'm_tree', 0, 2.5, 15.5, 2).outdoor = true;
  return {
    index: 0,
    id: house.id,
    x: X,
    z: Z,
    w: W,
    d: D,
    kind: 'home',
    name: '',
    about: '',
    house,
    nav: new Nav(house),
    doorOut: [X + 9.5, Z + 12.5],
    closed: false,
    front: 2,
  };
}
