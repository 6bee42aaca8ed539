import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { oathbreak } from './oathbreak.ts';

const routes: Routes = {
  office: { street: 'door' },
  street: { office: 'officeDoor', vottle: 'shopDoor', quenna: 'practiceDoor', lawn: 'car' },
  vottle: { street: 'door' },
  quenna: { street: 'door' },
  lawn: { street: 'car', oval: 'door' },
  oval: { lawn: 'exit', warroom: 'warDoor' },
  warroom: { oval: 'exit' },
};

/** The whole case, as the hint book tells it and a little more. */
const steps: readonly Step[] = [
  { name: 'a number', isDone: ({ f }) => f.knowNumber, deeds: 'at lawn\nlook booth' },
  {
    name: 'please hold',
    isDone: ({ f }) => f.harnicHold || f.puppetDown,
    deeds: 'at office\nuse phone\nsay booth\nsay matter\nsay connect\nsay hold',
  },
  { name: 'the president agrees', isDone: ({ f }) => f.presMet, deeds: 'at oval' },
  { name: 'a governor', isDone: ({ f }) => f.zenockIn || f.puppetDown, deeds: 'at oval\nat lawn' },
  {
    name: 'four messages',
    isDone: ({ f }) => f.machineDone,
    deeds: 'at office\nuse machine\nuse machine\nuse machine\nuse machine',
  },
  { name: 'a glove', isDone: ({ f }) => f.gloveTaken, deeds: 'at office\nuse closet if !closetOpen\nuse glove' },
  { name: 'one cent', isDone: ({ f }) => f.pabbetOut || f.puppetDown, deeds: 'at oval\ntalk pabbet\nsay cent' },
  { name: 'the cure', isDone: ({ f }) => f.puppetDown, deeds: 'at oval\nglove > pres' },
  { name: 'the head of state', isDone: ({ f }) => f.headTaken, deeds: 'use head' },
  {
    name: 'a country without a head',
    isDone: ({ f }) => f.election,
    deeds: 'at office\nuse closet if !closetOpen\nhead > closet',
  },
  { name: 'who he is', isDone: ({ f }) => f.saidWho, deeds: 'at lawn\nuse cardStand\ntalk gavelton\nsay who\nsay bye' },
  {
    name: 'a poster',
    isDone: ({ f, inv }) => f.saidArmy || f.posterTaken || inv.includes('poster'),
    deeds: 'at street\nuse poster',
  },
  {
    name: 'a sign, while nobody minds it',
    isDone: ({ f }) => f.deliveryTaken,
    deeds: 'at street\ntalk oddrick\nsay vanish\nreload\nuse sign\ntalk oddrick\nsay vanish\nuse sign',
  },
  {
    name: 'a flyer',
    isDone: ({ f, inv }) => f.saidTerm || f.flyerTaken || inv.includes('flyer'),
    deeds: 'at lawn\nuse flyers',
  },
  {
    name: 'he needs her',
    isDone: ({ f }) => f.saidArmy,
    deeds: 'at lawn\nposter > cardStand if has poster\ntalk gavelton\nsay army\nsay bye\nuse cardStand if !saidArmy',
  },
  {
    name: 'where he waits',
    isDone: ({ f }) => f.saidRoads,
    deeds:
      'at lawn\ndelivery > cardStand if has delivery\ntalk gavelton\nsay roads\nsay bye\nuse cardStand if !saidRoads',
  },
  {
    name: 'for how long',
    isDone: ({ f }) => f.saidTerm,
    deeds: 'at lawn\nflyer > cardStand if has flyer\ntalk gavelton\nsay term\nsay bye\nuse cardStand if !saidTerm',
  },
  {
    name: 'a call that says yes',
    isDone: ({ f }) => f.elected,
    deeds: 'at office\nuse phone\nsay quenna\nsay who\nsay army\nsay roads\nsay term',
  },
  { name: 'a picture of a door', isDone: ({ f }) => f.harnicGone, deeds: 'at oval\ntalk harnic\nsay war\nsay war' },
  { name: 'a ribbon', isDone: ({ f, inv }) => f.harnicSec || inv.includes('ribbon'), deeds: 'at oval\nuse ribbon' },
  { name: 'a secretary', isDone: ({ f }) => f.harnicSec, deeds: 'at oval\nribbon > harnic\nsay thursday' },
  { name: 'a forgotten friend', isDone: ({ f }) => f.war, deeds: 'at oval\nreload\nuse calendar\ndrive' },
  { name: 'two thousand years', isDone: ({ f }) => f.tikiDated, deeds: 'at quenna\ntalk quenna\nsay tiki\nsay bye' },
  { name: 'a holiday for the doctor', isDone: ({ f }) => f.quennaGone, deeds: 'at oval\nreload\nuse budget\ndrive' },
  {
    name: 'an old sausage',
    isDone: ({ f, inv }) => f.weeniesDated || inv.includes('weenie'),
    deeds: 'at vottle\nuse weenies',
  },
  { name: 'how old', isDone: ({ f }) => f.weeniesDated, deeds: 'at quenna\nweenie > datomer' },
  { name: 'money for a dinosaur', isDone: ({ f }) => f.vottleFunded, deeds: 'at oval\nuse budget\ndrive' },
  { name: 'the truth', isDone: ({ f }) => f.serumGot, deeds: 'at vottle' },
  { name: 'an oath', isDone: ({ f }) => f.sworn, deeds: 'at warroom\nserum > console' },
  {
    name: 'four beacons',
    isDone: ({ f }) => f.knowBeacon || f.beaconTaken,
    deeds: 'at warroom\nreload\nuse console\ndrive',
  },
  { name: 'the first one', isDone: ({ f }) => f.beaconTaken, deeds: 'at vottle\nuse priceSign' },
  { name: 'a mosquito', isDone: ({ f }) => f.beaconOn, deeds: 'at street\nreload\nuse car\ndrive' },
  { name: 'the button', isDone: ({ ended }) => ended, deeds: 'at warroom\nreload\nuse console\ndrive' },
];

export const solved: Solved = { ep: oathbreak, routes, steps };
