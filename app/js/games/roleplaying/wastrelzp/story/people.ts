import type { Look, Vendor } from '../rules/records.ts';

export interface Person {
  name: string;
  faction: string;
  look: Look;
  level?: number;
  weapon?: string;
  essential?: boolean;
  companion?: boolean;
  vendor?: Pick<Vendor, 'stock' | 'cash' | 'days'>;
  /** The talk that he has, when it is not his own. */
  talk?: string;
}
const people: Record<string, Person> = {
  doctor: {
    name: 'Доктор Кац',
    faction: 'vozn',
    look: {
      top: 'labcoat',
      topCol: [138, 138, 136],
      hair: 'short',
      hairCol: [150, 148, 146],
      mask: 'glasses',
      faceSeed: 3,
      build: 0.4,
    },
    essential: true,
  },
  tamara: {
    ...{
      name: 'Тамара',
      faction: 'vozn',
      look: {
        sex: 'f',
        top: 'apron',
        topCol: [150, 60, 70],
        hair: 'bun',
        hairCol: [130, 60, 40],
        faceSeed: 5,
        build: 0.8,
      },
    },
    vendor: {
      cash: 260,
      stock: [
        ['bint', 0.9, 2, 4],
        ['voda', 0.9, 2, 5],
        ['p9', 0.8, 10, 24],
        ['borsch', 0.7, 1, 3],
        ['knife', 0.6, 1, 1],
        ['pm', 0.5, 1, 1],
      ],
    },
  },
  semen: {
    name: 'Семён',
    faction: 'vozn',
    look: {
      top: 'vatnik',
      topCol: [104, 110, 92],
      hat: 'ushanka',
      hatCol: [90, 78, 66],
      beard: 0.4,
      faceSeed: 9,
      build: 0.7,
    },
    weapon: 'dvustvolka',
  },
};
export const PEOPLE: Readonly<Record<string, Person>> = people;
