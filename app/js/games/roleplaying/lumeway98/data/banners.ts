import { CHARS } from './chars.ts';
import { SIGNATURES } from './cones.ts';

export interface Banner {
  name: string;
  /** Which rate holds: `std` has no featured one, `conv` always brings it. */
  kind: 'std' | 'sig' | 'cone' | 'forge' | 'conv' | 'guild' | 'mid' | 'con';
  /** Passes for one ride. */
  pass: number;
  /** Whom it is about, and whether it matters who is in the crew. */
  featured?: string;
  party?: string;
  /** Those with five stars, each with the cone made for them. */
  stars: Readonly<Record<string, string>>;
  four: readonly string[];
  about: string;
}

const stars = (...ids: string[]) => Object.fromEntries(ids.map((id) => [id, SIGNATURES[id]!]));
const fours = Object.keys(CHARS).filter((id) => CHARS[id as keyof typeof CHARS].rarity === 4 && id !== 'trail');
const part = (from: number) => Array.from({ length: 6 }, (_, at) => fours[(from + at) % fours.length]!);

/** Extra coaches, in which somebody sits whom one has not met. Passes are earned on the way and never sold. */
export const BANNERS: Readonly<Record<string, Banner>> = {
  corridor: {
    name: 'Откидное место',
    kind: 'std',
    pass: 1,
    stars: stars('mirrel', 'rhaniel', 'haldor', 'vessmark', 'maelor', 'nerinna', 'ludvig'),
    four: fours,
    about: 'Кто-нибудь сядет. Кто, не знает даже проводница.',
  },
  cards: {
    name: 'Вагон игроков',
    kind: 'sig',
    pass: 1,
    featured: 'dravick',
    stars: stars('dravick', 'quillane', 'ludvig', 'haldor'),
    four: part(0),
    about: 'Один ставит, одна считает. Остальные держат стол.',
  },
  queen: {
    name: 'Серебряный ход',
    kind: 'sig',
    pass: 1,
    featured: 'silvette',
    stars: stars('silvette', 'thevessmark', 'maelor', 'rhaniel'),
    four: part(5),
    about: 'Она уже знает, что вы сейчас сделаете.',
  },
  winter: {
    name: 'Окно настежь',
    kind: 'guild',
    pass: 1,
    featured: 'haldor',
    party: 'sellwyn',
    stars: stars('haldor', 'nerinna', 'mirrel'),
    four: part(10),
    about: 'Если в отряде Селвин, брат находится быстрее.',
  },
  sky: {
    name: 'Обсерватория',
    kind: 'mid',
    pass: 1,
    featured: 'ysmene',
    stars: stars('ysmene', 'velia', 'wrenna'),
    four: part(3),
    about: 'Потолок стеклянный, шептать не обязательно, но все шепчут.',
  },
  general: {
    name: 'Штабной вагон',
    kind: 'con',
    pass: 1,
    featured: 'swiftan',
    stars: stars('swiftan', 'vessmark', 'fennick'),
    four: part(8),
    about: 'Карта есть, войны нет. Все довольны.',
  },
  doctor: {
    name: 'Медпункт',
    kind: 'conv',
    pass: 2,
    featured: 'emmerly',
    stars: stars('emmerly', 'zelna', 'grevald'),
    four: part(13),
    about: 'В отпуске, но дверь открыта. Поговорите, и она выйдет.',
  },
};
/** After so many rides without one, somebody with five stars gets on. */
export const mostPatience = 40;
