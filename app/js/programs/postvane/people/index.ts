import type { Person } from '../types.ts';
import { boris, dimaWeb, galina, krohin, rustam, walter } from './acquaintances.ts';
import { withManners } from './awkward.ts';
import { ann, demo, dolores, lexx, pessimist, pixelDed, robots, sergey, sysop, tracker } from './channels.ts';
import { dima } from './dima.ts';
import { english, englishTopics } from './english.ts';
import { everydayTopics } from './everyday.ts';
import { alexey, father, grandmother, mother } from './family.ts';
import { artem, ksyusha, paul, pruzhina, shpatel, yuri } from './fans.ts';
import { katya } from './katya.ts';
import { brightwork, hintcrypt, krotov, pointhaven, romstead } from './keepers.ts';
import { mishka } from './mishka.ts';
import { club, playmoor, quorvex, support } from './offices.ts';
import { olya } from './olya.ts';
import { bookloft, flickcellar, inkreel, ostler, vestrand, zevvo } from './press.ts';
import { bigMoney, cashDesk, daemon, meshwright, postmaster } from './shops.ts';

const everybody: readonly Person[] = [
  mishka,
  dima,
  olya,
  katya,
  alexey,
  mother,
  father,
  grandmother,
  support,
  club,
  playmoor,
  quorvex,
  krohin,
  galina,
  boris,
  rustam,
  walter,
  dimaWeb,

  romstead,
  hintcrypt,
  krotov,
  brightwork,
  pointhaven,
  flickcellar,
  zevvo,
  ostler,
  vestrand,
  bookloft,
  inkreel,

  ksyusha,
  paul,
  artem,
  shpatel,
  pruzhina,
  yuri,

  meshwright,
  cashDesk,
  bigMoney,
  daemon,
  postmaster,

  lexx,
  sysop,
  robots,
  demo,
  tracker,
  pixelDed,
  sergey,
  pessimist,
  dolores,
  ann,
];

export const people: readonly Person[] = everybody.map(withManners).map((person) => ({
  ...person,
  topics: [...person.topics, ...everydayTopics(person.key)],
  englishTopics: englishTopics(person.key),
  latin: person.latin && [...person.latin, ...(english[person.key]?.more ?? [])],
}));
