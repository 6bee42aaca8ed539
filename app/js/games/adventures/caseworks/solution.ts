import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { shockwire } from './shockwire.ts';

const routes: Routes = {
  office: { street: 'door' },
  street: { office: 'officeDoor', vottle: 'shopDoor', quenna: 'practiceDoor', homegate: 'car' },
  vottle: { street: 'door' },
  quenna: { street: 'door' },
  homegate: { street: 'car', studio: 'gate' },
  dreamtest: { quenna: 'door' },
};

/** The whole case, as the hint books tell it and a little more. */
const steps: readonly Step[] = [
  {
    name: 'the telephone',
    isDone: ({ f }) => f.caseOpen,
    deeds: `
      use closet if !closetOpen
      gun > cheesePile if !cheeseShot
      use cheesePile if !has swiss
      swiss > hole`,
  },
  { name: 'the hanger', isDone: ({ f }) => f.hangerTaken, deeds: 'at office\nuse hanger' },
  { name: 'the glove', isDone: ({ f }) => f.carOpen, deeds: 'at street\nhanger > car' },
  {
    name: 'Ofrey',
    isDone: ({ f }) => f.ofreyCured,
    deeds: `
      at street
      plimb > wallRight if !graffitiRuined
      at vottle if !has ball
      use bargains if !has ball
      at office
      ball > window`,
  },
  {
    name: 'Zenock',
    isDone: ({ f }) => f.zenockCured,
    deeds: `
      at vottle
      use cheese if !cheeseInBasket
      cheese > zenock if !cheeseInBasket
      plimb > toilet if !plimbInToilet
      use toilet`,
  },
  {
    name: 'the tape',
    isDone: ({ f }) => f.tapeWatched,
    deeds: `
      at vottle if !tapeInVcr
      use tapes if !tapeInVcr
      at office
      tape > vcr
      use tv if tapeInVcr`,
  },
  { name: 'ten thousand', isDone: ({ f }) => f.prizeWon, deeds: 'at office\nuse phone\nsay prize\nsay bye' },
  {
    name: 'the doctor in the cupboard',
    isDone: ({ f }) => f.quennaFree,
    deeds: `
      at office if tapeInVcr
      use vcr if tapeInVcr
      at quenna
      tape > tollup
      hanger > cupboard`,
  },
  { name: 'the launcher', isDone: ({ f }) => f.launcherBought, deeds: 'at vottle\ncash > vottle' },
  {
    name: 'Tollup',
    isDone: ({ f }) => f.tollupCured,
    deeds: 'at quenna\nlauncher > tollup if !tollupGassed\nglove > tollup',
  },
  { name: 'the van', isDone: ({ f }) => f.homeKnown, deeds: 'at street\ndrive' },
  { name: 'a form', isDone: ({ inv, f }) => inv.includes('form') || f.formSigned, deeds: 'at homegate\nuse formbox' },
  {
    name: 'words',
    isDone: ({ f }) => f.assocDone || f.formSigned,
    deeds: `
      at quenna
      talk quenna
      say test
      say show
      gun > quenna
      say show
      plimb > quenna
      say show
      glove > quenna
      say show
      form > quenna`,
  },
  {
    name: 'blots',
    isDone: ({ f }) => f.blotsDone || f.formSigned,
    deeds: 'at quenna\ntalk quenna\nsay test\nsay b0\nsay b0\nsay b2\nsay b1\nsay b3',
  },
  {
    name: 'a dream for the doctor',
    isDone: ({ f }) => f.formSigned,
    deeds: `
      at quenna
      talk quenna
      say test
      use who
      use who
      use box
      use box
      exit door`,
  },
  { name: 'the gate', isDone: ({ f }) => f.gateOpen, deeds: 'at homegate\nformok > monkey' },
  { name: 'the first visit', isDone: ({ f }) => f.drovikHypno || f.drovikCured, deeds: 'at homegate\nexit gate' },
  {
    name: 'a blow',
    isDone: ({ f, roomId }) => roomId === 'dream' || f.drovikCured,
    deeds: 'at vottle\ntalk vottle\nuse cheese\nuse toilet',
  },
  {
    name: 'the dream',
    isDone: ({ f }) => f.drovikCured,
    deeds: `
      use lightSwitch
      use antenna
      use closet if !dCloset
      use pump
      pump > nibbet
      gun > sign
      use head
      plimbhead > bplimb`,
  },
  {
    name: 'a helmet',
    isDone: ({ inv }) => inv.includes('helmet'),
    deeds: `
      at office if !hangerTaken
      use hanger if !hangerTaken
      at vottle
      use pasta
      hanger > colander`,
  },
  { name: 'the second visit', isDone: ({ f }) => f.finale, deeds: 'at homegate\nexit gate' },
  {
    name: 'orders for the wrong people',
    isDone: ({ f }) => f.cornered,
    deeds: `
      talk ofrey
      say zenock
      say camera
      say tollup
      say remote
      say ofrey
      say cage`,
  },
  { name: 'the last tape', isDone: ({ ended }) => ended, deeds: 'use pile\ntape > recorder' },
];

export const solved: Solved = { ep: shockwire, routes, steps };
